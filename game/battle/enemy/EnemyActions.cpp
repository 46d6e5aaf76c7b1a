/*
 * Runs the plain actions of an enemy: a blow, a jump back, a wait, a threatening gesture and the
 * entry into the fight. OnStart picks the target and starts the animation, and UpdateAction then
 * waits step by step. The blow and the gesture end their loops through m_endUpdate, while the
 * entry of a boss with a cut scene is finished by that scene's callback. OnStart has to run first,
 * since the loops rely on the lengths and flags that it leaves behind.
 */
#include "game/battle/enemy/EnemyActions.h"

#include <algorithm>

#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"

namespace {
// Null when no collider is found, so a caller that needs a target has to test the result.
Unit* TargetOf(Unit& unit, bool onlyEnemy) {
  UnitCollider* target = unit.GetMainTargetCollider(onlyEnemy, 0, false, false);
  return target ? target->Owner.get() : nullptr;
}
}  // namespace

// An attack that plays one animation. An enemy may carry several, each with its own command.
class ActionAttack : public ActionEnemyAttackBase {
  CLASS(ActionAttack, ActionEnemyAttackBase)
 public:
  eAnimation ani{};
  eActionCommand actionCmd{};

  // The command differs from one carried attack to the next, so it is taken from the field here,
  // while the other actions below fix theirs in the constructor.
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    actionCommand = actionCmd;
  }
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnCancel() override;
  float GetAtkRange() const override;

 private:
  void WarnOfSuperArmor();
};
DESCRIBE(ActionAttack, ani, actionCmd)
REGISTER_CLASS(ActionAttack)

void ActionAttack::OnStart(ActionParam param) {
  Base::OnStart(param);
  mParamAI = ParamAs<ActionParamAI>(param);
  if (m_owner->aniEvent()->curAniType() == ani) m_owner->PlayAniImmediate(ani);  // the last such blow may play on
  Blend(ani);
  // A cut time ends the action early: with a length of 2 s and a cut at 1.4 s, UpdateAction stops
  // at 1.4. This goes before WarnOfSuperArmor, which hands m_aniLength to the flash.
  if (m_aniCutFrameLength > 0) m_aniLength = m_aniCutFrameLength;
  if (m_owner->CurrentSuperArmor == eSuperArmor::Lv1) WarnOfSuperArmor();

  const auto first = m_owner->aniEvent()->GetFirstAttackEvent(ani);
  // The search is limited by onlyEnemy just when the first blow is a projectile; an animation
  // without an attack event counts as not being one.
  Unit* target = TargetOf(*m_owner, first && first->behaviour == eBehaviour::Projectile);
  if (mParamAI && mParamAI->LookAtByRotate && m_owner->cmptRotate())
    LookAtTargetByCmptRotate(target);
  else
    LookAtTarget(target);
}

void ActionAttack::WarnOfSuperArmor() {
  constexpr Colour kRed{1, 0.1f, 0, 1};
  m_owner->aniEvent()->SetFlash(kRed, 0.4f, 1, m_aniLength);
}

// It follows its target until the first blow, and is committed from there on.
Routine ActionAttack::UpdateAction() {
  // With a first blow at 0.5 s and a length of 1.2 s, it turns along until 0.5 has passed and then
  // only waits for 1.2. The length is not tested while it follows, so a blow later than the length
  // still comes before the end.
  const float firstBlow = m_owner->aniEvent()->GetFirstAttackEventLength(ani);
  const sAniInfo* info = m_owner->aniEvent()->GetAniInfo(ani);
  const bool follows = info && info->rotateToTarget;
  while (!m_endUpdate) {
    const bool committed = !follows || m_checkTime > firstBlow;
    m_checkTime += m_owner->fixedDeltaTime();
    if (committed)
      m_endUpdate = m_checkTime >= m_aniLength;
    else if (Unit* target = TargetOf(*m_owner, false))
      LookAtTarget(target);
    co_yield NextStep();
  }
}

// A cancelled attack would otherwise keep the colour of the super armour flash.
void ActionAttack::OnCancel() {
  Base::OnCancel();
  m_owner->aniEvent()->SetOriginalShaderColor();
}

// The larger of both ranges counts: vision 3 and attack 5 give 5. Without an owner or a next
// attack event the range is 0.
float ActionAttack::GetAtkRange() const {
  const auto attack = m_owner ? m_owner->aniEvent()->GetNextAttackEvent(ani, false) : nullptr;
  return attack ? std::max(attack->visionRange, attack->atkRange) : 0;
}

// A jump back, as far as its animation goes.
class ActionBackDash : public ActionEnemyBase {
  CLASS(ActionBackDash, ActionEnemyBase)
 public:
  ActionBackDash() { actionCommand = eActionCommand::BackDash; }
  Routine UpdateAction() override { return PlayOut(eAnimation::BackDash); }
};
REGISTER_CLASS(ActionBackDash)

class ActionWait : public ActionEnemyBase {
  CLASS(ActionWait, ActionEnemyBase)
 public:
  ActionWait() { actionCommand = eActionCommand::Wait; }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    const auto how = ParamAs<ActionParamAI>(param);
    m_owner->PlayAni(eAnimation::Idle01);
    // Drawn once per start; without AI parameters the wait is 0.
    m_duration = how ? Utility::GetRandom(how->minValue, how->maxValue, 10) : 0;
  }
  Routine UpdateAction() override { return Pass(m_duration); }

 private:
  float m_duration = 0;  // seconds
};
REGISTER_CLASS(ActionWait)

// A gesture toward the heroine.
class ActionThreat : public ActionEnemyBase {
  CLASS(ActionThreat, ActionEnemyBase)
 public:
  ActionThreat() { actionCommand = eActionCommand::Threat; }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    Unit* target = TargetOf(*m_owner, true);
    // Set both ways, because the object is used again: true keeps UpdateAction from entering its
    // loop, false lets it run.
    m_endUpdate = !target;
    if (!target) return;
    LookAtTarget(target);
    // A length of 0 or less means that there is no gesture to wait for.
    m_endUpdate = m_owner->PlayAni(eAnimation::Threat) <= 0;
  }
  Routine UpdateAction() override {
    while (!m_endUpdate) {
      m_endUpdate = m_owner->aniEvent()->IsAniPlaying(eAnimation::Threat) == eAniPlayingState::End;
      co_yield NextStep();
    }
  }
};
REGISTER_CLASS(ActionThreat)

// How a spawn point brings an enemy into the fight.
class ActionAppear : public ActionEnemyBase {
  CLASS(ActionAppear, ActionEnemyBase)
 public:
  ActionAppear() { actionCommand = eActionCommand::Appear; }
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override {
    // A cut scene reports its own end to EndBossAppear, so there is nothing to wait for here.
    if (m_hasDirector) co_return;
    while (m_owner->aniEvent()->IsAniPlaying(eAnimation::Appear) == eAniPlayingState::Playing) co_yield NextFrame();
  }
  void OnEnd() override;

 private:
  void EndBossAppear();

  bool m_hasDirector = false;
};
REGISTER_CLASS(ActionAppear)

void ActionAppear::OnStart(ActionParam param) {
  Base::OnStart(param);
  m_owner->ExecuteBattleOption(eBOTimingType::GameStart, 0, false, false, nullptr);
  m_owner->StopBT();
  World* world = World::Current();
  // True only with a world, which is why the lines below use it untested. The enemy's own director
  // decides whether there is a cut scene at all; if the world has one of the same name too, the
  // world's is played instead.
  m_hasDirector = world && m_owner->HasDirector("BossAppear");
  if (!m_hasDirector) {
    m_owner->PlayAniImmediate(eAnimation::Appear);
    return;
  }
  if (world->HasDirector("BossAppear")) {
    world->PlayDirector("BossAppear", Bound(this, &ActionAppear::EndBossAppear));
    return;
  }
  world->InGameCamera->ExcludCullingMask(+eLayer::Player);  // the cut scene's end puts it back
  m_owner->PlayDirector("BossAppear", Bound(this, &ActionAppear::EndBossAppear));
  if (!m_owner->GetDirector("BossAppear")->listAnimationActorInfo.empty()) ShowInCutScene(*m_owner, true);
  m_owner->checkRayCollision = false;
}

// ResetBT is the counterpart of StopBT in OnStart.
void ActionAppear::OnEnd() {
  Base::OnEnd();
  if (!mOwnerEnemy) return;
  mOwnerEnemy->ResetBT();
  mOwnerEnemy->actionSystem()->CancelCurrentAction();
}

// Called at the end of either director. OnEnd is called by hand here, so that ResetBT runs on this
// path too.
void ActionAppear::EndBossAppear() {
  constexpr float kTurn = 0.4f;  // seconds until the view has it, wherever she looked
  ShowInCutScene(*m_owner, false);
  if (World* world = World::Current())
    world->InGameCamera->TurnToTarget(m_owner->object().World().position, kTurn, true, m_owner.get());
  EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_ENEMY_BOSS_APPEAR, m_owner.get());
  m_owner->actionSystem()->CancelCurrentAction();
  OnEnd();
}
