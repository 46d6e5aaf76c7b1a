#pragma once
#include <vector>

#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/Component.h"

class RaceRider;

// Lays the track: pieces drawn at random, one behind the other. Those that are far away sleep.
class RaceGameManager : public Component {
  CLASS(RaceGameManager, Component)
 public:
  bool bIsInit = false;
  float kFirstDistance = 100;  // metres to the first piece, and 50 to 100 more
  int kLevelCnt = 3;
  float kLevel_Length = 200, kLevel_Interval = 50;
  std::vector<Ref<ObjectTemplate>> kLevel_Prefabs;
  std::vector<Ref<SceneObject>> levels;  // in the order of the track

  void Init();
  void SetPlayer(RaceRider* rider);
  void OnFirstFrame() override { Init(); }
  void OnFrame() override;

 private:
  Ref<RaceRider> _player;
};
DESCRIBE(RaceGameManager, kFirstDistance, kLevelCnt, kLevel_Length, kLevel_Interval, kLevel_Prefabs)
