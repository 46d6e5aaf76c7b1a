/*
 * Plays a heroine's death and reports it to the world. OnStart notes whether she was the last one
 * standing, and this flag steers the rest. UpdateAction shows the slowed fall, waits out a running
 * scene, then lets Begin choose between cut scenes and a plain animation. The cut scenes run in a
 * second routine, whose callbacks set m_endUpdate to release UpdateAction. The report goes out
 * before the cut scene if nobody is left, and from OnEnd otherwise.
 */
#include "game/battle/actions/ActionPlayerDie.h"

#include "game/app/Layers.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/EventTypes.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/GameUIManager.h"

REGISTER_CLASS(ActionPlayerDie)

ActionPlayerDie::ActionPlayerDie() {
  actionCommand = eActionCommand::Die;
}

void ActionPlayerDie::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  SetNextAction(eActionCommand::None, nullptr);
}

void ActionPlayerDie::OnStart(ActionParam param) {
  Base::OnStart(param);
  mParamDie = ParamAs<ActionParamDie>(param);
  mOwnerPlayer = dynamic_cast<Player*>(m_owner.get());
  // Taken once at the start and not refreshed: the report, the cut scenes and the end callback all
  // follow this one answer, even if the others' state changes meanwhile.
  mbEnd = World::Current() && World::Current()->IsAllPlayersDead();
}

Routine ActionPlayerDie::UpdateAction() {
  // She falls in slow motion
  constexpr float kFallSpeed = 0.55f, kTimeScale = 0.5f, kFallTime = 1;
  m_owner->PlayAniImmediate(eAnimation::Die);
  m_owner->aniEvent()->SetAniSpeed(kFallSpeed, true);
  m_slowed = true;
  if (World* world = World::Current()) {
    world->SetSlowTime(kTimeScale, kFallTime);
    if (auto* arena = dynamic_cast<WorldPVP*>(world)) arena->IsAnyPlayerDead = true;
  }
  co_yield Seconds(kFallTime);
  while (Director::IsPlaying) co_yield NextFrame();  // a boss's scene may have begun meanwhile: hers follows

  // The last enemy may have fallen with her: then she has won.
  RestoreAniSpeed();
  const World* world = World::Current();
  // Leaves before TellWorld, and OnEnd doesn't make up for it while mbEnd is set, so a battle
  // already over gets no report of her death.
  if (mbEnd && world && world->IsEndGame && !BattleAround::InArena()) co_return;

  // The world learns that nobody is left before her cut scene plays
  if (mbEnd) TellWorld();
  Begin();
  while (m_director ? !m_endUpdate : !IsAniOver(m_curAni)) co_yield NextFrame();
}

void ActionPlayerDie::Begin() {
  // SetDie is only for a heroine who still has hit points left when the action reaches this step.
  if (m_owner->curHp() > 0) m_owner->SetDie();
  m_owner->SetMainTarget(nullptr);
  m_director = nullptr;
  m_curAni = mParamDie && mParamDie->state == ActionParamDie::eState::Down ? eAnimation::DownDie : eAnimation::Die;
  // Without a Die animation nothing is played, not even DownDie.
  if (!m_owner->aniEvent()->HasAni(eAnimation::Die)) m_curAni = eAnimation::None;

  if (BattleAround::InArena()) {
    if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
    // A paused animation would never be over, and UpdateAction waits for its end here because the
    // arena uses no director.
    if (m_owner->aniEvent()->IsPause()) m_owner->aniEvent()->Resume();
    m_curAni = eAnimation::Die;
  } else if (mbEnd) {
    // Groggy comes first where she has it, and AfterGroggy then leads on to Die. Without either
    // director the animation has to do.
    const bool groggy = m_owner->HasDirector("Groggy");
    m_director = m_owner->GetDirector(groggy ? "Groggy" : "Die");
    if (m_director)
      Run(WaitForGroundedAndPlayDirector(groggy), "WaitForGroundedAndPlayDirector");
    else if (m_curAni != eAnimation::None)
      m_owner->PlayAniImmediate(m_curAni);
  }
}

static void HideEnemies() {
  World* world = World::Current();
  if (!world) return;
  world->InGameCamera->ExcludCullingMask(+eLayer::Enemy);
  world->InGameCamera->ExcludCullingMask(+eLayer::EnemyGate);
}

Routine ActionPlayerDie::WaitForGroundedAndPlayDirector(bool groggy) {
  // In the air she must first be made to fall, or the loop below would wait for a landing that
  // needn't come.
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  while (!m_owner->isGrounded) co_yield NextFrame();

  m_owner->SetDieRigidbody();
  HideEnemies();
  if (groggy)
    m_owner->PlayDirector("Groggy", Bound(this, &ActionPlayerDie::AfterGroggy));
  else
    m_owner->PlayDirector("Die", Bound(this, &ActionPlayerDie::AfterDie));
  if (GameUIManager::Instance()) GameUIManager::Instance()->ShowUI("GameFailPanel", true);
}

void ActionPlayerDie::AfterGroggy() {
  HideEnemies();
  if (mOwnerPlayer) mOwnerPlayer->LockChangeFace = true;
  // If the second scene can't start, its callback won't come either; calling AfterDie directly
  // keeps UpdateAction from waiting forever.
  if (!m_owner->PlayDirector("Die", Bound(this, &ActionPlayerDie::AfterDie))) AfterDie();
}
void ActionPlayerDie::AfterDie() {
  m_endUpdate = true;
  if (mOwnerPlayer) mOwnerPlayer->LockChangeFace = false;
}

void ActionPlayerDie::TellWorld() {
  EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_PLAYER_DEAD, m_owner.get());
}

// She stays as she lies: neither her super armour nor another action follows.
void ActionPlayerDie::OnEnd() {
  isPlaying = false;
  if (!mbEnd)
    TellWorld();
  else if (OnEndCallback)
    OnEndCallback();
}

// Somebody brought her back.
void ActionPlayerDie::OnCancel() {
  RestoreAniSpeed();
  // Otherwise the routine could still reach the ground check after her return and start the death
  // scene on a living heroine.
  Halt("WaitForGroundedAndPlayDirector");
  Base::OnCancel();
}

void ActionPlayerDie::RestoreAniSpeed() {
  // The exchange clears the flag as it reads it, so the speed is reset once, whether UpdateAction
  // or OnCancel gets here first.
  if (std::exchange(m_slowed, false)) m_owner->aniEvent()->SetAniSpeed(1, true);
}
