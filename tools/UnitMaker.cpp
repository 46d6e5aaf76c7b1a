#include <algorithm>
#include <filesystem>

#include "engine/animation/ClipFile.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "engine/base/Bytes.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/render/MeshFile.h"
#include "tools/ClipMaker.h"
#include "tools/EventFileMaker.h"
#include "tools/JsonCopy.h"
#include "tools/ModelMaker.h"

namespace fs = std::filesystem;

namespace {

// Components add up, those of the lowest description first. Of one class the highest holds.
void JoinComponents(const std::vector<Json>& lists, JsonWriter& writer) {
  auto saidAbove = [&](std::size_t layer, std::string_view name) {
    for (std::size_t above = 0; above < layer; ++above)
      for (std::size_t i = 0; i < lists[above].size(); ++i)
        if (lists[above][i]["class"].AsText() == name) return true;
    return false;
  };
  writer.BeginList();
  for (std::size_t layer = lists.size(); layer-- > 0;)
    for (std::size_t i = 0; i < lists[layer].size(); ++i)
      if (!saidAbove(layer, lists[layer][i]["class"].AsText())) CopyValue(lists[layer][i], writer);
  writer.End();
}

// One value of several layers: the first that says anything wins, but records are joined member by member, and
// components add up. A list called "gear+" is added to the list "gear" below it; "components=" takes nothing over.
void MergeValues(const std::vector<Json>& layers, JsonWriter& writer) {
  if (layers[0].kind() != Json::Kind::Record) return CopyValue(layers[0], writer);
  std::vector<std::string> names;
  for (Json layer : layers)
    for (std::size_t i = 0; i < layer.size() && layer.kind() == Json::Kind::Record; ++i) {
      std::string name(layer.NameAt(i));
      if (name.ends_with('+') || name.ends_with('=')) name.pop_back();
      if (std::find(names.begin(), names.end(), name) == names.end()) names.push_back(name);
    }
  writer.BeginRecord();
  for (const std::string& name : names) {
    std::vector<Json> values, added;
    for (Json layer : layers) {
      if (values.empty() && layer[name + "+"]) added.push_back(layer[name + "+"]);
      if (layer[name]) values.push_back(layer[name]);
      if (!layer[name + "="]) continue;
      values.push_back(layer[name + "="]);
      break;
    }
    writer.Name(name);
    if (name == "components" || name == "modelComponents") {
      JoinComponents(values, writer);
      continue;
    }
    if (added.empty()) {
      MergeValues(values, writer);
      continue;
    }
    writer.BeginList();
    if (!values.empty()) added.push_back(values[0]);
    for (auto list = added.rbegin(); list != added.rend(); ++list)
      for (std::size_t i = 0; i < list->size(); ++i) CopyValue((*list)[i], writer);
    writer.End();
  }
  writer.End();
}

// A description and those that it is "like", one or a list of them: what it doesn't say itself, the first of them says.
class Description {
 public:
  bool Read(const fs::path& file, std::string& error) { return AddFile(file, error) && Join(error); }

  // What is said there holds where no description says otherwise.
  bool AddBelow(const std::string& text, std::string& error) {
    texts_.emplace_back();
    folders_.emplace_back();
    return texts_.back().Parse(text, error) && Join(error);
  }

  Json operator[](std::string_view name) const { return whole_.root()[name]; }
  fs::path Beside(std::string_view name) const {  // of the file that says so
    for (std::size_t i = 0; i < texts_.size(); ++i)
      if (Json value = texts_[i].root()[name]) return folders_[i] / value.AsText();
    return {};
  }

 private:
  bool AddFile(const fs::path& file, std::string& error) {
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
    if (like.kind() == Json::Kind::Text) return AddFile(file.parent_path() / like.AsText(), error);
    std::vector<std::string> others;
    for (std::size_t i = 0; i < like.size(); ++i) others.emplace_back(like[i].AsText());
    return std::all_of(others.begin(), others.end(),
                       [&](auto& other) { return AddFile(file.parent_path() / other, error); });
  }

  bool Join(std::string& error) {
    std::vector<Json> layers;
    for (const JsonText& text : texts_) layers.push_back(text.root());
    JsonWriter writer;
    MergeValues(layers, writer);
    return whole_.Parse(writer.text(), error);
  }

  std::vector<JsonText> texts_;
  std::vector<fs::path> folders_;
  JsonText whole_;
};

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

// What else hangs on a bone stands in "hung": {"chest": [{"use": "Wing"}]}
void PutBones(JsonWriter& writer, const Skeleton& skeleton, Json hung, int under = -1) {
  writer.Name("children");
  writer.BeginList();
  for (std::size_t i = 0; i < skeleton.bones().size(); ++i) {
    const BoneMade& bone = skeleton.bones()[i];
    if (bone.under != under) continue;
    writer.BeginRecord();
    writer.Name("name");
    writer.Value(bone.name);
    PutVec3(writer, "position", bone.rest);
    PutBones(writer, skeleton, hung, static_cast<int>(i));
    writer.End();
  }
  if (under >= 0) CopyEntries(hung[skeleton.bones()[static_cast<std::size_t>(under)].alias], writer);
  writer.End();
}

// An attack for each command of an enemy, by the state that it plays: {"Attack01": "Attack01"}
void PutActs(JsonWriter& writer, Json acts) {
  for (std::size_t i = 0; i < acts.size(); ++i) {
    writer.BeginRecord();
    writer.Name("class");
    writer.Value("ActionAttack");
    writer.Name("actionCmd");
    writer.Value(acts.NameAt(i));
    writer.Name("ani");
    writer.Value(acts[i].AsText());
    writer.End();
  }
}

// The body that walks: {"tag": "Player", "layer": 8, "radius": 0.3, "height": 1.6, "mass": 1}. With "trigger" it is hit
// but pushes nobody, as a piece that hangs on another unit.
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
  writer.Name("trigger");
  writer.Value(body["trigger"].AsBool());
  PutVec3(writer, "centre", {0, height / 2, 0});
  writer.End();
  CopyEntries(unit["components"], writer);
  PutActs(writer, unit["acts"]);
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

// What happens in the states of a unit as far as its moves say it. A stand-in does what the state does that it plays.
bool AddEvents(const MoveSet& moves, Description& unit, std::string& error) {
  auto put = [](std::string& all, const std::string& state, const std::string& text) {
    all += (all.empty() ? "\"" : ", \"") + state + "\": " + text;
  };
  std::string strikes, standIns;
  for (const MoveState& state : moves.states()) {
    if (!state.strike || state.name != state.strike->name) continue;
    std::string arc =
        "\"Effect/Character/arc_" + moves.arcs() + "_" + state.strike->name + ".prefab,None,0|0|0,0|0|0,True,True\"";
    put(strikes, state.name,
        Replaced(state.strike->state, std::string("\"") + kArcHere + "\"", moves.arcs().empty() ? "" : arc));
  }
  if (!unit.AddBelow("{\"states\": {" + strikes + "}}", error)) return false;
  for (const MoveState& state : moves.states()) {
    Json played = unit["states"][state.clip->name];
    if (state.name == state.clip->name || !played) continue;
    JsonWriter writer;
    CopyValue(played, writer);
    put(standIns, state.name, writer.text());
  }
  return unit.AddBelow("{\"states\": {" + standIns + "}}", error);
}

// A ".unit" becomes a template with a body and a skeleton, its mesh, its states, and its event files. With "only":
// "model" there is just the model.
bool MakeUnit(const PackSource& source, PackageWriter& package, std::string& error) {
  Description unit;
  Skeleton skeleton = Skeleton::Biped();
  std::vector<std::string> looks;
  MoveSet moves;
  fs::path movesFile = unit.Read(source.file, error) ? unit.Beside("moves") : fs::path();
  if (!error.empty() || !skeleton.Change(unit["bones"], error) || !moves.Read(movesFile.string(), error)) {
    error = source.file + ": " + error;
    return false;
  }
  if (!AddMesh(source, unit, skeleton, false, looks, package, error)) return false;

  std::string name = Stem(source), events, sounds;
  bool onlyModel = unit["only"].AsText() == "model";
  if (!onlyModel && (!AddEvents(moves, unit, error) || !MakeEventFile(moves.states(), unit["states"], events, error) ||
                     !MakeSoundFile(moves.states(), unit["states"], sounds, error))) {
    error = source.file + ": " + error;
    return false;
  }
  StateSource played;
  played.uses = {movesFile.stem().string() + ".controller"};
  played.layers.emplace_back();
  for (const MoveState& state : moves.states()) played.layers[0].emplace_back(state.name, state.clip->name);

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
    PutBones(writer, skeleton, unit["hung"]);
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
         package.Add(source.PathAs(".controller"), ToStateFile(played)) &&
         (onlyModel ||
          (package.Add(source.PathAs(".bytes"), events) && package.Add(folder + name + "_snd.bytes", sounds)));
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
  auto moves = ReadMoves(source.file, error);
  if (!moves) return false;
  StateSource states;
  for (const std::string& used : moves->uses) states.uses.push_back(fs::path(used).stem().string() + ".controller");
  for (auto& clip : moves->clips) states.clips.push_back(clip.get());
  return package.Add(source.PathAs(".controller"), ToStateFile(states));
}
REGISTER_CONVERTER(MakeStates, ".moves")

// An ".arcs" makes an effect of the way that the blade goes in each attack of a unit with these moves:
// {"of": "../Veyra.moves", "colour": "#..."}
bool MakeArcs(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content;
  JsonText text;
  MoveSet moves;
  if (!ReadFileAt(source.file, content) || !text.Parse(content, error)) return false;
  Json root = text.root();
  if (!moves.Read((fs::path(source.file).parent_path() / root["of"].AsText()).string(), error)) return false;
  for (const MoveState& state : moves.states()) {
    if (!state.strike || state.name != state.strike->name) continue;
    const Strike& strike = *state.strike;
    if (strike.arc.empty()) continue;
    JsonWriter writer;
    writer.BeginRecord();
    writer.Name("components");
    writer.BeginList();
    float seconds = strike.arcFrames / 30;
    writer.BeginRecord();
    writer.Name("class");
    writer.Value("Particles");
    writer.Name("duration");
    writer.Value(seconds + 0.2f);
    writer.End();
    writer.BeginRecord();
    writer.Name("class");
    writer.Value("BladeArc");
    writer.Name("seconds");
    writer.Value(seconds);
    writer.Name("lasts");
    writer.Value(static_cast<float>(root["lasts"].AsReal(0.16)));
    writer.Name("colour");
    writer.Value(root["colour"].AsText("#FFFFFF"));
    writer.Name("endColour");
    writer.Value(root["endColour"].AsText("#FFFFFF00"));
    writer.Name("material");
    writer.Value("fx_soft.mat");
    writer.Name("points");
    writer.BeginList();
    for (Vec3 point : strike.arc) {
      writer.BeginList();
      for (float part : {point.x, point.y, point.z}) writer.Value(part);
      writer.End();
    }
    writer.End();
    writer.End();
    writer.End();
    writer.End();
    std::string folder = fs::path(source.path).parent_path().generic_string() + "/";
    if (!package.Add(folder + "arc_" + Stem(source) + "_" + strike.name + ".prefab", writer.text())) return false;
  }
  return true;
}
REGISTER_CONVERTER(MakeArcs, ".arcs")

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
