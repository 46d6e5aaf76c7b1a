/*
 * Opens the real lobby in an engine of its own and takes pictures of its screens. SetUp loads the
 * packages, logs in and plays frames until the main panel is up; a test then lets time go by with
 * Frames or Pass and calls Shot, which reports text and button problems before it keeps a picture.
 * Without GALLERY every test is skipped.
 */
#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <memory>
#include <string>

#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Config.h"
#include "game/data/CharData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "tests/support/CoveredButtons.h"
#include "tests/support/GalleryLanguage.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"
#include "tests/support/TightTexts.h"

// The lobby and its screens, for people to look at, when GALLERY is set: GALLERY=1560x720 asks for a screen of that
// shape, LANGUAGE=JPN for a language. TEXTS=1 only tells which texts don't fit, and which buttons can't be
// pressed.
class LobbyGallery : public testing::Test {
 protected:
  void SetUp() override {
    if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
    EngineSettings settings = Window();
    // Replaces whatever Window() chose: with TEXTS there is no window, and Shot returns before it
    // would read the screen.
    settings.window = !std::getenv("TEXTS");
    engine = std::make_unique<Engine>(settings);
    const auto packages = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages";
    for (const auto& file : std::filesystem::directory_iterator(packages)) {
      const std::string name = file.path().filename();
      if (file.is_regular_file() && name.find('.') == name.npos && name != "builtin")
        AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(file.path()));
    }
    FLocalizeString::Instance().InitLocalize(GalleryLanguage());

    AppMgr& app = AppMgr::Instance();
    app.configData->_Tutorial = false;
    app.GetConfigFontLoad();
    GameInfo& info = GameInfo::Instance();
    info.LoadTable();
    info.DoInitGame(false);
    info.Send_ReqLogin({});
    if (info.CharList().empty()) info.Send_ReqAddCharacter(1, {});
    // Must come before the lobby is loaded, which could otherwise open with the login bonus in
    // front.
    info.UserData().LoginBonusRecentDate = GameSupport::GetCurrentServerTime();  // today's was seen
    app.SceneType = AppMgr::eSceneType::Title;
    app.LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
    for (int frames = 0; !Lobby() || !Lobby()->IsActiveUI("MainPanel"); ++frames) {
      // Gives up after 100 frames, ten seconds of game time, instead of hanging.
      ASSERT_LT(frames, 100) << "the lobby doesn't open";
      Frames(1);
    }
    Frames(12);
  }
  void TearDown() override {
    // TearDown runs after a skipped SetUp too, and then there is no engine and nothing to release.
    if (engine) FLocalizeString::Instance().Release();
  }

  virtual EngineSettings Window() const { return GalleryWindow(); }

  static LobbyUIManager* Lobby() { return LobbyUIManager::Instance(); }
  void Frames(int count) {
    for (; count > 0; --count) engine->Frame(0.1f);
  }
  void Pass(int count) {
    // Plays the same number of frames as the path below, so screens reach the same moment with and
    // without a window.
    if (!engine->settings().window) return Frames(count + 2);
    const bool upright = engine->settings().height > engine->settings().width;
    Screen::SetResolution(upright ? 36 : 64, upright ? 64 : 36, false);  // what nobody looks at is drawn in no time
    Frames(count);
    Screen::SetResolution(engine->settings().width, engine->settings().height, false);
    // The last two frames are drawn at full size, so that the picture isn't read from the small
    // one: Pass(10) draws ten small frames and two full ones.
    Frames(2);
  }
  void Shot(const std::string& name) {
    TellTightTexts(Lobby()->object(), name + " " + std::string(NameOf(FLocalizeString::Language)));
    TellCoveredButtons(Lobby()->object(), name);
    if (std::getenv("TEXTS")) return;
    const std::string shape =
        std::to_string(engine->settings().width) + "x" + std::to_string(engine->settings().height);
    // Shape and language are part of the name, so that runs with other settings don't overwrite
    // each other's pictures.
    KeepPicture(Screen::Read(), name + "-" + shape + "-" + std::string(NameOf(FLocalizeString::Language)));
  }
  std::unique_ptr<Engine> engine;
};
