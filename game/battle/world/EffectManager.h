#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"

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
