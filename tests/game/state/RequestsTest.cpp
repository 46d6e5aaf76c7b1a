/*
 * Checks what GameInfo sends for each action of a screen and what it does with the answers.
 * Requests are compared as text through ExpectSent or `sent`; answers are records filled by hand
 * and given to the RecvAck methods, mostly through Reply. The tests share the GameInfo instance,
 * which the fixture sets up anew, and within a test the state carries over from one step to the
 * next. Id 999 stands for something the account doesn't own: some replies skip it and still end
 * the request, others refuse it and leave the request waiting.
 */
#include "engine/services/Analytics.h"
#include "game/data/BookData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/StageClearData.h"
#include "game/data/TeamData.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserBattleData.h"
#include "game/rules/GameSupport.h"
#include "tests/game/state/RequestsFixture.h"

namespace {

using RequestsTest = RequestsFixture;

// The texts leave out zeros, so a field that isn't named was sent as zero or empty. In ReqStageEnd
// the flags true, false, true show as mission0_ and mission2_ alone.
TEST_F(RequestsTest, EachRequestSaysWhatTheScreenAskedFor) {
  character->EquipSkill = {101, 0, 103, 0};
  weapon->SlotGemUID = {30, 0, 31, 0};
  // The score of the opponent isn't an argument of Send_ReqArenaGameEnd. It is taken from here and
  // appears as enemyScore_.
  account.MatchTeam().Score = 1500;
  const std::vector<MatItemData> items{{item, 3}};
  const OnReceiveCallBack none;
  // Some arguments are translated on the way. Send_ReqSkillLvUpWeapon puts its last id among the
  // weapons for kind 1 and among the items, with count 1, for kind 0. State 3 of a card's favour
  // goes out as stateIdx_ 13, and a badge for the arena gets the user's own id 7001 as posValue_.
  ExpectSent({
      {[&] { account.Send_ReqChangeMainChar(7, none); }, "ReqChangeMainChar 7"},
      {[&] { account.Send_ReqGradeUpChar(7, none); }, "ReqGradeUpChar 7"},
      {[&] { account.Send_ReqSetMainCostumeChar(7, 31, 2, 5, false, none); },
       "ReqSetMainCostumeChar {costumeTID_:31, skinColor_:{cuid_:7, skinStateFlag_:5, costumeClr_:2}}"},
      {[&] { account.Send_ReqEquipWeaponChar(7, 2, 5, 20, 0, 900, 901, none); },
       "ReqEquipWeaponChar {wpns_:[{wpnUID_:20, wpnSkin_:900}, {wpnSkin_:901}], skinColor_:{cuid_:7, skinStateFlag_:5, "
       "costumeClr_:2}}"},
      {[&] {
         // One slot differs from the skills worn now, 104 instead of 101, yet all four slots are
         // sent, the empty ones included.
         account.Send_ReqApplySkillInChar(7, {104, 0, 103, 0}, none);
       },
       "ReqApplySkillInChar {cuid_:7, skilTIDs_:[104, 0, 103, 0]}"},
      {[&] { account.Send_ReqLvUpSkill(7, 105, none); }, "ReqLvUpSkill {cuid_:7, skillTID_:105}"},
      {[&] { account.Send_ReqLvUpUserSkill(6, none); }, "ReqLvUpUserSkill {tid_:6}"},
      {[&] { account.Send_ReqResetUserSkill(none); }, "ReqResetUserSkill"},
      {[&] { account.Send_ReqStageStart(101, 7, 2, none); },
       "ReqStageStart {cuid_:7, stageTID_:101, ticketMultipleIdx_:2}"},
      {[&] { account.Send_ReqStageEnd(101, 7, 65000, 12, 3, true, false, true, none); },
       "ReqStageEnd {clearTime_Ms:65000, dropGoldItemCnt_:12, nTakeBoxCnt_:3, mission0_:1, mission2_:1}"},
      {[&] { account.Send_ReqTimeAtkRankerDetail(601, 8001, none); },
       "ReqTimeAtkRankerDetail {uuid_:8001, stageID_:601}"},
      {[&] { account.Send_ReqArenaSeasonPlay(none); }, "ReqArenaSeasonPlay"},
      {[&] {
         // A team has three places, so the fourth id is dropped. The 0 in the middle stays,
         // because the position counts.
         account.Send_ReqSetArenaTeam({7, 0, 9, 10}, 4, none);
       },
       "ReqSetArenaTeam {CUIDs_:[7, 0, 9], cardFrmtID_:4}"},
      {[&] {
         // Item 61 isn't in the account; the ids go out as the screen gave them.
         account.Send_ReqArenaGameStart({60, 61}, true, none);
       },
       "ReqArenaGameStart {useItemUIDs_:[60, 61], useBattleCoinBuff_:1}"},
      {[&] { account.Send_ReqArenaGameEnd(2, 30000, false, none); },
       "ReqArenaGameEnd {playTime_Ms_:30000, enemyScore_:1500, result_:2}"},
      {[&] { account.Send_ReqArenaEnemySearch(none); }, "ReqArenaEnemySearch"},
      {[&] { account.Send_ReqArenaRankingList(77, none); }, "ReqArenaRankingList 77"},
      {[&] { account.Send_ReqArenaRankerDetail(8001, none); }, "ReqArenaRankerDetail 8001"},
      {[&] { account.Send_ReqAddItemSlot(none); }, "ReqAddItemSlot"},
      {[&] { account.Send_ReqSellItemList(60, 4, none); }, "ReqSellItem {infos_:[{itemUID_:60, sellCnt_:4}]}"},
      {[&] { account.Send_ReqUseItem(60, 4, 2, none); }, "ReqUseItem {item_:{uid_:60, cnt_:4}, value1_:2}"},
      {[&] {
         account.Send_ReqSellWeaponList({20, 21}, none);
       },
       "ReqSellWeapon {infos_:[{weaponUID_:20}, {weaponUID_:21}]}"},
      {[&] {
         // Ids and flags belong together by position. Weapon 21 gets false, which the text leaves
         // out.
         account.Send_ReqSetLockWeaponList({20, 21}, {true, false}, none);
       },
       "ReqSetLockWeapon {infos_:[{weaponUID_:20, lock_:1}, {weaponUID_:21}]}"},
      {[&] { account.Send_ReqLvUpWeapon(20, true, {21}, items, none); },
       "ReqLvUpWeapon {maters_:{uids_:[21]}, materItems_:{infos_:[{uid_:60, cnt_:3}]}, targetUID_:20}"},
      {[&] { account.Send_ReqWakeWeapon(20, none); }, "ReqWakeWeapon {targetUID_:20}"},
      {[&] { account.Send_ReqSkillLvUpWeapon(20, 1, 21, none); },
       "ReqSkillLvUpWeapon {maters_:{uids_:[21]}, targetUID_:20}"},
      {[&] { account.Send_ReqSkillLvUpWeapon(20, 0, 60, none); },
       "ReqSkillLvUpWeapon {materItems_:{infos_:[{uid_:60, cnt_:1}]}, targetUID_:20}"},
      {[&] {
         // Passes the very gems that the weapon holds already; the request is sent all the same,
         // with its empty slots.
         account.Send_ReqApplyGemInWeapon(20, weapon->SlotGemUID, {0, 1, 2, 3}, none);
       },
       "ReqApplyGemInWeapon {gemUIDs_:[30, 0, 31, 0], weaponUID_:20}"},
      {[&] { account.Send_ReqSellGemList({30}, none); }, "ReqSellGem {infos_:[{gemUID_:30}]}"},
      {[&] {
         // Two gems but one flag: the pairs end with the shorter list, so gem 31 isn't sent.
         account.Send_ReqSetLockGemList({30, 31}, {true}, none);
       },
       "ReqSetLockGem {infos_:[{gemUID_:30, lock_:1}]}"},
      {[&] { account.Send_ReqLvUpGem(30, {31}, none); }, "ReqLvUpGem {maters_:{uids_:[31]}, targetUID_:30}"},
      {[&] { account.Send_ReqWakeGem(30, none); }, "ReqWakeGem {targetUID_:30}"},
      {[&] { account.Send_ReqResetOptGem(30, 2, none); }, "ReqResetOptGem {gemUID_:30, slotIdx_:2}"},
      {[&] { account.Send_ReqResetOptSelectGem(30, true, none); }, "ReqResetOptSelectGem {gemUID_:30, newFlag_:1}"},
      {[&] { account.Send_ReqApplyPosCard(40, 7, 2, none); },
       "ReqApplyPosCard {cardUID_:40, posValue_:7, posKind_:1, slotNum_:2}"},
      {[&] { account.Send_ReqApplyOutPosCard(40, none); }, "ReqApplyOutPosCard 40"},
      {[&] { account.Send_ReqSellCardList({40}, none); }, "ReqSellCard {infos_:[{cardUID_:40}]}"},
      {[&] { account.Send_ReqSetLockCardList({40}, {true}, none); },
       "ReqSetLockCard {infos_:[{cardUID_:40, lock_:1}]}"},
      {[&] { account.Send_ReqChangeCardType(40, 3, eGOODSTYPE::CASH, none); },
       "ReqChangeTypeCard {cardUID_:40, type_:3, goodsTP_:1}"},
      {[&] { account.Send_ReqLvUpCard(40, false, {41}, {}, none); },
       "ReqLvUpCard {maters_:{uids_:[41]}, targetUID_:40}"},
      {[&] { account.Send_ReqSkillLvUpCard(40, 1, 41, none); },
       "ReqSkillLvUpCard {maters_:{uids_:[41]}, targetUID_:40}"},
      {[&] { account.Send_ReqWakeCard(40, none); }, "ReqWakeCard {targetUID_:40}"},
      {[&] { account.Send_ReqFavorLvRewardCard(500, 3, none); }, "ReqFavorLvRewardCard {tid_:500, stateIdx_:13}"},
      {[&] { account.Send_ReqApplyPosBadge(50, 1, eContentsPosKind::ARENA, none); },
       "ReqApplyPosBadge {badgeUID_:50, posValue_:7001, posKind_:10, slotNum_:1}"},
      {[&] { account.Send_ReqApplyOutPosBadge(50, none); }, "ReqApplyOutPosBadge {badgeUID_:50}"},
      {[&] { account.Send_ReqSellBadge({50}, none); }, "ReqSellBadge {infos_:[{badgeUID_:50}]}"},
      {[&] { account.Send_ReqSetLockBadge({50}, {true}, none); }, "ReqSetLockBadge {infos_:[{badgeUID_:50, lock_:1}]}"},
      {[&] { account.Send_ReqUpgradeBadge(50, none); }, "ReqUpgradeBadge {badgeUID_:50}"},
      {[&] { account.Send_ReqResetUpgradeBadge(50, none); }, "ReqResetUpgradeBadge {badgeUID_:50}"},
      {[&] { account.Send_ReqStorePurchase(300, true, none); }, "ReqStorePurchase {storeID_:300}"},
      {[&] { account.Send_ReqStorePurchaseInApp("receipt", 301, none); },
       "ReqStorePurchaseInApp {receipt_:{str_:receipt}, storeID_:301, inappKind_:1}"},
  });
}

TEST_F(RequestsTest, WithoutAServerTheLocalOneAnswersOrNobody) {
  // From here on nothing may reach the facades. The check of `sent` at the end covers the whole
  // test.
  account.SetConnectValue(false);
  account.Send_ReqChangeCardType(40, 3, eGOODSTYPE::CASH, {});
  EXPECT_FALSE(account.IsProtocolData());  // never waits for the reconnect
  // Unlike the card request, the end of a stage stays in the queue and sets a flag, so the result
  // of the run isn't lost with the connection.
  account.Send_ReqStageEnd(101, 7, 1, 0, 0, true, true, true, {});
  EXPECT_TRUE(account.IsReqStageEndReConnect);
  EXPECT_TRUE(account.IsProtocolData());
  account.ClearProtocolData();

  // Now the account plays without a server. The two requests below get no answer from the local
  // one, so the counter stays at 0.
  account.DoInitGame(false);
  int answers = 0;
  const OnReceiveCallBack count = [&](int, const PktMsgType*) { ++answers; };
  account.Send_ReqLvUpUserSkill(6, count);
  account.Send_ReqChangeCardType(40, 3, eGOODSTYPE::CASH, count);
  EXPECT_EQ(answers, 0);
  // Character 999 doesn't exist. A refusal must still free the queue, or it would block each later
  // request.
  account.Send_ReqGradeUpChar(999, count);  // refused
  EXPECT_FALSE(account.IsProtocolData());   // and the next one gets its turn
  EXPECT_EQ(sent, "");
}

TEST_F(RequestsTest, RepliesChangeTheCharacter) {
  PktInfoCharGradeUp grade;
  grade.cuid_ = 7;
  grade.resultGrade_ = 3;
  // The entry names no goods type, and the default one is gold, as the check of Gold() shows.
  grade.retGoods_.infos_.emplace_back().value_ = 900;
  grade.maters_.infos_.emplace_back().uid_ = 60;
  // This is what remains, not what was used: the count goes from 9 to 5.
  grade.maters_.infos_[0].remainCnt_ = 5;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckGradeUpChar, grade));
  EXPECT_EQ(character->Grade, 3);
  EXPECT_EQ(Gold(), 900);
  EXPECT_EQ(item->Count, 5);

  PktInfoCharEquipWeapon weapons;
  weapons.skinColor_.cuid_ = 7;
  weapons.skinColor_.costumeClr_ = 2;
  // Entry 0 is the main weapon and entry 1 the second one, of which this reply sets the skin
  // alone.
  weapons.wpns_[0].wpnUID_ = 21;
  weapons.wpns_[1].wpnSkin_ = 901;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckEquipWeaponChar, weapons));
  EXPECT_EQ(character->EquipWeaponUID, 21);
  EXPECT_EQ(character->EquipWeapon2SkinTID, 901);
  EXPECT_EQ(character->CostumeColor, 2);

  PktInfoSkillLvUp skill;
  skill.cuid_ = 7;
  skill.skillTID_ = 105;
  skill.skillPT_ = 4;
  // The first round adds the skill to the list. The second must find it there and raise it, so the
  // size stays 1.
  for (int level : {1, 2}) {  // learnt, then raised
    skill.resultLv_ = level;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckLvUpSkill, skill));
    ASSERT_EQ(character->PassvieList.size(), 1u);
    EXPECT_EQ(character->PassvieList[0].SkillLevel, level);
  }
  EXPECT_EQ(character->PassviePoint, 4);
  EXPECT_TRUE(Reply(&GameInfo::RecvAckChangeMainChar, std::uint64_t{7}));
  EXPECT_EQ(user.MainCharUID, 7);

  // Of a character that the account doesn't own, nothing is taken and the request goes on waiting.
  grade.cuid_ = weapons.skinColor_.cuid_ = skill.cuid_ = 8;
  // A gold value of 1 is the trace that a refused reply would leave if it were applied in part.
  grade.retGoods_.infos_[0].value_ = skill.userGold_ = 1;
  EXPECT_FALSE(Reply(&GameInfo::RecvAckChangeMainChar, std::uint64_t{8}));
  EXPECT_FALSE(Reply(&GameInfo::RecvAckGradeUpChar, grade));
  EXPECT_FALSE(Reply(&GameInfo::RecvAckEquipWeaponChar, weapons));
  EXPECT_FALSE(Reply(&GameInfo::RecvAckLvUpSkill, skill));
  EXPECT_EQ(user.MainCharUID, 7);
  // The 900 from the first reply became 0 with the accepted skill replies, whose userGold_ was
  // left at zero. The refused ones didn't make it 1.
  EXPECT_EQ(Gold(), 0);
}

TEST_F(RequestsTest, AStageRunIsWonOrLost) {
  // Stage 102 counts as cleared before and 101 doesn't, which decides bFastStageClear in the two
  // starts below.
  Own(account.StageClearList(), &StageClearData::TableID, 102);
  account.Send_ReqStageStart(102, 7, 1, {});
  EXPECT_FALSE(account.bFastStageClear);
  account.ClearProtocolData();
  account.Send_ReqStageStart(101, 7, 1, {});
  EXPECT_TRUE(account.bFastStageClear);
  EXPECT_EQ(account.SelecteStageTableId, 101);

  PktInfoStageGameStartAck start;
  // The key from the start of the run is kept and sent back with its end, whether lost or won. It
  // shows as "ab" in both texts below.
  start.certifyKey_.bytes[3] = 0xab;
  start.nBoxMaxCnt_ = 6;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckStageStart, start));
  EXPECT_EQ(account.MaxNormalBoxCount, 6);

  // A lost run is reported without waiting. Its late reply ends no other request.
  bool ended = false;
  account.Send_ReqStageEndFail(5000, {});
  EXPECT_EQ(sent, "ReqStageEndFail {certifyKey_:ab, playTime_Ms_:5000}");
  EXPECT_TRUE(account.bStageFailure);
  EXPECT_FALSE(account.IsProtocolData());
  // This request waits while the answer to the lost run is still on its way. The next check is
  // that this answer doesn't take its place in the queue.
  account.Send_ReqStageEnd(101, 7, 5000, 0, 0, true, false, false,
                           [&](int, const PktMsgType* reply) { ended = reply != nullptr; });
  EXPECT_EQ(sent, "ReqStageEnd {certifyKey_:ab, clearTime_Ms:5000, mission0_:1}");
  EXPECT_TRUE(account.RecvAckStageEndFail());
  EXPECT_TRUE(account.IsProtocolData());

  // Forget the events of the earlier requests, so that exactly one is left to count after the
  // reply.
  KeptAnalytics::Current().events.clear();
  user.Level = 4;
  PktInfoStageGameResultAck result;
  result.clearStageTID_ = 101;
  result.charUID_ = 7;
  result.isChangeUser_ = true;
  // The user was at level 4, so 5 is a rise, and that is what the RankUp event reports.
  result.userExpLv_.lv_ = 5;
  // Called directly and not through Reply, which would clear the queue and with it the request
  // whose callback sets `ended`.
  EXPECT_TRUE(account.RecvAckStageEnd(result, {}));
  EXPECT_TRUE(ended);
  EXPECT_EQ(account.StageClearID, 101);
  EXPECT_FALSE(account.bStageFailure);
  ASSERT_EQ(KeptAnalytics::Current().events.size(), 1u);
  EXPECT_EQ(KeptAnalytics::Current().events[0].first, "RankUp");
}

TEST_F(RequestsTest, RequestsTellOfTheTutorial) {
  // Takes back the finished tutorial of the fixture, so that tutoVal_ is sent.
  user.TutorialNum = 0;
  struct {
    // Stages 1, 2 and 3 each move the tutorial on by one from the state given here. Stage 101
    // doesn't, so 8 stays 8.
    int stage, state, next;
  } const cases[] = {{1, 0, 1}, {2, 4, 5}, {3, 8, 9}, {101, 8, 8}};
  for (const auto& one : cases) {
    user.SetTutorial(one.state, 0);
    account.Send_ReqStageEnd(one.stage, 7, 1, 0, 0, false, false, false, {});
    EXPECT_EQ(user.GetTutorialState(), one.next);
    // The request carries the number after the step, so the tutorial has to move on before the
    // record is filled.
    EXPECT_EQ(sent, "ReqStageEnd {tutoVal_:" + std::to_string(user.TutorialNum) + ", clearTime_Ms:1}");
    account.ClearProtocolData();
  }
  KeptAnalytics::Current().events.clear();
  // The last case left the tutorial at 8, and this request and the purchase below both send that
  // value.
  account.Send_ReqLvUpSkill(7, 105, {});
  EXPECT_EQ(sent, "ReqLvUpSkill {cuid_:7, tutoVal_:8, skillTID_:105}");
  EXPECT_EQ(KeptAnalytics::Current().events.front().first, "TutorialStep");
  account.ClearProtocolData();
  account.Send_ReqStorePurchase(300, false, {});
  // Purchase 300 goes out as store id 23 here. In the list of requests above, with the tutorial
  // over and true as the flag, 300 stayed 300.
  EXPECT_EQ(sent, "ReqStorePurchase {tutoVal_:8, storeID_:23}");
}

TEST_F(RequestsTest, RankingsAreAskedForByWhatIsKnown) {
  // Stages are asked for if their type is 6 and their value isn't zero. That leaves 601 and 604:
  // 602 fails by its value, 603 by its type.
  for (auto [id, type, value] : {std::array{601, 6, 1}, {602, 6, 0}, {603, 0, 1}, {604, 6, 2}}) {
    GameTable::Stage::Param& stage = tables.Stages.emplace_back();
    stage.ID = id;
    stage.StageType = type;
    stage.TypeValue = value;
  }
  account.Send_ReqTimeAtkRankingList({});
  EXPECT_EQ(sent, "ReqTimeAtkRankingList {infos_:[{stageID_:601}, {stageID_:604}]}");

  PktInfoTimeAtkRankStageList rankings;
  PktInfoTimeAtkRankStage& ranking = rankings.infos_.emplace_back();
  ranking.header_.stageID_ = 601;
  ranking.header_.updateTM_ = 55;
  ranking.infos_.resize(2);
  // The rank isn't part of the record but follows from the position: the entry at index 1 gets
  // rank 2.
  ranking.infos_[1].uuid_ = 8001;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckTimeAtkRankingList, rankings));
  ASSERT_TRUE(account.GetTimeAttackRankUserData(601, 8001));
  EXPECT_EQ(account.GetTimeAttackRankUserData(601, 8001)->Rank, 2);
  // Once rankings are held, the request names those with the time of their last update. Stage 604
  // had none in the reply and is no longer asked for.
  account.Send_ReqTimeAtkRankingList({});
  EXPECT_EQ(sent, "ReqTimeAtkRankingList {infos_:[{updateTM_:55, stageID_:601}]}");
}

TEST_F(RequestsTest, ThingsAreSoldAndLocked) {
  PktInfoItemSell items;
  items.userGold_ = 10;
  items.infos_.resize(2);
  // The unknown id comes first on purpose: it must be skipped without ending the loop, or item 60
  // would keep its count.
  items.infos_[0].itemUID_ = 999;  // not held any more
  items.infos_[1].itemUID_ = 60;
  // What is left after the sale, so the count becomes 2 and not 7.
  items.infos_[1].cnt_ = 2;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckSellItem, items));
  EXPECT_EQ(item->Count, 2);
  // The flag decides over the count: the record goes although cnt_ still says 2.
  items.infos_[1].delFlag_ = 1;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckSellItem, items));
  EXPECT_TRUE(account.ItemList().empty());

  // Makes two entries, an unknown id and then a locked one. The caller fills in the second id
  // afterwards, because the entries exist only after the resize. The ids sit in differently named
  // fields, hence the pointer to member.
  auto lock = [](auto& record, auto uid) {
    record.infos_.resize(2);
    record.infos_[0].*uid = 999;
    record.infos_[1].lock_ = true;
  };
  PktInfoWeaponLock weapons;
  lock(weapons, &PktInfoWeaponLock::Piece::weaponUID_);
  weapons.infos_[1].weaponUID_ = 20;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckSetLockWeapon, weapons));
  EXPECT_TRUE(weapon->Lock);
  PktInfoBadgeLock badges;
  lock(badges, &PktInfoBadgeLock::Piece::badgeUID_);
  badges.infos_[1].badgeUID_ = 50;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckSetLockBadge, badges));
  EXPECT_TRUE(badge->Lock);

  PktInfoWeaponSell sale;
  sale.userGold_ = 500;
  sale.userSP_ = 30;
  sale.infos_.resize(2);
  sale.infos_[0].weaponUID_ = 999;
  sale.infos_[1].weaponUID_ = 21;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckSellWeapon, sale));
  EXPECT_EQ(account.WeaponList(), RecordList<WeaponData>{weapon});
  // Money in a reply is the new total. Gold stood at 10 after the item sale and is now 500, not
  // 510.
  EXPECT_EQ(Gold(), 500);
  EXPECT_EQ(user.Goods[+eGOODSTYPE::SUPPORTERPOINT], 30);
}

TEST_F(RequestsTest, WeaponsAndCardsGrowFromMaterial) {
  auto book = Own(account.CardBookList(), &CardBookData::TableID, 500);
  book->FavorLevel = 4;
  PktInfoCardGrow grown;
  grown.comGrow_.targetUID_ = 40;
  grown.comGrow_.expLv_.lv_ = 12;
  // Used up as material: card 41 must be gone from the list afterwards.
  grown.comGrow_.maters_.uids_ = {41};
  grown.comGrow_.userGold_ = 70;
  grown.retWake_ = 1;
  grown.bookStates_.infos_.resize(2);
  // A book entry that the account doesn't have is skipped, and the one behind it is still applied.
  grown.bookStates_.infos_[0].tableID_ = 999;
  grown.bookStates_.infos_[1].tableID_ = 500;
  grown.bookStates_.infos_[1].stateFlag_ = 3;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckWakeCard, grown));
  EXPECT_EQ(card->Level, 12);
  EXPECT_EQ(card->Wake, 1);
  EXPECT_EQ(account.CardList(), RecordList<CardData>{card});
  EXPECT_EQ(book->StateFlag, 3);
  EXPECT_EQ(book->FavorLevel, 4);  // growth says nothing of it

  // A card or weapon that is gone changes nothing, but the request is over.
  grown.comGrow_.targetUID_ = 41;
  grown.comGrow_.maters_.uids_ = {40};
  // Nothing of this reply may be applied: card 40 isn't used up as material and gold stays at 70.
  // An unknown character, by contrast, leaves the request waiting.
  grown.comGrow_.userGold_ = 1;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckLvUpCard, grown));
  PktInfoWeaponGrow weapons;
  weapons.comGrow_.targetUID_ = 999;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckLvUpWeapon, weapons));
  EXPECT_EQ(account.CardList().size(), 1u);
  EXPECT_EQ(Gold(), 70);
}

TEST_F(RequestsTest, ANewGemOptionWaitsForTheChoice) {
  PktInfoGemResetOptAck roll;
  roll.req_.gemUID_ = 30;
  roll.opt_.optID_ = 8;
  roll.opt_.value_ = 99;
  PktInfoGemResetOptSelect choice;
  choice.gemUID_ = 30;
  struct {
    int slot;
    bool keepsNew;
    std::array<int, 5> expected;
  } const cases[] = {
      {2, false, {-1, -1, -1, -1, -1}}, {2, true, {-1, -1, 8, -1, -1}}, {200, true, {-1, -1, 8, -1, -1}}};
  for (const auto& one : cases) {
    roll.req_.slotIdx_ = one.slot;
    choice.newFlag_ = one.keepsNew;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckResetOptGem, roll));
    // The rolled option is parked in TempOptID and touches no slot until the choice arrives.
    EXPECT_EQ(gem->TempOptID, 8);
    EXPECT_TRUE(Reply(&GameInfo::RecvAckResetOptSelectGem, choice));
    EXPECT_EQ(gem->RandOptID, one.expected);
    // An index of -1 means that no roll is waiting. It is reset whether the new option is kept or
    // not.
    EXPECT_EQ(gem->TempOptIndex, -1);
  }
  choice.newFlag_ = true;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckResetOptSelectGem, choice));  // nothing waits
  EXPECT_EQ(gem->RandOptID, cases[2].expected);
  choice.gemUID_ = roll.req_.gemUID_ = 999;
  EXPECT_FALSE(Reply(&GameInfo::RecvAckResetOptGem, roll));
  EXPECT_FALSE(Reply(&GameInfo::RecvAckResetOptSelectGem, choice));
}

TEST_F(RequestsTest, CardsAndBadgesSwapPlacesOrLeave) {
  // The card that will be replaced starts in slot 0 and the new one in slot 2, so the first reply
  // below is a true swap.
  otherCard->SetPos(7, 1, 0);
  card->SetPos(7, 1, 2);
  PktInfoCardApplyPos place;
  place.cardUID_ = 40;
  place.oldCardUID_ = 41;
  place.posValue_ = 7;
  place.posKind_ = eContentsPosKind::CHAR;
  // Slot for the card that gives way. With slotNum_ at its default 0, card 40 goes to slot 0 and
  // card 41 to slot 2.
  place.oldCardChangeSlotNum_ = 2;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckApplyPosCard, place));
  EXPECT_EQ(character->EquipCard, (std::array<std::int64_t, 3>{40, 0, 41}));
  place.slotNum_ = 2;
  // There are three slots, so 5 is no place: card 41 is taken off, and its kind becomes 0.
  place.oldCardChangeSlotNum_ = 5;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckApplyPosCard, place));
  EXPECT_EQ(character->EquipCard, (std::array<std::int64_t, 3>{0, 0, 40}));
  EXPECT_EQ(otherCard->PosKind, 0);
  // A card that the account doesn't hold must not push out card 40, though the request ends as
  // usual.
  place.cardUID_ = 999;
  place.oldCardUID_ = 40;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckApplyPosCard, place));
  PktInfoCardApplyOutPos out;
  out.cardUID_ = 999;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckApplyOutPosCard, out));
  EXPECT_EQ(character->EquipCard[2], 40);
  out.cardUID_ = 40;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckApplyOutPosCard, out));
  EXPECT_EQ(character->EquipCard[2], 0);

  // 10 is the number of eContentsPosKind::ARENA, so the other badge already sits in the arena, in
  // the slot it has by default.
  otherBadge->PosKind = 10;
  PktInfoBadgeApplyPos badges;
  badges.badgeUID_ = 50;
  badges.oldBadgeUID_ = 51;
  badges.posValue_ = 7001;
  badges.posKind_ = eContentsPosKind::ARENA;
  badges.slotNum_ = 1;
  badges.oldBadgeChangeSlotNum_ = 2;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckApplyPosBadge, badges));
  EXPECT_EQ(badge->PosSlotNum, 1);
  EXPECT_EQ(otherBadge->PosSlotNum, 2);
  // The same rule as for cards: 3 is past the last slot, so the replaced badge leaves the arena.
  badges.oldBadgeChangeSlotNum_ = 3;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckApplyPosBadge, badges));
  EXPECT_EQ(otherBadge->PosKind, 0);
}

TEST_F(RequestsTest, ArenaBattlesAndTheirRanking) {
  PktInfoArenaGameStartAck start;
  start.certifyKey_.bytes[3] = 0xcd;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckArenaGameStart, start));
  struct {
    int result;
    // Losing means result 0 in a battle that isn't friendly. Wins and losses alternate, so the
    // flag has to be written each time: the third case sets it again before the fourth expects it
    // cleared.
    bool friendly, lost;
  } const cases[] = {{0, false, true}, {0, true, false}, {0, false, true}, {3, false, false}};
  for (const auto& one : cases) {
    account.Send_ReqArenaGameEnd(one.result, 1, one.friendly, {});
    EXPECT_EQ(account.bArenaLose, one.lost);
    EXPECT_EQ(sent.find("ReqArenaGameEnd {certifyKey_:cd"), 0u);
    account.ClearProtocolData();
  }

  PktInfoArenaRankList ranking;
  ranking.updateTM_ = 1;
  ranking.infos_.resize(2);
  // The user's own id. Finding it in the list updates the rank shown for the user's battles.
  ranking.infos_[1].userInfo_.uuid_ = 7001;
  ranking.infos_[1].userInfo_.rank_ = 9;
  ranking.infos_[1].userInfo_.score_ = 1;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckArenaRankingList, ranking));
  EXPECT_EQ(account.UserBattleData().Now_Rank, 9);
  ranking.updateTM_ = 2;
  // Now the list no longer holds the user, and the rank known before stays at 9.
  ranking.infos_.pop_back();
  EXPECT_TRUE(Reply(&GameInfo::RecvAckArenaRankingList, ranking));
  EXPECT_EQ(account.UserBattleData().Now_Rank, 9);
}

TEST_F(RequestsTest, ComputerOpponentsComeFromTheTables) {
  GameTable::ArenaGrade::Param& grade = tables.ArenaGrades.emplace_back();
  // The user's grade id leads to this row, and its grade and tier lead to the NPCCharRnd row with
  // the same pair.
  grade.GradeID = 3;
  grade.Grade = 2;
  grade.Tier = 1;
  for (int id : {1, 2, 3, 4}) tables.Characters.emplace_back().ID = id;
  GameClientTable::NPCCharRnd::Param& row = client.NPCCharRnds.emplace_back();
  row.Grade = 2;
  row.Tier = 1;
  row.UserRank = "30";
  row.NickName = "5";
  row.Score = "100, 200";
  // The columns are read in different ways: here the two numbers are the ends of a range, while in
  // MarkID they are the values to choose from.
  row.MarkID = "5, 7";
  row.BadgeCnt = "0";

  PktInfoArenaSearchEnemyAck found;
  // 9999 is still a computer opponent, whose team is made from the tables. 10,000, further down,
  // is a player.
  found.enemyInfo_.userInfo_.uuid_ = 9999;
  found.enemyInfo_.userInfo_.userLv_ = 12;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckArenaEnemySearch, found));
  EXPECT_EQ(account.MatchTeam().UserLv, 12);  // no grade yet: as the server said

  account.UserBattleData().Now_GradeId = 3;
  // A row may ask for more characters than there are places, so 7 fills the same three as 3.
  for (int count : {0, 1, 2, 3, 7}) {
    row.CharCnt = count;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckArenaEnemySearch, found));
    const TeamData& team = account.MatchTeam();
    EXPECT_EQ(team.UUID, 9999);
    EXPECT_EQ(team.UserLv, 30);
    EXPECT_TRUE(team.Score >= 100 && team.Score <= 200) << team.Score;
    EXPECT_TRUE(team.UserMark == 5 || team.UserMark == 7) << team.UserMark;
    ASSERT_EQ(team.charlist.size(), 3u);
    // Places are filled from the back: with one character slot 2 is taken, with two slots 1 and 2.
    for (int slot = 0; slot < 3; ++slot)
      EXPECT_EQ(static_cast<bool>(team.charlist[slot]), slot > 2 - count) << slot << " of " << count;
  }

  // A player's team stays as it is, with the passive skills that its levels suggest.
  GameTable::CharacterSkillPassive::Param& skill = tables.CharacterSkillPassives.emplace_back();
  skill.ID = 105;
  skill.CharacterID = 1;
  found.enemyInfo_.userInfo_.uuid_ = 10'000;
  found.enemyInfo_.charInfos_[1].charID_ = 1;
  // Skills aren't sent for the opponent but worked out from the character: at level 30, skill 105
  // comes out at level 8.
  found.enemyInfo_.charInfos_[1].charLv_ = 30;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckArenaEnemySearch, found));
  EXPECT_EQ(account.MatchTeam().UserLv, 12);
  ASSERT_TRUE(account.MatchTeam().charlist[1]);
  const std::vector<PassiveData>& skills = account.MatchTeam().charlist[1]->CharData->PassvieList;
  ASSERT_FALSE(skills.empty());
  EXPECT_EQ(skills.back().SkillID, 105);
  EXPECT_EQ(skills.back().SkillLevel, 8);
}

TEST_F(RequestsTest, AGemComesOnceAndStaysOneThatTheTablesKnow) {
  tables.Gems.emplace_back().ID = 5;
  const std::size_t gems = account.GemList().size();
  PktInfoStorePurchase bought;
  // Hides the fixture's gem and refers into `bought`, so setting the row below changes the
  // purchase as well.
  PktInfoGem::Piece& gem = bought.products_.gems_.infos_.emplace_back();
  gem.gemUID_ = 61;
  PktInfoGemGrow grown;
  grown.comGrow_.targetUID_ = 61;
  // The first round adds gem 61, the second meets it again and must not add another, and the third
  // names a row that the tables lack.
  for (int row : {5, 5, 999}) {
    gem.tableID_ = row;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckStorePurchase, bought));
    // This is a copy, so it has to be made anew after the row has changed.
    grown.gem_ = gem;
    EXPECT_TRUE(Reply(&GameInfo::RecvAckLvUpGem, grown));
  }
  EXPECT_EQ(account.GemList().size(), gems + 1);
  // Row 999 would have left the gem without table data, so the gem must have kept row 5.
  EXPECT_TRUE(account.GetGemData(61)->TableData);
}

TEST_F(RequestsTest, PurchasesAndTickets) {
  PktInfoStorePurchase bought;
  bought.nowHardCash_ = 40;
  bought.consumeItem_.infos_.emplace_back().uid_ = 60;
  bought.consumeItem_.infos_[0].remainCnt_ = 1;
  EXPECT_TRUE(Reply(&GameInfo::RecvAckStorePurchase, bought));
  EXPECT_EQ(user.HardCash, 40);
  EXPECT_EQ(item->Count, 1);

  PktInfoUpdateTicketUserNoti ticket;
  ticket.resultTicket_ = 33;
  for (eGOODSTYPE type : {eGOODSTYPE::AP, eGOODSTYPE::BP, eGOODSTYPE::GOLD, eGOODSTYPE::NONE}) {
    ticket.ticketType_ = type;
    // A notice answers no request, so it is given to the account directly and not through Reply.
    EXPECT_TRUE(account.RecvNotiUpdateTicket(ticket));
  }
  // AP and BP each take the value as their new amount. The other two types change nothing, though
  // the notice is still accepted.
  EXPECT_EQ(user.Goods, (std::array<std::int64_t, 10>{0, 0, 0, 0, 33, 33, 0, 0, 0, 0}));
}

}  // namespace
