/*
 * Gives the actions of enemies battle options of their own and some shared helpers. Init builds
 * the options from BOSetIds, and OnStart runs those timed for Use through ExecuteBattleOption,
 * which other timings can use as well. The helpers restart an animation with its timers, find the
 * middle of the battle area and keep hold of a target.
 */
#include "game/battle/enemy/ActionEnemyBase.h"

#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/TestScene.h"
#include "game/battle/world/World.h"

REGISTER_CLASS(ActionEnemyBase)
REGISTER_CLASS(ActionEnemyAttackBase)
REGISTER_CLASS(ActionEnemyCounterAttackBase)
REGISTER_CLASS(ActionEnemyVeltharnBase)

void ActionEnemyBase::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  mOwnerEnemy = dynamic_cast<Enemy*>(m_owner.get());
  if (BOSetIds.empty()) return;
  mListBO.clear();
  for (int id : BOSetIds) {
    auto options = AddBOSet(id);
    // The enemy's list and the action's share the same object, so state kept in it is seen through
    // both.
    if (mOwnerEnemy) mOwnerEnemy->ListBO.push_back(options);
  }
}

std::shared_ptr<BOEnemy> ActionEnemyBase::AddBOSet(int id) {
  return mListBO.emplace_back(std::make_shared<BOEnemy>(id, m_owner.get()));
}

void ActionEnemyBase::OnStart(ActionParam param) {
  Base::OnStart(param);
  ExecuteBattleOption(eBOTimingType::Use, false);
}

void ActionEnemyBase::ExecuteBattleOption(eBOTimingType timingType, bool isProjectile) {
  // Goes through a copy, so options that add to mListBO while they run can't invalidate the loop.
  for (const auto& options : std::vector(mListBO)) options->Execute(timingType, 0, isProjectile, false);
}

void ActionEnemyBase::OnCancel() {
  if (mOwnerEnemy && isPlaying) mOwnerEnemy->ForceSetSuperArmor(eSuperArmor::None);  // trees cancel refused ones, too
  Base::OnCancel();
}

void ActionEnemyBase::Blend(eAnimation ani) {
  // The time restarts along with the animation, so that it fits the two lengths read below.
  m_checkTime = 0;
  m_aniLength = m_owner->PlayAni(ani);
  m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(ani);
}

// In a test scene it is the origin. Otherwise it is the area's marker, or the owner's position if
// there is no area or marker.
Vec3 ActionEnemyBase::CentreOfArea() const {
  const World* world = World::Current();
  if (world && world->TestScene) return {};
  const auto* areas = world ? dynamic_cast<BattleAreaManager*>(world->EnemyMgr.get()) : nullptr;
  const BattleArea* area = areas ? areas->GetCurrentBattleArea() : nullptr;
  return (area && area->center ? *area->center : m_owner->object()).World().position;
}

void ActionEnemyVeltharnBase::FaceTarget() {
  mTargetCollider = m_owner->GetMainTargetCollider(true);
  if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
}

Unit* ActionEnemyVeltharnBase::Target() const {
  return mTargetCollider ? mTargetCollider->Owner.get() : nullptr;
}
