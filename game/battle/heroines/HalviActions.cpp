/*
 * Defines the attack, evade and ultimate actions of one heroine, each registered by class and
 * built on a shared base that does most of the work. Many only choose animations, or read the
 * skill values in Init, after Base::Init, to change how a blow lands. The counter and the evade
 * carry state between calls. The counter notes a target when she is struck, hides her, and brings
 * her back from UpdateAction. The evade keeps the list of units its debuff went to, so that it can
 * act on them again when the buff ends.
 */
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionCounterAttack.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/heroines/SpinningCharge.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"

class ActionHalviComboAttack : public TrainedCombo {
  CLASS(ActionHalviComboAttack, TrainedCombo)
 public:
  ActionHalviComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack02, Attack03, Attack04, Attack05, Attack06};
  }
};
REGISTER_CLASS(ActionHalviComboAttack)

class ActionHalviJumpComboAttack : public DivingAirCombo {
  // It names no animations, so whatever DivingAirCombo plays stands for her too.
  CLASS(ActionHalviJumpComboAttack, DivingAirCombo)
};
REGISTER_CLASS(ActionHalviJumpComboAttack)

// ---- Held

class ActionHalviChargeAttack : public SpinningCharge {
  CLASS(ActionHalviChargeAttack, SpinningCharge)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_halvi_charge_step01", "", 0);
  }
};
REGISTER_CLASS(ActionHalviChargeAttack)

class ActionHalviChargeThrowAttack : public AimedCharge {
  CLASS(ActionHalviChargeThrowAttack, AimedCharge)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_halvi_charge_step01", "", 0);
  }

 protected:
  // The finishing strike depends on the skill's first value: 0.5 still gives ChargeEnd2, 1 or more
  // gives ChargeEnd3.
  eAnimation StrikeAni() const override { return mValue1 >= 1 ? eAnimation::ChargeEnd3 : eAnimation::ChargeEnd2; }
};
REGISTER_CLASS(ActionHalviChargeThrowAttack)

// ---- Out of a dash

class ActionHalviRushAttack : public ActionRushBase {
  CLASS(ActionHalviRushAttack, ActionRushBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // StrikeAni() is virtual, so the change lands on the animation of the class that is really
    // running: RushAttack here, DashAttack2 in ActionHalviRushScratchAttack. A fixed name here
    // would miss the subclass. With a value of 0 the last blow stays as it was.
    if (mValue1 > 0) ChangeLastBlow(*m_owner, StrikeAni(), eBehaviour::GroggyAttack);
  }
  eAnimation StrikeAni() const override { return eAnimation::RushAttack; }
};
REGISTER_CLASS(ActionHalviRushAttack)

class ActionHalviRushScratchAttack : public ActionHalviRushAttack {
  CLASS(ActionHalviRushScratchAttack, ActionHalviRushAttack)
 public:
  eAnimation StrikeAni() const override { return eAnimation::DashAttack2; }
};
REGISTER_CLASS(ActionHalviRushScratchAttack)

// ---- Out of the combo

class ActionHalviUpperAttack : public ActionUpperAttack {
  CLASS(ActionHalviUpperAttack, ActionUpperAttack)
};
REGISTER_CLASS(ActionHalviUpperAttack)

class ActionHalviWildComboAttack : public ActionStrikeBase {
  CLASS(ActionHalviWildComboAttack, ActionStrikeBase)
 public:
  ActionHalviWildComboAttack() {
    AnswerOnTheGround(eActionCommand::AttackDuringAttack);
    IsRepeatSkill = true;
  }
  // A cancel can come while she is still stepping forward, so the step has to be stopped here as
  // well as the action.
  void OnCancel() override {
    Base::OnCancel();
    m_owner->StopStepForward();
  }
  eAnimation StrikeAni() const override {
    return mValue1 >= 1 ? eAnimation::ComboAttackFinish : eAnimation::ComboAttack;
  }
};
REGISTER_CLASS(ActionHalviWildComboAttack)

// ---- On the jump button: whoever hits her stance finds her gone, and beside the next enemy

class ActionHalviCounterAttack : public ActionCounterAttack {
  CLASS(ActionHalviCounterAttack, ActionCounterAttack)
 public:
  // Assigning the list replaces whatever the base constructor put there; it does not add to it.
  ActionHalviCounterAttack() { cancelActionCommand = {eActionCommand::TimingHoldAttack}; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue1 > 0) ChangeLastBlow(*m_owner, BlowAni(), eBehaviour::KnockBackAttack);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // Set after Base::OnStart so that this length stands whatever the base did, since UpdateAction
    // runs until m_aniLength.
    m_aniLength = m_owner->aniEvent()->GetAniLength(eAnimation::Counter);  // no longer than the stance
    // OnCancel does not clear this flag. Left over from a cancelled run, it would make the new
    // stance jump to a target although nobody had struck it.
    m_isGone = false;
  }
  void OnUpdating(ActionParam param) override {
    if (mAttack) return;
    // The target is picked at the moment of the blow and kept, because Reappear() needs it some
    // steps later.
    mTarget = Aim();
    ForceQuitBuffDebuff = true;
    Base::OnUpdating(std::move(param));
    m_owner->ShowMesh(false);
    m_isGone = true;
  }
  // Time is counted before the check, and Reappear() clears m_isGone, so one vanishing brings one
  // return, on the first step at or past m_aniCutFrameLength. If nothing strikes her, the loop
  // just waits out the stance.
  Routine UpdateAction() override {
    while (m_checkTime < m_aniLength) {
      m_checkTime += m_owner->fixedDeltaTime();
      if (m_isGone && m_checkTime >= m_aniCutFrameLength) Reappear();
      co_yield NextStep();
    }
  }
  void OnEnd() override {
    Base::OnEnd();
    // Reappear() switched the ray check off, and it has to come back on both ways out of the
    // action, here and in OnCancel.
    m_owner->checkRayCollision = true;
  }
  void OnCancel() override {
    Base::OnCancel();
    m_owner->checkRayCollision = true;
  }

 private:
  // She is shown again even without a target, and then stays where she stood. With one, she takes
  // the x and z of its capsule edge but keeps her own height and facing: an edge at (4, 1, 2)
  // while she stands at height 0 puts her at (4, 0, 2).
  void Reappear() {
    m_isGone = false;
    m_owner->ShowMesh(true);
    m_owner->checkRayCollision = false;
    if (!mTarget) return;
    const Place& place = m_owner->object().World();
    const Vec3 edge = m_owner->GetTargetCapsuleEdgePos(mTarget.get());
    m_owner->SetInitialPosition({edge.x, place.position.y, edge.z}, place.rotation);
  }

  Ref<Unit> mTarget;
  bool m_isGone = false;  // a second blow shows her, yet she still goes to her target
};
REGISTER_CLASS(ActionHalviCounterAttack)

// ---- On the dash button

class ActionHalviTeleport : public VanishingTeleport {
  CLASS(ActionHalviTeleport, VanishingTeleport)
};
REGISTER_CLASS(ActionHalviTeleport)

// A perfect evade slows the enemies around her; behind it, whatever they were doing is over.
class ActionHalviExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionHalviExtreamEvade, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override {
    constexpr int kSlowed = 20063;  // the effect on each of them
    constexpr float kSlowness = 10;
    // Her own buff and the debuff on the enemies get this same duration, so a BuffDuration of 5
    // and a third value of 2 give 7 for both.
    const float duration = Tables::Battle().BuffDuration + mValue3;
    Base::OnStart(std::move(param));
    StartEvadingBuff(duration);
    mBuffEvt->battleOptionData->buffDebuffType = eBuffDebuffType::Debuff;
    mBuffEvt->battleOptionData->effType = 1;
    // Without table data the source id is 0. The second value loses its fraction before it is
    // sent: 2.7 goes out as 2.
    mBuffEvt->Set(m_data ? m_data->ID : 0, eEventSubject::ActiveEnemiesInRange,
                  eEventType::EVENT_DEBUFF_SPEED_DOWN_AND_SKIP_CUR_ANI, m_owner.get(), kSlowness, mValue1,
                  static_cast<float>(static_cast<int>(mValue2)), duration, 0, kSlowed, 0, eBuffIconType::Debuff_Speed);
    EventMgr::Instance().SendEvent(mBuffEvt);
    // Taken straight after the send, because the list belongs to the shared EventMgr and a later
    // event may change it before the buff runs out.
    mSlowed = EventMgr::Instance().ListSendTarget;
  }

 protected:
  void OnEvadingBuffEnd() override {
    // Units may have died, been switched off or gone altogether since the debuff was sent, so each
    // is checked again before its animation is skipped.
    for (const Ref<Unit>& enemy : mSlowed)
      if (enemy && enemy->IsActivate() && enemy->curHp() > 0 && enemy->actionSystem()) enemy->SkipCurrentAni();
  }

 private:
  std::vector<Ref<Unit>> mSlowed;
};
REGISTER_CLASS(ActionHalviExtreamEvade)

// ---- The ultimate

class ActionHalviUSkill : public ActionUSkillBase {
  // The class gives only ids; how the ultimate runs is up to ActionUSkillBase.
  CLASS(ActionHalviUSkill, ActionUSkillBase)
 public:
  ActionHalviUSkill() { mTableId = 10301; }
  void LoadEffect() override {
    mCameraEffId = 50023;
    mGroundEffId = 50024;
  }
};
REGISTER_CLASS(ActionHalviUSkill)
