#pragma once
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"

class ActionMoveByDirection;
class DroneUnit;

// The engineer. Her drone shoots while her attack button is held, or by itself, and she dances to it: she goes through
// attack animations of her own as long as it fires.
class Dalva : public Player {
  CLASS(Dalva, Player)
 public:
  std::vector<eAnimation> DefaultAttackAnis;  // in this order; the last one goes on. Set by the template

  int CurAtkAniIndex = 0;
  float CheckTime = 0;  // seconds that this animation has run
  bool IsDroneDefaultAttack = false;
  Ref<DroneUnit> Drone;

  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void OnGameStart() override;
  void OnMissionStart() override;
  void OnEndGame() override;
  void OnFixedStep() override;
  void OnAfterChangeWeapon() override;
  void OnAfterCreateInPVP() override;
  void OnAfterPVPBattle() override;
  bool Shoots() const override { return true; }
  void OnEventAtk() override;
  void OnEventAtkPressStart() override;
  void OnEventAtkTouchEnd() override;
  void SetAutoMove(bool on) override;

  void CheckDalvaAttack();  // what her attack skill makes of the drone
  void SetDroneInitialPos();
  void EndDroneAttack();
  bool IsCurrentAniAttack() const;

 private:
  void TakeDroneOfWeapon();
  void CloneWeaponUnits();
  bool FightHasEnded() const;
  bool IsHeldBack() const;
  bool DroneFires();
  void Dance();
  void PlayAttackAni(int index);

  float mAniLength = 0;
  bool mbDroneAutoAttack = false, mbHasAutoMove = false;
  float mDroneAddedAttackRatio = 0, mDroneAttackRatio = 1;
  Ref<ActionMoveByDirection> mActionMove;
  Ref<ActionSelectSkillBase> mActionHomingAtk;
};
DESCRIBE(Dalva, DefaultAttackAnis)
OPERATIONS(Dalva, CheckDalvaAttack)
