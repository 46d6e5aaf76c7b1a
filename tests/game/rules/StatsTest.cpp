#include "game/data/TeamData.h"
#include "tests/game/rules/RulesFixture.h"

class StatsTest : public RulesFixture {
 protected:
  StatsTest() {
    config.CharGradeStatRate = config.WeaponWakeStatRate = config.WeaponSkillLvStatRate = {1};
    config.CardWakeStatRate = config.CardSkillLvStatRate = config.GemWakeStatRate = {1};
    config.WeaponSubSlotStatBySLV = config.CardSubSlotStatBySLV = {0, 0.1f, 0.25f};
    config.WeaponGradeSlot = {2};
    battle.CombatPowerSptSkillRateByGrade = battle.CombatPowerWpnSkillRateByGrade = {1};

    auto& character = Add(tables.Characters, 1);
    character.HP = 1'000, character.ATK = 100, character.DEF = 50, character.CRI = 10;
    Add(tables.Weapons, 11).ATK = 200;
    Add(tables.Weapons, 12).ATK = 101;
    tables.Weapons[0].CRI = 20, tables.Weapons[1].CRI = 40;
    auto& card = Add(tables.Cards, 21);
    card.HP = 300, card.DEF = 30;
    auto& gem = Add(tables.Gems, 31);
    gem.HP = 60, gem.DEF = 6;
    auto& own = Add(tables.Costumes, 41);
    own.CharacterID = 1, own.HP = 7;
    Add(tables.Costumes, 42).HP = 1'000;  // of somebody else

    hero = &GiveCharacter(1, 1);
    hero->EquipWeaponUID = 1, hero->EquipWeapon2UID = 2;
    hero->EquipCard = {1, 2, 0};
    Give(info.WeaponList(), 1, 11).SlotGemUID = {1, 0, 0, 0};
    Give(info.WeaponList(), 2, 12).SkillLv = 2;
    Give(info.CardList(), 1, 21);
    Give(info.CardList(), 2, 21).SkillLv = 2;
    Give(info.GemList(), 1, 31).RandOptValue = {40, 0, -1, -1, -1};
    info.CostumeList() = {41, 42};
  }
  CharData* hero;
};

TEST_F(StatsTest, WhatIsAtHandCountsInFullAndTheRestByItsShare) {
  using enum eWeaponSlot;
  EXPECT_EQ(GameSupport::GetTotalHP(*hero, MAIN), 1'000 + 60 + 300 + 75 + 7);
  EXPECT_EQ(GameSupport::GetTotalATK(*hero, MAIN), 100 + 200 + 25);
  EXPECT_EQ(GameSupport::GetTotalDEF(*hero, MAIN), 50 + 6 + 30 + 7);
  EXPECT_EQ(GameSupport::GetTotalCRI(*hero, MAIN), 10 + 20 + 10);
  EXPECT_EQ(GameSupport::GetTotalATK(*hero, SUB), 100 + 101 + 20);
  EXPECT_EQ(GameSupport::GetTotalHP(*hero, SUB), 1'000 + 6 + 300 + 75 + 7);

  // The same for equipment that is given, as other players' is.
  const WeaponData *main = info.GetWeaponData(1).get(), *sub = info.GetWeaponData(2).get();
  EXPECT_EQ(GameSupport::GetTotalHP(*hero, main, sub, info.CardList(), info.GemList(), {}), 1'442);
  battle.HPRateMag = 1.25f, battle.ATKRateMag = 0.3f;
  EXPECT_EQ(GameSupport::GetMaxHp(*hero, MAIN), 1'802.5f);
  EXPECT_EQ(GameSupport::GetMaxHp(*hero, main, sub, info.CardList(), info.GemList(), {}, 0), 1'802);
  EXPECT_FLOAT_EQ(GameSupport::GetAttackPower(*hero, main, sub, {}, {}, 10), 97 * 1.1f);
}

TEST_F(StatsTest, CombatPowerAddsStatsSkillsAndGemOptions) {
  for (int type : {0, 1, 2}) {
    auto& skill = Add(tables.CharacterSkillPassives, 100 + type);
    skill.CharacterID = 1, skill.Type = type;
    hero->PassvieList.emplace_back(100 + type, 4);
  }
  const int stats =
      int(2.5f * 1'442 / 2.02f) + int(2.5f * 325 / 1.28f) + int(2.5f * 93 / 1.74f) + int(2.5f * 40 / 1.56f);
  const int cards = int(155 * 2.5f) + int(155 * 5.0f), weapon = int(365 * 2.5f);
  EXPECT_EQ(GameSupport::GetCombatPower(*hero, eWeaponSlot::MAIN), stats + 250 + cards + weapon + 250);
  // In the arena passives count a tenth and gem options a twentieth.
  EXPECT_EQ(GameSupport::GetCombatPower(*hero, eWeaponSlot::MAIN, eContentsPosKind::ARENA),
            stats + 25 + cards + weapon + 12);

  TeamCharData member;
  member.CharData = info.CharList().front();
  member.MainWeaponData = info.GetWeaponData(1), member.SubWeaponData = info.GetWeaponData(2);
  member.CardList = info.CardList(), member.MainGemList = info.GemList();
  EXPECT_EQ(GameSupport::GetCombatPower(&member, eWeaponSlot::MAIN), stats + 250 + cards + weapon + 250);
  EXPECT_EQ(GameSupport::GetEnemyCombatPower(member, eWeaponSlot::SUB, eContentsPosKind::ARENA_TOWER),
            stats + 25 + cards + weapon + 12);
  EXPECT_EQ(GameSupport::GetCombatPower(nullptr, eWeaponSlot::MAIN), 0);
  hero->EquipWeaponUID = 0;
  EXPECT_GT(GameSupport::GetCombatPower(*hero, eWeaponSlot::MAIN), 0);
}

TEST_F(StatsTest, EmptySocketsGetTheBestFreeGemsOnce) {
  Add(tables.Gems, 32).Grade = 3;
  Give(info.GemList(), 2, 31);
  Give(info.GemList(), 3, 32);
  Give(info.GemList(), 4, 31);
  WeaponData& weapon = *info.GetWeaponData(2);
  EXPECT_EQ(GameSupport::GetGemEmptySlotIdx(weapon), 0);
  std::vector<std::int64_t> gems;
  std::vector<int> sockets;
  EXPECT_EQ(GameSupport::GetGemAutoEpuipList(weapon, gems, sockets), 2);
  EXPECT_EQ(gems, (std::vector<std::int64_t>{3, 2}));
  EXPECT_EQ(sockets, (std::vector{0, 1}));

  config.WeaponGradeSlot = {9};  // more than a weapon has
  weapon.SlotGemUID = {2, 3, 4, 2};
  EXPECT_EQ(GameSupport::GetGemEmptySlotIdx(weapon), -1);
  EXPECT_FALSE(GameSupport::IsWeaponGemSlotAllEmpty(weapon));
}
