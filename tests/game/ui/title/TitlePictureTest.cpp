#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/Screen.h"
#include "engine/scene/Engine.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/ui/title/TitleUIManager.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

// Pictures of the title's steps, for people to look at.
TEST(TitlePictureTest, EachStep) {
  Engine engine(OffscreenWindow());
  AppMgr::Instance();
  Scenes::Open("Title");
  for (int i = 0; i < 12; ++i) engine.Frame(0.1f);
  KeepPicture(Screen::Read(), "title-terms");
  ButtonFor(TitleUIManager::Instance()->GetUI("LawPopup")->object(), "OnClick_OKBtn")->Tap();
  for (int i = 0; i < 12; ++i) engine.Frame(0.1f);
  TitleUIManager::Instance()->OnMsg_Update();
  for (int i = 0; i < 60; ++i) engine.Frame(0.1f);
  KeepPicture(Screen::Read(), "title");
}
