#pragma once

// A compiled battle option.
struct sBattleOptionData {
  float targetValue = 0;
  float value3 = 0;
  bool buffIconFlash = true;
};
