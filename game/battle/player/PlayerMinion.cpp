/*
 * Drives a summoned monster that fights on the heroine's side. SetData copies its values from the
 * monster row, and Init then readies its actions and starts the AI that the row names. From there
 * the behaviour tree runs it, halted only while a cut scene hides it. Its targets are sought
 * around the owner, so SetOwner has to come before the first search.
 */
#include "game/battle/player/PlayerMinion.h"

#include "engine/physics/Body.h"
#include "game/app/InputController.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/Projectile.h"
#include "game/data/FSaveData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(PlayerMinion)

void PlayerMinion::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  constexpr float kMassOnFloating = 100;  // times its own
  Base::Init(tableId, type, faceAniControllerPath);
  if (m_rigidBody) {
    // A mass of 2 gives 200 while floating.
    m_originalMass = m_rigidBody->mass;
    m_massOnFloating = m_originalMass * kMassOnFloating;
  }
  if (m_actionSystem->HasNoAction()) return;
  // The loop walks a copy, so an action that alters the list during its set-up can't upset it.
  for (const Ref<ActionBase>& action : std::vector(m_actionSystem->ListAction)) action->InitAfterOwnerInit();
  if (mData) AddAIController(mData->AI);
}

void PlayerMinion::SetData(int tableId) {
  // Without a row the old values stay, and Init adds no AI.
  mData = GameInfo::Instance().GetMonsterData(tableId);
  if (!mData) return;
  tableName = FLocalizeString::Instance().GetText(mData->Name);
  m_tableId = tableId;
  m_monType = eMonType(mData->MonType);
  m_grade = eGrade(mData->Grade);
  m_groggy = false;
  TakeStats(*mData);
  m_folder = Utility::GetFolderFromPath(mData->ModelPb);
}

// It hides from cut scenes.
void PlayerMinion::OnFixedStep() {
  Base::OnFixedStep();
  if (IsShowMesh && Director::IsPlaying) {
    StopBT();
    ShowMesh(false);
  } else if (!IsShowMesh && !Director::IsPlaying) {
    ResetBT();
    ShowMesh(true);
  }
}

bool PlayerMinion::LetsGoOf(const Unit& target, float checkDist) const {
  // In the arena a target is kept, even a dead one. With auto targeting it is dropped at each
  // search. A checkDist of 0 sets no limit.
  if (BattleAround::InArena()) return false;
  if (FSaveData::Instance().AutoTargeting || target.curHp() <= 0 || !target.IsActivate()) return true;
  return (mInput && mInput->GetDirection() != Vec3()) ||
         (checkDist > 0 && Distance(object().World().position, target.object().World().position) > checkDist);
}

// It fights whoever is nearest to its owner.
UnitCollider* PlayerMinion::GetMainTargetCollider(bool, float checkDist, bool skipHasShieldTarget, bool onlyAir) {
  // A nearest enemy replaces the target anyway; letting go matters when none is found.
  if (m_mainTarget && LetsGoOf(*m_mainTarget, checkDist)) m_mainTarget = nullptr;
  BaseEnemyMgr* enemies = BattleAround::Enemies();
  Unit* nearest =
      enemies && mOwner ? enemies->GetNearestTarget(mOwner.get(), true, skipHasShieldTarget, onlyAir, 0) : nullptr;
  if (!nearest) return nullptr;
  SetMainTarget(nearest);
  return nearest->GetNearestColliderFromPos(object().World().position);
}

void PlayerMinion::ExecuteBattleOption(eBOTimingType timingType, int, bool isProjectile, bool, Projectile* projectile) {
  if (timingType != eBOTimingType::OnAttack) return;
  // A shot counts for the action that fired it, since another may be running when it lands.
  ActionBase* by = projectile ? projectile->OwnerAction.get() : nullptr;
  if (!by && m_actionSystem) by = m_actionSystem->currentAction();
  if (auto* action = dynamic_cast<ActionEnemyBase*>(by)) action->ExecuteBattleOption(timingType, isProjectile);
}
