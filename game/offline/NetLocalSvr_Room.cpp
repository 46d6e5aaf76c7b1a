/*
 * Answers the requests for the room, the book and the mailbox from the account in memory. A
 * handler ends with one answer, Done on success or Answer with 1 on a refusal, and it checks the
 * request before it changes anything. Mails expire when their list is asked for, and those that
 * are taken become entries of the reward list.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/MailData.h"
#include "game/data/RewardData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

// The room's slots stay as they are offline.
void NetLocalSvr::Proc_SetMainRoomTheme(int, OnReceiveCallBack callback) {
  Done(callback);
}
void NetLocalSvr::Proc_RoomThemeSlotDetailInfo(int, OnReceiveCallBack callback) {
  Done(callback);
}
void NetLocalSvr::Proc_RoomThemeSlotSave(std::shared_ptr<RoomThemeSlotData>, const RecordList<RoomThemeFigureSlotData>&,
                                         OnReceiveCallBack callback) {
  Done(callback);
}

void NetLocalSvr::Proc_RoomPurchase(int storeroomtid, OnReceiveCallBack callback) {
  UserData& user = Account().UserData();
  const GameTable::StoreRoom::Param* row = Tables::Game().FindStoreRoom(storeroomtid);
  // PurchaseType comes from the table and is used as a kind of goods, so its range is checked
  // before the cast.
  if (!row || row->PurchaseType < 0 || row->PurchaseType >= +eGOODSTYPE::COUNT) return Answer(callback, 1);
  auto currency = static_cast<eGOODSTYPE>(row->PurchaseType);
  int price = std::max(0, row->PurchaseValue), points = std::max(0, row->NeedRoomPoint);
  // Room points may be asked for twice, as the price and as the extra: a price of 300 with 50 on
  // top needs 350 at once, while with another currency only the 50 count here.
  int roomPoints = currency == eGOODSTYPE::ROOMPOINT ? price + points : points;
  // AddRoomThing comes last since it changes the account. It runs only when both sums are there,
  // and its -1 refuses before anything is paid.
  if (!user.IsGoods(currency, price) || !user.IsGoods(eGOODSTYPE::ROOMPOINT, roomPoints) ||
      AddRoomThing(row->ProductType, row->ProductIndex) == -1)
    return Answer(callback, 1);
  user.SubGoods(currency, price);
  user.SubGoods(eGOODSTYPE::ROOMPOINT, points);
  Done(callback);
}

void NetLocalSvr::Proc_ReqBookNewConfirm(int type, int tableid, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  std::shared_ptr<BookData> book;
  if (type == +eBookGroup::Weapon) book = account.GetWeaponBookData(tableid);
  if (type == +eBookGroup::Supporter) book = account.GetCardBookData(tableid);
  if (type == +eBookGroup::Monster) book = account.GetMonsterBookData(tableid);
  // Kinds outside this range have no entry to mark and are answered as done.
  bool isBook = type >= +eBookGroup::Weapon && type <= +eBookGroup::Monster;
  if (isBook && !book) return Answer(callback, 1);
  if (book) book->DoOnFlag(eBookStateFlag::NEW_CHK);
  Done(callback);
}

void NetLocalSvr::Proc_ReqMailList(std::uint64_t, std::uint32_t, OnReceiveCallBack callback) {
  DateTime now = GameSupport::GetCurrentServerTime();
  std::erase_if(Account().MailList(), [now](const auto& mail) { return mail->RemainTime < now; });
  // Counted after the expired mails are gone, so the number agrees with the list.
  Account().MailTotalCount = static_cast<int>(Account().MailList().size());
  Done(callback);
}

void NetLocalSvr::Proc_ReqMailTakeProductList(const std::vector<std::uint64_t>& reciveMailUIDs,
                                              OnReceiveCallBack callback) {
  GameInfo& account = Account();
  if (reciveMailUIDs.empty()) return Answer(callback, 1);
  account.RewardList().clear();
  for (std::uint64_t uid : reciveMailUIDs) {
    std::shared_ptr<MailData> mail = account.GetMailData(uid);
    // An unknown mail is passed over, and the others are still handed out.
    if (!mail) continue;
    int index = static_cast<int>(mail->ProductIndex), value = static_cast<int>(mail->ProductValue);
    // An empty result means that AddProduct has not taken the product, so AddRoomThing gets its
    // turn. Room things enter the reward list with 0 in place of a number of their own.
    const std::optional<std::int64_t> thing = AddProduct(mail->ProductType, index, value);
    if (!thing && AddRoomThing(mail->ProductType, index) == -1) continue;  // it's owned already: the mail stays
    account.RewardList().emplace_back(thing.value_or(0), mail->ProductType, index, value, false);
    if (mail->ProductType == +eREWARDTYPE::GOODS && index == +eGOODSTYPE::CASH) account.UserData().HardCash += value;
    std::erase(account.MailList(), mail);
    --account.MailTotalCount;
  }
  Done(callback);
}
