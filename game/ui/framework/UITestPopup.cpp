/*
 * Shows the text stored under TestString and closes itself after the configured time.
 */
#include "game/ui/framework/UITestPopup.h"

#include "game/data/GameConfig.h"
#include "game/data/Tables.h"

REGISTER_CLASS(UITestPopup)

void UITestPopup::OnEnabled() {
  // Enabling it again starts the time anew; a timer left over would close it early.
  DropCalls("OnClickClose");
  Later("OnClickClose", Tables::Config().TestDuration, &UITestPopup::OnClickClose);
  Base::OnEnabled();
}

void UITestPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  UIValue& values = UIValue::Instance();
  if (values.ContainsKey(UIValue::EParamType::TestString))
    FLocalizeString::SetLabel(kTextLabel, values.GetValueOr<std::string>(UIValue::EParamType::TestString, ""));
}
