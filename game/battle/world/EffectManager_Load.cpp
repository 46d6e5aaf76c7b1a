/*
 * Builds the stock of instances and entries that the plays draw from. LoadEffs first notes which
 * characters and supporters take part, throws the old stock away, makes instances for the rows
 * that concern them and then adds an entry for each row whose instances exist. Entry and instances
 * are tied only by the prefab's name, so several rows can share one set. Special stages skip the
 * table and take a fixed set by chapter.
 */
#include <algorithm>

#include "engine/animation/Clip.h"
#include "engine/effects/Particles.h"
#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/CardData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/modes/arena/WorldPVP.h"

// All effects of a stage are made before it begins, and none during the fight.

void EffectManager::Discard(sParticleInfo& instance) {
  // A routine left running would go on with an instance that is being removed.
  Utility::StopRoutine(*this, instance.CrStop);
  if (instance.Particle) Remove(&instance.Particle->object());
}
void EffectManager::Release() {
  for (sParticleInfo& instance : mListParticle) Discard(instance);
  mListParticle.clear();
  mListEffInfo.clear();
}

// May move the list's elements, so pointers from GetParticleInfoOrNull must not be kept across a
// call.
void EffectManager::AddInstances(const std::string& name, const std::string& path, int count) {
  for (int i = 0; i < count; ++i) {
    SceneObject* effect = ResourceMgr::Instance().Instantiate("effect", path, true);
    if (!effect) return;
    // The searches take an instance that is switched off for an idle one, so a new one must start
    // that way.
    effect->SwitchOn(false);
    if (auto* particles = effect->Below<Particles>(true)) mListParticle.push_back({name, particles, {}});
  }
}

// ---- Who is in play: effects of others aren't made

void EffectManager::SetCheckList() {
  mListCheckPlayerId.clear();
  mListCheckSupporterId.clear();
  auto add = [&](const ::Player* player) {
    if (!player) return;
    mListCheckPlayerId.push_back(player->tableId());
    if (player->boSupporter() && player->boSupporter()->data())
      mListCheckSupporterId.push_back(player->boSupporter()->data()->TableID);
  };
  const World* world = World::Current();
  // In the arena both sides count, in the tower the whole team, and elsewhere only the current
  // player. Without any of these a fixed list of ids stands in.
  if (const auto* arena = dynamic_cast<const WorldPVP*>(world)) {
    for (const auto& player : arena->PlayerChars) add(player.get());
    for (const auto& player : arena->OpponentChars) add(player.get());
  } else if (world && world->StageType == eSTAGETYPE::STAGE_TOWER) {
    for (const auto& player : world->ListPlayer) add(player.get());
  } else if (world && world->Player) {
    add(world->Player.get());
  } else {
    mListCheckPlayerId = {1, 2, 3};
  }
}

bool EffectManager::IsInPlay(const GameClientTable::CommonEffect::Param& row) const {
  constexpr int kOfCharacter = 1, kOfSupporter = 3;
  const std::vector<int>* ids = row.UnitType == kOfCharacter   ? &mListCheckPlayerId
                                : row.UnitType == kOfSupporter ? &mListCheckSupporterId
                                                               : nullptr;
  // Rows of other unit types pass unasked. An empty list filters nothing: if no player has a
  // supporter, the rows of all supporters pass.
  return !ids || ids->empty() || std::find(ids->begin(), ids->end(), row.UnitTableId) != ids->end();
}

void EffectManager::LoadEffs() {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  if (scene == AppMgr::eSceneType::Title || scene == AppMgr::eSceneType::Lobby) return;
  const World* world = World::Current();
  if (world && world->StageType == eSTAGETYPE::STAGE_SPECIAL)
    return LoadRaceEffects(world->StageData ? world->StageData->Chapter : 0);

  // Must come before the rows are gone through, as IsInPlay reads these lists.
  SetCheckList();
  Release();
  // A wave may be hit as a whole.
  const bool arena = dynamic_cast<const WorldPVP*>(world);
  const BaseEnemyMgr* enemies = world ? world->EnemyMgr.get() : nullptr;
  const int group = enemies ? enemies->maxMonsterCountInSpawnGroup : 0;
  // The limit on monsters at one time counts only if it is set: a limit of 3 with groups of 5
  // gives 3 instances, a limit of 0 gives 5.
  int wave = enemies && enemies->MaxSpawnMonsterCount >= 1 ? std::min(enemies->MaxSpawnMonsterCount, group) : group;
  // The arena needs at least two, one for each side.
  if (wave == 1 && arena) wave = 2;
  const int single = arena ? 2 : 1;
  // Relies on the order of eType: all kinds up to Each_Monster_DamageOnly_Hit are needed once per
  // monster of a wave.
  auto ofEachMonster = [](const auto& row) { return row.Type <= +eType::Each_Monster_DamageOnly_Hit; };

  for (const auto& row : Tables::Client().CommonEffects) {
    if (row.ID <= 0 || row.EffectPrefab.empty() || !IsInPlay(row)) continue;
    // A prefab named by several rows is made once, and the first row that passes decides how many
    // there are.
    if (!GetParticleInfoOrNull(row.EffectPrefab, eParticleFindType::None))
      AddInstances(row.EffectPrefab, row.EffectPrefab + ".prefab", ofEachMonster(row) ? wave : single);
  }
  // A second pass, without IsInPlay: a row gets its entry if any row has brought its prefab in.
  // With no monsters in the groups, the hit kinds are left out even if another row made their
  // prefab.
  for (const auto& row : Tables::Client().CommonEffects)
    if (row.ID > 0 && !row.EffectPrefab.empty() && (group >= 1 || !ofEachMonster(row))) AddEntry(row);
}

void EffectManager::AddEntry(const GameClientTable::CommonEffect::Param& row) {
  // Any instance will do, as all come from the same prefab. Without one there is no entry, and
  // plays of this row answer 0.
  const sParticleInfo* first = GetParticleInfoOrNull(row.EffectPrefab, eParticleFindType::None);
  if (!first) return;
  sEffInfo& info = mListEffInfo.emplace_back();
  info.name = row.EffectPrefab;
  info.id = row.ID;
  info.type = static_cast<eType>(row.Type);
  info.originalPSDuration = first->Particle->duration;
  info.attach = row.Attach;
  info.follow = row.Follow == 1;
  // Length and place are read now, before a play has moved or changed the instance.
  const Place& place = first->Particle->object().World();
  info.originalPos = place.position;
  info.originalRot = EulerAngles(place.rotation);
  info.addedPos = {row.PosX, row.PosY, row.PosZ};
  info.addedRot = {row.RotX, row.RotY, row.RotZ};
  if (!row.Sound.empty()) {
    info.sndName = Utility::GetStringLastIndexOf(row.Sound, '/');
    info.sndMixerIndex = row.MixerIndex;
    // The clip is registered under the name that Start later plays it by.
    SoundManager::Instance().AddAudioClip(info.sndName, row.Sound, FSaveData::Instance().GetSEVolume());
  }
  if (!row.CameraAni.empty())
    info.CameraAni = ResourceMgr::Instance().LoadFromAssetBundle<Clip>(
        "animation_char", "Animation_Char/Camera/" + row.CameraAni + ".anim");
}

// ---- The small games have a fixed set

void EffectManager::AddRRaceEffect(int effectCnt, int id, eType effectType, const std::string& effectPath) {
  if (effectCnt <= 0) return;
  // Doesn't ask whether the path is there already. In chapter 2 the ids 0 and 1 name the same
  // prefab with 10 each, so both draw from 20 instances.
  AddInstances(effectPath, effectPath, effectCnt);
  const sParticleInfo* first = GetParticleInfoOrNull(effectPath, eParticleFindType::None);
  if (!first) return;
  sEffInfo info;
  info.name = effectPath;
  info.id = id;
  info.type = effectType;
  info.originalPSDuration = first->Particle->duration;
  mListEffInfo.insert(mListEffInfo.end(), static_cast<std::size_t>(effectCnt), info);
}

void EffectManager::LoadRaceEffects(int chapter) {
  struct Set {
    int chapter, count, id;
    const char* path;
  };
  static constexpr Set kSets[] = {
      {1, 20, 0, "Effect/Character/prf_fx_race_coin_get.prefab"},
      {1, 11, 1, "Effect/Background/prf_fx_envobject_explosion_racebridge_barricade.prefab"},
      {1, 3, 2, "Effect/Character/prf_fx_race_heart_get.prefab"},
      {2, 10, 0, "Effect/Monster/prf_fx_monster_ferrow_hit_01.prefab"},
      {2, 10, 1, "Effect/Monster/prf_fx_monster_ferrow_hit_01.prefab"},
      {2, 10, 2, "Effect/Background/prf_fx_minigame_ball_01_hit.prefab"},
      {2, 10, 3, "Effect/Background/prf_fx_minigame_ball_02_hit.prefab"},
      {2, 5, 4, "Effect/Background/prf_fx_minigame_miss.prefab"}};
  mListEffInfo.clear();
  for (const Set& set : kSets)
    if (set.chapter == chapter) AddRRaceEffect(set.count, set.id, eType::Each_Monster_Normal_Hit, set.path);
}
