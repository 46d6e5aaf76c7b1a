#include "tools/ModelWriter.h"

namespace {

// The mesh, and a template with what else the description says. Kind: see MaterialsFor.
bool MakeThing(const PackSource& source, const Description& thing, const char* kind, PackageWriter& package,
               std::string& error, const Skeleton& skeleton = Skeleton::Stiff()) {
  std::vector<std::string> looks;
  if (!AddMesh(source, thing, skeleton, looks, package, error)) return false;
  JsonWriter writer(1);
  writer.BeginRecord();
  for (const char* name : {"tag", "layer", "position", "rotation", "scale", "children"}) {
    if (!thing[name]) continue;
    writer.Name(name);
    CopyValue(thing[name], writer);
  }
  writer.Name("components");
  writer.BeginList();
  PutModelPart(writer, Stem(source) + ".mesh", MaterialsFor(looks, thing["materials"], kind));
  CopyEntries(thing["components"], writer);
  writer.End();
  writer.End();
  return package.Add(source.PathAs(".prefab"), writer.text());
}

// A ".model" is a thing that doesn't bend.
bool MakeModel(const PackSource& source, PackageWriter& package, std::string& error) {
  Description model;
  return model.Read(source.file, error) && MakeThing(source, model, "thing", package, error);
}
REGISTER_CONVERTER(MakeModel, ".model")

// What a heroine wears or holds snaps to its bone, unless it says its own place there.
bool AddAttachObject(Description& piece, const std::string& bone, const std::string& slot, std::string& error) {
  constexpr int kPlayerLayer = 8;
  JsonWriter writer;
  writer.BeginRecord();
  writer.Name("layer");
  writer.Value(kPlayerLayer);
  writer.Name("components");
  writer.BeginList();
  writer.BeginRecord();
  writer.Name("class");
  writer.Value("AttachObject");
  writer.Name("kBoneName");
  writer.Value(bone);
  writer.Name("kSlotType");
  writer.Value(slot);
  writer.Name("kInitTrans");
  writer.Value(!piece["position"] && !piece["rotation"]);
  writer.End();
  writer.End();
  writer.End();
  return piece.AddBelow(writer.text(), error);
}

// A ".weapon" is a model that lies in a hand: "Veyra_01_R.weapon" in the right one.
bool MakeWeapon(const PackSource& source, PackageWriter& package, std::string& error) {
  Description weapon;
  const std::string hand = Stem(source).ends_with("_L") ? "L" : "R";
  return weapon.Read(source.file, error) &&
         AddAttachObject(weapon, "Bip001 " + hand + " Hand", "WEAPON_" + hand, error) &&
         MakeThing(source, weapon, "unit", package, error);
}
REGISTER_CONVERTER(MakeWeapon, ".weapon")

// A ".hair" is that of a costume, in place of her own. Its shapes lie on "head".
bool MakeHair(const PackSource& source, PackageWriter& package, std::string& error) {
  Description hair;
  return hair.Read(source.file, error) && AddAttachObject(hair, "Socket_head", "HAIR", error) &&
         MakeThing(source, hair, "unit", package, error, Skeleton::Stiff("head"));
}
REGISTER_CONVERTER(MakeHair, ".hair")

}  // namespace
