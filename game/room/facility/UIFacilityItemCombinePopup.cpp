/*
 * Lets the player choose a recipe and a count for one place of the workshop, and begins the work.
 * Each choice runs down one path: the tab handler collects the recipes of a level and calls
 * SetSeleteID, which looks up the recipe with its materials and works out the highest count;
 * SetCount then clamps the count and calls Renewal. The button tests level, gold and materials
 * before it sends the request, and the popup closes when the answer reports success.
 */
#include <algorithm>

#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/room/facility/FacilityWork.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/Requirements.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"

using Recipe = GameTable::FacilityItemCombine::Param;

// A recipe, and how much of its product is there already.
class UIFacilityItemCombineListSlot : public FSlot {
  CLASS(UIFacilityItemCombineListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr, kSelSpr;
  Part<TextLabel> kNameLabel, kDescLabel, kItemCountLabel;
  Part<UIItemListSlot> kItemListSlot;

  void UpdateSlot(int index, const Recipe* data);
  void OnClick_Slot();

 private:
  // Points into the game's tables and is not owned. It is null until the first UpdateSlot, which
  // is why OnClick_Slot tests it.
  const Recipe* _data = nullptr;
};
DESCRIBE(UIFacilityItemCombineListSlot, kBGSpr, kSelSpr, kNameLabel, kDescLabel, kItemCountLabel, kItemListSlot)
OPERATIONS(UIFacilityItemCombineListSlot, OnClick_Slot)
REGISTER_CLASS(UIFacilityItemCombineListSlot)

// What a place of the workshop makes, and how often. The work begins with the choice.
class UIFacilityItemCombinePopup : public FComponent {
  CLASS(UIFacilityItemCombinePopup, FComponent)
 public:
  Part<FTab> kMainTab;  // by the building's level that the recipes need
  std::vector<Part<UIItemListSlot>> kMatItemList;
  Part<TextLabel> kTimeLabel, kReleaseTimeLabel;  // for one, and for all with a helper
  Part<TextLabel> kItemCombineCountLabel;
  Part<UIGoodsUnit> kGoodsUnit;
  Part<PushButton> kSeleteBtn;
  Part<FList> ItemListInstance;

  int SeleteID() const { return seleteid; }
  void SetSeleteID(int id);
  void OnClick_SeleteBtn();
  void OnClickItemCombineCountPlus() { SetCount(itemCombineCount + 1); }
  void OnClickItemCombineCountMinus() { SetCount(itemCombineCount - 1); }
  void OnClickItemCombineCountMax() { SetCount(itemCombineMaxCount); }
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  bool OnMainTabSelect(int nSelect, SelectEvent type);
  void SetCount(int count);
  int AffordableCount() const;
  void OnNetFacilityUse(int result, const PktMsgType* reply);
  int _GetItemElementCount() { return static_cast<int>(facilityitemcombinelist.size()); }
  void _UpdateItemListSlot(int index, UIFacilityItemCombineListSlot& slot) {
    slot.UpdateSlot(index, facilityitemcombinelist[index]);
  }

  std::shared_ptr<FacilityData> facilitydata;
  std::vector<const Recipe*> facilityitemcombinelist;  // those of the tab
  // Stays -1 for a tab without recipes.
  int seleteid = -1;
  int itemCombineCount = 1, itemCombineMaxCount = 1;
  // SetSeleteID sets both pointers together. The second is looked up through the first, so a
  // non-null itemReqlist means that combineParam is set as well.
  const Recipe* combineParam = nullptr;  // the selected one, and what it takes
  const GameTable::ItemReqList::Param* itemReqlist = nullptr;
};
DESCRIBE(UIFacilityItemCombinePopup, kMainTab, kMatItemList, kTimeLabel, kReleaseTimeLabel, kItemCombineCountLabel,
         kGoodsUnit, kSeleteBtn, ItemListInstance)
OPERATIONS(UIFacilityItemCombinePopup, SetSeleteID, OnClick_SeleteBtn, OnClickItemCombineCountPlus,
           OnClickItemCombineCountMinus, OnClickItemCombineCountMax, OnClick_CloseBtn)
REGISTER_CLASS(UIFacilityItemCombinePopup)

// ---- A recipe in the list

void UIFacilityItemCombineListSlot::UpdateSlot(int index, const Recipe* data) {
  constexpr int kOwned = 279;
  _data = data;
  FLocalizeString::SetLabel(kNameLabel, data->Name);
  FLocalizeString::SetLabel(kDescLabel, data->Desc);
  if (const GameTable::Item::Param* product = Tables::Game().FindItem(data->ItemID))
    kItemListSlot->UpdateSlot(UIItemListSlot::ePosType::Mat, index, product);
  // This is what making it once yields. The label below tells how many the account owns.
  kItemListSlot->SetCountLabel(Text(+eTEXTID::GOODSTEXT, {data->ItemCnt}));
  FLocalizeString::SetLabel(kItemCountLabel, kOwned, {GameInfo::Instance().GetItemIDCount(data->ItemID)});
  const auto* popup = ParentGO->Own<UIFacilityItemCombinePopup>();
  kSelSpr.Show(popup && popup->SeleteID() == data->ID);
}

void UIFacilityItemCombineListSlot::OnClick_Slot() {
  auto* popup = ParentGO->Own<UIFacilityItemCombinePopup>();
  if (popup && _data) popup->SetSeleteID(_data->ID);
}

// ---- The choice

void UIFacilityItemCombinePopup::OnCreated() {
  Base::OnCreated();
  kMainTab->EventCallBack = Bound(this, &UIFacilityItemCombinePopup::OnMainTabSelect);
  ItemListInstance->Shows(this, &UIFacilityItemCombinePopup::_GetItemElementCount,
                          &UIFacilityItemCombinePopup::_UpdateItemListSlot);
  ItemListInstance->InitBottomFixing();
}

void UIFacilityItemCombinePopup::InitComponent() {
  constexpr int kLevel = 211;
  constexpr float kTooHigh = 0.25f;
  if (!UIValue::Instance().ContainsKey(UIValue::EParamType::FacilityID)) return;
  GameInfo& info = GameInfo::Instance();
  facilitydata = info.GetFacilityData(UIValue::Instance().GetValueOr(UIValue::EParamType::FacilityID, 0));
  const auto building = facilitydata ? info.GetFacilityData(facilitydata->TableData->ParentsID) : nullptr;
  if (!building) return;
  // Tab 0 stands for level 1. With a building of level 2, tabs 0 and 1 are drawn in full and those
  // from 2 on are faded. They are not locked here, so OnClick_SeleteBtn has to test the level.
  for (int tab = 0; tab < static_cast<int>(kMainTab->kBtnList.size()); ++tab) {
    kMainTab->SetTabLabel(tab, Text(kLevel, {tab + 1}));
    kMainTab->SetTabLabelAlpha(tab, tab >= building->Level ? kTooHigh : 1);
  }
  const Recipe* chosen = Tables::Game().FindFacilityItemCombine(static_cast<int>(facilitydata->Selete));
  // Opens on the tab of the recipe that the place made last: one that needs level 3 is on tab 2.
  // If the lookup finds none, the first tab is taken.
  kMainTab->SetTab(chosen ? chosen->ReqFacilityLv - 1 : 0, SelectEvent::Code);
}

bool UIFacilityItemCombinePopup::OnMainTabSelect(int nSelect, SelectEvent) {
  if (!facilitydata) return true;
  facilityitemcombinelist.clear();
  seleteid = -1;
  for (const Recipe& recipe : Tables::Game().FacilityItemCombines) {
    if (recipe.ReqFacilityLv != nSelect + 1) continue;
    facilityitemcombinelist.push_back(&recipe);
    // The first recipe of the tab is the default, and the place's own choice replaces it. With ids
    // 11, 12, 13 and Selete 12, it goes from 11 to 12 and stays there.
    if (seleteid == -1 || recipe.ID == facilitydata->Selete) seleteid = recipe.ID;
  }
  // The list is rebuilt before SetSeleteID, which merely refreshes the slots. By now seleteid is
  // set, so the right slot gets its mark.
  ItemListInstance->UpdateList(true);
  SetSeleteID(seleteid);
  return true;
}

void UIFacilityItemCombinePopup::SetSeleteID(int id) {
  seleteid = id;
  ItemListInstance->RefreshNotMove();
  combineParam = Tables::Game().FindFacilityItemCombine(id);
  itemReqlist = combineParam ? Tables::Game().FindItemReqList(combineParam->ItemReqGroup) : nullptr;
  // The highest count differs from recipe to recipe, so the count starts again at 1. A recipe
  // without a list of materials also has 1 as its highest.
  itemCombineMaxCount = itemReqlist ? std::min(AffordableCount(), Tables::Config().MatCount) : 1;
  SetCount(1);
}

int UIFacilityItemCombinePopup::AffordableCount() const {
  std::vector<int> ids, counts;
  GameSupport::SetMatList(*itemReqlist, ids, counts);
  int most = Tables::Config().MatCount;
  // The scarcest material decides. If 3 and 2 are needed and 10 and 5 are owned, the divisions
  // give 3 and 2, so 2 can be made, provided MatCount is no lower. A needed count of 0 is skipped,
  // since it would divide by zero.
  for (std::size_t i = 0; i < ids.size(); ++i)
    if (counts[i] > 0) most = std::min(most, GameInfo::Instance().GetItemIDCount(ids[i]) / counts[i]);
  // Never below 1, even when a material is lacking: SetCount uses the result as an upper bound,
  // and std::clamp needs that to be no less than the lower one. Gold plays no part here.
  return std::max(most, 1);
}

void UIFacilityItemCombinePopup::SetCount(int count) {
  // The buttons may ask for too much or too little: minus at 1 asks for 0 and gets 1, plus at a
  // highest count of 4 asks for 5 and gets 4.
  itemCombineCount = std::clamp(count, 1, itemCombineMaxCount);
  Renewal(true);
}

void UIFacilityItemCombinePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!combineParam) return;
  ShowRequirements(itemReqlist, kMatItemList, kGoodsUnit, itemCombineCount);
  FLocalizeString::SetLabel(kItemCombineCountLabel, "{0:D2}/{1:D2}", {itemCombineCount, itemCombineMaxCount});
  // A Time of 30 becomes 1800, and three pieces hand 5400 to GetFacilityItemCombineTime, which
  // takes the facility into account.
  const int one = combineParam->Time * 60;
  const float all = GameSupport::GetFacilityItemCombineTime(one * itemCombineCount, *facilitydata);
  FLocalizeString::SetLabel(kTimeLabel, +eTEXTID::WHITE_TEXT_COLOR,
                            {GameSupport::GetFacilityTimeString(static_cast<float>(one))});
  // Green tells that a helper is at the place.
  FLocalizeString::SetLabel(kReleaseTimeLabel,
                            facilitydata->EquipCardUID == 0 ? +eTEXTID::WHITE_TEXT_COLOR : +eTEXTID::GREEN_TEXT_COLOR,
                            {GameSupport::GetFacilityTimeString(all)});
  kSeleteBtn.Show(true);
}

void UIFacilityItemCombinePopup::OnClick_SeleteBtn() {
  constexpr int kLevelTooLow = 3047;
  if (bClose() || !facilitydata || !itemReqlist) return;
  if (facilitydata->Level < combineParam->ReqFacilityLv) return Toast(kLevelTooLow);
  // Widened before the multiplication, because the product can exceed an int: 30,000,000 gold for
  // each of 99 would be 2,970,000,000.
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, std::int64_t{itemReqlist->Gold} * itemCombineCount)) return;
  // Draws the materials again and also tells whether they suffice. The count can be 1 with nothing
  // owned, so it alone proves nothing.
  if (!ShowRequirements(itemReqlist, kMatItemList, kGoodsUnit, itemCombineCount)) return Toast(Refusal::kNoMaterials);
  FacilityWork::Begin(*facilitydata, seleteid, itemCombineCount,
                      Bound(this, &UIFacilityItemCombinePopup::OnNetFacilityUse));
}

void UIFacilityItemCombinePopup::OnNetFacilityUse(int result, const PktMsgType*) {
  // On failure the popup stays open, and the player can choose again.
  if (result != 0) return;
  FacilityWork::ShowBegun(facilitydata);
  OnClickClose();
}
