/*
 * Builds units, cut scenes, projectiles and effects from asset bundles. A maker finds the path of
 * a prefab, from a table row or from its argument, creates the object and then sets it up in an
 * order that matters: data and costume first, then Init, then bones and clones where they apply. A
 * missing row or prefab ends in null, which callers must expect. Whether the new object is
 * switched on differs by kind, so the caller may have to do that itself.
 */
#include "engine/animation/StatePlayer.h"
#include "engine/base/Text.h"
#include "engine/effects/Particles.h"
#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/PlayerMinion.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptBase.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureUnit.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/lobby/LobbyPlayer.h"

// ---- Heroines and enemies

// "Character/Veyra" as "Unit/Character/Veyra_G/Veyra_G.prefab"
static std::string TemplateOf(const GameTable::Character::Param& row, const std::string& kind) {
  // Keeps only the part before the first slash and the part after the last, so "A/B/C" with "_G"
  // gives "Unit/A/C_G/C_G.prefab". Without a slash the whole text serves as both.
  const std::string folder = row.Model.substr(0, row.Model.find('/'));
  const std::string name = row.Model.substr(row.Model.rfind('/') + 1) + kind;
  return "Unit/" + folder + "/" + name + "/" + name + ".prefab";
}

static eSTAGETYPE CurrentStage() {
  const World* world = World::Current();
  // Outside a battle there is no world, and the makers below then treat the stage as an ordinary
  // one.
  return world ? world->StageType : eSTAGETYPE::STAGE_NONE;
}

Player* GameSupport::CreatePlayer(const std::shared_ptr<CharData>& charData, bool isFriendData, bool opponentPlayer) {
  const auto* row = charData ? GameInfo::Instance().GetCharacterData(charData->TableID) : nullptr;
  auto* player = row ? ResourceMgr::Instance().CreateFromAssetBundle<Player>("unit", TemplateOf(*row, "_G")) : nullptr;
  if (!player) return nullptr;
  const eSTAGETYPE stage = CurrentStage();
  // True for a character that is not a friend's, outside PVP. For the others the character data
  // has to be in place before costume and Init.
  const bool alone = stage != eSTAGETYPE::STAGE_PVP && !isFriendData;
  if (!alone) player->SetCharData(charData);
  // Both marks are set ahead of Init, so that they already hold while it runs.
  player->OpponentPlayer = opponentPlayer;
  player->IsFriendChar = isFriendData;
  player->costumeUnit()->InitCostumeChar(charData, true);
  player->Init(row->ID, eCharacterType::Character, row->Face);
  if (alone) {
    // The costume is put on before GetBones, so the bones are gathered from the dressed model.
    player->costumeUnit()->SetCostume(charData);
    player->aniEvent()->GetBones();
  }
  // Special and PVP stages go without clones.
  if (stage != eSTAGETYPE::STAGE_SPECIAL && stage != eSTAGETYPE::STAGE_PVP) player->CreateClone(player->CloneCount);
  return player;
}

Player* GameSupport::CreatePlayer(const GameTable::Character::Param& tabledata) {
  // There is no character data here, so no costume is set and no owner is marked. Clones are left
  // out in special stages alone.
  auto* player = ResourceMgr::Instance().CreateFromAssetBundle<Player>("unit", TemplateOf(tabledata, "_G"));
  if (!player) return nullptr;
  player->Init(tabledata.ID, eCharacterType::Character, tabledata.Face);
  player->aniEvent()->GetBones();
  if (CurrentStage() != eSTAGETYPE::STAGE_SPECIAL) player->CreateClone(player->CloneCount);
  return player;
}

PlayerMinion* GameSupport::CreatePlayerMinion(int tableid) {
  const auto* row = GameInfo::Instance().GetMonsterData(tableid);
  if (!row) return nullptr;
  // The "_aos" model needs both the platform and a row with Platform 1; other rows use the common
  // prefab on Android too.
  const bool android = AppMgr::Instance().ResPlatform() == AppMgr::eResPlatform::aos && row->Platform == 1;
  const std::string path = "Unit/" + row->ModelPb + (android ? "_aos" : "") + ".prefab";
  SceneObject* made = ResourceMgr::Instance().CreateFromAssetBundle("unit", path);
  if (!made) return nullptr;
  // The prefab is that of a monster. Its Enemy goes at once, before the minion is attached, so
  // that the object never carries two units.
  RemoveNow(made->Own<Enemy>());
  auto* minion = made->Attach<PlayerMinion>();
  minion->Init(row->ID, eCharacterType::Monster, {});
  minion->Deactivate();
  // These parts may still refer to the Enemy just removed. ResetOwner has to come after the minion
  // is attached, or there would be no new owner to find.
  for (CmptBase* part : made->BelowAll<CmptBase>(true)) part->ResetOwner();
  return minion;
}

Enemy* GameSupport::CreateEnemy(int tableid) {
  const auto* row = GameInfo::Instance().GetMonsterData(tableid);
  World* world = World::Current();
  // The enemy manager belongs to the world, so without a battle the result is null.
  Enemy* enemy = row && world ? world->EnemyMgr->CreateEnemy(*row) : nullptr;
  if (enemy) enemy->CreateMonsterClone(enemy->CloneCount);
  return enemy;
}

Enemy* GameSupport::CreateEnemyWithoutAddEnemy(int tableid) {
  const auto* row = GameInfo::Instance().GetMonsterData(tableid);
  World* world = World::Current();
  // Unlike CreateEnemy this makes no clones, so a caller that wants them has to create them.
  return row && world ? world->EnemyMgr->CreateEnemyWithoutAddEnemy(*row) : nullptr;
}

Unit* GameSupport::CreateUnitWeapon(const std::string& path, bool bautoinit) {
  auto* weapon = ResourceMgr::Instance().CreateFromAssetBundle<Unit>("unit", path + ".prefab");
  // Without bautoinit the weapon is returned as loaded, and Init and switching it off are left to
  // the caller.
  if (!weapon || !bautoinit) return weapon;
  weapon->Init(0, eCharacterType::Other, {});
  weapon->Deactivate();
  return weapon;
}

// ---- Those of the lobby and of the figure room

LobbyPlayer* GameSupport::CreateLobbyPlayer(const std::shared_ptr<CharData>& chardata) {
  // Without character data this gives null, while the overload below accepts null and dresses the
  // model in the starting costume of its row.
  return chardata ? CreateLobbyPlayer(chardata->TableID, chardata) : nullptr;
}

LobbyPlayer* GameSupport::CreateLobbyPlayer(int tableid, const std::shared_ptr<CharData>& chardata) {
  const auto* row = GameInfo::Instance().GetCharacterData(tableid);
  auto* player =
      row ? ResourceMgr::Instance().CreateFromAssetBundle<LobbyPlayer>("unit", TemplateOf(*row, "_L")) : nullptr;
  if (!player) return nullptr;
  if (chardata)
    player->costumeUnit()->InitCostumeChar(chardata, false);
  else
    player->costumeUnit()->InitCostumeChar(row->InitCostume, false);
  player->Init(tableid, eCharacterType::Character, {});
  player->aniEvent()->GetBones();
  if (chardata) player->costumeUnit()->SetCostume(chardata, false);
  return player;
}

// "Character/Veyra" as "Unit/Character/Veyra_F/Veyra_F.prefab"
static FigureUnit* NewFigure(const std::string& model) {
  // The whole model path is kept, unlike in TemplateOf: "Room/Desk/Lamp" becomes
  // "Unit/Room/Desk/Lamp_F/Lamp_F.prefab".
  const std::string name = model.substr(model.rfind('/') + 1);
  return ResourceMgr::Instance().CreateFromAssetBundle<FigureUnit>("unit",
                                                                   "Unit/" + model + "_F/" + name + "_F.prefab");
}

FigureUnit* GameSupport::CreateFigure(int tableid, const std::string& faceAnimatorPath, bool inPrivateRoom) {
  constexpr int kCharacter = 3;
  const auto* row = Tables::Game().FindRoomFigure(tableid);
  FigureUnit* figure = row ? NewFigure(row->Model) : nullptr;
  if (!figure) return nullptr;
  if (inPrivateRoom) {  // where the player poses it
    // Set before Init, because the event component is about to be removed and Init must not count
    // on it.
    figure->withoutAniEvent = true;
    if (auto* events = figure->Below<AniEvent>(true)) {
      // Fetched while the component still exists, as it cannot be asked for its object after its
      // removal. Without a StatePlayer no animation works against the pose.
      SceneObject& model = events->object();
      RemoveNow(events);
      RemoveNow(model.Own<StatePlayer>());
    }
  }
  figure->Init(tableid, eCharacterType::Figure, faceAnimatorPath);
  // Follows Init, which receives the path of the face animator.
  if (inPrivateRoom && row->ContentsType == kCharacter) figure->SetFaceAnimatorController();
  return figure;
}

FigureUnit* GameSupport::CreateFigure(const std::string& figurePath, const std::string& faceAnimatorPath) {
  // A bare path has no row of its own, so Init gets this one id for every figure made this way.
  constexpr int kAnyFigure = 101001;
  FigureUnit* figure = NewFigure(figurePath);
  if (figure) figure->Init(kAnyFigure, eCharacterType::Figure, faceAnimatorPath);
  return figure;
}

FigureUnit* GameSupport::CreateFigureWeapon(int tableid) {
  const auto* row = Tables::Game().FindRoomFigure(tableid);
  // Weapons come from the "item" bundle and have no face, hence the empty path in Init.
  auto* weapon =
      row ? ResourceMgr::Instance().CreateFromAssetBundle<FigureUnit>("item", "Item/Weapon/" + row->Model + ".prefab")
          : nullptr;
  if (weapon) weapon->Init(tableid, eCharacterType::Figure, {});
  return weapon;
}

// ---- Cut scenes, projectiles and effects. All but projectiles come switched off.

Director* GameSupport::CreateDirector(const std::string& path) {
  const bool android = AppMgr::Instance().ResPlatform() == AppMgr::eResPlatform::aos;
  std::string file = "Director/" + path + (android ? "_aos" : "") + ".prefab";
  ResourceMgr& resources = ResourceMgr::Instance();
  // When the Android file is missing, the common one is used: "Director/Boss_aos.prefab" becomes
  // "Director/Boss.prefab". On other platforms the name is unchanged and loading simply fails.
  if (!resources.Has("director", file)) file = Replaced(file, "_aos", "");
  auto* director = resources.Instantiate<Director>("director", file);
  if (!director) return nullptr;
  director->object().SetLocal({});
  // The scene waits switched off at its origin until the caller starts it.
  director->object().SwitchOn(false);
  return director;
}

Projectile* GameSupport::CreateProjectile(const std::string& path) {
  // The path is used as given, so it must include the extension.
  auto* projectile = ResourceMgr::Instance().Instantiate<Projectile>("projectile", path);
  if (projectile) projectile->object().SwitchOn(true);
  return projectile;
}

static Particles* Ready(Particles* particles, SceneObject* parent) {
  if (!particles) return nullptr;
  SceneObject& object = particles->object();
  // Hung under the parent before the reset, because a local position is relative to the parent.
  object.HangUnder(parent, false);
  object.SetLocal({});
  object.SwitchOn(false);
  return particles;
}

Particles* GameSupport::CreateParticle(Particles& source, SceneObject* parent) {
  // Makes a copy of the source's object; the source itself is neither moved nor switched off.
  return Ready(ResourceMgr::Instance().Instantiate<Particles>(&source.object()), parent);
}
Particles* GameSupport::CreateParticle(const std::string& path, SceneObject* parent) {
  return Ready(ResourceMgr::Instance().Instantiate<Particles>("effect", path), parent);
}

SceneObject* GameSupport::CreateUIEffect(const std::string& effectName, SceneObject* parent) {
  SceneObject* effect = ResourceMgr::Instance().Instantiate("effect", "Effect/UI/" + effectName + ".prefab");
  if (!effect) return nullptr;
  effect->HangUnder(parent, false);
  // Position and scale are reset, but the rotation of the prefab is kept, unlike in Ready.
  effect->SetLocal({{}, effect->local().rotation, {1, 1, 1}});
  effect->SwitchOn(false);
  return effect;
}

void GameSupport::PlayParticle(SceneObject& effect) {
  // Comes first because the makers above hand effects over switched off.
  effect.SwitchOn(true);
  const std::vector<Particles*> all = effect.BelowAll<Particles>();
  // All are stopped before the first one plays, so they start together from the beginning.
  for (Particles* particles : all) particles->Stop(false);
  for (Particles* particles : all) particles->Play(false);
}

void GameSupport::StopParticle(SceneObject& effect) {
  effect.SwitchOn(false);  // which ends its particles
}
