#include "engine/input/Input.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Stages.h"
#include "game/ui/framework/Screen.h"

// Tells how one fights, or plays the mini-game that runs.
class UIGamePlayHelpPopup : public FComponent {
  CLASS(UIGamePlayHelpPopup, FComponent)
 public:
  Part<SceneObject> PC, Mobile;                            // pages
  Part<SceneObject> kFight, kRace, kThrowing;              // what a page tells about
  Part<SceneObject> kMoveKeys;                             // those of a keyboard
  Part<SceneObject> kLook;                                 // what the mouse does by moving
  std::vector<Part<PushButton>> kKeys;                     // of each button, as in kOfFight
  std::vector<Part<PushButton>> kRaceKeys, kThrowingKeys;  // as in kOfMiniGame

  void Plan(ScreenPlan& plan) const override { plan.Either({"PC", "Mobile"}); }
  void InitComponent() override {
    PC->SwitchOn(false);
    Mobile->SwitchOn(true);
    const World* world = World::Current();
    const bool plays = world && world->StageType == eSTAGETYPE::STAGE_SPECIAL && world->StageData;
    const int game = plays ? world->StageData->Chapter : 0;
    kFight.Show(game == 0);
    kRace.Show(game == 1);
    kThrowing.Show(game == 2);
    ShowKeys();
  }
  void OnAfterFrame() override {
    if (_gamepad != BaseCustomInput::UsedGamePadLast()) ShowKeys();
    if (BaseCustomInput::WentBack()) OnClick_BGBtn();
  }
  // The battle goes on, unless a pause popup lies below.
  void OnClick_BGBtn() {
    if (bClose()) return;
    if (World* world = World::Current()) world->OnCloseHelpPopup();
    Base::OnClickClose();
  }
  void OnClickClose() override { OnClick_BGBtn(); }

 private:
  struct Kind {
    eKeyKind computer, gamepad;
    Kind(eKeyKind both) : computer(both), gamepad(both) {}
    Kind(eKeyKind keyboard, eKeyKind pad) : computer(keyboard), gamepad(pad) {}
  };
  using enum eKeyKind;
  static inline const std::vector<Kind> kOfFight{Attack, Dash,         WeaponSkill, SupporterSkill,
                                                 USkill, ChangeWeapon, Pause};
  static inline const std::vector<Kind> kOfMiniGame{
      {Left, PadLB}, {Right, PadRB}, {Select, None}, {MouseRight, None}, Pause};
  void ShowKeys() {
    _gamepad = BaseCustomInput::UsedGamePadLast();
    ShowKeys(kKeys, kOfFight);
    for (const auto* keys : {&kRaceKeys, &kThrowingKeys}) ShowKeys(*keys, kOfMiniGame);
  }
  void ShowKeys(const std::vector<Part<PushButton>>& buttons, const std::vector<Kind>& kinds);

  bool _gamepad = false;  // whose keys are shown
};
DESCRIBE(UIGamePlayHelpPopup, PC, Mobile, kFight, kRace, kThrowing, kMoveKeys, kLook, kKeys, kRaceKeys, kThrowingKeys)
OPERATIONS(UIGamePlayHelpPopup, OnClick_BGBtn)
REGISTER_CLASS(UIGamePlayHelpPopup)

// "WASD", or what the player has put in their place.
static std::string MoveKeys(const BaseCustomInput& input) {
  std::string names;
  for (const eKeyKind kind : {eKeyKind::Up, eKeyKind::Left, eKeyKind::Down, eKeyKind::Right}) {
    const sKeyMapping* mapping = input.GetKeyMapping(kind);
    const std::string name = Input::KeyName(mapping ? mapping->GetPCKey() : Key::kNone);
    names += !names.empty() && name.size() > 3 ? " " + name : name;
  }
  return names;
}

// Those of the device that was used last; fingers need none.
void UIGamePlayHelpPopup::ShowKeys(const std::vector<Part<PushButton>>& buttons, const std::vector<Kind>& kinds) {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  const bool keys = input && input->InputType == eInputType::KMGP;
  for (const auto& part : {kMoveKeys, kLook}) part->SwitchOn(keys && !_gamepad);
  if (TextLabel* names = keys ? kMoveKeys->Below<TextLabel>(true) : nullptr) names->SetText(MoveKeys(*input));
  for (std::size_t i = 0; i < std::min(buttons.size(), kinds.size()); ++i) {
    const sKeyMapping* key = keys ? input->GetKeyMapping(_gamepad ? kinds[i].gamepad : kinds[i].computer) : nullptr;
    buttons[i]->ShowKeyMapping(!key ? Key::kNone : _gamepad ? key->GetGamePadKey() : key->GetPCKey());
    // What has no button on a gamepad is told only to players with keys.
    if (kinds[i].gamepad == None) buttons[i].Show(keys && !_gamepad);
  }
}
