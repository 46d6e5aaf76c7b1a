/*
 * Moves an enemy about near its target in legs of m_moveTime seconds. Each leg has a direction
 * drawn from a list that is used up before it is refilled, and a pause of random length follows.
 * UpdateAction runs once per physics step: it checks the reasons to stop, times the leg or the
 * pause, and lets WayOfLeg and Step do the moving. The run ends when its time is up, the wanted
 * attack is in reach, the target is gone or a wall is ahead.
 */
#include <algorithm>
#include <vector>

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"

// Keeps an enemy busy near its target: short legs in changing directions, a pause behind each.
class ActionHangingAround : public ActionEnemyBase {
  CLASS(ActionHangingAround, ActionEnemyBase)
 public:
  float m_moveTime = 2;                // seconds of a leg
  float m_minWait = 0, m_maxWait = 1;  // seconds of a pause

  ActionHangingAround();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;

 private:
  void InitListDir();
  eDirection GetCurDirection();
  bool TargetInReach();
  Vec3 WayOfLeg(Vec3 previous) const;
  bool Step(Vec3 way);
  Unit* Target() const { return mTargetCollider ? mTargetCollider->Owner.get() : nullptr; }

  eDirection m_dir{};
  std::vector<eDirection> m_appointDir;    // none: any
  std::vector<eDirection> m_listDirIndex;  // still to be drawn
  eAnimation m_curAni{};
  eActionCommand m_distActionCommand{};  // ends the run once its reach is good for it
  bool m_randomCheckDist = false;        // but only one time in four
  float m_endDuration = 0, m_checkMoveTime = 0;
  // OnStart doesn't reset it, so a run that ended just as a pause was due begins the next one with
  // that pause.
  bool m_waiting = false;  // a pause goes on in the next run
  bool m_turn = false;     // looks where it goes
  Ref<UnitCollider> mTargetCollider;
};
DESCRIBE(ActionHangingAround, m_moveTime, m_minWait, m_maxWait)
REGISTER_CLASS(ActionHangingAround)

ActionHangingAround::ActionHangingAround() {
  actionCommand = eActionCommand::HangingAround;
}

void ActionHangingAround::OnStart(ActionParam param) {
  Base::OnStart(param);
  if (const auto how = ParamAs<ActionParamHangingAround>(param)) {
    m_endDuration = Utility::GetRandom(how->minDuration, how->maxDuration, 10);
    m_distActionCommand = how->distActionCommand;
    m_randomCheckDist = how->randomCheckDist;
    m_appointDir = how->directions;
    m_turn = how->turn;
  } else {
    // With no time to spend, the first pass ends the run. The other settings stay as the last run
    // left them.
    m_endDuration = 0;
  }
  m_checkMoveTime = 0;
  mTargetCollider = m_owner->GetMainTargetCollider(true, 0, false, false);
  InitListDir();
  // Must come before PlayAni, because the draw also chooses m_curAni.
  m_dir = GetCurDirection();
  m_owner->PlayAni(m_curAni);
}

void ActionHangingAround::InitListDir() {
  m_listDirIndex = m_appointDir;
  if (!m_appointDir.empty()) return;
  for (int round = 0; round < 2; ++round)
    for (int dir = +eDirection::Left; dir <= +eDirection::FromTarget; ++dir) m_listDirIndex.push_back(eDirection(dir));
  // Two rounds put each direction of the range in twice; dropping the last entry leaves FromTarget
  // in once, which makes it half as likely on the first draw.
  m_listDirIndex.pop_back();
}

// Draws without putting back, so a direction comes up again only as often as the list holds it. It
// also sets the animation, and turns the owner to the target unless it looks where it goes.
eDirection ActionHangingAround::GetCurDirection() {
  if (m_listDirIndex.empty()) InitListDir();
  const auto drawn = m_listDirIndex.begin() + Random::Whole(0, static_cast<int>(m_listDirIndex.size()));
  const eDirection dir = *drawn;
  m_listDirIndex.erase(drawn);
  // None, and directions that come after Forward in the enum, match neither branch and keep the
  // animation of the last draw.
  if (dir == eDirection::LeftForward || dir == eDirection::RightForward || dir == eDirection::Forward)
    m_curAni = eAnimation::Run;
  else if (dir != eDirection::None && dir <= eDirection::Forward)
    m_curAni = eAnimation::RunBack;
  if (Unit* target = Target(); target && !m_turn) m_owner->LookAtTarget(target->object().World().position);
  return dir;
}

// The chance is drawn anew at each call and only when the distance is right: 0 out of 0 to 3
// passes.
bool ActionHangingAround::TargetInReach() {
  return m_distActionCommand != eActionCommand::None && m_owner->CheckTargetDist(m_distActionCommand) &&
         (!m_randomCheckDist || Random::Whole(0, 4) == 0);
}

Routine ActionHangingAround::UpdateAction() {
  Vec3 way;
  bool newLeg = true;
  while (!m_endUpdate) {
    // Ends the loop only at its next test; the rest of this pass still runs and may take one more
    // step.
    if (TargetInReach()) m_endUpdate = true;
    m_checkTime += m_owner->fixedDeltaTime();
    if (m_checkTime >= m_endDuration) m_endUpdate = true;

    if (m_waiting) {
      // Drawn once for the whole pause; drawing it inside the loop would change the limit at each
      // step.
      const float pause = Utility::GetRandom(m_minWait, m_maxWait, 10);
      while (m_waiting) {
        if (TargetInReach()) m_waiting = false;
        // Only the time of the pause runs here, not m_checkTime. A run of 3 seconds with a pause
        // of 1 second in it therefore lasts about 4.
        m_checkMoveTime += m_owner->fixedDeltaTime();
        if (m_checkMoveTime >= pause) {
          m_checkMoveTime = 0;
          m_waiting = false;
        }
        co_yield NextStep();
      }
      m_owner->PlayAni(m_curAni);
    } else {
      m_checkMoveTime += m_owner->fixedDeltaTime();
      if (m_checkMoveTime >= m_moveTime) {
        m_dir = GetCurDirection();
        m_checkMoveTime = 0;
        // The pause begins with the next pass. This one still works out the new way below and
        // takes one step along it.
        m_waiting = newLeg = true;
        m_owner->PlayAni(eAnimation::Idle01);
      }
    }

    // Checked in each pass, since WayOfLeg and Step use the target without a check.
    if (!Target()) {
      m_owner->PlayAni(eAnimation::Idle01);
      co_return;
    }
    // Worked out once per leg, so the way stays fixed in the world even though the owner keeps
    // turning to its target.
    if (std::exchange(newLeg, false)) way = WayOfLeg(way);
    if (!Step(way)) co_return;
    co_yield NextStep();
  }
}

// Facing its target, it goes by its own axes; otherwise around the target's.
Vec3 ActionHangingAround::WayOfLeg(Vec3 previous) const {
  const SceneObject& own = m_owner->object();
  const SceneObject& target = Target()->object();
  const Vec3 toTarget = target.World().position - own.World().position;
  // With m_turn this is the target's left, which is the owner's right when the two face each
  // other.
  const Vec3 right = (m_turn ? target : own).World().rotation * Vec3{m_turn ? -1.0f : 1.0f, 0, 0};
  const Vec3 ahead = m_turn ? toTarget : own.Forward();
  switch (m_dir) {
    case eDirection::Left:
      return -right;
    case eDirection::Right:
      return right;
    case eDirection::LeftForward:
      // Without m_turn, 0.8 ahead and 1 aside give about 51 degrees off straight ahead. With it,
      // ahead has the full length of the distance: at 5 metres the way is only about 11 degrees
      // off if the two parts are at right angles.
      return Normalised(ahead * (m_turn ? 1 : 0.8f) - right);
    case eDirection::RightForward:
      return Normalised(ahead * (m_turn ? 1 : 0.8f) + right);
    case eDirection::Back:
      return -Normalised(ahead);
    case eDirection::LeftBack:
      return Normalised(-ahead - right);
    case eDirection::RightBack:
      return Normalised(-ahead + right);
    case eDirection::Forward:
      return Normalised(ahead);
    // Directions without a case, FromTarget among them, go on along the way of the leg before.
    default:
      return previous;
  }
}

// False at a wall.
bool ActionHangingAround::Step(Vec3 way) {
  if (m_turn)
    m_owner->cmptRotate()->UpdateRotation(way, false, 1);
  else
    m_owner->LookAtTarget(Target()->object().World().position);

  World* world = World::Current();
  if (world && world->InGameCamera && world->InGameCamera->Mode == eCameraMode::SIDE) {
    const eAxisType locked = world->InGameCamera->SideSetting.LockAxis;
    // Keeps the enemy in the plane of a side view. The way isn't normalised again: (0.6, 0, 0.8)
    // with Z locked becomes (0.6, 0, 0).
    if (locked == eAxisType::Z) way.z = 0;
    if (locked == eAxisType::X) way.x = 0;
  }
  m_owner->cmptMovement()->UpdatePosition(way, m_owner->backwardSpeed(), true);

  constexpr float kClear = 1;  // metres
  constexpr std::uint32_t kBlocks = 1u << +eLayer::Wall | 1u << +eLayer::EnvObject;
  // A way of zero has no direction to test and counts as clear, which can happen when the locked
  // axis was all there was of it.
  return way == Vec3{} || !Physics::Ray(m_owner->object().World().position, way, kClear, kBlocks);
}
