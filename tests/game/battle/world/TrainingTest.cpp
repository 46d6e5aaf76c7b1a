/*
 * Plays the skill training room and a hand-made test battle through the game's own scenes and
 * screens. The fixture brings a heroine into the training stage; Choose then taps a slot in the
 * menu, while Dummy and Skills read back what the choice changed in the live world. The last test
 * builds its own battle instead, from a TestScene that the world gets before it is initialised.
 * Much depends on game time, so the helpers let some pass between an action and the checks on it.
 */
#include <gtest/gtest.h>

#include "engine/ui/Hand.h"
#include "game/app/AppMgr.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/TestScene.h"
#include "game/battle/world/TrainingroomManager.h"
#include "game/battle/world/WorldTestScene.h"
#include "game/data/CharData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/FSlot.h"
#include "tests/support/GameRun.h"

namespace {

class TrainingTest : public testing::Test {
 protected:
  TrainingTest() {
    // The selection is made before the scene loads, so that the scene finds her CUID already in
    // the account.
    run.account.info().SeleteCharUID = run.account.info().GetCharDataByTableID(1)->CUID;
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Training, "Stage_skill_trainingroom");
    // The manager may exist before its kSkillSlotIdx is set, so the wait asks for both, the
    // instance first, to keep from reading through null.
    run.WaitFor([] { return TrainingroomManager::Instance() && TrainingroomManager::Instance()->kSkillSlotIdx; });
    run.WaitFor([this] { return run.ScreenIsOpen("SkillTrainingPanel"); });  // behind her entry
    run.Seconds(1);
  }
  Unit& Dummy(std::size_t index) { return *run.world()->EnemyMgr->listEnemy().at(index); }
  // As the player does: the menu, and the skill of that slot.
  void Choose(int slot) {
    FManager& screens = *FManager::Current();
    FComponent* menu = screens.ShowUI("SkillTrainingMenuPopup", true);
    // A failed assertion leaves just this helper; the test that called it goes on with its own
    // checks.
    ASSERT_TRUE(menu);
    run.Seconds(0.5f);
    EXPECT_EQ(run.world()->InGameCamera->Mode, InGameCamera::EMode::_COUNT) << "the camera waits";
    EXPECT_EQ(Hand::Tap(*menu->object().Child("Root/Slot" + std::to_string(slot)), "OnClick_Slot"), "");
    run.Seconds(0.5f);
    EXPECT_FALSE(run.ScreenIsOpen("SkillTrainingMenuPopup"));
    EXPECT_EQ(run.world()->InGameCamera->Mode, InGameCamera::EMode::DEFAULT);
  }
  // Keeps the order of PassvieList, so that the tests can tell the skill that stays from the one
  // that a choice replaces: slot 7 turns {1301, 1101} into {1301, 1107}.
  std::vector<int> Skills() {
    std::vector<int> skills;
    for (const PassiveData& skill : run.heroine()->charData()->PassvieList) skills.push_back(skill.SkillID);
    return skills;
  }

  GameRun run;
};

TEST_F(TrainingTest, SheTriesOneSkillAtATimeOnADummyThatSuitsIt) {
  ASSERT_TRUE(run.heroine());
  EXPECT_TRUE(run.ScreenIsOpen("SkillTrainingPanel"));
  EXPECT_EQ(Skills(), (std::vector<int>{1301, 1101}));
  EXPECT_TRUE(Dummy(0).IsActivate());
  EXPECT_FALSE(Dummy(1).IsActivate());

  Choose(7);  // the evade at the last moment needs somebody who strikes
  EXPECT_EQ(Skills(), (std::vector<int>{1301, 1107}));
  EXPECT_FALSE(Dummy(0).IsActivate());
  EXPECT_TRUE(Dummy(1).IsActivate());

  Choose(5);
  EXPECT_TRUE(Dummy(0).IsActivate());
  const auto& actions = run.heroine()->actionSystem()->ListAction;
  // Two choices have been made by now, so a count of one shows that changing skills doesn't pile
  // up USkill01 actions.
  EXPECT_EQ(std::count_if(actions.begin(), actions.end(),
                          [](auto& action) { return action->actionCommand == eActionCommand::USkill01; }),
            1);
  EXPECT_TRUE(run.heroine()->actionSystem()->GetAction<ActionComboAttack>(eActionCommand::Attack01));
  EXPECT_FALSE(run.world()->IsEndGame);
}

TEST_F(TrainingTest, ThePauseLeavesNoGapWhereAFightTellsItsEnemies) {
  const SceneObject& pause = FManager::Current()->ShowUI("GameStoryPausePopup", false)->object();
  const SceneObject *enemies = pause.FindBelow("Enemies"), *next = pause.FindBelow("Buffs");
  EXPECT_FALSE(enemies->Live());
  // With Enemies hidden, Buffs must stand at the same height, or the list would show a hole.
  EXPECT_NEAR(next->World().position.y, enemies->World().position.y, 1e-4f);
}

TEST_F(TrainingTest, EachSkillHasItsPlaceAndShowsWhatToPress) {
  FManager& screens = *FManager::Current();
  SceneObject &panel = screens.GetUI("SkillTrainingPanel")->object(),
              &menu = screens.GetUI("SkillTrainingMenuPopup")->object();
  // Slot and CommandIndex are parts of object names: a row with Slot 7 needs a child Root/Slot7 in
  // the menu.
  for (const auto& row : Tables::Game().CharacterSkillPassives) {
    if (row.Type != +eCHARSKILLPASSIVETYPE::SELECT_NORMAL) continue;
    EXPECT_TRUE(menu.Child("Root/Slot" + std::to_string(row.Slot))) << row.ID;
    EXPECT_TRUE(panel.Child("Root/Right/Commands/Command" + std::to_string(row.CommandIndex))) << row.ID;
  }
}

TEST(TestSceneTest, ADevelopersBattleHasWhoItsSceneNames) {
  GameRun run;
  run.StartStage(1);
  auto* scene = NewObject("Battle")->Attach<TestScene>();
  scene->PlayerTableId = 1;
  scene->PlayerLevel = 20;
  scene->SelectSkillIds = {0, 1102};
  scene->EnemyTableId = {101, 102, 999};
  scene->BaseSpawnPos = {5, 0, 0};
  World& world = *run.world();
  // The scene is filled and handed over before Init and PostInit, so that both can draw on it.
  world.TestScene = scene;
  world.Init(0, eSTAGETYPE::STAGE_NONE);
  world.PostInit();
  run.Seconds(0.1f);
  ASSERT_TRUE(run.heroine());
  EXPECT_EQ(run.heroine()->charData()->Level, 20);
  EXPECT_EQ(run.heroine()->charData()->EquipSkill[1], 1102);
  ASSERT_EQ(scene->listEnemy().size(), 2u) << "there is no enemy 999";
  EXPECT_TRUE(scene->listEnemy()[1]->IsActivate());
  const float hp = run.heroine()->curHp();
  run.heroine()->SubHp(100, false);
  EXPECT_EQ(run.heroine()->curHp(), hp) << "nobody is hurt unless the scene says so";
}

}  // namespace
