/*
 * Gives the sniper her moves, from the combo and held attacks to dash strikes, a sliding shot,
 * perfect evades and the ultimate. Table values, usable once Base::Init has run, pick animations,
 * numbers of shots and extra effects. The longer moves are coroutines that play an animation and
 * wait for its cut frame or its end. The attacks name TimingHoldAttack as a command that may
 * cancel them, and the sliding shot is the action that answers it. The evades prepare their
 * projectiles in Init and fire them when the evading buff ends.
 */
#include <cmath>

#include "game/app/InputController.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/FSaveData.h"
#include "game/rules/GameSupport.h"

static const std::vector<eActionCommand> kIntoTimingAttack = {eActionCommand::TimingHoldAttack};

// ---- The combo, and what follows out of it

// From its first step to its end she is quicker.
class ActionSovethComboAttack : public ActionComboAttack {
  CLASS(ActionSovethComboAttack, ActionComboAttack)
 public:
  ActionSovethComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack06, Attack03, Attack07, Attack08};
    cancelActionCommand.push_back(eActionCommand::TimingHoldAttack);
  }
  void StartAttack() override {
    Base::StartAttack();
    // Only the first blow sets the speed, and the later ones inherit it. The value is a
    // percentage: 20 becomes 0.2.
    if (CurrentAttackIndex == 0 && mValue1 > 0) m_owner->SetSpeedRateByBuff(mValue1 / 100, true, true);
  }
  void OnEnd() override {
    // Taken before Base::OnEnd, so that nothing the base does to the indexes can change the
    // answer. If another blow follows, the speed has to last beyond this one.
    const bool goesOn = m_nextAttackIndex != CurrentAttackIndex;
    Base::OnEnd();
    if (!goesOn) m_owner->SetSpeedRateByCalcBuff(eToExecuteType::Unit, true);
  }
  void OnCancel() override {
    Base::OnCancel();
    m_owner->SetSpeedRateByCalcBuff(eToExecuteType::Unit, true);
  }
};
REGISTER_CLASS(ActionSovethComboAttack)

// A shot, more of them for each press, and one to finish.
class ActionSovethAttackHoldAttack : public ActionSelectSkillBase {
  CLASS(ActionSovethAttackHoldAttack, ActionSelectSkillBase)
 public:
  ActionSovethAttackHoldAttack() {
    AnswerOnTheGround(eActionCommand::AttackDuringAttack);
    cancelActionCommand = kIntoTimingAttack;
    IsRepeatSkill = true;
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
    mCurHitCount = 0;
    Play(eAnimation::AttackHold);
    if (FSaveData::Instance().AutoTargetingSkill) GetNewTarget();
  }

  // A press counts from the cut frame of the running shot on.
  void OnUpdating(ActionParam) override {
    // The fraction is dropped, so a value below 1 allows no extra shots. With 3, the first three
    // presses that count fire one shot each, and the fourth only sets m_endUpdate.
    const int extraHits = static_cast<int>(mValue1);
    if (extraHits < 1 || m_endUpdate || m_checkTime <= m_aniCutFrameLength) return;
    if (++mCurHitCount > extraHits) {
      m_endUpdate = true;
      return;
    }
    Play(eAnimation::AttackHold_1);
    mTarget = Aim(kDistance);
  }

  Routine UpdateAction() override {
    // Two ways lead to the finishing shot: a press beyond the allowance, or a shot that runs its
    // full length with no press after it. Each extra shot relies on Play to set the clock back.
    while (!m_endUpdate && m_checkTime < m_aniLength) {
      // A dead target is replaced whether or not automatic targeting is on; that option decides
      // only about the first shot and the last.
      if (mTarget && mTarget->curHp() <= 0) GetNewTarget();
      m_checkTime += m_owner->fixedDeltaTime();
      co_yield NextStep();
    }
    if (FSaveData::Instance().AutoTargetingSkill) GetNewTarget();
    Play(eAnimation::AttackHold_2);
    co_yield Seconds(m_aniLength);
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::AttackHold_1); }

 private:
  static constexpr float kDistance = 12;  // metres
  void GetNewTarget() { mTarget = AimAtNearest(kDistance); }

  Ref<Unit> mTarget;
  int mCurHitCount = 0;
};
REGISTER_CLASS(ActionSovethAttackHoldAttack)

// ---- Held attacks

class ActionSovethChargeAttack : public AimedCharge {
  CLASS(ActionSovethChargeAttack, AimedCharge)
 public:
  ActionSovethChargeAttack() { cancelActionCommand = kIntoTimingAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_soveth_charge_step01", "prf_fx_soveth_charge_step01", 1);
  }

 protected:
  eAnimation StrikeAni() const override { return mValue1 >= 1 ? eAnimation::AttackCharge_1 : eAnimation::AttackCharge; }
};
REGISTER_CLASS(ActionSovethChargeAttack)

// From enemy to enemy, each time off again at the cut frame.
class ActionSovethCharge2Attack : public ActionChargeAttack {
  CLASS(ActionSovethCharge2Attack, ActionChargeAttack)
 public:
  ActionSovethCharge2Attack() { cancelActionCommand = kIntoTimingAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_soveth_charge_step01", "prf_fx_soveth_charge_step01", 1);
    if (mValue2 >= 1) ChangeBlows(*m_owner, eAnimation::AttackCharge2, eBehaviour::StunAttack);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Chosen here so that she faces somebody while charging, and again after the charge, since the
    // main target may have changed by then.
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    FaceTarget();
  }
  Routine UpdateAction() override {
    co_yield Charge();
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    if (!Discharge()) co_return;
    ShowSkillNames({m_data});
    // Two lunges, or four with mValue1 at 1 or more. Each waits only for the cut frame, so the
    // next one cuts off its tail; UntilPlayed lets the tail of the last one run out.
    for (int left = mValue1 >= 1 ? 4 : 2; left > 0; --left) {
      Lunge(mTargetCollider, eAnimation::AttackCharge2);
      co_yield UntilCut();
    }
    co_yield UntilPlayed();
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::AttackCharge2); }
};
REGISTER_CLASS(ActionSovethCharge2Attack)

// ---- On the other buttons

class ActionSovethDashAttack : public ActionRushBase {
  CLASS(ActionSovethDashAttack, ActionRushBase)
 public:
  ActionSovethDashAttack() { cancelActionCommand = kIntoTimingAttack; }
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::DashAttack_1 : eAnimation::DashAttack; }
};
REGISTER_CLASS(ActionSovethDashAttack)

class ActionSovethEvadeChargeAttack : public ActionDownStrikeBase {
  CLASS(ActionSovethEvadeChargeAttack, ActionDownStrikeBase)
 public:
  ActionSovethEvadeChargeAttack() { cancelActionCommand = kIntoTimingAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue1 >= 1) ChangeBlows(*m_owner, eAnimation::EvadeCharge, eBehaviour::GroggyAttack);
  }
  eAnimation StrikeAni() const override { return eAnimation::EvadeCharge; }
  Routine UpdateAction() override {
    co_yield AimUntilBlow();
    co_yield UntilPlayed();
  }
};
REGISTER_CLASS(ActionSovethEvadeChargeAttack)

// Out of a dash: she vanishes and strikes the nearest enemy from behind, or from ahead if there is a wall.
class ActionSovethEvadeDoubleAttack : public ActionTeleport {
  CLASS(ActionSovethEvadeDoubleAttack, ActionTeleport)
 public:
  ActionSovethEvadeDoubleAttack() { cancelActionCommand.push_back(eActionCommand::TimingHoldAttack); }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    if (!mTargetCollider) ShowSkillNames({m_data});
  }
  Routine UpdateAction() override {
    Vanish(true);
    // She is out of sight for 0.3 seconds in all. The target is looked for only after the first
    // 0.2, so it is the enemy nearest to her at that moment.
    co_yield Pass(0.2f);
    const Ref<Unit> target = NearestEnemy();
    if (target) StandBehind(*target, true);
    co_yield Pass(0.1f);
    Vanish(false);
    // With no enemy about she comes back where she was and still plays the strike.
    if (target) m_owner->LookAtTarget(target->object().World().position);
    co_yield PlayOut(eAnimation::EvadeDouble);
  }
  void OnEnd() override {
    Base::OnEnd();
    // The move can be broken off while she is hidden, so both ways out of it make her visible.
    Vanish(false);
  }
  void OnCancel() override {
    Base::OnCancel();
    Vanish(false);
  }
};
REGISTER_CLASS(ActionSovethEvadeDoubleAttack)

// At the right moment of any of her moves: a shot while she slides away as in a dash.
class ActionSovethEvadeTimingAttack : public ActionSelectSkillBase {
  CLASS(ActionSovethEvadeTimingAttack, ActionSelectSkillBase)
 public:
  ActionSovethEvadeTimingAttack() {
    actionCommand = eActionCommand::TimingHoldAttack;
    extraCondition = {eActionCondition::Grounded, eActionCondition::NoUsingUSkill};
    superArmor = eSuperArmor::Lv1;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // ShotAni depends on mValue2, so this has to stay after Base::Init, or the wrong animation's
    // shots could be changed.
    if (mValue1 >= 1) ChangeShots(*m_owner, ShotAni(), Projectile::EProjectileAtkAttr::DOWN);
    // Her dash lends its speed ratio and its duration. Both are read later without a test, so a
    // character with this move must have an ActionDash.
    mActionDash = m_owner->object().Own<ActionDash>();
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
    TouchEnemies(false);
    // With no input or a stick at rest the direction is zero, and she slides straight backwards.
    // mNoDir remembers it, because UpdateAction must not turn her then: she goes on facing
    // forward.
    mDir = m_owner->Input() ? m_owner->Input()->GetDirection() : Vec3();
    mNoDir = mDir == Vec3();
    if (mNoDir) mDir = -m_owner->object().Forward();
    mCurDashSpeedRatio = WayBeforeWall(m_owner->GetCenterPos(), mDir, mActionDash->DashSpeedRatio);
    mDir.y = 0;
    m_owner->StopStepForward();
    Play(ShotAni());
  }

  Routine UpdateAction() override {
    while (m_checkTime < m_aniLength) {
      if (!mNoDir) m_owner->cmptRotate()->UpdateRotation(mDir, true, 1);
      m_checkTime += m_owner->fixedDeltaTime();
      // The slide ends with the dash time, the routine with the animation. If the shot lasts 0.8
      // seconds and the dash 0.3, the last 0.5 pass without sliding.
      if (m_checkTime < mActionDash->DashTime)
        m_owner->cmptMovement()->UpdatePosition(mDir, m_owner->originalSpeed() * mCurDashSpeedRatio, true);
      co_yield NextStep();
    }
  }
  void OnCancel() override {
    Base::OnCancel();
    // A cancel may catch her halfway through the slide; a zero direction and speed bring it to a
    // stop.
    m_owner->cmptMovement()->UpdatePosition({}, 0, true);
  }
  float GetAtkRange() const override { return VisionRange(ShotAni()); }

 private:
  eAnimation ShotAni() const { return mValue2 >= 1 ? eAnimation::EvadeTiming_1 : eAnimation::EvadeTiming; }

  Part<ActionDash> mActionDash;
  float mCurDashSpeedRatio = 0;
  bool mNoDir = false;  // she slides backwards
};
REGISTER_CLASS(ActionSovethEvadeTimingAttack)

// ---- Perfect evades: what she fires once the dash is over

class SovethEvade : public ActionExtreamEvade {
  CLASS(SovethEvade, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // The subclasses fire from OnEvadingBuffEnd, so nothing is shot here, and the buff is given no
    // time of its own.
    StartEvadingBuff(0);
  }

 protected:
  SovethEvade() { m_endsWithDash = true; }

  Projectile* MakeShot(const std::string& name) {
    // Made anew on every call with the same arguments, so all shots can share the last one. Fire
    // is handed it, hence MakeShot must run first.
    mAniEvt = AniEvent::CreateEvent(eBehaviour::Projectile, 0, eHitDirection::None, eAttackDirection::Skip, 0, 0, 1);
    return GameSupport::CreateProjectile("Projectile/" + name + ".prefab");
  }

  std::shared_ptr<sEvent> mAniEvt;
};

// A blade on the nearest enemy, and a burning floor where it vanishes.
class ActionSovethExtreamEvade : public SovethEvade {
  CLASS(ActionSovethExtreamEvade, SovethEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mPjtBlade = MakeShot("pjt_character_soveth_evade");
    mPjtPad = MakeShot(mValue2 >= 1 ? "pjt_character_soveth_evade_floor_01" : "pjt_character_soveth_evade_floor");
    // The floor is not fired along with the blade: when the blade hides, OnProjectileHide fires
    // it.
    if (mPjtBlade) mPjtBlade->OnHideFunc = Bound(this, &ActionSovethExtreamEvade::OnProjectileHide);
    if (mPjtBlade && mValue1 >= 1) mPjtBlade->SetProjectileAtkAttr(Projectile::EProjectileAtkAttr::STUN);
    if (mPjtPad && mValue3 >= 1) mPjtPad->tick = 0.3f;
  }

 protected:
  void OnEvadingBuffEnd() override {
    Unit* target = NearestEnemy();
    if (!target || !mPjtBlade) return;
    mPjtBlade->Fire(m_owner.get(), eToExecuteType::Unit, mAniEvt, AniEvent::CreateProjectileInfo(mPjtBlade.get()),
                    target, TableId, nullptr, nullptr, true);
  }

 private:
  void OnProjectileHide() {
    // Looked for afresh, since the enemy the blade was fired at may be dead or no longer the
    // nearest.
    Unit* target = NearestEnemy();
    if (!target || !mPjtPad) return;
    mPjtPad->Fire(m_owner.get(), eToExecuteType::Unit, mAniEvt, AniEvent::CreateProjectileInfo(mPjtPad.get()), target,
                  TableId, mPjtBlade.get(), nullptr, false, true);
  }

  Ref<Projectile> mPjtBlade, mPjtPad;
};
REGISTER_CLASS(ActionSovethExtreamEvade)

// A volley of blades from above her head.
class ActionSovethExtreamEvade2 : public SovethEvade {
  CLASS(ActionSovethExtreamEvade2, SovethEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // A second Init would otherwise add its blades to those of the first.
    mListPjtBlade.clear();
    // Rounded up: 2.5 gives three blades, 0 gives none.
    for (int i = 0; i < static_cast<int>(std::ceil(mValue1)); ++i)
      if (Projectile* blade = MakeShot("pjt_character_soveth_evade_2")) mListPjtBlade.emplace_back(blade);
  }

 protected:
  void OnEvadingBuffEnd() override {
    Unit* target = NearestEnemy();
    if (!target) return;
    // The loop runs over a copy, so it stays valid even if firing a blade leads to a change of the
    // member list.
    for (const Ref<Projectile>& blade : std::vector(mListPjtBlade)) {
      if (!blade) continue;
      sProjectileInfo info = AniEvent::CreateProjectileInfo(blade.get());
      info.boneName = "Bip001 Head";
      info.attach = true;
      blade->Fire(m_owner.get(), eToExecuteType::Unit, mAniEvt, info, target, TableId);
    }
  }

 private:
  std::vector<Ref<Projectile>> mListPjtBlade;
};
REGISTER_CLASS(ActionSovethExtreamEvade2)

// ---- The ultimate

class ActionSovethUSkill : public ActionUSkillBase {
  CLASS(ActionSovethUSkill, ActionUSkillBase)
 public:
  // Only ids are chosen for the ultimate; its course comes from the base.
  ActionSovethUSkill() { mTableId = 13301; }
  void LoadEffect() override {
    mCameraEffId = 50029;
    mGroundEffId = 50030;
  }
};
REGISTER_CLASS(ActionSovethUSkill)
