/*
 * Checks the parts of a Player that answer to time and buttons: the skill gauge, the count of
 * hits, the combo, and presses made while a blow holds her still. The fixture builds her from her
 * prefab on a bare floor, and the tests call her directly or send her events, then run frames of
 * 0.02 seconds. The stick test plays a whole stage instead, because its input comes through
 * GameRun.
 */
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/data/BattleConfig.h"
#include "game/data/CharData.h"
#include "game/data/Tables.h"
#include "tests/support/BattleStage.h"
#include "tests/support/GameRun.h"

namespace {

// Veyra as her template makes her, on the floor of an empty stage.
class PlayerTest : public BattleStage {
 protected:
  // The packages must be open before the prefab can be made, and she has her record before Init.
  // The ten frames at the end give her 0.2 seconds to settle.
  PlayerTest() {
    OpenPackages({"unit", "etc", "effect"});
    SceneObject* floor = NewObject("Floor");
    floor->tag = "Floor";
    floor->layer = +eLayer::Floor;
    // The box is 2 high with its middle at -1, so its top lies at height 0.
    floor->SetPosition({0, -1, 0});
    floor->Attach<BoxShape>()->size = {60, 2, 40};
    SceneObject* made = ResourceMgr::Instance().Instantiate("unit", "Unit/Character/Veyra_G/Veyra_G.prefab");
    her = made->Own<Player>();
    auto record = std::make_shared<CharData>();
    record->Init(1, 1);
    her->SetCharData(record);
    her->Init(1, eCharacterType::Character, "");
    for (int i = 0; i < 10; ++i) engine.Frame(0.02f);
  }
  void Steps(float seconds) {
    for (float t = 0; t < seconds; t += 0.02f) engine.Frame(0.02f);
  }

  Player* her;
};

TEST_F(PlayerTest, SkillPointsFillByThemselvesAndAreSpent) {
  const BattleConfig& config = Tables::Battle();
  her->OnGameStart();
  Steps(2);
  // The gauge fills evenly, by USMaxSP / USSPRegenSpeedTime a second; half a point allows for the
  // size of the steps.
  EXPECT_NEAR(her->curSp(), 2 * config.USMaxSP / config.USSPRegenSpeedTime, 0.5f);
  her->AddSp(config.USMaxSP * 2);
  EXPECT_EQ(her->curSp(), config.USMaxSP);
  her->AddSp(-10);  // a full gauge stays full
  EXPECT_EQ(her->curSp(), config.USMaxSP);
}

TEST_F(PlayerTest, HitsInARowCountUntilThreeSecondsPassWithoutOne) {
  her->UpdateCombo(nullptr);
  Steps(2.8f);
  her->UpdateCombo(nullptr);
  // By now 5.6 seconds have passed since the first hit, so the count of 2 shows that the second
  // hit began the wait anew.
  Steps(2.8f);
  EXPECT_EQ(her->comboCount(), 2);
  // This makes 3.2 seconds since the last hit. The running count falls to 0, while maxCombo keeps
  // the best one.
  Steps(0.4f);
  EXPECT_EQ(her->comboCount(), 0);
  EXPECT_EQ(her->maxCombo, 2);
}

TEST_F(PlayerTest, TheAttackButtonBeginsTheComboAndCarriesItOn) {
  her->OnEventAtk();
  auto* combo = her->actionSystem()->GetCurrentAction<ActionComboAttack>();
  ASSERT_TRUE(combo);
  EXPECT_EQ(combo->CurrentAttackIndex, 0);
  // Pressed while the first blow is under way, it must be remembered and lead to the second, index
  // 1. With no third press the combo then ends by itself.
  her->OnEventAtk();
  Steps(0.5f);
  EXPECT_EQ(combo->CurrentAttackIndex, 1);
  Steps(3);
  EXPECT_FALSE(her->actionSystem()->currentAction());
}

TEST_F(PlayerTest, AButtonPressedWhileABlowHoldsHerStillIsntLost) {
  her->StartPauseFrame(false, 10, true);
  Steps(0.04f);
  auto dash = std::make_shared<BaseEvent>();
  dash->eventType = eEventType::EVENT_PLAYER_INPUT_DEFENCE;
  her->OnEvent(dash);
  // The press is held back, not acted on; the dash begins once the pause is over.
  EXPECT_FALSE(her->actionSystem()->currentAction());
  Steps(0.2f);
  EXPECT_TRUE(her->actionSystem()->IsCurrentAction(eActionCommand::Defence));
}

TEST_F(PlayerTest, SuchAButtonCountsBeforeTheNextOne) {
  auto press = [this](eEventType button) {
    auto event = std::make_shared<BaseEvent>();
    event->eventType = button;
    her->OnEvent(event);
  };
  her->StartPauseFrame(false, 10, true);
  press(eEventType::EVENT_PLAYER_INPUT_DEFENCE);
  // No frame runs between the end of the pause and the next press, so the kept dash has to be
  // taken up before the attack is looked at, and the attack must not replace it.
  her->StopPauseFrame();
  press(eEventType::EVENT_PLAYER_INPUT_ATK_TOUCH_END);
  EXPECT_TRUE(her->actionSystem()->IsCurrentAction(eActionCommand::Defence));
}

TEST(PlayerStick, PushedWhileABlowHoldsHerStillMovesHerBehindIt) {
  GameRun run;
  run.StartStage(1);
  Player* her = run.heroine();
  run.Seconds(1);
  const Vec3 from = her->object().World().position;
  her->StartPauseFrame(false, 10, true);  // as a shot of hers does that hits while she stands
  run.Stick(0, 1);
  run.Seconds(0.1f);
  EXPECT_EQ(her->object().World().position, from);
  // The stick is still pushed, so she has to set off without new input.
  run.Seconds(1);
  EXPECT_GT(Distance(her->object().World().position, from), 1);
}

}  // namespace
