#include "game/battle/enemy/EnemyParts.h"

#include "engine/audio/SoundClip.h"
#include "engine/base/Log.h"
#include "engine/effects/Particles.h"
#include "engine/render/ModelPart.h"

REGISTER_CLASS(EnemyParts)
[[maybe_unused]] static const bool registeredPart = RegisterClass<EnemyParts::Part>("Part");

void EnemyParts::ActiveConstraints(bool) {
  NOT_BUILT;
}
void EnemyParts::InitParts(bool) {
  NOT_BUILT;
}
void EnemyParts::SetConstraintsSource() {
  NOT_BUILT;
}
void EnemyParts::LockConstraints(bool) {
  NOT_BUILT;
}
void EnemyParts::BeginHit() {
  NOT_BUILT;
}
void EnemyParts::EndHit() {
  NOT_BUILT;
}
void EnemyParts::AddForceToParts(float) {
  NOT_BUILT;
}
void EnemyParts::ShowParts() {
  NOT_BUILT;
}
void EnemyParts::HideParts() {
  NOT_BUILT;
}
void EnemyParts::Init(int, eCharacterType, const std::string&) {
  NOT_BUILT;
}
void EnemyParts::Activate() {
  NOT_BUILT;
}
void EnemyParts::Deactivate() {
  NOT_BUILT;
}
void EnemyParts::OnDie() {
  NOT_BUILT;
}
void EnemyParts::OnFixedStep() {
  NOT_BUILT;
}
void EnemyParts::OnAfterFrame() {
  NOT_BUILT;
}
void EnemyParts::SetParent(Enemy*) {
  NOT_BUILT;
}
void EnemyParts::Retarget() {
  NOT_BUILT;
}

void EnemyParts::Part::OnCreated() {
  NOT_BUILT;
}
void EnemyParts::Part::Init(Unit*) {
  NOT_BUILT;
}
void EnemyParts::Part::AddForce(Vec3, float) {
  NOT_BUILT;
}
