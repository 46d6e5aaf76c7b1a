#include "tools/ModelWriter.h"

namespace {

// The mesh, and a template with what else the description says. Kind: see MaterialsFor.
bool MakeThing(const PackSource& source, const Description& thing, const char* kind, PackageWriter& package,
               std::string& error, const Skeleton& skeleton = Skeleton::Stiff()) {
  std::vector<std::string> looks;
  if (!AddMesh(source, thing, skeleton, looks, package, error)) return false;
  RecordWriter writer(1);
  writer.Record([&] {
    for (const char* name : {"tag", "layer", "position", "rotation", "scale", "children"})
      if (thing[name]) writer.Member(name, thing[name]);
    writer.List("components", [&] {
      PutModelPart(writer, Stem(source) + ".mesh", MaterialsFor(looks, thing["materials"], kind));
      writer.CopyAll(thing["components"]);
    });
  });
  return package.Add(source.PathAs(".prefab"), writer.text());
}

// A ".model" is a thing that doesn't bend.
bool MakeModel(const PackSource& source, PackageWriter& package, std::string& error) {
  Description model;
  return model.Read(source.file, error) && MakeThing(source, model, "thing", package, error);
}
REGISTER_CONVERTER(MakeModel, ".model")

// What a heroine wears or holds snaps to its bone, unless it says its own place there. Effect names the child
// that glows.
bool AddAttachObject(Description& piece, const std::string& bone, const std::string& slot, const char* effect,
                     std::string& error) {
  constexpr int kPlayerLayer = 8;
  RecordWriter writer;
  writer.Record([&] {
    writer.Member("layer", kPlayerLayer);
    writer.List("components", [&] {
      writer.Component("AttachObject", [&] {
        writer.Member("kBoneName", bone);
        writer.Member("kSlotType", slot);
        writer.Member("kInitTrans", !piece["position"] && !piece["rotation"]);
        writer.List("kEffectList", [&] {
          if (effect) writer.Entry(effect);
        });
      });
    });
  });
  return piece.AddBelow(writer.text(), error);
}

// Sparks that run along a weapon that can't grow any more, in the colour "wake".
bool AddWake(Description& weapon, std::string& error) {
  const std::string colour(weapon["colours"]["wake"].AsText("#FFD98A"));
  return weapon.AddBelow(
      R"({"children": [{"name": "wake", "switchedOn": false, "position": [0, -0.05, 0.1], "components": [
    {"class": "Particles", "loops": true, "perSecond": 26, "life": {"from": 0.35, "to": 0.6}, "speed": {"from": 1.2, "to": 1.7},
     "size": {"from": 0.03, "to": 0.07}, "spread": 3, "radius": 0.03, "stretch": 0.05, "endSize": 0.3, "material": "fx_soft.mat",
     "startColour": ")" +
          colour + R"(", "endColour": ")" + colour + R"(00"}]}]})",
      error);
}

// A ".weapon" is a model that lies in a hand: "Veyra_01_R.weapon" in the right one.
bool MakeWeapon(const PackSource& source, PackageWriter& package, std::string& error) {
  Description weapon;
  const std::string hand = Stem(source).ends_with("_L") ? "L" : "R";
  return weapon.Read(source.file, error) &&
         AddAttachObject(weapon, "Bip001 " + hand + " Hand", "WEAPON_" + hand, "wake", error) &&
         AddWake(weapon, error) && MakeThing(source, weapon, "unit", package, error);
}
REGISTER_CONVERTER(MakeWeapon, ".weapon")

// A ".hair" is that of a costume, in place of her own. Its shapes lie on "head".
bool MakeHair(const PackSource& source, PackageWriter& package, std::string& error) {
  Description hair;
  return hair.Read(source.file, error) && AddAttachObject(hair, "Socket_head", "HAIR", nullptr, error) &&
         MakeThing(source, hair, "unit", package, error, Skeleton::Stiff("head"));
}
REGISTER_CONVERTER(MakeHair, ".hair")

}  // namespace
