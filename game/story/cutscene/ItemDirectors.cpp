/*
 * Puts a weapon, card or gem on the stage of its cut scene, either as a before and after pair or
 * as one awakening item. Each Init call first clears what an earlier call showed, then returns
 * early if the item or its table row is missing, so the stage stays empty rather than showing the
 * previous item. Weapons go to sockets chosen by character, while cards and gems become pictures
 * on planes.
 */
#include "game/story/cutscene/ItemDirectors.h"

#include "game/battle/player/AttachObject.h"
#include "game/battle/unit/Unit.h"
#include "game/data/AccountEnums.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"

REGISTER_CLASS(ItemChangeDirector)
REGISTER_CLASS(ItemWakeUpDirector)

constexpr int kDroneOwner = 8;  // the character whose added weapon hangs at her left hand

// IDs count from 1 and the list from 0, so character 3 gets sockets[2]; 0 or an ID past the end
// gives null. The pointer refers into the list and holds only while the list is unchanged.
static const ItemGO* HandsOf(const std::vector<ItemGO>& sockets, int character) {
  const bool known = character >= 1 && character <= static_cast<int>(sockets.size());
  return known ? &sockets[character - 1] : nullptr;
}

static void PlaceInHands(ShownWeapon& weapon, const std::vector<ItemGO>& sockets, int character) {
  const ItemGO* hands = HandsOf(sockets, character);
  // Place is called even without hands, so the weapon is told that it has no sockets.
  if (!hands) return weapon.Place(nullptr, nullptr, nullptr);
  weapon.Place(hands->m_SocketR.get(), hands->m_SocketL.get(),
               character == kDroneOwner ? hands->m_SocketL.get() : nullptr);
}

// Switches the parent, not the plane itself; a socket that is unset or has no parent is passed
// over.
static void ShowParent(const Part<SceneObject>& socket, bool on) {
  if (socket && socket->parent()) socket->parent()->SwitchOn(on);
}

// ---- The new look

void ItemChangeDirector::InitWeapon(const std::shared_ptr<WeaponData>& weaponData) {
  Eraser();
  if (!weaponData || !weaponData->TableData) return;
  const GameTable::Weapon::Param& row = *weaponData->TableData;
  // Both weapons come from the same row and differ only in their glow.
  m_before.Make(row, ShownWeapon::Glow::None);
  m_after.Make(row, ShownWeapon::Glow::Whole);
  PlaceInHands(m_before, m_beforeCharSockets, row.CharacterID);
  PlaceInHands(m_after, m_afterCharSockets, row.CharacterID);
}

void ItemChangeDirector::InitCard(const std::shared_ptr<CardData>& cardData) {
  Eraser();
  if (!cardData || !cardData->TableData || cardData->TableData->Icon.empty()) return;
  const std::string picture = "Card/" + cardData->TableData->Icon;
  // The two pictures differ only in their ending, _0 for before and _1 for after.
  ShowPicture(m_beforeCardSockets.get(), "card", picture + "_0.png");
  ShowPicture(m_afterCardSockets.get(), "card", picture + "_1.png");
  // Needed because Eraser has just hidden both planes.
  m_beforeCardSockets.Show(true);
  m_afterCardSockets.Show(true);
}

void ItemChangeDirector::Eraser() {
  m_before.Remove();
  m_after.Remove();
  m_beforeCardSockets.Show(false);
  m_afterCardSockets.Show(false);
}

// ---- The awakening

void ItemWakeUpDirector::InitWeapon(const std::shared_ptr<WeaponData>& weaponData) {
  // Set ahead of the checks, since ActiveItemByType compares it when it is enabled.
  ItemType = eContentsPosKind::WEAPON;
  DestroyItem();
  if (!weaponData || !weaponData->TableData) return;
  const GameTable::Weapon::Param& row = *weaponData->TableData;
  _weapon.Make(row, ShownWeapon::Glow::SubWeapons);
  PlaceInHands(_weapon, kWeaponSockets, row.CharacterID);
  const ItemGO* hands = HandsOf(kWeaponSockets, row.CharacterID);
  if (!hands) return;
  auto show = [](const Part<SceneObject>& socket) {
    ShowParent(socket, true);
    socket.Show(true);
  };
  // Only sockets in use are switched on. An added weapon counts for the right hand, and for
  // character 8 also for the left, where PlaceInHands hangs it.
  if (_weapon.right || _weapon.added) show(hands->m_SocketR);
  if (_weapon.left || (_weapon.added && row.CharacterID == kDroneOwner)) show(hands->m_SocketL);
}

void ItemWakeUpDirector::InitCard(const std::shared_ptr<CardData>& carddata) {
  ItemType = eContentsPosKind::CARD;
  DestroyItem();
  if (!carddata || !carddata->TableData || carddata->TableData->Icon.empty()) return;
  ShowPicture(
      kCardSockets.get(), "card",
      "Card/" + carddata->TableData->Icon + "_" + std::to_string(GameSupport::GetCardImageNum(*carddata)) + ".png");
  ShowParent(kCardSockets, true);
}

void ItemWakeUpDirector::InitGem(const std::shared_ptr<GemData>& gemdata) {
  ItemType = eContentsPosKind::GEM;
  DestroyItem();
  if (!gemdata || !gemdata->TableData || gemdata->TableData->Icon.empty()) return;
  ShowPicture(kGemSockets.get(), "icon", "Icon/Item/" + gemdata->TableData->Icon);
  ShowParent(kGemSockets, true);
}

// Has to run before the new item is shown, as it also switches off the parents that InitCard and
// InitGem switch on.
void ItemWakeUpDirector::DestroyItem() {
  _weapon.Remove();
  ShowParent(kCardSockets, false);
  ShowParent(kGemSockets, false);
}
