/*
 * Explains the signs of buffs and debuffs in two lists side by side in the code, each with its own
 * rows and callbacks. InitComponent sorts the help table into the two sets, and Renewal then has
 * both lists draw them. A slot loads its picture and sets its text from one row. The ways of
 * closing all meet in OnClick_BackBtn.
 */
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"
#include "game/ui/framework/Screen.h"

using HelpRow = GameClientTable::HelpBuffDebuff::Param;

// A sign and what it means.
class UIBuffDebuffSlotSlot : public FSlot {
  CLASS(UIBuffDebuffSlotSlot, FSlot)
 public:
  Part<TextureView> kicoTex;
  Part<TextLabel> kDescLabel;

  void UpdateSlot(const HelpRow* buffData) {
    // Without a row the slot keeps what it showed before.
    if (!buffData) return;
    // The table holds just the part of the path below this folder.
    kicoTex->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("ui", "UI/UITexture/" + buffData->Icon);
    FLocalizeString::SetLabel(kDescLabel, buffData->Desc);
  }
  void OnClick_Slot() {}
};
DESCRIBE(UIBuffDebuffSlotSlot, kicoTex, kDescLabel)
OPERATIONS(UIBuffDebuffSlotSlot, OnClick_Slot)
REGISTER_CLASS(UIBuffDebuffSlotSlot)

// What the signs of buffs and debuffs mean.
class UIGameBuffDebuffinfoPopup : public FComponent {
  CLASS(UIGameBuffDebuffinfoPopup, FComponent)
 public:
  Part<FList> _BuffListInstance, _DebuffListListInstance;

  void Plan(ScreenPlan& plan) const override {
    constexpr int kBuffsAndDebuffs = 2112;
    plan.Title(kBuffsAndDebuffs).NoButton("OnClickClose");
    // Both lists get the same cell and the same size. The strings are the names of the members, so
    // they have to change along with them.
    for (const char* list : {"_BuffListInstance", "_DebuffListListInstance"})
      plan.Cell(list, "UIBuffDebuffSlotSlot").Size(list, 420, 400);
  }
  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnAfterFrame() override {
    if (BaseCustomInput::WentBack()) OnClick_BackBtn();
  }
  void OnClick_BackBtn() {
    // OnClose is used here because OnClickClose leads back to this method and would call it
    // without end.
    if (!bClose()) OnClose();
  }
  void OnClickClose() override { OnClick_BackBtn(); }

 private:
  using Rows = std::vector<const HelpRow*>;
  // Gathers the rows of one type in the order of the table; no match gives an empty list.
  static Rows RowsOf(eBuffDebuffType type);
  void _UpdateBuffListSlot(int index, UIBuffDebuffSlotSlot& slot) { slot.UpdateSlot(_buffList[Index(index)]); }
  void _UpdateDebuffListListSlot(int index, UIBuffDebuffSlotSlot& slot) { slot.UpdateSlot(_DeBuffList[Index(index)]); }
  int _GetBuffElementCount() { return static_cast<int>(_buffList.size()); }
  int _GetDebuffElementCount() { return static_cast<int>(_DeBuffList.size()); }
  // The lists count with int and vectors with an unsigned size. An index must not be negative, as
  // the conversion would turn it into a huge one.
  static std::size_t Index(int index) { return static_cast<std::size_t>(index); }

  // Pointers into the client table, which keeps the rows; copying or clearing these lists doesn't
  // touch it.
  Rows _buffList, _DeBuffList;
};
DESCRIBE(UIGameBuffDebuffinfoPopup, _BuffListInstance, _DebuffListListInstance)
OPERATIONS(UIGameBuffDebuffinfoPopup, OnClick_BackBtn)
REGISTER_CLASS(UIGameBuffDebuffinfoPopup)

void UIGameBuffDebuffinfoPopup::OnCreated() {
  Base::OnCreated();
  // Each list is bound to its own pair of count and update. The pairs must not be mixed, or one
  // list would take its length from the other's rows.
  _BuffListInstance->Shows(this, &UIGameBuffDebuffinfoPopup::_GetBuffElementCount,
                           &UIGameBuffDebuffinfoPopup::_UpdateBuffListSlot);
  _DebuffListListInstance->Shows(this, &UIGameBuffDebuffinfoPopup::_GetDebuffElementCount,
                                 &UIGameBuffDebuffinfoPopup::_UpdateDebuffListListSlot);
  _BuffListInstance->InitBottomFixing();
  _DebuffListListInstance->InitBottomFixing();
}

UIGameBuffDebuffinfoPopup::Rows UIGameBuffDebuffinfoPopup::RowsOf(eBuffDebuffType type) {
  Rows rows;
  // The loop goes by reference, because the address of a copy would be dead after its turn.
  for (const auto& row : Tables::Client().HelpBuffDebuffs)
    if (row.BuffType == +type) rows.push_back(&row);
  return rows;
}

void UIGameBuffDebuffinfoPopup::InitComponent() {
  // Assigning replaces the rows of an earlier opening, so nothing doubles. The lists on the screen
  // don't change until Renewal.
  _buffList = RowsOf(eBuffDebuffType::Buff);
  _DeBuffList = RowsOf(eBuffDebuffType::Debuff);
}

void UIGameBuffDebuffinfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Must follow InitComponent, since the lists ask for their counts here.
  _BuffListInstance->UpdateList(true);
  _DebuffListListInstance->UpdateList(true);
}
