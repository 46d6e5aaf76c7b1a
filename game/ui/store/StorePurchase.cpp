/*
 * Takes a ware from the question to the news of its arrival. Ask opens the popup, whose OK leads
 * to OnMsg_Purchase; that checks and sends the request, and a successful reply leads to
 * OnNetPurchase, which plays a scene or shows a toast. The ware is passed along by reference the
 * whole way, so it must stay in place until the reply has been handled.
 */
#include "game/ui/store/StorePurchase.h"

#include <algorithm>

#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/Opening.h"
#include "game/ui/store/Sales.h"
#include "game/ui/store/StoreBuyPopup.h"

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;
using Product = GameTable::Store::Param;

void StorePurchase::Ask(const DisplayGoods& ware, FComponent::ePOPUPGOODSTYPE goods, OnBought bought) {
  StoreBuyPopup::Show(ware, goods, [&ware, bought = std::move(bought)] { OnMsg_Purchase(ware, bought); });
}

void StorePurchase::OnMsg_Purchase(const DisplayGoods& ware, const OnBought& bought) {
  const Product* product = Tables::Game().FindStore(ware.StoreID);
  // The row is looked up when the player agrees, and a ware without one ends in a toast before
  // anything is sent.
  if (!product) return Toast(Sale::kNotForSale);
  // Space is checked first; if it fails, the goods aren't checked. Either failure stops before the
  // request.
  if (!GameSupport::IsCheckInven() || !GameSupport::IsCheckGoods(*product)) return;
  // KnownSupporters is read now, before the reply: afterwards the list could already hold the
  // bought card, and it would no longer look new.
  GameInfo::Instance().Send_ReqStorePurchase(product->ID, false,
                                             [&ware, bought, book = KnownSupporters()](int result, const PktMsgType*) {
                                               // On a failed purchase neither the caller's callback
                                               // nor any scene runs.
                                               if (result != 0) return;
                                               RenewInventory();  // a shop may stand before it
                                               if (bought) bought();
                                               OnNetPurchase(ware, book);
                                             });
}

void StorePurchase::OnNetPurchase(const DisplayGoods& ware, const std::vector<CardBookData>& precardbooklist) {
  constexpr int kHasJoined = 6313, kPackage = 1307;
  // OnMsg_Purchase found this row before it sent the request, so it is used here without another
  // test.
  const Product& product = *Tables::Game().FindStore(ware.StoreID);
  const auto type = static_cast<eREWARDTYPE>(product.ProductType);
  const std::string name =
      type == eREWARDTYPE::PACKAGE
          ? Text(kPackage)
          : GameSupport::GetProductName({product.ProductType, product.ProductIndex, product.ProductValue});
  // Name and type are captured by value because PlayCharBuy receives this function and may call it
  // when the locals are gone.
  const auto tell = [name, type] { Toast(type == eREWARDTYPE::CHAR ? kHasJoined : Sale::kBought, {name}); };
  // A card is new if its id isn't in the list from before the purchase. With 11 and 12 in the
  // list, buying 13 is new and buying 12 again isn't.
  const bool isNewCard =
      type == eREWARDTYPE::CARD &&
      std::ranges::find(precardbooklist, product.ProductIndex, &CardBookData::TableID) == precardbooklist.end();
  DirectorUIManager& scenes = DirectorUIManager::Instance();
  // The order decides: a ware with a DrtType gets the reward opening even if it is a heroine or a
  // new card. The toast is left for what has no scene, and for the heroine's scene, which is
  // handed it.
  if (ware.DrtType != 0)
    scenes.PlayRewardOpen(Text(+eTEXTID::REWARD_POPUP_TITLE), Text(+eTEXTID::REWARD_POPUP_TEXT),
                          GameInfo::Instance().RewardList(), {});
  else if (type == eREWARDTYPE::CHAR)
    scenes.PlayCharBuy(product.ProductIndex, tell);
  else if (isNewCard)
    scenes.PlayNewCardGreeings(precardbooklist);
  else
    tell();
}
