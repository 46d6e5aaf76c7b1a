// Halvi as an enemy.
#include "engine/base/Random.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/rules/GameSupport.h"

// Vanishes, and strikes from behind.
class ActionHalviHideAndAttack : public ActionEnemyAttackBase {
  CLASS(ActionHalviHideAndAttack, ActionEnemyAttackBase)
 public:
  float HideTime = 1;  // seconds

  ActionHalviHideAndAttack() { actionCommand = eActionCommand::HideAndAttack; }

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Set after the base has run, so this list stands whatever the base put there. SetDest relies
    // on it in part, as it keeps the height she has when she vanishes.
    extraCondition = {eActionCondition::Grounded};
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::Skill02);
  }

  Routine UpdateAction() override {
    co_yield Seconds(m_aniLength);

    Vanish(true);
    // Nothing sets m_checkTime to zero here, so she stays hidden for HideTime less what it already
    // holds.
    for (; m_checkTime < HideTime; m_checkTime += Clock::kStepTime) co_yield NextStep();
    // She moves while still hidden, so the jump itself isn't seen. With no target collider she
    // comes back where she vanished.
    if (mTargetCollider) SetDest(*mTargetCollider->Owner);
    Vanish(false);

    // A draw of 0 gives Attack08, any other Attack09. The new length replaces that of Skill02, so
    // the wait below lasts as long as the blow.
    m_aniLength = m_owner->PlayAniImmediate(Random::Whole(0, 2) == 0 ? eAnimation::Attack08 : eAnimation::Attack09);
    co_yield Seconds(m_aniLength);
  }

  void OnEnd() override {
    Base::OnEnd();
    // SetDest clears this flag and leaves it cleared, even when it finds no free place.
    m_owner->checkRayCollision = true;
  }
  void OnCancel() override {
    Base::OnCancel();
    m_owner->checkRayCollision = true;
    m_owner->TemporaryInvincible = false;
    TouchEnemies(true);
  }

 private:
  // Mesh, invincibility and touch change together: while she can't be seen she can't be hurt or
  // bumped into either.
  void Vanish(bool gone) {
    m_owner->ShowMesh(!gone);
    m_owner->TemporaryInvincible = gone;
    TouchEnemies(!gone);
  }

  // Behind the target. Where a wall is in the way: before it, beside it, or where she was.
  void SetDest(const Unit& target) {
    constexpr float kAway = 5;  // metres
    m_owner->checkRayCollision = false;
    const Place& there = target.object().World();
    const float height = m_owner->object().World().position.y;
    // Turns are relative to where the target faces, and the first free place wins. For a target at
    // the origin that faces +z, 180 gives (0, 0, -5), behind it, and 0 gives (0, 0, 5), before it.
    for (float turn : {180.0f, 0.0f, 90.0f, -90.0f}) {
      const Vec3 at = there.position + there.rotation * Euler({0, turn, 0}) * Vec3{0, 0, kAway};
      // Her own height is kept, so a target that is in the air or on a step doesn't lift her off
      // the floor.
      const Vec3 place{at.x, height, at.z};
      if (IsBlocked(place, there.position)) continue;
      m_owner->SetInitialPosition(place, LookRotation({there.position.x - at.x, 0, there.position.z - at.z}));
      return;
    }
    // All four places are blocked: she stays where she was and only turns.
    m_owner->LookAtTarget(there.position);
  }
  static bool IsBlocked(Vec3 place, Vec3 target) {
    constexpr std::uint32_t kSolid = 1u << +eLayer::Wall | 1u << +eLayer::EnvObject;
    constexpr Vec3 kHalfBody{0.6f, 0.6f, 0.6f};
    // The line finds a wall between the place and the target; the box, 1.2 metres a side, finds a
    // place that is itself inside something solid.
    return Physics::Line(place, target, kSolid) || !Physics::InBox(place, kHalfBody, {}, kSolid).empty();
  }

  Ref<UnitCollider> mTargetCollider;
};
DESCRIBE(ActionHalviHideAndAttack, HideTime)
REGISTER_CLASS(ActionHalviHideAndAttack)

// Each use makes her faster, and shows it until she dies.
class ActionHalviStatSpeedUp : public ActionEnemyBase {
  CLASS(ActionHalviStatSpeedUp, ActionEnemyBase)
 public:
  ActionHalviStatSpeedUp() { actionCommand = eActionCommand::StatSpeedUp; }

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Init may run again on the same action; the effect is made once and then kept.
    if (!mEff)
      mEff = GameSupport::CreateParticle("Effect/Monster/prf_fx_monster_halvi_skill_loop.prefab", &m_owner->object());
  }

  void OnStart(ActionParam param) override {
    // Passed as a copy, not moved as in the other actions here, because param is read again below.
    Base::OnStart(param);
    const auto how = ParamAs<ActionParamAI>(param);
    // Without AI parameters the value is 0, and OnEnd still sends the event with it.
    mValue = how ? Utility::GetRandom(how->minValue, how->maxValue, 10) : 0;
    Blend(eAnimation::Skill01);
    if (!mEff) return;
    mEff->object().SwitchOn(true);
    // OnEnd doesn't switch the effect off, so it outlasts the action; the manager is told to stop
    // it when its owner dies.
    EffectManager::Instance().RegisterStopEffAtOwnerDie(mEff.get(), m_owner.get());
  }
  Routine UpdateAction() override { return UntilPlayed(); }

  // The speed-up is sent when the action ends, not when it starts, with the value that OnStart
  // drew.
  void OnEnd() override {
    Base::OnEnd();
    mBuffEvt->Set(0, eEventSubject::Self, eEventType::EVENT_STAT_SPEED_UP, m_owner.get(), mValue, 0, 0, 0, 0, 0, 0,
                  eBuffIconType::None);
    EventMgr::Instance().SendEvent(mBuffEvt);
  }

 private:
  float mValue = 0;
  Ref<Particles> mEff;
};
REGISTER_CLASS(ActionHalviStatSpeedUp)

// Spins like a wheel, and keeps her eyes on the target.
class ActionHalviWheelAttack : public ActionEnemyAttackBase {
  CLASS(ActionHalviWheelAttack, ActionEnemyAttackBase)
 public:
  int rotateCnt = 3;  // spins

  ActionHalviWheelAttack() { actionCommand = eActionCommand::WheelAttack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    Blend(eAnimation::Attack02);
  }

  Routine UpdateAction() override {
    co_yield UntilPlayed();
    for (int spin = 0; spin < rotateCnt; ++spin) {
      // The loop has no reset of its own: it counts on Blend for a new length and a fresh
      // m_checkTime, or the second spin would be over at once. With rotateCnt at 3, Attack03 plays
      // three times between Attack02 and Attack04; at 0 it is left out.
      for (Blend(eAnimation::Attack03); m_checkTime < m_aniLength; m_checkTime += m_owner->fixedDeltaTime()) {
        FaceTarget();
        co_yield NextStep();
      }
    }
    Blend(eAnimation::Attack04);
    co_yield UntilPlayed();
  }

 private:
  void FaceTarget() {
    if (!mTargetCollider) return;
    const Vec3 centre = mTargetCollider->GetCenterPos();
    // Looks at the centre from her own height, so that she turns without tilting up or down.
    m_owner->LookAtTarget({centre.x, m_owner->object().World().position.y, centre.z});
  }

  Ref<UnitCollider> mTargetCollider;
};
DESCRIBE(ActionHalviWheelAttack, rotateCnt)
REGISTER_CLASS(ActionHalviWheelAttack)
