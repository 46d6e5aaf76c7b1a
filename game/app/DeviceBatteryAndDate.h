#pragma once
#include "engine/scene/Component.h"

class AtlasSprite;
class TextLabel;
class UIGaugeUnit;

// The clock and the battery on a screen.
class DeviceBatteryAndDate : public Component {
  CLASS(DeviceBatteryAndDate, Component)
 public:
  Ref<TextLabel> kTimeLabel;
  Ref<UIGaugeUnit> kBatteryGauge;
  Part<AtlasSprite> kChargingSprite;

  void OnFrame() override;
};
DESCRIBE(DeviceBatteryAndDate, kTimeLabel, kBatteryGauge, kChargingSprite)
