/*
 * Drives the client by itself until the run ends or a minute of real time is over. Each turn notes
 * where the game is, taps what the open screens offer, and otherwise fights or, in the lobby,
 * presses Escape. Time in the game moves by frames of fixed length that are run without waiting,
 * so it is independent of the clock that measures the limit.
 */
#include "game/app/SelfPlay.h"

#include <chrono>

#include "engine/input/Input.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Hand.h"
#include "game/app/AppMgr.h"
#include "game/app/Beginner.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/UIMessagePopup.h"

namespace {

// What is pressed on each screen that lies in the way, in this order.
struct Answer {
  const char *screen, *operation;
  int argument = 0;
};
// A screen with several rows gets its taps from top to bottom: FirstCharSelectPopup first has a
// character chosen with argument 1, then confirmed.
constexpr Answer kAnswers[] = {{"LawPopup", "OnClick_OKBtn"},
                               {"TitlePanel", "OnClick_StartBtn"},
                               {"FirstCharSelectPopup", "OnClick_CharSeleteBtn", 1},
                               {"FirstCharSelectPopup", "OnClick_OKBtn"},
                               {"MessagePopup", "OnClickYes"},
                               {"StroyPopup", "OnClick_NextBtn"},
                               {"StroyPopup", "OnClick_Slot"},
                               {"BookCardCinemaPopup", "OnClick_NextBtn"},
                               {"BookCardCinemaPopup", "OnClick_Slot"},
                               {"GamePlayHelpPopup", "OnClick_BGBtn"},
                               {"GameRewardPopup", "OnClick_ConfirmBtn"},
                               {"GameResultPanel", "OnClick_Exit"},
                               {"BattleResultPopup", "OnClick_Confirm"},
                               {"TutorialPopup", "OnClickMaskBtn"},
                               {"TutorialPopup", "OnClickBG"}};

// Presses what can be pressed there. False if none of these screens is open.
bool Answers() {
  bool open = false;
  for (const Answer& answer : kAnswers) {
    // Looked up anew for each row, because the tap before may have closed a screen or changed what
    // is current.
    const FManager* screens = FManager::Current();
    const FComponent* screen = screens ? screens->GetActiveUI(answer.screen) : nullptr;
    // An open screen counts even if the tap has no effect, which keeps the caller from fighting or
    // pressing Escape behind it.
    open |= screen != nullptr;
    if (screen) Hand::Tap(screen->object(), answer.operation, answer.argument);
  }
  return open;
}

bool Fights() {
  const World* world = World::Current();
  return world && world->Player && world->EnemyMgr && world->EnemyMgr->object().Live() && !world->IsEndGame;
}

void PressBack(const std::function<void(float)>& pass) {
  Input::InjectKey(Key::kEscape, true);
  // At 1/60 second a frame, 0.02 seconds take two frames, so the key is seen as held before it is
  // released.
  pass(0.02f);
  Input::InjectKey(Key::kEscape, false);
}

// The scene, its open screens and what is asked there.
std::string WhereItIs() {
  // Gives the scene's name alone while there is no FManager. An open MessagePopup adds a colon and
  // its text at the end.
  std::string place(NameOf(AppMgr::Instance().SceneType));
  const FManager* screens = FManager::Current();
  if (!screens) return place;
  for (const FComponent* screen : screens->object().BelowAll<FComponent>()) place += " " + screen->object().name;
  const auto* message = screens->GetActiveUI<UIMessagePopup>("MessagePopup");
  return message ? place + ": " + message->kText->text : place;
}

}  // namespace

bool PlayByItself(Engine& engine, std::string& told) {
  using Clock = std::chrono::steady_clock;
  constexpr std::chrono::seconds kPatience(60);
  const auto pass = [&engine](float seconds) {
    constexpr float kFrame = 1 / 60.0f;
    // Rounds up to whole frames, and stops early once the run has ended.
    for (; seconds > 0 && !engine.runEnded(); seconds -= kFrame) engine.Frame(kFrame);
  };
  const auto inLobby = [] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; };
  Beginner heroine(pass);
  bool fought = false;
  std::string place;
  // The limit is set once for the whole play; progress doesn't extend it. It is tested between
  // turns, so a fight under way isn't cut short by it.
  for (const auto end = Clock::now() + kPatience; !engine.runEnded();) {
    // Noted before the turn acts, so that the last place is still known when the run has ended.
    place = WhereItIs();
    if (Clock::now() > end) {
      told = "There was no way on within a minute from " + place;
      return false;
    }
    const bool answers = Answers();
    if (!answers && Fights()) {
      fought = true;
      heroine.Play();
      // No frames are passed here, since Beginner was given pass to run them itself.
      continue;
    }
    if (!answers && inLobby()) PressBack(pass);
    pass(0.2f);
  }
  // A run that ends outside the lobby counts as a failure, even after a fight.
  if (!inLobby()) {
    told = "The game ended in " + place;
    return false;
  }
  told = fought ? "A new player won her first fight." : "A player came back.";
  return true;
}
