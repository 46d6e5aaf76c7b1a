/*
 * Stages arena battles between two teams and checks how a bout ends, who goes on, what Result says
 * and what the player can do meanwhile. The usual course is to build an ArenaBattle from two lists
 * of fighters, call StartBout, fell or weaken somebody, call EndBout, and then start the next bout
 * or wait for IsEndGame. Mine() and Other() follow the current bout, so a test that needs the
 * earlier fighters keeps pointers to them. Result is 0 after a defeat, otherwise one more than the
 * place of the winner who still stands. The ranked test sends the account's requests and loads the
 * stage itself.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/Unit.h"
#include "game/data/FSaveData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "tests/support/ArenaBattle.h"

namespace {

// Empties her HP and then orders the Die action directly, so a test can fell a fighter at a chosen
// moment without waiting for a blow to land.
void Die(Player* fighter) {
  fighter->SetHp(0);
  fighter->CommandAction(eActionCommand::Die, nullptr);
}

// How a bout between teams without a second fighter ends, and who goes on.
TEST(BoutTest, WhoeverFallsIsReplacedByTheNextOfHerTeam) {
  struct Case {
    const char* how;
    void (*happens)(ArenaBattle& battle);
    int mine, other;  // who fights next, by their places; -1: the battle is over
    float share;      // of her HP that the winner still has
  };
  // Without a fall the time decides by the share of HP left: at half against full the player's
  // fighter loses, so place 2 follows her. Equal shares and a double fall both count for the
  // player, whose fighter stays at place 0 while the other team sends place 2.
  const Case cases[] = {
      {"killed", [](ArenaBattle& battle) { Die(battle.Other()); }, 0, 2, 1},
      {"killed by the other", [](ArenaBattle& battle) { Die(battle.Mine()); }, 2, 0, 1},
      {"time out", [](ArenaBattle& battle) { battle.Mine()->SetHp(battle.Mine()->maxHp() / 2); }, 2, 0, 1},
      {"equal shares", [](ArenaBattle&) {}, 0, 2, 1},
      {"both down", [](ArenaBattle& battle) { Die(battle.Mine()), Die(battle.Other()); }, 0, 2, 0},
      {"given up", [](ArenaBattle& battle) { battle.world->Surrender(); }, -1, -1, 1}};
  for (const Case& end : cases) {
    SCOPED_TRACE(end.how);
    // A 0 leaves a place empty. Both teams have one in the middle, so the successor must come from
    // place 2 and not from place 1.
    ArenaBattle battle({1, 0, 2}, {3, 0, 4});
    ASSERT_TRUE(battle.StartBout());
    Player *mine = battle.Mine(), *other = battle.Other();
    for (Player* fighter : {mine, other}) fighter->StopBT();
    battle.run.Seconds(3);  // they end what they have begun
    // Both get full HP and at least 200 SP only now, after the last blows have landed, so the
    // shares checked below depend on nothing but the case itself.
    for (Player* fighter : {mine, other}) {
      fighter->AddSp(200);
      fighter->SetHp(fighter->maxHp());
    }
    // Three seconds are left, so the cases in which nobody falls end by the clock.
    battle.world->RemainTime = 3;
    end.happens(battle);
    ASSERT_TRUE(battle.EndBout());
    if (end.mine < 0) {
      ASSERT_TRUE(battle.run.WaitFor([&] { return battle.world->IsEndGame; }, 5));
      EXPECT_EQ(battle.world->Result, 0) << "nobody else of her team may fight";
      continue;
    }
    ASSERT_TRUE(battle.StartBout());
    EXPECT_EQ(battle.world->CurPlayerCharIndex, end.mine);
    EXPECT_EQ(battle.world->CurOpponentCharIndex, end.other);
    // These pointers come from the first bout. The one whose place is still 0 is the winner, which
    // tells whether to look at the old mine or the old other.
    Player& winner = end.mine == 0 ? *mine : *other;
    EXPECT_NEAR(winner.curHp() / winner.maxHp(), end.share, 0.01f);
    // After a double fall the expected share is 0, which the check above meets with a tolerance of
    // 0.01. She must still have at least 1 HP, or she would enter the next bout dead.
    EXPECT_GE(winner.curHp(), 1);
    for (const Player* fighter : {battle.Mine(), battle.Other()}) EXPECT_GE(fighter->curSp(), 200) << "they pass on";
  }
}

// Options tell her again at each beginning.
TEST(BoutTest, WhatOptionsGaveInOneBoutDoesntAddToTheNext) {
  ArenaBattle battle({1}, {2, 3});
  ASSERT_TRUE(battle.StartBout());
  Player& her = *battle.Mine();
  // The values are read after the bout has started, so they include whatever its beginning has
  // already given her.
  const float coolTime = her.DecreaseSkillCoolTimeValue, regained = her.SPRegenIncRate;
  for (eEventType type : {eEventType::EVENT_SKILL_COOL_TIME_DECREASE, eEventType::EVENT_SP_REGEN_INC_RATE}) {
    auto option = std::make_shared<BaseEvent>();
    option->eventType = type;
    option->value = 0.25f;
    her.OnEvent(option);
  }
  EXPECT_FLOAT_EQ(her.DecreaseSkillCoolTimeValue, coolTime + 0.25f);
  Die(battle.Other());
  ASSERT_TRUE(battle.EndBout());
  ASSERT_TRUE(battle.StartBout());
  // The same object must fight on. With a new one, the unchanged values below would prove nothing
  // about the reset.
  ASSERT_EQ(battle.Mine(), &her);
  EXPECT_FLOAT_EQ(her.DecreaseSkillCoolTimeValue, coolTime);
  EXPECT_FLOAT_EQ(her.SPRegenIncRate, regained);
}

TEST(BoutTest, TheBattleEndsWithTheLastOfATeamAndTellsWhoStillStands) {
  // The player's place 0 falls first, then place 1 beats the other team's places 1 and 2. That
  // leaves the player's place 1 standing with two wins, and Result is 1 + 1 = 2.
  ArenaBattle battle({5, 6, 0}, {0, 7, 8});
  // The plus signs turn the lambdas into plain function pointers. Without them each has a type of
  // its own and the braced list has no common type to loop over.
  for (void (*end)(ArenaBattle&) : {+[](ArenaBattle& b) { Die(b.Mine()); }, +[](ArenaBattle& b) { Die(b.Other()); },
                                    +[](ArenaBattle& b) { Die(b.Other()); }}) {
    ASSERT_TRUE(battle.StartBout());
    end(battle);
    ASSERT_TRUE(battle.EndBout());
  }
  ASSERT_TRUE(battle.run.WaitFor([&] { return battle.world->IsEndGame; }, 5));
  EXPECT_EQ(battle.world->Result, 2);
  EXPECT_EQ(battle.world->PlayerChars[1]->PVPWinCount, 2);
  // Once the battle is decided, no further bout may begin.
  EXPECT_FALSE(battle.StartBout());
}

// Poison, say, that still works while the banner is shown.
TEST(BoutTest, WhoeverHasWonCantFallBehindIt) {
  for (const bool won : {true, false}) {
    SCOPED_TRACE(won);
    ArenaBattle battle({1}, {2});
    ASSERT_TRUE(battle.StartBout());
    Player &winner = won ? *battle.Mine() : *battle.Other(), &loser = won ? *battle.Other() : *battle.Mine();
    for (Player* fighter : {&winner, &loser}) fighter->StopBT();
    Die(&loser);
    ASSERT_TRUE(battle.EndBout());
    bool critical = false;
    eHitState state = eHitState::OnlyDamage;
    // The damage is far above what she has and comes after the bout is decided. If it still
    // counted, she would fall too and Result could change.
    winner.OnHit(loser, eToExecuteType::Unit, std::make_shared<sEvent>(), 1e9f, critical, state, nullptr, false);
    ASSERT_TRUE(battle.run.WaitFor([&] { return battle.world->IsEndGame; }, 5));
    EXPECT_EQ(battle.world->Result, won ? 1 : 0);
  }
}

TEST(BoutTest, WhenTheLastOfBothTeamsFallThePlayerHasWon) {
  // The order of the falls must not matter. The second comes 0.3 seconds after the first, and
  // place 1 is the last of the player's team, hence Result 2 both times.
  for (const bool first : {true, false}) {
    SCOPED_TRACE(first);
    ArenaBattle battle({0, 1}, {2});
    ASSERT_TRUE(battle.StartBout());
    Die(first ? battle.Mine() : battle.Other());
    battle.run.Seconds(0.3f);
    Die(first ? battle.Other() : battle.Mine());
    ASSERT_TRUE(battle.run.WaitFor([&] { return battle.world->IsEndGame; }));
    EXPECT_EQ(battle.world->Result, 2);
  }
}

// The question may have been open before the scene began.
TEST(BoutTest, GivingUpAlsoEndsTheSceneOfAnUltimateSkill) {
  ArenaBattle battle({1, 5}, {2});
  ASSERT_TRUE(battle.StartBout());
  Player& mine = *battle.Mine();
  for (Player* fighter : {&mine, battle.Other()}) fighter->StopBT();
  battle.run.Seconds(3);
  // Gives her enough SP for the ultimate, which is then asked for through her input like a key
  // press and not by a direct command.
  mine.AddSp(1000);
  mine.Input()->SendEvent(eEventType::EVENT_PLAYER_INPUT_ULTIMATE_SKILL, false);
  ASSERT_TRUE(battle.run.WaitFor([] { return Director::IsPlaying; }));
  battle.world->Surrender();
  ASSERT_TRUE(battle.run.WaitFor([&] { return battle.run.ScreenIsOpen("ArenaResultPopup"); }));
  battle.run.Seconds(3);
  // The scene must leave no changed time scale behind when it is cut short.
  EXPECT_EQ(Clock::Scale(), 1);
  EXPECT_EQ(mine.aniEvent()->curAniType(), eAnimation::Stun) << "she sways, as her team does";
}

// The scene of the other's ultimate changes the sides that they are drawn on, and hit from.
TEST(BoutTest, WhoeverFallsInTheOthersUltimateSceneAndGoesOnCanStrikeAndBeStruck) {
  ArenaBattle battle({1}, {2, 3});
  ASSERT_TRUE(battle.StartBout());
  battle.Mine()->StopBT();
  battle.Other()->StopBT();
  battle.run.Seconds(3);
  battle.Other()->CommandAction(eActionCommand::USkill01, nullptr);
  ASSERT_TRUE(battle.run.WaitFor([] { return Director::IsPlaying; }));
  // Both fall while the scene plays. The player's side wins a double fall, so her only fighter
  // gets up again and meets place 1 of the other team, and the layers are checked on one who went
  // through the scene and on one who did not.
  for (Player* fighter : {battle.Mine(), battle.Other()}) Die(fighter);  // of poison, say
  ASSERT_TRUE(battle.EndBout());
  ASSERT_TRUE(battle.StartBout());
  EXPECT_EQ(battle.Mine()->object().layer, +eLayer::Player);
  EXPECT_EQ(battle.Other()->object().layer, +eLayer::Enemy);
}

TEST(BoutTest, AWonRankedBattleBringsPointsAndCoins) {
  GameRun run;
  GameInfo& info = run.account.info();
  // Switched off first, so the checks can tell the battle's own setting from the player's, which
  // must return at the end.
  FSaveData::Instance().AutoTargeting = false;
  OfflineAccount::Goods(eGOODSTYPE::GOLD) = 100'000;
  OfflineAccount::Goods(eGOODSTYPE::BP) = 5;
  // The order matters: the season is entered, a team is set, an opponent is searched for, and then
  // the game starts. The team has somebody at the third place only, which makes Result 3 after a
  // victory.
  info.Send_ReqArenaSeasonPlay(run.account.Answer());
  info.Send_ReqSetArenaTeam({0, 0, info.GetCharDataByTableID(1)->CUID}, 0, run.account.Answer());
  info.Send_ReqArenaEnemySearch(run.account.Answer());
  info.Send_ReqArenaGameStart({}, false, run.account.Answer());
  ASSERT_EQ(run.account.result, 0);

  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Stage, "Stage_PVP");
  WorldPVP* world = nullptr;
  // Finds the world anew at each call and stores it in world, since there may be none, or another
  // kind, while the stage loads. The cast then gives null and the wait goes on.
  auto fights = [&] { return (world = dynamic_cast<WorldPVP*>(GameRun::world())) && world->IsBattleStart; };
  for (int bout = 0; bout < 3; ++bout) {
    ASSERT_TRUE(run.WaitFor(fights));
    EXPECT_TRUE(FSaveData::Instance().AutoTargeting) << "nobody steers";
    Die(world->GetCurrentOpponentTeamCharOrNull());
    // Without waiting for this bout to stop, the next round of the loop would find it still
    // running and count it twice.
    ASSERT_TRUE(run.WaitFor([&] { return !world->IsBattleStart; }));
  }
  ASSERT_TRUE(run.WaitFor([&] { return world->IsEndGame; }, 5));
  EXPECT_EQ(world->Result, 3);
  EXPECT_GT(world->AddGrade, 0);
  EXPECT_GT(world->AddCoin, 0);
  EXPECT_EQ(world->StreakCount, 1);

  if (run.ScreenIsOpen("ArenaResultPopup")) world->ToLobby();
  EXPECT_FALSE(FSaveData::Instance().AutoTargeting) << "the player's own choice comes back";
  EXPECT_TRUE(run.WaitFor([] { return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby; }));
}

// ---- What the player can do meanwhile

TEST(ArenaPanelTest, SheCheersSetsTheSpeedAndGivesUp) {
  ArenaBattle battle({1, 2, 3}, {4, 5, 6});
  ASSERT_TRUE(battle.StartBout());
  UIArenaPlayPanel& panel = *battle.world->UIPVP;
  EXPECT_EQ(panel.LbRemainTime->text.substr(0, 3), "01:");

  EXPECT_EQ(battle.run.Tap("ArenaPlayPanel", "OnClickTab", 2), "");
  EXPECT_EQ(battle.world->GameSpeed, 2);
  EXPECT_EQ(GameInfo::Instance().PVPGameSpeedType, 2);

  EXPECT_EQ(battle.run.Tap("ArenaPlayPanel", "OnBtnCheer"), "");
  EXPECT_FALSE(panel.AniCheer->object().Live()) << "nobody listens before the gauge is full";
  battle.Mine()->SetHp(battle.Mine()->maxHp());
  battle.Other()->SetHp(battle.Other()->maxHp());
  // Without damage nobody can fall while the gauge fills, which may take far longer than a usual
  // bout.
  battle.world->EnableDamage = false;
  ASSERT_TRUE(battle.run.WaitFor([&] { return panel.EffCheer->Live(); }, 130));
  EXPECT_EQ(battle.run.Tap("ArenaPlayPanel", "OnBtnCheer"), "");
  EXPECT_TRUE(panel.AniCheer->object().Live());
  // The buff must be shown as a whole percentage that ends in 0: "20%" passes, while "12.5%" fails
  // here and at the next check.
  EXPECT_NE(panel.LbCheerBuff->text.find("0%"), std::string::npos) << panel.LbCheerBuff->text;
  EXPECT_EQ(panel.LbCheerBuff->text.find('.'), std::string::npos) << panel.LbCheerBuff->text;
  // Cheering spends the gauge, so it is nearly empty again right afterwards.
  EXPECT_LT(panel.SprCheerGauge->fill, 0.1f);

  EXPECT_EQ(battle.run.Tap("ArenaPlayPanel", "OnBtnSurrender"), "");
  EXPECT_EQ(battle.run.Tap("MessagePopup", "OnClickYes"), "");
  EXPECT_TRUE(battle.run.WaitFor([&] { return battle.world->IsEndGame; }, 5));
  EXPECT_EQ(battle.world->Result, 0);
}

// ---- Each heroine fights by herself

class HeroineInArenaTest : public testing::TestWithParam<int> {};
// The end of Range is exclusive, so the parameter runs from 1 to 13.
INSTANTIATE_TEST_SUITE_P(All, HeroineInArenaTest, testing::Range(1, 14));

TEST_P(HeroineInArenaTest, FightsThreeOthersOnOneLine) {
  for (int step : {1, 5, 9}) {
    // Counts on from her own number and wraps round after 13: 1 meets 2, 6 and 10, and 13 meets 1,
    // 5 and 9. No step is a multiple of 13, so she does not meet herself.
    const int other = (GetParam() - 1 + step) % 13 + 1;
    SCOPED_TRACE(other);
    ArenaBattle battle({GetParam()}, {other}, GetParam());
    ASSERT_TRUE(battle.StartBout());
    // Watches up to 20 seconds in steps of 0.1, or until the bout ends. At each step both must be
    // on the line z = 0 and within 10.5 of the middle.
    for (int i = 0; i < 200 && battle.world->IsBattleStart; ++i) {
      battle.run.Seconds(0.1f);
      for (const Player* fighter : {battle.Mine(), battle.Other()}) {
        const Vec3 at = fighter->object().World().position;
        ASSERT_LT(std::abs(at.z), 0.01f);
        ASSERT_LT(std::abs(at.x), 10.5f);
      }
    }
    for (const Player* fighter : {battle.Mine(), battle.Other()})
      EXPECT_LT(fighter->curHp(), fighter->maxHp()) << fighter->object().name << " isn't hurt";
  }
}

}  // namespace
