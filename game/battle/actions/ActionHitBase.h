#pragma once
#include "game/battle/actions/ActionBase.h"

// What all reactions to a hit share: its effect, the animation of its direction and the pause frames.
class ActionHitBase : public ActionBase {
  CLASS(ActionHitBase, ActionBase)
 public:
  Ref<ActionHitBase> Parent;  // the unit's ActionHit

  void OnStart(ActionParam param) override;
  void OnUpdating(ActionParam param) override;
  void OnCancel() override;
  Routine StartCheckPauseFrame();
  void CheckPauseFrame();

 protected:
  void RestartPauseFrame();
  void PlayHitEffect();
  void StopPauseFrames();
  bool IsPlayerWithTree() const;

  // What entering a state of the reaction comes down to: its animation, unless a hit has just played another, and a
  // clock that starts anew.
  enum class eStart { Blended, AtOnce };
  bool Enter(eAnimation ani, eStart start, bool changeAni);

  std::shared_ptr<ActionParamHit> m_hitParam;
  eAnimation m_hitAni{};
  bool m_pauseFrame = false;  // begun for this hit
};
