#pragma once
#include <cstdint>
#include <memory>

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class AtlasSprite;
class Player;
class UIGamePlayPanel;
enum class eEventType : std::int32_t;
struct InputEvent;

// Turns what the player does in a battle into events for the heroine.
class InputController : public Component {
  CLASS(InputController, Component)
 public:
  InputController();

  NESTED_ENUM(ELockBtnFlag, std::int32_t, NONE = 0, ATTACK = 2, DASH = 4, WEAPON = 8, USKILL = 16, SUPPORTER = 32)
  friend constexpr ELockBtnFlag operator|(ELockBtnFlag a, ELockBtnFlag b) { return ELockBtnFlag(+a | +b); }
  static constexpr auto LOCK_ALL = static_cast<ELockBtnFlag>(62);

  static inline float MAX_THUMB_RADIUS = 0.25f;  // how far the thumb goes, in the interface's world
  static inline float MIN_MOVE_DISTANCE = 60;    // a direction shorter than that is none

  ELockBtnFlag LockBtn{};
  bool LockUSkill = false;  // besides LockBtn: a supporter's picture is shown
  bool LockPause = false;   // Pause does nothing
  bool isPause = false;

  void Init(int directionCount, UIGamePlayPanel* uiGamePlayPanel);
  void SetOwner(Player* player);
  void SendEvent(eEventType type, bool skipRunStop);
  void CommandDirection(Vec3 dir);
  Vec3 GetDirection() const;     // in the world, of length 1
  Vec3 GetRawDirection() const;  // of the stick: x right, y up
  bool HasDirection() const { return mStartCtrl; }
  bool Pause(bool pause);
  void LockDirection(bool lockDirection) { mLockDirection = lockDirection; }
  void LockBtnFlag(ELockBtnFlag flag) { LockBtn = flag; }
  bool IsLocked(ELockBtnFlag button) const {
    return +LockBtn & +button || (LockUSkill && button == ELockBtnFlag::USKILL);
  }
  bool Takes(ELockBtnFlag button) const { return !Waits() && !IsLocked(button); }
  void ResetBeforeDir();
  void InitPos();
  void EndInput();
  void Reset();
  void Active() { object().SwitchOn(true); }
  void Inactive() { object().SwitchOn(false); }

  void OnBtnAttack();
  void OnBtnJump();
  void OnBtnDash();
  void OnBtnChargeAttackStart();
  void OnBtnChargeAttackEnd();
  void OnBtnGestureSkill();
  void OnBtnAtkPressStart();
  void OnBtnAtkTouchEnd();
  void OnBtnUltimateSkill();

  void OnFrame() override;

 private:
  void BindKeys(UIGamePlayPanel& panel);
  void BindButtons(UIGamePlayPanel& panel);
  bool SteerByTouch();
  bool SteerByKeys();
  void ShowThumb(Vec3 position);
  void SendButton(eEventType type, ELockBtnFlag lockedBy);
  bool Waits() const;

  int directionCount = 0;
  Ref<SceneObject> m_root;
  Part<AtlasSprite> m_imgBg, m_imgThumb;
  Ref<Player> mOwner;
  std::shared_ptr<InputEvent> mInputEvent;
  int mCurFingerId = -1;  // the finger that steers; -1: none
  Vec3 mDir, mBeforeDir;  // of the stick: now, and as last sent
  bool mStartCtrl = false;
  Vec3 mThumbPos;  // from the stick's centre, in the interface's world
  bool mLockDirection = false;
};
