#include "game/ui/store/BuyPopup.h"

#include "game/app/AppMgr.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"

class UIBuyPopup : public FComponent {
  CLASS(UIBuyPopup, FComponent)
 public:
  BuyPopup::OnClickOKCallBack CallBackOK, CallBackCancel;
  Part<TextLabel> kGoodsLabel, kTextLabel;
  Part<TextureView> kItemTex;
  Part<UIGoodsUnit> kGoodsUnit;
  Part<AtlasSprite> kGoodsBGSpr;

  void InitBuyPopup(const std::string& text1, const std::string& text2);  // for nothing
  void ShowPrice(eREWARDTYPE rewardtype, eGOODSTYPE etype, std::int64_t count, bool isSale);

  void OnClick_BuyBtn() { CloseWith(CallBackOK); }
  void OnClick_CancelBtn() { OnClickClose(); }
  void OnClickClose() override { CloseWith(CallBackCancel); }

 private:
  void CloseWith(const BuyPopup::OnClickOKCallBack& answer);
};
DESCRIBE(UIBuyPopup, kGoodsLabel, kTextLabel, kItemTex, kGoodsUnit, kGoodsBGSpr)
OPERATIONS(UIBuyPopup, OnClick_BuyBtn, OnClick_CancelBtn)
REGISTER_CLASS(UIBuyPopup)

void UIBuyPopup::InitBuyPopup(const std::string& text1, const std::string& text2) {
  FLocalizeString::SetLabel(kGoodsLabel, text1);
  FLocalizeString::SetLabel(kTextLabel, text2);
  kItemTex.Show(false);
  kGoodsUnit.Show(false);
  kGoodsBGSpr.Show(false);
}

void UIBuyPopup::ShowPrice(eREWARDTYPE rewardtype, eGOODSTYPE etype, std::int64_t count, bool isSale) {
  kGoodsUnit.Show(true);
  kGoodsBGSpr.Show(true);
  if (rewardtype != eREWARDTYPE::ITEM) return kGoodsUnit->InitGoodsUnit(etype, count, false, isSale);
  kGoodsUnit->SetText(Text(+(isSale ? eTEXTID::GREEN_TEXT_COLOR : eTEXTID::GOODSTEXT), {count}));
  kItemTex.Show(true);
  if (const GameTable::Item::Param* item = Tables::Game().FindItem(+etype))
    kItemTex->texture = LoadIcon("Item/" + item->Icon);
}

void UIBuyPopup::CloseWith(const BuyPopup::OnClickOKCallBack& answer) {
  if (bClose()) return;
  const auto call = answer;  // which may ask the next question
  SetUIActive(false, true);
  if (call) call();
}

void BuyPopup::Show(const std::string& text1, const std::string& text2, bool isFree, bool isSale,
                    eREWARDTYPE rewardtype, eGOODSTYPE etype, std::int64_t count, OnClickOKCallBack callbackok,
                    OnClickOKCallBack callbackcancel) {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  if (scene != AppMgr::eSceneType::Lobby && scene != AppMgr::eSceneType::Stage) return;
  FManager* screens = FManager::Current();
  auto* popup = screens ? dynamic_cast<UIBuyPopup*>(screens->ShowUI("BuyPopup", true)) : nullptr;
  if (!popup) return;
  popup->InitBuyPopup(text1, text2);
  if (!isFree) popup->ShowPrice(rewardtype, etype, count, isSale);
  popup->CallBackOK = std::move(callbackok);
  popup->CallBackCancel = std::move(callbackcancel);
}
