/*
 * Gathers what the screens of weapons, supporters, gems and badges share: finding the thing a
 * screen was opened for, telling whether it may be used up, drawing it, and moving on to other
 * screens. Screens pass things to each other by unique id through UIValue, and the lookups here
 * turn such an id back into the player's own object in GameInfo. The drawing helpers expect a
 * thing with a table row, which the lookups guarantee for what they return.
 */
#include "game/ui/equipment/EquipTools.h"

#include "game/app/ResourceMgr.h"
#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

std::int64_t UidOf(const WeaponData& weapon) {
  return weapon.WeaponUID;
}
std::int64_t UidOf(const CardData& card) {
  return card.CardUID;
}
std::int64_t UidOf(const GemData& gem) {
  return gem.GemUID;
}
std::int64_t UidOf(const ItemData& item) {
  return item.ItemUID;
}
std::int64_t UidOf(const BadgeData& badge) {
  return badge.BadgeUID;
}

// Things without a row are none: screens show what rows tell.
template <class T>
static std::shared_ptr<T> Named(std::shared_ptr<T> (GameInfo::*find)(std::int64_t) const, UIValue::EParamType key) {
  // The finder comes as a member pointer, so one body serves all three kinds. A key that was never
  // set counts as id 0.
  const auto thing = (GameInfo::Instance().*find)(UIValue::Instance().GetValueOr<std::int64_t>(key, 0));
  return thing && thing->TableData ? thing : nullptr;
}
std::shared_ptr<WeaponData> NamedWeapon() {
  return Named(&GameInfo::GetWeaponData, UIValue::EParamType::WeaponUID);
}
std::shared_ptr<CardData> NamedCard() {
  return Named(&GameInfo::GetCardData, UIValue::EParamType::CardUID);
}
std::shared_ptr<GemData> NamedGem() {
  return Named(&GameInfo::GetGemData, UIValue::EParamType::GemUID);
}

bool IsSpare(const WeaponData& weapon) {
  // A weapon can be held in two places, by a heroine or by a facility, and either one keeps it
  // from being spare.
  const GameInfo& info = GameInfo::Instance();
  return !weapon.Lock && !info.GetEquipWeaponCharData(weapon.WeaponUID) &&
         !info.GetEquipWeaponFacilityData(weapon.WeaponUID);
}
bool IsSpare(const CardData& card) {
  return !card.Lock && !GameInfo::Instance().GetEquiCardCharData(card.CardUID) &&
         !GameSupport::IsEquipAndUsingCardData(card.CardUID);
}
bool IsSpare(const GemData& gem) {
  return !gem.Lock && !GameInfo::Instance().GetEquipGemWeaponData(gem.GemUID);
}

// ---- How things look

Texture* CardPicture(const CardData& card) {
  // Tries the large picture first and falls back to the item icon. With icon "abc" and image
  // number 1 that is "Card/abc_1.png" in the card bundle, then "Item/abc.png".
  if (!card.TableData) return nullptr;
  const std::string& icon = card.TableData->Icon;
  auto* picture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>(
      "card", FLocalizeString::Filled("Card/{0}_{1}.png", {icon, GameSupport::GetCardImageNum(card)}));
  return picture ? picture : LoadIcon("Item/" + icon + ".png");
}

void ShowWeaponModel(const WeaponData& weapon) {
  RenderTargetWeapon& view = RenderTargetWeapon::Instance();
  view.object().SwitchOn(true);
  view.InitRenderTargetWeapon(weapon.TableID, weapon.WeaponUID, true);
}

void ShowGem(const Part<TextureView>& icon, const Part<AtlasSprite>& wake, const GemData& gem) {
  icon->texture = LoadIcon("Item/" + gem.TableData->Icon);
  // At wake 0 the sprite is hidden, so the name set below doesn't matter then. Wake 2 gives
  // "itemGemwake_02".
  wake.Show(gem.Wake > 0);
  wake->sprite = "itemGemwake_0" + std::to_string(gem.Wake);
}

// Many gems have only one kind of value.
void ShowGemStats(const Part<UIStatusUnit>& main, const Part<UIStatusUnit>& sub, const GemData& gem) {
  const GameTable::Gem::Param& row = *gem.TableData;
  main->InitStatusUnit(+eTEXTID::STAT_TEXT_ID + row.MainType, gem.GetTypeStatus(row.MainType));
  // When both types are equal, the second line would repeat the first, so it is hidden.
  sub.Show(row.SubType != row.MainType);
  sub->InitStatusUnit(+eTEXTID::STAT_TEXT_ID + row.SubType, gem.GetTypeStatus(row.SubType));
}

// ---- Other screens

static void RenewFromStart(LobbyUIManager& lobby, std::string_view screen) {
  lobby.InitComponent(screen);
  lobby.Renewal(screen);
}

void RenewThing(std::string_view details, std::string_view choice) {
  // The item panel is renewed whichever panel is open; the heroine's panel and the choice popup
  // only while the heroine's panel is the current one.
  RenewLobby({"TopPanel", "GoodsPopup", details});
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  RenewFromStart(*lobby, "ItemPanel");
  if (lobby->PanelType() != LobbyUIManager::ePANELTYPE::CHARINFO) return;
  lobby->Renewal("CharInfoPanel");
  RenewFromStart(*lobby, choice);
}

void GoToHeroine(const CharData& character, eCHARINFOTAB tab) {
  using Param = UIValue::EParamType;
  // The values go in before the panel opens, so that it can find its heroine and tab.
  UIValue& values = UIValue::Instance();
  values.SetValue(Param::CharSelUID, character.CUID);
  values.SetValue(Param::CharSelTableID, character.TableID);
  values.SetValue(Param::CharInfoTab, tab);
  OpenPanel(LobbyUIManager::ePANELTYPE::CHARINFO);
}

void GoToFacility(const FacilityData& facility) {
  // The table counts parents from 1 and the call takes one less: ParentsID 3 opens 2.
  if (facility.TableData) OpenFacility(facility.TableData->ParentsID - 1);
}
