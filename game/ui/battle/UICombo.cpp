/*
 * Chooses the frame's sprite and the number's colour from comboType once, at creation; values
 * other than 0 and 1 change nothing.
 */
#include "game/ui/battle/UICombo.h"

REGISTER_CLASS(UICombo)

void UICombo::OnCreated() {
  if (comboType != 0 && comboType != 1) return;
  const bool special = comboType == 1;
  kBG->sprite = special ? "frm_combo_special" : "frm_combo_normal";
  kComboText->colour = special ? Colour{1, 228 / 255.0f, 199 / 255.0f, 1} : Colour{199 / 255.0f, 1, 200 / 255.0f, 1};
}
