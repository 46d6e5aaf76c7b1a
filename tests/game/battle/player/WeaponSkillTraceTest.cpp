// What the skill of a weapon adds to its own blows doesn't stay with her other moves.
#include <gtest/gtest.h>

#include <map>

#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/CharData.h"
#include "tests/support/GameRun.h"

namespace {

// Animations without an attack are left out, so two maps differ also when an attack appears or
// vanishes. The names as keys let a failed comparison show which move changed.
std::map<std::string, float> Ratios(const Player& heroine) {
  std::map<std::string, float> ratios;
  for (const EnumMember& member : Members<eAnimation>())
    if (const auto blow = heroine.aniEvent()->GetFirstAttackEvent(static_cast<eAnimation>(member.value)))
      ratios[std::string(member.name)] = blow->atkRatio;
  return ratios;
}

TEST(WeaponSkillTrace, OtherMovesStrikeAsHardAsBefore) {
  for (int weapon : {1002, 1003, 2002, 3002}) {
    SCOPED_TRACE(weapon);
    GameRun run;
    NetLocalSvr& server = run.account.server();
    // The thousands of a weapon's number name its heroine: 1002 / 1000 is 1 and 3002 / 1000 is 3.
    const int heroine = weapon / 1000;
    // She must be in the account before a weapon can be put into her record, and both happen
    // before the stage starts.
    if (!run.account.info().GetCharDataByTableID(heroine)) server.AddChar(heroine);
    run.account.info().GetCharDataByTableID(heroine)->EquipWeaponUID = server.AddWeapon(weapon);
    run.StartStage(1, heroine);
    run.Stick(0, 1);
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(2);  // they appear

    Player* her = run.heroine();
    const auto before = Ratios(*her);
    her->AddSp(1e4f);
    run.Press(eKeyKind::WeaponSkill);
    ASSERT_TRUE(her->actionSystem()->IsCurrentWeaponSkillAction());
    // The ratios are compared after the skill has ended, as it may change them while it runs.
    EXPECT_TRUE(run.WaitFor([&] { return !her->actionSystem()->currentAction(); }));
    EXPECT_EQ(Ratios(*her), before);
  }
}

TEST(WeaponSkillTrace, ASpellWithoutAnEnemyCostsNothing) {
  GameRun run;
  run.account.info().GetCharDataByTableID(1)->EquipWeaponUID = run.account.server().AddWeapon(1002);
  run.StartStage(2);
  // The test means something only if the stage begins with nobody to aim at.
  ASSERT_EQ(run.EnemiesAlive(), 0);
  Player* her = run.heroine();
  her->AddSp(1e4f);
  run.Seconds(0.5f);
  // The gauge is full here and can't refill further, so an exact comparison a second later would
  // show even a small cost.
  const float sp = her->curSp();
  run.Press(eKeyKind::WeaponSkill);
  run.Seconds(1);
  EXPECT_EQ(her->curSp(), sp);
  EXPECT_FALSE(her->actionSystem()->currentAction());
}

}  // namespace
