#include "engine/assets/AssetPackage.h"
#include "engine/assets/ObjectTemplate.h"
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
    SceneObject* made = MakeScreenTemplate(name);
    ASSERT_TRUE(made) << name;
    EXPECT_TRUE(made->Child("Root")) << name;
    if (wanted && (std::string_view(wanted) == "1" || name.find(wanted) != name.npos)) {
      if (const auto* own = FindBuiltIn<ObjectTemplate>("Screens/" + std::string(name.substr(2)))) {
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
