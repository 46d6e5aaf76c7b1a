/*
 * Lays the thumb along the background by two shares: the size gives its length, the value its
 * place in the room left over. SetValue, SetSize and enabling all end in Show, and a drag goes
 * through SetValue, so listeners hear of it too.
 */
#include "engine/ui/ScrollBar.h"

#include <cmath>

#include "engine/ui/Interface.h"

REGISTER_CLASS(ScrollBar)

void ScrollBar::SetValue(float value) {
  const float before = std::exchange(value_, Fraction(value));
  Show();
  if (value_ != before) onChanged.Call();
}

void ScrollBar::SetSize(float size) {
  size_ = size;
  Show();
}

void ScrollBar::OnEnabled() {
  Show();
}

void ScrollBar::Show() {
  constexpr float kShortest = 16;
  if (!background || !thumb) return;
  const Rect way = background->LocalBox();
  // At least 16 units, but no longer than the background: a share of 0.05 of 200 units gives 16
  // instead of 10.
  const float length = vertical ? way.height : way.width, part = std::max(length * size_, std::min(kShortest, length));
  const int pixels = static_cast<int>(std::lround(part));
  thumb->SetSize(vertical ? thumb->width : pixels, vertical ? pixels : thumb->height);
  const float before = (length - part) * value_;
  const Rect own = thumb->LocalBox();
  SceneObject& object = thumb->object();
  Vec3 place = object.local().position;
  // Through world space, as thumb and background may hang under different parents.
  const Vec3 corner =
      object.parent() ? object.parent()->ToLocal(background->object().ToWorld({way.x, way.y, 0})) : Vec3();
  if (vertical)
    place.y = corner.y + way.height - before - part - own.y;
  else
    place.x = corner.x + before - own.x;
  object.SetLocalPosition(place);
}

void ScrollBar::OnPressed(bool) {}

void ScrollBar::OnDragged(Vec2 units) {
  if (!background) return;
  const Rect way = background->LocalBox();
  // With a size of 0.4 on 200 units, 120 are free, so a drag of 60 changes the value by 0.5.
  const float free = (vertical ? way.height : way.width) * (1 - size_);
  if (free > 0) SetValue(value_ + (vertical ? -units.y : units.x) / free);
}
