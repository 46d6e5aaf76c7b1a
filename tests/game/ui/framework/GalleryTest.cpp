#include "engine/assets/AssetPackage.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/ui/framework/FTab.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/ScreenStage.h"

class Gallery : public ScreenStage {
 protected:
  Gallery() : ScreenStage(std::getenv("GALLERY")) {}
};

// Every screen class gets a template. With GALLERY=1 (or a part of their names) in the environment, pictures of them
// are kept, without running their code; a screen that has a template of its own is drawn with that.
TEST_F(Gallery, EveryScreenGetsATemplate) {
  const char* wanted = std::getenv("GALLERY");
  for (const auto& [name, info] : AllClasses()) {
    const bool isScreen = name.starts_with("UI") && (name.ends_with("Popup") || name.ends_with("Panel"));
    const auto screenPart = std::find(info.bases.begin(), info.bases.end(), std::type_index(typeid(ScreenPart)));
    if (!isScreen || screenPart == info.bases.end()) continue;
    const auto* own = FindBuiltIn<ObjectTemplate>("Screens/" + std::string(name.substr(2)));
    if (own) testing::internal::CaptureStderr();  // nobody sees its plain looks, nor minds what they lack
    SceneObject* made = MakeScreenTemplate(name);
    if (own) testing::internal::GetCapturedStderr();
    ASSERT_TRUE(made) << name;
    EXPECT_TRUE(made->Child("Root")) << name;
    if (wanted && (std::string_view(wanted) == "1" || name.find(wanted) != name.npos)) {
      if (own) {
        RemoveNow(made);
        made = CopyAsTemplate(*own->root());
      }
      for (ScreenPart* part : made->BelowAll<ScreenPart>(true)) RemoveNow(part);
      made->HangUnder(root, false);
      made->SwitchOn(true);
      engine.Frame(0.02f);
      KeepPicture(Screen::Read(), name);
    }
    RemoveNow(made);
  }
}

// GALLERY=UserInfoPopup: the same screens once more, as the lobby shows them to a player, each of their tabs by itself.
struct GalleryOfTabs : LobbyGallery {
  void OpenEachTab();
};
struct GalleryOfUprightTabs : GalleryOfTabs {
  EngineSettings Window() const override {
    EngineSettings settings = GalleryWindow();
    settings.width = 720, settings.height = 1280;
    return settings;
  }
};
TEST_F(GalleryOfTabs, ScreensOpenEachTab) {
  OpenEachTab();
}
TEST_F(GalleryOfUprightTabs, ScreensOpenEachTab) {
  OpenEachTab();
}

void GalleryOfTabs::OpenEachTab() {
  const std::string wanted = std::getenv("GALLERY");
  for (const auto& [name, info] : AllClasses()) {
    const bool isScreen = name.starts_with("UI") && (name.ends_with("Popup") || name.ends_with("Panel"));
    if (!isScreen || name.find(wanted) == name.npos) continue;
    const std::string screen(name.substr(2));
    const auto* own = FindBuiltIn<ObjectTemplate>("Screens/" + screen);
    if (!own || own->root()->BelowAll<FTab>(true).empty()) continue;
    if (name.ends_with("Panel")) Lobby()->HideUI("MainPanel", false);
    FComponent* shown = Lobby()->ShowUI(screen, true);
    ASSERT_TRUE(shown) << screen;
    Pass(8);
    for (FTab* tabs : shown->object().BelowAll<FTab>(true))
      for (int i = 0; i < static_cast<int>(tabs->kBtnList.size()) && tabs->object().Live(); ++i) {
        tabs->OnClickTab(i);
        Pass(4);
        Shot(screen + "-" + tabs->object().name + std::to_string(i));
      }
    Lobby()->HideUI(screen, false);
  }
}
