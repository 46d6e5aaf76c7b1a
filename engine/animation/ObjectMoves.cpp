/*
 * Runs timed moves, turns and shakes of objects in their parents' space. The public functions
 * record where the object is now and where it shall go, and Start puts that on the list of the
 * current AnimationPart. AdvanceMoves adds the time, lets each move show itself and drops the
 * finished ones.
 */
#include "engine/animation/ObjectMoves.h"

#include "engine/animation/AnimationPart.h"
#include "engine/animation/ObjectMove.h"

void ObjectMove::Show() {
  // A move without a duration is at its end at once, which also avoids dividing by zero.
  float share = seconds > 0 ? Clamp01(time / seconds) : 1;
  float way = Eased(easing, share);
  if (kind == Kind::Move) {
    object->SetLocalPosition(from + (to - from) * way);
  } else if (kind == Kind::Turn) {
    object->SetLocalRotation(Slerp(fromRotation, toRotation, way));
  } else {
    constexpr float kSwings = 18;
    // The noise is spread around zero and fades with the time left, so the object ends exactly at
    // from. Each axis reads a row of its own, or all three would swing together.
    auto swing = [&](float row) { return (PerlinNoise(time * kSwings, row) * 2 - 1) * (1 - share); };
    object->SetLocalPosition(from + Scaled(to, {swing(0.5f), swing(7.5f), swing(13.5f)}));
  }
}

void AdvanceMoves(std::vector<std::unique_ptr<ObjectMove>>& moves, float seconds) {
  // The ends are called after the sweep, since one may start or stop moves and so change the list
  // that is being walked.
  std::vector<std::function<void()>> ends;
  for (auto& move : moves) {
    if (!move->object) {
      move = nullptr;
      continue;
    }
    // The time of an object that is off doesn't run, so its move goes on later from the same
    // point.
    if (!move->object->Live()) continue;
    move->time += seconds;
    move->Show();
    if (move->time < move->seconds) continue;
    if (move->atEnd) ends.push_back(std::move(move->atEnd));
    move = nullptr;
  }
  std::erase(moves, nullptr);
  for (auto& end : ends) end();
}

static void Start(ObjectMove move) {
  auto& moves = AnimationPart::Current().moves;
  std::erase_if(moves, [&](auto& other) {
    if (other->object != move.object || other->kind != move.kind) return false;
    // The object is off its place during a shake. The new shake inherits the old one's place, or
    // repeated shakes would make it drift.
    if (move.kind == ObjectMove::Kind::Shake) move.from = other->from;
    return true;
  });
  moves.push_back(std::make_unique<ObjectMove>(std::move(move)));
}

void MoveOver(SceneObject& object, Vec3 position, float seconds, Easing easing, std::function<void()> atEnd) {
  Start({.object = &object,
         .kind = ObjectMove::Kind::Move,
         .from = object.local().position,
         .to = position,
         .seconds = seconds,
         .easing = easing,
         .atEnd = std::move(atEnd)});
}

void TurnOver(SceneObject& object, Quat rotation, float seconds, Easing easing, std::function<void()> atEnd) {
  Start({.object = &object,
         .kind = ObjectMove::Kind::Turn,
         .fromRotation = object.local().rotation,
         .toRotation = Normalised(rotation),
         .seconds = seconds,
         .easing = easing,
         .atEnd = std::move(atEnd)});
}

void ShakeOver(SceneObject& object, Vec3 reach, float seconds, std::function<void()> atEnd) {
  Start({.object = &object,
         .kind = ObjectMove::Kind::Shake,
         .from = object.local().position,
         .to = reach,
         .seconds = seconds,
         .atEnd = std::move(atEnd)});
}

void StopMoves(SceneObject& object) {
  std::erase_if(AnimationPart::Current().moves, [&](auto& move) {
    if (move->object != &object) return false;
    // Moves and turns stay where they have come to. The atEnd of a stopped move isn't called.
    if (move->kind == ObjectMove::Kind::Shake) object.SetLocalPosition(move->from);
    return true;
  });
}
