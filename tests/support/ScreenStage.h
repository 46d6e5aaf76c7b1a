#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <string>

#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Hand.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/data/GameTableEnums.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "tests/support/GalleryLanguage.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

// An interface with the game's own texts and templates, without a scene behind it:
//   TEST_F(ScreenStage, ...) { auto* popup = Open<UIWeaponInfoPopup>("WeaponInfoPopup"); Tap(popup,
//   "OnClick_LevelUpBtn"); }
// Seen from the screens it is the lobby, after the tutorial.
class ScreenStage : public testing::Test {
 protected:
  explicit ScreenStage(bool seen = false) : ScreenStage(seen ? GalleryWindow() : EngineSettings()) {}
  explicit ScreenStage(const EngineSettings& settings) : engine(settings) {
    for (const char* name : {"system", "ui", "icon"}) {
      const std::string file = Packages() / name;
      if (std::filesystem::exists(file)) AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(file));
    }
    FLocalizeString::Instance().InitLocalize(GalleryLanguage());
    root = NewObject("UIRoot");
    root->SetLayer(LayerCamera::kInterface);
    root->Attach<ScreenScaler>();
    auto* camera = NewObject("Camera", root)->Attach<LayerCamera>();
    camera->clear = SceneCamera::Clear::Colour;
    camera->background = {0.16f, 0.24f, 0.36f, 1};
    SceneObject* holder = NewObject("Manager", root);
    holder->layer = LayerCamera::kInterface;
    manager = holder->Attach<LobbyUIManager>();
    manager->kStartList = {"MessagePopup", "MessageTimerPopup", "MessageToastPopup"};  // those that are never made
    AppMgr::Instance().SceneType = AppMgr::eSceneType::Lobby;
    GameInfo::Instance().UserData().SetTutorial(+eTutorialState::TUTORIAL_STATE_EndTutorial, 0);
    engine.Frame(0.02f);
  }

  // Opens a screen, made when it isn't there yet, and waits until it stands.
  template <class T>
  T* Open(const std::string& name) {
    auto* screen = dynamic_cast<T*>(manager->ShowUI(name, true));
    Seconds(0.5f);
    return screen;
  }
  // As the player does; a button that nobody could press fails the test.
  static void Tap(const Component* screen, const std::string& operation, int argument = 0) {
    ASSERT_TRUE(screen) << operation;
    ASSERT_EQ(Hand::Tap(screen->object(), operation, argument), "");
  }
  void Seconds(float seconds) {
    const float frame = engine.settings().window ? 0.1f : 0.02f;  // drawing takes its time
    for (; seconds > 0; seconds -= frame) engine.Frame(frame);
  }

  Engine engine;
  SceneObject* root;
  LobbyUIManager* manager;

 private:
  static std::filesystem::path Packages() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages";
  }
};

// The same with pictures, for people to look at, when GALLERY is set: a frame takes long to draw. GALLERY=1560x720 asks
// for a screen of another shape.
class SeenScreenStage : public ScreenStage {
 protected:
  SeenScreenStage() : ScreenStage(std::getenv("GALLERY")) {}
  void SetUp() override {
    if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  }
  void Shot(const std::string& name) {
    engine.Frame(0.02f);
    KeepPicture(Screen::Read(), name);
  }
};
