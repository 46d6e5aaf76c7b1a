#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/Screen.h"
#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/Interface.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/LayoutGrid.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/ScrollArea.h"
#include "tests/support/KeepPicture.h"

namespace {

EngineSettings OffscreenWindow() {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  EngineSettings settings;
  settings.window = true;
  return settings;
}

class UiTest : public testing::Test {
 protected:
  UiTest() : engine(OffscreenWindow()) {
    NewObject("UIRoot")->SetLayer(LayerCamera::kInterface);
    root = Scenes::ObjectNamed("UIRoot");
    root->Attach<ScreenScaler>();
    camera = NewObject("Camera", root)->Attach<LayerCamera>();
    screen = NewObject("Screen", root);
    screen->Attach<Panel>();
  }
  template <class T>
  T* Make(const std::string& name, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
    SceneObject* object = NewObject(name, parent ? parent : screen);
    object->SetLocalPosition({at.x, at.y, 0});
    T* widget = object->Attach<T>();
    widget->SetSize(int(size.x), int(size.y));
    return widget;
  }
  AtlasSprite* Sprite(const std::string& sprite, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
    auto* made = Make<AtlasSprite>(sprite, at, size, parent);
    made->atlas = &Atlas::House();
    made->sprite = sprite;
    made->style = ImageWidget::Style::Sliced;
    return made;
  }
  TextLabel* Label(const std::string& text, Vec2 at, Vec2 size, int fontSize, SceneObject* parent = nullptr) {
    auto* made = Make<TextLabel>("label", at, size, parent);
    made->fontSize = fontSize;
    made->SetText(text);
    return made;
  }
  Vec2 Pixels(SceneObject& object, Vec2 offset = {}) {
    Vec3 p = camera->ToScreen(object.ToWorld({offset.x, offset.y, 0}));
    return {p.x, p.y};
  }

  Engine engine;
  SceneObject* root;
  SceneObject* screen;
  LayerCamera* camera;
};

TEST_F(UiTest, APanelWithFourScriptsAListAndAButton) {
  Sprite("window", {0, 0}, {1100, 640});
  Label("Weapon 무기 武器 装备  [4CC2FF]Lv. 45[-]", {0, 270}, {900, 40}, 32)->bold = true;
  Label(
      "The quick brown fox jumps over the lazy dog.\n다람쥐 헌 쳇바퀴에 타고파.\nいろはにほへと "
      "ちりぬるを、わかよたれそ。\n天地玄黄，宇宙洪荒。日月盈昃，辰宿列张。",
      {-280, 60}, {460, 200}, 22);
  Sprite("panel", {260, 40}, {480, 420});
  SceneObject* list = NewObject("list", screen);
  list->SetLocalPosition({260, 40, 0});
  auto* panel = list->Attach<Panel>();
  panel->depth = 1;
  panel->clipping = Clipping::SoftClip;
  panel->baseClip = {{0, 0}, {460, 400}};
  auto* scroll = list->Attach<ScrollArea>();
  for (int i = 0; i < 12; ++i) {
    AtlasSprite* cell = Sprite("cell", {0, 160.0f - 84 * float(i)}, {440, 78}, list);
    cell->object().Attach<TapArea>()->followWidgetSize = true;
    Sprite("icon", {-175, 0}, {56, 56}, &cell->object())->style = ImageWidget::Style::Simple;
    Label("Item " + std::to_string(i + 1), {20, 0}, {280, 30}, 24, &cell->object())->alignment =
        TextLabel::Alignment::Left;
  }
  AtlasSprite* button = Sprite("button-accent", {-280, -230}, {240, 64});
  Label("확인 OK", {0, 0}, {200, 30}, 26, &button->object())->depth = 1;
  button->object().Attach<TapArea>()->followWidgetSize = true;
  auto* push = button->object().Attach<PushButton>();
  int taps = 0;
  push->onTap.Add([&] { ++taps; });
  engine.Frame(0.02f);
  Interface::Current().TapAt(Pixels(button->object()));
  EXPECT_EQ(taps, 1);
  Interface& ui = Interface::Current();
  ui.Press(Pixels(*list));
  ui.Move(Pixels(*list, {0, 60}));
  engine.Frame(0.02f);
  ui.Move(Pixels(*list, {0, 100}));
  engine.Frame(0.02f);
  EXPECT_TRUE(scroll->dragging());
  EXPECT_GT(list->local().position.y, 80);
  EXPECT_FLOAT_EQ(panel->clipShift().y, 40 - list->local().position.y);
  KeepPicture(Screen::Read(), "widgets");
}

}  // namespace
