/*
 * Takes the player from a chosen stage to the battle: it finds the stage by StageID, lets the
 * player change difficulty and multiple, leads to the screens for the character, and sends the
 * start. TakeStage is the one place that changes the stage, so StageID and both clear records move
 * along with it. A tab's callback calls TakeStage and then Renewal, which also works out the
 * _finalticket that the start is checked against. The start takes one request, or two when a skill
 * has to come off first.
 */
#include "game/ui/lobby/UIStageDetailPopup.h"

#include "engine/base/Random.h"
#include "game/app/AppMgr.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UIStageDetailPopup)

using Param = UIValue::EParamType;

// A stage must have been taken before this is called, as the row is read without a test.
bool UIStageDetailPopup::IsOf(eSTAGETYPE type) const {
  return _stagetabledata->StageType == +type;
}

void UIStageDetailPopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UIStageDetailPopup::_GetItemElementCount, &UIStageDetailPopup::_UpdateItemListSlot);
  // The callbacks have to be in place before InitComponent sets a tab, because the bonus stage is
  // taken inside such a callback.
  kDifficultyTab->EventCallBack = Bound(this, &UIStageDetailPopup::OnDifficultyTabSelect);
  TabBonusStageDifficult->EventCallBack = Bound(this, &UIStageDetailPopup::OnTabBonusStageDifficult);
}

void UIStageDetailPopup::OnEnabled() {
  // Each time the screen is enabled it begins with the first multiple, even for the same stage.
  _multipleindex = 0;
  Base::OnEnabled();
}

// ---- The stage

// The other screens go by StageID, and lead back to it.
void UIStageDetailPopup::TakeStage(const Stage* stage) {
  // std::exchange stores the new stage and returns the old one, so the multiple goes back to the
  // first only if the stage really changes. Taking the same stage again keeps it.
  if (std::exchange(_stagetabledata, stage) != stage) _multipleindex = 0;
  UIValue::Instance().SetValue(Param::StageID, stage->ID);
  GameInfo& info = GameInfo::Instance();
  _stagecleardata =
      FirstRecord(info.StageClearList(), [stage](const StageClearData& each) { return each.TableID == stage->ID; });
  // IsOf reads _stagetabledata, so this must come after the exchange above. For other types the
  // pointer is cleared, so that no record is left over from a former stage.
  _timeattackcleardata = IsOf(eSTAGETYPE::STAGE_TIMEATTACK) ? info.GetTimeAttackClearData(stage->ID) : nullptr;
}

void UIStageDetailPopup::InitComponent() {
  GameInfo& info = GameInfo::Instance();
  UIValue& values = UIValue::Instance();
  const Stage* stage = Tables::Game().FindStage(values.GetValueOr(Param::StageID, -1));
  // An unknown StageID leaves the screen as it was.
  if (!stage) return;
  TakeStage(stage);
  // A character set for the stage goes before the main one.
  _seletecuid = values.GetValueOr(Param::StageCharCUID, info.UserData().MainCharUID);
  const bool bonus = IsOf(eSTAGETYPE::STAGE_EVENT_BONUS), timeAttack = IsOf(eSTAGETYPE::STAGE_TIMEATTACK);
  const bool event = bonus || IsOf(eSTAGETYPE::STAGE_EVENT);
  _eventSetData = event ? info.GetEventSetData(values.GetValueOr(Param::EventID, -1)) : nullptr;

  mUIGoodsPopup = _manager ? _manager->GetUI<UIGoodsPopup>("GoodsPopup") : nullptr;
  // Takes off the hook of a bonus stage shown earlier; SelectBonusStage below sets it again if it
  // is needed.
  if (mUIGoodsPopup) mUIGoodsPopup->OnPostAnimationEvent = {};
  kDifficultyTab.Show(!bonus);
  TabBonusStageDifficult.Show(bonus);
  if (bonus)
    SelectBonusStage();
  else
    SelectDifficulty();

  // These are only first settings: Renewal switches the same parts again by stage type.
  kChallenge->SwitchOn(!timeAttack && !bonus);
  kTimeAttack->SwitchOn(false);
  kTicketPopupCount->SwitchOn(!bonus);
  CharacteristicObj->SwitchOn(bonus);
}

void UIStageDetailPopup::SelectDifficulty() {
  // Only event stages have an event to ask about; -1 stands for none.
  const int event = IsOf(eSTAGETYPE::STAGE_EVENT) ? UIValue::Instance().GetValueOr(Param::EventID, -1) : -1;
  std::vector<bool> open;
  GameSupport::GetIsChapterSectionDifficultylist(_stagetabledata->Chapter, _stagetabledata->Section, open,
                                                 static_cast<eSTAGETYPE>(_stagetabledata->StageType), event);
  for (int i = 0; i < static_cast<int>(open.size()); ++i) kDifficultyTab->SetEnabled(i, open[i], false);
  // A stage that exists only at difficulty 1 needs no tabs.
  kDifficultyTab.Show(AtDifficulty(2) || AtDifficulty(3));
  // Difficulties count from 1 and tabs from 0: difficulty 3 is tab 2, and OnDifficultyTabSelect
  // adds the 1 again.
  kDifficultyTab->SetTab(_stagetabledata->Difficulty - 1, SelectEvent::Code);
}

// None where the stage has no such form.
const GameTable::Stage::Param* UIStageDetailPopup::AtDifficulty(int difficulty) const {
  // Event stages must also share TypeValue, or a stage of another event with the same chapter and
  // section could be taken.
  return Tables::Game().FindStage([&](const Stage& each) {
    return each.StageType == _stagetabledata->StageType && each.Chapter == _stagetabledata->Chapter &&
           each.Section == _stagetabledata->Section && each.Difficulty == difficulty &&
           (!IsOf(eSTAGETYPE::STAGE_EVENT) || each.TypeValue == _stagetabledata->TypeValue);
  });
}

bool UIStageDetailPopup::OnDifficultyTabSelect(int nSelect, SelectEvent type) {
  if (type == SelectEvent::Enable) return true;  // it comes back with what was chosen for another stage
  const Stage* stage = _stagetabledata ? AtDifficulty(nSelect + 1) : nullptr;
  // Returning false refuses a tab for which there is no stage; the current stage stays.
  if (!stage) return false;
  TakeStage(stage);
  Renewal(true);
  return true;
}

// The first that isn't cleared yet; the others can't be chosen.
void UIStageDetailPopup::SelectBonusStage() {
  const auto& stages = mListEventBonusStageInfo;
  const auto next =
      std::find_if(stages.begin(), stages.end(), [](const BonusStageInfo& each) { return !each.IsClear; });
  // With the first two cleared and the third not, this is 2, and tab 2 is the only one enabled.
  // When all are cleared it goes back to 0.
  const int selected = next == stages.end() ? 0 : static_cast<int>(next - stages.begin());
  for (int i = 0; i < static_cast<int>(stages.size()); ++i)
    TabBonusStageDifficult->SetEnabled(i, i == selected, i < selected);
  TabBonusStageDifficult->SetTab(selected, SelectEvent::Code);
  if (mUIGoodsPopup) mUIGoodsPopup->OnPostAnimationEvent = Bound(this, &UIStageDetailPopup::HideBPTicketObj);
}

bool UIStageDetailPopup::OnTabBonusStageDifficult(int nSelect, SelectEvent type) {
  const auto& stages = mListEventBonusStageInfo;
  // Only a selection made by code passes, so a player's tap can't move to another bonus stage. The
  // range test also covers an empty list, for which SelectBonusStage still sets tab 0.
  if (type != SelectEvent::Code || nSelect < 0 || nSelect >= static_cast<int>(stages.size())) return false;
  TakeStage(stages[nSelect].StageData);
  Renewal(true);
  return true;
}

void UIStageDetailPopup::HideBPTicketObj() {
  // The goods popup calls this later, when this screen may already be closing.
  if (mUIGoodsPopup && !bClose()) mUIGoodsPopup->ShowBPTicket(false);
}

void UIStageDetailPopup::ChooseMultiple(int index) {
  const int last = static_cast<int>(Tables::Config().MultipleList.size()) - 1;
  // The buttons may ask for one step too far: with three multiples, 3 becomes 2 and -1 becomes 0.
  // For an empty list last is -1, and std::max keeps the upper bound from falling below the lower
  // one, which std::clamp requires.
  _multipleindex = std::clamp(index, 0, std::max(0, last));
  Renewal(true);
}

// ---- The start

void UIStageDetailPopup::OnClick_StartBtn() {
  if (!_stagetabledata || bClose() || GameInfo::Instance().IsProtocolData()) return;
  // The price is the one ShowCost left behind, multiple included, so it is right only after a
  // Renewal for this stage.
  if (!MayBeginStage(*_stagetabledata, _finalticket)) return;
  const auto character = GameInfo::Instance().GetCharData(_seletecuid);
  if (!character) return;

  if (!GameSupport::GetCharLastSkillSlotCheck(*character)) return StartStage();
  // A copy is changed and sent with its last slot emptied; the character's own list stays as it is
  // here. The start then waits for the reply.
  auto skills = character->EquipSkill;
  skills.back() = 0;
  GameInfo::Instance().Send_ReqApplySkillInChar(character->CUID, skills,
                                                Bound(this, &UIStageDetailPopup::OnSkillOutGameStart));
}

void UIStageDetailPopup::OnSkillOutGameStart(int result, const PktMsgType*) {
  // If the skill couldn't be taken off, the stage isn't started.
  if (result == 0) StartStage();
}

void UIStageDetailPopup::StartStage() {
  // The request carries the index of the multiple, not the factor itself.
  GameInfo::Instance().Send_ReqStageStart(_stagetabledata->ID, _seletecuid, _multipleindex,
                                          Bound(this, &UIStageDetailPopup::OnNetGameStart));
}

void UIStageDetailPopup::OnNetGameStart(int result, const PktMsgType*) {
  // The stage is looked up anew by StageID, which is why TakeStage has to keep that value in step
  // with the screen.
  const Stage* stage = Tables::Game().FindStage(UIValue::Instance().GetValueOr(Param::StageID, -1));
  if (result == 0 && stage) EnterStage(*stage);
}

// ---- Other screens

void UIStageDetailPopup::OnClick_BackBtn() {
  // During the tutorial the button does nothing, so the player can't leave this way.
  if (!GameSupport::IsTutorial()) OnClickClose();
}

void UIStageDetailPopup::OnClick_CharChangeBtn() {
  constexpr int kForStage = 1;
  UIValue::Instance().SetValue(Param::CharSeletePopupType, kForStage);
  if (_manager) _manager->ShowUI("CharSeletePopup", true);
}

// The way back leads to this stage.
void UIStageDetailPopup::OnClick_CharInfoBtn() {
  const auto character = GameInfo::Instance().GetCharData(_seletecuid);
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // Everything is tested before the first value is written, so a refused tap changes nothing.
  if (!character || !lobby || !lobby->HasPanel(LobbyUIManager::ePANELTYPE::CHARINFO)) return;
  UIValue& values = UIValue::Instance();
  lobby->JoinStageID = values.GetValueOr(Param::StageID, -1);
  lobby->JoinCharSeleteIndex = -1;
  values.SetValue(Param::CharSelUID, character->CUID);
  values.SetValue(Param::CharSelTableID, character->TableID);
  // The panel is changed only after the way back and the character are set, so it can find both
  // when it opens.
  lobby->SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  OnClickClose();
}

void UIStageDetailPopup::OnClick_EnemyInfoBtn() {
  if (_manager) _manager->ShowUI("EnemyInfoPopup", true);
}
