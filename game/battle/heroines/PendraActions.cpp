/*
 * Holds the moves of a heroine who fights with shots and lightning. Many of them pick animations
 * or change blows by their table values once the base Init has run; UpdateAction then goes on as a
 * coroutine that plays an animation and yields until its time is up. Two moves share
 * PendraPressedCombo, which goes from step to step as long as presses come. The guard and the
 * aiming handles act on the whole unit, so the moves that use them switch them off in both OnEnd
 * and OnCancel.
 */
#include "game/battle/heroines/PendraActions.h"

#include <algorithm>
#include <optional>

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/battle/actions/ActionAirDownAttack.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/actions/ActionUpperJump.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/heroines/StormField.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/IKObject.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"

// ---- Her guard: she takes less damage while a move of hers runs

static int GuardOf(const GameTable::CharacterSkillPassive::Param* skill) {
  // The key under which Guard adds the reduction and Unguard finds it again, so both must be given
  // the same row. An ID of 3101 gives 31010; without a row the key is 0.
  return skill ? skill->ID * 10 : 0;
}

static void Guard(Unit& owner, const GameTable::CharacterSkillPassive::Param* skill, float percent, int tableId) {
  using Stats = UnitBuffStats;
  if (!owner.unitBuffStats()) return;
  // No time limit is asked for, so the reduction stays until Unguard takes it off; a move that
  // calls Guard needs Unguard on each way out.
  constexpr int kAlways = -1;
  owner.unitBuffStats()->AddBuffStat(eBuffDebuffType::Buff, GuardOf(skill), Stats::eBuffStatType::Damage,
                                     Stats::eIncreaseType::Decrease, percent / 100, kAlways, eToExecuteType::Unit,
                                     eBOConditionType::None, eBOConditionType::None, eBOAtkConditionType::None, tableId,
                                     false);
}

static void Unguard(Unit& owner, const GameTable::CharacterSkillPassive::Param* skill) {
  if (owner.unitBuffStats()) owner.unitBuffStats()->RemoveBuffStat(GuardOf(skill));
}

// ---- The combo on the ground

REGISTER_CLASS(ActionPendraComboAttack)

ActionPendraComboAttack::ActionPendraComboAttack() {
  using enum eAnimation;
  attackAnimations = {Attack01, Attack02, Attack03, Attack04};
  IsRepeatSkill = true;
}

void ActionPendraComboAttack::StartAttack() {
  Base::StartAttack();
  Guard(*m_owner, m_data, mValue1, TableId);
}

// Takes the last blow over from the base when an AI drives her and the ground skill is there.
// Under a player the same passage is made by Pendra::OnEventSpecialAtk, which needs a press and
// tests the same cut frame.
Routine ActionPendraComboAttack::UpdateAction() {
  const bool goesOn = m_owner->AI() && m_owner->actionSystem()->HasAction(eActionCommand::GroundSkillCombo);
  if (!goesOn || !IsLastAttack()) {
    co_yield Base::UpdateAction();
    co_return;
  }
  // The base routine does not run on this path, so the clock is moved on here; otherwise the cut
  // would never be reached. With a cut at 0.5 s and steps of 0.02 s it takes about 25 rounds.
  while (!IsAfterLastAttackCutFrame()) {
    m_checkTime += m_owner->fixedDeltaTime();
    co_yield NextStep();
  }
  SetNextAction(eActionCommand::GroundSkillCombo, nullptr);
}

void ActionPendraComboAttack::OnEnd() {
  Base::OnEnd();
  Unguard(*m_owner, m_data);
}
void ActionPendraComboAttack::OnCancel() {
  Base::OnCancel();
  Unguard(*m_owner, m_data);
}

// A move of steps, each of which a press during the one before it asks for. It begins and ends by itself.
class PendraPressedCombo : public ActionSelectSkillBase {
  CLASS(PendraPressedCombo, ActionSelectSkillBase)
 public:
  // The same object can serve several runs, so a press or a finish left from the last one must not
  // count in this one.
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    m_pressed = m_finishes = false;
  }
  // Only remembers that a press came: three presses during one step still ask for one further
  // step. Once the finish has begun, presses are dropped.
  void OnUpdating(ActionParam) override {
    if (!m_finishes) m_pressed = true;
  }

 protected:
  // Plays first, then as many of m_steps as are asked for, then last. With presses during first
  // and during step 1 but none in step 2, it plays first, step 1, step 2 and last. It returns as
  // soon as last has started, so the caller has to wait that animation out.
  Routine Steps(eAnimation first, eAnimation last) {
    Play(first);
    co_yield Follow(m_aniLength);
    for (eAnimation step : m_steps) {
      if (!std::exchange(m_pressed, false)) break;
      Play(step);
      co_yield Follow(m_aniLength);
    }
    m_finishes = true;
    Play(last);
  }
  virtual void FollowTarget() = 0;  // each step of the way
  // Counts on from the m_checkTime it finds and sets nothing back, so each call stands behind a
  // Play and gets a length of that animation.
  Routine Follow(float seconds) {
    while (m_checkTime < seconds) {
      FollowTarget();
      m_checkTime += m_owner->fixedDeltaTime();
      co_yield NextStep();
    }
  }

  std::vector<eAnimation> m_steps;
  bool m_finishes = false;

 private:
  bool m_pressed = false;
};

class ActionPendraGroundSkillCombo : public PendraPressedCombo {
  CLASS(ActionPendraGroundSkillCombo, PendraPressedCombo)
 public:
  ActionPendraGroundSkillCombo() {
    actionCommand = eActionCommand::GroundSkillCombo;
    conditionActionCommand = {eActionCommand::Attack01};
    extraCondition = {eActionCondition::Grounded};
    extraCancelCondition = kOtherSkills;
    using enum eAnimation;
    m_steps = {GroundSkillCombo01, GroundSkillCombo02, GroundSkillCombo03, GroundSkillCombo04};
  }
  // mValue1 does two things in this move: here it raises the blows of the four pressed steps, and
  // in OnStart it is the percent of the guard. The opening and the finish are not in m_steps and
  // are not raised.
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    RaiseBlows(*m_owner, m_steps, mValue1);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    Guard(*m_owner, m_data, mValue1, TableId);
  }
  // Without automatic targeting each press also turns her to the stick. The test of m_finishes
  // matches the one in the base, so a press that no longer counts does not turn her either.
  void OnUpdating(ActionParam param) override {
    if (!m_finishes && !FSaveData::Instance().AutoTargetingSkill) TurnToStick();
    Base::OnUpdating(param);
  }
  Routine UpdateAction() override {
    // Chosen once for the whole move. With automatic targeting off it is null, FollowTarget then
    // does nothing, and the stick alone sets her direction.
    mTarget = FSaveData::Instance().AutoTargetingSkill ? m_owner->GetMainTargetCollider(true) : nullptr;
    co_yield Steps(eAnimation::PrepareGroundSkillCombo, eAnimation::FinishGroundSkillCombo);
    co_yield Follow(m_aniLength);
  }
  void OnEnd() override {
    Base::OnEnd();
    Unguard(*m_owner, m_data);
  }
  void OnCancel() override {
    Base::OnCancel();
    Unguard(*m_owner, m_data);
  }

 protected:
  void FollowTarget() override {
    if (mTarget) m_owner->LookAtTarget(mTarget->GetCenterPos());
  }

 private:
  Ref<UnitCollider> mTarget;
};
REGISTER_CLASS(ActionPendraGroundSkillCombo)

// ---- Up with the target, and shots at it from below

class ActionPendraUpperAttack : public ActionUpperAttack {
  CLASS(ActionPendraUpperAttack, ActionUpperAttack)
 public:
  Routine UpdateAction() override {
    co_yield UntilCut();
    if (m_owner->GetMainTargetCollider(true)) SetNextAction(eActionCommand::AirShotAttack, nullptr);
  }
};
REGISTER_CLASS(ActionPendraUpperAttack)

// Her hands and her back follow the target until she lets them sink.
class ActionPendraAirShotAttack : public PendraPressedCombo {
  CLASS(ActionPendraAirShotAttack, PendraPressedCombo)
 public:
  ActionPendraAirShotAttack() {
    actionCommand = eActionCommand::AirShotAttack;
    superArmor = eSuperArmor::Lv1;
    IsRepeatSkill = ExplicitStartCoolTime = true;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    using enum eAnimation;
    Base::Init(tableId, extraRows);
    m_steps = {AirShot01, AirShot02, AirShot03};
    if (mValue1 > 0) m_steps = {AirShot04, AirShot05, AirShot06};
  }
  // The handles aim from the opening through the steps and up to the cut of the finish; then they
  // are let go, and the rest of the finish plays without aim.
  Routine UpdateAction() override {
    mTarget = m_owner->GetMainTargetCollider(true);
    if (mTarget) m_owner->LookAtTarget(mTarget->GetCenterPos());
    m_owner->EnableIK(static_cast<bool>(mTarget));  // without a target she shoots ahead
    co_yield Steps(eAnimation::PrepareAirShot, eAnimation::FinishAirShot);
    co_yield Follow(m_aniCutFrameLength);
    m_owner->EnableIK(false);
    co_yield UntilPlayed();
  }
  // The routine may be broken off before it lets the handles go. They belong to the unit, so left
  // on they would go on pulling at her hands and back in her next move.
  void OnEnd() override {
    Base::OnEnd();
    m_owner->EnableIK(false);
  }
  void OnCancel() override {
    Base::OnCancel();
    m_owner->EnableIK(false);
  }

 protected:
  void FollowTarget() override {
    if (!mTarget || !mTarget->Owner) return;
    MoveHandle(eBipedIK::LeftHand, mTarget->GetCenterPos());
    MoveHandle(eBipedIK::RightHand, mTarget->GetCenterPos());
    constexpr float kHead = 0.9f, kBent = 0.55f;
    const Vec3 centre = m_owner->GetCenterPos(), forward = m_owner->object().Forward();
    // With her centre at (0, 1, 0), facing along z, and the target's head at height 6, this point
    // becomes (0, 6, 1.5); the other end lies behind her at (0, 1, -3). Only the height comes from
    // the target, so her back bends up or down and not to the side.
    Vec3 above = centre + forward * 1.5f;
    above.y = mTarget->Owner->GetHeadPos(kHead).y;
    MoveHandle(eBipedIK::Body, Slerp(centre - forward * 3, above, kBent));
  }

 private:
  void MoveHandle(eBipedIK part, Vec3 place) {
    // Pendra::PrepareToAim binds nothing on a rig without a biped IK, hence the tests for a
    // missing handle.
    const Unit::sIKObject* handle = m_owner->GetIKObject(part);
    if (handle && handle->targetMovement) handle->targetMovement->SetPosition(place);
  }

  Ref<UnitCollider> mTarget;
};
REGISTER_CLASS(ActionPendraAirShotAttack)

class ActionPendraUpperJump : public ActionUpperJump {
  CLASS(ActionPendraUpperJump, ActionUpperJump)
 public:
  eAnimation GetStartAni() const override { return eAnimation::Jump01; }
};
REGISTER_CLASS(ActionPendraUpperJump)

class ActionPendraJumpComboAttack : public DivingAirCombo {
  CLASS(ActionPendraJumpComboAttack, DivingAirCombo)
};
REGISTER_CLASS(ActionPendraJumpComboAttack)

class ActionPendraAirDownAttack : public ActionAirDownAttack {
  CLASS(ActionPendraAirDownAttack, ActionAirDownAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    m_curAni = GetEndStateAni();
  }
  eAnimation GetEndStateAni() const override {
    return mValue2 > 0 ? eAnimation::GestureSkill03_2 : eAnimation::GestureSkill03_1;
  }
};
REGISTER_CLASS(ActionPendraAirDownAttack)

// ---- On the jump button: she sinks slowly, and shoots all the way

class ActionPendraJumpSlowFallingAttack : public ActionSelectSkillBase {
  CLASS(ActionPendraJumpSlowFallingAttack, ActionSelectSkillBase)
 public:
  ActionPendraJumpSlowFallingAttack() { AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack); }

  Routine UpdateAction() override {
    CmptJump& jump = *m_owner->cmptJump();
    TouchEnemies(false);
    Play(eAnimation::Jump01);
    jump.StartJump(jump.jumpPower(), false, 0);
    co_yield Rise();

    ShowSkillNames({m_data});
    Play(eAnimation::PrepareSlowFallingAttack);
    jump.StartShortJump(kGravityRatio * jump.m_shortJumpPowerRatio, false, 0);
    // The hop is moved by hand here, one UpdateJump a step, for as long as the preparation plays;
    // after that the rigid body takes over the fall.
    for (; m_checkTime < m_aniLength; m_checkTime += m_owner->fixedDeltaTime()) {
      jump.UpdateJump();
      co_yield NextStep();
    }

    m_owner->SetFallingRigidBody(true);
    Play(eAnimation::SlowFallingAttack);
    Vec3 velocity;
    // Ends within 0.3 of the ground as well as on it, so the landing animation can start before
    // she touches down. The fall has no set length, so its animation is played anew whenever it
    // has run out.
    while (!m_owner->isGrounded && !m_owner->IsBeforeGround(0.3f)) {
      if (m_checkTime >= m_aniLength) Play(eAnimation::SlowFallingAttack);
      velocity = Sink(velocity);
      m_checkTime += m_owner->fixedDeltaTime();
      co_yield NextStep();
    }
    co_yield PlayOut(eAnimation::FinishSlowFallingAttack);
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::PrepareSlowFallingAttack); }

 private:
  static constexpr float kGravityRatio = 0.7f;

  // Takes so much of the gravity away. A pause stops the body, which then goes on as it did before.
  Vec3 Sink(Vec3 before) {
    // With mValue1 at 20 the share is 0.7 * 1.2 = 0.84, and a pull of 10 acts like 1.6. At 30 it
    // would be 0.91 and is cut to 0.903, so part of the pull remains and she still comes down.
    const float ratio = std::clamp(kGravityRatio * (1 + mValue1 / 100), kGravityRatio, 0.903f);
    Body& body = *m_owner->rigidBody();
    // A velocity of exactly zero is taken for the mark of a pause. The caller hands back what the
    // last call returned; at the first step that is zero too, and nothing changes.
    if (body.velocity == Vec3()) body.velocity = before;
    body.AddVelocity(Physics::Gravity() * (-ratio * Clock::kStepTime));
    return body.velocity;
  }
};
REGISTER_CLASS(ActionPendraJumpSlowFallingAttack)

// ---- Out of a dash, or of a flinch

class ActionPendraRushAttack : public ActionRushBase {
  CLASS(ActionPendraRushAttack, ActionRushBase)
 public:
  ActionPendraRushAttack() {
    conditionActionCommand.clear();
    extraCondition.clear();
    extraCancelCondition.clear();
    mDist = 15;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // From 1 up to below 2 the usual strike makes groggy. From 2 on StrikeAni picks the other
    // animation, so there is nothing to change on this one.
    if (mValue1 >= 1 && mValue1 < 2) ChangeBlows(*m_owner, eAnimation::RushAttack, eBehaviour::GroggyAttack);
  }
  eAnimation StrikeAni() const override { return mValue1 >= 2 ? eAnimation::RushAttack2 : eAnimation::RushAttack; }
};
REGISTER_CLASS(ActionPendraRushAttack)

class ActionPendraEmergencyAttack : public ActionStrikeBase {
  CLASS(ActionPendraEmergencyAttack, ActionStrikeBase)
 public:
  ActionPendraEmergencyAttack() { AnswerOutOfFlinch(); }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue1 >= 1) ChangeBlows(*m_owner, eAnimation::EvadeCounter, eBehaviour::KnockBackAttack);
  }
  eAnimation StrikeAni() const override { return eAnimation::EvadeCounter; }
};
REGISTER_CLASS(ActionPendraEmergencyAttack)

// ---- Held attacks

class ActionPendraChargeHomingAttack : public ChargedStrike {
  CLASS(ActionPendraChargeHomingAttack, ChargedStrike)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_pendra_charge_step01", "prf_fx_pendra_charge_step02", 1);
  }
  Routine UpdateAction() override {
    co_yield Base::UpdateAction();
    if (mValue2 > 0) ChangeShots(*m_owner, StrikeAni(), Projectile::EProjectileAtkAttr::KNOCKBACK);
  }

 protected:
  void AimStrike() override { FaceMainTarget(); }
  eAnimation StrikeAni() const override {
    return mValue1 > 0 ? eAnimation::ChargingAttack2 : eAnimation::ChargingAttack;
  }
};
REGISTER_CLASS(ActionPendraChargeHomingAttack)

class ActionPendraChargeLightningBallAttack : public AimedCharge {
  CLASS(ActionPendraChargeLightningBallAttack, AimedCharge)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_pendra_charge_step01", "prf_fx_pendra_charge_step02", 1);
  }

 protected:
  eAnimation StrikeAni() const override {
    // Asked from the highest down, since a value of 3 also passes the lower tests; 2.5 gives
    // ChargeEnd3.
    if (mValue1 >= 3) return eAnimation::ChargeEnd4;
    if (mValue1 >= 2) return eAnimation::ChargeEnd3;
    return mValue1 >= 1 ? eAnimation::ChargeEnd2 : eAnimation::ChargeEnd;
  }
};
REGISTER_CLASS(ActionPendraChargeLightningBallAttack)

// ---- What a perfect evade leaves in the air

class ActionPendraEvadeElectrostatic : public StormField {
  CLASS(ActionPendraEvadeElectrostatic, StormField)
 public:
  float ElectrostaticInterval = 0.8f;     // seconds
  float ElectrostaticDamageRatio = 1.6f;  // of her attack power
  float ElectrostaticRange = 8;           // metres
  int ElectrostaticTargetCount = 1;

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // The values are added to the defaults above: 0.4 in mValue1 makes the ratio 2.0, and 2.9 in
    // mValue3 adds two targets. Nothing sets them back, so a second Init on the same object would
    // add them again.
    ElectrostaticDamageRatio += mValue1;
    ElectrostaticRange += mValue2;
    ElectrostaticTargetCount += static_cast<int>(mValue3);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    mOwnerPlayer->ExtreamEvading = false;  // she may evade again while it crackles
    EffectManager::Instance().Play(m_owner.get(), kField, EffectManager::eType::Common, Duration());
  }

 protected:
  float Interval() const override { return ElectrostaticInterval; }
  void Discharge() override {
    constexpr int kHitEffect = 203;
    Targets targets = Around(m_owner->object().World().position, ElectrostaticRange);
    // Keeps the first so many of the targets. The lower bound of 0 matters because a negative
    // count turned into size_t would be huge and limit nothing.
    targets.resize(std::min(targets.size(), static_cast<std::size_t>(std::max(ElectrostaticTargetCount, 0))));
    Strike(targets, eBehaviour::Attack, kHitEffect, ElectrostaticDamageRatio);
  }
  void OnEvadingBuffEnd() override {
    EffectManager::Instance().StopEffImmediate(kField, EffectManager::eType::Common, nullptr);
  }

 private:
  static constexpr int kField = 50007;
};
REGISTER_CLASS(ActionPendraEvadeElectrostatic)

// A rod at the place of the enemy that she evaded: who comes near is stunned.
class ActionPendraEvadeLightningRod : public StormField {
  CLASS(ActionPendraEvadeLightningRod, StormField)
 public:
  float StunRange = 4;  // metres

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    StunRange += mValue1;
    mLightningRodDamageRatio += mValue2;
    if (mValue1 > 0) mEffId = 204;
  }
  void OnStart(ActionParam param) override {
    mRodPos.reset();
    mRodShows = false;
    Base::OnStart(param);
  }

 protected:
  float Interval() const override { return 0.4f; }
  void Discharge() override {
    // Settled at the first discharge and kept: the rod stays there though she and the enemy move
    // on.
    if (!mRodPos) mRodPos = PlaceOfRod();
    Targets targets = Around(*mRodPos, StunRange);
    // Stunned enemies are passed over, so a stun is not renewed while it lasts, but one who is
    // still near afterwards is struck again. Dropping targets without a unit also makes the use of
    // targets[0]->Owner below valid.
    std::erase_if(targets, [](const Ref<UnitCollider>& target) { return !target->Owner || IsStunned(*target->Owner); });
    if (targets.empty()) return;
    if (!std::exchange(mRodShows, true))
      EffectManager::Instance().Play(targets[0]->Owner.get(), mEffId, EffectManager::eType::Common, Duration());
    Strike(targets, eBehaviour::StunAttack, 0, mLightningRodDamageRatio);
  }
  void OnEvadingBuffEnd() override {
    EffectManager::Instance().StopEffImmediate(mEffId, EffectManager::eType::Common, nullptr);
  }

 private:
  static bool IsStunned(const Unit& unit) {
    const auto* hit = unit.actionSystem() ? dynamic_cast<ActionHit*>(unit.actionSystem()->currentAction()) : nullptr;
    return hit && hit->State == ActionHit::eState::Stun;
  }

  Vec3 PlaceOfRod() const {
    // Takes the place of the enemy on the ground and her own height: from (0, 0, 0) an enemy at
    // (3, 5, 4) gives (3, 0, 4). Without an evaded enemy the rod stands where she is.
    const Vec3 here = m_owner->object().World().position;
    const Vec3 there = m_owner->evadedTarget() ? m_owner->evadedTarget()->object().World().position : here;
    return {there.x, here.y, there.z};
  }

  float mLightningRodDamageRatio = 0.3f;
  int mEffId = 202;
  std::optional<Vec3> mRodPos;
  bool mRodShows = false;
};
REGISTER_CLASS(ActionPendraEvadeLightningRod)

// ---- The ultimate

class ActionPendraUSkill : public ActionUSkillBase {
  CLASS(ActionPendraUSkill, ActionUSkillBase)
 public:
  ActionPendraUSkill() { mTableId = 3301; }
  // Apart from the table row, these two effect ids are all that she sets herself; the course of
  // the move is the base's.
  void LoadEffect() override {
    mCameraEffId = 50005;
    mGroundEffId = 50006;
  }
};
REGISTER_CLASS(ActionPendraUSkill)
