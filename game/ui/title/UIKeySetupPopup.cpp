/*
 * Lists the player's actions with their keys and lets each be given another. A slot opens the
 * confirm popup and hands it the list's Refresh as a callback. The popup looks for a press in each
 * frame while it is in Input mode, then either changes the key at once or, when another action has
 * it, asks whether to swap. The callback runs only after a change; it saves the keys and redraws
 * the list. The mapping is reached through AppMgr and may be missing, so each user of PlayerInput
 * checks the pointer first.
 */
#include "engine/input/Input.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"

// The keys of the player's actions, and a popup that waits for another one.

static BaseCustomInput* PlayerInput() {
  return AppMgr::Instance().CustomInput.get();
}

// "Attack Q", the key in yellow; empty without one.
static std::string KindWithKey(const sKeyMapping* mapping) {
  if (!mapping || mapping->GetPCKey() == 0) return {};
  return FLocalizeString::Filled("{0} [FFE44C]{1}[-]", {Text(BaseCustomInput::GetTextID(mapping->GetKeyKind())),
                                                        Input::KeyName(mapping->GetPCKey())});
}

// Takes the next key or mouse button for an action. When another action has it, they may swap.
class UIKeyConfirmPopup : public FComponent {
  CLASS(UIKeyConfirmPopup, FComponent)
 public:
  NESTED_ENUM(eKeyMappinMode, std::int32_t, None, Input, Conflict)

  Part<TextLabel> kTitleLabel, kTextLabel, kKeyUnitTextLabel;
  Part<SceneObject> kKeyUnitObject, kConfirmObject;  // while it waits, and when another action has the key
  Part<TextLabel> kBeforeKeyLabel, kAfterKeyLabel;   // the other action, and this one
  std::function<void()> CompleteCallBack;

  void SetData(eKeyKind kind, std::function<void()> completed);
  void OnClick_YesBtn();
  // Closes without Complete, so no key has changed and the callback does not run.
  void OnClick_NoBtn() { OnClickClose(); }
  void OnClick_BGBtn() {}

  void OnFrame() override;
  void InitComponent() override;
  bool IsBackButton() const override { return _mode != eKeyMappinMode::Input; }  // the key is refused, not the popup

 private:
  void Take(int key);
  void Complete();

  // Input only while a key is awaited. Take goes back to None before it changes a key or asks
  // about a conflict, which stops OnFrame from taking further presses.
  eKeyMappinMode _mode = eKeyMappinMode::None;
  eKeyKind _kind = eKeyKind::None, _conflicting = eKeyKind::None;
  int _key = 0;  // that was pressed
};
DESCRIBE(UIKeyConfirmPopup, kTitleLabel, kTextLabel, kKeyUnitTextLabel, kKeyUnitObject, kConfirmObject, kBeforeKeyLabel,
         kAfterKeyLabel)
OPERATIONS(UIKeyConfirmPopup, OnClick_YesBtn, OnClick_NoBtn, OnClick_BGBtn)
REGISTER_CLASS(UIKeyConfirmPopup)

void UIKeyConfirmPopup::InitComponent() {
  constexpr int kTitle = 1542, kPressKey = 1543;
  FLocalizeString::SetLabel(kTitleLabel, kTitle);
  FLocalizeString::SetLabel(kTextLabel, kPressKey);
}

void UIKeyConfirmPopup::SetData(eKeyKind kind, std::function<void()> completed) {
  _kind = kind;
  CompleteCallBack = std::move(completed);
  kKeyUnitObject->SwitchOn(true);
  kConfirmObject->SwitchOn(false);
  const BaseCustomInput* input = PlayerInput();
  // An action without a key, or a missing input, leaves this label empty.
  FLocalizeString::SetLabel(kKeyUnitTextLabel, KindWithKey(input ? input->GetKeyMapping(kind) : nullptr));
  _mode = eKeyMappinMode::Input;
}

void UIKeyConfirmPopup::OnFrame() {
  if (_mode != eKeyMappinMode::Input || IsPlayAnimtion()) return;  // the tap that opened it is no key
  // Zero means that nothing was pressed in this frame.
  if (const int key = Input::NextPress()) Take(key);
}

void UIKeyConfirmPopup::Take(int key) {
  constexpr int kRefused = 3200, kTaken = 583;
  BaseCustomInput* input = PlayerInput();
  if (!input) return;
  // Returns before _mode changes, so the popup goes on waiting for another key.
  if (key == Key::kPageUp || key == Key::kPageDown || key == Key::kEscape) return Toast(kRefused);
  _key = key;
  _mode = eKeyMappinMode::None;
  // A key that no other action holds is given without a question.
  if (!input->IsConflictPCKeyCode(_kind, key)) {
    input->ChangePCKey(_kind, key);
    return Complete();
  }
  // Looked up by the pressed key, not by an action, to find out which action holds it.
  const sKeyMapping* other = std::as_const(*input).GetKeyMapping(key);
  _conflicting = other->GetKeyKind();
  FLocalizeString::SetLabel(kTextLabel, kTaken);
  kKeyUnitObject->SwitchOn(false);
  kConfirmObject->SwitchOn(true);
  FLocalizeString::SetLabel(kBeforeKeyLabel, KindWithKey(other));
  FLocalizeString::SetLabel(kAfterKeyLabel, KindWithKey(input->GetKeyMapping(_kind)));
}

void UIKeyConfirmPopup::OnClick_YesBtn() {
  BaseCustomInput* input = PlayerInput();
  // A second click while the popup closes would spoil the swap: this action already has the new
  // key by then, so the other one would be given that key too.
  if (!input || bClose()) return;
  // If this action has Q and the player pressed E, the other action gets Q first and then this one
  // gets E. In the opposite order the old key would be lost, as it is read from this action's
  // mapping. An action without a key hands over 0, and the other one is left without a key.
  input->ChangePCKey(_conflicting, input->GetKeyMapping(_kind)->GetPCKey());
  input->ChangePCKey(_kind, _key);
  Complete();
}

void UIKeyConfirmPopup::Complete() {
  // Taken out of the member before closing, so one SetData leads to one call at most.
  const auto completed = std::exchange(CompleteCallBack, {});
  OnClickClose();
  if (completed) completed();
}

class UIKeySetupListSlot : public FSlot {
  CLASS(UIKeySetupListSlot, FSlot)
 public:
  Part<TextLabel> kOperationLabel, kKeyLabel;

  void SetData(eKeyKind kind) { _kind = kind; }
  void UpdateSlot();
  void OnClick_Slot() {}
  void OnClick_KeyBtn();

 private:
  eKeyKind _kind = eKeyKind::None;
};
DESCRIBE(UIKeySetupListSlot, kOperationLabel, kKeyLabel)
OPERATIONS(UIKeySetupListSlot, OnClick_Slot, OnClick_KeyBtn)
REGISTER_CLASS(UIKeySetupListSlot)

class UIKeySetupPopup : public FComponent {
  CLASS(UIKeySetupPopup, FComponent)
 public:
  Part<FList> KeySetupListInstance;

  void Refresh();  // keeps the keys
  void OnClick_InitSetBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override { KeySetupListInstance->UpdateList(true); }

 private:
  // Rows run from 0 to ChangeWeapon - 1 and the slot's kind is the index plus 1, so kind 0 has no
  // row and ChangeWeapon is the last. A kind numbered after it would not be listed.
  int _GetKeySetupElementCount() { return +eKeyKind::ChangeWeapon; }
  void _UpdateKeySetupListSlot(int index, UIKeySetupListSlot& slot) {
    slot.SetData(static_cast<eKeyKind>(index + 1));
    slot.UpdateSlot();
  }
};
DESCRIBE(UIKeySetupPopup, KeySetupListInstance)
OPERATIONS(UIKeySetupPopup, OnClick_InitSetBtn, OnClick_BackBtn)
REGISTER_CLASS(UIKeySetupPopup)

void UIKeySetupPopup::OnCreated() {
  Base::OnCreated();
  KeySetupListInstance->Shows(this, &UIKeySetupPopup::_GetKeySetupElementCount,
                              &UIKeySetupPopup::_UpdateKeySetupListSlot);
}

void UIKeySetupPopup::Refresh() {
  if (const BaseCustomInput* input = PlayerInput()) input->SavePCKeySettings();
  KeySetupListInstance->RefreshNotMove();
}

void UIKeySetupPopup::OnClick_InitSetBtn() {
  if (BaseCustomInput* input = PlayerInput()) input->InitPCKeyMapping();
  // Also saves, so a reset needs no confirmation and is not undone by closing the popup.
  Refresh();
}

void UIKeySetupListSlot::UpdateSlot() {
  const BaseCustomInput* input = PlayerInput();
  const sKeyMapping* mapping = input ? input->GetKeyMapping(_kind) : nullptr;
  const int key = mapping ? mapping->GetPCKey() : 0;
  FLocalizeString::SetLabel(kOperationLabel, BaseCustomInput::GetTextID(_kind));
  FLocalizeString::SetLabel(kKeyLabel, Input::KeyName(key));
}

void UIKeySetupListSlot::OnClick_KeyBtn() {
  FManager* screens = FManager::Current();
  auto* popup = screens ? dynamic_cast<UIKeyConfirmPopup*>(screens->ShowUI("KeyConfirmPopup", true)) : nullptr;
  // The callback belongs to the list and not to this slot, because a swap changes two rows.
  auto* list = ParentGO ? ParentGO->Own<UIKeySetupPopup>() : nullptr;
  if (popup && list) popup->SetData(_kind, Bound(list, &UIKeySetupPopup::Refresh));
}
