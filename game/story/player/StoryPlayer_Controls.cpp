/*
 * Handles what happens beside the rows: choices, log, glossary, the automatic toggle and hiding
 * the interface. A choice is a range of rows; the picked one in m_slotSelectItem and the meeting
 * point in m_selectEndMoveIdx tell Next where to leave the branch. Log, glossary and hiding begin
 * with Interrupt and end with GoOnBehindInterruption. They share one remembered value, so one has
 * to end before another begins.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "engine/ui/Glide.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/story/player/StoryPlayer.h"
#include "game/story/player/StorySlots.h"
#include "game/ui/framework/MessagePopup.h"

constexpr int kGlossary = 1368;  // text

// ---- Choices. Rows are numbered from 1 there.

void StoryPlayer::OfferChoices() {
  DropCalls("AutoNext");
  const std::vector<std::string> starts = Split(m_row.Value1, ','), ends = Split(m_row.Value2, ',');
  m_selectTalkItemList.clear();
  // Starts and ends belong together by place: "5,8" and "7,10" give the index ranges 4 to 6 and 7
  // to 9. A start without an end is left out.
  for (std::size_t i = 0; i < std::min(starts.size(), ends.size()); ++i)
    if (int first = 0, last = 0; ToNumber(starts[i], first) && ToNumber(ends[i], last))
      m_selectTalkItemList.push_back({first - 1, last - 1});
  // By default the branches meet at the row behind this one: at index 9 that is row 11 counted
  // from 1, so index 10.
  int meeting = _storyTalkIndex + 2;
  ToNumber(m_row.Value3, meeting);
  m_selectEndMoveIdx = meeting - 1;
  if (m_selectTalkItemList.empty()) {  // nobody could ever choose
    Report("there is nothing to choose from");
    _storyTalkIndex = m_selectEndMoveIdx;
    return Next();
  }
  kStorySelectListObj->SwitchOn(true);
  _selListInstance->UpdateList(true);
}

void StoryPlayer::UpdateSelectSlot(int index, UIStorySelectListSlot& slot) {
  const StorySelectItemValue& item = m_selectTalkItemList[index];
  // A choice is shown by the first row of its branch.
  if (const ScenarioParam* first = ScenarioMgr::Instance().GetScenarioParam(item.kStartIdx))
    slot.UpdateSlot(*first, item);
}

void StoryPlayer::OnClick_SelectSlot(const StorySelectItemValue& item) {
  // The first pick hides the list, so a second tap in the same moment can't start another branch.
  if (!kStorySelectListObj->Live()) return;
  kStorySelectListObj->SwitchOn(false);
  m_slotSelectItem = item;
  _storyTalkIndex = item.kStartIdx;
  Next();
}

// ---- What interrupts the automatic mode, and how it goes on

void StoryPlayer::Interrupt() {
  // A second call before the mode is given back would remember false, and the automatic mode would
  // be lost.
  _bRememberValue = std::exchange(_bAuto, false);
  DropCalls("AutoNext");
}
void StoryPlayer::GoOnBehindInterruption() {
  // Interrupt dropped the call that would have ended a timed row, so taps must work again or the
  // story would stand still.
  _waitAuto = false;
  _bAuto = _bRememberValue;
  if (_bAuto) Later("AutoNext", TakeWaitTime, &StoryPlayer::AutoNext);
}

void StoryPlayer::OnClick_LogBtn() {
  if (bClose() || _logScenarioList.empty() || kStorySelectListObj->Live()) return;
  Interrupt();
  kNextBtn.Show(false);
  LogList().object().SwitchOn(true);
  kLogCloseBtn.Show(true);
  LogList().UpdateList(true);
  SetSpringScroll(0);
}

// To the newest lines
void StoryPlayer::SetSpringScroll(int) {
  const FList& list = LogList();
  const float line = list.ItemSize.y * list.ItemScale().y + list.Padding.y;
  // 12 lines of 100 in a view of 700 reach 500 beyond it; if all of them fit, nothing moves.
  const float beyond = line * static_cast<float>(LogCount()) - list.mPanel->ViewSize().y;
  if (beyond > 0 && list.mPanel) Glide::To(*list.mPanel, {0, beyond, 0});
}

void StoryPlayer::UpdateLogSlot(int index, UIStoryTalkLogSlot& slot) {
  slot.UpdateSlot(_logScenarioList[index]);
}

void StoryPlayer::OnClick_HideLog() {
  GoOnBehindInterruption();
  LogList().object().SwitchOn(false);
  kLogCloseBtn.Show(false);
  ActiveNextBtn();
}

void StoryPlayer::OnClick_StorywordBtn() {
  if (bClose() || kStorySelectListObj->Live()) return;
  Interrupt();
  MessagePopup::TextLong(kGlossary, GetStoryTream(), true, Bound(this, &StoryPlayer::OnStorywordClose));
}
std::string StoryPlayer::GetStoryTream() const {
  std::string terms;
  for (const int term : m_curStoryWordIdx) terms += std::to_string(term) + ",";
  return UIStoryTalkLogSlot::GetTrem(terms);
}
void StoryPlayer::OnStorywordClose() {
  GoOnBehindInterruption();
  ActiveNextBtn();
}

bool StoryPlayer::OnAutoToggleSelect(int nSelect, SelectEvent type) {
  if (type == SelectEvent::Enable) return true;
  if (kStorySelectListObj->Live()) return false;
  // Set before the click, which reads it to decide whether the story goes on by itself.
  _bAuto = nSelect != 0;
  OnClick_NextBtn();
  if (!_bAuto) ActiveNextBtn();
  return true;
}

void StoryPlayer::OnClick_HideUIBtn() {
  if (bClose() || kStorySelectListObj->Live() || LogList().object().Live()) return;
  // A pending call would bring the button back while the interface is hidden.
  DropCalls("ActiveNextBtn");
  kNextBtn.Show(false);
  Interrupt();
  m_uiHideFlag = true;
  kControls.Show(false);
  kTalkAniPlay->Play(1);
}

void StoryPlayer::OnFrame() {
  const bool asked = _manager && _manager->IsActiveUI("MessagePopup");  // the back key closes that first
  if (!asked && kLogCloseBtn->object().Live() && BaseCustomInput::WentBack()) OnClick_HideLog();
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!m_uiHideFlag || !input || !input->GetButtonDown(eKeyKind::Select)) return;
  m_uiHideFlag = false;
  kControls.Show(true);
  GoOnBehindInterruption();
  kTalkAniPlay->Play(0);
  DropCalls("ActiveNextBtn");
  // The button comes a second later, so that the tap that brought the interface back doesn't press
  // it too.
  Later("ActiveNextBtn", 1, &StoryPlayer::ActiveNextBtn);
}

void StoryPlayer::OnClose() {
  Base::OnClose();
  ScenarioMgr::Instance().OnPopupEnd();
}
