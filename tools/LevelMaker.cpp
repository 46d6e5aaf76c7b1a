#include <cmath>
#include <cstdio>

#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "tools/JsonCopy.h"

// The level of a stage, from a short text: where the heroine starts, and the areas with their waves.
//   {"start": [-24, 0, 90], "pieces": {"Crate": [[-8, 12], [-7, 13, 30]]}, "areas": [
//     {"from": [-16, -19], "to": [20, 19], "waves": [["101 at -2,4", "101 at 2,0 after 1.5"], ["301 at 10,0"]]}]}
// Places are x and z in metres, a third number is a turn in degrees. A point of a wave names a monster, and may say
// "x4 every 2" (seconds), "after 1.5" and "gate 901". "defend": "12 at 0,0" stands beside "areas", and "most": 5, the
// enemies that fight at the same time, and a "camera" other than the usual one. An area may have a "portal", a
// "camera", "things" that can be broken, written like "pieces", a "trail" of arrows that shows the way into it, [x, z,
// degrees], and the points of the "way" on from it. The heroine comes from the side of "from", so that it gets its
// barricade there and at "to"; the first area gets none at its entrance, and she starts outside it.

namespace {

// Near enough to see how she moves, and so far above her that she hides nobody whom she strikes.
constexpr const char* kUsualCamera = R"({"Distance": [0, 2.6, -3.8], "LookAt": [0, 1.4]})";

struct Spot {
  float x = 0, z = 0, turn = 0;
};

// One point of a wave.
struct Point {
  int monster = 0, count = 0, gate = 0;
  float every = 0, after = 0;
  Spot at;
};

class Level {
 public:
  std::string error;

  bool Write(Json level, JsonWriter& writer);

 private:
  bool Fail(std::string reason) { return error = std::move(reason), false; }
  bool ReadSpot(Json json, Spot& spot, const char* what);
  bool ReadPoint(const std::string& text, Point& point);
  bool WriteArea(Json area, std::size_t index);
  bool WriteWaves(Json waves, const std::string& path);
  bool WriteWay(Json way, const std::string& area);
  bool WriteTrail(Json trail, const std::string& name);
  bool WritePieces(Json pieces, const std::string& area, std::vector<std::string>& names);
  void WritePoint(const Point& point, const std::string& name);
  void WriteCamera(Json camera);
  bool WritePortal(Json portal, const std::string& name);
  void WriteSettings(const char* className, Json camera);
  void WriteBarricade(const std::string& name, float x, float z);

  void Begin(const std::string& name, Spot spot, int layer = 0);
  void Component(const char* className);
  void List(const char* name, const std::vector<std::string>& texts);
  void Vector(const char* name, std::initializer_list<float> parts);
  float TurnTo(Spot from, Spot to) const { return std::atan2(to.x - from.x, to.z - from.z) * 57.29578f; }

  JsonWriter* out_ = nullptr;
  Spot start_;
  Spot areaAt_;  // of what is written now
};

bool Level::ReadSpot(Json json, Spot& spot, const char* what) {
  if (json.kind() != Json::Kind::List || json.size() < 2 || json.size() > 3)
    return Fail(std::string(what) + " takes [x, z] or [x, z, degrees]");
  auto number = [&](std::size_t i) { return static_cast<float>(json[i].AsReal()); };
  spot = {number(0), number(1), json.size() > 2 ? number(2) : 0};
  return true;
}

bool Level::ReadPoint(const std::string& text, Point& point) {
  const std::vector<std::string> words = Split(text, ' ');
  auto fail = [&] { return Fail("\"" + text + "\" isn't like \"101 x4 every 2 at -3,0 after 1.5 gate 901\""); };
  bool placed = false;
  if (std::sscanf(words[0].c_str(), "%d", &point.monster) != 1) return fail();
  for (std::size_t i = 1; i < words.size(); ++i) {
    if (words[i][0] == 'x') {
      if (std::sscanf(words[i].c_str(), "x%d", &point.count) != 1) return fail();
      continue;
    }
    if (i + 1 == words.size()) return fail();
    const std::string& word = words[i];
    const char* value = words[++i].c_str();
    const bool read = word == "at"      ? (placed = std::sscanf(value, "%f,%f", &point.at.x, &point.at.z) == 2)
                      : word == "every" ? std::sscanf(value, "%f", &point.every) == 1
                      : word == "after" ? std::sscanf(value, "%f", &point.after) == 1
                      : word == "gate"  ? std::sscanf(value, "%d", &point.gate) == 1
                                        : false;
    if (!read) return fail();
  }
  if (!placed) return fail();
  if (point.count > 1 && point.every <= 0) return Fail("\"" + text + "\" needs \"every\" and seconds");
  if (point.every > 0 && point.count == 0 && point.gate == 0)
    return Fail("\"" + text + "\" would never end: it needs a number (x4) or a gate");
  return true;
}

// ---- Writing objects

void Level::Begin(const std::string& name, Spot spot, int layer) {
  out_->BeginRecord();
  out_->Name("name");
  out_->Value(name);
  if (layer) {
    out_->Name("layer");
    out_->Value(layer);
  }
  Vector("position", {spot.x - areaAt_.x, 0, spot.z - areaAt_.z});
  if (spot.turn != 0) Vector("rotation", {0, spot.turn, 0});
}

void Level::Component(const char* className) {
  out_->BeginRecord();
  out_->Name("class");
  out_->Value(className);
}

void Level::List(const char* name, const std::vector<std::string>& texts) {
  out_->Name(name);
  out_->BeginList();
  for (const std::string& text : texts) out_->Value(text);
  out_->End();
}

void Level::Vector(const char* name, std::initializer_list<float> parts) {
  out_->Name(name);
  out_->BeginList();
  for (float part : parts) out_->Value(part);
  out_->End();
}

// {"mode": "SIDE", "Distance": [0, 2, 6], ...}: the other members are those of that mode's settings.
void Level::WriteCamera(Json camera) {
  if (!camera) return;
  const std::string mode(camera["mode"].AsText("DEFAULT"));
  out_->Name("UseCameraSetting");
  out_->Value(true);
  out_->Name("CameraMode");
  out_->Value(mode);
  out_->Name(mode == "SIDE"            ? "CameraSideSetting"
             : mode == "FIXED"         ? "CameraFixedSetting"
             : mode == "FOLLOW_PLAYER" ? "CameraFollowPlayerSetting"
                                       : "CameraDefaultSetting");
  out_->BeginRecord();
  for (std::size_t i = 0; i < camera.size(); ++i) {
    if (camera.NameAt(i) == "mode") continue;
    out_->Name(camera.NameAt(i));
    CopyValue(camera[i], *out_);
  }
  out_->End();
}

void Level::WriteBarricade(const std::string& name, float x, float z) {
  Begin(name, {x, z, 0});
  out_->Name("use");
  out_->Value("Barricade");
  out_->Name("switchedOn");
  out_->Value(false);
  out_->Name("components");
  out_->BeginList();
  Component("Barricade");
  out_->End();
  out_->End();
  out_->End();
}

void Level::WritePoint(const Point& point, const std::string& name) {
  Spot spot = point.at;
  spot.turn = TurnTo(spot, start_);  // they look to where she comes from
  Begin(name, spot);
  out_->Name("components");
  out_->BeginList();
  Component("BattleSpawnPoint");
  auto put = [this](const char* field, auto value) {
    out_->Name(field);
    out_->Value(value);
  };
  put("kMonsterID", point.monster);
  put("startDealy", point.after);
  put("spawnIntervalTime", point.every);
  put("maxMonsterCount", point.count > 0 ? point.count : point.every > 0 ? -1 : 1);
  put("GateObjTableId", point.gate);
  out_->End();
  out_->End();
  out_->End();
}

bool Level::WriteWaves(Json waves, const std::string& path) {
  for (std::size_t i = 0; i < waves.size(); ++i) {
    if (waves[i].kind() != Json::Kind::List) return Fail("a wave is a list of texts");
    const std::string name = "Group" + std::to_string(i + 1);
    std::vector<Point> points(waves[i].size());
    std::vector<std::string> paths;
    for (std::size_t p = 0; p < points.size(); ++p) {
      if (!ReadPoint(std::string(waves[i][p].AsText()), points[p])) return false;
      paths.push_back(path + "/" + name + "/Spawn" + std::to_string(p + 1));
    }
    Begin(name, areaAt_);
    out_->Name("components");
    out_->BeginList();
    Component("BattleSpawnGroup");
    List("kSpawnPointList", paths);
    out_->End();
    out_->End();
    out_->Name("children");
    out_->BeginList();
    for (std::size_t p = 0; p < points.size(); ++p) WritePoint(points[p], "Spawn" + std::to_string(p + 1));
    out_->End();
    out_->End();
  }
  return true;
}

// Heroines that walk by themselves take it when the area is finished.
bool Level::WriteWay(Json way, const std::string& area) {
  if (!way) return true;
  std::vector<Spot> spots(way.size());
  std::vector<std::string> points;
  for (std::size_t i = 0; i < spots.size(); ++i) {
    if (!ReadSpot(way[i], spots[i], "a point of a way")) return false;
    points.push_back(area + "/Way/" + std::to_string(i));
  }
  Begin("Way", areaAt_);
  out_->Name("components");
  out_->BeginList();
  Component("PathGroup");
  out_->Name("Index");
  out_->Value(0);
  List("ListPoint", points);
  out_->End();
  out_->End();
  out_->Name("children");
  out_->BeginList();
  for (std::size_t i = 0; i < spots.size(); ++i) {
    Begin(std::to_string(i), spots[i]);
    out_->Name("components");
    out_->BeginList();
    Component("PathPoint");
    out_->Name("Group");
    out_->Value(area + "/Way");
    out_->End();
    out_->End();
    out_->End();
  }
  out_->End();
  out_->End();
  return true;
}

bool Level::WriteTrail(Json trail, const std::string& name) {
  if (!trail) return true;
  Spot spot;
  if (!ReadSpot(trail, spot, "a trail")) return false;
  Begin(name + "_Trail", spot);
  out_->Name("use");
  out_->Value("Trail");
  out_->End();
  return true;
}

// {"Crate": [[-8, 12], [-7, 13, 30]], ...}: copies of templates, each at its places.
bool Level::WritePieces(Json pieces, const std::string& area, std::vector<std::string>& names) {
  for (std::size_t kind = 0; kind < pieces.size(); ++kind)
    for (std::size_t i = 0; i < pieces[kind].size(); ++i) {
      Spot spot;
      const std::string used(pieces.NameAt(kind));
      if (!ReadSpot(pieces[kind][i], spot, used.c_str())) return false;
      names.push_back(area + used + std::to_string(i + 1));
      Begin(names.back(), spot);
      out_->Name("use");
      out_->Value(used);
      out_->End();
    }
  return true;
}

// {"at": [18, 0], "to": [24, 0, 90], "PortalType": "JUMP", ...}: the other members are those of the entry.
bool Level::WritePortal(Json portal, const std::string& name) {
  if (!portal) return true;
  Spot at, to;
  if (!ReadSpot(portal["at"], at, "a portal's \"at\"") || !ReadSpot(portal["to"], to, "a portal's \"to\""))
    return false;
  auto write = [&](const char* end, const Spot& spot, const char* className) {
    constexpr int kBattleAreaPortal = 21;
    Begin(name + end, spot, kBattleAreaPortal);
    if (&spot == &at) {
      out_->Name("use");
      out_->Value("Portal");
    }
    out_->Name("components");
    out_->BeginList();
    Component("BoxShape");
    out_->Name("trigger");
    out_->Value(true);
    Vector("centre", {0, 1, 0});
    Vector("size", {1, 2, 1});
    out_->End();
    Component(className);
    for (std::size_t i = 0; i < portal.size(); ++i) {
      if (&spot == &to || portal.NameAt(i) == "at" || portal.NameAt(i) == "to") continue;
      out_->Name(portal.NameAt(i));
      CopyValue(portal[i], *out_);
    }
    out_->End();
    out_->End();
    out_->End();
  };
  write("_PortalEntry", at, "PortalEntry");
  write("_PortalExit", to, "PortalExit");
  return true;
}

bool Level::WriteArea(Json area, std::size_t index) {
  constexpr int kBattleArea = 12;
  constexpr float kHeight = 4;
  Spot from, to;
  if (!ReadSpot(area["from"], from, "an area's \"from\"") || !ReadSpot(area["to"], to, "an area's \"to\""))
    return false;
  const float left = std::min(from.x, to.x), right = std::max(from.x, to.x);
  const float front = std::min(from.z, to.z), back = std::max(from.z, to.z);
  if (index == 0 && start_.x > left && start_.x < right && start_.z > front && start_.z < back)
    return Fail("\"start\" lies inside the first area");

  const std::string name = "Area" + std::to_string(index + 1);
  const Spot middle{(left + right) / 2, (front + back) / 2, 0};
  if (index > 0) WriteBarricade(name + "_In", from.x, middle.z);
  WriteBarricade(name + "_Out", to.x, middle.z);
  std::vector<std::string> things;
  if (!WritePortal(area["portal"], name) || !WriteTrail(area["trail"], name) ||
      !WritePieces(area["things"], name + "_", things))
    return false;

  Begin(name, middle, kBattleArea);
  out_->Name("components");
  out_->BeginList();
  Component("BoxShape");
  out_->Name("trigger");
  out_->Value(true);
  // She has to be through the entrance when its barricade closes behind her.
  constexpr float kThrough = 1.6f;
  const float spared = index > 0 ? kThrough : 0;
  Vector("centre", {(from.x < to.x ? spared : -spared) / 2, kHeight / 2, 0});
  Vector("size", {right - left - spared, kHeight, back - front});
  out_->End();
  Component("BattleArea");
  if (index > 0) {
    out_->Name("kEnterBarricade");
    out_->Value(name + "_In");
  }
  out_->Name("kExitBarricade");
  out_->Value(name + "_Out");
  Json waves = area["waves"];
  std::vector<std::string> groups, edges;
  for (std::size_t i = 0; i < waves.size(); ++i) groups.push_back(name + "/Group" + std::to_string(i + 1));
  for (int i = 1; i <= 4; ++i) edges.push_back(name + "_Edge" + std::to_string(i));
  List("kSpawnGroupList", groups);
  List("edgePoints", edges);
  List("EnvObjects", things);
  if (area["portal"]) {
    out_->Name("portalEntry");
    out_->Value(name + "_PortalEntry");
    out_->Name("portalExit");
    out_->Value(name + "_PortalExit");
  }
  if (area["trail"]) {
    out_->Name("kPathEffect");
    out_->Value(name + "_Trail");
  }
  if (area["way"]) List("ListPathGroup", {name + "/Way"});
  WriteCamera(area["camera"]);
  out_->End();
  out_->End();

  out_->Name("children");
  out_->BeginList();
  areaAt_ = middle;
  const bool written = WriteWaves(waves, name) && WriteWay(area["way"], name);
  areaAt_ = {};
  out_->End();
  out_->End();

  // Where bosses run to.
  constexpr float kInside = 2;
  int edge = 0;
  for (float x : {left + kInside, right - kInside})
    for (float z : {front + kInside, back - kInside}) {
      Begin(name + "_Edge" + std::to_string(++edge), {x, z, 0});
      out_->End();
    }
  return written;
}

bool Level::Write(Json level, JsonWriter& writer) {
  out_ = &writer;
  if (!ReadSpot(level["start"], start_, "\"start\"")) return false;
  Json areas = level["areas"];
  if (areas.kind() != Json::Kind::List || areas.size() == 0) return Fail("\"areas\" is missing");
  Point defended;
  if (Json defend = level["defend"]; defend && !ReadPoint(std::string(defend.AsText()), defended)) return false;

  writer.BeginRecord();
  writer.Name("components");
  writer.BeginList();
  Component("BattleAreaManager");
  writer.Name("m_startPoint");
  writer.Value("StartPoint");
  writer.Name("MaxSpawnMonsterCount");
  writer.Value(level["most"].AsWhole(0));
  std::vector<std::string> names;
  for (std::size_t i = 0; i < areas.size(); ++i) names.push_back("Area" + std::to_string(i + 1));
  List("kBattleAreaList", names);
  if (defended.monster) {
    writer.Name("DefenceObjTableId");
    writer.Value(defended.monster);
    writer.Name("DefenceObjStartPos");
    writer.Value("Defended");
  }
  JsonText usual;
  usual.Parse(kUsualCamera, error);
  WriteCamera(level["camera"] ? level["camera"] : usual.root());
  writer.End();
  writer.End();

  writer.Name("children");
  writer.BeginList();
  Begin("StartPoint", start_);
  writer.End();
  if (defended.monster) {
    defended.at.turn = TurnTo(defended.at, start_);
    Begin("Defended", defended.at);
    writer.End();
  }
  std::vector<std::string> pieces;
  if (!WritePieces(level["pieces"], {}, pieces)) return false;
  for (std::size_t i = 0; i < areas.size(); ++i)
    if (!WriteArea(areas[i], i)) return false;
  writer.End();
  writer.End();
  return true;
}

bool MakeLevel(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content;
  JsonText text;
  Level level;
  JsonWriter writer;
  if (!ReadFileAt(source.file, content)) {
    error = source.file + " can't be read";
    return false;
  }
  if (text.Parse(content, error) && level.Write(text.root(), writer))
    return package.Add(source.PathAs(".prefab"), writer.text());
  error = source.file + ": " + (level.error.empty() ? error : level.error);
  return false;
}

}  // namespace

REGISTER_CONVERTER(MakeLevel, ".level")
