#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/ui/AtlasSprite.h"
#include "game/app/Singletons.h"
#include "game/data/RecordList.h"

class UICampaignMarkUnit;
struct NoticeBaseData;
struct NoticeDispatchData;
struct NoticeFacilityData;

// Decides which buttons of the lobby carry the mark of something new. It looks at the account whenever it is asked, and
// keeps only what Init has counted.
class NotificationManager : public FMonoSingleton<NotificationManager> {
  CLASS(NotificationManager, FMonoSingleton<NotificationManager>)
 public:
  NESTED_ENUM(eTYPE, std::int32_t, MENU, CHAR, ITEM, GACHA, SHOP, BATTLE, MAIL, WMISSION, FACILITY, FAC_WEAPON_EXP,
              FAC_ITEM_COMBINE, FAC_CHAR_EXP, FAC_CHAR_SP, PRIVATEROOM, ITEM_TAB_WEAPON, ITEM_TAB_GEM, ITEM_TAB_CARD,
              ITEM_TAB_ITEM, SHOP_MPOINT, USERMARK, ACHIEVEMENT, ARENA, CAMPAIGN, ITEM_TAB_BADGE, PASS, PASS_TAB_REWARD,
              PASS_TAB_MISSION, FRIEND, FRIEND_LIST, FRIEND_ADD, FRIEND_APPLY, FRIEND_ALL_CONFIRM, FRIEND_ALL_GIVE,
              DISPATCH, INFLUENCE)

  std::vector<Part<AtlasSprite>> kNoticeSprList;  // the marks, by eTYPE
  std::vector<Part<UICampaignMarkUnit>> kCampaignMarkUnitList;

  void TakeMarks(const SceneObject& screen);  // those that lie below it
  void Init();                                // looks at all of them anew, and counts what is new in the books
  void CheckNotification();                   // all marks
  void CheckNotification(eTYPE type);
  void CheckALLFriend();
  void CheckCampaignMark();
  static void CheckCampaignMark(UICampaignMarkUnit& markunit, int condi);  // condi: a stage type
  void SetActiveNoticeSpr(eTYPE type, bool b);
  void CheckSituationBoard();
  static bool CheckAchievement();  // one can be taken
  static bool CheckFacility(int index);
  static bool CheckFreeStroe(int paneltype);

  static int GetNewCharBookCount();
  static int GetNewCardBookCount();
  static int GetNewWeaponBookCount();
  static int GetNewMonsterBookCount();
  static int GetNewFavorCharBookCount();
  static int GetNewFavorCardBookCount();

  // As Init counted them
  int NewCharBookCount() const { return _newcharbookcount; }
  int NewCardBookCount() const { return _newcardbookcount; }
  int NewWeaponBookCount() const { return _newweaponbookcount; }
  int NewMonsterBookCount() const { return _newmonsterbookcount; }
  int NewFavorCharBookCount() const { return _newfavorcharbookcount; }
  int NewFavorCardBookCount() const { return _newfavorcardbookcount; }
  int NewBookTotal() const;
  bool IsAchievementComplete() const { return CheckAchievement(); }
  bool IsFailityComplete() const { return _bfailitycomplete; }

  // The notice board
  const RecordList<NoticeBaseData>& NoticeBaseList() const { return _noticebaselist; }
  const RecordList<NoticeFacilityData>& NoticeFailityList() const { return _noticefailitylist; }
  const RecordList<NoticeDispatchData>& NoticeDispatchList() const { return _noticedispatchlist; }

 private:
  bool IsLit(eTYPE type) const;
  bool IsShown(eTYPE type) const;
  void Check(eTYPE type);

  int _newcharbookcount = 0, _newcardbookcount = 0, _newweaponbookcount = 0, _newmonsterbookcount = 0;
  int _newfavorcharbookcount = 0, _newfavorcardbookcount = 0;
  bool _bfailitycomplete = false;
  RecordList<NoticeBaseData> _noticebaselist;
  RecordList<NoticeFacilityData> _noticefailitylist;
  RecordList<NoticeDispatchData> _noticedispatchlist;
};
DESCRIBE(NotificationManager, kNoticeSprList, kCampaignMarkUnitList)
