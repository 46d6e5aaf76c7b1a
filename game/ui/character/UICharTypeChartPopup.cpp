/*
 * Draws a chart of heroines and their match-ups out of the client table HelpCharInfos. The list
 * view asks the popup for a count and fills each slot from the row at its index. The slot finds
 * the heroine by CharID and has ShowAll turn the id strings StrongID and WeakID into two rows of
 * portraits.
 */
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/ui/character/TypeAdvantage.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"

using Character = GameTable::Character::Param;
using Chart = GameClientTable::HelpCharInfo::Param;

// Uses the costume from the table, not one that the player's heroine wears. An Icon of Abc with
// InitCostume 1 gives MainSlot_Abc_1.png.
static Texture* PortraitOf(const Character& row) {
  return LoadIcon("Char/MainSlot/MainSlot_" + row.Icon + "_" + std::to_string(row.InitCostume) + ".png");
}

class UIAdvantageListSlot : public FSlot {
  CLASS(UIAdvantageListSlot, FSlot)
 public:
  Part<TextureView> kCharIcoTex;
};
DESCRIBE(UIAdvantageListSlot, kCharIcoTex)
REGISTER_CLASS(UIAdvantageListSlot)

// A heroine, with those against whom she is strong, and those against whom she is weak.
class UICharTypeChartListSlot : public FSlot {
  CLASS(UICharTypeChartListSlot, FSlot)
 public:
  Part<TextureView> kCharTex;
  Part<TextLabel> kNameLabel, kTypeLabel;
  std::vector<Part<UIAdvantageListSlot>> _advantageList, _disAdvantageList;

  void UpdateSlot(const Chart& data);

 private:
  static void ShowAll(const std::vector<Part<UIAdvantageListSlot>>& slots, const std::string& ids);
};
DESCRIBE(UICharTypeChartListSlot, kCharTex, kNameLabel, kTypeLabel, _advantageList, _disAdvantageList)
REGISTER_CLASS(UICharTypeChartListSlot)

void UICharTypeChartListSlot::UpdateSlot(const Chart& data) {
  const Character* row = Tables::Game().FindCharacter(data.CharID);
  if (!row) return;
  FLocalizeString::SetLabel(kNameLabel, row->Name);
  // The type names lie in a row of texts, so MonType is simply added: type 2 takes the second text
  // after the start.
  FLocalizeString::SetLabel(kTypeLabel, +eTEXTID::MON_TYPE_TEXT_START + row->MonType);
  kCharTex->texture = PortraitOf(*row);
  ShowAll(_advantageList, data.StrongID);
  ShowAll(_disAdvantageList, data.WeakID);
}

// The number of views is fixed by the layout. Three heroines in five views hide the last two; with
// six, the sixth is left out.
void UICharTypeChartListSlot::ShowAll(const std::vector<Part<UIAdvantageListSlot>>& slots, const std::string& ids) {
  const std::vector<const Character*> rows = CharactersIn(ids);
  for (std::size_t i = 0; i < slots.size(); ++i) {
    slots[i].Show(i < rows.size());
    if (i < rows.size()) slots[i]->kCharIcoTex->texture = PortraitOf(*rows[i]);
  }
}

// Whom each heroine beats in the arena.
class UICharTypeChartPopup : public FComponent {
  CLASS(UICharTypeChartPopup, FComponent)
 public:
  Part<FList> _CharTypeChartListInstance;

  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void Renewal(bool bChildren) override;

 private:
  // Count and rows come from the same table, so an index below this count fits in
  // _UpdateCharTypeChartListSlot.
  int _GetCharTypeChartElementCount() { return static_cast<int>(Tables::Client().HelpCharInfos.size()); }
  void _UpdateCharTypeChartListSlot(int index, UICharTypeChartListSlot& slot) {
    slot.UpdateSlot(Tables::Client().HelpCharInfos[index]);
  }
};
DESCRIBE(UICharTypeChartPopup, _CharTypeChartListInstance)
OPERATIONS(UICharTypeChartPopup, OnClick_CloseBtn)
REGISTER_CLASS(UICharTypeChartPopup)

void UICharTypeChartPopup::OnCreated() {
  Base::OnCreated();
  _CharTypeChartListInstance->InitBottomFixing();
  _CharTypeChartListInstance->Shows(this, &UICharTypeChartPopup::_GetCharTypeChartElementCount,
                                    &UICharTypeChartPopup::_UpdateCharTypeChartListSlot);
}

void UICharTypeChartPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  _CharTypeChartListInstance->UpdateList(true);
}
