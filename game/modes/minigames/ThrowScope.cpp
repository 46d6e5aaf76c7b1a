/*
 * Finds the targets behind a scope and shoots them. SetBaxCast has to run before ShotThrowTarget,
 * which uses up what the sweep found. The other methods bring the scope back to its first place
 * and size it by its depth.
 */
#include "game/modes/minigames/ThrowScope.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/modes/minigames/ThrowObj.h"

REGISTER_CLASS(ThrowScope)

void ThrowScope::OnCreated() {
  _defaultPos = object().World().position;
}

void ThrowScope::SetBaxCast() {
  constexpr float kDistance = 20;
  const Vec3 scale = object().local().scale;
  // These are half sizes: a scale of 2 makes the box 6 wide.
  _boxSize = {scale.x * 1.5f, scale.y * 1.5f, scale.z * 10};
  _hits.clear();
  for (const RayHit& hit : Physics::SweepBoxAll(object().World().position, _boxSize, object().Forward(),
                                                object().local().rotation, kDistance, 1u << +eLayer::Enemy))
    _hits.emplace_back(&hit.object());
  bIsTrigger = !_hits.empty();
}

bool ThrowScope::ShotThrowTarget() {
  // One sweep serves one shot at most.
  if (!std::exchange(bIsTrigger, false)) return false;
  const std::vector<Ref<SceneObject>> hits = _hits;
  // A target may have been switched off since the sweep, hence the test.
  for (const Ref<SceneObject>& hit : hits)
    if (ThrowObj* target = hit && hit->Live() ? hit->Own<ThrowObj>() : nullptr) target->FireThrowObj();
  return true;
}

void ThrowScope::ResetPosition() {
  object().SetPosition(Lerp(object().World().position, _defaultPos, Clock::FrameTime() * 5));
}

void ThrowScope::SetLocalScale() {
  // At z 10 the scope is twice as large as at z 0.
  const float size = object().World().position.z / 10 + 1;
  object().SetLocalScale({size, size, 1});
}
