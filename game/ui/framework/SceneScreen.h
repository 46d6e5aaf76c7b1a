#pragma once
#include <string_view>

#include "game/ui/framework/FManager.h"

// The screens by which everything speaks to the player stand in each scene from its start. They are looked up, never
// made: a scene that doesn't list them stays silent.

// In a scene that has no manager, the screen stands below the root of the interface.
SceneObject* FindSceneScreen(std::string_view name);
void ShowSceneScreen(std::string_view name, bool bAni);

template <class T>
T* SceneScreen(std::string_view name) {
  SceneObject* screen = FindSceneScreen(name);
  return screen ? screen->Own<T>() : nullptr;
}
