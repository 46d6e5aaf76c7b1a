/*
 * Checks the arena's rules against small tables built by hand: team order and power, badges,
 * opponents, weeks and grades, made-up opponents, and the card conditions of skills and stages.
 * The tests fill the tables, config and account that the fixture holds, then call GameSupport,
 * which reads that shared state, so the order of the changes inside a test matters. Where a result
 * is drawn at random, the draw is repeated or the tables are made so narrow that the outcome is
 * certain.
 */
#include <set>

#include "game/data/BadgeData.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "tests/game/rules/RulesFixture.h"

using Uids = std::vector<std::int64_t>;

class ArenaTest : public RulesFixture {
 protected:
  ArenaTest() {
    // A character's combat power is its 10,000 HP.
    config.CharGradeStatRate = {1};
    battle.CombatPowerBaseMag = battle.CombatPowerHPMag = 1;
    Add(tables.Characters, 1).HP = 10'000;
    // Indexed by how many badges agree in their main option: one adds half of the main value
    // again, two add the whole of it.
    config.BadgeSetAddRate = {0, 0.5f, 1};
    // Only option 5 lowers the coin cost, so the other two add power without touching that total.
    // With a power rate of 1, each point of an option is worth a thousandth of the team's power.
    for (int option : {5, 7, 9}) {
      auto& row = Add(tables.BadgeOpts, option);
      row.EffectType = option == 5 ? "BadgeOpt_CoinCostdown" : "BadgeOpt_CheerEffUp";
      row.IncEffectValue = 10;
      row.BattlePowerRate = 1;
    }
  }
  // The first option is the badge's main one. Level 2 adds 2 to each value, so the values 3, 1 and
  // 2 count as 5, 3 and 4.
  BadgeData& GiveBadge(int slot, std::array<int, 3> options, std::array<int, 3> values) {
    BadgeData& badge = *info.BadgeList().emplace_back(std::make_shared<BadgeData>());
    badge.PosKind = +eContentsPosKind::ARENA, badge.PosSlotNum = slot;
    badge.OptID = options, badge.OptVal = values, badge.Level = 2;
    return badge;
  }
};

TEST_F(ArenaTest, TheTeamIsFilledFromTheLastSlotAndChangedByOneTap) {
  // A team is ready when its empty slots all come before the filled ones; a gap in the middle or
  // at the end is refused, and so is an empty list.
  for (auto [team, ready] : {std::pair(Uids{0, 0, 1}, true),
                             {{0, 1, 2}, true},
                             {{1, 2, 3}, true},
                             {{1, 0, 2}, false},
                             {{1, 2, 0}, false},
                             {{}, false}}) {
    info.TeamcharList() = team;
    EXPECT_EQ(GameSupport::ArenaTeamCheckFlag(), ready) << testing::PrintToString(team);
  }
  info.TeamcharList() = {5, 7, 0};
  struct Case {
    int character, slot;
    Uids team;
  };
  // Starting from 5, 7, 0: a member tapped into another slot trades places with what is there, a
  // newcomer replaces it, a member tapped into its own slot leaves, and a slot out of range
  // changes nothing.
  for (const Case& c : {Case{7, 0, {7, 5, 0}}, Case{5, 2, {0, 7, 5}}, Case{9, 1, {5, 9, 0}}, Case{5, 0, {0, 7, 0}},
                        Case{9, 3, {5, 7, 0}}})
    EXPECT_EQ(GameSupport::ArenaCharChange(c.character, c.slot), c.team) << c.character << " into " << c.slot;
  // The change is returned as a new team; the account's own list stays as it was.
  EXPECT_EQ(info.TeamcharList(), (Uids{5, 7, 0}));
}

TEST_F(ArenaTest, BadgesRaiseTheTeamsPowerMoreWhenTheirMainOptionsAgree) {
  const auto power = [] { return GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA); };
  GiveBadge(0, {5, 7, 9}, {3, 1, 2});
  // Badges alone give no power while the team has no character.
  EXPECT_EQ(power(), 0);
  GiveCharacter(1, 1);
  // 0 is an empty slot and 99 belongs to no character, so one member counts. The sum is 14.5
  // thousandths of 1,000, cut to 14.
  info.TeamcharList() = {0, 99, 1};
  EXPECT_EQ(power(), 1'014);  // 5 and its half, 3 and 4 thousandths
  EXPECT_EQ(GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA_TOWER), 0);

  const auto costDown = [this](eContentsPosKind place) {
    return GameSupport::GetEquipBadgeTotalValue(info.BadgeList(), eBadgeOptType::CoinCostdown, place);
  };
  // The main value 5 with its half is 7.5; times the option's effect of 10 that is 75 thousandths.
  EXPECT_FLOAT_EQ(costDown(eContentsPosKind::ARENA), 0.075f);
  EXPECT_EQ(costDown(eContentsPosKind::ARENA_TOWER), 0);

  GiveBadge(1, {5, 77, 0}, {1, 50, 0});  // 77 and 0 are no options
  // Both badges have 5 as main option, so both main values count double: 2 * 5 for the first, 2 *
  // 3 for the second, whose value is 1 plus 2 for its level. With 3 and 4 from the first badge's
  // other options that makes 1,023.
  EXPECT_EQ(power(), 1'000 + 2 * 5 + 2 * 3 + 3 + 4);
  // The list is indexed by slot, and a slot without a badge holds null.
  EXPECT_EQ(GameSupport::GetEquipBadgeList(eContentsPosKind::ARENA)[2], nullptr);
  info.BadgeList().erase(info.BadgeList().begin());  // without a first badge there is no main option
  // What is left is the badge in slot 1, with its 3 points and no addition.
  EXPECT_EQ(power(), 1'003);
}

TEST_F(ArenaTest, OpponentsFollowTheStreakUnlessASeriesRuns) {
  GiveCharacter(1, 1);
  auto member = std::make_shared<TeamCharData>();
  member->CharData = info.CharList().front();
  // A null member and one without character data must be passed over; the third alone makes up the
  // 1,000.
  info.MatchTeam().charlist = {nullptr, std::make_shared<TeamCharData>(), member};
  ::UserBattleData& record = info.UserBattleData();
  struct Case {
    int streak, matchesLeft, power;
  };
  // Two wins in a row raise 1,000 to 1,150, and twenty losses still leave 10. The last case has
  // the same losses but a match of the series left, so the streak is ignored.
  for (const Case& c : {Case{0, 0, 1'000}, Case{2, 0, 1'150}, Case{-20, 0, 10}, Case{-20, 1, 1'000}}) {
    record.Now_WinLoseCnt = c.streak, record.Now_PromotionRemainCnt = c.matchesLeft;
    EXPECT_EQ(GameSupport::GetArenaEnemyTeamPower(), c.power) << c.streak;
  }

  using enum eArenaGradeUpFlag;
  // The wins are read as bits, lowest first: 2 is binary 10, so the first match was lost and the
  // second won. One match remains, so the third flag is NONE.
  record.Now_PromotionRemainCnt = 1, record.Now_PromotionWinCnt = 2;
  EXPECT_EQ(GameSupport::IsArenaGradeUpWinLoseFlags(), (std::vector{LOSE, WIN, NONE}));
  // A count below zero is taken as no match left, so the third flag is decided too, and its bit is
  // 0.
  record.Now_PromotionRemainCnt = -5;
  EXPECT_EQ(GameSupport::IsArenaGradeUpWinLoseFlags(), (std::vector{LOSE, WIN, LOSE}));

  // Test mode opens the arena regardless of level and grade, as the last check shows, so it is off
  // for the others.
  config.TestMode = false;
  info.UserData().Level = config.ArenaOpenRank;
  EXPECT_TRUE(GameSupport::IsLockArena());  // no grade yet
  record.Now_GradeId = 1;
  EXPECT_FALSE(GameSupport::IsLockArena());
  // One level below the required one locks the arena again, even with a grade.
  info.UserData().Level--;
  EXPECT_TRUE(GameSupport::IsLockArena());
  config.TestMode = true;
  EXPECT_FALSE(GameSupport::IsLockArena());
}

TEST_F(ArenaTest, WeeksEndOnSundayAndAreTalliedForSomeHours) {
  info.DoInitGame(false);
  // Day 0 is Sunday and day 1 Monday: the arena closes on Sunday at 22:00, while the missions run
  // on until Monday at 04:00.
  config.ArenaEndDay = 0, config.ArenaEndTime = 22, config.WeeklyResetDay = 1, config.WeeklyResetTime = 4;
  const auto day = [](int day, int hour, int minute = 0) { return DateTime::Of(2024, 5, day, hour, minute); };
  // Offline, who has joined plays to the last hour, and then joins the next week.
  info.UserBattleData().Now_RewardDate = day(5, 22);
  // The closing hour itself already belongs to the reward state. On Monday at 10:00 the missions
  // have moved on to the 13th, but the reward of the joined week is still waiting.
  for (auto [now, state, missionsEnd] : {std::tuple(day(1, 10), eArenaState::PLAYING, day(6, 4)),  // a Wednesday
                                         {day(5, 10), eArenaState::PLAYING, day(6, 4)},
                                         {day(5, 22), eArenaState::REWARD, day(6, 4)},
                                         {day(6, 10), eArenaState::REWARD, day(13, 4)}}) {
    SetClock(now, {});
    EXPECT_EQ(GameSupport::ArenaPlayFlag(), state) << now.Text();
    EXPECT_EQ(GameSupport::GetCuttentWeekEndTime(), missionsEnd) << now.Text();
  }
  // The clock still stands at Monday the 6th, 10:00, so the next arena end is Sunday the 12th.
  EXPECT_EQ(GameSupport::GetCurrentWeekArenaEndTime(), day(12, 22));

  // From here on the account counts as connected, and the season's end comes from the server. With
  // no matching reward date, an ended season asks for the reward first.
  info.UserBattleData().Now_RewardDate = {};
  info.SetConnectValue(true);
  server.ArenaSeasonEndTime = day(5, 22);
  EXPECT_EQ(GameSupport::ArenaPlayFlag(), eArenaState::REWARD);
  // Once the reward date equals the season's end, the tally runs from 22:00 until midnight, and
  // then play goes on.
  info.UserBattleData().Now_RewardDate = day(5, 22);
  for (auto [now, state] : {std::pair(day(5, 21, 59), eArenaState::PLAYING),
                            {day(5, 22), eArenaState::COMBINE},
                            {day(5, 23, 59), eArenaState::COMBINE},
                            {day(6, 0), eArenaState::PLAYING}}) {
    SetClock(now, {});
    EXPECT_EQ(GameSupport::ArenaPlayFlag(), state) << now.Text();
  }
  // The clock says play, but the server's state overrules it.
  server.ArenaState = 1;
  EXPECT_EQ(GameSupport::ArenaPlayFlag(), eArenaState::COMBINE);

  // The rows have ids 11, 111 and 311 and grades 1, 101 and 301 for scores of 0, 100 and 300. A
  // score takes the highest row that it reaches, so 299 gets the one for 100, and -1 reaches none.
  for (int score : {0, 100, 300}) {
    auto& grade = Add(tables.ArenaGrades, 11 + score);
    grade.Grade = 1 + score, grade.ReqScore = score;
  }
  EXPECT_EQ(GameSupport::GetArenaGradeWithNowPoint(299, eArenaGradeFlag::GRADE), 101);
  EXPECT_EQ(GameSupport::GetArenaGradeWithNowPoint(299, eArenaGradeFlag::GRADE_ID), 111);
  EXPECT_EQ(GameSupport::GetArenaGradeWithNowPoint(-1, eArenaGradeFlag::GRADE), 0);
}

// ---- Opponents that the client makes up

TEST_F(ArenaTest, RangesAreDrawnFromEndToEnd) {
  // One number stands for itself and two for a range with both ends included. Spaces are ignored,
  // a third number too, and empty text gives 0.
  for (auto [text, values] :
       {std::pair("7", std::set{7}), {" 12 ", {12}}, {"3, 5", {3, 4, 5}}, {"5,5", {5}}, {"1,2,9", {1, 2}}, {"", {0}}}) {
    std::set<int> drawn;
    // If the three values are equally likely, the chance that a hundred draws miss one of them is
    // about 7 in 10^18.
    for (int i = 0; i < 100; ++i) drawn.insert(GameSupport::GetNPCCharCndSplitRandomValue(text));
    EXPECT_EQ(drawn, values) << text;
  }
}

TEST_F(ArenaTest, AnOpponentIsMadeOfWhatItsCharacterMayCarry) {
  // Costume 12 belongs to the character as well but is not visible, so 11 is the sole choice.
  for (int id : {11, 12}) {
    auto& costume = Add(tables.Costumes, id);
    costume.CharacterID = 1, costume.PreVisible = id == 11, costume.ColorCnt = 2;
  }
  struct Kind {
    int id, grade, visible;
  };
  // The thousands of a weapon's id name its character. For character 1 the weapon of grade 2 is
  // hidden, and the visible one of that grade belongs to character 2.
  for (const Kind& kind : {Kind{1'001, 1, 1}, Kind{1'002, 2, 0}, Kind{2'001, 2, 1}}) {
    auto& weapon = Add(tables.Weapons, kind.id);
    weapon.Grade = kind.grade, weapon.PreVisible = kind.visible;
  }
  // Exactly three cards are both visible and of grade 3, so the three slots must take 21, 22 and
  // 23 in some order.
  for (const Kind& kind : {Kind{21, 3, 1}, Kind{22, 3, 1}, Kind{23, 3, 1}, Kind{24, 3, 0}, Kind{25, 2, 1}}) {
    auto& card = Add(tables.Cards, kind.id);
    card.Grade = kind.grade, card.PreVisible = kind.visible, card.Type = 2;
  }
  // The opponent is level 10, one short of this limit, which rules out skill 1,240 and with it
  // command 4.
  Add(tables.ItemReqLists, 50).LimitLevel = 11;
  struct Skill {
    int id, command, needs;
  };
  // 1,200 and 1,210 share command 1, so at most one of them may be equipped.
  for (const Skill& one : {Skill{1'200, 1, 0}, Skill{1'210, 1, 0}, Skill{1'220, 2, 0}, Skill{1'230, 3, 0},
                           Skill{1'240, 4, 50}, Skill{1'301, 5, 0}}) {
    auto& skill = Add(tables.CharacterSkillPassives, one.id);
    skill.CommandIndex = one.command, skill.ItemReqListID = one.needs, skill.Type = 2;
  }
  // Makes the ids 1,400 to 1,403. Those of type 0 and 1 are learnt, and the types on either side
  // are left out.
  for (int type : {-1, 0, 1, 2}) {
    auto& skill = Add(tables.CharacterSkillPassives, 1'401 + type);
    skill.CharacterID = 1, skill.Type = type;
  }
  GameSupport::NPCCharRnd row;
  row.CharLv = "10", row.WpnGrade = 2, row.WpnLv = "4", row.SptGrade = 3, row.SptLv = "6", row.SptWake = 1;
  // There is no character 9, so null comes back.
  EXPECT_FALSE(GameSupport::CreateArenaEnemyTeamCharData(9, row));
  // Skills and the order of cards are drawn anew each time, so the rules are checked on many
  // opponents.
  for (int i = 0; i < 50; ++i) {
    const std::shared_ptr<TeamCharData> member = GameSupport::CreateArenaEnemyTeamCharData(1, row);
    const CharData& character = *member->CharData;
    EXPECT_EQ(character.EquipCostumeID, 11);
    EXPECT_EQ(member->MainWeaponData->TableID, 1'001);  // none of the wanted grade is visible
    EXPECT_EQ(member->MainWeaponData->Level, 4);

    std::set<int> commands;
    for (int slot = 0; slot < 3; ++slot)
      commands.insert(tables.FindCharacterSkillPassive(character.EquipSkill[slot])->CommandIndex);
    EXPECT_EQ(commands, (std::set{1, 2, 3}));
    const std::vector<PassiveData>& learnt = character.PassvieList;
    ASSERT_EQ(learnt.size(), 6u);
    // The equipped skills come first among the learnt ones, from the last slot to the first.
    for (int slot = 0; slot < 3; ++slot) EXPECT_EQ(learnt[2 - slot].SkillID, character.EquipSkill[slot]);
    EXPECT_EQ(learnt[3].SkillID, 1'301);
    EXPECT_EQ(learnt[4].SkillID, 1'401);
    EXPECT_EQ(learnt[5].SkillID, 1'402);
    EXPECT_EQ(learnt[5].SkillLevel, 3);

    EXPECT_EQ(std::set(character.EquipCard.begin(), character.EquipCard.end()), (std::set<std::int64_t>{21, 22, 23}));
    // Level, type and wake packed into one number: 6, 2 and 1. The type comes from the card's
    // table row.
    EXPECT_EQ(member->CardList[0]->Level * 100 + member->CardList[0]->Type * 10 + member->CardList[0]->Wake, 621);
  }

  // Poor tables make poor opponents.
  tables.Costumes.clear(), tables.Weapons.clear(), tables.Cards.resize(1), tables.CharacterSkillPassives.clear();
  const std::shared_ptr<TeamCharData> poor = GameSupport::CreateArenaEnemyTeamCharData(1, row);
  EXPECT_FALSE(poor->MainWeaponData);
  EXPECT_EQ(poor->CharData->EquipCard, (std::array<std::int64_t, 3>{21, 0, 0}));
  // With no skills to choose from, the first slot falls back to 1,301, although its row is gone
  // too.
  EXPECT_EQ(poor->CharData->EquipSkill[0], 1'301);
}

TEST_F(ArenaTest, BadgesOfAnOpponentNeverShareAnOption) {
  // With 5, 7 and 9 from the fixture there are seven options, fewer than the nine places on three
  // badges.
  for (int option : {1, 2, 3, 4}) Add(tables.BadgeOpts, option);
  GameSupport::NPCCharRnd row;
  for (int count : {0, 2, 9}) {
    row.BadgeCnt = std::to_string(count);
    const RecordList<BadgeData> badges = GameSupport::CreateArenaDummyBadgeList(row);
    ASSERT_EQ(badges.size(), 3u);
    // A multiset keeps repeats, so comparing its size with that of a set shows whether an option
    // was given twice.
    std::multiset<int> options;
    for (int slot = 0; slot < 3; ++slot) {
      const BadgeData& badge = *badges[slot];
      // There are three badges whatever the count says; those beyond it exist but have no place.
      EXPECT_EQ(badge.PosKind, slot < count ? +eContentsPosKind::ARENA : 0);
      for (int option : badge.OptID)
        if (option != 0) options.insert(option);
    }
    EXPECT_EQ(options.size(), std::min(7, 3 * count));  // there are no more
    EXPECT_EQ(std::set(options.begin(), options.end()).size(), options.size());
  }

  config.GemMaxLevel = 5, config.GemMaxWake = 2;
  Add(tables.Gems, 31).RandOptGroup = 8;
  auto& option = Add(tables.GemRandOpts, 8);
  // One option with equal bounds makes the draw certain: option 3 with value 6, and -1 in the four
  // places that stay empty.
  option.ID = 3, option.Min = option.Max = 6;
  for (const std::shared_ptr<GemData>& gem : GameSupport::CreateArenaDummyGemList()) {
    EXPECT_EQ(gem->RandOptID, (std::array{3, -1, -1, -1, -1}));
    EXPECT_EQ(gem->RandOptValue[0], 6);
    // The level stays at least one below the maximum of 5.
    EXPECT_TRUE(gem->Level >= 1 && gem->Level <= 4);
  }
}

// ---- Conditions on cards

TEST_F(ArenaTest, SkillsAndStagesAskForCardsOfAType) {
  for (int card : {21, 22, 23}) {
    Add(tables.Cards, card);
    Give(info.CardList(), card, card).Type = +eCARDTYPE::PROTECT;
  }
  CharData& character = GiveCharacter(1, 1);
  // Card 23 is owned but not equipped, so it must not count: two cards are worn, not three.
  character.EquipCard = {21, 22, 0};
  // Now the first slot holds a PROTECT card and the second an ASSIST card. The conditions on the
  // main card look at the first slot.
  info.CardList()[1]->Type = +eCARDTYPE::ASSIST;
  using enum eCHARSKILLCONDITION;
  struct Case {
    eCHARSKILLCONDITION type;
    int value;
    bool holds;
  };
  for (const Case& c :
       {Case{PROTECT_CARD_CNT, 1, true}, Case{PROTECT_CARD_CNT, 2, false}, Case{ASSIST_CARD_CNT, 1, true},
        Case{MAIN_PROTECT_CARD, 0, true}, Case{MAIN_ASSIST_CARD, 0, false}, Case{ANY_CARD_CNT, 2, true},
        Case{ANY_CARD_CNT, 3, false}, Case{NONE, 0, false}}) {
    GameTable::CharacterSkillPassive::Param skill;
    skill.CondType = +c.type, skill.CondValue = c.value;
    EXPECT_EQ(GameSupport::IsCharSkillCond(character, skill), c.holds) << NameOf(c.type) << " " << c.value;
    // The same conditions again with the cards handed in directly; both ways must agree.
    EXPECT_EQ(GameSupport::IsCharSkillCondWithTableData(character, {info.CardList()[0], info.CardList()[1]}, skill),
              c.holds);
  }
  EXPECT_TRUE(GameSupport::GetCardCondiCheck(&character, eSTAGE_CONDI::PROTECT_CARD_CNT, 1));
  // A condition that does not ask for cards of a type is not met here, whatever is equipped.
  EXPECT_FALSE(GameSupport::GetCardCondiCheck(&character, eSTAGE_CONDI::INFLUENCE_CONDI, 1));
  EXPECT_FALSE(GameSupport::GetCardCondiCheck(&character, eSTAGE_CONDI::NONE, 0));
  EXPECT_EQ(GameSupport::GetCardTypeSpriteName(eSTAGE_CONDI::DOMINATE_CARD_CNT), "SupporterType_3");
  EXPECT_EQ(GameSupport::GetCardTypeSpriteName(eSTAGE_CONDI::_STAGE_CONDI_MAX_), "");
}
