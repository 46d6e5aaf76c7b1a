/*
 * Builds and orders the list of the selected tab. InitComponent passes the stored filters to the
 * setter of that tab, which hands Fill a test for a single record; Fill copies what passes, sorts
 * it and pads it with null cells for the view. The sort and order buttons rearrange the finished
 * list in place without filtering again. This works because null cells stay at the end, where Sort
 * stops.
 */
#include <algorithm>
#include <array>

#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/UIItemFilterPopup.h"
#include "game/ui/inventory/UIItemPanel.h"

// What the inventory lists, and in which order.

using eSortType = UIItemPanel::eSortType;

// ---- Order: what has the higher key comes first

using SortKey = std::array<std::int64_t, 4>;

// Upwards turns what is sorted by, and not what decides between equals; but for grades, whose kinds stay together.
template <class T>
static SortKey KeyOf(const T& thing, eSortType sort, bool up) {
  // Keys are compared field by field, the higher one first, so a negated field runs upwards. Of
  // two cards with grades 5 and 4, downwards compares 5 with 4 and puts the first in front;
  // upwards compares -5 with -4 and puts it behind. The uid keeps its sign here, so among equals
  // the higher uid leads both ways.
  const std::int64_t way = up ? -1 : 1, uid = UidOf(thing), row = thing.TableData->ID;
  switch (sort) {
    case eSortType::Grade:
      return {way * thing.TableData->Grade, way * row, uid};
    case eSortType::Level:
      return {way * thing.Level, row, uid};
    case eSortType::Wake:
      return {way * thing.Wake, row, uid};
    case eSortType::SkillLevel:
      // Compiled only for kinds that have SkillLv. Others get a key of zeros, which leaves their
      // order as it was.
      if constexpr (requires { thing.SkillLv; }) return {way * thing.SkillLv, row, uid};
      return {};
    case eSortType::Get:
      // Fields that are not given are zero; the uid alone already tells two things apart.
      return {way * uid};
    default:
      return {};
  }
}

// Chosen over the template for badges, which are ordered without a table row: by uid for Get, and
// by level, first option and uid for any other sort.
static SortKey KeyOf(const BadgeData& badge, eSortType sort, bool up) {
  const int way = up ? -1 : 1;
  if (sort == eSortType::Get) return {way * badge.BadgeUID};
  return {std::int64_t{way} * badge.Level, badge.OptID[0], badge.BadgeUID};
}

// Ignores the chosen sort and direction. Type and grade run downwards, SubType and table id
// upwards: within one type and subtype, grade 3 stands before grade 2, and at equal grade id 101
// before 102.
static SortKey KeyOf(const ItemData& item, eSortType, bool) {
  const GameTable::Item::Param& row = *item.TableData;
  return {row.Type, -std::int64_t{row.SubType}, row.Grade, -std::int64_t{item.TableID}};
}

// The InUse overloads tell Sort what is equipped. Weapons and cards are looked up by their
// character, gems by their weapon, and badges carry the answer in PosKind.
static bool InUse(const WeaponData& weapon) {
  return GameInfo::Instance().GetEquipWeaponCharData(weapon.WeaponUID) != nullptr;
}
static bool InUse(const GemData& gem) {
  return GameInfo::Instance().GetEquipGemWeaponData(gem.GemUID) != nullptr;
}
static bool InUse(const CardData& card) {
  return GameInfo::Instance().GetEquiCardCharData(card.CardUID) != nullptr;
}
static bool InUse(const BadgeData& badge) {
  return badge.PosKind != 0;
}
// Items are not equipped, but Sort is a template over all five kinds and needs an overload for
// them too.
static bool InUse(const ItemData&) {
  return false;
}

// The empty cells stay behind.
template <class T>
void UIItemPanel::Sort(RecordList<T>& list) const {
  // Ends at the first null, as the key and the test for use both dereference the record.
  const auto things = std::ranges::subrange(list.begin(), std::ranges::find(list, nullptr));
  const bool up = _sortOrder == eSortOrder::SortOrder_Up;
  std::ranges::stable_sort(things, std::greater(),
                           [&](const std::shared_ptr<T>& thing) { return KeyOf(*thing, SortType(), up); });
  // Moves what is in use to the front and keeps the sorted order within both halves, so it has to
  // follow the sort. From grades 5, 4 and 3 with only the 4 in use, the result is 4, 5, 3.
  std::ranges::stable_partition(things, [](const std::shared_ptr<T>& thing) { return InUse(*thing); });
}

void UIItemPanel::SortTab() {
  // Only the order changes, so the number of cells stays the same and a redraw is enough.
  WithList(*this, [this](auto& list) { Sort(list); });
  RefreshList();
}

eSortType UIItemPanel::SortType() const {
  if (TabType() == eTabType::TabType_Gem) return _sortTypeGem;
  if (TabType() == eTabType::TabType_Card) return _sortTypeCard;
  // The item tab also ends up with the weapon's type, which has no effect on its fixed order.
  return TabType() == eTabType::TabType_Badge ? _sortTypeBadge : _sortTypeWeapon;
}

void UIItemPanel::OnClick_SortBtn() {
  // Weapons and cards go Grade, Level, Wake, SkillLevel, Get and back to Grade; gems jump from
  // Wake to Get. Adding one relies on the order of eSortType.
  const auto next = [](eSortType now, bool skills) {
    if (now == eSortType::Get) return eSortType::Grade;
    return !skills && now == eSortType::Wake ? eSortType::Get : static_cast<eSortType>(+now + 1);
  };
  switch (TabType()) {
    case eTabType::TabType_Weapon:
      _sortTypeWeapon = next(_sortTypeWeapon, true);
      break;
    case eTabType::TabType_Gem:
      _sortTypeGem = next(_sortTypeGem, false);
      break;
    case eTabType::TabType_Card:
      _sortTypeCard = next(_sortTypeCard, true);
      break;
    case eTabType::TabType_Badge:
      _sortTypeBadge = _sortTypeBadge == eSortType::Level ? eSortType::Get : eSortType::Level;
      break;
    default:
      return;
  }
  ShowSortName();
  SortTab();
}

void UIItemPanel::OnClick_OrderBtn() {
  const bool up = _sortOrder == eSortOrder::SortOrder_Up;
  _sortOrder = up ? eSortOrder::SortOrder_Down : eSortOrder::SortOrder_Up;
  kOrderSpr->sprite = m_sortIcon[+_sortOrder];
  SortTab();
}

// ---- What is listed

// Empty cells fill up the view, and the last line.
template <class T, class Test>
void UIItemPanel::Fill(RecordList<T>& list, const RecordList<T>& owned, bool filtered, Test passes) {
  enum { kNothingOwned = 1593, kNothingPasses };
  list.clear();
  std::ranges::copy_if(owned, std::back_inserter(list), [&](const std::shared_ptr<T>& thing) {
    // A record without its table row is left out before the test runs, since the filters and KeyOf
    // read that row. Kinds with no such field skip this check.
    if constexpr (requires { thing->TableData; })
      if (!thing->TableData) return false;
    return static_cast<bool>(passes(*thing));
  });
  // Decided before the padding, after which the list would no longer be empty.
  kEmptyLabel.Show(list.empty());
  FLocalizeString::SetLabel(kEmptyLabel, filtered ? kNothingPasses : kNothingOwned);
  Sort(list);

  // The anchors are brought up to date before the view's size is read below.
  _ItemListInstance->mPanel->RefreshAnchors();
  const float height = _ItemListInstance->ItemSize.y + _ItemListInstance->Padding.y;
  // At least 1, as it is used as a divisor.
  const auto columns = static_cast<std::size_t>(std::max(_ItemListInstance->ColumnCount(), 1));
  const std::size_t lines = height > 0 ? static_cast<std::size_t>(_ItemListInstance->mPanel->ViewSize().y / height) : 0;
  // Rounds up to full lines. A view 500 high with lines of 120 holds 4; with 3 columns, 14 things
  // need (14 + 2) / 3 = 5 lines and get 15 cells, while 2 things still get the 12 cells of the
  // view. The added cells are null.
  list.resize(std::max(lines, (list.size() + columns - 1) / columns) * columns);
  _ItemListInstance->UpdateList(true);
}

void UIItemPanel::DefaultFilter() {
  _filters = {};
  // The popup keeps choices of its own, so it is reset too if it exists; otherwise it would
  // disagree with _filters.
  if (auto* popup = _manager ? _manager->GetUI<UIItemFilterPopup>("ItemFilterPopup") : nullptr)
    popup->SetDefailtTab(true);
}

void UIItemPanel::InitComponent() {
  const Filters now = _filters;
  _itemcount = GameSupport::GetInvenCount();
  // All five lists are emptied, so only the selected tab holds records afterwards.
  _WeaponList.clear();
  _GemList.clear();
  _CardList.clear();
  _ItemList.clear();
  _BadgeList.clear();
  switch (TabType()) {
    case eTabType::TabType_Weapon:
      return SetFilterWeapon(now.rare, now.lv, now.skillLv, now.wake, now.weaponChar);
    case eTabType::TabType_Gem:
      return SetFilterGem(now.rare, now.lv, now.gemWake, now.gemType);
    case eTabType::TabType_Card:
      return SetFilterCard(now.rare, now.lv, now.skillLv, now.wake, now.cardType);
    case eTabType::TabType_Badge:
      return SetFilterBadge(now.badgeLv, now.badgeLevelUp, now.badgeMainOpt, now.badgeSubOpt);
    default:
      // Items take no filters, so an empty list is reported as nothing owned; those of type EVENT
      // are left out.
      Fill(_ItemList, GameInfo::Instance().ItemList(), false,
           [](const ItemData& item) { return item.TableData->Type != +eITEMTYPE::EVENT; });
  }
}

// Kinds count from 1.
static bool Passes(eFilterFlag filter, int kind) {
  // Kind 3 tests bit 2, which is Pick_3 = 4. The range keeps the shift within the 16 bits of ALL,
  // and a kind of 0 passes only when the filter is ALL.
  return filter == eFilterFlag::ALL || (kind >= 1 && kind <= 16 && (+filter >> (kind - 1) & 1));
}

void UIItemPanel::SetFilterWeapon(eFilterFlag rareFilter, eLvFilter lvFilter, eSkillLvFilter skillFilter,
                                  eWakeFilter wakeFilter, eFilterFlag charFilter) {
  _filters.rare = rareFilter;
  _filters.lv = lvFilter;
  _filters.skillLv = skillFilter;
  _filters.wake = wakeFilter;
  _filters.weaponChar = charFilter;
  // Turns a character id into a kind by its position in the table, not by the id: the third row
  // gives 3 and so matches Pick_3. An id that is not found gives 0.
  const auto heroine = [](int id) {
    const auto& rows = Tables::Game().Characters;
    const auto found = std::ranges::find(rows, id, &GameTable::Character::Param::ID);
    return found == rows.end() ? 0 : static_cast<int>(found - rows.begin()) + 1;
  };
  // ALL is 65535 for the flags but 0 for the other filters, hence the two ways of testing.
  const bool filtered =
      rareFilter != eFilterFlag::ALL || charFilter != eFilterFlag::ALL || +lvFilter || +skillFilter || +wakeFilter;
  Fill(_WeaponList, GameInfo::Instance().WeaponList(), filtered, [&](const WeaponData& weapon) {
    // The level, skill and wake filters each have one narrowing choice, which keeps only things at
    // the starting value: level 1, skill level 1 or wake 0.
    return Passes(rareFilter, weapon.TableData->Grade) && Passes(charFilter, heroine(weapon.TableData->CharacterID)) &&
           (!+lvFilter || weapon.Level == 1) && (!+skillFilter || weapon.SkillLv == 1) &&
           (!+wakeFilter || weapon.Wake == 0);
  });
}

void UIItemPanel::SetFilterGem(eFilterFlag rareFilter, eLvFilter lvFilter, eWakeFilter gemWakeFilter,
                               eFilterFlag gemFilter) {
  _filters.rare = rareFilter;
  _filters.lv = lvFilter;
  _filters.gemWake = gemWakeFilter;
  _filters.gemType = gemFilter;
  const bool filtered = rareFilter != eFilterFlag::ALL || gemFilter != eFilterFlag::ALL || +lvFilter || +gemWakeFilter;
  Fill(_GemList, GameInfo::Instance().GemList(), filtered, [&](const GemData& gem) {
    // The gem's MainType serves as the kind for the flags.
    return Passes(rareFilter, gem.TableData->Grade) && Passes(gemFilter, gem.TableData->MainType) &&
           (!+lvFilter || gem.Level == 1) && (!+gemWakeFilter || gem.Wake == 0);
  });
}

void UIItemPanel::SetFilterCard(eFilterFlag rareFilter, eLvFilter lvFilter, eSkillLvFilter skillFilter,
                                eWakeFilter wakeFilter, eFilterFlag cardFilter) {
  _filters.rare = rareFilter;
  _filters.lv = lvFilter;
  _filters.skillLv = skillFilter;
  _filters.wake = wakeFilter;
  _filters.cardType = cardFilter;
  const bool filtered =
      rareFilter != eFilterFlag::ALL || cardFilter != eFilterFlag::ALL || +lvFilter || +skillFilter || +wakeFilter;
  Fill(_CardList, GameInfo::Instance().CardList(), filtered, [&](const CardData& card) {
    // The kind comes from the card's own Type, whereas the grade comes from its row.
    return Passes(rareFilter, card.TableData->Grade) && Passes(cardFilter, card.Type) &&
           (!+lvFilter || card.Level == 1) && (!+skillFilter || card.SkillLv == 1) && (!+wakeFilter || card.Wake == 0);
  });
}

void UIItemPanel::SetFilterBadge(eBadgeLvFilter lvFilter, eBadgeLvFilter levelUpFilter, int mainOptID, int subOptID) {
  _filters.badgeLv = lvFilter;
  _filters.badgeLevelUp = levelUpFilter;
  _filters.badgeMainOpt = mainOptID;
  _filters.badgeSubOpt = subOptID;
  // LV_0 wants untouched badges and LV_1 wants the others, so here LV_1 covers each level above 0
  // and not just level 1. A badge of level 3 has untouched false; it fails LV_0 and passes LV_1.
  const auto passes = [](eBadgeLvFilter filter, bool untouched) {
    return filter == eBadgeLvFilter::ALL || untouched == (filter == eBadgeLvFilter::LV_0);
  };
  const bool filtered = +lvFilter || +levelUpFilter || mainOptID != -1 || subOptID != -1;
  Fill(_BadgeList, GameInfo::Instance().BadgeList(), filtered, [&](const BadgeData& badge) {
    // For the second filter, untouched means that the remaining upgrades have not fallen below the
    // configured number.
    return passes(lvFilter, badge.Level == 0) &&
           passes(levelUpFilter, badge.RemainLvCnt >= Tables::Config().BadgeLvCnt) &&
           (mainOptID == -1 || badge.OptID[0] == mainOptID) &&
           (subOptID == -1 || badge.OptID[1] == subOptID || badge.OptID[2] == subOptID);
  });
}
