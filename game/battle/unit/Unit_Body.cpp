/*
 * Governs the physical body of a unit, whether it is seen, its speed rates, its jump and its
 * requests to the battle camera. The grounded, floating and falling states each set isGrounded and
 * isFalling and hand mass, gravity and constraints to SetBody. UpdateJump relies on those flags:
 * it moves the unit step by step until isGrounded is true. The speed rates of buffs, sprint and
 * rage are stored apart, and each change ends in SetSpeedRate.
 */
#include <algorithm>

#include "engine/physics/Body.h"
#include "game/app/Utility.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIHpBar.h"

namespace {
constexpr float kShakeMagnitude = 0.2f;
constexpr float kSpeedToTarget = 1.5f;  // times the way to it, for a jump at it

// Null when there is no world, in which case the camera requests below do nothing.
InGameCamera* BattleCamera() {
  const World* world = World::Current();
  return world ? world->InGameCamera.get() : nullptr;
}
}  // namespace

using BattleAround::InArena;

// The three ways in which it stands or flies. In the arena a body on the ground is held at its height.
void Unit::SetGroundedRigidBody() {
  // Without a body or main collider the flags stay as they were too.
  if (!m_rigidBody || !MainCollider) return;
  isGrounded = true;
  isFalling = false;
  SetBody(m_originalMass, true, mDefaultRigidbodyConstraints);
  posOnGround = object().World().position;
}
bool Unit::SetFloatingRigidBody() {
  if (!m_rigidBody || !MainCollider) return false;
  // Read before the flag is cleared. A unit that floats up again out of a fall keeps the place
  // where it last stood, not the point in the air.
  if (isGrounded) posOnGround = object().World().position;
  isGrounded = isFalling = false;
  const bool arena = InArena();
  // Taking out the Y bit lets the body move up and down, which the arena otherwise locks.
  // Elsewhere the mask is ~0 and the default constraints stay whole.
  SetBody(m_massOnFloating, false, mDefaultRigidbodyConstraints & ~(arena ? Body::Y : 0));
  // Has to come after SetBody, which switches the collider on. SetFallingRigidBody brings it back
  // by the same way, so that the unit can land.
  if (arena) MainCollider->SwitchOn(false);
  return true;
}
void Unit::SetFallingRigidBody(bool useGravity) {
  if (!m_rigidBody || !MainCollider) return;
  isGrounded = false;
  isFalling = true;
  SetBody(m_massOnFloating, useGravity, mDefaultRigidbodyConstraints & ~(InArena() ? Body::Y : 0));
  m_rigidBody->ForgetTouches();  // one that hardly rose still touches the floor, and has to land on it
}
void Unit::SetBody(float mass, bool gravityOn, int constraints) {
  MainCollider->SwitchOn(true);
  // The flag is read and cleared in one step, so the capsule comes back once and only if death had
  // turned it off. A capsule disabled for another reason stays disabled.
  if (std::exchange(m_capsuleOffByDeath, false)) MainCollider->Enable(true);
  m_rigidBody->mass = mass;
  m_rigidBody->gravityOn = gravityOn;
  m_rigidBody->constraints = constraints;
  if (!alwaysKinematic) m_rigidBody->kinematic = false;
}

void Unit::SetKinematicRigidBody(bool kinematic, bool ignoreGravity) {
  // A body that is always kinematic can't be released here, but it can still be stopped by asking
  // for kinematic again.
  if (!m_rigidBody || (alwaysKinematic && !kinematic)) return;
  m_rigidBody->velocity = {};
  m_rigidBody->kinematic = kinematic;
  // Gravity is only ever turned off here; SetBody turns it on again with the next state that wants
  // it.
  if (ignoreGravity) m_rigidBody->gravityOn = false;
}

void Unit::SetInitialPosition(Vec3 pos, Quat rot) {
  object().SetPosition(pos);
  object().SetRotation(rot);
  // Comes after the rotation is set, since it starts from the resulting local angles.
  m_cmptRotate->Init(EulerAngles(object().local().rotation));
  m_prevPos = pos;
}

// For all units, while a cut scene plays.
void Unit::IgnoreCollision() {
  checkRayCollision = false;
  for (eLayer layer : {eLayer::Wall, eLayer::Enemy, eLayer::EnemyGate, eLayer::EnvObject})
    Utility::IgnorePhysics(eLayer::Player, layer);
}

float Unit::BuffStat(eToExecuteType toExecuteType, int buffStatType) {
  if (!m_buffStats) return 0;
  const auto stat = static_cast<UnitBuffStats::eBuffStatType>(buffStatType);
  float value = 0;
  // The result of the increases goes in as the value for the decreases, so the order counts.
  for (auto way : {UnitBuffStats::eIncreaseType::Increase, UnitBuffStats::eIncreaseType::Decrease})
    value = m_buffStats->CalcBuffStat(toExecuteType, stat, way, value, false, false, false, false, nullptr);
  return value;
}
void Unit::SetSpeedRateByCalcBuff(eToExecuteType toExecuteType, bool changeEffectSpeed) {
  SetSpeedRateByBuff(BuffStat(toExecuteType, +UnitBuffStats::eBuffStatType::Speed), true, changeEffectSpeed);
}
void Unit::SetSpeedRateByBuff(float rate, bool withAniSpeed, bool changeEffectSpeed) {
  m_speedRateByBuff = rate;
  SetSpeedRate(0, withAniSpeed, changeEffectSpeed);
}
void Unit::SetSpeedRateBySprint(float rate) {
  m_speedRateBySprint = rate;
  SetSpeedRate(0, false, true);
}
void Unit::SetSpeedRateByRage(float rate) {
  m_speedRateByRage = rate;
  SetSpeedRate(0, false, true);
}
float Unit::GetDebuffTimeReduceValue(eToExecuteType toExecuteType) {
  // Capped at 1: a stat of 1.3 counts as 1.
  return std::min(1.0f, BuffStat(toExecuteType, +UnitBuffStats::eBuffStatType::DebuffDurTime));
}

void Unit::Show() {
  IsShow = true;
  ShowMesh(true);
  mUIHpBar->Show(false);
  mUIBuffDebuffIcon->Show(false);
  SetKinematicRigidBody(false, false);
  if (MainCollider) MainCollider->SwitchOn(true);
}
void Unit::Hide() {
  IsShow = false;
  ShowMesh(false);
  mUIHpBar->Show(false);
  mUIBuffDebuffIcon->Show(false);
  // A body that is always kinematic needs no change, and Show can't release it either.
  if (!alwaysKinematic) SetKinematicRigidBody(true, false);
  if (MainCollider) MainCollider->SwitchOn(false);
}
bool Unit::ShowMesh(bool show) {
  // False means that nothing changed; the model, the attached objects and the shadow are touched
  // only on a real switch.
  if (IsShowMesh == show) return false;
  IsShowMesh = show;
  m_aniEvent->ShowMesh(show);
  m_costumeUnit->ShowAttachedObject(show);
  ShowShadow(show);
  return true;
}

bool Unit::OnChangeColor(float, Colour, Colour) {
  return true;
}

bool Unit::OnJump(float jumpPower, bool dirJump, bool fastFall) {
  // The jump is started before its routine, whose loop ends as soon as the unit is on the ground.
  m_cmptJump->StartJump(jumpPower, false, 0);
  Run(UpdateJump(dirJump, fastFall), "UpdateJump");
  return true;
}
Routine Unit::UpdateJump(bool dirJump, bool) {
  const Vec3 dir = object().Forward();
  float speed = m_originalSpeed;
  // The way is measured once, without height, so a target that moves later is not followed. At a
  // distance of 6 the speed is 6 * 1.5 = 9; without a target it is the original speed.
  if (m_mainTarget)
    speed = Utility::GetDistanceWithoutY(object().World().position, m_mainTarget->object().World().position) *
            kSpeedToTarget;
  while (!isGrounded) {
    if (isFalling) m_cmptJump->SetFastFall();
    m_cmptJump->UpdateJump();
    if (dirJump) m_cmptMovement->UpdatePosition(dir, speed, true);
    if (Director::IsPlaying && m_curHp <= 0) {
      Utility::InitTransform(object());  // a cut scene shows its death
      co_return;
    }
    co_yield NextStep();
  }
  m_cmptJump->UpdateJump();  // takes note of the landing
}
float Unit::GetAirAttackJumpPower() const {
  return m_cmptJump ? m_cmptJump->jumpPower() : 0;
}

bool Unit::OnUseCameraSetting(Vec3 distance, Vec2 lookAt, bool lookAtPlayerBack, float smoothTimeRatio, float FOV,
                              bool) {
  InGameCamera* camera = BattleCamera();
  // A camera in another mode keeps its setting, and the caller learns of it by false.
  if (!camera || camera->Mode != InGameCamera::EMode::DEFAULT) return false;
  // A zero vector stands for the default, so an actual distance or look-at of zero can't be asked
  // for.
  if (distance == Vec3()) distance = InGameCamera::DEFAULT_CAMERA_DISTANCE;
  if (lookAt == Vec2()) lookAt = InGameCamera::DEFAULT_CAMERA_LOOKAT;
  camera->SetUserSetting(distance, lookAt, lookAtPlayerBack, smoothTimeRatio, nullptr, FOV);
  return true;
}
void Unit::OnEndCameraSetting() {
  InGameCamera* camera = BattleCamera();
  if (camera && camera->Mode == InGameCamera::EMode::DEFAULT) camera->EndUserSetting();
}
bool Unit::OnCameraShake(float duration, float power, float speed) {
  // Unlike the settings above, a shake is passed on in whatever mode the camera is.
  if (InGameCamera* camera = BattleCamera()) camera->PlayShake(duration, power, speed, kShakeMagnitude);
  return true;
}
