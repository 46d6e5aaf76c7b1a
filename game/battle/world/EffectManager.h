#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"
#include "game/data/GameClientTable.h"

class Clip;
class Particles;
class Unit;
struct sEffect;

// Plays the particle effects that the tables name: sparks of hits, and what skills, buffs, weapons and supporters show.
// They are made once for each stage. Every Play answers how many seconds the effect lasts, 0 if nothing was played.
class EffectManager : public FMonoSingleton<EffectManager> {
  CLASS(EffectManager, FMonoSingleton<EffectManager>)
 public:
  NESTED_ENUM(eType, std::int32_t, None, Each_Monster_Normal_Hit, Each_Monster_Critical_Hit,
              Each_Monster_DamageOnly_Hit, Common, Common_Show_CenterOfEnemies)
  NESTED_ENUM(eParticleFindType, std::int32_t, None, Active, Deactive)

  void LoadEffs();
  void Release();

  float Play(Unit* parent, int tableId, eType type, float endTime = 0, bool skipRegistStop = false,
             bool keepOnDie = false);
  float Play(Vec3 pos, int tableId, eType type);
  float Play(int tableId, eType type);  // where it stands
  float Play(SceneObject* parent, int tableId, eType type);
  float Play(Unit* startUnit, Unit* target, int tableId, eType type, int endEffectId, eType endEffectType);  // flies
  Particles* GetEffectOrNull(int tableId, eType type);

  void StopEffImmediate(int effId, eType type, SceneObject* parent);
  void StopEffImmediate(Particles* ps, SceneObject* parent, const std::function<void()>& endCallback = {});
  void StopAll();
  void StopAllByParent(const SceneObject* parent);
  void Detach(Unit* parent, int tableId, eType type);
  void ChangeDuration(int tableId, eType type, float duration);

  // Effects of others: they stop in time, and go back below their parent.
  void RegisterStopEff(sEffect& eff, SceneObject* parent);
  void RegisterStopEff(Particles* ps, SceneObject* parent, std::function<void()> endCallback = {});
  void RegisterStopEffByDuration(Particles* ps, SceneObject* parent, float duration,
                                 std::function<void()> endCallback = {});
  void RegisterStopEffAtOwnerDie(Particles* ps, Unit* owner);

  void OnCreated() override { KeepAcrossScenes(); }

 private:
  // An effect of the table; several may share their instances.
  struct sEffInfo {
    std::string name;  // of its instances
    int id = 0;
    eType type{};
    float originalPSDuration = 0;  // given back after a play that changed it
    std::string attach;            // a bone
    bool follow = false;
    Vec3 originalPos, originalRot;  // of the template
    Vec3 addedPos, addedRot;
    std::string sndName;
    int sndMixerIndex = 0;
    Ref<Clip> CameraAni;
  };
  struct sParticleInfo {
    std::string Name;
    Ref<Particles> Particle;
    RoutineHandle CrStop;
  };

  void SetCheckList();
  bool IsInPlay(const GameClientTable::CommonEffect::Param& row) const;
  void AddInstances(const std::string& name, const std::string& path, int count);
  void AddEntry(const GameClientTable::CommonEffect::Param& row);
  void AddRRaceEffect(int effectCnt, int id, eType effectType, const std::string& effectPath);
  void LoadRaceEffects(int chapter);

  const sEffInfo* Find(int tableId, eType type) const;
  const sEffInfo* FindOrNormalHit(int tableId, eType type) const;
  sParticleInfo* GetParticleInfoOrNull(const std::string& name, eParticleFindType findType);
  float Start(const sEffInfo& info, sParticleInfo& instance);
  template <class F>
  float PlayAlone(int tableId, eType type, F place);
  void StopInTime(const sEffInfo& info, sParticleInfo& instance, Unit* parent, bool keepOnDie);
  static void Park(Particles& particles, SceneObject* parent);
  void Discard(sParticleInfo& instance);

  Routine UpdateStop(Ref<Particles> particles, Ref<Unit> parent, bool withParent, bool keepOnDie, float duration);
  Routine Fly(Ref<Particles> particles, Ref<Unit> startUnit, Ref<Unit> target, float duration, int endEffectId,
              eType endEffectType);
  Routine StopWithUnit(Ref<Particles> particles, Ref<SceneObject> parent, Ref<Unit> unit);
  Routine StopLater(Ref<Particles> particles, Ref<SceneObject> parent, bool withParent, float duration,
                    std::function<void()> endCallback);
  Routine StopAtOwnerDie(Ref<Particles> particles, Ref<Unit> owner);

  std::vector<sEffInfo> mListEffInfo;
  std::vector<sParticleInfo> mListParticle;
  std::vector<int> mListCheckPlayerId, mListCheckSupporterId;
};

// An effect of the battle's screen that is shown whenever the effect of that id is played.
class ConnectCommonEffect : public Component {
  CLASS(ConnectCommonEffect, Component)
 public:
  int CommonEffectId = 0;
  Part<SceneObject> Effect;

  void Play();
  void OnCreated() override;
};
DESCRIBE(ConnectCommonEffect, CommonEffectId, Effect)
OPERATIONS(ConnectCommonEffect, Play)
