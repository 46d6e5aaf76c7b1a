/*
 * Shows what one ware for the room costs and buys it for room points, another kind of goods, or
 * both. Show keeps the ware and the caller's screen, OnBtnBuy checks both costs and sends the
 * request, and OnBuy closes the popup and renews that screen. Until Show has run, the buy button
 * does nothing.
 */
#include "game/ui/store/UIBuyRoomPopup.h"

#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"

REGISTER_CLASS(UIBuyRoomPopup)

static std::string NameOfWare(const GameTable::StoreRoom::Param& ware) {
  // A row that isn't in its table gives an empty name instead of a null access.
  const auto name = [](const auto* row) { return row ? Text(row->Name) : std::string(); };
  const GameTable& tables = Tables::Game();
  switch (static_cast<eREWARDTYPE>(ware.ProductType)) {
    case eREWARDTYPE::ROOMTHEME:
      return name(tables.FindRoomTheme(ware.ProductIndex));
    case eREWARDTYPE::ROOMFUNC:
      return name(tables.FindRoomFunc(ware.ProductIndex));
    case eREWARDTYPE::ROOMACTION:
      return name(tables.FindRoomAction(ware.ProductIndex));
    case eREWARDTYPE::ROOMFIGURE:
      return name(tables.FindRoomFigure(ware.ProductIndex));
    default:
      return "";
  }
}

void UIBuyRoomPopup::Show(FComponent& parentComponent, const GameTable::StoreRoom::Param& ware,
                          const std::string& iconPath) {
  m_parentComponent = &parentComponent;
  // Just the address is kept, so the row has to outlive the popup.
  m_param = &ware;
  buyWithImg.Show(!iconPath.empty());
  buyWithText.Show(iconPath.empty());
  FLocalizeString::SetLabel(iconPath.empty() ? lbNameWithText : lbNameWithImg, NameOfWare(ware));
  if (!iconPath.empty()) texRoom->texture = LoadIcon(iconPath);

  // A cost of 0 hides its part: a ware for 0 room points and 500 goods shows the goods alone.
  goRoomPoint.Show(ware.NeedRoomPoint > 0);
  UIGoodsUnit::ShowPrice(lbRoomPoint, eGOODSTYPE::ROOMPOINT, ware.NeedRoomPoint);
  goGoods.Show(ware.PurchaseValue > 0);
  const auto kind = static_cast<eGOODSTYPE>(ware.PurchaseType);
  sprGoods->sprite = GameSupport::GetGoodsIconName(kind, true);
  UIGoodsUnit::ShowPrice(lbGoods, kind, ware.PurchaseValue);
  SetUIActive(true, true);
}

void UIBuyRoomPopup::OnBtnBuy() {
  if (bClose() || !m_param) return;
  // Room points are checked first, and the goods only if those suffice. Nothing is sent unless
  // both checks pass.
  if (GameSupport::IsCheckGoods(eGOODSTYPE::ROOMPOINT, m_param->NeedRoomPoint) &&
      GameSupport::IsCheckGoods(static_cast<eGOODSTYPE>(m_param->PurchaseType), m_param->PurchaseValue))
    GameInfo::Instance().Send_RoomPurchase(m_param->ID, Bound(this, &UIBuyRoomPopup::OnBuy));
}

void UIBuyRoomPopup::OnBuy(int result, const PktMsgType*) {
  // After a failure the popup stays open and the parent is left as it was.
  if (result != 0) return;
  OnClickClose();
  if (m_parentComponent) m_parentComponent->Renewal(true);
}
