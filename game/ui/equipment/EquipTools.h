#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "game/data/RecordList.h"
#include "game/rules/RuleEnums.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIStatusUnit.h"

struct BadgeData;
struct CardData;
struct CharData;
struct FacilityData;
struct GemData;
struct ItemData;
struct WeaponData;

// What the screens of weapons, gems and supporters have in common.

std::int64_t UidOf(const WeaponData& weapon);
std::int64_t UidOf(const CardData& card);
std::int64_t UidOf(const GemData& gem);
std::int64_t UidOf(const ItemData& item);
std::int64_t UidOf(const BadgeData& badge);
template <class T>
std::vector<std::int64_t> UidsOf(const RecordList<T>& things) {  // 0 for none
  std::vector<std::int64_t> uids;
  for (const std::shared_ptr<T>& thing : things) uids.push_back(thing ? UidOf(*thing) : 0);
  return uids;
}

// The one that a screen was opened for, as UIValue names it.
std::shared_ptr<WeaponData> NamedWeapon();
std::shared_ptr<CardData> NamedCard();
std::shared_ptr<GemData> NamedGem();

// Free to be used up: nobody holds it, and the player hasn't locked it.
bool IsSpare(const WeaponData& weapon);
bool IsSpare(const CardData& card);
bool IsSpare(const GemData& gem);

Texture* CardPicture(const CardData& card);      // another one once it is fully grown
void ShowWeaponModel(const WeaponData& weapon);  // on all screens that show the weapon's view

void ShowGem(const Part<TextureView>& icon, const Part<AtlasSprite>& wake, const GemData& gem);
void ShowGemStats(const Part<UIStatusUnit>& main, const Part<UIStatusUnit>& sub, const GemData& gem);

// Fills anew what shows a thing that has changed: its details, and the popup that chooses among its kind for a heroine.
void RenewThing(std::string_view details, std::string_view choice);

// To who holds a thing.
void GoToHeroine(const CharData& character, eCHARINFOTAB tab);
void GoToFacility(const FacilityData& facility);
