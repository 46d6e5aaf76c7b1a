/*
 * Turns battle events into the end of the battle and leads on to the result. OnEvent weighs each
 * event against ClearMode and calls EndGame, which brings the battle to a standstill and parts win
 * from loss. A win runs CheckWinDirector, and from there either the Win01 scene, whose end calls
 * ShowResultUI, or that method directly. ProcessingEnd and IsEndGame shut out further events once
 * the end has begun. CheckStageMission then rates the single missions by what the battle has left
 * behind.
 */
#include "engine/scene/Clock.h"
#include "engine/services/Application.h"
#include "engine/services/Preferences.h"
#include "game/app/InputController.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/IObserver.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIGamePlayPanel.h"

constexpr float kEndSlowdown = 0.1f;  // time scale of the moment behind the last blow

void World::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  if (IsEndGame || ProcessingEnd) return;
  mEvent = event;
  const eEventType type = event->eventType;
  auto end = [&] {
    // Raised before EndGame, so that events sent while it runs are ignored. An override that lets
    // the battle go on has to lower it again.
    ProcessingEnd = true;
    EndGame(type);
  };

  switch (type) {
    case eEventType::EVENT_GAME_ENEMY_DEAD:
      ++DieMonsterCount;
      if (ClearMode != eClearMode::MonsterCount) return;
      Preferences::SetInt("SAVE_STAGE_DIE_MONSTER_COUNT_", DieMonsterCount);
      UIPlay->UpdateMonsterCount(DieMonsterCount, ClearConditionValue);
      // Passed on as ALL_ENEMY_DEAD because CheckWinGame takes that for a win; the plain
      // ENEMY_DEAD would count as a loss.
      if (DieMonsterCount >= ClearConditionValue) EndGame(eEventType::EVENT_GAME_ALL_ENEMY_DEAD);
      return;
    case eEventType::EVENT_GAME_ALL_ENEMY_DEAD:
      if (ClearMode == eClearMode::AllEnemyDead) end();
      return;
    case eEventType::EVENT_GAME_PLAYER_DEAD:
    case eEventType::EVENT_GAME_OTHER_OBJECT_DEAD:
    case eEventType::EVENT_GAME_END_TIMER:
    case eEventType::EVENT_RACE_FAILED:
    case eEventType::EVENT_RACE_SUCCESS:
      return end();
    case eEventType::EVENT_GAME_PASS_PORTAL:
      if (auto* portal = dynamic_cast<IObserver*>(EnemyMgr->otherObject.get()))
        portal->OnNotify(eObserverMsg::PASS_PORTAL);
      // Counts down: from 3 it takes three portals, while from 0, as the set-up of a stage leaves
      // it, the first one is enough.
      if (--mCheckConditionValue <= 0) end();
      return;

    case eEventType::EVENT_GAME_ENEMY_BOSS_APPEAR:
      if (auto* boss = dynamic_cast<Enemy*>(event->sender.get())) ChangeBoss(boss);
      return;
    case eEventType::EVENT_GAME_ENEMY_BOSS_DIE: {
      IsBossDead = true;
      const auto* death = dynamic_cast<const EndGameEvent*>(event.get());
      // Must be set before EndGame, which starts the routine that reads it. The extra frame is
      // taken off again in CheckWinDirector; the 0 for an event without a duration turns negative
      // there, and nothing is waited for.
      mBossDieDuration = death ? death->duration + 1.f / static_cast<float>(Application::FrameRate()) : 0;
      if (ClearMode == eClearMode::BossDie) EndGame(type);
      return;
    }
    default:
      if (auto attack = std::dynamic_pointer_cast<AttackEvent>(event)) Hit(attack);
  }
}

// ---- The end

void World::EndGame(eEventType eventType) {
  if (IsEndGame) return;
  IsEndGame = true;
  ShowCursor(true);

  // The battle stands still: nothing flies, the camera stays where it is, the clocks stop.
  if (ProjectileMgr) ProjectileMgr->DestroyAllProjectile(false);
  const Place& camera = InGameCamera->object().World();
  InGameCamera->SetFixedMode(camera.position, EulerAngles(camera.rotation), InGameCamera::DEFAULT_FOV, false);
  Halt(mCrTimer);
  if (Player) {
    if (InputController* input = Player->Input().get()) input->Pause(true);
    Player->ClearOtherObjectNavigator();
    Player->OnGameEnd();
  }

  if (CheckWinGame(eventType)) {
    // CheckWinDirector sets the scale back to 1; a lost battle isn't slowed.
    Clock::SetScale(kEndSlowdown);
    HideUI("GamePlayPanel");
    Run(CheckWinDirector(), "CheckWinDirector");
  } else {
    if (Player) Player->HideAllClone();
    SendStageFailed();
  }
}

bool World::CheckWinGame(eEventType eventType) const {
  // A special stage without a condition value is won only by EVENT_RACE_SUCCESS. With one it
  // follows the rule of the other stages: the death of all enemies or of the boss wins, while her
  // own death or the end of the timer loses.
  const bool limited = StageType == eSTAGETYPE::STAGE_TIMEATTACK || (StageData && StageData->ConditionValue > 0);
  if (!limited && StageType == eSTAGETYPE::STAGE_SPECIAL) return eventType == eEventType::EVENT_RACE_SUCCESS;
  return eventType == eEventType::EVENT_GAME_ALL_ENEMY_DEAD || eventType == eEventType::EVENT_GAME_ENEMY_BOSS_DIE;
}

Routine World::CheckWinDirector() {
  // The last blow, slowly.
  if (Player)
    if (Director* ultimate = Player->GetDirector("USkill01"); ultimate && Director::CurrentPlaying == ultimate)
      ultimate->End();
  // The time scale is worked into the wait: 0.2 seconds of slowed time at a scale of 0.1 last 2
  // real seconds.
  co_yield Seconds(2 * kEndSlowdown);

  Clock::SetScale(1);
  if (Player) Player->OnEndGame();
  // At 60 frames a second a death of 1.5 seconds was stored as about 1.517 and comes out as 1.5
  // again.
  const float left = mBossDieDuration - 1.f / static_cast<float>(Application::FrameRate());
  if (left > 0) co_yield Seconds(left);

  // Behind a black screen what lies about is collected.
  ShowUI("GameOffPopup");
  co_yield Seconds(0.1f);
  EnemyMgr->CollectDropItem();
  HideUI("GameOffPopup");
  HideUI("GamePlayPanel");

  if (Player && Player->HasDirector("Win01")) {
    Run(WaitForGroundedAndPlayWinDirector(), "WaitForGroundedAndPlayWinDirector");
    // The other routine removes the enemies and brings up the result by itself; going on here
    // would do both twice.
    co_return;
  }
  RemoveEnemies();
  if (mbLastStorySequence) ShowResultUI();
}

void World::RemoveEnemies() {
  // A copy, so that the loop holds even if a dying enemy is taken off the manager's own list.
  const std::vector<Ref<Unit>> enemies = EnemyMgr->listEnemy();
  for (const Ref<Unit>& enemy : enemies) {
    if (!enemy) continue;
    enemy->SetDie();
    enemy->Deactivate();
  }
}

Routine World::WaitForGroundedAndPlayWinDirector() {
  Clock::SetScale(1);
  RemoveEnemies();
  // In spite of the routine's name nothing is waited for: a heroine still in the air is put on the
  // ground at once.
  if (!Player->isGrounded) Player->SetInitialPosition(Player->posOnGround, Player->object().World().rotation);
  Player->aniEvent()->StopEffects();
  if (Player->actionSystem()) Player->actionSystem()->CancelCurrentAction();
  Player->StopStepForward();
  Player->uiBuffDebuffIcon()->End();
  Player->PlayAniImmediate(eAnimation::Idle01);
  ChangeToFinishBGM(true);

  // She celebrates in the middle of the area, or where the boss appeared.
  Vec3 position = BossSpawnPosition;
  Quat rotation = BossSpawnRotation;
  // Another kind of manager, or an area without a centre, leaves the place of the boss in force.
  auto* areas = dynamic_cast<BattleAreaManager*>(EnemyMgr.get());
  const BattleArea* area = areas ? areas->GetCurrentBattleArea() : nullptr;
  if (area && area->center) {
    position = area->center->World().position;
    rotation = area->center->World().rotation;
  }
  // Only x and z are taken over, the height stays that of her own ground: a centre of (10, 4, 20)
  // with ground at 0 puts her at (10, 0, 20).
  Player->SetInitialPosition({position.x, Player->posOnGround.y, position.z}, rotation);
  Player->PlayDirector("Win01", {}, Bound(this, &World::ShowResultUI), {});
  // The body needs a co_yield or co_return somewhere, or it would be no coroutine and would return
  // no Routine.
  co_yield NextFrame();
}

void World::ShowResultUI() {
  ShowCursor(true);
}

// ---- Missions

int World::CheckStageMission(int index, int missionId) const {
  const GameClientTable::StageMission::Param* mission = Tables::Client().FindStageMission(missionId);
  if (!mission) return +EMissionClearStatus::FAIL;
  const int stageId = StageData ? StageData->ID : 0;
  const auto cleared = FirstRecord(GameInfo::Instance().StageClearList(),
                                   [stageId](const StageClearData& clear) { return clear.TableID == stageId; });
  // Comes before the condition, so a mission fulfilled once stays so, however this battle went.
  if (cleared && cleared->Mission[index] > 0) return +EMissionClearStatus::CLEARED;

  // Health left in percent; 0 without a unit, and for a maxHp of 0, which would otherwise be
  // divided by.
  auto share = [](const Unit* unit) { return unit && unit->maxHp() > 0 ? unit->curHp() / unit->maxHp() * 100 : 0; };
  const OtherObject* defended = EnemyMgr->otherObject.get();
  auto condition = eStageClearCondition::NONE;
  FromName(mission->MissionCondition, condition);
  float value = 0;
  switch (condition) {
    case eStageClearCondition::STAGE_CLEAR:
      return +EMissionClearStatus::CLEAR;
    case eStageClearCondition::MAX_COMBO_COUNT:
      value = Player ? static_cast<float>(Player->maxCombo) : 0;
      break;
    case eStageClearCondition::REMAIN_HP_PERCENTAGE:
      value = share(Player.get());
      break;
    case eStageClearCondition::CLEAR_TIME:
      value = ProgressTime;
      break;
    case eStageClearCondition::HIT_COUNT:
      value = Player ? static_cast<float>(Player->hitCount) : 0;
      break;
    case eStageClearCondition::NPC_REMAIN_HP_PERCENTAGE:
      value = share(defended);
      break;
    case eStageClearCondition::NPC_HIT_COUNT:
      value = defended ? static_cast<float>(defended->HitCount) : 0;
      break;
    case eStageClearCondition::NONE:
      break;
  }
  auto compare = eCompareType::None;
  FromName(mission->ConditionCompareType, compare);
  // With CLEAR_TIME, LessEqual and 60, a battle of 58.2 seconds gives CLEAR and one of 61 gives
  // FAIL. A compare type of None fails whatever the value.
  const bool holds = CheckValueType(compare, value, static_cast<float>(mission->ConditionValue));
  return +(holds ? EMissionClearStatus::CLEAR : EMissionClearStatus::FAIL);
}

bool World::EndedBy(eEventType eventType) const {
  // OnEvent stores nothing more after the end, so mEvent stays the last event it took while the
  // battle ran.
  return IsEndGame && mEvent && mEvent->eventType == eventType;
}

bool World::CheckValueType(eCompareType compareType, float value, float conditionValue) {
  switch (compareType) {
    case eCompareType::Equal:
      // Exact equality suits the counts, which are whole numbers; a running time will hardly ever
      // match.
      return value == conditionValue;
    case eCompareType::NotEqual:
      return value != conditionValue;
    case eCompareType::Less:
      return value < conditionValue;
    case eCompareType::LessEqual:
      return value <= conditionValue;
    case eCompareType::Greater:
      return value > conditionValue;
    case eCompareType::GreaterEqual:
      return value >= conditionValue;
    case eCompareType::None:
      break;
  }
  return false;
}
