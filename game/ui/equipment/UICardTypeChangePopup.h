#pragma once
#include <memory>

#include "game/data/SharedEnums.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"

struct CardData;
struct PktMsgType;

// One of the types that a supporter can have.
class sUICardAttr : public FUnit {
  CLASS(sUICardAttr, FUnit)
 public:
  Part<PushButton> BtnSelect;
  Part<AtlasSprite> SprAttr;
  Part<TextLabel> LbAttr;
  Part<SceneObject> SprSelect;  // it is the chosen one
};
DESCRIBE(sUICardAttr, BtnSelect, SprAttr, LbAttr, SprSelect)

// Gives a supporter one of the two types that it doesn't have, for gold or crystals.
class UICardTypeChangePopup : public FComponent {
  CLASS(UICardTypeChangePopup, FComponent)
 public:
  std::vector<Part<sUICardAttr>> ArrCardAttr;
  Part<UIGoodsUnit> GUGold, GUCash;

  void SetCardData(const std::shared_ptr<CardData>& card);  // before it opens
  void OnBtnTypeSelect1() { Select(0); }
  void OnBtnTypeSelect2() { Select(1); }
  void OnBtnGoldConfirm() { ShowConfirmMessagePopup(eGOODSTYPE::GOLD); }
  void OnBtnCashConfirm() { ShowConfirmMessagePopup(eGOODSTYPE::CASH); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  void Select(int index);
  void ShowConfirmMessagePopup(eGOODSTYPE price);
  void OnCardTypeChanged(int result, const PktMsgType* reply);

  std::shared_ptr<CardData> mCardData;
  int mOriginalCardType = 0;
  std::vector<int> mListTypeId;  // on offer
  int mSelectedIndex = 0;
};
DESCRIBE(UICardTypeChangePopup, ArrCardAttr, GUGold, GUCash)
OPERATIONS(UICardTypeChangePopup, OnBtnTypeSelect1, OnBtnTypeSelect2, OnBtnGoldConfirm, OnBtnCashConfirm)
