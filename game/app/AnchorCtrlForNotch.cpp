/*
 * Moves side anchors inwards and places two black panels when the mode asks for it and the device
 * is one of the two models. The anchors are switched off at creation, so that their offsets can
 * change before they are switched on again.
 */
#include "game/app/AnchorCtrlForNotch.h"

#include "engine/render/Screen.h"
#include "engine/services/Device.h"
#include "engine/ui/EdgeAnchor.h"

REGISTER_CLASS(AnchorCtrlForNotch)

bool AnchorCtrlForNotch::IsiPhoneX() {
  const std::string& model = Device::Current().model;
  return model == iPhoneX_Identifier_A || model == iPhoneX_Identifier_B;
}

void AnchorCtrlForNotch::OnCreated() {
  for (const Ref<EdgeAnchor>& anchor : anchorList)
    if (anchor) anchor->SwitchOn(false);
}

void AnchorCtrlForNotch::OnFirstFrame() {
  if (mode != RatioMode::FitToNotch || !IsiPhoneX()) return;
  Run(Reposition());
  SwitchOn(false);
}

Routine AnchorCtrlForNotch::Reposition() {
  co_yield EndOfFrame();
  for (const Ref<EdgeAnchor>& anchor : anchorList) {
    if (!anchor) continue;
    float across = ShareOf(anchor->side).x;
    // Anchors in the middle keep their offset.
    if (across == 0) anchor->pixelOffset.x += moveAmount;
    if (across == 1) anchor->pixelOffset.x -= moveAmount;
    anchor->SwitchOn(true);
  }
  // The panels' positions count in units of a 720 high layout. A 2436 by 1125 screen has a scale
  // of 1.5625, so side is 779.5 - 57.6, about 722.
  float scale = static_cast<float>(Screen::Height()) / 720;
  float side = static_cast<float>(Screen::Width()) / scale * 0.5f - moveAmount / scale;
  blackPanel_L->SetLocalPosition({-side, 0, 0});
  blackPanel_R->SetLocalPosition({side, 0, 0});
  Screen::TellSize();
}
