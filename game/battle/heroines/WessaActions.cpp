/*
 * Defines Wessa's moves on top of the shared action bases and registers them. Init lets the base
 * run first and then turns mValue1 into other hits on the animations a move may play. Where a move
 * has phases of its own, as the following slash and the double rush do, UpdateAction is written
 * here. The perfect evade keeps state between calls: OnStart stores the place of the hole and the
 * enemies, the buff's steps pull those enemies in, and the buff's end removes the effect.
 */
#include "engine/effects/Particles.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionLeapBase.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

using Attribute = Projectile::EProjectileAtkAttr;

// Shared by the constructors of the charges, the drop, the leap and the rush, so a command added
// here reaches those moves together. ActionWessaTimingHoldAttack is the move that answers to the
// one named now.
static const std::vector<eActionCommand> kIntoTimingAttack = {eActionCommand::TimingHoldAttack};

// ---- Combos

class ActionWessaComboAttack : public TrainedCombo {
  CLASS(ActionWessaComboAttack, TrainedCombo)
 public:
  ActionWessaComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack02, Attack03, Attack04_1};
  }
};
REGISTER_CLASS(ActionWessaComboAttack)

class ActionWessaJumpComboAttack : public DivingAirCombo {
  CLASS(ActionWessaJumpComboAttack, DivingAirCombo)
 public:
  ActionWessaJumpComboAttack() {
    using enum eAnimation;
    attackAnimations = {AirAttack01, AirAttack02, AirAttack03};
  }
};
REGISTER_CLASS(ActionWessaJumpComboAttack)

class ActionWessaUpperAttack : public ActionUpperAttack {
  CLASS(ActionWessaUpperAttack, ActionUpperAttack)
};
REGISTER_CLASS(ActionWessaUpperAttack)

// ---- Held attacks

class WessaCharge : public ChargedStrike {
  CLASS(WessaCharge, ChargedStrike)
 public:
  WessaCharge() { cancelActionCommand = kIntoTimingAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_wessa_charge_step01", "prf_fx_wessa_charge_step02", 1);
  }
};

// A slash that follows its target until it falls.
class ActionWessaChargeAttack : public WessaCharge {
  CLASS(ActionWessaChargeAttack, WessaCharge)
 public:
  // Once discharged, the strike has two phases: up to the cut length she turns to her target on
  // every step, and after it she keeps her last direction until the animation's full length has
  // passed.
  Routine UpdateAction() override {
    co_yield Charge();
    if (!Discharge()) co_return;
    ShowSkillNames({m_data});
    // Chosen after the charge, so the slash goes for the target of that moment and not for one
    // from the start of the hold.
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    if (mTargetCollider) m_owner->SetMainTarget(mTargetCollider->Owner.get());
    Play(StrikeAni());
    for (; m_checkTime <= m_aniLength; m_checkTime += m_owner->fixedDeltaTime()) {
      if (mTargetCollider && m_checkTime <= m_aniCutFrameLength) {
        FaceTarget();
        // The step direction is set apart from the facing, so it is renewed after each turn to
        // keep her moving where she looks.
        m_owner->SetStepForwardDir(m_owner->object().Forward());
      }
      co_yield NextStep();
    }
    // From 2 up, the time PlayAni returns for ChargeEnd2 is waited out; below that a pause of 0.2
    // seconds closes the move.
    const float closing = mValue1 >= 2 ? m_owner->PlayAni(eAnimation::ChargeEnd2) : 0.2f;
    co_yield Seconds(closing);
  }

 protected:
  eAnimation StrikeAni() const override {
    return mValue1 >= 1 ? eAnimation::ChargeBrandish2 : eAnimation::ChargeBrandish;
  }
};
REGISTER_CLASS(ActionWessaChargeAttack)

class ActionWessaChargeHomingAttack : public WessaCharge {
  CLASS(ActionWessaChargeHomingAttack, WessaCharge)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Both animations are set, whichever one StrikeAni picks: a value of 0 plays ChargingAttack
    // with NORMAL, 1 plays ChargingAttack2 with NORMAL, and 2 plays ChargingAttack2 with
    // KNOCKBACK.
    for (eAnimation ani : {eAnimation::ChargingAttack, eAnimation::ChargingAttack2})
      ChangeShots(*m_owner, ani, mValue1 >= 2 ? Attribute::KNOCKBACK : Attribute::NORMAL);
  }

 protected:
  eAnimation StrikeAni() const override {
    return mValue1 > 0 ? eAnimation::ChargingAttack2 : eAnimation::ChargingAttack;
  }
};
REGISTER_CLASS(ActionWessaChargeHomingAttack)

// ---- On the jump button

class ActionWessaDropAttack : public ActionDownStrikeBase {
  CLASS(ActionWessaDropAttack, ActionDownStrikeBase)
 public:
  ActionWessaDropAttack() { cancelActionCommand = kIntoTimingAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // NORMAL is written out for lower values rather than leaving the shots alone, so an Init with
    // a value of 1 takes back a DOWN that was set with 2.
    for (eAnimation ani : {eAnimation::DownAttack, eAnimation::DownAttack2})
      ChangeShots(*m_owner, ani, mValue1 >= 2 ? Attribute::DOWN : Attribute::NORMAL);
  }
};
REGISTER_CLASS(ActionWessaDropAttack)

class ActionWessaJumpDownAttack : public ActionLeapBase {
  CLASS(ActionWessaJumpDownAttack, ActionLeapBase)
 public:
  ActionWessaJumpDownAttack() {
    AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack);
    cancelActionCommand = kIntoTimingAttack;
    m_homingSpeed = 5;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mEffJumpStart = MakeEffect("prf_fx_wessa_teleport_start");
    mEffJumpEnd = MakeEffect("prf_fx_wessa_teleport_finish");
    // Asks LandingAni, overridden below, so the DownAttack blow stays with the landing this move
    // names. A value of 0 leaves that landing as it is.
    if (mValue1 > 0) ChangeBlows(*m_owner, LandingAni(), eBehaviour::DownAttack);
  }

 protected:
  eAnimation LandingAni() const override { return eAnimation::GestureSkill03_02; }
};
REGISTER_CLASS(ActionWessaJumpDownAttack)

// ---- Out of a dash, or of another move

// Some options let her rush twice: cut short at first, and whole.
class ActionWessaRushAttack : public ActionRushBase {
  CLASS(ActionWessaRushAttack, ActionRushBase)
 public:
  // The base constructor has run by now, so whatever conditions it put into these three lists are
  // emptied: the rush is not bound by them to a preceding move.
  ActionWessaRushAttack() {
    conditionActionCommand.clear();
    extraCondition.clear();
    extraCancelCondition.clear();
    cancelActionCommand = kIntoTimingAttack;
    mDist = 15;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Tests for exactly 1 because from 2 up StrikeAni names RushAttack2, and a change to
    // RushAttack would have no part in the strike.
    if (mValue1 == 1) ChangeBlows(*m_owner, eAnimation::RushAttack, eBehaviour::GroggyAttack);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    const std::shared_ptr<BOWeapon> weapon = mOwnerPlayer ? mOwnerPlayer->boWeapon() : nullptr;
    // An owner that isn't a player, or has no such weapon, still rushes, just without the options.
    if (!weapon) return;  // its options run once more for this move
    for (auto timing : {eBOTimingType::StartSkill, eBOTimingType::DuringSkill})
      weapon->Execute(timing, TableId, false, false);
  }
  Routine UpdateAction() override {
    // With SetAddAction the first rush is left at its cut point; she then aims anew over mDist and
    // the strike is played once more. The last wait serves both cases, so without the flag a
    // single rush is played whole.
    if (SetAddAction) {
      co_yield UntilCut();
      Aim(mDist);
      Play(StrikeAni());
    }
    co_yield UntilPlayed();
  }
  eAnimation StrikeAni() const override { return mValue1 > 1 ? eAnimation::RushAttack2 : eAnimation::RushAttack; }
};
REGISTER_CLASS(ActionWessaRushAttack)

class ActionWessaTimingHoldAttack : public ActionStrikeBase {
  CLASS(ActionWessaTimingHoldAttack, ActionStrikeBase)
 public:
  ActionWessaTimingHoldAttack() {
    actionCommand = eActionCommand::TimingHoldAttack;
    // Assigning replaces the inherited list, so these two are its only entries: she must be on the
    // ground and not in her ultimate.
    extraCondition = {eActionCondition::Grounded, eActionCondition::NoUsingUSkill};
    superArmor = eSuperArmor::Lv1;
  }
  eAnimation StrikeAni() const override { return eAnimation::EvadeTiming; }
};
REGISTER_CLASS(ActionWessaTimingHoldAttack)

class ActionWessaTeleportAttack : public StrikingTeleport {
  CLASS(ActionWessaTeleportAttack, StrikingTeleport)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // ArrivalAni isn't overridden here, so the stun goes to whichever animation StrikingTeleport
    // names for the arrival.
    if (mValue1 > 0) ChangeBlows(*m_owner, ArrivalAni(), eBehaviour::StunAttack);
  }
};
REGISTER_CLASS(ActionWessaTeleportAttack)

class ActionWessaDash : public ActionDash {
  CLASS(ActionWessaDash, ActionDash)
 public:
  // The base's constructor has already filled this list; erase removes ChargingAttack and leaves
  // the other entries in place, or does nothing if it isn't there.
  ActionWessaDash() { std::erase(conditionActionCommand, eActionCommand::ChargingAttack); }
};
REGISTER_CLASS(ActionWessaDash)

// ---- A perfect evade leaves a hole in the world that draws her enemies in

class ActionWessaEvadeBlackhole : public ActionExtreamEvade {
  CLASS(ActionWessaEvadeBlackhole, ActionExtreamEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mEffBlackhole = GameSupport::CreateParticle("Effect/Character/prf_fx_wessa_evade_portal.prefab", nullptr);
    // The effect is made once and stays hidden until ShowHole; creating it may fail, hence the
    // null tests.
    if (mEffBlackhole) mEffBlackhole->object().SwitchOn(false);
  }
  void OnStart(ActionParam param) override {
    constexpr float kAhead = 1.25f;
    Base::OnStart(param);
    mBlackholePos = m_owner->posOnGround + m_owner->object().Forward() * kAhead;
    mListTarget = m_owner->GetEnemyList(true);
    // Without enemies there is neither a hole nor a buff, so no pulling steps follow.
    if (mListTarget.empty()) return;
    // Here the value is a fraction, not a percentage: a BuffDuration of 4 becomes 6 with 0.5 and 8
    // with 1.
    const float duration = Tables::Battle().BuffDuration * (1 + mValue1);
    ShowHole(duration);
    for (const Ref<Unit>& enemy : mListTarget) {
      if (!enemy || !IsMovable(*enemy)) continue;
      // The enemy's current action and its step movement are stopped first so that they don't work
      // against the pull.
      if (enemy->actionSystem()) enemy->actionSystem()->CancelCurrentAction();
      enemy->StopStepForward();
    }
    StartEvadingBuff(duration);
  }
  // Ends the effect at once instead of waiting for the time registered in ShowHole; the end of the
  // buff comes through here, too.
  void RemoveEffect() override {
    Base::RemoveEffect();
    EffectManager::Instance().StopEffImmediate(mEffBlackhole.get(), nullptr);
  }

 protected:
  void OnEvadingBuffStep(float) override {
    // The list dates from OnStart, so enemies who turn up later aren't drawn in. Its entries are
    // tested again on every step, because a unit may be gone or no longer movable by then.
    for (const Ref<Unit>& enemy : mListTarget)
      if (enemy && enemy->MainCollider && IsMovable(*enemy)) Pull(*enemy, mBlackholePos);
  }
  void OnEvadingBuffEnd() override { RemoveEffect(); }

 private:
  void ShowHole(float duration) {
    if (!mEffBlackhole) return;
    // Moved before it is switched on, so the hole doesn't show for a moment where it last stood.
    mEffBlackhole->object().SetPosition(mBlackholePos);
    mEffBlackhole->object().SwitchOn(true);
    EffectManager::Instance().RegisterStopEffByDuration(mEffBlackhole.get(), nullptr, duration);
  }

  Ref<Particles> mEffBlackhole;
  // Set once per evade: the effect and the pull share this centre, and it stays put when she moves
  // on.
  Vec3 mBlackholePos;
  Unit::UnitList mListTarget;
};
REGISTER_CLASS(ActionWessaEvadeBlackhole)

// ---- The ultimate

class ActionWessaUSkill : public ActionUSkillBase {
  CLASS(ActionWessaUSkill, ActionUSkillBase)
 public:
  ActionWessaUSkill() { mTableId = 4301; }
  void LoadEffect() override {
    mCameraEffId = 50008;
    mGroundEffId = 50009;
  }
};
REGISTER_CLASS(ActionWessaUSkill)
