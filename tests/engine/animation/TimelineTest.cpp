/*
 * Checks a timeline by running short frames and watching what its tracks do to objects, actors, a
 * camera and a sound source. The fixture keeps the scene object switched off until a test has laid
 * its tracks; switching it on starts the timeline, and the following frames carry it on. Marks
 * count their activations, which shows what was touched and how often. The actor fixture adds
 * states of constant height, so a blend can be read from one number.
 */
#include <gtest/gtest.h>

#include <memory>

#include "engine/animation/CameraDriver.h"
#include "engine/animation/ShotCamera.h"
#include "engine/animation/StatePlayer.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/audio/SoundSource.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Engine.h"
#include "tests/support/WaveFile.h"

namespace {

using Kind = TrackOutput::Kind;

// Counts how often it was switched on, and may send its timeline elsewhere.
class TimelineMark : public Component {
  CLASS(TimelineMark, Component)
 public:
  int times = 0;
  float jumpTo = 0;
  void OnEnabled() override {
    ++times;
    // Moves the timeline from within its own frame, while it is switching this mark on.
    if (jumpTo > 0) Above<TimelinePlayer>(true)->SetTime(jumpTo);
  }
};

struct TimelineTest : testing::Test {
  TimelineTest() {
    timeline.duration = 1;
    // Off from the start, so that nothing plays before a test has added its tracks.
    scene->SwitchOn(false);
  }
  TrackOutput& Track(Kind kind, Object* bound, std::vector<TrackClip> clips) {
    TrackOutput& track = timeline.outputs.emplace_back();
    track.kind = kind;
    track.bound = bound;
    track.after = TrackOutput::After::Off;
    track.clips = std::move(clips);
    return track;
  }
  TimelineMark& Mark(float start, float end) {
    SceneObject* object = NewObject("Mark", scene);
    // Switched off before the mark is attached, so that attaching does not count as an activation.
    object->SwitchOn(false);
    auto* mark = object->Attach<TimelineMark>();
    Track(Kind::Activation, object, {{start, end}});
    return *mark;
  }
  ShotCamera* Shot(Vec3 place, float fieldOfView) {
    auto* shot = NewObject("Shot", scene)->Attach<ShotCamera>();
    shot->object().SetLocalPosition(place);
    shot->fieldOfView = fieldOfView;
    return shot;
  }
  void Seconds(float seconds) {
    // Counts down by 0.02, so 0.1 gives five frames; the 0.001 keeps rounding from adding a sixth.
    for (; seconds > 0.001f; seconds -= 0.02f) engine.Frame(0.02f);
  }

  Engine engine;
  SceneObject* scene = NewObject("Scene");
  TimelinePlayer& timeline = *scene->Attach<TimelinePlayer>();
};

TEST_F(TimelineTest, BeginsAnewWheneverItsObjectGoesOnAndFallsBackTo0AtItsEnd) {
  TimelineMark& mark = Mark(0, 0.5f);
  for (int play = 1; play <= 2; ++play) {
    scene->SwitchOn(true);
    EXPECT_TRUE(timeline.playing());
    EXPECT_EQ(mark.times, play - 1) << "nothing happens before the frame";
    Seconds(0.1f);
    EXPECT_EQ(mark.times, play);
    Seconds(0.8f);
    EXPECT_FALSE(mark.object().ownSwitch());
    EXPECT_GT(timeline.time(), 0.8f);
    Seconds(0.2f);
    EXPECT_EQ(timeline.time(), 0);
    EXPECT_FALSE(timeline.playing());
    scene->SwitchOn(false);
  }
}

TEST_F(TimelineTest, AnInstantOnTheScreenLeavesNoTrace) {
  TimelineMark& mark = Mark(0, 1);
  scene->SwitchOn(true);
  scene->SwitchOn(false);
  Seconds(0.1f);
  EXPECT_EQ(mark.times, 0);
  EXPECT_FALSE(timeline.playing());
}

TEST_F(TimelineTest, WhatLiesInAJumpDoesNothing) {
  TimelineMark &jump = Mark(0.1f, 0.2f), &between = Mark(0.3f, 0.5f), &behind = Mark(0.7f, 0.9f);
  jump.jumpTo = 0.7f;
  scene->SwitchOn(true);
  // The mark at 0.1 sends the timeline to 0.7 in the last of these frames, so the time can be
  // compared exactly. The next 0.1 seconds stay inside the last mark's 0.7 to 0.9.
  Seconds(0.14f);
  EXPECT_EQ(timeline.time(), 0.7f);
  Seconds(0.1f);
  EXPECT_EQ(between.times, 0);
  EXPECT_EQ(behind.times, 1);
}

TEST_F(TimelineTest, HoldsOrRepeats) {
  timeline.end = TimelinePlayer::End::Hold;
  TimelineMark& last = Mark(0.9f, 1);
  scene->SwitchOn(true);
  Seconds(3);
  EXPECT_EQ(timeline.time(), timeline.duration);
  EXPECT_TRUE(timeline.playing() && last.object().Live());

  scene->SwitchOn(false);
  timeline.end = TimelinePlayer::End::Loop;
  scene->SwitchOn(true);
  // The mark comes on near 0.9, 1.9 and 2.9, once in each lap, and 2.96 stops just short of the
  // end of the third.
  Seconds(2.96f);
  EXPECT_EQ(last.times, 4);  // once held, three times repeated
  timeline.SetSpeed(0);
  const float stands = timeline.time();
  Seconds(1);
  EXPECT_EQ(timeline.time(), stands);
}

// An actor whose states lift its hand to a height.
struct ActorTimelineTest : TimelineTest {
  ActorTimelineTest() {
    states.layers.emplace_back();
    for (auto [name, height] : {std::pair("Idle01", 1.f), {"Attack01", 3.f}, {"Win", 5.f}}) {
      auto& clip = *clips.emplace_back(std::make_unique<Clip>());
      // A single key holds the hand at one height for the whole state, so the height tells which
      // state plays.
      clip.tracks.push_back({"hand", false, {{0, height, 0}}, {}, {}});
      states.clips.emplace_back(&clip);
      states.layers[0].push_back({name, &clip});
    }
    actor->Attach<StatePlayer>()->states = &states;
  }
  float Height() const { return hand->local().position.y; }

  std::vector<std::unique_ptr<Clip>> clips;
  StateSet states;
  // Stands outside the scene object and so stays on when the scene is switched off.
  SceneObject* actor = NewObject("Actor");
  SceneObject* hand = NewObject("hand", actor);
};

TEST_F(ActorTimelineTest, AnActorPlaysWhatTheSceneWantsAndThenGoesOnByItself) {
  Track(Kind::Animation, actor, {{0.1f, 0.6f, "Attack01"}, {0.4f, 1, "Win"}});
  scene->SwitchOn(true);
  Seconds(0.06f);
  EXPECT_EQ(Height(), 1);
  Seconds(0.2f);
  EXPECT_EQ(Height(), 3);
  // With 0.26 more seconds the time is near 0.5, the middle of the overlap from 0.4 to 0.6, where
  // 3 and 5 mix to 4.
  Seconds(0.26f);
  EXPECT_NEAR(Height(), 4, 0.15f) << "half of the way between both";
  Seconds(0.7f);
  EXPECT_EQ(Height(), 5) << "the last moment stands until the scene is taken away";
  scene->SwitchOn(false);
  Seconds(0.02f);
  EXPECT_EQ(Height(), 1);
}

TEST_F(ActorTimelineTest, ABoundActorTakesThePlaceOfTheOneBefore) {
  SceneObject* extra = NewObject("Extra", scene);
  TrackOutput& track = Track(Kind::Activation, extra, {{0, 1}});
  scene->SwitchOn(true);
  Seconds(0.1f);
  track.Bind(actor);
  // The old object is let go at once, with no frame in between, and the end of the track then
  // switches off the new one.
  EXPECT_FALSE(extra->ownSwitch());
  Seconds(1);
  EXPECT_FALSE(actor->ownSwitch());
}

TEST_F(TimelineTest, TheCameraShowsTheShotsAndTheirBlend) {
  SceneObject* holder = NewObject("Camera");
  auto* camera = holder->Attach<SceneCamera>();
  TrackClip first{0, 0.6f}, second{0.4f, 1};
  first.shot = Shot({0, 0, 2}, 40);
  second.shot = Shot({0, 0, 4}, 20);
  Track(Kind::Camera, holder->Attach<CameraDriver>(), {first, second});
  // The shots hang below the scene, so moving it to x 10 must show in the camera's world position.
  scene->SetPosition({10, 0, 0});
  scene->SwitchOn(true);
  Seconds(0.1f);
  EXPECT_EQ(holder->World().position, Vec3(10, 0, 2));
  EXPECT_EQ(camera->fieldOfView, 40);
  Seconds(0.42f);
  EXPECT_NEAR(holder->World().position.z, 3, 0.15f);
  Seconds(0.2f);
  EXPECT_EQ(camera->fieldOfView, 20);

  scene->SwitchOn(false);
  holder->SetPosition({});
  Seconds(0.1f);
  EXPECT_EQ(holder->World().position, Vec3()) << "without a running scene it is left alone";
}

TEST_F(TimelineTest, SoundsBeginInTheirTimeAndStandWithTheScene) {
  auto* source = NewObject("Source")->Attach<SoundSource>();
  SoundClip sound;
  std::string error;
  ASSERT_TRUE(sound.Fill(Tone(2), error)) << error;
  TrackClip clip{0.2f, 1};
  clip.sound = &sound;
  Track(Kind::Sound, source, {clip});
  scene->SwitchOn(true);
  Seconds(0.1f);
  EXPECT_FALSE(source->Sounding());
  Seconds(0.2f);
  EXPECT_TRUE(source->Sounding());
  timeline.SetSpeed(0);
  // Takes effect without a frame in between, as do the new speed and the stop below.
  EXPECT_FALSE(source->Sounding());
  timeline.SetSpeed(1);
  EXPECT_TRUE(source->Sounding());
  timeline.Stop();
  EXPECT_FALSE(source->Sounding());
}

}  // namespace
