/*
 * Each class is one of her moves and fills in what the shared action bases leave open: which
 * animation plays, what may cut the move short, and how shots and blows change. The numbers
 * mValue1 to mValue3 steer this, mostly as switches that count as on above zero. Changes to shots
 * and blows are made once in Init(), while state that belongs to a single use is set in OnStart().
 * Where a move writes its own UpdateAction(), that routine gives way with co_yield and goes on
 * from the same place at the next step.
 */
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionAirDownAttack.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionCounterAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperJump.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"

// Ties the held, counter, dash and air down attacks to ActionZorrelTimingHoldAttack, which answers
// to this same command. A change here reaches all of them.
static const std::vector<eActionCommand> kIntoTimingAttack = {eActionCommand::TimingHoldAttack};

class ActionZorrelComboAttack : public TrainedCombo {
  CLASS(ActionZorrelComboAttack, TrainedCombo)
 public:
  ActionZorrelComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack05, Attack03, Attack06};
  }
};
REGISTER_CLASS(ActionZorrelComboAttack)

// ---- Held attacks

class ZorrelCharge : public ActionChargeAttack {
  CLASS(ZorrelCharge, ActionChargeAttack)
 public:
  // Charges first, then throws. Discharge() decides between the two: if it returns false the
  // routine ends there, with no skill name shown and no throw played.
  Routine UpdateAction() override {
    co_yield Charge();
    // A charge count of 0 skips the aiming but still goes on to Discharge().
    if (m_chargeCount > 0) Aim();
    if (!Discharge()) co_return;
    ShowSkillNames({m_data});
    co_yield PlayOut(ThrowAni());
  }
  // Follows ThrowAni(), so a value that switches the throw to another animation changes the range
  // with it.
  float GetAtkRange() const override { return VisionRange(ThrowAni()); }

 protected:
  ZorrelCharge() { cancelActionCommand = kIntoTimingAttack; }
  // Asked for the range, for the throw and by the knife attack's Init(), so the answer must not
  // change in the middle of a move.
  virtual eAnimation ThrowAni() const = 0;
};

class ActionZorrelChargeAttack : public ZorrelCharge {
  CLASS(ActionZorrelChargeAttack, ZorrelCharge)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    using enum Projectile::EProjectileAtkAttr;
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_zorrel_charge_step01", "", 0);
    // Only the shots of ChargeEnd are changed below. With mValue3 above 0 the throw plays
    // ChargeEnd2 instead, so there is nothing to change, nor is there when both other values are
    // off.
    if (mValue3 > 0 || (mValue1 <= 0 && mValue2 <= 0)) return;
    // mValue2 outranks mValue1: with both at 1 the shots get UPPER, with mValue1 at 1 and mValue2
    // at 0 they get STUN.
    ChangeShots(*m_owner, eAnimation::ChargeEnd, mValue2 > 0 ? UPPER : STUN);
  }

 protected:
  eAnimation ThrowAni() const override { return mValue3 > 0 ? eAnimation::ChargeEnd2 : eAnimation::ChargeEnd; }
};
REGISTER_CLASS(ActionZorrelChargeAttack)

// The first knife that hits pulls all others to its target, for longer than the throw lasts.
class ActionZorrelChargeKnifeAttack : public ZorrelCharge {
  CLASS(ActionZorrelChargeKnifeAttack, ZorrelCharge)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_zorrel_charge_step02", "", 0);
    // The hook goes on every knife of the throw, because it isn't known beforehand which will hit
    // first; mbBlackholeOnce settles that at the hit.
    for (const Ref<Projectile>& knife : m_owner->aniEvent()->GetAllProjectile(ThrowAni()))
      if (knife) knife->OnHitFunc = Bound(this, &ActionZorrelChargeKnifeAttack::OnProjectileHit);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Allows one pull for this use. Without the reset, only the first use that hits would ever
    // pull.
    mbBlackholeOnce = false;
  }

 protected:
  eAnimation ThrowAni() const override { return eAnimation::AttackCharge2; }

 private:
  bool OnProjectileHit(Unit* hit) {
    // The exchange sets the flag and gives back its old value. It stands last so that a hit
    // without a unit, or with mValue1 below 1, doesn't use up the one pull.
    if (!hit || mValue1 < 1 || std::exchange(mbBlackholeOnce, true)) return false;
    // Runs under its own handle and not inside UpdateAction(), so the pull isn't tied to the
    // length of the throw.
    Run(UpdateBlackhole(hit), mCr);
    return true;
  }

  // The target comes by value because the routine outlives the call that started it; a reference
  // could dangle after the first co_yield.
  Routine UpdateBlackhole(Ref<Unit> hit) {
    constexpr float kDuration = 2.7f;  // seconds
    // Taken once, so enemies that join during the pull are not drawn in.
    const auto pulled = m_owner->GetEnemyList(true);
    for (const Ref<Unit>& enemy : pulled) {
      if (!enemy || !IsMovable(*enemy)) continue;
      // Their own action and forward step are stopped once, before the pull begins, so that these
      // don't work against it.
      enemy->actionSystem()->CancelCurrentAction();
      enemy->StopStepForward();
    }
    // Time is counted in fixed steps: if a step were 0.02 s, the pull would take about 135 of
    // them. It ends early once the target is gone.
    for (float passed = 0; passed < kDuration && hit; passed += Clock::kStepTime) {
      // Enemies can vanish or stop being movable while the pull lasts, so each is tested again at
      // every step. The target's position is read anew as well, so the pull follows it.
      for (const Ref<Unit>& enemy : pulled)
        if (enemy && enemy->MainCollider && IsMovable(*enemy)) Pull(*enemy, hit->object().World().position);
      co_yield NextStep();
    }
  }

  bool mbBlackholeOnce = false;
  RoutineHandle mCr;
};
REGISTER_CLASS(ActionZorrelChargeKnifeAttack)

// ---- On the jump button

class ActionZorrelTornadoAttack : public ActionDownStrikeBase {
  CLASS(ActionZorrelTornadoAttack, ActionDownStrikeBase)
 public:
  // The higher value wins: mValue2 at 1 gives DownAttack3 whatever mValue1 is, and mValue1 alone
  // gives DownAttack2.
  eAnimation StrikeAni() const override {
    if (mValue2 > 0) return eAnimation::DownAttack3;
    return mValue1 > 0 ? eAnimation::DownAttack2 : eAnimation::DownAttack;
  }
};
REGISTER_CLASS(ActionZorrelTornadoAttack)

class ActionZorrelCounterAttack : public ActionCounterAttack {
  CLASS(ActionZorrelCounterAttack, ActionCounterAttack)
 public:
  ActionZorrelCounterAttack() { cancelActionCommand = kIntoTimingAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue1 > 0) ChangeBlows(*m_owner, eAnimation::CounterAttack, eBehaviour::GroggyAttack);
  }
  void OnUpdating(ActionParam param) override {
    // She keeps turning to her target only until mAttack is set; from then on the direction stays.
    if (!mAttack) Aim();
    Base::OnUpdating(param);
  }
  void OnCancel() override {
    Base::OnCancel();
    EndOptions();
  }
};
REGISTER_CLASS(ActionZorrelCounterAttack)

// ---- Out of a dash, or of another move

// She follows her target's moves to the end.
class ActionZorrelDashAttack : public ActionRushBase {
  CLASS(ActionZorrelDashAttack, ActionRushBase)
 public:
  ActionZorrelDashAttack() { cancelActionCommand = kIntoTimingAttack; }
  Routine UpdateAction() override {
    while (m_checkTime < m_aniLength) {
      // For the first 0.2 s she keeps the target she started with. After that she aims anew at
      // each step, and mTarget changes along with it.
      if (m_checkTime >= TurnTime) mTarget = Aim(mDist);
      m_checkTime += m_owner->fixedDeltaTime();
      co_yield NextStep();
    }
  }

 private:
  float TurnTime = 0.2f;  // seconds until she turns again
};
REGISTER_CLASS(ActionZorrelDashAttack)

// At the right moment of any of her moves: a leap into the last blow.
class ActionZorrelTimingHoldAttack : public ActionSelectSkillBase {
  CLASS(ActionZorrelTimingHoldAttack, ActionSelectSkillBase)
 public:
  ActionZorrelTimingHoldAttack() {
    // The command that kIntoTimingAttack lists, which is how the other moves lead here.
    actionCommand = eActionCommand::TimingHoldAttack;
    extraCondition = {eActionCondition::Grounded};
    superArmor = eSuperArmor::Lv1;
  }
  void OnStart(ActionParam param) override {
    constexpr float kJumpPower = 13.5f;
    Base::OnStart(param);
    ShowSkillNames({m_data});
    Vanish(false);
    // Only starts the jump; UpdateAction() has to carry it on at each step.
    m_owner->cmptJump()->StartJump(kJumpPower, false, 0);
    // With no target she keeps her facing, and the leap and the blow still happen.
    if (const UnitCollider* target = m_owner->GetMainTargetCollider(true))
      m_owner->LookAtTarget(target->GetCenterPos());
    Play(eAnimation::ComboAttack);
  }
  // Ends with the animation's length, not with the landing.
  Routine UpdateAction() override {
    for (; m_checkTime < m_aniLength; m_checkTime += m_owner->fixedDeltaTime()) {
      m_owner->cmptJump()->UpdateJump();
      co_yield NextStep();
    }
  }
  float GetAtkRange() const override { return 20; }
};
REGISTER_CLASS(ActionZorrelTimingHoldAttack)

class ActionZorrelTeleportAttack : public StrikingTeleport {
  CLASS(ActionZorrelTeleportAttack, StrikingTeleport)
 protected:
  eAnimation ArrivalAni() const override { return mValue1 > 0 ? eAnimation::EvadeDouble_2 : eAnimation::EvadeDouble_1; }
};
REGISTER_CLASS(ActionZorrelTeleportAttack)

class ActionZorrelDash : public ActionDash {
  CLASS(ActionZorrelDash, ActionDash)
 public:
  // Takes one command out of the list that the base dash set up and leaves the rest; if it isn't
  // there, nothing changes.
  ActionZorrelDash() { std::erase(conditionActionCommand, eActionCommand::ChargingAttack); }
};
REGISTER_CLASS(ActionZorrelDash)

// ---- In the air

class ActionZorrelUpperJump : public DivingUpperJump {
  CLASS(ActionZorrelUpperJump, DivingUpperJump)
};
REGISTER_CLASS(ActionZorrelUpperJump)

class ActionZorrelAirDownAttack : public ActionAirDownAttack {
  CLASS(ActionZorrelAirDownAttack, ActionAirDownAttack)
 public:
  ActionZorrelAirDownAttack() { cancelActionCommand = kIntoTimingAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Only the last blow of the animation knocks back, unlike the counter attack, where
    // ChangeBlows() is given the whole animation.
    if (mValue1 > 0) ChangeLastBlow(*m_owner, eAnimation::GestureSkill03, eBehaviour::KnockBackAttack);
  }
};
REGISTER_CLASS(ActionZorrelAirDownAttack)

// ---- A perfect evade: the skill's own options strengthen her while it lasts

class ActionZorrelExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionZorrelExtreamEvade, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override {
    // mValue1 is a percentage on top: a BuffDuration of 6 with mValue1 at 100 gives 12.
    const float duration = Tables::Battle().BuffDuration * (1 + mValue1 / 100);
    // The options are changed before Base::OnStart(), so that whatever it starts already finds the
    // new value and duration.
    if (BOCharSkill && m_data) {
      BOCharSkill->ChangeBattleOptionValue1(m_data->CharAddBOSetID1, TableId, mValue2 / 100);
      BOCharSkill->ChangeBattleOptionDuration(eBOTimingType::DuringSkill, TableId, duration);
    }
    Base::OnStart(param);
    EvadeAsDashed();
    EffectManager::Instance().Play(m_owner.get(), 50021, EffectManager::eType::Common);
    // Gets the same duration as the options above, so that buff and options run equally long.
    StartEvadingBuff(duration);
  }

 protected:
  void OnEvadingBuffEnd() override {
    // Uses the timing type and TableId from OnStart(), so it ends the options whose duration was
    // set there.
    if (BOCharSkill) BOCharSkill->EndBattleOption(eBOTimingType::DuringSkill, TableId);
  }
};
REGISTER_CLASS(ActionZorrelExtreamEvade)

// ---- The ultimate

class ActionZorrelUSkill : public ActionUSkillBase {
  CLASS(ActionZorrelUSkill, ActionUSkillBase)
 public:
  ActionZorrelUSkill() { mTableId = 9301; }
  void LoadEffect() override {
    mCameraEffId = 50019;
    mGroundEffId = 50020;
  }
};
REGISTER_CLASS(ActionZorrelUSkill)
