#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/ui/title/TitleUIManager.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

// Pictures of the title's steps, for people to look at.
TEST(TitlePictureTest, EachStep) {
  Engine engine(OffscreenWindow());
  Preferences::SetInt("TERMSOFUSE", 1);
  AppMgr::Instance();
  Scenes::Open("Title");
  for (int i = 0; i < 12; ++i) engine.Frame(0.1f);
  KeepPicture(Screen::Read(), "title");
}
