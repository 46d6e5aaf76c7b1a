#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

LobbyPlayer* GameSupport::CreateLobbyPlayer(const CharData&) {
  NOT_BUILT;
  return {};
}
LobbyPlayer* GameSupport::CreateLobbyPlayer(int, const CharData*) {
  NOT_BUILT;
  return {};
}
Player* GameSupport::CreatePlayer(const std::shared_ptr<CharData>&, bool, bool) {
  NOT_BUILT;
  return {};
}
Player* GameSupport::CreatePlayer(const GameTable::Character::Param&) {
  NOT_BUILT;
  return {};
}
PlayerMinion* GameSupport::CreatePlayerMinion(int) {
  NOT_BUILT;
  return {};
}
Enemy* GameSupport::CreateEnemy(int) {
  NOT_BUILT;
  return {};
}
Enemy* GameSupport::CreateEnemyWithoutAddEnemy(int) {
  NOT_BUILT;
  return {};
}
FigureUnit* GameSupport::CreateFigure(int, const std::string&, bool) {
  NOT_BUILT;
  return {};
}
FigureUnit* GameSupport::CreateFigure(const std::string&, const std::string&) {
  NOT_BUILT;
  return {};
}
FigureUnit* GameSupport::CreateFigureWeapon(int) {
  NOT_BUILT;
  return {};
}
Director* GameSupport::CreateDirector(const std::string&) {
  NOT_BUILT;
  return {};
}
Projectile* GameSupport::CreateProjectile(const std::string&) {
  NOT_BUILT;
  return {};
}
Unit* GameSupport::CreateUnitWeapon(const std::string&, bool) {
  NOT_BUILT;
  return {};
}
Particles* GameSupport::CreateParticle(Particles&, SceneObject*) {
  NOT_BUILT;
  return {};
}
Particles* GameSupport::CreateParticle(const std::string&, SceneObject*) {
  NOT_BUILT;
  return {};
}
SceneObject* GameSupport::CreateUIEffect(const std::string&, SceneObject*) {
  NOT_BUILT;
  return {};
}
void GameSupport::PlayParticle(SceneObject&) {
  NOT_BUILT;
}
void GameSupport::StopParticle(SceneObject&) {
  NOT_BUILT;
}
