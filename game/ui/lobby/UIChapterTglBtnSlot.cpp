/*
 * Shows a chapter's number as chosen or not, with a lock on closed ones, and passes a tap on to
 * the owning panel.
 */
#include "game/ui/lobby/UIChapterTglBtnSlot.h"

REGISTER_CLASS(UIChapterTglBtnSlot)

void UIChapterTglBtnSlot::UpdateSlot(ePos pos, int, int chapterNumber, bool bSelect, bool open) {
  _pos = pos;
  _chapterNumber = chapterNumber;
  kLock->SwitchOn(!open);
  // Two digits at least: 3 reads "03".
  for (const auto& label : {kOffNumberLabel, kOnNumberLabel})
    FLocalizeString::SetLabel(label, "{0:D2}", {chapterNumber});
  kOffSpr.Show(!bSelect);
  kOnSelSpr.Show(bSelect);
}

void UIChapterTglBtnSlot::OnClick_Slot() {
  ChapterOwner* panel = ParentGO ? ParentGO->Own<ChapterOwner>() : nullptr;
  // The lock's own switch serves as the record of whether the chapter is open.
  if (panel && !kLock->ownSwitch()) panel->OnChapterSelect(_chapterNumber);
}
