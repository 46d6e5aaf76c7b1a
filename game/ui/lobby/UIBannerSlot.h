#pragma once
#include "game/data/ServerData.h"
#include "game/ui/framework/Screen.h"

// A banner in the lobby, in the gacha or among the packages.
class UIBannerSlot : public FSlot {
  CLASS(UIBannerSlot, FSlot)
 public:
  NESTED_ENUM(ePosType, std::int32_t, None = -1, Event, Banner, Gacha, Package)
  Part<TextureView> kBannerTex;  // downloaded
  Part<AtlasSprite> kBannerSpr;

  void UpdateSlot(ePosType pos, int index, const BannerData& banner);
  void OnClick_Slot();
};
DESCRIBE(UIBannerSlot, kBannerTex, kBannerSpr)
OPERATIONS(UIBannerSlot, OnClick_Slot)
