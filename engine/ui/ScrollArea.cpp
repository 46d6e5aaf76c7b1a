/*
 * Moves the panel on the same object along one axis and keeps the bar in step. Drag moves the
 * panel at once and adds up the frame's distance, which OnFrame turns into a speed. After Release,
 * OnFrame lets that speed run down and draws contents beyond their end back. Measurements rest on
 * cached bounds, so ForgetBounds has to come before a decision that needs fresh ones.
 */
#include "engine/ui/ScrollArea.h"

#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/ui/Glide.h"
#include "engine/ui/ScrollBar.h"

REGISTER_CLASS(ScrollArea)

Panel* ScrollArea::FindPanel() {
  return Own<Panel>();
}

const WidgetBox& ScrollArea::ContentBounds() {
  if (!boundsKnown_) bounds_ = BoundsOf(object());
  boundsKnown_ = true;
  return bounds_;
}

static float Along(ScrollArea::Axis axis, Vec2 v) {
  return axis == ScrollArea::Axis::Vertical ? v.y : v.x;
}
static float Along(ScrollArea::Axis axis, Vec3 v) {
  return Along(axis, Vec2{v.x, v.y});
}
static Vec2 Only(ScrollArea::Axis axis, Vec2 v) {
  return axis == ScrollArea::Axis::Vertical ? Vec2{0, v.y} : Vec2{v.x, 0};
}

bool ScrollArea::CanScroll() {
  const Panel* panel = FindPanel();
  if (!panel || !Live()) return false;
  // Half a unit of tolerance: contents of 400.4 units in a view of 400 count as fitting.
  return !noDragWhenFits || Along(axis, ContentBounds().Size()) > Along(axis, panel->baseClip.size) + 0.5f;
}

void ScrollArea::ScrollBy(Vec2 distance) {
  Panel* panel = FindPanel();
  if (!panel || distance == Vec2()) return;
  panel->ScrollBy(distance);
  ShowOnBar();
}

bool ScrollArea::Measure(Extent& extent) {
  const Panel* panel = FindPanel();
  const WidgetBox& contents = ContentBounds();
  if (!panel || contents.empty) return false;
  const ClipBox clip = panel->ShownClip();
  extent = {Along(axis, clip.centre - clip.size * 0.5f), Along(axis, clip.centre + clip.size * 0.5f),
            Along(axis, contents.min), Along(axis, contents.max)};
  return true;
}

// How far the contents have to go until they stand where they may rest.
Vec2 ScrollArea::Overshoot() {
  Extent at;
  if (!Measure(at)) return {};
  // Contents too long for the view go back when a gap opens at one end: first at -80 in a view
  // from -100 gives a way of -20.
  float way = 0;
  if (at.Fits())
    way = at.WayTo(Along(axis, ShareOf(contentAlign)));
  else if (at.first > at.low)
    way = at.low - at.first;
  else if (at.last < at.high)
    way = at.high - at.last;
  return Only(axis, {way, way});
}

void ScrollArea::AlignContents() {
  ForgetBounds();
  speed = {};
  Extent at;
  if (!Measure(at)) return;
  float share = Along(axis, ShareOf(contentAlign));
  // Centring long contents would hide both their ends.
  if (share == 0.5f && !at.Fits()) share = axis == Axis::Vertical ? 1.0f : 0.0f;  // their beginning
  const float way = at.WayTo(share);
  ScrollBy(Only(axis, {way, way}));
  // Needed when the way is zero: ScrollBy then returns before it reaches the bar.
  ShowOnBar();
}

bool ScrollArea::SpringBack(bool atOnce) {
  constexpr float kStrength = 12, kNear = 0.25f;
  const Vec2 way = Overshoot();
  if (Length(way) < kNear) return false;
  // The share follows the frame's time, which keeps the pace even when frames vary: at 1/60 s it
  // is 1 - exp(-0.2), about 18% of the way left.
  ScrollBy(atOnce ? way : way * (1 - std::exp(-kStrength * Clock::RealFrameTime())));
  return true;
}

void ScrollArea::Drag(Vec2 distance) {
  constexpr float kBeyondEnd = 0.4f;
  distance = Only(axis, distance);
  ForgetBounds();  // some may have been hidden when they were measured
  if (!CanScroll()) return;
  if (!dragging_)
    if (Glide* glide = Own<Glide>()) glide->SwitchOn(false);
  dragging_ = true;
  // A pull away from the resting place is damped: 10 units move the contents by 4.
  if (Dot(Overshoot(), distance) < 0) distance = distance * kBeyondEnd;
  dragged_ += distance;
  ScrollBy(distance);
}

// Of the hand that went that way in this frame.
static Vec2 SpeedOf(Vec2 way, Vec2 before) {
  // The mean of old and new speed. A hand that holds still halves it each frame, 800, 400, 200, so
  // a late release hardly throws the contents.
  const float seconds = Clock::RealFrameTime();
  return seconds > 0 ? Lerp(before, way / seconds, 0.5f) : before;
}

void ScrollArea::Release() {
  // Drag sets the flag only once it scrolls, so a press that moved nothing ends without calling
  // the handlers.
  if (!dragging_) return;
  dragging_ = false;
  if (dragged_ != Vec2()) speed = SpeedOf(std::exchange(dragged_, {}), speed);  // it lets go on its way
  onDragFinished.Call();
}

void ScrollArea::Wheel(float notches) {
  const Panel* panel = FindPanel();
  ForgetBounds();
  if (!panel || !CanScroll()) return;
  speed = {};
  if (Glide* glide = Own<Glide>()) glide->SwitchOn(false);
  // One notch at a factor of 0.25 over a view of 400 units goes 100 units.
  const float way = notches * wheelFactor * Along(axis, panel->baseClip.size);
  ScrollBy(axis == Axis::Vertical ? Vec2{0, -way} : Vec2{way, 0});
  ForgetBounds();
  SpringBack(true);
  onPressMoving.Call();
  onDragFinished.Call();
}

void ScrollArea::OnFrame() {
  constexpr float kSlowest = 8, kFriction = 3.5f;
  const float seconds = Clock::RealFrameTime();
  if (seconds <= 0) return;
  if (dragging_) {
    speed = SpeedOf(dragged_, speed);
    if (std::exchange(dragged_, {}) != Vec2()) onPressMoving.Call();
    return;
  }
  const Vec3 place = object().local().position;
  // At rest nothing is measured again until the object's place or the speed changes.
  if (speed == Vec2() && restsAt_ == place) return;
  ForgetBounds();
  if (SpringBack(false))
    speed = speed * std::exp(-kFriction * 4 * seconds);
  else
    restsAt_ = place;
  speed = Length(speed) < kSlowest ? Vec2() : speed * std::exp(-kFriction * seconds);
  ScrollBy(speed * seconds);
}

void ScrollArea::OnDisabled() {
  dragging_ = false;
  speed = dragged_ = {};
}

void ScrollArea::ShowOnBar() {
  const Panel* panel = FindPanel();
  if (!bar || !panel || ContentBounds().empty) return;
  const ClipBox clip = panel->ShownClip();
  const float view = Along(axis, clip.size), whole = Along(axis, bounds_.Size());
  // What is hidden before the view. Contents of 1000 units in a view of 400 with 150 hidden give
  // the bar a size of 0.4 and a value of 150 / 600 = 0.25.
  const float before =
      axis == Axis::Vertical ? bounds_.max.y - (clip.centre.y + view / 2) : clip.centre.x - view / 2 - bounds_.min.x;
  bar->SetSize(whole > view ? view / whole : 1);
  bar->SetValue(whole > view ? before / (whole - view) : 0);
}
