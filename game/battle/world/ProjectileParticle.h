#pragma once
#include <vector>

#include "engine/scene/Component.h"

class Particles;
class Unit;

// Plays the particles of a projectile in its owner's time, so that they slow down and stand still with the owner.
class ProjectileParticle : public Component {
  CLASS(ProjectileParticle, Component)
 public:
  void Init(Unit* owner);

  void OnCreated() override;
  void OnFrame() override;

 private:
  Ref<Unit> m_owner;
  std::vector<Ref<Particles>> m_psMainParticles;  // the object's own first
  float m_particleTime = 0;                       // seconds
  bool m_end = false;
};
