/*
 * These tests check two groups of pure rules in GameSupport: how far an achievement has come, and
 * which characters an entered text may hold. The achievement cases run over one account, which is
 * filled first and then read through table rows that live only inside the loop. The text cases
 * need no account at all.
 */
#include "game/data/AchieveData.h"
#include "game/data/StageClearData.h"
#include "tests/game/rules/RulesFixture.h"

class ChecksTest : public RulesFixture {};

TEST_F(ChecksTest, AchievementsLookAtTheAccountOrAtWhatTheServerCounted) {
  user.Level = 9;
  Add(tables.Characters, 3);
  CharData& character = GiveCharacter(1, 3);
  character.Level = 20, character.Grade = 2;
  info.StageClearList().push_back(std::make_shared<StageClearData>(101));
  struct Case {
    const char* type;
    int index, target, now, max;
  };
  // Clearing a story stage counts once, so the maximum is 1 although the target says 5. Type names
  // are matched by case: "am_gro_userrank" yields the stored 7, not the account's level 9.
  for (const Case& c : {Case{"AM_Adv_StoryClear", 101, 5, 1, 1}, Case{"AM_Adv_StoryClear", 102, 5, 0, 1},
                        Case{"AM_Gro_UserRank", 0, 9, 9, 9}, Case{"AM_Gro_CharLv", 3, 20, 20, 20},
                        Case{"AM_Gro_CharLv", 4, 7, 7, 7},  // not owned: as stored
                        Case{"AM_Gro_CharGrade", 3, 3, 2, 3}, Case{"am_gro_userrank", 0, 8, 7, 8}}) {
    GameTable::Achieve::Param row;
    row.AchieveType = c.type, row.AchieveIndex = c.index, row.AchieveValue = c.target;
    AchieveData achievement;
    achievement.Value = 7;
    // Without a table row there is no target to compare with, so the answer must be false.
    EXPECT_FALSE(GameSupport::IsAchievementComplete(achievement));
    achievement.TableData = &row;
    int now = -1, max = -1;
    GameSupport::GetAchievementNowMaxValue(achievement, now, max);
    EXPECT_EQ(std::pair(now, max), std::pair(c.now, c.max)) << c.type;
    EXPECT_EQ(GameSupport::IsAchievementComplete(achievement), c.now >= c.max) << c.type;
    achievement.bTotalComplete = true;
    EXPECT_FALSE(GameSupport::IsAchievementComplete(achievement));
  }
}

TEST_F(ChecksTest, EnteredTextsKeepToTheirCharacters) {
  // True means that a forbidden character was found, so an empty text passes with false.
  for (const char* text : {"", "abc-1_2.3", "名前", "[x],{y}`"})
    EXPECT_FALSE(GameSupport::CheckSpecialText(text)) << text;
  for (const char* text : {"a b", "a#b", "a\\", "'", "\"", "a\tb", "a　b", "\xC2\xA0"})
    EXPECT_TRUE(GameSupport::CheckSpecialText(text)) << text;
  // Six to fourteen ASCII letters or digits are accepted, and both ends of that range are tried.
  for (const char* text : {"abcDE1", "12345678901234"}) EXPECT_TRUE(GameSupport::CheckRegularExpressions(text)) << text;
  for (const char* text : {"abcd1", "123456789012345", "abc de", "abc_de", "abcdé", "abcdef\n"})
    EXPECT_FALSE(GameSupport::CheckRegularExpressions(text)) << text;
}
