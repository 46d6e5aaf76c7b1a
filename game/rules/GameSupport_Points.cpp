/*
 * Works out the cap of action points and handles running short of action or battle points. A
 * ticket check that fails asks whether to use a charge item, or offers cash when the player has
 * none; saying no to the item leads to the cash question as well. Saying yes to cash opens the
 * purchase question, and its yes sends the request. Both kinds of points run through the same
 * helpers, which read the differences from a PointKind, while the public functions only pass in
 * the right one.
 */
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserBuffEffectData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/lobby/LobbyScreens.h"

// Texts
constexpr int kRefill = 117, kWasUsed = 3076, kGrowsTo = 3211;

int GameSupport::GetMaxAP(bool isCharAddCK) {
  return GetMaxAPByRank(GameInfo::Instance().UserData().Level, isCharAddCK);
}

int GameSupport::GetMaxAPByRank(int nRank, bool isCharAddCK) {
  const GameConfig& config = Tables::Config();
  const GameTable::LevelUp::Param* row = Tables::Game().FindLevelUp([&](const GameTable::LevelUp::Param& level) {
    return level.Group == config.AccountLevelUpGroup && level.Level == nRank;
  });
  // A rank without a row in the account's level table has a base cap of 0.
  int cap = row ? row->Value1 : 0;
  if (!isCharAddCK) return cap;
  // The extras are added only on request: a fixed amount for each character owned, then the buff's
  // value if one runs. With a base of 100, 2 per character, 10 characters and a buff of 20, the
  // cap is 140.
  cap += config.CharOpenAddAP * static_cast<int>(GameInfo::Instance().CharList().size());
  const std::shared_ptr<BuffEffectData> buff = GetUserBuffEffectData(eBuffEffectType::Buff_MaxAP, 0);
  return buff && buff->TableData ? cap + buff->TableData->Value : cap;
}

// Action points and battle points are refilled alike: with an item that the player owns, else for cash.
struct PointKind {
  eGOODSTYPE goods;
  eITEMSUBTYPE item;
  // A pointer to the field rather than its value, so the id is read from the configuration at each
  // use and not frozen when the static object is built.
  int GameConfig::*storeID;
  // Four ints in a row: if two are swapped in the tables below, the code still compiles but shows
  // the wrong text.
  int name, bought, askForItem, askForCash;  // text ids
  // The popup's callbacks carry no PointKind, so each kind needs its own set of functions.
  MessagePopup::OnClick buy, useItem, useItemNo, useCash;
  OnReceiveCallBack onBought, onItemUsed;
};

static const PointKind& ActionPoints() {
  // Built on first use and then shared. The values are matched to the fields by position, so the
  // order here must follow the struct.
  static const PointKind kind{eGOODSTYPE::AP,
                              eITEMSUBTYPE::USE_AP_CHARGE,
                              &GameConfig::TicketAPStoreID,
                              244,
                              3067,
                              3083,
                              3082,
                              GameSupport::OnMsg_BuyAP,
                              GameSupport::OnMsg_UseAPChargeItem,
                              GameSupport::OnMsg_UseAPChargeItemNo,
                              GameSupport::OnMsg_UseAPChargeCash,
                              GameSupport::OnNetPurchaseBuyAP,
                              GameSupport::OnNetUseAPChargeItem};
  return kind;
}

static const PointKind& BattlePoints() {
  static const PointKind kind{eGOODSTYPE::BP,
                              eITEMSUBTYPE::USE_BP_CHARGE,
                              &GameConfig::TicketBPStoreID,
                              245,
                              3171,
                              3106,
                              3105,
                              GameSupport::OnMsg_BuyBP,
                              GameSupport::OnMsg_UseBPChargeItem,
                              GameSupport::OnMsg_UseBPChargeItemNo,
                              GameSupport::OnMsg_UseBPChargeCash,
                              GameSupport::OnNetPurchaseBuyBP,
                              GameSupport::OnNetUseBPChargeItem};
  return kind;
}

static int Held(eGOODSTYPE goods) {
  return static_cast<int>(GameInfo::Instance().UserData().Goods.at(static_cast<std::size_t>(+goods)));
}

static bool Refills(const GameTable::Item::Param* item, const PointKind& kind) {
  // Accepts null, so items without a table row can be passed in directly.
  return item && item->Type == +eITEMTYPE::USE && item->SubType == +kind.item;
}

// Gives the first charge item in the player's list, or null, which the callers take as having
// none.
static std::shared_ptr<ItemData> ChargeItem(const PointKind& kind) {
  return FirstRecord(GameInfo::Instance().ItemList(),
                     [&kind](const ItemData& item) { return Refills(item.TableData, kind); });
}

static const GameTable::Store::Param* Refill(const PointKind& kind) {
  return Tables::Game().FindStore(Tables::Config().*kind.storeID);
}

static void OfferCash(const PointKind& kind) {
  MessagePopup::CYN(eTEXTID::TITLE_NOTICE, Text(kind.askForCash, {Held(eGOODSTYPE::CASH)}), eTEXTID::YES, eTEXTID::NO,
                    kind.useCash);
}

// False means that a question is now on screen and the caller should stop. Nothing here takes up
// the interrupted action again after a refill, so the player has to start it once more.
static bool Check(const PointKind& kind, int ticket) {
  if (GameInfo::Instance().UserData().IsGoods(kind.goods, ticket)) return true;
  if (const std::shared_ptr<ItemData> item = ChargeItem(kind))
    MessagePopup::CYN(eTEXTID::TITLE_NOTICE, Text(kind.askForItem, {item->Count}), eTEXTID::YES, eTEXTID::NO,
                      kind.useItem, kind.useItemNo);
  else
    OfferCash(kind);
  return false;
}

static void Offer(const PointKind& kind, int storeid, int cap) {
  const GameTable::Store::Param* product = Tables::Game().FindStore(storeid);
  if (!product) return;
  const std::string name = Text(kind.name);
  // Shows the total after the purchase next to the cap. With 30 held, a product of 100 and a cap
  // of 140, the numbers are 130, 140 and 100. The cap is only shown; it does not limit the total.
  const std::string question =
      Text(kRefill, {name}) + "\n" +
      Text(kGrowsTo, {name, Held(kind.goods) + product->ProductValue, cap, product->ProductValue});
  MessagePopup::CYN(eTEXTID::TITLE_BUY, question, eTEXTID::YES, eTEXTID::NO,
                    static_cast<eGOODSTYPE>(product->PurchaseIndex), GameSupport::PriceOf(*product), kind.buy);
}

// The button passes no arguments, so the product is looked up again from the configuration. The
// request goes out only if IsCheckGoods accepts the price.
static void Buy(const PointKind& kind) {
  const GameTable::Store::Param* product = Refill(kind);
  if (product && GameSupport::IsCheckGoods(*product))
    GameInfo::Instance().Send_ReqStorePurchase(product->ID, false, kind.onBought);
}

static void ShowNewPoints() {
  RenewLobby({"TopPanel", "GoodsPopup", "StageDetailPopup"});
}

static void Bought(const PointKind& kind, int result) {
  const GameTable::Store::Param* product = Refill(kind);
  // A result other than 0 ends here without a message or a redraw.
  if (result != 0 || !product) return;
  ShowNewPoints();
  Toast(kind.bought, {product->ProductValue});
}

static void UseItem(const PointKind& kind) {
  // The item is searched for again, because the list may have changed while the question was open.
  // If none is left, nothing is sent.
  if (const std::shared_ptr<ItemData> item = ChargeItem(kind))
    GameInfo::Instance().Send_ReqUseItem(item->ItemUID, 1, 0, kind.onItemUsed);
}

static void ItemUsed(const PointKind& kind, int result) {
  // The name comes from the item table and not from the player's list, since the item just used
  // may have been the last one.
  const GameTable::Item::Param* item =
      Tables::Game().FindItem([&kind](const GameTable::Item::Param& row) { return Refills(&row, kind); });
  if (result != 0 || !item) return;
  Toast(kWasUsed, {Text(item->Name)});
  ShowNewPoints();
}

bool GameSupport::IsCheckTicketAP(int ticket) {
  return Check(ActionPoints(), ticket);
}
void GameSupport::BuyAP(int storeid) {
  // The cap shown includes the extras for characters and buffs, unlike the battle points below,
  // whose cap is one configured number.
  Offer(ActionPoints(), storeid, GetMaxAP(true));
}
void GameSupport::OnMsg_BuyAP() {
  Buy(ActionPoints());
}
void GameSupport::OnNetPurchaseBuyAP(int result, const PktMsgType*) {
  Bought(ActionPoints(), result);
}
void GameSupport::OnMsg_UseAPChargeItem() {
  UseItem(ActionPoints());
}
void GameSupport::OnMsg_UseAPChargeItemNo() {
  // No to the item is not the end: the player still gets the cash question.
  OfferCash(ActionPoints());
}
void GameSupport::OnMsg_UseAPChargeCash() {
  // Agreeing to pay cash does not buy yet. It opens the purchase question with the price, and only
  // a yes there leads to OnMsg_BuyAP.
  BuyAP(Tables::Config().TicketAPStoreID);
}
void GameSupport::OnNetUseAPChargeItem(int result, const PktMsgType*) {
  ItemUsed(ActionPoints(), result);
}

bool GameSupport::IsCheckTicketBP(int ticket) {
  return Check(BattlePoints(), ticket);
}
void GameSupport::BuyBP(int storeid) {
  // The cap is the same for all ranks, so no level table is read.
  Offer(BattlePoints(), storeid, Tables::Config().BPMaxCount);
}
void GameSupport::OnMsg_BuyBP() {
  Buy(BattlePoints());
}
void GameSupport::OnNetPurchaseBuyBP(int result, const PktMsgType*) {
  Bought(BattlePoints(), result);
}
void GameSupport::OnMsg_UseBPChargeItem() {
  UseItem(BattlePoints());
}
void GameSupport::OnMsg_UseBPChargeItemNo() {
  OfferCash(BattlePoints());
}
void GameSupport::OnMsg_UseBPChargeCash() {
  BuyBP(Tables::Config().TicketBPStoreID);
}
void GameSupport::OnNetUseBPChargeItem(int result, const PktMsgType*) {
  ItemUsed(BattlePoints(), result);
}
