/*
 * Lets the player pick a supporter for one of a heroine's three places, see what it would change,
 * and put it in or take it out. InitComponent reads the heroine and the place from UIValue, builds
 * the list and settles a first choice; a click on a slot changes that choice through
 * SetSeleteCardUID, which redraws the popup. The totals shown come from With, which works out the
 * places as they would stand after the change. The buttons send requests through GameInfo, and a
 * successful reply renews the lobby and closes the popup.
 */
#include <algorithm>

#include "game/app/VoiceMgr.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/CardSkillView.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "game/ui/lobby/LobbyScreens.h"

using Param = UIValue::EParamType;

// A supporter is chosen for one of a heroine's three places: CharEquipCardSlot tells which.
class UICharCardSeletePopup : public FComponent, public ItemSlotOwner {
  CLASS(UICharCardSeletePopup, FComponent)
 public:
  Part<FList> _ItemListInstance;
  Part<UIStatusUnit> kCharStatusUnit_HP, kCharStatusUnit_DEF;  // hers, and what the change would make of it
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kNameLabel, kLevelLabel;
  Part<AtlasSprite> kWakeSpr;
  Part<UIStatusUnit> kSupporterStatusUnit_HP, kSupporterStatusUnit_DEF;
  Part<AtlasSprite> kSlotSpr;
  Part<TextLabel> kSlotDescLabel;
  Part<AtlasSprite> kTypeSpr;
  Part<TextLabel> kTypeLabel;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDesceLabel;
  Part<SceneObject> kMainSkill;
  Part<TextLabel> kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel;
  Part<SceneObject> kFavor;
  Part<TextLabel> kFavorLevelLabel;
  Part<AtlasSprite> kFavorGaugeSpr;
  Part<PushButton> kChangeBtn, kRemoveBtn;

  std::int64_t SeleteCardUID() const { return _carddata ? _carddata->CardUID : -1; }
  void SetSeleteCardUID(std::int64_t uid);
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_ChangeBtn();
  void OnClick_RemoveBtn();

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  int ChosenCount(const UIItemListSlot& slot) const override {
    return slot.carddata() && slot.carddata()->CardUID == SeleteCardUID() ? 1 : 0;
  }
  void OnClick_Slot(UIItemListSlot& slot) override {
    if (slot.carddata()) SetSeleteCardUID(slot.carddata()->CardUID);
  }

 private:
  using Places = std::array<std::int64_t, 3>;
  void FillList();
  std::shared_ptr<CardData> FirstChoice() const;
  Places With(std::int64_t card) const;
  void ShowChange();
  void ShowCard();
  void ShowSkill();
  void ShowFavor();
  void Ask(int holderName);
  void OnMsg_ChangeCardPos();
  void OnNetCardCharEquip(int result, const PktMsgType* reply);
  void OnNetCardCharRemove(int result, const PktMsgType* reply);
  int _GetItemElementCount() { return static_cast<int>(_cardlist.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot) {
    slot.UpdateSlot(UIItemListSlot::ePosType::Card_SeleteList, index, _cardlist[index]);
  }

  RecordList<CardData> _cardlist;
  std::shared_ptr<CharData> _chardata;
  // Null when the heroine isn't found or there are no cards to list; the change and remove buttons
  // then do nothing.
  std::shared_ptr<CardData> _carddata;
  std::size_t _seleteslot = 0;
};
DESCRIBE(UICharCardSeletePopup, _ItemListInstance, kCharStatusUnit_HP, kCharStatusUnit_DEF, kGradeSpr, kNameLabel,
         kLevelLabel, kWakeSpr, kSupporterStatusUnit_HP, kSupporterStatusUnit_DEF, kSlotSpr, kSlotDescLabel, kTypeSpr,
         kTypeLabel, kSkillNameLabel, kSkillLevelLabel, kSkillDesceLabel, kMainSkill, kMainSkillNameLabel,
         kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel, kFavor, kFavorLevelLabel, kFavorGaugeSpr,
         kChangeBtn, kRemoveBtn)
OPERATIONS(UICharCardSeletePopup, OnClick_BackBtn, OnClick_ChangeBtn, OnClick_RemoveBtn)
REGISTER_CLASS(UICharCardSeletePopup)

void UICharCardSeletePopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UICharCardSeletePopup::_GetItemElementCount,
                           &UICharCardSeletePopup::_UpdateItemListSlot);
}

// ---- The cards: that of the chosen place, her others, then those that are free or with other heroines

void UICharCardSeletePopup::InitComponent() {
  UIValue& values = UIValue::Instance();
  _cardlist.clear();
  _chardata = GameInfo::Instance().GetCharData(values.GetValueOr<std::int64_t>(Param::CharSelUID, 0));
  if (_chardata) FillList();
  // FirstChoice needs the list and _seleteslot from FillList. For an unknown heroine the list is
  // empty, and it returns null before it touches _chardata.
  _carddata = FirstChoice();
  _ItemListInstance->UpdateList(true);
}

void UICharCardSeletePopup::FillList() {
  const Places& places = _chardata->EquipCard;
  // The value may be missing or too large: none means place 0, and 5 is cut to 2.
  _seleteslot = std::min(UIValue::Instance().GetValueOr<std::size_t>(Param::CharEquipCardSlot, 0), places.size() - 1);
  // Her own cards are held back here and put in front after the sort, so that they aren't listed
  // twice.
  for (const auto& card : GameInfo::Instance().CardList())
    if (!GameSupport::IsEquipAndUsingCardData(card->CardUID) && !_chardata->IsEquipCard(card->CardUID))
      _cardlist.push_back(card);
  // SortUp is a static of CardData, so this setting outlasts the sort.
  CardData::SortUp = true;
  std::ranges::stable_sort(_cardlist,
                           [](const auto& a, const auto& b) { return CardData::CompareFuncGradeLevel(*a, *b) < 0; });
  const auto putFirst = [this](std::int64_t uid) {
    if (const auto card = GameInfo::Instance().GetCardData(uid)) _cardlist.insert(_cardlist.begin(), card);
  };
  // Each card goes to the very front, so the last one put there leads: for places A, B, C with the
  // second chosen, the calls run A, C, B and the list begins B, C, A. A place whose uid finds no
  // card adds nothing.
  for (std::size_t place = 0; place < places.size(); ++place)
    if (place != _seleteslot) putFirst(places[place]);
  putFirst(places[_seleteslot]);
}

// The card of this place, else the best one that stands nowhere.
std::shared_ptr<CardData> UICharCardSeletePopup::FirstChoice() const {
  if (_cardlist.empty()) return nullptr;
  if (_chardata->EquipCard[_seleteslot] != 0) return _cardlist.front();
  // With this place empty, her cards from the other places lead the list and are skipped; if there
  // is nothing else, the front one is taken.
  const auto free =
      std::ranges::find_if(_cardlist, [this](const auto& card) { return !_chardata->IsEquipCard(card->CardUID); });
  return free != _cardlist.end() ? *free : _cardlist.front();
}

void UICharCardSeletePopup::SetSeleteCardUID(std::int64_t uid) {
  const auto card = GameInfo::Instance().GetCardData(uid);
  // A uid that finds no card keeps the former choice.
  if (!card) return;
  _carddata = card;
  Renewal(true);
}

// ---- What it shows

void UICharCardSeletePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The Show methods below use these pointers without a check of their own.
  if (!_chardata || !_carddata || !_carddata->TableData) return;
  ShowChange();
  ShowCard();
  ShowSkill();
  ShowFavor();
  // Redraws the slots, so that the mark from ChosenCount moves to the new choice.
  _ItemListInstance->RefreshNotMove();
}

// A card that she has already changes places.
UICharCardSeletePopup::Places UICharCardSeletePopup::With(std::int64_t card) const {
  Places places = _chardata->EquipCard;
  // With 11, 12, 13 and place 0, choosing 13 swaps it with 11 and gives 13, 12, 11, while a new
  // card 20 gives 20, 12, 13. The old spot must be found before the place is overwritten, or the
  // search could stop at the new entry.
  const auto before = std::ranges::find(places, card);
  if (before != places.end()) *before = places[_seleteslot];
  places[_seleteslot] = card;
  return places;
}

void UICharCardSeletePopup::ShowChange() {
  const auto totals = [](const Places& places) {
    GameSupport::Stats stats{};
    GameSupport::GetCardTotalStat(places, stats);
    return stats;
  };
  // Both totals cover all three places, since a swap among them can change more than the chosen
  // one.
  const GameSupport::Stats now = totals(_chardata->EquipCard), then = totals(With(SeleteCardUID()));
  kCharStatusUnit_HP->InitStatusUnit(+eTEXTID::STAT_HP, now[+eCHARABILITY::HP], then[+eCHARABILITY::HP], 0);
  kCharStatusUnit_DEF->InitStatusUnit(+eTEXTID::STAT_DEF, now[+eCHARABILITY::DEF], then[+eCHARABILITY::DEF], 0);
  // One of the two buttons shows: remove when the choice already stands in this place, otherwise
  // change, even for a card from another of her places.
  const bool there = _chardata->EquipCard[_seleteslot] == SeleteCardUID();
  kChangeBtn.Show(!there);
  kRemoveBtn.Show(there);
}

void UICharCardSeletePopup::ShowCard() {
  constexpr int kWithShare = 283;
  const CardData& card = *_carddata;
  const std::string name = Text(card.TableData->Name);
  // The table has a fraction for a skill level and the text wants a percentage: 0.25 becomes 25.
  const float share = EntryAt(Tables::Config().CardSubSlotStatBySLV, card.SkillLv) * 100;
  kSlotSpr->sprite = "ico_SupporterSet_" + std::to_string(_seleteslot);
  FLocalizeString::SetLabel(kSlotDescLabel, _seleteslot == 0 ? name : Text(kWithShare, {name, card.SkillLv, share}));
  FLocalizeString::SetLabel(kNameLabel, name);
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, card.Level,
                                                                   GameSupport::GetMaxLevelCard(card), false, false));
  ShowGrade(kGradeSpr, card.TableData->Grade);
  ShowWake(kWakeSpr, card.Wake);
  kTypeSpr->sprite = "SupporterType_" + std::to_string(card.Type);
  // The type's number is added to the first text id, so the names must follow one another in the
  // order of the types.
  FLocalizeString::SetLabel(kTypeLabel, +eTEXTID::CARDTYPE + card.Type);
  kSupporterStatusUnit_HP->InitStatusUnit(+eTEXTID::STAT_HP, card.GetCardHP());
  kSupporterStatusUnit_DEF->InitStatusUnit(+eTEXTID::STAT_DEF, card.GetCardDEF());
}

void UICharCardSeletePopup::ShowSkill() {
  CardSubSkillView{kSkillNameLabel, kSkillLevelLabel, kSkillDesceLabel}.Show(*_carddata, _carddata->SkillLv);
  CardSkillView{kMainSkill, kMainSkillNameLabel, kMainSkillLevelLabel, kMainSkillTimeLabel, kMainSkillDesceLabel}.Show(
      _carddata.get());
}

void UICharCardSeletePopup::ShowFavor() {
  const auto book = GameInfo::Instance().GetCardBookData(_carddata->TableID);
  // Without a book record the whole block is hidden, so its gauge and label can stay unfilled.
  kFavor->SwitchOn(book != nullptr);
  if (!book) return;
  kFavorGaugeSpr->fill = GameSupport::GetCardFavorLevelExpGauge(_carddata->TableID, book->FavorLevel, book->FavorExp);
  FLocalizeString::SetLabel(kFavorLevelLabel, std::to_string(book->FavorLevel));
}

// ---- The change

void UICharCardSeletePopup::OnClick_ChangeBtn() {
  enum { kAtWork = 3120, kTwice = 3121 };
  if (!_chardata || !_carddata || bClose()) return;
  const GameInfo& info = GameInfo::Instance();
  // A supporter may stand with her only once, judged by TableID and not by uid. The chosen place
  // is passed over because its card leaves, and the chosen card itself because it merely moves:
  // with TableID 7 in place 1, another card of TableID 7 is refused for place 0 but not for place
  // 1.
  for (std::size_t place = 0; place < _chardata->EquipCard.size(); ++place) {
    const auto other = place == _seleteslot ? nullptr : info.GetCardData(_chardata->EquipCard[place]);
    if (other && other != _carddata && other->TableID == _carddata->TableID) return Toast(kTwice);
  }
  const auto holder = info.GetEquiCardCharData(_carddata->CardUID);
  // Another heroine's card needs the player's consent; one of her own goes on to the facility
  // check.
  if (holder && holder != _chardata) return Ask(holder->TableData->Name);
  const auto facility = info.GetEquiCardFacilityData(_carddata->CardUID);
  // A card in no facility is sent at once. One in a facility is refused while Stats isn't 0, and
  // otherwise needs consent too.
  if (!facility || !facility->TableData) return OnMsg_ChangeCardPos();
  if (facility->Stats != 0) return Toast(kAtWork);
  Ask(facility->TableData->Name);
}

// Whether to take the card away from the heroine who has it.
void UICharCardSeletePopup::Ask(int holderName) {
  constexpr int kTakeIt = 3116;
  MessagePopup::CYN(eTEXTID::TITLE_NOTICE, Text(kTakeIt, {Text(holderName), Text(_chardata->TableData->Name)}),
                    eTEXTID::YES, eTEXTID::NO, Bound(this, &UICharCardSeletePopup::OnMsg_ChangeCardPos));
}

// Reached straight from the button or by the YES in Ask. It only sends the request; the popup
// waits for the reply before it renews the lobby.
void UICharCardSeletePopup::OnMsg_ChangeCardPos() {
  GameInfo::Instance().Send_ReqApplyPosCard(SeleteCardUID(), _chardata->CUID, static_cast<int>(_seleteslot),
                                            Bound(this, &UICharCardSeletePopup::OnNetCardCharEquip));
}

void UICharCardSeletePopup::OnClick_RemoveBtn() {
  if (_carddata && !bClose())
    GameInfo::Instance().Send_ReqApplyOutPosCard(SeleteCardUID(),
                                                 Bound(this, &UICharCardSeletePopup::OnNetCardCharRemove));
}

void UICharCardSeletePopup::OnNetCardCharEquip(int result, const PktMsgType* reply) {
  if (result != 0) return;
  // Renewing and closing are the same for both replies, so the other handler does them. The voice
  // and the tutorial step follow only after a success.
  OnNetCardCharRemove(result, reply);
  VoiceMgr::Instance().PlaySupporter(eVOICESUPPORTER::Equip, _carddata->TableID);
  if (GameSupport::IsTutorial()) GameSupport::TutorialNext();
}

void UICharCardSeletePopup::OnNetCardCharRemove(int result, const PktMsgType*) {
  // A failure leaves the popup open with its choice, so the player can pick again.
  if (result != 0) return;
  RenewLobby({"TopPanel", "GoodsPopup", "CharInfoPanel"});
  OnClickClose();
}
