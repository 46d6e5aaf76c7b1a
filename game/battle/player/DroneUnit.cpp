/*
 * Flies a drone beside its owner, chooses what it aims at, and runs the arrival and departure of a
 * supporter's drones. SetDroneUnit gives the owner, place and life time that the rest reads.
 * UpdateMovement does the flying and turning, while GetMainTargetCollider keeps or replaces
 * m_mainTarget. AppearForSupporter puts the drone in the world and starts UpdateLife, which ends
 * in Deactivate.
 */
#include "game/battle/player/DroneUnit.h"

#include <algorithm>

#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/render/ModelPart.h"
#include "engine/scene/Clock.h"
#include "engine/ui/ValueTween.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"

REGISTER_CLASS(DroneUnit)

namespace {
constexpr float kOverOwner = 1.2f;  // heights of the owner

Vec3 ForwardOf(const Unit& unit) {
  return unit.object().World().rotation * Vec3::Forward();
}
Vec3 RightOf(const Unit& unit) {
  return unit.object().World().rotation * Vec3::Right();
}
}  // namespace

// The table id is ignored; a drone with withoutAniEvent keeps the folder it had.
void DroneUnit::SetData(int) {
  if (!withoutAniEvent) m_folder = "Weapon";
}

void DroneUnit::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  Base::Init(tableId, type, faceAniControllerPath);
  // One point is enough, since OnHit refuses every hit, but it must be above 0 to count as alive.
  m_maxHp = m_curHp = 1;
  LaserProp = object().FindBelow("Prop");
  Mesh = Below<ModelPart>(true);
  mTweenPos = Below<PositionTween>(true);
  // Made once and replayed by ShowAppearEffect for both arrival and departure; OnDestroyed removes
  // it.
  mEffAppear = GameSupport::CreateParticle("Effect/Supporter/prf_fx_supporter_skill_59_dron_appear.prefab", nullptr);
  SoundManager& sounds = SoundManager::Instance();
  sounds.AddAudioClip("DroneAppear", 77, 1);
  sounds.AddAudioClip("DroneAttack", 78, 0.5f);
  sounds.AddAudioClip("DroneHomingAttack", 79, 1);
  SetSuperArmor(eSuperArmor::Invincible);
}

void DroneUnit::SetDroneUnit(eDroneType type, Unit* owner, int index, float lifeTime, float tick) {
  DroneType = type;
  Owner = owner;
  mIndex = index;
  mLifeTime = lifeTime;
  Tick = tick;
  // Copied once from the owner's original speed, so later changes to hers don't reach the drone.
  if (owner) m_originalSpeed = m_curSpeed = owner->originalSpeed();
}

// Whatever position is passed, the result is the same: the hovering stops.
void DroneUnit::SetTweenToPos(Vec3) {
  if (mTweenPos) mTweenPos->SwitchOn(false);
}

void DroneUnit::Deactivate() {
  StopBT();
  Base::Deactivate();
}

void DroneUnit::OnDestroyed() {
  if (mEffAppear) Remove(&mEffAppear->object());
  Base::OnDestroyed();
}

// ---- Flight and aim

Vec3 DroneUnit::PlaceBesideOwner() const {
  const Vec3 above = Vec3::Up() * (Owner->MainCollider ? kOverOwner * Owner->MainCollider->height() : 0);
  const Vec3 ahead = ForwardOf(*Owner) * 0.5f, right = RightOf(*Owner) * 0.5f;
  // Index -1 stands 0.5 ahead and 1 to the right. Index 0 stands 0.5 ahead and 0.5 right, any
  // other index 0.5 behind and 0.5 left.
  if (mIndex < 0) return Owner->posOnGround + above + ahead + right * 2;
  return Owner->posOnGround + above + (ahead + right) * (mIndex == 0 ? 1.0f : -1.0f);
}

void DroneUnit::UpdateMovement(Unit* target) {
  constexpr float kFarAway = 1;  // metres; nearer it stays where it is
  if (Director::IsPlaying || !Owner) return;
  const Vec3 here = object().World().position, way = PlaceBesideOwner() - here;
  // The direction is normalised, so the speed doesn't depend on the distance left.
  if (Length(way) > kFarAway) m_cmptMovement->UpdatePosition(Normalised(way), m_curSpeed, false);
  if (!target) return m_cmptRotate->UpdateRotation(ForwardOf(*Owner), false, 0.5f);

  // With a mesh the aim is taken from the mesh's own position, which can differ from the unit's.
  if (Mesh) {
    const Vec3 aim = target->object().World().position - Mesh->object().World().position;
    return m_cmptRotate->UpdateRotation(Normalised(aim), true, 1);
  }
  const UnitCollider* near =
      target->object().layer == +eLayer::EnvObject ? nullptr : target->GetNearestColliderFromPos(here);
  const Vec3 aim = (near ? near->GetCenterPos() : target->GetCenterPos()) - here;
  m_cmptRotate->UpdateRotation(Normalised(aim), true, 1);
}

UnitCollider* DroneUnit::GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget,
                                               bool onlyAir) {
  constexpr float kSight = 20;
  constexpr std::uint32_t kSeen = 0x80112200, kBlocks = 1u << +eLayer::Wall | 1u << +eLayer::Wall_Inside;
  const Vec3 here = object().World().position;
  // During an action the range only grows: 8 with an action range of 12 becomes 20, with 25 it
  // becomes 25.
  if (const ActionBase* action = m_actionSystem ? m_actionSystem->currentAction() : nullptr)
    checkDist = std::max({checkDist, kSight, action->GetAtkRange()});
  // Outside the arena a target is dropped once dead, inactive or too far; a checkDist of 0 or less
  // sets no limit. A target that is kept skips the wall test below.
  if (m_mainTarget && !BattleAround::InArena() &&
      (m_mainTarget->curHp() <= 0 || !m_mainTarget->IsActivate() ||
       (checkDist > 0 && Distance(here, m_mainTarget->object().World().position) > checkDist)))
    m_mainTarget = nullptr;
  if (m_mainTarget) return m_mainTarget->GetNearestColliderFromPos(here);

  BaseEnemyMgr* enemies = BattleAround::Enemies();
  if (!enemies || !Owner) return nullptr;
  auto nearest = [&](bool foesOnly) {
    return enemies->GetNearestTarget(Owner.get(), foesOnly, skipHasShieldTarget, onlyAir, checkDist);
  };
  Unit* target = nearest(onlyEnemy);
  UnitCollider* collider = target ? target->GetNearestColliderFromPos(here) : nullptr;
  // If nothing suits onlyEnemy, the search is repeated without it. That target is stored while
  // this call returns null; a later call returns its collider.
  if (!target) target = nearest(false);
  if (target && !target->alwaysKinematic) {
    const UnitCollider* near = target->GetNearestColliderFromPos(here);
    const Vec3 aim = (near ? near->GetCenterPos() : target->GetCenterPos()) - here;
    const RayHit first = Physics::Ray(here, Normalised(aim), checkDist, kSeen);
    // Tests the bit of the layer hit first, so a wall in front drops the target. A ray that hits
    // nothing leaves it.
    if (first && kBlocks >> first.object().layer & 1) {
      target = nullptr;
      collider = nullptr;
    }
  }
  SetMainTarget(target);
  return collider;
}

// ---- Those of supporters come and go

void DroneUnit::ShowAppearEffect(Vec3 position) {
  SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, "DroneAppear");
  if (!mEffAppear) return;
  mEffAppear->object().SetPosition(position);
  GameSupport::PlayParticle(mEffAppear->object());
}

Routine DroneUnit::AppearForSupporter() {
  if (!Owner) co_return;
  const Vec3 aside = (ForwardOf(*Owner) + RightOf(*Owner)) * (mIndex == 0 ? 1.0f : -1.0f);
  // Fixed before the wait, so the drone appears where the effect played even if the owner has
  // moved on.
  const Vec3 start = Owner->GetHeadPos(kOverOwner) + aside;
  ShowAppearEffect(start);
  const float seconds = mEffAppear ? mEffAppear->duration : 0;
  co_yield Seconds(seconds);

  // The owner may have gone during the wait.
  if (!Owner) co_return;
  SetInitialPosition(start, Owner->object().World().rotation);
  Base::Activate();
  StartBT();
  CommandAction(eActionCommand::DroneFollowOwner, nullptr);
  if (mLifeTime > 0) Run(UpdateLife(), "UpdateLife");
}

Routine DroneUnit::UpdateLife() {
  for (float time = 0; time < mLifeTime;) {
    const World* world = World::Current();
    if (!world || world->IsEndGame || world->ProcessingEnd) break;
    // Cut scenes don't use up the life: 10 seconds with a scene of 3 in between last 13.
    if (!Director::IsPlaying) time += Clock::FrameTime();
    co_yield NextFrame();
  }
  StopBT();
  // Only the mesh is hidden, as the unit stays active until the effect is over. It is switched on
  // again before Deactivate, ready for the next arrival.
  if (Mesh) Mesh->object().SwitchOn(false);
  m_actionSystem->CancelCurrentAction();
  ShowAppearEffect(object().World().position);
  const float seconds = mEffAppear ? mEffAppear->duration : 0;
  co_yield Seconds(seconds);

  if (mEffAppear) mEffAppear->object().SwitchOn(false);
  if (Mesh) Mesh->object().SwitchOn(true);
  Deactivate();
}
