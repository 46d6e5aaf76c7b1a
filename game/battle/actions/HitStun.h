#pragma once
#include "game/battle/actions/ActionHitBase.h"

// Stunned or groggy. Any hit ends a stun, none a groggy one.
class HitStun : public ActionHitBase {
  CLASS(HitStun, ActionHitBase)
 public:
  HitStun();
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnUpdating(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;

  void Terminate();                     // at the next frame
  void ChangeDuration(float duration);  // seconds, from now on

 private:
  float mOriginalDuration = 0;  // none until the first stun
  bool mGroggy = false;
  float mReduceTime = 0;
};
