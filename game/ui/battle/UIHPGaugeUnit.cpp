/*
 * Draws a number as one bar, or as a stack of equal bars with the front one moving. Set puts a
 * value there at once; Add and Sub change it, show the gain or loss on a second bar and hand a
 * target to Animate. The routine started there just counts kGageAllGainExp towards the target,
 * while OnFixedStep draws that number and begins the next stretch of a stack. Settle jumps to the
 * end when the duration is zero or the gauge can't be seen.
 */
#include "game/ui/battle/UIHPGaugeUnit.h"

#include <algorithm>

#include "game/app/Utility.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/BattleHud.h"

REGISTER_CLASS(UIHPGaugeUnit)

// Splits the value of a stack into the bar in front and the full ones behind it.
void UIHPGaugeUnit::Split() {
  _remainValueBefore = _remainValueCurrent;
  const int value = std::max(_nowValue, 0), rest = _accGaugeMax > 0 ? value % _accGaugeMax : value;
  // A front bar that is exactly full stays full instead of turning into an empty one: with bars of
  // 100, 250 gives 50 with two behind, and 200 gives 100 with one behind.
  _remainValueCurrent = rest == 0 && value > 0 ? _accGaugeMax : rest;
  _accGaugeCount = _accGaugeMax > 0 ? (value - _remainValueCurrent) / _accGaugeMax : 0;
}

void UIHPGaugeUnit::Draw(const Part<AtlasSprite>& sprite, int value) const {
  const int whole = _isAccGauge ? _accGaugeMax : _maxValue;
  sprite->fill = whole > 0 ? static_cast<float>(value) / static_cast<float>(whole) : 0;
}
void UIHPGaugeUnit::DrawLabel(int value) const {
  if (_isAccGauge) {
    kLabel.Show(_accGaugeCount > 0);
    kLabel->SetText("x " + std::to_string(_accGaugeCount + 1));
  } else {
    kLabel->SetText(std::to_string(value) + (kMax ? " / " + std::to_string(_maxValue) : ""));
  }
}
void UIHPGaugeUnit::DrawBar() const {
  if (kSlider)
    kSlider->SetValue(_accGaugeMax > 0 ? static_cast<float>(_remainValueCurrent) / static_cast<float>(_accGaugeMax)
                                       : 0);
  Draw(kGaugeSpr, _isAccGauge ? _remainValueCurrent : _nowValue);
}

void UIHPGaugeUnit::Replay() {
  if (kLabel && kLabel->object().Live()) GameSupport::TweenerPlay(kLabel->object());
}

void UIHPGaugeUnit::Set(int now, int max, bool isAcc) {
  StopAnimation();
  _nowValue = now;
  _maxValue = max;
  // Once a stack, it stays one, even when InitUIGaugeUnit passes false.
  _isAccGauge |= isAcc;
  if (_isAccGauge) {
    kSlider = kGaugeSpr->Own<ValueBar>();
    Split();
  }
  kGaugeRemainSpr.Show(_isAccGauge && _accGaugeCount > 0);
  kSubSpr.Show(false);
  kAddSpr.Show(false);
  kGaugeSpr.Show(true);
  DrawBar();
  DrawLabel(now);
  kGageAllGainExp = _isAccGauge ? _remainValueCurrent : now;
}

void UIHPGaugeUnit::Add(int addValue) {
  _nowValue = std::min(_maxValue, _nowValue + addValue);
  if (_isAccGauge && addValue != 0) Split();
  const int target = _isAccGauge ? _remainValueCurrent : _nowValue;
  Draw(kAddSpr, target);
  kAddSpr.Show(true);
  kSubSpr.Show(false);
  bSubAction = false;
  if (kUpSpeed > 0)
    Animate(target, kUpSpeed);
  else
    Settle();
  Replay();
}

void UIHPGaugeUnit::Sub(int subValue) {
  if (subValue == 0) return;
  // The fill is copied before DrawBar shortens the front bar, so the second bar starts at the old
  // length.
  kSubSpr->fill = kGaugeSpr->fill;
  kSubSpr.Show(true);
  kAddSpr.Show(false);
  _nowValue -= subValue;
  if (_isAccGauge) Split();
  DrawBar();
  bSubAction = true;

  // A bar that is used up drains to its end before the next one shows.
  const bool usedUp = _isAccGauge && subValue > 0 && _remainValueBefore <= subValue;
  // With bars of 100, 250 minus 70 leaves 180: the front bar held 50, so the target is 0 first,
  // and OnFixedStep then goes from 100 to 80.
  const int target = usedUp ? 0 : _isAccGauge ? _remainValueCurrent : _nowValue;
  kGaugeSpr.Show(!usedUp);
  if (kDownSpeed > 0)
    Animate(target, kDownSpeed);
  else
    Settle();
  Replay();
}

void UIHPGaugeUnit::StopAnimation() {
  Utility::StopRoutine(*this, m_cr);
  _draws = false;
}
// Shows the final value without moving there. Called while the gauge is hidden, too.
void UIHPGaugeUnit::Settle() {
  StopAnimation();
  kGageAllGainExp = _isAccGauge ? _remainValueCurrent : _nowValue;
  kGaugeSpr.Show(true);
  kGaugeRemainSpr.Show(_isAccGauge && _accGaugeCount > 0);
  DrawBar();
  Draw(kSubSpr, kGageAllGainExp);
  DrawLabel(_nowValue);
}
void UIHPGaugeUnit::OnDisabled() {
  Base::OnDisabled();
  // A movement cut off by hiding is finished here, so the gauge doesn't come back with a half-way
  // value.
  if (_draws) Settle();
}
void UIHPGaugeUnit::Animate(int target, float duration) {
  StopAnimation();
  if (!object().Live() || !BattleHudShown()) return Settle();
  _draws = true;
  // The count starts from the number drawn now, so a change in mid-movement goes on from there.
  Run(Utility::UpdateRoutineValue(Bound(this, [this](int value) { kGageAllGainExp = value; }),
                                  static_cast<float>(kGageAllGainExp), static_cast<float>(target), duration),
      m_cr);
}

void UIHPGaugeUnit::OnFixedStep() {
  if (!_draws || kGageAllGainExp == -1) return;
  Draw(bSubAction ? kSubSpr : kGaugeSpr, kGageAllGainExp);
  if (_isAccGauge) {
    kGaugeRemainSpr.Show(_accGaugeCount > 0);
    if (kSlider) kSlider->marker.Show(kGageAllGainExp != _remainValueCurrent);
    if (kGageAllGainExp == 0 && _remainValueCurrent > 0) {
      kGaugeSpr.Show(true);
      // Animate starts from this number, so it has to be a full bar before the call.
      kGageAllGainExp = _accGaugeMax;
      Animate(_remainValueCurrent, kDownSpeed);
    }
  }
  DrawLabel(kGageAllGainExp);
}
