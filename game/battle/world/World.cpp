#include "game/battle/world/World.h"

#include "engine/base/Log.h"

REGISTER_CLASS(World)

World::World() = default;
World::~World() = default;

World* World::Current() {
  return HasInstance() ? &Instance() : nullptr;
}

void World::Init(int, eSTAGETYPE) {
  NOT_BUILT;
}
void World::PostInit() {
  NOT_BUILT;
}
void World::GetComponents() {
  NOT_BUILT;
}
void World::GetAnimationStrings() {
  NOT_BUILT;
}
bool World::IsAllPlayersDead() const {
  NOT_BUILT;
  return {};
}
SoundClip* World::LoadAudioClip(const std::string&) {
  NOT_BUILT;
  return {};
}
void World::EndIntro() {
  NOT_BUILT;
}
void World::ChangeToFinishBGM(bool) {
  NOT_BUILT;
}
void World::EnableMainCamera() {
  NOT_BUILT;
}
void World::ToLobby() {
  NOT_BUILT;
}
void World::AddDirector(const std::string&, Director*) {
  NOT_BUILT;
}
Director* World::GetDirector(const std::string&) const {
  NOT_BUILT;
  return {};
}
float World::GetDirectorDuration(const std::string&) const {
  NOT_BUILT;
  return {};
}
bool World::PlayDirector(const std::string&, std::function<void()>) {
  NOT_BUILT;
  return {};
}
void World::OnBtnSkipInDirector() {
  NOT_BUILT;
}
Routine World::LoadLobby() {
  NOT_BUILT;
  co_return;
}
