#pragma once
#include "engine/scene/Component.h"

// Fills the texture or sprite on its object little by little.
class UIExTimeFillAmount : public Component {
  CLASS(UIExTimeFillAmount, Component)
 public:
  float time = 0.01f;  // what is added every hundredth of a second

  void SetFillAmountTime(float f);

 private:
  Routine Fill(float f);
};
DESCRIBE(UIExTimeFillAmount, time)
