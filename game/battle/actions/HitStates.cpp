// The reactions that only ActionHit knows, by their names.
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionHitBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/State.h"
#include "game/battle/unit/Unit.h"

// A flinch. The next plain hit begins it anew.
class HitNormal : public ActionHitBase {
  CLASS(HitNormal, ActionHitBase)
 public:
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    if (!m_owner->isGrounded) Land();
    // A unit without this animation has nothing to wait for, so the flinch ends at once.
    if (m_owner->aniEvent()->HasAni(m_hitAni)) {
      Play(m_hitAni);
      RestartPauseFrame();
    } else {
      m_endUpdate = true;
    }
  }

  Routine UpdateAction() override { return UntilPlayed(); }

  void OnUpdating(ActionParam param) override { OnStart(std::move(param)); }

 private:
  // Looks for floor or scenery within a centimetre of the unit's position and sets the body to
  // match: falling if nothing is there, grounded otherwise.
  void Land() {
    constexpr std::uint32_t kGround = 1u << +eLayer::Floor | 1u << +eLayer::EnvObject;
    constexpr float kTouching = 0.01f;
    if (Physics::InSphere(m_owner->object().World().position, kTouching, kGround).empty())
      m_owner->SetFallingRigidBody(true);
    else
      m_owner->SetGroundedRigidBody();
  }
};
REGISTER_CLASS(HitNormal)

// Knocked back; some units fall down by it and are hit on the ground.
class HitKnockBack : public ActionHitBase {
  CLASS(HitKnockBack, ActionHitBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, DownIdle, DownHit, End)
  static constexpr float DOWN_IDLE_TIME = 1;  // seconds on the ground, hits included

  HitKnockBack() { actionCommand = eActionCommand::KnockBack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    m_state.Clear();
    m_state.Bind(eState::Start, this, &HitKnockBack::ChangeStartState);
    m_state.Bind(eState::DownIdle, this, &HitKnockBack::ChangeDownIdleState);
    m_state.Bind(eState::DownHit, this, &HitKnockBack::ChangeDownHitState);
    // End has no handler of its own; LieDown sees it on the next step and ends the action there.
    m_state.Bind(eState::End);
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    m_state.ChangeState(eState::Start, true);
  }

  Routine UpdateAction() override {
    // Kept aside because m_aniLength is overwritten as soon as another animation starts. Units
    // that are not knocked down stop after this length.
    const float knockBackLength = m_aniLength;
    while (!m_endUpdate) {
      const float step = m_owner->fixedDeltaTime();
      m_checkTime += step;
      if (m_owner->GetKnockBackType() == eKnockBackType::KnockDown)
        LieDown(step);
      else if (m_checkTime >= knockBackLength)
        m_endUpdate = true;
      co_yield NextStep();
    }
  }

  void OnUpdating(ActionParam param) override {
    // Hits count only while it lies idle. During the knock-back itself or a running DownHit they
    // are dropped before the base sees them.
    if (m_state.current<eState>() != eState::DownIdle) return;
    if (const auto hit = ParamAs<ActionParamHit>(param))
      hit->skip = hit->attackerBehaviour == eBehaviour::FastFallAttack;
    Base::OnUpdating(std::move(param));
    m_state.ChangeState(eState::DownHit, true);
  }

  void OnCancel() override {
    Base::OnCancel();
    m_owner->reserveStun = false;
  }

 private:
  bool ChangeStartState(bool) {
    if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
    if (const Unit* attacker = m_owner->attacker()) m_owner->LookAtTarget(attacker->object().World().position);
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::KnockBack);
    m_downTime = 0;
    return true;
  }
  bool ChangeDownIdleState(bool) {
    m_aniLength = m_owner->PlayAni(eAnimation::DownIdle);
    return true;
  }
  bool ChangeDownHitState(bool) {
    Play(eAnimation::DownHit);
    return true;
  }

  // Adds up the time on the ground over idling and hits alike, but ends only from DownIdle, so a
  // DownHit plays out first. Struck after 0.6 seconds by a hit whose animation takes 0.5, the unit
  // returns to DownIdle at 1.1, past the limit of 1, and goes to End on the next step.
  void LieDown(float step) {
    const eState state = m_state.current<eState>();
    if (state == eState::DownIdle || state == eState::DownHit) m_downTime += step;
    if (state == eState::End)
      m_endUpdate = true;
    else if (state == eState::DownIdle && m_downTime >= DOWN_IDLE_TIME)
      m_state.ChangeState(eState::End, true);
    else if (state != eState::DownIdle && m_checkTime >= m_aniLength)
      m_state.ChangeState(eState::DownIdle, true);
  }

  State m_state;
  float m_downTime = 0;
};
REGISTER_CLASS(HitKnockBack)

// Slammed to the ground, where it lies for a while, however often it is hit.
class HitDown : public ActionHitBase {
  CLASS(HitDown, ActionHitBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, Idle, Hit, End)
  static constexpr float END_TIME = 3;  // seconds on the ground, unless a skill says otherwise

  HitDown() { actionCommand = eActionCommand::Down; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    m_state.Clear();
    m_state.Bind(eState::Start, this, &HitDown::ChangeStartState);
    m_state.Bind(eState::Idle, this, &HitDown::ChangeIdleState);
    m_state.Bind(eState::Hit, this, &HitDown::ChangeHitState);
    m_state.Bind(eState::End, this, &HitDown::ChangeEndState);
  }

  void OnStart(ActionParam param) override {
    // Marked before the base start, which receives the same parameter.
    if (const auto hit = ParamAs<ActionParamHit>(param)) hit->skip = true;
    Base::OnStart(std::move(param));
    // Struck in the air, it does not enter Start yet; UpdateAction waits for the landing and
    // enters it then.
    m_delayedStart = !m_owner->isGrounded;
    if (!m_delayedStart) m_state.ChangeState(eState::Start, true);
  }

  Routine UpdateAction() override {
    if (m_delayedStart) {
      while (!m_owner->isGrounded) co_yield NextStep();
      m_state.ChangeState(eState::Start, true);
    }

    while (!m_endUpdate) {
      // Cleared on each step, so that no leftover push slides the body along while it lies.
      if (m_owner->rigidBody()) m_owner->rigidBody()->velocity = {};
      const float step = m_owner->fixedDeltaTime();
      const eState state = m_state.current<eState>();
      // The fall itself is free: the time on the ground runs only once Start is over.
      if (state != eState::Start) m_checkEndTime += step;
      m_checkTime += step;
      // Checked before the animation, so hits never lengthen the stay. With a DownDuration of 3, a
      // hit at 2.8 seconds shows for 0.2 and is then cut off.
      if (m_checkEndTime >= m_owner->DownDuration)
        m_state.ChangeState(eState::End, true);
      else if (state != eState::Idle && m_checkTime >= m_aniLength)
        m_state.ChangeState(eState::Idle, true);
      co_yield NextStep();
    }
  }

  void OnUpdating(ActionParam param) override {
    Base::OnUpdating(std::move(param));
    m_state.ChangeState(eState::Hit, true);
  }

  void OnEnd() override {
    Base::OnEnd();
    m_owner->LockDie(false);
  }

  void OnCancel() override {
    // Like the end of a floating hit, this undoes things by itself and doesn't call
    // Base::OnCancel. A body still in the air has to be set falling here.
    Halt("StartCheckPauseFrame");
    if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
    m_endUpdate = true;
    isPlaying = false;
    m_owner->LockDie(false);
    // A skill may have set its own duration for this one fall; the next one starts from the usual
    // three seconds. ChangeEndState does the same when the time runs out.
    m_owner->DownDuration = END_TIME;
    GiveBackSuperArmor();
  }

 private:
  bool ChangeStartState(bool) {
    Play(eAnimation::Down);
    m_checkEndTime = 0;
    return true;
  }
  bool ChangeIdleState(bool changeAni) { return Enter(eAnimation::DownIdle, eStart::Blended, changeAni); }
  bool ChangeHitState(bool changeAni) {
    // The death lock is lifted only when the hit really starts its animation.
    if (changeAni) m_owner->LockDie(false);
    return Enter(eAnimation::DownHit, eStart::AtOnce, changeAni);
  }
  bool ChangeEndState(bool) {
    m_endUpdate = true;
    m_owner->DownDuration = END_TIME;
    return true;
  }

  State m_state;
  float m_checkEndTime = 0;
  bool m_delayedStart = false;  // it has to land first
};
REGISTER_CLASS(HitDown)

// Up again after a fall.
class HitStandUp : public ActionHitBase {
  CLASS(HitStandUp, ActionHitBase)
 public:
  HitStandUp() { actionCommand = eActionCommand::StandUp; }

  void OnStart(ActionParam param) override {
    if (const auto hit = ParamAs<ActionParamHit>(param)) hit->skip = true;
    Base::OnStart(std::move(param));
  }

  // Not a coroutine itself: the animation starts when this is called, and the returned routine
  // only waits for its length.
  Routine UpdateAction() override {
    m_aniLength = m_owner->PlayAni(eAnimation::StandUp);
    return UntilPlayed();
  }

  // A new hit breaks off the standing up. The hit's parameter goes no further from here.
  void OnUpdating(ActionParam) override {
    OnCancel();
    m_endUpdate = true;
  }
};
REGISTER_CLASS(HitStandUp)
