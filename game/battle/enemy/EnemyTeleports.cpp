// How enemies get to the heroine, or away from her, faster than they run.
#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"

// A dash, as far as its animation goes.
class ActionEnemyDash : public ActionEnemyBase {
  CLASS(ActionEnemyDash, ActionEnemyBase)
 public:
  ActionEnemyDash() { actionCommand = eActionCommand::Dash; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    Play(eAnimation::Dash);
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    // The dash is aimed once, at the start; a target that moves later isn't followed.
    if (target) m_owner->LookAtTarget(target->Owner->object().World().position);
  }
  Routine UpdateAction() override { return UntilPlayed(); }
};
REGISTER_CLASS(ActionEnemyDash)

// While it moves nothing hurts it, and heroines pass through enemies.
class ActionEnemyTeleportBase : public ActionEnemyBase {
  CLASS(ActionEnemyTeleportBase, ActionEnemyBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    extraCondition = {eActionCondition::Grounded};
  }
  void OnEnd() override {
    Base::OnEnd();
    // The flight ends behind the target, so it has to turn round to face it.
    if (Unit* target = Target()) m_owner->LookAtTarget(target->object().World().position);
    TouchEnemies(true);
  }
  void OnCancel() override {
    Base::OnCancel();
    // A cancel can cut Fly off before its last line, which would leave the enemy invincible for
    // good.
    m_owner->TemporaryInvincible = false;
    TouchEnemies(true);
  }

 protected:
  // A count and not a flag: it is held as long as anything above zero remains.
  bool IsHeld() const { return m_owner->holdPositionRef > 0; }
  Unit* Target() const { return mTargetCollider ? mTargetCollider->Owner.get() : nullptr; }

  // To a point just behind the target's back, or to the wall before it.
  void AimBehind(const Unit& target) {
    const Vec3 from = m_owner->object().World().position;
    // One metre against the target's forward direction: a target at (0, 0, 5) that faces (0, 0, 1)
    // gives (0, 0, 4).
    Vec3 to = target.object().World().position - target.object().Forward();
    // Keeps its own height, so the flight is level even if the target stands higher or lower.
    to.y = from.y;
    const Vec3 way = Normalised(to - from);
    // The whole displacement and not a unit vector; Fly multiplies it by the share of time that
    // has passed.
    mWay = way * WayBeforeWall(from, way, Distance(from, to));
  }

  Routine Fly(float duration) {
    m_owner->TemporaryInvincible = true;
    const Vec3 from = m_owner->object().World().position;
    // Starts the clock anew, whatever the action counted before. Being held stops the flight where
    // it is.
    for (m_checkTime = 0; m_checkTime < duration && !IsHeld();) {
      m_checkTime += Clock::kStepTime;
      // The share is capped, as the last step may overshoot: with steps of 0.02 and a duration of
      // 0.15, the eighth reaches 0.16 and would pass the goal.
      m_owner->object().SetPosition(from + mWay * std::min(1.0f, m_checkTime / duration));
      co_yield NextStep();
    }
    m_owner->TemporaryInvincible = false;
  }

  Ref<UnitCollider> mTargetCollider;
  Vec3 mWay;
};
REGISTER_CLASS(ActionEnemyTeleportBase)

class ActionEnemyTeleport : public ActionEnemyTeleportBase {
  CLASS(ActionEnemyTeleport, ActionEnemyTeleportBase)
 public:
  ActionEnemyTeleport() { actionCommand = eActionCommand::Teleport; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // One that is held gets no target, and UpdateAction takes that as the sign to cancel.
    mTargetCollider = IsHeld() ? nullptr : m_owner->GetMainTargetCollider(true);
    Unit* target = Target();
    if (!target) return;
    TouchEnemies(false);
    m_owner->LookAtTarget(target->object().World().position);
    // Aimed once, before the dash begins, unlike in the forward teleport.
    AimBehind(*target);
    m_owner->PlayAniImmediate(eAnimation::Dash);
  }

  Routine UpdateAction() override {
    constexpr float kDuration = 0.15f;
    if (!mTargetCollider) {
      m_owner->actionSystem()->CancelCurrentAction();
      // The action has just been cancelled, so the routine must do nothing more.
      co_return;
    }
    co_yield Fly(kDuration);
  }
};
REGISTER_CLASS(ActionEnemyTeleport)

// Vanishes where it stands and appears behind the target.
class ActionEnemyTeleportForward : public ActionEnemyTeleportBase {
  CLASS(ActionEnemyTeleportForward, ActionEnemyTeleportBase)
 public:
  ActionEnemyTeleportForward() { actionCommand = eActionCommand::TeleportForward; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // Stays 0 if it returns early, so that no length from an earlier use is waited for.
    m_aniLength = 0;
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    if (!mTargetCollider || IsHeld()) return;
    m_owner->LookAtTarget(Target()->object().World().position);
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::Teleport);
  }

  Routine UpdateAction() override {
    constexpr float kDuration = 0.1f;
    if (!mTargetCollider) {
      m_owner->actionSystem()->CancelCurrentAction();
      co_return;
    }
    co_yield Seconds(m_aniLength);

    // Asked for again after the wait, because the target may have gone in the meantime.
    const Unit* target = Target();
    if (!target) co_return;
    // Aims only now, so it appears behind the place where the target stands after the animation
    // and not where it stood before.
    AimBehind(*target);
    m_owner->ShowMesh(false);
    TouchEnemies(false);
    co_yield Fly(kDuration);
  }
};
REGISTER_CLASS(ActionEnemyTeleportForward)

// Vanishes and appears at the edge of the area, as far from the target as can be.
class ActionEnemyTeleportBack : public ActionEnemyTeleportBase {
  CLASS(ActionEnemyTeleportBack, ActionEnemyTeleportBase)
 public:
  ActionEnemyTeleportBack() { actionCommand = eActionCommand::TeleportBack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    if (!IsHeld()) m_aniLength = m_owner->PlayAniImmediate(eAnimation::Teleport);
  }

  Routine UpdateAction() override {
    constexpr float kHidden = 0.1f;
    // Held, it neither vanishes nor moves: OnEnd makes the same check before the jump.
    if (IsHeld()) co_return;
    co_yield Seconds(m_aniLength);
    m_owner->ShowMesh(false);
    m_owner->TemporaryInvincible = true;
    TouchEnemies(false);
    // It stays in its place while hidden; the jump itself comes in OnEnd.
    for (; m_checkTime < kHidden; m_checkTime += Clock::kStepTime) co_yield NextStep();
    m_owner->TemporaryInvincible = false;
  }

  void OnEnd() override {
    // The base can't turn it here, because this class never sets mTargetCollider. GoToFarthestEdge
    // does that after the jump.
    Base::OnEnd();
    if (!IsHeld()) GoToFarthestEdge();
  }

 private:
  void GoToFarthestEdge() {
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    const Place place = m_owner->object().World();
    // Without a target, the distance is measured from where it stands itself.
    const Vec3 from = target ? target->GetCenterPos() : place.position;
    World* world = World::Current();
    const std::vector<Vec3> edges = world ? world->EnemyMgr->GetEdgePoints() : std::vector<Vec3>();
    if (edges.empty()) return;

    auto isNearer = [from](Vec3 a, Vec3 b) { return Distance(from, a) < Distance(from, b); };
    // With edges 5, 12 and 9 metres away it takes the one at 12. Without any edge it has returned
    // above and stays.
    m_owner->SetInitialPosition(*std::ranges::max_element(edges, isNearer), place.rotation);
    // Comes after the move, since the direction depends on the new place.
    if (target) m_owner->LookAtTarget(target->GetCenterPos());
  }
};
REGISTER_CLASS(ActionEnemyTeleportBack)
