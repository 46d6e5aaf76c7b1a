/*
 * Checks the lobby's requests to the server, the answers to them and the notices that come
 * unasked. A Send_ call that goes out leaves its request as text in sent and, while it waits,
 * IsProtocolData() is true; ClearProtocolData() ends the wait by hand. Reply() passes an answer to
 * a RecvAck method, whereas RecvNoti methods are called directly because no request waits for
 * them. The tests compare the text, then the account's lists, balances and result data, and mix in
 * ids that the account lacks, which have to be passed over without stopping the rest.
 */
#include "engine/services/Device.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/BookData.h"
#include "game/data/CommunityData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/InfluenceData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/ServerData.h"
#include "game/data/TeamData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/UIValue.h"
#include "tests/game/state/RequestsFixture.h"

namespace {

class LobbyRequestsTest : public RequestsFixture {
 protected:
  LobbyRequestsTest() {
    Device::Current().region = "KR";
    // One facility of each kind, with the id of its place.
    int id = 0;
    // The tests refer to facilities by their position here: 3 is FAC_WEAPON_EXP, 4 is
    // FAC_ITEM_COMBINE, and 5 is a kind for which no target is kept.
    for (const char* effect : {"FAC_CHAR_EXP", "FAC_CHAR_SP", "FAC_WEAPON_EXP", "FAC_ITEM_COMBINE", "FAC_NEW"}) {
      GameTable::Facility::Param& row = tables.Facilitys.emplace_back();
      row.ID = ++id;
      row.EffectType = effect;
    }
    // A second loop, since a facility points into the table and a table that still grows could
    // move its rows.
    for (const GameTable::Facility::Param& row : tables.Facilitys)
      Own(account.FacilityList(), &FacilityData::TableID, row.ID)->TableData = &row;
  }

  // Returns the new entry, shared with the list, so that a test can look at it later.
  static std::shared_ptr<FriendUserData> Friend(RecordList<FriendUserData>& list, int uuid) {
    return Own(list, &FriendUserData::UUID, uuid);
  }
  // What others of the account's lists say: "friends 1 2, asked 3, asking 4".
  std::string Friends() {
    // Ids appear in list order, so a comparison also covers the order of arrival. An empty list
    // leaves just its name, as in "asked, asking 6".
    std::string text;
    auto add = [&](const char* name, const RecordList<FriendUserData>& list) {
      text += name;
      for (const auto& user : list) text += " " + std::to_string(user->UUID);
    };
    add("friends", account.CommunityData().FriendList);
    add(", asked", account.CommunityData().FriendToAskList);
    add(", asking", account.CommunityData().FriendAskFromUserList);
    return text;
  }
};

TEST_F(LobbyRequestsTest, EachRequestSaysWhatTheScreenAskedFor) {
  FriendUserData visited;
  visited.UUID = 8001;
  visited.RoomSlotNum = 2;
  visited.DBID = 5;
  // Sent along as lastUpTM_ when the faction ranking is asked for.
  account.InfluenceRankData().LaseUpdateTime.time_ = 77;
  const OnReceiveCallBack none;
  // Each row pairs a call with the text it has to produce. Fields left at zero or empty do not
  // appear: cancelling a facility differs from completing it only by the missing facilityItemTID_,
  // and a friend search for "" shows no list at all. The tutorial value 267 is state 11 plus step
  // 1 in the next byte, 11 + 256, and tutorial flag 3 goes out as bit 3, which is 8.
  ExpectSent({
      // Room and facilities
      {[&] { account.Send_SetMainRoomTheme(2, none); }, "ReqSetMainRoomTheme 2"},
      {[&] { account.Send_RoomPurchase(301, none); }, "ReqRoomPurchase 301"},
      {[&] { account.Send_RoomThemeSlotDetailInfo(2, none); }, "ReqRoomThemeSlotDetailInfo 2"},
      {[&] { account.Send_ReqFacilityOperation(1, 7, 3, none); },
       "ReqFacilityOperation {operationValue_:7, facilityTID_:1, operationCnt_:3}"},
      {[&] { account.Send_FacilityItemEquip(4, 900, 2, none); },
       "ReqFacilityOperation {operationValue_:900, facilityTID_:4, operationCnt_:2}"},
      {[&] { account.Send_ReqFacilityComplete(1, 50, none); },
       "ReqFacilityOperationConfirm {facilityTID_:1, clearOperValFlag_:1, facilityItemTID_:50}"},
      {[&] { account.Send_ReqFacilityCancel(1, none); },
       "ReqFacilityOperationConfirm {facilityTID_:1, clearOperValFlag_:1}"},
      {[&] { account.Send_ReqFacilityUpgrade(1, none); }, "ReqFacilityUpgrade 1"},
      {[&] { account.Send_ReqFacilityCardEquip(1, 40, none); },
       "ReqApplyPosCard {cardUID_:40, posValue_:1, posKind_:2}"},
      {[&] { account.Send_ReqFacilityCardRemove(40, none); }, "ReqApplyOutPosCard 40"},
      {[&] { account.Send_ReqDispatchOpen(3, none); }, "ReqDispatchOpen {tids_:[3]}"},
      {[&] { account.Send_ReqDispatchChange(3, none); }, "ReqDispatchChange {tids_:[3]}"},
      {[&] {
         account.Send_ReqDispatchOper(3, {40, 41}, none);
       },
       "ReqDispatchOperation {cardUIDs_:{uids_:[40, 41]}, dispatchTID_:3}"},
      {[&] { account.Send_ReqDispatchOperConfirm(3, none); }, "ReqDispatchOperationConfirm {dispatchTID_:3}"},
      // Mail and friends
      {[&] { account.Send_ReqMailList(20, 30, none); }, "ReqMailList {startIdx_:20, cnt_:30}"},
      {[&] {
         account.Send_ReqMailTakeProductList({11, 12}, none);
       },
       "ReqMailTakeProductList {mailIDs_:{uids_:[11, 12]}}"},
      {[&] { account.Send_ReqCommunityInfoGet(none); }, "ReqCommunityInfoGet"},
      {[&] { account.Send_ReqCommunityUserArenaInfoGet(GameInfo::eCommunityUserInfoGetType::ARENA, {8001}, none); },
       "ReqCommunityUserArenaInfoGet {uids_:{uids_:[8001]}, reqUuid_:7001}"},
      {[&] { account.Send_ReqFriendSuggestList("8001", none); }, "ReqFriendSuggestList {sugUids_:{uids_:[8001]}}"},
      {[&] { account.Send_ReqFriendSuggestList("", none); }, "ReqFriendSuggestList {}"},
      {[&] { account.Send_ReqFriendAsk(8001, none); }, "ReqFriendAsk {tgtUids_:{uids_:[8001]}}"},
      {[&] { account.Send_ReqFriendAskDel({8001}, none); }, "ReqFriendAskDel {tgtUids_:{uids_:[8001]}}"},
      {[&] { account.Send_ReqFriendAnswer(8001, true, none); }, "ReqFriendAnswer {tgtUids_:{uids_:[8001]}, accept_:1}"},
      {[&] { account.Send_ReqFriendKick(8001, none); }, "ReqFriendKick {tgtUids_:{uids_:[8001]}}"},
      {[&] { account.Send_ReqFriendPointGive(none); }, "ReqFriendPointGive"},
      {[&] { account.Send_ReqFriendPointTake({8001}, none); }, "ReqFriendPointTake {tgtUids_:{uids_:[8001]}}"},
      {[&] { account.Send_ReqFriendRoomVisitFlag({8001}, true, none); },
       "ReqFriendRoomVisitFlag {tgtUids_:{uids_:[8001]}, accept_:1}"},
      {[&] { account.Send_ReqFriendRoomInfoGet(visited, none); },
       "ReqFriendRoomInfoGet {tgtUuid_:8001, dbID_:5, roomSlotNum_:2}"},
      // Missions, events, books and factions
      {[&] { account.Send_ReqReflashLoginBonus(none); }, "ReqReflashLoginBonus"},
      {[&] {
         account.Send_ReqRewardTakeAchieve({4, 5}, none);
       },
       "ReqRewardTakeAchieve {tids_:[4, 5]}"},
      {[&] {
         account.Send_ReqRewardWeekMission({1, 9}, none);
       },
       "ReqRewardWeekMission {idxs_:{vals_:[1, 9]}}"},
      {[&] { account.Send_ReqRewardInfluMission({3}, none); }, "ReqRewardInfluMission {idxs_:{vals_:[3]}}"},
      {[&] { account.Send_ReqRewardGllaMission(6, none); }, "ReqRewardGllaMission {groupIDs_:{tids_:[6]}}"},
      {[&] { account.Send_ReqRewardPassMission({6}, none); }, "ReqRewardPassMission {ids_:{tids_:[6]}}"},
      {[&] { account.Send_ReqRewardPass(1, 4, 2, none); }, "ReqRewardPass {passID_:1, rwdEndPT_N_:4, rwdEndPT_S_:2}"},
      {[&] { account.Send_ReqEventRewardReset(9, none); }, "ReqEventRewardReset 9"},
      {[&] { account.Send_ReqEventRewardTake(9, 10, 2, 1, none); },
       "ReqEventRewardTake {eventID_:9, step_:2, idx_:1, cnt_:10}"},
      {[&] { account.Send_ReqBookNewConfirm(2, 500, none); }, "ReqBookNewConfirm {bookTID_:500, bookGroup_:2}"},
      {[&] { account.Send_ReqInfluenceChoice(2, none); }, "ReqInfluenceChoice {tid_:2}"},
      {[&] { account.Send_ReqGetInfluenceInfo(none); }, "ReqGetInfluenceInfo"},
      {[&] { account.Send_ReqGetInfluenceRankInfo(none); },
       "ReqGetInfluenceRankInfo {lastUpTM_:{time_:77}, reqUuid_:7001}"},
      {[&] { account.Send_ReqInfluenceTgtRwd({3}, 2, none); }, "ReqInfluenceTgtRwd {idxs_:{vals_:[3]}, rwdTP_:2}"},
      // Profile and accounts
      {[&] { account.Send_ReqUserMarkList(none); }, "ReqUserMarkList"},
      {[&] { account.Send_ReqUserSetMark(5, none); }, "ReqUserSetMark 5"},
      {[&] { account.Send_ReqUserLobbyThemeList(none); }, "ReqUserLobbyThemeList"},
      {[&] { account.Send_ReqUserSetLobbyTheme(5, none); }, "ReqUserSetLobbyTheme 5"},
      {[&] { account.Send_ReqUserSetName("Veyra", none); }, "ReqUserSetName {str_:Veyra}"},
      {[&] { account.Send_ReqUserSetCommentMsg("hello", none); }, "ReqUserSetCommentMsg {str_:hello}"},
      {[&] { account.Send_ReqSetTutorialVal(11, 1, none); }, "ReqSetTutorialVal 267"},
      {[&] { account.Send_ReqSetTutorialFlag(3, none); }, "ReqSetTutorialFlag 8"},
      {[&] { account.Send_ReqPushNotifiTokenSet("token", none); }, "ReqPushNotifiTokenSet {token_:{str_:token}}"},
      {[&] { account.Send_ReqAccountCode(none); }, "ReqAccountCode"},
      {[&] { account.Send_ReqAccountSetPassword("pass", none); }, "ReqAccountSetPassword {str_:pass}"},
      {[&] { account.Send_ReqLinkAccountList(none); }, "ReqLinkAccountList"},
      {[&] { account.Send_ReqAddLinkAccountAuth(eAccountType::LINE, "me", none); },
       "ReqAddLinkAccountAuth {linkID_:{str_:me}, type_:15}"},
      {[&] { account.Send_ReqGetTotalRelocateCntToNotComplete(none); }, "ReqGetTotlaRelocateCntToNotComplete"},
  });

  // Neither a name nor a negative number sends anything, unlike the empty text above, which asks
  // without ids.
  account.Send_ReqFriendSuggestList("some name", none);  // no id
  account.Send_ReqFriendSuggestList("-5", none);
  EXPECT_FALSE(account.IsProtocolData());
}

TEST_F(LobbyRequestsTest, WithoutAServerSomeWaitAndOthersAreDropped) {
  const OnReceiveCallBack none;
  account.SetConnectValue(false);
  // These leave nothing behind while there is no connection, whereas the friend points below stay
  // and wait. The list is run again after DoInitGame(false).
  const std::function<void()> dropped[] = {
      [&] { account.Send_ReqDispatchOpen(1, none); },     [&] { account.Send_ReqDispatchChange(1, none); },
      [&] { account.Send_ReqDispatchOper(1, {}, none); }, [&] { account.Send_ReqDispatchOperConfirm(1, none); },
      [&] { account.Send_ReqInfluenceChoice(1, none); },  [&] { account.Send_ReqGetInfluenceInfo(none); },
      [&] { account.Send_ReqUserSetLobbyTheme(1, none); }};
  for (const auto& ask : dropped) {
    ask();
    EXPECT_FALSE(account.IsProtocolData());
  }
  account.Send_ReqFriendPointGive(none);
  EXPECT_TRUE(account.IsProtocolData());
  account.ClearProtocolData();

  // DoInitGame(false) sets up play without a server. The first four requests then end without
  // calling back, so the count stays 0; the four after them answer at once with result 0.
  account.DoInitGame(false);
  int answers = 0;
  const OnReceiveCallBack count = [&](int result, const PktMsgType*) { answers += result == 0; };
  account.Send_ReqFriendPointGive(count);
  account.Send_ReqRewardPassMission({1}, count);
  account.Send_ReqPushNotifiTokenSet("token", count);
  account.Send_ReqAccountSetPassword("pass", count);
  for (const auto& ask : dropped) ask();
  EXPECT_EQ(answers, 0);
  account.Send_ReqAccountCode(count);
  account.Send_ReqLinkAccountList(count);
  account.Send_ReqMailList(0, 10, count);
  auto theme = std::make_shared<RoomThemeSlotData>(0, 3);
  account.Send_RoomThemeSlotSave(theme, {}, count);
  EXPECT_EQ(answers, 4);
  // The theme is stored without any answer from outside, as the very object passed in.
  EXPECT_EQ(account.RoomThemeSlotList(), RecordList<RoomThemeSlotData>{theme});
  EXPECT_FALSE(account.IsProtocolData());
}

TEST_F(LobbyRequestsTest, ARoomIsSavedOnceTheServerHasIt) {
  // Gives theme 3 two functions, so that the list of two switches saved below has rows to match.
  tables.RoomFuncs.resize(2);
  for (GameTable::RoomFunc::Param& row : tables.RoomFuncs) row.RoomTheme = 3;
  auto theme = std::make_shared<RoomThemeSlotData>(1, 3);
  theme->RoomThemeFuncList.resize(2);
  // Switch 1 becomes bit 1 of funcStateFlag_, hence the 2 in the text.
  theme->RoomThemeFuncList[1].On = true;
  theme->ArrLightInfo = {9};
  auto figure = std::make_shared<RoomThemeFigureSlotData>(70);
  figure->RoomThemeSlotNum = 1;
  figure->Action1 = 4;
  figure->detailarry = {8, 7};
  account.Send_RoomThemeSlotSave(theme, {figure}, {});
  EXPECT_EQ(sent,
            "ReqRoomThemeSlotSave {themeSlot_:{data_:{stm_:[9]}, funcStateFlag_:2, tableID_:3, slotNum_:1}, "
            "figureSlot_:{infos_:[{tableID_:70, actionID1_:4, themeSlotNum_:1, detail_:{stm_:[8, 7]}}]}}");
  account.ClearProtocolData();
  EXPECT_TRUE(account.RoomThemeSlotList().empty());
  // The answer carries no data: what is stored is the theme and the figure kept since the request.
  // Coming twice, it replaces them instead of adding a second pair.
  for (int saves : {1, 2}) {
    EXPECT_TRUE(Reply(&GameInfo::RecvAckRoomThemeSlotSave)) << saves;
    ASSERT_EQ(account.RoomThemeSlotList().size(), 1u);
    ASSERT_EQ(account.RoomThemeFigureSlotList().size(), 1u);
  }
  EXPECT_TRUE(account.RoomThemeSlotList()[0]->RoomThemeFuncList.at(1).On);
  EXPECT_EQ(account.RoomThemeFigureSlotList()[0]->detailarry, figure->detailarry);
  account.Send_RoomThemeSlotSave(theme, {}, {});
  EXPECT_EQ(sent.find("figureSlot_"), std::string::npos);
  account.ClearProtocolData();

  PktInfoRoomStorePurchase bought;
  bought.infos_.emplace_back().purchase_.tableID_ = 55;
  bought.infos_[0].purchase_.type_ = eREWARDTYPE::ROOMFIGURE;
  bought.userGoodsVal_ = 100;
  bought.userRoomPT_ = 20;
  bought.nowHardCash_ = 3;
  // Of these three, just CASH has a balance to write to, at index 1. NONE and KRW come after it
  // and must leave the 100 where it is, while room points go to index 3 and hard cash to its own
  // field.
  for (eGOODSTYPE type : {eGOODSTYPE::CASH, eGOODSTYPE::NONE, eGOODSTYPE::KRW}) {
    bought.goodsTp_ = type;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckRoomPurchase, bought));
  }
  EXPECT_TRUE(account.HasFigure(55));
  EXPECT_EQ(user.Goods, (std::array<std::int64_t, 10>{0, 100, 0, 20}));
  EXPECT_EQ(user.HardCash, 3);
}

TEST_F(LobbyRequestsTest, FacilitiesWorkAndShowWhatCameOfIt) {
  tables.FacilityItemCombines.emplace_back().ID = 900;
  auto book = Own(account.CardBookList(), &CardBookData::TableID, 500);
  card->TableID = 500;
  // The starting points against which facility 2 shows its gain: the answer's new total of 10 less
  // these 4 gives 6.
  character->PassviePoint = 4;
  const FacilityResultData& result = account.FacilityResultData();
  // One row per run: facility, chosen target, and the uid and level the result has to show.
  // Facility 4 takes recipe 900 and shows what it made, item 60 and 3 of it. Facility 5 keeps no
  // target, and character 999 does not exist, so both show zeros.
  struct {
    int facility;
    std::int64_t target, targetUID;
    int after;
  } const cases[] = {{1, 7, 7, 12}, {2, 7, 7, 6}, {3, 20, 20, 12}, {4, 900, 60, 3}, {5, 7, 0, 0}, {1, 999, 0, 0}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.facility);
    std::shared_ptr<FacilityData> facility = account.GetFacilityData(one.facility);
    // The card sits in facility 1 alone, so the card's favor of 5 shows up only there.
    facility->EquipCardUID = one.facility == 1 ? 40 : 0;
    PktInfoFacilityOperationAck start;
    start.facilityTID_ = one.facility;
    start.operationValue_ = one.target;
    start.operationCnt_ = 2;
    start.endTime_.time_ = 20240501120000000;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckFacilityOperation, start));
    EXPECT_EQ(facility->Stats, +eFACILITYSTATS::USE);
    EXPECT_EQ(facility->Selete, one.facility == 5 ? 0 : one.target);
    // Just the combining facility takes over the 2 from the packet; for the others the run counts
    // as one.
    EXPECT_EQ(facility->OperationCnt, one.facility == 4 ? 2 : 1);
    EXPECT_GT(facility->RemainTime.ticks, 0);

    // The answer is filled in for several kinds at once, and the facility's kind decides what is
    // read: the level 12 for 1 and 3, the value 10 for 2, the added item for 4.
    PktInfoFacilityOperConfirmAck end;
    end.facilityTID_ = one.facility;
    end.operEndFlag_ = true;
    end.operEffExpLv_.lv_ = 12;
    end.retValue1_ = 10;
    end.logAddItem_.infos_.emplace_back().tid_ = 60;
    end.logAddItem_.infos_[0].addCnt_ = 3;
    end.cardBook_.infos_.emplace_back().tableID_ = 500;
    end.cardBook_.infos_[0].favorLv_ = 5;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckFacilityOperationConfirm, end));
    EXPECT_EQ(facility->Stats, +eFACILITYSTATS::WAIT);
    EXPECT_EQ(facility->Selete, 0);
    EXPECT_EQ(result.TargetUID, one.targetUID);
    EXPECT_EQ(result.TargetAfterLevel, one.after);
    EXPECT_EQ(result.CardAfterLevel, one.facility == 1 ? 5 : 0);
  }
  EXPECT_EQ(character->Level, 12);
  EXPECT_EQ(character->PassviePoint, 10);
  EXPECT_EQ(weapon->Level, 12);
  EXPECT_EQ(book->FavorLevel, 5);

  // A cancelled run shows nothing; of a facility that isn't there, nothing is taken.
  PktInfoFacilityOperConfirmAck cancelled;
  cancelled.facilityTID_ = 2;
  cancelled.userGold_ = 70;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFacilityOperationConfirm, cancelled));
  // Still the 1 of the last finished run, since the cancelled one was in facility 2.
  EXPECT_EQ(result.FacilityID, 1);
  cancelled.facilityTID_ = 99;
  cancelled.userGold_ = 1;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFacilityOperationConfirm, cancelled));
  PktInfoFacilityOperationAck unknown;
  unknown.facilityTID_ = 99;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFacilityOperation, unknown));
  EXPECT_EQ(Gold(), 70);

  PktInfoFacilityUpgrade upgrade;
  // The unknown 99 comes first to show that it does not stop the two after it: 3 + 3 levels.
  for (int id : {99, 1, 2}) {
    PktInfoFacilityUpgrade::Piece& piece = upgrade.infos_.emplace_back();
    piece.facilityTID_ = id;
    piece.resultLv_ = 3;
  }
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFacilityUpgrade, upgrade));
  EXPECT_EQ(account.GetFacilityData(1)->Level + account.GetFacilityData(2)->Level, 6);
}

TEST_F(LobbyRequestsTest, MailsBringTheirProducts) {
  PktInfoMail page;
  page.maxCnt_ = 30;
  for (int uid : {11, 12}) {
    PktInfoMail::Piece& mail = page.infos_.emplace_back();
    mail.mailUID_ = uid;
    mail.productInfo_.type_ = eREWARDTYPE::ITEM;
    mail.productInfo_.index_ = uid * 10;
    mail.productInfo_.value_ = 2;
  }
  // Reading the same page again adds no copies. The total of 30 is the server's figure, not the
  // length of the list.
  for (int times : {1, 2}) EXPECT_TRUE(Reply(&GameInfo::RecvAckMailList, page)) << times;
  EXPECT_EQ(account.MailList().size(), 2u);
  EXPECT_EQ(account.MailTotalCount, 30);

  PktInfoMailProductTake taken;
  // Mail 99 is unknown and skipped. The reward shown comes from mail 12 itself, index 12 * 10, so
  // the mail must be read before it is removed; the goods in the product only change the balance.
  taken.delList_.uids_ = {99, 12};
  taken.mails_.maxCnt_ = 28;
  taken.mails_.infos_.push_back(page.infos_[0]);
  taken.takeProduct_.goodsInfos_.resize(1);
  taken.takeProduct_.retGoods[0] = 50;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckMailTakeProductList, taken));
  ASSERT_EQ(account.RewardList().size(), 1u);
  EXPECT_EQ(account.RewardList()[0].Index, 120);
  EXPECT_EQ(account.MailList().size(), 1u);
  EXPECT_EQ(account.MailTotalCount, 28);
  EXPECT_EQ(Gold(), 50);

  // State 10 with step 0 is special: the request reports 267, state 11 with step 1 (11 + 256),
  // while the account itself moves to 266, state 10 with step 1. The same local move happens
  // without a server.
  user.TutorialNum = 10;
  account.Send_ReqMailList(0, 5, {});
  EXPECT_EQ(sent, "ReqMailList {tutoVal_:267, cnt_:5}");
  EXPECT_EQ(user.TutorialNum, 266);
  account.ClearProtocolData();
  account.DoInitGame(false);
  user.TutorialNum = 10;
  account.Send_ReqMailList(0, 5, {});
  EXPECT_EQ(user.TutorialNum, 266);
}

TEST_F(LobbyRequestsTest, FriendsComeAndGo) {
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Lobby;
  CommunityData& community = account.CommunityData();
  std::shared_ptr<FriendUserData> first = Friend(community.FriendList, 1);
  for (int uuid : {2, 3, 4}) Friend(community.FriendToAskList, uuid);
  // User 4 stands in both lists, asked and asking, so one refusal has to clear both.
  for (int uuid : {4, 5, 6}) Friend(community.FriendAskFromUserList, uuid);

  PktInfoCommuAnswer answer;
  // 99 is in no list and is skipped; 5 goes to the end of the friends.
  answer.tgtUids_.uids_ = {99, 5};
  answer.accept_ = true;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFriendAnswer, answer));
  EXPECT_EQ(Friends(), "friends 1 5, asked 2 3 4, asking 4 6");
  answer.tgtUids_.uids_ = {4};
  answer.accept_ = false;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFriendAnswer, answer));
  EXPECT_EQ(Friends(), "friends 1 5, asked 2 3, asking 6");

  PktInfoCommuAnswerNoti answered;
  // Answers of others to the account's own questions: 2 accepts and becomes a friend, 3 refuses
  // and is dropped. 6 was not asked, so the yes changes nothing and 6 stays among those asking.
  for (auto [uuid, accepts] : {std::pair(2, true), {3, false}, {6, true}}) {
    answered.uuidInAsk_ = uuid;
    answered.accept_ = accepts;
    EXPECT_TRUE(account.RecvNotiFriendAnswer(answered));
  }
  EXPECT_EQ(Friends(), "friends 1 5 2, asked, asking 6");

  PktInfoCommuKick kick;
  kick.tgtUids_.uids_ = {5, 99};
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFriendKick, kick));
  PktInfoCommuKickNoti kicked;
  kicked.reqUuid_ = 2;
  EXPECT_TRUE(account.RecvNotiFriendKick(kicked));
  EXPECT_EQ(Friends(), "friends 1, asked, asking 6");

  PktInfoFriendFlagUpdateNoti flag;
  flag.flag_.flagIdx_ = 1;
  flag.flag_.onFlag_ = true;
  // The flag notice returns true even for 99, who is no friend, but the arena notice tells the two
  // apart.
  for (int uuid : {99, 1}) {
    flag.reqUuid_ = uuid;
    EXPECT_TRUE(account.RecvNotiFriendFlagUpdate(flag));
    EXPECT_EQ(account.RecvNotiCommunityUserArenaOn(uuid), uuid == 1);
  }
  EXPECT_TRUE(first->FriendRoomFlagWithMyRoom && first->HasArenaInfo);

  PktInfoFriendPointTakeAck points;
  // Beyond 32 bits, so the balance has to be kept in 64.
  points.userFriPoint_ = 5'000'000'000;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFriendPointTake, points));
  EXPECT_EQ(user.Goods[+eGOODSTYPE::FRIENDPOINT], 5'000'000'000);
}

TEST_F(LobbyRequestsTest, TwoWhoAskEachOtherBecomeFriendsOnce) {
  CommunityData& community = account.CommunityData();
  Friend(community.FriendToAskList, 7);
  Friend(community.FriendAskFromUserList, 7);
  PktInfoCommuAnswer answer;
  answer.tgtUids_.uids_ = {7};
  answer.accept_ = true;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckFriendAnswer, answer));
  PktInfoCommuAnswerNoti answered;
  answered.uuidInAsk_ = 7;
  answered.accept_ = true;
  // Both sides said yes. The second yes finds 7 already a friend and must not add another entry.
  EXPECT_TRUE(account.RecvNotiFriendAnswer(answered));
  EXPECT_EQ(Friends(), "friends 7, asked, asking");
}

TEST_F(LobbyRequestsTest, AFriendBecomesTheArenasOpponent) {
  PktInfoCommuUserArenaInfoAck teams;
  account.CommunityUserInfoGetType = GameInfo::eCommunityUserInfoGetType::ARENA;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckCommunityUserArenaInfoGet, teams));  // nobody
  teams.infos_.emplace_back().userInfo_.uuid_ = 8001;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckCommunityUserArenaInfoGet, teams));
  EXPECT_EQ(account.MatchTeam().UUID, 8001);
  // The packet brings no badges, yet slot 2 of the team holds an entry that carries its own slot
  // number.
  EXPECT_EQ(account.MatchTeam().badgelist.at(2)->PosSlotNum, 2);
  // What was asked for decides where the answer goes: for ARENATOWER the arena's opponent stays
  // 8001.
  account.CommunityUserInfoGetType = GameInfo::eCommunityUserInfoGetType::ARENATOWER;
  teams.infos_[0].userInfo_.uuid_ = 8002;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckCommunityUserArenaInfoGet, teams));
  EXPECT_EQ(account.MatchTeam().UUID, 8001);
}

TEST_F(LobbyRequestsTest, TheWeeksRewardsAreShownOnce) {
  GameTable::WeeklyMissionSet::Param& set = tables.WeeklyMissionSets.emplace_back();
  set.SetID = 2;
  set.RewardGroupID = 50;
  for (int i = 0; i < 12; ++i) {
    GameTable::Random::Param& row = tables.Randoms.emplace_back();
    // Row 4 belongs to another group, so positions within group 50 shift after it: the fifth is
    // product 5, the tenth product 10.
    row.GroupID = i == 4 ? 51 : 50;
    row.ProductIndex = i;
  }
  account.WeekMissionData().fWeekMissionSetID = 2;
  // Bits of the flag are positions in the reward group, and only bits that were not set in the
  // previous flag are shown. 0b1001 gives products 0 and 3, the repeat gives none, and 0b10001
  // adds bit 4, product 5. In the last flag bits 9 and 10 are new, but just bit 9 yields a reward,
  // product 10.
  struct {
    std::uint32_t flag;
    std::vector<int> rewards;
  } const cases[] = {{0b1001, {0, 3}}, {0b1001, {}}, {0b10001, {5}}, {1 << 9 | 1 << 10 | 1, {10}}};
  for (const auto& one : cases) {
    EXPECT_TRUE(Reply(&GameInfo::RecvAckRewardWeekMission, one.flag));
    std::vector<int> rewards;
    for (const RewardData& reward : account.RewardList()) rewards.push_back(reward.Index);
    EXPECT_EQ(rewards, one.rewards);
    EXPECT_EQ(account.WeekMissionData().fMissionRewardFlag, one.flag);
  }
}

TEST_F(LobbyRequestsTest, EventsFollowTheirKind) {
  for (auto [id, kind] : {std::pair(9, 1), {10, 2}, {11, 3}}) {
    GameTable::EventSet::Param& row = tables.EventSets.emplace_back();
    row.EventID = id;
    row.EventType = kind;
  }
  std::vector<std::shared_ptr<EventSetData>> events;
  for (auto [id, step] : {std::pair(9, 1), {10, 1}, {11, 1}, {11, 2}})
    events.push_back(account.EventSetDataList().emplace_back(std::make_shared<EventSetData>(id, step)));

  PktInfoEventRewardTake prize;
  // The three kinds differ in how a record is found. Event 9, kind 1, takes the 7 although its
  // record is at step 1; event 10, kind 2, ignores it; event 11, kind 3, takes it in the record of
  // step 2 alone. 99 adds nothing.
  for (int id : {99, 9, 10, 11}) {
    PktInfoEventReward::Piece& piece = prize.reward_.infos_.emplace_back();
    piece.tableID_ = id;
    piece.step_ = 2;
    piece.value_ = 7;
  }
  EXPECT_TRUE(Reply(&GameInfo::RecvAckEventRewardTake, prize));
  std::vector<int> counts;
  for (const auto& event : events) counts.push_back(event->Count);
  EXPECT_EQ(counts, (std::vector{7, 0, 0, 7}));
  EXPECT_EQ(account.EventSetDataList().size(), 4u);

  PktInfoEventRewardReset reset;
  reset.eventID_ = 9;
  reset.update_.infos_.emplace_back().tableID_ = 9;
  reset.update_.infos_[0].step_ = 3;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckEventRewardReset, reset));
  EXPECT_EQ(events[0]->RewardStep, 3);
  reset.eventID_ = 99;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckEventRewardReset, reset));
}

TEST_F(LobbyRequestsTest, MissionsAndBooksFollowTheServer) {
  PktInfoLoginBonus bonus;
  // One second before the year ends: the next day begins on 1 January 2025, so the step must carry
  // through month and year.
  bonus.lastLoginBonusTime_.time_ = 20241231235959000;
  bonus.totalLoginCnt_ = 8;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckReflashLoginBonus, bonus));
  EXPECT_EQ(account.ServerData().DayRemainTime, DateTime::Of(2025, 1, 1));
  EXPECT_EQ(user.LoginTotalCount, 8);

  auto book = Own(account.WeaponBookList(), &WeaponBookData::TableID, 500);
  auto other = Own(account.CardBookList(), &CardBookData::TableID, 500);
  PktInfoBookNewConfirm seen;
  seen.bookTID_ = 500;
  seen.retStateFlag_ = 1;
  // The weapon and the card share table id 500, so the group has to pick the book. Monster and
  // None touch neither of the two.
  for (eBookGroup group : {eBookGroup::Weapon, eBookGroup::Monster, eBookGroup::None}) {
    seen.bookGroup_ = group;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckBookNewConfirm, seen));
  }
  EXPECT_EQ(book->StateFlag, 1);
  EXPECT_EQ(other->StateFlag, 0);

  PktInfoInfluChangeList::Piece change;
  change.addInfo_.influID_ = 2;
  // 7001 is the account's own id, the one its requests send as reqUuid_. The change for 7002, with
  // faction 3, belongs to someone else and is ignored.
  for (int uuid : {7001, 7002}) {
    change.uuid_ = uuid;
    EXPECT_TRUE(account.RecvNotiUserInfluMissionChange(change));
    change.addInfo_.influID_ = 3;
  }
  EXPECT_EQ(account.InfluenceMissionData().InfluID, 2u);

  // Of two login bonuses that went on, the first is shown.
  for (int group : {31, 32}) {
    auto mission = Own(account.ServerData().GuerrillaMissionList, &GuerrillaMissionData::GroupID, group);
    mission->Type = "GM_LoginBonus";
  }
  PktInfoMission::Guerrilla progress;
  // First means first in this packet, so 32 is shown although 31 leads the server's list. 30 has
  // no mission there and still gets its progress record.
  for (int group : {30, 32, 31}) progress.infos_.emplace_back().groupID_ = group;
  EXPECT_TRUE(account.RecvNotiUpdateGllaMission(progress));
  std::vector<bool> shown;
  for (const auto& mission : account.GllaMissionList()) shown.push_back(mission->LoginBonusDisplayFlag);
  EXPECT_EQ(shown, (std::vector{false, true, false}));
  EXPECT_FALSE(account.IsProtocolData());  // there is no mail to report

  PktInfoArenaSeasonTime season;
  account.ServerData().ArenaSeasonEndTime = DateTime::Now();
  // The packet has no times set, so the old end of the season is wiped instead of kept.
  EXPECT_TRUE(account.RecvNotiUpdateArenaTime(season));
  EXPECT_EQ(account.ServerData().ArenaSeasonEndTime, DateTime());
}

TEST_F(LobbyRequestsTest, ProfileAndTutorialAreAsTheServerSays) {
  PktInfoStr text;
  text.str_ = "Veyra";
  EXPECT_TRUE(Reply(&GameInfo::RecvAckUserSetName, text));
  EXPECT_EQ(user.NickName, "Veyra");
  PktInfoTIDList marks;
  marks.tids_ = {5, 6};
  // A second copy of the list replaces the first instead of adding to it.
  for (int times : {1, 2}) EXPECT_TRUE(Reply(&GameInfo::RecvAckUserMarkList, marks)) << times;
  EXPECT_EQ(account.UserMarkList(), (std::vector{5, 6}));

  // Sending state 11 clears this at once, before an answer; state 10 leaves it.
  account.CharSelete = true;
  account.Send_ReqSetTutorialVal(10, 1, {});
  EXPECT_TRUE(account.CharSelete);
  account.ClearProtocolData();
  account.Send_ReqSetTutorialVal(11, 1, {});
  EXPECT_FALSE(account.CharSelete);
  EXPECT_TRUE(Reply(&GameInfo::RecvAckSetTutorialVal, 267u));
  EXPECT_EQ(user.GetTutorialState(), 11);
  // The bit is set as the request goes out: 1 << 3 is 8. The answer then replaces the whole value,
  // so 1 remains and not 9.
  account.Send_ReqSetTutorialFlag(3, {});
  EXPECT_EQ(user.TutorialFlag, 8);
  EXPECT_TRUE(Reply(&GameInfo::RecvAckSetTutorialFlag, std::uint64_t{1}));
  EXPECT_EQ(user.TutorialFlag, 1);
}

TEST_F(LobbyRequestsTest, AnAccountMovesToThisDevice) {
  PktInfoStr code, password;
  code.str_ = "ABC";
  EXPECT_TRUE(Reply(&GameInfo::RecvAckAccountCode, code, password));
  EXPECT_EQ(user.AccountCode, "ABC");
  EXPECT_FALSE(user.PasswordSet);

  // The link's answer comes while another request waits, and leaves it alone.
  int called = 0;
  const OnReceiveCallBack count = [&](int, const PktMsgType*) { ++called; };
  // A value left over from the old account's screens, which the move has to clear.
  UIValue::Instance().SetValue(UIValue::EParamType::CharUID, 7);
  account.Send_ReqUserMarkList({});
  account.Send_ReqGetUserInfoFromAccountLink(eAccountType::DEFAULT, "ABC", "secret", count);
  EXPECT_EQ(sent.find("ReqGetUserInfoFromAccountLink {linkID_:{str_:ABC}, password_:{str_:secret}"), 0u);
  PktInfoUserInfoFromLinkAck link;
  link.uuid_ = 9001;
  // Handed over directly, since the request in the queue is the mark list; the link's own callback
  // runs all the same.
  EXPECT_TRUE(account.RecvAckGetUserInfoFromAccountLink(link));
  EXPECT_EQ(called, 1);
  EXPECT_EQ(Preferences::GetText("User_AccountUUID"), "9001");
  EXPECT_FALSE(UIValue::Instance().ContainsKey(UIValue::EParamType::CharUID));
  EXPECT_TRUE(account.IsProtocolData());
  account.ClearProtocolData();

  // A sign-in on a desktop goes on with the login, whose requests find the queue free.
  account.SetCallBackList("Send_ReqLogin", count);
  account.Send_ReqAddLinkAccountAuth(eAccountType::STEAM, "me", {});
  PktInfoAccountLinkInfo added;
  added.type_ = eAccountType::STEAM;
  EXPECT_TRUE(account.RecvAckAddLinkAccountAuth(added));
  EXPECT_EQ(called, 2);
  EXPECT_FALSE(account.IsProtocolData());
  added.type_ = eAccountType::LINE;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckAddLinkAccountAuth, added));
}

TEST_F(LobbyRequestsTest, AnAccountLeavesTheJapaneseServiceForAnother) {
  AppMgr& app = AppMgr::Instance();
  app.AddContentFlag(eContentType::SERVER_RELOCATE);
  // Tries both relocation requests and returns the names that went out, with nothing before the
  // semicolon for one that was held back: ";;" means neither.
  const auto ask = [&] {
    std::string all;
    for (bool completes : {false, true}) {
      sent.clear();
      // Without clearing, the first request would still be waiting when the second is tried.
      account.ClearProtocolData();
      if (completes)
        account.Send_ReqRelocateUserComplate("me", "pass", {});
      else
        account.Send_ReqRelocateUserInfoSet("me", "pass", {});
      all += sent.substr(0, sent.find(' ')) + ";";
    }
    return all;
  };
  app.configData = nullptr;
  EXPECT_EQ(ask(), ";;");
  Config config;
  app.configData = &config;
  // A newly made Config lets only the start of the move through, the Global service only its end.
  EXPECT_EQ(ask(), "ReqRelocateUserInfoSet;;");
  config.m_ServiceType = Config::eServiceType::Global;
  EXPECT_EQ(ask(), ";ReqRelocateUserComplate;");

  PktInfoRelocateUser moved;
  moved.uuid_ = 9002;
  EXPECT_TRUE(account.RecvAckRelocateUserComplate(moved));
  EXPECT_EQ(Preferences::GetText("User_AccountUUID"), "9002");
  EXPECT_TRUE(account.IsProtocolData());  // until the title logs in
}

}  // namespace
