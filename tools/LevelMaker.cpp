#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "engine/base/Text.h"
#include "tools/RecordWriter.h"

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

// Over what she leaps across, so that it never stands before her.
constexpr const char* kJumpCamera = R"({"mode": "FOLLOW_PLAYER", "Distance": [0, 3.6, -3.6], "LookAt": [0, 0.9]})";

struct Spot {
  float x = 0, z = 0, turn = 0;
};

// One point of a wave.
struct Point {
  int monster = 0, count = 0, gate = 0;
  float every = 0, after = 0;
  Spot at;
};

class LevelWriter : public RecordWriter {
 public:
  void Write(Json level);

  std::string error;  // the first complaint

 private:
  void Fail(std::string reason) {
    if (error.empty()) error = std::move(reason);
  }
  void Know(Json record, std::initializer_list<std::string_view> members, const std::string& what);
  Spot ReadSpot(Json json, const std::string& what);
  Point ReadPoint(const std::string& text);

  void Object(const std::string& name, Spot spot, const Part& members = {}, int layer = 0);
  void ObjectWith(const std::string& name, Spot spot, const char* component, const Part& fields);
  void WriteArea(Json area, std::size_t index);
  void WriteWaves(Json waves, const std::string& path);
  void WritePoint(const Point& point, const std::string& name);
  void WriteWay(Json way, const std::string& area);
  std::vector<std::string> WritePieces(Json pieces, const std::string& area);
  void WriteCamera(Json camera);
  void WritePortal(Json portal, const std::string& name);
  void WriteBarricade(const std::string& name, float x, float z);

  static float TurnTo(Spot from, Spot to) { return std::atan2(to.x - from.x, to.z - from.z) * 57.29578f; }

  Spot start_;
  Spot areaAt_;  // of what is written now
};

// ---- Reading

void LevelWriter::Know(Json record, std::initializer_list<std::string_view> members, const std::string& what) {
  for (std::size_t i = 0; i < record.size(); ++i) {
    if (std::ranges::find(members, record.NameAt(i)) != members.end()) continue;
    std::string known;
    for (const std::string_view member : members) known += " " + std::string(member);
    Fail(what + " has no \"" + std::string(record.NameAt(i)) + "\", but:" + known);
  }
}

Spot LevelWriter::ReadSpot(Json json, const std::string& what) {
  if (json.kind() != Json::Kind::List || json.size() < 2 || json.size() > 3)
    Fail(what + " takes [x, z] or [x, z, degrees]");
  const auto number = [&](std::size_t i) { return static_cast<float>(json[i].AsReal()); };
  return {number(0), number(1), number(2)};
}

Point LevelWriter::ReadPoint(const std::string& text) {
  Point point;
  const std::vector<std::string> words = Split(text, ' ');
  bool fine = std::sscanf(words[0].c_str(), "%d", &point.monster) == 1, placed = false;
  for (std::size_t i = 1; i < words.size() && fine; ++i) {
    const std::string& word = words[i];
    if (word[0] == 'x') {
      fine = std::sscanf(word.c_str(), "x%d", &point.count) == 1;
      continue;
    }
    const char* value = ++i < words.size() ? words[i].c_str() : "";
    fine = word == "at"      ? (placed = std::sscanf(value, "%f,%f", &point.at.x, &point.at.z) == 2)
           : word == "every" ? std::sscanf(value, "%f", &point.every) == 1
           : word == "after" ? std::sscanf(value, "%f", &point.after) == 1
           : word == "gate"  ? std::sscanf(value, "%d", &point.gate) == 1
                             : false;
  }
  if (!fine || !placed) Fail("\"" + text + "\" isn't like \"101 x4 every 2 at -3,0 after 1.5 gate 901\"");
  if (point.count > 1 && point.every <= 0) Fail("\"" + text + "\" needs \"every\" and seconds");
  if (point.every > 0 && point.count == 0 && point.gate == 0)
    Fail("\"" + text + "\" would never end: it needs a number (x4) or a gate");
  return point;
}

// ---- Objects

void LevelWriter::Object(const std::string& name, Spot spot, const Part& members, int layer) {
  Record([&] {
    Member("name", name);
    if (layer) Member("layer", layer);
    Member("position", Vec3{spot.x - areaAt_.x, 0, spot.z - areaAt_.z});
    if (spot.turn != 0) Member("rotation", Vec3{0, spot.turn, 0});
    if (members) members();
  });
}

void LevelWriter::ObjectWith(const std::string& name, Spot spot, const char* component, const Part& fields) {
  Object(name, spot, [&] { List("components", [&] { Component(component, fields); }); });
}

// {"mode": "SIDE", "Distance": [0, 2, 6], ...}: the other members are those of that mode's settings.
void LevelWriter::WriteCamera(Json camera) {
  if (!camera) return;
  const std::string mode(camera["mode"].AsText("DEFAULT"));
  Member("UseCameraSetting", true);
  Member("CameraMode", mode);
  Record(mode == "SIDE"            ? "CameraSideSetting"
         : mode == "FIXED"         ? "CameraFixedSetting"
         : mode == "FOLLOW_PLAYER" ? "CameraFollowPlayerSetting"
                                   : "CameraDefaultSetting",
         [&] { CopyMembers(camera, {"mode"}); });
}

void LevelWriter::WriteBarricade(const std::string& name, float x, float z) {
  Object(name, {x, z, 0}, [&] {
    Member("use", "Barricade");
    Member("switchedOn", false);
    List("components", [&] { Component("Barricade"); });
  });
}

void LevelWriter::WritePoint(const Point& point, const std::string& name) {
  Spot spot = point.at;
  spot.turn = TurnTo(spot, start_);  // they look to where she comes from
  ObjectWith(name, spot, "BattleSpawnPoint", [&] {
    Member("kMonsterID", point.monster);
    Member("startDealy", point.after);
    Member("spawnIntervalTime", point.every);
    Member("maxMonsterCount", point.count > 0 ? point.count : point.every > 0 ? -1 : 1);
    Member("GateObjTableId", point.gate);
  });
}

void LevelWriter::WriteWaves(Json waves, const std::string& path) {
  for (std::size_t i = 0; i < waves.size(); ++i) {
    if (waves[i].kind() != Json::Kind::List) Fail("a wave is a list of texts");
    const std::string name = "Group" + std::to_string(i + 1);
    const auto spawn = [](std::size_t p) { return "Spawn" + std::to_string(p + 1); };
    Object(name, areaAt_, [&] {
      List("components", [&] {
        Component("BattleSpawnGroup", [&] {
          List("kSpawnPointList", [&] {
            for (std::size_t p = 0; p < waves[i].size(); ++p) Entry(path + "/" + name + "/" + spawn(p));
          });
        });
      });
      List("children", [&] {
        for (std::size_t p = 0; p < waves[i].size(); ++p)
          WritePoint(ReadPoint(std::string(waves[i][p].AsText())), spawn(p));
      });
    });
  }
}

// Heroines that walk by themselves take it when the area is finished.
void LevelWriter::WriteWay(Json way, const std::string& area) {
  if (!way) return;
  Object("Way", areaAt_, [&] {
    List("components", [&] {
      Component("PathGroup", [&] {
        Member("Index", 0);
        List("ListPoint", [&] {
          for (std::size_t i = 0; i < way.size(); ++i) Entry(area + "/Way/" + std::to_string(i));
        });
      });
    });
    List("children", [&] {
      for (std::size_t i = 0; i < way.size(); ++i)
        ObjectWith(std::to_string(i), ReadSpot(way[i], "a point of a way"), "PathPoint",
                   [&] { Member("Group", area + "/Way"); });
    });
  });
}

// {"Crate": [[-8, 12], [-7, 13, 30]], ...}: copies of templates, each at its places. Gives their names.
std::vector<std::string> LevelWriter::WritePieces(Json pieces, const std::string& area) {
  std::vector<std::string> names;
  for (std::size_t kind = 0; kind < pieces.size(); ++kind)
    for (std::size_t i = 0; i < pieces[kind].size(); ++i) {
      const std::string used(pieces.NameAt(kind));
      names.push_back(area + used + std::to_string(i + 1));
      Object(names.back(), ReadSpot(pieces[kind][i], used), [&] { Member("use", used); });
    }
  return names;
}

// {"at": [18, 0], "to": [24, 0, 90], "PortalType": "JUMP", ...}: the other members are those of the entry.
void LevelWriter::WritePortal(Json portal, const std::string& name) {
  if (!portal) return;
  const auto write = [&](const char* end, const char* member, const char* className, bool isEntry) {
    constexpr int kBattleAreaPortal = 21;
    const auto members = [&] {
      if (isEntry) Member("use", "Portal");
      List("components", [&] {
        Component("BoxShape", [&] {
          Member("trigger", true);
          Member("centre", Vec3{0, 1, 0});
          Member("size", Vec3{1, 2, 1});
        });
        Component(className, [&] {
          if (!isEntry) return;
          CopyMembers(portal, {"at", "to"});
          if (portal["PortalType"].AsText() != "JUMP") return;
          JsonText camera;
          camera.Parse(kJumpCamera, error);
          WriteCamera(camera.root());
        });
      });
    };
    const std::string what = "a portal's \"" + std::string(member) + "\"";
    Object(name + end, ReadSpot(portal[member], what), members, kBattleAreaPortal);
  };
  write("_PortalEntry", "at", "PortalEntry", true);
  write("_PortalExit", "to", "PortalExit", false);
}

// ---- Areas

void LevelWriter::WriteArea(Json area, std::size_t index) {
  constexpr int kBattleArea = 12;
  Know(area, {"from", "to", "waves", "things", "trail", "way", "portal", "camera"}, "an area");
  const Spot from = ReadSpot(area["from"], "an area's \"from\""), to = ReadSpot(area["to"], "an area's \"to\"");
  const float left = std::min(from.x, to.x), right = std::max(from.x, to.x);
  const float front = std::min(from.z, to.z), back = std::max(from.z, to.z);
  if (index == 0 && start_.x > left && start_.x < right && start_.z > front && start_.z < back)
    Fail("\"start\" lies inside the first area");

  const std::string name = "Area" + std::to_string(index + 1);
  const Spot middle{(left + right) / 2, (front + back) / 2, 0};
  if (index > 0) WriteBarricade(name + "_In", from.x, middle.z);
  WriteBarricade(name + "_Out", to.x, middle.z);
  WritePortal(area["portal"], name);
  if (area["trail"]) Object(name + "_Trail", ReadSpot(area["trail"], "a trail"), [&] { Member("use", "Trail"); });
  const std::vector<std::string> things = WritePieces(area["things"], name + "_");

  // She has to be through the entrance when its barricade closes behind her.
  constexpr float kThrough = 1.6f, kHeight = 4;
  const float spared = index > 0 ? kThrough : 0;
  const auto members = [&] {
    List("components", [&] {
      Component("BoxShape", [&] {
        Member("trigger", true);
        Member("centre", Vec3{(from.x < to.x ? spared : -spared) / 2, kHeight / 2, 0});
        Member("size", Vec3{right - left - spared, kHeight, back - front});
      });
      Component("BattleArea", [&] {
        if (index > 0) Member("kEnterBarricade", name + "_In");
        Member("kExitBarricade", name + "_Out");
        List("kSpawnGroupList", [&] {
          for (std::size_t i = 1; i <= area["waves"].size(); ++i) Entry(name + "/Group" + std::to_string(i));
        });
        List("edgePoints", [&] {
          for (int i = 1; i <= 4; ++i) Entry(name + "_Edge" + std::to_string(i));
        });
        Member("EnvObjects", things);
        if (area["portal"]) {
          Member("portalEntry", name + "_PortalEntry");
          Member("portalExit", name + "_PortalExit");
        }
        if (area["trail"]) Member("kPathEffect", name + "_Trail");
        if (area["way"]) Member("ListPathGroup", std::vector{name + "/Way"});
        WriteCamera(area["camera"]);
      });
    });
    List("children", [&] {
      areaAt_ = middle;
      WriteWaves(area["waves"], name);
      WriteWay(area["way"], name);
      areaAt_ = {};
    });
  };
  Object(name, middle, members, kBattleArea);

  // Where bosses run to.
  constexpr float kInside = 2;
  int edge = 0;
  for (float x : {left + kInside, right - kInside})
    for (float z : {front + kInside, back - kInside}) Object(name + "_Edge" + std::to_string(++edge), {x, z, 0});
}

void LevelWriter::Write(Json level) {
  Know(level, {"start", "areas", "pieces", "defend", "most", "camera"}, "a level");
  start_ = ReadSpot(level["start"], "\"start\"");
  const Json areas = level["areas"], defend = level["defend"];
  if (areas.kind() != Json::Kind::List || areas.size() == 0) Fail("\"areas\" is missing");
  Point defended = defend ? ReadPoint(std::string(defend.AsText())) : Point();
  defended.at.turn = TurnTo(defended.at, start_);
  JsonText usualCamera;
  usualCamera.Parse(kUsualCamera, error);

  Record([&] {
    List("components", [&] {
      Component("BattleAreaManager", [&] {
        Member("m_startPoint", "StartPoint");
        Member("MaxSpawnMonsterCount", level["most"].AsWhole(0));
        List("kBattleAreaList", [&] {
          for (std::size_t i = 1; i <= areas.size(); ++i) Entry("Area" + std::to_string(i));
        });
        if (defended.monster) {
          Member("DefenceObjTableId", defended.monster);
          Member("DefenceObjStartPos", "Defended");
        }
        WriteCamera(level["camera"] ? level["camera"] : usualCamera.root());
      });
    });
    List("children", [&] {
      Object("StartPoint", start_);
      if (defended.monster) Object("Defended", defended.at);
      WritePieces(level["pieces"], {});
      for (std::size_t i = 0; i < areas.size(); ++i) WriteArea(areas[i], i);
    });
  });
}

bool MakeLevel(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content;
  JsonText text;
  LevelWriter level;
  if (!ReadSource(source.file, content)) {
    error = source.file + " can't be read";
    return false;
  }
  if (text.Parse(content, level.error)) level.Write(text.root());
  if (level.error.empty()) return package.Add(source.PathAs(".prefab"), level.text());
  error = source.file + ": " + level.error;
  return false;
}

}  // namespace

REGISTER_CONVERTER(MakeLevel, ".level")
