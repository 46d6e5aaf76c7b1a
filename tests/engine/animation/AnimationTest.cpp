/*
 * Checks what moves objects over time: states and blends, single clips, eased moves and the reach
 * of arms. The fixture hangs root and hand below a model and makes clips that raise hand evenly,
 * so clip time and blend share can be read off Height(). The fixture owns the clips and state sets
 * and the state player only refers to them, so a test has to keep both as long as it wants them
 * played. Time moves by Frames, 0.02 seconds each.
 */
#include <gtest/gtest.h>

#include <memory>

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ObjectMoves.h"
#include "engine/animation/RigHelpers.h"
#include "engine/animation/StatePlayer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace {

class Listener : public Component {
  CLASS(Listener, Component)
 public:
  int last = 0, calls = 0;
  // Called by name from a clip's notice, which needs the OPERATIONS line at the end.
  void Hear(int number) {
    last = number;
    ++calls;
  }
};

class AnimationTest : public testing::Test {
 protected:
  // A clip that moves one bone from 0 to height.
  Clip& MakeClip(const std::string& name, float seconds, float height, bool loops = false) {
    auto clip = std::make_unique<Clip>();
    clip->name = name;
    // 30 frames a second and one more for the end: 0.5 seconds make 16. It takes at least 2,
    // because the heights divide by frames - 1.
    clip->frames = static_cast<int>(seconds * 30) + 1;
    clip->loops = loops;
    Clip::Track track{"hand", {}, {}, {}};
    for (int i = 0; i < clip->frames; ++i)
      track.positions.push_back({0, height * static_cast<float>(i) / static_cast<float>(clip->frames - 1), 0});
    clip->tracks.push_back(track);
    clips_.push_back(std::move(clip));
    return *clips_.back();
  }
  // One layer whose states bear the names of their clips; the first one is where the player
  // starts.
  StateSet& MakeStates(std::vector<Clip*> clips) {
    sets_.push_back(std::make_unique<StateSet>());
    StateSet& set = *sets_.back();
    set.layers.emplace_back();
    for (Clip* clip : clips) {
      set.clips.emplace_back(clip);
      set.layers[0].push_back({clip->name, clip});
    }
    return set;
  }
  void Frames(int count) {
    while (count-- > 0) engine.Frame(0.02f);
  }
  float Height() const { return hand->local().position.y; }

  std::vector<std::unique_ptr<Clip>> clips_;
  std::vector<std::unique_ptr<StateSet>> sets_;
  // Has to stand before the objects: members are made in this order, and the initialisers below
  // already need it. Going in reverse, the clips and sets outlast it.
  Engine engine;
  SceneObject* model = NewObject("model");
  SceneObject* hand = NewObject("hand", NewObject("root", model));
  StatePlayer& player = *model->Attach<StatePlayer>();
};

TEST_F(AnimationTest, AStateTellsItsNewTimeAtOnceAndHoldsItsEnd) {
  player.states = &MakeStates({&MakeClip("Idle01", 1, 0, true), &MakeClip("Attack01", 0.6f, 3)});
  EXPECT_EQ(player.Current().state, "Idle01");
  player.Play("Attack01");
  EXPECT_EQ(player.Current().time, 0);
  Frames(15);
  EXPECT_NEAR(player.Current().time, 0.5f, 1e-4f);
  EXPECT_NEAR(Height(), 1.5f, 1e-3f);
  Frames(20);
  EXPECT_GE(player.Current().time, 1);
  EXPECT_NEAR(Height(), 3, 1e-4f);
  player.Play("Attack01");  // before any frame: the next fixed step must not take it for ended
  EXPECT_EQ(player.Current().time, 0);
  player.Play("NoSuchState");
  player.BlendTo("NoSuchState", 0.5f);
  EXPECT_EQ(player.Current().state, "Attack01");
  EXPECT_FALSE(player.Next());
}

TEST_F(AnimationTest, ABlendTakesAShareOfTheStateThatIsLeft) {
  player.states = &MakeStates({&MakeClip("Low", 2, 0, true), &MakeClip("High", 1, 0, true)});
  // Flat at 4 against flat at 0, the height is 4 times the share of High.
  for (Vec3& position : clips_[1]->tracks[0].positions) position.y = 4;
  player.BlendTo("High", 0.25f);  // half a second
  EXPECT_EQ(player.Current().state, "Low");
  EXPECT_EQ(player.Next().state, "High");
  // At speed 0 the blend stands still too, not just the clips.
  player.speed = 0;
  Frames(10);
  EXPECT_EQ(player.Next().time, 0);
  player.speed = 1;
  Frames(12);
  // 12 frames are 0.24 of the 0.5 seconds, hence a share of 0.48.
  EXPECT_NEAR(Height(), 4 * 0.48f, 1e-3f);
  player.BlendTo("Low", 0.25f);  // replaces it, without a jump
  player.ShowPose();
  EXPECT_NEAR(Height(), 4 * 0.48f, 1e-3f);
  Frames(30);
  EXPECT_EQ(player.Current().state, "Low");
  EXPECT_FALSE(player.Next());
  // Low was started anew: 0.6 of 2 seconds are 0.3. The one left before would stand at 0.42.
  EXPECT_NEAR(player.Current().time, 0.3f, 1e-3f);  // its time goes on
}

TEST_F(AnimationTest, ClipsMayGoAndSetsMayChangeAtAnyTime) {
  StateSet& body = MakeStates({&MakeClip("Idle01", 1, 1, true)});
  player.states = &body;
  Frames(5);
  player.states = &MakeStates({&MakeClip("Other", 1, 2)});
  EXPECT_EQ(player.Current().state, "Other");
  Frames(60);
  EXPECT_NEAR(Height(), 2, 1e-4f);
  // The set still lists the clip that is gone, and the player stays in its state by name.
  clips_.clear();
  Frames(1);
  EXPECT_EQ(player.Current().state, "Other");
  sets_.clear();
  Frames(1);
  EXPECT_FALSE(player.Current());
}

TEST_F(AnimationTest, TheRootBoneMovesTheObjectWhenAsked) {
  Clip& ride = MakeClip("Race_Idle", 1, 0, true);
  ride.tracks[0].target = "root";
  for (std::size_t i = 0; i < ride.tracks[0].positions.size(); ++i)
    ride.tracks[0].positions[i] = {0, 0, static_cast<float>(i) / 10};
  player.states = &MakeStates({&ride});
  player.moveByRootBone = true;
  Frames(125);
  // A loop goes 3 forward and 2.5 loops were played. The jump back at each loop's end mustn't
  // count, and root stays at 0 or the way would be gone twice.
  EXPECT_NEAR(model->World().position.z, 7.5f, 1e-2f);
  EXPECT_EQ(model->Child("root")->local().position, Vec3());
}

TEST_F(AnimationTest, ClipPlayersPlayAddedClipsAndCallOperations) {
  SceneObject* banner = NewObject("banner");
  SceneObject* cloth = NewObject("hand", banner);
  auto* listener = banner->Attach<Listener>();
  auto* clips = banner->Attach<ClipPlayer>();
  Clip& wave = MakeClip("wave", 0.5f, 2);
  wave.notices.push_back({0.25f, "Hear", "7"});
  clips->Add(&wave, "wave");
  EXPECT_FALSE(clips->Play("unknown"));
  EXPECT_NEAR(clips->Length("wave"), 0.5f, 1e-5f);
  EXPECT_TRUE(clips->Play("wave"));
  // 0.2 seconds, short of the notice at 0.25; the next 40 frames pass it and the clip's end.
  Frames(10);
  EXPECT_EQ(listener->calls, 0);
  Frames(40);
  EXPECT_EQ(listener->calls, 1);
  EXPECT_EQ(listener->last, 7);
  EXPECT_FALSE(clips->Playing());
  EXPECT_NEAR(cloth->local().position.y, 2, 1e-5f);
}

TEST_F(AnimationTest, EasingsStartAtZeroAndEndAtOne) {
  for (int kind = 0; kind < 32; ++kind) {
    EXPECT_NEAR(Eased(static_cast<Easing>(kind), 0), 0, 1e-3f) << kind;
    EXPECT_NEAR(Eased(static_cast<Easing>(kind), 1), 1, 1e-3f) << kind;
  }
  EXPECT_NEAR(Eased(Easing::InQuad, 0.5f), 0.25f, 1e-5f);
  EXPECT_NEAR(Eased(Easing::OutCubic, 0.5f), 0.875f, 1e-5f);
  EXPECT_EQ(static_cast<int>(Easing::Linear), 21);
  // OutBack swings past its goal, so results must not be cut at 1.
  EXPECT_GT(Eased(Easing::OutBack, 0.7f), 1);
}

TEST_F(AnimationTest, MovesEndAtTheirGoalAndAreReplaced) {
  int ended = 0;
  MoveOver(*model, {0, 0, 9}, 1, Easing::Linear, [&] { ended += 10; });
  MoveOver(*model, {0, 0, 2}, 0.5f, Easing::OutQuad, [&] { ++ended; });
  TurnOver(*model, Euler({0, 90, 0}), 0.2f);
  Frames(30);
  // 10 or 11 would mean that the replaced move had still reported its end.
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(model->local().position.z, 2);
  EXPECT_NEAR(model->Forward().x, 1, 1e-5f);
  ShakeOver(*model, {1, 1, 1}, 0.5f);
  Frames(5);
  EXPECT_NE(model->local().position, (Vec3{0, 0, 2}));
  Frames(30);
  EXPECT_NEAR(Distance(model->local().position, {0, 0, 2}), 0, 1e-5f);
}

TEST_F(AnimationTest, HandsReachAndAnIncompleteBipedIsSaid) {
  auto* solver = model->Attach<LimbSolver>();
  EXPECT_FALSE(solver->FindBones(*model));
  NewObject("Bip001 Spine", model);
  for (const char* side : {"L", "R"}) {
    std::string prefix = std::string("Bip001 ") + side;
    SceneObject* upper = NewObject(prefix + " UpperArm", model);
    SceneObject* lower = NewObject(prefix + " Forearm", upper);
    NewObject(prefix + " Hand", lower)->SetLocalPosition({0, 0, 0.3f});
    lower->SetLocalPosition({0, 0, 0.3f});
  }
  ASSERT_TRUE(solver->FindBones(*model));
  SceneObject* grip = NewObject("grip");
  // 0.41 from the shoulder, within the 0.6 that both arm parts reach together.
  grip->SetPosition({0.2f, 0.2f, 0.3f});
  solver->leftHand = {grip, 1};
  Frames(1);
  EXPECT_NEAR(Distance(model->FindBelow("Bip001 L Hand")->World().position, {0.2f, 0.2f, 0.3f}), 0, 1e-3f);
  EXPECT_NEAR(Distance(model->FindBelow("Bip001 R Hand")->World().position, {0, 0, 0.6f}), 0, 1e-4f);
}

}  // namespace
OPERATIONS(Listener, Hear)
REGISTER_CLASS(Listener)
