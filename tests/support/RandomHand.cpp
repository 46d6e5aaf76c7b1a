/*
 * Plays the game by chance: look at what is open, draw from the seeded generator, inject input,
 * then let frames run so that the game can react. Act does one such step, while LookForWayOut and
 * GoHome search with a purpose, and GoSomewhere opens a lobby panel directly. Scene and Loads tell
 * them whether anything has changed or input is pointless for now. All chance comes from one
 * generator, so a draw that is added, dropped or moved changes everything a seed does afterwards.
 */
#include "tests/support/RandomHand.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Hand.h"
#include "engine/ui/Interface.h"
#include "engine/ui/PushButton.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/TitleUIManager.h"
#include "tests/support/GameRun.h"

// The same for all cells of a list.
static std::string KindOf(const PushButton& button) {
  std::string kind = button.object().Path();
  // "Slot12/Btn" and "Slot3/Btn" both become "Slot/Btn", so tapping one cell makes the others less
  // new too.
  std::erase_if(kind, [](char letter) { return letter >= '0' && letter <= '9'; });
  return kind;
}

// The pointers hold only until frames run, since a frame may destroy the buttons. Whoever waits
// between taps has to gather them again.
static std::vector<PushButton*> LiveButtons() {
  std::vector<PushButton*> all;
  Scenes::VisitRoots([&](SceneObject& root) {
    for (PushButton* button : root.BelowAll<PushButton>())
      if (button->Live()) all.push_back(button);
    return true;
  });
  return all;
}

static std::string At(Vec2 place) {
  return " at " + std::to_string(static_cast<int>(place.x)) + " " + std::to_string(static_cast<int>(place.y));
}

void RandomHand::Wait(float seconds) {
  const float frame = Engine::Current().settings().window ? 0.1f : 1 / 30.0f;  // drawing takes its time
  // Rounded up to whole frames: 0.05 takes two without a window and one with it. Ends early when
  // the run does.
  for (; seconds > 0 && !Engine::Current().runEnded(); seconds -= frame) {
    now_ = now_.AddSeconds(frame);
    // The clock is moved before the frame, so that the game sees the new time within it.
    SetClock(now_, {});
    Engine::Current().Frame(frame);
  }
}

// The scene's name and then its screens in the order of the object tree, as in "Lobby MainPanel
// TopPanel". TapButton and GoHome compare with such texts, so another name or order of panels must
// be changed there too.
std::string RandomHand::Scene() {
  std::string scene(NameOf(AppMgr::Instance().SceneType));
  if (const FManager* screens = FManager::Current())
    for (const FComponent* screen : screens->object().BelowAll<FComponent>()) scene += " " + screen->object().name;
  return scene;
}

bool RandomHand::Loads() {
  if (AppMgr::Instance().Async() || !FManager::Current()) return true;
  using Step = TitleUIManager::TITLEPROGRESS;
  const TitleUIManager* title = TitleUIManager::Instance();
  // The title's popups wait for an answer, so they count as ready for input whatever the progress
  // says. Outside the title there is no such manager, and nothing loads.
  if (!title || title->IsActiveUI("MessagePopup") || title->IsActiveUI("LawPopup")) return false;
  return title->progress() != Step::WAIT && title->progress() != Step::NONE;
}

Vec2 RandomHand::AnyPlace() {
  const Vec2 screen = Interface::Current().ScreenSize();
  // Braces evaluate from left to right, so x is drawn before y and a seed keeps its places. Both
  // sides must be at least one pixel, as Whole divides by them.
  return {static_cast<float>(Whole(static_cast<int>(screen.x))), static_cast<float>(Whole(static_cast<int>(screen.y)))};
}

std::string RandomHand::TapButton() {
  std::vector<PushButton*> buttons = LiveButtons();
  std::shuffle(buttons.begin(), buttons.end(), random_);
  // Three times in four the least tapped kinds come first. The sort is stable, so equals stay in
  // their shuffled order; otherwise the shuffle alone decides.
  if (Chance(75))
    std::stable_sort(buttons.begin(), buttons.end(), [this](const PushButton* a, const PushButton* b) {
      return tapped[KindOf(*a)] < tapped[KindOf(*b)];
    });
  for (const PushButton* button : buttons) {
    // A covered or otherwise hindered button isn't counted as tapped; the next one gets its turn.
    if (!Hand::Hindrance(*button).empty()) continue;
    const std::string path = button->object().Path();
    std::string operation;
    for (const Handler& handler : button->onTap.list) operation += " " + handler.operation;
    // Each operation is joined with a space before it, so these match only a button with that
    // single handler.
    const bool ends = operation == " OnClick_InitBtn" ||  // it erases the account
                      (operation == " OnClickYes" && Scene() == "Lobby MainPanel TopPanel MessagePopup");
    // Passed over 95 times in 100, so that the account and the run usually last, yet these ways
    // are met now and then.
    if (ends && Chance(95)) continue;
    ++tapped[KindOf(*button)];
    // Asked before the tap, which may itself start to close the screen.
    const FComponent* screen = button->Above<FComponent>();
    const bool closes = screen && screen->bClose();
    Hand::Tap(button);
    return "tap " + path + operation + (closes ? kClosing : "");
  }
  // Reached when no button was left to tap.
  Hand::TapAt(AnyPlace());
  return "tap where nothing answers";
}

std::string RandomHand::Press(int key, float seconds) {
  Input::InjectKey(key, true);
  Wait(seconds);
  Input::InjectKey(key, false);
  // Gives the release frames of its own, so that the next press of the same key is seen as a new
  // one.
  Wait(0.04f);
  return "key " + Input::KeyName(key);
}

std::string RandomHand::Type() {
  // Names, blanks, quotes, format placeholders, letters of several bytes, a negative number, one
  // too large for 32 bits, and a long word.
  static const char* texts[] = {"Ana",
                                "  ",
                                "'; DROP TABLE x; --",
                                "{0} %s",
                                "長い名前です",
                                "\xF0\x9F\x98\x80",
                                "-999",
                                "10000000000",
                                "0",
                                "aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa"};
  const std::string text = texts[Whole(static_cast<int>(std::size(texts)))];
  Input::InjectText(text);
  // The text gets its frames before Return or Backspace follows.
  Wait(0.1f);
  if (Chance(40)) Press(Chance(50) ? Key::kReturn : Key::kBackspace, 0.05f);
  return "type " + text;
}

std::string RandomHand::Drag() {
  const Vec2 from = AnyPlace(), to = AnyPlace();
  // The pointer is put in place before the button goes down, so that the drag starts at `from`.
  Input::InjectMouse(from);
  Input::InjectKey(Key::kMouse, true);
  // One to eight steps. With four, the pointer stops at a quarter, a half, three quarters and the
  // end, so the last step lands on `to`.
  const int steps = 1 + Whole(8);
  for (int i = 1; i <= steps; ++i) {
    Wait(0.03f);
    Input::InjectMouse(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
  }
  Wait(0.03f);
  Input::InjectKey(Key::kMouse, false);
  Wait(0.03f);
  return "drag" + At(from) + " to" + At(to);
}

// Two fingers, each on its own way.
std::string RandomHand::Pinch() {
  const Vec2 from[] = {AnyPlace(), AnyPlace()}, to[] = {AnyPlace(), AnyPlace()};
  constexpr int kSteps = 5;
  for (int step = 0; step <= kSteps; ++step) {
    const Finger::Phase phase = step == 0        ? Finger::Phase::Began
                                : step == kSteps ? Finger::Phase::Ended
                                                 : Finger::Phase::Moved;
    for (int finger = 0; finger < 2; ++finger)
      Input::InjectTouch(finger, phase,
                         from[finger] + (to[finger] - from[finger]) * (static_cast<float>(step) / kSteps));
    Wait(0.03f);
  }
  return "pinch" + At(from[0]) + " and" + At(from[1]);
}

std::string RandomHand::LookAway() {
  Engine::Current().SetFocus(false);
  if (Chance(50)) Engine::Current().SetBackground(true);
  now_ = now_.AddMinutes(Whole(400));
  Wait(0.1f);
  Engine::Current().SetBackground(false);
  Engine::Current().SetFocus(true);
  return "look away";
}

// Keys and the stick; help now and then, as chance alone wins few fights.
std::string RandomHand::Fight() {
  // The chances are drawn one after another, so each applies to what the earlier ones left: the
  // stick gets 40 percent of the remainder, not of all.
  if (Chance(12)) {
    GameRun::FightOn();
    return "a mighty blow";
  }
  if (Chance(1) && GameRun::heroine()) {
    GameRun::StrikeHeroine();
    return "a blow against the heroine";
  }
  if (Chance(5)) {
    Wait(20);
    return "watch";
  }
  if (Chance(40)) {
    // Each axis gets -1, 0 or 1, so the stick may also come to rest.
    Input::InjectAxis("GamePad L XAxis", static_cast<float>(Whole(3) - 1));
    Input::InjectAxis("GamePad L YAxis", static_cast<float>(Whole(3) - 1));
    return "stick";
  }
  // Draws from 1 to PCCount - 1; the kind with value 0 is left out.
  const auto kind = static_cast<eKeyKind>(1 + Whole(+eKeyKind::PCCount - 1));
  // Mostly declined, because a paused fight sends Act to the menus instead.
  if (kind == eKeyKind::Pause && Chance(70)) return "nothing";
  const sKeyMapping* keys = AppMgr::Instance().CustomInput->GetKeyMapping(kind);
  // One press in five is held long, for whatever answers to holding.
  return keys ? Press(keys->GetPCKey(), Chance(20) ? 0.8f : 0.06f) : "nothing";
}

std::string RandomHand::Act() {
  std::string done;
  // Of a hundred: 68 buttons, 10 blind taps, 6 drags, 3 turns of the wheel, 7 Escape, 3 other keys
  // and 3 double taps. Typing and a running fight come first. A paused or ended fight falls
  // through to these shares, so its popups get tapped.
  const int choice = Whole(100);
  const World* fight = World::Current();
  if (Input::Typing() && Chance(50))
    done = Type();
  else if (fight && !fight->IsPause && !fight->IsEndGame && Chance(75))
    done = Fight();
  else if (choice < 68)
    done = TapButton();
  else if (choice < 78) {
    const Vec2 place = AnyPlace();
    // Usually one tap, else two to five on the same spot without a wait between them.
    for (int taps = Chance(70) ? 1 : 2 + Whole(4); taps > 0; --taps) Hand::TapAt(place);
    done = "tap" + At(place);
  } else if (choice < 84)
    done = Drag();
  else if (choice < 87) {
    const Vec2 place = AnyPlace();
    Input::InjectMouse(place);
    Input::InjectWheel(static_cast<float>(Whole(9) - 4));
    done = "wheel" + At(place);
  } else if (choice < 94)
    done = Press(Key::kEscape, 0.05f);
  else if (choice < 97)
    done = Press(Chance(50) ? 32 + Whole(95) : 273 + Whole(36), 0.05f);
  else {
    const std::string first = TapButton();  // at once, as impatient players do
    done = first + ", then " + TapButton();
  }
  // Of ten: two go on at once, five wait 0.4 seconds, two 1.2 and one 3.
  const int pause = Whole(10);
  Wait(pause < 2 ? 0 : pause < 7 ? 0.4f : pause < 9 ? 1.2f : 3.0f);
  return done;
}

std::string RandomHand::LookForWayOut() {
  const std::string before = Scene();
  std::string tried;
  // The end of the run, a loading scene or another set of screens counts as a way out. A change
  // within the same screens doesn't.
  const auto leads = [&] { return Engine::Current().runEnded() || Loads() || Scene() != before; };
  for (int round = 0; round < 3; ++round) {
    // Waits first, as the screen may move on by itself.
    Wait(5);
    if (leads()) return "";
    for (int key : {Key::kEscape, AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::Pause)->GetPCKey()}) {
      Press(key, 0.05f);
      Wait(2);
      if (leads()) return "";
    }
    // Kept as paths, because the waits between taps may destroy the buttons; each is looked up
    // again just before its tap. Of several with the same path, the first is taken.
    std::vector<std::string> paths;
    for (const PushButton* button : LiveButtons()) paths.push_back(button->object().Path());
    for (const std::string& path : paths) {
      for (const PushButton* button : LiveButtons()) {
        if (button->object().Path() != path) continue;
        const std::string hindrance = Hand::Tap(button);
        // Told for the first round only, as the later ones try the same again.
        if (round == 0) tried += "\n  " + path + ": " + (hindrance.empty() ? "tapped" : hindrance);
        break;
      }
      Wait(0.7f);
      if (leads()) return "";
    }
    const Vec2 screen = Interface::Current().ScreenSize();
    // For screens that go on at a tap anywhere, without a button.
    Hand::TapAt({screen.x / 2, screen.y / 2});
    Wait(1);
    if (leads()) return "";
  }
  return "nothing leads on from " + before + tried;
}

// The button that is most likely to end something.
bool RandomHand::TapWhatLeaves() {
  static const char* words[] = {"Giveup", "Yes", "Skip",    "Exit", "Back", "Close",
                                "Lobby",  "OK",  "Confirm", "Next", "BG"};
  const std::vector<PushButton*> buttons = LiveButtons();
  // The order of the words decides before that of the buttons, so "Yes" wins over "Close" wherever
  // they stand. A hindered button is passed over, and the first tap that succeeds ends the search.
  for (const char* word : words)
    for (const PushButton* button : buttons)
      for (const Handler& handler : button->onTap.list)
        if (handler.operation.find(word) != std::string::npos && Hand::Tap(button).empty()) return true;
  return false;
}

std::string RandomHand::GoHome() {
  std::string way;
  // Waiting for a load uses up steps as well, so even an endless one ends the search, after about
  // 50 seconds.
  for (int step = 0; step < 100 && !Engine::Current().runEnded(); ++step) {
    if (Loads()) {
      Wait(0.5f);
      continue;
    }
    const std::string scene = Scene();
    way += "\n  " + scene;
    // The title and a tutorial end the search too, so an empty answer doesn't prove that the lobby
    // is open; GoSomewhere checks that for itself.
    if (scene == "Lobby MainPanel TopPanel" || scene.starts_with("Title") || GameSupport::IsTutorial()) return "";
    if (World::Current()) GameRun::FightOn();
    // Up to eight waits, 160 seconds in all. After that the pause key is tried.
    if (World::Current() && !World::Current()->IsPause && step < 8) {  // it may end by itself
      Wait(20);
      continue;
    }
    // The back key answers "No": whether to leave a room, but also whether to end the game. In a pause it fights on.
    const bool asks = scene.find("MessagePopup") != scene.npos && !scene.starts_with("Lobby MainPanel");
    if ((asks || scene.ends_with("PausePopup")) && TapWhatLeaves()) {
      Wait(1);
      continue;
    }
    Press(World::Current() ? AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::Pause)->GetPCKey() : Key::kEscape,
          0.05f);
    Wait(1);
    // The key changed nothing: tap what sounds like leaving, or else any button.
    if (!Loads() && Scene() == scene && !TapWhatLeaves()) TapButton();
    Wait(1.5f);
  }
  return Engine::Current().runEnded() ? "" : "there is no way home:" + way;
}

void RandomHand::GoSomewhere() {
  using Panel = LobbyUIManager::ePANELTYPE;
  constexpr Panel kPanels[] = {Panel::ARENA_MAIN, Panel::STORYMAIN, Panel::DAILY, Panel::TIMEATTACK,
                               Panel::ITEM,       Panel::CHARMAIN,  Panel::GACHA};
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // Returns before anything is drawn, so a refused call doesn't shift the seed's later choices.
  if (!lobby || Loads() || GameSupport::IsTutorial()) return;
  const Panel wanted = kPanels[Whole(static_cast<int>(std::size(kPanels)))];
  const auto& team = GameInfo::Instance().TeamcharList();
  // The arena is left out while the team has nobody in its first place.
  if (wanted == Panel::ARENA_MAIN && (team.empty() || team.front() == 0)) return;
  lobby->SetPanelType(wanted);
  Wait(2);
}
