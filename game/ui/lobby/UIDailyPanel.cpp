/*
 * Shows the daily stages, one unit for each chapter, all at the difficulty chosen on the tab.
 * Opening the panel works out a starting difficulty and sets the tab; the tab's callback stores a
 * choice and renews the panel, which has each unit look up its stage again. The panel remembers
 * the weekday it last drew, and OnFrame redraws everything when that changes, otherwise just the
 * remaining time. A tap on a unit leaves the stage's ID in UIValue for the details popup.
 */
#include "game/app/AppMgr.h"
#include "game/data/AccountEnums.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"

using Stage = GameTable::Stage::Param;

static const Stage* DailyStage(int chapter, int difficulty) {
  return Tables::Game().FindStage([=](const Stage& stage) {
    return stage.StageType == +eSTAGETYPE::STAGE_DAILY && stage.Chapter == chapter && stage.Difficulty == difficulty;
  });
}

// One chapter of the daily stages, cheaper on some days of the week.
class UIDailyUnit : public FUnit {
  CLASS(UIDailyUnit, FUnit)
 public:
  int kChapter = 0;
  Part<AtlasSprite> kBGSpr, kIconSpr;
  Part<TextLabel> kNameLabel;
  std::vector<Part<TextLabel>> kDayLabelList;  // from Monday to Sunday
  Part<SceneObject> kMark;                     // today is one of its days
  std::vector<Part<AtlasSprite>> kStarBGList, kStarList;

  void UpdateSlot(int difficulty);
  void OnClick_Slot();

 private:
  bool SetDayString(int index, int day);  // whether it is today, and cheaper
  void ShowStars();
  // Points into the tables; while it is null the unit is hidden and ignores taps.
  const Stage* _stagetabledata = nullptr;
};
DESCRIBE(UIDailyUnit, kChapter, kBGSpr, kIconSpr, kNameLabel, kDayLabelList, kMark, kStarBGList, kStarList)
OPERATIONS(UIDailyUnit, OnClick_Slot)
REGISTER_CLASS(UIDailyUnit)

void UIDailyUnit::UpdateSlot(int difficulty) {
  _stagetabledata = DailyStage(kChapter, difficulty);
  object().SwitchOn(_stagetabledata);
  if (!_stagetabledata) return;
  bool today = false;
  // The labels start with Monday but the day numbers with Sunday as 0, so index 0 gives day 1 and
  // index 6 gives day 0. With |= all seven calls are made; a short-circuiting || would leave the
  // labels after the first hit unset.
  for (int index = 0; index < 7; ++index) today |= SetDayString(index, (index + 1) % 7);
  kMark->SwitchOn(today);
  ShowStars();
}

bool UIDailyUnit::SetDayString(int index, int day) {
  const bool cheap = GameSupport::IsOnDayOfWeek(_stagetabledata->TypeValue, day);
  // Only the label depends on the layout: a day without one still counts for the mark.
  if (index < static_cast<int>(kDayLabelList.size())) {
    const Part<TextLabel>& label = kDayLabelList[index];
    // The names of the days have consecutive text numbers, so the day is the offset from Sunday.
    FLocalizeString::SetLabel(label, Phrase::kSunday + day);
    label->colour = Tables::Config().TextColor[cheap ? 2 : 0];
  }
  return cheap && day == GameSupport::GetCurrentRealServerTime().weekday();
}

void UIDailyUnit::ShowStars() {
  const auto cleared = FirstRecord(GameInfo::Instance().StageClearList(),
                                   [this](const StageClearData& each) { return each.TableID == _stagetabledata->ID; });
  const int missions[] = {_stagetabledata->Mission_00, _stagetabledata->Mission_01, _stagetabledata->Mission_02};
  // No record means the stage wasn't cleared, which gives no stars.
  const auto stars = static_cast<std::size_t>(cleared ? cleared->GetClearCount() : 0);
  // Stops at the shorter of the missions and the stars. kStarBGList is read with the same index,
  // so it needs an entry for each star used here.
  for (std::size_t i = 0; i < std::min(std::size(missions), kStarList.size()); ++i) {
    // -1 stands for no mission. The stars fill up from the first: a count of 2 lights the first
    // two, whichever missions were achieved.
    kStarBGList[i].Show(missions[i] != -1);
    kStarList[i].Show(i < stars);
  }
  // A stage looks open once cleared or if it requires no other (-1). OnClick_Slot makes its own
  // check of the required stage.
  kBGSpr->sprite = cleared || _stagetabledata->LimitStage == -1 ? "btn_daily" : "btn_daily_off";
}

void UIDailyUnit::OnClick_Slot() {
  constexpr int kOthersFirst = 3085;
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!_stagetabledata || !lobby) return;
  const int needed = _stagetabledata->LimitStage;
  // The Review setting lifts the requirement; otherwise the required stage must have been cleared.
  if (!AppMgr::Instance().Review && needed != -1 && !IsStageCleared(needed)) return Toast(kOthersFirst);
  // Stored before the popup is shown, since ShowUI isn't told which stage is meant.
  UIValue::Instance().SetValue(UIValue::EParamType::StageID, _stagetabledata->ID);
  lobby->ShowUI("StageDetailPopup", true);
}

// The daily stages, all at one difficulty.
class UIDailyPanel : public FComponent {
  CLASS(UIDailyPanel, FComponent)
 public:
  Part<AtlasSprite> kBGSpr;
  Part<TextLabel> kDayLabel, kRemainTimeLabel;
  std::vector<Part<UIDailyUnit>> kDailyList;
  Part<FTab> kDifficultyTab;

  void OnCreated() override;
  void InitComponent() override;
  void OnUIOpen() override;
  void OnFrame() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowRemainingTime();
  static int GetMaximumDifficulty(int chapter);  // that the player has beaten
  bool OnDifficultyTabSelect(int nSelect, SelectEvent type);
  int _difficulty = 1, _weekday = 0;
};
DESCRIBE(UIDailyPanel, kBGSpr, kDayLabel, kRemainTimeLabel, kDailyList, kDifficultyTab)
REGISTER_CLASS(UIDailyPanel)

void UIDailyPanel::OnCreated() {
  Base::OnCreated();
  kDifficultyTab->EventCallBack = Bound(this, &UIDailyPanel::OnDifficultyTabSelect);
}

void UIDailyPanel::InitComponent() {
  // The search starts from the present value, so opening the panel again never lowers the
  // difficulty. With 2 chosen before and chapters that reach 1 and 3, it becomes 3, which is tab
  // 2.
  for (const Part<UIDailyUnit>& unit : kDailyList)
    _difficulty = std::max(_difficulty, GetMaximumDifficulty(unit->kChapter));
  kDifficultyTab->SetTab(_difficulty - 1, SelectEvent::Code);
  GameSupport::ShowTutorialFlag(eTutorialFlag::DAILY);
}

int UIDailyPanel::GetMaximumDifficulty(int chapter) {
  // Tries 3, then 2; 1 needs no test, being the answer when neither holds. A difficulty counts if
  // its stage requires no other or was itself cleared.
  for (int difficulty = 3; difficulty > 1; --difficulty) {
    const Stage* stage = DailyStage(chapter, difficulty);
    if (stage && (stage->LimitStage == -1 || IsStageCleared(stage->ID))) return difficulty;
  }
  return 1;
}

void UIDailyPanel::OnUIOpen() {
  Base::OnUIOpen();
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kBlackScene->SwitchOn(false);
}

bool UIDailyPanel::OnDifficultyTabSelect(int nSelect, SelectEvent) {
  // Tabs count from 0, difficulties from 1.
  _difficulty = nSelect + 1;
  Renewal(true);
  return true;
}

void UIDailyPanel::Renewal(bool bChildren) {
  constexpr int kSunday = 200;
  Base::Renewal(bChildren);
  for (const Part<UIDailyUnit>& unit : kDailyList) unit->UpdateSlot(_difficulty);
  // Taken from the same clock that OnFrame compares with; a different one could make it renew the
  // panel on frame after frame.
  _weekday = GameSupport::GetCurrentServerTime().weekday();
  FLocalizeString::SetLabel(kDayLabel, kSunday + _weekday);
  ShowRemainingTime();
}

void UIDailyPanel::ShowRemainingTime() {
  const DateTime now = GameSupport::GetCurrentRealServerTime();
  // A point in time, not a span. Once it has passed, the next midnight takes over: at 00:10 on the
  // 5th the label counts down to 00:00 on the 6th.
  DateTime end = GameInfo::Instance().ServerData().DayRemainTime;
  if (end <= now) end = now.date().AddDays(1);  // midnight passed since the login
  FLocalizeString::SetLabel(kRemainTimeLabel, GameSupport::GetRemainTimeString(end, now));
}

// Another day has other stages that are cheaper.
void UIDailyPanel::OnFrame() {
  Base::OnFrame();
  // Renewal stores the new weekday, so this happens once per change, and it updates the remaining
  // time too.
  if (GameSupport::GetCurrentServerTime().weekday() != _weekday) return Renewal(true);
  ShowRemainingTime();
}
