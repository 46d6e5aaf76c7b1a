/*
 * Opens the popup that tells more about a reward. Weapons, gems and cards share one path through
 * FindKind, and items have their own, where packages get a separate popup. OpenRewardDataInfoPopup
 * shows the player's own piece when there is one and else the kind; OpenRewardTableDataInfoPopup
 * shows just the kind and also covers characters and costumes. The popups read UIValue, so the
 * keys are set before the screen opens.
 */
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/ItemData.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CharViewer.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/LobbyScreens.h"

using Key = UIValue::EParamType;
using Item = GameTable::Item::Param;

bool GameSupport::IsPackageInfoPopupItem(const Item& tabledata) {
  // A sell price of 0 rules an item out here, whatever its subtype, so it gets the plain item
  // popup instead.
  if (tabledata.SellPrice == 0 || tabledata.Type != +eITEMTYPE::USE) return false;
  switch (static_cast<eITEMSUBTYPE>(tabledata.SubType)) {
    case eITEMSUBTYPE::USE_STORE_PACKAGE:
    case eITEMSUBTYPE::USE_SELECT_ITEM:
    case eITEMSUBTYPE::USE_RANDOM_ITEM:
    case eITEMSUBTYPE::USE_PACKAGE_ITEM:
      return true;
    default:
      return false;
  }
}

bool GameSupport::IsAbleSellItem(const Item& tabledata) {
  return tabledata.Type != +eITEMTYPE::USE && tabledata.SellPrice != 0;
}

// ---- Popups that tell more. A uid of -1 makes them show the kind.

// Weapons, gems and cards have a popup and two keys each.
struct Kind {
  // The popup's two keys: one names a single owned piece, the other a row of the table.
  Key uid, table;
  const char* popup;
  // These answer different questions: owned is looked up by the reward's uid, exists by its table
  // index.
  bool owned, exists;
};

// Fills in kind only when it returns true. After false its fields are not set and must not be
// read.
static bool FindKind(const RewardData& reward, Kind& kind) {
  const GameInfo& info = GameInfo::Instance();
  const GameTable& tables = Tables::Game();
  const std::int64_t uid = reward.UID;
  const int id = reward.Index;
  switch (reward.GetRewardType()) {
    case eREWARDTYPE::WEAPON:
      kind = {Key::WeaponUID, Key::WeaponTableID, "WeaponInfoPopup", info.GetWeaponData(uid) != nullptr,
              tables.FindWeapon(id) != nullptr};
      return true;
    case eREWARDTYPE::GEM:
      kind = {Key::GemUID, Key::GemTableID, "GemInfoPopup", info.GetGemData(uid) != nullptr,
              tables.FindGem(id) != nullptr};
      return true;
    case eREWARDTYPE::CARD:
      kind = {Key::CardUID, Key::CardTableID, "CardInfoPopup", info.GetCardData(uid) != nullptr,
              tables.FindCard(id) != nullptr};
      return true;
    default:
      return false;
  }
}

static void OpenKind(const Kind& kind, const RewardData& reward) {
  // An index without a table row opens nothing, so the popup is not asked to show an unknown kind.
  if (!kind.exists) return;
  // The uid has to be overwritten, or one left by an earlier popup would still stand beside the
  // new table id. The explicit type matches that of the real uids.
  UIValue::Instance().SetValue(kind.uid, std::int64_t{-1});
  UIValue::Instance().SetValue(kind.table, reward.Index);
  OpenScreen(kind.popup);
}

static void OpenPackage(int tableid, std::int64_t uid) {
  UIValue::Instance().SetValue(Key::ItemTableID, tableid);
  UIValue::Instance().SetValue(Key::ItemUID, uid);
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // A package can be opened from within the popup of another. As that popup is already up, it is
  // set up and redrawn with the new values instead of being opened again.
  if (!lobby || !lobby->IsActiveUI("ItemPackageInfoPopup")) {
    OpenScreen("ItemPackageInfoPopup");
    return;
  }
  lobby->InitComponent("ItemPackageInfoPopup");  // one box out of another
  lobby->Renewal("ItemPackageInfoPopup");
}

static void OpenItem(const RewardData& reward) {
  const Item* row = Tables::Game().FindItem(reward.Index);
  // Event items have no popup here, and neither does an index that is not in the table.
  if (!row || row->Type == +eITEMTYPE::EVENT) return;
  if (GameSupport::IsPackageInfoPopupItem(*row)) return OpenPackage(row->ID, -1);
  UIValue& values = UIValue::Instance();
  values.SetValue(Key::ItemUID, std::int64_t{-1});
  values.SetValue(Key::ItemTableID, reward.Index);
  // The amount comes from the reward, as there is no owned item to take it from.
  values.SetValue(Key::ItemTableCount, reward.Value);
  OpenScreen("ItemInfoPopup");
}

void GameSupport::OpenRewardDataInfoPopup(const RewardData& reward) {
  Kind kind;
  if (FindKind(reward, kind)) {
    // Without an owned piece the popup falls back to the kind, which is looked up by the reward's
    // index.
    if (!kind.owned) return OpenKind(kind, reward);
    UIValue::Instance().SetValue(kind.uid, reward.UID);
    OpenScreen(kind.popup);
    return;
  }
  if (reward.GetRewardType() != eREWARDTYPE::ITEM) return;

  const std::shared_ptr<ItemData> item = GameInfo::Instance().GetItemData(reward.UID);
  // Must come before the lines that read the item's table row. Items not owned are shown by kind;
  // event items go the same way, and OpenItem drops them if the reward's index also names an event
  // item.
  if (!item || !item->TableData || item->TableData->Type == +eITEMTYPE::EVENT) return OpenItem(reward);
  // An owned package passes its real uid, where OpenItem passes -1.
  if (IsPackageInfoPopupItem(*item->TableData)) return OpenPackage(item->TableID, item->ItemUID);
  UIValue::Instance().SetValue(Key::ItemUID, reward.UID);
  OpenScreen("ItemInfoPopup");
}

void GameSupport::OpenRewardTableDataInfoPopup(const RewardData& reward) {
  Kind kind;
  if (FindKind(reward, kind)) return OpenKind(kind, reward);
  switch (reward.GetRewardType()) {
    case eREWARDTYPE::CHAR:
      if (const GameTable::Character::Param* row = Tables::Game().FindCharacter(reward.Index))
        CharViewer::CreateCharPopup({+eREWARDTYPE::COSTUME, row->InitCostume, reward.Value});
      break;
    case eREWARDTYPE::COSTUME:
      CharViewer::CreateCharPopup(reward);
      break;
    case eREWARDTYPE::ITEM:
      OpenItem(reward);
      break;
    default:
      break;
  }
}
