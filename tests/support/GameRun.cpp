/*
 * Drives the whole game from a test by frames of fixed length, with a set clock and a seeded
 * random generator. Frame is the single step behind Seconds and WaitFor, and most other operations
 * are built on these two: Tap retries until a button can be pressed, the stage starters wait until
 * a fight is on, and KillAllEnemies repeats FightOn. World, heroine and areas are looked up afresh
 * at each use, as they come and go with the scenes.
 */
#include "tests/support/GameRun.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "engine/assets/DataFiles.h"
#include "engine/base/DateTime.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Hand.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Layers.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/World.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/GalleryLanguage.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

constexpr int kFirstHeroine = 1;
static const DateTime kStart = DateTime::Of(2026, 4, 29, 12);

static EngineSettings KeptIn(const std::string& dataFolder) {
  EngineSettings settings;
  settings.dataFolder = dataFolder;
  return settings;
}

GameRun::GameRun(std::uint64_t seed, bool seen) : GameRun(seed, seen ? OffscreenWindow() : EngineSettings()) {}
GameRun::GameRun(const std::string& dataFolder) : GameRun(1, KeptIn(dataFolder)) {}

GameRun::GameRun(std::uint64_t seed, const EngineSettings& settings) : account(settings) {
  // The clock and the seed are process-wide, so each run sets both to known values before it loads
  // anything here.
  SetClock(kStart, {});
  Random::Seed(seed);
  for (const auto& file : std::filesystem::directory_iterator(PackageFolder())) {
    const std::string name = file.path().filename().string();
    // Packages are the files without a dot in their name: "room" is opened, "room.txt" is not.
    if (file.is_regular_file() && name.find('.') == name.npos && name != "system")
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(file.path()));
  }
  FLocalizeString::Instance().InitLocalize(GalleryLanguage());
  SetUpLayerTable();
  // Only the field says that this is the lobby; no scene is loaded here, which keeps runs that go
  // straight into a stage short.
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Lobby;
  // An account from a data folder may have her already, and must not get her twice.
  if (!account.info().GetCharDataByTableID(kFirstHeroine)) account.server().AddChar(kFirstHeroine);
  account.info().UserData().SetTutorial(+eTutorialState::TUTORIAL_STATE_EndTutorial, 0);
}

GameRun::~GameRun() {
  // These outlive the run, so a scale or parameter left by one test would reach the next.
  Clock::SetScale(1);
  ReleaseClock();
  FLocalizeString::Instance().Release();
  UIValue::Instance().ClearParameter();
}

void GameRun::KeepMoments(const std::string& name, const std::string& usual) {
  const char* asked = std::getenv("AT");
  float now = 0;
  for (const std::string& at : Split(asked ? asked : usual, ' ')) {
    float time = 0;
    ToNumber(at, time);
    // Moments count from the call and should ascend, as time can't go back. "1 2.5" draws ten
    // frames, keeps a picture, then draws fifteen more. The margin of half a step absorbs rounding
    // of the summed floats. These frames bypass Frame, so neither the set clock nor watch takes
    // part.
    for (; now < time - 0.05f; now += 0.1f) account.engine.Frame(0.1f);  // each frame is drawn, and takes its time
    KeepPicture(::Screen::Read(), name + at);
  }
}

void GameRun::Frame() {
  time_ += kFrame;
  // The clock is set before the frame, so that the game sees the new time in it. It is derived
  // from the sum since the start, not from the clock's last value.
  SetClock(kStart + TimeSpan::Seconds(time_), {});
  account.engine.Frame(kFrame);
  if (watch) watch();
}

void GameRun::Seconds(float seconds) {
  // Half a frame of tolerance keeps rounding from adding a frame: 0.06 plays three. Anything up to
  // 0.01 plays none.
  for (; seconds > kFrame / 2; seconds -= kFrame) Frame();
}

// ---- Into a battle

void GameRun::StartStage(int stageId, int heroineId) {
  if (!account.info().GetCharDataByTableID(heroineId)) account.server().AddChar(heroineId);
  const auto heroine = account.info().GetCharDataByTableID(heroineId);
  account.info().Send_ReqStageStart(stageId, heroine->CUID, 0, account.Answer());
  LoadStage(stageId);
}

void GameRun::Grow(int heroineId, int level) {
  constexpr int kByGifts = 5;  // levels that the start's materials bring
  GameInfo& info = account.info();
  if (!info.GetCharDataByTableID(heroineId)) account.server().AddChar(heroineId);
  const auto heroine = info.GetCharDataByTableID(heroineId);
  heroine->Level = level;
  // Level 12 gives grade 2: the weapon heroineId * 1000 + 2 at level 17, and the cards 4 and 5 in
  // slots 0 and 1. The weapon's level is capped at 20, 30 or 40 by grade. Each call adds a new
  // weapon and new cards.
  const int grade = level < 9 ? 1 : level < 15 ? 2 : 3;
  const auto weapon = info.GetWeaponData(account.server().AddWeapon(heroineId * 1000 + grade));
  weapon->Level = std::min(level + kByGifts, 10 + 10 * grade);
  heroine->EquipWeaponUID = weapon->WeaponUID;
  for (int slot = 0; slot <= level / 10; ++slot) {
    const auto supporter = info.GetCardData(account.server().AddCard(3 * grade - 2 + slot));
    supporter->Level = weapon->Level;
    info.Send_ReqApplyPosCard(supporter->CardUID, heroine->CUID, slot, account.Answer());
  }
}

void GameRun::StartAsNewPlayer() {
  GameInfo& info = account.info();
  // Undoes what the constructor set up, a heroine and a finished tutorial, before the scene is
  // loaded and can read either.
  info.CharList().clear();
  info.UserData().SetTutorial(+eTutorialState::TUTORIAL_STATE_Init, 1);
  info.CharSelete = true;
  info.SelecteStageTableId = 1;
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Title;
  UIValue::Instance().SetValue(UIValue::EParamType::StageID, 1);
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Stage, Tables::Game().FindStage(1)->Scene);
  WaitFor([this] { return ScreenIsOpen("FirstCharSelectPopup"); });
  Tap("FirstCharSelectPopup", "OnClick_CharSeleteBtn", kFirstHeroine);
  Tap("FirstCharSelectPopup", "OnClick_OKBtn");
  Tap("MessagePopup", "OnClickYes");
  WaitForFight();
}

void GameRun::GoOnWithStage() {
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  Tap("MessagePopup", "OnClickYes");
  // Stories aren't skipped here, unlike in WaitForFight.
  WaitFor([this] { return areas() && areas()->object().Live(); });
}

void GameRun::LoadStage(int stageId) {
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Stage, Tables::Game().FindStage(stageId)->Scene);
  WaitForFight();
}

void GameRun::WaitForFight() {
  // The condition also acts: at each frame without a fight it presses the skip button of an open
  // story. After 30 seconds the wait ends anyway and its result is dropped, so a test has to check
  // that the stage is there.
  WaitFor([this] {
    if (areas() && areas()->object().Live()) return true;
    if (world() && world()->StageType == eSTAGETYPE::STAGE_SPECIAL) return true;  // its game has no enemies
    if (!skipsStories) return ScreenIsOpen("StroyPopup") || ScreenIsOpen("StoryCommunicationPopup");
    SkipStory();
    return false;
  });
}

void GameRun::SkipStory() {
  FManager* screens = FManager::Current();
  for (const char* player : {"StroyPopup", "StoryCommunicationPopup", "BookCardCinemaPopup"})
    if (FComponent* story = screens ? screens->GetActiveUI(player) : nullptr)
      Hand::Tap(story->object(), "OnClick_SkipBtn");
}

// ---- The player's hands

std::string GameRun::Tap(const std::string& screen, const std::string& operation, int argument) {
  std::string hindrance;
  // Each try that fails lets one frame pass, for up to 30 seconds. The wait stops at the first
  // success, so the button is pressed once. On failure the last hindrance is returned, such as
  // "MessagePopup isn't open".
  WaitFor([&] {
    const FComponent* open = FManager::Current() ? FManager::Current()->GetActiveUI(screen) : nullptr;
    hindrance = open ? Hand::Tap(open->object(), operation, argument) : screen + " isn't open";
    return hindrance.empty();
  });
  return hindrance;
}

void GameRun::Press(eKeyKind button, float seconds) {
  // Goes through the player's key mapping, so it presses whichever key is bound to the button at
  // that moment.
  const int key = AppMgr::Instance().CustomInput->GetKeyMapping(button)->GetPCKey();
  Input::InjectKey(key, true);
  Seconds(seconds);
  Input::InjectKey(key, false);
  // One more frame lets the game notice the release before the test goes on.
  Frame();
}

void GameRun::Stick(float x, float y) {
  Input::InjectAxis("GamePad L XAxis", x);
  Input::InjectAxis("GamePad L YAxis", y);
}

// ---- Strength that no player has

static void Strike(Unit& by, const std::vector<Ref<UnitCollider>>& targets) {
  // The blow travels as an event through EventMgr instead of lowering the health directly, so the
  // game's own handling of hits decides what follows.
  auto blow = std::make_shared<AttackEvent>();
  blow->eventType = eEventType::EVENT_BATTLE_ON_DIRECT_HIT;
  blow->sender = &by;
  blow->aniEvent = std::make_shared<sEvent>();
  blow->aniEvent->behaviour = eBehaviour::Attack;
  blow->atkPower = 1e7f;
  blow->isUltimateSkill = true;  // pierces all armour
  blow->listTargetCollider = targets;
  EventMgr::Instance().SendEvent(blow);
}

void GameRun::StrikeAllEnemies() {
  if (!heroine()) return;
  std::vector<Ref<UnitCollider>> targets;
  for (const Ref<Unit>& enemy : world()->EnemyMgr->listEnemy())
    if (enemy && enemy->IsActivate() && enemy->curHp() > 0) targets.push_back(enemy->MainCollider);
  if (!targets.empty()) Strike(*heroine(), targets);
}

void GameRun::StrikeHeroine() {
  const auto& all = world()->EnemyMgr->listEnemy();
  if (all.empty()) return;  // in a race
  // Prefers an enemy that is active. Otherwise the first in the list strikes, which therefore must
  // not be an empty reference. A world with a heroine must exist.
  const auto out = std::ranges::find_if(all, [](const Ref<Unit>& enemy) { return enemy && enemy->IsActivate(); });
  Strike(out != all.end() ? **out : *all.front(), {heroine()->MainCollider});
}

bool GameRun::FightOn() {
  // Also true without a world, so a wait on this ends when the stage has been left.
  if (!world() || world()->IsEndGame) return true;
  StrikeAllEnemies();
  BattleAreaManager* level = areas();
  const bool fights = level && level->GetCurrentSpawnGroup();
  BattleArea* next = level ? level->GetBattleArea(level->CurBattleAreaIndex + 1) : nullptr;
  // She is moved only when no group is left to spawn from and a further area exists; her arrival
  // there is what lets the fight go on.
  if (!fights && next && heroine()) heroine()->SetInitialPosition(next->object().World().position, {});
  return false;
}

void GameRun::KillAllEnemies() {
  // Up to 120 seconds of game time, about 6000 frames. Whether the stage really ended isn't
  // reported, so a test checks for it.
  WaitFor(FightOn, 120);
}

// ---- What there is to see

bool GameRun::ScreenIsOpen(const std::string& name) const {
  FManager* screens = FManager::Current();
  return screens && screens->IsActiveUI(name);
}

World* GameRun::world() {
  return World::Current();
}

Player* GameRun::heroine() {
  return world() ? world()->Player.get() : nullptr;
}

BattleAreaManager* GameRun::areas() {
  // Null as well when the stage's enemy manager is of another kind, so callers must check it even
  // during a stage.
  return world() ? dynamic_cast<BattleAreaManager*>(world()->EnemyMgr.get()) : nullptr;
}

int GameRun::EnemiesAlive() const {
  if (!world()) return 0;
  const auto& all = world()->EnemyMgr->listEnemy();
  return static_cast<int>(std::count_if(all.begin(), all.end(), [](const Ref<Unit>& enemy) {
    return enemy && enemy->IsActivate() && enemy->curHp() > 0;
  }));
}
