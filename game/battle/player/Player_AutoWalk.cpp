/*
 * Walks the heroine to the next place of battle without the user. UpdateFindPath picks a
 * destination and a list of points once, then steers towards one point after another, a step each
 * frame. It moves her by sending direction events, which Player::OnEvent hands to the same handler
 * as those of the stick. mInputDir and mBeforeInputDir carry the present and the last direction
 * between the steps.
 */
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/PathMgr.h"

constexpr float kArrived = 0.2f;  // metres

BattleAreaManager* Player::BattleAreas() {
  // Null if the stage's enemy manager is of another kind; FindDestination and FindPath rely on the
  // caller to have checked that.
  return dynamic_cast<BattleAreaManager*>(BattleAround::Enemies());
}

bool Player::HasBattleArea() {
  BattleAreaManager* areas = BattleAreas();
  return areas && (areas->GetCurrentBattleArea() || areas->GetBattleArea(0));
}

// Where the fight goes on. False if that is nowhere.
bool Player::FindDestination() {
  BattleAreaManager* areas = BattleAreas();
  BattleArea* area = areas->GetCurrentBattleArea();
  if (!area) {
    if (BattleArea* first = areas->GetBattleArea(0)) mAutoMoveDest = first->GetCenterPos();
    return true;
  }
  // An area that is no longer live is done with, so she heads for the next one, by its portal if
  // it has one.
  if (!area->object().Live()) {
    if (BattleArea* next = areas->GetNextBattleAreaOrNull())
      mAutoMoveDest = next->portalEntry ? next->portalEntry->World().position : next->GetCenterPos();
    return true;
  }
  if (area->portalEntry && area->portalEntry->Live()) {
    mAutoMoveDest = area->portalEntry->World().position;
    return true;
  }
  Unit* enemy = areas->GetNearestTarget(this, false, false, false, 0);
  // With no enemy left the destination is her own position, and the false answer ends the walk.
  mAutoMoveDest = enemy ? enemy->object().World().position : object().World().position;
  return enemy;
}

std::vector<Vec3> Player::FindPath() {
  std::vector<Vec3> path;
  if (BattleArea* area = BattleAreas()->GetCurrentBattleArea()) {
    const Vec3 here = object().World().position;
    // The area's own points go first; PathMgr is asked only if the area has none for this
    // position.
    const std::vector<Vec3>* found = area->GetPathPointListOrNull(here);
    if (!found && PathMgr::HasInstance()) found = PathMgr::Instance().GetPathPointListOrNull(here);
    if (found) path = *found;
  }
  // The path thus holds at least one point, which lets the walk read path[0] unchecked.
  path.push_back(mAutoMoveDest);
  return path;
}

Routine Player::UpdateFindPath() {
  if (!BattleAreas()) co_return;
  if (!FindDestination()) {
    SetAutoMove(false);
    // A zero direction brings her to a stop if she was being steered.
    mInputDir = {};
    SendInputAutoEvent();
    co_return;
  }
  const std::vector<Vec3> path = FindPath();
  while (!isGrounded) co_yield NextFrame();

  mBeforeInputDir = {};
  std::size_t next = 0;
  while (true) {
    if (isGrounded) {
      const Vec3 here = object().World().position;
      // Height is left out: a point 3 m above her and 0.15 m aside counts as reached. The
      // destination below is measured with height.
      auto near = [&](Vec3 point) { return Length(Vec3{point.x, here.y, point.z} - here) <= kArrived; };
      if (near(path[next])) ++next;
      if (next >= path.size() || Length(mAutoMoveDest - here) <= kArrived) {
        SetAutoMove(false);
        co_return;
      }
      mInputDir = path[next] - here;
      mInputDir.y = 0;
      SendInputAutoEvent();
    }
    co_yield NextFrame();
  }
}

void Player::SendInputAutoEvent() {
  // After a movement one zero direction still goes out, because the last one wasn't zero; further
  // zeros are held back.
  if (mInputDir == Vec3() && mBeforeInputDir == Vec3()) return;
  Part<InGameCamera> camera = BattleAround::Camera();
  if (camera && camera->Mode == eCameraMode::SIDE) {
    if (camera->SideSetting.LockAxis == eAxisType::Z) mInputDir.z = 0;
    if (camera->SideSetting.LockAxis == eAxisType::X) mInputDir.x = 0;
  }
  // The same event object is refilled for each send, so whoever keeps it sees later values.
  mInputEvent->eventType = eEventType::EVENT_PLAYER_INPUT_DIR_AUTO;
  mInputEvent->dir = mInputDir;
  mInputEvent->beforeDir = mBeforeInputDir;
  mInputEvent->SkipRunStop = true;
  EventMgr::Instance().SendEvent(mInputEvent);
  // Set behind the send, as the event has to carry the previous direction.
  mBeforeInputDir = mInputDir;
}
