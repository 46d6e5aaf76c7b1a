/*
 * Turns one source description into a prefab, with a mesh for the body, one for each optional
 * part, and materials for the dyes. Make reads the description and lays marker colours above it,
 * so that BuildMesh writes the number of a dye into the corners it colours. PutMesh has SplitByDye
 * cut the mesh by these numbers and notes in dyed_ which material slots change with the costume's
 * colour. PutCostumeBody writes these notes down, so it must come after all the meshes. The
 * writing steps return nothing: they leave a failure in error_, which Make looks at before it adds
 * the prefab.
 */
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

// One piece of the split mesh. SplitByDye returns these in the order of mesh.pieces, so the place
// in the list is also the material slot.
struct Drawn {
  std::string look;
  int dye = 0;  // counted from 1; 0 for none
};

// The corners of dyed shapes carry the number of their dye as alpha. Each dye becomes a piece of its own.
std::vector<Drawn> SplitByDye(Mesh& mesh, const std::vector<std::string>& looks, int dyes) {
  // Needs looks[i] to belong to mesh.pieces[i]. If a look has 30 undyed indices and 12 of dye 2,
  // it gives the pieces {0, 30} and {30, 12}, drawn as {look, 0} and {look, 2}; dye 1 has no
  // corners there and gets no piece.
  constexpr std::uint32_t kOpaque = 0xFF000000;
  auto dyeAt = [&](std::size_t index) {
    const std::uint32_t alpha = mesh.vertices[mesh.indices[index]].colour >> 24;
    // Full alpha is an ordinary colour, so it counts as no dye.
    return alpha == 0xFF ? 0 : static_cast<int>(alpha);
  };
  std::vector<Drawn> drawn;
  std::vector<std::uint32_t> indices;
  std::vector<Mesh::Piece> pieces;
  for (std::size_t i = 0; i < looks.size(); ++i)
    for (int dye = 0; dye <= dyes; ++dye) {
      const std::size_t begin = indices.size();
      const Mesh::Piece& all = mesh.pieces[i];
      // The first corner decides for its whole triangle.
      for (std::size_t corner = all.firstIndex; corner < all.firstIndex + all.indices; corner += 3)
        if (dyeAt(corner) == dye)
          indices.insert(indices.end(), {mesh.indices[corner], mesh.indices[corner + 1], mesh.indices[corner + 2]});
      if (indices.size() == begin) continue;
      pieces.push_back({static_cast<std::uint32_t>(begin), static_cast<std::uint32_t>(indices.size() - begin)});
      drawn.push_back({looks[i], dye});
    }
  // Replaced after the loop, which still reads the old indices and pieces.
  mesh.indices = indices;
  mesh.pieces = pieces;
  // The numbers have served by now. Left in, they would be taken for a nearly transparent colour.
  for (MeshVertex& vertex : mesh.vertices) vertex.colour |= kOpaque;
  mesh.Changed();
  return drawn;
}

class CostumeMaker {
 public:
  CostumeMaker(const PackSource& source, PackageWriter& package, std::string& error)
      : source_(source), package_(package), error_(error), name_(Stem(source)) {}

  bool Make() {
    // The order matters: DyedColours asks for the "dyes" that Read has loaded, and its text goes
    // on top so that the markers win over "colours" of the same name.
    if (!costume_.Read(source_.file, error_) || !costume_.AddAbove(DyedColours(), error_) ||
        !skeleton_.Change(costume_["bones"], error_))
      return Fail();
    RecordWriter root(1);
    root.Record([&] {
      // A costume's model is the root itself. A figure's model is a child called "model", which is
      // why At puts that name before its paths.
      if (!figure_) return PutModel(root);
      // What stands in the figure room hangs below a body of its own.
      root.List("components", [&] {
        for (const char* part : {"Body", "CapsuleShape", "FigureUnit", "UnitCollider"}) root.Component(part);
      });
      root.List("children", [&] {
        root.Record([&] {
          root.Member("name", "model");
          PutModel(root);
        });
      });
    });
    // PutModel can't return a failure from inside the writers' lambdas, so it is picked up here,
    // before the prefab is added.
    if (!error_.empty()) return Fail();
    return package_.Add(source_.PathAs(".prefab"), root.text());
  }

 private:
  static constexpr int kPlayerLayer = 8;

  void PutModel(RecordWriter& writer) {
    const JsonText face = FaceShapes(costume_["face"]);
    // The children get a writer of their own: they have to be made while the component list is
    // still open, since CostumeBody needs their dyes, but they belong after that list.
    RecordWriter parts(1);
    writer.Member("layer", kPlayerLayer);
    writer.List("components", [&] {
      writer.Component("StatePlayer");
      PutMesh("", {costume_["shapes"], face.root(), costume_["limbs"], costume_["gear"]}, writer);
      writer.CopyAll(costume_["modelComponents"]);
      parts.List([&] {  // before CostumeBody, which says how they are dyed
        PutBones(parts, skeleton_, costume_["hung"]);
        for (const char* part : {"hair", "accessories", "parts", "otherParts", "lobbyOnly", "inGameOnly"})
          if (costume_[part]) PutPart(part, parts);
      });
      PutCostumeBody(writer);
    });
    // Takes the finished text of the children over as a member of the model.
    JsonText children;
    if (error_.empty() && children.Parse(parts.text(), error_)) writer.Member("children", children.root());
  }

  // The path from the prefab's root to a part; an empty part is the body. "hair" stays "hair" in a
  // costume and becomes "model/hair" in a figure.
  std::string At(const std::string& part) const { return !figure_ ? part : part.empty() ? "model" : "model/" + part; }

  bool Fail() {
    error_ = source_.file + ": " + error_;
    return false;
  }

  // Gives each dye's name a white whose alpha is the dye's number: the first becomes "#FFFFFF01",
  // the tenth "#FFFFFF0A". One hex digit has room for the numbers 1 to 15.
  std::string DyedColours() const {
    RecordWriter writer;
    writer.Record([&] {
      writer.Record("colours", [&] {
        constexpr const char* kDigits = "0123456789ABCDEF";
        for (std::size_t i = 0; i < costume_["dyes"].size(); ++i)
          writer.Member(costume_["dyes"].NameAt(i), std::string("#FFFFFF0") + kDigits[(i + 1) & 15]);
      });
    });
    return writer.text();
  }

  void PutPart(const std::string& part, RecordWriter& writer) {
    writer.Record([&] {
      writer.Member("name", part);
      // Both sets are in the prefab, but "otherParts" begins switched off, so they don't show
      // together with "parts".
      writer.Member("switchedOn", part != "otherParts");
      writer.List("components", [&] { PutMesh(part, {costume_[part]}, writer); });
    });
  }

  // Makes the mesh of one part, or of the body if part is empty. After an earlier failure it does
  // nothing, so the first error is the one reported.
  void PutMesh(const std::string& part, const std::vector<Json>& shapes, RecordWriter& writer) {
    Mesh mesh;
    std::vector<std::string> looks, materials;
    if (!error_.empty() || !BuildMesh(shapes, costume_["colours"], skeleton_, mesh, looks, error_)) return;
    for (const Drawn& drawn : SplitByDye(mesh, looks, static_cast<int>(costume_["dyes"].size()))) {
      const std::string usual = MaterialsFor({drawn.look}, costume_["materials"], "unit")[0];
      // materials.size() is the slot that the next line fills, so this has to come before the
      // push_back.
      if (drawn.dye) dyed_.push_back({part, materials.size(), DyedMaterials(drawn, usual)});
      // A dyed piece begins in the first colour of its dye, so a dye needs at least one.
      materials.push_back(drawn.dye ? dyed_.back().materials[0] : usual);
    }
    // The body goes to name_ + ".mesh", a part such as the hair to name_ + "-hair.mesh".
    const std::string file = name_ + (part.empty() ? "" : "-" + part) + ".mesh";
    PutModelPart(writer, file, materials, &skeleton_, figure_ ? "model/" : "");
    if (!package_.Add(Beside(file), ToMeshFile(mesh))) error_ = "there are two files called " + file;
  }

  // One for each colour of the costume.
  std::vector<std::string> DyedMaterials(const Drawn& drawn, const std::string& usual) {
    // Drawn counts dyes from 1, the record from 0.
    const auto dye = static_cast<std::size_t>(drawn.dye - 1);
    const Json colours = costume_["dyes"][dye];
    std::vector<std::string> made;
    for (std::size_t i = 0; i < colours.size(); ++i) {
      // With a name_ of "C01", the dye "cloth" and the look "fine", the second colour is
      // "C01_clothfine2.mat".
      made.push_back(name_ + "_" + std::string(costume_["dyes"].NameAt(dye)) + drawn.look + std::to_string(i + 1) +
                     ".mat");
      // Another part may have the same dye and look. It shares the file, but the name still goes
      // into the list returned.
      if (!materials_.insert(made.back()).second) continue;
      RecordWriter writer;
      writer.Record([&] {
        // Differs from the look's usual material in nothing but the colour.
        writer.Member("like", usual);
        writer.Member("_Color", colours[i].AsText());
      });
      package_.Add(Beside(made.back()), writer.text());
    }
    return made;
  }

  std::string Beside(const std::string& file) const {
    // Without a "/", rfind gives npos, and npos + 1 is 0: the folder is then empty.
    return source_.path.substr(0, source_.path.rfind('/') + 1) + file;
  }

  void PutCostumeBody(RecordWriter& writer) const {
    writer.Component("CostumeBody", [&] {
      writer.List("kCostumeResMaterialList", [&] {
        for (const Dyed& dyed : dyed_)
          writer.Record([&] {
            // Tells which slot of which mesh is dyed, and the materials for it in the order of the
            // dye's colours.
            writer.Member("kMesh", At(dyed.part));
            writer.Member("kMaterialIndex", static_cast<int>(dyed.index));
            writer.Member("kMaterialList", dyed.materials);
          });
      });
      // A list, though there is one path to put in it; the fields below hold plain text.
      if (costume_["accessories"]) writer.Member("kAttachList", std::vector{At("accessories")});
      for (auto [field, part] :
           {std::pair("kBaseHair", "hair"), {"BaseOtherParts", "parts"}, {"AttachOtherParts", "otherParts"}})
        if (costume_[part]) writer.Member(field, At(part));
    });
  }

  // A material slot that changes with the costume's colour: index counts the slots within the mesh
  // of part.
  struct Dyed {
    std::string part;
    std::size_t index;
    std::vector<std::string> materials;
  };

  const PackSource& source_;
  // These are references to what the caller owns, so the maker mustn't outlive the call that it
  // serves.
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
