/*
 * Checks that the animation controllers of the heroines hold the states in one common list of
 * names. The fixture opens the unit package; the test looks up one StateSet per heroine and
 * gathers the names it can't find, so a failure shows a heroine's gaps together.
 */
#include <gtest/gtest.h>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "engine/scene/Engine.h"

namespace {

const char* const kHeroines[] = {"Veyra", "Nadrel", "Pendra", "Wessa",  "Tiverne", "Quelta", "Ferrow",
                                 "Dalva", "Zorrel", "Halvi",  "Tomira", "Pelune",  "Soveth"};

// What the heroines' actions play.
const char* const kStates =
    "Idle01 Run Walk Win Hit Die Jump01 Jump02 Jump03 Dash BackDash AirDash Defence Teleport Attack01 Attack02 "
    "Attack03 "
    "Attack04 Attack04_1 Attack05 Attack05_1 Attack06 Attack07 Attack08 Attack09 Attack02_Loop Attack03_Loop "
    "JumpAttack "
    "JumpAttack2 AirAttack01 AirAttack02 AirAttack03 AirAttack04 AirShot01 AirShot02 AirShot03 AirShot04 AirShot05 "
    "AirShot06 PrepareAirShot FinishAirShot PrepareGestureSkill03 GestureSkill03 GestureSkill03_02 GestureSkill03_1 "
    "GestureSkill03_2 PrepareSlowFallingAttack SlowFallingAttack FinishSlowFallingAttack PrepareGroundSkillCombo "
    "GroundSkillCombo01 GroundSkillCombo02 GroundSkillCombo03 GroundSkillCombo04 FinishGroundSkillCombo UpperAttack01 "
    "DownAttack DownAttack2 DownAttack3 RushAttack RushAttack2 RushAttack3 RushAttackRepeat RushAttackRepeat2 "
    "RushAttackRepeatFinish BearRushAttack BearRushAttack2 DashAttack DashAttack_1 DashAttack2 TeleportAttack "
    "CloneAttack01 CloneRushAttack ChargingStart ChargingAttack ChargingAttack2 ChargeEnd ChargeEnd2 ChargeEnd3 "
    "ChargeEnd4 ChargeBrandish ChargeBrandish2 AttackCharge AttackCharge_1 AttackCharge_2 AttackCharge2 "
    "AttackCharge2_1 "
    "AttackHold AttackHold_1 AttackHold_2 EvadeCharge EvadeCharge2 EvadeCharge2_1 EvadeCounter EvadeDouble "
    "EvadeDouble_1 EvadeDouble_2 EvadeDouble2 EvadeTiming EvadeTiming_1 Counter CounterAttack CounterAttack2 "
    "ComboAttack ComboAttackRepeat ComboAttackFinish USkillAttack01 USkillAttack02 USkillAttack03 USkillAttack04 "
    "USkillRun USkillIdle USkillEnd";

class HeroineMovesTest : public testing::Test {
 protected:
  // The body runs before the members are destroyed, so the engine still exists while the packages
  // close.
  ~HeroineMovesTest() override { CloseAllPackages(); }
  Engine engine;
  AssetPackage* units = AssetPackage::Open(PackageFolder() + "/unit");
};

TEST_F(HeroineMovesTest, NoneLacksAStateThatTheirActionsPlay) {
  for (std::string heroine : kHeroines) {
    // Without a controller there is nothing to look into: the assertion ends the whole test, and
    // the heroines after her are not looked at.
    auto* states = units->Find<StateSet>(heroine + "_G.controller");
    ASSERT_TRUE(states) << heroine;
    EXPECT_EQ(states->layers[0][0].name, "Idle01") << "she begins in her first state";
    std::string lacking;
    // The joined literals of kStates need a space at each seam. Without it two names would fuse,
    // as in "JumpAttackJumpAttack2", and be looked up as one state.
    for (const std::string& state : Split(kStates, ' '))
      if (!states->Find(state)) lacking += " " + state;
    // An expectation, so the next heroine is still tried.
    EXPECT_EQ(lacking, "") << heroine;
  }
}

}  // namespace
