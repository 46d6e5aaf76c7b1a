/*
 * Plays on a BattleStage with injected touches, keys, mouse and gamepad, and checks what the
 * player is told. The fixture's service decides which input device is attached; then the player
 * takes control of the panel, which yields the InputController. An injected input needs game time
 * to arrive as an event or a direction, so the tests inject, let a moment go by and then ask the
 * player. Events pile up in `told` until it is cleared.
 */
#include "engine/input/Input.h"
#include "engine/ui/Font.h"
#include "game/app/Config.h"
#include "game/app/CustomMobileInput.h"
#include "game/app/CustomPCInput.h"
#include "game/battle/EventTypes.h"
#include "tests/support/BattleStage.h"

namespace {

using Phase = Finger::Phase;

class InputControllerTest : public BattleStage {
 protected:
  explicit InputControllerTest(Config::eServiceType service = Config::eServiceType::Global) {
    AppMgr::Instance().configData->m_ServiceType = service;
    AppMgr& app = AppMgr::Instance();
    app.CustomInput = service == Config::eServiceType::Steam
                          ? static_cast<BaseCustomInput*>(NewObject("Input")->Attach<CustomPCInput>())
                          : NewObject("Input")->Attach<CustomMobileInput>();
    app.CustomInput->Init(false);
    input = player->TakeControl(panel);
    engine.Frame(0.02f);
  }
  // Asks for one event but forgets them all, so a second call answers for what came since the
  // first, and other events told in between are lost to it.
  bool Hears(eEventType type) {
    const bool heard = player->Heard(type);
    player->told.clear();
    return heard;
  }

  InputController* input;
};
struct KeyControlTest : InputControllerTest {
  KeyControlTest() : InputControllerTest(Config::eServiceType::Steam) {}
  // Holds the key for `seconds`, then waits 0.1 s more with it up, so that events sent on release
  // have arrived when the caller looks.
  void Key(int code, float seconds) {
    Input::InjectKey(code, true);
    Seconds(seconds);
    Input::InjectKey(code, false);
    Seconds(0.1f);
  }
};

TEST_F(InputControllerTest, AFingerSteersFromTheLowerLeftCorner) {
  const Vec2 start{static_cast<float>(Screen::Width()) * 0.12f, static_cast<float>(Screen::Height()) * 0.2f};
  Input::InjectTouch(1, Phase::Began, start);
  Seconds(0.04f);
  Input::InjectTouch(1, Phase::Moved, start + Vec2{200, 0});
  Seconds(0.04f);
  EXPECT_TRUE(Hears(eEventType::EVENT_PLAYER_INPUT_DIR));
  EXPECT_GT(player->direction.x, 60);
  EXPECT_TRUE(input->HasDirection());
  // Seen from the start, the finger has turned by 1 in 202, about 0.3 degrees; so small a change
  // sends no new direction.
  Input::InjectTouch(1, Phase::Moved, start + Vec2{202, 1});  // hardly turned
  Seconds(0.04f);
  EXPECT_FALSE(Hears(eEventType::EVENT_PLAYER_INPUT_DIR));
  Input::InjectTouch(1, Phase::Ended, start + Vec2{202, 1});
  Seconds(0.04f);
  EXPECT_TRUE(Hears(eEventType::EVENT_PLAYER_INPUT_DIR));
  EXPECT_EQ(player->direction, Vec3());
  EXPECT_FALSE(input->HasDirection());
}

TEST_F(KeyControlTest, KeysTheMouseAndGamepadsWorkTheButtons) {
  struct Case {
    int key;
    float seconds;
    eEventType event;
  };
  // How long a key is held decides the event: Space for 0.1 s defends, for 0.5 s jumps. The mouse
  // held for 0.5 s stands here twice because one long press sends both the special attack and the
  // end of the charge.
  for (const Case& one : {Case{Key::kMouse, 0.1f, eEventType::EVENT_PLAYER_INPUT_ATK},
                          {Key::kMouse, 0.5f, eEventType::EVENT_PLAYER_INPUT_SPECIAL_ATK},
                          {Key::kMouse, 0.5f, eEventType::EVENT_PLAYER_INPUT_CHARGE_ATK_END},
                          {Key::kPad + 2, 0.1f, eEventType::EVENT_PLAYER_INPUT_ATK},
                          {Key::kSpace, 0.1f, eEventType::EVENT_PLAYER_INPUT_DEFENCE},
                          {Key::kSpace, 0.5f, eEventType::EVENT_PLAYER_INPUT_JUMP},
                          {'f', 0.1f, eEventType::EVENT_PLAYER_INPUT_ULTIMATE_SKILL}}) {
    player->told.clear();
    Key(one.key, one.seconds);
    EXPECT_TRUE(player->Heard(one.event)) << one.key << " " << NameOf(one.event);
  }
  Input::InjectKey('d', true);
  Seconds(0.04f);
  EXPECT_EQ(player->direction, (Vec3{240, 0, 0}));
  Input::InjectKey('d', false);
  Seconds(0.04f);
  Input::InjectAxis("GamePad L YAxis", 1);
  Seconds(0.04f);
  EXPECT_EQ(player->direction, (Vec3{0, 240, 0}));
}

TEST_F(KeyControlTest, AFreePointerOnAButtonTakesOnlyWhatClicks) {
  SceneObject* button = NewObject("Button", root);
  button->layer = LayerCamera::kInterface;
  // Large enough that the pointer lies on it without being moved, so what follows depends on the
  // kind of key alone.
  button->Attach<TapArea>()->size = {2000, 2000};
  const auto sends = [&](int key, eEventType event) {
    player->told.clear();
    Key(key, 0.1f);
    return player->Heard(event);
  };
  EXPECT_TRUE(sends('f', eEventType::EVENT_PLAYER_INPUT_ULTIMATE_SKILL));
  EXPECT_TRUE(sends(Key::kPad + 2, eEventType::EVENT_PLAYER_INPUT_ATK));
  EXPECT_FALSE(sends(Key::kMouse, eEventType::EVENT_PLAYER_INPUT_ATK));
  EXPECT_FALSE(sends(Key::kPad, eEventType::EVENT_PLAYER_INPUT_DEFENCE));
  button->SwitchOn(false);
  EXPECT_TRUE(sends(Key::kMouse, eEventType::EVENT_PLAYER_INPUT_ATK));
}

TEST_F(KeyControlTest, LocksAndPausesHoldButtonsBack) {
  input->LockBtnFlag(InputController::LOCK_ALL);
  Key(Key::kMouse, 0.1f);
  EXPECT_FALSE(player->Heard(eEventType::EVENT_PLAYER_INPUT_ATK));
  EXPECT_TRUE(player->Heard(eEventType::EVENT_PLAYER_INPUT_ATK_TOUCH_END));
  input->LockBtnFlag(InputController::ELockBtnFlag::NONE);

  input->LockPause = true;
  // Pause returns true although LockPause kept it from pausing, so isPause, not the result, tells
  // whether the pause took hold.
  EXPECT_TRUE(input->Pause(true));
  EXPECT_FALSE(input->isPause);
  input->LockPause = false;
  input->Pause(true);
  Key(Key::kMouse, 0.1f);
  // Nothing has cleared `told` in this test, so this covers the presses under the lock and under
  // the pause.
  EXPECT_FALSE(player->Heard(eEventType::EVENT_PLAYER_INPUT_ATK));
  EXPECT_EQ(input->GetDirection(), Vec3());
}

TEST_F(KeyControlTest, AnotherHeroineTakesTheButtonsOver) {
  AppMgr::Instance().CustomInput->SetLastDevice(true);
  auto* other = NewObject("Other")->Attach<ToldPlayer>();
  other->TakeControl(panel);
  EXPECT_EQ(panel->btnDash->SprKey->sprite, "ico_Xbox_A");
  Key(Key::kMouse, 0.1f);
  EXPECT_TRUE(other->Heard(eEventType::EVENT_PLAYER_INPUT_ATK));
  EXPECT_FALSE(player->Heard(eEventType::EVENT_PLAYER_INPUT_ATK));
}

TEST_F(KeyControlTest, TheHelpNamesTheKeysThatMoveHer) {
  const auto named = [this] {
    const SceneObject& help = manager->ShowUI("GamePlayHelpPopup", false)->object();
    const std::string text = help.FindBelow("Keys")->Below<TextLabel>()->text;
    manager->HideUI("GamePlayHelpPopup", false);
    return text;
  };
  // The keys are named in the order up, left, down, right, and the arrows below follow it too.
  EXPECT_EQ(named(), "WASD");
  BaseCustomInput& device = *AppMgr::Instance().CustomInput;
  device.ChangePCKey(eKeyKind::Up, Key::kUp);
  device.ChangePCKey(eKeyKind::Left, Key::kLeft);
  device.ChangePCKey(eKeyKind::Down, Key::kDown);
  device.ChangePCKey(eKeyKind::Right, Key::kRight);
  EXPECT_EQ(named(), "↑←↓→");
  EXPECT_TRUE(Font::Default().Has(U'↑') && Font::Default().Has(U'←'));

  const SceneObject* keys = manager->ShowUI("GamePlayHelpPopup", false)->object().FindBelow("Keys");
  EXPECT_TRUE(keys->Live());
  // The popup stays open here: the key names must vanish without its being shown anew.
  device.SetLastDevice(true);
  Seconds(0.1f);
  EXPECT_FALSE(keys->Live()) << "a gamepad was touched meanwhile";
}

}  // namespace
