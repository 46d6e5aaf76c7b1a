#pragma once
#include "game/battle/unit/CmptBase.h"

// The flight of its unit: up, over the top and down, by a gravity of its own.
class CmptJump : public CmptBase {
  CLASS(CmptJump, CmptBase)
 public:
  // Set by the template
  float m_jumpPower = 15;              // speed of take-off
  float m_shortJumpPowerRatio = 0.5f;  // of a bounce
  float m_slowFallingRatio = 0.015f;   // of gravity
  float m_slowFallingDuration = 1;     // seconds
  float m_fastFallGravityRatio = 5;

  float highest() const { return m_highest; }  // 0 at take-off, 1 at the top and from there on
  float jumpPower() const { return m_jumpPower; }
  float originalJumpPower() const { return m_originalJumpPower; }
  bool isHolding() const { return m_holding; }

  // A duration of 0 is the one that the template gives.
  void StartJump(float jumpPower, bool enableSlowFalling, float slowFallingDuration);
  void StartJump(bool enableSlowFalling, float slowFallingDuration);
  void StartShortJump(float shortJumpPowerRatio, bool enableSlowFalling, float slowFallingDuration);
  void StartBounding(float shortJumpPowerRatio);
  void Holding(float duration);  // it hangs in the air for so many seconds
  void Holding() { m_holding = true; }
  void EndHolding() { m_holding = false; }
  void SetFastFall();
  void EnableSlowFalling(bool enable, float slowFallingDuration);
  void StartSlowFalling();
  void UpdateJump();  // one fixed step
  void InitPos();
  void OnCreated() override;

 private:
  void InitJump(bool enableSlowFalling, float slowFallingDuration);
  Routine StopHolding(float duration);
  Routine RestoreGravity();

  bool m_jumping = false, m_slowFalling = false, m_holding = false;
  Vec3 m_jumpPos;  // the speed of the flight
  float m_gravityAcc = 1, m_holdingDuration = 0;
  float m_originalJumpPower = 0, m_originalslowFallingDurationn = 0;
  float m_highest = 0;
};
DESCRIBE(CmptJump, m_jumpPower, m_shortJumpPowerRatio, m_slowFallingRatio, m_slowFallingDuration,
         m_fastFallGravityRatio)
