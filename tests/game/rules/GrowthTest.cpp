#include "game/data/BookData.h"
#include "game/data/UserBuffEffectData.h"
#include "tests/game/rules/RulesFixture.h"

class GrowthTest : public RulesFixture {
 protected:
  void Curve(int group, int firstLevel, std::initializer_list<int> ends) {
    for (int end : ends) tables.LevelUps.push_back({group, firstLevel++, end, 50 + firstLevel});
  }
};

TEST_F(GrowthTest, ExperienceIsATotalThatEndsEachLevel) {
  config.CharLevelUpGroup = 3;
  config.CharMaxLevel = {0, 5};
  Curve(3, 1, {100, 240, 420, 640});
  struct Case {
    int exp, level;
    float gauge;
    int remaining;
  };
  for (const Case& c : {Case{0, 1, 0, 640}, Case{99, 1, 0.99f, 541}, Case{100, 2, 0, 540}, Case{170, 2, 0.5f, 470},
                        Case{640, 5, 1, 0}, Case{700, 5, 1, -60}}) {
    EXPECT_EQ(GameSupport::GetCharacterExpLevel(c.exp, 1), c.level) << c.exp;
    EXPECT_FLOAT_EQ(GameSupport::GetCharacterLevelExpGauge(c.level, 1, c.exp), c.gauge) << c.exp;
    EXPECT_EQ(GameSupport::GetRemainCharExpToMaxLevel(c.exp, 1), c.remaining) << c.exp;
  }

  // Favour begins at level 0, and a level without a row leaves its bounds alone.
  config.CharFavorLevelUpGroup = 4;
  Curve(4, 0, {50, 120});
  int min = -1, max = -1;
  GameSupport::GetFavorLevelExpMinMax(0, min, max);
  EXPECT_EQ(std::pair(min, max), std::pair(0, 50));
  GameSupport::GetFavorLevelExpMinMax(1, min, max);
  EXPECT_EQ(std::pair(min, max), std::pair(50, 120));
  GameSupport::GetFavorLevelExpMinMax(9, min, max);
  EXPECT_EQ(std::pair(min, max), std::pair(50, 120));
  EXPECT_EQ(GameSupport::GetCardFavorLevel(77, 60), 0);
}

TEST_F(GrowthTest, AWakeRaisesTheCapOfAWeapon) {
  config.WeaponMaxLevel = {0, 3};
  config.WeaponWakeIncLevel = {0, 1};
  config.WeaponWakeMax = {0, 1};
  auto& row = Add(tables.Weapons, 7);
  row.Grade = 1, row.LevelUpGroup = 5, row.Exp = 20;
  Curve(5, 1, {10, 30, 60});
  WeaponData weapon(1, 7);
  weapon.Exp = 30, weapon.Level = 3;
  EXPECT_TRUE(GameSupport::IsMaxLevelWeapon(weapon));
  EXPECT_FALSE(GameSupport::IsWeaponOpenTerms_Effect(weapon));
  EXPECT_EQ(GameSupport::GetRemainWeaponExpToMaxLevel(weapon), 0);
  weapon.Wake = 1;
  EXPECT_FALSE(GameSupport::IsMaxLevelWeapon(weapon));
  EXPECT_EQ(GameSupport::GetRemainWeaponExpToMaxLevel(weapon), 30);
  weapon.Level = 4;
  EXPECT_TRUE(GameSupport::IsWeaponOpenTerms_Effect(weapon));

  // A material passes on its kind's experience and half of its own, rounded down.
  auto material = std::make_shared<WeaponData>(2, 7);
  material->Exp = 3;
  EXPECT_EQ(GameSupport::GetWeaponMatExp({material, material}), 42);
  EXPECT_EQ(GameSupport::GetWeaponLevelUpCost(weapon, {material, material}), 2 * 100 * 4);
  EXPECT_EQ(GameSupport::GetWeaponLevelUpCost(weapon, {}), 0);
}

TEST_F(GrowthTest, GemsWakeWhenTheyAreGrownAndPaidFor) {
  config.GemMaxLevel = 20, config.GemMaxWake = 2;
  auto& row = Add(tables.Gems, 111);
  row.WakeReqGroup = 112, row.OptResetReqGroup = 113;
  Add(tables.ItemReqLists, 113).Gold = 100;
  auto& cost = Add(tables.ItemReqLists, 112);
  cost.ItemID1 = 5, cost.Count1 = 3, cost.ItemID2 = cost.ItemID3 = cost.ItemID4 = -1, cost.Gold = 100;
  GemData& gem = Give(info.GemList(), 1, 111);
  EXPECT_FALSE(GameSupport::IsGemWakeUp(gem, false));
  gem.Level = 20;
  EXPECT_TRUE(GameSupport::IsGemWakeUp(gem, false));
  EXPECT_FALSE(GameSupport::IsGemWakeUp(gem, true));
  Give(info.ItemList(), 1, 5).Count = 1;
  Give(info.ItemList(), 2, 5).Count = 2;
  EXPECT_FALSE(GameSupport::IsItemReqList(cost));
  info.UserData().Goods[0] = 100;
  EXPECT_TRUE(GameSupport::IsGemWakeUp(gem, true));
  EXPECT_FALSE(GameSupport::IsGemOptChange(gem));  // it has none yet
  gem.Wake = 2;
  EXPECT_FALSE(GameSupport::IsGemWakeUp(gem, false));
  EXPECT_TRUE(GameSupport::IsGemOptChange(gem));

  // A gem is free for others unless it sits in a main weapon.
  Give(info.WeaponList(), 8, 0).SlotGemUID = {1, 0, 0, 0};
  CharData& character = GiveCharacter(1, 1);
  character.EquipWeapon2UID = 8;
  EXPECT_TRUE(GameSupport::IsGemLevelUp());
  character.EquipWeaponUID = 8;
  EXPECT_FALSE(GameSupport::IsGemLevelUp());
}

TEST_F(GrowthTest, CharactersAndABuffRaiseTheActionPointsUntilTheBuffEnds) {
  config.AccountLevelUpGroup = 1;
  Curve(1, 1, {100, 240});
  info.UserData().Level = 2;
  EXPECT_EQ(GameSupport::GetMaxAP(false), 53);
  GiveCharacter(1, 1);
  GiveCharacter(2, 2);
  EXPECT_EQ(GameSupport::GetMaxAP(true), 63);

  auto& row = Add(tables.Buffs, 3);
  row.Value = 30;
  auto buff = std::make_shared<BuffEffectData>();
  buff->BuffEffectType = eBuffEffectType::Buff_MaxAP;
  buff->TableData = &row;
  buff->BuffEndTime = GameSupport::GetCurrentServerTime() + TimeSpan::Seconds(1);
  info.UserBuffEffectData().BuffEffectDataList = {buff};
  EXPECT_FALSE(GameSupport::IsActiveUserBuff(eBuffEffectType::Buff_BonusDrop, 0));
  EXPECT_EQ(GameSupport::GetMaxAP(true), 93);
  buff->BuffEndTime = GameSupport::GetCurrentServerTime();
  EXPECT_EQ(GameSupport::GetMaxAP(true), 63);
}
