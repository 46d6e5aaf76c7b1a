#pragma once
#include <cstdint>
#include <memory>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct CharData;
struct TeamCharData;
struct TimeAttackClearData;

// What a heroine is chosen for; whoever opens the choice sets it as CharSeletePopupType.
ENUM(eCharSelectFlag, std::int32_t, FACILITY, STAGE, USER_INFO, ARENA, ARENATOWER, ARENATOWER_STAGE)

// Whose heroine the detail popup shows, set as RankUserType.
ENUM(eRankUserType, std::int32_t, NONE, TIMEATTACK, ARENA, ARENA_ENEMY, ARENATOWER_FRIEND)

// A character in teams, rankings and records, of the player or of others.
class UIUserCharListSlot : public FSlot {
  CLASS(UIUserCharListSlot, FSlot)
 public:
  Part<SceneObject> kBG, kMyBG;  // behind it in lists, and behind the player's own record
  Part<TextureView> kIconTex;
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kLevelLabel;
  Part<AtlasSprite> kNumberSpr;  // its place in the team
  Part<TextLabel> kNumberLabel;
  Part<AtlasSprite> kSynastrySpr;  // strong or weak against the opponent in the same place
  Part<TextLabel> kEmptyLabel;

  eCharSelectFlag CharSelectFlag = eCharSelectFlag::ARENA;  // what a tap on an empty place chooses for

  void UpdateSlot(const std::shared_ptr<CharData>& chardata);  // none: an empty place
  void UpdateSlot(int level, int grade, int tableid, int costumeid);
  void UpdateSlot(const TimeAttackClearData& record);  // the account's character that set it
  // Teams of the arena, by the place in the team. charInfo: a tap on an empty place chooses a heroine for it, one on a
  // heroine shows her; rankInfo: of a ranking, whose row is ParentGO.
  void UpdateArenaTeamSlot(int index, const std::shared_ptr<CharData>& chardata, bool charInfo, bool rankInfo);
  void UpdateArenaEnemyDetial(int index, const std::shared_ptr<CharData>& chardata);
  void UpdateArenaTowerFriendCharSlot(int, const std::shared_ptr<CharData>&, bool, int) {}  // no friend lends one
  // Whether she is strong or weak against the opponent, by id or in a team.
  void SetSynastry(std::int64_t targetTableId, const TeamCharData* target);

  void OnClick_Slot();
  void OnBtnShowFriendCharDetail();

 private:
  void ShowIcon(const GameTable::Character::Param& row, int costume);
  void ShowValues(bool shown);
  void ShowHeroine() const;
  void ShowTeamMarks(bool shown);

  std::shared_ptr<CharData> _chardata;
  int _index = 0;
  bool _bCharInfo = false, _bRankingUser = false;
  bool _bEnemyDetail = false;  // of the opponent
};
DESCRIBE(UIUserCharListSlot, kBG, kMyBG, kIconTex, kGradeSpr, kLevelLabel, kNumberSpr, kNumberLabel, kSynastrySpr,
         kEmptyLabel)
OPERATIONS(UIUserCharListSlot, OnClick_Slot, OnBtnShowFriendCharDetail)
