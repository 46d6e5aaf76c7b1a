#pragma once
#include "game/battle/unit/Unit.h"
#include "game/data/GameTable.h"

class SceneLight;

// A heroine outside battle. In the lobby she stands about and answers taps; without an animation to begin with she
// plays only what her owner starts, and settles behind it.
class LobbyPlayer : public Unit {
  CLASS(LobbyPlayer, Unit)
 public:
  Vec3 LobbyPos{-0.2f, 0, 0.65f};    // in the lobby
  float LobbyRenderCamSize = 0.88f;  // of the camera that shows her in a screen
  Ref<SceneLight> CharLight;
  float IDLE_INIT_TIME = 15;  // seconds
  float IDLE_TIME_RAND_MIN = 15, IDLE_TIME_RAND_MAX = 35;

  using Base::Init;
  void Init(eAnimation animation);  // None: only what her owner starts
  void Touch();
  void CharLight_On();
  void CharLight_Off();
  float NextAniRandTime() const;

  void SetData(int tableId) override;
  void OnFixedStep() override;

 private:
  void PlayWithFace(eAnimation animation, eFaceAnimation face);
  void StandAbout();
  void Settle();

  const GameTable::Character::Param* mData = nullptr;
  eAnimation mCurAni{};  // None: her owner's
  float mCheckTime = 0, mAniRandTime = 0;
};
DESCRIBE(LobbyPlayer, LobbyPos, LobbyRenderCamSize, CharLight, IDLE_INIT_TIME, IDLE_TIME_RAND_MIN, IDLE_TIME_RAND_MAX)
