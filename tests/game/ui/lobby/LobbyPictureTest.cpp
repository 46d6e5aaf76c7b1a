#include "engine/scene/Scenes.h"
#include "game/ui/framework/UIHoldGauge.h"
#include "tests/support/ScreenStage.h"

namespace {

// What the lobby's scene itself brings, for people to look at, when GALLERY is set.
TEST(LobbyPictureTest, TheHoldGaugeFills) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  Engine engine(OffscreenWindow());
  AppMgr::Instance().SceneType = AppMgr::eSceneType::Lobby;
  Scenes::Open("Lobby");
  for (int frames = 0; frames < 5; ++frames) engine.Frame(0.1f);
  ASSERT_TRUE(LobbyUIManager::Instance());
  LobbyUIManager::Instance()->kHoldGauge->Show(0, 0, 0, 1.5f);
  for (int frames = 0; frames < 10; ++frames) engine.Frame(0.1f);
  KeepPicture(Screen::Read(), "lobby-hold-gauge");
}

}  // namespace
