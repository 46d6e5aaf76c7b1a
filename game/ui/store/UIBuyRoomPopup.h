#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct PktMsgType;

// Asks whether to buy something for the figure room, checks the goods and buys it.
class UIBuyRoomPopup : public FComponent {
  CLASS(UIBuyRoomPopup, FComponent)
 public:
  // With a picture or without
  Part<SceneObject> buyWithImg;
  Part<TextLabel> lbNameWithImg;
  Part<TextureView> texRoom;
  Part<SceneObject> buyWithText;
  Part<TextLabel> lbNameWithText;
  // What it costs
  Part<SceneObject> goRoomPoint;
  Part<TextLabel> lbRoomPoint;
  Part<SceneObject> goGoods;
  Part<AtlasSprite> sprGoods;
  Part<TextLabel> lbGoods;

  // Opens it. The parent is renewed after a purchase; the picture lies below "Icon/".
  void Show(FComponent& parentComponent, const GameTable::StoreRoom::Param& ware, const std::string& iconPath = {});
  void OnBtnBuy();
  void OnBtnCancel() { OnClickClose(); }

 private:
  void OnBuy(int result, const PktMsgType* pktmsg);

  Ref<FComponent> m_parentComponent;
  const GameTable::StoreRoom::Param* m_param = nullptr;
};
DESCRIBE(UIBuyRoomPopup, buyWithImg, lbNameWithImg, texRoom, buyWithText, lbNameWithText, goRoomPoint, lbRoomPoint,
         goGoods, sprGoods, lbGoods)
OPERATIONS(UIBuyRoomPopup, OnBtnBuy, OnBtnCancel)
