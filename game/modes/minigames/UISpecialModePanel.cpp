/*
 * Gives the mini-game panels their shared input, pause and clock. A panel binds its buttons once
 * with ShowKeys, and then each frame calls IsHeld, SidePressed and TakePauseKey in that order.
 * IsHeld and TakePauseKey share _wasHeld, which keeps the key press that closed the pause from
 * opening it again. Side keys and key hints exist only in the Steam build, where the hints follow
 * the device used last.
 */
#include "game/modes/minigames/UISpecialModePanel.h"

#include "engine/input/Input.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/battle/world/World.h"

REGISTER_CLASS(QuickButton)

constexpr const char* kPausePopup = "GamePausePopup";

// The tap is fired as the button goes down, so a shot or a lane change doesn't wait for the finger
// to lift.
void QuickButton::OnPressed(bool down) {
  Base::OnPressed(down);
  if (down) Base::OnTapped();
}

// Null while the app object doesn't exist, and each caller has to check for that.
static BaseCustomInput* Device() {
  return AppMgr::HasInstance() ? AppMgr::Instance().CustomInput.get() : nullptr;
}
static bool HasKeys() {
  return AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam;
}

void UISpecialModePanel::ShowKeys(PushButton* left, PushButton* right, PushButton* pause) {
  BaseCustomInput* input = Device();
  if (!HasKeys() || !input) {
    for (PushButton* button : {left, right, pause})
      if (button) button->HideKeyMapping();
    return;
  }
  using enum eKeyKind;
  // The sides have one kind for the keyboard and one for the pad, both bound to the same button.
  // Pause has a single kind for both.
  const std::pair<eKeyKind, PushButton*> keys[] = {
      {Right, right}, {PadRB, right}, {Left, left}, {PadLB, left}, {Pause, pause}};
  for (const auto& [kind, button] : keys) input->BindButton(kind, button, {}, {}, {}, {}, {}, {}, 0.3f);
  UpdateKeyMappingType(!BaseCustomInput::UsedGamePadLast());
}

void UISpecialModePanel::UpdateKeyMappingType(bool isKeyBoard) {
  BaseCustomInput* input = Device();
  if (!input) return;
  input->ChangeShowKeyMapping(eKeyKind::Pause, isKeyBoard);
  input->ChangeShowKeyMapping(isKeyBoard ? eKeyKind::Left : eKeyKind::PadLB, isKeyBoard);
  input->ChangeShowKeyMapping(isKeyBoard ? eKeyKind::Right : eKeyKind::PadRB, isKeyBoard);
}

void UISpecialModePanel::ShowClock(const Part<TextLabel>& label, TimeSpan time) {
  // The small addition makes up for rounding before the fraction is cut off: 0.29 seconds times
  // 100 comes out just under 29 and would show as 28. As an example, 75.5 seconds give 7550 and
  // read 01:15.50.
  const int hundredths = static_cast<int>(time.TotalSeconds() * 100 + 0.001);
  FLocalizeString::SetLabel(
      label,
      FLocalizeString::Filled("{0:D2}:{1:D2}.{2:D2}", {hundredths / 6000, hundredths / 100 % 60, hundredths % 100}));
}

eScopeDir UISpecialModePanel::SidePressed() {
  const BaseCustomInput* input = Device();
  if (!HasKeys() || !input) return eScopeDir::None;
  // While the cursor is away, the buttons of the mouse mean the sides.
  auto clicked = [input](eKeyKind kind) {
    // With a free cursor a click belongs to the screen buttons, so it is looked at only while the
    // cursor is locked.
    const sKeyMapping* key = Input::CursorLocked() ? input->GetKeyMapping(kind) : nullptr;
    return key && Input::WentDown(key->GetPCKey());
  };
  struct Way {
    bool pressed;
    eScopeDir side;
    bool keyboard;
  };
  const Way ways[] = {{input->GetButtonDown(eKeyKind::Left), eScopeDir::Left, true},
                      {input->GetButtonDown(eKeyKind::PadLB), eScopeDir::Left, false},
                      {input->GetButtonDown(eKeyKind::Right), eScopeDir::Right, true},
                      {input->GetButtonDown(eKeyKind::PadRB), eScopeDir::Right, false},
                      {clicked(eKeyKind::Select), eScopeDir::Left, true},
                      {clicked(eKeyKind::MouseRight), eScopeDir::Right, true}};
  // At most one side is reported per frame, the first pressed in the order of the table. Left and
  // right pressed together on the keyboard thus give left.
  for (const Way& way : ways) {
    if (!way.pressed) continue;
    UpdateKeyMappingType(way.keyboard);
    return way.side;
  }
  return eScopeDir::None;
}

bool UISpecialModePanel::IsHeld() {
  const World* world = World::Current();
  if (!world || !world->IsPause) return false;
  _wasHeld = true;
  return true;
}

bool UISpecialModePanel::TakePauseKey() {
  // Cleared before any of the returns, so the mark holds for just the first frame after a pause.
  const bool justResumed = std::exchange(_wasHeld, false);  // by this very key, perhaps
  const BaseCustomInput* input = Device();
  World* world = World::Current();
  if (justResumed || !input || !world || world->IsEndGame || !input->GetButtonDown(eKeyKind::Pause)) return true;
  // False means that the pause popup can't be had, and the panels then skip the rest of their
  // frame. In all other cases the answer is true, whether or not the key was pressed.
  if (!_manager || !_manager->GetUI(kPausePopup)) return false;
  if (_manager->IsActiveUI(kPausePopup)) {
    _manager->HideUI(kPausePopup);
    world->Pause(false);
  } else {
    // Goes through the virtual method, so a panel can refuse, as the race does before its start.
    OnBtnPause();
  }
  return true;
}

// Does nothing when the world is already paused or the game is over, so buttons may call it at any
// moment.
void UISpecialModePanel::OpenPause() {
  const World* world = World::Current();
  if (!world || world->IsPause || world->IsEndGame || !_manager || !_manager->GetUI(kPausePopup)) return;
  if (!_manager->IsActiveUI(kPausePopup)) _manager->ShowUI(kPausePopup, true);
}
