#pragma once
#include <string>

#include "game/data/ServerData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/store/gacha/UIGachaPanel.h"

// A banner in the lobby, in the gacha or among the packages.
class UIBannerSlot : public FSlot {
  CLASS(UIBannerSlot, FSlot)
 public:
  NESTED_ENUM(ePosType, std::int32_t, None = -1, Event, Banner, Gacha, Package)
  Part<TextureView> kBannerTex;  // downloaded
  Part<AtlasSprite> kBannerSpr, kSelSpr, kNoticeSpr, kDesireIconSpr;
  Part<SceneObject> kDesireGaugeObj;
  Part<UIGaugeUnit> kDesireGaugeUnit;
  Part<SceneObject> kDesireGaugeMaxEff;

  void UpdateSlot(ePosType pos, int index, const BannerData& banner);
  void UpdateSlot(ePosType pos, int index, const UIGachaPanel::GachaTabParam& tab);
  void OnClick_Slot();

 private:
  void ShowMarks(const UIGachaPanel::GachaTabParam& tab);
  UIGachaPanel* Draws() const { return ParentGO ? ParentGO->Own<UIGachaPanel>() : nullptr; }

  ePosType _pos = ePosType::None;
  int _index = -1;
};
DESCRIBE(UIBannerSlot, kBannerTex, kBannerSpr, kSelSpr, kNoticeSpr, kDesireIconSpr, kDesireGaugeObj, kDesireGaugeUnit,
         kDesireGaugeMaxEff)
OPERATIONS(UIBannerSlot, OnClick_Slot)
