/*
 * Runs a timed shooting game in which two figures throw targets by the rows of a table.
 * ThrowMiniGameStart prepares it and GameStart, two seconds later, lets OnFrame count the time and
 * pass due rows to ShotThrowObj, which takes things from a pool per model. The things report back
 * through AddScore and DamageHp. When the time is up, OnFrame waits for the last flights, and
 * ShootingSuccessCheck then tells the world the result.
 */
#include "game/modes/minigames/ThrowingManager.h"

#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/GameClientTable_Arena.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/modes/minigames/ThrowObj.h"
#include "game/modes/minigames/UIShootingModePanel.h"
#include "game/modes/minigames/WorldThrowShooting.h"
#include "game/room/figure/FigureUnit.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/GameUIManager.h"

REGISTER_CLASS(ThrowingManager)

using enum eAnimation;

constexpr float kLength = 65;  // seconds of a game
constexpr int kOfEachModel = 10;
constexpr float kAhead = 90;      // the heroine's yaw between two shots
constexpr float kOnlyShown = -1;  // as MoveSpeed

// ---- Set-up

template <class F>
void ThrowingManager::EachObject(F visit) const {
  for (const auto& [model, pool] : _dicThrowObjs)
    for (const Ref<ThrowObj>& thing : pool)
      if (thing) visit(*thing);
}

void ThrowingManager::Init() {
  // Throwers, pools and paths are made once and serve later games as well.
  if (std::exchange(bisInit, true)) return;
  _leftThrower = MakeThrower("Figure/Sernika", "Unit/Figure/Sernika_F/sernika_H", kLeftThrowerPos);
  _rightThrower = MakeThrower("Figure/Bodrald", "Unit/Figure/Bodrald_F/bodrald_H", kRightThrowerPos);
  object().SetPosition({});
  object().SetRotation({});
  for (const Row& row : Tables::Client().MiniGameShoots)
    if (!row.ModelPb.empty()) MakePool(row.ModelPb);
  if (kThrowBeziersRoot)
    for (SceneObject* path : kThrowBeziersRoot->children())
      if (auto* curve = path->Own<ThrowBezier>()) _dicThrowBeziers[path->name] = curve;
  SetSound();
}

FigureUnit* ThrowingManager::MakeThrower(const char* figure, const char* face, const Ref<SceneObject>& stand) const {
  FigureUnit* thrower = GameSupport::CreateFigure(figure, face);
  if (!thrower) return nullptr;
  if (stand) thrower->SetInitialPosition(stand->World().position, stand->World().rotation);
  Utility::SetLayer(&thrower->object(), eLayer::Default, true);
  thrower->PlayAniImmediate(ThrowIdle);
  return thrower;
}

void ThrowingManager::MakePool(const std::string& model) {
  // Many rows may share a model, which still gets a single pool.
  for (const auto& [made, pool] : _dicThrowObjs)
    if (made == model) return;
  Pool& pool = _dicThrowObjs.emplace_back(model, Pool()).second;
  SceneObject* holder = NewObject(model, &object());
  for (int i = 0; i < kOfEachModel; ++i) {
    auto* thing =
        ResourceMgr::Instance().Instantiate<ThrowObj>("background", "BackGround/event_obj/" + model + ".prefab");
    // If the prefab gives nothing, the pool stays short or empty; ShotThrowObj then finds no thing
    // to throw.
    if (!thing) return;
    SceneObject& made = thing->object();
    made.tag = "Enemy";
    // Makes names such as model_0 to model_9, by which GetThrowObj can find a thing.
    made.name = model + "_" + std::to_string(i);
    made.HangUnder(holder, false);
    made.SetLocal({});
    made.SwitchOn(false);
    pool.emplace_back(thing);
  }
}

void ThrowingManager::MiniGameAddSound(const std::string& name, const std::string& path, float volume, int count) {
  for (int i = 0; i < count; ++i) SoundManager::Instance().AddAudioClip(name, path, volume);
}

// The first row of a kind says how all of it sound.
void ThrowingManager::SetSound() {
  for (const EnumMember& kind : Members<eThrowSoundType>()) {
    const auto& rows = Tables::Client().MiniGameShoots;
    const auto row = std::ranges::find(rows, static_cast<int>(kind.value), &Row::EffectType);
    // A kind that no row uses gets no clips.
    if (row == rows.end()) continue;
    const std::string name(kind.name);
    MiniGameAddSound(name, "Sound/" + row->Hitsnd, 1, 5);
    MiniGameAddSound(name + "_Failed", "Sound/" + row->Hitsnd, 1, 3);
  }
}

// ---- The game

void ThrowingManager::ThrowMiniGameStart(::Player* player) {
  Init();
  _worldThrowShooting = dynamic_cast<WorldThrowShooting*>(World::Current());
  // Counters are set anew here, since Init does nothing the second time.
  _comboCnt = 0;
  _worldTimer = kLength;
  TimeChecker = 0;
  _currentThrowIdx = 0;
  const GameTable::Stage::Param* stage = _worldThrowShooting ? _worldThrowShooting->StageData : nullptr;
  _limitScore = stage ? stage->ConditionValue : 0;
  _player = player;
  if (!player) return;
  for (const Ref<FigureUnit>& thrower : {_leftThrower, _rightThrower})
    if (thrower) thrower->LookAtTarget(player->object().World().position);
  GameUIManager* screens = GameUIManager::Instance();
  _uiShootingModePanel = screens ? screens->GetUI<UIShootingModePanel>("ShootingModePanel") : nullptr;
  if (_uiShootingModePanel) _uiShootingModePanel->UpdateTime(TimeSpan::Seconds(_worldTimer));
  // Until this call OnFrame returns at once, so the clock shows the full time and stands still.
  Later("GameStart", 2, &ThrowingManager::GameStart);
}

void ThrowingManager::GameStart() {
  bisGameStarted = true;
  if (_uiShootingModePanel) _uiShootingModePanel->ShootingGameStart();
}

void ThrowingManager::OnFrame() {
  if (!bisGameStarted) return;
  if (_uiShootingModePanel) _uiShootingModePanel->UpdateTime(TimeSpan::Seconds(std::max(0.0f, _worldTimer)));
  if (_worldTimer <= 0) {
    // Things still waiting must go first: they never finish a flight, and the check below would
    // find them for ever.
    HideUnthrown();
    // Flights begun in time are played out, and their hits and misses still count.
    if (GetActiveThrowObj()) return;
    _worldTimer = 0;
    // Keeps the end from being started again in the next frame.
    bisGameStarted = false;
    Run(GameEndTimeDelay(), "GameEndTimeDelay");
    return;
  }
  _worldTimer -= Clock::FrameTime();
  TimeChecker += Clock::FrameTime();
  // With 20 seconds left, the progress is 45.
  if (_worldThrowShooting) _worldThrowShooting->ProgressTime = kLength - std::max(0.0f, _worldTimer);
  const auto& rows = Tables::Client().MiniGameShoots;
  // At most one row a frame, in the table's order. The rows must therefore be sorted by time, as
  // an early one behind a late one would wait for it.
  if (_currentThrowIdx < rows.size() && rows[_currentThrowIdx].Time <= TimeChecker)
    ShotThrowObj(rows[_currentThrowIdx++]);
}

// Nobody throws these any more, and the end waits for all that is seen.
void ThrowingManager::HideUnthrown() {
  EachObject([](ThrowObj& thing) {
    if (!thing.bisThrowing) thing.object().SwitchOn(false);
  });
}

// Paths not listed here belong to the right thrower.
static bool IsLeft(const std::string& path) {
  static constexpr std::array kOfLeftThrower{"T_1", "T_2", "T_3", "T_7", "T_8", "T_9"};
  return std::ranges::find(kOfLeftThrower, path) != kOfLeftThrower.end();
}

void ThrowingManager::ShotThrowObj(const Row& row) {
  const auto entry = std::ranges::find(_dicThrowObjs, row.ModelPb, &std::pair<std::string, Pool>::first);
  const auto path = _dicThrowBeziers.find(row.TagetPattern);
  if (entry == _dicThrowObjs.end() || path == _dicThrowBeziers.end()) return;
  const Pool& pool = entry->second;
  FigureUnit* thrower = (IsLeft(row.TagetPattern) ? _leftThrower : _rightThrower).get();
  // With seen, only a thing that is switched on will do, one that lies ready at the start of its
  // path; without it, any that isn't flying.
  auto idle = [&pool](bool seen) -> ThrowObj* {
    for (const Ref<ThrowObj>& thing : pool)
      if (thing && !thing->bisThrowing && (!seen || thing->object().ownSwitch())) return thing.get();
    return nullptr;
  };

  // Such a row lays a thing ready. If its animation is one of the two idles, the thrower takes
  // that pose and nothing flies.
  if (row.MoveSpeed == kOnlyShown) {
    if (ThrowObj* thing = idle(false)) {
      thing->ShowThrow(*path->second);
      thing->object().SwitchOn(true);
    }
    // A return left from the last throw would otherwise replace the pose set below.
    if (thrower) thrower->Halt("BackToAni");
    const bool kicks = row.ThrowAniType == +eThrowType::KickIdle;
    if (kicks || row.ThrowAniType == +eThrowType::ThrowIdle) {
      if (thrower) thrower->PlayAniImmediate(kicks ? KickIdle : ThrowIdle);
      return;
    }
  }

  // The thing lying ready is preferred, so that it flies off instead of a second one beside it.
  // With all of the pool in flight nothing is thrown, though the thrower still moves.
  ThrowObj* thing = idle(true);
  if (!thing) thing = idle(false);
  if (thing) {
    thing->object().SwitchOn(true);
    thing->ShotThrow(*path->second, row, kSpeed);
  }
  const bool throws = row.ThrowAniType == +eThrowType::Throw;
  if (thrower) thrower->PlayAniImmediateToBackAni(throws ? ThrowShot : KickShot, 0, true, throws ? ThrowIdle : Idle02);
}

void ThrowingManager::AddScore(Vec3 place, int score) {
  // Counted first, so the first hit after a miss passes a combo of 1.
  ++_comboCnt;
  if (_uiShootingModePanel) _uiShootingModePanel->AddScore(place, score, _comboCnt);
}

void ThrowingManager::DamageHp() {
  _comboCnt = 0;
  // A miss starts the table over, with a second's rest: a row due at 3 comes 4 seconds later. The
  // game's own time runs on.
  TimeChecker = -1;
  _currentThrowIdx = 0;
  if (_uiShootingModePanel) _uiShootingModePanel->DamageHp();
}

int ThrowingManager::GetScore() const {
  return _uiShootingModePanel ? _uiShootingModePanel->_currentScore() : 0;
}

// ---- Aiming and shooting

ThrowObj* ThrowingManager::GetThrowObj(Vec3, eScopeDir side) const {
  const SceneCamera* camera = SceneCamera::Main();
  if (!camera) return nullptr;
  const float middle = static_cast<float>(Screen::Width()) / 2;
  ThrowObj* nearest = nullptr;
  float least = 0;
  EachObject([&](ThrowObj& thing) {
    if (!thing.bisThrowing || !thing.object().Live()) return;
    const float x = camera->ToScreen(thing.object().World().position).x;
    // Distance from the middle into the asked half, negative in the other. On a screen 1000 wide,
    // x 420 gives 80 for the left and -80 for the right, where it is skipped. A thing exactly in
    // the middle counts for both.
    const float away = side == eScopeDir::Left ? middle - x : x - middle;
    if (away < 0 || (nearest && away >= least)) return;
    nearest = &thing;
    least = away;
  });
  return nearest;
}

ThrowObj* ThrowingManager::GetThrowObj(const std::string& name) const {
  ThrowObj* found = nullptr;
  EachObject([&](ThrowObj& thing) {
    if (thing.object().name == name) found = &thing;
  });
  return found;
}

void ThrowingManager::SetPlayerRotation(Quat rotation) {
  if (_player) _player->object().SetRotation(rotation);
}

void ThrowingManager::PlayShooting(eScopeDir side) {
  if (!_player) return;
  SetPlayerRotation(Euler({0, side == eScopeDir::Right ? kRightYangle : kLeftYAngle, 0}));
  _player->HaltAll();
  // The length has to be stored before ResetRotation runs, which waits that long before turning
  // her ahead again.
  _throwShotAniTime = _player->PlayAniImmediateToBackAniWithAlpha(ThrowShot, 0, 1, true, ThrowIdle);
  Run(ResetRotation(), "ResetRotation");
}

Routine ThrowingManager::ResetRotation() {
  co_yield Seconds(_throwShotAniTime);
  SetPlayerRotation(Euler({0, kAhead, 0}));
}

// ---- The end

bool ThrowingManager::GetActiveThrowObj() const {
  bool seen = false;
  // Counts whatever is switched on, waiting things as well as flying ones.
  EachObject([&](const ThrowObj& thing) { seen |= thing.object().ownSwitch(); });
  return seen;
}

void ThrowingManager::HideThrowObjs() {
  EachObject([](ThrowObj& thing) {
    // Clearing the flag frees the things for the next game, since ShotThrowObj passes over those
    // marked as flying.
    thing.bisThrowing = false;
    thing.object().SwitchOn(false);
  });
}

Routine ThrowingManager::GameEndTimeDelay() {
  co_yield Seconds(kEndTimeDelay);
  ShootingSuccessCheck();
}

void ThrowingManager::ShootingSuccessCheck() {
  if (_player) {
    _player->HaltAll();
    // The halted shot may have left her partly transparent, so she is made opaque again.
    if (_player->aniEvent()) _player->aniEvent()->SetShaderAlpha("_Color", 1);
  }
  bisGameStarted = false;
  HideThrowObjs();
  if (!_worldThrowShooting) return;
  // Reaching the limit exactly is a success: 100 of 100 passes.
  if (GetScore() < _limitScore)
    _worldThrowShooting->OnShootingGameFailed();
  else
    _worldThrowShooting->OnShootingGameSuccess();
}
