#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/object/Object.h"
#include "game/app/Singletons.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/net/connection/ProtocolData.h"

class FGlobalTimer;
class GameInfo;
enum class eMailType : std::int32_t;
enum class eMISSIONTYPE : std::int32_t;
struct CardData;
struct CharData;
struct EventSetData;
struct FacilityData;
struct GemData;
struct MatItemData;
struct RewardData;
struct RoomThemeFigureSlotData;
struct RoomThemeSlotData;
struct WeaponData;

// Answers in place of the game server while the network is off. It works on the account model's own records and keeps
// them in the preference store. Each Proc_ operation answers at once: 0 is success, 1 and above refuse, and there is
// never a record. A refusal changes nothing.
class NetLocalSvr : public FSingleton<NetLocalSvr> {
 public:
  using UidList = std::vector<std::int64_t>;

  void Proc_Login(OnReceiveCallBack callback);
  void Regist();         // a new account
  void RenewWhatEnds();  // the week and the offers, at each log-in and daily bonus, and each hour
  void Login();          // what every login refreshes
  void SaveLocalData();  // empties the request queue first
  void LoadLocalData();

  // Things for the account: their uids, -1 for an unknown table id. Nothing here saves. NetLocalSvr_Things.cpp
  std::int64_t AddWeapon(int tableid);
  std::int64_t AddGem(int tableid);
  std::int64_t AddCard(int tableid);
  std::int64_t AddItem(int tableid, int count);
  int AddCostume(int tableid);
  int AddRoomTheme(int tableid);
  int AddRoomFigure(int tableid);
  int AddRoomFunc(int tableid);
  int AddRoomAction(int tableid);
  int AddUserMark(int tableid);
  std::uint64_t AddMail(eMailType MailType, const std::string& MailValue, int ProductType, int ProductIndex,
                        int ProductValue);
  std::int64_t AddChar(int tableid);
  bool DelItem(std::int64_t uid, int count);
  void SpendItem(int tableid, int count);  // from as many stacks as it takes
  bool DelWeapon(std::int64_t uid);
  bool DelGem(std::int64_t uid);
  bool DelCard(std::int64_t uid);
  void SetClearMission(eMISSIONTYPE missionType, int times = 1);

  // Growth, up to the highest level: NetLocalSvr_Growth.cpp
  void AddUserExp(int Exp);  // a new level brings its action points
  void AddCharExp(CharData& chardata, int Exp);
  void AddWeaponExp(WeaponData& weapondata, int Exp);
  void AddGemExp(GemData& gemdata, int Exp);
  void AddCardExp(CardData& carddata, int Exp);
  void AddCardFavorExp(int tableid, int Exp);
  void AddSkill(CharData& chardata, int skillid, int level);
  // The book remembers who was fully grown once: it then shows the awakened look.
  static void NoteFullGrowth(const WeaponData& weapon);
  static void NoteFullGrowth(const CardData& card);

  // Draws from the groups of the sheet Randoms: NetLocalSvr_Store.cpp
  using DropTableList = std::vector<const GameTable::Random::Param*>;
  static const GameTable::Random::Param* GetStoreDropRandom(const DropTableList& list);  // by weight; none of none
  void Purchase_Random(int groupid, int count, std::vector<RewardData>& rewardlist, bool changeGrade);
  bool Purchase_Package(int packageid, std::vector<RewardData>& rewardlist);

  // Account, characters and items: NetLocalSvr_Account.cpp
  void Proc_ReqRewardTakeAchieve(const std::vector<int>& list, OnReceiveCallBack callback);
  void Proc_ReqUserMarkList(OnReceiveCallBack callback);
  void Proc_ReqUserSetMark(int mark, OnReceiveCallBack callback);
  void Proc_ReqUserSetName(const std::string& nickname, OnReceiveCallBack callback);
  void Proc_ReqUserSetCommentMsg(const std::string& word, OnReceiveCallBack callback);
  void Proc_ReqAddItemSlot(OnReceiveCallBack callback);
  void Proc_CharMain(std::int64_t charuid, OnReceiveCallBack callback);
  void Proc_CharGardeUpRequest(std::int64_t charuid, OnReceiveCallBack callback);
  void Proc_CharCostumeEquip(std::int64_t charuid, int costumeid, int costumecolor, int costumeflag,
                             OnReceiveCallBack callback);
  void Proc_CharSkillPassiveLevelUp(std::int64_t charuid, int skillid, OnReceiveCallBack callback);
  void Proc_CharSkillEquip(std::int64_t charuid, int slot, int skillid, OnReceiveCallBack callback);
  void Proc_CharSkillRemove(std::int64_t charuid, int slot, OnReceiveCallBack callback);
  void Proc_CharSkillUpdate(std::int64_t charuid, const std::array<int, 4>& skills, OnReceiveCallBack callback);
  void Proc_ReqSellItemList(std::int64_t uid, int count, OnReceiveCallBack callback);
  void Proc_ReqUseItem(std::int64_t uid, int count, int value, OnReceiveCallBack callback);

  // Weapons and gems: NetLocalSvr_Equipment.cpp
  void Proc_WeaponCharEquip(std::int64_t charuid, std::int64_t mainWeaponUID, std::int64_t subWeaponUID,
                            int mainSkinTID, int subskinTID, OnReceiveCallBack callback);
  void Proc_WeaponSell(const UidList& uidlist, OnReceiveCallBack callback);
  void Proc_WeaponLock(const UidList& weaponuidlist, const std::vector<bool>& locklist, OnReceiveCallBack callback);
  void Proc_ReqLvUpWeapon(std::int64_t weaponuid, bool bmatitem, const UidList& matlist,
                          const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback);
  void Proc_ReqWakeWeapon(std::int64_t weaponuid, OnReceiveCallBack callback);
  void Proc_ReqSkillLvUpWeapon(std::int64_t weaponuid, int mattype, std::int64_t matuid, OnReceiveCallBack callback);
  void Proc_GemWeaponEquip(std::int64_t weaponuid, const std::array<std::int64_t, 4>& gemlist,
                           const std::array<int, 4>& slotlist, OnReceiveCallBack callback);
  void Proc_ReqSellGemList(const UidList& uidlist, OnReceiveCallBack callback);
  void Proc_ReqSetLockGemList(const UidList& gemuidlist, const std::vector<bool>& locklist, OnReceiveCallBack callback);
  void Proc_ReqLvUpGem(std::int64_t gemuid, const UidList& matlist, OnReceiveCallBack callback);
  void Proc_ReqWakeGem(std::int64_t gemuid, OnReceiveCallBack callback);
  void Proc_ReqResetOptGem(std::int64_t gemuid, int slot, OnReceiveCallBack callback);
  void Proc_ReqResetOptSelectGem(std::int64_t gemuid, bool bnew, OnReceiveCallBack callback);

  // The store: NetLocalSvr_Store.cpp
  void Proc_Purchase(int storeid, bool bfree, OnReceiveCallBack callback);
  // For money now? Not what only the server's days bring, packs and passes, and the rest as often as its sale allows.
  static bool Gives(const GameTable::Store::Param& row);

  // Stages: NetLocalSvr_Stage.cpp
  void Proc_ReqStageStart(int stageid, std::int64_t charuid, OnReceiveCallBack callback);
  void Proc_ReqStageEnd(int stageid, std::int64_t charuid, int clearTime, int goldCnt, int box1, bool mission1,
                        bool mission2, bool mission3, OnReceiveCallBack callback);
  void Proc_ReqStageEndFail(int clearTime, OnReceiveCallBack callback);

  int AddTimeAttackClear(int tableid, std::int64_t cuid, int score);
  int AddTimeAttackRankUser(int tableid, int score, std::int64_t charuid);  // -1 for an unknown stage or character

  // Cards: NetLocalSvr_Cards.cpp
  void Proc_CardCharEquip(std::int64_t carduid, std::int64_t charuid, int slot, OnReceiveCallBack callback);
  void Proc_CardCharRemove(std::int64_t carduid, OnReceiveCallBack callback);
  void Proc_CardSell(const UidList& uidlist, OnReceiveCallBack callback);
  void Proc_CardLock(const UidList& carduidlist, const std::vector<bool>& locklist, OnReceiveCallBack callback);
  void Proc_ReqLvUpCard(std::int64_t carduid, bool bmatitem, const UidList& matlist,
                        const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback);
  void Proc_ReqWakeCard(std::int64_t carduid, OnReceiveCallBack callback);
  void Proc_ReqSkillLvUpCard(std::int64_t carduid, int mattype, std::int64_t matuid, OnReceiveCallBack callback);
  void Proc_ReqFavorLvRewardCard(int tableid, int level, OnReceiveCallBack callback);

  // Facilities: NetLocalSvr_Facility.cpp
  void Proc_FacilityActive(int tableid, OnReceiveCallBack callback);
  void Proc_ReqFacilityOperation(int tableid, std::int64_t selete, int itemcnt, OnReceiveCallBack callback);
  void Proc_ReqFacilityComplete(int tableid, std::int64_t speedItemid, OnReceiveCallBack callback);
  void Proc_ReqFacilityCancel(int tableid, OnReceiveCallBack callback);
  void Proc_ReqFacilityCardEquip(std::int64_t carduid, int tableid, int posKind, OnReceiveCallBack callback);
  void Proc_ReqFacilityCardRemove(std::int64_t carduid, OnReceiveCallBack callback);
  void Proc_FacilityItemEquip(int tableid, std::int64_t itemid, int itemcnt, OnReceiveCallBack callback);
  void Proc_FacilityItemRemove(int tableid, OnReceiveCallBack callback);
  void Proc_ReqFacilityUpgrade(int tableid, OnReceiveCallBack callback);

  // Rooms, books and mail: NetLocalSvr_Room.cpp
  void Proc_ReqBookNewConfirm(int type, int tableid, OnReceiveCallBack callback);
  void Proc_ReqMailTakeProductList(const std::vector<std::uint64_t>& reciveMailUIDs, OnReceiveCallBack callback);
  void Proc_ReqMailList(std::uint64_t reciveStartIDX, std::uint32_t viewCount, OnReceiveCallBack callback);
  void Proc_SetMainRoomTheme(int roomthemeslotnum, OnReceiveCallBack callback);
  void Proc_RoomPurchase(int storeroomtid, OnReceiveCallBack callback);
  void Proc_RoomThemeSlotDetailInfo(int roomthemeslotnum, OnReceiveCallBack callback);
  void Proc_RoomThemeSlotSave(std::shared_ptr<RoomThemeSlotData> roomslotdata,
                              const RecordList<RoomThemeFigureSlotData>& roomfigureslotlist,
                              OnReceiveCallBack callback);

  // Missions, events, the tutorial, and what has no local rules: NetLocalSvr_Missions.cpp
  void Proc_ReqTimeAtkRankingList(OnReceiveCallBack callback);
  void Proc_ReqTimeAtkRankerDetail(OnReceiveCallBack callback);
  void Proc_ReqReflashLoginBonus(OnReceiveCallBack callback);
  void Proc_ReqRewardWeekMission(const std::vector<int>& indexlist, OnReceiveCallBack callback);
  void Proc_ReqEventRewardReset(int eventid, OnReceiveCallBack callback);
  void Proc_ReqEventRewardTake(int eventid, int cnt, int eventresetstep, int idx, OnReceiveCallBack callback);
  void Proc_ReqSetTutorialVal(int state, int step, OnReceiveCallBack callback);
  void Proc_ReqSetTutorialFlag(std::int64_t flags, OnReceiveCallBack callback);
  void Proc_ReqApplyPosBadge(std::int64_t badgeUID, int slotNum, OnReceiveCallBack callback);
  void Proc_ReqApplyOutPosBadge(std::int64_t badgeUID, OnReceiveCallBack callback);
  void Proc_ReqUpgradeBadge(std::int64_t badgeUID, OnReceiveCallBack callback);
  void Proc_ReqResetUpgradeBadge(std::int64_t badgeUID, OnReceiveCallBack callback);
  void Proc_ReqSetLockBadge(const UidList& badgeuidlist, const std::vector<bool>& locklist, OnReceiveCallBack callback);
  void Proc_ReqSellBadge(const UidList& uidlist, OnReceiveCallBack callback);

  // The arena, against opponents that the tables make: NetLocalSvr_Arena.cpp
  bool ArenaWasCutOff = false;  // a battle that an earlier run didn't end is lost; the lobby says so
  void Proc_ReqArenaSeasonPlay(OnReceiveCallBack callback);
  void Proc_ReqSetArenaTeam(const UidList& teamCharList, OnReceiveCallBack callback);
  void Proc_ReqArenaEnemySearch(OnReceiveCallBack callback);
  void Proc_ReqArenaGameStart(const UidList& buffItemUIDList, bool buffBattleCoin, OnReceiveCallBack callback);
  void Proc_ReqArenaGameEnd(int result, std::uint32_t playTime, bool isFriendPVP, OnReceiveCallBack callback);
  void Proc_ReqArenaRankingList(OnReceiveCallBack callback);
  void Proc_ReqArenaRankerDetail(std::int64_t rankUID, OnReceiveCallBack callback);

 private:
  static GameInfo& Account();
  void Done(const OnReceiveCallBack& callback);                       // saves; screens keep the records they show
  static void Answer(const OnReceiveCallBack& callback, int result);  // doesn't save
  void AddEvents();                                                   // and events
  void AddAchievements();                                             // those that the account hasn't met yet
  void AddFacilities();                                               // and facilities
  void AddTestThings();

  // The cost of a step: for some of it, the same so many times.
  using Requirement = GameTable::ItemReqList::Param;
  static const Requirement* FindRequirement(int group, int level);
  static bool CanPay(const Requirement* cost, int times = 1);  // not when there is none
  void Pay(const Requirement& cost, int times = 1);
  static bool HasMaterials(const std::vector<MatItemData>& materials);
  void UseMaterials(const std::vector<MatItemData>& materials);
  bool WakeUp(int group, int& wake, int& level, int& exp);  // levels begin anew; false when it can't be paid
  bool UseSkillMaterial(std::int64_t itemuid, int& gain);   // one of it; false when there is none

  // Gives a product and tells its uid: -1 for goods, none when it can't be given.
  std::optional<std::int64_t> AddProduct(int type, int index, int value);
  bool AddReward(int type, int index, int value);  // lists it as well, also what can't be given
  int AddRoomThing(int type, int tableid);
  void AddRewardMail(eMailType type, const std::string& value, int groupid);  // the first row of a group
  bool SetGemOpt(std::int64_t gemuid, int slot);                              // rolls; at slot -1 an option to choose
  int AddChosenProduct(int groupid, int choice, int count);
  bool ChangeSpecialMode(const GameTable::Item::Param& item, int stageid);  // false: it isn't for that
  void EndArenaFight(int result);
  void GoOnWithArenaSeason();
  bool GiveUpArenaFight();  // one that the end of the program has cut off; false: there is none
  void DrawGacha(const GameTable::Store::Param& row);
  bool AddStoreProduct(const GameTable::Store::Param& row);
  void KeepStageRecord(const GameTable::Stage::Param& stage, std::int64_t charuid, int clearTime,
                       const std::array<bool, 3>& missions);
  void MailWeekReward(const GameTable::Random::Param& reward);
  void MailWhatTheWeekLeft();  // rewards that were earned and not taken
  bool ExchangePrize(int eventid, int step, int place);
  bool DrawPrizes(EventSetData& event, int count);
  void AddFacilityFavor(const FacilityData& facility, int favor);

  void RefillPoints();  // action and battle points, every second
  void KeepWorkInTime();
  void RenewEachHour();
  DateTime _renewed;
  Ref<FGlobalTimer> _timer;
  int _testcharuid{100000};  // the next character's uid
  int _testitemuid{200000};  // that of the next weapon, gem, card, item or mail
};
