/*
 * Raises a skill by using up one material, picked from a list and held as a copy in _selmatdata.
 * Each pick runs Renewal, which shows the skill at NextLevel, the material and the cost. The
 * button sends, and a successful reply starts ShowResult, which takes the thing and its materials
 * anew. _bsendskilllvup is up during that time: it blocks a second request and tells OnClose
 * whether the other screens still have to be renewed.
 */
#include "game/ui/equipment/UISkillLevelUpPopup.h"

#include <algorithm>
#include <utility>

#include "game/data/CardData.h"
#include "game/data/GameTable_Items.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Texts.h"

// Expects a weapon, a card or an item to be set; the item is read when the other two are null.
static std::int64_t UidOf(const MatSkillData& material) {
  if (material.WeaponData) return material.WeaponData->WeaponUID;
  return material.CardData ? material.CardData->CardUID : material.ItemData->ItemUID;
}

void UISkillLevelUpPopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UISkillLevelUpPopup::_GetItemElementCount, &UISkillLevelUpPopup::_UpdateItemListSlot);
}

void UISkillLevelUpPopup::OnEnabled() {
  _bsendskilllvup = false;
  Base::OnEnabled();
}

void UISkillLevelUpPopup::InitComponent() {
  _taken = Take();
  // The material chosen before may be used up by now, so the choice goes whenever the list is
  // built. The list is updated even when nothing was taken, which clears the old rows.
  _selmatdata.reset();
  _matlist = _taken ? Materials() : std::vector<MatSkillData>();
  _ItemListInstance->UpdateList(true);
}

// ---- The material

static void Fill(UIItemListSlot& slot, const MatSkillData& material, UIItemListSlot::ePosType place, int index) {
  if (material.WeaponData)
    slot.UpdateSlot(place, index, material.WeaponData);
  else if (material.CardData)
    slot.UpdateSlot(place, index, material.CardData);
  else
    slot.UpdateSlot(place, index, material.ItemData);
}

void UISkillLevelUpPopup::_UpdateItemListSlot(int index, UIItemListSlot& slot) {
  const MatSkillData& material = _matlist[static_cast<std::size_t>(index)];
  const Kind kind = TheKind();
  Fill(slot, material, material.ItemData ? kind.itemPlace : kind.thingPlace, index);
}

int UISkillLevelUpPopup::ChosenCount(const UIItemListSlot& slot) const {
  const auto index = static_cast<std::size_t>(slot.index());
  // Compared by uid, since the choice is a copy and doesn't know its place in the list.
  return _selmatdata && index < _matlist.size() && UidOf(_matlist[index]) == UidOf(*_selmatdata) ? 1 : 0;
}

void UISkillLevelUpPopup::OnClick_Slot(UIItemListSlot& slot) {
  const auto index = static_cast<std::size_t>(slot.index());
  // IsHighest shows a message when it is true, so it is asked last, after the silent test.
  if (index >= _matlist.size() || IsHighest()) return;
  _selmatdata = _matlist[index];
  Renewal(true);
}

void UISkillLevelUpPopup::OnClick_ItemSlot() {
  _selmatdata.reset();
  Renewal(true);
}

bool UISkillLevelUpPopup::IsHighest() const {
  constexpr int kHighest = 3059;
  if (SkillLevel() < HighestSkillLevel()) return false;
  Toast(kHighest);
  return true;
}

int UISkillLevelUpPopup::NextLevel() const {
  int gain = 0;
  if (_selmatdata && _selmatdata->WeaponData) gain = _selmatdata->WeaponData->SkillLv;
  if (_selmatdata && _selmatdata->CardData) gain = _selmatdata->CardData->SkillLv;
  if (_selmatdata && _selmatdata->ItemData) gain = _selmatdata->ItemData->TableData->Value;
  // Level 3 with a weapon of skill level 4 would give 7; with 5 as the highest it stays at 5. With
  // nothing chosen the gain is 0, and the present level is shown.
  return std::min(SkillLevel() + gain, HighestSkillLevel());
}

// ---- What it shows

void UISkillLevelUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_taken) return;
  ShowThing();
  ShowSkill(NextLevel());
  ShowMaterial();
  _ItemListInstance->RefreshNotMove();
}

void UISkillLevelUpPopup::ShowMaterial() {
  const bool chosen = _selmatdata.has_value();
  kMatEmpty->SwitchOn(!chosen);
  kMatSlot.Show(chosen);
  if (chosen) Fill(*kMatSlot, *_selmatdata, UIItemListSlot::ePosType::Info, 0);
  kLevelUpBtn->SwitchOn(chosen);
  // Cost is asked only while a material is chosen, here as in OnClick_LevelUpBtn.
  kGoldGoodsUnit->InitGoodsUnit(eGOODSTYPE::GOLD, chosen ? Cost() : 0, true, false);
}

// ---- The step

void UISkillLevelUpPopup::OnClick_LevelUpBtn() {
  if (!_taken || !_selmatdata || _bsendskilllvup || bClose()) return;
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, Cost()) || IsHighest()) return;
  Send(static_cast<int>(_selmatdata->Type), UidOf(*_selmatdata), Bound(this, &UISkillLevelUpPopup::OnNetSkillLvUp));
}

void UISkillLevelUpPopup::OnNetSkillLvUp(int result, const PktMsgType*) {
  if (result == 0) Run(ShowResult(), "ShowResult");
}

// The result lies over the popup, which is ready for the next material then.
Routine UISkillLevelUpPopup::ShowResult() {
  _bsendskilllvup = true;
  if (_manager) _manager->ShowUI(TheKind().result, true);
  co_yield Seconds(2);
  RenewThing(TheKind().info, TheKind().choice);
  // Comes after RenewThing, as that may have changed what is in view: this takes the popup's own
  // thing again and drops the used material. The flag falls last, so that leaving earlier is still
  // caught by OnClose.
  InitComponent();
  Renewal(true);
  _bsendskilllvup = false;
}

// Whoever leaves before the popup is ready again: the other screens show the new level all the same.
void UISkillLevelUpPopup::OnClose() {
  Base::OnClose();
  // Reads and lowers the flag at once; after a finished ShowResult it is down already, and nothing
  // is renewed twice.
  if (!std::exchange(_bsendskilllvup, false)) return;
  RenewThing(TheKind().info, TheKind().choice);
  Take();  // her panel may have put another weapon into the view
}
