/*
 * Sells the one product that the server's special-buy banner points to. InitComponent finds the
 * banner and its product, and Renewal shows them. A purchase goes from OnClick_BuyBtn over the
 * question to OnMessageOK and IAPManager, which answers through OnNetPurchase or OnIAPBuyFailed;
 * the reward list then calls OnMessageRewardCallBack, which closes the popup. The preference under
 * TimerKey links this popup with the lobby's button: "0" means that no time runs, and closing
 * without a purchase starts one.
 */
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "game/data/BookData.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RewardRows.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/store/Sales.h"
#include "game/ui/title/IAPManager.h"

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

// One product that the server offers to beginners. Who closes it has an hour to come back: a button of the lobby shows
// the time.
class UISpecialBuyPopup : public FComponent {
  CLASS(UISpecialBuyPopup, FComponent)
 public:
  Part<UIMoneyPriceUnit> kPrice;
  Part<TextureView> kSpecialBuyPopup_Tex;

  void OnClick_BuyBtn();
  void OnClick_closeBtn() { OnClickClose(); }
  void OnClick_ImgBtn();

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  // One test with two uses: while a purchase runs, the popup can't be closed and a second purchase
  // can't be started.
  bool IsBackButton() const override { return !IAPManager::Instance().IsBuying; }

 private:
  void OnMessageOK();
  void OnIAPBuyFailed();
  void OnNetPurchase(int result, const PktMsgType* pktmsg);
  void OnMessageRewardCallBack();

  // The shared pointer keeps this banner alive even if the server's list is replaced while the
  // popup is open.
  std::shared_ptr<BannerData> _bannerdata;
  const GameTable::Store::Param* _storeData = nullptr;
  std::vector<CardBookData> _precardbooklist;  // before the purchase
};
DESCRIBE(UISpecialBuyPopup, kPrice, kSpecialBuyPopup_Tex)
OPERATIONS(UISpecialBuyPopup, OnClick_BuyBtn, OnClick_closeBtn, OnClick_ImgBtn)
REGISTER_CLASS(UISpecialBuyPopup)

void UISpecialBuyPopup::InitComponent() {
  // The first banner of this type wins. Without one both fields stay null, and each method that
  // uses them has to allow for that.
  _bannerdata = FirstRecord(GameInfo::Instance().ServerData().BannerList,
                            [](const BannerData& banner) { return banner.BannerType == +eBannerType::SPECIAL_BUY; });
  _storeData = _bannerdata ? Tables::Game().FindStore(_bannerdata->BannerTypeValue) : nullptr;
}

void UISpecialBuyPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (_bannerdata) ShowServerPicture(*kSpecialBuyPopup_Tex, _bannerdata->UrlImage, true);
  // The pointer serves as the condition: without a product the price is hidden.
  kPrice.Show(_storeData);
  if (_storeData) kPrice->ShowPrice(*_storeData);
}

void UISpecialBuyPopup::OnClick_ImgBtn() {
  // The product's ProductIndex is looked up among the random rows; a tap does nothing if there is
  // no such row.
  const auto* reward = _storeData ? Tables::Game().FindRandom(_storeData->ProductIndex) : nullptr;
  if (reward) GameSupport::OpenRewardTableDataInfoPopup(RewardOf(*reward));
}

// ---- It is bought

void UISpecialBuyPopup::OnClick_BuyBtn() {
  // Tested from left to right, so MoneyShop is asked only when there is a product and no purchase
  // is running.
  if (bClose() || !IsBackButton() || !_storeData || MoneyShop::IsSwitchedOff(*this) || !MoneyShop::Answers()) return;
  // The name stands in the display row and not in the product, so that row is searched for by the
  // product's ID.
  const DisplayGoods* ware =
      Tables::Client().FindStoreDisplayGoods([this](const DisplayGoods& row) { return row.StoreID == _storeData->ID; });
  if (!ware) return;
  MessagePopup::OKCANCEL(eTEXTID::BUY, Text(Sale::kBuyIt, {Text(ware->Name)}),
                         Bound(this, &UISpecialBuyPopup::OnMessageOK));
}

void UISpecialBuyPopup::OnMessageOK() {
  // `_storeData` isn't tested here because OnClick_BuyBtn, which asks the question, has done so.
  if (_storeData->AOS_ID.empty()) return Toast(Sale::kCantGoOn);
  // Has to be taken before the purchase: afterwards the new cards would be among the known ones,
  // and the greetings couldn't tell them apart.
  _precardbooklist = KnownSupporters();
  IAPManager::Instance().Buy(*_storeData, Bound(this, &UISpecialBuyPopup::OnNetPurchase),
                             Bound(this, &UISpecialBuyPopup::OnIAPBuyFailed));
}

void UISpecialBuyPopup::OnIAPBuyFailed() {
  Toast(Sale::kCancelled);
}

// Neither argument is read; the rewards come from GameInfo's list.
void UISpecialBuyPopup::OnNetPurchase(int, const PktMsgType*) {
  RenewLobby({"TopPanel", "GoodsPopup"});
  MessageRewardListPopup::RewardListMessage(Text(Sale::kComplete), Text(Sale::kDelivered),
                                            GameInfo::Instance().RewardList(),
                                            Bound(this, &UISpecialBuyPopup::OnMessageRewardCallBack));
}

static std::string_view TimerKey() {
  return NameOf(eSpecialLocalData::SPECIAL_BUY_POPUP_REMAIN_TIME);
}

void UISpecialBuyPopup::OnMessageRewardCallBack() {
  DirectorUIManager::Instance().PlayNewCardGreeings(_precardbooklist);
  Preferences::SetText(TimerKey(), "0");
  RenewLobby({"MainPanel"});  // whose button would sell it again
  // Calls the base on purpose: this class's own OnClickClose would find the "0" stored above and
  // start the hour for a product already bought.
  Base::OnClickClose();
}

// ---- It is let pass

void UISpecialBuyPopup::OnClickClose() {
  if (!IsBackButton()) return;
  // A missing preference reads as "0" too. A time that is already stored is kept: closed at 12:00,
  // the popup stores 13:00, and closing it again at 12:30 leaves 13:00.
  if (Preferences::GetText(TimerKey(), "0") == "0") {
    Preferences::SetText(TimerKey(), std::to_string(DateTime::Now().AddMinutes(60).ticks));
    RenewLobby({"MainPanel"});
  }
  Base::OnClickClose();
}
