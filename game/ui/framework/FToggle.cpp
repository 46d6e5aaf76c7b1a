/*
 * Shows one object of several, the one whose index is the current state. A tap goes through
 * OnClickToggle to SetToggle, which asks the owner's callback and switches the objects only if it
 * agrees.
 */
#include "game/ui/framework/FToggle.h"

#include "engine/base/Text.h"
#include "engine/ui/TemplateMaker.h"

REGISTER_CLASS(FToggle)

void FToggle::SetToggle(int select, SelectEvent type) {
  // Stored before the callback is asked, so that it can read the new state from kSelect; put back
  // if it refuses.
  const int before = std::exchange(kSelect, select);
  if (EventCallBack && !EventCallBack(select, type)) {
    kSelect = before;
    return;
  }
  for (std::size_t i = 0; i < kBtnList.size(); ++i) kBtnList[i]->SwitchOn(static_cast<int>(i) == select);
}

// The tapped object is the one of the present state, so the other state is wanted: 0 leads to 1,
// anything else to 0.
void FToggle::OnClickToggle(int select) {
  SetToggle(select == 0 ? 1 : 0, SelectEvent::Click);
}

void FToggle::SetTextLabel(const std::string& text) {
  for (const Part<SceneObject>& state : kBtnList)
    for (TextLabel* label : state->BelowAll<TextLabel>(true)) label->SetText(text);
}

// The states lie on top of each other in the same place, so just the first is switched on until
// SetToggle chooses.
Vec2 FToggle::MakeParts(TemplateMaker& maker) {
  constexpr Vec2 kSize{150, 46};
  auto planned = maker.plan().texts.find(maker.field());
  const std::vector<std::string> states = Split(planned != maker.plan().texts.end() ? planned->second : "Off|On", '|');
  for (std::size_t i = 0; i < states.size(); ++i) {
    PushButton& button =
        maker.Button(object(), "State" + std::to_string(i), {0, 0, kSize.x, kSize.y}, states[i], i > 0);
    button.onTap.Add(*this, "OnClickToggle", static_cast<int>(i));
    button.object().SwitchOn(i == 0);
    kBtnList.emplace_back(&button.object());
  }
  return kSize;
}
