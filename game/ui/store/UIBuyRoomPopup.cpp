#include "game/ui/store/UIBuyRoomPopup.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIBuyRoomPopup)

void UIBuyRoomPopup::Show(FComponent&, const GameTable::StoreRoom::Param&, const std::string&) {
  NOT_BUILT;
}
void UIBuyRoomPopup::OnBtnBuy() {
  NOT_BUILT;
}
void UIBuyRoomPopup::OnBuy(int, const PktMsgType*) {
  NOT_BUILT;
}
