#pragma once
#include <functional>

#include "engine/animation/Easing.h"
#include "engine/base/Maths.h"
#include "engine/scene/SceneObject.h"

// Moves of a scene object over game time. A new one of the same kind replaces the old one, whose end isn't told.
void GlideTo(SceneObject& object, Vec3 position, float seconds, Easing easing = Easing::Linear,
             std::function<void()> atEnd = {});
void GlideToLocal(SceneObject& object, Vec3 position, float seconds, Easing easing = Easing::Linear,
                  std::function<void()> atEnd = {});
void TurnTo(SceneObject& object, Quat rotation, float seconds, Easing easing = Easing::Linear,
            std::function<void()> atEnd = {});
void ShakePlace(SceneObject& object, Vec3 reach, float seconds, std::function<void()> atEnd = {});  // it dies away
void StopGlides(SceneObject& object);
