/*
 * Carries what the lists and pages of the book share: texts, arrows, stepping and tidying up on
 * closing. The id in UIValue says what a page shows; ShowPage changes it and then runs
 * InitComponent and Renewal again on the open page. BookEntryPage gathers the registered rows when
 * it is enabled, and its Step walks round that list.
 */
#include "game/ui/inventory/book/BookPage.h"

#include "game/app/SoundManager.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/Tables.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

using Param = UIValue::EParamType;

void BookList::OnClickClose() {
  // Init comes before the renewal, as the main page takes its notice marks from the
  // NotificationManager.
  NotificationManager::Instance().Init();
  RenewLobby({"BookMainPopup"});
  Base::OnClickClose();
}

int BookPage::ShownID() {
  return UIValue::Instance().GetValueOr(Param::BookItemID, 0);
}

void BookPage::ShowWords(int name, const Words& more) {
  FLocalizeString::SetLabel(kNameLabel, name);
  // With a name of 12 and a voice offset of 500,000 the label gets text 500,012.
  FLocalizeString::SetLabel(kVoiceLabel, name + more.voice);
  FLocalizeString::SetLabel(kArtLabel, name + more.art);
  FLocalizeString::SetLabel(kTalkLabel, name + more.talk);
  ShowText(name + more.text);
}

void BookPage::ShowText(int text) {
  kDescText->Clear();
  kDescText->Add(Text(text));
}

void BookPage::ShowArrows(bool show) {
  kArrow_LBtn.Show(show);
  kArrow_RBtn.Show(show);
}

void BookPage::ShowPage(int id) {
  UIValue::Instance().SetValue(Param::BookItemID, id);
  InitComponent();
  Renewal(false);
}

bool BookPage::IsMoving(const Part<TextureView>& picture) const {
  const auto* motion = picture->Own<PositionTween>();
  return motion && motion->Live();
}

void BookPage::DrawHeroines() {
  SceneObject& view = RenderTargetChar::Instance().object();
  // A page may call this again for the next heroine, when the view is on already; the first answer
  // has to last.
  _viewWasOff = _viewWasOff || !view.ownSwitch();
  view.SwitchOn(true);
}

void BookPage::OnDisabled() {
  Base::OnDisabled();
  if (SoundManager::HasInstance()) SoundManager::Instance().StopVoice();
  if (!RenderTargetChar::HasInstance()) return;
  RenderTargetChar::Instance().DestroyRenderTarget();
  // The exchange clears the flag, so that a later closing doesn't switch off a view that was on
  // before.
  if (std::exchange(_viewWasOff, false)) RenderTargetChar::Instance().object().SwitchOn(false);
}

// ---- Weapons, supporters and monsters

void BookEntryPage::OnEnabled() {
  Base::OnEnabled();
  ShowArrows(BookRecords(Group()) > 1);
  _havebooklist = Tables::Client().FindAllBook([this](const GameClientTable::Book::Param& row) {
    return row.Group == +Group() && BookRecord(Group(), row.ItemID);
  });
  const auto shown = std::ranges::find(_havebooklist, ShownID(), &GameClientTable::Book::Param::ItemID);
  _nowIndex = shown == _havebooklist.end() ? 0 : static_cast<int>(shown - _havebooklist.begin());
}

void BookEntryPage::ShowNumber() {
  if (const auto* row = BookRow(Group(), ShownID()))
    FLocalizeString::SetLabel(kNumberLabel, +eTEXTID::NUMBER_TXT_NOW_NUM, {row->Num});
}

void BookEntryPage::Step(int direction) {
  const int count = static_cast<int>(_havebooklist.size());
  if (count == 0) return;
  // Adding count keeps the sum from going below zero: of five entries, a step back from 0 gives 4,
  // and one on from 4 gives 0.
  _nowIndex = (_nowIndex + direction + count) % count;
  const int next = _havebooklist[_nowIndex]->ItemID;
  MarkBookSeen(Group(), next);
  ShowPage(next);
}

void BookEntryPage::OnClickClose() {
  RenewLobby({"BookItemListPopup"});
  Base::OnClickClose();
}
