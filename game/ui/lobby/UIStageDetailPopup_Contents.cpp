/*
 * Fills the stage screen from the stage's row, the account and the chosen character. Renewal
 * leads: common texts first, then the record, the characteristics or the missions by stage type,
 * then the character, the drops and the price. The order counts, because later steps switch parts
 * that earlier ones have set, as ShowCardCondition does with the part that Renewal turned off.
 * ShowDrops rebuilds _dropitemlist, from which the list fills its slots and Offered answers, and
 * ShowCost leaves the price for the start.
 */
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/data/ePlayerCharType.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/TimeAttackRecord.h"
#include "game/ui/lobby/UIStageDetailPopup.h"

// What the stage's row and the account say about it.

void UIStageDetailPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Renewal can come before a stage was found; then only the base part is done.
  if (!_stagetabledata) return;
  NotificationManager::Instance().CheckCampaignMark(*kCampaignMarkUnit, _stagetabledata->StageType);
  kTitleStory->SwitchOn(true);
  kTitleDaily->SwitchOn(false);
  // Switched off on each pass, or the card condition of a former stage would stay; ShowDrops turns
  // it on again where it applies.
  kCardTypeCondiObj->SwitchOn(false);
  FLocalizeString::SetLabel(kStoryNameLabel_00, _stagetabledata->Desc);
  FLocalizeString::SetLabel(kStoryNameLabel_01, _stagetabledata->Name);
  // TypeValue is read as weekdays only for daily stages, so the type is tested first.
  _bmark = IsOf(eSTAGETYPE::STAGE_DAILY) &&
           GameSupport::IsOnDayOfWeek(_stagetabledata->TypeValue, GameSupport::GetCurrentRealServerTime().weekday());
  kDailyMark->SwitchOn(_bmark);

  // Only ShowMissions can turn this on again, so the other two kinds go without it.
  kChallengeClear->SwitchOn(false);
  if (IsOf(eSTAGETYPE::STAGE_TIMEATTACK))
    ShowRecord();
  else if (IsOf(eSTAGETYPE::STAGE_EVENT_BONUS))
    ShowCharacteristics();
  else
    ShowMissions();
  ShowChar();
  ShowDrops();
  ShowCost();
  kStorySpr.Show(GameSupport::IsShowStoryStage(*_stagetabledata));
  // The button appears only if the help table has a row for this stage; the pointer found serves
  // as the yes or no.
  kEnemyInfoBtn.Show(Tables::Client().FindHelpEnemyInfo([this](const GameClientTable::HelpEnemyInfo::Param& row) {
    return row.StageID == _stagetabledata->ID && row.StageType == 1;
  }));
}

// ---- Missions, characteristics or the record

void UIStageDetailPopup::ShowMissions() {
  // Set on each pass, because ShowRecord puts another sprite into the same two parts.
  kTicketIconSpr->sprite = kMultipleTicketIconSpr->sprite = "Goods_Ticket_s";
  kChallenge->SwitchOn(true);
  kTimeAttack->SwitchOn(false);
  // Without a record the stage counts as not cleared, and so do its missions below.
  kChallengeClear->SwitchOn(_stagecleardata && _stagecleardata->IsClearAll());
  const int missions[] = {_stagetabledata->Mission_00, _stagetabledata->Mission_01, _stagetabledata->Mission_02};
  // The smaller of the two counts ends the loop, so a layout with fewer than three units is never
  // read past its end.
  for (std::size_t i = 0; i < std::min(std::size(missions), kChallengeUnitList.size()); ++i) {
    const GameClientTable::StageMission::Param* mission = Tables::Client().FindStageMission(missions[i]);
    // A mission ID without a row hides its unit.
    kChallengeUnitList[i].Show(mission);
    kChallengeUnitList[i]->InitChallengeUnit(mission, _stagecleardata && _stagecleardata->Mission[i] != 0);
  }
}

void UIStageDetailPopup::ShowCharacteristics() {
  kChallenge->SwitchOn(false);
  kTimeAttack->SwitchOn(false);
  const auto rows = Tables::Client().FindAllStageBOSet(
      [this](const GameClientTable::StageBOSet::Param& row) { return row.Group == _stagetabledata->StageBOSet; });
  // InitComponent turned this on for all bonus stages; a group without rows turns it off again.
  CharacteristicObj->SwitchOn(!rows.empty());
  for (std::size_t i = 0; i < ListUnitCharacteristic.size(); ++i) {
    const Part<UIChallengeUnit>& unit = ListUnitCharacteristic[i];
    // With four units and two rows, units 0 and 1 are filled while 2 and 3 are hidden. Hiding is
    // needed because the units may still hold texts of another stage.
    unit.Show(i < rows.size());
    if (i >= rows.size()) continue;
    unit->kIconSpr.Show(false);
    FLocalizeString::SetLabel(unit->kTitleLabel, rows[i]->Desc);
  }
}

void UIStageDetailPopup::ShowRecord() {
  kTicketIconSpr->sprite = kMultipleTicketIconSpr->sprite = "Goods_TimeAttack_s";
  kChallenge->SwitchOn(false);
  kTimeAttack->SwitchOn(true);
  const TimeAttackRecordView view{kTimeAttackOn,      kTimeAttackOff,   kUserCharListSlot,
                                  kHighestScoreLabel, kDateRemainLabel, kTimeAttackRemainTimeDescLb};
  // The view fills the parts and returns the record, or null if there is none to show; the score
  // kept below is then 0.
  const TimeAttackClearData* record = view.Show(_timeattackcleardata.get());
  // The result tells by it whether the next time is a new record.
  UIValue::Instance().SetValue(UIValue::EParamType::TimeAttackClearScore, record ? record->HighestScore : 0);
}

// ---- Who will fight

void UIStageDetailPopup::ShowChar() {
  // Hidden before the test below, so that an early return doesn't leave the mark of another
  // character.
  kNoticeSpr.Show(false);
  const auto character = GameInfo::Instance().GetCharData(_seletecuid);
  if (!character || !character->TableData) return;
  // Built from the character's icon and the costume worn: icon "A" with costume 12 gives
  // "Char/ListSlot/ListSlot_A_12.png".
  kCharTexture->texture = LoadIcon("Char/ListSlot/ListSlot_" + character->TableData->Icon + "_" +
                                   std::to_string(character->EquipCostumeID) + ".png");
  ShowCharGrade(kCharGrade, character->Grade);
  kCharGrade->object().SetLocalScale({0.5f, 0.5f, 1});
  FLocalizeString::SetLabel(kCharLevel, +eTEXTID::LEVEL_TXT_NOW_LV, {character->Level});
  // The sprite is found by the name of the enum value, so renaming a value in ePlayerCharType
  // would lose its picture.
  kCharNameSpr->sprite = "Name_Horizontal_" + std::string(NameOf(static_cast<ePlayerCharType>(character->TableID)));
  kNoticeSpr.Show(CanImprove(*character));
}

// ---- What it may bring

// Each thing once, with its largest count.
void UIStageDetailPopup::AddDropItemList(int dropid) {
  for (const GameTable::Random::Param& row : Tables::Game().Randoms) {
    if (row.GroupID != dropid) continue;
    // Type and index make it the same thing, whatever the count: rows with 1 and 3 of one item
    // become a single entry with 3. The entry keeps the GroupID of the first row, and its drop
    // chance is later asked for with that group.
    const auto known = std::ranges::find_if(_dropitemlist, [&](const GameTable::Random::Param& each) {
      return each.ProductType == row.ProductType && each.ProductIndex == row.ProductIndex;
    });
    if (known == _dropitemlist.end())
      _dropitemlist.push_back(row);
    else
      known->ProductValue = std::max(known->ProductValue, row.ProductValue);
  }
}

void UIStageDetailPopup::ShowDrops() {
  const auto condition = static_cast<eSTAGE_CONDI>(_stagetabledata->Condi_Type);
  // The two conditions left out aren't about cards. Their special drops are still listed below,
  // but without the card condition or its mark.
  const bool asksForCards = condition != eSTAGE_CONDI::NONE && condition != eSTAGE_CONDI::INFLUENCE_CONDI &&
                            condition != eSTAGE_CONDI::NOT_CHECK_CONDI;
  _dropitemlist.clear();
  if (asksForCards) ShowCardCondition();
  if (condition != eSTAGE_CONDI::NONE) AddDropItemList(_stagetabledata->Condi_DropID);
  // The count must be taken between the two calls. With two special drops and three ordinary ones,
  // one of them already listed, the list ends with four entries and the count stays 2, so slots 0
  // and 1 are marked.
  _stageCondiDropItemCnt = asksForCards ? _GetItemElementCount() : 0;
  AddDropItemList(_stagetabledata->N_DropID);
  // Last, when the list is complete, since the slots are filled from it.
  _ItemListInstance->UpdateList(true);
}

void UIStageDetailPopup::ShowCardCondition() {
  constexpr int kSoMany = 1425;
  const auto condition = static_cast<eSTAGE_CONDI>(_stagetabledata->Condi_Type);
  const auto character = GameInfo::Instance().GetCharData(_seletecuid);
  // Kept in a member because the slots of the special drops show it too.
  _cardEquipFlag = GameSupport::GetCardCondiCheck(character.get(), condition, _stagetabledata->Condi_Value);
  kTimeAttack->SwitchOn(false);
  kCardTypeCondiObj->SwitchOn(true);  // beside the missions, whose stars the map counts
  kCardTypeSpr->sprite = GameSupport::GetCardTypeSpriteName(condition);
  kCardTypeSpr->colour.a = _cardEquipFlag ? 1 : 0.5f;
  // Built in steps: the name of the card type is the text at CARDTYPE plus the condition, it goes
  // into text 1425 with the number needed, and the result is coloured. The condition values must
  // therefore run in the same order as those texts.
  FLocalizeString::SetLabel(kCardTypeChallengeDescLb,
                            _cardEquipFlag ? +eTEXTID::WHITE_TEXT_COLOR : +eTEXTID::GRAY_TEXT_COLOR,
                            {Text(kSoMany, {_stagetabledata->Condi_Value, Text(+eTEXTID::CARDTYPE + +condition)})});
}

void UIStageDetailPopup::_UpdateItemListSlot(int index, UIItemListSlot& slot) {
  constexpr int kPercent = 275;
  constexpr auto kPlace = UIItemListSlot::ePosType::RewardTable;
  const GameTable::Random::Param& drop = _dropitemlist[index];
  // Products with a table of their own are shown by their row; everything else is shown from the
  // drop itself.
  switch (static_cast<eREWARDTYPE>(drop.ProductType)) {
    case eREWARDTYPE::WEAPON:
      slot.UpdateSlot(kPlace, index, Tables::Game().FindWeapon(drop.ProductIndex));
      break;
    case eREWARDTYPE::GEM:
      slot.UpdateSlot(kPlace, index, Tables::Game().FindGem(drop.ProductIndex));
      break;
    case eREWARDTYPE::CARD:
      slot.UpdateSlot(kPlace, index, Tables::Game().FindCard(drop.ProductIndex), false);
      break;
    case eREWARDTYPE::ITEM:
      slot.UpdateSlot(kPlace, index, Tables::Game().FindItem(drop.ProductIndex));
      break;
    default:
      slot.UpdateSlot(kPlace, index, drop, false);
  }
  if (index < _stageCondiDropItemCnt)
    slot.SetCardTypeFlag(static_cast<eSTAGE_CONDI>(_stagetabledata->Condi_Type), _cardEquipFlag);
  // The label for the count shows the drop chance here.
  slot.SetCountLabel(Text(kPercent, {GameSupport::GetDropPersent(drop.GroupID, drop.ProductType, drop.ProductIndex)}));
}

std::optional<RewardData> UIStageDetailPopup::Offered(const UIItemListSlot& slot) const {
  // A negative index becomes a huge number in this cast, so the one test below refuses it too.
  const auto index = static_cast<std::size_t>(slot.index());
  if (index >= _dropitemlist.size()) return {};
  return RewardOf(_dropitemlist[index]);
}

// ---- What it costs

void UIStageDetailPopup::ShowCost() {
  const GameConfig& config = Tables::Config();
  const bool timeAttack = IsOf(eSTAGETYPE::STAGE_TIMEATTACK);
  constexpr int kOnce = -1;  // without a multiple
  _finalticket = GameSupport::GetStageTicket(*_stagetabledata, kOnce);
  // Compared before the multiple is applied. If the row says 10 and the price is now 5, a multiple
  // of 3 makes 15, and comparing that with 10 would hide the reduction.
  const bool reduced = _finalticket < _stagetabledata->Ticket;

  const bool multiplies = TakesSeveralTickets(*_stagetabledata);
  kTicketPopupCount->SwitchOn(multiplies && !IsOf(eSTAGETYPE::STAGE_EVENT_BONUS));
  const auto index = static_cast<std::size_t>(_multipleindex);
  // One index serves MultipleList, MultipleRewardRateList and MultipleRewardRateColor, so the
  // three must be equally long.
  if (multiplies && index < config.MultipleList.size()) {
    FLocalizeString::SetLabel(kMultipleLabel, +eTEXTID::STACK_COUNT_TXT, {config.MultipleList[index]});
    FLocalizeString::SetLabel(kMultipleRewardLabel, Phrase::kPercent, {config.MultipleRewardRateList[index]});
    kMultipleLabel->colour = kMultipleRewardLabel->colour = config.MultipleRewardRateColor[index];
    _finalticket *= config.MultipleList[index];
  }
  // Time attack is paid in BP and all other types in AP.
  const bool enough =
      GameInfo::Instance().UserData().IsGoods(timeAttack ? eGOODSTYPE::BP : eGOODSTYPE::AP, _finalticket);
  // Too few tickets go before a reduction: the price is red even if it is lowered, green only when
  // it is lowered and can be paid.
  FLocalizeString::SetLabel(kTicketLabel,
                            !enough   ? +eTEXTID::GOODSTEXT_R
                            : reduced ? +eTEXTID::GREEN_TEXT_COLOR
                                      : +eTEXTID::GOODSTEXT_W,
                            {_finalticket});
  FLocalizeString::SetLabel(kChallengeRewardLabel, +eTEXTID::STACK_COUNT_TXT, {config.StageMissionClearCash});
}

// One of the weekdays on which a daily stage is cheaper.
void UIStageDetailPopup::SetDayString(int index, int day) {
  // An index without a label is ignored, so a caller may name more days than the layout has room
  // for.
  if (index < 0 || index >= static_cast<int>(kDayLabelList.size())) return;
  const Part<TextLabel>& label = kDayLabelList[index];
  const bool open = GameSupport::IsOnDayOfWeek(_stagetabledata->TypeValue, day);
  // The names of the weekdays follow one another from Sunday as 0, so day 3 takes the text three
  // after kSunday.
  FLocalizeString::SetLabel(label, Phrase::kSunday + day);
  label->colour = Tables::Config().TextColor[open ? 2 : 0];
  // This can only set the mark; Renewal is what works it out afresh and clears it.
  if (open && day == GameSupport::GetCurrentRealServerTime().weekday()) _bmark = true;
}
