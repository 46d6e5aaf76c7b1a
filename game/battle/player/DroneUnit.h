#pragma once
#include "game/battle/unit/Unit.h"

class ModelPart;
class PositionTween;

// A small flying unit that belongs to another one: it keeps its place beside the owner, turns to the nearest enemy and
// attacks. It is never hit.
class DroneUnit : public Unit {
  CLASS(DroneUnit, Unit)
 public:
  NESTED_ENUM(eDroneType, std::int32_t, None, ByCharacter, BySupporter)

  // What a skill that makes drones keeps of each.
  struct sDroneData {
    Ref<DroneUnit> Drone;
    int Index = -1;
    bool IsInit = false;
    RoutineHandle CrAppear;
  };

  eDroneType DroneType{};
  Ref<Unit> Owner;
  Ref<ModelPart> Mesh;         // hidden while it comes and goes
  float Tick = 0;              // seconds between two hits of the laser
  Ref<SceneObject> LaserProp;  // the laser comes out of it

  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void Deactivate() override;
  void OnDestroyed() override;
  UnitCollider* GetMainTargetCollider(bool onlyEnemy, float checkDist, bool skipHasShieldTarget, bool onlyAir) override;
  bool OnHit(Unit&, eToExecuteType, AniEventRef, float, bool&, eHitState&, Projectile*, bool) override { return false; }

  void SetDroneUnit(eDroneType type, Unit* owner, int index, float lifeTime, float tick);
  void SetAttackPower(float attackPower) { m_attackPower = attackPower; }
  void SetTweenToPos(Vec3 toPos);
  void UpdateMovement(Unit* target);  // once a fixed step
  Routine AppearForSupporter();
  Routine UpdateLife();

 private:
  Vec3 PlaceBesideOwner() const;
  void ShowAppearEffect(Vec3 position);

  int mIndex = -1;      // its place beside the owner: -1 the heroine's drone, 0 and 1 those of a supporter
  float mLifeTime = 0;  // seconds; 0 for no limit
  Ref<Particles> mEffAppear;
  Ref<PositionTween> mTweenPos;  // it hovers
};
