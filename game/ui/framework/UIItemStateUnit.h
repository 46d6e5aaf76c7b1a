#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct BadgeData;
struct CharData;
struct Dispatch;
struct FacilityData;
struct WeaponArmoryData;
struct WeaponData;

// Shows on a thing who uses it. None is allowed, and leaves the icon as it is.
class UIItemStateUnit : public FUnit {
  CLASS(UIItemStateUnit, FUnit)
 public:
  Part<TextureView> kIconTex;

  void InitItemStateUnit(const CharData* chardata);      // of a card or a weapon
  void InitItemStateUnit(const WeaponData* weapondata);  // of a gem
  void InitItemStateUnit(const FacilityData& facilitydata);
  void InitItemStateUnit(const BadgeData& badgedata);
  void InitItemStateUnit(const GameTable::Character::Param* tabledata);
  void InitItemStateUnit(const Dispatch* dispatch);
  void InitArmoryStateUnit(const WeaponData*) {}

 private:
  void ShowIcon(const std::string& name);
};
DESCRIBE(UIItemStateUnit, kIconTex)
