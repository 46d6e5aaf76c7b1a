/*
 * Draws the front page of the collection book: four gauges of what the account has against what
 * there is, four notice marks, and the buttons to the lists. InitComponent counts the table rows
 * of three groups and keeps the numbers, so that Renewal needn't count them again. Those groups
 * share one list popup and tell it through UIValue which to show, while the heroines have a popup
 * of their own. A list that closes renews this page, which brings the marks up to date.
 */
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

// The collection book: how much of all heroines, weapons, supporters and monsters the account has had.
class UIBookMainPopup : public FComponent {
  CLASS(UIBookMainPopup, FComponent)
 public:
  Part<UIGaugeUnit> kCharGaugeUnit, kWeaponGaugeUnit, kCardGaugeUnit, kMonsterGaugeUnit;
  Part<AtlasSprite> kCharNoticeSpr, kWeaponNoticeSpr, kCardNoticeSpr, kMonsterNoticeSpr;

  void OnClick_CharBookBtn() { OpenScreen("BookCharListPopup"); }
  void OnClick_WeaponBookBtn() { OpenList(eBookGroup::Weapon); }
  void OnClick_CardBookBtn() { OpenList(eBookGroup::Supporter); }
  void OnClick_MonsterBookBtn() { OpenList(eBookGroup::Monster); }
  void OnClick_BackBtn() { OnClickClose(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  bool IsBackButton() const override;

 private:
  static void OpenList(eBookGroup group);

  int _maxweaponcount = 0, _maxcardcount = 0, _maxmonstercount = 0;
};
DESCRIBE(UIBookMainPopup, kCharGaugeUnit, kWeaponGaugeUnit, kCardGaugeUnit, kMonsterGaugeUnit, kCharNoticeSpr,
         kWeaponNoticeSpr, kCardNoticeSpr, kMonsterNoticeSpr)
OPERATIONS(UIBookMainPopup, OnClick_CharBookBtn, OnClick_WeaponBookBtn, OnClick_CardBookBtn, OnClick_MonsterBookBtn,
           OnClick_BackBtn)
REGISTER_CLASS(UIBookMainPopup)

void UIBookMainPopup::OpenList(eBookGroup group) {
  // Set before the screen opens, since the list's InitComponent reads the group from there.
  UIValue::Instance().SetValue(UIValue::EParamType::BookItemListType, group);
  OpenScreen("BookItemListPopup");
}

void UIBookMainPopup::InitComponent() {
  const auto count = [](eBookGroup group) {
    return static_cast<int>(std::ranges::count(Tables::Client().Books, +group, &GameClientTable::Book::Param::Group));
  };
  _maxweaponcount = count(eBookGroup::Weapon);
  _maxcardcount = count(eBookGroup::Supporter);
  _maxmonstercount = count(eBookGroup::Monster);
}

static void ShowShare(UIGaugeUnit& gauge, int owned, int all) {
  // Without entries in the table the share is 0 instead of a division by zero; 30 of 120 fills a
  // quarter.
  gauge.InitGaugeUnit(all > 0 ? static_cast<float>(owned) / static_cast<float>(all) : 0);
  gauge.SetText(FLocalizeString::Filled("{0:N0}/{1:N0}", {owned, all}));
}

void UIBookMainPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  ShowShare(*kCharGaugeUnit, static_cast<int>(GameInfo::Instance().CharList().size()),
            static_cast<int>(Tables::Game().Characters.size()));
  ShowShare(*kWeaponGaugeUnit, BookRecords(eBookGroup::Weapon), _maxweaponcount);
  ShowShare(*kCardGaugeUnit, BookRecords(eBookGroup::Supporter), _maxcardcount);
  ShowShare(*kMonsterGaugeUnit, BookRecords(eBookGroup::Monster), _maxmonstercount);
  const NotificationManager& news = NotificationManager::Instance();
  // Heroines and supporters can have a scene to be seen, so their marks add a second count;
  // weapons and monsters have just one.
  kCharNoticeSpr.Show(news.NewCharBookCount() + news.NewFavorCharBookCount() != 0);
  kWeaponNoticeSpr.Show(news.NewWeaponBookCount() != 0);
  kCardNoticeSpr.Show(news.NewCardBookCount() + news.NewFavorCardBookCount() != 0);
  kMonsterNoticeSpr.Show(news.NewMonsterBookCount() != 0);
}

void UIBookMainPopup::OnClickClose() {
  RenewLobby({"MenuPopup"});
  ShowHeroineAgain();  // the book's pages have used her view
  Base::OnClickClose();
}

bool UIBookMainPopup::IsBackButton() const {
  // The page closes itself here and answers false, so that the caller has nothing left to close.
  // The cast is needed because the query is const.
  const_cast<UIBookMainPopup*>(this)->OnClickClose();
  return false;
}
