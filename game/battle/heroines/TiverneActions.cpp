/*
 * Gives the knight her moves. The combo with its held blows and the hook throw hold the larger
 * part of the logic; the others mainly pick animations, armour and blow changes by their table
 * values. In the combo, StartCharging and EndCharging follow the button, and UpdateAction acts on
 * the state they leave in the indexes, IsCharging and m_currentAni. The hook throw is one routine:
 * throw, slow the target, pull her after it, strike. Some moves also set a battle option's value
 * or duration before it is run, so the order of those calls matters.
 */
#include "game/battle/heroines/TiverneActions.h"

#include <algorithm>
#include <array>

#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionAirDownAttack.h"
#include "game/battle/actions/ActionCounterAttack.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperJump.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/heroines/SpinningCharge.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

// ---- The combo with held blows

REGISTER_CLASS(ActionTiverneComboAttack)

ActionTiverneComboAttack::ActionTiverneComboAttack() {
  using enum eAnimation;
  attackAnimations = {Attack01, Attack02, Attack03};
  superArmor = eSuperArmor::Lv1;
}

void ActionTiverneComboAttack::OnStart(ActionParam param) {
  // A charged blow leaves its ratio on the animation events, and neither OnEnd nor OnCancel takes
  // it back, so a fresh start has to.
  SetRatio(1);
  Base::OnStart(std::move(param));
}

void ActionTiverneComboAttack::StartAttack() {
  // While the button is held the step shows a waiting loop instead of its blow. StartCharging goes
  // for the step after the current one, so this is the second or the third.
  if (!IsCharging) return Base::StartAttack();
  m_currentAni = GetCurAni() == eAnimation::Attack02 ? eAnimation::Attack02_Loop : eAnimation::Attack03_Loop;
  m_owner->PlayAni(m_currentAni);
}

bool ActionTiverneComboAttack::Holds() const {
  return m_currentAni == eAnimation::Attack02_Loop || m_currentAni == eAnimation::Attack03_Loop;
}
float ActionTiverneComboAttack::HeldFor() const {
  // Real time, so slowed game time does not change how long a press counts.
  return static_cast<float>(Clock::RealTime() - mStart);
}

// The clock of the blow stands still while she holds it.
Routine ActionTiverneComboAttack::UpdateAction() {
  while (!m_endUpdate) {
    if (Holds()) {
      ShowCharge();
    } else {
      m_checkTime += m_owner->fixedDeltaTime();
      const AniEvent& ani = *m_owner->aniEvent();
      // A next blow that is waiting takes over at the cut frame; with none, the animation runs its
      // full length.
      const bool chains = CurrentAttackIndex < m_nextAttackIndex;
      m_endUpdate = m_checkTime >= (chains ? ani.GetCutFrameLength(m_currentAni) : ani.GetAniLength(m_currentAni));
    }
    co_yield NextStep();
  }
}

void ActionTiverneComboAttack::ShowCharge() {
  const bool second = HeldFor() >= SECOND_CHARGE_TIME;
  // Each stage is shown once. Nothing appears before FIRST_CHARGE_TIME, and a loop that begins
  // only after SECOND_CHARGE_TIME goes straight to the second stage. All the tests after the colon
  // belong to the first stage alone.
  if (second ? mStartEffect2 : mStartEffect1 || mStartEffect2 || HeldFor() < FIRST_CHARGE_TIME) return;
  (second ? mStartEffect2 : mStartEffect1) = true;
  StopEff();
  for (int effect : second ? std::array{30009, 30010} : std::array{30007, 30008})
    EffectManager::Instance().Play(m_owner.get(), effect, EffectManager::eType::Common, 0, true);
}
void ActionTiverneComboAttack::StopEff() {
  for (int effect : {30007, 30008, 30009, 30010})
    EffectManager::Instance().StopEffImmediate(effect, EffectManager::eType::Common, nullptr);
}

void ActionTiverneComboAttack::StartCharging() {
  IsCharging = m_reserved = true;
  m_nextAttackIndex = CurrentAttackIndex + 1;
  // Counted from the press, though the loop may begin later: the blow under way first runs to its
  // cut frame, and that time is part of the hold.
  mStart = Clock::RealTime();
  mStartEffect1 = mStartEffect2 = false;
}

void ActionTiverneComboAttack::EndCharging() {
  if (!IsCharging) return;  // a pause tells every blow, and none of them is to be lost by it
  // Cleared before the rest, because StartAttack below would otherwise play the waiting loop again
  // instead of the blow.
  IsCharging = m_reserved = false;
  const World* world = World::Current();
  if (world && world->IsPause) {
    // During a pause the length of the hold is not looked at: no charged blow and no battle option
    // come of it.
    m_endUpdate = true;
    StopEff();
    return;
  }

  const float held = HeldFor();
  if (held < FIRST_CHARGE_TIME) {  // a press like any other
    if (Holds()) {
      // The loop already stands at the step to be struck, so the indexes are set as if the step
      // before had just ended. Released at index 1, the next index is 1 and the current one 0: a
      // combo that goes on to its second blow, played plainly.
      m_nextAttackIndex = CurrentAttackIndex;
      CurrentAttackIndex = std::max(0, CurrentAttackIndex - 1);
      m_endUpdate = true;
    } else {
      m_nextAttackIndex = CurrentAttackIndex + 1;
    }
    return;
  }

  const bool second = held >= SECOND_CHARGE_TIME;
  // Option and ratio have to be in place before StartAttack sets the blow going. The value is a
  // percentage: 50 becomes 0.5.
  ManualExecuteBattleOption((second ? mValue2 : mValue1) / 100);
  SetRatio(second ? SECOND_CHARGE_ATK_RATIO : FIRST_CHARGE_ATK_RATIO);
  StopEff();
  StartAttack();
  Base::LookAtTarget();
}

void ActionTiverneComboAttack::SetRatio(float ratio) {
  // Written to the blows of all the combo's steps, not just the charged one, so it holds until the
  // next call.
  for (eAnimation step : mOriginalAtkAnis)
    for (const auto& blow : m_owner->aniEvent()->GetAllAttackEvent(step)) blow->atkRatio = ratio;
}

void ActionTiverneComboAttack::ManualExecuteBattleOption(float value) {
  // A value of 0 takes the bonus back, which is why both ends of the combo pass it. Without an
  // option owner or a table row the value is left alone, but the option is still run.
  if (BOCharSkill && m_data) BOCharSkill->ChangeBattleOptionValue1(m_data->CharAddBOSetID2, TableId, value);
  m_owner->ExecuteBattleOption(eBOTimingType::ManualCall, TableId, false, false, nullptr);
}

void ActionTiverneComboAttack::OnEnd() {
  Base::OnEnd();
  ManualExecuteBattleOption(0);
}
void ActionTiverneComboAttack::OnCancel() {
  // OnEnd leaves this alone, since a hold begun in one blow has to last into the next. After a
  // cancel, a late release must not find it set, or EndCharging would take it for a charge.
  IsCharging = false;
  Base::OnCancel();
  StopEff();
  ManualExecuteBattleOption(0);
}

float ActionTiverneComboAttack::GetAtkRange() const {
  return VisionRange(Holds() || m_currentAni == eAnimation::None ? attackAnimations[0] : m_currentAni);
}

// ---- Held

class ActionTiverneChargeAttack : public SpinningCharge {
  CLASS(ActionTiverneChargeAttack, SpinningCharge)
 public:
  ActionTiverneChargeAttack() { superArmor = eSuperArmor::Lv2; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_tiverne_charge", "prf_fx_tiverne_charge", 1);
  }
};
REGISTER_CLASS(ActionTiverneChargeAttack)

// ---- Out of a dash

class ActionTiverneRushAttack : public ActionRushBase {
  CLASS(ActionTiverneRushAttack, ActionRushBase)
 public:
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::RushAttack3 : eAnimation::RushAttack2; }
};
REGISTER_CLASS(ActionTiverneRushAttack)

// Presses carry it on, from side to side; a last blow always closes it.
class ActionTiverneChainRushAttack : public ActionChainRushBase {
  CLASS(ActionTiverneChainRushAttack, ActionChainRushBase)
 public:
  ActionTiverneChainRushAttack() { superArmor = eSuperArmor::Lv2; }

 protected:
  eAnimation RepeatAni() override {
    // Turned before it is read, so the first call gives RushAttackRepeat and the second
    // RushAttackRepeat2. It is not reset at a new start: the next use goes on from the side where
    // the last one stopped.
    mOtherSide = !mOtherSide;
    return mOtherSide ? eAnimation::RushAttackRepeat : eAnimation::RushAttackRepeat2;
  }

 private:
  bool mOtherSide = false;
};
REGISTER_CLASS(ActionTiverneChainRushAttack)

class ActionTiverneEvadeDoubleAttack : public ActionStrikeBase {
  CLASS(ActionTiverneEvadeDoubleAttack, ActionStrikeBase)
 public:
  ActionTiverneEvadeDoubleAttack() {
    AnswerOnTheGround(eActionCommand::Teleport);
    extraCancelCondition = kOtherSkills;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue1 >= 1) ChangeMeleeBlows(*m_owner, StrikeAni(), eBehaviour::GroggyAttack);
  }
  eAnimation StrikeAni() const override { return eAnimation::EvadeDouble2; }
};
REGISTER_CLASS(ActionTiverneEvadeDoubleAttack)

// She throws her hook at the target and is pulled after it.
class ActionTiverneHookAttack : public ActionTeleport {
  CLASS(ActionTiverneHookAttack, ActionTeleport)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mEffHook = GameSupport::CreateParticle("Effect/Character/prf_fx_tiverne_attack_hook.prefab", nullptr);
    mTrStartBone = m_owner->aniEvent()->GetBoneByName("Bip001 L Hand");
    ShowHook(false);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // The slowing in UpdateAction goes to the main target, so that has to be the enemy the hook is
    // thrown at.
    if (mTargetCollider) m_owner->SetMainTarget(mTargetCollider->Owner.get());
  }

  Routine UpdateAction() override {
    if (!mTargetCollider) co_return;
    constexpr float kThrown = 0.7f;  // of the time until she follows
    Play(eAnimation::EvadeDouble);
    while (m_checkTime < m_aniCutFrameLength) {
      m_checkTime += m_owner->fixedDeltaTime();
      // With a cut frame at 1 second the hook leaves her hand at 0.7 and has 0.3 seconds to fly,
      // about 15 metres at its speed of 50.
      if (m_checkTime >= kThrown * m_aniCutFrameLength) FlyHook();
      co_yield NextStep();
    }
    ShowHook(false);

    if (mValue3 > 0)
      Weaken(eEventSubject::MainTarget, eEventType::EVENT_DEBUFF_SPEED_DOWN, mValue2, mValue3,
             eBuffIconType::Debuff_Speed);
    // What is left of the animation after the cut frame: 1.2 seconds with a cut at 0.8 leave 0.4
    // for the pull, and IsPulled gives up after 0.6.
    const float moveTime = m_aniLength - m_aniCutFrameLength;
    m_owner->StartStepForward(moveTime, GetDestPos(), {});
    for (m_checkTime = 0; IsPulled(moveTime); m_checkTime += m_owner->fixedDeltaTime()) co_yield NextStep();

    if (mValue1 > 0 && mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
    const eAnimation arrival = mValue1 > 0 ? eAnimation::EvadeDouble_2 : eAnimation::EvadeDouble_1;
    co_yield PlayOut(arrival);
  }

  void OnEnd() override {
    Base::OnEnd();
    ShowHook(false);
  }
  void OnCancel() override {
    Base::OnCancel();
    ShowHook(false);
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::EvadeDouble_2); }

 private:
  static constexpr float kBefore = 1.5f;  // metres before the target

  bool IsPulled(float moveTime) const {
    constexpr float kPatience = 1.5f;
    // A hold on her position, too much time or nearness ends the pull. The destination is asked
    // for anew at each step, so the distance takes account of a moving target.
    return m_owner->holdPositionRef <= 0 && m_checkTime <= kPatience * moveTime &&
           Distance(m_owner->object().World().position, GetDestPos()) > kBefore;
  }

  Vec3 GetDestPos() const {
    const Vec3 here = m_owner->object().World().position;
    // With the target gone she counts as already there: the distance is zero and the pull ends.
    if (!mTargetCollider || !mTargetCollider->Owner) return here;
    Vec3 there = m_owner->GetTargetCapsuleEdgePos(mTargetCollider->Owner.get());
    there.y = here.y;
    const RayHit wall = Physics::Ray(here, Normalised(there - here), Distance(here, there), 1u << +eLayer::Wall);
    // A wall in between takes the target's place, and she stops short of it by the same 1.5
    // metres.
    if (wall) there = {wall.point.x, here.y, wall.point.z};
    return there + Normalised(here - there) * kBefore;
  }

  // The hook flies out of her left hand, and sticks to the target once it touches an enemy.
  void FlyHook() {
    if (!mEffHook || !mTargetCollider) return;
    constexpr float kSpeed = 50;
    constexpr std::uint32_t kEnemies = 1u << +eLayer::Enemy | 1u << +eLayer::EnemyGate;
    SceneObject& hook = mEffHook->object();
    const Vec3 hand = mTrStartBone ? mTrStartBone->World().position : m_owner->GetCenterPos();
    // A hidden hook has not been thrown yet, so it starts at the hand. Because OnEnd and OnCancel
    // hide it, the next throw starts there too.
    if (!hook.Live()) {
      hook.SetPosition(hand);
      hook.SetRotation(m_owner->object().World().rotation);
      ShowHook(true);
    }
    const Vec3 target = mTargetCollider->GetCenterPos();
    const auto* box = hook.Below<BoxShape>(true);
    const Vec3 half = (box ? box->size : Vec3{0.5f, 0.5f, 0.5f}) * 0.5f;
    if (!Physics::InBox(hook.World().position, half, hook.World().rotation, kEnemies).empty())
      return hook.SetPosition(target);
    Vec3 way = Normalised(target - hand);
    way.y = 0;
    hook.SetPosition(hook.World().position + way * (kSpeed * m_owner->fixedDeltaTime()));
  }

  void ShowHook(bool show) {
    if (mEffHook) mEffHook->object().SwitchOn(show);
  }

  Ref<Particles> mEffHook;
  Ref<SceneObject> mTrStartBone;
};
REGISTER_CLASS(ActionTiverneHookAttack)

// ---- On the jump button

class ActionTiverneDownAttack : public ActionDownStrikeBase {
  CLASS(ActionTiverneDownAttack, ActionDownStrikeBase)
};
REGISTER_CLASS(ActionTiverneDownAttack)

class ActionTiverneCounterAttack : public ActionCounterAttack {
  CLASS(ActionTiverneCounterAttack, ActionCounterAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue3 > 0) RaiseBlows(*m_owner, {eAnimation::CounterAttack}, mValue3 * 100);
  }
  void OnStart(ActionParam param) override {
    // Set before Base::OnStart, so that an option run by the base already finds the new value.
    if (mValue2 > 0 && BOCharSkill && m_data)
      BOCharSkill->ChangeBattleOptionValue1(m_data->CharAddBOSetID2, TableId, mValue2);
    Base::OnStart(param);
  }
  eAnimation BlowAni() const override { return mValue1 > 0 ? eAnimation::CounterAttack2 : eAnimation::CounterAttack; }
};
REGISTER_CLASS(ActionTiverneCounterAttack)

// ---- In the air

class ActionTiverneUpperJump : public DivingUpperJump {
  CLASS(ActionTiverneUpperJump, DivingUpperJump)
};
REGISTER_CLASS(ActionTiverneUpperJump)

class ActionTiverneAirDownAttack : public ActionAirDownAttack {
  CLASS(ActionTiverneAirDownAttack, ActionAirDownAttack)
 public:
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    if (mValue1 > 0) ChangeMeleeBlows(*m_owner, eAnimation::GestureSkill03, eBehaviour::DownAttack);
  }
};
REGISTER_CLASS(ActionTiverneAirDownAttack)

// ---- A perfect evade slows every enemy

class ActionTiverneExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionTiverneExtreamEvade, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override {
    constexpr int kSlowed = 131;  // the effect on each of them
    // Option, evading buff and slowing all get this one duration, so they run side by side: 5
    // seconds with an mValue2 of 20 make 6. The option is given it before Base::OnStart.
    const float duration = Tables::Battle().BuffDuration * (1 + mValue2 / 100);
    if (BOCharSkill) BOCharSkill->ChangeBattleOptionDuration(eBOTimingType::DuringSkill, TableId, duration);
    Base::OnStart(param);
    StartEvadingBuff(duration);
    Weaken(eEventSubject::ActiveEnemies, eEventType::EVENT_DEBUFF_SPEED_DOWN, mValue1, duration,
           eBuffIconType::Debuff_Speed, kSlowed);
  }

 protected:
  void OnEvadingBuffEnd() override {
    // The option is ended along with the buff, so it does not outlast a buff that stops early.
    if (BOCharSkill) BOCharSkill->EndBattleOption(eBOTimingType::DuringSkill, TableId);
  }
};
REGISTER_CLASS(ActionTiverneExtreamEvade)

// ---- The ultimate

class ActionTiverneUSkill : public ActionUSkillBase {
  CLASS(ActionTiverneUSkill, ActionUSkillBase)
 public:
  ActionTiverneUSkill() { mTableId = 5301; }
  void LoadEffect() override {
    mCameraEffId = 50010;
    mGroundEffId = 50011;
  }
};
REGISTER_CLASS(ActionTiverneUSkill)
