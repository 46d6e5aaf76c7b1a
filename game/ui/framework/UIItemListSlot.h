#pragma once
#include <memory>
#include <optional>

#include "game/data/GameClientTable.h"
#include "game/data/GameTable.h"
#include "game/data/RewardData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/inventory/UIItemPanel.h"

struct BadgeData;
struct CardData;
struct FacilityData;
struct GemData;
struct ItemData;
struct SlotLook;
struct WeaponData;
class UIItemListSlot;
class UIItemStateUnit;
enum class eSTAGE_CONDI : std::int32_t;

// What an item slot asks of the screen it sits on, its ParentGO. A screen whose slots can be chosen, or that offers
// what they show, derives from this.
class ItemSlotOwner {
 public:
  virtual ~ItemSlotOwner() = default;
  virtual int ChosenCount(const UIItemListSlot&) const { return 0; }  // of the shown thing, in lists to choose from
  virtual const FacilityData* ChosenFor() const { return nullptr; }   // the facility that a card is chosen for
  virtual std::optional<RewardData> Offered(const UIItemListSlot&) const { return {}; }  // in stores, among drops
  virtual void OnClick_Slot(UIItemListSlot&) {}                                          // choose it, or take it back
};

// One thing that the player owns or can get, in lists of every kind.
class UIItemListSlot : public FSlot {
  CLASS(UIItemListSlot, FSlot)
 public:
  // Where it stands: it decides what is marked on it, and what a tap does.
  NESTED_ENUM(ePosType, std::int32_t, None = -1, Item_Inven, Info, Mat, Store, EquipCard, Weapon_SeleteList,
              Card_SeleteList, Gem_SeleteList, Weapon_LevelUpMatList, Weapon_LevelUpMatItemList,
              Weapon_SkillLevelUpMatList, Weapon_SkillLevelUpMatItemList, Card_LevelUpMatList, Card_LevelUpMatItemList,
              Card_SkillLevelUpMatList, Card_SkillLevelUpMatItemList, Gem_LevelUpMatList, Book, FacilityCard_SeleteList,
              FacilityWeapon_SeleteList, RewardTable, Result, Select_Item, EquipWeapon, EquipWeaponSkin, ArenaStore,
              ArenaReward, DispatchCard_SelectList, DispatchCard_RewardItem, ArenaTower_RewardItem,
              ArmoryWeapon_SeleteList)

  Part<AtlasSprite> kSelSpr, kBGSpr;
  Part<TextureView> kIconSpr;
  Part<AtlasSprite> kItemGoodsSpr, kFrmGradeSpr, kLockSpr, kNewSpr, kGradeSpr, kTypeSpr, kWakeSpr;
  Part<AtlasSprite> kInactiveSpr;  // grey cover: not usable here, chosen already, or owned already
  Part<TextLabel> kCountLabel, kSortLabel;
  Part<AtlasSprite> kCardTypeSpr, kShortFallSpr;  // a stage's condition for cards, and the cover when it isn't met

  // Each shows one thing, or the empty cell when there is none.
  void UpdateSlot(ePosType postype, int index, std::shared_ptr<ItemData> itemdata, int count = -1);  // -1: all owned
  void UpdateSlot(ePosType postype, int index, std::shared_ptr<CardData> carddata);
  void UpdateSlot(ePosType postype, int index, std::shared_ptr<WeaponData> weapondata);
  void UpdateSlot(ePosType postype, int index, std::shared_ptr<GemData> gemdata);
  void UpdateSlot(ePosType postype, int index, std::shared_ptr<BadgeData> badgedata);
  void UpdateSlot(ePosType postype, int index, const GameTable::Item::Param* tabledata);
  void UpdateSlot(ePosType postype, int index, const GameTable::Card::Param* tabledata, bool binActive);
  void UpdateSlot(ePosType postype, int index, const GameTable::Weapon::Param* tabledata);
  void UpdateSlot(ePosType postype, int index, const GameTable::Gem::Param* tabledata);
  void UpdateSlot(ePosType postype, int index, const GameTable::UserMark::Param* tabledata);
  void UpdateSlot(ePosType postype, int index, int productIndex, const GameTable::BadgeOpt::Param* tabledata);
  void UpdateSlot(ePosType postype, int index, const GameClientTable::Book::Param* weaponbookdata, bool selected);
  void UpdateSlot(ePosType postype, int index, const GameClientTable::BookMonster::Param* tabledata);
  void UpdateSlot(ePosType postype, int index, const GameTable::Random::Param& tabledata, bool selected);
  void UpdateSlot(ePosType postype, int index, const RewardData& rewarddata, bool selected);
  void UpdateSlot(const GameTable::CardDispatchMission::Param& mission);  // its reward

  void Init();
  void SetBinSlot();  // the empty cell

  // What it shows
  ePosType postype() const { return _postype; }
  int index() const { return _index; }
  const std::shared_ptr<ItemData>& itemdata() const { return _itemdata; }
  const std::shared_ptr<WeaponData>& weapondata() const { return _weapondata; }
  const std::shared_ptr<GemData>& gemdata() const { return _gemdata; }
  const std::shared_ptr<CardData>& carddata() const { return _carddata; }
  const std::shared_ptr<BadgeData>& badgedata() const { return _badgedata; }
  const GameClientTable::Book::Param* bookdata() const { return _bookdata; }

  // Marks that screens set after a fill
  void SetCountText(const std::string& text) { FLocalizeString::SetLabel(kCountLabel, text); }
  void SetCountLabel(const std::string& text);
  void SetActiveNew(bool active) { SetCorner(active, "item_new"); }
  void SetActiveNotice(bool active) { SetCorner(active, "frmNotice"); }
  void SetActiveItemStateUnit(bool active);
  void SetLockSprite(bool isActive) { kLockSpr.Show(isActive); }
  void SetCardTypeFlag(eSTAGE_CONDI cardCondiType, bool cardContiFlag);
  void SetSortLabel(const CardData& card, UIItemPanel::eSortType sort);  // the value that the list is sorted by
  void SetSortLabel(const WeaponData& weapon, UIItemPanel::eSortType sort);
  void SetSortLabel(const GemData& gem, UIItemPanel::eSortType sort);
  void SetSortLabelString(const std::string& text);
  void SetSortLabelMatCount(int count);

  // Touches
  void OnClick_Slot();
  bool IsUsePressing() const;  // holding it tells more than a tap
  void OnPressStart();
  void OnPressed();
  void OnPressing_Slot();

  void OnCreated() override;

 private:
  template <class Thing>
  bool Begin(ePosType postype, int index, const Thing& thing);  // false: none, so it shows the empty cell
  void Draw(const SlotLook& look);
  void ShowReward(const RewardData& reward, bool covers, bool selected);
  void ShowNew(bool isNew) { SetActiveNew(isNew && _postype == ePosType::Item_Inven); }
  void ShowWake(const char* sprite, int wake, Vec3 at);
  void ShowType(int type);
  void SetCorner(bool active, const char* sprite);
  void SetSortLabel(int skillLevel, int wake, UIItemPanel::eSortType sort);
  void SetItemListSlotBatch(bool active);
  void SetItemListSlotGradeEFF(int grade);
  SceneObject* CreatePart(Ref<SceneObject>& part, const char* name);

  // What the screen adds to things that are owned: UIItemListSlot_Marks.cpp
  void MarkItem();
  void MarkCard();
  void MarkWeapon();
  void MarkGem();
  void MarkBadge();
  ItemSlotOwner* Owner() const { return ParentGO ? ParentGO->Own<ItemSlotOwner>() : nullptr; }
  int MarkChosen();
  const UIItemPanel* MarkInInventory(std::int64_t uid, bool kept);  // kept: it can't be sold
  void SetFaciliyCardEquipCheck();
  void SetSupportDispatchCheck();
  void SetFaciliyWeaponEquipCheck();
  void SetGemWeaponEquipCheck();
  void SetArenaBadgeEquipCheck();
  Part<UIItemStateUnit> CreateItemStateUnit();  // shown

  std::int64_t ShownUID() const;
  void OpenInfo(const std::string& popup) const;

  ePosType _postype = ePosType::None;
  int _index = -1;
  std::shared_ptr<ItemData> _itemdata;
  std::shared_ptr<WeaponData> _weapondata;
  std::shared_ptr<GemData> _gemdata;
  std::shared_ptr<CardData> _carddata;
  std::shared_ptr<BadgeData> _badgedata;
  const GameTable::Item::Param* _tabledata = nullptr;
  const GameTable::Random::Param* _tablerandomdata = nullptr;
  const GameClientTable::Book::Param* _bookdata = nullptr;
  const GameTable::CardDispatchMission::Param* _dispatchMissionParam = nullptr;
  Ref<SceneObject> _itemstateunit, _itemlistslotbatch, _itemlistslotgradeeff;  // made when they are first needed
};
DESCRIBE(UIItemListSlot, kSelSpr, kBGSpr, kIconSpr, kItemGoodsSpr, kFrmGradeSpr, kLockSpr, kNewSpr, kGradeSpr, kTypeSpr,
         kWakeSpr, kInactiveSpr, kCountLabel, kSortLabel, kCardTypeSpr, kShortFallSpr)
OPERATIONS(UIItemListSlot, OnClick_Slot, OnPressStart, OnPressed, OnPressing_Slot)
