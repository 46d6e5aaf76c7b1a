#pragma once
#include <string>

#include "game/data/ServerData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/store/gacha/UIGachaPanel.h"

// A banner in the lobby, a tab of the draws, or a package in its shop.
class UIBannerSlot : public FSlot {
  CLASS(UIBannerSlot, FSlot)
 public:
  NESTED_ENUM(ePosType, std::int32_t, None = -1, Event, Banner, Gacha, Package)
  Part<TextureView> kBannerTex;  // of the server's lists
  Part<AtlasSprite> kBannerSpr;  // in its place
  Part<TextureView> kIconTex;    // or the store's picture of a package
  Part<TextLabel> kNameLabel;    // where the picture doesn't say it
  Part<AtlasSprite> kLoadingSpr, kSelSpr, kNoticeSpr;
  Part<SceneObject> kCompleteObj;  // the player has it
  Part<AtlasSprite> kDesireIconSpr;
  Part<SceneObject> kDesireGaugeObj;
  Part<UIGaugeUnit> kDesireGaugeUnit;
  Part<SceneObject> kDesireGaugeMaxEff;

  void UpdateSlot(ePosType pos, int index, const std::shared_ptr<BannerData>& banner);
  void UpdateSlot(ePosType pos, int index, const UIGachaPanel::GachaTabParam& tab);
  void UpdateSlot(ePosType pos, int index, int sel, const GameClientTable::StoreDisplayGoods::Param& package);
  void OnClick_Slot();

 private:
  void Begin(ePosType pos, int index);
  void NameDraws(std::string_view type, bool pictured);
  void ShowMarks(const UIGachaPanel::GachaTabParam& tab);
  UIGachaPanel* Draws() const { return ParentGO ? ParentGO->Own<UIGachaPanel>() : nullptr; }

  ePosType _pos = ePosType::None;
  int _index = -1;
  std::shared_ptr<const BannerData> _bannerdata;
};
DESCRIBE(UIBannerSlot, kBannerTex, kBannerSpr, kIconTex, kNameLabel, kLoadingSpr, kSelSpr, kNoticeSpr, kCompleteObj,
         kDesireIconSpr, kDesireGaugeObj, kDesireGaugeUnit, kDesireGaugeMaxEff)
OPERATIONS(UIBannerSlot, OnClick_Slot)
