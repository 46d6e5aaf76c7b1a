/*
 * Keeps a value between 0 and 1 and shows it as a fill and as a marker's position. Presses and
 * drags go through Follow, which turns the touch into a share of the bar and hands it to SetValue,
 * as code may do directly. SetValue stores, shows, then notifies.
 */
#include "engine/ui/ValueBar.h"

#include <cmath>

#include "engine/ui/Interface.h"

REGISTER_CLASS(ValueBar)

void ValueBar::SetValue(float value) {
  Fraction next = value;
  // With 5 steps the stops lie 0.25 apart: 0.6 * 4 = 2.4 rounds to 2, giving 0.5.
  if (steps > 1) next = std::round(next * static_cast<float>(steps - 1)) / static_cast<float>(steps - 1);
  const float before = std::exchange(value_, next);
  Show();
  // Compared after rounding, so a drag within one step calls no handler.
  if (value_ != before) onChanged.Call();
}

void ValueBar::OnEnabled() {
  Show();
}

void ValueBar::Show() {
  if (foreground) {
    foreground->style = ImageWidget::Style::Filled;
    foreground->fillDirection = vertical ? ImageWidget::Direction::Vertical : ImageWidget::Direction::Horizontal;
    foreground->fill = value_;
  }
  const Widget* way = background ? background.get() : foreground.get();
  if (!marker || !way) return;
  const Rect box = way->LocalBox();
  const Vec3 local{vertical ? box.x + box.width / 2 : box.x + box.width * value_,
                   vertical ? box.y + box.height * value_ : box.y + box.height / 2, 0};
  const float depth = marker->local().position.z;
  const SceneObject* parent = marker->parent();
  // The marker may hang under another parent than the bar, so the point goes through world space.
  const Vec3 place = parent ? parent->ToLocal(way->object().ToWorld(local)) : local;
  marker->SetLocalPosition({place.x, place.y, depth});
}

void ValueBar::Follow() {
  const std::shared_ptr<PointerTouch> touch = CurrentTouch();
  const Widget* way = background ? background.get() : foreground.get();
  if (!settable || !touch || !way) return;
  const Rect box = way->LocalBox();
  const Vec3 local = way->object().ToLocal(Interface::Current().WorldPoint(*touch));
  // The reverse of Show: in a box from -100, 200 wide, a touch at -50 gives 0.25.
  SetValue(vertical ? (local.y - box.y) / box.height : (local.x - box.x) / box.width);
}

void ValueBar::OnPressed(bool down) {
  if (down) Follow();
}
void ValueBar::OnDragged(Vec2) {
  Follow();
}
