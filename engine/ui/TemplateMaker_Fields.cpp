/*
 * Turns the declared fields and operations of a screen's or unit's class into objects with
 * components, and binds the references to them. Fill drives it: it walks the registered fields
 * through AddField, and AddPart picks a maker by the type of the field. The makers share the
 * Filling, whose blocks tell the later arranging what takes room and whose buttons wait for their
 * handlers. AddButtons, AddGroups and AddPlaces then work on these lists in that order. Captions,
 * usual sizes and the match of button and handler come from names, so renaming a field can change
 * its look or its handler.
 */
#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/PopupChoice.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/ScrollText.h"
#include "engine/ui/TemplateFilling.h"
#include "engine/ui/TextEntry.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/ValueBar.h"
#include "engine/ui/ValueTween.h"

// Finds the words as substrings, whatever the case of the text; the words themselves have to be
// given in lower case.
bool Mentions(std::string_view text, std::initializer_list<std::string_view> words) {
  const std::string lower = LowerCase(text);
  return std::any_of(words.begin(), words.end(), [&](auto word) { return lower.find(word) != lower.npos; });
}

// Strips a name down to the core that captions, sprites and handlers go by: "kStartBtn" and
// "OnClickStart" both give "Start". For a field in a list of records the number counts from 1:
// "rows0.nameLabel" gives "name 1".
std::string CoreOf(std::string name) {
  if (const std::size_t dot = name.rfind('.'); dot != name.npos) {
    // Walks back over the digits right before the last dot, so only the innermost list adds its
    // number.
    std::size_t number = dot;
    while (number > 0 && std::isdigit(static_cast<unsigned char>(name[number - 1]))) --number;
    int index = 0;
    const bool listed = ToNumber(std::string_view(name).substr(number, dot - number), index);
    return CoreOf(name.substr(dot + 1)) + (listed ? " " + std::to_string(index + 1) : "");
  }
  // One start is removed at most, and "On" stands behind the longer ones, as it would leave
  // "ClickStart". A "k" goes only before a capital, so a name like "key" stays whole.
  for (std::string_view start : {"OnClick_", "OnClick", "OnBtn", "OnTap", "On", "k"})
    if (name.starts_with(start) && name.size() > start.size() &&
        (start != "k" || std::isupper(static_cast<unsigned char>(name[1])))) {
      name.erase(0, start.size());
      break;
    }
  constexpr std::string_view kKinds[] = {"Btns",   "Buttons", "Labels", "Sprites", "Sprs",    "Textures", "Texs", "Btn",
                                         "Button", "Label",   "Sprite", "Spr",     "Texture", "Tex",      "Lb"};
  for (std::string_view kind : kKinds) {
    // A name that is nothing but a kind stays: "kLabel" gives "Label", which AddLabel asks for.
    if (name.size() <= kind.size()) continue;
    if (name.ends_with(kind)) {
      name.resize(name.size() - kind.size());
      break;
    }
    // In front, a kind has to end where a word ends: "LabelName" gives "Name", but "Text" keeps
    // its "Tex".
    if (name.starts_with(kind) && !std::islower(static_cast<unsigned char>(name[kind.size()]))) {
      name.erase(0, kind.size());
      break;
    }
  }
  std::erase(name, '_');
  return name;
}

// Makes a caption of a name: "StartGame" becomes "Start Game", and "HPBar" becomes "HP Bar", since
// a run of capitals is split before the one that a small letter follows.
std::string WordsOf(const std::string& name) {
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

static bool IsTap(const std::string& operation) {
  return operation.starts_with("OnClick") || operation.starts_with("OnBtn") || operation.starts_with("OnTap");
}

static bool IsMainButton(const std::string& core) {
  return Mentions(core, {"yes", "ok", "confirm", "start", "buy", "receive", "equip", "enter"});
}

// Fields.

void TemplateMaker::AddField(Filling& filling, const std::string& name, const FieldType& type, void* value) {
  using FieldKind = FieldType::Kind;
  if (!type.holdsReferences) return;
  // The name is the full path, such as "rows0.nameLabel"; an absent record or list drops out with
  // all that lies in it.
  const auto& absent = filling.plan->absent;
  if (std::find(absent.begin(), absent.end(), name) != absent.end()) return;
  if (type.kind == FieldKind::Reference) return AddPart(filling, name, type, value);
  if (type.kind == FieldKind::Record) {
    for (const Field& field : *type.fields)
      AddField(filling, name + "." + std::string(field.name), *field.type, field.In(value));
    return;
  }
  // Says whether a type leads to a part through lists and records. A reference ends the search, so
  // types that refer to each other don't make it endless.
  auto parts = [](const FieldType& element, auto& self) -> bool {
    if (element.kind == FieldKind::Reference) return element.isPart;
    if (element.kind == FieldKind::List) return self(*element.element, self);
    return element.fields && std::any_of(element.fields->begin(), element.fields->end(),
                                         [&](const Field& field) { return self(*field.type, self); });
  };
  if (type.kind != FieldKind::List || !parts(*type.element, parts)) return;
  constexpr int kUsual = 3;
  auto length = filling.plan->lengths.find(name);
  // Sized before its elements are visited: the loop binds references in place, and a later resize
  // could move them.
  type.resize(value, static_cast<std::size_t>(length == filling.plan->lengths.end() ? kUsual : length->second));
  for (std::size_t i = 0; i < type.size(value); ++i)
    AddField(filling, name + std::to_string(i), *type.element, type.at(value, i));
}

// A field that a template binds to a part of its own.
struct TemplateMaker::PartField {
  // Refers to the string that AddPart was given, so a PartField must not outlive that call.
  const std::string& name;
  std::string core;
  const ClassInfo* info;  // of its type
  const std::type_info& type;
  const ScreenPlan& plan;
  bool large;           // on a screen, not in a unit
  SceneObject* holder;  // code hides a widget by switching off the object above it

  bool Is(const std::type_info& base) const {
    return type == base ||
           std::find(info->bases.begin(), info->bases.end(), std::type_index(base)) != info->bases.end();
  }
  // A planned size replaces both numbers. It is looked up by the full field name, not by the core.
  Vec2 Size(float width, float height) const {
    auto planned = plan.sizes.find(name);
    return planned == plan.sizes.end() ? Vec2{width, height} : planned->second;
  }
  std::string Text() const {
    auto planned = plan.texts.find(name);
    return planned == plan.texts.end() ? WordsOf(core) : planned->second;
  }
};

// Makes the part for one reference. One that is already bound is kept; one whose class isn't
// registered is logged and stays empty.
void TemplateMaker::AddPart(Filling& filling, const std::string& name, const FieldType& type, void* value) {
  auto& reference = *static_cast<RefBase*>(value);
  if (!type.isPart || reference) return;
  // A plain object hangs right under the content, without a holder or a block, so it takes no
  // room; AddGroups finds it by its name.
  if (*type.target == typeid(SceneObject)) {
    reference = RefBase(&Object(*filling.content, name));
    return;
  }
  const ClassInfo* info = FindClass(std::type_index(*type.target));
  if (!info) return LogErrorOnce("a screen's field " + name + " has a type without a registration");
  const PartField field{name,
                        CoreOf(name),
                        info,
                        *type.target,
                        *filling.plan,
                        filling.isScreen,
                        &Object(*filling.content, name + "Holder")};
  // The first match wins, so the order decides for a type with several of these bases. What
  // matches none goes to AddControl.
  Component* made = field.Is(typeid(ScreenPart))   ? AddUnit(filling, field)
                    : field.Is(typeid(TextLabel))  ? AddLabel(filling, field)
                    : field.Is(typeid(PushButton)) ? AddButton(filling, field)
                    : field.Is(typeid(Widget))     ? AddPicture(filling, field)
                                                   : AddControl(filling, field);
  reference = RefBase(made);
}

Component* TemplateMaker::AddUnit(Filling& filling, const PartField& field) {
  // While the unit builds itself, field() and plan() answer for this field. The old values come
  // back afterwards because units can nest.
  const std::string before = std::exchange(field_, field.name);
  const ScreenPlan* planBefore = std::exchange(plan_, filling.plan);
  Vec2 size;
  ScreenPart* unit = Unit(*field.holder, field.name, field.info->name, &size);
  field_ = before;
  plan_ = planBefore;
  // Kept for AddPlaces, which hands pages to the unit of a tab bar.
  if (unit) filling.units.emplace_back(field.name, unit);
  // A unit of 400 by 200 is Big, one of 400 by 50 a Bar, one of 200 by 60 a Control.
  const Block::Kind kind = size.y > 150                  ? Block::Kind::Big
                           : size.x > 300 && size.y < 60 ? Block::Kind::Bar
                                                         : Block::Kind::Control;
  // A unit that reports no width is bound but gets no block.
  if (size.x > 0) filling.Add(*field.holder, size, kind, field.name);
  return unit;
}

// Some labels belong to another part: "kStartBtnLabel" is the caption of "kStartBtn", "kNameLabelshadow" lies behind
// "kNameLabel". None for all others.
TextLabel* TemplateMaker::AddLabelOf(const Filling& filling, const PartField& field) {
  // The longest matching name owns the label: with "kStart" and "kStartBtn" present,
  // "kStartBtnLabel" belongs to the latter. Only the blocks added so far are searched, so the
  // owner has to be made before its label.
  const Block* owner = nullptr;
  for (const Block& block : filling.blocks)
    if (field.name.starts_with(block.field) && (!owner || block.field.size() > owner->field.size())) owner = &block;
  if (!owner || owner->field.empty()) return nullptr;
  // The button already has a caption, so the field is bound to that one instead of a second label.
  if (owner->kind == Block::Kind::Button) return owner->object->Below<TextLabel>(true);
  SceneObject* front = owner->object->Child(owner->field);
  const TextLabel* main = front ? front->Own<TextLabel>() : nullptr;
  if (!main || !Mentions(field.name, {"shadow"})) return nullptr;
  // The shadow copies the size, text and font size that the label has now, and lies 1.5 units to
  // the right and below. It hangs under the same holder, so both are hidden together.
  const Vec3 at = front->local().position;
  TextLabel& label =
      Label(*owner->object, field.name,
            {at.x + 1.5f, at.y - 1.5f, static_cast<float>(main->width), static_cast<float>(main->height)}, main->text,
            main->fontSize);
  label.bold = main->bold;
  label.alignment = main->alignment;
  label.colour = {0, 0, 0, 0.5f};
  label.depth = main->depth - 1;
  return &label;
}

// Chooses the look by the core of the name. In a unit there is only a name or a dim value; on a
// screen the order is window title, heading, paragraph, and last a value with its caption.
Component* TemplateMaker::AddLabel(Filling& filling, const PartField& field) {
  if (TextLabel* shared = AddLabelOf(filling, field)) return shared;
  auto add = [&](Vec2 size, int fontSize, Block::Kind kind) -> TextLabel& {
    filling.Add(*field.holder, size, kind, field.name);
    return Label(*field.holder, field.name, {0, 0, size.x, size.y}, field.Text(), fontSize);
  };
  const bool names = Mentions(field.core, {"name", "title"});
  if (!field.large) {
    TextLabel& label = add(names ? field.Size(190, 28) : field.Size(130, 24), names ? 20 : 17, Block::Kind::Value);
    if (!names) label.colour = kDimText;
    return &label;
  }
  // Only the first such label becomes the window's title. It gets no block, so the arranging of
  // blocks passes it over.
  if (field.core == "Title" && !field.plan.fullScreen && !filling.title) {
    filling.title = field.holder;
    return &TitleLabel(*field.holder, field.name, {}, field.Text());
  }
  // Further names and titles fall through to the cases below, so there is one heading at most.
  if (names && !filling.hasHeading) {
    filling.hasHeading = true;
    TextLabel& label = add(field.Size(520, 40), 28, Block::Kind::Heading);
    label.bold = true;
    return &label;
  }
  if (field.core == "Label" || field.core == "Text" ||
      Mentions(field.core, {"desc", "message", "msg", "content", "notice", "detail", "info", "tooltip"}))
    return &add(field.Size(560, 84), 22, Block::Kind::Paragraph);

  // A value beside its caption.
  const Vec2 size = field.Size(236, 42);
  Sprite(*field.holder, "Plate", {0, 0, size.x, size.y}, "panel", 2);
  // The caption takes the left half and the value the right: at 236 wide, each has 103.84, they
  // meet in the middle, and 14.16 stay free at either edge.
  TextLabel& caption = Label(*field.holder, "Caption", {-size.x * 0.22f, 0, size.x * 0.44f, 22}, field.Text(), 15);
  caption.alignment = TextLabel::Alignment::Left;
  caption.colour = kDimText;
  caption.manyLines = false;
  TextLabel& label = Label(*field.holder, field.name, {size.x * 0.22f, 0, size.x * 0.44f, 28}, "-", 20);
  label.alignment = TextLabel::Alignment::Right;
  filling.Add(*field.holder, size, Block::Kind::Value, field.name);
  return &label;
}

// The usual button is made first even for a class of its own, so that its look and caption are on
// the object.
Component* TemplateMaker::AddButton(Filling& filling, const PartField& field) {
  const Vec2 size = field.large ? field.Size(190, 54) : field.Size(120, 38);
  PushButton* button =
      &Button(*field.holder, field.name, {0, 0, size.x, size.y}, field.Text(), IsMainButton(field.core));
  if (field.type == typeid(PushButton)) {
    // AddButtons looks for the button of a handler only in this list, so one of a derived class
    // isn't found there.
    filling.buttons.push_back({button, field.core, 0});
  } else {
    // A button class of its own takes the place of the usual one. It keeps lists of its own; the usual list stays
    // empty, since it may call that at the press already and would once more behind the release.
    SceneObject& object = button->object();
    // The object is fetched before this line because the button is gone after it.
    RemoveNow(button);
    button = static_cast<PushButton*>(object.Attach(field.info->make()));
  }
  filling.Add(*field.holder, size, Block::Kind::Button, field.name);
  return button;
}

// Words in the core decide the size: a bar is thin and wide, a badge in a unit is small. A
// TextureView is never read as either. A planned size goes before these numbers.
Component* TemplateMaker::AddPicture(Filling& filling, const PartField& field) {
  const bool view = field.Is(typeid(TextureView));
  const bool bar = !view && Mentions(field.core, {"gauge", "bar", "exp", "hp"});
  const bool badge = !view && Mentions(field.core, {"grade", "lock", "type", "check", "new", "star", "wake", "notice",
                                                    "select", "mark", "equip", "rank"});
  // In a unit, "hpGauge" is 150 by 10, "lockIcon" 24 by 24 and "face" 60 by 60. On a screen badges
  // don't count: what is no bar gets 64 by 64, or 220 by 150 for a view.
  const Vec2 size = bar           ? field.Size(field.large ? 300 : 150, 10)
                    : field.large ? view ? field.Size(220, 150) : field.Size(64, 64)
                    : badge ? field.Size(24, 24)
                                  : field.Size(60, 60);
  const Block::Kind kind = bar ? Block::Kind::Control : view && field.large ? Block::Kind::Big : Block::Kind::Icon;
  filling.Add(*field.holder, size, kind, field.name);
  // The track shows 4 units around the bar on each side.
  if (bar) Sprite(*field.holder, "Track", {0, 0, size.x + 8, size.y + 8}, "field", 1);
  // A field declared as plain Widget gets an AtlasSprite too. Except for a bar, the core serves as
  // the sprite's name.
  if (field.Is(typeid(AtlasSprite)) || field.type == typeid(Widget)) {
    AtlasSprite& sprite = Sprite(*field.holder, field.name, {0, 0, size.x, size.y}, bar ? "fill" : field.core, 2);
    if (bar) sprite.style = ImageWidget::Style::Filled;
    return &sprite;
  }
  if (view) {
    Sprite(*field.holder, "Frame", {0, 0, size.x, size.y}, "picture", 1);
    Sprite(*field.holder, "Emblem", {0, 0, 36, 36}, "image", 1).colour = {0.6f, 0.75f, 1, 0.35f};
  }
  auto* widget = static_cast<Widget*>(Object(*field.holder, field.name).Attach(field.info->make()));
  // Six less than the room leaves 3 units on each side, where a view shows its frame: 220 by 150
  // gives 214 by 144.
  widget->SetSize(static_cast<int>(size.x) - 6, static_cast<int>(size.y) - 6);
  widget->depth = 2;
  return widget;
}

// Bars, entry fields and all that is no widget: tweens, clip players and the like get an empty object.
Component* TemplateMaker::AddControl(Filling& filling, const PartField& field) {
  SceneObject& object = Object(*field.holder, field.name);
  // The component is made from its class first; the casts below then find out what else it needs.
  // What matches no case gets no block and so no room.
  Component* made = object.Attach(field.info->make());
  auto add = [&](Vec2 size, Block::Kind kind) {
    auto* area = object.Attach<TapArea>();
    area->size = size;
    filling.Add(*field.holder, size, kind, field.name);
  };
  if (auto* tween = dynamic_cast<ValueTween*>(made)) tween->SwitchOn(false);  // until code starts it

  if (auto* bar = dynamic_cast<ValueBar*>(made)) {
    const Vec2 size = field.Size(320, 10);
    bar->background = &Sprite(object, "Background", {0, 0, size.x + 8, size.y + 8}, "field", 1);
    bar->foreground = &Sprite(object, "Foreground", {0, 0, size.x, size.y}, "fill", 2);
    bar->marker = &Sprite(object, "Marker", {0, 0, 28, 28}, "knob", 3).object();
    // At the ends of a bar of 320, a marker of 28 sticks out by 14 on either side, 348 in all, so
    // the area is 350 wide.
    add({size.x + 30, 40}, Block::Kind::Control);
  } else if (auto* scroll = dynamic_cast<ScrollBar*>(made)) {
    // The length is fixed; the plan isn't asked for a size here.
    scroll->background = &Sprite(object, "Background", {0, 0, 10, 300}, "bar", 1);
    scroll->thumb = &Sprite(object, "Thumb", {0, 0, 8, 100}, "fill", 2);
    add({20, 300}, Block::Kind::Big);
  } else if (auto* entry = dynamic_cast<TextEntry*>(made)) {
    const Vec2 size = field.Size(420, 52);
    Sprite(object, "Field", {0, 0, size.x, size.y}, "field", 1);
    TextLabel& label = Label(object, "Label", {0, 0, size.x - 30, size.y - 14}, {}, 22);
    label.alignment = TextLabel::Alignment::Left;
    entry->label = &label;
    entry->placeholder = field.Text();
    entry->textColour = kBrightText;
    add(size, Block::Kind::Control);
  } else if (auto* sheet = dynamic_cast<ScrollText*>(made)) {
    const Vec2 size = field.Size(640, 300);
    Sprite(object, "Sheet", {0, 0, size.x, size.y}, "panel", 1);
    // With the pivot at the top left, the place given is that corner: for 640 by 300 it is -300,
    // 135, and the text box of 600 by 270 keeps 20 units free at the sides and 15 above and below.
    TextLabel& label = Label(object, "Label", {20 - size.x / 2, size.y / 2 - 15, size.x - 40, size.y - 30}, {}, 20);
    label.pivot = Pivot::TopLeft;
    // Under the other overflows TextLabel::HiddenLines gives 0 and firstLine has no effect.
    label.overflow = TextLabel::Overflow::Clamp;
    sheet->label = &label;
    sheet->more = &Sprite(object, "More", {0, 14 - size.y / 2, 22, 22}, "down", 2).object();
    add(size, Block::Kind::Big);
  } else if (auto* choice = dynamic_cast<PopupChoice*>(made)) {
    const Vec2 size = field.Size(280, 46);
    AtlasSprite* plate = object.Attach<AtlasSprite>();  // on its own object: the list hangs at its box
    plate->atlas = &Atlas::House();
    plate->sprite = "field";
    plate->style = ImageWidget::Style::Sliced;
    plate->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    // At 280 wide the label reaches from -120 to 100, and the arrow begins at 105.
    choice->label = &Label(object, "Label", {-10, 0, size.x - 60, size.y - 14}, {}, 20);
    Sprite(object, "Arrow", {size.x / 2 - 24, 0, 22, 22}, "down", 2);
    add(size, Block::Kind::Control);
  }
  return made;
}

// Handlers: each is called by the button of its name, or gets a button of its own.
void TemplateMaker::AddButtons(Filling& filling) {
  const ClassInfo* info = FindClass(typeid(*filling.part));
  if (!info) return;
  for (const auto& [operation, call] : info->operations) {
    auto planned = filling.plan->taps.find(operation);
    // A plan can give buttons to an operation of any name and say how many. With 0, buttons of its
    // name are still bound, but none is made.
    const bool isPlanned = planned != filling.plan->taps.end();
    if (!isPlanned && !IsTap(operation)) continue;
    const int count = isPlanned ? planned->second : 1;
    const std::string core = CoreOf(operation);
    std::vector<PushButton*> named;
    // A button belongs here when its core equals the handler's, whatever the case. Digits at the
    // end are dropped only while there is no match, so "Tab2" still finds "OnTapTab2". Element 0
    // of the list "kSlotBtns" has the core "SlotBtns0": once the digit is gone, CoreOf can take
    // off the kind, and "Slot" finds "OnClickSlot".
    for (Filling::FieldButton& button : filling.buttons) {
      std::string own = button.core;
      while (!own.empty() && std::isdigit(static_cast<unsigned char>(own.back())) && LowerCase(own) != LowerCase(core))
        own.pop_back();
      if (own != button.core) own = CoreOf(own);
      if (LowerCase(own) != LowerCase(core) || button.bound) continue;
      // A button serves one handler only; the first operation that matches keeps it.
      button.bound = true;
      named.push_back(button.button);
    }
    // The argument is the button's place among those found, from 0 and in the order they were
    // made.
    for (std::size_t i = 0; i < named.size(); ++i) named[i]->onTap.Add(*filling.part, operation, static_cast<int>(i));

    // Makes up the planned number: with 3 planned and one button found, two are added with the
    // arguments 1 and 2, and their captions end in 2 and 3 unless the plan gives a text.
    for (int i = static_cast<int>(named.size()); i < count; ++i) {
      auto said = filling.plan->texts.find(operation);
      const std::string caption = said != filling.plan->texts.end()
                                      ? said->second
                                      : WordsOf(core) + (count > 1 ? " " + std::to_string(i + 1) : "");
      // Collected for a corner instead of becoming a block; the flag tells back from close.
      if (filling.isScreen && Mentions(core, {"close", "back"}) && count == 1) {
        filling.corner.emplace_back(operation, LowerCase(core).find("back") != std::string::npos);
        continue;
      }
      // A unit gets no button here; its operation is only noted.
      if (!filling.isScreen) {
        filling.unitTaps.push_back(operation);
        continue;
      }
      SceneObject& under = Object(*filling.content, operation + "Holder");
      constexpr std::size_t kShort = 10;  // the length of a text that is known by its id only
      // Eleven units for each character and 70 around them, held between 180 and 250: 12
      // characters give 202.
      const Vec2 size{std::min(70 + 11.0f * static_cast<float>(std::max(caption.size(), kShort)), 250.0f), 54};
      Button(under, operation, {0, 0, size.x, size.y}, caption, IsMainButton(core))
          .onTap.Add(*filling.part, operation, i);
      filling.Add(under, size, Block::Kind::Button, operation);
    }
  }
}

// Fields of a group hang below one object.
void TemplateMaker::AddGroups(Filling& filling) {
  constexpr float kWidth = 620;
  for (const auto& [name, fields] : filling.plan->groups) {
    // A SceneObject field of that name already stands under the content and then serves as the
    // group.
    SceneObject* group = filling.content->Child(name);
    if (!group) group = &Object(*filling.content, name);
    std::vector<Block> inside;
    // Takes the blocks out of the common list in their old order; one left in both would be placed
    // twice.
    std::erase_if(filling.blocks, [&](const Block& block) {
      if (std::find(fields.begin(), fields.end(), block.field) == fields.end()) return false;
      inside.push_back(block);
      return true;
    });
    for (Block& block : inside) block.object->HangUnder(group, false);
    // These are objects without a block, such as those of SceneObject fields, which the loop above
    // can't meet.
    for (const std::string& field : fields)
      if (SceneObject* empty = filling.content->Child(field)) empty->HangUnder(group, false);
    const Vec2 size = Arrange(inside, kWidth);
    // The group goes back as one block under its name, so a later group or a list in AddPlaces can
    // take it in turn.
    if (!inside.empty()) filling.Add(*group, size, size.y > 150 ? Block::Kind::Big : Block::Kind::Control, name);
  }
}

// What is seen only one at a time lies at one place.
void TemplateMaker::AddPlaces(Filling& filling) {
  // The parts lie over each other at the centre of a common place, which takes the largest width
  // and the largest height among them. A part without a block is passed over.
  for (const std::vector<std::string>& parts : filling.plan->either) {
    SceneObject& place = Object(*filling.content, parts.empty() ? "Place" : parts[0] + "Place");
    Vec2 size;
    for (const std::string& part : parts) {
      auto block = std::find_if(filling.blocks.begin(), filling.blocks.end(),
                                [&](const Block& each) { return each.field == part; });
      if (block == filling.blocks.end()) continue;
      size = {std::max(size.x, block->size.x), std::max(size.y, block->size.y)};
      block->object->HangUnder(&place, false);
      block->object->SetLocalPosition({});
      // Comes last, since it makes the iterator invalid.
      filling.blocks.erase(block);
    }
    filling.Add(place, size, size.y > 150 ? Block::Kind::Big : Block::Kind::Control, {});
  }
  for (const auto& [tabBar, parts] : filling.plan->pages) {
    std::vector<SceneObject*> pages;
    // Searched at any depth, as a group or a place may have taken the part below another object by
    // now.
    for (const std::string& part : parts) pages.push_back(filling.content->FindBelow(part));
    for (const auto& [field, unit] : filling.units)
      if (field == tabBar) unit->TakePages(pages);
  }
}

// The order is fixed: AddButtons needs the buttons of the fields, AddGroups needs the blocks of
// both, and AddPlaces may put whole groups in one place.
void TemplateMaker::Fill(Filling& filling) {
  const ClassInfo* info = FindClass(typeid(*filling.part));
  if (!info) return LogErrorOnce("a screen's class isn't registered");
  // Looks through lists, so a list of buttons counts. A class derived from PushButton doesn't and
  // is made in the second pass, so AddLabelOf finds it only for a caption declared after it.
  auto isButton = [](const FieldType* type) {
    while (type->kind == FieldType::Kind::List) type = type->element;
    return type->isPart && type->target && *type->target == typeid(PushButton);
  };
  for (bool buttons : {true, false})  // before their captions
    for (const Field& field : info->fields)
      if (isButton(field.type) == buttons)
        AddField(filling, std::string(field.name), *field.type, field.In(filling.part));
  AddButtons(filling);
  AddGroups(filling);
  AddPlaces(filling);
}
