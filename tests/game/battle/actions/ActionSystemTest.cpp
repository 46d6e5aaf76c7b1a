/*
 * Checks when one action may replace, follow or restart another. The fixture makes a living,
 * grounded unit, and Add hangs a ToldAction on it under a command. Starts, ends and cancels are
 * written into one shared story, such as "+Wait xWait ", so tests can compare the order of events
 * as text. Commands go through the unit and cancels to its ActionSystem, while Seconds runs the
 * frames that carry the routines on.
 */
#include <gtest/gtest.h>

#include "engine/scene/Engine.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"

namespace {

using enum eActionCommand;

// Lasts for a while and tells what happens to it.
class ToldAction : public ActionBase {
  CLASS(ToldAction, ActionBase)
 public:
  float length = 0.1f;
  // Belongs to the fixture. Add must set it before anything happens to the action, because Tell
  // writes through it unchecked.
  std::string* story = nullptr;
  // Runs in the routine before its wait, so it can choose a follower or give commands while the
  // action is current.
  std::function<void()> inside;

  void Tell(const char* what) { *story += what + std::string(NameOf(actionCommand)) + " "; }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    Tell("+");
  }
  Routine UpdateAction() override {
    if (inside) inside();
    co_yield Seconds(length);
  }
  // The base runs OnEndCallback, so what that begins is told before this action's own end, as in
  // "+Wait +Threat -Wait ".
  void OnEnd() override {
    Base::OnEnd();
    Tell("-");
  }
  void OnCancel() override {
    // Read before the base resets it, so that cancelling an action that isn't playing leaves no x
    // in the story.
    const bool played = isPlaying;
    Base::OnCancel();
    if (played) Tell("x");
  }
};

class SeasonedFighter : public Unit {
  CLASS(SeasonedFighter, Unit)
 public:
  // The unit needs hit points, because an action that ends on a unit without any leads to Die.
  void SetData(int) override { m_maxHp = m_curHp = 100; }
};

class ActionSystemTest : public testing::Test {
 protected:
  ActionSystemTest() {
    unit = NewObject("Fighter")->Attach<SeasonedFighter>();
    unit->Init(0, eCharacterType::Other, "");
    unit->Activate();
    // The scene has no floor, so the flag is set by hand; the Grounded and Jumping cases depend on
    // it.
    unit->isGrounded = true;
    actions = unit->actionSystem().get();
  }
  // Conditions are looked at when a command comes, so callers may still set them on the returned
  // action.
  ToldAction& Add(eActionCommand command) {
    auto* action = unit->object().Attach<ToldAction>();
    action->actionCommand = command;
    action->story = &story;
    actions->AddAction(action, 0, {});
    return *action;
  }
  void Seconds(float seconds) {
    for (float t = 0; t < seconds; t += 0.02f) engine.Frame(0.02f);
  }

  Engine engine;
  SeasonedFighter* unit = nullptr;
  ActionSystem* actions = nullptr;
  std::string story;
};

TEST_F(ActionSystemTest, WhatMayReplaceARunningAction) {
  using enum eActionCondition;
  // cancelledBy and cancelledIf belong to the running action, replaces and needs to the one that
  // wants its place.
  struct Case {
    const char* what;
    std::vector<eActionCommand> cancelledBy;
    std::vector<eActionCondition> cancelledIf;
    eActionCommand next;
    std::vector<eActionCommand> replaces;
    std::vector<eActionCondition> needs;
    bool allowed;
  };
  // Both sides have a say. A listed Jump is still turned away if it replaces only Defence, and All
  // doesn't help an action whose own needs aren't met. Naming the running action in replaces, on
  // the other hand, gets Threat in though only Defence is listed.
  const Case cases[] = {
      {"nothing may, not even a hit", {}, {}, Hit, {}, {}, false},
      {"who is listed", {Jump}, {}, Jump, {}, {}, true},
      {"who isn't listed", {Jump}, {}, Threat, {}, {}, false},
      {"a hit, once anything may", {Jump}, {}, Hit, {}, {}, true},
      {"a skill, once anything may", {Jump}, {}, RushAttack, {}, {}, true},
      {"all", {}, {All}, Threat, {}, {}, true},
      {"a skill where skills may", {}, {UseSkill}, RushAttack, {}, {}, true},
      {"no skill where skills may", {}, {UseSkill}, Threat, {}, {}, false},
      {"one that replaces only others", {Jump}, {}, Jump, {Defence}, {}, false},
      {"one that replaces this one takes its place even unlisted", {Defence}, {}, Threat, {Wait}, {}, true},
      {"one that needs to be in the air", {}, {All}, Threat, {}, {Jumping}, false},
      {"one that stands on the ground", {}, {All}, Threat, {}, {Grounded, NoUsingSkill}, true},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    ToldAction &running = Add(Wait), &next = Add(c.next);
    running.cancelActionCommand = c.cancelledBy;
    running.extraCancelCondition = c.cancelledIf;
    next.conditionActionCommand = c.replaces;
    next.extraCondition = c.needs;
    ASSERT_EQ(unit->CommandAction(Wait, nullptr), &running);
    EXPECT_EQ(unit->CommandAction(c.next, nullptr), c.allowed ? &next : nullptr);
    EXPECT_EQ(actions->currentAction(), c.allowed ? &next : &running);
    // Whichever of the two is running is ended first, so no current action is removed. Every case
    // then starts with an empty system.
    actions->CancelCurrentAction();
    actions->RemoveAction(c.next);
    actions->RemoveAction(Wait);
  }
}

TEST_F(ActionSystemTest, AnEndedActionHandsOverToTheNextOne) {
  // The follower is chosen during the run but starts only after the end, hence -Attack01 before
  // +Threat.
  Add(Attack01).inside = [this] { actions->GetAction(Attack01)->SetNextAction(Threat, nullptr); };
  // RemoveAction isn't started like an action: it takes Threat out of the system once Threat is
  // over.
  Add(Threat).inside = [this] { actions->GetAction(Threat)->SetNextAction(RemoveAction, nullptr); };
  unit->CommandAction(Attack01, nullptr);
  Seconds(0.5f);
  EXPECT_EQ(story, "+Attack01 -Attack01 +Threat -Threat ");
  EXPECT_FALSE(actions->HasAction(Threat));
  EXPECT_FALSE(actions->currentAction());
}

TEST_F(ActionSystemTest, WhatACancelledRunHadChosenNeverFollows) {
  Add(Threat);
  ToldAction& wait = Add(Wait);
  wait.inside = [&] { wait.SetNextAction(Threat, nullptr); };
  unit->CommandAction(Wait, nullptr);
  actions->CancelCurrentAction();
  // The second run must make no choice of its own; if Threat came now, it would be left over from
  // the cancelled run.
  wait.inside = {};
  unit->CommandAction(Wait, nullptr);
  Seconds(0.5f);
  EXPECT_EQ(story, "+Wait xWait +Wait -Wait ");
}

TEST_F(ActionSystemTest, ActionsMayCancelThemselvesAndBeginOthersAnywhere) {
  // At its end
  Add(Threat).length = 1;
  ToldAction& first = Add(Wait);
  first.OnEndCallback = [this] { unit->CommandAction(Threat, nullptr); };
  // Needed because Wait is still current while its callback runs, and would otherwise turn Threat
  // away.
  first.extraCancelCondition = {eActionCondition::All};
  unit->CommandAction(Wait, nullptr);
  Seconds(0.5f);
  EXPECT_TRUE(actions->IsCurrentAction(Threat));
  actions->CancelCurrentAction();
  EXPECT_FALSE(actions->currentAction());
  EXPECT_EQ(story, "+Wait +Threat -Wait xThreat ");

  // From within its routine
  story.clear();
  first.OnEndCallback = {};
  // Wait is cancelled here while its own routine is still executing. It must be told as cancelled,
  // not as ended, and Threat must outlive the return to that routine.
  first.inside = [this] { unit->CommandAction(Threat, nullptr); };
  unit->CommandAction(Wait, nullptr);
  Seconds(0.5f);
  EXPECT_TRUE(actions->IsCurrentAction(Threat));
  EXPECT_EQ(story, "+Wait xWait +Threat ");
  actions->CancelCurrentAction();

  // By its own cancel
  story.clear();
  first.inside = {};
  // Now the callback is run by a cancel, which must not clear away the Threat that the callback
  // has just begun.
  first.OnEndCallback = [this] { unit->CommandAction(Threat, nullptr); };
  unit->CommandAction(Wait, nullptr);
  actions->CancelCurrentAction();
  Seconds(0.5f);
  EXPECT_TRUE(actions->IsCurrentAction(Threat)) << story;
}

TEST_F(ActionSystemTest, ACommandRestartsItsOwnActionOnlySoManyTimes) {
  ToldAction& action = Add(Defence);
  // To replace itself the action has to name itself on both sides.
  action.conditionActionCommand = action.cancelActionCommand = {Defence};
  // The first command starts the action and two more restart it; the fourth is refused. Once it
  // has ended by itself the count begins anew, as the last two commands show.
  action.cancelDuringSameActionCount = 2;
  unit->CommandAction(Defence, nullptr);
  EXPECT_TRUE(unit->CommandAction(Defence, nullptr));
  EXPECT_TRUE(unit->CommandAction(Defence, nullptr));
  EXPECT_FALSE(unit->CommandAction(Defence, nullptr));
  Seconds(0.3f);
  EXPECT_TRUE(unit->CommandAction(Defence, nullptr));
  EXPECT_TRUE(unit->CommandAction(Defence, nullptr));
}

TEST_F(ActionSystemTest, SuperArmourLastsAsLongAsTheAction) {
  Add(Wait).superArmor = eSuperArmor::Lv1;
  // The armour has to go both ways: when the action runs out after 0.1 s and when it is cancelled.
  for (bool cancel : {false, true}) {
    unit->CommandAction(Wait, nullptr);
    EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::Lv1);
    if (cancel) actions->CancelCurrentAction();
    Seconds(0.3f);
    EXPECT_EQ(unit->CurrentSuperArmor, eSuperArmor::None);
  }
}

TEST_F(ActionSystemTest, WhoEndsWithoutHitPointsDies) {
  // Gives Wait a follower, which must not come before the death.
  Add(Wait).SetNextAction(Threat, nullptr);
  Add(Threat);
  Add(Die);
  unit->CommandAction(Wait, nullptr);
  unit->SetDie();
  // Past the 0.1 s of Wait but short of the end of Die, which lasts as long again.
  Seconds(0.15f);
  EXPECT_TRUE(actions->IsCurrentAction(Die)) << story;
}

}  // namespace
