#include "game/ui/framework/FToggle.h"

#include "engine/ui/TextLabel.h"

REGISTER_CLASS(FToggle)

void FToggle::SetToggle(int select, SelectEvent type) {
  const int before = std::exchange(kSelect, select);
  if (EventCallBack && !EventCallBack(select, type)) {
    kSelect = before;
    return;
  }
  for (std::size_t i = 0; i < kBtnList.size(); ++i) kBtnList[i]->SwitchOn(static_cast<int>(i) == select);
}

void FToggle::OnClickToggle(int select) {
  SetToggle(select == 0 ? 1 : 0, SelectEvent::Click);
}

void FToggle::SetTextLabel(const std::string& text) {
  for (const Part<SceneObject>& state : kBtnList)
    for (TextLabel* label : state->BelowAll<TextLabel>(true)) label->SetText(text);
}
