#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Maths.h"
#include "game/data/GameTable.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/FUnit.h"

class AtlasSprite;
class TextLabel;
class Texture;
class TextureView;

// An amount of goods with their icon: what the player owns, or a price.
class UIGoodsUnit : public FUnit {
  CLASS(UIGoodsUnit, FUnit)
 public:
  Part<AtlasSprite> kIconSpr;
  Part<TextLabel> kTextLabel;
  Part<TextureView> kIconTexture;  // in place of the sprite when the price is an item

  void InitGoodsUnit(eGOODSTYPE etype, std::int64_t num, bool bcheck, bool bsale);  // bcheck: red when it isn't owned
  void InitGoodsUnit(eGOODSTYPE etype, std::int64_t num, std::int64_t max);
  void ShowOwned(eGOODSTYPE etype);                              // what the account has of them
  void ShowField(bool shown);                                    // with all that the object above holds
  void InitGoodsUnit(const GameTable::Store::Param& storedata);  // its price
  void InitGoodsUnit_EventStore();
  void InitGoodsUnitTexture(Texture* iconTexture, std::int64_t num, Colour fontColor);
  void SetText(const std::string& text);
  void SetText(std::int64_t num, std::int64_t max);
  void SetIcon(eGOODSTYPE etype);
  static void ShowPrice(const Part<TextLabel>& label, eGOODSTYPE etype, std::int64_t num);  // red when it isn't owned

 private:
  bool ShowItemIcon(int tableid);
};
DESCRIBE(UIGoodsUnit, kIconSpr, kTextLabel, kIconTexture)
