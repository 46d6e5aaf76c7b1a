/*
 * Implements the moves of the swordswoman: combos, rushes out of a dash, a clone ring, a leap with
 * a dive, two charged attacks, a slowing evade and her ultimate. They share one pattern: Init sets
 * conditions and applies the skill's values, OnStart prepares the move, OnUpdating takes a further
 * press, and UpdateAction runs as a coroutine step by step until m_endUpdate is set. Timing rests
 * on m_checkTime, compared with the animation's length and its cut frame. Where a move hides her,
 * brings out clones or changes the camera's look, its OnCancel takes that back.
 */
#include "game/battle/player/VeyraActions.h"

#include <algorithm>
#include <cmath>

#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/render/Look.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/BattleAround.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIGamePlayPanel.h"

using Condition = eActionCondition;

static const std::vector<Condition> kFreeOnTheGround = {Condition::Grounded, Condition::NoUsingSkill,
                                                        Condition::NoUsingQTE, Condition::NoUsingUSkill};
static const std::vector<Condition> kSkillsMayCancel = {Condition::UseSkill, Condition::UseQTE, Condition::UseUSkill};

static Vec3 PositionOf(const Ref<Unit>& unit) {
  return unit->object().World().position;
}
static float RangeOf(const Ref<Unit>& unit, eAnimation animation) {
  // The range comes from the animation's first attack event; without events it is 0.
  auto event = unit->aniEvent() ? unit->aniEvent()->GetFirstAttackEvent(animation) : nullptr;
  return event ? event->visionRange : 0;
}

// ---- On the ground and in the air

class ActionVeyraComboAttack : public ActionComboAttack {
  CLASS(ActionVeyraComboAttack, ActionComboAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Set after Base::Init so that this order of steps is the one that stands, also in the kept
    // original.
    attackAnimations = mOriginalAtkAnis = {eAnimation::Attack01, eAnimation::Attack06, eAnimation::Attack03,
                                           eAnimation::Attack07, eAnimation::Attack05};
    for (eAnimation step : attackAnimations)
      for (auto& event : m_owner->aniEvent()->GetAllAttackEvent(step))
        event->atkRatio += event->atkRatio * mValue1 / 100;
  }
};
REGISTER_CLASS(ActionVeyraComboAttack)

// She chooses her target once the step has begun, and an exhausted combo goes on into the dive.
class ActionVeyraJumpComboAttack : public ActionJumpComboAttack {
  CLASS(ActionVeyraJumpComboAttack, ActionJumpComboAttack)
 public:
  bool ChangeAttackState(bool) override {
    // On the ground, or about to reach it, there is no room for another air step, so the action
    // ends without a follow-up.
    if (m_owner->isGrounded || m_owner->IsBeforeGround(0.3f)) {
      SetNextAction(eActionCommand::None, nullptr);
      m_endUpdate = true;
      return true;
    }
    if (m_nextAttackIndex >= static_cast<int>(attackAnimations.size())) {
      // This changes the phase from within a phase change, which is why false is returned: the
      // attack phase being entered must not replace the dive.
      m_state.ChangeState(eState::JumpDownAttack, true);
      return false;  // the dive stays the current phase
    }
    StartAttack();
    if (FSaveData::Instance().AutoTargeting) {
      // Asks for enemies in the air alone, with no limit of distance. If there is none she strikes
      // the way she faces.
      mTargetCollider = m_owner->GetMainTargetCollider(true, 0, false, true);
      if (mTargetCollider) LookAtTarget(mTargetCollider->Owner.get());
    }
    m_owner->SetFallingRigidBody(true);
    return true;
  }
};
REGISTER_CLASS(ActionVeyraJumpComboAttack)

class ActionVeyraUpperAttack : public ActionUpperAttack {
  CLASS(ActionVeyraUpperAttack, ActionUpperAttack)
};
REGISTER_CLASS(ActionVeyraUpperAttack)

// ---- Out of a dash

REGISTER_CLASS(ActionVeyraTeleport)

void VeyraRush::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  // These settings follow Base::Init so that they have the last word. The rush is tied to the
  // Defence command, needs ground under her and can be cancelled by the three kinds of skill.
  actionCommand = eActionCommand::RushAttack;
  conditionActionCommand = {eActionCommand::Defence};
  extraCondition = {Condition::Grounded};
  extraCancelCondition = kSkillsMayCancel;
  superArmor = eSuperArmor::Lv1;
}

void VeyraRush::AimAtNearest() {
  BaseEnemyMgr* enemies = BattleAround::Enemies();
  // The search is limited to dist and to the angle lookAtTargetAngle. If nobody is found she keeps
  // her direction and m_target is null.
  m_target = enemies ? enemies->GetNearestTarget(m_owner.get(), dist, lookAtTargetAngle) : nullptr;
  if (m_target) m_owner->LookAtTarget(PositionOf(m_target));
}

void VeyraRush::TurnToStick() {
  // A fighter without an input object is not turned.
  if (m_owner->Input()) m_owner->cmptRotate()->UpdateRotation(m_owner->Input()->GetDirection(), true, 1);
}

class ActionVeyraRushAttack : public VeyraRush {
  CLASS(ActionVeyraRushAttack, VeyraRush)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Any positive mValue1 selects the second form of the strike. mCurAni is then used for
    // playing, for the cut frame and for the range, so the three agree.
    mCurAni = mValue1 > 0 ? eAnimation::RushAttack2 : eAnimation::RushAttack;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
    m_aniLength = m_owner->PlayAniImmediate(mCurAni);
    m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(mCurAni);
    // The aim is set once, as the strike begins, either by the game or by the stick.
    if (FSaveData::Instance().AutoTargetingSkill)
      AimAtNearest();
    else
      TurnToStick();
  }
  Routine UpdateAction() override {
    while (!m_endUpdate) {
      m_checkTime += m_owner->fixedDeltaTime();
      // The strike lasts as long as its animation, counted in her own time steps.
      if (m_checkTime >= m_aniLength) m_endUpdate = true;
      co_yield NextStep();
    }
  }
  void OnCancel() override {
    Base::OnCancel();
    // The step forward is a movement of its own and has to be stopped along with the strike.
    m_owner->StopStepForward();
  }
  float GetAtkRange() const override { return RangeOf(m_owner, mCurAni); }

 private:
  eAnimation mCurAni = eAnimation::RushAttack;
};
REGISTER_CLASS(ActionVeyraRushAttack)

void ActionVeyraChainRushAttack::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  IsRepeatSkill = true;
  // Only the first strike's events get the longer reach, by mValue1 percent. The same value, cut
  // to a whole number, is added to the extra hits below.
  for (auto& event : m_owner->aniEvent()->GetAllAttackEvent(eAnimation::RushAttack))
    event->atkRange += event->atkRange * mValue1 / 100;
  m_extraHitNum += static_cast<int>(mValue1);
}

void ActionVeyraChainRushAttack::Strike(eAnimation animation) {
  // m_checkTime is not touched, so a caller that strikes again within the loop has to set it to
  // zero itself.
  m_aniLength = m_owner->PlayAniImmediate(animation);
  m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(animation);
}

void ActionVeyraChainRushAttack::OnStart(ActionParam param) {
  Base::OnStart(param);
  ShowSkillNames({m_data});
  // The count of repeats belongs to one use of the action and starts afresh.
  m_curHitCount = 0;
  Strike(eAnimation::RushAttack);
  if (FSaveData::Instance().AutoTargetingSkill) AimAtNearest();
}

// A press counts from the cut frame of the running strike on.
void ActionVeyraChainRushAttack::OnUpdating(ActionParam) {
  // Presses before the cut frame are dropped, not stored. With no extra hits allowed the chain
  // goes straight from the first strike to the finish.
  if (m_extraHitNum < 1 || m_endUpdate || m_checkTime <= m_aniCutFrameLength) return;
  Strike(eAnimation::RushAttackRepeat);
  // Without this UpdateAction would measure the new strike from the start of the old one and end
  // the chain too early.
  m_checkTime = 0;
  if (FSaveData::Instance().AutoTargetingSkill)
    AimAtNearest();
  else
    TurnToStick();
  // The last permitted repeat ends the loop in UpdateAction, which then goes on to the finish.
  // With two extra hits the second press in time does this.
  if (++m_curHitCount >= m_extraHitNum) m_endUpdate = true;
}

Routine ActionVeyraChainRushAttack::UpdateAction() {
  while (!m_endUpdate) {
    m_checkTime += m_owner->fixedDeltaTime();
    // If no press comes before the strike has run out, the chain ends here.
    if (m_checkTime >= m_aniLength) m_endUpdate = true;
    co_yield NextStep();
  }
  if (FSaveData::Instance().AutoTargetingSkill) AimAtNearest();
  // The finish follows in both cases, after the last repeat or after a strike without a further
  // press. It is outside the loop, so its whole length is waited for at once and presses no longer
  // count.
  Strike(eAnimation::RushAttackRepeatFinish);
  co_yield Seconds(m_aniLength);
}

float ActionVeyraChainRushAttack::GetAtkRange() const {
  return RangeOf(m_owner, eAnimation::RushAttack);
}
REGISTER_CLASS(ActionVeyraChainRushAttack)

// ---- A ring of clones that strike around her

class ActionVeyraCloneAttack : public ActionSelectSkillBase {
  CLASS(ActionVeyraCloneAttack, ActionSelectSkillBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    actionCommand = eActionCommand::HoldingDefBtnAttack;
    extraCondition = kFreeOnTheGround;
    extraCancelCondition = kSkillsMayCancel;
    superArmor = eSuperArmor::Lv1;
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
    // The list holds just the clones of this use, and its size also sets the next clone's place.
    mListClone.clear();
    for (int i = 0; i < mCloneCount; ++i) {
      const int index = m_owner->GetDeactivateCloneIndex(0);
      // A negative index means that no idle clone is left, so the ring may have fewer than
      // mCloneCount.
      if (index < 0) continue;
      constexpr float kRadius = 0.8f;
      // Places are counted by clones actually shown, so a failed one leaves no gap in the middle.
      // Five clones stand at 0, 72, 144, 216 and 288 degrees from her forward direction.
      const float angle = static_cast<float>(mListClone.size()) * 360 / static_cast<float>(mCloneCount);
      const Vec3 outward = Euler({0, angle, 0}) * m_owner->object().Forward();
      // Each clone faces away from her, along the line on which it stands.
      m_owner->ShowClone(index, PositionOf(m_owner) + outward * kRadius, LookRotation(outward));
      Unit* clone = m_owner->GetClone(index);
      if (!clone) continue;
      // From mValue1 of 1 on, the clones' blows knock back. The clone's own events are changed, so
      // this must happen before it strikes.
      if (mValue1 >= 1)
        for (auto& event : clone->aniEvent()->GetAllMeleeAttackEvent(eAnimation::CloneAttack01))
          event->behaviour = eBehaviour::KnockBackAttack;
      mListClone.emplace_back(clone);
    }
    // Without a single clone the move ends before its animation starts; UpdateAction checks for
    // this first.
    if (mListClone.empty()) m_endUpdate = true;
  }

  Routine UpdateAction() override {
    if (m_endUpdate) co_return;
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::EvadeCharge2);
    m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(eAnimation::EvadeCharge2);
    bool struck = false;
    while (!m_endUpdate) {
      // This counts the clock's fixed step, not her own fixedDeltaTime as the rushes do.
      m_checkTime += Clock::kStepTime;
      // The clones strike once, at the cut frame of her gesture; struck keeps later steps from
      // giving the command again.
      if (!struck && m_checkTime >= m_aniCutFrameLength) {
        struck = true;
        LetClonesStrike();
      }
      // The end waits for the strike as well, so the clones get their command even if the cut
      // frame lies beyond the animation's length.
      if (struck && m_checkTime >= m_aniLength) m_endUpdate = true;
      co_yield NextStep();
    }
  }

  void OnCancel() override {
    Base::OnCancel();
    // Clones are put away here only on cancelling. After a normal end this action leaves them to
    // their strikes.
    DeactivateClones();
  }
  float GetAtkRange() const override { return RangeOf(m_owner, eAnimation::EvadeCharge2); }

 private:
  void LetClonesStrike() {
    for (const Ref<Unit>& clone : mListClone) {
      ActionBase* attack = clone ? clone->actionSystem()->GetAction(eActionCommand::CloneAttack) : nullptr;
      // A clone without this attack is passed over and the others still strike.
      if (!attack) continue;
      attack->SetTableId(TableId);  // their hits are this skill's
      clone->CommandAction(eActionCommand::CloneAttack, nullptr);
    }
  }
  void DeactivateClones() {
    for (const Ref<Unit>& clone : mListClone) {
      if (!clone) continue;
      clone->StopPauseFrame();
      clone->StopBT();
      clone->Deactivate();
    }
  }

  int mCloneCount = 5;
  std::vector<Ref<Unit>> mListClone;
};
REGISTER_CLASS(ActionVeyraCloneAttack)

// ---- She leaps out of sight and dives back

class ActionVeyraJumpDownAttack : public ActionSelectSkillBase {
  CLASS(ActionVeyraJumpDownAttack, ActionSelectSkillBase)
 public:
  // The order of the values matters: UpdateAction homes in on the target for all phases up to
  // DownAttackDoing by comparing them.
  NESTED_ENUM(eState, std::int32_t, Jump, DownAttackStart, DownAttackDoing, DownAttackEnd, End)

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    actionCommand = eActionCommand::HoldingDefBtnAttack;
    extraCondition = kFreeOnTheGround;
    superArmor = eSuperArmor::Lv1;
    using Self = ActionVeyraJumpDownAttack;
    // Emptied first, so that a repeated Init does not bind on top of older entries.
    mState.Clear();
    mState.Bind(eState::Jump, this, &Self::ChangeJumpState);
    mState.Bind(eState::DownAttackStart, this, &Self::ChangeDownAttackStartState);
    mState.Bind(eState::DownAttackDoing, this, &Self::ChangeDownAttackDoingState);
    mState.Bind(eState::DownAttackEnd, this, &Self::ChangeDownAttackEndState);
    mState.Bind(eState::End, this, &Self::ChangeEndState);
    mEffJumpStart = MakeEffect("prf_fx_veyra_teleport_start");
    mEffJumpEnd = MakeEffect("prf_fx_veyra_teleport_finish");
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
    // Entering the phase runs ChangeJumpState, which starts the leap and hides her.
    mState.ChangeState(eState::Jump, true);
  }

  Routine UpdateAction() override {
    const float startWait = m_owner->aniEvent()->GetCutFrameLength(eAnimation::PrepareGestureSkill03);
    bool fallsFast = false;
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    // The landing point is taken once, at the start. Without a target it is her own position, so
    // she comes down where she leapt.
    mDest = mTargetCollider ? m_owner->GetTargetCapsuleEdgePos(mTargetCollider->Owner.get()) : PositionOf(m_owner);
    while (!m_endUpdate) {
      Advance(startWait);
      // Read after Advance, so a phase entered in this step already counts below.
      const eState now = mState.current<eState>();
      // Fast falling is switched on once, and not while the short hop before the dive still
      // carries her up.
      if (!fallsFast && m_owner->isFalling && (now == eState::DownAttackDoing || now == eState::DownAttackEnd)) {
        fallsFast = true;
        m_owner->cmptJump()->SetFastFall();
      }
      m_owner->cmptJump()->UpdateJump();
      // The homing needs a positive mValue1 and stops once she has landed.
      if (mValue1 > 0 && now <= eState::DownAttackDoing) HomeIn();
      co_yield NextStep();
    }
  }

  // She can be struck out of the leap: nothing of it may stay.
  void OnCancel() override {
    Base::OnCancel();
    // She is hidden and passes through enemies only during Jump; entering the next phase has
    // already brought her back.
    if (mState.current<eState>() == eState::Jump) Reappear();
  }
  float GetAtkRange() const override { return RangeOf(m_owner, eAnimation::GestureSkill03); }

 private:
  void Advance(float startWait) {
    switch (mState.current<eState>()) {
      case eState::Jump:
        // Being on the ground also ends the leap, so she does not stay hidden if no fall is
        // noticed.
        if (m_owner->isFalling || m_owner->isGrounded) mState.ChangeState(eState::DownAttackStart, true);
        break;
      case eState::DownAttackStart:
        m_checkTime += m_owner->fixedDeltaTime();
        // The dive waits for the cut frame length of its preparing animation, although that
        // animation is played only in the next phase.
        if (m_checkTime >= startWait) mState.ChangeState(eState::DownAttackDoing, false);
        break;
      case eState::DownAttackDoing:
        if (m_owner->isGrounded) mState.ChangeState(eState::DownAttackEnd, true);
        break;
      case eState::DownAttackEnd:
        // Here the landing animation itself is asked, not a timer.
        if (m_owner->aniEvent()->IsAniPlaying(eAnimation::GestureSkill03, false) == eAniPlayingState::End)
          mState.ChangeState(eState::End, true);
        break;
      case eState::End:
        // Reached one step after End was entered, so the loop runs once more before it leaves.
        m_endUpdate = true;
        break;
    }
  }

  void HomeIn() {
    // The target may be gone by now; she then falls without being steered.
    if (!mTargetCollider || !mTargetCollider->Owner) return;
    const Vec3 here = PositionOf(m_owner);
    const float reach = mTargetCollider->radius();
    // Her own height is put into the goal, so only the distance along the ground counts. From (0,
    // 6, 0) to a goal at (3, 0, 4) it is 5, not the longer slanting line.
    if (Length(Vec3{mDest.x, here.y, mDest.z} - here) <= reach) return;
    const SceneObject& target = mTargetCollider->Owner->object();
    constexpr float kSpeedRatio = 5;
    // She heads for a point one radius in front of where the target stands now, so a moving target
    // shifts it.
    m_owner->cmptMovement()->UpdatePosition(target.World().position + target.Forward() * reach - here,
                                            m_owner->speed() * kSpeedRatio, true);
  }

  bool ChangeJumpState(bool) {
    // This switches off contact between whole layers, not just for her, so every way out of the
    // leap has to pass through Reappear.
    Utility::IgnorePhysics(eLayer::Player, eLayer::Enemy);
    Utility::IgnorePhysics(eLayer::Player, eLayer::EnemyGate);
    m_owner->PlayAniImmediate(eAnimation::Jump01);
    m_owner->cmptJump()->StartJump(m_owner->cmptJump()->jumpPower(), false, 0);
    m_owner->ShowMesh(false);
    ShowEffect(mEffJumpStart);
    return true;
  }
  bool ChangeDownAttackStartState(bool) {
    Reappear();
    ShowEffect(mEffJumpEnd);
    return true;
  }
  bool ChangeDownAttackDoingState(bool) {
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::PrepareGestureSkill03);
    // A short hop comes before the dive; UpdateAction hastens the fall once she has passed its
    // top.
    m_owner->cmptJump()->StartShortJump(m_owner->cmptJump()->m_shortJumpPowerRatio, false, 0);
    return true;
  }
  bool ChangeDownAttackEndState(bool) {
    // The blow is taken from the landing animation's event and dealt by hand on touching the
    // ground. Without such an event she lands without one.
    if (auto blow = m_owner->aniEvent()->GetEventOnEndAction(eAnimation::GestureSkill03))
      m_owner->OnAttackOnEndAction(blow);
    m_owner->PlayAniImmediate(eAnimation::GestureSkill03);
    return true;
  }
  bool ChangeEndState(bool) { return true; }

  void Reappear() {
    // Undoes all that ChangeJumpState did to layers and mesh. Keep the two in step if either
    // changes.
    Utility::SetPhysicsLayerCollision(eLayer::Player, eLayer::Enemy);
    Utility::SetPhysicsLayerCollision(eLayer::Player, eLayer::EnemyGate);
    m_owner->ShowMesh(true);
  }
  Particles* MakeEffect(const std::string& name) {
    Particles* effect = GameSupport::CreateParticle("Effect/Character/" + name + ".prefab", &m_owner->object());
    // Made once and kept switched off until needed. The result may be null, which ShowEffect
    // checks.
    if (effect) effect->object().SwitchOn(false);
    return effect;
  }
  void ShowEffect(const Ref<Particles>& effect) {
    if (!effect) return;
    effect->object().SwitchOn(true);
    EffectManager::Instance().RegisterStopEff(effect.get(), &m_owner->object());
  }

  State mState;
  Ref<Particles> mEffJumpStart, mEffJumpEnd;
  Ref<UnitCollider> mTargetCollider;
  Vec3 mDest;
};
REGISTER_CLASS(ActionVeyraJumpDownAttack)

// ---- Held attacks

// She charges two levels while she walks; each level is worth a clone, or a sweep.
class VeyraCharge : public ActionChargeAttack {
  CLASS(VeyraCharge, ActionChargeAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    constexpr int kLevels = 2;
    // This limit is set on the panel's attack button, which is shared, so it holds for whatever
    // else reads that button.
    Button().m_maxChargeCount = kLevels;
    m_psStart = MakeEffect("prf_fx_veyra_charge_step01");
    m_listPSCharge.clear();
    // One effect for each level, as Charge picks them by level minus one.
    for (int i = 0; i < kLevels; ++i) m_listPSCharge.emplace_back(MakeEffect("prf_fx_veyra_charge_step02"));
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Both counts start at zero, so the first level reached is seen as a change and gets its
    // effect.
    m_chargeCount = m_beforeChargeCount = 0;
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    FaceTarget();
    if (m_psStart) m_psStart->object().SwitchOn(true);
  }

 protected:
  static UIButtonPressing& Button() { return *BattleAround::PlayPanel()->btnAtk; }

  Routine Charge() {
    float held = 0;
    // Runs until Release sets m_endUpdate. Once the highest level is reached the time is no longer
    // counted, but she can go on walking.
    while (!m_endUpdate) {
      const UIButtonPressing& button = Button();
      if (m_chargeCount < button.m_maxChargeCount) {
        held += m_owner->fixedDeltaTime();
        // With a charge time of 0.5, holding for 0.6 seconds gives level 1 and for 1 second level
        // 2, where it is held.
        m_chargeCount = std::clamp(static_cast<int>(held / button.m_chargeTime), 0, button.m_maxChargeCount);
        if (m_chargeCount != m_beforeChargeCount) {
          // Effects count from 0, levels from 1.
          PlayEffCharge(m_chargeCount - 1);
          m_beforeChargeCount = m_chargeCount;
        }
      }
      UpdateMove(m_owner->speed());
      co_yield NextStep();
    }
  }

  void Release() {
    if (m_chargeCount > 0) {
      m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(eAnimation::ChargeEnd);
      m_aniLength = m_owner->PlayAniImmediate(eAnimation::ChargeEnd);
      // The bonus may go beyond the button's limit: level 2 with mValue1 of 1 gives 3 clones or
      // sweeps. It is granted only if at least one level was charged. Charge leaves before it
      // computes the level again, so the bonus is not overwritten.
      m_chargeCount += static_cast<int>(mValue1);
    }
    // Set even without a level, as this is what lets Charge finish; the derived action then
    // cancels itself.
    m_endUpdate = true;
  }

  void FaceTarget() {
    if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
  }

 private:
  Particles* MakeEffect(const std::string& name) {
    Particles* effect = GameSupport::CreateParticle("Effect/Character/" + name + ".prefab", &m_owner->object());
    if (effect) effect->object().SwitchOn(false);
    return effect;
  }
};

// Clones run to the nearest enemies, one each.
class ActionVeyraChargeAttack : public VeyraCharge {
  CLASS(ActionVeyraChargeAttack, VeyraCharge)
 public:
  void OnUpdating(ActionParam) override { Release(); }

  Routine UpdateAction() override {
    // The lines below run once Charge has finished, that is after Release.
    co_yield Charge();
    if (m_chargeCount == 0) {
      m_owner->actionSystem()->CancelCurrentAction();
      StopAllEffCharge();
      co_return;
    }
    StartChargeAttack();
    if (FSaveData::Instance().AutoTargeting) FaceTarget();
    // The clones leave at the cut frame and the rest of the animation is waited for afterwards:
    // with a length of 1.2 and a cut at 0.4 the waits are 0.4 and 0.8.
    co_yield Seconds(m_aniCutFrameLength);

    SendClones();
    StopAllEffCharge();
    co_yield Seconds(m_aniLength - m_aniCutFrameLength);
  }
  float GetAtkRange() const override { return RangeOf(m_owner, eAnimation::CloneRushAttack); }

 private:
  void SendClones() {
    BaseEnemyMgr* enemies = BattleAround::Enemies();
    if (enemies) mListTarget = enemies->GetActiveEnemies(m_owner.get());
    bool named = false;
    for (int i = 0; i < m_chargeCount; ++i) {
      Ref<Unit> target = enemies ? enemies->GetNearestTarget(m_owner.get(), mListTarget) : nullptr;
      // A chosen enemy is taken off the list, so the next clone gets another. With three clones
      // and two enemies the third goes without a target.
      if (target) std::erase(mListTarget, target);
      const int index = m_owner->GetDeactivateCloneIndex(0);
      Unit* clone = index < 0 ? nullptr : m_owner->GetClone(index);
      // A missing clone, or one without the homing attack, is left out, so fewer may run than were
      // charged.
      if (!clone || !clone->actionSystem()->HasAction(eActionCommand::CloneHomingAttack)) continue;
      m_owner->ShowClone(index, PositionOf(m_owner), m_owner->object().World().rotation);
      clone->CommandAction(eActionCommand::CloneHomingAttack, std::make_shared<ActionParamAttack>(index, target, 0.0f));
      // The skill's name appears once, and only if at least one clone was sent.
      if (!std::exchange(named, true)) ShowSkillNames({m_data});
    }
  }
};
REGISTER_CLASS(ActionVeyraChargeAttack)

// She sweeps from enemy to enemy herself.
class ActionVeyraChargeBrandishAttack : public VeyraCharge {
  CLASS(ActionVeyraChargeBrandishAttack, VeyraCharge)
 public:
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    mUpdatingOnce = false;
  }

  void OnUpdating(ActionParam) override {
    World* world = World::Current();
    // The second test keeps a further press from calling Release again, which would add the bonus
    // from mValue1 twice and restart the closing animation.
    if ((world && world->IsPause) || mUpdatingOnce) return;
    mUpdatingOnce = m_chargeCount > 0;
    Release();
  }

  Routine UpdateAction() override {
    co_yield Charge();
    // Chosen again, because enemies may have moved or fallen while she was charging.
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    StopAllEffCharge();
    if (m_chargeCount < 1) {
      m_owner->actionSystem()->CancelCurrentAction();
      co_return;
    }
    StartChargeAttack();
    ShowSkillNames({m_data});
    for (int i = 0; i < m_chargeCount; ++i) {
      // She covers the distance by the cut frame. With nobody to sweep through she plays the
      // stroke on the spot.
      if (PrepareAttack()) m_owner->OnStepForward(m_aniCutFrameLength, mDistance, true, 0);
      while (m_checkTime < m_aniLength) {
        m_checkTime += m_owner->fixedDeltaTime();
        co_yield NextStep();
      }
      co_yield NextStep();
    }
  }
  float GetAtkRange() const override { return RangeOf(m_owner, eAnimation::ChargeBrandish); }

 private:
  // True if there is somebody to sweep through.
  bool PrepareAttack() {
    // Each sweep picks at random, so the same enemy may be chosen again. Once no target is found
    // the later sweeps have none either.
    if (mTargetCollider) mTargetCollider = m_owner->GetRandomTargetCollider(false);
    const bool found = mTargetCollider && mTargetCollider->Owner;
    if (found) AimThrough(PositionOf(mTargetCollider->Owner));
    m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(eAnimation::ChargeBrandish);
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::ChargeBrandish);
    // Each sweep is timed from zero; the loop in UpdateAction would otherwise skip the second one.
    m_checkTime = 0;
    return found;
  }

  void AimThrough(Vec3 enemy) {
    constexpr float kBeyond = 2, kTooNear = 1;  // metres
    const Vec3 here = PositionOf(m_owner);
    mDir = Normalised(enemy - here);
    // The end lies beyond the enemy, so that she passes through: an enemy 5 metres away makes a
    // way of 7.
    const Vec3 end = enemy + mDir * kBeyond;
    mDistance = Length(end - here);
    const std::uint32_t solid = 1u << +eLayer::Wall | 1u << +eLayer::EnvObject;
    if (RayHit hit = Physics::Ray(here, mDir, mDistance, solid))
      mDistance = hit.distance <= kTooNear ? 0 : hit.distance;
    m_owner->LookAtTarget(end);
  }

  float mDistance = 0;
  bool mUpdatingOnce = false;
};
REGISTER_CLASS(ActionVeyraChargeBrandishAttack)

// ---- A perfect evade slows every enemy

class ActionVeyraExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionVeyraExtreamEvade, ActionExtreamEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    ExtreamEvadeProfile =
        ResourceMgr::Instance().LoadFromAssetBundle<Look>("etc", "Etc/PostProcess/slowmotion_invert.asset");
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    StartEvadingBuff();
  }
  void OnEnd() override {
    Base::OnEnd();
    // Overrides what Base::OnEnd left; EndEvadingBuff sets it to true at the end.
    IsSkillEnd = false;  // not before its effects have passed
  }
  void OnCancel() override {
    Base::OnCancel();
    BattleAround::Camera()->ResetPostProcess();
  }

 private:
  void StartEvadingBuff() {
    mOwnerPlayer->ExtreamEvading = true;
    const float usual = Tables::Battle().BuffDuration;
    // mValue2 lengthens the time by a percentage: 4 seconds with 25 become 5. The camera's look,
    // the slowing and the flag all use this one duration.
    const float duration = usual + usual * mValue2 / 100;
    BattleAround::Camera()->ChangePostProcessProfile(ExtreamEvadeProfile.get(), duration);
    Run(EndEvadingBuff(duration), "EndEvadingBuff");

    // mBuffEvt is filled anew before each sending, first its option data and then the event. The
    // slowing goes to all active enemies with mValue1 as its value, and the skill id is 0 if there
    // is no row.
    mBuffEvt->battleOptionData->buffDebuffType = eBuffDebuffType::Debuff;
    mBuffEvt->battleOptionData->effType = 1;
    mBuffEvt->Set(m_data ? m_data->ID : 0, eEventSubject::ActiveEnemies, eEventType::EVENT_DEBUFF_SPEED_DOWN,
                  m_owner.get(), mValue1, 0, 0, duration, 0, mBuffEvt->effId, mBuffEvt->effId2,
                  eBuffIconType::Debuff_Speed);
    EventMgr::Instance().SendEvent(mBuffEvt);
  }

  Routine EndEvadingBuff(float duration) {
    // The dash is finished first, so the time below starts after it.
    co_yield ContinueDash();
    float passed = 0;
    while (passed < duration) {
      World* world = World::Current();
      // Steps during a pause are not counted. Without a world there is no pause to ask about, so
      // the time runs on and the flag is still cleared.
      if (!world || !world->IsPause) passed += Clock::kStepTime;
      co_yield NextStep();
    }
    mOwnerPlayer->ExtreamEvading = false;
    IsSkillEnd = true;
  }
};
REGISTER_CLASS(ActionVeyraExtreamEvade)

// ---- The ultimate

class ActionVeyraUSkill : public ActionUSkillBase {
  CLASS(ActionVeyraUSkill, ActionUSkillBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    // Set ahead of Base::Init, so that it is already in place when that runs.
    mTableId = 1301;
    Base::Init(tableId, extraRows);
  }
  void LoadEffect() override {
    mCameraEffId = 50001;
    mGroundEffId = 50002;
  }
};
REGISTER_CLASS(ActionVeyraUSkill)
