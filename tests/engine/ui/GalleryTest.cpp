/*
 * Goes through the registered classes, builds a template for each one whose name and bases mark it
 * as a screen, and checks that it has a Root. If asked, it also draws the template and keeps the
 * picture.
 */
#include <gtest/gtest.h>

#include "engine/render/Screen.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/TemplateMaker.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

// Every screen class gets a template. With GALLERY=1 (or a part of their names) in the environment, pictures of them
// are kept, without running their code.
TEST(Gallery, EveryScreenGetsATemplate) {
  const char* wanted = std::getenv("GALLERY");
  Engine engine(wanted ? OffscreenWindow() : EngineSettings());
  SceneObject* root = NewObject("UIRoot");
  root->SetLayer(LayerCamera::kInterface);
  root->Attach<ScreenScaler>();
  auto* camera = NewObject("Camera", root)->Attach<LayerCamera>();
  camera->clear = SceneCamera::Clear::Colour;
  camera->background = {0.16f, 0.24f, 0.36f, 1};

  for (const auto& [name, info] : AllClasses()) {
    const bool isScreen = name.starts_with("UI") && (name.ends_with("Popup") || name.ends_with("Panel"));
    const auto screenPart = std::find(info.bases.begin(), info.bases.end(), std::type_index(typeid(ScreenPart)));
    if (!isScreen || screenPart == info.bases.end()) continue;
    SceneObject* made = MakeScreenTemplate(name);
    ASSERT_TRUE(made) << name;
    EXPECT_TRUE(made->Child("Root")) << name;
    if (wanted && (std::string_view(wanted) == "1" || name.find(wanted) != name.npos)) {
      // Has to come before SwitchOn, which would start the parts' hooks. The widgets stay and can
      // still be drawn.
      for (ScreenPart* part : made->BelowAll<ScreenPart>(true)) RemoveNow(part);
      made->HangUnder(root, false);
      made->SwitchOn(true);
      engine.Frame(0.02f);
      KeepPicture(Screen::Read(), name);
    }
    // Gone before the next class has its turn, so that a picture shows one screen only.
    RemoveNow(made);
  }
}
