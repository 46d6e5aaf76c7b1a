/*
 * Shows the time and the battery's state, read anew in each frame; a label or gauge that isn't set
 * is skipped.
 */
#include "game/app/DeviceBatteryAndDate.h"

#include <cstdio>

#include "engine/base/DateTime.h"
#include "engine/services/Device.h"
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/TextLabel.h"
#include "game/ui/framework/UIGaugeUnit.h"

REGISTER_CLASS(DeviceBatteryAndDate)

void DeviceBatteryAndDate::OnFrame() {
  if (kTimeLabel) {
    DateTime now = DateTime::Now();
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d", now.hour(), now.minute());
    // Set only when it differs, so the label gets new text about once a minute.
    if (kTimeLabel->text != text) kTimeLabel->SetText(text);
  }
  if (kBatteryGauge) {
    const Device& device = Device::Current();
    kBatteryGauge->InitGaugeUnit(device.battery, 0);
    kBatteryGauge->kGaugeSpr->colour = device.charging ? Colour{0, 1, 0, 1} : Colour();
    kChargingSprite.Show(device.charging);
  }
}
