#include <filesystem>

#include "engine/animation/ClipFile.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "engine/base/Bytes.h"
#include "engine/base/Json.h"
#include "engine/render/MeshFile.h"
#include "tools/ClipMaker.h"
#include "tools/EventFileMaker.h"
#include "tools/ModelMaker.h"

namespace fs = std::filesystem;

namespace {

// A description and those that it is "like": what it doesn't say itself, they say.
class Description {
 public:
  bool Read(const fs::path& file, std::string& error) {
    std::string content;
    texts_.emplace_back();
    if (!ReadFileAt(file.string(), content)) {
      error = file.string() + " can't be read";
      return false;
    }
    if (!texts_.back().Parse(content, error)) {
      error = file.string() + ": " + error;
      return false;
    }
    folders_.push_back(file.parent_path());
    Json like = texts_.back().root()["like"];
    return !like || Read(file.parent_path() / like.AsText(), error);
  }

  Json operator[](std::string_view name) const {
    for (const JsonText& text : texts_)
      if (Json value = text.root()[name]) return value;
    return {};
  }
  fs::path Beside(std::string_view name) const {  // of the file that says so
    for (std::size_t i = 0; i < texts_.size(); ++i)
      if (Json value = texts_[i].root()[name]) return folders_[i] / value.AsText();
    return {};
  }

 private:
  std::vector<JsonText> texts_;
  std::vector<fs::path> folders_;
};

void CopyValue(Json value, JsonWriter& writer) {
  switch (value.kind()) {
    case Json::Kind::None:
      return writer.None();
    case Json::Kind::Bool:
      return writer.Value(value.AsBool());
    case Json::Kind::Whole:
      return writer.Value(value.AsWhole());
    case Json::Kind::Real:
      return writer.Value(static_cast<float>(value.AsReal()));
    case Json::Kind::Text:
      return writer.Value(value.AsText());
    case Json::Kind::List:
      writer.BeginList();
      break;
    case Json::Kind::Record:
      writer.BeginRecord();
      break;
  }
  for (std::size_t i = 0; i < value.size(); ++i) {
    if (value.kind() == Json::Kind::Record) writer.Name(value.NameAt(i));
    CopyValue(value[i], writer);
  }
  writer.End();
}

void CopyEntries(Json list, JsonWriter& writer) {
  for (std::size_t i = 0; i < list.size(); ++i) CopyValue(list[i], writer);
}

void PutVec3(JsonWriter& writer, const char* name, Vec3 value) {
  writer.Name(name);
  writer.BeginList();
  for (float part : {value.x, value.y, value.z}) writer.Value(part);
  writer.End();
}

// One that draws the mesh in the looks that it was built in.
void PutModelPart(JsonWriter& writer, const std::string& mesh, const std::vector<std::string>& looks, Json materials,
                  const Skeleton* skeleton, const std::string& above) {
  writer.BeginRecord();
  writer.Name("class");
  writer.Value("ModelPart");
  writer.Name("mesh");
  writer.Value(mesh);
  writer.Name("materials");
  writer.BeginList();
  for (const std::string& look : looks) {
    std::string usual = std::string(skeleton ? "unit" : "thing") + (look.empty() ? "" : "_" + look) + ".mat";
    writer.Value(materials[look.empty() ? "plain" : look].AsText(usual));
  }
  writer.End();
  if (skeleton) {
    writer.Name("bones");
    writer.BeginList();
    for (std::size_t i = 0; i < skeleton->bones().size(); ++i)
      writer.Value(above + skeleton->PathOf(static_cast<int>(i)));
    writer.End();
  }
  writer.End();
}

void PutBones(JsonWriter& writer, const Skeleton& skeleton, int under) {
  writer.Name("children");
  writer.BeginList();
  for (std::size_t i = 0; i < skeleton.bones().size(); ++i) {
    const BoneMade& bone = skeleton.bones()[i];
    if (bone.under != under) continue;
    writer.BeginRecord();
    writer.Name("name");
    writer.Value(bone.name);
    PutVec3(writer, "position", bone.rest);
    PutBones(writer, skeleton, static_cast<int>(i));
    writer.End();
  }
  writer.End();
}

// The body that walks: {"tag": "Player", "layer": 8, "radius": 0.3, "height": 1.6, "mass": 1}
void PutBody(JsonWriter& writer, const Description& unit) {
  Json body = unit["body"];
  auto number = [&](const char* name, double usual) { return static_cast<float>(body[name].AsReal(usual)); };
  float height = number("height", 1.6);
  writer.Name("tag");
  writer.Value(body["tag"].AsText("Enemy"));
  writer.Name("layer");
  writer.Value(body["layer"].AsWhole(9));
  writer.Name("components");
  writer.BeginList();
  writer.BeginRecord();
  writer.Name("class");
  writer.Value("Body");
  writer.Name("mass");
  writer.Value(number("mass", 1));
  writer.Name("constraints");
  writer.Value(112);  // never turned by a push
  writer.End();
  writer.BeginRecord();
  writer.Name("class");
  writer.Value("CapsuleShape");
  writer.Name("radius");
  writer.Value(number("radius", 0.3));
  writer.Name("height");
  writer.Value(height);
  PutVec3(writer, "centre", {0, height / 2, 0});
  writer.End();
  CopyEntries(unit["components"], writer);
  writer.End();
}

std::string Stem(const PackSource& source) {
  return fs::path(source.path).stem().string();
}

bool AddMesh(const PackSource& source, const Description& unit, const Skeleton& skeleton, bool stiff,
             std::vector<std::string>& looks, PackageWriter& package, std::string& error) {
  Mesh mesh;
  if (!BuildMesh({unit["shapes"], unit["limbs"], unit["hair"], unit["gear"]}, unit["colours"], skeleton, mesh, looks,
                 error)) {
    error = source.file + ": " + error;
    return false;
  }
  if (stiff) mesh.bindPoses.clear();
  return package.Add(source.PathAs(".mesh"), ToMeshFile(mesh));
}

// Which clips a unit can play: those of its moves and of all that they use.
bool AddMoves(const fs::path& file, std::vector<std::unique_ptr<Moves>>& all, std::string& error) {
  auto moves = std::make_unique<Moves>();
  if (!ReadMoves(file.string(), *moves, error)) return false;
  std::vector<std::string> uses = moves->uses;
  all.push_back(std::move(moves));
  for (const std::string& used : uses)
    if (!AddMoves(file.parent_path() / used, all, error)) return false;
  return true;
}

// A ".unit" becomes a template with a body and a skeleton, its mesh, its states, and its event files. With "only":
// "model" there is just the model.
bool MakeUnit(const PackSource& source, PackageWriter& package, std::string& error) {
  Description unit;
  Skeleton skeleton = Skeleton::Biped();
  std::vector<std::string> looks;
  std::vector<std::unique_ptr<Moves>> moves;
  fs::path movesFile = unit.Read(source.file, error) ? unit.Beside("moves") : fs::path();
  if (!error.empty() || !skeleton.Change(unit["bones"], error) || !AddMoves(movesFile, moves, error)) {
    error = source.file + ": " + error;
    return false;
  }
  if (!AddMesh(source, unit, skeleton, false, looks, package, error)) return false;

  std::vector<const Clip*> clips;
  for (auto& one : moves)
    for (auto& clip : one->clips)
      if (std::none_of(clips.begin(), clips.end(), [&](auto* known) { return known->name == clip->name; }))
        clips.push_back(clip.get());
  std::string name = Stem(source), events;
  if (!MakeEventFile(clips, unit["states"], events, error)) {
    error = source.file + ": " + error;
    return false;
  }
  StateSource states;
  states.uses = {movesFile.stem().string() + ".controller"};

  bool onlyModel = unit["only"].AsText() == "model";
  JsonWriter writer(1);
  auto putModel = [&](const std::string& above) {
    writer.Name("components");
    writer.BeginList();
    writer.BeginRecord();
    writer.Name("class");
    writer.Value("StatePlayer");
    writer.Name("states");
    writer.Value(name + ".controller");
    writer.End();
    PutModelPart(writer, name + ".mesh", looks, unit["materials"], &skeleton, above);
    CopyEntries(unit["modelComponents"], writer);
    writer.End();
    PutBones(writer, skeleton, -1);
  };
  writer.BeginRecord();
  if (onlyModel) {
    putModel("");
  } else {
    PutBody(writer, unit);
    writer.Name("children");
    writer.BeginList();
    writer.BeginRecord();
    writer.Name("name");
    writer.Value("model");
    putModel("model/");
    writer.End();
    CopyEntries(unit["children"], writer);
    writer.End();
  }
  writer.End();
  std::string folder = fs::path(source.path).parent_path().generic_string() + "/";
  return package.Add(source.PathAs(".prefab"), writer.text()) &&
         package.Add(source.PathAs(".controller"), ToStateFile(states)) &&
         (onlyModel || (package.Add(source.PathAs(".bytes"), events) &&
                        package.Add(folder + name + "_snd.bytes", std::string(8, '\0'))));
}
REGISTER_CONVERTER(MakeUnit, ".unit")

// A ".model" is a thing that doesn't bend: its mesh, and a template with what else the description lists.
bool MakeModel(const PackSource& source, PackageWriter& package, std::string& error) {
  Description model;
  std::vector<std::string> looks;
  if (!model.Read(source.file, error)) return false;
  if (!AddMesh(source, model, Skeleton::Stiff(), true, looks, package, error)) return false;
  JsonWriter writer(1);
  writer.BeginRecord();
  for (const char* name : {"tag", "layer", "position", "rotation", "scale", "children"}) {
    if (!model[name]) continue;
    writer.Name(name);
    CopyValue(model[name], writer);
  }
  writer.Name("components");
  writer.BeginList();
  PutModelPart(writer, Stem(source) + ".mesh", looks, model["materials"], nullptr, "");
  CopyEntries(model["components"], writer);
  writer.End();
  writer.End();
  return package.Add(source.PathAs(".prefab"), writer.text());
}
REGISTER_CONVERTER(MakeModel, ".model")

// A ".moves" becomes a controller with its clips, which units use.
bool MakeStates(const PackSource& source, PackageWriter& package, std::string& error) {
  Moves moves;
  if (!ReadMoves(source.file, moves, error)) return false;
  StateSource states;
  for (const std::string& used : moves.uses) states.uses.push_back(fs::path(used).stem().string() + ".controller");
  for (auto& clip : moves.clips) states.clips.push_back(clip.get());
  return package.Add(source.PathAs(".controller"), ToStateFile(states));
}
REGISTER_CONVERTER(MakeStates, ".moves")

// What only other descriptions use goes into no package.
bool LeaveOut(const PackSource&, PackageWriter&, std::string&) {
  return true;
}
REGISTER_CONVERTER(LeaveOut, ".parts")

// A ".clip" becomes an ".anim" for objects of any kind.
bool MakeClip(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content;
  JsonText text;
  if (!ReadFileAt(source.file, content) || !text.Parse(content, error)) {
    error = source.file + ": " + (error.empty() ? "it can't be read" : error);
    return false;
  }
  auto made = ClipMaker({}, nullptr).Make(Stem(source), text.root(), error);
  return made && package.Add(source.PathAs(".anim"), ToClipFile(*made));
}
REGISTER_CONVERTER(MakeClip, ".clip")

}  // namespace
