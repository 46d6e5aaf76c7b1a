#include "game/battle/world/PathMgr.h"

#include "engine/base/Log.h"

REGISTER_CLASS(PathPoint)
REGISTER_CLASS(PathGroup)
REGISTER_CLASS(PathMgr)

void PathPoint::EDDelete() {
  NOT_BUILT;
}
int PathGroup::GetNearestPointIndex(Vec3) const {
  NOT_BUILT;
  return {};
}
const std::vector<Vec3>& PathGroup::GetPointList(int) {
  NOT_BUILT;
  static std::vector<Vec3> none;
  return none;
}
void PathGroup::EDInit(PathMgr*, int) {
  NOT_BUILT;
}
void PathGroup::EDInit(BattleArea*, int) {
  NOT_BUILT;
}
void PathGroup::EDSetIndex(int) {
  NOT_BUILT;
}
void PathGroup::EDCreatePoint() {
  NOT_BUILT;
}
void PathGroup::EDDeletePoint(PathPoint*) {
  NOT_BUILT;
}
void PathGroup::HangUnder(SceneObject&, int) {
  NOT_BUILT;
}
void PathMgr::GetNearestPathGroupIndexAndStartPointIndex(Vec3, int&, int&) const {
  NOT_BUILT;
}
const std::vector<Vec3>* PathMgr::GetPathPointListOrNull(Vec3) const {
  NOT_BUILT;
  return {};
}
void PathMgr::EDAddPath(PathGroup*) {
  NOT_BUILT;
}
void PathMgr::EDDeletePath(int) {
  NOT_BUILT;
}
