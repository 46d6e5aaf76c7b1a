/*
 * Declares the one object that holds the client's picture of the account and the traffic that
 * keeps it current. A screen calls a Send_ operation with a callback, the request joins the queue,
 * and a RecvAck operation takes the reply; notices that nobody asked for come in through RecvNoti.
 * The packet operations then bring such records into the lists. Accessors hand out references to
 * the members themselves, so a change made through one is seen by all other users. Screens also
 * leave choices for each other in the public fields.
 */
#pragma once
#include <array>
#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "game/app/Singletons.h"
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/data/SharedEnums.h"
#include "game/net/connection/ProtocolData.h"

// The account's records are merely named here, since the members hold them through pointers and
// lists. Code that reads a field of one must include that record's own header.
struct AchieveData;
struct ArenaRankingListData;
struct BadgeData;
struct BattleConfig;
struct CallError;
struct CardBookData;
struct CardData;
struct CharData;
struct CommunityData;
struct Dispatch;
struct EventSetData;
struct FacilityData;
struct FacilityResultData;
struct FriendUserData;
struct GameConfig;
struct GameResultData;
struct GemData;
struct GllaMissionData;
struct InfluenceData;
struct InfluenceMissionData;
struct InfluenceRankData;
struct ItemData;
struct MailData;
struct MatItemData;
struct MonsterBookData;
struct PassMissionData;
struct RewardData;
struct RoomThemeFigureSlotData;
struct RoomThemeSlotData;
struct ServerData;
struct StageClearData;
struct StoreData;
struct TeamData;
struct TimeAttackClearData;
struct TimeAttackRankData;
struct TimeAttackRankUserData;
struct UserBattleData;
struct UserBuffEffectData;
struct UserData;
struct UserMonthlyData;
struct WeaponBookData;
struct WeaponData;
struct WeekMissionData;

// These network records appear below as parameters taken by reference or behind pointers, for
// which a name is enough. Including their definitions here would make a large part of the program
// rebuild with each change of the protocol.
struct PktInfoAccountLinkInfo;
struct PktInfoAccountLinkList;
struct PktInfoAchieve;
struct PktInfoAchieveReward;
struct PktInfoAddChar;
struct PktInfoAddCharPiece;
struct PktInfoAddSlot;
struct PktInfoArenaDetail;
struct PktInfoArenaGameEndAck;
struct PktInfoArenaGameStartAck;
struct PktInfoArenaRankList;
struct PktInfoArenaSearchEnemyAck;
struct PktInfoArenaSeasonTime;
struct PktInfoArenaTowerGameEndAck;
struct PktInfoArenaTowerGameStartAck;
struct PktInfoBadge;
struct PktInfoBadgeApplyOutPos;
struct PktInfoBadgeApplyPos;
struct PktInfoBadgeLock;
struct PktInfoBadgeSell;
struct PktInfoBadgeUpgrade;
struct PktInfoBookNewConfirm;
struct PktInfoBookStateReward;
struct PktInfoCard;
struct PktInfoCardApplyOutPos;
struct PktInfoCardApplyPos;
struct PktInfoCardBook;
struct PktInfoCardGrow;
struct PktInfoCardLock;
struct PktInfoCardSell;
struct PktInfoCardTypeChangeAck;
struct PktInfoChar;
struct PktInfoCharEquipWeapon;
struct PktInfoCharGradeUp;
struct PktInfoCharSetMainCostume;
struct PktInfoCharSkill;
struct PktInfoCharSlotSkill;
struct PktInfoComTimeAndTID;
struct PktInfoCommuAnswer;
struct PktInfoCommuAnswerNoti;
struct PktInfoCommuArenaTowerIDNoti;
struct PktInfoCommuCallCntNoti;
struct PktInfoCommuKick;
struct PktInfoCommuKickNoti;
struct PktInfoCommuSuggestAck;
struct PktInfoCommuUseCallCntAck;
struct PktInfoCommuUserArenaInfoAck;
struct PktInfoCommunity;
struct PktInfoConsumeItem;
struct PktInfoConsumeItemAndGoods;
struct PktInfoContentsSlotPos;
struct PktInfoCostume;
struct PktInfoCountryLangCode;
struct PktInfoDetailUser;
struct PktInfoDispatch;
struct PktInfoDispatchChange;
struct PktInfoDispatchOpen;
struct PktInfoDispatchOperAck;
struct PktInfoDispatchOperConfirmAck;
struct PktInfoEffect;
struct PktInfoEventChangeListPiece;
struct PktInfoEventReward;
struct PktInfoEventRewardReset;
struct PktInfoEventRewardTake;
struct PktInfoFacility;
struct PktInfoFacilityOperConfirmAck;
struct PktInfoFacilityOperationAck;
struct PktInfoFacilityUpgrade;
struct PktInfoFriend;
struct PktInfoFriendAsk;
struct PktInfoFriendFlagUpdateNoti;
struct PktInfoFriendPointGive;
struct PktInfoFriendPointTakeAck;
struct PktInfoFriendRoomFlag;
struct PktInfoGem;
struct PktInfoGemGrow;
struct PktInfoGemLock;
struct PktInfoGemResetOptAck;
struct PktInfoGemResetOptSelect;
struct PktInfoGemSell;
struct PktInfoInfluChangeListPiece;
struct PktInfoInfluence;
struct PktInfoInfluenceChoice;
struct PktInfoItem;
struct PktInfoItemSell;
struct PktInfoLoginBonus;
struct PktInfoLoginCommon;
struct PktInfoMail;
struct PktInfoMailProductTake;
struct PktInfoMission;
struct PktInfoMissionDaily;
struct PktInfoMissionGuerrilla;
struct PktInfoMissionInflu;
struct PktInfoMissionPass;
struct PktInfoMissionWeekly;
struct PktInfoMonsterBook;
struct PktInfoMonthlyFee;
struct PktInfoPassChangeListPiece;
struct PktInfoProductPack;
struct PktInfoPurchaseRWDTypePass;
struct PktInfoPushNotiSetToken;
struct PktInfoRankInfluence;
struct PktInfoReconnectUserInfoAck;
struct PktInfoRefreahUserInfo;
struct PktInfoRelocateUser;
struct PktInfoRoomFigureSlot;
struct PktInfoRoomPurchase;
struct PktInfoRoomPurchasePiece;
struct PktInfoRoomStorePurchase;
struct PktInfoRoomThemeSlot;
struct PktInfoRoomThemeSlotDetail;
struct PktInfoRoomThemeSlotPiece;
struct PktInfoRwdDailyMissionAck;
struct PktInfoRwdInfluMissionAck;
struct PktInfoRwdInfluenceTgtAck;
struct PktInfoRwdPassAck;
struct PktInfoSkillLvUp;
struct PktInfoStageClear;
struct PktInfoStageGameResultAck;
struct PktInfoStageGameStartAck;
struct PktInfoStorePurchase;
struct PktInfoStoreSale;
struct PktInfoStr;
struct PktInfoTIDList;
struct PktInfoTime;
struct PktInfoTimeAtkRankStageList;
struct PktInfoTimeAtkRankerDetailAck;
struct PktInfoTimeAtkStageRec;
struct PktInfoUIDList;
struct PktInfoUpdateGllaMission;
struct PktInfoUpdateTicketUserNoti;
struct PktInfoUseItemCodeAck;
struct PktInfoUseItemGoodsAck;
struct PktInfoUseItemProductAck;
struct PktInfoUseItemStageSpecialAck;
struct PktInfoUserArena;
struct PktInfoUserArenaRec;
struct PktInfoUserArenaTeam;
struct PktInfoUserDataChange;
struct PktInfoUserInfoFromLinkAck;
struct PktInfoUserMarkTake;
struct PktInfoUserPass;
struct PktInfoUserRGachaOpenAck;
struct PktInfoUserReflash;
struct PktInfoUserSkill;
struct PktInfoUserSklLvUpAck;
struct PktInfoUserSklReset;
struct PktInfoVersion;
struct PktInfoWeapon;
struct PktInfoWeaponBook;
struct PktInfoWeaponGrow;
struct PktInfoWeaponLock;
struct PktInfoWeaponSell;
struct PktInfoWeaponSlotGem;
struct PktInfoWpnDepotApply;
struct PktInfoWpnDepotSet;
struct PktInfoWpnDepotSlotAdd;

using OnTimeOutCallBack = std::function<void()>;

// The account model: everything that the servers have told about the account, the tables, what one screen hands to the
// next, the connection's state and the queue of requests. One object for the whole run.
//
// Records and lists are reached by functions of their names (CharList()), plain values that anyone may set are fields.
// Look-ups scan from the front and give none for what is missing. Send_ operations make a request and call back when it
// is answered; Recv operations take the servers' replies and notices, and say whether they handled them.
class GameInfo : public FMonoSingleton<GameInfo> {
  // There is no public label after this line, yet other code uses the members that follow, so the
  // macro has to leave access public. REGISTER_CLASS in GameInfo.cpp is its counterpart.
  CLASS(GameInfo, FMonoSingleton<GameInfo>)
  using UidList = std::vector<std::int64_t>;

  // Makes the single records. The plain fields take their start values from the initialisers in
  // this class, so a new field needs its own there.
  GameInfo();
  // An inline body would need the full definition of each owned record in all files that include
  // this header.
  ~GameInfo() override;
  void OnCreated() override;
  void OnQuitting() override;

  // ---- Tables and settings: GameInfo_Model.cpp
  std::string LoadTable();  // from the package "system"; empty sets before. Names those that can't be loaded
  // From here on the plain name GameConfig means this function inside the class, so the type has
  // to be written with a leading ::. The same holds for the other accessors named after their
  // type. In front of a further ::, as in GameTable::CardFormation, the plain name still finds the
  // type.
  const ::GameConfig& GameConfig() const;
  const ::BattleConfig& BattleConfig() const;
  // The tables come out as const references: rules read them, and what belongs to the account is
  // kept in the records below instead.
  const ::GameTable& GameTable() const;
  const ::GameClientTable& GameClientTable() const;

  // ---- The account
  ::ServerData& ServerData() { return *_serverdata; }
  ::UserData& UserData() { return *_userdata; }
  // The account's purchase records. The store rules match them by store id with the sales in
  // ServerData, and the lack of a record there means that nothing of the sale is used up.
  RecordList<StoreData>& StoreList() { return _storelist; }
  RecordList<AchieveData>& AchieveList() { return _achievelist; }
  // In list order, which need not begin with the main character. GetCharList gives the order with
  // her in front.
  RecordList<CharData>& CharList() { return _charlist; }
  RecordList<WeaponData>& WeaponList() { return _weaponlist; }
  RecordList<GemData>& GemList() { return _gemlist; }
  RecordList<CardData>& CardList() { return _cardlist; }
  RecordList<ItemData>& ItemList() { return _itemlist; }
  RecordList<FacilityData>& FacilityList() { return _facilitylist; }
  // Time attack stages have their records in TimeAttackClearList, so whoever asks whether a stage
  // is cleared must look in both, as IsStageCleared does.
  RecordList<StageClearData>& StageClearList() { return _stageclearlist; }
  RecordList<WeaponBookData>& WeaponBookList() { return _weaponbooklist; }
  RecordList<CardBookData>& CardBookList() { return _cardbooklist; }
  RecordList<MonsterBookData>& MonsterBookList() { return _monsterbooklist; }
  RecordList<TimeAttackClearData>& TimeAttackClearList() { return _timeattackclearlist; }
  // The rankings of time attack stages, as opposed to the account's own results in
  // TimeAttackClearList.
  RecordList<TimeAttackRankData>& TimeAttackRankList() { return _timeattackranklist; }
  RecordList<GllaMissionData>& GllaMissionList() { return _gllamissionlist; }
  // This list and the integer lists after it hold bare ids, not records: a thing is owned when its
  // id is in the list. HasCostume, IsRoomAction, IsRoomThema, HasFigure, IsRoomFunc and IsUserMark
  // are the matching questions.
  std::vector<int>& CostumeList() { return _costumelist; }
  std::vector<int>& RoomActionList() { return _roomactionlist; }
  std::vector<int>& RoomThemaList() { return _roomthemalist; }
  std::vector<int>& RoomFigureList() { return _roomfigurelist; }
  std::vector<int>& RoomFuncList() { return _roomfunclist; }
  std::vector<int>& UserMarkList() { return _usermarklist; }
  // Holds ids like the lists above, but no question of the Is or Has kind goes with it, so a
  // caller has to search the list itself.
  std::vector<int>& UserLobbyThemeList() { return _UserLobbyThemeList; }
  // The saved slots. While the player edits one, the changes live in UseRoomThemeData and
  // UseRoomThemeFigureList instead.
  RecordList<RoomThemeSlotData>& RoomThemeSlotList() { return _roomthemeslotlist; }
  RecordList<RoomThemeFigureSlotData>& RoomThemeFigureSlotList() { return _roomthemefigureslotlist; }
  bool RoomThemeFigureDetailInfo() const { return _roomthemefiguredetailinfo; }  // the figures of a slot have arrived
  RecordList<MailData>& MailList() { return _mailList; }                         // one page of the mailbox
  RecordList<EventSetData>& EventSetDataList() { return _eventSetDataList; }     // one for each step of exchange events
  ::UserBattleData& UserBattleData() { return *_userbattledata; }
  RecordList<BadgeData>& BadgeList() { return _badgelist; }
  // Holds uids, not records, so each has to be looked up with GetCharData. The position is the
  // slot, so entries mustn't be sorted or closed up.
  UidList& TeamcharList() { return _teamcharlist; }  // the arena team, by slot
  TeamData& MatchTeam() { return *_matchteam; }      // the current arena opponent
  ::ArenaRankingListData& ArenaRankingList() { return *_arenaRankingList; }
  TeamData& ArenaRankerDetialData() { return *_arenaRankerDetialData; }
  // A pointer where most single records come as references, since it may be null. Test it before
  // use.
  RecordList<::PassMissionData>* PassMissionData() { return _passMissionData.get(); }  // none while no pass runs
  ::CommunityData& CommunityData() { return *_communityData; }
  // The room of a friend has its own slot record and figure list, so that a visit doesn't touch
  // the account's own room.
  RoomThemeSlotData& FriendRoomSlotData() { return *_friendRoomSlotData; }
  RecordList<RoomThemeFigureSlotData>& FriendRoomFigureSlotList() { return _friendRoomFigureSlotList; }
  ::UserMonthlyData& UserMonthlyData() { return *_userMonthlyData; }
  ::UserBuffEffectData& UserBuffEffectData() { return *_userBuffEffectData; }
  ::WeekMissionData& WeekMissionData() { return *_weekMissionData; }
  ::InfluenceMissionData& InfluenceMissionData() { return *_influenceMissionData; }
  ::InfluenceData& InfluenceData() { return *_influenceData; }
  ::InfluenceRankData& InfluenceRankData() { return *_influenceRankData; }
  // The one accessor here whose list is named differently, _DispatchList. GetUsingDispatchData
  // searches by the uid of a card.
  RecordList<Dispatch>& Dispatches() { return _DispatchList; }
  // Starts at -1, so 0 mustn't be taken for the start value. There is no public way to set it.
  int TowerClearID() const { return _towerClearID; }
  // MailList holds one page, so its size can be smaller than this number. A badge or a page count
  // must use this one.
  int MailTotalCount{};             // on the server
  bool IsServerRelocate{};          // a move to another server waits
  bool IsServerRelocateComplete{};  // it is done
  std::string ServerRelocateID;
  int ServerMigrationCountOnWeek{};

  // ---- What the last grant and the last stage brought
  std::vector<RewardData>& RewardList() { return _rewardList; }
  ::GameResultData& GameResultData() { return *_gameResultData; }
  ::FacilityResultData& FacilityResultData() { return *_facilityResultData; }
  // Two points that come with a draw, kept apart from RewardList because they are plain numbers
  // and not rewards with a type and an index.
  int RewardGachaSupporterPoint{};
  int RewardGachaDesirePoint{};
  // Shared and const: a screen may hold on to a reply after the next one has taken its place here,
  // and no holder can change it for the others. Test for null before the first stage.
  std::shared_ptr<const PktInfoStageGameStartAck> PktStageGameStart;  // the last replies, none at first
  std::shared_ptr<const PktInfoStageGameResultAck> PktStageGameStartResult;
  std::shared_ptr<const PktInfoProductPack> PktProduct;
  std::shared_ptr<const PktInfoArenaGameStartAck> PktArenaGameStart;

  // ---- What one screen hands to the next
  NESTED_ENUM(eCommunityUserInfoGetType, std::int32_t, NONE, ARENA, ARENATOWER)
  bool CharSelete{};     // the account must pick its first character
  // This flag and those after it are plain public fields. They keep their value until somebody
  // sets them again, so a screen that relies on one should set it for both outcomes.
  bool ContinueStage{};  // the stage that starts goes on with an interrupted one
  bool IsTowerStage{};
  // Starts at 0, unlike StageClearID and SeleteCharUID, which start at -1. Use the matching value
  // when testing whether something was chosen.
  int SelecteStageTableId{};
  int SelectMultipleIndex{};  // ticket multiplier of the last stage start
  int MaxNormalBoxCount{};
  // Speed 1 and automatic supporters are the state before the player has chosen anything.
  int PVPGameSpeedType{1};
  bool PVPAutoSupporter{true};
  eAccountType UsedAccountTypeInGetLink{};
  bool bFastStageClear{};  // the stage wasn't cleared before
  // Starts at -1, while the lists of uids use 0 for an empty place. A test for greater than 0
  // covers both.
  std::int64_t SeleteCharUID{-1};
  int SelectedCardFormationTID{};
  // Points to a row that belongs to the tables, so it must not be deleted here. Null until a
  // formation is picked.
  const GameTable::CardFormation::Param* CardFormationTableData{};
  // Starts at -1. IsStageCleared doesn't read it but goes by the clear records, so the two answer
  // different questions: the latest clear, and whether there ever was one.
  int StageClearID{-1};  // the last cleared stage
  bool bStageFailure{};
  bool IsReqStageEndReConnect{};
  bool ArenaATK_Buff_Flag{};
  bool ArenaDEF_Buff_Flag{};
  bool ArenaGold_Buff_Flag{};
  bool ArenaGameEnd_Flag{};
  bool bArenaLose{};
  // Test it before working on the room: with 0 the account's own slots are meant, otherwise the
  // friend's copies above.
  std::int64_t FriendRoomUserUUID{};  // whose room is visited, 0 for the own one
  std::int64_t FriendRoomSaveUserUUID{};
  // Takes the same type as the first argument of Send_ReqCommunityUserArenaInfoGet, and starts as
  // NONE.
  eCommunityUserInfoGetType CommunityUserInfoGetType{};
  bool IsShowServerRelocateNotice{};
  bool Greetings{};  // the main character greeted in the lobby already

  // The figure room edits a copy.
  RoomThemeSlotData& UseRoomThemeData() { return *_useRoomThemeData; }
  // Belongs to UseRoomThemeData: one is the slot, the other the figures in it. Replace both
  // together, or the figures would stand in a slot they weren't placed in.
  RecordList<RoomThemeFigureSlotData>& UseRoomThemeFigureList() { return _useRoomThemeFigureList; }
  PktInfoRoomThemeSlotDetail& RoomThemeSlotDetail() { return *_roomThemeSlotDetail; }  // what was saved last
  // This and the next two calls act on the working copy. Changes to it that haven't been sent with
  // Send_RoomThemeSlotSave aren't on the server.
  void UseRoomDataClear();
  void UseRoomDataMoveRoom(int roomTableId);
  void UseRoomDataCopySelRoomSlot();

  // ---- Look-ups: GameInfo_Model.cpp
  bool IsAccount() const;  // one has logged in on this device
  // Like the look-ups after it, gives a shared pointer, which keeps the record alive even if its
  // list drops it. Such a record no longer belongs to the account, so look it up again rather than
  // keep it for long.
  std::shared_ptr<StoreData> GetStoreData(int tableid) const;
  std::shared_ptr<AchieveData> GetAchieveData(int groupid) const;
  // An index into CharList, good only until that list changes. Keep the uid instead where the
  // answer is needed later.
  int GetCharDataIdx(std::int64_t uid) const;      // -1 when missing
  // Turns the uid of an owned character into the id of her row in the tables; GetCharDataByTableID
  // goes the other way.
  int GetCharDataTableID(std::int64_t uid) const;  // -1 when missing
  std::shared_ptr<CharData> GetCharData(std::int64_t uid) const;
  // For rules that know just the kind of character. The store uses it to hide goods once a certain
  // character is owned: a null answer means that she isn't.
  std::shared_ptr<CharData> GetCharDataByTableID(int tableid) const;
  std::shared_ptr<CharData> GetMainChar() const;
  // The uid alone, for requests and comparisons that don't need the whole record.
  std::int64_t GetMainCharUID() const;
  std::shared_ptr<WeaponData> GetWeaponData(std::int64_t uid) const;
  std::shared_ptr<GemData> GetGemData(std::int64_t uid) const;
  std::shared_ptr<CardData> GetCardData(std::int64_t uid) const;
  // An account may hold several cards of one kind, and the scan from the front gives the first.
  // Use the uid when a certain one is meant.
  std::shared_ptr<CardData> GetCardDataByTableId(int tableid) const;
  // The width of the number picks the overload: a std::int64_t of 5 asks for the stack with uid 5,
  // an int of 5 for the item with table id 5. Both compile, so check the type of the variable and
  // not just its value.
  std::shared_ptr<ItemData> GetItemData(std::int64_t uid) const;
  std::shared_ptr<ItemData> GetItemData(int tableid) const;  // the first stack of that item
  // With stacks of 30 and 12 of one item this gives 42, while GetItemData by table id leads just
  // to the first stack. Costs should be compared with this sum.
  int GetItemIDCount(int tableid) const;                     // over all its stacks
  std::shared_ptr<BadgeData> GetBadgeData(std::int64_t uid) const;
  std::shared_ptr<FacilityData> GetFacilityData(int tableid) const;
  // Searches by slot number, which is the key of a room slot; the id of the theme in it is another
  // number.
  std::shared_ptr<RoomThemeSlotData> GetRoomThemeSlotData(int slotnum) const;
  // Returns a list of its own. The entries are still the shared records, so changing a figure
  // through it changes the account's one.
  RecordList<RoomThemeFigureSlotData> GetFigureListRoomThemeInSlotData(int slotnum) const;
  // The book is kept by kind, so the key is the table id and not the uid of an owned card.
  std::shared_ptr<CardBookData> GetCardBookData(int tableid) const;
  std::shared_ptr<WeaponBookData> GetWeaponBookData(int tableid) const;
  std::shared_ptr<MonsterBookData> GetMonsterBookData(int tableid) const;
  // Searches the page at hand, so a mail on another page gives none though the server has it. The
  // uid is unsigned here, unlike those of the other records.
  std::shared_ptr<MailData> GetMailData(std::uint64_t uid) const;
  std::shared_ptr<EventSetData> GetEventSetData(int tableid) const;
  // The second half of IsStageCleared, which takes a non-null answer as cleared.
  std::shared_ptr<TimeAttackClearData> GetTimeAttackClearData(int stageid) const;
  std::shared_ptr<TimeAttackRankData> GetTimeAttackRankData(int stageid) const;
  // Needs two keys: the stage picks the ranking and the uuid the player within it.
  std::shared_ptr<TimeAttackRankUserData> GetTimeAttackRankUserData(int stageid, std::int64_t uuid) const;
  // One of the three ways in which a card can be in use. The other two are GetEquiCardCharData and
  // GetEquiCardFacilityData.
  std::shared_ptr<Dispatch> GetUsingDispatchData(std::int64_t carduid) const;
  // This and the next two give rows of the tables as raw pointers. The tables own them, and null
  // stands for an unknown id.
  const ::GameTable::Stage::Param* GetStageData(int id) const;
  const ::GameTable::Character::Param* GetCharacterData(int id) const;
  const ::GameClientTable::Monster::Param* GetMonsterData(int id) const;

  // Used by the store to hide costumes that the player already owns, with the id from the table
  // row.
  bool HasCostume(int id) const;
  bool IsRoomThema(int id) const;
  bool IsRoomAction(int id) const;
  bool IsRoomFunc(int id) const;
  bool IsUserMark(int id) const;
  bool HasFigure(int id) const;
  // Asks about one slot. A figure that is owned but stands in another slot gives false here, while
  // HasFigure is about owning it.
  bool IsPlacementFigureInRoomTheme(int slotnum, int figureid) const;
  // Static, and takes the record itself instead of a uid, so it can be used as a filter over a
  // list of cards.
  static bool IsUsingDispatch(const CardData* card);

  // The main character first, then the others in list order.
  void GetCharList(RecordList<CharData>& list) const;
  // The rows of the tables for the same characters. The pointers stay property of the tables.
  void GetCharListTableData(std::vector<const ::GameTable::Character::Param*>& list) const;

  // Who holds it, or none.
  std::shared_ptr<WeaponData> GetEquipGemWeaponData(std::int64_t gemuid) const;
  // A weapon can be held by a character or by a facility. Whoever wants to sell or use one up has
  // to ask this and GetEquipWeaponFacilityData, since each searches one kind of holder.
  std::shared_ptr<CharData> GetEquipWeaponCharData(std::int64_t weaponuid) const;
  std::shared_ptr<CharData> GetEquiCardCharData(std::int64_t carduid) const;
  // Gives the facility in which a character works. She stays in CharList meanwhile, so being in
  // the list doesn't mean that she is free.
  std::shared_ptr<FacilityData> GetEquipCharFacilityData(std::int64_t charuid) const;
  std::shared_ptr<FacilityData> GetEquiCardFacilityData(std::int64_t carduid) const;
  std::shared_ptr<FacilityData> GetEquipWeaponFacilityData(std::int64_t weaponuid) const;
  std::shared_ptr<BadgeData> GetEquipBadgeData(std::int64_t badgeuid) const;  // itself, when it is placed

  void CheckAllRedDotCard();
  void CheckAllRedDotWeapon();

  // ---- The request road: GameInfo_Queue.cpp
  // Only the head of the queue is ever on its way, and its reply ends it.
  bool IsProtocolData() const { return !_protocallist.empty(); }
  // The record is shared because the request may wait in the queue long after the caller has
  // returned. With three requests queued the first is on its way, and the second goes out once the
  // first has been answered.
  void AddProtocolData(ePacketType type, int packetid, std::shared_ptr<PktMsgType> record, OnReceiveCallBack callback);
  // For requests that carry just one number. Such a request has no record that would have to be
  // kept alive.
  void AddProtocolData(ePacketType type, int packetid, std::int64_t number, OnReceiveCallBack callback);
  void SendProtocolData(bool wait);
  // Ends the request at the head, so a reply must not be passed in when nothing was sent. Notices
  // that come unasked don't belong here.
  void RecvProtocolData(const PktMsgType* reply);
  void RecvProtocolData(std::int64_t number);  // calls back without a record
  // Empties the queue. Requests that were waiting have to be made again by those who need them.
  void ClearProtocolData();
  void StartTimeOutSend();
  void StartTimeOutConnect();
  // Takes the callback to run when the wait ends without an answer. _timeout is the one handle
  // kept for such a wait.
  void StartTimeoutCheckSend(OnTimeOutCallBack callback);
  // To be called when the answer has come; otherwise the wait would run out although all is well.
  void StopTimeOut();
  // Takes the result of logging in again after a connection was lost, with the reply as a plain
  // message that may be of several kinds.
  void OnNetReLogin(int result, const PktMsgType* reply);
  // Callbacks of requests that travel outside the queue. They stay until their key is set again.
  void SetCallBackList(const std::string& key, OnReceiveCallBack callback);
  // The key is the one given to SetCallBackList. Ask ContainsCallBackListKey first when it isn't
  // certain that one was set.
  OnReceiveCallBack GetCallBackList(const std::string& key, bool remove);
  // Drops the callbacks without calling them, so whoever waits for one isn't told.
  void ClearCallBackList() { _callbacklist.clear(); }
  bool ContainsCallBackListKey(const std::string& key) const { return _callbacklist.contains(key); }

  // ---- Connections: GameInfo_Connect.cpp
  bool netFlag() const { return _netflag; }     // off: the local server answers
  // Apart from netFlag on purpose: after a lost connection netFlag may still be on while this is
  // false. The clock in GameSupport goes by netFlag, so it stays on the server's time in between.
  bool IsConnect() const { return _bconnect; }  // a server is joined
  void DoInitGame(bool network);
  // This and the next three are named by where the player comes from and goes to. Just the way
  // from the title takes a callback.
  void SvrConnect_LoginToLobby();
  void SvrConnect_TitleToLobby(OnReceiveCallBack callback);
  void SvrConnect_BattleToLobby();
  void SvrConnect_LobbyToBattle();
  bool ReSvrConnect();  // true when a reconnect was started
  // On false the caller should stop and not start a reconnect of its own, since one is already
  // started.
  bool CheckConnect();  // true offline too; otherwise starts a reconnect
  void SetConnectValue(bool connected);
  // The name is remembered in _takenCall as a bare pointer, so it must outlive the handler. A
  // string literal does.
  bool TakeCall(const char* name, const std::function<bool()>& receive);  // one from a server, by its handler
  // One handler for each server and one shared base, all with the same parameters. An error in the
  // first argument decides whether the reply can be read.
  void DoOnJoinServerComplete_Base(const CallError& error, const std::vector<std::uint8_t>& reply);
  void DoOnJoinServerComplete_Login(const CallError& error, const std::vector<std::uint8_t>& reply);
  void DoOnJoinServerComplete_Lobby(const CallError& error, const std::vector<std::uint8_t>& reply);
  void DoOnJoinServerComplete_Battle(const CallError& error, const std::vector<std::uint8_t>& reply);
  // The counterpart of the join handlers, with the same split into a base and one handler for each
  // server. There is no reply to read when leaving.
  void DoOnLeaveServer_Base(const CallError& error);
  void DoOnLeaveServer_Login(const CallError& error);
  void DoOnLeaveServer_Lobby(const CallError& error);
  void DoOnLeaveServer_Battle(const CallError& error);
  void DoOnServerOffline(const std::string& what);
  // Errors that reach this one are taken without any effect, like the warnings below. Those that
  // the player must see go through NotiCommonErr instead.
  void OnError_Base(const CallError&) {}
  void OnWarning_Base(const CallError&) {}
  void OnTimePing();
  void Send_ReqPing();
  // The answer brings a time. The timer for these calls is kept in _timeping.
  bool RecvAckPing(const PktInfoTime& pkt);

  // ---- Login: GameInfo_Login.cpp
  void SvrConnect_Login(bool autologin, OnReceiveCallBack callback);
  void Send_ReqLogin(OnReceiveCallBack callback);
  // Two records arrive in one call: what belongs to the login itself and what describes the user.
  // Both are needed before the account can be used.
  bool RecvAckLoginAndUserInfo(const PktInfoLoginCommon& common, const PktInfoDetailUser& user);
  bool RecvNotiFirstLogin(const PktInfoUserDataChange& pkt);
  bool RecvNotiUserLoginChangeData(const PktInfoUserDataChange& pkt);
  bool RecvAckErrLoginUserBlock(const PktInfoTime& blockEnd);
  // Placed with the login because an account without a character must pick one first. Its reply is
  // RecvAckAddCharacter, further down with the characters.
  void Send_ReqAddCharacter(int tableid, OnReceiveCallBack callback);
  // Asks for the account again after a reconnect, when _reconnect is still set.
  // Send_ReqRefrashUserInfo is the separate request for a refresh.
  void Send_ReqReConnectUserInfo(OnReceiveCallBack callback);
  bool RecvAckReConnectUserInfo(const PktInfoReconnectUserInfoAck& pkt);
  void Send_ReqRefrashUserInfo(OnReceiveCallBack callback);
  bool RecvAckRefrashUserInfo(const PktInfoRefreahUserInfo& pkt);

  // ---- Server errors and ways back to the title: GameInfo_Errors.cpp
  bool RecvNotiCommonErr(std::uint64_t error);  // an eVQNErrNum
  // The same number as in RecvNotiCommonErr, but without an answer whether it was handled. That
  // one fits the servers' notices, this one calls from inside the client.
  void NotiCommonErr(std::uint64_t error);
  bool RecvNotiCheckVersionErr(const PktInfoVersion& pkt);
  void NotiCheckVersionErr(const PktInfoVersion& pkt);
  bool RecvNotiEmbargoWordErr(const PktInfoStr& pkt);
  bool RecvNotiCloseServTime(std::uint32_t seconds);
  bool RecvNotiSvrReloadTableInfo(const PktInfoUserReflash& pkt);
  // This and the other OnMsg_ operations take no arguments and give nothing back, so they can
  // stand behind the button of a message popup.
  void OnMsg_TitleReset();
  void OnMsg_ToTitle();
  void ReleaseConnections();  // as at a logout
  void MoveLobbyToTitle();
  void OnMsg_NewAccountYes();
  void OnMsg_ShowResult();

  // ---- Updates from records: GameInfo_Packets.cpp
  // SetPkt replaces a list, AddPkt appends, UpdatePkt and Apply change what they find by key.
  void SetPktInitData();  // before a new login
  // The lists of the account are filled one after another from such calls. Each takes the record
  // for its own list, so leaving one out after SetPktInitData leaves that list without the
  // account's data.
  void SetPktCharList(const std::vector<PktInfoChar>& pkt);
  void SetPktWeaponList(const PktInfoWeapon& pkt);
  void SetPktItemList(const PktInfoItem& pkt);
  void SetPktGemList(const PktInfoGem& pkt);
  void SetPktCardList(const PktInfoCard& pkt);
  void SetPktBadgeList(const PktInfoBadge& pkt);
  void SetPktFacilityList(const PktInfoFacility& pkt);
  void SetPktStageClearList(const PktInfoStageClear& pkt);
  void SetPktTimeAttackClearList(const PktInfoTimeAtkStageRec& pkt);
  void SetPktWeaponBookList(const PktInfoWeaponBook& pkt);
  void SetPktCardBookList(const PktInfoCardBook& pkt);
  void SetPktMonsterBookList(const PktInfoMonsterBook& pkt);
  void SetPktEventSetDataList(const PktInfoEventReward& pkt);
  // Fills the purchase records that GetStoreData finds, not the sales offered by the server, which
  // are in ServerData.
  void SetPktSaleStore(const PktInfoStoreSale& pkt);
  void SetPktAchieves(const PktInfoAchieve& pkt);
  void SetPktGllaMissionData(const PktInfoMissionGuerrilla& pkt);
  void SetPktCostumeList(const PktInfoCostume& pkt);
  void SetPktInfoRoomPurchase(const PktInfoRoomPurchase& pkt);
  void SetPktInfoRoomThemeSlot(const PktInfoRoomThemeSlot& pkt);
  // Unlike SetPktInfoRoomFigureSlot this one clears first. With the other call figures from before
  // would remain.
  void SetPktInfoRoomFigureSlotAndClear(const PktInfoRoomFigureSlot& pkt);
  void SetPktInfoMonthlyFee(const PktInfoMonthlyFee& pkt);
  void SetPktInfoBuffEffect(const PktInfoEffect& pkt);
  void SetPktInfoUserArenaTeam(const PktInfoUserArenaTeam& pkt);
  void SetPktArenaData(const PktInfoUserArena& pkt);
  void SetPktPassSetData(const PktInfoUserPass& pkt);
  void SetPktPassMissionData(const PktInfoMissionPass& pkt);
  void SetPktInfluenceData(const PktInfoMissionInflu& pkt);
  void SetPktInfoUserReflashData(const PktInfoUserReflash& pkt);
  void SetPktAwakenSkillData(const PktInfoUserSkill& pkt);
  // Skills belong to characters that are already known, so the characters have to be in their list
  // before this is called.
  void SetPktCharSkillList(const PktInfoCharSkill& pkt);
  void SetPktMailCount(std::uint32_t count);
  void SetPktInfoRelocateUserInfo(const PktInfoRelocateUser& pkt);
  // The record is accepted and nothing is done with it, so callers can pass it on like the others.
  void SetPktInfoWpnDepotSet(const PktInfoWpnDepotSet&) {}
  // Several operations share this name and are told apart by the type of the record: the full list
  // here, the uids of freed cards, placed slots, and further down the confirmed operation and a
  // pack of products.
  void SetPktDispatch(const PktInfoDispatch& pkt);
  void SetPktDispatch(const PktInfoUIDList& freed);
  void SetPktDispatch(const PktInfoContentsSlotPos& placed);

  // The adding operations take the same record types as the replacing ones. The name alone decides
  // whether the entries from before survive, so take care which of the two is called.
  void AddPktCharList(const PktInfoChar& pkt);
  void AddPktCharSkillList(const PktInfoCharSkill& pkt);
  void AddPktCostumeList(const PktInfoCostume& pkt);
  void AddPktCardList(const PktInfoCard& pkt);
  void AddPktWeaponList(const PktInfoWeapon& pkt);
  void AddPktGemList(const PktInfoGem& pkt);
  void AddPktItemList(const PktInfoItem& pkt);
  void AddPktBadgeList(const PktInfoBadge& pkt);
  void AddPktStageClearList(const PktInfoStageClear& pkt);
  void AddPktWeaponBookList(const PktInfoWeaponBook& pkt);
  void AddPktCardBookList(const PktInfoCardBook& pkt);
  void AddPktMonsterBookList(const PktInfoMonsterBook& pkt);
  void AddPktTimeAttackClearList(const PktInfoTimeAtkStageRec& pkt);
  void AddPktUserMarkList(const PktInfoTIDList& pkt);
  void AddUserLobbyThemeList(const PktInfoTIDList& pkt);
  void AddPktMissionGuerrilla(const PktInfoMissionGuerrilla& pkt);
  // This and the next two are named Set but stand with the adding ones: they bring in a single
  // slot, figures or a purchase and aren't meant for the whole list.
  void SetPktInfoRoomThemeSlotOne(const PktInfoRoomThemeSlotPiece& pkt);
  void SetPktInfoRoomFigureSlot(const PktInfoRoomFigureSlot& pkt);
  void SetPktInfoRoomPurchaseOne(const PktInfoRoomPurchasePiece& pkt);

  // Changes purchase records in place, so that IsStoreSaleApply and GetLimitedCnt see the new
  // count at their next call.
  void ApplyPktSaleStore(const PktInfoStoreSale& pkt);
  void ApplyPktTimeAttackClearList(const PktInfoTimeAtkStageRec& pkt);
  void ApplyPktInfoAchieve(const PktInfoAchieve& pkt);
  void ApplyPktInfoTimeAtkRankStageList(const PktInfoTimeAtkRankStageList& pkt);
  void ApplyPktInfoTimeAtkRankerDetailAck(const PktInfoTimeAtkRankerDetailAck& pkt);
  // Needs both the cards and their holders in place, so it has to run after these lists are
  // filled, and again when the places of cards change.
  void ApplySetCardPos();  // who holds which card, from the cards' own places
  void UpdatePktWeaponBookList(const PktInfoWeaponBook& pkt);
  void UpdatePktCardBookList(const PktInfoCardBook& pkt);
  void UpdatePktInfoMonthlyFee(const PktInfoMonthlyFee& pkt);
  void UpdatePktInfoBuffEffect(const PktInfoEffect& pkt);
  void UpdatePktEventSetDataList(const PktInfoEventReward& pkt);
  // Works on the list behind PassMissionData, which may not exist while no pass runs.
  void UpdatePktPassMissionData(const PktInfoMissionPass& pkt);
  // Takes a list of ids and no progress, since the missions named in it are over.
  void EndPktPassMissions(const PktInfoTIDList& pkt);
  void SetPktInfoRoomThemeSlotDetail(const PktInfoRoomThemeSlotDetail& pkt);

  // ---- Products and stage results: GameInfo_Products.cpp
  void ApplyProduct(const PktInfoProductPack& pack, bool isGameResult, bool stackView);
  // Fills what RewardList returns. A screen that shows rewards has to read the list before the
  // next grant fills it anew.
  void SetRewardListPktProduct(const PktInfoProductPack& pack, bool stackView);
  void ApplyStageGameResult(const PktInfoStageGameResultAck& result);
  void ApplyItemWithStoreID(int storeId);
  // Takes cards that were used up as material. This and the next two get uids alone, as cards,
  // weapons and gems are single things that go as a whole.
  void ApplyPktInfoMaterCard(const PktInfoUIDList& maters_);
  void ApplyPktInfoMaterWeapon(const PktInfoUIDList& maters_);
  void ApplyPktInfoMaterGem(const PktInfoUIDList& maters_);
  // Items are kept in stacks, so a list of uids wouldn't tell how much of a stack is gone. That is
  // why this one takes a record of its own kind.
  void ApplyPktInfoMaterItem(const PktInfoConsumeItem& maters_);
  // For steps that cost goods as well as items. Both come in one record, so the two are brought up
  // to date together.
  void ApplyPktInfoMaterItemGoods(const PktInfoConsumeItemAndGoods& maters_);
  void ApplyPktMission(const PktInfoMission& mission_);
  void SetPktUserDataChange(const PktInfoUserDataChange& pkt);
  void SetPktDispatch(const PktInfoDispatchOperConfirmAck& pkt);
  void SetPktDispatch(const PktInfoProductPack& pkt);

  // ---- Marks on things that the player hasn't looked at: GameInfo_New.cpp
  const UidList& NewCardList() const { return _newcardlist; }
  // Like the other lists of marks this comes out const; changes have to go through the Add, Load
  // and Delete operations.
  const UidList& NewWeaponList() const { return _newweaponlist; }
  const UidList& NewGemList() const { return _newgemlist; }
  const UidList& NewItemList() const { return _newitemlist; }
  // Holds table ids of icons, while the other lists here hold uids. Passing a uid to IsNewIcon
  // would be narrowed to an int and miss.
  const std::vector<int>& NewIconList() const { return _newiconlist; }
  const UidList& NewBadgeList() const { return _newbadgelist; }
  // Each of the six kinds has the same five operations: add, ask, load, save and delete. A new
  // kind needs all of them and a list of its own.
  void AddNewCard(std::int64_t uid);
  void AddNewWeapon(std::int64_t uid);
  void AddNewGem(std::int64_t uid);
  void AddNewItem(std::int64_t uid);
  void AddNewIcon(int tableid);
  void AddNewBadge(std::int64_t uid);
  bool IsNewCard(std::int64_t uid) const;
  bool IsNewWeapon(std::int64_t uid) const;
  bool IsNewGem(std::int64_t uid) const;
  bool IsNewItem(std::int64_t uid) const;
  bool IsNewIcon(int tableid) const;
  bool IsNewBadge(std::int64_t uid) const;
  // Loading and saving are calls of their own for each kind, so loading the marks on cards does
  // nothing for those on weapons.
  void LoadNewCard();
  void LoadNewWeapon();
  void LoadNewGem();
  void LoadNewItem();
  void LoadNewIcon();
  void LoadNewBadge();
  void SaveNewCard();
  void SaveNewWeapon();
  void SaveNewGem();
  void SaveNewItem();
  void SaveNewIcon();
  void SaveNewBadge();
  // Takes no uid, so it can't drop a single mark: it is about the cards as a whole.
  void DeleteNewCard();
  void DeleteNewWeapon();
  void DeleteNewGem();
  void DeleteNewItem();
  void DeleteNewIcon();
  void DeleteNewBadge();

  // ---- Characters and skills: GameInfo_Characters.cpp
  void Send_ReqChangeMainChar(std::int64_t charuid, OnReceiveCallBack callback);
  void Send_ReqGradeUpChar(std::int64_t charuid, OnReceiveCallBack callback);
  // Costume, colour and flag travel together, so a caller that changes one of them has to pass the
  // present values of the other two.
  void Send_ReqSetMainCostumeChar(std::int64_t charuid, int costumeid, int costumecolor, int costumeflag, bool bWait,
                                  OnReceiveCallBack callback);
  // Sends both weapons and both skins at once. To change just the main weapon, pass the present
  // sub weapon and skins as they are, or they are overwritten by whatever stands in the arguments.
  void Send_ReqEquipWeaponChar(std::int64_t charuid, int costumeColor, int skinstateFlag, std::int64_t mainWeaponUID,
                               std::int64_t subWeaponUID, int mainSkinTID, int subskinTID, OnReceiveCallBack callback);
  // The four places are sent as a whole. The order in the array is the order of the slots, so a
  // place must not be left out.
  void Send_ReqApplySkillInChar(std::int64_t charuid, const std::array<int, 4>& skills, OnReceiveCallBack callback);
  // Needs the character and the skill, while Send_ReqLvUpUserSkill takes a skill alone, since
  // those belong to the account.
  void Send_ReqLvUpSkill(std::int64_t charuid, int skillid, OnReceiveCallBack callback);
  void Send_ReqLvUpUserSkill(int awakenSkillTid, OnReceiveCallBack callback);
  void Send_ReqResetUserSkill(OnReceiveCallBack callback);
  bool RecvAckChangeMainChar(std::uint64_t cuid);
  bool RecvAckGradeUpChar(const PktInfoCharGradeUp& pkt);
  bool RecvAckSetMainCostumeChar(const PktInfoCharSetMainCostume& pkt);
  bool RecvAckEquipWeaponChar(const PktInfoCharEquipWeapon& pkt);
  bool RecvAckApplySkillInChar(const PktInfoCharSlotSkill& pkt);
  bool RecvAckLvUpSkill(const PktInfoSkillLvUp& pkt);
  bool RecvAckLvUpUserSkill(const PktInfoUserSklLvUpAck& pkt);
  bool RecvAckResetUserSkill(const PktInfoUserSklReset& pkt);
  // Takes the reply to Send_ReqAddCharacter from the login part. AddCharacter does the work for
  // the character and what comes along with her.
  bool RecvAckAddCharacter(const PktInfoAddChar& pkt);

  // ---- Stages and time attack: GameInfo_Stage.cpp
  void Send_ReqStageStart(int stageid, std::int64_t charuid, int multipleindex, OnReceiveCallBack callback);
  // The mission flags are in the order of the stage's missions, and all three are bool, so the
  // compiler won't notice two that are swapped. The same goes for the row of integers before them.
  void Send_ReqStageEnd(int stageid, std::int64_t charuid, int clearTime, int goldCnt, int box1, bool mission1,
                        bool mission2, bool mission3, OnReceiveCallBack callback);
  // A failed stage has a request of its own with just the time. It names no stage or character.
  void Send_ReqStageEndFail(int clearTime, OnReceiveCallBack callback);
  void Send_ReqTimeAtkRankingList(OnReceiveCallBack callback);
  void Send_ReqTimeAtkRankerDetail(int stageid, std::int64_t uuid, OnReceiveCallBack callback);
  bool RecvAckStageStart(const PktInfoStageGameStartAck& pkt);
  // The result and the products come together. The fields PktStageGameStartResult and PktProduct
  // above have room for just these two types.
  bool RecvAckStageEnd(const PktInfoStageGameResultAck& result, const PktInfoProductPack& product);
  bool RecvAckStageEndFail();
  bool RecvAckTimeAtkRankingList(const PktInfoTimeAtkRankStageList& pkt);
  bool RecvAckTimeAtkRankerDetail(const PktInfoTimeAtkRankerDetailAck& pkt);

  // ---- Arena: GameInfo_Arena.cpp
  void Send_ReqArenaSeasonPlay(OnReceiveCallBack callback);
  // The order of the uids is the order of the slots, as in TeamcharList. The formation goes along,
  // so pass the present one when just the team changes.
  void Send_ReqSetArenaTeam(const UidList& teamCharList, std::uint32_t arenaCardFrmtID, OnReceiveCallBack callback);
  void Send_ReqArenaGameStart(const UidList& buffItemUIDList, bool buffBattleCoin, OnReceiveCallBack callback);
  // A match against a friend uses this request too, and the flag tells it apart from one that
  // counts for the season.
  void Send_ReqArenaGameEnd(std::uint8_t result, std::uint32_t playTime, bool isFriendPVP, OnReceiveCallBack callback);
  void Send_ReqArenaEnemySearch(OnReceiveCallBack callback);
  void Send_ReqArenaRankingList(std::int64_t updateTM, OnReceiveCallBack callback);
  void Send_ReqArenaRankerDetail(std::int64_t rankUID, OnReceiveCallBack callback);
  // Not a reply handler itself, as it returns nothing: it takes the team out of the same record
  // that RecvAckArenaEnemySearch gets. MatchTeam is where the rest of the game finds the opponent.
  void GetArenaEnemyRandomTeam(const PktInfoArenaSearchEnemyAck& pkt);
  bool RecvAckArenaSeasonPlay(const PktInfoUserArenaRec& pkt);
  bool RecvAckSetArenaTeam(const PktInfoUserArenaTeam& pkt);
  bool RecvAckArenaGameStart(const PktInfoArenaGameStartAck& pkt);
  bool RecvAckArenaGameEnd(const PktInfoArenaGameEndAck& pkt);
  bool RecvAckArenaEnemySearch(const PktInfoArenaSearchEnemyAck& pkt);
  bool RecvAckArenaRankingList(const PktInfoArenaRankList& pkt);
  bool RecvAckArenaRankerDetail(const PktInfoArenaDetail& pkt);
  // The tower has replies of its own for start and end, but its team comes in the same record type
  // as that of the arena.
  bool RecvAckSetArenaTowerTeam(const PktInfoUserArenaTeam& pkt);
  bool RecvAckArenaTowerGameStart(const PktInfoArenaTowerGameStartAck& pkt);
  bool RecvAckArenaTowerGameEnd(const PktInfoArenaTowerGameEndAck& pkt);

  // ---- Items, weapons and gems: GameInfo_Equipment.cpp
  void Send_ReqAddItemSlot(OnReceiveCallBack callback);
  void Send_ReqSellItemList(std::int64_t uid, int count, OnReceiveCallBack callback);
  // One request for all kinds of items. Which of the four RecvAckUseItem operations takes the
  // reply depends on what the item does, so a new effect needs its own.
  void Send_ReqUseItem(std::int64_t uid, int count, int value, OnReceiveCallBack callback);
  void Send_ReqSellWeaponList(const UidList& uidlist, OnReceiveCallBack callback);
  // The two lists belong together by position: uids 11 and 12 with true and false lock the first
  // and open the second. They must have the same length. The lists for gems, cards and badges work
  // the same way.
  void Send_ReqSetLockWeaponList(const UidList& weaponuidlist, const std::vector<bool>& locklist,
                                 OnReceiveCallBack callback);
  // Material comes in two forms, as weapons named by uid or as items with their own small records.
  // MatItemData is just named in this header, so a caller that fills the list needs its
  // definition.
  void Send_ReqLvUpWeapon(std::int64_t weaponuid, bool bmatitem, const UidList& matlist,
                          const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback);
  void Send_ReqWakeWeapon(std::int64_t weaponuid, OnReceiveCallBack callback);
  void Send_ReqSkillLvUpWeapon(std::int64_t weaponuid, int mattype, std::int64_t matuid, OnReceiveCallBack callback);
  // Both arrays run in step: entry 2 of slotlist says where entry 2 of gemlist goes. In a weapon's
  // sockets 0 means empty.
  void Send_ReqApplyGemInWeapon(std::int64_t weaponuid, const std::array<std::int64_t, 4>& gemlist,
                                const std::array<int, 4>& slotlist, OnReceiveCallBack callback);
  void Send_ReqSellGemList(const UidList& uidlist, OnReceiveCallBack callback);
  void Send_ReqSetLockGemList(const UidList& gemuidlist, const std::vector<bool>& locklist, OnReceiveCallBack callback);
  void Send_ReqLvUpGem(std::int64_t gemuid, const UidList& matlist, OnReceiveCallBack callback);
  void Send_ReqWakeGem(std::int64_t gemuid, OnReceiveCallBack callback);
  void Send_ReqResetOptGem(std::int64_t gemuid, int slot, OnReceiveCallBack callback);
  // The second step after Send_ReqResetOptGem: the player has seen the new option and bnew tells
  // whether it is taken or the old one stays. Until this is answered the change isn't settled.
  void Send_ReqResetOptSelectGem(std::int64_t gemuid, bool bnew, OnReceiveCallBack callback);
  bool RecvAckAddItemSlot(const PktInfoAddSlot& pkt);
  bool RecvAckSellItem(const PktInfoItemSell& pkt);
  bool RecvAckUseItemGoods(const PktInfoUseItemGoodsAck& pkt);
  bool RecvAckUseItemProduct(const PktInfoUseItemProductAck& pkt);
  bool RecvAckUseItemCode(const PktInfoUseItemCodeAck& pkt);
  bool RecvAckUseItemStageSpecial(const PktInfoUseItemStageSpecialAck& pkt);
  bool RecvAckSellWeapon(const PktInfoWeaponSell& pkt);
  bool RecvAckSetLockWeapon(const PktInfoWeaponLock& pkt);
  // Level, wake, enchantment and skill level come back in the same record type, so the four
  // handlers can share __DoApplyCommonWeaponGrow. What is particular to one of them belongs in its
  // own handler.
  bool RecvAckLvUpWeapon(const PktInfoWeaponGrow& pkt);
  bool RecvAckWakeWeapon(const PktInfoWeaponGrow& pkt);
  bool RecvAckEnchantWeapon(const PktInfoWeaponGrow& pkt);
  bool RecvAckSkillLvUpWeapon(const PktInfoWeaponGrow& pkt);
  bool RecvAckApplyGemInWeapon(const PktInfoWeaponSlotGem& pkt);
  bool RecvAckAddSlotInWpnDepot(const PktInfoWpnDepotSlotAdd& pkt);
  bool RecvAckApplySlotInWpnDepot(const PktInfoWpnDepotApply& pkt);
  bool RecvAckSellGem(const PktInfoGemSell& pkt);
  bool RecvAckSetLockGem(const PktInfoGemLock& pkt);
  bool RecvAckLvUpGem(const PktInfoGemGrow& pkt);
  bool RecvAckWakeGem(const PktInfoGemGrow& pkt);
  bool RecvAckResetOptGem(const PktInfoGemResetOptAck& pkt);
  bool RecvAckResetOptSelectGem(const PktInfoGemResetOptSelect& pkt);
  bool __DoApplyCommonWeaponGrow(const PktInfoWeaponGrow& pkt);
  // The shared part of RecvAckLvUpGem and RecvAckWakeGem, which get the same record type.
  bool __DoApplyCommonGemGrow(const PktInfoGemGrow& pkt);

  // ---- Cards and badges: GameInfo_Cards.cpp
  void Send_ReqApplyPosCard(std::int64_t carduid, std::int64_t charuid, int slot, OnReceiveCallBack callback);
  // Needs just the card, for it can be in one place at a time and that place is known from its own
  // record.
  void Send_ReqApplyOutPosCard(std::int64_t carduid, OnReceiveCallBack callback);
  void Send_ReqSellCardList(const UidList& uidlist, OnReceiveCallBack callback);
  void Send_ReqSetLockCardList(const UidList& carduidlist, const std::vector<bool>& locklist,
                               OnReceiveCallBack callback);
  void Send_ReqChangeCardType(std::int64_t cardUid, int type, eGOODSTYPE goodsType, OnReceiveCallBack callback);
  void Send_ReqLvUpCard(std::int64_t carduid, bool bmatitem, const UidList& matlist,
                        const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback);
  void Send_ReqSkillLvUpCard(std::int64_t carduid, int mattype, std::int64_t matuid, OnReceiveCallBack callback);
  void Send_ReqWakeCard(std::int64_t carduid, OnReceiveCallBack callback);
  // Goes by table id, not uid: favour belongs to the kind of card and is kept in the book, which
  // is also why the reply is a record about a book.
  void Send_ReqFavorLvRewardCard(int tableid, int level, OnReceiveCallBack callback);
  // A badge's place has two parts, the slot and the kind of contest, since the arena and its tower
  // each have slots of their own. Slot 1 alone doesn't say which team is meant.
  void Send_ReqApplyPosBadge(std::int64_t badgeUID, int slotNum, eContentsPosKind posKind, OnReceiveCallBack callback);
  void Send_ReqApplyOutPosBadge(std::int64_t badgeUID, OnReceiveCallBack callback);
  void Send_ReqSellBadge(const UidList& uidlist, OnReceiveCallBack callback);
  void Send_ReqSetLockBadge(const UidList& badgeuidlist, const std::vector<bool>& locklist, OnReceiveCallBack callback);
  void Send_ReqUpgradeBadge(std::int64_t badgeUID, OnReceiveCallBack callback);
  void Send_ReqResetUpgradeBadge(std::int64_t badgeUID, OnReceiveCallBack callback);
  bool RecvAckApplyPosCard(const PktInfoCardApplyPos& pkt);
  bool RecvAckApplyOutPosCard(const PktInfoCardApplyOutPos& pkt);
  bool RecvAckSellCard(const PktInfoCardSell& pkt);
  bool RecvAckSetLockCard(const PktInfoCardLock& pkt);
  bool RecvAckChangeTypeCard(const PktInfoCardTypeChangeAck& pkt);
  bool RecvAckLvUpCard(const PktInfoCardGrow& pkt);
  bool RecvAckWakeCard(const PktInfoCardGrow& pkt);
  bool RecvAckEnchantCard(const PktInfoCardGrow& pkt);
  bool RecvAckSkillLvUpCard(const PktInfoCardGrow& pkt);
  bool RecvAckFavorLvRewardCard(const PktInfoBookStateReward& pkt);
  bool RecvAckApplyPosBadge(const PktInfoBadgeApplyPos& pkt);
  bool RecvAckApplyOutPosBadge(const PktInfoBadgeApplyOutPos& pkt);
  bool RecvAckSellBadge(const PktInfoBadgeSell& pkt);
  bool RecvAckSetLockBadge(const PktInfoBadgeLock& pkt);
  bool RecvAckUpgradeBadge(const PktInfoBadgeUpgrade& pkt);
  bool RecvAckResetUpgradeBadge(const PktInfoBadgeUpgrade& pkt);
  // The shared part of the four replies about a grown card, which all bring PktInfoCardGrow. A
  // change here touches level, wake, enchantment and skill level at once.
  bool __DoApplyCommonCardGrow(const PktInfoCardGrow& pkt);

  // ---- Store, purchases and tickets: GameInfo_Store.cpp
  void Send_ReqStorePurchase(int storeid, bool bfree, OnReceiveCallBack callback);
  // Carries the receipt of a payment made through the platform's store. Without it the server
  // couldn't tell that something was paid, so don't fall back on Send_ReqStorePurchase.
  void Send_ReqStorePurchaseInApp(const std::string& receipt, int storeid, OnReceiveCallBack callback);
  // Gets the same record type as RecvAckStorePurchaseInApp, so the compiler can't tell when the
  // two are mixed up. They are apart because each answers a different request.
  bool RecvAckStorePurchase(const PktInfoStorePurchase& pkt);
  bool RecvAckStorePurchaseInApp(const PktInfoStorePurchase& pkt);
  bool RecvAckUserRotationGachaOpen(const PktInfoUserRGachaOpenAck& pkt);
  bool RecvNotiSetSvrRotationGacha(const PktInfoComTimeAndTID& pkt);
  // Comes unasked, so the number of tickets may change between two steps of a screen. Read it anew
  // instead of keeping a copy.
  bool RecvNotiUpdateTicket(const PktInfoUpdateTicketUserNoti& pkt);
  bool RecvNotiPurchaseToRWDTypePass(const PktInfoPurchaseRWDTypePass& pkt);

  // ---- Figure room: GameInfo_Room.cpp
  void Send_SetMainRoomTheme(int roomthemeslotnum, OnReceiveCallBack callback);
  void Send_RoomPurchase(int storeroomtid, OnReceiveCallBack callback);
  // The figures of a slot aren't part of the slot list and have to be asked for.
  // RoomThemeFigureDetailInfo tells whether they are there.
  void Send_RoomThemeSlotDetailInfo(int roomthemeslotnum, OnReceiveCallBack callback);
  // Takes slot and figures together, normally the working copy. The slot is shared, so changes
  // made to it before the request goes out would be sent too.
  void Send_RoomThemeSlotSave(std::shared_ptr<RoomThemeSlotData> roomslotdata,
                              const RecordList<RoomThemeFigureSlotData>& roomfigureslotlist,
                              OnReceiveCallBack callback);
  bool RecvAckSetMainRoomTheme(std::uint8_t slotnum);
  bool RecvAckRoomPurchase(const PktInfoRoomStorePurchase& pkt);
  // Gets the same record type as RecvAckFriendRoomInfoGet. This one is for the account's own room,
  // that one for the copy of a friend's.
  bool RecvAckRoomThemeSlotDetailInfo(const PktInfoRoomThemeSlotDetail& pkt);
  // The reply holds no data, so the client has to know by itself what it had sent.
  // RoomThemeSlotDetail is there for that.
  bool RecvAckRoomThemeSlotSave();

  // ---- Facilities and dispatch: GameInfo_Facility.cpp
  void Send_ReqFacilityOperation(int tableid, std::int64_t selete, int itemcnt, OnReceiveCallBack callback);
  void Send_FacilityItemEquip(int tableid, std::int64_t itemid, int itemcnt, OnReceiveCallBack callback);
  void Send_ReqFacilityComplete(int tableid, std::int64_t speedItemUid, OnReceiveCallBack callback);
  void Send_ReqFacilityCancel(int tableid, OnReceiveCallBack callback);
  void Send_ReqFacilityUpgrade(int tableid, OnReceiveCallBack callback);
  void Send_ReqFacilityCardEquip(int tableid, std::int64_t carduid, OnReceiveCallBack callback);
  // Names just the card. GetEquiCardFacilityData leads from it to the facility that held it.
  void Send_ReqFacilityCardRemove(std::int64_t carduid, OnReceiveCallBack callback);
  void Send_ReqDispatchOpen(std::uint32_t tableid, OnReceiveCallBack callback);
  void Send_ReqDispatchChange(std::uint32_t tableid, OnReceiveCallBack callback);
  // Sends the cards by uid. From then on they count as in use, so selling or equipping has to
  // check for a dispatch as well.
  void Send_ReqDispatchOper(std::uint32_t dispatchTID, const UidList& CUIDs, OnReceiveCallBack callback);
  void Send_ReqDispatchOperConfirm(std::uint32_t dispatchTID, OnReceiveCallBack callback);
  bool RecvAckFacilityUpgrade(const PktInfoFacilityUpgrade& pkt);
  bool RecvAckFacilityOperation(const PktInfoFacilityOperationAck& pkt);
  // Ends a run of a facility. ApplyFacilityResult takes the same record, and FacilityResultData is
  // what the result screen reads.
  bool RecvAckFacilityOperationConfirm(const PktInfoFacilityOperConfirmAck& pkt);
  bool RecvAckDispatchOpen(const PktInfoDispatchOpen& pkt);
  bool RecvAckDispatchChange(const PktInfoDispatchChange& pkt);
  bool RecvAckDispatchOperation(const PktInfoDispatchOperAck& pkt);
  bool RecvAckDispatchOperationConfirm(const PktInfoDispatchOperConfirmAck& pkt);

  // ---- Mail, friends and their rooms: GameInfo_Social.cpp
  void Send_ReqMailList(std::uint64_t reciveStartIDX, std::uint32_t viewCount, OnReceiveCallBack callback);
  // Takes several mails at once. The uids are unsigned like those of GetMailData, so a UidList
  // doesn't fit here.
  void Send_ReqMailTakeProductList(const std::vector<std::uint64_t>& reciveMailUIDs, OnReceiveCallBack callback);
  void Send_ReqCommunityInfoGet(OnReceiveCallBack callback);
  void Send_ReqCommunityUserArenaInfoGet(eCommunityUserInfoGetType getType,
                                         const std::vector<std::uint64_t>& friendAskUUID, OnReceiveCallBack callback);
  // The uuid is text here, as it comes from what the player typed, while the other friend requests
  // take a number.
  void Send_ReqFriendSuggestList(const std::string& serachUUID, OnReceiveCallBack callback);
  void Send_ReqFriendAsk(std::int64_t friendAskUUID, OnReceiveCallBack callback);
  void Send_ReqFriendAskDel(const UidList& uuidList, OnReceiveCallBack callback);
  // One request for both answers: true takes the friend, false turns the player down.
  void Send_ReqFriendAnswer(std::int64_t friendUUID, bool addflag, OnReceiveCallBack callback);
  void Send_ReqFriendKick(std::int64_t kickUUID, OnReceiveCallBack callback);
  void Send_ReqFriendPointGive(OnReceiveCallBack callback);
  void Send_ReqFriendPointTake(const UidList& uuidList, OnReceiveCallBack callback);
  void Send_ReqFriendRoomVisitFlag(const UidList& uuidList, bool roomAccept, OnReceiveCallBack callback);
  void Send_ReqFriendRoomInfoGet(const FriendUserData& friendUser, OnReceiveCallBack callback);
  bool RecvAckMailList(const PktInfoMail& pkt);
  bool RecvAckMailTakeProductList(const PktInfoMailProductTake& pkt);
  bool RecvAckCommunityInfoGet(const PktInfoCommunity& pkt);
  bool RecvAckCommunityUserArenaInfoGet(const PktInfoCommuUserArenaInfoAck& pkt);
  bool RecvAckCommunityUserUseCallCnt(const PktInfoCommuUseCallCntAck& pkt);
  bool RecvAckFriendSuggestList(const PktInfoCommuSuggestAck& pkt);
  bool RecvAckFriendAsk(const PktInfoFriendAsk& pkt);
  // The reply names nobody, so the list of those asked can't be brought up to date from it alone.
  bool RecvAckFriendAskDel();
  bool RecvAckFriendAnswer(const PktInfoCommuAnswer& pkt);
  bool RecvAckFriendKick(const PktInfoCommuKick& pkt);
  bool RecvAckFriendPointGive(const PktInfoFriendPointGive& pkt);
  bool RecvAckFriendPointTake(const PktInfoFriendPointTakeAck& pkt);
  bool RecvAckFriendRoomVisitFlag(const PktInfoFriendRoomFlag& pkt);
  bool RecvAckFriendRoomInfoGet(const PktInfoRoomThemeSlotDetail& pkt);
  // This and the notices after it come because another player did something. No request waits for
  // them, so they must not end the one at the head of the queue.
  bool RecvNotiFriendFromAdd(const PktInfoFriend& pkt);
  bool RecvNotiFriendFromDel(const PktInfoUIDList& pkt);
  bool RecvNotiFriendAnswer(const PktInfoCommuAnswerNoti& pkt);
  bool RecvNotiFriendKick(const PktInfoCommuKickNoti& pkt);
  bool RecvNotiFriendFlagUpdate(const PktInfoFriendFlagUpdateNoti& pkt);
  bool RecvNotiCommunityUserArenaOn(std::uint64_t uuid);
  bool RecvNotiCommunityUserCallCnt(const PktInfoCommuCallCntNoti& pkt);
  bool RecvNotiCommunitySetArenaTowerID(const PktInfoCommuArenaTowerIDNoti& pkt);
  bool RecvNotiAddMail(const PktInfoMail& pkt);

  // ---- Missions, passes, events, achievements, books and factions: GameInfo_Missions.cpp
  void Send_ReqReflashLoginBonus(OnReceiveCallBack callback);
  void Send_ReqRewardTakeAchieve(const std::vector<int>& list, OnReceiveCallBack callback);
  // Takes several places of the weekly set at once. They are counted as in WeekMissionsOf, where
  // the first of the seven is 0.
  void Send_ReqRewardWeekMission(const std::vector<int>& indexlist, OnReceiveCallBack callback);
  void Send_ReqRewardInfluMission(const std::vector<std::uint8_t>& datas, OnReceiveCallBack callback);
  void Send_ReqUpdateGllaMission(OnReceiveCallBack callback);
  void Send_ReqRewardGllaMission(int groupId, OnReceiveCallBack callback);
  void Send_ReqRewardPassMission(const std::vector<int>& passMissions, OnReceiveCallBack callback);
  // Two counts, as a pass has an ordinary and a special row of rewards. Both are plain integers,
  // so mind their order.
  void Send_ReqRewardPass(int passid, int rewardCnt, int rewardSPCnt, OnReceiveCallBack callback);
  void Send_ReqEventRewardReset(int eventid, OnReceiveCallBack callback);
  void Send_ReqEventRewardTake(int eventid, int cnt, int eventresetstep, int idx, OnReceiveCallBack callback);
  void Send_ReqBookNewConfirm(int type, int tableid, OnReceiveCallBack callback);
  void Send_ReqInfluenceChoice(std::uint32_t InfluenceID, OnReceiveCallBack callback);
  void Send_ReqGetInfluenceInfo(OnReceiveCallBack callback);
  void Send_ReqGetInfluenceRankInfo(OnReceiveCallBack callback);
  void Send_ReqInfluenceTgtRwd(const std::vector<std::uint8_t>& datas, std::uint8_t rewardType,
                               OnReceiveCallBack callback);
  bool RecvAckReflashLoginBonus(const PktInfoLoginBonus& pkt);
  bool RecvAckRewardTakeAchieve(const PktInfoAchieveReward& pkt);
  bool RecvAckRewardDailyMission(const PktInfoRwdDailyMissionAck& pkt);
  // The reply is a single number of flags instead of a record, enough to tell for each place
  // whether its reward was taken.
  bool RecvAckRewardWeekMission(std::uint32_t rewardFlag);
  bool RecvAckRewardInfluMission(const PktInfoRwdInfluMissionAck& pkt);
  bool RecvAckUpdateGllaMission(const PktInfoUpdateGllaMission& pkt);
  bool RecvAckRewardGllaMission(const PktInfoMissionGuerrilla& pkt);
  // Gets the same record type as RecvNotiUpdatePassMission, and ApplyPassProgress takes it too.
  // One answers a request and the other comes unasked.
  bool RecvAckRewardPassMission(const PktInfoMissionPass& pkt);
  bool RecvAckRewardPass(const PktInfoRwdPassAck& pkt);
  bool RecvAckEventRewardReset(const PktInfoEventRewardReset& pkt);
  bool RecvAckEventRewardTake(const PktInfoEventRewardTake& pkt);
  bool RecvAckBookNewConfirm(const PktInfoBookNewConfirm& pkt);
  bool RecvAckInfluenceChoice(const PktInfoInfluenceChoice& pkt);
  bool RecvAckGetInfluenceInfo(const PktInfoInfluence& pkt);
  bool RecvAckGetInfluenceRankInfo(const PktInfoRankInfluence& pkt);
  bool RecvAckInfluenceTgtRwd(const PktInfoRwdInfluenceTgtAck& pkt);
  bool RecvNotiUserMarkTake(const PktInfoUserMarkTake& pkt);
  bool RecvNotiUpdateAchieve(const PktInfoAchieve& pkt);
  bool RecvNotiUpdateDailyMission(const PktInfoMissionDaily& pkt);
  // Has the same record type as the update below, but stands for a new set, so what was reached
  // before no longer counts.
  bool RecvNotiResetWeekMission(const PktInfoMissionWeekly& pkt);
  bool RecvNotiUpdateWeekMission(const PktInfoMissionWeekly& pkt);
  bool RecvNotiUpdateInfluMission(const PktInfoMissionInflu& pkt);
  bool RecvNotiUserInfluMissionChange(const PktInfoInfluChangeListPiece& pkt);
  bool RecvNotiUpdateGllaMission(const PktInfoMissionGuerrilla& pkt);
  bool RecvNotiUpdatePassMission(const PktInfoMissionPass& pkt);
  bool RecvNotiUserPassChange(const PktInfoPassChangeListPiece& pkt);
  bool RecvNotiUserEventChange(const PktInfoEventChangeListPiece& pkt);
  bool RecvNotiUpdateArenaTime(const PktInfoArenaSeasonTime& pkt);

  // ---- Profile, tutorial, account links and moves: GameInfo_Profile.cpp
  void Send_ReqUserMarkList(OnReceiveCallBack callback);
  void Send_ReqUserSetMark(int mark, OnReceiveCallBack callback);
  void Send_ReqUserLobbyThemeList(OnReceiveCallBack callback);
  void Send_ReqUserSetLobbyTheme(std::uint32_t tableid, OnReceiveCallBack callback);
  void Send_ReqUserSetName(const std::string& nickname, OnReceiveCallBack callback);
  void Send_ReqUserSetCommentMsg(const std::string& word, OnReceiveCallBack callback);
  void Send_ReqUserSetCountryAndLangCode(OnReceiveCallBack callback);
  // State and step go up as two numbers, and RecvAckSetTutorialVal gets them back as one.
  // IsTutorial and its kin read the state from the user data.
  void Send_ReqSetTutorialVal(int state, int step, OnReceiveCallBack callback);
  // Marks one lesson as seen. While the account lacks the flag, GameSupport::ShowTutorialFlag
  // shows its overlay again.
  void Send_ReqSetTutorialFlag(int flag, OnReceiveCallBack callback);
  void Send_ReqPushNotifiTokenSet(const std::string& token, OnReceiveCallBack callback);
  void Send_ReqAccountCode(OnReceiveCallBack callback);
  void Send_ReqAccountSetPassword(const std::string& password, OnReceiveCallBack callback);
  void Send_ReqLinkAccountList(OnReceiveCallBack callback);
  void Send_ReqAddLinkAccountAuth(eAccountType type, const std::string& linkid, OnReceiveCallBack callback);
  // Reads what is behind a link, so that the player can see it before changing over.
  // UsedAccountTypeInGetLink keeps the kind of account that was asked for.
  void Send_ReqGetUserInfoFromAccountLink(eAccountType type, const std::string& linkid, const std::string& password,
                                          OnReceiveCallBack callback);
  void Send_ReqGetTotalRelocateCntToNotComplete(OnReceiveCallBack callback);
  // The first step of a move to another server; Send_ReqRelocateUserComplate is the last. Both
  // need the same id and password, and both replies come as PktInfoRelocateUser.
  void Send_ReqRelocateUserInfoSet(const std::string& MoveID, const std::string& MovePW, OnReceiveCallBack callback);
  void Send_ReqRelocateUserComplate(const std::string& MoveID, const std::string& MovePW, OnReceiveCallBack callback);
  bool RecvAckUserMarkList(const PktInfoTIDList& pkt);
  bool RecvAckUserSetMark(std::uint32_t userMarkTID);
  bool RecvAckUserLobbyThemeList(const PktInfoTIDList& pkt);
  bool RecvAckUserSetLobbyTheme(std::uint32_t lobbyThemeTID);
  bool RecvAckUserSetMainCardFormation(std::uint32_t cardFrmtID);
  bool RecvAckUserSetName(const PktInfoStr& pkt);
  bool RecvAckUserSetCommentMsg(const PktInfoStr& pkt);
  bool RecvAckUserSetCountryAndLangCode(const PktInfoCountryLangCode& pkt);
  bool RecvAckSetTutorialVal(std::uint32_t tutoVal);
  bool RecvAckSetTutorialFlag(std::uint64_t tutoFlag);
  bool RecvAckPushNotifiTokenSet(const PktInfoPushNotiSetToken& pkt);
  // Code and password have the same type, so a wrong order compiles without a word.
  bool RecvAckAccountCode(const PktInfoStr& code, const PktInfoStr& password);
  bool RecvAckAccountSetPassword();
  bool RecvAckLinkAccountList(const PktInfoAccountLinkList& pkt);
  bool RecvAckAddLinkAccountAuth(const PktInfoAccountLinkInfo& pkt);
  bool RecvAckGetUserInfoFromAccountLink(const PktInfoUserInfoFromLinkAck& pkt);
  bool RecvAckGetTotlaRelocateCntToNotComplete(std::uint32_t count);
  bool RecvAckRelocateUserInfoSet(const PktInfoRelocateUser& pkt);
  bool RecvAckRelocateUserComplate(const PktInfoRelocateUser& pkt);

 private:
  void GoOnAfterLogin();                                // to the lobby, or to the pick of the first character
  void AddCharacter(const PktInfoAddCharPiece& added);  // with all that it brings
  void SetStageRewards(const PktInfoProductPack& pack);
  // Needs the arriving items as well, since a stack may come in the same record and not be in
  // ItemList yet. Without this look a second entry of the item would find nothing.
  std::uint64_t StackOf(std::uint32_t itemId, const PktInfoItem& arriving) const;  // its uid, 0 for none
  // Fills the caller's arrays and changes nothing in the object. There are three places, as many
  // as eCARDSLOT has.
  void NoteFavour(std::array<int, 3>& levels, std::array<int, 3>& exps) const;     // of the result's cards
  void NoteClear(const PktInfoStageGameResultAck& result);
  // The common part for a reply and a notice about pass missions, so both count progress in the
  // same way.
  void ApplyPassProgress(const PktInfoMissionPass& pkt);
  void ApplyFacilityResult(const FacilityData& facility, const PktInfoFacilityOperConfirmAck& pkt);
  void SetMailPage(const PktInfoMail& pkt);
  void CallBackAccount(const std::string& sender);  // by the name that its screen may have left
  void AddOpponentPassiveSkills();                  // what the records of other players leave out
  // Queues a request, which goes out now or once the lobby is joined again.
  void SendRequest(int packetid, std::shared_ptr<PktMsgType> record, OnReceiveCallBack callback);
  // The form for requests with a single number, matching the second AddProtocolData.
  void SendRequest(int packetid, std::int64_t number, OnReceiveCallBack callback);
  void SendOrReconnect();
  int TutorialValue() const;  // what requests tell of the tutorial while it runs, else 0
  // Takes the callback by value, so the routine has its own copy while it waits and doesn't depend
  // on the caller's.
  Routine WaitForTimeOut(OnTimeOutCallBack callback);
  // The popup whose button leads back to the title, or starts it over. In the title, the lobby and stages.
  void ShowWayToTitle(int titleText, int otherText, bool ignoreBGBtn);
  void LogRequest(const ProtocolData& request);

  // Single records are owned through unique_ptr and dereferenced by their accessors without a
  // test. A new one therefore needs a line in the constructor too, in the order in which the
  // members stand here.
  std::unique_ptr<::ServerData> _serverdata;
  std::unique_ptr<::UserData> _userdata;
  RecordList<StoreData> _storelist;
  RecordList<AchieveData> _achievelist;
  RecordList<CharData> _charlist;
  RecordList<WeaponData> _weaponlist;
  RecordList<GemData> _gemlist;
  RecordList<CardData> _cardlist;
  RecordList<ItemData> _itemlist;
  RecordList<FacilityData> _facilitylist;
  RecordList<StageClearData> _stageclearlist;
  RecordList<WeaponBookData> _weaponbooklist;
  RecordList<CardBookData> _cardbooklist;
  RecordList<MonsterBookData> _monsterbooklist;
  RecordList<TimeAttackClearData> _timeattackclearlist;
  RecordList<TimeAttackRankData> _timeattackranklist;
  RecordList<GllaMissionData> _gllamissionlist;
  std::vector<int> _costumelist;
  std::vector<int> _roomactionlist;
  std::vector<int> _roomthemalist;
  std::vector<int> _roomfigurelist;
  std::vector<int> _roomfunclist;
  std::vector<int> _usermarklist;
  std::vector<int> _UserLobbyThemeList;
  RecordList<RoomThemeSlotData> _roomthemeslotlist;
  RecordList<RoomThemeFigureSlotData> _roomthemefigureslotlist;
  RecordList<MailData> _mailList;
  RecordList<EventSetData> _eventSetDataList;
  // Kept apart from the figure list because an empty list has two meanings: no figures were
  // placed, or they haven't been asked for.
  bool _roomthemefiguredetailinfo{};
  UidList _newcardlist;
  UidList _newweaponlist;
  UidList _newgemlist;
  UidList _newitemlist;
  std::vector<int> _newiconlist;
  UidList _newbadgelist;
  std::unique_ptr<::UserBattleData> _userbattledata;
  RecordList<BadgeData> _badgelist;
  UidList _teamcharlist;
  std::unique_ptr<TeamData> _matchteam;
  std::unique_ptr<::ArenaRankingListData> _arenaRankingList;
  std::unique_ptr<TeamData> _arenaRankerDetialData;
  // Not made by the constructor, so it starts as null. An empty list would mean something else: a
  // pass that has no missions.
  std::unique_ptr<RecordList<::PassMissionData>> _passMissionData;
  std::unique_ptr<::CommunityData> _communityData;
  std::unique_ptr<RoomThemeSlotData> _friendRoomSlotData;
  RecordList<RoomThemeFigureSlotData> _friendRoomFigureSlotList;
  std::unique_ptr<::UserMonthlyData> _userMonthlyData;
  std::unique_ptr<::UserBuffEffectData> _userBuffEffectData;
  std::unique_ptr<::WeekMissionData> _weekMissionData;
  std::unique_ptr<::InfluenceMissionData> _influenceMissionData;
  std::unique_ptr<::InfluenceData> _influenceData;
  std::unique_ptr<::InfluenceRankData> _influenceRankData;
  RecordList<Dispatch> _DispatchList;
  // Starts at -1, which no cleared floor can be mistaken for.
  int _towerClearID{-1};
  std::unique_ptr<RoomThemeSlotData> _useRoomThemeData;
  RecordList<RoomThemeFigureSlotData> _useRoomThemeFigureList;
  std::unique_ptr<PktInfoRoomThemeSlotDetail> _roomThemeSlotDetail;
  std::vector<RewardData> _rewardList;
  std::unique_ptr<::GameResultData> _gameResultData;
  std::unique_ptr<::FacilityResultData> _facilityResultData;

  NetConnectInfo _netconnetinfo;  // of the login server
  // Tells which server a reconnect has to go back to; _bconnect tells whether it is needed.
  eServerType _servertype{};      // joined last
  bool _bconnect{};
  bool _bautologin{};
  // Read through netFlag. Off, the clock in GameSupport runs on the device's time alone.
  bool _netflag{};
  std::int64_t _accountUUID{};  // sent with the last login, 0 without an account
  bool _reconnect{};            // until the server has taken the account again
  bool _accountArrived{};       // in this log-in
  // Starts as empty text and not as null, so it can be written to a log at any moment.
  const char* _takenCall = "";  // whose handler runs
  // Starts at -1 for no timer, since 0 could be the number of a real one.
  int _timeping{-1};            // the timer
  // New requests join at the back and the one on its way is at the front. A deque takes both ends
  // without moving what lies between.
  std::deque<ProtocolData> _protocallist;
  RoutineHandle _timeout{};
  // Holds one callback for each key, so two requests at the same time under one key would share it
  // and the later would win.
  std::map<std::string, OnReceiveCallBack> _callbacklist;
};
