// Heroines' moves as their enemy copies make them: those that begin with a jump. Their phases follow each other in the
// order of eState.
#include <algorithm>

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Utility.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/BlowMark.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/State.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

// On its way heroines pass through it.
class ActionEnemyJumpAttackBase : public ActionEnemyVeltharnBase {
  CLASS(ActionEnemyJumpAttackBase, ActionEnemyVeltharnBase)
 public:
  // The subclasses below set no command of their own, so they keep this one.
  ActionEnemyJumpAttackBase() { actionCommand = eActionCommand::HoldingDefBtnAttack; }

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Clears the phases of an earlier Init. Subclasses must therefore call this Init before they
    // bind their own, or their phases would be lost.
    mState.Clear();
    // The function is virtual, so a subclass that overrides it has its own version run for this
    // phase without binding it again.
    mState.Bind(kJump, this, &ActionEnemyJumpAttackBase::ChangeJumpState);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    FaceTarget();
    mState.ChangeState(kJump, true);
  }
  void OnEnd() override {
    Base::OnEnd();
    // Touch is off from take-off, and a subclass need not have turned it on again by itself; both
    // ways out of the action do so here.
    TouchEnemies(true);
  }
  void OnCancel() override {
    Base::OnCancel();
    TouchEnemies(true);
  }

 protected:
  virtual bool ChangeJumpState(bool) {
    TouchEnemies(false);
    m_owner->PlayAniImmediate(eAnimation::Jump01);
    m_owner->cmptJump()->StartJump(false, 0);
    return true;
  }

  // Each subclass's eState must start with Jump, which makes its value 0 too; the phase bound and
  // entered here is then the subclass's own first one.
  static constexpr int kJump = 0;  // the first phase of all
  State mState;
};
REGISTER_CLASS(ActionEnemyJumpAttackBase)

// Out of sight, and down onto the target.
class ActionEnemyVeyraJumpDownAttack : public ActionEnemyJumpAttackBase {
  CLASS(ActionEnemyVeyraJumpDownAttack, ActionEnemyJumpAttackBase)
 public:
  // The order counts beyond the names: UpdateAction steers and warns for every phase that is less
  // than DownAttackEnd.
  NESTED_ENUM(eState, std::int32_t, Jump, DownAttackStart, DownAttackDoing, DownAttackEnd, End)

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mState.Bind(eState::DownAttackStart, this, &ActionEnemyVeyraJumpDownAttack::ChangeDownAttackStartState);
    mState.Bind(eState::DownAttackDoing, this, &ActionEnemyVeyraJumpDownAttack::ChangeDownAttackDoingState);
    mState.Bind(eState::DownAttackEnd, this, &ActionEnemyVeyraJumpDownAttack::ChangeDownAttackEndState);
    // Has no function to run on entry; UpdateAction sees this phase on its next pass and finishes.
    mState.Bind(eState::End);
  }

  Routine UpdateAction() override {
    // How long DownAttackStart lasts. It is read from the animation's cut frame, though that
    // animation is played only in the phase after.
    const float hopLength = m_owner->aniEvent()->GetCutFrameLength(eAnimation::PrepareGestureSkill03);
    // Measured once, at the start. FlyTo compares its distance with this spot, while its aim
    // follows the target as it moves.
    const Vec3 landing = Target() ? m_owner->GetTargetCapsuleEdgePos(Target()) : Vec3{};
    bool dives = false;
    while (!m_endUpdate) {
      // Read once a pass, so that at most one phase change happens in each. It is read again below
      // as now, so the rest of the pass already obeys the new phase.
      const eState state = mState.current<eState>();
      if (state == eState::Jump) {
        // Standing on the ground counts as well as falling, so a jump that is cut short doesn't
        // get stuck in this phase.
        if (m_owner->isFalling || m_owner->isGrounded) mState.ChangeState(eState::DownAttackStart, true);
      } else if (state == eState::DownAttackStart) {
        m_checkTime += m_owner->fixedDeltaTime();
        if (m_checkTime >= hopLength) mState.ChangeState(eState::DownAttackDoing, true);
      } else if (state == eState::DownAttackDoing) {
        if (m_owner->isGrounded) mState.ChangeState(eState::DownAttackEnd, true);
      } else if (state == eState::DownAttackEnd) {
        if (IsAniOver(LandingAni())) mState.ChangeState(eState::End, true);
      } else {
        m_endUpdate = true;
      }

      const eState now = mState.current<eState>();
      // DownAttackDoing opens with a short hop upward, so the fast fall waits until that hop has
      // turned into a fall. The dives flag lets it be set only once.
      if (!dives && m_owner->isFalling && (now == eState::DownAttackDoing || now == eState::DownAttackEnd)) {
        dives = true;
        m_owner->cmptJump()->SetFastFall();
      }
      m_owner->cmptJump()->UpdateJump();
      // From the landing on, she neither moves toward the target nor announces the blow, which has
      // been struck by then.
      if (now < eState::DownAttackEnd) {
        FlyTo(landing);
        Warn();
      }
      co_yield NextStep();
    }
  }

 protected:
  // The animation played on landing. The blow struck, the warning and the test for the end all go
  // by it, so an override changes them together.
  virtual eAnimation LandingAni() const { return eAnimation::GestureSkill03; }

  // Hidden for this phase alone: DownAttackStart shows her and turns touch back on.
  bool ChangeJumpState(bool changeAni) override {
    Base::ChangeJumpState(changeAni);
    m_owner->ShowMesh(false);
    return true;
  }
  bool ChangeDownAttackStartState(bool) {
    TouchEnemies(true);
    m_owner->ShowMesh(true);
    return true;
  }
  bool ChangeDownAttackDoingState(bool) {
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::PrepareGestureSkill03);
    // Hops by the unit's own ratio, without a change, before the dive.
    m_owner->cmptJump()->StartShortJump(m_owner->cmptJump()->m_shortJumpPowerRatio, false, 0);
    return true;
  }
  bool ChangeDownAttackEndState(bool) {
    // The blow falls on entry to the phase, before the landing animation starts. If that animation
    // has no such event, it is still played, but nothing is struck.
    if (const auto strike = m_owner->aniEvent()->GetEventOnEndAction(LandingAni()))
      m_owner->OnAttackOnEndAction(strike);
    m_owner->PlayAniImmediate(LandingAni());
    return true;
  }

 private:
  void Warn() {
    // Called on every pass until the landing. A unit without a BlowMark gives no warning.
    if (auto* mark = m_owner->Own<BlowMark>()) mark->Announce(m_owner->aniEvent()->GetEventOnEndAction(LandingAni()));
  }
  void FlyTo(Vec3 landing) {
    constexpr float kSpeedRatio = 5;
    const Unit* target = Target();
    const Vec3 from = m_owner->object().World().position;
    // Target is tested first because the radius is read through its collider. Height is left out:
    // with a radius of 0.5 she stops steering once she is within 0.5 of the landing spot on the
    // ground plane, however high she is.
    if (!target || Utility::GetDistanceWithoutY(from, landing) <= mTargetCollider->radius()) return;
    // Aims one radius in front of the target, on the side it faces, and goes at five times her
    // speed: 4 becomes 20.
    const Vec3 aim = target->object().World().position + target->object().Forward() * mTargetCollider->radius();
    m_owner->cmptMovement()->UpdatePosition(aim - from, m_owner->speed() * kSpeedRatio, true);
  }
};
REGISTER_CLASS(ActionEnemyVeyraJumpDownAttack)

class ActionEnemyWessaJumpDownAttack : public ActionEnemyVeyraJumpDownAttack {
  CLASS(ActionEnemyWessaJumpDownAttack, ActionEnemyVeyraJumpDownAttack)
 protected:
  // Changes the blow and its warning as well, since the base finds both through this animation.
  eAnimation LandingAni() const override { return eAnimation::GestureSkill03_02; }
};
REGISTER_CLASS(ActionEnemyWessaJumpDownAttack)

// Hangs in the air and throws.
class ActionEnemyNadrelJumpThrowAttack : public ActionEnemyJumpAttackBase {
  CLASS(ActionEnemyNadrelJumpThrowAttack, ActionEnemyJumpAttackBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Jump, AttackStart, Falling, EndFall)

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mState.Bind(eState::AttackStart, this, &ActionEnemyNadrelJumpThrowAttack::ChangeAttackStartState);
    mState.Bind(eState::Falling, this, &ActionEnemyNadrelJumpThrowAttack::ChangeFallingState);
    mState.Bind(eState::EndFall, this, &ActionEnemyNadrelJumpThrowAttack::ChangeEndFallState);
  }

  Routine UpdateAction() override {
    while (!m_endUpdate) {
      // The tests below all use this one reading, so a phase entered in this pass isn't acted on
      // until the next.
      const eState state = mState.current<eState>();
      if (state == eState::Jump && m_owner->isFalling) mState.ChangeState(eState::AttackStart, true);
      if (state == eState::AttackStart) Hang();
      if (state == eState::Falling && m_owner->isGrounded) mState.ChangeState(eState::EndFall, true);
      if (state == eState::EndFall && IsAniOver(eAnimation::Jump03)) m_endUpdate = true;
      // Reads the phase anew. While she hangs, Hang alone sets her motion, and UpdateJump would
      // work against it; it resumes in the very pass in which Hang changes to Falling.
      if (mState.current<eState>() != eState::AttackStart) m_owner->cmptJump()->UpdateJump();
      co_yield NextStep();
    }
  }

 private:
  bool ChangeAttackStartState(bool) {
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::JumpAttack);
    m_owner->SetFallingRigidBody(true);
    return true;
  }
  bool ChangeFallingState(bool) {
    m_owner->PlayAni(eAnimation::Jump02);
    return true;
  }
  bool ChangeEndFallState(bool) {
    m_owner->PlayAni(eAnimation::Jump03);
    return true;
  }

  void Hang() {
    // Hang sets the speed to almost one step of gravity, upward, so that gravity's own pull in
    // that step nearly cancels it. With 9.81 and a step of 0.02, that is 0.1948 up against 0.1962
    // down, a drift of about 0.0014. As the speed is set and not added to, sideways motion stops
    // too.
    constexpr float kShareOfGravity = 0.993f;
    m_checkTime += m_owner->fixedDeltaTime();
    if (m_checkTime >= m_aniLength)
      mState.ChangeState(eState::Falling, true);
    else if (m_owner->rigidBody())
      m_owner->rigidBody()->velocity = -kShareOfGravity * m_owner->fixedDeltaTime() * Physics::Gravity();
  }
};
REGISTER_CLASS(ActionEnemyNadrelJumpThrowAttack)

// Sinks slowly and attacks all the way down.
class ActionEnemyPendraJumpSlowFallingAttack : public ActionEnemyJumpAttackBase {
  CLASS(ActionEnemyPendraJumpSlowFallingAttack, ActionEnemyJumpAttackBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Jump, Start, Doing, End)

  float mSlowFallingGravityRatio = 0.7f;  // of gravity that it doesn't feel

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mState.Bind(eState::Start, this, &ActionEnemyPendraJumpSlowFallingAttack::ChangeStartState);
    mState.Bind(eState::Doing, this, &ActionEnemyPendraJumpSlowFallingAttack::ChangeDoingState);
    mState.Bind(eState::End, this, &ActionEnemyPendraJumpSlowFallingAttack::ChangeEndState);
    // Keeps at least a little of gravity: at 1 she would feel none, might never come near the
    // ground, and Doing would repeat without end. A value of 0.5 becomes 0.7, and 1 becomes 0.903.
    mSlowFallingGravityRatio = std::clamp(mSlowFallingGravityRatio, 0.7f, 0.903f);
  }

  Routine UpdateAction() override {
    constexpr float kNearGround = 0.3f;  // metres
    while (!m_endUpdate) {
      m_checkTime += m_owner->fixedDeltaTime();
      const bool over = m_checkTime >= m_aniLength;
      const eState state = mState.current<eState>();
      if (state == eState::Jump) {
        if (m_owner->isFalling) mState.ChangeState(eState::Start, true);
      } else if (state == eState::Start) {
        if (over) mState.ChangeState(eState::Doing, true);
      } else if (state == eState::Doing) {
        // Tested before the end of the animation, so that close to the ground she finishes instead
        // of starting another round.
        if (m_owner->IsBeforeGround(kNearGround))
          mState.ChangeState(eState::End, true);
        else if (over)
          mState.ChangeState(eState::Doing, true);
      } else if (IsAniOver(eAnimation::FinishSlowFallingAttack)) {
        m_endUpdate = true;
      }
      Fall();
      co_yield NextStep();
    }
  }

 private:
  // Time and length are set as a pair. With the old time left in place, a new phase could count as
  // over on its first pass.
  void Begin(float aniLength) {
    m_checkTime = 0;
    m_aniLength = aniLength;
  }
  bool ChangeStartState(bool) {
    constexpr float kHop = 0.7f;  // of a short jump
    // A second, weaker hop once the first jump starts to fall: a ratio of 0.5 gives 0.35.
    m_owner->cmptJump()->StartShortJump(m_owner->cmptJump()->m_shortJumpPowerRatio * kHop, false, 0);
    Begin(m_owner->PlayAni(eAnimation::PrepareSlowFallingAttack));
    return true;
  }
  bool ChangeDoingState(bool) {
    m_owner->SetFallingRigidBody(true);
    Begin(m_owner->PlayAniImmediate(eAnimation::SlowFallingAttack));
    return true;
  }
  bool ChangeEndState(bool) {
    Begin(m_owner->PlayAni(eAnimation::FinishSlowFallingAttack));
    return true;
  }

  void Fall() {
    const eState state = mState.current<eState>();
    // The first two phases are moved by the jump component, Doing by the rigid body. End gets no
    // help from here, so she drops the last bit unslowed.
    if (state == eState::Jump || state == eState::Start)
      m_owner->cmptJump()->UpdateJump();
    else if (state == eState::Doing && m_owner->rigidBody())
      m_owner->rigidBody()->AddVelocity(-mSlowFallingGravityRatio * Clock::kStepTime * Physics::Gravity());
  }
};
DESCRIBE(ActionEnemyPendraJumpSlowFallingAttack, mSlowFallingGravityRatio)
REGISTER_CLASS(ActionEnemyPendraJumpSlowFallingAttack)
