#pragma once
#include "game/app/Singletons.h"

// Plays the particle effects that the tables name.
class EffectManager : public FMonoSingleton<EffectManager> {
  CLASS(EffectManager, FMonoSingleton<EffectManager>)
 public:
  void Release();
};
