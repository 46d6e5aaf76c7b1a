/*
 * Builds the objects of a screen in code from the plan of its ScreenPart. MakeScreenTemplate makes
 * the part on a switched-off object, and MakeParts leads to MakeScreen for the maker's own screen
 * or to MakeUnit for a part within it. Both take the plan, call Fill and then arrange the blocks
 * of the Filling. Arranging has two steps: Flow sets a group around (0, 0), then Shift moves the
 * group to its place, so Shift relies on Flow having run before.
 */
#include "engine/ui/TemplateMaker.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Engine.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenClips.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/TemplateFilling.h"

REGISTER_CLASS(ScreenPart)

namespace {

constexpr float kGap = 10;
constexpr float kHeader = 72;  // height of a window's title

// Places blocks side by side in rows no wider than that, centred or from the left; gives the room they take, around
// (0, 0).
template <class B>
Vec2 Flow(std::vector<B*> blocks, float width, float gap = kGap, bool fromLeft = false) {
  struct Row {
    // The row's blocks, from first up to but without end.
    std::size_t first, end;
    Vec2 size;
  };
  std::vector<Row> rows;
  for (std::size_t i = 0; i < blocks.size(); ++i) {
    const Vec2 size = blocks[i]->size;
    // A row starts at minus one gap, so its first block adds just its own width. With a width of
    // 200 and a gap of 10, blocks of 120 and 70 fill one row exactly and a third begins the next.
    // A block wider than the limit gets a row to itself.
    if (rows.empty() || rows.back().size.x + gap + size.x > width) rows.push_back({i, i, {-gap, 0}});
    Row& row = rows.back();
    row.end = i + 1;
    row.size = {row.size.x + gap + size.x, std::max(row.size.y, size.y)};
  }
  Vec2 all{0, -gap};
  for (const Row& row : rows) all = {std::max(all.x, row.size.x), all.y + gap + row.size.y};
  float top = all.y / 2;
  for (const Row& row : rows) {
    // From the left, the rows share the left edge of the widest one; otherwise each is centred by
    // itself. Rows of 200 and 50 start at -100 and -25 when centred.
    float x = -(fromLeft ? all.x : row.size.x) / 2;
    for (std::size_t i = row.first; i < row.end; ++i) {
      const Vec2 size = blocks[i]->size;
      blocks[i]->object->SetLocalPosition({x + size.x / 2, top - row.size.y / 2, 0});
      x += size.x + gap;
    }
    top -= row.size.y + gap;
  }
  // Without rows the sum would still hold the minus gap it began with.
  return rows.empty() ? Vec2() : all;
}

// Adds to the places the blocks have now, so several shifts of one block add up.
template <class B>
void Shift(std::vector<B*> blocks, Vec2 by) {
  for (B* block : blocks) block->object->SetLocalPosition(block->object->local().position + Vec3{by.x, by.y, 0});
}

}  // namespace

// Building blocks.

std::string TemplateMaker::CellClass() const {
  auto found = plan_->cells.find(field_);
  return found == plan_->cells.end() ? std::string() : found->second;
}

int TemplateMaker::Length(int usual) const {
  auto found = plan_->lengths.find(field_);
  return found == plan_->lengths.end() ? usual : found->second;
}

SceneObject& TemplateMaker::Object(SceneObject& parent, std::string name, Vec2 at) {
  SceneObject* object = Engine::MakeObject(std::move(name));
  object->HangUnder(&parent, false);
  object->SetLocalPosition({at.x, at.y, 0});
  return *object;
}

TextLabel& TemplateMaker::Label(SceneObject& parent, std::string name, Rect box, std::string text, int fontSize) {
  auto* label = Object(parent, std::move(name), {box.x, box.y}).Attach<TextLabel>();
  label->SetSize(static_cast<int>(box.width), static_cast<int>(box.height));
  label->fontSize = fontSize;
  label->colour = kBrightText;
  label->depth = 5;
  label->SetText(std::move(text));
  // Runs after the defaults above, so it can change them; what a caller such as Button sets on the
  // label afterwards wins over it.
  if (dressLabel) dressLabel(*label);
  return *label;
}

AtlasSprite& TemplateMaker::Sprite(SceneObject& parent, std::string name, Rect box, std::string sprite, int depth) {
  auto* image = Object(parent, std::move(name), {box.x, box.y}).Attach<AtlasSprite>();
  image->SetSize(static_cast<int>(box.width), static_cast<int>(box.height));
  image->atlas = &Atlas::House();
  image->sprite = std::move(sprite);
  image->depth = depth;
  const Atlas::Sprite* found = image->Found();
  // A sprite with a border is sliced, which keeps its corners undistorted at sizes other than its
  // own.
  if (found && found->borderLeft) image->style = ImageWidget::Style::Sliced;
  return *image;
}

PushButton& TemplateMaker::Button(SceneObject& parent, std::string name, Rect box, std::string caption, bool accent) {
  AtlasSprite& plate = Sprite(parent, std::move(name), box, accent ? "button-accent" : "button", 3);
  SceneObject& object = plate.object();
  object.Attach<TapArea>()->followWidgetSize = true;
  auto* button = object.Attach<PushButton>();
  // The text keeps 10 units from the plate's sides and 5 from its top and bottom.
  TextLabel& label = Label(object, "Label", {0, 0, box.width - 20, box.height - 10}, std::move(caption), 20);
  label.bold = accent;
  label.manyLines = false;
  return *button;
}

// The frame stays where it is. The tap area lies on the back, beside the panel and not on it, so
// it doesn't travel when the ScrollArea moves the panel. The clip is 8 units smaller on each side:
// a box of 400 x 300 shows 384 x 284.
Panel& TemplateMaker::ClipPanel(SceneObject& parent, std::string name, Rect box) {
  SceneObject& frame = Object(parent, name + "Frame", {box.x, box.y});
  AtlasSprite& back = Sprite(frame, "DragBack", {0, 0, box.width, box.height}, "panel", 1);
  auto* area = back.object().Attach<TapArea>();
  area->size = {box.width, box.height};
  SceneObject& object = Object(frame, std::move(name));
  auto* panel = object.Attach<Panel>();
  constexpr float kMargin = 8;
  panel->depth = depth_ + 1;
  panel->clipping = Clipping::SoftClip;
  panel->baseClip = {{0, 0}, {box.width - 2 * kMargin, box.height - 2 * kMargin}};
  area->scrolls = object.Attach<ScrollArea>();
  return *panel;
}

SceneObject& TemplateMaker::Front(SceneObject& parent, std::string name) {
  SceneObject& object = Object(parent, std::move(name));
  // One more than the panels of ClipPanel, two more than the screen's own.
  object.Attach<Panel>()->depth = depth_ + 2;
  return object;
}

// Some units have a template made by hand, named as the class without "UI"; its tap area is the room it takes.
static ScreenPart* HandMadeUnit(SceneObject& parent, const std::string& name, std::string_view className, Vec2* size) {
  // "UIHeroCard" looks for "Screens/HeroCard"; a name without "UI" is taken whole.
  const std::string file(className.substr(className.starts_with("UI") ? 2 : 0));
  const auto* prefab = FindBuiltIn<ObjectTemplate>("Screens/" + file);
  if (!prefab) return nullptr;
  SceneObject* made = CopyAsTemplate(*prefab->root());
  made->name = name;
  made->HangUnder(&parent, false);
  const auto* area = made->Own<TapArea>();
  // Without a tap area the caller's size keeps the value it had.
  if (size && area) *size = area->size;
  return made->Own<ScreenPart>();
}

// Gives null for a class that isn't registered or is no ScreenPart; the latter is logged and
// deleted here. A part that is returned belongs to no object yet, so the caller has to attach it.
static ScreenPart* NewPart(std::string_view className) {
  const ClassInfo* info = FindClass(className);
  if (!info) return nullptr;
  Component* made = info->make();
  if (auto* part = dynamic_cast<ScreenPart*>(made)) return part;
  LogErrorOnce(std::string(className) + " is no part of a screen");
  delete made;
  return nullptr;
}

ScreenPart* TemplateMaker::Unit(SceneObject& parent, std::string name, std::string_view className, Vec2* size) {
  if (ScreenPart* made = HandMadeUnit(parent, name, className, size)) return made;
  ScreenPart* unit = NewPart(className);
  if (!unit) return nullptr;
  // Attached before MakeParts, because MakeUnit builds under the part's object. Units within units
  // come through here again.
  Object(parent, std::move(name), {}).Attach(unit);
  const Vec2 taken = unit->MakeParts(*this);
  if (size) *size = taken;
  return unit;
}

Vec2 ScreenPart::MakeParts(TemplateMaker& maker) {
  return this == &maker.screen() ? maker.MakeScreen(*this) : maker.MakeUnit(*this);
}

// Headings and texts on top, large things left of the small ones, buttons below. Gives the room they take.
Vec2 TemplateMaker::Arrange(const std::vector<Block>& blocks, float width) {
  using Kind = Block::Kind;
  constexpr float kBetween = 16;
  // Ordered by the kinds as listed, and within a kind as the blocks stand in the filling.
  auto of = [&](std::initializer_list<Kind> kinds) {
    std::vector<const Block*> some;
    for (Kind kind : kinds)
      for (const Block& block : blocks)
        if (block.kind == kind) some.push_back(&block);
    return some;
  };
  struct Part {
    std::vector<const Block*> blocks;
    Vec2 size;
  };
  // Sets the parts one below the other around (0, 0). Empty ones are dropped first, or they would
  // leave a gap. Parts 40 and 100 high take 156 in all; their middles come to 58 and -28.
  auto stack = [&](std::vector<Part>& parts) {
    std::erase_if(parts, [](const Part& part) { return part.blocks.empty(); });
    Vec2 all{0, -kBetween};
    for (const Part& part : parts) all = {std::max(all.x, part.size.x), all.y + kBetween + part.size.y};
    float top = all.y / 2;
    for (const Part& part : parts) {
      Shift(part.blocks, {0, top - part.size.y / 2});
      top -= part.size.y + kBetween;
    }
    return parts.empty() ? Vec2() : all;
  };
  auto flow = [&](std::initializer_list<Kind> kinds, float room) {
    Part part{of(kinds), {}};
    part.size = Flow(part.blocks, room, kGap, kinds.begin()[0] == Kind::Value);
    return part;
  };

  const Part large = flow({Kind::Big}, width);
  // Large things have small ones beside them only if they leave about a third of the width. At a
  // width of 700 the limit is 462; large things of 400 leave 284 for the rest.
  const bool beside = !large.blocks.empty() && large.size.x < width * 0.66f;
  const float room = beside ? width - large.size.x - kBetween : width;
  std::vector<Part> small{flow({Kind::Icon}, room), flow({Kind::Value}, room), flow({Kind::Control}, room)};
  Part body;
  if (beside) {
    // The small parts are stacked among themselves first, then moved as one column. With 400 for
    // the large things and a column of 200, all is 616: the large ones go 108 to the left, the
    // column 208 to the right, and 16 units stay between them. From here on the body counts as one
    // row.
    const Vec2 size = stack(small);
    body.blocks = of({Kind::Big, Kind::Icon, Kind::Value, Kind::Control});
    const float all = large.size.x + (size.x > 0 ? kBetween + size.x : 0);
    Shift(large.blocks, {-(all - large.size.x) / 2, 0});
    Shift(of({Kind::Icon, Kind::Value, Kind::Control}), {(all - size.x) / 2, 0});
    body.size = {all, std::max(large.size.y, size.y)};
  }
  std::vector<Part> rows{flow({Kind::Heading}, width), flow({Kind::Paragraph}, width), flow({Kind::Bar}, width)};
  if (beside) {
    rows.push_back(body);
  } else {
    rows.push_back(large);
    rows.insert(rows.end(), small.begin(), small.end());
  }
  rows.push_back(flow({Kind::Button}, width));
  return stack(rows);
}

// Parts over the 3D scene keep to its edges: values top left, large things in the middle, buttons bottom right.
void TemplateMaker::ArrangeOverScene(const std::vector<Block>& blocks) {
  // The design screen of 1280 x 720 less 20 units at each edge.
  constexpr float kWidth = 1240, kHeight = 680, kSide = 420;
  using Kind = Block::Kind;
  // An edge of -1 or 1 sets the group against that side, 0 in the middle. Values taking 300 x 200
  // at {-1, 1} move by -470 and 240, so their left edge is at -620 and their top at 340.
  auto put = [&](std::initializer_list<Kind> kinds, float width, Vec2 edge) {
    std::vector<const Block*> some;
    for (const Block& block : blocks)
      if (std::find(kinds.begin(), kinds.end(), block.kind) != kinds.end()) some.push_back(&block);
    const Vec2 size = Flow(some, width);
    Shift(some, {edge.x * (kWidth - size.x) / 2, edge.y * (kHeight - size.y) / 2});
  };
  put({Kind::Heading, Kind::Paragraph, Kind::Bar}, kWidth / 2, {0, 1});
  put({Kind::Value, Kind::Icon}, kSide, {-1, 1});
  put({Kind::Big}, kWidth, {0, 0});
  put({Kind::Control}, kSide, {-1, -1});
  put({Kind::Button}, kSide, {1, -1});
}

void TemplateMaker::AddCorners(const Filling& filling, SceneObject& under, Vec2 size) {
  float left = -size.x / 2 + 36, right = size.x / 2 - 36;
  for (const auto& [operation, back] : filling.corner) {
    // A reference, so each side counts on by itself: 44 units of button and 8 of gap, from the
    // corner inwards.
    float& x = back ? left : right;
    SceneObject& holder = Object(under, operation + "Holder", {x, size.y / 2 - 36});
    PushButton& button = Button(holder, operation, {0, 0, 44, 44}, {});
    Sprite(button.object(), "Icon", {0, 0, 24, 24}, back ? "back" : "close", 4);
    button.onTap.Add(*filling.part, operation);
    x += back ? 52.0f : -52.0f;
  }
}

Vec2 TemplateMaker::MakeScreen(ScreenPart& screen) {
  SceneObject& object = screen.object();
  // The ending of the object's name decides, so the name must be set before the parts are made.
  const bool popup = object.name.ends_with("Popup");
  ScreenPlan plan;
  screen.Plan(plan);

  object.Attach<Panel>()->depth = depth_;
  MakeClips(object, plan);

  if (popup) {
    // Much larger than the design screen, since a real one can show more than 1280 x 720 units. It
    // lies at depth -10, behind the window's shadow and plate.
    AtlasSprite& dim = Sprite(object, "Blocker", {0, 0, 4000, 2400}, "white", -10);
    dim.colour = {0.01f, 0.015f, 0.03f, 0.62f};
    dim.object().Attach<TapArea>()->followWidgetSize = true;
  }
  // Two objects, because the clips move "Root" and end at their own heights; the place of the
  // window, set below, is kept on "Window" and isn't overwritten by them.
  SceneObject& root = Object(Object(object, "Root"), "Window");
  SceneObject& content = Object(root, "Content");
  Filling filling{.part = &screen, .plan = &plan, .content = &content, .isScreen = true};
  Fill(filling);

  Vec2 window;
  // Over the scene there is no window, and the size given back stays zero.
  if (plan.fullScreen) {
    ArrangeOverScene(filling.blocks);
    AddCorners(filling, root, {1270, 710});
  } else {
    window = MakeWindow(filling, root);
    // Panels leave the middle to the scene behind them, and all windows the upper edge to the goods bar.
    constexpr float kDocked = 860, kHighest = 290;
    // A panel 600 wide moves 320 to the right, so its edge stands at 620, 20 units from the
    // screen's.
    const float side = !popup && window.x < kDocked ? (1280 - window.x) / 2 - 20 : 0;
    // Lowers a window whose upper edge would pass 290: one 636 high goes down by 28.
    root.SetLocalPosition({side, -std::max(window.y / 2 - kHighest, 0.0f), 0});
  }
  object.SetLayer(LayerCamera::kInterface);
  return window;
}

// The narrowest window that isn't taller than wide; what still doesn't fit is drawn smaller. Gives its size.
Vec2 TemplateMaker::MakeWindow(const Filling& filling, SceneObject& root) {
  constexpr float kMargin = 28, kMostHeight = 636, kMostWidth = 1180;
  const float top = kHeader + 12;
  Vec2 size;
  float scale = 1;
  // Each try sets all places anew through Flow, so nothing is left from the narrower one. The
  // first width that passes is kept, else the last.
  for (float width : {540.0f, 700.0f, 860.0f, 1020.0f, 1180.0f, 1400.0f, 1700.0f, 2100.0f, 2600.0f, 3300.0f, 4200.0f}) {
    size = Arrange(filling.blocks, width);
    // Widths above 1180 are scaled by the width tried, even if the blocks take less: 1400 gives
    // about 0.84. Below that, only a block that is itself too wide shrinks the contents.
    scale = std::min(1.0f, kMostWidth / std::max(size.x, width > kMostWidth ? width : 0));
    // The height left by title and margins is 636 - 84 - 28 = 524, but a narrow window allows
    // less: 388.8 at 540, 504 at 700. Contents 600 high at 540 and 450 high at 700 end up with
    // 700.
    if (size.y * scale <= std::min(kMostHeight - top - kMargin, width * 0.72f)) break;
  }
  size = size * scale;
  const Vec2 window{std::max(size.x + 2 * kMargin, 460.0f), std::max(size.y + top + kMargin, 200.0f)};
  filling.content->SetLocalScale({scale, scale, 1});
  // The title strip takes 84 units above and the margin 28 below, so the middle of the contents
  // lies 28 below the window's.
  filling.content->SetLocalPosition({0, (kMargin - top) / 2, 0});

  Sprite(root, "Shadow", {0, -10, window.x + 90, window.y + 90}, "shadow", -3);
  AtlasSprite& plate = Sprite(root, "Plate", {0, 0, window.x, window.y}, "window", -2);
  plate.gradientBottom = {0.62f, 0.66f, 0.76f, 1};
  plate.object().Attach<TapArea>()->followWidgetSize = true;
  AddTitle(filling, root, window);
  AddCorners(filling, root, window);
  return window;
}

// The planned title, else one made of the screen's name.
static std::string TitleOf(const ScreenPlan& plan, std::string name) {
  // Endings go one after the other, so "ShopTabPanel" loses both and becomes "Shop". A name that
  // is nothing but an ending stays whole.
  if (!plan.title.empty()) return plan.title;
  for (std::string_view ending : {"Popup", "Panel", "Tab"})
    if (name.ends_with(ending) && name.size() > ending.size()) name.resize(name.size() - ending.size());
  return WordsOf(name);
}

TextLabel& TemplateMaker::TitleLabel(SceneObject& parent, std::string name, Rect box, std::string text) {
  TextLabel& label = Label(parent, std::move(name), box, std::move(text), 25);
  // With this pivot the box's x is the left edge of the text, not its middle.
  label.pivot = Pivot::Left;
  label.bold = true;
  return label;
}

void TemplateMaker::AddTitle(const Filling& filling, SceneObject& root, Vec2 window) {
  const bool back = std::any_of(filling.corner.begin(), filling.corner.end(), [](auto& one) { return one.second; });
  // A back button reaches 58 units in from the left edge, so the title then starts at 74 instead
  // of 30. The middle is the same height at which AddCorners sets its buttons.
  const float left = -window.x / 2 + (back ? 74.0f : 30.0f), middle = window.y / 2 - kHeader / 2;
  const Rect box{left, middle, window.x - 220, 34};
  if (filling.title) {
    // Taken out of the content, so the content's scale doesn't shrink the title. The holder must
    // have a TextLabel below it, whose size is set here.
    filling.title->HangUnder(&root, false);
    filling.title->SetLocalPosition({left, middle, 0});
    filling.title->Below<TextLabel>(true)->SetSize(static_cast<int>(box.width), static_cast<int>(box.height));
  } else {
    TitleLabel(root, "Title", box, TitleOf(*filling.plan, filling.part->object().name));
  }
  // Hidden beside a back button, which stands in the same place.
  Sprite(root, "TitleMark", {-window.x / 2 + 14, middle, 4, 26}, "accent", 0).SwitchOn(!back);
  AtlasSprite& line = Sprite(root, "TitleLine", {0, window.y / 2 - kHeader + 6, window.x - 40, 1}, "white", 0);
  line.colour = {0.6f, 0.75f, 1, 0.16f};
}

// A unit or cell: its parts on a plate, which is its button.
Vec2 TemplateMaker::MakeUnit(ScreenPart& unit) {
  constexpr float kMargin = 12;
  ScreenPlan plan;
  unit.Plan(plan);
  Filling filling{.part = &unit, .plan = &plan, .content = &unit.object(), .isScreen = false};
  Fill(filling);
  const std::vector<std::string>& taps = filling.unitTaps;
  // The first operation belongs to the plate as a whole; the others become buttons. They must be
  // added before the blocks are arranged, or they would get no place and no room.
  for (std::size_t i = 1; i < taps.size(); ++i) AddTapButton(filling, taps[i]);
  // Nothing to show or tap: no plate is made, and the unit takes no room.
  if (filling.blocks.empty() && taps.empty()) return {};

  const Vec2 parts = ArrangeUnit(filling.blocks);
  const Vec2 size{std::max(parts.x + 2 * kMargin, 60.0f), std::max(parts.y + 2 * kMargin, 40.0f)};
  // The plate sits on the unit's own object, around whose middle the blocks were arranged, so the
  // two match without a shift.
  AddPlate(unit.object(), size);
  if (!taps.empty()) {
    unit.object().Attach<TapArea>()->followWidgetSize = true;
    unit.object().Attach<PushButton>()->onTap.Add(unit, taps[0]);
  }
  return size;
}

void TemplateMaker::AddTapButton(Filling& filling, const std::string& operation) {
  constexpr Vec2 kSize{120, 38};
  SceneObject& holder = Object(*filling.content, operation + "Holder");
  // The caption comes from the operation: "OnClick_LevelUpBtn" reads "Level Up".
  PushButton& button = Button(holder, operation, {0, 0, kSize.x, kSize.y}, WordsOf(CoreOf(operation)));
  button.onTap.Add(*filling.part, operation);
  filling.Add(holder, kSize, Block::Kind::Button, {});
}

void TemplateMaker::AddPlate(SceneObject& object, Vec2 size) {
  auto* plate = object.Attach<AtlasSprite>();
  plate->atlas = &Atlas::House();
  plate->sprite = "cell";
  plate->style = ImageWidget::Style::Sliced;
  plate->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
  // Behind the plates of buttons at 3 and the labels at 5.
  plate->depth = 1;
}

// Pictures left, texts beside them, the rest below. Gives the room they take.
Vec2 TemplateMaker::ArrangeUnit(std::vector<Block>& blocks) {
  using Kind = Block::Kind;
  std::vector<Block*> icons, texts, rest;
  for (Block& block : blocks) {
    const bool isText = block.kind == Kind::Value || block.kind == Kind::Heading || block.kind == Kind::Paragraph;
    (block.kind == Kind::Icon ? icons : isText ? texts : rest).push_back(&block);
  }
  // Widest first; icons of equal width keep their order.
  std::ranges::stable_sort(icons, std::greater(), [](const Block* icon) { return icon->size.x; });
  if (icons.size() == 1 && texts.size() == 1 && rest.empty()) {  // a value with its sign
    if (auto* sign = icons[0]->object->Below<AtlasSprite>(true)) {
      sign->SetSize(32, 32);
      // The block's size has to follow the sprite's, since Flow reads only the block.
      icons[0]->size = {32, 32};
    }
  }
  if (!icons.empty())
    for (const Block* text : texts)
      if (TextLabel* label = text->object->Below<TextLabel>(true)) label->alignment = TextLabel::Alignment::Left;

  // The column widens with the number of icons. Eight of 40 units get a width of 240: five in the
  // first row, which takes 224, and three in the second.
  const Vec2 left = Flow(icons, icons.size() > 6 ? 240 : icons.size() > 3 ? 90 : 62, 6.0f);
  const Vec2 right = Flow(texts, texts.size() > 4 ? 400 : 200, 4.0f, !icons.empty());
  const Vec2 below = Flow(rest, std::max(left.x + right.x + 10, 260.0f), 8.0f);
  const float between = left.x > 0 && right.x > 0 ? 10.0f : 0;
  const Vec2 above{left.x + between + right.x, std::max(left.y, right.y)};
  const float gap = above.y > 0 && below.y > 0 ? 8.0f : 0;
  const Vec2 all{std::max(above.x, below.x), above.y + gap + below.y};
  // With icons of 60 x 60, texts of 150 x 50 and a rest of 100 x 38, the upper part is 220 x 60
  // and all is 220 x 106. Icons go to (-80, 23), texts to (35, 23) and the rest to (0, -34), which
  // leaves 10 units between the columns and 8 above the rest.
  Shift(icons, {(left.x - above.x) / 2, (all.y - above.y) / 2});
  Shift(texts, {(above.x - right.x) / 2, (all.y - above.y) / 2});
  Shift(rest, {0, (below.y - all.y) / 2});
  return all;
}

// The first two move "Root" in and out; the others only last a moment, so that who waits for them goes on.
void TemplateMaker::MakeClips(SceneObject& screen, const ScreenPlan& plan) {
  constexpr float kOpening = 0.22f, kOther = 0.3f, kWay = 40;
  if (plan.clips.empty()) return;
  auto* player = screen.Attach<ScreenClips>();
  for (std::size_t i = 0; i < plan.clips.size(); ++i) {
    ScreenClip clip;
    // The position counts, not the name: a third clip without a name is called "clip2".
    clip.name = plan.clips[i].empty() ? "clip" + std::to_string(i) : plan.clips[i];
    clip.length = i < 2 ? kOpening : kOther;
    // Three times the mean speed, about 545 units a second. The way in starts this fast and ends
    // at rest; the way out starts at rest and ends this fast.
    const float fast = 3 * kWay / kOpening;
    if (i == 0) clip.tracks.push_back({"Root", "position.y", {{0, -kWay, fast, fast}, {kOpening, 0, 0, 0}}});
    if (i == 1) clip.tracks.push_back({"Root", "position.y", {{0, 0, 0, 0}, {kOpening, -kWay, -fast, -fast}}});
    // The call comes halfway, 0.15 s into a clip of 0.3 s, and only from the third clip on.
    if (i > 1 && !plan.clipCall.empty()) clip.events.push_back({clip.length / 2, plan.clipCall});
    player->clips.push_back(std::move(clip));
  }
}

SceneObject* MakeScreenTemplate(std::string_view className, std::string name, int depth) {
  ScreenPart* screen = NewPart(className);
  if (!screen) return nullptr;
  if (name.empty()) name = className.starts_with("UI") ? className.substr(2) : className;
  SceneObject* object = Engine::MakeObject(std::move(name));
  // Switched off before the part is attached, and still so when it is returned; switching it on is
  // left to the caller.
  object->SwitchOn(false);
  object->Attach(screen);
  TemplateMaker maker(*screen, depth);
  screen->MakeParts(maker);
  return object;
}

// Gives the first button with a handler of both this operation and this argument, or null if there
// is none.
PushButton* ButtonFor(const SceneObject& below, std::string_view operation, int argument) {
  for (PushButton* button : below.BelowAll<PushButton>(true))
    for (const Handler& handler : button->onTap.list)
      if (handler.operation == operation && handler.argument == argument) return button;
  return nullptr;
}
