#pragma once
#include <memory>
#include <string>

#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/ui/equipment/BadgeToolTipPopup.h"
#include "game/ui/equipment/UIBatchListSlotSlot.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/inventory/UIUserCharListSlot.h"

struct TeamData;

// How one fight of a promotion series went.
class ArenaGradeUpSpr : public FUnit {
  CLASS(ArenaGradeUpSpr, FUnit)
 public:
  Part<AtlasSprite> winSpr, loseSpr;

  void InitArenaGradeUpSpr();  // it hasn't been fought yet
  void SetWinLoseFlag(bool bWin);
};
DESCRIBE(ArenaGradeUpSpr, winSpr, loseSpr)

// An arena team with its owner: the player's own or an opponent's.
class UIArenaBattleListSlot : public FSlot {
  CLASS(UIArenaBattleListSlot, FSlot)
 public:
  Part<TextureView> kIconTex;
  Part<TextLabel> kNameLabel, kLevelLabel, kCombatPowerLabel, kGradeupLabel;
  Part<PushButton> kFirstCharChangeBtn, kSecondCharChangeBtn, kThirdCharChangeBtn;  // of the player's own team
  Part<PushButton> kBatchDetailBtn;
  std::vector<Part<UIUserCharListSlot>> kArenaUserCharSlotList;
  std::vector<Part<UIBatchListSlotSlot>> kBadgeSlotList;
  Part<SceneObject> kBadgeInfoTarget;  // beside it, on this side, the badges are explained
  BadgeToolTipPopup::eToolTipDir kInfoPopupDir = BadgeToolTipPopup::eToolTipDir::NONE;
  Part<SceneObject> kArenaGradeObj;
  Part<TextLabel> kArenaGradeLabel;
  Part<AtlasSprite> kArenaGradeIcoSpr;
  Part<SceneObject> kArenaRankingObj;
  Part<TextLabel> kArenaRankingLabel;
  Part<SceneObject> kArenaGradeUpObj;  // a promotion series
  Part<TextLabel> kArenaGradeUpLabel;
  std::vector<Part<ArenaGradeUpSpr>> kArenaGradeUpSprList;

  void UpdateSlot(bool isFriendPVP, const std::shared_ptr<TeamData>& teamdata, bool bEnemy);
  void SetUserSlot();
  void SetEnemySlot();
  void SetUserTeamPower(bool bAtkBuff, bool bDefBuff);
  void SetSynastryTeam(bool bEnemy);  // who is strong against whom
  bool ArenaGradeUpCheckFlag();       // a promotion series runs, and is shown
  static const GameTable::ArenaGrade::Param* GetArenaGradeTableWithGradeID(int gradeId);
  void OnClick_CharChangeBtn(int slotIdx);
  void OnClick_BatchDetailBtn();
  void OnClick_Slot() {}

 private:
  struct Owner {
    Texture* mark;
    std::string name;
    int level;
    std::string power;
    int score, rank;  // rank 0: in no ranking
  };
  void ShowOwner(const Owner& owner);
  void ShowBadges(UIBatchListSlotSlot::eBadgeSlotType type);

  std::shared_ptr<TeamData> _matchTeam;
  const GameTable::ArenaGrade::Param* _arenaGradeTableData = nullptr;
  RecordList<BadgeData> _badgeList;
  eCharSelectFlag _charSelectFlag = eCharSelectFlag::ARENA;
  bool mbFriendPVP = false;
};
DESCRIBE(UIArenaBattleListSlot, kIconTex, kNameLabel, kLevelLabel, kCombatPowerLabel, kGradeupLabel,
         kFirstCharChangeBtn, kSecondCharChangeBtn, kThirdCharChangeBtn, kBatchDetailBtn, kArenaUserCharSlotList,
         kBadgeSlotList, kBadgeInfoTarget, kInfoPopupDir, kArenaGradeObj, kArenaGradeLabel, kArenaGradeIcoSpr,
         kArenaRankingObj, kArenaRankingLabel, kArenaGradeUpObj, kArenaGradeUpLabel, kArenaGradeUpSprList)
OPERATIONS(UIArenaBattleListSlot, OnClick_CharChangeBtn, OnClick_BatchDetailBtn, OnClick_Slot)
