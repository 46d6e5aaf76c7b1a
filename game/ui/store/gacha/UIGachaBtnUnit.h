/*
 * Holds the parts of one draw button and the table rows that it was last set up with. The panel
 * hands it display row IDs through InitGachaBtnUnit and later reads the rows back. On a tap the
 * panel draws with the ticket row if there is one, else with the priced row. The first button's
 * priced row also gives the panel the name, the description and the odds to show.
 */
#pragma once
#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"

// One of the buttons of a draw: what it costs, that it is free, or the tickets that pay for it.
class UIGachaBtnUnit : public FUnit {
  CLASS(UIGachaBtnUnit, FUnit)
 public:
  Part<SceneObject> kBasic, kFree, kSale, kFreeRemain;
  Part<AtlasSprite> kDisabledSpr;
  Part<TextLabel> kNoLabel, kTextLabel, kFreeRemainTextLabel;
  Part<UIGoodsUnit> kBasicGoodsUnit, kSaleGoodsUnit;
  Part<TextLabel> kSaleRateLabel, kSaleValueLabel;
  Part<AtlasSprite> kMarkSpr;
  Part<SceneObject> kMileageObj;  // it brings supporter points
  Part<AtlasSprite> kMileageSpr;
  Part<SceneObject> kSRObj, kTicketObj;
  Part<TextureView> kTicketIconTex;
  Part<TextLabel> kTicketCntLabel;
  Part<SceneObject> kTicketInfoObj;
  Part<TextureView> kTicketNeedIconTex;
  Part<TextLabel> kTicketNeedCntLabel;

  void InitGachaBtnUnit(int displayid, bool baseshow);
  // Both IDs are those of display rows, not of stores. The panel passes 0 as ticketid for a draw
  // that has no ticket row beside it.
  void InitGachaBtnUnit(int displayid, int ticketid, bool baseshow);  // tickets take the price's place if there are any

  const GameClientTable::StoreDisplayGoods::Param* StoreDisplayTable() const { return _storedisplaytable; }
  const GameTable::Store::Param* StoreTable() const { return _storetable; }
  // Null if no ticket row is in use; the panel then falls back on StoreDisplayTable().
  const GameClientTable::StoreDisplayGoods::Param* StoreTicketDisplayTable() const { return _ticketStoredisplaytable; }
  const GameTable::Store::Param* StoreTicketTable() const { return _ticketStoreTable; }

 private:
  bool Begin(int displayid);  // false: there is no such draw
  void ShowCost();
  void ShowPrice();
  void ShowTimeToNextFree();
  void ShowSale(int rate);

  // These stay null until the button is set up, so whoever reads them has to check first.
  const GameClientTable::StoreDisplayGoods::Param* _storedisplaytable = nullptr;
  const GameTable::Store::Param* _storetable = nullptr;
  const GameClientTable::StoreDisplayGoods::Param* _ticketStoredisplaytable = nullptr;
  const GameTable::Store::Param* _ticketStoreTable = nullptr;
};
DESCRIBE(UIGachaBtnUnit, kBasic, kFree, kSale, kFreeRemain, kDisabledSpr, kNoLabel, kTextLabel, kFreeRemainTextLabel,
         kBasicGoodsUnit, kSaleGoodsUnit, kSaleRateLabel, kSaleValueLabel, kMarkSpr, kMileageObj, kMileageSpr, kSRObj,
         kTicketObj, kTicketIconTex, kTicketCntLabel, kTicketInfoObj, kTicketNeedIconTex, kTicketNeedCntLabel)
