/*
 * Fills the result screen of a won stage and reveals it in timed steps. Renewal writes the titles,
 * combo, time and mission rows. OnEnabled picks one of three routines by the world's stage type;
 * it hides the exit, waits out the opening animation, shows its part and brings the exit back.
 * StartStage works from the _starcount and m_missionCompletes that Renewal leaves behind.
 * OnClick_Exit leads to World::OnEndResult, or first to the reward popup, which makes that call in
 * its place.
 */
#include "game/ui/battle/UIGameResultPanel.h"

#include <cmath>

#include "game/app/BaseCustomInput.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/net/records/ProductRecords.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/state/GameResultData.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(UIResultSlot)
REGISTER_CLASS(UIGameResultPanel)

constexpr int kStarSound = 22;
constexpr float kPause = 0.2f, kMissionPause = 0.5f;  // seconds

void UIResultSlot::PlayClear() {
  if (auto* clips = Own<ScreenClips>()) clips->Play("MissionInfoClear");
}
void UIResultSlot::PlayIn() {
  if (auto* clips = Own<ScreenClips>()) clips->Play("[IN]MissionInfoSlot");
}

void UIGameResultPanel::Plan(ScreenPlan& plan) const {
  plan.NoButton("OnClickClose")
      .Group("kMissionInfo", {"kMissionLabelList0", "kMissionLabelList1", "kMissionLabelList2"});
}

void UIGameResultPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const World* world = World::Current();
  if (!world) return;
  const auto* stage = dynamic_cast<const WorldStage*>(world);
  const bool tower = world->StageType == eSTAGETYPE::STAGE_TOWER;
  const GameTable::ArenaTower::Param* floor = tower && stage ? stage->TowerStageData : nullptr;
  const int name = floor ? floor->Name : world->StageData ? world->StageData->Name : 0;
  for (const Part<TextLabel>& title : {kTitleLabel, kTitleLabel2, kTitleLabel3}) FLocalizeString::SetLabel(title, name);
  FLocalizeString::SetLabel(kComboLabel, std::to_string(world->Player ? world->Player->maxCombo : 0));
  // Fractions of a second are dropped and the minutes start again after an hour: 125.9 shows as
  // 02:05, and so does 3725.
  const int seconds = static_cast<int>(world->ProgressTime);
  FLocalizeString::SetLabel(kTimeLabel, "{0:D2}:{1:D2}", {seconds / 60 % 60, seconds % 60});

  if (world->StageType == eSTAGETYPE::STAGE_TIMEATTACK)
    FLocalizeString::SetLabel(
        kRecordLabel, GameSupport::GetTimeHighestScore(static_cast<int>(std::lround(world->ProgressTime * 1000))));
  // Towers, time attacks and worlds without StageData have no mission rows to fill, so what
  // follows is for ordinary stages.
  if (tower || !world->StageData || world->StageType == eSTAGETYPE::STAGE_TIMEATTACK) return;

  AllyInfo->SwitchOn(false);
  kMissionInfo->SwitchOn(false);
  // RenewalMission counts up from here, so without the reset a second Renewal would double the
  // count. The statuses must be in place before the calls, since each call reads its own.
  _starcount = 0;
  m_missionCompletes = {world->Mission01, world->Mission02, world->Mission03};
  RenewalMission(0, world->StageData->Mission_00);
  RenewalMission(1, world->StageData->Mission_01);
  RenewalMission(2, world->StageData->Mission_02);
  for (const Part<SceneObject>& slot : kMissionInfoList) slot->SwitchOn(false);
}

// A mission without a table row is left out of _starcount. StartStage reveals that many slots from
// the first on, so the missions have to fill the slots without a gap: with rows for the first two,
// the count is 2 and slots 0 and 1 appear.
void UIGameResultPanel::RenewalMission(int index, int missionid) {
  const GameClientTable::StageMission::Param* mission = Tables::Client().FindStageMission(missionid);
  const auto at = static_cast<std::size_t>(index);
  // A negative index becomes a huge std::size_t and is turned away here too. Only the star list is
  // measured, so the label and clear lists must be at least as long.
  if (!mission || at >= kMissionStarList.size()) return;
  FLocalizeString::SetLabel(kMissionLabelList[at], mission->Desc, {mission->ConditionValue});
  ++_starcount;
  kMissionStarList[at]->SwitchOn(m_missionCompletes[at] != Mission::FAIL);
  kMissionClearList[at]->SwitchOn(m_missionCompletes[at] == Mission::CLEARED);  // the account knows of this run, too
}

// Online, the product packet decides, and without one the answer is no; offline, it is the CASH
// entry of the result data. In the packet the type alone counts, not the amount.
static bool WonCrystals() {
  const GameInfo& info = GameInfo::Instance();
  if (!info.netFlag()) return GameInfo::Instance().GameResultData().Goods[+eGOODSTYPE::CASH] != 0;
  if (!info.PktProduct) return false;
  const auto& goods = info.PktProduct->goodsInfos_;
  return std::any_of(goods.begin(), goods.end(), [](const auto& each) { return each.type_ == eGOODSTYPE::CASH; });
}

void UIGameResultPanel::OnEnabled() {
  Base::OnEnabled();
  // A routine from an earlier opening could still be waiting and would switch the same objects, so
  // all three are halted by the names under which they are run.
  for (const char* routine : {"StartStage", "StartTimeAttack", "StartTowerStage"}) Halt(routine);
  const World* world = World::Current();
  const eSTAGETYPE type = world ? world->StageType : eSTAGETYPE::STAGE_NONE;
  _bcashconfirm = _confirmed = false;
  switch (type) {
    case eSTAGETYPE::STAGE_TIMEATTACK:
      Run(StartTimeAttack(), "StartTimeAttack");
      return;
    case eSTAGETYPE::STAGE_TOWER:
      Run(StartTowerStage(), "StartTowerStage");
      return;
    default:
      _bcashconfirm = WonCrystals();
      Run(StartStage(), "StartStage");
  }
}

void UIGameResultPanel::ShowExit(bool show) {
  kConfirm->SwitchOn(show);
  kConfirmBtn.Show(show);
}

// Each slot takes 0.5 seconds, and another 0.5 if its mission was achieved in this run: statuses
// CLEARED, CLEAR, FAIL take 0.5 + 1.0 + 0.5 = 2 seconds before the exit appears.
Routine UIGameResultPanel::StartStage() {
  ShowExit(false);
  kTimeAttackInfo->SwitchOn(false);
  co_yield Seconds(GetOpenAniTime() + kPause);

  kMissionInfo->SwitchOn(true);
  for (std::size_t i = 0; i < kMissionInfoList.size() && static_cast<int>(i) < _starcount; ++i) {
    SceneObject& slot = *kMissionInfoList[i];
    SceneObject& star = *kMissionStarList[i];
    slot.SwitchOn(true);
    // This overrides what RenewalMission set: a star from an earlier run is there at once, while
    // one won just now stays off until its sound.
    star.SwitchOn(m_missionCompletes[i] == Mission::CLEARED);
    if (auto* picture = star.Own<AtlasSprite>()) picture->colour.a = 1;
    co_yield Seconds(kMissionPause);
    if (m_missionCompletes[i] != Mission::CLEAR) continue;
    star.SwitchOn(true);
    SoundManager::Instance().PlayUISnd(kStarSound);
    if (auto* clips = slot.Own<UIResultSlot>()) clips->PlayClear();
    co_yield Seconds(kMissionPause);
  }
  ShowExit(true);
}

Routine UIGameResultPanel::StartTimeAttack() {
  ShowExit(false);
  kMissionInfo->SwitchOn(false);
  kRecordNew->SwitchOn(false);
  co_yield Seconds(GetOpenAniTime() + kPause);

  kTimeAttackInfo->SwitchOn(true);
  const int previous = UIValue::Instance().GetValueOr(UIValue::EParamType::TimeAttackClearScore, 0);
  const World* world = World::Current();
  const auto best = world && world->StageData ? GameInfo::Instance().GetTimeAttackClearData(world->StageData->ID)
                                              : std::shared_ptr<TimeAttackClearData>();
  // A lower time is better. With 90000 before, a best of 85500 counts as new and one of 90000
  // doesn't; 0 means that no earlier time was handed over.
  kRecordNew->SwitchOn(previous == 0 || (best && best->HighestScore < previous));  // milliseconds
  co_yield Seconds(kPause);
  ShowExit(true);
}

Routine UIGameResultPanel::StartTowerStage() {
  ShowExit(false);
  kTimeAttackInfo->SwitchOn(false);
  co_yield Seconds(GetOpenAniTime() + kPause);
  AllyInfo->SwitchOn(true);
  ShowExit(true);
}

// Once only: the key is the reward's as soon as that lies in front.
void UIGameResultPanel::OnAfterFrame() {
  Base::OnAfterFrame();
  if (!_confirmed && kConfirmBtn && kConfirmBtn->Live() && BaseCustomInput::WentBack()) OnClick_Exit();
}

void UIGameResultPanel::OnClick_Exit() {
  if (bClose()) return;
  _confirmed = true;
  // The flag is cleared as it is read, so the reward popup opens at most once for each time the
  // panel is enabled.
  if (std::exchange(_bcashconfirm, false)) {
    if (_manager) _manager->ShowUI("GameRewardPopup", true);
  } else if (World* world = World::Current()) {
    world->OnEndResult();
  }
}
