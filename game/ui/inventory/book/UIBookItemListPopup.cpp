/*
 * Lists the weapons, supporters or monsters of the book, with registered things drawn and missing
 * ones shown as a number. InitComponent takes the group from UIValue, gathers its table rows and
 * pads them with null pointers; the list then fills its places through _UpdateItemListSlot.
 * UIBookListSlot tells from the row and the account's record whether a place is empty, missing or
 * registered. A tap on a registered one opens its page, and the answer to the request that marks
 * it as seen comes back to the slot.
 */
#include "engine/services/Preferences.h"
#include "game/data/BookData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/inventory/book/BookPage.h"

using BookRowParam = GameClientTable::Book::Param;

// One entry: a thing that the account has had, or the number of one that is still missing.
class UIBookListSlot : public FSlot {
  CLASS(UIBookListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr;
  Part<TextLabel> kNumberLabel;
  Part<UIItemListSlot> kItemListSlot;

  void UpdateSlot(int index, const BookRowParam* row, eBookGroup group);  // no row: an empty place
  void OnClick_Slot();

 private:
  void ShowThing(const BookData& record);
  void OnNetSetBookState(int result, const PktMsgType* reply);

  int _index = 0;
  const BookRowParam* _tabledata = nullptr;
};
DESCRIBE(UIBookListSlot, kBGSpr, kNumberLabel, kItemListSlot)
OPERATIONS(UIBookListSlot, OnClick_Slot)
REGISTER_CLASS(UIBookListSlot)

// The weapons, supporters or monsters of the book, as UIValue says.
class UIBookItemListPopup : public BookList {
  CLASS(UIBookItemListPopup, BookList)
 public:
  Part<TextLabel> kTitleLabel;
  Part<FList> _ItemListInstance;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  int _GetItemElementCount() { return static_cast<int>(_booklist.size()); }
  void _UpdateItemListSlot(int index, UIBookListSlot& slot) { slot.UpdateSlot(index, _booklist[index], _booklisttype); }

  eBookGroup _booklisttype = eBookGroup::None;
  std::vector<const BookRowParam*> _booklist;  // none: an empty place behind the last one
};
DESCRIBE(UIBookItemListPopup, kTitleLabel, _ItemListInstance)
REGISTER_CLASS(UIBookItemListPopup)

void UIBookItemListPopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UIBookItemListPopup::_GetItemElementCount, &UIBookItemListPopup::_UpdateItemListSlot);
}

void UIBookItemListPopup::InitComponent() {
  constexpr std::size_t kAcross = 8, kLeast = 32;
  _booklisttype = UIValue::Instance().GetValueOr(UIValue::EParamType::BookItemListType, eBookGroup::None);
  _booklist = Tables::Client().FindAllBook([this](const BookRowParam& row) { return row.Group == +_booklisttype; });
  // Counted before the padding, which would otherwise be added to the total.
  FLocalizeString::SetLabel(kTotalLabel, "/{0:N0}", {_booklist.size()});
  // Fewer than 32 rows are filled up to 32; from there on the size goes to the next multiple of 8
  // above it. So 20 gives 32, 33 gives 40, and a full 40 gives 48, with a whole row left empty.
  _booklist.resize(_booklist.size() < kLeast ? kLeast : (_booklist.size() / kAcross + 1) * kAcross);
  _ItemListInstance->UpdateList(true);
}

void UIBookItemListPopup::Renewal(bool bChildren) {
  constexpr int kTitles[] = {0, 6602, 6603, 6604};  // by eBookGroup
  Base::Renewal(bChildren);
  // kTitles has places 0 to 3, so a further group needs its title there before this runs.
  FLocalizeString::SetLabel(kTitleLabel, kTitles[+_booklisttype]);
  FLocalizeString::SetLabel(kOwnedLabel, "{0:N0}", {BookRecords(_booklisttype)});
  _ItemListInstance->RefreshNotMove();
}

// ---- One entry

void UIBookListSlot::UpdateSlot(int index, const BookRowParam* row, eBookGroup) {
  _index = index;
  _tabledata = row;
  // Renewal runs this again on slots that show something already, so the parts go back to their
  // empty look first.
  kItemListSlot.Show(false);
  kBGSpr.Show(true);
  kBGSpr->sprite = row ? "itembgSlot_bookitem" : "itembgSlot_binitem";
  FLocalizeString::SetLabel(kNumberLabel, "");
  if (!row) return;
  if (const auto record = BookRecord(static_cast<eBookGroup>(row->Group), row->ItemID)) return ShowThing(*record);
  FLocalizeString::SetLabel(kNumberLabel, +eTEXTID::NUMBER_TXT_NOW_NUM, {row->Num});
}

void UIBookListSlot::ShowThing(const BookData& record) {
  constexpr int kLeastGradeOfScenes = 3;
  constexpr auto kBook = UIItemListSlot::ePosType::Book;
  const int id = _tabledata->ItemID;
  kBGSpr.Show(false);
  bool hasScene = false;
  // Generic because weapons, supporters and monsters have rows of different types. It hides the
  // item slot if the row is missing and returns the row, so that the caller can stop there.
  const auto show = [&](const auto* thing, auto... more) {
    kItemListSlot.Show(thing != nullptr);
    if (thing) kItemListSlot->UpdateSlot(kBook, _index, thing, more...);
    return thing;
  };
  switch (static_cast<eBookGroup>(_tabledata->Group)) {
    case eBookGroup::Weapon:
      if (!show(Tables::Game().FindWeapon(id))) return;
      break;
    case eBookGroup::Supporter: {
      const GameTable::Card::Param* card = show(Tables::Game().FindCard(id), false);
      if (!card) return;
      // These conditions follow the notice of UIBookCardInfoPopup, except that the scenario itself
      // isn't looked up; the key has to match FavorKey there.
      hasScene = card->Grade >= kLeastGradeOfScenes && record.IsOnFlag(eBookStateFlag::MAX_FAVOR_LV) &&
                 Preferences::Has("NCardBook_Favor_" + std::to_string(id));
      break;
    }
    default:
      if (!show(Tables::Client().FindBookMonster(id))) return;
  }
  kItemListSlot->SetCountLabel(FLocalizeString::Instance().GetText(+eTEXTID::NUMBER_TXT_NOW_NUM, {_tabledata->Num}));
  kItemListSlot->SetActiveNew(!record.IsOnFlag(eBookStateFlag::NEW_CHK));
  if (hasScene) kItemListSlot->SetActiveNotice(true);
}

void UIBookListSlot::OnClick_Slot() {
  // An empty place does nothing here, and OpenBookEntry turns away an entry without a record.
  if (_tabledata)
    OpenBookEntry(static_cast<eBookGroup>(_tabledata->Group), _tabledata->ItemID,
                  Bound(this, &UIBookListSlot::OnNetSetBookState));
}

void UIBookListSlot::OnNetSetBookState(int result, const PktMsgType*) {
  // Any result but 0 leaves the mark on, so the entry still shows as new.
  if (result == 0) kItemListSlot->SetActiveNew(false);
}
