#pragma once
#include "game/ui/framework/Screen.h"

// A bar of whole numbers, whose changes are followed by a second bar. A large value may be a stack of bars ("x 3").
class UIHPGaugeUnit : public FUnit {
  CLASS(UIHPGaugeUnit, FUnit)
 public:
  Part<AtlasSprite> kBGSpr, kGaugeRemainSpr, kGaugeSpr;
  Part<AtlasSprite> kSubSpr, kAddSpr;  // what was lost, and what will be gained
  Part<TextLabel> kLabel;
  bool kMax = false;                   // the text names the maximum, too
  float kUpSpeed = 1, kDownSpeed = 1;  // seconds; 0: at once
  bool _isAccGauge = false;            // a stack of bars
  int _accGaugeMax = 0;                // value of one bar

  int Now() const { return _nowValue; }
  int Max() const { return _maxValue; }
  void InitUIGaugeUnit(int now, int max) { Set(now, max, false); }
  void Set(int now, int max, bool isAcc);  // without a movement
  void Add(int addValue);
  void Sub(int subValue);  // raises it by a negative value

 private:
  int _nowValue = 0, _maxValue = 0;
};
DESCRIBE(UIHPGaugeUnit, kBGSpr, kGaugeRemainSpr, kGaugeSpr, kSubSpr, kAddSpr, kLabel, kMax, kUpSpeed, kDownSpeed,
         _isAccGauge, _accGaugeMax)
