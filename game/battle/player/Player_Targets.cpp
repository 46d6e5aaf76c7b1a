/*
 * Decides whom a player aims at, marks that target on screen, lists the colliders she may hit and
 * steers the arrows that circle her. GetMainTargetCollider keeps or replaces the main target and
 * passes a new one to SetMainTarget, which moves the marker; UpdateEffTarget then shows the
 * marker, hides it or lets an unused target go. m_mainTarget and m_parentEffTarget are separate:
 * the first is whom she aims at, the second is whom the marker hangs on, and the two can differ
 * for a while. Arrows are kept and reused, and one without a target counts as free.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/EnemyNavigator.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAreaNavigator.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/FSaveData.h"
#include "game/data/Tables.h"

using BattleAround::Enemies;
using BattleAround::InArena;

// The arrows: their colour, and how high above her feet they circle.
constexpr Colour kEnemyColour{1, 1, 1, 1}, kOtherObjectColour{0.7f, 0.9f, 0.11f, 1}, kGateColour{1, 0.5f, 0.15f, 1};
constexpr float kEnemyHeight = 1, kGateHeight = 1.1f;

static float Distance(const Unit& a, const Unit& b) {
  return Length(a.object().World().position - b.object().World().position);
}

// ---- The main target

bool Player::LetsGoOf(const Unit& target, float checkDist) const {
  // In the arena the target is kept even when it is far off or down.
  if (InArena()) return false;
  // With automatic targeting each request drops the old target, so that the nearest one is chosen
  // anew.
  if (FSaveData::Instance().AutoTargeting) return true;
  // Without automatic targeting, moving the stick frees her to choose again. A checkDist of 0 or
  // less means no limit of distance.
  return (mInput && mInput->GetDirection() != Vec3()) || target.curHp() <= 0 || !target.IsActivate() ||
         (checkDist > 0 && Distance(*this, target) > checkDist);
}

UnitCollider* Player::GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget, bool onlyAir) {
  const Vec3 here = object().World().position;
  // Clears the field directly and not through SetMainTarget, so the marker stays where it is until
  // a new target is set.
  if (m_mainTarget && LetsGoOf(*m_mainTarget, checkDist)) m_mainTarget = nullptr;
  // A kept target is returned as it is: onlyEnemy, onlyAir and the shield filter apply only to a
  // fresh search.
  if (m_mainTarget) return m_mainTarget->GetNearestColliderFromPos(here);

  BaseEnemyMgr* enemies = Enemies();
  if (!enemies) return nullptr;
  Unit* nearest = enemies->GetNearestTarget(this, onlyEnemy, skipHasShieldTarget, onlyAir, 0);
  // Objects of the surroundings are a second choice, for when no enemy fits and the caller accepts
  // them.
  if (!nearest && !onlyEnemy) {
    UnitList things = enemies->GetActiveEnvObjects();
    nearest = enemies->GetNearestTarget(this, things);
  }
  if (!nearest) return nullptr;
  // SetMainTarget may refuse during a QTE action; the collider found is returned all the same.
  SetMainTarget(nearest);
  return nearest->GetNearestColliderFromPos(here);
}

void Player::SetMainTarget(Unit* target) {
  // During a QTE action the target cannot change, and in the arena it cannot be cleared. Such a
  // call merely stops the countdown that would let the target go.
  if ((m_actionSystem && m_actionSystem->IsCurrentQTEAction()) || (InArena() && !target)) {
    mCheckKeepTargeting = false;
    return;
  }
  if (!target) {
    mCheckKeepTargeting = false;
    mCheckKeepTargetingTime = 0;
  } else if (m_mainTarget != target) {
    // A new target starts the countdown in UpdateEffTarget and ends the camera's turn towards the
    // old one. Setting the same target again leaves the time already counted.
    mCheckKeepTargeting = true;
    mCheckKeepTargetingTime = 0;
    BattleAround::Camera()->StopTurnToTarget();
  }
  Base::SetMainTarget(target);

  if (!m_effTarget) return;
  // Other targets, such as objects of the surroundings, can be aimed at but carry no marker.
  const bool marked =
      target && (target->object().layer == +eLayer::Enemy || target->object().layer == +eLayer::EnemyGate);
  if (marked)
    MarkTarget(*target);
  else
    UnmarkTarget();
}

void Player::MarkTarget(Unit& target) {
  // Needs m_effTarget. The marker is only placed here; UpdateEffTarget switches it on.
  SceneObject& marker = m_effTarget->object();
  SceneObject* chest = target.aniEvent() ? target.aniEvent()->GetBoneByName("HitPos") : nullptr;
  marker.HangUnder(chest ? chest : &target.object(), false);
  marker.SetLocal({});
  // Without the HitPos bone the marker would sit at the origin of the target's object, so the
  // centre of the main collider is used if there is one.
  if (!chest && target.MainCollider) marker.SetPosition(target.MainCollider->GetCenterPos());
  m_parentEffTarget = &target;
}

void Player::UnmarkTarget() {
  SceneObject& marker = m_effTarget->object();
  marker.HangUnder(nullptr);
  marker.SwitchOn(false);
  m_parentEffTarget = nullptr;
}

void Player::UpdateEffTarget() {
  if (!m_effTarget) return;
  SceneObject& marker = m_effTarget->object();
  if (!m_parentEffTarget) {
    marker.SwitchOn(false);
    return;
  }
  World* world = World::Current();
  if ((world && world->IsEndGame) || m_parentEffTarget->curHp() <= 0 || !m_parentEffTarget->IsShowMesh) {
    // Unmarking has to be done here as well, because SetMainTarget(nullptr) returns early in the
    // arena and during a QTE action, and the marker would stay on a fallen target.
    UnmarkTarget();
    SetMainTarget(nullptr);
    return;
  }

  // A target that she doesn't attack is let go.
  const bool attacking = m_actionSystem->IsCurrentAnyAttackAction();
  if (mCheckKeepTargeting) {
    // Each attacking step sets the time back to zero, so it adds up over steps without an attack.
    // With a release time of 3 seconds and steps of 0.02 she keeps an unattacked target for about
    // 150 steps.
    mCheckKeepTargetingTime += fixedDeltaTime();
    if (mCheckKeepTargetingTime >= Tables::Battle().ReleaseTargetingTime) {
      SetMainTarget(nullptr);
      mCheckKeepTargetingTime = 0;
    } else if (attacking) {
      mCheckKeepTargetingTime = 0;
    }
  }
  // The release just above may have taken the marker off its target, and the lines below read that
  // target.
  if (!m_parentEffTarget) return;

  BaseCustomInput* input = AppMgr::HasInstance() ? AppMgr::Instance().CustomInput.get() : nullptr;
  const bool fingers = input && input->InputType == eInputType::Touch;  // else see ComeAroundToHerTarget
  Part<InGameCamera> camera = BattleAround::Camera();
  // The camera is turned only while the target is out of view, at a different speed when she is
  // attacking.
  if (camera && camera->Mode == eCameraMode::DEFAULT && fingers && !m_parentEffTarget->isVisible) {
    const BattleConfig& config = Tables::Battle();
    camera->TurnToTarget(m_parentEffTarget->object().World().position,
                         attacking ? config.CameraTurnSpeed : config.CameraTargetLookSpeed, false,
                         m_parentEffTarget.get());
  }
  marker.SwitchOn(true);
}

// ---- All whom she may hit

Unit::ColliderList Player::GetTargetColliderList(bool onlyMainCollider) {
  // A clone uses its owner's list, so both can hit the same units.
  if (m_clone && m_cloneOwner) return m_cloneOwner->GetTargetColliderList(false);
  ColliderList found;
  BaseEnemyMgr* enemies = Enemies();
  if (!enemies) return found;
  for (const Ref<Unit>& unit : enemies->GetAllActiveUnit(this)) {
    // Units with ignoreHit contribute no collider at all. Disabled colliders are left out one by
    // one, so a unit can still be hit on its other parts.
    if (!unit || unit->ignoreHit) continue;
    if (unit->MainCollider && unit->MainCollider->IsEnable()) found.push_back(unit->MainCollider);
    if (onlyMainCollider) continue;
    for (const Ref<UnitCollider>& other : unit->ListCollider)
      if (other && other->IsEnable()) found.push_back(other);
  }
  return found;
}

Unit::ColliderList Player::GetTargetColliderListByAround(Vec3 pos, float radius, bool onlyMainCollider) {
  ColliderList found;
  // The layer searched is derived from her own, so the same code serves fighters on either side.
  for (Shape* shape : Physics::InSphere(pos, radius, Utility::GetEnemyLayer(object().layer))) {
    auto* collider = shape->Own<UnitCollider>();
    if (!collider || !collider->IsEnable() || !collider->Owner || collider->Owner->ignoreHit) continue;
    // One unit can appear several times here, once for each collider in the sphere;
    // onlyMainCollider brings that down to its main one.
    if (!onlyMainCollider || collider->Owner->MainCollider == collider) found.emplace_back(collider);
  }
  return found;
}

Unit::UnitList Player::GetEnemyList(bool onlyEnemy) {
  BaseEnemyMgr* enemies = Enemies();
  if (!enemies) return {};
  UnitList found = enemies->GetActiveEnemies(this);
  // Objects of the surroundings stand in only when there is no active enemy and the caller accepts
  // them; the two are not mixed.
  return !found.empty() || onlyEnemy ? found : enemies->GetActiveEnvObjects();
}

Unit::ColliderList Player::GetEnemyColliderList() {
  ColliderList found;
  for (const Ref<Unit>& enemy : GetEnemyList(false))
    if (enemy && enemy->MainCollider) found.push_back(enemy->MainCollider);
  return found;
}

UnitCollider* Player::GetRandomTargetCollider(bool onlyEnemy) {
  const UnitList enemies = GetEnemyList(onlyEnemy);
  if (enemies.empty()) return nullptr;
  // size() is no valid index, so the upper end given to Random::Whole has to be exclusive.
  const Ref<Unit>& one = enemies[Random::Whole(0, static_cast<int>(enemies.size()))];
  return one ? one->GetNearestColliderFromPos(object().World().position) : nullptr;
}

UnitCollider* Player::GetRandomTargetColliderByAround(float radius) {
  const ColliderList around = GetTargetColliderListByAround(object().World().position, radius, false);
  if (around.empty()) return nullptr;
  // The choice is among colliders, not units, so a unit with more colliders in range is more
  // likely to be picked.
  return around[Random::Whole(0, static_cast<int>(around.size()))].get();
}

// ---- The arrows around her

EnemyNavigator* Player::NewNavigator(Colour colour, float height) {
  // The result is null if the prefab yields no arrow, and callers check for that.
  auto* arrow = ResourceMgr::Instance().Instantiate<EnemyNavigator>("unit", "Unit/Character/EnemyNavigator.prefab");
  if (arrow) arrow->Init(this, colour, height);
  return arrow;
}

static EnemyNavigator* FirstFree(const std::vector<Ref<EnemyNavigator>>& arrows) {
  // The earliest free arrow wins, so targets fill the list from the front.
  for (const Ref<EnemyNavigator>& arrow : arrows)
    if (arrow && !arrow->HasTarget()) return arrow.get();
  return nullptr;
}

static void Clear(const std::vector<Ref<EnemyNavigator>>& arrows) {
  // Only the targets are taken away. The arrows stay in the list for FirstFree to hand out again.
  for (const Ref<EnemyNavigator>& arrow : arrows)
    if (arrow) arrow->SetTarget(nullptr);
}

void Player::SetNextBattleAreaNavigator(Vec3 nextBattleAreaPos) {
  if (mBattleAreaNavigator) mBattleAreaNavigator->SetNextBattleArea(nextBattleAreaPos);
}
void Player::HideBattleAreaNavigator() {
  if (mBattleAreaNavigator) mBattleAreaNavigator->Show(false);
}
void Player::CopyNextBattleAreaNavigator(const Player& player) {
  // If the other player's navigator is hidden, this one keeps its present state.
  if (player.mBattleAreaNavigator && player.mBattleAreaNavigator->IsShow())
    SetNextBattleAreaNavigator(player.mBattleAreaNavigator->Dest);
}

void Player::AddEnemyNavigatorTarget() {
  if (EnemyNavigator* arrow = NewNavigator(kEnemyColour, kEnemyHeight)) mListEnemyNavigator.emplace_back(arrow);
}
void Player::SetEnemyNavigatorTarget(int index, Unit* target) {
  // An index outside the list is ignored, so callers need not know how many arrows there are.
  if (index < 0 || index >= static_cast<int>(mListEnemyNavigator.size())) return;
  if (const Ref<EnemyNavigator>& arrow = mListEnemyNavigator[index]) arrow->SetTarget(target);
}
void Player::SetEnemyNavigatorTarget(Unit* target) {
  // If all arrows are taken the target gets none; this list grows through AddEnemyNavigatorTarget
  // alone.
  if (EnemyNavigator* arrow = FirstFree(mListEnemyNavigator)) arrow->SetTarget(target);
}
void Player::ClearEnemyNavigators() {
  Clear(mListEnemyNavigator);
}
void Player::CopyEnemyNavigators(const Player& player) {
  // Cleared first so that all arrows are free. The targets close up in copying: if the other's
  // arrows 0 and 2 are busy, 0 and 1 are used here.
  ClearEnemyNavigators();
  for (const Ref<EnemyNavigator>& other : player.mListEnemyNavigator)
    if (other && other->HasTarget()) SetEnemyNavigatorTarget(other->Target.get());
}

void Player::SetOtherObjectNavigator(OtherObject* otherObject) {
  mOtherObjectNavigator = NewNavigator(kOtherObjectColour, kGateHeight);
  if (mOtherObjectNavigator) mOtherObjectNavigator->SetTarget(otherObject);
}
void Player::ClearOtherObjectNavigator() {
  if (mOtherObjectNavigator) mOtherObjectNavigator->SetTarget(nullptr);
}
void Player::CopyOtherObjectNavigator(const Player& player) {
  const Ref<EnemyNavigator>& arrow = player.mOtherObjectNavigator;
  if (!arrow || !arrow->HasTarget()) return;
  // The target is held aside across Init and given to the arrow again afterwards.
  const Ref<Unit> target = arrow->Target;
  // The arrow itself is shared, not duplicated. Both players refer to it from now on, so clearing
  // it through one clears it for the other too.
  mOtherObjectNavigator = arrow;
  arrow->Init(this, kOtherObjectColour, kGateHeight);  // it circles whoever fights
  arrow->SetTarget(target.get());
}

void Player::AddGateNavigator(Unit* gate) {
  // Unlike the arrows for enemies, this list grows when no arrow is free, so a further gate gets
  // its own as long as one can be created.
  EnemyNavigator* arrow = FirstFree(mListGateNavigator);
  if (!arrow) {
    arrow = NewNavigator(kGateColour, kGateHeight);
    if (!arrow) return;
    mListGateNavigator.emplace_back(arrow);
  }
  arrow->SetTarget(gate);
}
void Player::ClearGateNavigator() {
  Clear(mListGateNavigator);
}
