/*
 * Replays a projectile's particle effects from their beginning up to a time it counts itself.
 * OnCreated gathers the effects, Init sets the owner and starts the time again, and OnFrame moves
 * on until the first effect's duration is reached.
 */
#include "game/battle/world/ProjectileParticle.h"

#include "engine/effects/Particles.h"
#include "engine/scene/Clock.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(ProjectileParticle)

void ProjectileParticle::Init(Unit* owner) {
  m_owner = owner;
  m_particleTime = 0;
  m_end = false;
}

void ProjectileParticle::OnCreated() {
  for (Particles* particles : object().BelowAll<Particles>(true)) m_psMainParticles.emplace_back(particles);
}

// The same start and the same time give the same picture: each frame plays it again up to now.
void ProjectileParticle::OnFrame() {
  if (m_end || m_psMainParticles.empty() || !m_psMainParticles[0]) return;
  const float step = m_owner ? m_owner->fixedDeltaTime() : 0;
  m_particleTime += step > 0 ? step : Clock::kStepTime;
  m_end = m_particleTime >= m_psMainParticles[0]->duration;
  for (const auto& particles : m_psMainParticles) {
    if (!particles) continue;
    particles->Stop(false, true);
    if (m_end) continue;
    // A new seed at each replay would change the picture every frame, so it is held off and then
    // restored.
    const bool random = std::exchange(particles->randomSeedEachPlay, false);
    particles->Play(false);
    particles->Advance(m_particleTime, false);
    particles->randomSeedEachPlay = random;
  }
}
