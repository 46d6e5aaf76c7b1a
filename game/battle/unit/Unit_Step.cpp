/*
 * Keeps a unit in touch with the ground and out of the walls. Each physics step notes whether it
 * is seen and where it last stood, locks the axis of a side camera and casts a ray along the way
 * since the last step. The touch callbacks decide isGrounded and change the body to its grounded,
 * falling or dead state. The wall tests and positions at the end serve other parts of Unit, among
 * them the forward step.
 */
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Touch.h"
#include "engine/render/SceneCamera.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"

namespace {
constexpr std::uint32_t kWalls = 1u << +eLayer::Wall, kFloors = 1u << +eLayer::Floor;
constexpr std::uint32_t kSolid = kWalls | kFloors | 1u << +eLayer::EnvObject;
constexpr float kStandingHeight = 0.15f;  // so far above the floor it still stands
constexpr float kInBody = 0.1f;           // rays begin so far above the feet: they pass by what they begin in
constexpr float kHeadBelow = 0.5f;        // so far below it an enemy's head carries it
constexpr float kWallBox = 0.15f;         // half the size of the box that must be free of walls

bool Does(const Ref<ActionSystem>& system, eActionCommand command) {
  const ActionBase* action = system ? system->currentAction() : nullptr;
  return action && action->actionCommand == command;
}
}  // namespace

void Unit::OnFixedStep() {
  if (!SceneCamera::Main() || !m_rigidBody || !MainCollider) return;
  CheckVisible();
  // In the air posOnGround keeps the last place where the unit stood.
  if (isGrounded) posOnGround = object().World().position;
  // Repeated each step, because other code may have made the body movable since.
  if (alwaysKinematic) m_rigidBody->kinematic = true;
  LockAxisOfCamera();
  if (m_checkRayCastCol) CheckRaycastCollision();
  CheckCloneAI();
}

void Unit::CheckVisible() {
  const SceneCamera* camera = SceneCamera::Main();
  // Just the centre counts: a unit whose centre is off the screen isn't visible, even if an arm
  // still is.
  isVisible = camera && Utility::IsInViewPort(camera->ToViewport(GetCenterPos()), 0, 1);
}

// Seen from the side, nobody leaves the plane of the fight.
void Unit::LockAxisOfCamera() {
  const World* world = World::Current();
  const InGameCamera* camera = world ? world->InGameCamera.get() : nullptr;
  if (!camera || camera->Mode != InGameCamera::EMode::SIDE) return;
  // A reference into the body, so the change takes effect directly. Locking one axis frees the
  // other, while the bits for height and turning stay as they are.
  int& held = m_rigidBody->constraints;
  if (camera->SideSetting.LockAxis == eAxisType::Z && !(held & Body::Z))
    held = (held & ~Body::X) | Body::Z;
  else if (camera->SideSetting.LockAxis == eAxisType::X && !(held & Body::X))
    held = (held & ~Body::Z) | Body::X;
}

// Puts a fast unit back that went through a wall or a floor since the last step.
void Unit::CheckRaycastCollision() {
  if (IgnoreCheckRaycastCol) return;
  const Vec3 position = object().World().position;
  const Vec3 way = position - m_prevPos;
  // Slow units are left to the physics. If the smallest half size is 0.3, a way of 0.5 is checked,
  // since 0.25 is more than 0.09, and a way of 0.2 isn't.
  if (checkRayCollision && m_rigidBody && MainCollider && MainCollider->switchedOn() &&
      !Does(m_actionSystem, eActionCommand::Defence) && Dot(way, way) > m_sqrMinExtent) {
    std::uint32_t mask = kSolid;
    if (m_stepForwardDistRatio > 1) mask |= Utility::GetEnemyLayer(object().layer);  // a long dash ends at an enemy
    if (const RayHit hit = Physics::Ray(m_prevPos, Normalised(way), Length(way), mask)) {
      object().SetPosition(hit.point);
      // A floating unit that was stopped here has landed, so its body goes back to the grounded
      // state.
      if (Does(m_actionSystem, eActionCommand::Floating)) SetGroundedRigidBody();
    }
  }
  // Read again because the unit may just have been put back; the next ray has to begin at the
  // corrected place.
  m_prevPos = object().World().position;
}
void Unit::EnableRayCastCol(bool enable) {
  m_checkRayCastCol = enable;
  // What it moved while the check was off would otherwise count as one huge step and might throw
  // it back.
  if (enable) m_prevPos = object().World().position;
}

Vec3 Unit::CheckCollisionWall(Vec3 startPos, Vec3 endPos) {
  const RayHit hit = Physics::Line(startPos, endPos, kWalls);
  // Takes the wall's point but the unit's own height, so the result doesn't lift or sink it.
  return hit ? Vec3{hit.point.x, object().World().position.y, hit.point.z} : endPos;
}
bool Unit::IsCollisionWall(Vec3 startPos, Vec3 endPos) {
  if (!MainCollider) return false;
  // A wall counts if it lies between the points or reaches into a box 0.3 wide around the centre.
  // The box finds walls the unit already touches, in whatever direction it wants to go.
  return Physics::Line(startPos, endPos, kWalls) ||
         !Physics::InBox(MainCollider->GetCenterPos(), Vec3::One() * kWallBox, {}, kWalls).empty();
}

void Unit::OnTouchBegin(const Touch& touch) {
  if (!m_rigidBody || isGrounded) return;
  if (touch.otherObject.tag == "Floor") isGrounded = true;

  if (!BattleAround::InArena()) {
    // Landing on the top of a wall counts, leaning on its side doesn't: the normal has to point
    // upwards.
    if (isFalling && touch.otherObject.layer == +eLayer::Wall && touch.normal.y > 0) isGrounded = true;
    const std::uint32_t enemies = Utility::GetEnemyLayer(object().layer);
    const Vec3 position = object().World().position;
    const Vec3 down = object().World().rotation * -Vec3::Up();
    // Shifts the bit of the touched layer to the lowest place: for layer 10 and a mask of 1024
    // that leaves 1. The line then makes sure the enemy is below the feet and not beside them.
    if ((enemies >> touch.otherObject.layer & 1) != 0 &&
        Physics::Line(position - down * kInBody, position + down * kHeadBelow, enemies))
      isGrounded = true;
  }
  if (!isGrounded) return;
  // Whoever died in the air gets the body of a corpse on landing.
  if (m_curHp > 0)
    SetGroundedRigidBody();
  else
    SetDieRigidbody();
}

void Unit::OnTouchEnd(const Touch& touch) {
  if (!m_rigidBody || m_rigidBody->kinematic || alwaysKinematic) return;
  const Vec3 down = object().World().rotation * -Vec3::Up();
  const Vec3 feet = object().World().position;
  // The ray starts 0.1 above the feet and is 0.25 long, so it reaches 0.15 below them. A small hop
  // or a seam between two floors doesn't end the standing.
  if (Physics::Ray(feet - down * kInBody, down, kInBody + kStandingHeight, kFloors)) return;
  if (touch.otherObject.tag == "Floor") isGrounded = false;
  if (!isGrounded && Does(m_actionSystem, eActionCommand::MoveByDirection)) SetFallingRigidBody(true);
}

// Keeps the body kinematic for the rest of the frame and then hands it back to the physics on the
// ground.
Routine Unit::BackToGroundBody() {
  SetKinematicRigidBody(true, false);
  co_yield EndOfFrame();
  SetGroundedRigidBody();
}

Vec3 Unit::GetCenterPos() const {
  return MainCollider ? MainCollider->GetCenterPos() : object().World().position;
}
Vec3 Unit::GetHeadPos(float heightRatio) const {
  Vec3 position = object().World().position;
  // A ratio of 1 gives the top of the collider; with a height of 1.8, a ratio of 0.5 lies 0.9
  // above the feet. Without a collider the feet are the answer.
  if (MainCollider) position.y += MainCollider->height() * heightRatio;
  return position;
}
