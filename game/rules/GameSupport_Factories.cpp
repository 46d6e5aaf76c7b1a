#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/effects/Particles.h"
#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/world/Projectile.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"

// ---- Characters, enemies and figures: they need units that can be set up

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
Unit* GameSupport::CreateUnitWeapon(const std::string&, bool) {
  NOT_BUILT;
  return {};
}

// ---- Cut scenes, projectiles and effects. All but projectiles come switched off.

Director* GameSupport::CreateDirector(const std::string& path) {
  const bool android = AppMgr::Instance().ResPlatform() == AppMgr::eResPlatform::aos;
  const std::string wanted = "Director/" + path + (android ? "_aos" : "");
  ResourceMgr& resources = ResourceMgr::Instance();
  auto* director = resources.Instantiate<Director>("director", wanted + ".prefab");
  if (!director) director = resources.Instantiate<Director>("director", Replaced(wanted, "_aos", "") + ".prefab");
  if (!director) return nullptr;
  director->object().SetLocal({});
  director->object().SwitchOn(false);
  return director;
}

Projectile* GameSupport::CreateProjectile(const std::string& path) {
  auto* projectile = ResourceMgr::Instance().Instantiate<Projectile>("projectile", path);
  if (projectile) projectile->object().SwitchOn(true);
  return projectile;
}

static Particles* Ready(Particles* particles, SceneObject* parent) {
  if (!particles) return nullptr;
  SceneObject& object = particles->object();
  object.HangUnder(parent, false);
  object.SetLocal({});
  object.SwitchOn(false);
  return particles;
}

Particles* GameSupport::CreateParticle(Particles& source, SceneObject* parent) {
  return Ready(ResourceMgr::Instance().Instantiate<Particles>(&source.object()), parent);
}
Particles* GameSupport::CreateParticle(const std::string& path, SceneObject* parent) {
  return Ready(ResourceMgr::Instance().Instantiate<Particles>("effect", path), parent);
}

SceneObject* GameSupport::CreateUIEffect(const std::string& effectName, SceneObject* parent) {
  SceneObject* effect = ResourceMgr::Instance().Instantiate("effect", "Effect/UI/" + effectName + ".prefab");
  if (!effect) return nullptr;
  effect->HangUnder(parent, false);
  effect->SetLocal({{}, effect->local().rotation, {1, 1, 1}});
  effect->SwitchOn(false);
  return effect;
}

void GameSupport::PlayParticle(SceneObject& effect) {
  effect.SwitchOn(true);
  const std::vector<Particles*> all = effect.BelowAll<Particles>();
  for (Particles* particles : all) particles->Stop(false);
  for (Particles* particles : all) particles->Play(false);
}

void GameSupport::StopParticle(SceneObject& effect) {
  effect.SwitchOn(false);  // which ends its particles
}
