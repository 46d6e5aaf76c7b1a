/*
 * Builds a unit's pool of switched-off drop items and later throws them from the unit's centre, by
 * group with an optional chance per row or directly by item id. The battle table's MaxDropItemNum
 * limits both the copies made for each row and the number thrown in one call, and nothing can drop
 * until the pool is loaded. The remaining methods start, stop and restart the unit's behaviour
 * tree together with its child's, and look for a wall close behind.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/DropItem.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"

namespace {
constexpr float kRoomBehind = 2;
}

void Unit::LoadDropItem() {
  m_listDropItem.clear();
  for (const auto& row : Tables::Client().DropItems)
    for (int i = 0; i < Tables::Battle().MaxDropItemNum; ++i) {
      auto* item = ResourceMgr::Instance().CreateFromAssetBundle<::DropItem>("item", row.ModelPb + ".prefab");
      if (!item) continue;
      item->Init(row);
      item->object().SwitchOn(false);
      m_listDropItem.emplace_back(item);
    }
}

void Unit::DropItem() {
  isDying = true;
}

// Each time takes the same first copies, so that it throws anew what was thrown already.
void Unit::DropGroup(int group, int times, bool byChance) {
  if (group <= 0) return;
  for (const GameClientTable::RandomDrop::Param& row : Tables::Client().RandomDrops) {
    if (row.GroupID != group) continue;
    for (int time = 0; time < times; ++time) {
      // A Prob of 30 lets rolls 0 to 29 through; each repeat rolls for itself.
      if (byChance && Random::Whole(0, 100) >= row.Prob) continue;
      // Both ends are capped: with a maximum of 5, a row of 3 to 8 draws from 3 to 5, and one of 7
      // to 8 gives 5.
      const int most = std::min(row.DropItemValueMax, Tables::Battle().MaxDropItemNum);
      DropItemBySkill(row.DropItemIndex, Random::Whole(std::min(row.DropItemValueMin, most), most + 1));
    }
  }
}

void Unit::DropItemBySkill(int dropItemId, int dropCnt) {
  int left = std::min(dropCnt, Tables::Battle().MaxDropItemNum);
  for (const Ref<::DropItem>& item : m_listDropItem) {
    if (left <= 0) return;
    if (!item || !item->data() || item->data()->ID != dropItemId) continue;
    item->Drop(GetCenterPos());
    --left;
  }
}

bool Unit::HasBT() const {
  return mAI && m_actionSystem && !m_actionSystem->HasNoAction();
}
// Refuses once the battle has ended or while it is paused, whereas StopBT works then too. Without
// a world nothing holds it back.
bool Unit::StartBT() {
  const World* world = World::Current();
  if (!HasBT() || (world && (world->IsEndGame || world->IsPause))) return false;
  mAI->StartBT();
  if (m_child) m_child->StartBT();
  return true;
}
bool Unit::StopBT() {
  if (!HasBT()) return false;
  mAI->StopBT();
  if (m_child) m_child->StopBT();
  return true;
}
void Unit::ResetBT() {
  if (!HasBT()) return;
  StopBT();
  StartBT();
  if (m_child) m_child->ResetBT();
}

bool Unit::NeedEscape() const {
  return MainCollider && Physics::Ray(MainCollider->GetCenterPos(), object().World().rotation * -Vec3::Forward(),
                                      kRoomBehind, 1u << +eLayer::Wall);
}
