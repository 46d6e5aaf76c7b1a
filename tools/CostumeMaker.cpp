#include <set>

#include "engine/render/MeshFile.h"
#include "tools/FaceMaker.h"
#include "tools/ModelWriter.h"

// A ".costume" is what a heroine wears: her whole model, with a CostumeBody. It says what a ".unit" says, and
//   "dyes": {"cloth": ["#F4F1EC", "#3E5C8A"]}: what a named colour becomes, by the number of the costume's colour
//   "accessories": shapes that the player may take off
//   "parts", "otherParts": shapes of which either these or those are worn
//   "lobbyOnly", "inGameOnly": shapes that the table hides in battle, or everywhere else
// Its hair can be hidden, too.

namespace {

struct Drawn {
  std::string look;
  int dye = 0;  // counted from 1; 0 for none
};

// The corners of dyed shapes carry the number of their dye as alpha. Each dye becomes a piece of its own.
std::vector<Drawn> SplitByDye(Mesh& mesh, const std::vector<std::string>& looks, int dyes) {
  constexpr std::uint32_t kOpaque = 0xFF000000;
  auto dyeAt = [&](std::size_t index) {
    const std::uint32_t alpha = mesh.vertices[mesh.indices[index]].colour >> 24;
    return alpha == 0xFF ? 0 : static_cast<int>(alpha);
  };
  std::vector<Drawn> drawn;
  std::vector<std::uint32_t> indices;
  std::vector<Mesh::Piece> pieces;
  for (std::size_t i = 0; i < looks.size(); ++i)
    for (int dye = 0; dye <= dyes; ++dye) {
      const std::size_t begin = indices.size();
      const Mesh::Piece& all = mesh.pieces[i];
      for (std::size_t corner = all.firstIndex; corner < all.firstIndex + all.indices; corner += 3)
        if (dyeAt(corner) == dye)
          indices.insert(indices.end(), {mesh.indices[corner], mesh.indices[corner + 1], mesh.indices[corner + 2]});
      if (indices.size() == begin) continue;
      pieces.push_back({static_cast<std::uint32_t>(begin), static_cast<std::uint32_t>(indices.size() - begin)});
      drawn.push_back({looks[i], dye});
    }
  mesh.indices = indices;
  mesh.pieces = pieces;
  for (MeshVertex& vertex : mesh.vertices) vertex.colour |= kOpaque;
  mesh.Changed();
  return drawn;
}

class CostumeMaker {
 public:
  CostumeMaker(const PackSource& source, PackageWriter& package, std::string& error)
      : source_(source), package_(package), error_(error), name_(Stem(source)) {}

  bool Make() {
    if (!costume_.Read(source_.file, error_) || !costume_.AddAbove(DyedColours(), error_) ||
        !skeleton_.Change(costume_["bones"], error_))
      return Fail();
    JsonWriter root(1), parts(1);
    root.BeginRecord();
    if (figure_) BeginBody(root);
    root.Name("layer");
    root.Value(kPlayerLayer);
    root.Name("components");
    root.BeginList();
    root.BeginRecord();
    root.Name("class");
    root.Value("StatePlayer");
    root.End();
    const JsonText face = FaceShapes(costume_["face"]);
    if (!PutMesh("", {costume_["shapes"], face.root(), costume_["limbs"], costume_["gear"]}, root)) return Fail();
    CopyEntries(costume_["modelComponents"], root);

    parts.BeginList();
    PutBones(parts, skeleton_, costume_["hung"]);
    for (const char* part : {"hair", "accessories", "parts", "otherParts", "lobbyOnly", "inGameOnly"})
      if (costume_[part] && !PutPart(part, parts)) return Fail();
    parts.End();

    PutCostumeBody(root);
    root.End();
    root.Name("children");
    JsonText children;
    if (!children.Parse(parts.text(), error_)) return Fail();
    CopyValue(children.root(), root);
    root.End();
    if (figure_) {
      root.End();
      root.End();
    }
    return package_.Add(source_.PathAs(".prefab"), root.text());
  }

 private:
  static constexpr int kPlayerLayer = 8;

  // What stands in the figure room: the model hangs below a body of its own.
  void BeginBody(JsonWriter& writer) const {
    writer.Name("components");
    writer.BeginList();
    for (const char* part : {"Body", "CapsuleShape", "FigureUnit", "UnitCollider"}) {
      writer.BeginRecord();
      writer.Name("class");
      writer.Value(part);
      writer.End();
    }
    writer.End();
    writer.Name("children");
    writer.BeginList();
    writer.BeginRecord();
    writer.Name("name");
    writer.Value("model");
  }
  std::string At(const std::string& part) const { return !figure_ ? part : part.empty() ? "model" : "model/" + part; }

  bool Fail() {
    error_ = source_.file + ": " + error_;
    return false;
  }

  std::string DyedColours() const {
    JsonWriter writer;
    writer.BeginRecord();
    writer.Name("colours");
    writer.BeginRecord();
    for (std::size_t i = 0; i < costume_["dyes"].size(); ++i) {
      constexpr const char* kDigits = "0123456789ABCDEF";
      writer.Name(costume_["dyes"].NameAt(i));
      writer.Value(std::string("#FFFFFF0") + kDigits[(i + 1) & 15]);
    }
    writer.End();
    writer.End();
    return writer.text();
  }

  bool PutPart(const std::string& part, JsonWriter& writer) {
    writer.BeginRecord();
    writer.Name("name");
    writer.Value(part);
    writer.Name("switchedOn");
    writer.Value(part != "otherParts");
    writer.Name("components");
    writer.BeginList();
    if (!PutMesh(part, {costume_[part]}, writer)) return false;
    writer.End();
    writer.End();
    return true;
  }

  bool PutMesh(const std::string& part, const std::vector<Json>& shapes, JsonWriter& writer) {
    Mesh mesh;
    std::vector<std::string> looks, materials;
    if (!BuildMesh(shapes, costume_["colours"], skeleton_, mesh, looks, error_)) return false;
    for (const Drawn& drawn : SplitByDye(mesh, looks, static_cast<int>(costume_["dyes"].size()))) {
      const std::string usual = MaterialsFor({drawn.look}, costume_["materials"], "unit")[0];
      if (drawn.dye) dyed_.push_back({part, materials.size(), DyedMaterials(drawn, usual)});
      materials.push_back(drawn.dye ? dyed_.back().materials[0] : usual);
    }
    const std::string file = name_ + (part.empty() ? "" : "-" + part) + ".mesh";
    PutModelPart(writer, file, materials, &skeleton_, figure_ ? "model/" : "");
    return package_.Add(Beside(file), ToMeshFile(mesh));
  }

  // One for each colour of the costume.
  std::vector<std::string> DyedMaterials(const Drawn& drawn, const std::string& usual) {
    const auto dye = static_cast<std::size_t>(drawn.dye - 1);
    const Json colours = costume_["dyes"][dye];
    std::vector<std::string> made;
    for (std::size_t i = 0; i < colours.size(); ++i) {
      made.push_back(name_ + "_" + std::string(costume_["dyes"].NameAt(dye)) + drawn.look + std::to_string(i + 1) +
                     ".mat");
      if (!materials_.insert(made.back()).second) continue;
      JsonWriter writer;
      writer.BeginRecord();
      writer.Name("like");
      writer.Value(usual);
      writer.Name("_Color");
      writer.Value(colours[i].AsText());
      writer.End();
      package_.Add(Beside(made.back()), writer.text());
    }
    return made;
  }

  std::string Beside(const std::string& file) const {
    return source_.path.substr(0, source_.path.rfind('/') + 1) + file;
  }

  void PutCostumeBody(JsonWriter& writer) const {
    writer.BeginRecord();
    writer.Name("class");
    writer.Value("CostumeBody");
    writer.Name("kCostumeResMaterialList");
    writer.BeginList();
    for (const Dyed& dyed : dyed_) {
      writer.BeginRecord();
      writer.Name("kMesh");
      writer.Value(At(dyed.part));
      writer.Name("kMaterialIndex");
      writer.Value(static_cast<int>(dyed.index));
      writer.Name("kMaterialList");
      writer.BeginList();
      for (const std::string& material : dyed.materials) writer.Value(material);
      writer.End();
      writer.End();
    }
    writer.End();
    if (costume_["accessories"]) {
      writer.Name("kAttachList");
      writer.BeginList();
      writer.Value(At("accessories"));
      writer.End();
    }
    for (auto [field, part] :
         {std::pair("kBaseHair", "hair"), {"BaseOtherParts", "parts"}, {"AttachOtherParts", "otherParts"}}) {
      if (!costume_[part]) continue;
      writer.Name(field);
      writer.Value(At(part));
    }
    writer.End();
  }

  struct Dyed {
    std::string part;
    std::size_t index;
    std::vector<std::string> materials;
  };

  const PackSource& source_;
  PackageWriter& package_;
  std::string& error_;
  const std::string name_;
  const bool figure_ = source_.path.ends_with(".figure");
  Description costume_;
  Skeleton skeleton_ = Skeleton::Biped();
  std::vector<Dyed> dyed_;
  std::set<std::string> materials_;  // made so far
};

bool MakeCostume(const PackSource& source, PackageWriter& package, std::string& error) {
  return CostumeMaker(source, package, error).Make();
}
REGISTER_CONVERTER(MakeCostume, ".costume", ".figure")

}  // namespace
