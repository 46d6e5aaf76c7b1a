/*
 * Lights the first segments of a row and writes their number beside it. Values set by code and
 * clicks both go through SetGaugeSpr, but only a click is passed on to the option popup.
 */
#include "game/ui/title/UIGaugeBtnUnit.h"

#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/UIOptionPopup.h"

REGISTER_CLASS(UIGaugeBtnUnit)

void UIGaugeBtnUnit::InitUIGaugeBtnUnit(int name, int value, int gaugeType) {
  FLocalizeString::SetLabel(kTextLLabel, name);
  SetValue(value);
  _gaugeType = gaugeType;
}

void UIGaugeBtnUnit::SetGaugeSpr(int value, bool click) {
  // Stored before the popup is told, because OnClickGauge reads Value.
  Value = value;
  for (int i = 0; i < static_cast<int>(kGaugeSprList.size()); ++i) kGaugeSprList[i]->SwitchOn(i < value);
  FLocalizeString::SetLabel(kTextRLabel, std::to_string(value));
  const LobbyUIManager* lobby = click ? LobbyUIManager::Instance() : nullptr;
  if (auto* options = lobby ? lobby->GetUI<UIOptionPopup>("OptionPopup") : nullptr) options->OnClickGauge(_gaugeType);
}

// With Value 3, segment 4 gives 5, while segment 1, which is lit, gives 1 and leaves only segment
// 0 on.
void UIGaugeBtnUnit::OnClick_GaugeBtnBtn(int segment) {
  SetGaugeSpr(segment < Value ? segment : segment + 1, true);
}
