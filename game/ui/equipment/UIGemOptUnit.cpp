/*
 * Fills one line of a gem's random options: locked, open but empty, or the option's text with a
 * gauge of its roll. Lock, Open and Opt all go through Clear, and Opt then looks up the table row
 * that ShowValue reads, so ShowValue must not run before a row is found.
 */
#include "game/ui/equipment/UIGemOptUnit.h"

#include <algorithm>

#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/Tables.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

REGISTER_CLASS(UIGemOptUnit)

void UIGemOptUnit::Clear(bool locked) {
  // A count-up still running would call ShowValue once _option is null.
  Halt(_count);
  _option = nullptr;
  kLockSpr.Show(locked);
  FLocalizeString::SetLabel(kTextLabel, "");
  kGaugeUnit->InitGaugeUnit(0);
}

void UIGemOptUnit::Lock() {
  Clear(true);
}
void UIGemOptUnit::Open() {
  Clear(false);
}

void UIGemOptUnit::Opt(const std::shared_ptr<GemData>& gemdata, int slot, bool bani) {
  Opt(gemdata, gemdata->RandOptID.at(slot), gemdata->RandOptValue.at(slot), bani);
}

void UIGemOptUnit::Opt(const std::shared_ptr<GemData>& gemdata, int optid, int optvalue, bool bani) {
  Clear(false);
  if (!gemdata->TableData) return;
  _option = Tables::Game().FindGemRandOpt([&](const GameTable::GemRandOpt::Param& row) {
    return row.GroupID == gemdata->TableData->RandOptGroup && row.ID == optid;
  });
  if (!_option) return;
  if (bani)
    Run(CountUp(Bound(this, &UIGemOptUnit::ShowValue), 0, optvalue, 1), _count);
  else
    ShowValue(optvalue);
}

// Tables count in thousandths, players read percent.
void UIGemOptUnit::ShowValue(int value) {
  // With Min 50, Value 2.5 and a roll of 10 this is 75, shown as 7.5.
  const int thousandths = _option->Min + static_cast<int>(_option->Value * static_cast<float>(value));
  FLocalizeString::SetLabel(kTextLabel, _option->Desc, {static_cast<float>(thousandths) / 10});
  // A roll of 10 out of 20 steps fills half the gauge; max keeps a RndStep of 0 from dividing.
  const float share = static_cast<float>(value) / static_cast<float>(std::max(_option->RndStep, 1));
  kGaugeUnit->InitGaugeUnit(share);
  kGaugeUnit->SetColor(share >= 1 ? 1 : 0);
}

void ShowOptions(const std::vector<Part<UIGemOptUnit>>& lines, const std::shared_ptr<GemData>& gem) {
  for (std::size_t i = 0; i < lines.size(); ++i) {
    lines[i].Show(gem != nullptr);
    if (gem && static_cast<int>(i) < gem->Wake)
      lines[i]->Opt(gem, static_cast<int>(i), false);
    else
      lines[i]->Lock();
  }
}
