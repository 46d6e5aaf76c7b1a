/*
 * Switches buttons and the heroine's texts over a cut scene according to one stored type.
 * SetUIType() stores it and calls Renewal(), which derives the visibility of each button from it.
 * The three button handlers share Next(), which tells DirectorUIManager first and then closes the
 * popup.
 */
#include "game/story/cutscene/UIDirectorCommonPopup.h"

#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/DirectorUIManager.h"

REGISTER_CLASS(UIDirectorCommonPopup)

void UIDirectorCommonPopup::InitComponent() {
  ShowHeroine(0);
  SetUIType(eUITYPE::NONE);
}

void UIDirectorCommonPopup::SetUIType(eUITYPE type) {
  _etype = type;
  Renewal(true);
}

void UIDirectorCommonPopup::ShowHeroine(int tableid) {
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(tableid);
  // Without a row the heroine is hidden and the labels keep their former text.
  kHeroine.Show(row);
  if (!row) return;
  FLocalizeString::SetLabel(kHeroineName, row->Name);
  FLocalizeString::SetLabel(kHeroineDesc, row->Desc);
}

void UIDirectorCommonPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const bool skip = _etype == eUITYPE::SKIP || _etype == eUITYPE::SKIP_TAPTONEXT;
  const bool tap = _etype == eUITYPE::TAPTONEXT || _etype == eUITYPE::SKIP_TAPTONEXT;
  kSkipBtn.Show(skip);
  kTapToNextBtn.Show(tap);
  kTapToNext.Show(tap);
  kConfirmBtn.Show(_etype == eUITYPE::CONFIRM);
}

void UIDirectorCommonPopup::Next() {
  // Ignores a further press once closing has begun, so the director advances once.
  if (bClose()) return;
  DirectorUIManager::Instance().OnClick_Next();
  OnClickClose();
}

void UIDirectorCommonPopup::OnClickClose() {
  Base::OnClickClose();
  FComponent* store = _manager ? _manager->GetActiveUI("StorePanel") : nullptr;
  if (store) store->Renewal(false);
}
