/*
 * Carries a unit along a Bezier curve from a portal to the end position in its parameter.
 * UpdateAction does two things side by side: it steps mState through take-off, flight and landing
 * animations, and it moves the unit on every step, already during the take-off.
 */
#include "engine/physics/Body.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionBase.h"
#include "game/battle/unit/State.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/Portals.h"

// From a portal across a gap to its exit, along a curve.
class ActionJump : public ActionBase {
  CLASS(ActionJump, ActionBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, Jumping, End)

  ActionJump() {
    actionCommand = eActionCommand::Jump;
    extraCondition = {eActionCondition::Grounded};
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mState.Clear();
    mState.Bind(eState::Start, [this](bool) { return Show(eAnimation::Jump01); });
    mState.Bind(eState::Jumping, [this](bool) { return Show(eAnimation::Jump02); });
    mState.Bind(eState::End, [this](bool) { return Show(eAnimation::Jump03); });
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    mParam = ParamAs<ActionParamAcrossJump>(param);
    // Without a portal no state is entered, and UpdateAction returns before it reads the
    // parameter.
    m_endUpdate = !mParam || !mParam->PortalEntry;
    if (!m_endUpdate) mState.ChangeState(eState::Start, true);
  }

  Routine UpdateAction() override {
    if (m_endUpdate) co_return;
    // It rises above the lower end to the height of the higher one
    const Vec3 from = mParam->PortalEntry->object().World().position, to = mParam->EndPos;
    const Vec3 lower = from.y <= to.y ? from : to;
    // From height 2 to height 5 with a JumpWeight of 1.2, the control point lies at height 6 above
    // the start.
    const Vec3 top{lower.x, std::max(from.y, to.y) * mParam->PortalEntry->JumpWeight, lower.z};

    constexpr float kArrived = 0.99f;
    float time = 0, progress = 0;
    while (!m_endUpdate) {
      const float step = m_owner->fixedDeltaTime();
      const eState state = mState.current<eState>();
      m_checkTime += step;
      if (state == eState::Start && m_checkTime >= m_aniLength)
        mState.ChangeState(eState::Jumping, true);
      else if (state == eState::Jumping && progress >= kArrived)
        mState.ChangeState(eState::End, true);
      else if (state == eState::End && m_checkTime >= m_aniLength)
        m_endUpdate = true;

      // A Duration of 2 seconds with steps of 0.02 adds 0.01 each time. Zero or less puts the unit
      // at the exit at once and avoids the division.
      time = mParam->Duration > 0 ? Clamp01(time + step / mParam->Duration) : 1;
      // Eases in and out: a time of 0.25 gives 0.156, and 0.5 gives 0.5.
      progress = time * time * (3 - 2 * time);
      m_owner->object().SetPosition(Utility::Bezier(from, top, to, progress));
      co_yield NextStep();
    }
  }

 private:
  bool Show(eAnimation ani) {
    Play(ani);
    return true;
  }

  std::shared_ptr<ActionParamAcrossJump> mParam;
  State mState;
};
REGISTER_CLASS(ActionJump)
