#pragma once
#include <optional>
#include <string_view>

#include "game/battle/enemy/ai/BTNode.h"

class InputController;
enum class eAnimation : std::int32_t;

ENUM(eButtonType, std::int32_t, None, Attack, AttackHold, StartCharge, EndCharge, Dash, DashHold, WeaponSkill, USkill,
     SupporterSkill)

// Plays a heroine's gamepad: points the stick, presses one button, and waits as a player would.
class BTInput : public BTNode {
 public:
  using BTNode::BTNode;
  bool Set(std::string_view direction, std::string_view button, std::string_view repeat, std::string_view waitTime,
           std::string_view waitCutFrame, std::string_view waitAni, std::string_view highest,
           std::string_view minChargeTime, std::string_view maxChargeTime);
  Routine Invoke(BTRoot* root) override;

 private:
  eAnimation GetWaitAni(std::string_view name) const;
  std::optional<float> Press(InputController& pad);
  void StartWpnSkill();
  void StartSupporterSkill();

  eDirection mDirection{};
  eButtonType mButton{};
  bool mbRepeat = false;
  float mWaitTime = 0, mWaitAniTime = 0;  // seconds
  float mHeighest = 0;                    // share of a jump's rise to wait for
  float mMinChargeTime = 0, mMaxChargeTime = 0;
  eAnimation mWaitAni{};
};
