#include "engine/ui/TemplateMaker.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Engine.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/LayoutGrid.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PopupChoice.h"
#include "engine/ui/ScreenClips.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/ScrollText.h"
#include "engine/ui/TextEntry.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/ValueBar.h"

REGISTER_CLASS(ScreenPart)

namespace {

constexpr Colour kDim{0.62f, 0.71f, 0.84f, 1}, kBright{0.94f, 0.97f, 1, 1};
constexpr float kGap = 10;

bool Has(std::string_view text, std::initializer_list<std::string_view> words) {
  const std::string lower = LowerCase(text);
  return std::any_of(words.begin(), words.end(), [&](auto word) { return lower.find(word) != lower.npos; });
}

// "kLevelUpBtn", "OnClick_LevelUpBtn" and "BtnLevelUp" are all "LevelUp".
std::string Core(std::string name) {
  // "kGems2.kLevelLabel" is "Level 3".
  if (const std::size_t dot = name.rfind('.'); dot != name.npos) {
    std::size_t number = dot;
    while (number > 0 && std::isdigit(static_cast<unsigned char>(name[number - 1]))) --number;
    int index = 0;
    const bool listed = ToNumber(std::string_view(name).substr(number, dot - number), index);
    return Core(name.substr(dot + 1)) + (listed ? " " + std::to_string(index + 1) : "");
  }
  for (std::string_view start : {"OnClick_", "OnClick", "OnBtn", "OnTap", "On", "k"})
    if (name.starts_with(start) && name.size() > start.size() &&
        (start != "k" || std::isupper(static_cast<unsigned char>(name[1])))) {
      name.erase(0, start.size());
      break;
    }
  constexpr std::string_view kKinds[] = {"Btns",   "Buttons", "Labels", "Sprites", "Sprs",    "Textures", "Texs", "Btn",
                                         "Button", "Label",   "Sprite", "Spr",     "Texture", "Tex",      "Lb"};
  for (std::string_view kind : kKinds) {
    if (name.size() <= kind.size()) continue;
    if (name.ends_with(kind)) {
      name.resize(name.size() - kind.size());
      break;
    }
    if (name.starts_with(kind) && !std::islower(static_cast<unsigned char>(name[kind.size()]))) {
      name.erase(0, kind.size());
      break;
    }
  }
  std::erase(name, '_');
  return name;
}

// "LevelUp" reads "Level Up".
std::string Words(const std::string& name) {
  std::string words;
  for (std::size_t i = 0; i < name.size(); ++i) {
    auto capital = [&](std::size_t at) { return std::isupper(static_cast<unsigned char>(name[at])) != 0; };
    const bool next = i + 1 < name.size() && !capital(i + 1) && std::isalpha(static_cast<unsigned char>(name[i + 1]));
    if (i > 0 && capital(i) && (!capital(i - 1) || next) && words.back() != ' ') words += ' ';
    words += name[i] == '.' ? ' ' : name[i];
  }
  if (words == "Ok") return "OK";
  if (!words.empty()) words[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(words[0])));
  return words;
}

bool IsTap(const std::string& operation) {
  return operation.starts_with("OnClick") || operation.starts_with("OnBtn") || operation.starts_with("OnTap");
}

SceneObject& NewPart(SceneObject& parent, std::string name, Vec2 at) {
  SceneObject* object = Engine::MakeObject(std::move(name));
  object->HangUnder(&parent, false);
  object->SetLocalPosition({at.x, at.y, 0});
  return *object;
}

}  // namespace

// A piece of the layout: an object, and the room it takes around its place.
struct TemplateMaker::Block {
  enum class Kind { Heading, Paragraph, Big, Icon, Value, Control, Button };
  SceneObject* object;
  Vec2 size;
  Kind kind;
  std::string field;
};

struct TemplateMaker::Filling {
  ScreenPart* part;
  const ScreenPlan* plan;
  SceneObject* content;
  bool isScreen;
  std::vector<Block> blocks;
  struct FieldButton {
    PushButton* button;
    std::string core;
    int index;
    bool bound = false;
  };
  std::vector<FieldButton> buttons;
  std::vector<std::pair<std::string, bool>> corner;  // operations of the close and back buttons; true: back
  std::vector<std::string> unitTaps;                 // of a unit, without a button field
  bool hasHeading = false, hasTitle = false;

  void Add(SceneObject& object, Vec2 size, Block::Kind kind, const std::string& field) {
    blocks.push_back({&object, size, kind, field});
  }
};

namespace {

// Places blocks side by side in rows no wider than that, centred or from the left; gives the room they take, around
// (0, 0).
template <class B>
Vec2 Flow(std::vector<B*> blocks, float width, float gap = kGap, bool fromLeft = false) {
  struct Row {
    std::size_t first, end;
    Vec2 size;
  };
  std::vector<Row> rows;
  for (std::size_t i = 0; i < blocks.size(); ++i) {
    const Vec2 size = blocks[i]->size;
    if (rows.empty() || rows.back().size.x + gap + size.x > width) rows.push_back({i, i, {-gap, 0}});
    Row& row = rows.back();
    row.end = i + 1;
    row.size = {row.size.x + gap + size.x, std::max(row.size.y, size.y)};
  }
  Vec2 all{0, -gap};
  for (const Row& row : rows) all = {std::max(all.x, row.size.x), all.y + gap + row.size.y};
  float top = all.y / 2;
  for (const Row& row : rows) {
    float x = -(fromLeft ? all.x : row.size.x) / 2;
    for (std::size_t i = row.first; i < row.end; ++i) {
      const Vec2 size = blocks[i]->size;
      blocks[i]->object->SetLocalPosition({x + size.x / 2, top - row.size.y / 2, 0});
      x += size.x + gap;
    }
    top -= row.size.y + gap;
  }
  return rows.empty() ? Vec2() : all;
}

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
  return NewPart(parent, std::move(name), at);
}

TextLabel& TemplateMaker::Label(SceneObject& parent, std::string name, Rect box, std::string text, int fontSize) {
  auto* label = NewPart(parent, std::move(name), {box.x, box.y}).Attach<TextLabel>();
  label->SetSize(static_cast<int>(box.width), static_cast<int>(box.height));
  label->fontSize = fontSize;
  label->colour = kBright;
  label->depth = 5;
  label->SetText(std::move(text));
  return *label;
}

AtlasSprite& TemplateMaker::Sprite(SceneObject& parent, std::string name, Rect box, std::string sprite, int depth) {
  auto* image = NewPart(parent, std::move(name), {box.x, box.y}).Attach<AtlasSprite>();
  image->SetSize(static_cast<int>(box.width), static_cast<int>(box.height));
  image->atlas = &Atlas::House();
  image->sprite = std::move(sprite);
  image->depth = depth;
  const Atlas::Sprite* found = image->Found();
  if (found && found->borderLeft) image->style = ImageWidget::Style::Sliced;
  return *image;
}

PushButton& TemplateMaker::Button(SceneObject& parent, std::string name, Rect box, std::string caption, bool accent) {
  AtlasSprite& plate = Sprite(parent, std::move(name), box, accent ? "button-accent" : "button", 3);
  SceneObject& object = plate.object();
  object.Attach<TapArea>()->followWidgetSize = true;
  auto* button = object.Attach<PushButton>();
  TextLabel& label = Label(object, "Label", {0, 0, box.width - 20, box.height - 10}, std::move(caption), 20);
  label.bold = accent;
  label.manyLines = false;
  return *button;
}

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

ScreenPart* TemplateMaker::Unit(SceneObject& parent, std::string name, std::string_view className, Vec2* size) {
  const ClassInfo* info = FindClass(className);
  if (!info) return nullptr;
  auto* unit = dynamic_cast<ScreenPart*>(info->make());
  if (!unit) {
    LogErrorOnce(std::string(className) + " is no part of a screen");
    return nullptr;
  }
  NewPart(parent, std::move(name), {}).Attach(unit);
  const Vec2 taken = unit->MakeParts(*this);
  if (size) *size = taken;
  return unit;
}

Vec2 ScreenPart::MakeParts(TemplateMaker& maker) {
  return this == &maker.screen() ? maker.MakeScreen(*this) : maker.MakeUnit(*this);
}

// Fields.

void TemplateMaker::AddField(Filling& filling, const std::string& name, const FieldType& type, void* value) {
  using FieldKind = FieldType::Kind;
  if (!type.holdsReferences) return;
  const auto& absent = filling.plan->absent;
  if (std::find(absent.begin(), absent.end(), name) != absent.end()) return;
  if (type.kind == FieldKind::Reference) return AddPart(filling, name, type, value);
  if (type.kind == FieldKind::Record) {
    for (const Field& field : *type.fields)
      AddField(filling, name + "." + std::string(field.name), *field.type, field.In(value));
    return;
  }
  auto parts = [](const FieldType& element, auto& self) -> bool {
    if (element.kind == FieldKind::Reference) return element.isPart;
    if (element.kind == FieldKind::List) return self(*element.element, self);
    return element.fields && std::any_of(element.fields->begin(), element.fields->end(),
                                         [&](const Field& field) { return self(*field.type, self); });
  };
  if (type.kind != FieldKind::List || !parts(*type.element, parts)) return;
  constexpr int kUsual = 3;
  auto length = filling.plan->lengths.find(name);
  type.resize(value, static_cast<std::size_t>(length == filling.plan->lengths.end() ? kUsual : length->second));
  for (std::size_t i = 0; i < type.size(value); ++i)
    AddField(filling, name + std::to_string(i), *type.element, type.at(value, i));
}

void TemplateMaker::AddPart(Filling& filling, const std::string& name, const FieldType& type, void* value) {
  auto& reference = *static_cast<RefBase*>(value);
  if (!type.isPart || reference) return;
  const ScreenPlan& plan = *filling.plan;
  const bool large = filling.isScreen;
  const std::string core = Core(name);
  auto planned = plan.sizes.find(name);
  auto sized = [&](float width, float height) {
    return planned == plan.sizes.end() ? Vec2{width, height} : planned->second;
  };
  auto text = [&]() {
    auto found = plan.texts.find(name);
    return found == plan.texts.end() ? Words(core) : found->second;
  };
  // Its own holder: code hides a widget by switching off the object above it.
  auto holder = [&]() -> SceneObject& { return Object(*filling.content, name + "Holder"); };

  if (*type.target == typeid(SceneObject)) {
    SceneObject& object = Object(*filling.content, name);
    reference = RefBase(&object);
    return;
  }
  const ClassInfo* info = FindClass(std::type_index(*type.target));
  if (!info) return LogErrorOnce("a screen's field " + name + " has a type without a registration");
  auto is = [&](const std::type_info& base) {
    return *type.target == base ||
           std::find(info->bases.begin(), info->bases.end(), std::type_index(base)) != info->bases.end();
  };

  if (is(typeid(ScreenPart))) {
    SceneObject& under = holder();
    const std::string before = std::exchange(field_, name);
    const ScreenPlan* planBefore = std::exchange(plan_, &plan);
    Vec2 size;
    ScreenPart* unit = Unit(under, name, info->name, &size);
    field_ = before;
    plan_ = planBefore;
    reference = RefBase(unit);
    if (size.x > 0) filling.Add(under, size, size.y > 150 ? Block::Kind::Big : Block::Kind::Control, name);
    return;
  }
  if (is(typeid(TextLabel))) {
    SceneObject& under = holder();
    if (!large) {
      const bool main = Has(core, {"name", "title"});
      const Vec2 size = sized(main ? 190 : 130, main ? 28 : 24);
      TextLabel& label = Label(under, name, {0, 0, size.x, size.y}, text(), main ? 20 : 17);
      if (!main) label.colour = kDim;
      reference = RefBase(&label);
      return filling.Add(under, size, Block::Kind::Value, name);
    }
    if (!filling.hasHeading && Has(core, {"title", "name"})) {
      filling.hasHeading = true;
      filling.hasTitle = Has(core, {"title"});
      const Vec2 size = sized(520, 40);
      TextLabel& label = Label(under, name, {0, 0, size.x, size.y}, text(), 28);
      label.bold = true;
      reference = RefBase(&label);
      return filling.Add(under, size, Block::Kind::Heading, name);
    }
    if (core == "Label" || core == "Text" ||
        Has(core, {"desc", "message", "msg", "content", "notice", "detail", "info", "tooltip"})) {
      const Vec2 size = sized(560, 84);
      reference = RefBase(&Label(under, name, {0, 0, size.x, size.y}, text(), 22));
      return filling.Add(under, size, Block::Kind::Paragraph, name);
    }
    const Vec2 size = sized(236, 42);
    Sprite(under, "Plate", {0, 0, size.x, size.y}, "panel", 2);
    TextLabel& caption = Label(under, "Caption", {-size.x * 0.22f, 0, size.x * 0.44f, 22}, Words(core), 15);
    caption.alignment = TextLabel::Alignment::Left;
    caption.colour = kDim;
    caption.manyLines = false;
    TextLabel& label =
        Label(under, name, {size.x * 0.22f, 0, size.x * 0.44f, 28}, plan.texts.contains(name) ? text() : "-", 20);
    label.alignment = TextLabel::Alignment::Right;
    reference = RefBase(&label);
    return filling.Add(under, size, Block::Kind::Value, name);
  }
  if (is(typeid(PushButton))) {
    SceneObject& under = holder();
    const Vec2 size = large ? sized(190, 54) : sized(120, 38);
    const bool accent = Has(core, {"yes", "ok", "confirm", "start", "buy", "receive", "equip", "enter"});
    PushButton& button = Button(under, name, {0, 0, size.x, size.y}, text(), accent);
    if (*type.target != typeid(PushButton)) {  // a button class of its own takes the place of the usual one
      Component* own = button.object().Attach(info->make());
      SceneObject& object = button.object();
      RemoveNow(&button);
      reference = RefBase(own);
      filling.buttons.push_back({object.Own<PushButton>(), core, 0});
    } else {
      reference = RefBase(&button);
      filling.buttons.push_back({&button, core, 0});
    }
    return filling.Add(under, size, Block::Kind::Button, name);
  }
  if (is(typeid(TextureView))) {
    SceneObject& under = holder();
    const Vec2 size = large ? sized(220, 150) : sized(64, 64);
    Sprite(under, "Frame", {0, 0, size.x, size.y}, "picture", 1);
    Sprite(under, "Emblem", {0, 0, 36, 36}, "image", 1).colour = {0.6f, 0.75f, 1, 0.35f};
    Component* view = Object(under, name).Attach(info->make());
    auto* widget = static_cast<Widget*>(view);
    widget->SetSize(static_cast<int>(size.x) - 6, static_cast<int>(size.y) - 6);
    widget->depth = 2;
    reference = RefBase(view);
    return filling.Add(under, size, large ? Block::Kind::Big : Block::Kind::Icon, name);
  }
  if (is(typeid(Widget))) {
    SceneObject& under = holder();
    const bool bar = Has(core, {"gauge", "bar", "exp", "hp"});
    const Vec2 size = bar ? sized(large ? 300 : 150, 10) : large ? sized(64, 64) : sized(52, 52);
    if (bar) Sprite(under, "Track", {0, 0, size.x + 8, size.y + 8}, "field", 1);
    Widget* widget = nullptr;
    if (is(typeid(AtlasSprite)) || *type.target == typeid(Widget)) {
      widget = &Sprite(under, name, {0, 0, size.x, size.y}, bar ? "fill" : core, 2);
      if (bar) static_cast<AtlasSprite*>(widget)->style = ImageWidget::Style::Filled;
    } else {
      widget = static_cast<Widget*>(Object(under, name).Attach(info->make()));
      widget->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
      widget->depth = 2;
    }
    reference = RefBase(widget);
    return filling.Add(under, size, bar ? Block::Kind::Control : Block::Kind::Icon, name);
  }

  SceneObject& under = holder();
  SceneObject& object = Object(under, name);
  Component* made = object.Attach(info->make());
  reference = RefBase(made);
  if (auto* bar = dynamic_cast<ValueBar*>(made)) {
    const Vec2 size = sized(320, 10);
    bar->background = &Sprite(object, "Background", {0, 0, size.x + 8, size.y + 8}, "field", 1);
    bar->foreground = &Sprite(object, "Foreground", {0, 0, size.x, size.y}, "fill", 2);
    AtlasSprite& knob = Sprite(object, "Marker", {0, 0, 28, 28}, "knob", 3);
    bar->marker = &knob.object();
    object.Attach<TapArea>()->size = {size.x + 30, 40};
    return filling.Add(under, {size.x + 30, 40}, Block::Kind::Control, name);
  }
  if (auto* bar = dynamic_cast<ScrollBar*>(made)) {
    bar->background = &Sprite(object, "Background", {0, 0, 10, 300}, "bar", 1);
    bar->thumb = &Sprite(object, "Thumb", {0, 0, 8, 100}, "fill", 2);
    object.Attach<TapArea>()->size = {30, 300};
    return filling.Add(under, {20, 300}, Block::Kind::Big, name);
  }
  if (auto* entry = dynamic_cast<TextEntry*>(made)) {
    const Vec2 size = sized(420, 52);
    Sprite(object, "Field", {0, 0, size.x, size.y}, "field", 1);
    TextLabel& label = Label(object, "Label", {0, 0, size.x - 30, size.y - 14}, {}, 22);
    label.alignment = TextLabel::Alignment::Left;
    entry->label = &label;
    entry->placeholder = text();
    entry->textColour = kBright;
    object.Attach<TapArea>()->size = size;
    return filling.Add(under, size, Block::Kind::Control, name);
  }
  if (auto* long_text = dynamic_cast<ScrollText*>(made)) {
    const Vec2 size = sized(640, 300);
    Sprite(object, "Sheet", {0, 0, size.x, size.y}, "panel", 1);
    TextLabel& label = Label(object, "Label", {0, 0, size.x - 40, size.y - 30}, {}, 20);
    label.pivot = Pivot::TopLeft;
    label.object().SetLocalPosition({-size.x / 2 + 20, size.y / 2 - 15, 0});
    label.overflow = TextLabel::Overflow::Clamp;
    long_text->label = &label;
    object.Attach<TapArea>()->size = size;
    return filling.Add(under, size, Block::Kind::Big, name);
  }
  if (auto* choice = dynamic_cast<PopupChoice*>(made)) {
    const Vec2 size = sized(280, 46);
    auto* plate = object.Attach<AtlasSprite>();
    plate->atlas = &Atlas::House();
    plate->sprite = "field";
    plate->style = ImageWidget::Style::Sliced;
    plate->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    choice->label = &Label(object, "Label", {-10, 0, size.x - 60, size.y - 14}, {}, 20);
    Sprite(object, "Arrow", {size.x / 2 - 24, 0, 22, 22}, "down", 2);
    object.Attach<TapArea>()->followWidgetSize = true;
    return filling.Add(under, size, Block::Kind::Control, name);
  }
}

// Handlers: each is called by the button of its name, or gets a button of its own.
void TemplateMaker::AddButtons(Filling& filling) {
  const ClassInfo* info = FindClass(typeid(*filling.part));
  if (!info) return;
  for (const auto& [operation, call] : info->operations) {
    auto planned = filling.plan->taps.find(operation);
    const bool isPlanned = planned != filling.plan->taps.end();
    if (!isPlanned && !IsTap(operation)) continue;
    const int count = isPlanned ? planned->second : 1;
    const std::string core = Core(operation);
    std::vector<PushButton*> named;
    for (Filling::FieldButton& button : filling.buttons) {
      std::string own = button.core;
      while (!own.empty() && std::isdigit(static_cast<unsigned char>(own.back())) && LowerCase(own) != LowerCase(core))
        own.pop_back();
      if (own != button.core) own = Core(own);
      if (LowerCase(own) != LowerCase(core) || button.bound) continue;
      button.bound = true;
      named.push_back(button.button);
    }
    for (std::size_t i = 0; i < named.size(); ++i) named[i]->onTap.Add(*filling.part, operation, static_cast<int>(i));

    for (int i = static_cast<int>(named.size()); i < count; ++i) {
      const std::string caption = Words(core) + (count > 1 ? " " + std::to_string(i + 1) : "");
      if (filling.isScreen && Has(core, {"close", "back"}) && count == 1) {
        filling.corner.emplace_back(operation, LowerCase(core).find("back") != std::string::npos);
        continue;
      }
      if (!filling.isScreen) {
        filling.unitTaps.push_back(operation);
        continue;
      }
      SceneObject& under = Object(*filling.content, operation + "Holder");
      const Vec2 size{std::clamp(70 + 11.0f * static_cast<float>(caption.size()), 150.0f, 250.0f), 54};
      const bool accent = Has(core, {"yes", "ok", "confirm", "start", "buy", "receive", "enter"});
      Button(under, operation, {0, 0, size.x, size.y}, caption, accent).onTap.Add(*filling.part, operation, i);
      filling.Add(under, size, Block::Kind::Button, operation);
    }
  }
}

// Fields of a group hang below one object.
void TemplateMaker::AddGroups(Filling& filling) {
  constexpr float kWidth = 620;
  for (const auto& [name, fields] : filling.plan->groups) {
    SceneObject* group = filling.content->Child(name);
    if (!group) group = &Object(*filling.content, name);
    std::vector<Block> inside;
    std::erase_if(filling.blocks, [&](const Block& block) {
      if (std::find(fields.begin(), fields.end(), block.field) == fields.end()) return false;
      inside.push_back(block);
      return true;
    });
    for (Block& block : inside) block.object->HangUnder(group, false);
    for (const std::string& field : fields)
      if (SceneObject* empty = filling.content->Child(field)) empty->HangUnder(group, false);
    const Vec2 size = Arrange(inside, kWidth);
    if (!inside.empty()) filling.Add(*group, size, size.y > 150 ? Block::Kind::Big : Block::Kind::Control, name);
  }
}

void TemplateMaker::Fill(Filling& filling) {
  const ClassInfo* info = FindClass(typeid(*filling.part));
  if (!info) return LogErrorOnce("a screen's class isn't registered");
  for (const Field& field : info->fields)
    AddField(filling, std::string(field.name), *field.type, field.In(filling.part));
  AddButtons(filling);
  AddGroups(filling);
}

// Headings and texts on top, large things left of the small ones, buttons below. Gives the room they take.
Vec2 TemplateMaker::Arrange(const std::vector<Block>& blocks, float width) {
  using Kind = Block::Kind;
  constexpr float kBetween = 16;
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
  const bool beside = !large.blocks.empty() && large.size.x < width * 0.66f;
  const float room = beside ? width - large.size.x - kBetween : width;
  std::vector<Part> small{flow({Kind::Icon}, room), flow({Kind::Value}, room), flow({Kind::Control}, room)};
  Part body;
  if (beside) {
    const Vec2 size = stack(small);
    body.blocks = of({Kind::Big, Kind::Icon, Kind::Value, Kind::Control});
    const float all = large.size.x + (size.x > 0 ? kBetween + size.x : 0);
    Shift(large.blocks, {-(all - large.size.x) / 2, 0});
    Shift(of({Kind::Icon, Kind::Value, Kind::Control}), {(all - size.x) / 2, 0});
    body.size = {all, std::max(large.size.y, size.y)};
  }
  std::vector<Part> rows{flow({Kind::Heading}, width), flow({Kind::Paragraph}, width)};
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
  constexpr float kWidth = 1240, kHeight = 680, kSide = 420;
  using Kind = Block::Kind;
  auto put = [&](std::initializer_list<Kind> kinds, float width, Vec2 edge) {
    std::vector<const Block*> some;
    for (const Block& block : blocks)
      if (std::find(kinds.begin(), kinds.end(), block.kind) != kinds.end()) some.push_back(&block);
    const Vec2 size = Flow(some, width);
    Shift(some, {edge.x * (kWidth - size.x) / 2, edge.y * (kHeight - size.y) / 2});
  };
  put({Kind::Heading, Kind::Paragraph}, kWidth / 2, {0, 1});
  put({Kind::Value, Kind::Icon}, kSide, {-1, 1});
  put({Kind::Big}, kWidth, {0, 0});
  put({Kind::Control}, kSide, {-1, -1});
  put({Kind::Button}, kSide, {1, -1});
}

void TemplateMaker::AddCorners(const Filling& filling, SceneObject& under, Vec2 size) {
  float left = -size.x / 2 + 36, right = size.x / 2 - 36;
  for (const auto& [operation, back] : filling.corner) {
    float& x = back ? left : right;
    SceneObject& holder = Object(under, operation + "Holder", {x, size.y / 2 - 36});
    PushButton& button = Button(holder, operation, {0, 0, 44, 44}, {});
    Sprite(button.object(), "Icon", {0, 0, 24, 24}, back ? "back" : "close", 4);
    button.onTap.Add(*filling.part, operation);
    x += back ? 52.0f : -52.0f;
  }
}

Vec2 TemplateMaker::MakeScreen(ScreenPart& screen) {
  constexpr float kHeader = 72, kMargin = 28, kMostHeight = 660;
  SceneObject& object = screen.object();
  const std::string name = object.name;
  const bool popup = name.ends_with("Popup");
  ScreenPlan plan;
  screen.Plan(plan);

  auto* panel = object.Attach<Panel>();
  const auto& classes = AllClasses();
  const ClassInfo* info = FindClass(typeid(screen));
  const auto index = static_cast<int>(std::distance(classes.begin(), classes.find(info ? info->name : "")));
  panel->depth = depth_ = plan.depth >= 0 ? plan.depth : (popup ? 100000 : 0) + index * 10;
  MakeClips(object, plan);

  if (popup) {
    AtlasSprite& dim = Sprite(object, "Blocker", {0, 0, 4000, 2400}, "white", -10);
    dim.colour = {0.01f, 0.015f, 0.03f, 0.62f};
    dim.object().Attach<TapArea>()->followWidgetSize = true;
  }
  SceneObject& root = Object(Object(object, "Root"), "Window");
  SceneObject& content = Object(root, "Content");
  Filling filling{&screen, &plan, &content, true, {}, {}, {}, {}};
  Fill(filling);

  if (plan.fullScreen) {
    ArrangeOverScene(filling.blocks);
    AddCorners(filling, root, {1270, 710});
    object.SetLayer(LayerCamera::kInterface);
    return {};
  }

  // The narrowest window that isn't taller than wide; what still doesn't fit is drawn smaller.
  const bool header = !filling.hasTitle || !filling.corner.empty();
  const float top = header ? kHeader : kMargin;
  Vec2 size;
  float scale = 1;
  for (float width : {540.0f, 700.0f, 860.0f, 1020.0f, 1180.0f, 1400.0f, 1700.0f, 2100.0f, 2600.0f, 3300.0f, 4200.0f}) {
    size = Arrange(filling.blocks, width);
    scale = std::min(1.0f, 1180 / std::max(size.x, width > 1180 ? width : 0));
    if (size.y * scale <= std::min(kMostHeight - top - kMargin, width * 0.72f)) break;
  }
  size = size * scale;
  const Vec2 window{std::max(size.x + 2 * kMargin, 460.0f), std::max(size.y + top + kMargin, 200.0f)};
  content.SetLocalScale({scale, scale, 1});
  content.SetLocalPosition({0, (kMargin - top) / 2, 0});

  // Panels leave the middle to the scene behind them.
  constexpr float kDocked = 860;
  if (!popup && window.x < kDocked) root.SetLocalPosition({(1280 - window.x) / 2 - 20, 0, 0});
  Sprite(root, "Shadow", {0, -10, window.x + 90, window.y + 90}, "shadow", -3);
  AtlasSprite& plate = Sprite(root, "Plate", {0, 0, window.x, window.y}, "window", -2);
  plate.gradientBottom = {0.62f, 0.66f, 0.76f, 1};
  plate.object().Attach<TapArea>()->followWidgetSize = true;
  if (header) {
    const bool back = std::any_of(filling.corner.begin(), filling.corner.end(), [](auto& one) { return one.second; });
    std::string title = plan.title;
    if (title.empty() && !filling.hasTitle) {
      title = name;
      for (std::string_view ending : {"Popup", "Panel", "Tab"})
        if (title.ends_with(ending) && title.size() > ending.size()) title.resize(title.size() - ending.size());
      title = Words(title);
    }
    const float left = -window.x / 2 + (back ? 74.0f : 30.0f);
    TextLabel& label = Label(root, "Title", {left, window.y / 2 - 36, window.x - 220, 34}, title, 25);
    label.pivot = Pivot::Left;
    label.bold = true;
    Sprite(root, "TitleMark", {-window.x / 2 + 14, window.y / 2 - 36, 4, 26}, "accent", 0).SwitchOn(!back);
    Sprite(root, "TitleLine", {0, window.y / 2 - kHeader + 6, window.x - 40, 1}, "white", 0).colour = {0.6f, 0.75f, 1,
                                                                                                       0.16f};
  }
  AddCorners(filling, root, window);
  object.SetLayer(LayerCamera::kInterface);
  return window;
}

// A unit or cell: pictures left, texts beside them, the rest below, on a plate that is its button.
Vec2 TemplateMaker::MakeUnit(ScreenPart& unit) {
  using Kind = Block::Kind;
  constexpr float kMargin = 12;
  ScreenPlan plan;
  unit.Plan(plan);
  SceneObject& object = unit.object();
  Filling filling{&unit, &plan, &object, false, {}, {}, {}, {}};
  Fill(filling);

  auto of = [&](std::initializer_list<Kind> kinds) {
    std::vector<Block*> some;
    for (Block& block : filling.blocks)
      if (std::find(kinds.begin(), kinds.end(), block.kind) != kinds.end()) some.push_back(&block);
    return some;
  };
  for (std::size_t i = 1; i < filling.unitTaps.size(); ++i) {
    SceneObject& under = Object(object, filling.unitTaps[i] + "Holder");
    Button(under, filling.unitTaps[i], {0, 0, 120, 38}, Words(Core(filling.unitTaps[i])))
        .onTap.Add(unit, filling.unitTaps[i]);
    filling.Add(under, {120, 38}, Kind::Button, {});
  }
  if (filling.blocks.empty() && filling.unitTaps.empty()) return {};

  const std::vector<Block*> icons = of({Kind::Icon}), texts = of({Kind::Value, Kind::Heading, Kind::Paragraph}),
                            rest = of({Kind::Big, Kind::Control, Kind::Button});
  if (!icons.empty())
    for (Block* block : texts)
      if (TextLabel* label = block->object->Below<TextLabel>(true)) label->alignment = TextLabel::Alignment::Left;
  const Vec2 left = Flow(icons, icons.size() > 6 ? 240 : icons.size() > 2 ? 118 : 60, 6.0f);
  const Vec2 right = Flow(texts, texts.size() > 4 ? 400 : 200, 4.0f, !icons.empty());
  const Vec2 below = Flow(rest, std::max(left.x + right.x + 10, 260.0f), 8.0f);
  const float between = left.x > 0 && right.x > 0 ? 10.0f : 0;
  const Vec2 upper{left.x + between + right.x, std::max(left.y, right.y)};
  const float gap = upper.y > 0 && below.y > 0 ? 8.0f : 0;
  Vec2 size{std::max(upper.x, below.x), upper.y + gap + below.y};
  const float row = (size.y - upper.y) / 2;
  Shift(icons, {(left.x - upper.x) / 2, row});
  Shift(texts, {(upper.x - right.x) / 2, row});
  Shift(rest, {0, -(size.y - below.y) / 2});
  size = {std::max(size.x + 2 * kMargin, 60.0f), std::max(size.y + 2 * kMargin, 40.0f)};

  auto* plate = object.Attach<AtlasSprite>();
  plate->atlas = &Atlas::House();
  plate->sprite = "cell";
  plate->style = ImageWidget::Style::Sliced;
  plate->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
  plate->depth = 1;
  if (!filling.unitTaps.empty()) {
    object.Attach<TapArea>()->followWidgetSize = true;
    object.Attach<PushButton>()->onTap.Add(unit, filling.unitTaps[0]);
  }
  return size;
}

// The first two move "Root" in and out; the others only last a moment, so that who waits for them goes on.
void TemplateMaker::MakeClips(SceneObject& screen, const ScreenPlan& plan) {
  constexpr float kOpening = 0.22f, kOther = 0.3f, kWay = 40;
  if (plan.clips.empty()) return;
  auto* player = screen.Attach<ScreenClips>();
  for (std::size_t i = 0; i < plan.clips.size(); ++i) {
    ScreenClip clip;
    clip.name = plan.clips[i].empty() ? "clip" + std::to_string(i) : plan.clips[i];
    clip.length = i < 2 ? kOpening : kOther;
    const float fast = 3 * kWay / kOpening;
    if (i == 0) clip.tracks.push_back({"Root", "position.y", {{0, -kWay, fast, fast}, {kOpening, 0, 0, 0}}});
    if (i == 1) clip.tracks.push_back({"Root", "position.y", {{0, 0, 0, 0}, {kOpening, -kWay, -fast, -fast}}});
    player->clips.push_back(std::move(clip));
  }
}

SceneObject* MakeScreenTemplate(std::string_view className, std::string name) {
  const ClassInfo* info = FindClass(className);
  if (!info) return nullptr;
  if (name.empty()) name = className.starts_with("UI") ? className.substr(2) : className;
  Component* made = info->make();
  auto* screen = dynamic_cast<ScreenPart*>(made);
  if (!screen) {
    LogErrorOnce(std::string(className) + " is no screen");
    delete made;
    return nullptr;
  }
  SceneObject* object = Engine::MakeObject(std::move(name));
  object->SwitchOn(false);
  object->Attach(screen);
  TemplateMaker maker(*screen);
  screen->MakeParts(maker);
  return object;
}

PushButton* ButtonFor(const SceneObject& below, std::string_view operation, int argument) {
  for (PushButton* button : below.BelowAll<PushButton>(true))
    for (const Handler& handler : button->onTap.list)
      if (handler.operation == operation && handler.argument == argument) return button;
  return nullptr;
}
