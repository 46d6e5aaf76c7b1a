#include "engine/input/Input.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/World.h"
#include "game/ui/framework/Screen.h"

// Tells how one fights.
class UIGamePlayHelpPopup : public FComponent {
  CLASS(UIGamePlayHelpPopup, FComponent)
 public:
  Part<SceneObject> PC, Mobile;         // pages
  std::vector<Part<PushButton>> kKeys;  // of each button, as in kKinds
  Part<SceneObject> kMoveKeys;          // those of a keyboard

  void Plan(ScreenPlan& plan) const override { plan.Either({"PC", "Mobile"}); }
  void InitComponent() override {
    PC->SwitchOn(false);
    Mobile->SwitchOn(true);
    ShowKeys();
  }
  void OnAfterFrame() override {
    if (Input::WentDown(Key::kEscape)) OnClick_BGBtn();
  }
  // The battle goes on, unless a pause popup lies below.
  void OnClick_BGBtn() {
    if (bClose()) return;
    if (World* world = World::Current()) world->OnCloseHelpPopup();
    Base::OnClickClose();
  }
  void OnClickClose() override { OnClick_BGBtn(); }

 private:
  static constexpr eKeyKind kKinds[] = {eKeyKind::Attack,         eKeyKind::Dash,   eKeyKind::WeaponSkill,
                                        eKeyKind::SupporterSkill, eKeyKind::USkill, eKeyKind::ChangeWeapon,
                                        eKeyKind::Pause};
  void ShowKeys();
};
DESCRIBE(UIGamePlayHelpPopup, PC, Mobile, kKeys, kMoveKeys)
OPERATIONS(UIGamePlayHelpPopup, OnClick_BGBtn)
REGISTER_CLASS(UIGamePlayHelpPopup)

// Those of the device that was used last; fingers need none.
void UIGamePlayHelpPopup::ShowKeys() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  const bool keys = input && input->InputType == eInputType::KMGP;
  const bool gamepad = Preferences::GetInt("KeyMappingType") != 0;
  kMoveKeys->SwitchOn(keys && !gamepad);
  for (std::size_t i = 0; i < std::min(kKeys.size(), std::size(kKinds)); ++i) {
    const sKeyMapping* key = keys ? input->GetKeyMapping(kKinds[i]) : nullptr;
    kKeys[i]->ShowKeyMapping(!key ? Key::kNone : gamepad ? key->GetGamePadKey() : key->GetPCKey());
  }
}
