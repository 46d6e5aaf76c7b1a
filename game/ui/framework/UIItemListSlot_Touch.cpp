/*
 * Decides what a tap or a hold on an item slot does. A tap goes by _postype: some kinds open an
 * information popup here, others pass the slot to its owner or the inventory panel, and some do
 * nothing. Holding works for weapons, cards and gems in their selection lists, with IsUsePressing
 * as the common test. OpenInfo puts the id into UIValue before it opens a popup, because the
 * popup's name is all that OpenScreen gets.
 */
#include "engine/ui/PressWatcher.h"
#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/UIHoldGauge.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

// What a tap on a thing does, and holding it.

static constexpr float kHoldSeconds = 1.5f;
static constexpr int kWeaponNotFullyGrown = 3155;

// Gives the watcher the same test that OnPressStart and OnPressing_Slot make, so that they agree
// on which slots can be held.
void UIItemListSlot::OnCreated() {
  if (auto* press = object().Below<PressWatcher>(true)) press->meaningful = Bound(this, &UIItemListSlot::IsUsePressing);
}

// The first data pointer that is set wins, in the order below. 0 means that none is set, and
// OnClick_Slot then leaves the inventory alone.
std::int64_t UIItemListSlot::ShownUID() const {
  return _weapondata  ? _weapondata->WeaponUID
         : _gemdata   ? _gemdata->GemUID
         : _carddata  ? _carddata->CardUID
         : _itemdata  ? _itemdata->ItemUID
         : _badgedata ? _badgedata->BadgeUID
                      : 0;
}

void UIItemListSlot::OpenInfo(const std::string& popup) const {
  using Key = UIValue::EParamType;
  // Tested in the same order as in ShownUID, so that the key and the id belong to the same thing.
  const Key key = _weapondata ? Key::WeaponUID : _gemdata ? Key::GemUID : Key::CardUID;
  UIValue::Instance().SetValue(key, ShownUID());
  OpenScreen(popup);
}

void UIItemListSlot::OnClick_Slot() {
  if (GameSupport::IsTutorial()) return;
  if (FComponent* summoned = ShownScreen("GachaResultPopup")) summoned->Call("DesireEffectHide");
  // This stands before the ParentGO test, so a Mat slot opens its popup without a parent, too. The
  // switch below then does nothing for it.
  if (_postype == ePosType::Mat && _tabledata)
    GameSupport::OpenRewardTableDataInfoPopup({+eREWARDTYPE::ITEM, _tabledata->ID, 0});
  if (!ParentGO) return;

  ItemSlotOwner* owner = Owner();
  switch (_postype) {
    case ePosType::Item_Inven:
      if (auto* inventory = ParentGO->Own<UIItemPanel>(); inventory && ShownUID()) inventory->SeleteItem(ShownUID());
      break;
    case ePosType::EquipCard:
      OpenInfo("CardInfoPopup");
      break;
    case ePosType::EquipWeapon:
      OpenInfo("WeaponInfoPopup");
      break;
    case ePosType::Store:
    case ePosType::ArenaStore:
    case ePosType::RewardTable:
      if (const auto offered = owner ? owner->Offered(*this) : std::nullopt)
        GameSupport::OpenRewardDataInfoPopup(*offered);
      break;
    case ePosType::Result: {
      const std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
      // The slot's index may lie outside the current rewards: with 3 of them, 0 to 2 open a popup,
      // while -1 and 3 do nothing.
      if (_index >= 0 && _index < static_cast<int>(rewards.size()))
        GameSupport::OpenRewardTableDataInfoPopup(rewards[_index]);
      break;
    }
    case ePosType::ArenaReward:
      if (const auto* row = _tablerandomdata)
        GameSupport::OpenRewardDataInfoPopup({row->ProductType, row->ProductIndex, row->Value});
      break;
    case ePosType::DispatchCard_RewardItem:
      if (const auto* mission = _dispatchMissionParam)
        GameSupport::OpenRewardDataInfoPopup({mission->RewardType, mission->RewardIndex, mission->RewardValue});
      break;
    case ePosType::Select_Item:
      // An inactive slot ignores the tap silently here, while EquipWeaponSkin tells the player
      // why.
      if (owner && !kInactiveSpr->object().ownSwitch()) owner->OnClick_Slot(*this);
      break;
    case ePosType::EquipWeaponSkin:
      if (!owner) break;
      if (kInactiveSpr->object().ownSwitch())
        MessageToastPopup::Show(FLocalizeString::Instance().GetText(kWeaponNotFullyGrown));
      else
        owner->OnClick_Slot(*this);
      break;
    case ePosType::None:
    case ePosType::Info:
    case ePosType::Mat:
    case ePosType::Book:
    case ePosType::ArenaTower_RewardItem:
    case ePosType::ArmoryWeapon_SeleteList:
      break;
    default:  // lists to choose from
      if (owner) owner->OnClick_Slot(*this);
      break;
  }
}

bool UIItemListSlot::IsUsePressing() const {
  return (_postype == ePosType::Weapon_SeleteList && _weapondata) ||
         (_postype == ePosType::Card_SeleteList && _carddata) || (_postype == ePosType::Gem_SeleteList && _gemdata);
}

void UIItemListSlot::OnPressStart() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || GameSupport::IsTutorial() || !IsUsePressing()) return;
  const Vec3 at = object().World().position;
  lobby->kHoldGauge->Show(at.x, at.y, at.z, kHoldSeconds);
}

void UIItemListSlot::OnPressed() {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kHoldGauge->Hide();
}

void UIItemListSlot::OnPressing_Slot() {
  OnPressed();
  if (!ParentGO || !IsUsePressing()) return;
  // IsUsePressing has already matched the data to the list, so a slot without a weapon holds a
  // card here.
  if (_postype != ePosType::Gem_SeleteList) return OpenInfo(_weapondata ? "WeaponInfoPopup" : "CardInfoPopup");
  OpenInfo("GemInfoPopup");
  // A gem's chooser, if it is shown, is left through its own back button once the information is
  // open.
  if (FComponent* chooser = ShownScreen("WeaponGemSeletePopup")) chooser->Call("OnClick_BackBtn");
}
