#pragma once
#include "engine/scene/Component.h"

// A thing of the stage that moves and takes along whoever stands on it.
class Obstacle : public Component {
  CLASS(Obstacle, Component)
 public:
  Vec3 deltaPos() const { return m_deltaPos; }  // its way over the ground in the last fixed step

  void OnFirstFrame() override;
  void OnFixedStep() override;

 private:
  Vec3 m_deltaPos, m_beforePos;
};

// Closes a battle area.
class Barricade : public Component {
  CLASS(Barricade, Component)
};
