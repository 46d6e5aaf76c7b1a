/*
 * Turns grades, awakenings and facility types into sprite names, and loads icon textures from the
 * "icon" bundle.
 */
#include "game/ui/framework/Icons.h"

#include "engine/ui/AtlasSprite.h"
#include "game/app/ResourceMgr.h"
#include "game/ui/framework/FLocalizeString.h"

Texture* LoadIcon(const std::string& path) {
  return ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", "Icon/" + path);
}

void ShowGrade(const Part<AtlasSprite>& sprite, int grade) {
  sprite->sprite = "itemgrade_L_" + std::to_string(grade);
}

// At 0 the sprite is hidden, though its name and size are still set. Wake 2 gives "itemwake_02".
// The name goes first, because the native size is that of the named picture.
void ShowWake(const Part<AtlasSprite>& sprite, int wake) {
  sprite.Show(wake > 0);
  sprite->sprite = "itemwake_0" + std::to_string(wake);
  sprite->TakeNativeSize();
}

void ShowCharGrade(const Part<AtlasSprite>& sprite, int grade) {
  // Filled up to two digits: grade 3 becomes "grade_03".
  sprite->sprite = FLocalizeString::Filled("grade_{0:D2}", {grade});
  sprite->TakeNativeSize();
}

// The type must match letter for letter.
std::string FacilitySign(const std::string& effectType) {
  if (effectType == "FAC_CHAR_EXP") return "ico_Combat";
  if (effectType == "FAC_CHAR_SP") return "ico_Skill";
  if (effectType == "FAC_WEAPON_EXP") return "ico_WeaponForce";
  return effectType == "FAC_ITEM_COMBINE" ? "ico_item" : "";
}
