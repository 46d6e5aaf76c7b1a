/*
 * Opens the popups and panels found in the class registry at three window widths and taps their
 * buttons where they are drawn. PressEach swaps the handlers for recorders, so a tap shows which
 * button received it without doing that button's work, and then puts the handlers back. Screens
 * with tabs are pressed again for each live tab. The last test steers the pointer to a button with
 * the gamepad stick and presses it for real.
 */
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/BaseCustomInput.h"
#include "game/ui/framework/MessagePopup.h"
#include "tests/support/LobbyVisit.h"

namespace {

// Presses all that a screen shows. What the buttons are for is noted, not done.
void PressEach(const FComponent& screen) {
  std::vector<const PushButton*> pressed;
  std::vector<std::pair<Ref<PushButton>, Handlers>> before;
  // Covers buttons of the whole UI, not just this screen, so a tap that lands on a neighbour is
  // recorded instead of carried out.
  for (PushButton* button : LobbyUIManager::Instance()->object().BelowAll<PushButton>()) {
    if (button->onTap.empty()) continue;  // it listens to the press itself
    before.emplace_back(button, button->onTap);
    // The recorder refers to the local list, so it must not outlive this function; the loop at the
    // end replaces it.
    button->onTap.Set([&pressed, button] { pressed.push_back(button); });
  }
  for (const auto& [button, handlers] : before) {
    if (!button->Live() || !button->object().IsBelow(screen.object())) continue;
    pressed.clear();
    const std::string hindrance = Hand::Tap(button.get());
    EXPECT_EQ(hindrance, "");
    if (hindrance.empty()) {
      // Compares with a list of exactly one, so a second firing or another button's handler fails
      // too.
      EXPECT_EQ(pressed, std::vector<const PushButton*>{button.get()}) << screen.object().name << button->object().name;
    }
  }
  for (const auto& [button, handlers] : before)
    if (button) button->onTap = handlers;
}

class EveryButton : public LobbyVisit {
 protected:
  // A screen as it is found from the lobby, alone; none for what is only a part of others.
  static FComponent* OpenAlone(const std::string& screen) {
    Screens().HideAll();
    if (screen == "ItemFilterPopup") Screens().ShowUI("ItemPanel", false);  // it filters what that lists
    if (screen == "MessagePopup") MessagePopup::YN("Title", "Text", {});    // which chooses its buttons
    // A screen that was opened just above is fetched, not shown a second time.
    FComponent* open = Screens().IsActiveUI(screen) ? Screens().GetUI(screen) : Screens().ShowUI(screen, false);
    EXPECT_TRUE(open) << screen;
    return open && open->Kind() != FComponent::TYPE::Tab ? open : nullptr;
  }
  void Press(const FComponent& screen) {
    Seconds(0.5f);
    // Waits up to 4 more seconds (40 times 0.1) for the UI to unblock, then goes on regardless.
    for (int waits = 0; waits < 40 && Screens().IsBlockingUI(); ++waits) Seconds(0.1f);
    AppMgr::Instance().CustomInput->ShowCursor(true);  // which screens of a fight hide when they close
    PressEach(screen);
  }
};

TEST_F(EveryButton, ThatIsSeenCanBePressedOnScreensOfAnyShape) {
  const std::pair<Param, std::int64_t> chosen[] = {{Param::CharSelUID, run.info().CharList().front()->CUID},
                                                   {Param::WeaponUID, Weapon(1004)->WeaponUID},
                                                   {Param::CardUID, Card(6)->CardUID},
                                                   {Param::GemUID, Gem(222)->GemUID},
                                                   {Param::StageID, 2},
                                                   {Param::StoryStageID, 2}};
  // With a height of 720 these are 4:3, 16:9 and 19.5:9.
  for (const int width : {960, 1280, 1560})
    for (const auto& [name, info] : AllClasses()) {
      const bool isScreen = name.starts_with("UI") && (name.ends_with("Popup") || name.ends_with("Panel"));
      if (!isScreen || !std::ranges::count(info.bases, std::type_index(typeid(FComponent)))) continue;
      Screen::SetResolution(width, 720, false);
      for (const auto& [key, value] : chosen) UIValue::Instance().SetValue(key, value);
      // Screens are opened by class name without "UI": UIStoryCommunicationPopup becomes
      // StoryCommunicationPopup.
      const FComponent* screen = OpenAlone(name.substr(2));
      if (!screen) continue;
      Press(*screen);
      for (FTab* tabs : screen->object().BelowAll<FTab>())
        for (std::size_t tab = 0; tab < tabs->kBtnList.size(); ++tab) {
          if (!tabs->kBtnList[tab]->Own<PushButton>()->Live()) continue;
          tabs->OnClickTab(static_cast<int>(tab));
          Press(*screen);
        }
    }
}

TEST_F(EveryButton, CanBePressedWithAGamepad) {
  const BaseCustomInput& input = *AppMgr::Instance().CustomInput;
  const Vec3 mail = LayerCamera::Main()->ToScreen(Button("MainPanel", "OnClick_MailBox")->object().World().position);
  for (int frames = 0; frames < 200; ++frames) {
    constexpr float kSlowsDown = 200;  // pixels before it
    // The tilt shrinks with the distance, so the pointer settles on the button instead of swinging
    // past it: 300 pixels away gives full tilt, 50 pixels a quarter.
    const Vec3 way = (mail - input.GetTouchPos()) / kSlowsDown;
    Input::InjectAxis("GamePad L XAxis", std::clamp(way.x, -1.0f, 1.0f));
    Input::InjectAxis("GamePad L YAxis", std::clamp(way.y, -1.0f, 1.0f));
    run.engine.Frame(0.02f);
  }
  EXPECT_FALSE(Screens().IsActiveUI("MailBoxPopup"));
  // Press and release get a frame each, so that the input sees both changes.
  for (const bool down : {true, false}) {
    Input::InjectKey(Key::kPad, down);
    run.engine.Frame(0.02f);
  }
  EXPECT_TRUE(Screens().IsActiveUI("MailBoxPopup"));
}

}  // namespace
