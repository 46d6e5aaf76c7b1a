#include "game/battle/world/LoneEnemy.h"

#include "game/app/ResourceMgr.h"
#include "game/battle/BattleEvents.h"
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
    auto event = std::make_shared<BaseEvent>();
    event->eventType = eEventType::EVENT_GAME_ENEMY_BOSS_APPEAR;
    event->eventSubject = eEventSubject::World;
    event->sender = enemy;
    EventMgr::Instance().SendEvent(event);
    enemy->actionSystem()->CancelCurrentAction();
  }
  if (Enemy* child = row->Child > 0 ? MakeLoneEnemy(row->Child) : nullptr) {
    child->SetParent(enemy);
    enemy->SetChild(child);
  }
  return enemy;
}
