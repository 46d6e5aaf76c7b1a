#include "game/ui/framework/UIGoodsUnit.h"

#include "engine/base/Log.h"
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/TextLabel.h"
#include "engine/ui/TextureView.h"

REGISTER_CLASS(UIGoodsUnit)

void UIGoodsUnit::InitGoodsUnit(eGOODSTYPE, std::int64_t, bool, bool) {
  NOT_BUILT;
}
void UIGoodsUnit::InitGoodsUnit(eGOODSTYPE, std::int64_t, std::int64_t) {
  NOT_BUILT;
}
void UIGoodsUnit::InitGoodsUnit(const GameTable::Store::Param&, const StoreSaleData*) {
  NOT_BUILT;
}
void UIGoodsUnit::InitGoodsUnit_EventStore() {
  NOT_BUILT;
}
void UIGoodsUnit::InitGoodsUnitTexture(Texture*, std::int64_t, Colour) {
  NOT_BUILT;
}
void UIGoodsUnit::SetText(const std::string&) {
  NOT_BUILT;
}
void UIGoodsUnit::SetText(std::int64_t, std::int64_t) {
  NOT_BUILT;
}
void UIGoodsUnit::SetIcon(eGOODSTYPE) {
  NOT_BUILT;
}
