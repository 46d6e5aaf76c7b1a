/*
 * Defines Tomira's moves as small subclasses of shared action bases and registers them.
 * Constructors set what needs no table data, such as animation lists and command conditions; Init
 * lets the base run first and then uses mValue1 or mValue2 to alter the hits tied to an animation.
 * StrikeAni, DiveAni and LandingAni name the animations of a move, and an Init that changes hits
 * asks the same methods. The teleport also reaches into the dash to reset its chain, and the
 * perfect evade fires a projectile from the steps of its buff.
 */
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionLeapBase.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

using Attribute = Projectile::EProjectileAtkAttr;

// ---- Combos

class ActionTomiraComboAttack : public TrainedCombo {
  CLASS(ActionTomiraComboAttack, TrainedCombo)
 public:
  ActionTomiraComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack05, Attack06, Attack07, Attack08};
  }
};
REGISTER_CLASS(ActionTomiraComboAttack)

class ActionTomiraJumpComboAttack : public DivingAirCombo {
  CLASS(ActionTomiraJumpComboAttack, DivingAirCombo)
 public:
  ActionTomiraJumpComboAttack() {
    using enum eAnimation;
    attackAnimations = {AirAttack01, AirAttack02, AirAttack03};
  }
};
REGISTER_CLASS(ActionTomiraJumpComboAttack)

// ---- Held

class ActionTomiraChargeAttack : public ChargedStrike {
  CLASS(ActionTomiraChargeAttack, ChargedStrike)
 public:
  // Base::Init comes first because the lines after it read mValue1 and mValue2, and StrikeAni
  // depends on mValue1 as well.
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_tomira_charge_step01", {}, 0);
    // Both values must be above 0. As mValue1 is then positive, StrikeAni gives ChargingAttack2,
    // so the knockback goes to that animation's shots and those of ChargingAttack stay as they
    // were.
    if (mValue1 > 0 && mValue2 > 0) ChangeShots(*m_owner, StrikeAni(), Attribute::KNOCKBACK);
  }

 protected:
  void AimStrike() override { FaceMainTarget(); }
  eAnimation StrikeAni() const override {
    return mValue1 > 0 ? eAnimation::ChargingAttack2 : eAnimation::ChargingAttack;
  }
};
REGISTER_CLASS(ActionTomiraChargeAttack)

// ---- Out of a dash, or of a flinch

class ActionTomiraBoostPunchAttack : public ActionRushBase {
  CLASS(ActionTomiraBoostPunchAttack, ActionRushBase)
 public:
  // The choice follows the current mValue1 at each call: 0 gives RushAttack2, 1 gives RushAttack3.
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::RushAttack3 : eAnimation::RushAttack2; }
};
REGISTER_CLASS(ActionTomiraBoostPunchAttack)

class ActionTomiraKickAttack : public ActionRushBase {
  CLASS(ActionTomiraKickAttack, ActionRushBase)
 public:
  eAnimation StrikeAni() const override { return eAnimation::RushAttack; }
};
REGISTER_CLASS(ActionTomiraKickAttack)

class ActionTomiraEmergencyAttack : public ActionStrikeBase {
  CLASS(ActionTomiraEmergencyAttack, ActionStrikeBase)
 public:
  ActionTomiraEmergencyAttack() { AnswerOutOfFlinch(); }
  eAnimation StrikeAni() const override { return eAnimation::CounterAttack; }
};
REGISTER_CLASS(ActionTomiraEmergencyAttack)

// ---- On the jump button

class ActionTomiraBombAttack : public ActionDownStrikeBase {
  CLASS(ActionTomiraBombAttack, ActionDownStrikeBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Asking StrikeAni keeps the knockback on the animation this move names, even if the override
    // below is changed to another one.
    if (mValue1 >= 1) ChangeShots(*m_owner, StrikeAni(), Attribute::KNOCKBACK);
  }
  eAnimation StrikeAni() const override { return eAnimation::EvadeCharge2; }
};
REGISTER_CLASS(ActionTomiraBombAttack)

class ActionTomiraExplostionPunchAttack : public ActionDownStrikeBase {
  CLASS(ActionTomiraExplostionPunchAttack, ActionDownStrikeBase)
 public:
  // StrikeAni isn't overridden here, so the groggy shots are those of the base's own strike
  // animation. This skill looks at mValue2, where the bomb attack above looks at mValue1.
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue2 > 0) ChangeShots(*m_owner, StrikeAni(), Attribute::GROGGY);
  }
};
REGISTER_CLASS(ActionTomiraExplostionPunchAttack)

// ---- She vanishes upward and comes down on her target

class ActionTomiraTeleportAttack : public ActionLeapBase {
  CLASS(ActionTomiraTeleportAttack, ActionLeapBase)
 public:
  // The move answers to its own command, Teleport, and puts Defence, the command under which
  // EndChain finds the dash, in both its condition and its cancel list.
  ActionTomiraTeleportAttack() {
    actionCommand = eActionCommand::Teleport;
    conditionActionCommand = cancelActionCommand = {eActionCommand::Defence};
    superArmor = eSuperArmor::Lv1;
    m_homingSpeed = 10;
    m_homesInLeap = m_hopsIntoDive = false;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // LandingAni depends on mValue2, so only the landing in use gets the UpperAttack blow:
    // EvadeDouble_2 when mValue2 is above 0, otherwise EvadeDouble_1.
    if (mValue1 > 0) ChangeBlows(*m_owner, LandingAni(), eBehaviour::UpperAttack);
  }
  // Base::OnStart runs first, as mDest is read after it. The body is then set 60 percent of the
  // way there with its rotation kept: from x 0 towards x 10 she goes to x 6.
  void OnStart(ActionParam param) override {
    constexpr float kOnTheWay = 0.6f;
    Base::OnStart(param);
    const Place here = m_owner->object().World();
    // Her present height goes in here so that the blend moves her sideways only; mDest.y would
    // pull her up or down.
    const Vec3 dest{mDest.x, here.position.y, mDest.z};
    m_owner->SetInitialRigidBodyPos(Lerp(here.position, dest, kOnTheWay), here.rotation);
  }
  void OnEnd() override {
    Base::OnEnd();
    EndChain();
  }
  // A cancelled move must reset the dash chain just as a finished one does, or the dash would keep
  // its count from before the teleport.
  void OnCancel() override {
    Base::OnCancel();
    EndChain();
  }

 protected:
  eAnimation DiveAni() const override { return eAnimation::EvadeDouble; }
  eAnimation LandingAni() const override { return mValue2 > 0 ? eAnimation::EvadeDouble_2 : eAnimation::EvadeDouble_1; }

 private:
  void EndChain() {
    if (auto* dash = m_owner->actionSystem()->GetAction<ActionDash>(eActionCommand::Defence)) dash->InitChainCount();
  }
};
REGISTER_CLASS(ActionTomiraTeleportAttack)

// ---- A perfect evade lets a blade loose

class ActionTomiraEvadeBlade : public ActionExtreamEvade {
  CLASS(ActionTomiraEvadeBlade, ActionExtreamEvade)
 public:
  // Builds the blade once and keeps it: OnStart only sets its duration, and OnEvadingBuffStep
  // fires it. The two table values are independent, mValue2 picking the prefab and mValue1 the
  // last argument of the event.
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mPjtBlade = GameSupport::CreateProjectile(mValue2 > 0 ? "Projectile/pjt_character_tomira_blade_02.prefab"
                                                          : "Projectile/pjt_character_tomira_blade.prefab");
    mAniEvt = AniEvent::CreateEvent(eBehaviour::Projectile, 0, eHitDirection::None, eAttackDirection::Skip, 0, 0,
                                    mValue1 > 0 ? 0.6f : 0.4f);
    mPjtInfo = AniEvent::CreateProjectileInfo(mPjtBlade.get());
    mPjtInfo.boneName = "root";
    mPjtInfo.attach = mPjtInfo.followParentRot = true;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    constexpr float kLonger = 1.5f;
    const float duration = Tables::Battle().BuffDuration * kLonger;
    // With a BuffDuration of 4, blade and buff both get 6. The blade's share is written before the
    // buff starts, so it is in place by the time a step fires it.
    if (mPjtBlade) mPjtBlade->duration = duration;
    StartEvadingBuff(duration);
  }

 protected:
  void OnEvadingBuffStep(float passed) override {
    // Only a step with passed at 0 gets by, so the blade isn't fired again on the later steps of
    // the same buff. A blade that couldn't be created is skipped as well.
    if (passed > 0 || !mPjtBlade) return;
    mPjtBlade->Fire(m_owner.get(), eToExecuteType::Unit, mAniEvt, mPjtInfo, m_owner->evadedTarget(), TableId);
  }

 private:
  Ref<Projectile> mPjtBlade;
  std::shared_ptr<sEvent> mAniEvt;
  sProjectileInfo mPjtInfo;
};
REGISTER_CLASS(ActionTomiraEvadeBlade)

// ---- The ultimate

class ActionTomiraUSkill : public ActionUSkillBase {
  CLASS(ActionTomiraUSkill, ActionUSkillBase)
 public:
  // This ultimate differs from its base only in its ids: the table id is set at construction, the
  // effect ids when LoadEffect is called.
  ActionTomiraUSkill() { mTableId = 11301; }
  void LoadEffect() override {
    mCameraEffId = 50025;
    mGroundEffId = 50026;
  }
};
REGISTER_CLASS(ActionTomiraUSkill)
