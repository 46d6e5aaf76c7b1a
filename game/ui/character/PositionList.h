#pragma once
#include <vector>

#include "engine/scene/Component.h"

// Places for weapons in the weapon's render view. A heroine's list has an object for each way to lay a weapon out, and
// that object has a list of its own with the anchors: of the right-hand model, then of the left-hand one.
class PositionList : public Component {
  CLASS(PositionList, Component)
 public:
  int kIndex = 0;      // the heroine's table id
  float kSize = 0.8f;  // of the camera's view
  std::vector<Part<SceneObject>> kList;

  SceneObject* GetGameObject(int index) const;
  PositionList* GetPosition(int index) const;
};
DESCRIBE(PositionList, kIndex, kSize, kList)
