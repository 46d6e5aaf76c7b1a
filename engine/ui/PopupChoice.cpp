#include "engine/ui/PopupChoice.h"

#include <cmath>

#include "engine/ui/Interface.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/Panel.h"

REGISTER_CLASS(PopupChoice)

static Ref<PopupChoice>& OpenOne() {
  static Ref<PopupChoice> open;
  return open;
}

PopupChoice* PopupChoice::Open() {
  PopupChoice* open = OpenOne().get();
  return open && open->list_ ? open : nullptr;
}

bool PopupChoice::Owns(const SceneObject& other) const {
  return &other == &object() || (list_ && other.IsBelow(*list_));
}

void PopupChoice::Clear() {
  items.clear();
  chosen_ = -1;
  Close();
}

void PopupChoice::Choose(int index, bool notify) {
  if (index < 0 || index >= static_cast<int>(items.size())) index = -1;
  const bool changed = std::exchange(chosen_, index) != index;
  if (label) label->SetText(CurrentText());
  if (changed && notify) onChanged.Call();
}

const std::string& PopupChoice::CurrentText() const {
  static const std::string none;
  return chosen_ < 0 ? none : items[chosen_].text;
}
int PopupChoice::CurrentData() const {
  return chosen_ < 0 ? 0 : items[chosen_].data;
}

void PopupChoice::OnTapped() {
  if (list_)
    Close();
  else
    Show();
}

void PopupChoice::OnDisabled() {
  Close();
}

void PopupChoice::Close() {
  if (!list_) return;
  RemoveNow(list_.get());
  rows_.clear();
  OpenOne() = nullptr;
}

namespace {

// A row of the open list.
class ChoiceRow : public Component, public PointerListener {
  CLASS(ChoiceRow, Component)
 public:
  Ref<PopupChoice> choice;
  int index = 0;
  void OnHovered(bool over) override {
    if (over && choice) choice->Highlight(index);
  }
  void OnPressed(bool down) override { OnHovered(down); }
  void OnTapped() override {
    const Ref<PopupChoice> chosen = choice;
    if (!chosen) return;
    chosen->Close();
    chosen->Choose(index);
  }
};

}  // namespace
REGISTER_CLASS(ChoiceRow)

void PopupChoice::Highlight(int index) {
  if (index < 0 || index >= static_cast<int>(rows_.size()) || !highlight_) return;
  const Vec3 row = rows_[index]->object().local().position;
  highlight_->object().SetLocalPosition({padding.x / 2, row.y + padding.y / 2, 0});
}

// Makes the list's object where the widget is: below it, or above where the screen ends.
void PopupChoice::HangList(const Widget& widget, SceneObject& panel, float height) {
  SceneObject* list = NewObject("Drop-down List", &panel);
  list_ = list;
  list->SetLayer(object().layer);
  if (separatePanel) list->Attach<Panel>()->depth = 1000000;  // above everything else
  const LayerCamera* camera = LayerCamera::ForLayer(object().layer);
  const bool above = position == Position::Above ||
                     (position == Position::Auto && camera && camera->ToViewport(object().World().position).y < 0.5f);
  const Rect box = widget.LocalBox();
  const auto shift = static_cast<float>(overlap);
  const float top = above ? box.y + box.height + height - shift : box.y + shift;
  list->SetPosition(object().ToWorld({box.x, top, 0}));
  list->SetRotation(object().World().rotation);
}

// One for each item; gives the width of the longest text.
float PopupChoice::AddRows(float border, float row, int depth) {
  float widest = 0;
  for (std::size_t i = 0; i < items.size(); ++i) {
    SceneObject* holder = NewObject(std::to_string(i), list_.get());
    holder->SetLocalPosition({border + padding.x, -border - padding.y - static_cast<float>(i) * (row + padding.y), -1});
    auto* text = holder->Attach<TextLabel>();
    text->pivot = Pivot::TopLeft;
    text->font = font;
    text->fontSize = static_cast<int>(row);
    text->colour = textColour;
    text->depth = depth;
    text->overflow = TextLabel::Overflow::ResizeFreely;
    text->SetText(items[i].text);
    widest = std::max(widest, text->TextSize().x);
    rows_.emplace_back(text);
    auto* choice = holder->Attach<ChoiceRow>();
    choice->choice = this;
    choice->index = static_cast<int>(i);
  }
  return widest;
}

void PopupChoice::Show() {
  Panel* panel = Above<Panel>();
  const Widget* widget = Own<Widget>();
  const Atlas& sprites = atlas ? *atlas : Atlas::House();
  const Atlas::Sprite* background = sprites.Find(backgroundSprite);
  if (!Live() || Open() || items.empty() || !panel || !widget || !background) return Close();
  OpenOne() = this;

  const float border = static_cast<float>(background->borderTop) * sprites.pixelSize;
  const float row = std::round(fontScale * static_cast<float>(fontSize));
  const float height = 2 * border + padding.y + static_cast<float>(items.size()) * (row + padding.y);
  HangList(*widget, panel->object(), height);

  const int depth = separatePanel ? 0 : widget->depth + 1;
  auto sprite = [&](const char* name, const std::string& look, Colour tint, int at) {
    AtlasSprite* made = NewObject(name, list_.get())->Attach<AtlasSprite>();
    made->atlas = const_cast<Atlas*>(&sprites);
    made->sprite = look;
    made->colour = tint;
    made->pivot = Pivot::TopLeft;
    made->style = ImageWidget::Style::Sliced;
    made->depth = at;
    return made;
  };
  AtlasSprite* back = sprite("Background", backgroundSprite, backgroundColour, depth);
  highlight_ = sprite("Highlight", highlightSprite, highlightColour, depth + 1);

  const float wide = std::max(AddRows(border, row, depth + 2), widget->LocalBox().width - 2 * (border + padding.x));
  for (const Ref<TextLabel>& text : rows_) {
    text->overflow = TextLabel::Overflow::Shrink;
    text->width = static_cast<int>(std::lround(wide));
    auto* area = text->object().Attach<TapArea>();
    area->centre = {wide / 2, -row / 2};
    area->size = {wide, row + padding.y};
  }
  back->SetSize(static_cast<int>(std::lround(wide + 2 * (border + padding.x))), static_cast<int>(std::lround(height)));
  highlight_->SetSize(static_cast<int>(std::lround(wide + 2 * border + padding.x)),
                      static_cast<int>(std::lround(row + padding.y)));
  Highlight(std::max(chosen_, 0));
}
