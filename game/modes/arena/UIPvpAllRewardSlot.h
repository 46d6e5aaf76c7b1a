/*
 * Declares the ranking row as two parallel sets of widgets and the one record they show.
 * UpdateSlot has to come first, because the other two public methods read the record it stores and
 * do nothing without one.
 */
#pragma once
#include <memory>

#include "game/ui/equipment/UIBatchListSlotSlot.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/inventory/UIUserCharListSlot.h"

struct PktMsgType;
struct TeamData;

// A player in the arena's ranking, with the team. The first has a look of its own.
class UIPvpAllRewardSlot : public FSlot {
  CLASS(UIPvpAllRewardSlot, FSlot)
 public:
  // Each widget from here to kUserTeamPower has a kTop twin below, and a Look takes its parts from
  // one set only.
  Part<SceneObject> kCenterObj;
  Part<AtlasSprite> kicoSpr;
  Part<TextLabel> kPvpGradeLabel, kPvpRankingLabel;
  std::vector<Part<UIUserCharListSlot>> kCharSlotList;
  std::vector<Part<UIBatchListSlotSlot>> kBadgeSlotList;
  Part<TextureView> kUserMark;
  Part<TextLabel> kUserName, kUserLv, kUserTeamPower;

  Part<SceneObject> kTopObj;
  Part<AtlasSprite> kTopicoSpr;
  Part<TextLabel> kPvpTopGradeLabel, kPvpTopRankingLabel;
  std::vector<Part<UIUserCharListSlot>> kTopCharSlotList;
  std::vector<Part<UIBatchListSlotSlot>> kTopBadgeSlotList;
  Part<TextureView> kTopUserMark;
  Part<TextLabel> kTopUserName, kTopUserLv, kTopUserTeamPower;

  Part<SceneObject> kMe;  // on the player's own row

  // The index isn't used: the place comes from the Rank in the data. Null empties the row.
  void UpdateSlot(int index, const std::shared_ptr<TeamData>& data);
  void OnShowBadgeToolTip();
  void RankerDetialUUID_Check(int slotIdx);  // shows that heroine of the team

 private:
  struct Look;
  void SerRankingUser(const Look& look);
  void OnNetAckArenaRankerDetail(int result, const PktMsgType* reply);

  // Shared with whoever passed it in; null for an empty row.
  std::shared_ptr<TeamData> _teamData;
};
DESCRIBE(UIPvpAllRewardSlot, kCenterObj, kicoSpr, kPvpGradeLabel, kPvpRankingLabel, kCharSlotList, kBadgeSlotList,
         kUserMark, kUserName, kUserLv, kUserTeamPower, kTopObj, kTopicoSpr, kPvpTopGradeLabel, kPvpTopRankingLabel,
         kTopCharSlotList, kTopBadgeSlotList, kTopUserMark, kTopUserName, kTopUserLv, kTopUserTeamPower, kMe)
