#pragma once
#include <array>

#include "game/data/GameClientTable.h"
#include "game/ui/framework/Screen.h"

// The draws for one kind of ticket.
class UIGachaTicketListSlot : public FSlot {
  CLASS(UIGachaTicketListSlot, FSlot)
 public:
  using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

  Part<TextureView> kTicketTex;
  Part<AtlasSprite> kBasicSpr;
  Part<TextLabel> kGachaTicketDescLabel, kGoodsTextLabel;
  // Of each button: how many it draws, its caption, and what covers it while tickets are missing.
  std::vector<Part<TextLabel>> kNoLabel, kTextLabel;
  std::vector<Part<SceneObject>> kDisabledSpr;

  void UpdateSlot(int index, const DisplayGoods* data1, const DisplayGoods* data2);
  void OnClick_GachaBtnUnit(int index);
  void OnClick_PercentageBtn();

 private:
  void InitBtn(std::size_t index);
  std::array<const DisplayGoods*, 2> _datalist{};
};
DESCRIBE(UIGachaTicketListSlot, kTicketTex, kBasicSpr, kGachaTicketDescLabel, kGoodsTextLabel, kNoLabel, kTextLabel,
         kDisabledSpr)
OPERATIONS(UIGachaTicketListSlot, OnClick_GachaBtnUnit, OnClick_PercentageBtn)
