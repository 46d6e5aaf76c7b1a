#pragma once
#include <memory>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct StageClearData;

// One stage on the map of its chapter, with the stars that were won there.
class UIStoryUnit : public FUnit {
  CLASS(UIStoryUnit, FUnit)
 public:
  int kNum = 0;  // its place on the map of an event
  Part<SceneObject> kOpen, kClose;
  Part<AtlasSprite> kBGSpr;
  std::vector<Part<AtlasSprite>> kStarBGList, kStarList;
  Part<TextLabel> kOpenNumLabel, kCloseNumLabel;
  Part<AtlasSprite> kStorySpr;         // tells part of the story
  Part<SceneObject> m_goChaptherRoad;  // to the next stage
  Part<SceneObject> m_goLastPlayMarker;
  Part<AtlasSprite> kCardTypeSpr;

  void UpdateSlot(int index, const GameTable::Stage::Param* row);
  void SetStageOpened(bool open);
  void SetClearMissions();
  void OnClick_Slot();
  bool IsActive() const { return _bactive; }
  bool IsAllClearMission() const;

 private:
  bool IsLastPlayed() const;

  const GameTable::Stage::Param* _tabledata = nullptr;
  bool _bactive = false;
  std::shared_ptr<StageClearData> mStageClearData;
};
DESCRIBE(UIStoryUnit, kNum, kOpen, kClose, kBGSpr, kStarBGList, kStarList, kOpenNumLabel, kCloseNumLabel, kStorySpr,
         m_goChaptherRoad, m_goLastPlayMarker, kCardTypeSpr)
OPERATIONS(UIStoryUnit, OnClick_Slot)
