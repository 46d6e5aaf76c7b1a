/*
 * Shows one chapter of the main story and lets the player change chapter and difficulty.
 * InitComponent and OnChapterSelect settle _chapter and _difficulty, then set the tab;
 * OnDifficultyTabSelect collects the matching stages into _stagelist and calls Renewal, which
 * hands them to the units. Difficulties count from 1, while tabs and _isdifficultylist count from
 * 0.
 */
#include "game/ui/lobby/UIStoryPanel.h"

#include <algorithm>

#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UIStoryPanel)

void UIStoryPanel::Plan(ScreenPlan& plan) const {
  plan.Length("kStoryUnitList", 5)
      .Length("kDifficultyTab", 3)
      .Cell("_ChapterTglBtnListInstance", "UIChapterTglBtnSlot");
}

void UIStoryPanel::OnCreated() {
  Base::OnCreated();
  _ChapterTglBtnListInstance->InitBottomFixing();
  _ChapterTglBtnListInstance->Shows(this, &UIStoryPanel::_GetChapterTglBtnElementCount,
                                    &UIStoryPanel::_UpdateChapterTglBtnListSlot);
  // _stagelist is filled in this callback alone, so it has to be in place before InitComponent
  // sets a tab.
  kDifficultyTab->EventCallBack = Bound(this, &UIStoryPanel::OnDifficultyTabSelect);
}

void UIStoryPanel::InitComponent() {
  const int stage = UIValue::Instance().GetValueOr(UIValue::EParamType::StoryStageID, -1);
  const GameTable::Stage::Param* row = Tables::Game().FindStage(stage);
  _chapter = row ? row->Chapter : 1;
  // The stage's own difficulty is just the fallback. With the first two open and the third closed,
  // the panel starts at 2, even for a stage of difficulty 1.
  _difficulty = HighestDifficulty(row ? row->Difficulty : 1);
  kDifficultyTab->SetTab(_difficulty - 1, SelectEvent::Code);
  _ChapterTglBtnListInstance->UpdateList(true);
  if (_ChapterTglBtnListInstance->IsScroll() && _chapter > 1)
    _ChapterTglBtnListInstance->SetFocus(_chapter - 1, false, 1);
}

void UIStoryPanel::Renewal(bool bChildren) {
  constexpr int kChapterText = 1300;
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kChapterLabel, "{0} {1:D2}", {Text(kChapterText), _chapter});
  if (const GameClientTable::Chapter::Param* row = Tables::Client().FindChapter(_chapter))
    FLocalizeString::SetLabel(kStoryNameLabel, row->Name);
  // Units beyond the list get null and hide: with three stages, units 3 and 4 go dark. Stages
  // beyond the last unit are not drawn.
  for (std::size_t i = 0; i < kStoryUnitList.size(); ++i)
    kStoryUnitList[i]->UpdateSlot(static_cast<int>(i), i < _stagelist.size() ? _stagelist[i] : nullptr);
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->BG_Stage(kBGIndex, _chapter, _difficulty);
  _ChapterTglBtnListInstance->RefreshNotMove();
}

// ---- Difficulties

// The hardest that is open in the chapter, and the tabs follow; the given one when none is.
int UIStoryPanel::HighestDifficulty(int otherwise) {
  _isdifficultylist.clear();
  GameSupport::GetIsChapterDifficultylist(_chapter, _isdifficultylist, eSTAGETYPE::STAGE_MAIN_STORY, -1);
  int highest = otherwise;
  for (int i = 0; i < static_cast<int>(_isdifficultylist.size()); ++i) {
    const bool open = _isdifficultylist[i];
    kDifficultyTab->SetEnabled(i, open, false);
    // Later entries overwrite earlier ones, so the last open one wins, even across a closed one.
    if (open) highest = i + 1;
  }
  return highest;
}

bool UIStoryPanel::OnDifficultyTabSelect(int nSelect, SelectEvent) {
  _difficulty = nSelect + 1;
  _stagelist = Tables::Game().FindAllStage([this](const GameTable::Stage::Param& stage) {
    return stage.StageType == +eSTAGETYPE::STAGE_MAIN_STORY && stage.Chapter == _chapter &&
           stage.Difficulty == _difficulty;
  });
  Renewal(true);
  return true;
}

// ---- Chapters

void UIStoryPanel::OnChapterSelect(int selectChapter) {
  _chapter = selectChapter;
  // This also refills _isdifficultylist for the new chapter, so it must come before the check
  // below.
  const int highest = HighestDifficulty(1);
  // The player's difficulty is kept where it is open. Coming from 3 to a chapter with only 1 and 2
  // open gives 2.
  if (!_isdifficultylist[_difficulty - 1]) _difficulty = highest;
  // Needed even when the difficulty stays the same, since the tab's callback loads the new
  // chapter's stages.
  kDifficultyTab->SetTab(_difficulty - 1, SelectEvent::Code);
}

int UIStoryPanel::_GetChapterTglBtnElementCount() {
  return static_cast<int>(Tables::Client().Chapters.size());
}

void UIStoryPanel::_UpdateChapterTglBtnListSlot(int index, UIChapterTglBtnSlot& slot) {
  // The list index is a row position; the chapter number is the ID in that row.
  const int chapter = Tables::Client().Chapters[index].ID;
  std::vector<bool> open;  // by difficulty; a chapter that is closed at this one opens at another
  GameSupport::GetIsChapterDifficultylist(chapter, open, eSTAGETYPE::STAGE_MAIN_STORY, -1);
  slot.UpdateSlot(UIChapterTglBtnSlot::ePos::Story, index, chapter, chapter == _chapter,
                  std::find(open.begin(), open.end(), true) != open.end());
}
