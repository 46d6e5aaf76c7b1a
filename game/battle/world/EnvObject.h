#pragma once
#include "game/battle/unit/Unit.h"

class ObjectTemplate;
class SoundClip;

// A thing of the level that breaks after some hits, and may fire or drop something then.
class EnvObject : public Unit {
  CLASS(EnvObject, Unit)
 public:
  // Set by the level
  int maxHitCount = 0;
  float power = 0;
  Ref<SceneObject> OriginalObj, DestroyedObj;
  Ref<ObjectTemplate> projectile;               // fired when it breaks
  int AllDropItemID = 0, AllDropItemValue = 0;  // a group of RandomDrop, and how often it is gone through
  int RandomDropItemID = 0, RandomItemValue = 0;
  Ref<ObjectTemplate> psDanger, psDead;
  float dangerPercentage = 0.7f;  // of the hits: from then on the danger shows
  Ref<SoundClip> sndOnHit, sndDie;

  void SetData(int) override {}
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void Activate() override;
  void Deactivate() override;
  bool OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
             eHitState& hitState, Projectile* projectile, bool isUltimateSkill) override;
  void DropItem() override;
  bool IsOverHit() const { return m_curHitCount >= maxHitCount; }

 private:
  void Break(eToExecuteType toExecuteType);

  int m_curHitCount = 0;
  Ref<Projectile> m_projectile;
  Ref<Particles> m_psDanger, m_psDead;
};
DESCRIBE(EnvObject, maxHitCount, power, OriginalObj, DestroyedObj, projectile, AllDropItemID, AllDropItemValue,
         RandomDropItemID, RandomItemValue, psDanger, psDead, dangerPercentage, sndOnHit, sndDie)
