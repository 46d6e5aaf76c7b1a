/*
 * Plays the change of a supporter's type against a scripted lobby server. The account gets its
 * card before Enter, and the server's handler reads canPay when a request arrives. The taps then
 * lead through choice, confirmation and answer, first with a refusal and then with success.
 */
#include "game/data/CardData.h"
#include "game/data/SharedEnums.h"
#include "game/net/protocols/ReplyIds.h"
#include "game/net/protocols/RequestIds.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/ServedLobby.h"

TEST_F(ServedLobby, ASupporterChangesItsTypeForCrystals) {
  constexpr std::int64_t kCard = 100;
  PktInfoCard::Piece& card = server.account.cards_.infos_.emplace_back();
  card.cardUID_ = kCard;
  card.tableID_ = card.lv_ = card.skillLv_ = 1;
  bool canPay = false;
  server.line.Answer(ProductC2S::Common::ReqChangeTypeCard, [&](const auto& request) {
    const auto asked = GameServer::Read<PktInfoCardTypeChangeReq>(request);
    EXPECT_EQ(asked.goodsTP_, eGOODSTYPE::CASH);
    if (!canPay) return server.Send(GlobalS2C::Common::NotiCommonErr, std::uint64_t{1});
    PktInfoCardTypeChangeAck reply;
    reply.cardUID_ = asked.cardUID_;
    reply.type_ = asked.type_;
    server.Send(ProductS2C::Common::AckChangeTypeCard, reply);
  });
  Enter();
  UIValue::Instance().SetValue(UIValue::EParamType::CardUID, kCard);
  Screens().ShowUI("CardInfoPopup", true);
  Seconds(0.5f);
  Screens().GetActiveUI("CardInfoPopup")->Call("OnBtnChangeAttr");  // its button is never shown
  Seconds(0.5f);
  // The buttons count from 0 and the types from 1, so button 2 asks for type 3, the value expected
  // once it is paid.
  Tap("CardTypeChangePopup", "OnBtnTypeSelect2");
  for (const bool pays : {false, true}) {
    canPay = pays;
    Tap("CardTypeChangePopup", "OnBtnCashConfirm");
    Tap("MessagePopup", "OnClickYes");
    Seconds(0.5f);
    EXPECT_EQ(info.GetCardData(kCard)->Type, pays ? 3 : 1);
    // A refusal leaves the type at 1 and the chooser open, so closing the error lets the second
    // round confirm the same choice.
    if (!pays) Tap("MessagePopup", "OnClickOK");
    Seconds(0.5f);
  }
  EXPECT_FALSE(Screens().IsActiveUI("CardTypeChangePopup"));
  Tap("ResultCardTypeChangePopup", "OnClickClose");
}
