#include "engine/ui/PushButton.h"

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Clock.h"

REGISTER_CLASS(PushButton)

Widget* PushButton::Target() const {
  return target ? target.get() : Own<Widget>();
}

void PushButton::OnPressed(bool down) {
  SetState(down ? State::Pressed : State::Normal, false);
}

void PushButton::OnTapped() {
  if (!Live()) return;
  if (psOnClick) {
    psOnClick->SwitchOn(false);
    psOnClick->SwitchOn(true);
  }
  onTap.Call();
}

void PushButton::OnHovered(bool over) {
  if (state_ != State::Pressed) SetState(over ? State::Hover : State::Normal, false);
}

void PushButton::OnDraggedOut(SceneObject*) {
  SetState(State::Normal, false);
}

// One that is off from the start, or goes off while nobody sees it, gets no other hook.
void PushButton::OnCreated() {
  created_ = true;
  if (!switchedOn()) SetState(State::Disabled, true);
}

void PushButton::SwitchOn(bool on) {
  Component::SwitchOn(on);
  if (!on && created_) SetState(State::Disabled, true);
}

void PushButton::OnEnabled() {
  SetState(State::Normal, true);
}

void PushButton::OnDisabled() {
  SetState(object().Live() ? State::Disabled : State::Normal, true);
}

void PushButton::SetState(State state, bool atOnce) {
  Widget* widget = Target();
  state_ = state;
  if (!widget) return;
  if (auto* sprite = dynamic_cast<AtlasSprite*>(widget); sprite && !normalSprite.empty()) {
    const std::string& name = state == State::Hover      ? hoverSprite
                              : state == State::Pressed  ? pressedSprite
                              : state == State::Disabled ? disabledSprite
                                                         : normalSprite;
    sprite->sprite = name.empty() ? normalSprite : name;
  }
  const Colour tint = state == State::Hover      ? hoverColour
                      : state == State::Pressed  ? pressedColour
                      : state == State::Disabled ? disabledColour
                                                 : Colour();
  if (tint == to_ && (changed_ >= 1 || !atOnce)) return;
  if (!std::exchange(tinted_, true)) own_ = widget->colour;
  from_ = tint_;
  to_ = tint;
  changed_ = 0;
  Tint(atOnce || tintTime <= 0 ? 1 : 0);
}

void PushButton::Tint(float share) {
  Widget* widget = Target();
  changed_ = share;
  if (!widget) return;
  tint_ = Lerp(from_, to_, share);
  widget->colour = own_ * tint_;
  if (share >= 1 && to_ == Colour()) tinted_ = false;
}

void PushButton::OnFrame() {
  if (changed_ < 1) Tint(std::min(1.0f, changed_ + Clock::RealFrameTime() / tintTime));
}

void PushButton::SetButtonSpriteName(const std::string& name) {
  normalSprite = hoverSprite = pressedSprite = disabledSprite = name;
  if (auto* sprite = dynamic_cast<AtlasSprite*>(Target())) sprite->sprite = name;
}

// Which key works the button.

void PushButton::HideKeyMapping() {
  if (SprKeyLabel) SprKeyLabel->object().SwitchOn(false);
  if (LbKey) LbKey->object().SwitchOn(false);
  if (SprKey) SprKey->object().SwitchOn(false);
}

void PushButton::ShowKeyMapping(int key) {
  if (!SprKeyLabel || !LbKey || !SprKey) return;
  HideKeyMapping();
  if (key == Key::kNone) return;

  auto showIcon = [&](const char* name, int width, int height) {
    SprKey->sprite = name;
    SprKey->SetSize(width, height);
    SprKey->object().SwitchOn(true);
  };
  switch (key) {
    case Key::kMouse:
      return showIcon("ico_mouse_left", 20, 28);
    case Key::kMouse + 1:
      return showIcon("ico_mouse_right", 20, 28);
    case Key::kMouse + 2:
      return showIcon("ico_mouse_center", 20, 28);
    case Key::kPadA:
      return showIcon("ico_Xbox_A", 30, 29);
    case Key::kPadB:
      return showIcon("ico_Xbox_B", 30, 29);
    case Key::kPadX:
      return showIcon("ico_Xbox_X", 30, 29);
    case Key::kPadY:
      return showIcon("ico_Xbox_Y", 30, 29);
  }

  constexpr int kFrame = 26, kLetter = 9;
  const std::string name = key == Key::kEscape    ? "ESC"
                           : key == Key::kPadLB   ? "LB"
                           : key == Key::kPadRB   ? "RB"
                           : key == Key::kPadView ? "View"
                           : key == Key::kPadMenu ? "Menu"
                                                  : Input::KeyName(key);
  const int length = static_cast<int>(UnitCount(name));
  LbKey->SetText(name);
  LbKey->object().SwitchOn(true);
  SprKeyLabel->width = length < 2 ? kFrame : kFrame + length * kLetter;
  SprKeyLabel->object().SwitchOn(true);
}
