/*
 * Lets a player strike a dummy and checks when the blow lands, how much it takes and that the
 * frame rate has no say in it. FirstBlowTest fills a table with one heroine; Meet must run before
 * her and dummy are used, since both are null until then. Dummy notes the step time of each hit,
 * which the tests compare with the moment of the command. FirstBlowPicture plays the same scene in
 * an offscreen window and keeps a picture.
 */
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Rows.h"
#include "tests/game/battle/unit/Fight.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// Stands there and takes hits.
class Dummy : public TestFighter {
  CLASS(Dummy, TestFighter)
 public:
  // Takes the time from the step clock, not from the frame, so hits can be counted in fixed steps.
  void SubHp(float damage, bool isCritical) override {
    Base::SubHp(damage, isCritical);
    hits.push_back(Clock::StepClock());
  }
  std::vector<double> hits;  // when
};

// Fights with a record of her own, without an account.
class RecordedPlayer : public Player {
  CLASS(RecordedPlayer, Player)
 public:
  RecordedPlayer() {
    auto record = std::make_shared<CharData>();
    record->Init(1, 1);
    SetCharData(record);
  }
};

// A heroine of the table before a dummy.
class FirstBlowTest : public Fight {
 protected:
  explicit FirstBlowTest(const EngineSettings& settings = {}) : Fight(settings) {
    GameTable::Character::Param& row = tables.Characters.emplace_back();
    row.ID = 1;
    row.Model = "Character/Veyra";
    row.HP = 1150;
    row.ATK = 180;
    row.MoveSpeed = 5.5f;
    Tables::SetGame(tables);
  }
  void Meet() {
    her = Place<RecordedPlayer>("Character", "Veyra_G", {}, 0, 1);
    // 1.6 in front of her and turned round to face her.
    dummy = Place<Dummy>("Monster", "Hound", {0, 0, 1.6f}, 180);
    // Counts in ten-thousandths: 2500 takes a quarter off a blow, which leaves the 0.75 in the
    // damage check.
    dummy->m_defenceRate = 2500;
  }

  GameTable tables;
  Player* her = nullptr;
  Dummy* dummy = nullptr;
};

TEST_F(FirstBlowTest, AttackHitsTheDummyAtTheEventsTimeForTheFormulasAmount) {
  Meet();
  Steps(10);
  double start = Clock::StepClock();
  ASSERT_TRUE(her->CommandAction(eActionCommand::Attack01, nullptr));
  Steps(60);
  // No second press follows, so the combo must stop after one blow.
  ASSERT_EQ(dummy->hits.size(), 1u);
  // 8 / 30 is about 0.267 s; the tolerance allows two steps of 0.02 s and some rounding.
  EXPECT_NEAR(dummy->hits[0] - start, 8 / 30.0, 0.041);  // frame 8 of the event file
  EXPECT_FLOAT_EQ(dummy->curHp(), 1000 - her->attackPower() * 0.75f);
  EXPECT_EQ(her->actionSystem()->currentAction(), nullptr);
}

TEST_F(FirstBlowTest, AComboStrikesOnTheSameStepsAtEveryFrameRate) {
  std::vector<int> first;
  // 50 comes first as the yardstick, with one step to a frame. At 10 a frame holds five steps, and
  // at 144 some frames hold none.
  for (float rate : {50.0f, 10.0f, 20.0f, 30.0f, 60.0f, 144.0f}) {
    Meet();
    for (int i = 0; i < 10; ++i) engine.Frame(1 / rate);
    double start = Clock::StepClock();
    her->CommandAction(eActionCommand::Attack01, nullptr);
    for (float time = 0; time < 3.5f; time += 1 / rate) {
      engine.Frame(1 / rate);
      if (ActionBase* now = her->actionSystem()->currentAction()) now->OnUpdating(nullptr);  // the next press
    }
    std::vector<int> steps;
    // Turns times into step numbers, which can be compared exactly; rounding removes the small
    // errors of the clock.
    for (double hit : dummy->hits) steps.push_back(static_cast<int>(std::lround((hit - start) / 0.02)));
    // Without this, runs in which nothing is hit would agree with each other and pass.
    EXPECT_GE(steps.size(), 4u);
    if (first.empty()) first = steps;
    EXPECT_EQ(steps, first) << rate;
    // The next round places a new pair on the same spots, so the old one has to be gone by then.
    RemoveNow(&her->object());
    RemoveNow(&dummy->object());
  }
}

class FirstBlowPicture : public FirstBlowTest {
 protected:
  FirstBlowPicture() : FirstBlowTest(OffscreenWindow()) {
    Scenes::Open("Stage_Street");
    Steps(2);
    World::Instance();
  }
};

TEST_F(FirstBlowPicture, TheMomentOfTheBlow) {
  Meet();
  SceneObject* sword = ResourceMgr::Instance().Instantiate("item", "Veyra_01_R.prefab");
  sword->HangUnder(her->object().FindBelow("Bip001 R Hand"), false);
  sword->SetLocalPosition({});
  for (SceneCamera* old : Scenes::FindAll<SceneCamera>()) old->SwitchOn(false);
  auto* camera = NewObject("camera")->Attach<SceneCamera>();
  camera->isMain = true;
  camera->fieldOfView = 45;
  camera->object().SetPosition({-3.2f, 1.7f, -0.4f});
  // Looks at a point between the two, who stand at 0 and 1.6 along z.
  camera->object().SetRotation(LookRotation(Vec3{0, 0.85f, 0.9f} - camera->object().World().position));
  dummy->PlayAniImmediate(eAnimation::Idle01);
  Steps(3);
  her->CommandAction(eActionCommand::Attack01, nullptr);
  // Stops at the first hit, expected after about 14 steps, and gives up after 60.
  for (int i = 0; i < 60 && dummy->hits.empty(); ++i) Steps(1);
  ResourceMgr::Instance().Instantiate("effect", "Effect/Common/Burst.prefab")->SetPosition({0, 1, 1.4f});
  dummy->PlayAniImmediate(eAnimation::Hit);
  Steps(3);
  KeepPicture(Screen::Read(), "first-blow");
}

}  // namespace
