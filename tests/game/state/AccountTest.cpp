/*
 * Checks how the account's state, GameInfo, takes in packets from the server and answers questions
 * about it. The tests fill packets by hand or through the helpers, pass them to a Set, Update or
 * Apply method and compare the lists, rewards and result data that come out. Several packets are
 * applied twice or name things the account lacks: a repeat must not add a second record, and an
 * unknown id must not stop the rest.
 */
#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/StageClearData.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserBuffEffectData.h"
#include "game/net/records/LoginRecords.h"
#include "game/state/GameResultData.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/AccountFixture.h"

class AccountTest : public AccountFixture {
 protected:
  // A record with these numbers in its fields, in their order.
  template <class T>
  static T Made(std::initializer_list<std::int64_t> numbers) {
    T record;
    auto next = numbers.begin();
    // Takes a number just for arithmetic and enum fields; strings, lists and nested records are
    // passed over without using one up. Fields after the last number keep what construction gave
    // them, and surplus numbers are dropped.
    VisitFields(Type<T>{}, [&]<class C, class F>(const char*, F C::*field) {
      if constexpr (std::is_arithmetic_v<F> || std::is_enum_v<F>)
        if (next != numbers.end()) record.*field = static_cast<F>(*next++);
    });
    return record;
  }
  static PktInfoItem::Piece Stack(std::uint64_t uid, std::uint32_t table, std::uint32_t count) {
    PktInfoItem::Piece piece;
    piece.itemUID_ = uid;
    piece.tableID_ = table;
    piece.cnt_ = count;
    return piece;
  }
  std::shared_ptr<CharData> Character(std::int64_t uid, int table) {
    auto character = std::make_shared<CharData>();
    character->Init(uid, table);
    return info.CharList().emplace_back(character);
  }
  // The uid doubles as the second constructor number, which lets card 5 match the book entry 5 in
  // the stage test.
  std::shared_ptr<CardData> Card(std::int64_t uid, int kind, std::int64_t holder, int slot) {
    auto card = std::make_shared<CardData>(uid, static_cast<int>(uid));
    card->SetPos(holder, kind, slot);
    return info.CardList().emplace_back(card);
  }
  std::vector<std::array<int, 3>> Rewards() {
    std::vector<std::array<int, 3>> shown;
    for (const RewardData& reward : info.RewardList()) shown.push_back({reward.Type, reward.Index, reward.Value});
    return shown;
  }
};

TEST_F(AccountTest, LookUpsTakeTheFirstMatchAndMissQuietly) {
  PktInfoItem items;
  // Uid 1 and table 70 both occur twice. The first match wins in a look-up, while the count adds
  // the stacks of one table: 5 + 3 = 8.
  items.infos_ = {Stack(1, 70, 5), Stack(2, 70, 3), Stack(1, 71, 1)};
  info.SetPktItemList(items);
  // The argument's type picks the overload: 64 bits ask by uid, a plain int by table id.
  EXPECT_EQ(info.GetItemData(std::int64_t{1})->TableID, 70);
  EXPECT_EQ(info.GetItemData(70)->ItemUID, 1);
  EXPECT_EQ(info.GetItemIDCount(70), 8);
  EXPECT_FALSE(info.GetItemData(std::int64_t{9}));

  info.CostumeList() = {0, 5};
  EXPECT_TRUE(info.HasCostume(5));
  // The list does hold a 0, yet 0 is not taken for a costume.
  EXPECT_FALSE(info.HasCostume(0));
  EXPECT_EQ(info.GetCharDataIdx(4), -1);
  EXPECT_FALSE(info.GetUsingDispatchData(1));
  EXPECT_FALSE(info.GetMainChar());
  Character(1, 10);
  Character(2, 20);
  user.MainCharUID = 2;
  RecordList<CharData> shown;
  info.GetCharList(shown);
  // The main character moves to the front of the copy; the account's own list keeps its order.
  EXPECT_EQ(shown, (RecordList<CharData>{info.CharList()[1], info.CharList()[0]}));
}

TEST_F(AccountTest, ALogInKeepsNothingOfAnotherAccount) {
  user.ListAwakenSkillData = {{1, 9}};
  info.UserMarkList() = {5};
  PktInfoDetailUser account;
  // The skill at level 0 is not kept, so of two pieces one remains.
  account.userSkls_.infos_ = {Made<PktInfoUserSkill::Piece>({2, 3}), Made<PktInfoUserSkill::Piece>({4, 0})};
  info.RecvAckLoginAndUserInfo({}, account);
  ASSERT_EQ(user.ListAwakenSkillData.size(), 1u);
  EXPECT_EQ(user.ListAwakenSkillData[0].TableId, 2);
  EXPECT_EQ(user.ListAwakenSkillData[0].Level, 3);
  EXPECT_FALSE(info.IsUserMark(5));
}

TEST_F(AccountTest, CardsTellWhoHoldsThem) {
  Add(tables.Facilitys, 3);
  // An empty packet still makes a facility for the table's row 3, which the last check needs.
  info.SetPktFacilityList({});
  std::shared_ptr<CharData> character = Character(1, 10);
  character->EquipCard = {99, 99, 99};
  Card(5, +eContentsPosKind::CHAR, 1, 2);
  Card(6, +eContentsPosKind::CHAR, 1, 7);  // there are three slots
  Card(7, +eContentsPosKind::CHAR, 8, 0);  // nobody
  Card(8, +eContentsPosKind::FACILITY, 3, 0);
  info.ApplySetCardPos();
  EXPECT_EQ(character->EquipCard, (std::array<std::int64_t, 3>{0, 0, 5}));
  EXPECT_EQ(info.GetEquiCardFacilityData(8), info.FacilityList().at(0));
}

TEST_F(AccountTest, EventsKeepOneRecordOrOneForEachStep) {
  Add(tables.EventSets, 1).EventType = +eEventRewardKind::RESET_LOTTERY;
  Add(tables.EventSets, 2).EventType = +eEventRewardKind::MISSION;
  Add(tables.EventSets, 3).EventType = +eEventRewardKind::EXCHANGE;
  // The second packet moves event 1 to step 2, leaves events 2 and 4 at step 1 and adds a separate
  // record for event 3, whose kind is EXCHANGE. The third repeats step 2 and changes nothing.
  // Event 4 has no table row and is still recorded.
  for (std::uint8_t step : {1, 2, 2}) {
    PktInfoEventReward pkt;
    for (std::uint32_t id : {1u, 2u, 3u, 4u}) {
      auto& piece = pkt.infos_.emplace_back();
      piece.tableID_ = id;
      piece.step_ = step;
    }
    info.UpdatePktEventSetDataList(pkt);
  }
  std::vector<std::pair<int, int>> events;
  for (auto& event : info.EventSetDataList()) events.emplace_back(event->TableID, event->RewardStep);
  EXPECT_EQ(events, (std::vector<std::pair<int, int>>{{1, 2}, {2, 1}, {3, 1}, {4, 1}, {3, 2}}));
}

TEST_F(AccountTest, ProgressNeverGoesDownAndGapsInRankingsCount) {
  PktInfoAchieve achieves;
  achieves.infos_ = {Made<PktInfoAchieve::Piece>({4, 10, 1})};
  info.ApplyPktInfoAchieve(achieves);
  // The lower value 7 is ignored, but the group order in the same piece is taken.
  achieves.infos_ = {Made<PktInfoAchieve::Piece>({4, 7, 2})};
  info.ApplyPktInfoAchieve(achieves);
  ASSERT_EQ(info.AchieveList().size(), 1u);
  EXPECT_EQ(info.GetAchieveData(4)->Value, 10);
  EXPECT_EQ(info.GetAchieveData(4)->GroupOrder, 2);

  PktInfoTimeAtkRankStageList rankings;
  auto& stage = rankings.infos_.emplace_back();
  stage.header_.stageID_ = 601;
  // The entry with uuid 0 is left out, yet it uses up rank 2, so user 12 stands third. Applying
  // the list again replaces the users.
  for (std::uint64_t uuid : {11, 0, 12}) stage.infos_.emplace_back().uuid_ = uuid;
  for (int i = 0; i < 2; ++i) info.ApplyPktInfoTimeAtkRankStageList(rankings);
  ASSERT_EQ(info.GetTimeAttackRankData(601)->RankUserList.size(), 2u);
  EXPECT_EQ(info.GetTimeAttackRankUserData(601, 12)->Rank, 3);
}

TEST_F(AccountTest, APassHasAllItsMissionsWhileItRuns) {
  PktInfoMission::Pass progress;
  progress.infos_ = {Made<PktInfoMission::Pass::Piece>({8, 5, 1}), Made<PktInfoMission::Pass::Piece>({99, 5, 1})};
  info.UpdatePktPassMissionData(progress);
  EXPECT_FALSE(info.PassMissionData());

  auto& pass = Add(tables.PassSets, 2);
  pass.StartTime = "2024043000";
  pass.EndTime = "2024053100";
  for (int id : {7, 8}) Add(tables.PassMissions, id).PassID = 2;
  // Now the running pass 2 yields a record for each of its two rows: mission 8 with value 5 and
  // mission 7 without progress. Mission 99 has no row and gets none.
  info.UpdatePktPassMissionData(progress);
  ASSERT_EQ(info.PassMissionData()->size(), 2u);
  EXPECT_EQ(info.PassMissionData()->at(1)->PassMissionValue, 5);
  PktInfoTIDList ended;
  ended.tids_ = {7, 99};
  info.EndPktPassMissions(ended);
  EXPECT_EQ(info.PassMissionData()->at(0)->PassMissionID, 8);
}

TEST_F(AccountTest, ARoomSlotIsReplacedWithItsFigures) {
  auto detail = [](std::uint32_t slot, std::uint32_t theme, std::size_t figures) {
    PktInfoRoomThemeSlotDetail pkt;
    pkt.themeSlot_.slotNum_ = slot;
    pkt.themeSlot_.tableID_ = theme;
    pkt.figureSlot_.infos_.resize(figures);
    for (auto& figure : pkt.figureSlot_.infos_) figure.themeSlotNum_ = static_cast<std::uint8_t>(slot);
    return pkt;
  };
  // The second packet for slot 2 removes its old theme and both old figures and appends the new
  // ones, leaving 1 + 1 + 1 figures.
  for (auto& pkt : {detail(1, 10, 1), detail(2, 10, 2), detail(3, 10, 1), detail(2, 20, 1)})
    info.SetPktInfoRoomThemeSlotDetail(pkt);
  EXPECT_EQ(info.RoomThemeSlotList().size(), 3u);
  EXPECT_EQ(info.RoomThemeSlotList().back()->TableID, 20);
  EXPECT_EQ(info.RoomThemeFigureSlotList().size(), 3u);
  user.RoomThemeSlot = 2;
  info.UseRoomDataCopySelRoomSlot();
  EXPECT_EQ(info.UseRoomThemeData().TableID, 20);
  EXPECT_EQ(info.UseRoomThemeFigureList().size(), 1u);
  // No slot 9 exists, so the copy made for slot 2 stays in use.
  user.RoomThemeSlot = 9;
  info.UseRoomDataCopySelRoomSlot();
  EXPECT_EQ(info.UseRoomThemeData().TableID, 20);
}

TEST_F(AccountTest, GrantsShowWhatWasGainedAndTakeTheServersTotals) {
  PktInfoItem owned;
  owned.infos_ = {Stack(1, 70, 5)};
  info.SetPktItemList(owned);
  PktInfoProductPack pack;
  // Item counts here are new totals, so the gain has to be worked out before they are stored:
  // stack 1 goes from 5 to 8 and shows 3. The two gold entries are merged to 150.
  pack.items_.infos_ = {Stack(1, 70, 8), Stack(2, 71, 4)};
  for (std::uint32_t gold : {100u, 50u}) pack.goodsInfos_.push_back(Made<PktInfoProductPack::Goods>({gold, 0}));
  for (std::uint32_t count : {1u, 2u}) pack.addItemInfos_.infos_.push_back(Made<PktInfoAddItem::Piece>({71, 0, count}));
  // The total does not fit a signed 32-bit number. Balances are replaced as a whole, so the 77 set
  // below becomes 0.
  pack.retGoods = {3'000'001'150, 3};
  user.Goods[5] = 77;
  info.ApplyProduct(pack, false, true);
  EXPECT_EQ(Rewards(), (std::vector<std::array<int, 3>>{{1, 0, 150}, {7, 70, 3}, {7, 71, 4}}));
  EXPECT_EQ(user.Goods, (std::array<std::int64_t, 10>{3'000'001'150, 3}));
  EXPECT_EQ(info.GetItemIDCount(70), 8);
  EXPECT_TRUE(info.IsNewItem(2));
  EXPECT_FALSE(info.IsNewItem(1));

  // This listing reads the added pieces instead of the totals and merges nothing. The last
  // reward's UID 2 is that of the stack of table 71 stored by the grant above.
  info.SetRewardListPktProduct(pack, false);
  EXPECT_EQ(Rewards(), (std::vector<std::array<int, 3>>{{1, 0, 100}, {1, 0, 50}, {7, 71, 1}, {7, 71, 2}}));
  EXPECT_EQ(info.RewardList().back().UID, 2);

  PktInfoConsumeItem spent;
  // The second number is the count that remains, so stack 1 ends at 6. A last number of 1 removes
  // the stack whatever remains; uid 9 is unknown and skipped.
  for (auto& piece : {Made<PktInfoConsumeItem::Piece>({1, 6, 2, 0}), Made<PktInfoConsumeItem::Piece>({2, 3, 1, 1}),
                      Made<PktInfoConsumeItem::Piece>({9, 3, 1, 1})})
    spent.infos_.push_back(piece);
  info.ApplyPktInfoMaterItem(spent);
  EXPECT_EQ(info.ItemList().size(), 1u);
  EXPECT_EQ(info.GetItemIDCount(70), 6);
}

TEST_F(AccountTest, AReplyThatComesTwiceGrantsOnce) {
  Character(1, 10);
  // The test gives the skill packet no character, so the owner has to be found through this row.
  Add(tables.CharacterSkillPassives, 501).CharacterID = 10;
  PktInfoProductPack pack;
  pack.costumes_.tableIDs_ = {1001, 1002};
  pack.marks_.tids_.tids_ = {7};
  pack.weaponBooks_.infos_.emplace_back().tableID_ = 11;
  pack.cardBooks_.infos_.emplace_back().tableID_ = 12;
  pack.mailes_.infos_.emplace_back().mailUID_ = 13;
  PktInfoCharSkill skills;
  skills.infos_.emplace_back(Made<PktInfoCharSkill::Piece>({501, 2}));
  for (int reply = 0; reply < 2; ++reply) {
    info.ApplyProduct(pack, false, true);
    info.AddPktCharSkillList(skills);
    EXPECT_EQ(info.CostumeList(), (std::vector{1001, 1002}));
    EXPECT_EQ(info.UserMarkList(), std::vector{7});
    EXPECT_EQ(info.WeaponBookList().size(), 1u);
    EXPECT_EQ(info.CardBookList().size(), 1u);
    EXPECT_EQ(info.CharList()[0]->PassvieList.size(), 1u);
    EXPECT_EQ(info.MailList().size(), 1u);
    EXPECT_EQ(info.MailTotalCount, 1);
  }
}

TEST_F(AccountTest, BonusBoxesOfAStageAreMarked) {
  auto buff = std::make_shared<BuffEffectData>();
  buff->BuffEffectType = eBuffEffectType::Buff_BonusDrop;
  buff->BuffEndTime = DateTime::Of(2024, 5, 2);
  PktInfoProductPack pack;
  // With special index 1, boxes 0 and 1 stay plain and 2 to 4 are marked. In the second round the
  // bonus drop buff is present and changes the mark of box 2 alone.
  pack.lotteryInfos_.resize(5);
  pack.lotterySpecialGetIdx = 1;
  for (auto [value, type] : {std::pair(7, 0), {9, 0}, {9, 255}})
    pack.goodsInfos_.push_back(Made<PktInfoProductPack::Goods>({value, type}));
  for (const char* marks : {"--hhh", "--mhh"}) {
    info.ApplyProduct(pack, true, true);
    std::string shown;
    for (const RewardData& reward : info.RewardList())
      shown += reward.MonthGrade ? 'm' : reward.ChangeGrade ? 'h' : '-';
    EXPECT_EQ(shown, marks);
    info.UserBuffEffectData().BuffEffectDataList = {buff};
  }
  // Of 7 and 9 for goods 0 the 9 stands, rather than the sum of 16.
  EXPECT_EQ(info.GameResultData().Goods[0], 9);
}

TEST_F(AccountTest, AWonStageIsRecordedBeforeAndAfter) {
  Add(tables.Stages, 101).Mission_01 = 55;
  std::shared_ptr<CharData> character = Character(1, 10);
  character->EquipCard = {5, 6, 0};
  Card(5, +eContentsPosKind::CHAR, 1, 0);
  info.CardBookList().push_back(std::make_shared<CardBookData>(5, 0));
  info.CardBookList()[0]->FavorLevel = 2;
  user.Level = 3;

  PktInfoStageGameResultAck result;
  result.charUID_ = 1;
  result.clearStageTID_ = 101;
  // Bit 1 is set, so the mission at index 1 is recorded with the stage's id 55 and the others stay
  // 0.
  result.missionRewardFlag_ = 2;
  result.isChangeUser_ = result.isChangeChar_ = true;
  result.userExpLv_.lv_ = 4;
  result.charExpLv_.lv_ = 9;
  auto& book = result.cardBook_.infos_.emplace_back();
  book.tableID_ = 5;
  book.favorLv_ = 3;
  // The earlier levels and favor must be read ahead of the packet's values, or the user's 3 and 4
  // would both show as 4.
  info.ApplyStageGameResult(result);
  const GameResultData& shown = info.GameResultData();
  EXPECT_EQ(std::pair(shown.UserBeforeLevel, shown.UserAfterLevel), std::pair(3, 4));
  EXPECT_EQ(shown.CharAfterLevel, 9);
  EXPECT_EQ(shown.CardFavorBeforeLevel, (std::array{2, 0, 0}));
  EXPECT_EQ(shown.CardFavorAfterLevel, (std::array{3, 0, 0}));
  EXPECT_EQ(info.StageClearList().at(0)->Mission, (std::array{0, 55, 0}));
  EXPECT_EQ(UIValue::Instance().GetValueOr(UIValue::EParamType::FirstClearStageID, 0, true), 101);

  result.charUID_ = 99;  // not here any more
  info.ApplyStageGameResult(result);
  EXPECT_EQ(info.StageClearList().size(), 1u);
  EXPECT_FALSE(UIValue::Instance().ContainsKey(UIValue::EParamType::FirstClearStageID));
}

TEST_F(AccountTest, MarksOfNewThingsOutliveARestart) {
  Card(5, 0, 0, 0);
  // The repeated 5 and the 0 are not added. The first uid does not fit 32 bits, and it is saved as
  // text.
  for (std::int64_t uid : {5'000'000'000, 5l, 5l, 0l}) info.AddNewCard(uid);
  info.SaveNewCard();
  EXPECT_TRUE(info.CardList()[0]->New);
  EXPECT_EQ(Preferences::GetText("NCardList_CardUID_0"), "5000000000");
  Preferences::SetText("NCardList_CardUID_2", "broken");

  info.CardList()[0]->New = false;
  info.LoadNewCard();
  EXPECT_EQ(info.NewCardList(), (std::vector<std::int64_t>{5'000'000'000, 5}));
  EXPECT_TRUE(info.CardList()[0]->New);
  info.DeleteNewCard();
  EXPECT_FALSE(info.CardList()[0]->New);
  EXPECT_FALSE(Preferences::Has("NCardList_Count") || Preferences::Has("NCardList_CardUID_1"));

  // With a count this far out, the list stays empty although entry 0 is readable.
  Preferences::SetInt("NCardList_Count", 2'000'000);  // damaged
  Preferences::SetText("NCardList_CardUID_0", "5");
  info.LoadNewCard();
  EXPECT_TRUE(info.NewCardList().empty());
}
