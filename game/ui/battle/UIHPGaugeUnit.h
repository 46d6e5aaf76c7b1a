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

  void OnFixedStep() override;
  void OnDisabled() override;

 private:
  void Split();
  void Replay();
  void Animate(int target, float duration);
  void StopAnimation();
  void Settle();
  void Draw(const Part<AtlasSprite>& sprite, int value) const;
  void DrawLabel(int value) const;
  void DrawBar() const;

  int _nowValue = 0, _maxValue = 0;
  Ref<ValueBar> kSlider;    // of a stack: the bar in front
  bool bSubAction = false;  // what moves is a loss
  RoutineHandle m_cr;
  bool _draws = false;                                  // a movement was begun, and may go on
  int kGageAllGainExp = -1;                             // the value that is drawn now
  int _accGaugeCount = 0;                               // full bars behind the one in front
  int _remainValueCurrent = 0, _remainValueBefore = 0;  // value of the bar in front: now, and before the last change
};
DESCRIBE(UIHPGaugeUnit, kBGSpr, kGaugeRemainSpr, kGaugeSpr, kSubSpr, kAddSpr, kLabel, kMax, kUpSpeed, kDownSpeed,
         _isAccGauge, _accGaugeMax)
