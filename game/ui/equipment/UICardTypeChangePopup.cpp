/*
 * Offers a supporter's other types for gold or cash, sends the choice to the server and then shows
 * the old and the new type together. SetCardData has to run before InitComponent, which builds the
 * list of types from the card; Renewal draws that list and Select moves the mark in it. A good
 * reply passes the card, the type noted at the start and a callback to the result popup, which
 * runs the callback once it has closed.
 */
#include "game/ui/equipment/UICardTypeChangePopup.h"

#include "game/data/CardData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/UIItemPanel.h"
#include "game/ui/lobby/LobbyScreens.h"

// A supporter with the type that it had and the one that it has now.
class UIResultCardTypeChangePopup : public FComponent {
  CLASS(UIResultCardTypeChangePopup, FComponent)
 public:
  Part<TextureView> TexCard;
  Part<AtlasSprite> SprBeforeType, SprCurrentType;

  void SetResultInfo(const std::shared_ptr<CardData>& card, int before, std::function<void()> callback);
  void InitComponent() override;
  void OnClickClose() override;

 private:
  std::shared_ptr<CardData> mCardData;
  int mBeforeCardType = 0;
  std::function<void()> mCallbackOnClose;
};
DESCRIBE(UIResultCardTypeChangePopup, TexCard, SprBeforeType, SprCurrentType)

REGISTER_CLASS(sUICardAttr)
REGISTER_CLASS(UICardTypeChangePopup)
REGISTER_CLASS(UIResultCardTypeChangePopup)

static std::string TypeSprite(int type) {
  return "SupporterType_" + std::to_string(type);
}

// The names stand in a row in the text table, so type 2 is read at CARDTYPE + 2.
static std::string TypeName(int type) {
  return Text(+eTEXTID::CARDTYPE + type);
}

// ---- The choice

void UICardTypeChangePopup::SetCardData(const std::shared_ptr<CardData>& card) {
  mCardData = card;
  // Noted apart from the record, because the result popup reads card->Type as the new type and
  // needs the old one beside it.
  mOriginalCardType = card->Type;
}

void UICardTypeChangePopup::InitComponent() {
  mListTypeId.clear();
  // Leaves out the type that the card has, so an index in the list is not a type. If the types
  // were 1, 2 and 3, a card of type 2 would give {1, 3}, and index 1 would mean type 3.
  for (int type = +eCARDTYPE::ASSIST; type < +eCARDTYPE::COUNT; ++type)
    if (mCardData && type != mCardData->Type) mListTypeId.push_back(type);
  mSelectedIndex = 0;
  GUGold->InitGoodsUnit(eGOODSTYPE::GOLD, Tables::Config().CardChangeGold, false, false);
  GUCash->InitGoodsUnit(eGOODSTYPE::CASH, Tables::Config().CardChangeCash, false, false);
}

void UICardTypeChangePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Stops at the shorter of the two, so neither is read past its end.
  for (int i = 0; i < static_cast<int>(std::min(ArrCardAttr.size(), mListTypeId.size())); ++i) {
    ArrCardAttr[i]->SprAttr->sprite = TypeSprite(mListTypeId[i]);
    FLocalizeString::SetLabel(ArrCardAttr[i]->LbAttr, TypeName(mListTypeId[i]));
    ArrCardAttr[i]->SprSelect->SwitchOn(i == mSelectedIndex);
  }
}

void UICardTypeChangePopup::Select(int index) {
  mSelectedIndex = index;
  Renewal(true);
}

void UICardTypeChangePopup::ShowConfirmMessagePopup(eGOODSTYPE price) {
  constexpr int kChangeIt = 3228;
  // An empty list stops here too, since index 0 is then already out of range.
  if (bClose() || mSelectedIndex >= static_cast<int>(mListTypeId.size())) return;
  // Copied into the callback below, so the type that is sent is the one named in the question.
  const int type = mListTypeId[mSelectedIndex];
  MessagePopup::OKCANCEL(eTEXTID::OK, Text(kChangeIt, {TypeName(type)}), Bound(this, [this, type, price] {
                           GameInfo::Instance().Send_ReqChangeCardType(
                               mCardData->CardUID, type, price, Bound(this, &UICardTypeChangePopup::OnCardTypeChanged));
                         }));
}

void UICardTypeChangePopup::OnCardTypeChanged(int result, const PktMsgType* reply) {
  if (result != 0 || !dynamic_cast<const PktInfoCardTypeChangeAck*>(reply)) return;
  RenewLobby({"TopPanel"});
  auto* shown =
      dynamic_cast<UIResultCardTypeChangePopup*>(_manager ? _manager->GetUI("ResultCardTypeChangePopup") : nullptr);
  if (shown) {
    // The card goes in before the popup is shown, as its InitComponent draws nothing without one.
    // The callback captures nothing and so doesn't depend on this popup, which closes first.
    shown->SetResultInfo(mCardData, mOriginalCardType, [] {
      constexpr int kSupporters = 2;
      RenewLobby({"CardInfoPopup"});
      if (auto* inventory = ShownScreen<UIItemPanel>("ItemPanel"))
        inventory->OnTabItemSelect(kSupporters, SelectEvent::Click);
    });
    shown->SetUIActive(true, true);
  }
  OnClickClose();
}

// ---- The result

void UIResultCardTypeChangePopup::SetResultInfo(const std::shared_ptr<CardData>& card, int before,
                                                std::function<void()> callback) {
  mCardData = card;
  mBeforeCardType = before;
  mCallbackOnClose = std::move(callback);
}

void UIResultCardTypeChangePopup::InitComponent() {
  if (!mCardData) return;
  TexCard->texture = CardPicture(*mCardData);
  SprBeforeType->sprite = TypeSprite(mBeforeCardType);
  SprCurrentType->sprite = TypeSprite(mCardData->Type);
}

void UIResultCardTypeChangePopup::OnClickClose() {
  // Taken out before closing, so a second close finds it empty and the callback runs once.
  const auto callback = std::exchange(mCallbackOnClose, {});
  Base::OnClickClose();
  if (callback) callback();
}
