/*
 * Finds the way to walk from a position: the nearest point over all groups picks the group, and
 * the way is that group's points from there to its end. FindNearest and FindWay take the list of
 * groups as an argument, so the same search serves any such list. The second half edits the groups
 * and points and keeps each group's Index equal to its place in the list.
 */
#include "game/battle/world/PathMgr.h"

#include "game/app/Utility.h"
#include "game/battle/world/BattleArea.h"

REGISTER_CLASS(PathPoint)
REGISTER_CLASS(PathGroup)
REGISTER_CLASS(PathMgr)

constexpr float kTooFar = 99999;  // metres

// ---- Finding a way

int PathGroup::GetNearestPointIndex(Vec3 position) const {
  int nearest = -1;
  float least = kTooFar;
  for (std::size_t i = 0; i < ListPoint.size(); ++i) {
    // An empty entry counts as kTooFar, which is never below least, so it can't be chosen. With no
    // point nearer than that, the result is -1.
    const float distance = ListPoint[i] ? Distance(ListPoint[i]->object().World().position, position) : kTooFar;
    if (distance >= least) continue;
    least = distance;
    nearest = static_cast<int>(i);
  }
  return nearest;
}

// The result lives in mListResult, so the next call on the same group overwrites it; copy it to
// keep it. A negative start counts as 0. With five points, a start of 3 gives points 3 and 4.
const std::vector<Vec3>& PathGroup::GetPointList(int startIndex) {
  mListResult.clear();
  for (auto i = static_cast<std::size_t>(std::max(startIndex, 0)); i < ListPoint.size(); ++i)
    if (ListPoint[i]) mListResult.push_back(ListPoint[i]->object().World().position);
  return mListResult;
}

void PathMgr::FindNearest(const Groups& groups, Vec3 position, int& groupIndex, int& startPointIndex) {
  groupIndex = startPointIndex = -1;
  float least = kTooFar;
  for (std::size_t i = 0; i < groups.size(); ++i) {
    const int point = groups[i] ? groups[i]->GetNearestPointIndex(position) : -1;
    if (point < 0) continue;
    // The index can be followed without a check, as GetNearestPointIndex doesn't return that of an
    // empty entry.
    const PathPoint& nearest = *groups[i]->ListPoint[point];
    const float distance = Distance(nearest.object().World().position, position);
    // At equal distance the earlier group stays.
    if (distance >= least) continue;
    least = distance;
    groupIndex = static_cast<int>(i);
    startPointIndex = point;
  }
}

const std::vector<Vec3>* PathMgr::FindWay(const Groups& groups, Vec3 position) {
  int group = -1, start = -1;
  FindNearest(groups, position, group, start);
  return group < 0 ? nullptr : &groups[group]->GetPointList(start);
}

void PathMgr::GetNearestPathGroupIndexAndStartPointIndex(Vec3 position, int& groupIndex, int& startPointIndex) const {
  FindNearest(ListPathGroup, position, groupIndex, startPointIndex);
}

const std::vector<Vec3>* PathMgr::GetPathPointListOrNull(Vec3 position) const {
  return FindWay(ListPathGroup, position);
}

// ---- For the level's editor

void PathMgr::Add(Groups& groups, PathGroup* group) {
  group->EDSetIndex(static_cast<int>(groups.size()));
  groups.emplace_back(group);
}

void PathMgr::Delete(Groups& groups, int index) {
  const auto found = std::find_if(groups.begin(), groups.end(),
                                  [index](const Ref<PathGroup>& group) { return group && group->Index == index; });
  if (found == groups.end()) return;
  RemoveNow(&(*found)->object());
  // Groups behind the gap move up by one and are numbered again: without 1, the old 2 and 3 become
  // 1 and 2.
  for (auto later = groups.erase(found); later != groups.end(); ++later)
    if (*later) (*later)->EDSetIndex(static_cast<int>(later - groups.begin()));
}

void PathGroup::EDInit(PathMgr* mgr, int index) {
  Mgr = mgr;
  HangUnder(mgr->object(), index);
}

void PathGroup::EDInit(BattleArea* area, int index) {
  Area = area;
  HangUnder(area->object(), index);
}

void PathGroup::HangUnder(SceneObject& owner, int index) {
  EDSetIndex(index);
  object().HangUnder(&owner, false);
  object().SetLocal({});
}

void PathGroup::EDSetIndex(int index) {
  Index = index;
  object().name = std::to_string(index);
}

void PathGroup::EDCreatePoint() {
  SceneObject* made = NewObject(std::to_string(ListPoint.size()), &object());
  made->SetLocal({});
  // A new point starts where the last one stands, or at the group's own place if there is none.
  if (!ListPoint.empty() && ListPoint.back()) made->SetLocalPosition(ListPoint.back()->object().local().position);
  auto* point = made->Attach<PathPoint>();
  point->EDInit(this);
  ListPoint.emplace_back(point);
}

void PathGroup::EDDeletePoint(PathPoint* point) {
  std::erase(ListPoint, point);
  RemoveNow(&point->object());
}

void PathPoint::EDInit(PathGroup* group) {
  Group = group;
}

void PathPoint::EDDelete() {
  // This removes the point's own object, so nothing after the call should touch its members.
  if (Group) Group->EDDeletePoint(this);
}
