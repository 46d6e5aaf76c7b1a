#include "engine/scene/Scenes.h"
#include "game/ui/title/TitleUIManager.h"
#include "game/ui/title/UILanguageSeletePopup.h"
#include "tests/support/ScreenStage.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Pictures of the title's steps, for people to look at, when GALLERY is set.
TEST(TitlePictureTest, EachStep) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  TemporaryFolder folder;
  EngineSettings settings = OffscreenWindow();
  settings.dataFolder = folder.path;
  Engine engine(settings);
  AppMgr::Instance();
  Scenes::Open("Title");
  const auto shot = [&](const std::string& name, auto there) {
    for (int frames = 0; !there() && frames < 200; ++frames) engine.Frame(0.1f);
    for (int frames = 0; frames < 3; ++frames) engine.Frame(0.1f);
    KeepPicture(Screen::Read(), name);
  };
  const auto open = [](const char* screen) {
    return [screen] { return TitleUIManager::Instance() && TitleUIManager::Instance()->IsActiveUI(screen); };
  };
  const auto tap = [](const char* screen, const char* operation) {
    ButtonFor(TitleUIManager::Instance()->GetUI(screen)->object(), operation)->Tap();
  };
  shot("title-1-terms", open("LawPopup"));
  tap("LawPopup", "OnClick_OKBtn");
  shot("title-2-update", open("MessagePopup"));
  tap("MessagePopup", "OnClickYes");
  shot("title-3-loading", open("LoadTipPopup"));
  shot("title-4-touch", [] { return TitleUIManager::Instance()->progress() == TitleUIManager::TITLEPROGRESS::WAIT; });
}

class TitleGallery : public SeenScreenStage {};

TEST_F(TitleGallery, Languages) {
  auto* popup = Open<UILanguageSeletePopup>("LanguageSeletePopup");
  ASSERT_TRUE(popup);
  Shot("title-languages");
}

}  // namespace
