#pragma once
#include "game/battle/actions/ActionBase.h"
#include "game/battle/unit/Animations.h"

class Player;

// Walks and runs along the stick; a run ends in a slide.
class ActionMoveByDirection : public ActionBase {
  CLASS(ActionMoveByDirection, ActionBase)
 public:
  // Set by the template
  eAnimation moveAni = eAnimation::Run, walkAni = eAnimation::Walk;
  eAnimation stopAni{};  // none: no slide

  bool SkipStopAni = false;
  bool isSprint = false;  // runs

  ActionMoveByDirection();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  virtual void SetDirection(Vec3& inputDir, float& walkRatio, float slowValue);
  virtual void SetDirectionInPVPMode();
  virtual void Turn();  // toward her way
  void RestoreMoveAni();
  bool Moves() const;  // until the stick is let go

 protected:
  Vec3 TakeDirection();  // of the stick, which sets her own way in the world

  Ref<Player> mOwnerPlayer;
  std::shared_ptr<ActionParamMoveByDirection> mParamMoveByDir;
  eAnimation mOriginalMoveAni{}, mOriginalWalkAni{};
  Vec3 mDir;  // in the world
  bool mbCameraAnimationInPlayer = false;
};
DESCRIBE(ActionMoveByDirection, moveAni, walkAni, stopAni)
