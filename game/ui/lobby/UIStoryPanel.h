#pragma once
#include <vector>

#include "game/data/GameTable.h"
#include "game/ui/lobby/UIChapterTglBtnSlot.h"
#include "game/ui/lobby/UIStoryUnit.h"

// The stages of one chapter of the main story, at one of three difficulties.
class UIStoryPanel : public FComponent, public ChapterOwner {
  CLASS(UIStoryPanel, FComponent)
 public:
  std::vector<Part<UIStoryUnit>> kStoryUnitList;
  Part<TextLabel> kStoryNameLabel, kChapterLabel;
  Part<FTab> kDifficultyTab;
  Part<FList> _ChapterTglBtnListInstance;

  void OnCreated() override;
  void InitComponent() override;  // opens at the stage that StoryStageID tells
  void Renewal(bool bChildren) override;
  void OnChapterSelect(int selectChapter) override;
  bool OnDifficultyTabSelect(int nSelect, SelectEvent type);
  void Plan(ScreenPlan& plan) const override;

  int chapter() const { return _chapter; }
  int difficulty() const { return _difficulty; }

 private:
  int HighestDifficulty(int otherwise);
  void _UpdateChapterTglBtnListSlot(int index, UIChapterTglBtnSlot& slot);
  int _GetChapterTglBtnElementCount();

  int _chapter = 1, _difficulty = 1;
  std::vector<const GameTable::Stage::Param*> _stagelist;
  std::vector<bool> _isdifficultylist;  // which are open in this chapter
};
DESCRIBE(UIStoryPanel, kStoryUnitList, kStoryNameLabel, kChapterLabel, kDifficultyTab, _ChapterTglBtnListInstance)
