#include "game/story/favour/UIBookCardCinemaPopup.h"
#include "tests/game/story/StoryStage.h"

namespace {

class FavourTest : public StoryStage {
 protected:
  FavourTest() : StoryStage(std::getenv("GALLERY") != nullptr) {}
};

TEST_F(FavourTest, EachSceneIsReadToItsEndOrLeftAnywhere) {
  for (const int group : StoriesOfGame(Kind::Favour))
    for (const int leaves : {200, 0, 1, 6, 20}) {
      SCOPED_TRACE(std::to_string(group) + " left after " + std::to_string(leaves) + " taps");
      Open(group);
      Seconds(1);
      auto* scene = manager->GetActiveUI<UIBookCardCinemaPopup>("BookCardCinemaPopup");
      ASSERT_TRUE(scene);
      for (int taps = 0; taps < leaves && !ended; ++taps) {
        if (scene->kStorySelectListObj->Live())
          Hand::Tap(*scene->_selListInstance->ListItem()[taps % 2].mGameObject, "OnClick_Slot");
        else
          Hand::Tap(scene->object(), "OnClick_NextBtn");
        Seconds(0.5f);
      }
      if (!ended) Tap(scene, "OnClick_SkipBtn");
      Seconds(1);
      EXPECT_FALSE(manager->IsActiveUI("BookCardCinemaPopup"));
      EXPECT_EQ(ended, 1);
    }
}

// GALLERY=1 ./tests --gtest_filter=FavourPictures.*; LANGUAGE=JPN for a language.
struct FavourPictures : FavourTest {
  void SetUp() override {
    if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  }
};

TEST_F(FavourPictures, LineByLine) {
  const char* chosen = std::getenv("LANGUAGE");
  eLANGUAGE language = eLANGUAGE::ENG;
  if (chosen) FromName(chosen, language);
  FLocalizeString::Instance().InitLocalize(language);
  Open(StoriesOfGame(Kind::Favour)[0]);
  auto* scene = manager->GetActiveUI<UIBookCardCinemaPopup>("BookCardCinemaPopup");
  Seconds(3);
  int taken = 0;
  auto keep = [&] {
    KeepPicture(Screen::Read(), "favour_" + std::string(NameOf(language)) + "_" + std::to_string(10 + taken++));
  };
  for (int taps = 0; taps < 80 && !ended; ++taps) {
    if (scene->kStorySelectListObj->Live()) {
      keep();
      Hand::Tap(*scene->_selListInstance->ListItem()[0].mGameObject, "OnClick_Slot");
    } else if (scene->kTalkTextLabel->TextScroll() || !scene->kNextBtn->object().Live()) {
      Hand::Tap(scene->object(), "OnClick_NextBtn");
    } else {
      keep();
      Hand::Tap(scene->object(), "OnClick_NextBtn");
    }
    Seconds(0.7f);
  }
}

}  // namespace
