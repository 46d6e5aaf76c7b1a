/*
 * Builds an enemy from its table row and then calls itself for the row's Child, so that a chain of
 * rows becomes a chain of linked parents and children.
 */
#include "game/battle/world/LoneEnemy.h"

#include "game/app/ResourceMgr.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/unit/EventMgr.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"

Enemy* MakeLoneEnemy(int tableId) {
  const auto* row = Tables::Client().FindMonster(tableId);
  auto* enemy =
      row ? ResourceMgr::Instance().CreateFromAssetBundle<Enemy>("unit", "Unit/" + row->ModelPb + ".prefab") : nullptr;
  if (!enemy) return nullptr;
  enemy->Init(tableId, eCharacterType::Monster, {});

  if (enemy->grade() == eGrade::Boss) {
    EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_ENEMY_BOSS_APPEAR, enemy);
    enemy->actionSystem()->CancelCurrentAction();
  }
  // The chain ends at a Child of 0 or less, or where the child can't be made; the parent is still
  // returned then.
  if (Enemy* child = row->Child > 0 ? MakeLoneEnemy(row->Child) : nullptr) {
    child->SetParent(enemy);
    enemy->SetChild(child);
  }
  return enemy;
}
