/*
 * Lets the player pick the supporter card that helps in one facility, or take out the one that is
 * there. InitComponent reads the facility's id from UIValue, so that has to be set before the
 * popup opens, and fills the list. Renewal then describes the selected card and offers one of two
 * buttons. A tap on a slot moves the selection alone. The facility changes through a request, and
 * once that succeeds OnNetCardChange renews the lobby's screens and closes the popup.
 */
#include <algorithm>

#include "game/data/CardData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

// Which supporter helps in a facility.
class UIFacilityCardSeletePopup : public FComponent, public ItemSlotOwner {
  CLASS(UIFacilityCardSeletePopup, FComponent)
 public:
  Part<TextLabel> kTimeLabel, kEffectLabel;  // what the selected one does for it
  Part<PushButton> kChangeBtn, kRemoveBtn;
  Part<FList> ItemListInstance;

  std::int64_t SeleteCardUID() const { return carddata ? carddata->CardUID : -1; }
  void SetSeleteCardUID(std::int64_t uid);
  void OnClick_ChangeBtn();
  void OnClick_RemoveBtn();
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

  const FacilityData* ChosenFor() const override { return facilitydata.get(); }
  int ChosenCount(const UIItemListSlot& slot) const override {
    return slot.carddata() && slot.carddata()->CardUID == SeleteCardUID() ? 1 : 0;
  }
  void OnClick_Slot(UIItemListSlot& slot) override {
    if (slot.carddata()) SetSeleteCardUID(slot.carddata()->CardUID);
  }

 private:
  void FillList();
  void OnNetCardChange(int result, const PktMsgType* reply);
  int _GetItemElementCount() { return static_cast<int>(cardlist.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot) {
    slot.UpdateSlot(UIItemListSlot::ePosType::FacilityCard_SeleteList, index, cardlist[index]);
  }

  RecordList<CardData> cardlist;
  std::shared_ptr<FacilityData> facilitydata;
  std::shared_ptr<CardData> carddata;  // the selected one
};
DESCRIBE(UIFacilityCardSeletePopup, kTimeLabel, kEffectLabel, kChangeBtn, kRemoveBtn, ItemListInstance)
OPERATIONS(UIFacilityCardSeletePopup, OnClick_ChangeBtn, OnClick_RemoveBtn, OnClick_CloseBtn)
REGISTER_CLASS(UIFacilityCardSeletePopup)

void UIFacilityCardSeletePopup::OnCreated() {
  Base::OnCreated();
  ItemListInstance->Shows(this, &UIFacilityCardSeletePopup::_GetItemElementCount,
                          &UIFacilityCardSeletePopup::_UpdateItemListSlot);
}

void UIFacilityCardSeletePopup::InitComponent() {
  cardlist.clear();
  facilitydata =
      GameInfo::Instance().GetFacilityData(UIValue::Instance().GetValueOr(UIValue::EParamType::FacilityID, 0));
  if (facilitydata) FillList();
  // The front card is selected at first, which is the facility's helper if it has one. Without a
  // facility the list stays empty and nothing is selected, so Renewal stops before it reads
  // facilitydata.
  carddata = cardlist.empty() ? nullptr : cardlist.front();
  ItemListInstance->UpdateList(true);
}

// The one that is there, those that are at their best here by their skill, and the other free ones.
void UIFacilityCardSeletePopup::FillList() {
  GameInfo& info = GameInfo::Instance();
  for (const auto& card : info.CardList())
    if (!GameSupport::IsEquipAndUsingCardData(card->CardUID) && !info.GetEquiCardCharData(card->CardUID))
      cardlist.push_back(card);
  const auto suits = [this](const std::shared_ptr<CardData>& card) {
    return GameSupport::GetFacilitySptOptValRate(*facilitydata, *card) != 0;
  };
  // SortUp is static, so it stays true after this call for whatever compares cards next.
  CardData::SortUp = true;
  std::ranges::stable_sort(cardlist,
                           [](const auto& a, const auto& b) { return CardData::CompareFuncGradeLevel(*a, *b) < 0; });
  // The partition is stable, so both parts keep the order by grade and level. The sort by SkillLv
  // touches the suited part alone and is stable too: skills 3, 1, 3 become 3, 3, 1, and the two
  // with 3 keep their order by grade.
  const auto others = std::stable_partition(cardlist.begin(), cardlist.end(), suits);
  std::stable_sort(cardlist.begin(), others, [](const auto& a, const auto& b) { return a->SkillLv > b->SkillLv; });
  // Put in after the sorting, so that it stays in front whatever its grade or skill.
  if (const auto helper = info.GetCardData(facilitydata->EquipCardUID)) cardlist.insert(cardlist.begin(), helper);
}

void UIFacilityCardSeletePopup::SetSeleteCardUID(std::int64_t uid) {
  const auto card = GameInfo::Instance().GetCardData(uid);
  // An unknown uid leaves the selection as it was.
  if (!card) return;
  carddata = card;
  Renewal(true);
}

void UIFacilityCardSeletePopup::Renewal(bool bChildren) {
  constexpr int kTimeCut = 1057, kMore = 1397, kSooner = 1398;
  Base::Renewal(bChildren);
  FLocalizeString::SetLabel(kTimeLabel, "");
  FLocalizeString::SetLabel(kEffectLabel, "");
  kTimeLabel.Show(true);
  kEffectLabel.Show(false);
  kChangeBtn.Show(false);
  kRemoveBtn.Show(false);
  // All that tells of a card was emptied or hidden above, so without a selection nothing is left
  // of the previous one.
  if (!carddata || !carddata->TableData) return;

  FLocalizeString::SetLabel(kTimeLabel, kTimeCut, {FacilityTimeCutBy(*carddata)});
  const float rate = GameSupport::GetFacilitySptOptValRate(*facilitydata, *carddata);
  kEffectLabel.Show(rate != 0);
  // The rate is a fraction and the text takes per cent: 0.25 is handed over as 25. At 0 the label
  // stays hidden.
  if (rate != 0)
    FLocalizeString::SetLabel(kEffectLabel, facilitydata->TableData->EffectType == "FAC_ITEM_COMBINE" ? kSooner : kMore,
                              {rate * 100});
  // Just one of the two buttons shows: the helper itself can be removed, another card can take its
  // place.
  const bool there = facilitydata->EquipCardUID == carddata->CardUID;
  kChangeBtn.Show(!there);
  kRemoveBtn.Show(there);
  // ChosenCount now answers for another card, so the slots have to be drawn again.
  ItemListInstance->RefreshNotMove();
}

void UIFacilityCardSeletePopup::OnClick_ChangeBtn() {
  constexpr int kSupporter = 1071;
  GameInfo& info = GameInfo::Instance();
  if (bClose() || !carddata) return;
  const std::int64_t uid = carddata->CardUID;
  // The list was filled when the popup opened, so whether the card is free is asked again before
  // sending.
  if (info.GetEquiCardCharData(uid)) return Toast(Refusal::kHeldByHeroine, {Text(kSupporter)});
  if (GameSupport::IsEquipAndUsingCardData(uid)) return Toast(Refusal::kPlaced, {Text(kSupporter)});
  info.Send_ReqFacilityCardEquip(facilitydata->TableID, uid, Bound(this, &UIFacilityCardSeletePopup::OnNetCardChange));
}

void UIFacilityCardSeletePopup::OnClick_RemoveBtn() {
  if (bClose() || !carddata) return;
  // Names the card by the facility's own record. The button shows only while that is the selected
  // card.
  GameInfo::Instance().Send_ReqFacilityCardRemove(facilitydata->EquipCardUID,
                                                  Bound(this, &UIFacilityCardSeletePopup::OnNetCardChange));
}

void UIFacilityCardSeletePopup::OnNetCardChange(int result, const PktMsgType*) {
  // After a refusal the popup stays open with its selection.
  if (result != 0) return;
  RenewLobby({"TopPanel", "GoodsPopup", "FacilityPanel", "FacilityItemPanel"});
  OnClickClose();
}
