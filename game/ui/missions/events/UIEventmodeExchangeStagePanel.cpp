/*
 * Shows an event's stages for one difficulty at a time, with a unit for each chapter.
 * InitComponent takes the starting difficulty from the stage in UIValue's EventStageID and works
 * out how many difficulty tabs are open. Choosing a tab sets _difficulty and calls Renewal, which
 * looks up the matching stage for each unit again. The visited event is held in _eventSetData from
 * InitComponent on, and without it nothing is drawn.
 */
#include <algorithm>

#include "game/data/EventSetData.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/RuleTools.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/UIStoryUnit.h"
#include "game/ui/missions/events/EventScreens.h"

using StageRow = GameTable::Stage::Param;

// Finds an event's stage by chapter and difficulty, or null if the table has none. TypeValue holds
// the event's id for stages of this type, which is why the type is compared as well.
static const StageRow* StageOf(int event, int chapter, int difficulty) {
  return Tables::Game().FindStage([=](const StageRow& row) {
    return row.StageType == +eSTAGETYPE::STAGE_EVENT && row.TypeValue == event && row.Chapter == chapter &&
           row.Difficulty == difficulty;
  });
}

// The stages of an event that exchanges: one for each chapter, on each difficulty.
class UIEventmodeExchangeStagePanel : public FComponent {
  CLASS(UIEventmodeExchangeStagePanel, FComponent)
 public:
  Part<FTab> kDifficultyTab;
  Part<TextureView> kBGTex;
  Part<PushButton> kEventRuleBtn;
  Part<TextLabel> kRuleLabel, kStoryNameLabel, kChapterLabel;
  std::vector<Part<UIStoryUnit>> kEventStageUnitList;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClick_EventRuleBtn() { ShowEventRules(); }

 private:
  static int GetMaximumDifficulty(int chapter, int event);
  void SetEventStageUnit(UIStoryUnit& unit);
  bool OnDifficultyTabSelect(int nSelect, SelectEvent type);

  // Comes from VisitedEvent, which returns only events that have TableData; that is why the code
  // below checks just this pointer.
  std::shared_ptr<EventSetData> _eventSetData;
  // Counts from 1, one more than the index of its tab.
  int _difficulty = 1;
};
DESCRIBE(UIEventmodeExchangeStagePanel, kDifficultyTab, kBGTex, kEventRuleBtn, kRuleLabel, kStoryNameLabel,
         kChapterLabel, kEventStageUnitList)
OPERATIONS(UIEventmodeExchangeStagePanel, OnClick_EventRuleBtn)
REGISTER_CLASS(UIEventmodeExchangeStagePanel)

void UIEventmodeExchangeStagePanel::OnCreated() {
  Base::OnCreated();
  kDifficultyTab->EventCallBack = Bound(this, &UIEventmodeExchangeStagePanel::OnDifficultyTabSelect);
}

void UIEventmodeExchangeStagePanel::InitComponent() {
  _eventSetData = VisitedEvent(*this);
  if (!_eventSetData) return;
  const GameTable::EventSet::Param& event = *_eventSetData->TableData;
  ShowBanner(*kBGTex, eBannerType::EVENT_MAINBG, event.EventID);

  const int last = UIValue::Instance().GetValueOr(UIValue::EParamType::EventStageID, -1);
  const StageRow* stage = Tables::Game().FindStage(last);
  // An unknown stage, or one that isn't an event stage, starts the panel on difficulty 1.
  _difficulty = stage && stage->StageType == +eSTAGETYPE::STAGE_EVENT ? stage->Difficulty : 1;
  // Starting from the chosen difficulty keeps its tab enabled even if the chapters alone would
  // allow less.
  int highest = _difficulty;
  for (const auto& unit : kEventStageUnitList)
    highest = std::max(highest, GetMaximumDifficulty(unit->kNum, event.EventID));
  for (int tab = 0; tab < static_cast<int>(kDifficultyTab->kBtnList.size()); ++tab)
    kDifficultyTab->SetEnabled(tab, tab < highest, false);
  kDifficultyTab->SetTab(_difficulty - 1, SelectEvent::Code);
}

// That of the hardest stage of the chapter that is open.
int UIEventmodeExchangeStagePanel::GetMaximumDifficulty(int chapter, int event) {
  constexpr int kHardest = 3;
  // Goes from hard to easy, so the first stage that qualifies gives the answer.
  for (int difficulty = kHardest; difficulty > 0; --difficulty) {
    const StageRow* stage = StageOf(event, chapter, difficulty);
    if (!stage) continue;
    // A LimitStage of -1 marks a stage that needs no other one first, so it counts as open without
    // being cleared.
    if (stage->LimitStage == -1) return stage->Difficulty;
    if (!IsStageCleared(stage->ID)) continue;
    // A cleared stage opens the one after it, so that one's difficulty counts. If 3 and 2 aren't
    // cleared but 1 is, and its NextStage has difficulty 2, the result is 2. Without a next stage
    // the cleared one's own difficulty stands.
    const StageRow* next = Tables::Game().FindStage(stage->NextStage);
    return next ? next->Difficulty : stage->Difficulty;
  }
  // No stage qualified, yet the first difficulty is always offered.
  return 1;
}

bool UIEventmodeExchangeStagePanel::OnDifficultyTabSelect(int nSelect, SelectEvent) {
  // Set before Renewal, which picks the stages by this value.
  _difficulty = nSelect + 1;
  Renewal(true);
  return true;
}

void UIEventmodeExchangeStagePanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_eventSetData) return;
  FLocalizeString::SetLabel(kStoryNameLabel, _eventSetData->TableData->Name);
  FLocalizeString::SetLabel(kChapterLabel, _eventSetData->TableData->Desc);
  // Each unit is looked up anew, since a chapter may have a stage on one difficulty and none on
  // another.
  for (const auto& unit : kEventStageUnitList) SetEventStageUnit(*unit);
}

void UIEventmodeExchangeStagePanel::SetEventStageUnit(UIStoryUnit& unit) {
  unit.UpdateSlot(unit.kNum, StageOf(_eventSetData->TableID, unit.kNum, _difficulty));  // none hides it
}
