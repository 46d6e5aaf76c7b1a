/*
 * Plays a battle by injecting stick and key input. Each call of Play makes one decision: get out
 * of a mark, walk to the nearest enemy or the next place, dodge a blow or strike. It then lets a
 * short time pass through pass_. Its counters last between calls and make it dodge only every
 * second mark and blow. A current World with its player, camera and managers must exist.
 */
#include "game/app/Beginner.h"

#include "engine/input/Input.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/battle/world/World.h"

static Vec3 Here() {
  return World::Current()->Player->object().World().position;
}

static const Unit* NearestEnemy() {
  const Unit* nearest = nullptr;
  float least = 1e9f;
  for (const Ref<Unit>& enemy : World::Current()->EnemyMgr->listEnemy()) {
    if (!enemy || !enemy->IsActivate() || enemy->curHp() <= 0) continue;
    const float away = Distance(enemy->object().World().position, Here());
    // Compares with the old least, so it must stand before the line that lowers it. Of two equally
    // near enemies the first stays.
    if (away < least) nearest = enemy.get();
    least = std::min(least, away);
  }
  return nearest;
}

// Tries a live portal first, then the path, then the next area. The player's own position means
// there is nowhere to go.
static Vec3 NextPlace() {
  const auto* level = dynamic_cast<const BattleAreaManager*>(World::Current()->EnemyMgr.get());
  if (!level) return Here();
  const BattleArea* area = level->GetCurrentBattleArea();
  if (area && area->portalEntry && area->portalEntry->Live()) return area->portalEntry->World().position;
  if (const std::vector<Vec3>* way = area ? area->GetPathPointListOrNull(Here()) : nullptr) {
    const Vec3 nearest = way->front();
    const float away = Distance(nearest, Here());
    // With points 5 apart, a player 3 away from the first heads for the second; one 8 away still
    // heads for the first.
    if (way->size() > 1) return away < Distance(nearest, way->at(1)) ? way->at(1) : nearest;
    if (away > 1) return nearest;
  }
  const BattleArea* next = level->GetBattleArea(level->CurBattleAreaIndex + 1);
  return next ? next->object().World().position : Here();
}

static void MoveStick(float right, float ahead) {
  Input::InjectAxis("GamePad L XAxis", right);
  Input::InjectAxis("GamePad L YAxis", ahead);
}

static void Walk(Vec3 way) {
  const Quat view = World::Current()->InGameCamera->object().World().rotation;
  // Derives ahead from right and not from the camera's own forward, which tilts with its pitch. A
  // right of (0, 0, -1) gives an ahead of (1, 0, 0).
  const Vec3 right = view * Vec3{1, 0, 0}, ahead = Normalised(Vec3{-right.z, 0, right.x});
  const Vec3 direction = Normalised(Vec3{way.x, 0, way.z});
  MoveStick(Dot(direction, right), Dot(direction, ahead));
}

Vec3 Beginner::WayOut(float room) {
  const Player& her = *World::Current()->Player;
  for (const Ref<Projectile>& shot : World::Current()->ProjectileMgr->GetProjectile(Here(), room)) {
    if (shot->type != Projectile::eType::AnimationOnTarget || shot->owner() == &her) continue;
    const Vec3 way = Here() - shot->object().World().position, level{way.x, 0, way.z};
    // Almost on the centre there is no useful direction, so she backs off. A zero vector is kept
    // for the case that nothing threatens.
    return Length(level) > 0.1f ? Normalised(level) : -her.object().Forward();
  }
  return {};
}

void Beginner::Play() {
  constexpr float kReach = 2, kMark = 2, kLunge = 4;  // a blow may carry her back into a mark
  const bool marked = WayOut(kMark) != Vec3{};
  // Counts a mark once, when it first comes within 2. sawMark_ is cleared only when none lies
  // within 4, so stepping around the edge doesn't count again.
  if (marked && !std::exchange(sawMark_, true)) ++marks_;
  if (WayOut(kLunge) == Vec3{})
    sawMark_ = false;
  else if (sawMark_ && marks_ % 2 == 0) {
    // Dashes within 2 of the mark and only walks on between 2 and 4.
    Walk(WayOut(kLunge));
    return marked ? Press(eKeyKind::Dash) : pass_(0.1f);
  }
  const Unit* enemy = NearestEnemy();
  const Vec3 way = (enemy ? enemy->object().World().position : NextPlace()) - Here();
  if (!enemy || Length(way) > kReach) {
    Walk(way);
    return pass_(0.1f);
  }
  MoveStick(0, 0);
  const Ref<ActionSystem>& moves = enemy->actionSystem();
  const bool strikes = moves && moves->IsCurrentAnyAttackAction();
  // Counts a blow in the first call that sees it; an attack still running in the next call can't
  // cause another dash.
  if (strikes && !std::exchange(sawIt_, true) && ++blows_ % 2 == 0) return Press(eKeyKind::Dash);
  sawIt_ = strikes;
  constexpr eKeyKind kRow[] = {eKeyKind::Attack, eKeyKind::Attack, eKeyKind::Attack,
                               eKeyKind::Attack, eKeyKind::USkill, eKeyKind::WeaponSkill};
  // Four attacks, then USkill and WeaponSkill, then from the start; dashes don't advance the row.
  Press(kRow[presses_++ % std::size(kRow)]);
}

void Beginner::Press(eKeyKind button) {
  // Looks the key up in the mapping, so it also works after the player has changed it.
  const int key = AppMgr::Instance().CustomInput->GetKeyMapping(button)->GetPCKey();
  Input::InjectKey(key, true);
  // Shorter than the default hold time of 0.3, so that the press counts as a click.
  pass_(0.2f);
  Input::InjectKey(key, false);
  pass_(0.02f);
}
