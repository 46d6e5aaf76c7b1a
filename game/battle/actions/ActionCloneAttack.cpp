// What the clones of a heroine do: strike in place, or rush to a point and strike there.
#include <array>

#include "engine/physics/Physics.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

// Strikes on the spot and takes the clone off the field however the run finishes, by its end or by
// a cancel.
class ActionCloneAttack : public ActionSelectSkillBase {
  CLASS(ActionCloneAttack, ActionSelectSkillBase)
 public:
  ActionCloneAttack() { actionCommand = eActionCommand::CloneAttack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::CloneAttack01, 0, true);
  }

  // Waits out the length stored in OnStart without looking at m_endUpdate.
  Routine UpdateAction() override { co_yield Seconds(m_aniLength); }

  void OnEnd() override {
    Base::OnEnd();
    Disappear();
  }
  void OnCancel() override {
    Base::OnCancel();
    // Reached even when the base returns early because nothing was playing.
    Disappear();
  }

 private:
  void Disappear() {
    m_owner->StopPauseFrame();
    m_owner->StopBT();
    m_owner->Deactivate();
  }
};
REGISTER_CLASS(ActionCloneAttack)

class ActionCloneHomingAttack : public ActionSelectSkillBase {
  // Rushes towards a point chosen once at the start, strikes there and has its owner hide it by
  // index at the end.
  CLASS(ActionCloneHomingAttack, ActionSelectSkillBase)
 public:
  ActionCloneHomingAttack() { actionCommand = eActionCommand::CloneHomingAttack; }

  void OnStart(ActionParam param) override {
    // Copied rather than moved, as the parameter is read again below. One of another type, or
    // none, means index 0 and no target.
    Base::OnStart(param);
    const auto attack = ParamAs<ActionParamAttack>(param);
    m_index = attack ? attack->index : 0;
    m_target = attack ? attack->target : nullptr;
    m_owner->PlayAniImmediate(eAnimation::Dash);
  }

  Routine UpdateAction() override {
    m_cloneOwner = m_owner->cloneOwner();
    // Without an owner there is neither a point nor a speed to rush with, so the run ends without
    // a strike.
    if (!m_cloneOwner) co_return;
    const Vec3 point = PointToStrike();
    const auto attack = m_owner->aniEvent()->GetFirstAttackEvent(eAnimation::CloneRushAttack);
    const float radius = attack ? attack->atkRange * 0.5f : 0;

    // An owner who vanishes on the way ends the rush, but the strike still plays where the clone
    // is.
    while (m_cloneOwner && !m_endUpdate && !Reaches(point, radius)) {
      RushTo(point);
      co_yield NextStep();
    }
    co_yield PlayOut(eAnimation::CloneRushAttack);
  }

  void OnEnd() override {
    Base::OnEnd();
    if (m_cloneOwner) m_cloneOwner->HideClone(m_index);
  }

 private:
  // Where the target stands now, or ahead of the owner: straight on, to the left, to the right.
  Vec3 PointToStrike() const {
    const SceneObject& owner = m_cloneOwner->object();
    const Vec3 from = owner.World().position, forward = owner.Forward();
    if (m_target) {
      const Vec3 target = m_target->object().World().position;
      // Keeps the owner's height, so a target in the air does not lift the point.
      return {target.x, from.y, target.z};
    }
    constexpr float kDistance = 5, kAside = 0.65f;
    const Vec3 right = owner.World().rotation * Vec3::Right();
    std::array<Vec3, 3> directions{forward, forward, forward};
    // Facing along z, the left direction is (-0.65, 0, 1) normalised, about (-0.54, 0, 0.84), some
    // 33 degrees aside; five times that is the point. With a locked axis all three go straight on.
    if (m_cloneOwner->LockAxis == eAxisType::None)
      directions = {forward, Normalised(forward - kAside * right), Normalised(forward + kAside * right)};
    const auto index = static_cast<std::size_t>(m_owner->showCloneIndex);
    // A negative index becomes huge in the cast and, like others out of range, falls back to
    // straight on.
    return from + kDistance * directions[index < directions.size() ? index : 0];
  }

  void RushTo(Vec3 point) {
    constexpr float kSpeedRatio = 8;
    const Vec3 from = m_owner->object().World().position;
    Vec3 way = Normalised(point - from);
    way.y = 0;
    // An owner's speed of 5 with a step of 0.02 s moves the clone 0.8 at a time.
    m_owner->object().SetPosition(from + way * (m_cloneOwner->speed() * kSpeedRatio * m_owner->fixedDeltaTime()));
    m_owner->LookAtTarget(point);
  }

  bool Reaches(Vec3 point, float radius) const {
    const Vec3 from = m_owner->object().World().position;
    // Anything on the target's layer counts, so another unit in the way stops the rush early. The
    // distance below still ends it when the target has left the point.
    if (m_target && !Physics::InSphere(from, radius, 1u << m_target->object().layer).empty()) return true;
    return Utility::GetDistanceWithoutY(from, point) <= radius;
  }

  int m_index = 0;
  Ref<Unit> m_target, m_cloneOwner;
};
REGISTER_CLASS(ActionCloneHomingAttack)
