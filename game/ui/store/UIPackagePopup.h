/*
 * Declares the popup that sells packages for money. A tab and a place in the list pick one row of
 * `_packages`, and the Show and Set methods each take that row, its banner or its product and fill
 * a part of the screen. A purchase has its own state, `_bought`, `_boughtDraws` and
 * `_precardbooklist`, apart from the selection. The rows are held by plain pointers, so the tables
 * that own them must outlive the popup's use of them.
 */
#pragma once
#include <vector>

#include "game/data/BookData.h"
#include "game/data/GameClientTable.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/UIPackageItemInfoUnit.h"
#include "game/ui/store/UIPackageItemListSlot.h"

// Only pointers and references to these are used below, so declarations are enough; code that
// looks inside one must include its header.
class UIBannerSlot;
struct BannerData;
struct PktMsgType;

// The lobby's shop of packages, which are sold for money.
class UIPackagePopup : public FComponent {
  CLASS(UIPackagePopup, FComponent)
 public:
  NESTED_ENUM(ePackageCategoty, std::int32_t, None, New_Package, Char_Package, Upgrade_Package)

  Part<TextureView> kPackageTex;
  Part<SceneObject> kPackageBtns, kGachaBtns;  // packages of things, and of draws
  Part<UIMoneyPriceUnit> kPrice, kGachaPrice;
  Part<PushButton> kLaw01Btn, kLaw02Btn;
  Part<FTab> kPackageTab;
  Part<FList> kGlobalPackageListObj;
  // What raises heroines: its contents with their names
  Part<SceneObject> kGlobalPackageInfo;
  Part<TextLabel> kPackageInfoNameLabel;
  Part<FList> _PackageItemListInstance;
  // What is said of the selected package
  Part<TextLabel> kNoticeType_DateLabel, kNoticeType_DescLabel;
  Part<UIPackageItemInfoUnit> kItemInfoPanel;
  Part<SceneObject> kItemInfoEff;
  Part<SceneObject> kLimitedObj;
  Part<TextLabel> kLimitedLb;
  Part<SceneObject> MonthlyExtendObj;
  Part<TextLabel> MonthlyExtendLabel;
  // A package of draws
  Part<TextLabel> kGachaDateLabel, kGachaDescLabel;
  Part<SceneObject> kGachaLimitedObj;
  Part<TextLabel> kGachaLimitLb, kGachaCountLb, kGachaCountDescLb;
  Part<SceneObject> kGachaRemainObj;
  Part<TextLabel> kGachaRemainLabel;

  // Must be set before the list is made. As 0 stands for no request, a product with the ID 0 can't
  // be asked for this way.
  int PackageStoreID = 0;  // the product to select when the list is made next, 0 for none

  void SetSeleteIndex(int index);  // a place in the list
  int Packages() { return static_cast<int>(_packages.size()); }

  void OnClick_BuyBtn();
  void OnClick_GachaBtn();
  void OnClick_PercentageBtn();  // how likely each draw is
  void OnClick_law1Btn() { MoneyShop::ShowPaymentLaw(); }
  void OnClick_law2Btn() { MoneyShop::ShowCommerceLaw(); }
  // Goes through the virtual OnClickClose, so the button and any other way of closing that calls
  // it share one path.
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  bool IsBackButton() const override;

 private:
  using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
  using RandomRow = GameTable::Random::Param;

  bool OnPackageTabSelect(int nSelect, SelectEvent type);
  void ShowTabs();
  // Returns nothing, so what it finds has to be left in the popup's own state.
  void GetPackageBannerList(ePackageCategoty category);
  // Gives a pointer where the Show methods take references: test it for null before passing the
  // row on.
  const DisplayGoods* Selected() const;
  void ShowPicture(const DisplayGoods& package, const BannerData* banner);
  void ShowNotice(const BannerData& banner);
  void ShowContents(const DisplayGoods& package);
  void SetPriceBtn(const GameTable::Store::Param& product);
  bool SetMonthlyPrice(const GameTable::Store::Param& product);
  void SetGachaPriceBtn(const GameTable::Store::Param& product);

  const DisplayGoods* ToBuy(const UIMoneyPriceUnit& price);
  void AskPlainly(const DisplayGoods& package);
  void OnMessageOK();
  void OnIAPBuyFailed();
  void OnNetPurchase(int result, const PktMsgType* pktmsg);
  void OnDirectorUIPlayCharBuy();
  void OnMessageRewardCallBack();

  void FillBanner(int index, UIBannerSlot& slot);
  // The count that belongs with FillItem: its indexes run from 0 to one below this, and an empty
  // list gives 0.
  int ItemCount() { return static_cast<int>(_items.size()); }
  void FillItem(int index, UIPackageItemListSlot& slot);

  int _selectTab = 0, _selectIndex = 0;
  std::vector<const DisplayGoods*> _packages;
  std::vector<const RandomRow*> _items;  // in the selected package for heroines' growth
  bool _isGacha = false;                 // the selected package brings draws

  // The row itself and not a place in `_packages`, so a later change of `_selectIndex` doesn't
  // alter which package was bought.
  const DisplayGoods* _bought = nullptr;
  // Apart from `_isGacha`, which speaks of the selected package and not of the bought one.
  bool _boughtDraws = false;
  std::vector<CardBookData> _precardbooklist;  // before the purchase
};
// Names each Part of the class but none of the plain state, such as PackageStoreID. A Part that is
// added above belongs here too.
DESCRIBE(UIPackagePopup, kPackageTex, kPackageBtns, kGachaBtns, kPrice, kGachaPrice, kLaw01Btn, kLaw02Btn, kPackageTab,
         kGlobalPackageListObj, kGlobalPackageInfo, kPackageInfoNameLabel, _PackageItemListInstance,
         kNoticeType_DateLabel, kNoticeType_DescLabel, kItemInfoPanel, kItemInfoEff, kLimitedObj, kLimitedLb,
         MonthlyExtendObj, MonthlyExtendLabel, kGachaDateLabel, kGachaDescLabel, kGachaLimitedObj, kGachaLimitLb,
         kGachaCountLb, kGachaCountDescLb, kGachaRemainObj, kGachaRemainLabel)
OPERATIONS(UIPackagePopup, OnClick_BuyBtn, OnClick_GachaBtn, OnClick_PercentageBtn, OnClick_law1Btn, OnClick_law2Btn,
           OnClick_CloseBtn)
