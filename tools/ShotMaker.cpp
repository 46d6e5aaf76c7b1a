#include <algorithm>
#include <filesystem>

#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "game/app/Layers.h"
#include "tools/RecordWriter.h"

// A ".shots" makes what fighters throw, shoot and leave behind, a line each:
//   {"Nadrel_Bolt": {"type": "Forward", "value1": 12, "duration": 0.5, "look": "Bolt_Ice", "size": [0.4, 0.4, 0.8],
//                    "hit": "Hit_Ice"}}
// becomes "Nadrel_Bolt.prefab". "look" is the effect or model that flies, "size" the box in which it hits, "hit" the
// effect where it does, and "child" another shot that it fires. All other members are those of Projectile. It hurts
// everyone it meets once, unless "damageType" says otherwise.

namespace {

void PutUsed(RecordWriter& writer, std::string_view name, std::string_view used) {
  writer.Record([&] {
    writer.Member("name", name);
    writer.Member("use", used);
  });
}

// What is seen hangs below what hits: particles on the same object would keep the shot flying after its hit.
void PutMain(RecordWriter& writer, Json shot) {
  constexpr double kUsualSize = 0.4;
  const auto side = [&](std::size_t i) { return static_cast<float>(shot["size"][i].AsReal(kUsualSize)); };
  writer.Record([&] {
    writer.Member("name", "main");
    writer.List("components", [&] {
      writer.Component("BoxShape", [&] {
        writer.Member("trigger", true);
        writer.Member("size", Vec3{side(0), side(1), side(2)});
      });
    });
    if (shot["look"]) writer.List("children", [&] { PutUsed(writer, "look", shot["look"].AsText()); });
  });
}

void PutShot(RecordWriter& writer, Json shot) {
  const auto fields = [&] {
    writer.Member("main", "main");
    if (!shot["damageType"]) writer.Member("damageType", "Once");
    for (std::size_t i = 0; i < shot.size(); ++i) {
      const std::string_view name = shot.NameAt(i);
      if (name == "look" || name == "size") continue;
      if (name == "hit" || name == "child")
        writer.Member(name == "hit" ? "psHit" : name, name);
      else
        writer.Member(name, shot[i]);
    }
  };
  writer.Record([&] {
    writer.Member("layer", +eLayer::Projectile);
    writer.List("components", [&] { writer.Component("Projectile", fields); });
    writer.List("children", [&] {
      PutMain(writer, shot);
      for (const char* below : {"hit", "child"})
        if (shot[below]) PutUsed(writer, below, shot[below].AsText());
    });
  });
}

bool MakeShots(const PackSource& source, PackageWriter& package, std::string& error) {
  std::string content;
  JsonText text;
  auto fail = [&](const std::string& reason) {
    error = source.file + ": " + reason;
    return false;
  };
  if (!ReadSource(source.file, content)) return fail("it can't be read");
  if (!text.Parse(content, error)) return fail(error);
  const std::string folder = std::filesystem::path(source.path).parent_path().generic_string() + "/";
  for (std::size_t i = 0; i < text.root().size(); ++i) {
    const std::string name(text.root().NameAt(i));
    const Json shot = text.root()[i];
    if (shot.kind() != Json::Kind::Record) return fail(name + " is no record");
    if (shot["size"] && shot["size"].size() != 3) return fail(name + ": \"size\" takes [x, y, z]");
    RecordWriter writer;
    PutShot(writer, shot);
    if (!package.Add(folder + name + ".prefab", writer.text())) return fail("there are two files called " + name);
  }
  return true;
}
REGISTER_CONVERTER(MakeShots, ".shots")

}  // namespace
