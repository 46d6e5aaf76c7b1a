#pragma once
#include "game/battle/actions/ActionBase.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/unit/State.h"

class Player;

// A short invincible burst: where the stick points, or backwards. Begun just before a blow or a shot lands, it slows
// time and hands over to the heroine's extreme evade.
class ActionDash : public ActionBase {
  CLASS(ActionDash, ActionBase)
 public:
  NESTED_ENUM(eState, std::int32_t, Start, Doing, End)

  // Set by the template
  bool ShowMeshOnFrontDash = true;  // a forward dash hides the model while it moves
  float DashSpeedRatio = 5, BackDashSpeedRatio = 3;
  float DashTime = 0.2f;  // seconds that it moves
  bool ReleaseSuperArmorAfterCutFrame = false;

  bool BlockEmergencyEvade = false;  // the last hit forbids the next dash
  Vec3 Dir;
  float CurDashSpeedRatio = 0;
  eAnimation CurAni = eAnimation::Dash;
  bool IsNoDir = false;  // backwards
  float DashDistance = 0;
  float SlowTime = 0;  // seconds of the slow motion just begun

  ActionDash();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;
  virtual bool ChangeStartState(bool changeAni);
  virtual float StartEvading();

  bool IsPossibleToDashAttack() const;
  float GetEvadeCutFrameLength() const;
  void InitChainCount() { mChainCount = 0; }
  bool GetEvadedProjectile();

 protected:
  void ChooseDirection();
  void LeaveAfterImage();
  void EvadePerfectly();
  void EvadeEmergency();
  void StopDash();

  Ref<Player> mOwnerPlayer;
  State mState;
  bool mEmergencyEvade = false;  // out of a flinch
  int mChainCount = 0;           // dashes in a row
};
DESCRIBE(ActionDash, ShowMeshOnFrontDash, DashSpeedRatio, BackDashSpeedRatio, DashTime, ReleaseSuperArmorAfterCutFrame)
