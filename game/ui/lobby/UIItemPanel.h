#pragma once
#include <cstdint>
#include <vector>

#include "game/data/RecordList.h"
#include "game/ui/framework/FComponent.h"

struct CardData;
struct GemData;
struct WeaponData;

// The inventory. Its lists aren't built yet: this is what the slots of things ask of it.
class UIItemPanel : public FComponent {
  CLASS(UIItemPanel, FComponent)
 public:
  NESTED_ENUM(eSortType, std::int32_t, None, Grade, Level, Wake, SkillLevel, Get, Max)

  bool IsSellPopup() const { return _bselpopup; }
  bool IsLockPopup() const { return _blockpopup; }
  const std::vector<std::int64_t>& SelItemList() const { return _sellitemlist; }
  eSortType SortType() const { return _sortTypeWeapon; }
  void SeleteItem(std::int64_t uid);
  void RefreshList();  // the same things, drawn anew

  // What it lists, in this order; none for the cells that fill up the last line.
  const RecordList<WeaponData>& WeaponList() const { return _WeaponList; }
  const RecordList<GemData>& GemList() const { return _GemList; }
  const RecordList<CardData>& CardList() const { return _CardList; }

 private:
  bool _bselpopup = false, _blockpopup = false;
  std::vector<std::int64_t> _sellitemlist;  // chosen to be sold or locked
  RecordList<WeaponData> _WeaponList;
  RecordList<GemData> _GemList;
  RecordList<CardData> _CardList;
  eSortType _sortTypeWeapon = eSortType::Grade;
};
