/*
 * These tests decide when characters, skills, cards, weapons and facilities can grow. The
 * constructor sets small limits, the helpers add costs and materials, and each test then changes
 * one condition at a time and asks GameSupport again. Many rules take a flag that makes the
 * question stricter or wider, so the same state is often asked both ways. Conditions set early in
 * a test stay in force for its later checks.
 */
#include "game/data/AccountEnums.h"
#include "game/data/CommunityData.h"
#include "game/data/FacilityData.h"
#include "tests/game/rules/RulesFixture.h"

class GrowthChecksTest : public RulesFixture {
 protected:
  GrowthChecksTest() {
    config.CharStartAwakenGrade = 3;
    // The lists are indexed by grade, and their first entry only fills place 0. Grade 1 therefore
    // ends at level 10, grade 2 at 20 and grade 3 at 30.
    config.CharMaxLevel = {0, 10, 20, 30};
    config.CharSkillSlotLimitLevel = {1, 10, 20, 30};
    for (auto* list :
         {&config.CardWakeMax, &config.WeaponWakeMax, &config.CardWakeIncLevel, &config.WeaponWakeIncLevel})
      *list = {0, 1};
    config.CardMaxLevel = config.WeaponMaxLevel = {0, 10};
    config.CardSkillLevelupCostByGrade = config.WeaponSkillLevelupCostByGrade = {0, 100};
    config.CardMaxSkillLevel = config.WeaponMaxSkillLevel = 5;
  }
  GameTable::ItemReqList::Param& Cost(int group, int level, int gold) {
    auto& cost = Add(tables.ItemReqLists, group);
    cost.Level = level, cost.Gold = gold;
    // An item number of -1 means that this place asks for no item, which leaves gold as the cost
    // unless the caller sets more through the returned reference.
    cost.ItemID1 = cost.ItemID2 = cost.ItemID3 = cost.ItemID4 = -1;
    return cost;
  }
  // The item is given the same number, 90, as its UID and its table row. Its grade is 1 like the
  // rows of the cards and weapons it is meant for.
  void SkillItem(eITEMSUBTYPE kind) {
    auto& row = Add(tables.Items, 90);
    row.SubType = +kind, row.Grade = 1;
    Give(info.ItemList(), 90, 90);
  }
  // This is a reference into the account, so assigning to it changes what the player owns.
  std::int64_t& gold = user.Goods[0];
};

TEST_F(GrowthChecksTest, ACharacterRisesAtItsLastLevelWhenThatIsPaid) {
  Add(tables.Characters, 1).WakeReqGroup = 5;
  // The level of a cost row is the grade that is being left, so this pays only for the step from
  // grade 1.
  Cost(5, 1, 100);
  CharData& character = GiveCharacter(1, 1);
  EXPECT_FALSE(GameSupport::IsCharGradeUp(character, false));
  character.Level = 10;
  EXPECT_TRUE(GameSupport::IsCharGradeUp(character, false));
  // With true the price has to be at hand as well, and the gold is given only afterwards.
  EXPECT_FALSE(GameSupport::IsCharGradeUp(character, true));
  gold = 100;
  EXPECT_TRUE(GameSupport::IsCharGradeUp(character, true));
  EXPECT_TRUE(GameSupport::CheckCharData(character));
  character.Grade = 2, character.Level = 20;
  EXPECT_FALSE(GameSupport::IsCharGradeUp(character, true));  // no such step
  // Grade 3 is the configured start of awakening, and the last level no longer leads to a rise
  // here.
  character.Grade = 3, character.Level = 30;
  EXPECT_FALSE(GameSupport::IsCharGradeUp(character, false));
}

TEST_F(GrowthChecksTest, SkillsTakeLevelsPointsAndGold) {
  using Type = eCHARSKILLPASSIVETYPE;
  auto skill = [&](int id, Type type, int group) {
    auto& row = Add(tables.CharacterSkillPassives, id);
    row.CharacterID = 1, row.Type = +type, row.ItemReqListID = group;
  };
  skill(101, Type::UPGRADE_NORMAL, 1);
  skill(102, Type::SELECT_ULTIMATE, 2);
  skill(103, Type::SELECT_NORMAL, 3);
  for (int group : {1, 2, 3}) {
    auto& cost = Cost(group, group == 3 ? 7 : 0, 50);  // what is learnt takes the first row of any level
    // The groups ask for character levels 5, 10 and 15, and each costs two points and 50 gold.
    cost.GoodsValue = 2, cost.LimitLevel = 5 * group;
  }
  CharData& character = GiveCharacter(1, 1);
  struct Case {
    int level, points, gold;
    bool upgrade, paid, learn, paidToo;
  };
  // The rows sit next to the limits. Level 4 is one short for the upgrade, then one point or one
  // gold piece is missing, and at level 14 the upgrade can be paid while skill 103 still waits for
  // 15. That row also shows that the ultimate, open from 10, doesn't count as something to learn.
  for (const Case& c : {Case{4, 2, 50, false, false, false, false}, Case{5, 1, 50, true, false, false, false},
                        Case{5, 2, 49, true, false, false, false}, Case{14, 2, 50, true, true, false, false},
                        Case{15, 2, 50, true, true, true, true}, Case{15, 0, 50, true, false, true, false}}) {
    character.Level = c.level, character.PassviePoint = c.points, gold = c.gold;
    EXPECT_EQ(GameSupport::IsCharPassiveSkillUp(character, false), c.upgrade) << c.level;
    EXPECT_EQ(GameSupport::IsCharPassiveSkillUp(character, true), c.paid) << c.level;
    EXPECT_EQ(GameSupport::IsCharSkillUp(character, false), c.learn) << c.level;
    EXPECT_EQ(GameSupport::IsCharSkillUp(character, true), c.paidToo) << c.level;
  }
  // The character is still at level 15, so the ultimate could be reached by level, yet neither
  // check reports it.
  character.PassvieList = {{101, 1}, {103, 1}};  // at its last level, and learnt
  EXPECT_FALSE(GameSupport::IsCharPassiveSkillUp(character, false));
  EXPECT_FALSE(GameSupport::IsCharSkillUp(character, false));
}

TEST_F(GrowthChecksTest, ASkillSlotIsNewFromItsLevelUntilItIsShownOrFilled) {
  CharData& character = GiveCharacter(1, 4);
  character.Level = 10;
  // Being at the level isn't enough by itself, because the slot has to be noted as newly opened.
  EXPECT_FALSE(GameSupport::IsCharOpenSkillSlot(character));
  // This form takes the old and the new level and notes the slots opened between them. From 9 to
  // 10 only the limit of slot 1 is crossed, so only its key is stored.
  GameSupport::IsCharOpenSkillSlot(character, 9, 10);
  for (int slot = 0; slot < 4; ++slot)
    EXPECT_EQ(Preferences::Has("UserData_SlotEffect_4_" + std::to_string(slot)), slot == 1) << slot;
  EXPECT_TRUE(GameSupport::IsCharOpenSkillSlot(character));
  // Filling the slot ends its newness even though the stored note hasn't been removed by this
  // test.
  character.EquipSkill[1] = 401;
  EXPECT_FALSE(GameSupport::IsCharOpenSkillSlot(character));
}

TEST_F(GrowthChecksTest, CardsGrowUnlessTheyWorkAndTakeFreeOnesOfTheirKind) {
  auto& row = Add(tables.Cards, 7);
  row.Grade = 1, row.WakeReqGroup = 5;
  Cost(5, 0, 100);
  CardData& card = Give(info.CardList(), 1, 7);
  card.Level = 9;
  EXPECT_FALSE(GameSupport::IsCardWakeUp(card, false));
  card.Level = 10;
  EXPECT_TRUE(GameSupport::IsCardWakeUp(card, false));
  EXPECT_FALSE(GameSupport::IsCardWakeUp(card, true));

  CardData& worn = Give(info.CardList(), 2, 7);
  // A card worn by a character is no free material, so this second copy doesn't help.
  GiveCharacter(1, 1).EquipCard[1] = worn.CardUID;
  EXPECT_FALSE(GameSupport::IsCardSkillUp(card, true));
  CardData& other = Give(info.CardList(), 3, 7);
  EXPECT_TRUE(GameSupport::IsCardSkillUp(card, false));
  EXPECT_TRUE(GameSupport::CheckCardData(card));
  // A locked copy is kept out as well, which leaves no card to use up.
  other.Lock = true;
  EXPECT_FALSE(GameSupport::IsCardSkillUp(card, false));
  SkillItem(eITEMSUBTYPE::MATERIAL_CARD_SLVUP);
  // The flag decides whether materials count besides cards: false looks at cards alone, true also
  // accepts the item just given.
  EXPECT_FALSE(GameSupport::IsCardSkillUp(card, false));
  EXPECT_TRUE(GameSupport::IsCardSkillUp(card, true));
  // A cost of zero for the grade rules the step out, even with a free copy and an item at hand.
  config.CardSkillLevelupCostByGrade[1] = 0;
  other.Lock = false;
  EXPECT_FALSE(GameSupport::IsCardSkillUp(card, true));
  config.CardSkillLevelupCostByGrade[1] = 1;

  info.FacilityList().push_back(std::make_shared<FacilityData>());
  // A card placed in a facility is at work. That blocks both kinds of growth, although the level,
  // the copy and the item would still allow them.
  info.FacilityList().back()->EquipCardUID = card.CardUID;
  EXPECT_TRUE(GameSupport::IsEquipAndUsingCardData(card.CardUID));
  EXPECT_FALSE(GameSupport::IsCardSkillUp(card, true) || GameSupport::IsCardWakeUp(card, false));
}

TEST_F(GrowthChecksTest, WeaponsGrowUnlessTheyAreTrained) {
  GameTable::Weapon::Param& row = Add(tables.Weapons, 7);
  row.Grade = 1, row.SkillEffectName = 5;
  WeaponData& weapon = Give(info.WeaponList(), 1, 7);
  weapon.Level = 10;
  WeaponData& other = Give(info.WeaponList(), 2, 7);
  EXPECT_TRUE(GameSupport::IsWeaponWakeUp(weapon, false));
  // This test adds no cost row for the weapon, so only the question about its level can succeed.
  EXPECT_FALSE(GameSupport::IsWeaponWakeUp(weapon, true));
  EXPECT_TRUE(GameSupport::CheckWeaponData(weapon));
  // The second weapon place counts as worn too, so the other copy can't be used up.
  GiveCharacter(1, 1).EquipWeapon2UID = other.WeaponUID;
  EXPECT_FALSE(GameSupport::IsWeaponSkillUp(weapon, true));
  SkillItem(eITEMSUBTYPE::MATERIAL_WEAPON_SLVUP);
  EXPECT_TRUE(GameSupport::IsWeaponSkillUp(weapon, true));
  // Zero means the weapon has no skill to raise, and the item makes no difference.
  row.SkillEffectName = 0;
  EXPECT_FALSE(GameSupport::IsWeaponSkillUp(weapon, true));
  row.SkillEffectName = 5;

  GameTable::Facility::Param training;
  training.EffectType = "FAC_WEAPON_EXP";
  FacilityData& facility = *info.FacilityList().emplace_back(std::make_shared<FacilityData>());
  // In a facility that trains weapons, Selete holds the UID of the weapon in training. The skill
  // was restored before this, so the training alone explains the refusals.
  facility.TableData = &training, facility.Selete = weapon.WeaponUID;
  EXPECT_FALSE(GameSupport::IsWeaponSkillUp(weapon, true) || GameSupport::IsWeaponWakeUp(weapon, false));
}

TEST_F(GrowthChecksTest, FacilitiesAreBuiltRaisedAndFinishTheirWork) {
  GameTable::Facility::Param row;
  row.LevelUpItemReq = 5, row.MaxLevel = 2, row.FacilityOpenUserRank = 3;
  // Level 2 has a cost row too and the gold would cover it, so the refusal there comes from the
  // highest level and not from the price.
  for (int level : {0, 1, 2}) Cost(5, level, 10);
  FacilityData facility;
  facility.TableData = &row;
  gold = 10;
  user.Level = 2;
  EXPECT_FALSE(GameSupport::IsFacilityActive(facility));
  user.Level = 3;
  EXPECT_TRUE(GameSupport::IsFacilityActive(facility));
  for (auto [level, can] : {std::pair(0, true), {1, true}, {2, false}}) {
    facility.Level = level;
    EXPECT_EQ(GameSupport::IsFacilityLevelUp(facility), can) << level;
  }
  // The rank is still high enough, but a facility that has been built is no longer waiting to be
  // opened.
  EXPECT_FALSE(GameSupport::IsFacilityActive(facility));

  facility.RemainTime = GameSupport::GetCurrentServerTime();
  // The time is up, but the facility isn't in a working state, so there is nothing to finish.
  EXPECT_FALSE(GameSupport::IsFacilityComplete(facility));
  for (eFACILITYSTATS stats : {eFACILITYSTATS::USE, eFACILITYSTATS::COMPLETE}) {
    facility.Stats = +stats;
    EXPECT_TRUE(GameSupport::IsFacilityComplete(facility));
  }
  // The state is still COMPLETE from the loop, and one second ahead is enough to hold the result
  // back.
  facility.RemainTime = facility.RemainTime.AddSeconds(1);
  EXPECT_FALSE(GameSupport::IsFacilityComplete(facility));
}
