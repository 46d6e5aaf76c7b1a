#include "game/story/favour/UIBookCardCinemaPopup.h"
#include "tests/game/story/StoryStage.h"

namespace {

class FavourTest : public StoryStage {
 protected:
  FavourTest() : StoryStage(std::getenv("GALLERY") != nullptr) {}
};

TEST_F(FavourTest, TheFirstSceneIsReadToItsEnd) {
  constexpr int kRinas = 100100;
  Open(kRinas);
  auto* scene = manager->GetActiveUI<UIBookCardCinemaPopup>("BookCardCinemaPopup");
  ASSERT_TRUE(scene);
  Seconds(3);
  for (int taps = 0; taps < 200 && !ended; ++taps) {
    if (taps % 8 == 0 && std::getenv("GALLERY")) KeepPicture(Screen::Read(), "favour_" + std::to_string(taps));
    if (scene->kStorySelectListObj->Live())
      scene->_selListInstance->ListItem()[0].mGameObject->Own<UIStorySelectListSlot>()->OnClick_Slot();
    else
      scene->OnClick_NextBtn();
    Seconds(0.5f);
  }
  EXPECT_FALSE(manager->IsActiveUI("BookCardCinemaPopup"));
  EXPECT_EQ(ended, 1);
}

}  // namespace
