/*
 * Defines what a unit can ask of whatever steers it: a direction, as it came or worked up, and a
 * pause. The lock hooks do nothing until a subclass overrides them.
 */
#pragma once
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"
#include "game/data/SharedEnums.h"

// Whatever steers a unit.
class IUnitController : public Component {
  CLASS(IUnitController, Component)
 public:
  // Each value but NONE is a bit of its own, so ATTACK and DASH together make 6.
  NESTED_ENUM(ELockBtnFlag, std::int32_t, NONE = 0, ATTACK = 2, DASH = 4, WEAPON = 8, USKILL = 16, SUPPORTER = 32)
  NESTED_ENUM(eInputKind, std::int32_t, Default, Joystick, AI)

  bool LockPause = false;
  bool isPause() const { return m_pause; }
  eInputKind inputKind() const { return m_inputKind; }

  virtual bool Pause(bool pause) = 0;
  virtual bool HasDirection() const = 0;
  virtual Vec3 GetRawDirection() const = 0;
  virtual Vec3 GetDirection() const = 0;
  virtual void ResetBeforeDir() {}
  virtual void LockDirection(bool /*lockDirection*/) {}
  virtual void LockBtnFlag(ELockBtnFlag /*flag*/) {}

 protected:
  bool m_pause = false;
  Vec3 m_dir;
  eInputKind m_inputKind{};
};
