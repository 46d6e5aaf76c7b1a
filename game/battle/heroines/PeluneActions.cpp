/*
 * Defines the combos, charged whirl, dash and evade attacks, leaping throw and ultimate of one
 * heroine as registered actions. Many follow one pattern: Init reads the skill values after
 * Base::Init and changes the shots or blows of an animation, and StrikeAni() says which one is
 * played. The whirl and the leap are routines that go from stage to stage, waiting for each to
 * finish. The perfect evade ties a moon effect and two debuffs to the same duration.
 */
#include "engine/effects/Particles.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

// ---- Combos

class ActionPeluneComboAttack : public TrainedCombo {
  CLASS(ActionPeluneComboAttack, TrainedCombo)
 public:
  ActionPeluneComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack02, Attack03, Attack04_1};
  }
};
REGISTER_CLASS(ActionPeluneComboAttack)

class ActionPeluneAirComboAttack : public DivingAirCombo {
  CLASS(ActionPeluneAirComboAttack, DivingAirCombo)
};
REGISTER_CLASS(ActionPeluneAirComboAttack)

// ---- Held: a whirl that goes on for each point of the skill

class ActionPeluneChargeAttack : public ActionChargeAttack {
  CLASS(ActionPeluneChargeAttack, ActionChargeAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_pelune_charge_step01", "prf_fx_pelune_charge_step01", 1);
  }
  Routine UpdateAction() override {
    co_yield Charge();
    if (!Discharge()) co_return;
    ShowSkillNames({m_data});
    AimAtMainTarget();
    Play(eAnimation::AttackCharge);
    co_yield Seconds(m_aniLength);

    // A target kept from an earlier charge would count as already faced, and she would not turn to
    // it.
    mTarget = nullptr;
    // One round for each whole point: 3.8 gives three, and 0 goes straight from the opening strike
    // to the closing one.
    for (int left = static_cast<int>(mValue1); left > 0; --left) {
      // Play() opens each round, and the loop counts on it to set m_aniLength and start
      // m_checkTime over. Following at each step lets her turn in the middle of a round.
      for (Play(eAnimation::AttackCharge_1); m_checkTime < m_aniLength; m_checkTime += m_owner->fixedDeltaTime()) {
        FollowTarget();
        co_yield NextStep();
      }
    }
    Play(eAnimation::AttackCharge_2);
    co_yield Seconds(m_aniLength);
  }
  // The SP drain has to be taken off on both ways out, here and in OnCancel, or it would go on
  // after the whirl.
  void OnEnd() override {
    Base::OnEnd();
    StopSpendingSp();
  }
  void OnCancel() override {
    Base::OnCancel();
    StopSpendingSp();
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::AttackCharge_1); }

 private:
  // A turn toward whom she hit last, or the nearest.
  void FollowTarget() {
    BaseEnemyMgr* enemies = BattleAround::Enemies();
    auto hit = m_owner->listHitTarget();
    // Units she has hit come first, and the nearest enemy is only the fallback. There may be no
    // enemy manager, in which case she goes straight to the fallback.
    Unit* target = enemies ? enemies->GetNearestTarget(m_owner.get(), hit) : nullptr;
    if (!target) {
      target = NearestEnemy();
      mTarget = nullptr;  // until she hits somebody, she keeps turning
    }
    // A unit she has hit is turned to once. After hitting A she turns and remembers it, later
    // steps with A return here, and a hit on B that makes B the nearer one turns her again.
    if (!target || target == mTarget.get()) return;
    m_owner->cmptRotate()->UpdateRotation(target->object().World().position - m_owner->object().World().position, false,
                                          1);
    mTarget = target;
  }
  void StopSpendingSp() { m_owner->cmptBuffDebuff()->RemoveDebuff(eEventType::EVENT_DEBUFF_DECREASE_SP); }

  Ref<Unit> mTarget;
};
REGISTER_CLASS(ActionPeluneChargeAttack)

// ---- Out of a dash or a flinch

class ActionPeluneDashAttack : public ActionRushBase {
  CLASS(ActionPeluneDashAttack, ActionRushBase)
 public:
  ActionPeluneDashAttack() { cancelActionCommand = {eActionCommand::TimingHoldAttack}; }
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::DashAttack_1 : eAnimation::DashAttack; }
};
REGISTER_CLASS(ActionPeluneDashAttack)

class ActionPeluneEmergencyAttack : public ActionStrikeBase {
  CLASS(ActionPeluneEmergencyAttack, ActionStrikeBase)
 public:
  ActionPeluneEmergencyAttack() { AnswerOutOfFlinch(); }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // A first value below 1 leaves the shots as they are.
    if (mValue1 >= 1) ChangeShots(*m_owner, eAnimation::EvadeCounter, Projectile::EProjectileAtkAttr::KNOCKBACK);
  }
  eAnimation StrikeAni() const override { return eAnimation::EvadeCounter; }
};
REGISTER_CLASS(ActionPeluneEmergencyAttack)

class ActionPeluneEvadeDoubleAttack : public ActionStrikeBase {
  CLASS(ActionPeluneEvadeDoubleAttack, ActionStrikeBase)
 public:
  ActionPeluneEvadeDoubleAttack() {
    AnswerOnTheGround(eActionCommand::Teleport);
    extraCancelCondition = kOtherSkills;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // StrikeAni() depends on the first value, so the stun goes to the shots of the animation that
    // will really play: with both values at 1 that is EvadeDouble_1, and with the first at 0 it is
    // EvadeDouble.
    if (mValue2 >= 1) ChangeShots(*m_owner, StrikeAni(), Projectile::EProjectileAtkAttr::STUN);
  }
  eAnimation StrikeAni() const override { return mValue1 >= 1 ? eAnimation::EvadeDouble_1 : eAnimation::EvadeDouble; }
};
REGISTER_CLASS(ActionPeluneEvadeDoubleAttack)

class ActionPeluneEvadeDouble2Attack : public ActionStrikeBase {
  CLASS(ActionPeluneEvadeDouble2Attack, ActionStrikeBase)
 public:
  ActionPeluneEvadeDouble2Attack() {
    AnswerOnTheGround(eActionCommand::Teleport);
    extraCancelCondition = kOtherSkills;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Any value above 0 is enough here, so 0.5 already changes the blows, while the shots of the
    // double evade above need 1.
    if (mValue1 > 0) ChangeBlows(*m_owner, eAnimation::EvadeDouble2, eBehaviour::GroggyAttack);
  }
  eAnimation StrikeAni() const override { return eAnimation::EvadeDouble2; }
};
REGISTER_CLASS(ActionPeluneEvadeDouble2Attack)

// ---- On the jump button

class ActionPeluneEvadeCharge2Attack : public ActionDownStrikeBase {
  CLASS(ActionPeluneEvadeCharge2Attack, ActionDownStrikeBase)
 public:
  eAnimation StrikeAni() const override { return mValue1 >= 1 ? eAnimation::EvadeCharge2_1 : eAnimation::EvadeCharge2; }
  // She keeps aiming only up to the blow; the rest of the animation plays out without further
  // turning.
  Routine UpdateAction() override {
    co_yield AimUntilBlow();
    co_yield UntilPlayed();
  }
};
REGISTER_CLASS(ActionPeluneEvadeCharge2Attack)

// She leaps at her target and throws from the top of the jump.
class ActionPeluneEvadeChargeAttack : public ActionSelectSkillBase {
  CLASS(ActionPeluneEvadeChargeAttack, ActionSelectSkillBase)
 public:
  ActionPeluneEvadeChargeAttack() {
    AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack);
    extraCancelCondition = kOtherSkills;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue1 >= 1) ChangeShots(*m_owner, eAnimation::EvadeCharge, Projectile::EProjectileAtkAttr::STUN);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
  }
  Routine UpdateAction() override {
    // Contact is off for the approach and the rise, so that enemies in the way do not stop her,
    // and on again before the throw.
    TouchEnemies(false);
    // The move along the ground comes before the jump, so the leap starts from the nearer place.
    ComeNearer();
    m_owner->PlayAniImmediate(eAnimation::Jump01);
    Leap();
    co_yield Rise();

    TouchEnemies(true);
    Play(eAnimation::EvadeCharge);
    Aim();
    co_yield UntilPlayed();

    m_owner->PlayAniImmediate(eAnimation::Jump02);
    co_yield Fall(false);
    co_yield PlayOut(eAnimation::Jump03);
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::EvadeCharge); }

 private:
  void ComeNearer() {
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    // Without a target she leaps from where she stands.
    if (!target) return;
    constexpr float kShare = 0.6f;  // of the way
    const Vec3 here = m_owner->object().World().position;
    Vec3 there = m_owner->GetTargetCapsuleEdgePos(target->Owner.get());
    there.y = here.y;
    // She covers 0.6 of the way to the edge of the target's capsule: from 10 away she moves 6 and
    // leaves 4. The height is her own, so the step stays level, and her facing does not change.
    m_owner->SetInitialRigidBodyPos(here + (there - here) * kShare, m_owner->object().World().rotation);
  }
};
REGISTER_CLASS(ActionPeluneEvadeChargeAttack)

// ---- A perfect evade: the moon weighs on every enemy

class ActionPeluneExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionPeluneExtreamEvade, ActionExtreamEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Made once, hidden, and used again for each evade. It is not given her object, so OnStart has
    // to place it by hand.
    mPsStart = GameSupport::CreateParticle("Effect/Character/prf_fx_pelune_evasion.prefab", nullptr);
    ShowMoon(false);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    const float duration = Tables::Battle().BuffDuration + mValue3;
    // Moved before it is shown, so that it does not flash up at the place of the last evade.
    if (mPsStart) mPsStart->object().SetPosition(m_owner->object().World().position);
    ShowMoon(true);
    StartEvadingBuff(duration);
    // Both debuffs last as long as her own buff: a BuffDuration of 5 with a third value of 1 gives
    // 6 for all three.
    Weaken(eEventSubject::ActiveEnemies, eEventType::EVENT_DEBUFF_SPEED_DOWN, mValue1, duration,
           eBuffIconType::Debuff_Speed);
    Weaken(eEventSubject::ActiveEnemies, eEventType::EVENT_DEBUFF_DMG_RATE_UP, mValue2, duration,
           eBuffIconType::Debuff_Def);
  }

 protected:
  // The moon stays for as long as the buff does, even if the evade itself is over sooner.
  void OnEvadingBuffEnd() override { ShowMoon(false); }

 private:
  void ShowMoon(bool show) {
    if (mPsStart) mPsStart->object().SwitchOn(show);
  }

  Ref<Particles> mPsStart;
};
REGISTER_CLASS(ActionPeluneExtreamEvade)

// ---- The ultimate

class ActionPeluneUSkill : public ActionUSkillBase {
  // Only ids are set here; the course of the ultimate lies in ActionUSkillBase.
  CLASS(ActionPeluneUSkill, ActionUSkillBase)
 public:
  ActionPeluneUSkill() { mTableId = 12301; }
  void LoadEffect() override {
    mCameraEffId = 50027;
    mGroundEffId = 50028;
  }
};
REGISTER_CLASS(ActionPeluneUSkill)
