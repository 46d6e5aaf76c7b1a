/*
 * Plays a real stage and checks two skills that a heroine can learn in it. Meet has to run first,
 * since it starts the stage and sets her and enemy; Learn then hangs the action on her. After that
 * a test sends her the evade that sets the skill off, lets time pass, and reads the result from
 * hit points or from the minions in the scene.
 */
#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/PlayerMinion.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Characters.h"
#include "tests/support/GameRun.h"

namespace {

using enum eActionCommand;

// A heroine before the first wave, whose enemies don't think.
struct LearntSkills : testing::Test {
  // She walks on until a wave is there, then stands still so that the fight starts from rest.
  void Meet(int heroine) {
    run.StartStage(1, heroine);
    run.Stick(0, 1);
    run.WaitFor([&] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(2);
    her = run.heroine();
    // Units that aren't active yet would be passed over, which is why two seconds go by first.
    for (const Ref<Unit>& unit : run.world()->EnemyMgr->listEnemy())
      if (unit && unit->IsActivate()) unit->StopBT();
    run.Seconds(2);
    enemy = run.world()->EnemyMgr->GetNearestTarget(her, true, false, false, 0);
    // She stands 1.6 from the enemy on its negative x side and looks along positive x, straight at
    // it.
    her->SetInitialPosition(enemy->object().World().position - Vec3{1.6f, 0, 0}, LookRotation(Vec3::Right()));
    run.Seconds(0.2f);
  }
  // The row is a member, so the pointer handed to AddAction stays good after this returns.
  ActionSelectSkillBase* Learn(const char* name, float value1 = 0, float value2 = 0, float value3 = 0) {
    row = {};
    row.Value1 = value1;
    row.Value2 = value2;
    row.Value3 = value3;
    auto* action = static_cast<ActionSelectSkillBase*>(her->object().Attach(name));
    // The command is known only once the component is attached. An action that already answers to
    // it has to go first, or the learnt one would meet a second one under the same command.
    if (her->actionSystem()->HasAction(action->actionCommand)) her->actionSystem()->RemoveAction(action->actionCommand);
    her->actionSystem()->AddAction(action, her->tableId() * 1000 + 101, {&row});  // that row says nothing itself
    return action;
  }
  ActionParam Evade() {
    return std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, 0.0f, Vec3::Forward(), 1.0f);
  }
  // An enemy that drops out of the active list takes its hit points out of the sum, so a kill
  // lowers it too.
  float HpOfEnemies() {
    float sum = 0;
    for (const Ref<Unit>& one : run.world()->EnemyMgr->GetActiveEnemies(her)) sum += one->curHp();
    return sum;
  }

  GameRun run;
  GameTable::CharacterSkillPassive::Param row;
  Player* her = nullptr;
  Unit* enemy = nullptr;
};

TEST_F(LearntSkills, AFloorHealsDalvaWhileSheStandsOnIt) {
  Meet(8);
  Learn("ActionDalvaEvadeHealing", 0, 10, 1);
  her->SetHp(100);
  her->CommandAction(ExtreamEvade, Evade());
  run.Seconds(3);
  const float healed = her->curHp();
  EXPECT_GT(healed, 100 + her->maxHp() * 0.15f);
  // Eight units away she has left the floor; an exact match after 1.5 seconds shows that nothing
  // else heals her either.
  her->SetInitialPosition(her->object().World().position - Vec3{8, 0, 0}, {});
  run.Seconds(1.5f);
  EXPECT_EQ(her->curHp(), healed);
}

TEST_F(LearntSkills, ABearFightsForNadrelAndLeaves) {
  Meet(2);
  Learn("ActionNadrelExtreamEvadeSummon", 0, 1);
  const float before = HpOfEnemies();
  her->CommandAction(ExtreamEvade, Evade());
  run.Seconds(0.2f);
  auto bears = Scenes::FindAll<PlayerMinion>();
  ASSERT_EQ(bears.size(), 1u);
  // Kept for the last check, seventeen seconds later, when a new search might not find it.
  const Ref<PlayerMinion> bear = bears[0];
  run.Seconds(9);
  EXPECT_LT(HpOfEnemies(), before);
  run.Seconds(8);
  EXPECT_FALSE(bear->IsActivate());
}

}  // namespace
