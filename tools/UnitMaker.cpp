#include <algorithm>
#include <array>
#include <filesystem>

#include "engine/animation/ClipFile.h"
#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Bytes.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "tools/ClipMaker.h"
#include "tools/Description.h"
#include "tools/EventFileMaker.h"
#include "tools/FaceMaker.h"
#include "tools/ModelWriter.h"

namespace fs = std::filesystem;

namespace {

// An attack for each command of an enemy, by the state that it plays: {"Attack01": "Attack01"}. What one gives stands
// in "gives", by the ids of BattleOptionSets: {"Attack01": [25]}
void PutActs(RecordWriter& writer, Json acts, Json gives) {
  for (std::size_t i = 0; i < acts.size(); ++i)
    writer.Component("ActionAttack", [&] {
      writer.Member("actionCmd", acts.NameAt(i));
      writer.Member("ani", acts[i].AsText());
      if (Json sets = gives[acts.NameAt(i)]) writer.Member("BOSetIds", sets);
    });
}

// The body that walks: {"tag": "Player", "layer": 8, "radius": 0.3, "height": 1.6, "mass": 1}. With "trigger" it is hit
// but pushes nobody, as a piece that hangs on another unit.
void PutBody(RecordWriter& writer, const Description& unit) {
  const Json body = unit["body"];
  const auto number = [&](const char* name, double usual) { return static_cast<float>(body[name].AsReal(usual)); };
  const float height = number("height", 1.6);
  writer.Member("tag", body["tag"].AsText("Enemy"));
  writer.Member("layer", body["layer"].AsWhole(9));
  writer.List("components", [&] {
    writer.Component("Body", [&] {
      writer.Member("mass", number("mass", 1));
      writer.Member("kinematic", body["kinematic"].AsBool());
      writer.Member("constraints", 112);  // never turned by a push
    });
    writer.Component("CapsuleShape", [&] {
      writer.Member("radius", number("radius", 0.3));
      writer.Member("height", height);
      writer.Member("trigger", body["trigger"].AsBool());
      writer.Member("centre", Vec3{0, height / 2, 0});
    });
    writer.CopyAll(unit["components"]);
    PutActs(writer, unit["acts"], unit["gives"]);
  });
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
    std::string text = Replaced(state.strike->state, "\"" + kArcHere + "\"", moves.arcs().empty() ? "" : arc);
    const std::string flash = moves.flash().empty() ? "Light" : moves.flash();
    put(strikes, state.name, Replaced(text, kFlashHere, "Effect/Common/Flash_" + flash + ".prefab"));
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

// Acts play states of the moves, and only acts give something.
bool CheckActs(const Description& unit, const MoveSet& moves, const std::string& movesFile, std::string& error) {
  const Json acts = unit["acts"], gives = unit["gives"];
  for (std::size_t i = 0; i < acts.size(); ++i) {
    const std::string state(acts[i].AsText());
    if (std::ranges::find(moves.states(), state, &MoveState::name) != moves.states().end()) continue;
    error = "\"acts\": " + movesFile + " has no state \"" + state + "\"";
    return false;
  }
  for (std::size_t i = 0; i < gives.size(); ++i) {
    const std::string act(gives.NameAt(i));
    if (acts[act]) continue;
    error = "\"gives\": \"acts\" has no \"" + act + "\"";
    return false;
  }
  return true;
}

bool Mentions(Json value, std::string_view text) {
  if (value.kind() == Json::Kind::Text) return value.AsText() == text;
  for (std::size_t i = 0; i < value.size(); ++i)
    if (Mentions(value[i], text)) return true;
  return false;
}

// A colour that nothing has was mistyped. Lower descriptions may name some that only others need.
bool CheckColours(const Description& unit, std::string& error) {
  const JsonText face = FaceShapes(unit["face"]);
  const std::array takers{unit["shapes"], face.root(), unit["limbs"], unit["hair"], unit["gear"], unit["colours"]};
  const Json own = unit.Own("colours");
  for (std::size_t i = 0; i < own.size(); ++i) {
    const std::string colour(own.NameAt(i));
    if (std::ranges::any_of(takers, [&](Json taker) { return Mentions(taker, colour); })) continue;
    error = "\"colours\": no shape is \"" + colour + "\"";
    return false;
  }
  return true;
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
  if (!AddMesh(source, unit, skeleton, looks, package, error)) return false;
  if (!CheckColours(unit, error)) {
    error = source.file + ": " + error;
    return false;
  }

  std::string name = Stem(source), events, sounds;
  bool onlyModel = unit["only"].AsText() == "model";
  if (!onlyModel && (!AddEvents(moves, unit, error) || !MakeEventFile(moves.states(), unit["states"], events, error) ||
                     !MakeSoundFile(moves.states(), unit["states"], sounds, error) ||
                     !CheckActs(unit, moves, movesFile.filename().string(), error))) {
    error = source.file + ": " + error;
    return false;
  }
  StateSource played;
  played.uses = {movesFile.stem().string() + ".controller"};
  played.layers.emplace_back();
  for (const MoveState& state : moves.states()) played.layers[0].emplace_back(state.name, state.clip->name);

  RecordWriter writer(1);
  const auto putModel = [&](const std::string& above) {
    writer.List("components", [&] {
      writer.Component("StatePlayer", [&] { writer.Member("states", name + ".controller"); });
      PutModelPart(writer, name + ".mesh", MaterialsFor(looks, unit["materials"], "unit"), &skeleton, above);
      writer.CopyAll(unit["modelComponents"]);
    });
    writer.List("children", [&] { PutBones(writer, skeleton, unit["hung"]); });
  };
  writer.Record([&] {
    if (onlyModel) return putModel("");
    PutBody(writer, unit);
    writer.List("children", [&] {
      writer.Record([&] {
        writer.Member("name", "model");
        putModel("model/");
      });
      writer.CopyAll(unit["children"]);
    });
  });
  std::string folder = fs::path(source.path).parent_path().generic_string() + "/";
  return package.Add(source.PathAs(".prefab"), writer.text()) &&
         package.Add(source.PathAs(".controller"), ToStateFile(played)) &&
         (onlyModel ||
          (package.Add(source.PathAs(".bytes"), events) && package.Add(folder + name + "_snd.bytes", sounds)));
}
REGISTER_CONVERTER(MakeUnit, ".unit")

// A ".moves" becomes a controller with its clips, which units use.
bool MakeStates(const PackSource& source, PackageWriter& package, std::string& error) {
  auto moves = ReadMoves(source.file, error);
  if (!moves) return false;
  StateSource states;
  for (const std::string& used : moves->uses) states.uses.push_back(fs::path(used).stem().string() + ".controller");
  for (auto& clip : moves->clips) states.clips.push_back(clip.get());
  for (const auto& layer : moves->layers) {
    states.layers.emplace_back();
    for (const std::string& state : layer) states.layers.back().emplace_back(state, state);
  }
  return package.Add(source.PathAs(".controller"), ToStateFile(states));
}
REGISTER_CONVERTER(MakeStates, ".moves")

// The way of a blade of another length.
std::vector<Vec3> AlongBlade(const Strike& strike, Json blade) {
  std::vector<Vec3> points = strike.arc;
  if (!blade || !strike.bladed) return points;
  const auto begin = static_cast<float>(blade[0].AsReal()), end = static_cast<float>(blade[1].AsReal());
  for (std::size_t i = 0; i + 1 < points.size(); i += 2) {
    const Vec3 tip = points[i + 1], metre = (tip - points[i]) * 2, hand = tip - metre;
    points[i] = hand + metre * begin;
    points[i + 1] = hand + metre * end;
  }
  return points;
}

// An ".arcs" makes an effect of the way that the blade goes in each attack of a unit with these moves:
// {"of": "../Veyra.moves", "colour": "#...", "blade": [0.1, 0.5]}
// "blade" says how far from the hand hers begins and ends, if it isn't half a metre and one.
bool MakeArcs(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content;
  JsonText text;
  MoveSet moves;
  if (!ReadSource(source.file, content) || !text.Parse(content, error)) return false;
  Json root = text.root();
  if (!moves.Read((fs::path(source.file).parent_path() / root["of"].AsText()).string(), error)) return false;
  for (const MoveState& state : moves.states()) {
    if (!state.strike || state.name != state.strike->name) continue;
    const Strike& strike = *state.strike;
    if (strike.arc.empty()) continue;
    const float seconds = strike.arcFrames / 30;
    RecordWriter writer;
    writer.Record([&] {
      writer.List("components", [&] {
        writer.Component("Particles", [&] { writer.Member("duration", seconds + 0.2f); });
        writer.Component("BladeArc", [&] {
          writer.Member("seconds", seconds);
          writer.Member("lasts", static_cast<float>(root["lasts"].AsReal(0.16)));
          writer.Member("colour", root["colour"].AsText("#FFFFFF"));
          writer.Member("endColour", root["endColour"].AsText("#FFFFFF00"));
          writer.Member("material", "fx_soft.mat");
          writer.Member("points", AlongBlade(strike, root["blade"]));
        });
      });
    });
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
  if (!ReadSource(source.file, content) || !text.Parse(content, error)) {
    error = source.file + ": " + (error.empty() ? "it can't be read" : error);
    return false;
  }
  auto made = ClipMaker({}, nullptr).Make(Stem(source), text.root(), error);
  return made && package.Add(source.PathAs(".anim"), ToClipFile(*made));
}
REGISTER_CONVERTER(MakeClip, ".clip")

}  // namespace
