#pragma once
#include <vector>

#include "game/app/Singletons.h"

class BattleArea;
class PathGroup;
class PathMgr;

// A point of a way through a level; it lies where its object stands.
class PathPoint : public Component {
  CLASS(PathPoint, Component)
 public:
  Ref<PathGroup> Group;

  void EDInit(PathGroup* group);
  void EDDelete();
};
DESCRIBE(PathPoint, Group)

// A way through a level.
class PathGroup : public Component {
  CLASS(PathGroup, Component)
 public:
  Ref<PathMgr> Mgr;
  Ref<BattleArea> Area;
  int Index = -1;
  std::vector<Ref<PathPoint>> ListPoint;

  int GetNearestPointIndex(Vec3 position) const;          // -1 without a point
  const std::vector<Vec3>& GetPointList(int startIndex);  // until the next call

  void EDInit(PathMgr* mgr, int index);
  void EDInit(BattleArea* area, int index);
  void EDSetIndex(int index);
  void EDCreatePoint();
  void EDDeletePoint(PathPoint* point);

 private:
  void HangUnder(SceneObject& owner, int index);

  std::vector<Vec3> mListResult;
};
DESCRIBE(PathGroup, Mgr, Index, ListPoint)

// The ways through the whole level, for heroines that walk by themselves.
class PathMgr : public MonoSingleton<PathMgr> {
  CLASS(PathMgr, MonoSingleton<PathMgr>)
 public:
  using Groups = std::vector<Ref<PathGroup>>;
  Groups ListPathGroup;

  // -1, or none, where nothing is found. An area answers the same from its own ways: BattleArea.
  void GetNearestPathGroupIndexAndStartPointIndex(Vec3 position, int& groupIndex, int& startPointIndex) const;
  const std::vector<Vec3>* GetPathPointListOrNull(Vec3 position) const;
  void EDAddPath(PathGroup* group) { Add(ListPathGroup, group); }
  void EDDeletePath(int index) { Delete(ListPathGroup, index); }

  static void FindNearest(const Groups& groups, Vec3 position, int& groupIndex, int& startPointIndex);
  static const std::vector<Vec3>* FindWay(const Groups& groups, Vec3 position);
  static void Add(Groups& groups, PathGroup* group);
  static void Delete(Groups& groups, int index);
};
DESCRIBE(PathMgr, ListPathGroup)
