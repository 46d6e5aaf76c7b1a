/*
 * Shows an amount of goods, a price or a plain text beside a fitting icon. The icon is either a
 * sprite or a texture in the same place, and the methods that set one up switch the other off.
 * Units are used again for different contents, so what a former call left on must be switched off
 * or written over. Colours for missing goods and sales come from the text format that FormatFor
 * picks, not from the label's own colour.
 */
#include "game/ui/framework/UIGoodsUnit.h"

#include <cstdlib>

#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/ServerData.h"
#include "game/data/StoreData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/WidgetExtensions.h"

REGISTER_CLASS(UIGoodsUnit)

static constexpr int kFull = 277;

// Picks the text that the amount is set into. The order matters: GOODS is never checked, a missing
// amount goes before a sale, and a sale of 0 gets the ordinary format when checked.
static int FormatFor(eGOODSTYPE etype, std::int64_t num, bool bcheck, bool bsale) {
  if (etype == eGOODSTYPE::GOODS) return +eTEXTID::GOODSTEXT_W;
  if (!bcheck) return bsale ? +eTEXTID::GREEN_TEXT_COLOR : +eTEXTID::GOODSTEXT;
  // A price may come as a negative number: -300 is checked as 300, though the label is still given
  // -300.
  const std::int64_t amount = std::abs(num);
  if (!GameInfo::Instance().UserData().IsGoods(etype, amount)) return +eTEXTID::GOODSTEXT_R;
  return bsale && amount > 0 ? +eTEXTID::GREEN_TEXT_COLOR : +eTEXTID::GOODSTEXT_W;
}

void UIGoodsUnit::InitGoodsUnit(eGOODSTYPE etype, std::int64_t num, bool bcheck, bool bsale) {
  SetIcon(etype);
  WidgetExtensions::SetActive(kTextLabel, true);
  FLocalizeString::SetLabel(kTextLabel, FormatFor(etype, num, bcheck, bsale), {num});
}

void UIGoodsUnit::ShowPrice(const Part<TextLabel>& label, eGOODSTYPE etype, std::int64_t num) {
  // Checked and never on sale, so the format tells only whether the goods are owned.
  FLocalizeString::SetLabel(label, FormatFor(etype, num, true, false), {num});
}

void UIGoodsUnit::InitGoodsUnit(eGOODSTYPE etype, std::int64_t num, std::int64_t max) {
  WidgetExtensions::SetActive(kIconTexture, false);
  // Only these three types choose a sprite here; for others the present one stays.
  if (etype == eGOODSTYPE::FRIENDPOINT) kIconSpr->sprite = "Goods_FP";
  if (etype == eGOODSTYPE::BP) kIconSpr->sprite = "Goods_TimeAttack";
  if (etype == eGOODSTYPE::AP) kIconSpr->sprite = "Goods_Ticket";
  SetText(num, max);
}

void UIGoodsUnit::ShowOwned(eGOODSTYPE etype) {
  // What the account owns needs no check against itself, so the plain format is used.
  InitGoodsUnit(etype, GameInfo::Instance().UserData().Goods[+etype], false, false);
}

void UIGoodsUnit::ShowField(bool shown) {
  // The parent is switched, not this object, so a unit without one is left as it is.
  if (SceneObject* field = object().parent()) field->SwitchOn(shown);
}

void UIGoodsUnit::InitGoodsUnit(const GameTable::Store::Param& storedata) {
  const eREWARDTYPE paid = static_cast<eREWARDTYPE>(storedata.PurchaseType);
  // Both icons go off first; SetIcon or ShowItemIcon then switches on the one that the price
  // needs.
  WidgetExtensions::SetActive(kIconTexture, false);
  WidgetExtensions::SetActive(kIconSpr, false);
  WidgetExtensions::SetActive(kTextLabel, true);
  // For another kind of payment no icon is shown and the label keeps its text.
  if (paid != eREWARDTYPE::GOODS && paid != eREWARDTYPE::ITEM) return;
  if (paid == eREWARDTYPE::GOODS)
    SetIcon(static_cast<eGOODSTYPE>(storedata.PurchaseIndex));
  else
    ShowItemIcon(storedata.PurchaseIndex);
  FLocalizeString::SetLabel(kTextLabel, +eTEXTID::GOODSTEXT_W, {GameSupport::PriceOf(storedata)});
}

void UIGoodsUnit::InitGoodsUnit_EventStore() {
  constexpr int kEventStoreItem = 38001;
  WidgetExtensions::SetActive(kTextLabel, true);
  WidgetExtensions::SetActive(kIconSpr, false);
  // If the table doesn't know the item, the label isn't written.
  if (!ShowItemIcon(kEventStoreItem)) return;
  // Stays 0 when the player has none of the item.
  int owned = 0;
  for (const auto& item : GameInfo::Instance().ItemList())
    if (item->TableID == kEventStoreItem) owned = item->Count;
  FLocalizeString::SetLabel(kTextLabel, +eTEXTID::GOODSTEXT_W, {owned});
}

// The item's icon takes the place of the sprite.
bool UIGoodsUnit::ShowItemIcon(int tableid) {
  WidgetExtensions::SetActive(kIconTexture, true);
  const GameTable::Item::Param* item = GameInfo::Instance().GameTable().FindItem(tableid);
  if (!item) return false;
  // The texture takes over the sprite's depth and position, so it is drawn where the sprite would
  // be. Hiding the sprite is left to the callers.
  kIconTexture->depth = kIconSpr->depth;
  kIconTexture->object().SetLocalPosition(kIconSpr->object().local().position);
  kIconTexture->texture = LoadIcon("Item/" + item->Icon);
  return true;
}

void UIGoodsUnit::InitGoodsUnitTexture(Texture* iconTexture, std::int64_t num, Colour fontColor) {
  WidgetExtensions::SetActive(kIconSpr, false);
  WidgetExtensions::SetActive(kIconTexture, true);
  WidgetExtensions::SetActive(kTextLabel, true);
  FLocalizeString::SetLabel(kTextLabel, +eTEXTID::GOODSTEXT, {num});
  // Here the colour is set on the label itself and stays there for later contents until it is set
  // again.
  kTextLabel->colour = fontColor;
  kIconTexture->texture = iconTexture;
}

void UIGoodsUnit::SetText(const std::string& text) {
  // A bare text stands alone, so both icons go off.
  WidgetExtensions::SetActive(kIconSpr, false);
  WidgetExtensions::SetActive(kIconTexture, false);
  WidgetExtensions::SetActive(kTextLabel, true);
  FLocalizeString::SetLabel(kTextLabel, text);
}

void UIGoodsUnit::SetText(std::int64_t num, std::int64_t max) {
  // At or above the limit the text for full is used: 120 of 100 counts as full, 99 of 100 shows
  // both numbers.
  FLocalizeString::SetLabel(kTextLabel, num >= max ? kFull : Phrase::kNumberOfMost, {num, max});
}

void UIGoodsUnit::SetIcon(eGOODSTYPE etype) {
  WidgetExtensions::SetActive(kIconTexture, false);
  kIconSpr->sprite = GameSupport::GetGoodsIconName(etype, true);
  // Goods without an icon name switch the sprite off instead of leaving an empty one.
  WidgetExtensions::SetActive(kIconSpr, !kIconSpr->sprite.empty());
}
