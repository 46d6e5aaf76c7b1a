#pragma once
#include "game/battle/actions/ActionBase.h"

class BattleAreaManager;
class Director;
class Player;

// The ultimate skill: the battle freezes for a cut scene, then one blow hits every target.
class ActionUSkillBase : public ActionBase {
  CLASS(ActionUSkillBase, ActionBase)
 public:
  ActionUSkillBase();
  void Init(int tableId, const SkillRows& extraRows) override;  // mTableId is set before
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnDisabled() override;
  virtual void LoadEffect() = 0;  // sets mCameraEffId and mGroundEffId
  virtual void ForceEnd() {}
  virtual Routine EndUSkill();

  void EndDirector();
  void ResetBT();

 protected:
  void FaceEnemies();  // back where she stood, with the camera on them
  float UltimatePower() const;
  float PlayEndEffects();  // seconds
  void GoOn();
  void Strike();

  Ref<Player> mOwnerPlayer;
  const GameTable::CharacterSkillPassive::Param* mParam = nullptr;
  int mTableId = 0;
  float mHitTime = 1;  // seconds of the end effect before the blow
  Ref<Director> mDirector;
  Vec3 mOwnerPos;  // before the cut scene
  Quat mOwnerRot;
  Ref<BattleAreaManager> mBattleAreaMgr;
  int mCameraEffId = 0, mGroundEffId = 0;
  Vec3 mCenterPos;  // of the enemies, at her height

 private:
  std::vector<Ref<Unit>> m_onOtherSide;  // an arena opponent's enemies, whom her scene shows as such
};
