#include <set>

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/input/Input.h"
#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/FSaveData.h"
#include "game/room/figure/FigureUnit.h"
#include "game/story/scenario/StroyCharUnit.h"
#include "tests/game/story/StoryStage.h"

namespace {

class StoriesTest : public StoryStage {};

TEST_F(StoriesTest, ALineIsWrittenATapCompletesItAndTheNextGoesOn) {
  Tell(R"(["A", "It has stopped."], ["", "The stairs creak."])");
  EXPECT_EQ(story->kCharNameLabel->kLabel->text, "A");
  EXPECT_TRUE(story->kTalkTextLabel->TextScroll());
  Read();
  EXPECT_FALSE(story->kTalkTextLabel->TextScroll());
  EXPECT_EQ(story->kTalkTextLabel->kLabel->text, "It has stopped.");
  Read();
  EXPECT_EQ(Said(), "The stairs creak.");
  EXPECT_FALSE(story->kTalkNameRoot->Live());
  Read();
  Read();
  Seconds(1);
  EXPECT_FALSE(manager->IsActiveUI("StroyPopup"));
  EXPECT_EQ(ended, 1);
}

TEST_F(StoriesTest, AChoiceLeadsThroughItsOwnBranchAndBack) {
  for (const int choice : {0, 1}) {
    Tell(R"({"choose": [[["A", "Up."], ["B", "High."]], [["A", "Down."], ["B", "Deep."]]]}, ["", "There."])");
    ASSERT_TRUE(story->kStorySelectListObj->Live());
    EXPECT_EQ(story->_selListInstance->TotalItemCount(), 2);
    Read();  // taps do nothing before the choice
    EXPECT_NE(Hand::Tap(story->object(), "OnClick_SkipBtn"), "");
    ASSERT_TRUE(story->kStorySelectListObj->Live());
    std::string told;
    Choose(choice);
    for (int i = 0; i < 3; ++i) {
      told += Said() + " ";
      Read();
      Read();
    }
    EXPECT_EQ(told, choice ? "Down. Deep. There. " : "Up. High. There. ");
    Seconds(1);
    EXPECT_EQ(ended, 1);
  }
}

TEST_F(StoriesTest, TheAutomaticModeGoesOnByItselfAndRestsWhileTheLogIsOpen) {
  FSaveData::Instance().VLAuto = 1;
  Tell(R"(["", "Twenty letters long."], ["", "Second."], ["", "Third."])");
  story->kAutoToggle->SetToggle(1, SelectEvent::Click);  // which completes the text
  Seconds(1.4f);
  EXPECT_EQ(Said(), "Twenty letters long.");
  Seconds(0.2f);
  EXPECT_EQ(Said(), "Second.");
  Tap(story.get(), "OnClick_LogBtn");
  EXPECT_EQ(story->_logListInstance->TotalItemCount(), 2);
  Seconds(10);
  EXPECT_EQ(Said(), "Second.");
  for (const bool down : {true, false}) {  // as its button does
    Input::InjectKey(Key::kEscape, down);
    Seconds(0.1f);
  }
  EXPECT_FALSE(story->_logListInstance->object().Live());
  Seconds(3.2f);  // it completes the text, and goes on
  EXPECT_EQ(Said(), "Third.");
}

TEST_F(StoriesTest, ItsPictureFillsAWindowOfAnyShape) {
  for (const auto& [width, height] : {std::pair(2560, 720), std::pair(720, 1280)}) {
    Screen::SetResolution(width, height, false);
    Tell(R"(["", "One."])");
    const ScreenScaler& screen = *ScreenScaler::Find();
    const TextureView& picture = *story->kCharBG->kBGList[0];
    const Vec3 corner = screen.object().ToLocal(
        picture.object().ToWorld({static_cast<float>(picture.width) / 2, static_cast<float>(picture.height) / 2, 0}));
    EXPECT_GE(std::lround(corner.x * 2), screen.ActiveWidth());
    EXPECT_GE(std::lround(corner.y * 2), screen.ActiveHeight());
    ReadToTheEnd();
  }
}

TEST_F(StoriesTest, WhatNobodyKnowsIsLoggedWithItsRowAndTheStoryGoesOn) {
  Tell(R"(["", "One."], ["", "Two."])");
  auto& rows = const_cast<std::vector<ScenarioParam>&>(ScenarioMgr::Instance().Scenarios());
  ScenarioParam unknown = rows.back();
  unknown.Type = "CHAR_SING";
  unknown.Num = 77;
  unknown.Next = 2;
  rows.insert(rows.end() - 2, unknown);
  testing::internal::CaptureStderr();
  ReadToTheEnd();
  EXPECT_NE(testing::internal::GetCapturedStderr().find("story 7, row 77 (CHAR_SING)"), std::string::npos);
  EXPECT_EQ(ended, 1);
}

// Each command, and what can be seen of it after a moment.
TEST_F(StoriesTest, EachCommandDoesWhatItSays) {
  struct Case {
    const char* rows;
    std::function<bool()> holds;
    float after = 0.6f;
  };
  auto at = [this](const char* name) { return Figure(name).Root()->local().position; };
  auto brightness = [this](const char* name) {
    return Figure(name).Figure()->aniEvent()->GetShaderColor("_Color", 0).r;
  };
  auto animation = [this](const char* name) { return Figure(name).Figure()->aniEvent()->curAniType(); };
  auto picture = [this](std::size_t index) {
    const auto& widget = story->kCharBG->kBGList[index];
    return widget->texture && widget->colour.a > 0.95f ? widget->texture->name : "";
  };
  auto looks = [this](Look::Kind kind) { return story->kPostProcessVolume->look->Find(kind)->active; };
  auto music = [this]() -> SoundSource& { return *story->Own<SoundSource>(); };
  const std::vector<Case> cases = {
      {R"("CHAR_SET A - - - LEFT 1 0.3")", [&] { return std::abs(at("A").x - 256) < 1 && at("A").z == 600; }},
      {R"("CHAR_SET A - - - BLANK -2")", [&] { return at("A").x == -512; }},
      {R"("CHAR_SET A - - - ZAXIS 4")", [&] { return at("A").z == 1200; }},
      {R"("CHAR_SET A Angry01")", [&] { return animation("A") == eAnimation::Angry01; }},
      {R"("CHAR_SET A Angry01")", [&] { return animation("A") == eAnimation::Idle02; }, 3},
      {R"("CHAR_SET A Angry01,StoryIdle01")", [&] { return animation("A") == eAnimation::StoryIdle01; }, 3},
      {R"("CHAR_FADE A FADE_IN 0 0.3 wait")", [&] { return at("A").x == 0 && brightness("A") == 1; }},
      {R"("CHAR_FADE A FADE_OUT 2 0.3 wait")", [&] { return at("A").x == 512 && brightness("A") == 0; }},
      {R"("CHAR_STATE A ALL")", [&] { return brightness("A") == 1 && brightness("B") == 0.5f; }},
      {R"("CHAR_SET B Angry01", "CHAR_STATE A ALL")", [&] { return brightness("B") == 0.5f; }, 3},
      {R"("CHAR_STATE A ALL ALL")", [&] { return brightness("A") == 1 && brightness("B") == 1; }},
      {R"("CHAR_STATE B ALL")", [&] { return at("B").z == 600 && at("A").z == 900; }},
      {R"("CHAR_STATE B ALL - FIXED")", [&] { return at("A").z == 0; }},
      {R"("CHAR_ROT A 30 0.2")",
       [&] { return std::abs(EulerAngles(Figure("A").Root()->local().rotation).y - 30) < 0.1f; }},
      {R"("CHAR_SCALE A 1.5")", [&] { return Figure("A").Root()->local().scale.x == 1.5f; }},
      {R"("CHAR_YAXIS 40")", [&] { return Figure("B").object().local().position.y == 40; }},
      {R"("MOVE_TO A 2 0.3")", [&] { return std::abs(at("A").x - 512) < 1 && at("A").z == 600; }},
      {R"("MOVE_NONE_Z B 2 0.3")", [&] { return std::abs(at("B").x - 512) < 1 && at("B").z == 300; }},
      {R"("CHAR_SHAKE_ON A 30")", [&] { return Length(Figure("A").object().local().position) > 0; }},
      {R"("CHAR_SHAKE_ON A 30", "CHAR_SHAKE_OFF A")", [&] { return Figure("A").object().local().position == Vec3(); }},
      {R"("CHAR_SHAKE A 2")", [&] { return Length(Figure("A").object().local().position) > 0; }},
      {R"("CHAR_SHAKE A 0.2")", [&] { return Figure("A").object().local().position == Vec3(); }},
      {R"("BG_LOAD CHANGE Story/BG/dusk")", [&] { return picture(0) == "dusk.png"; }},
      {R"("BG_LOAD CHANGE Story/BG/dusk CROSS - 0.3")", [&] { return picture(1) == "dusk.png"; }},
      {R"("BG_LOAD FADE_IN Story/BG/dusk - - 0.3")", [&] { return picture(0) == "dusk.png"; }},
      {R"("BG_LOAD ROTATE Story/BG/dusk FORWARD 0,0,0,1 1")", [&] { return picture(0) == "dusk.png"; }, 1},
      {R"("BG_LOAD MOVE Story/BG/dusk LEFT_RIGHT 0,0,0 1")", [&] { return picture(0) == "dusk.png"; }, 1},
      {R"("BG_LOAD COLOR Story/BG/dusk 1,0,0,0 - 1")", [&] { return picture(0) == "dusk.png"; }, 1},
      {R"("BG_FADE_IN dusk 0.3")", [&] { return picture(0) == "dusk.png"; }},
      {R"("BG_LOAD CHANGE Story/BG/dusk", "BG_FADE_OUT 0.3")", [&] { return picture(0).empty(); }},
      {R"("BG_COLOR 1,0,0,1 NONE")",
       [&] {
         return story->kCharBG->kBGList[0]->colour == Colour{1, 0, 0, 1};
       }},
      {R"("BGM_PLAY PLAY Sound/BGM/snd_bgm_harbour_01.wav 0.5,0.2 0.5")",
       [&] {
         return music().Sounding() && music().clip->name == "snd_bgm_harbour_01.wav" &&
                music().volume == 0.5f * FSaveData::Instance().GetBGVolume();
       }},
      {R"("BGM_PLAY PLAY Sound/BGM/snd_bgm_harbour_01.wav 0.5,0.2 0.5", "BGM_STOP -")",
       [&] { return !music().Sounding(); }},
      {R"("BGM_PLAY FADE_IN Sound/BGM/snd_bgm_harbour_01.wav 0,0 1", "BGM_STOP FADE_OUT 0")",
       [&] { return music().volume == 0; }, 2},
      {R"("SE_PLAY hit Sound/Fx/snd_hit_01.wav")", [&] { return story->object().BelowAll<SoundSource>().size() > 3; }},
      {R"("SHAKE_BG BG 0.5")", [&] { return looks(Look::Kind::Vignette); }, 0.2f},
      {R"("SHAKE_BG ALL 0.2")",
       [&] { return !looks(Look::Kind::Vignette) && story->object().local().position == Vec3(); }},
      {R"("POST_COLOR 1,0,0 1 1")", [&] { return story->kPostProcessVolume->weight > 0.5f; }, 0.5f},
      {R"("POST_COLOR 1,0,0 2 0.4")", [&] { return story->kPostProcessVolume->weight == 0; }},
      {R"("TEXT_CENTER Later")", [&] { return story->kCenterTextLabel->kLabel->text == "Later"; }, 1}};
  std::vector<std::string> stories;  // written at once: packing takes longer than telling
  for (const Case& one : cases) stories.push_back(std::string(one.rows) + R"(, ["", "The end."])");
  Write(stories);
  for (std::size_t i = 0; i < cases.size(); ++i) {
    TellWritten(static_cast<int>(i));
    Seconds(cases[i].after);
    EXPECT_TRUE(cases[i].holds()) << cases[i].rows;
    Tap(story.get(), "OnClick_SkipBtn");
    Seconds(0.5f);
  }
}

TEST_F(StoriesTest, ALineThatGoesOnByItselfDoesSoThoughItIsStillBeingWritten) {
  FSaveData::Instance().VLText = 0;
  Write({R"(["", "It takes its time to be written."], ["", "Two."])"});
  Open(StoryFolder::kFirst);
  auto& rows = const_cast<std::vector<ScenarioParam>&>(ScenarioMgr::Instance().Scenarios());
  const auto line = std::ranges::find(rows, "CHAR_TALK", &ScenarioParam::Type);
  line->Next = 1;
  line->Time = 0.2f;
  line->Voice = "unheard";
  Seconds(3);
  EXPECT_EQ(Said(), "Two.");
}

TEST_F(StoriesTest, AnEffectThatWasCutShortStaysOutOfTheNextStory) {
  Write({R"("BG_LOAD MOVE Story/BG/dusk LEFT_RIGHT 0,0,0 3", ["", "One."])", R"(["", "Two."])"});
  TellWritten(0);
  Seconds(0.5f);
  EXPECT_TRUE(story->kCharBG->kBGMoveSpr->object().Live());
  Tap(story.get(), "OnClick_SkipBtn");
  Seconds(0.5f);
  TellWritten(1);
  EXPECT_FALSE(story->kCharBG->kBGMoveSpr->object().Live());
}

// The stories of the game

TEST_F(StoriesTest, WatchedToItsEndOrSkippedAnywhereWhatFollowsIsTheSame) {
  SoundManager& sounds = SoundManager::Instance();
  auto* song = ResourceMgr::Instance().LoadFromAssetBundle<SoundClip>("sound", "Sound/BGM/snd_bgm_lobby_01.wav");
  sounds.PlayBgm(song, 1);
  const SoundSource& music = *sounds.GetAudioSource(SoundManager::eSoundType::Primary);
  const float loudness = music.volume;
  for (const int group : StoriesOfGame(Kind::Story))
    for (const int taps : {1000, 0, 1, 5, 13, 30}) {
      SCOPED_TRACE(std::to_string(group) + " left after " + std::to_string(taps) + " taps");
      Open(group);
      Seconds(0.2f);
      EXPECT_FALSE(music.Sounding());
      if (taps == 1000) ReadToTheEnd();
      for (int i = 0; taps != 1000 && i < taps && !story->kStorySelectListObj->Live(); ++i) {
        Read();
        Seconds(0.2f);
      }
      if (story->kStorySelectListObj->Live()) Choose(0);
      if (!ended) Tap(story.get(), "OnClick_SkipBtn");
      Seconds(1);
      EXPECT_EQ(ended, 1);
      EXPECT_FALSE(manager->IsActiveUI("StroyPopup"));
      EXPECT_TRUE(story->kCharRoot->children().empty());
      EXPECT_EQ(sounds.GetBgm(), song);
      EXPECT_TRUE(music.Sounding() && music.volume == loudness);
      Seconds(5);
      EXPECT_EQ(ended, 1);
    }
}

TEST_F(StoriesTest, EveryStoryIsToldInAllLanguagesAndNamesOnlyWhatThereIs) {
  testing::internal::CaptureStderr();
  for (const int group : StoriesOfGame(Kind::Story)) {
    std::set<std::string> told;
    for (const eLANGUAGE language :
         {eLANGUAGE::ENG, eLANGUAGE::KOR, eLANGUAGE::JPN, eLANGUAGE::CHS, eLANGUAGE::CHT, eLANGUAGE::ESP}) {
      FLocalizeString::Language = language;
      for (const int choice : {0, 1}) {
        Open(group);
        Seconds(0.6f);
        ReadToTheEnd(choice);
        Seconds(0.5f);
      }
      told.insert(story->kTalkTextLabel->kLabel->text);
    }
    EXPECT_EQ(told.size(), 6) << group;
  }
  FLocalizeString::Language = eLANGUAGE::ENG;
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}

// A portrait of body and face

TEST_F(ScreenStage, APortraitShowsOnlyWhatItHas) {
  Texture calm, angry;
  auto* portrait = NewObject("Portrait")->Attach<StroyCharUnit>();
  portrait->kBodyTex = NewObject("Body")->Attach<TextureView>();
  portrait->kFaceTex = NewObject("Face")->Attach<TextureView>();
  portrait->BodyList = {&calm};
  portrait->FaceList = {&calm, &angry};
  EXPECT_TRUE(portrait->Set(0, 0));
  EXPECT_TRUE(portrait->Set(-1, 1));
  EXPECT_FALSE(portrait->Set(1, 0));
  EXPECT_EQ(portrait->kBodyTex->texture, &calm);
  EXPECT_EQ(portrait->kFaceTex->texture, &angry) << "a missing body leaves the face";
  portrait->FadeOut(0.1f);
  Seconds(0.2f);
  EXPECT_EQ(portrait->kFaceTex->colour, (Colour{0, 0, 0, 0}));
}

TEST(StoryFile, AnErrorNamesFileLineAndMember) {
  Engine engine;
  const std::pair<const char*, const char*> cases[] = {
      {"\"CHAR_SING A\"", R"(line 2, "CHAR_SING A": there is no command CHAR_SING)"},
      {"[\"C\", \"Hello.\"]", R"(line 2, "Hello.": there is no "C" in the cast)"},
      {"[\"A\", \"Hello.\", \"Dancing\"]", R"(line 2, "Hello.": there is no pose Dancing)"},
      {"\"CHAR_ROT A much\"", R"(line 2, "CHAR_ROT A much": "much" is no number)"},
      {"{\"choose\": [[[\"A\", \"Yes.\"]]]}", R"(line 2, "choose": it needs two branches at least)"}};
  for (const auto& [row, expected] : cases) {
    const StoryFolder folder({"{\"cast\": {\"A\": \"Character/Veyra\"}, \"rows\": [\n" + std::string(row) + "]}"});
    EXPECT_NE(folder.error.find(folder.file + ": " + expected), std::string::npos) << folder.error;
  }
}

// For people to look at: GALLERY=1 STORY=1005 LANGUAGE=JPN ./tests --gtest_filter=StoryPictures.*
class StoryPictures : public StoryStage {
 protected:
  StoryPictures() : StoryStage(std::getenv("GALLERY")) {}
  void SetUp() override {
    if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  }
};

TEST_F(StoryPictures, LineByLine) {
  const char* number = std::getenv("STORY");
  const char* chosen = std::getenv("LANGUAGE");
  eLANGUAGE language = eLANGUAGE::ENG;
  if (chosen) FromName(chosen, language);
  FLocalizeString::Instance().InitLocalize(language);
  Open(number ? std::atoi(number) : 1001);
  Seconds(2);
  int taken = 0;
  auto keep = [&](const char* what) {
    KeepPicture(Screen::Read(), "story_" + std::string(NameOf(language)) + "_" + std::to_string(10 + taken++) + what);
  };
  const char* asked = std::getenv("SHOTS");
  const int shots = asked ? std::atoi(asked) : 100;
  for (int taps = 0; taps < 60 && !ended && taken < shots; ++taps) {
    Seconds(0.7f);
    if (story->kStorySelectListObj->Live()) {
      keep("_choice");
      Choose(0);
      continue;
    }
    if (!story->kTalkTextLabel->TextScroll()) {
      keep("");
      if (taken == 7) {
        Tap(story.get(), "OnClick_LogBtn");
        Seconds(1);
        keep("_log");
        Tap(story.get(), "OnClick_HideLog");
      }
    }
    Read();
  }
}

}  // namespace
