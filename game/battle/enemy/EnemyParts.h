#pragma once
#include <vector>

#include "game/battle/enemy/Enemy.h"

class AimLock;
class CapsuleShape;
class SoundClip;

// A piece of a boss that is an enemy of its own: it hangs on a bone, aims at the target, and blows apart when the boss
// is hurt enough.
class EnemyParts : public Enemy {
  CLASS(EnemyParts, Enemy)
 public:
  // One piece that can fly off.
  class Part : public Component {
    CLASS(Part, Component)
   public:
    Ref<Particles> psDestroy;  // template of the effect at the place where it breaks off

    void OnCreated() override;
    void Init(Unit* owner);
    void AddForce(Vec3 originPos, float speed);

   private:
    Ref<Unit> m_owner;
    Ref<SceneObject> m_parent;
    Ref<Body> m_rigidBody;
    Ref<CapsuleShape> m_capsuleCol;
    std::vector<Ref<Material>> m_listMtrl;
    Ref<Particles> m_psDestroy;
  };

  std::string boneName;  // of the boss
  Ref<SoundClip> clipBlowUp;
  float blowUpHp = 0;     // percent of the boss's HP; 0 for never
  float blowUpPower = 5;  // speed of the flying parts

  bool hasParts() const { return !m_blowUp; }
  void ActiveConstraints(bool active);
  void InitParts(bool initChild);
  void SetConstraintsSource();
  void LockConstraints(bool locked);
  void BeginHit();
  void EndHit();
  void AddForceToParts(float force);
  void ShowParts();
  void HideParts();

  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void Activate() override;
  void Deactivate() override;
  void OnDie() override;
  void OnFixedStep() override;
  void OnAfterFrame() override;
  void SetParent(Enemy* parent) override;
  void Retarget() override;

 private:
  Ref<SceneObject> m_parentBone;
  std::vector<Ref<Part>> m_parts;
  std::vector<Ref<AimLock>> m_aimConsts;
  std::vector<Quat> m_listAimRot;
  bool m_activeConsts = false;
  bool m_blowUp = false;
};
DESCRIBE(EnemyParts::Part, psDestroy)
DESCRIBE(EnemyParts, boneName, clipBlowUp, blowUpHp, blowUpPower)
