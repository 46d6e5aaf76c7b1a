/*
 * Drives the title through its steps with a hand-cranked engine and keeps a picture at each one.
 * The steps form a single path: a tap or call brings about the state that the following shot waits
 * for, so none can be moved or left out alone. The language popup has a separate test on its own
 * stage, which needs no title.
 */
#include "engine/scene/Scenes.h"
#include "engine/services/Preferences.h"
#include "game/ui/title/TitleUIManager.h"
#include "game/ui/title/UILanguageSeletePopup.h"
#include "tests/support/ScreenStage.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Pictures of the title's steps, for people to look at, when GALLERY is set: GALLERY=1560x720 asks for a screen of that
// shape, LANGUAGE=JPN for a language.
TEST(TitlePictureTest, EachStep) {
  if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  TemporaryFolder folder;
  EngineSettings settings = GalleryWindow();
  settings.dataFolder = folder.path;
  Engine engine(settings);
  eLANGUAGE language = eLANGUAGE::ENG;
  if (const char* wanted = std::getenv("LANGUAGE")) FromName(wanted, language);
  // Stored before the scene opens, so that the title finds a language already kept and does not
  // choose one itself.
  Preferences::SetInt("LANGUAGE", +language);
  const std::string ending = "-" + std::to_string(settings.width) + "-" + std::string(NameOf(language));
  AppMgr::Instance();
  Scenes::Open("Title");
  // Waits at most 200 frames of 0.1 s, which is 20 s of game time, and then takes the picture even
  // if the state never came. Three more frames let the screen settle.
  const auto shot = [&](const std::string& name, auto there) {
    for (int frames = 0; !there() && frames < 200; ++frames) engine.Frame(0.1f);
    for (int frames = 0; frames < 3; ++frames) engine.Frame(0.1f);
    KeepPicture(Screen::Read(), name + ending);
  };
  const auto open = [](const char* screen) {
    // The manager may not exist yet in the first frames after the scene is opened, hence the check
    // before it is asked.
    return [screen] { return TitleUIManager::Instance() && TitleUIManager::Instance()->IsActiveUI(screen); };
  };
  const auto tap = [](const char* screen, const char* operation) {
    EXPECT_EQ(Hand::Tap(TitleUIManager::Instance()->GetUI(screen)->object(), operation), "");
  };
  shot("title-1-terms", open("LawPopup"));
  tap("LawPopup", "OnClick_OKBtn");
  const auto ready = [] { return TitleUIManager::Instance()->progress() == TitleUIManager::TITLEPROGRESS::WAIT; };
  shot("title-2-loading", open("LoadTipPopup"));
  tap("LoadTipPopup", "OnClick_Arrow_RBtn");
  shot("title-3-loading", [] { return true; });
  shot("title-4-touch", ready);
  tap("TitlePanel", "OnClick_RePatchBtn");
  shot("title-5-repair", open("MessagePopup"));
  tap("MessagePopup", "OnClickNo");
  shot("title-6-touch", [&] { return !open("MessagePopup")(); });
  TitleUIManager::Instance()->OnClick_Start();
  shot("title-7-entering", [] { return AppMgr::Instance().LoadingShare() > 0.5f; });
}

class TitleGallery : public SeenScreenStage {};

TEST_F(TitleGallery, Languages) {
  auto* popup = Open<UILanguageSeletePopup>("LanguageSeletePopup");
  ASSERT_TRUE(popup);
  Shot("title-languages");
}

}  // namespace
