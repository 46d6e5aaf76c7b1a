/*
 * Holds the engine to its rules on when hooks run, when removed objects stop being reachable, how
 * routines start and end, and how scenes change. Witness writes its hooks into the shared list
 * said, which the tests compare whole, so an extra hook fails a test as surely as a lost one. The
 * fixture empties the list, and tests empty it again after their set-up. Frames moves the engine
 * on, by 0.02 seconds a frame unless told otherwise, which makes one fixed step. Actor's routines
 * show their progress in value.
 */
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/object/SlotMap.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace {

std::vector<std::string> said;

class Witness : public Component {
  CLASS(Witness, Component)
 public:
  std::string label;
  Ref<Witness> friendOfMine;
  std::vector<Ref<SceneObject>> marks;
  // Runs inside OnCreated, so that a test can throw switches while the tree is still being
  // switched on.
  std::function<void()> whenCreated;
  int steps = 0, frames = 0;

  void OnCreated() override {
    said.push_back("created " + object().name);
    if (whenCreated) whenCreated();
  }
  void OnEnabled() override { said.push_back("enabled " + object().name); }
  void OnFirstFrame() override { said.push_back("first " + object().name); }
  void OnFixedStep() override { ++steps; }
  void OnFrame() override { ++frames; }
  void OnDisabled() override { said.push_back("disabled " + object().name); }
  void OnDestroyed() override { said.push_back("destroyed " + object().name); }
  virtual void Greet(int times) { steps = times; }
};

// Names no operations of its own: Call finds Greet through Witness and the virtual call leads
// here, so 3 becomes 300.
class LoudWitness : public Witness {
  CLASS(LoudWitness, Witness)
 public:
  void Greet(int times) override { steps = times * 100; }
};

}  // namespace
DESCRIBE(Witness, label, friendOfMine, marks)
OPERATIONS(Witness, Greet)
REGISTER_CLASS(Witness)
REGISTER_CLASS(LoudWitness)

namespace {

class SceneTest : public testing::Test {
 protected:
  // Hooks logged while the last test's engine went away are cleared here too.
  SceneTest() { said.clear(); }
  Witness* Make(const std::string& name, SceneObject* parent = nullptr) {
    return NewObject(name, parent)->Attach<Witness>();
  }
  void Frames(int count, float seconds = 0.02f) {
    while (count-- > 0) engine.Frame(seconds);
  }
  Engine engine;
};

using Said = std::vector<std::string>;

TEST_F(SceneTest, HooksRunBeforeTheCallReturnsAndParentsFirst) {
  SceneObject* top = NewObject("top");
  top->SwitchOn(false);
  // The child is made before its parent has a component, so the order logged later is that of the
  // tree, not of creation.
  Make("child", top);
  top->Attach<Witness>();
  EXPECT_EQ(said, Said());  // never live: nothing was created
  top->SwitchOn(true);
  EXPECT_EQ(said, (Said{"created top", "enabled top", "created child", "enabled child"}));
  said.clear();
  Frames(1);
  top->SwitchOn(false);
  RemoveNow(top);
  EXPECT_EQ(said,
            (Said{"first top", "first child", "disabled top", "disabled child", "destroyed top", "destroyed child"}));
}

TEST_F(SceneTest, APageSwitchedOffByItsScreensCreatedHookSeesNoHook) {
  SceneObject* screen = NewObject("screen");
  screen->SwitchOn(false);
  Witness* page = Make("page", screen);
  Witness* panel = screen->Attach<Witness>();
  // The parent's hook comes before the page's turn, so the page is off in time to be passed over.
  panel->whenCreated = [=] { page->object().SwitchOn(false); };
  screen->SwitchOn(true);
  EXPECT_EQ(said, (Said{"created screen", "enabled screen"}));
}

TEST_F(SceneTest, AnObjectThatSwitchesItselfOffWhenCreatedIsNeverEnabled) {
  SceneObject* object = NewObject("shy");
  // Off first: on a live object Attach would run OnCreated before whenCreated is set.
  object->SwitchOn(false);
  object->Attach<Witness>()->whenCreated = [=] { object->SwitchOn(false); };
  object->SwitchOn(true);
  EXPECT_EQ(said, Said{"created shy"});
}

TEST_F(SceneTest, HangingUnderASwitchedOffObjectDisables) {
  SceneObject* off = NewObject("off");
  off->SwitchOn(false);
  Witness* unit = Make("unit");
  said.clear();
  unit->object().HangUnder(off);
  EXPECT_TRUE(unit->object().ownSwitch());
  EXPECT_FALSE(unit->Live());
  EXPECT_EQ(said, Said{"disabled unit"});
}

TEST_F(SceneTest, PlacesFollowTheTree) {
  SceneObject* top = NewObject("top");
  SceneObject* below = NewObject("below", top);
  top->SetLocalPosition({1, 2, 3});
  top->SetLocalRotation(Euler({0, 90, 0}));
  top->SetLocalScale({2, 2, 2});
  below->SetLocalPosition({0, 0, 1});
  // (0, 0, 1) scaled by 2 and turned to x is (2, 0, 0); top's place (1, 2, 3) added gives (3, 2,
  // 3).
  EXPECT_NEAR(Distance(below->World().position, {3, 2, 3}), 0, 1e-5f);
  below->HangUnder(nullptr);
  EXPECT_NEAR(Distance(below->World().position, {3, 2, 3}), 0, 1e-5f);
  EXPECT_NEAR(below->local().scale.x, 2, 1e-5f);
  // With false the local numbers are kept and the world place changes, the reverse of the call
  // above.
  below->HangUnder(top, false);
  EXPECT_NEAR(Distance(below->World().position, top->ToWorld({3, 2, 3})), 0, 1e-4f);
}

TEST_F(SceneTest, ACopyPointsIntoItselfAndOutward) {
  Witness* outside = Make("outside");
  Witness* source = Make("source");
  Witness* child = Make("child", &source->object());
  source->label = "kept";
  source->friendOfMine = child;
  source->marks = {&child->object(), &outside->object()};
  said.clear();
  Witness* copy = Copy(*source);
  EXPECT_EQ(said, (Said{"created source(Clone)", "enabled source(Clone)", "created child", "enabled child"}));
  EXPECT_EQ(copy->label, "kept");
  // References into the copied tree now point to the copies; those leading out of it stay as they
  // were.
  EXPECT_EQ(copy->friendOfMine.get(), copy->object().children()[0]->Own<Witness>());
  EXPECT_EQ(copy->marks[0].get(), copy->object().children()[0]);
  EXPECT_EQ(copy->marks[1].get(), &outside->object());
}

TEST_F(SceneTest, RemovedObjectsReadAsNoneButKeepTheirFieldsForTheFrame) {
  Witness* unit = Make("unit");
  unit->label = "still here";
  Ref<Witness> ref = unit;
  Remove(&unit->object());
  EXPECT_TRUE(ref);
  EXPECT_EQ(Scenes::ObjectNamed("unit"), &unit->object());
  // Takes away the component alone, at once; the object itself waits for the end of the frame
  // because of Remove above.
  RemoveNow(unit);
  EXPECT_FALSE(ref);
  EXPECT_EQ(ref->label, "still here");
  EXPECT_EQ(ref, nullptr);
  Frames(1);
  EXPECT_EQ(Scenes::ObjectNamed("unit"), nullptr);
}

TEST_F(SceneTest, NothingHangsBelowWhatWasRemoved) {
  SceneObject* gone = NewObject("gone");
  RemoveNow(gone);  // its memory lasts until the end of the frame
  Witness* late = Make("late", gone);
  Frames(1);
  EXPECT_FALSE(late->object().Live());
  EXPECT_EQ(late->object().parent(), nullptr);
  RemoveNow(&late->object());
}

TEST_F(SceneTest, OperationsByNameFindTheOverride) {
  Component* made = NewObject("x")->Attach("LoudWitness");
  ASSERT_TRUE(made);
  EXPECT_TRUE(made->Call("Greet", {3}));
  EXPECT_EQ(static_cast<Witness*>(made)->steps, 300);
  EXPECT_FALSE(made->Call("Unknown"));
  EXPECT_EQ(NewObject("y")->Attach("NoSuchClass"), nullptr);
}

TEST_F(SceneTest, FixedStepsFollowTheScaledTime) {
  Witness* unit = Make("unit");
  Frames(50);
  EXPECT_EQ(unit->steps, 50);
  Clock::SetScale(0);
  Frames(10);
  EXPECT_EQ(unit->steps, 50);
  EXPECT_EQ(unit->frames, 60);
  EXPECT_EQ(Clock::FrameTime(), 0);
  Clock::SetScale(2);
  Frames(10);
  EXPECT_EQ(unit->steps, 70);
  // 60 seconds of game time would be 3000 steps; only 10 are run, so a long load sets off no
  // burst.
  Frames(1, 30);  // behind a load
  EXPECT_EQ(unit->steps, 80);
}

// Adds up the frame time wherever timers do.
class Timers : public Component {
  CLASS(Timers, Component)
 public:
  float inSteps = 0, inFrames = 0, inRoutine = 0;
  void OnFixedStep() override { inSteps += Clock::FrameTime(); }
  void OnFrame() override { inFrames += Clock::FrameTime(); }
  Routine Count() {
    while (true) {
      co_yield NextStep();
      inRoutine += Clock::FrameTime();
    }
  }
};

// Inside a fixed step FrameTime has to give the step's length: 50 steps of the frame's 1/30 would
// add up to 1.67.
TEST_F(SceneTest, TimersOfFixedStepsLastAsLongAsThoseOfFrames) {
  auto* timers = NewObject("unit")->Attach<Timers>();
  timers->Run(timers->Count());
  Frames(30, 1.0f / 30);
  EXPECT_NEAR(timers->inSteps, 1, 0.001f);
  EXPECT_NEAR(timers->inFrames, 1, 0.001f);
  EXPECT_NEAR(timers->inRoutine, 1, 0.001f);
}

class Actor : public Component {
  CLASS(Actor, Component)
 public:
  int value = 0;
  RoutineHandle driving, other;
  // The first slice runs inside Run, so value has risen by 1 before any frame, and by 1 more with
  // each step.
  Routine Steps(int count) {
    while (count-- > 0) {
      ++value;
      co_yield NextStep();
    }
  }
  Routine EndsAtOnce() {
    value = 7;
    // co_return makes this a routine even though it never waits.
    co_return;
  }
  Routine Starter() {  // starts its follower in its own first slice, as actions do
    Run(Steps(100), driving);
    co_return;
  }
  Routine Whole() {
    co_yield EndsAtOnce();
    value *= 10;
    co_yield Seconds(1);
    value = -1;
  }
  Routine Waiter(RoutineHandle of) {
    co_yield of;
    value = 1000;
  }
  Routine Pump(Routine* self) {  // what it receives may halt it and start it again
    while (true) {
      ++value;
      // The next slice finds value at 3 and passes this by, so the routine doesn't restart itself
      // for ever.
      if (value == 2) {
        Halt(driving);
        driving = Resume(*self);
      }
      co_yield NextFrame();
    }
  }
};

TEST_F(SceneTest, TheFirstSliceRunsInsideRunAndTheHandleIsStoredBefore) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  EXPECT_FALSE(actor->Run(actor->EndsAtOnce()));
  EXPECT_EQ(actor->value, 7);
  // Starter and the follower it starts both store into driving. Starter's handle has to go in
  // first, or it would overwrite the follower's and the Halt below would miss Steps.
  actor->Run(actor->Starter(), actor->driving);
  EXPECT_TRUE(Component::Running(actor->driving));
  Component::Halt(actor->driving);
  int reached = actor->value;
  Frames(5);
  EXPECT_EQ(actor->value, reached);
}

TEST_F(SceneTest, APartHandsOnWithoutAPauseAndSecondsAreGameTime) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  actor->Run(actor->Whole());
  EXPECT_EQ(actor->value, 70);
  Clock::SetScale(0.5f);
  // At half speed a frame is 0.01 seconds of game time, so the second is over at frame 100.
  Frames(99);
  EXPECT_EQ(actor->value, 70);
  Frames(1);
  EXPECT_EQ(actor->value, -1);
}

TEST_F(SceneTest, WhoWaitsForAHaltedRoutineNeverGoesOn) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  RoutineHandle steps = actor->Run(actor->Steps(3));
  actor->Run(actor->Waiter(steps));
  Frames(10);
  EXPECT_EQ(actor->value, 1000);
  steps = actor->Run(actor->Steps(3));
  actor->Run(actor->Waiter(steps));
  Component::Halt(steps);
  Frames(10);
  // 1001 is the first slice of the new Steps; had the waiter gone on it would be 1000 again.
  EXPECT_EQ(actor->value, 1001);
}

TEST_F(SceneTest, HaltingEndsOnlyTheRoutinesOfThatComponent) {
  auto* tree = NewObject("unit")->Attach<Actor>();
  auto* unit = tree->object().Attach<Actor>();
  unit->Run(unit->Steps(1000));
  tree->driving = tree->Run(tree->Steps(1000));
  tree->other = tree->Run(tree->Waiter(tree->driving));
  Component::Halt(tree->other);
  Frames(1);
  EXPECT_EQ(tree->value, 2) << "what a halted routine waited for runs on";
  tree->HaltAll();
  Frames(1);
  EXPECT_EQ(tree->value, 2);
  EXPECT_EQ(unit->value, 3);
}

TEST_F(SceneTest, RoutinesOfAHostThatGoesOffEndForGood) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  actor->Run(actor->Steps(1000));
  actor->SwitchOn(false);  // the component alone
  Frames(2);
  // 1 from Run and 2 from the frames: switching off the component leaves its routines running,
  // unlike switching off the object.
  EXPECT_EQ(actor->value, 3);
  actor->object().SwitchOn(false);
  EXPECT_FALSE(actor->Run(actor->EndsAtOnce()));
  actor->object().SwitchOn(true);
  Frames(5);
  EXPECT_EQ(actor->value, 3);
}

TEST_F(SceneTest, ARemovedObjectStaysReadableWhileItsRoutineRunsElsewhere) {
  auto* world = NewObject("world")->Attach<Actor>();
  auto* unit = NewObject("unit")->Attach<Actor>();
  Ref<Actor> ref = unit;
  // The host is world, but the routine writes to unit, whose memory has to last while the routine
  // runs.
  world->Run(unit->Steps(3));
  RemoveNow(&unit->object());
  Frames(2);
  EXPECT_FALSE(ref);
  EXPECT_EQ(ref->value, 3);
}

TEST_F(SceneTest, ARunOfANameHaltsTheEarlierOne) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  actor->Run(actor->Steps(1000), "Steps");
  actor->Run(actor->Steps(1000), "Steps");
  Frames(1);
  // Each Run adds 1 at once; then only the later routine adds another. Both together would make 4.
  EXPECT_EQ(actor->value, 3);
  actor->Halt("Steps");
  Frames(1);
  EXPECT_EQ(actor->value, 3);
}

TEST_F(SceneTest, AKeptRoutineGoesOnBehindItsLastWait) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  Routine pump = actor->Steps(3);
  RoutineHandle handle = actor->Resume(pump);
  Component::Halt(handle);
  Frames(3);
  EXPECT_EQ(actor->value, 1);
  actor->Resume(pump);
  // Goes on behind the co_yield it was halted at, not from the top, and within the call.
  EXPECT_EQ(actor->value, 2);
  actor->HaltAll();
}

TEST_F(SceneTest, AKeptRoutineMayHaltAndResumeItself) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  // Only the address is passed, so it may be taken before pump is made.
  Routine pump = actor->Pump(&pump);
  actor->driving = actor->Resume(pump);
  for (int frame = 2; frame < 6; ++frame) {
    Frames(1);
    EXPECT_EQ(actor->value, frame);
  }
  actor->HaltAll();
}

TEST_F(SceneTest, DelayedCallsWaitInGameTimeAndNeverRunAtOnce) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  int calls = 0;
  actor->Later("Twice", 0, [&] { ++calls; });
  actor->Later("Twice", 0, [&] { ++calls; });
  EXPECT_EQ(calls, 0);
  actor->object().SwitchOn(false);
  // A name may be used twice, unlike for routines, and the calls come though the object is off.
  Frames(1);
  EXPECT_EQ(calls, 2);
  actor->Later("Dropped", 0.1f, [&] { ++calls; });
  actor->DropCalls("Dropped");
  Frames(10);
  EXPECT_EQ(calls, 2);
  actor->Later("Paused", 0.1f, [&] { ++calls; });
  Clock::SetScale(0);
  Frames(10);
  EXPECT_EQ(calls, 2);
  Clock::SetScale(1);
  Frames(5);
  EXPECT_EQ(calls, 3);
}

TEST_F(SceneTest, StoredCallbacksDoNothingOnceTheirObjectIsGone) {
  auto* actor = NewObject("actor")->Attach<Actor>();
  int calls = 0;
  std::function<void()> replied = Bound(actor, [&] { ++calls; });
  actor->Later("Late", 0.02f, replied);
  replied();
  RemoveNow(&actor->object());
  replied();
  Frames(5);
  replied();
  EXPECT_EQ(calls, 1);
}

TEST(SlotMaps, AreWalkedInOrderAndFillTheGapLeftLast) {
  SlotMap<std::string, int> units;
  for (const char* name : {"d", "b", "c", "a"}) units[name] = 1;
  units.Erase("d");
  // Slots 0 and 2 are free now; e takes 2, the last one freed, f takes 0 and g goes to the end.
  units.Erase("c");
  units["e"] = 1;
  units["f"] = 1;
  units["g"] = 1;
  std::string order;
  units.ForEach([&](const std::string& name, int) { order += name; });
  EXPECT_EQ(order, "fbeag");
}

TEST_F(SceneTest, TheOldSceneIsGoneBeforeTheNewOneIsMade) {
  auto build = [&] { Make("manager"); };
  Scenes::Define("Hall", build);
  auto first = Scenes::Open("Hall");
  Frames(1);
  EXPECT_TRUE(first->done());
  Witness* kept = Make("kept");
  Scenes::Keep(kept->object());
  // Gets kept's first-frame hook out of the way, so that it doesn't turn up in the list below.
  Frames(1);
  said.clear();
  auto again = Scenes::Open("Hall", true);
  Frames(3);
  // The load is held at 0.9 until Release, and until then the old scene stays untouched.
  EXPECT_NEAR(again->progress(), 0.9f, 1e-6f);
  EXPECT_FALSE(again->done());
  EXPECT_EQ(said, Said());
  again->Release();
  Frames(1);
  EXPECT_TRUE(again->done());
  EXPECT_EQ(said,
            (Said{"disabled manager", "destroyed manager", "created manager", "enabled manager", "first manager"}));
  EXPECT_TRUE(kept->Live());
}

TEST_F(SceneTest, MissingPartsSwallowWhatIsDoneToThem) {
  // It reads as false, yet can be written to and called without a check at each use.
  Part<Actor> absent;
  absent->value = 5;
  absent->object().SwitchOn(false);
  EXPECT_FALSE(absent->Run(absent->EndsAtOnce()));
  Part<SceneObject> nothing;
  nothing->SwitchOn(true);
  EXPECT_FALSE(absent);
}

}  // namespace
