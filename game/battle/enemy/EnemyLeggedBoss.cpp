// The boss that is built from several units: legs that turn, and arms that strike.
#include <algorithm>
#include <cmath>

#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/EnemyParts.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"

// One attack of a part. While it lasts, the part neither aims nor turns with the bone that it hangs on, but stays at
// it: the legs may walk meanwhile.
class ActionTBossAttack : public ActionEnemyAttackBase {
  CLASS(ActionTBossAttack, ActionEnemyAttackBase)
 public:
  eAnimation ani{};
  eActionCommand actionCmd{};

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    actionCommand = actionCmd;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    Blend(ani);
    SetLoose(true);
  }
  Routine UpdateAction() override {
    while (!m_endUpdate && m_checkTime < m_aniLength) {
      if (m_ownerParentTransform) m_owner->object().SetPosition(m_ownerParentTransform->World().position);
      m_checkTime += m_owner->fixedDeltaTime();
      co_yield NextStep();
    }
  }
  void OnEnd() override {
    Base::OnEnd();
    SetLoose(false);
  }
  void OnCancel() override {
    if (!isPlaying) return;
    m_owner->aniEvent()->StopEffects();
    SetLoose(false);
    Base::OnCancel();
  }

 private:
  void SetLoose(bool loose) {
    if (auto* part = dynamic_cast<EnemyParts*>(m_owner.get())) part->ActiveConstraints(!loose);
    if (!m_owner->parent()) return;
    if (loose) m_ownerParentTransform = m_owner->object().parent();
    m_owner->object().HangUnder(loose ? nullptr : m_ownerParentTransform.get());
    if (!loose) Utility::InitTransform(m_owner->object());
  }

  Ref<SceneObject> m_ownerParentTransform;
};
DESCRIBE(ActionTBossAttack, ani, actionCmd)
REGISTER_CLASS(ActionTBossAttack)

// Turns in place toward its target, a step at a time.
class ActionTBossLegFollowTarget : public ActionEnemyBase {
  CLASS(ActionTBossLegFollowTarget, ActionEnemyBase)
 public:
  float MaxAngle = 45;    // degrees of a step; it takes none for less than half of it
  float RotateSpeed = 5;  // share of the way that is left, per second

  ActionTBossLegFollowTarget() { actionCommand = eActionCommand::TBossLegFollowTarget; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    mAngle = AngleToTarget();
    const Unit* child = m_owner->child();
    mSkip = std::abs(mAngle) <= MaxAngle / 2 ||
            (child && child->actionSystem() && child->actionSystem()->IsCurrentAnyAttackAction());
    if (mSkip) return;
    m_aniLength = m_owner->PlayAniImmediate(mAngle < 0 ? eAnimation::TurnLeft : eAnimation::TurnRight);
    mAngle = std::clamp(mAngle, -MaxAngle, MaxAngle);
  }

  Routine UpdateAction() override {
    const Quat facing = Euler({0, EulerAngles(m_owner->object().World().rotation).y + mAngle, 0});
    while (!m_endUpdate) {
      const float step = m_owner->fixedDeltaTime();
      m_checkTime += step;
      m_endUpdate = mSkip || m_checkTime >= m_aniLength;
      if (!m_endUpdate)
        m_owner->object().SetRotation(Slerp(m_owner->object().World().rotation, facing, RotateSpeed * step));
      co_yield NextStep();
    }
  }

 private:
  // Positive to its right.
  float AngleToTarget() const {
    const World* world = World::Current();
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    const Unit* unit = target ? target->Owner.get() : world ? world->Player.get() : nullptr;
    if (!unit) return 0;
    const Vec3 way = unit->object().World().position - m_owner->object().World().position;
    return SignedAngle(m_owner->object().Forward(), way, Vec3::Up());
  }

  float mAngle = 0;  // degrees
  bool mSkip = false;
};
DESCRIBE(ActionTBossLegFollowTarget, MaxAngle, RotateSpeed)
REGISTER_CLASS(ActionTBossLegFollowTarget)
