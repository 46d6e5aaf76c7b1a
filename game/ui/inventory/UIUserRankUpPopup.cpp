/*
 * Tells the player that she has reached a level, with its reward, the reward of the next level and
 * notices of what it opens. Renewal and OnUIOpen both read the level from UIValue, so UserLevel
 * has to be set before the popup opens. OnEnabled hides the reward displays, and ShowReward turns
 * on the one that fits. When the popup is disabled, the result screen behind it is told to
 * continue.
 */
#include "game/ui/inventory/UIUserRankUpPopup.h"

#include <algorithm>

#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/room/facility/UIFacilityResultPopup.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIBattleResultPopup.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/NoticePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIUserRankUpPopup)

void UIUserRankUpPopup::OnCreated() {
  Base::OnCreated();
  Type = TYPE::Popup;
}

void UIUserRankUpPopup::OnEnabled() {
  // Each place has an item slot and a goods unit, and ShowReward turns on at most one and hides
  // neither, so both start hidden.
  for (const Part<UIItemListSlot>& item : kItemList) item.Show(false);
  for (const Part<UIGoodsUnit>& goods : kGoodsList) goods.Show(false);
  Base::OnEnabled();
}

void UIUserRankUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const int level = UIValue::Instance().GetValueOr(UIValue::EParamType::UserLevel, 0);
  const GameTable::RankUPReward::Param* row = Tables::Game().FindRankUPReward(level);
  ShowReward(0, row);
  // A look ahead to the next level. Where the table has no row for it, the place stays empty.
  ShowReward(1, Tables::Game().FindRankUPReward(level + 1));
  if (row)
    FLocalizeString::SetLabel(kMessageLabel, row->MessageString,
                              {Text(+eTEXTID::GREEN_TEXT_COLOR, {level}),
                               Text(+eTEXTID::GREEN_TEXT_COLOR, {GameSupport::GetMaxAPByRank(level, true)})});
  // Rewound first so that a repeated Renewal plays the animation from its start.
  RewindAnimation(0);
  PlayAnimtion(0);
}

// ---- The rewards

static std::string GoodsText(eGOODSTYPE type, int value) {
  // The names of goods follow one another in the order of eGOODSTYPE: the type with value 2 has
  // the text GOODSTYPE_TEXT_START + 2.
  const std::string name = Text(+eTEXTID::GOODSTYPE_TEXT_START + +type), amount = Text(+eTEXTID::GOODSTEXT_W, {value});
  // Cash is written with the name first and the amount after it as a stack count; other goods have
  // the amount first.
  if (type == eGOODSTYPE::CASH)
    return Text(+eTEXTID::SPACE_TYPE_TEXT, {name, Text(+eTEXTID::STACK_COUNT_TXT, {amount})});
  return Text(+eTEXTID::SPACE_TYPE_TEXT, {amount, name});
}

void UIUserRankUpPopup::ShowReward(std::size_t place, const GameTable::RankUPReward::Param* row) {
  // A place needs an entry in all three lists. With sizes 2, 2 and 1, place 1 is skipped.
  if (place >= std::min({kItemList.size(), kGoodsList.size(), kItemNameList.size()})) return;
  const Part<TextLabel>& name = kItemNameList[place];
  // Emptied before the lookups, so a place without a reward doesn't keep an earlier name.
  FLocalizeString::SetLabel(name, "");
  const GameTable::Random::Param* reward = row ? Tables::Game().FindRandom(row->RewardGroupID) : nullptr;
  if (!reward) return;
  const int value = reward->ProductValue;
  // Goods and items are the kinds shown here; another kind, or an item missing from the table,
  // leaves the place blank.
  if (reward->ProductType == +eREWARDTYPE::GOODS) {
    const auto type = static_cast<eGOODSTYPE>(reward->ProductIndex);
    const Part<UIGoodsUnit>& goods = kGoodsList[place];
    goods->InitGoodsUnit(type, value, false, false);
    goods->kIconSpr->sprite = GameSupport::GetGoodsIconName(type, false);
    // The amount is already part of the name label, so the unit's own label is hidden.
    goods->kTextLabel.Show(false);
    goods.Show(true);
    FLocalizeString::SetLabel(name, GoodsText(type, value));
  } else if (const GameTable::Item::Param* item =
                 reward->ProductType == +eREWARDTYPE::ITEM ? Tables::Game().FindItem(reward->ProductIndex) : nullptr) {
    const std::string count = Text(+eTEXTID::GOODSTEXT, {value});
    kItemList[place]->UpdateSlot(UIItemListSlot::ePosType::RewardTable, 0, item);
    kItemList[place]->SetCountLabel(count);
    kItemList[place].Show(true);
    FLocalizeString::SetLabel(name, +eTEXTID::SPACE_TYPE_TEXT,
                              {Text(item->Name), Text(+eTEXTID::STACK_COUNT_TXT, {count})});
  }
}

// ---- What the level opens

static void Notice(const std::string& text, const std::string& sprite) {
  NoticePopup::ShowText(NoticePopup::eTYPE::SPR, text, sprite, NoticePopup::eRUNTYPE::NONE, 0, 0);
}

void UIUserRankUpPopup::OnUIOpen() {
  enum { kFacilityOpen = 4101, kRoomOpen = 4102, kArenaOpen = 4110, kDispatchOpen = 4112 };
  Base::OnUIOpen();
  const GameConfig& config = Tables::Config();
  const int level = UIValue::Instance().GetValueOr(UIValue::EParamType::UserLevel, 0);  // one of several, perhaps
  // Looks for a facility that is its own parent, still at level 0, and opens at exactly this
  // level. A row with ID 12 and ParentsID 10 is passed over.
  const auto facility = FirstRecord(GameInfo::Instance().FacilityList(), [level](const FacilityData& each) {
    const GameTable::Facility::Param* row = each.TableData;
    return row && row->ID == row->ParentsID && each.Level == 0 && row->FacilityOpenUserRank == level;
  });
  // A facility's notice ends the method, so the checks below run only at levels that open none.
  if (facility)
    return Notice(Text(kFacilityOpen, {Text(facility->TableData->Name)}),
                  FacilitySign(facility->TableData->EffectType));
  // Compared for equality, so the notice comes at the opening level and not again at higher ones.
  if (level == config.PrivateRoomOpenRank) Notice(Text(kRoomOpen), "ico_CollectionRoom");
  if (level == config.ArenaOpenRank) Notice(Text(kArenaOpen), "ico_Arena_red");
  if (!GameInfo::Instance().netFlag()) return;  // nobody could open it
  const GameTable::CardDispatchSlot::Param* slot =
      Tables::Game().FindCardDispatchSlot([level](const auto& each) { return each.NeedRank == level; });
  if (slot) Notice(Text(kDispatchOpen, {slot->Index}), "ico_SupporterDisPatch");
}

void UIUserRankUpPopup::OnDisabled() {
  Base::OnDisabled();
  // ResultType tells which result screen is waiting. If that screen isn't shown, nothing is done.
  if (ResultType == LobbyUIManager::ePANELTYPE::FACILITY) {
    if (auto* result = ShownScreen<UIFacilityResultPopup>("FacilityResultPopup")) result->bContinue = true;
  } else if (auto* result = ShownScreen<UIBattleResultPopup>("BattleResultPopup")) {
    result->bContinue = true;
  }
}
