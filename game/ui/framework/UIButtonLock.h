#pragma once
#include "engine/ui/Handlers.h"
#include "game/ui/framework/Screen.h"

// Keeps a button locked until the account has come far enough. The button's tap goes to OnClick_Button.
class UIButtonLock : public Component {
  CLASS(UIButtonLock, Component)
 public:
  NESTED_ENUM(eLOCKSHOWTYPE, std::int32_t, HIDE, LOCKICON)
  NESTED_ENUM(eLOCKCHECKTYPE, std::int32_t, RANK, CHAPTERCLEAR, STAGECLEAR)

  eLOCKSHOWTYPE kLockType = eLOCKSHOWTYPE::HIDE;
  eLOCKCHECKTYPE kCheckType = eLOCKCHECKTYPE::RANK;
  int kCheckValue = 0;  // a level or a stage
  Part<SceneObject> kLock;
  Part<TextLabel> kLockLabel;
  Handlers onClick;  // when it is open

  void Init();
  bool IsCheckLock() const;
  bool IsLock() const { return _block; }
  bool OnLock();  // tells the player why; false when it is open
  void OnClick_Button();

  void OnEnabled() override;

 private:
  std::string Reason(int rank, int chapter, int stage) const;  // by the text ids of the three kinds
  bool _block = false;
};
DESCRIBE(UIButtonLock, kLockType, kCheckType, kCheckValue, kLock, kLockLabel, onClick)
OPERATIONS(UIButtonLock, OnClick_Button)
