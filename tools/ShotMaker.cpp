#include <algorithm>
#include <filesystem>

#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "engine/base/Json.h"
#include "game/app/Layers.h"
#include "tools/JsonCopy.h"

// A ".shots" makes what fighters throw, shoot and leave behind, a line each:
//   {"Nadrel_Bolt": {"type": "Forward", "value1": 12, "duration": 0.5, "look": "Bolt_Ice", "size": [0.4, 0.4, 0.8],
//                    "hit": "Hit_Ice"}}
// becomes "Nadrel_Bolt.prefab". "look" is the effect or model that flies, "size" the box in which it hits, "hit" the
// effect where it does, and "child" another shot that it fires. All other members are those of Projectile. It hurts
// everyone it meets once, unless "damageType" says otherwise.

namespace {

void PutName(JsonWriter& writer, const std::string& name, std::string_view used = {}) {
  writer.Name("name");
  writer.Value(name);
  if (used.empty()) return;
  writer.Name("use");
  writer.Value(used);
}

// What is seen hangs below what hits: particles on the same object would keep the shot flying after its hit.
void PutMain(Json shot, JsonWriter& writer) {
  writer.BeginRecord();
  PutName(writer, "main");
  writer.Name("components");
  writer.BeginList();
  writer.BeginRecord();
  writer.Name("class");
  writer.Value("BoxShape");
  writer.Name("trigger");
  writer.Value(true);
  writer.Name("size");
  writer.BeginList();
  constexpr double kUsualSize = 0.4;
  for (std::size_t i = 0; i < 3; ++i) writer.Value(static_cast<float>(shot["size"][i].AsReal(kUsualSize)));
  writer.End();
  writer.End();
  writer.End();
  if (shot["look"]) {
    writer.Name("children");
    writer.BeginList();
    writer.BeginRecord();
    PutName(writer, "look", shot["look"].AsText());
    writer.End();
    writer.End();
  }
  writer.End();
}

void PutShot(Json shot, JsonWriter& writer) {
  writer.BeginRecord();
  writer.Name("layer");
  writer.Value(+eLayer::Projectile);
  writer.Name("components");
  writer.BeginList();
  writer.BeginRecord();
  writer.Name("class");
  writer.Value("Projectile");
  writer.Name("main");
  writer.Value("main");
  if (!shot["damageType"]) {
    writer.Name("damageType");
    writer.Value("Once");
  }
  for (std::size_t i = 0; i < shot.size(); ++i) {
    const std::string_view name = shot.NameAt(i);
    if (name == "look" || name == "size") continue;
    writer.Name(name == "hit" ? "psHit" : name);
    if (name == "hit" || name == "child")
      writer.Value(name);
    else
      CopyValue(shot[i], writer);
  }
  writer.End();
  writer.End();

  writer.Name("children");
  writer.BeginList();
  PutMain(shot, writer);
  for (const char* below : {"hit", "child"}) {
    if (!shot[below]) continue;
    writer.BeginRecord();
    PutName(writer, below, shot[below].AsText());
    writer.End();
  }
  writer.End();
  writer.End();
}

bool MakeShots(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content;
  JsonText text;
  auto fail = [&](const std::string& reason) {
    error = source.file + ": " + reason;
    return false;
  };
  if (!ReadFileAt(source.file, content)) return fail("it can't be read");
  if (!text.Parse(content, error)) return fail(error);
  const std::string folder = std::filesystem::path(source.path).parent_path().generic_string() + "/";
  for (std::size_t i = 0; i < text.root().size(); ++i) {
    const std::string name(text.root().NameAt(i));
    const Json shot = text.root()[i];
    if (shot.kind() != Json::Kind::Record) return fail(name + " is no record");
    if (shot["size"] && shot["size"].size() != 3) return fail(name + ": \"size\" takes [x, y, z]");
    JsonWriter writer;
    PutShot(shot, writer);
    if (!package.Add(folder + name + ".prefab", writer.text())) return fail("there are two files called " + name);
  }
  return true;
}
REGISTER_CONVERTER(MakeShots, ".shots")

}  // namespace
