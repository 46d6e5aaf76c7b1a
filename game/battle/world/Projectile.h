#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/animation/Easing.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "game/battle/unit/AniEventTypes.h"

class ActionBase;
class Body;
class BoxShape;
class ClipPlayer;
class Particles;
class ProjectileParticle;
class SoundClip;
class Unit;
class UnitCollider;

// What a fighter throws, shoots or leaves behind. It comes from a template and is fired again and again by whoever
// holds it.
class Projectile : public Component {
  CLASS(Projectile, Component)
 public:
  NESTED_ENUM(eType, std::int32_t, Forward, Parabola, Zigzag, Effect, AnimationOnTarget, Homing, TargetListHoming, Stay)
  NESTED_ENUM(eDamageType, std::int32_t, None, Once, Dot)  // None touches nothing
  NESTED_ENUM(eStartChildType, std::int32_t, ParentHit, Delay)
  NESTED_ENUM(EProjectileAtkAttr, std::int32_t, NORMAL, KNOCKBACK, DOWN, UPPER, STUN, GROGGY, ONLY_DAMAGE)

  // Set by the template
  bool DontDestroyOnPlayDirector = false;
  Part<SceneObject> main;  // what is seen and hits
  std::string audioPath;
  float volume = 0.4f;
  eDamageType damageType{};
  float atkRatio = 1;
  EAttackAttr AttackAttr{};
  bool enableLayerEnemy = true, enableLayerFloor = false, enableLayerWall = false;
  float collisionDelay = 0;
  bool passEnemy = false;
  float tick = 0;  // seconds between the damages of a Dot one
  eType type{};
  float value1 = 0, value2 = 0, accel = 0, duration = 0;  // each kind of motion reads them in its own way
  bool prepareHoming = true;
  Easing ease = Easing::Linear;
  bool onGround = true;
  EProjectileAtkAttr ProjectileAtkAttr{};
  bool homingRandomTarget = true;
  float delayedHide = 0;
  Ref<Particles> psHit;
  std::string audioHitPath;
  float volumeHit = 0.4f;
  float ShakeDuration = 0, ShakePower = 1, ShakeSpeed = 1;
  Ref<Projectile> child;
  eStartChildType startChildType{};
  float startChildDelay = 0;
  bool childIgnoreY = false;

  // Set by those who fire it
  std::function<bool(Unit*)> OnHitFunc;
  std::function<void()> OnHideFunc;
  int OwnerActionTableId = -1;
  Ref<ActionBase> OwnerAction;
  eToExecuteType ToExecuteType{};

  const Ref<Unit>& owner() const { return m_owner; }
  const std::shared_ptr<sEvent>& evt() const { return m_evt; }  // its own copy of the event that fired it
  const sProjectileInfo& info() const { return m_info; }
  float OriginalAtkRatio() const { return mOriginalAtkRatio; }

  void Fire(Unit* owner, eToExecuteType toExecuteType, const std::shared_ptr<sEvent>& evt, const sProjectileInfo& info,
            Unit* target, int ownerActionTableId, Projectile* parent = nullptr,
            ActionBase* ownerCurrentAction = nullptr, bool rootPosOnTarget = false, bool rootPosIsParentPos = false);
  void Hide(bool init, bool hideImmediate);
  void End();
  bool IsActivate() const;                                // false: it may be fired
  void SetProjectileAtkAttr(EProjectileAtkAttr atkAttr);  // its child's, too

  void OnCreated() override;
  void OnTriggerBegin(const Touch& touch) override;
  void OnTriggerStay(const Touch& touch) override;
  void OnTriggerEnd(const Touch& touch) override;

 private:
  friend class ProjectileMgr;
  void Init();
  void StartProjectile();
  void Show();
  void HideNow(bool callBack);
  void Place(const Unit* anchor, const Projectile* parent);
  Routine EnableCollider(float delay);
  Routine DisableCollider(float delay);
  Routine DelayedHide();

  bool CheckLayer(std::uint32_t enemies, int layer) const;
  std::uint32_t TouchedLayers() const;
  void HandleContact(SceneObject& other);
  void CheckRaycastCollision();
  void OnHit(SceneObject& other);
  bool Damage(SceneObject& other);
  void TakeNextTarget();

  Routine FireChildLater();
  void FireChild();

  // One routine a kind
  Routine UpdateForward();
  Routine UpdateParabola();
  Routine UpdateZigzag();
  Routine UpdateEffect();
  Routine UpdateAnimationOnTarget();
  Routine UpdateHoming();
  Routine UpdateTargetListHoming();
  bool Flies() const;  // neither its owner nor the flight has ended
  void StartAt(Vec3 position);
  void MoveTo(Vec3 position);
  float StepTime() const;  // of the owner
  SceneObject* BoneOf(const Unit* unit) const;
  Vec3 AimedDirection(const SceneObject& axes) const;

  bool m_endUpdate = false, m_stopped = false;  // m_stopped: somebody ended the flight from outside
  float m_time = 0, m_t = 0;
  double m_dotTime = 0;  // in real time: when the present interval began
  bool mbFirstHitCheck = false;
  std::vector<Ref<SceneObject>> mListDotTarget, mListOnceTarget;  // inside now; damaged in this flight
  Ref<Body> m_rigidBody;
  Ref<BoxShape> m_boxCol;
  Ref<Particles> m_psMain;
  Ref<ProjectileParticle> m_projectileParticle;
  Ref<ClipPlayer> m_aniMain;
  bool m_hit = false;
  std::function<void()> m_onHit;  // at the next contact
  Ref<SoundClip> fxSndFire, fxSndHit;
  float m_minExtent = 0;
  Vec3 m_prevPos;
  Ref<Unit> m_owner;
  std::shared_ptr<sEvent> m_evt;
  sProjectileInfo m_info;
  Vec3 m_rootPos, m_parentRot, m_bonePos;
  Ref<UnitCollider> mTargetCollider;
  std::vector<Ref<UnitCollider>> mListTargetCollider;
  float mOriginalAtkRatio = 1;
};
DESCRIBE(Projectile, DontDestroyOnPlayDirector, main, audioPath, volume, damageType, atkRatio, AttackAttr,
         enableLayerEnemy, enableLayerFloor, enableLayerWall, collisionDelay, passEnemy, tick, type, value1, value2,
         accel, duration, prepareHoming, ease, onGround, ProjectileAtkAttr, homingRandomTarget, delayedHide, psHit,
         audioHitPath, volumeHit, ShakeDuration, ShakePower, ShakeSpeed, child, startChildType, startChildDelay,
         childIgnoreY)
