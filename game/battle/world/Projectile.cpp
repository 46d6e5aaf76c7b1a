/*
 * Takes a projectile through one flight, from firing through its contacts to hiding. Fire copies
 * the event, finds the starting place and starts the motion routine of its type, while a second
 * routine opens the hit box after collisionDelay. Contacts arrive from trigger events and from a
 * look back along the path. Those of a Once projectile pass through HandleContact to OnHit, while
 * a Dot one gathers its targets and hurts them at intervals. A child is fired through the same
 * Fire, at the parent's first hit or after a delay. Hiding closes the box and takes the projectile
 * off the manager's list.
 */
#include "game/battle/world/Projectile.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/audio/SoundClip.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionBase.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/EnvironmentOnTrigger.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/battle/world/ProjectileParticle.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"

REGISTER_CLASS(Projectile)

// Firing, contacts and the end of a flight. Projectile_Motion.cpp moves it.

static SoundClip* LoadSound(const std::string& path) {
  return path.empty() ? nullptr : ResourceMgr::Instance().LoadFromAssetBundle<SoundClip>("sound", "Sound/" + path);
}
// The volume is scaled by the player's setting: 0.4 at a setting of 0.5 plays at 0.2. A missing
// clip is silent.
static void PlayOnce(const Ref<SoundClip>& clip, float volume) {
  if (clip)
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, clip.get(),
                                     volume * FSaveData::Instance().GetSEVolume());
}

void Projectile::OnCreated() {
  m_rigidBody = Own<Body>();
  if (!m_rigidBody) {
    // Without a body of its own it gets one that forces and gravity don't move, so its place is
    // left to the motion routines.
    m_rigidBody = object().Attach<Body>();
    m_rigidBody->kinematic = true;
    m_rigidBody->gravityOn = false;
  }
  if (main) {
    m_boxCol = main->Below<BoxShape>(true);
    m_psMain = main->Own<Particles>();
    m_aniMain = main->Own<ClipPlayer>();
    if (m_psMain) {
      m_projectileParticle = main->Own<ProjectileParticle>();
      if (!m_projectileParticle) m_projectileParticle = main->Attach<ProjectileParticle>();
    }
  }
  // Must follow the lookups above, because it measures the box and sets up the particle helper.
  Init();
  if (psHit) psHit->object().SwitchOn(false);
  fxSndFire = LoadSound(audioPath);
  fxSndHit = LoadSound(audioHitPath);
}

void Projectile::SetProjectileAtkAttr(EProjectileAtkAttr atkAttr) {
  ProjectileAtkAttr = atkAttr;
  if (child) child->SetProjectileAtkAttr(atkAttr);
}

// After a hit it counts as free even while it can still be seen, unless its child is busy.
bool Projectile::IsActivate() const {
  return (main && main->ownSwitch() && !m_hit) || (child && child->IsActivate());
}
void Projectile::End() {
  m_endUpdate = m_stopped = true;
}

// ---- Firing

SceneObject* Projectile::BoneOf(const Unit* unit) const {
  return unit && m_info.boneName != "None" ? unit->aniEvent()->GetBoneByName(m_info.boneName) : nullptr;
}

void Projectile::Fire(Unit* owner, eToExecuteType toExecuteType, const std::shared_ptr<sEvent>& evt,
                      const sProjectileInfo& info, Unit* target, int ownerActionTableId, Projectile* parent,
                      ActionBase* ownerCurrentAction, bool rootPosOnTarget, bool rootPosIsParentPos) {
  if (!main || !owner || !evt) return;
  // Otherwise the old wait would run out during this flight and hide it.
  Halt("DelayedHide");  // of an earlier flight
  mListOnceTarget.clear();
  m_info = info;
  m_owner = owner;
  // A copy, so that the ratio and attribute written into it don't reach the caller's event.
  m_evt = AniEvent::CreateEvent(*evt);
  // A child starts from the ratio before its parent's factor. With an event of 2, a parent of 0.5
  // and a child of 1.5, the parent deals 1 and the child 3; taking the parent's event would give
  // 1.5.
  mOriginalAtkRatio = parent ? parent->mOriginalAtkRatio : evt->atkRatio;
  m_evt->atkRatio = mOriginalAtkRatio * atkRatio;
  ToExecuteType = toExecuteType;
  OwnerActionTableId = ownerActionTableId;
  OwnerAction = ownerCurrentAction;

  if (!rootPosIsParentPos)
    Place(rootPosOnTarget ? target : owner, parent);
  else if (parent)
    m_rootPos = parent->object().World().position;
  main->SetRotation(Euler(m_parentRot + m_info.addedRotation));
  mTargetCollider = target ? target->GetNearestColliderFromPos(owner->object().World().position) : nullptr;

  const bool bursts = child && startChildType == eStartChildType::ParentHit;
  // The callback must be in place before StartProjectile, or a hit at the very start would miss
  // it.
  m_onHit = nullptr;
  if (bursts) m_onHit = Bound(this, &Projectile::FireChild);
  StartProjectile();  // may hit at once
  // Only after StartProjectile: its Init hides the projectile, which also takes it off this list.
  if (const World* world = World::Current(); world && world->ProjectileMgr)
    world->ProjectileMgr->AddActiveProjectile(this);
  if (child && !bursts) Run(FireChildLater(), "FireChild");
  PlayOnce(fxSndFire, volume);
}

// Where it starts: at a bone of the anchor or at the anchor itself, and so far from it.
void Projectile::Place(const Unit* anchor, const Projectile* parent) {
  if (!anchor) return;
  const ::Place& place = anchor->object().World();
  const SceneObject* bone = BoneOf(anchor);
  m_bonePos = bone ? bone->World().position : Vec3();
  m_rootPos = bone ? m_bonePos : parent ? Vec3() : place.position;  // a child's offset is its place in the world
  m_parentRot = {};
  // With followParentRot the offset turns with the anchor, so one that points ahead stays ahead
  // whichever way the anchor faces. Otherwise it is added along the world's axes.
  if (m_info.followParentRot) {
    m_rootPos += place.rotation * m_info.addedPosition;
    m_parentRot = EulerAngles(bone ? LookRotation(bone->Forward()) : place.rotation);
  } else {
    m_rootPos += m_info.addedPosition;
  }
}

// The child, the owner or the event may be gone after the delay; FireChild tests them again.
Routine Projectile::FireChildLater() {
  co_yield Seconds(startChildDelay);
  FireChild();
}
void Projectile::FireChild() {
  if (!child || !m_owner || !m_evt) return;
  if (child->type != eType::Stay) child->object().HangUnder(nullptr);  // or this flight would carry it along
  sProjectileInfo info;
  // Place starts a child without a bone from the origin, so this world position, given as the
  // offset, puts it where its parent is now.
  info.addedPosition = object().World().position;
  // Just above the owner's ground: with the ground at 1.5 the child starts at 1.51.
  if (childIgnoreY) info.addedPosition.y = m_owner->posOnGround.y + 0.01f;
  Unit* target = mTargetCollider ? mTargetCollider->Owner.get() : nullptr;
  child->Fire(m_owner.get(), ToExecuteType, m_evt, info, target, OwnerActionTableId, this, OwnerAction.get());
}

// ---- Showing and hiding

void Projectile::Init() {
  m_endUpdate = m_stopped = m_hit = false;
  m_time = m_t = 0;
  mListTargetCollider.clear();
  mListOnceTarget.clear();
  // As an initial hide it is immediate and doesn't call OnHideFunc.
  Hide(true, false);
  m_prevPos = object().World().position;
  const Vec3 size = m_boxCol ? m_boxCol->bounds().Size() : Vec3();
  // Half the shortest side, the longest step that is left to the trigger events alone: a box of
  // 0.4 by 0.2 by 1 gives 0.1.
  m_minExtent = std::min({size.x, size.y, size.z}) / 2;
  if (m_projectileParticle) m_projectileParticle->Init(m_owner.get());
  if (child) child->Hide(true, false);
}

void Projectile::StartProjectile() {
  Init();
  Show();
  switch (type) {
    case eType::Forward:
      Run(UpdateForward(), "Update");
      break;
    case eType::Parabola:
      Run(UpdateParabola(), "Update");
      break;
    case eType::Zigzag:
      Run(UpdateZigzag(), "Update");
      break;
    case eType::Effect:
      Run(UpdateEffect(), "Update");
      break;
    case eType::AnimationOnTarget:
      Run(UpdateAnimationOnTarget(), "Update");
      break;
    case eType::Homing:
      Run(UpdateHoming(), "Update");
      break;
    case eType::TargetListHoming:
      Run(UpdateTargetListHoming(), "Update");
      break;
    // No routine moves it or ends it.
    case eType::Stay:
      break;
  }
}

void Projectile::Show() {
  main->SwitchOn(true);
  // The box stays shut until EnableCollider opens it. A DisableCollider left from an earlier
  // flight is halted, or it would shut the box in the middle of this one.
  if (m_boxCol) m_boxCol->SwitchOn(false);
  Halt("DisableCollider");
  Run(EnableCollider(collisionDelay), "EnableCollider");
}
Routine Projectile::EnableCollider(float delay) {
  // The first step is counted before any wait, so a delay of 0 opens the box at once; with steps
  // of 0.02 a delay of 0.05 waits twice.
  for (float time = StepTime(); time < delay; time += StepTime()) co_yield NextStep();
  if (m_boxCol) m_boxCol->SwitchOn(true);
  m_dotTime = Clock::RealTime();
  mbFirstHitCheck = false;
  mListDotTarget.clear();
  // Without a duration a Dot box stays open until the projectile is hidden.
  if (damageType == eDamageType::Dot && duration > 0)
    Run(DisableCollider(collisionDelay + duration), "DisableCollider");
}
Routine Projectile::DisableCollider(float delay) {
  for (float time = StepTime(); time < delay; time += StepTime()) co_yield NextStep();
  if (m_boxCol) m_boxCol->SwitchOn(false);
}

// The box shuts at once in every case. With delayedHide the rest stays visible a while longer,
// unless this is an initial or an immediate hide.
void Projectile::Hide(bool init, bool hideImmediate) {
  if (!main) return;
  if (m_boxCol) m_boxCol->SwitchOn(false);
  if (!init && !hideImmediate && delayedHide > 0)
    Run(DelayedHide(), "DelayedHide");
  else
    HideNow(!init);
}
// The callback comes at the start of the delay, so HideNow is told not to call it again.
Routine Projectile::DelayedHide() {
  if (OnHideFunc) OnHideFunc();
  co_yield Seconds(delayedHide);
  HideNow(false);
}
void Projectile::HideNow(bool callBack) {
  for (Particles* particles : main->BelowAll<Particles>(true)) particles->Stop();
  main->SwitchOn(false);
  if (const World* world = World::Current(); world && world->ProjectileMgr)
    world->ProjectileMgr->RemoveProjectile(this);
  if (callBack && OnHideFunc) OnHideFunc();
}

// ---- Contacts

bool Projectile::CheckLayer(std::uint32_t enemies, int layer) const {
  const bool ofPlayer = m_owner && m_owner->object().tag == "Player";
  // The mask holds one bit for each layer: with bit 9 set, shifting it by 9 leaves 1, a match.
  // Objects of the EnvObject layer count in addition when the player fired.
  return (enableLayerEnemy && enemies >> layer & 1) || (enableLayerEnemy && ofPlayer && layer == +eLayer::EnvObject) ||
         (enableLayerFloor && layer == +eLayer::Floor) || (enableLayerWall && layer == +eLayer::Wall);
}
// The same switches as a mask for the ray and box queries; without an owner it holds no enemy
// layers.
std::uint32_t Projectile::TouchedLayers() const {
  return (enableLayerEnemy && m_owner ? Utility::GetEnemyLayer(m_owner->object().layer) : 0) |
         (enableLayerFloor ? 1u << +eLayer::Floor : 0) | (enableLayerWall ? 1u << +eLayer::Wall : 0);
}

void Projectile::HandleContact(SceneObject& other) {
  if (damageType != eDamageType::Once || !m_owner || other.layer == object().layer) return;
  if (!CheckLayer(Utility::GetEnemyLayer(m_owner->object().layer), other.layer)) return;
  if (other.Own<EnvironmentOnTrigger>()) return;
  // A unit without life left is passed over, but an object that is no unit, such as a wall, still
  // counts as hit.
  const Unit* unit = other.Own<Unit>();
  if (!unit || unit->curHp() > 0) OnHit(other);
}
void Projectile::OnTriggerBegin(const Touch& touch) {
  HandleContact(touch.otherObject);
}

// So fast that it would pass through what it should hit? It looks back along its way.
void Projectile::CheckRaycastCollision() {
  const Vec3 position = object().World().position, step = position - m_prevPos;
  const float length = Length(step);
  // A shorter step is left to the trigger events. With an extent of 0.1, a step of 0.3 is checked
  // here.
  if (length > m_minExtent && m_boxCol) {
    if (const RayHit hit = Physics::Ray(m_prevPos, step, length, TouchedLayers())) {
      constexpr float kSkin = 0.1f;
      // Pulls it back to 0.9 of its extent before the hit point: with 0.1 the centre stops 0.09
      // short, so the box still reaches slightly into what it hit.
      if (!passEnemy) object().SetPosition(hit.point - step / length * (m_minExtent * (1 - kSkin)));
      HandleContact(hit.object());
    } else {
      // The ray follows only the centre, so the box at the new place finds what the sides touch.
      for (Shape* shape :
           Physics::InBox(position, m_boxCol->size / 2, m_boxCol->object().World().rotation, TouchedLayers()))
        HandleContact(shape->object());
    }
  }
  // Read again, because the hit may have moved it back.
  m_prevPos = object().World().position;
}

static UnitCollider* HitColliderOf(SceneObject& other) {
  auto* collider = other.Own<UnitCollider>();
  return collider && collider->Owner ? collider : nullptr;
}

// False: it can't be hurt.
bool Projectile::Damage(SceneObject& other) {
  UnitCollider* collider = HitColliderOf(other);
  if (!collider || collider->Owner->ignoreHit || collider->Owner->charType() == eCharacterType::Figure) return false;
  if (!Utility::IsEnemyLayer(m_owner->object().layer, other.layer)) return false;
  // The attribute must be in the event before the owner is told, as the owner is handed this
  // projectile.
  m_evt->atkAttr = AttackAttr;
  m_owner->OnProjectileHit(this, collider, m_info.notAniEventAtk);
  return true;
}

// After the last target is struck off, mTargetCollider keeps pointing at it. From A and B, hitting
// A selects B, and hitting B leaves B.
void Projectile::TakeNextTarget() {
  std::erase(mListTargetCollider, mTargetCollider);
  if (!mListTargetCollider.empty()) mTargetCollider = mListTargetCollider.front();
}

void Projectile::OnHit(SceneObject& other) {
  const bool visitsAll = type == eType::TargetListHoming && mTargetCollider;
  // A target hurt in this flight isn't hurt twice, but touching it again still moves a homing
  // flight on to its next target.
  if (std::find(mListOnceTarget.begin(), mListOnceTarget.end(), &other) != mListOnceTarget.end()) {
    if (visitsAll && other.Own<UnitCollider>() == mTargetCollider.get()) TakeNextTarget();
    return;
  }
  m_hit = true;
  if (psHit) {
    SceneObject& effect = psHit->object();
    // Set free from the projectile, so the effect stays at the place of the hit. Switching it off
    // and on starts it afresh.
    effect.HangUnder(nullptr);
    effect.SetPosition(object().World().position);
    effect.SetRotation(Euler(m_parentRot + m_info.addedRotation));
    effect.SwitchOn(false);
    effect.SwitchOn(true);
    EffectManager::Instance().RegisterStopEff(psHit.get(), nullptr);
  }
  if (Damage(other)) {
    if (OnHitFunc) OnHitFunc(other.Own<UnitCollider>()->Owner.get());
    mListOnceTarget.emplace_back(&other);
    const World* world = World::Current();
    if (ShakeDuration > 0 && world && world->InGameCamera)
      world->InGameCamera->PlayShake(ShakeDuration, ShakePower, ShakeSpeed, 0.2f);
  }
  // The callback is emptied before it is called, so later hits of the same flight don't fire the
  // child again.
  if (const auto onHit = std::exchange(m_onHit, nullptr)) onHit();
  PlayOnce(fxSndHit, volumeHit);

  // A flight through a list goes on to its next target. Otherwise a hit ends the flight, except
  // where it may pass enemies or main has particles.
  if (visitsAll && &mTargetCollider->object() == &other)
    TakeNextTarget();
  else if (!passEnemy && !m_psMain)
    m_endUpdate = true;
}

// ---- Zones that go on hurting

void Projectile::OnTriggerStay(const Touch& touch) {
  SceneObject& other = touch.otherObject;
  if (damageType != eDamageType::Dot || !m_owner || !m_boxCol || !m_boxCol->switchedOn()) return;
  if (other.layer == object().layer || !CheckLayer(Utility::GetEnemyLayer(m_owner->object().layer), other.layer))
    return;
  if (const UnitCollider* collider = HitColliderOf(other); collider && collider->Owner->ignoreHit) return;

  // Until tick seconds have passed, contacts only gather targets; the first contact after that
  // hurts all of them. With a tick of 0.5 and the box opened at 10.0, a target met at 10.2 is
  // listed and hurt by the first contact after 10.5. The very first contact only lists its target,
  // however late it comes.
  if (!mbFirstHitCheck || Clock::RealTime() - m_dotTime <= static_cast<double>(tick)) {
    if (std::find(mListDotTarget.begin(), mListDotTarget.end(), &other) == mListDotTarget.end())
      mListDotTarget.emplace_back(&other);
    mbFirstHitCheck = true;
    return;
  }
  m_dotTime = Clock::RealTime();
  // A copy, because hurting a target may end its contact and change the list during the loop.
  const std::vector<Ref<SceneObject>> targets = mListDotTarget;
  for (const auto& target : targets)
    if (target) Damage(*target);
}
// Who leaves the zone is struck off and misses the next damage.
void Projectile::OnTriggerEnd(const Touch& touch) {
  std::erase(mListDotTarget, &touch.otherObject);
}
