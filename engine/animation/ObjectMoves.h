#pragma once
#include <functional>

#include "engine/animation/Easing.h"
#include "engine/base/Maths.h"
#include "engine/scene/SceneObject.h"

// Moves and turns of a scene object over game time, in its parent's space. Each frame acts at once; a new one of the
// same kind replaces the old one, whose end isn't told. They end with the object, and stand still while it is off.
void MoveOver(SceneObject& object, Vec3 position, float seconds, Easing easing = Easing::Linear,
              std::function<void()> atEnd = {});
void TurnOver(SceneObject& object, Quat rotation, float seconds, Easing easing = Easing::Linear,
              std::function<void()> atEnd = {});
void ShakeOver(SceneObject& object, Vec3 reach, float seconds, std::function<void()> atEnd = {});  // it dies away
void StopMoves(SceneObject& object);  // a shaken object is put back
