/*
 * Switches the parts of the battle's talk and fits the two dark backgrounds to the screen at
 * creation.
 */
#include "game/ui/battle/UIGameDialogPanel.h"

#include "game/ui/framework/ScreenFitting.h"

REGISTER_CLASS(UIGameDialogPanel)

void UIGameDialogPanel::OnCreated() {
  Base::OnCreated();
  CoverScreen(*sprFade);
  CoverScreen(*sprSelectBg);
}

void UIGameDialogPanel::ShowDialog(bool show) {
  if (!dialogObject) return;
  // The dialog can't be seen while the panel is off. Hiding the dialog leaves the panel on, since
  // other parts may still be in use.
  if (show) Show(true);
  dialogObject->SwitchOn(show);
}

void UIGameDialogPanel::ShowSprFade(bool show) {
  sprFade.Show(show);
  // Full again, in case an earlier fade left it transparent.
  sprFade->colour.a = 1;
}

void UIGameDialogPanel::ShowSelect(int selectCount, const std::vector<std::string>& texts) {
  selectObject->SwitchOn(true);
  // The smaller number wins: a count of 3 with two texts gives two answers, and a negative count
  // gives none.
  const std::size_t count = std::min(texts.size(), static_cast<std::size_t>(std::max(selectCount, 0)));
  for (std::size_t i = 0; i < btnSelects.size(); ++i) {
    btnSelects[i].Show(i < count);
    if (i < count) FLocalizeString::SetLabel(btnSelects[i]->Below<TextLabel>(true), texts[i]);
  }
  // Comes last, when it is settled which buttons are shown.
  gridSelect->Arrange();
}
