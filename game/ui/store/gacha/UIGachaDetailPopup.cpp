/*
 * Lists what a draw can bring with the chance of each thing, and sums the chances by grade. The
 * panel leaves a store ID in UIValue; InitComponent turns it into a group of Random rows, collects
 * them through Add and works out the percentages once the total is known. The list then asks Count
 * and Fill for its slots, and Renewal writes the sums by grade from the same collected rows. All
 * percentages go through PercentOf and so share one total.
 */
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"

// Add fills this by position in a braced list, so a change in the order of the fields has to be
// made there too.
struct GachaDetailData {
  int Grade{};
  std::string Name;
  int Rate{};  // a share of all rates
  std::string Percent;
  int ProductType{}, ProductIndex{};
  int Value{};  // not 0: drawn more often for a time
};

// One of the things that a draw can bring.
class UIGachaDetailListSlot : public FSlot {
  CLASS(UIGachaDetailListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr, kGradeSpr;
  Part<TextLabel> kNameLabel, kRateLabel;
  Part<AtlasSprite> kRateUpSpr;

  void UpdateSlot(const GachaDetailData& data);
  void OnClick_Slot() { GameSupport::OpenRewardTableDataInfoPopup({_data.ProductType, _data.ProductIndex, 0}); }

 private:
  // A copy, so that a tap can still tell the product's type and index without going back to the
  // popup's list.
  GachaDetailData _data;
};
DESCRIBE(UIGachaDetailListSlot, kBGSpr, kGradeSpr, kNameLabel, kRateLabel, kRateUpSpr)
OPERATIONS(UIGachaDetailListSlot, OnClick_Slot)
REGISTER_CLASS(UIGachaDetailListSlot)

void UIGachaDetailListSlot::UpdateSlot(const GachaDetailData& data) {
  const GameConfig& config = Tables::Config();
  _data = data;
  // The grade is part of the picture's name: grade 4 takes itemgrade_S_4.
  kGradeSpr->sprite = "itemgrade_S_" + std::to_string(data.Grade);
  kGradeSpr->TakeNativeSize();
  FLocalizeString::SetLabel(kNameLabel, data.Name);
  FLocalizeString::SetLabel(kRateLabel, data.Percent);
  // Colours and effect are set in both cases, so a slot that is filled again keeps nothing of the
  // row it showed before.
  const bool pickup = data.Value != 0;
  kRateUpSpr.Show(pickup);
  kNameLabel->colour = pickup ? config.GachaPickupFontColor : config.GachaNameColor;
  kRateLabel->colour = pickup ? config.GachaPickupFontColor : config.GachaRateColor;
  kNameLabel->effect = kRateLabel->effect = pickup ? TextLabel::Effect::Outline8 : TextLabel::Effect::None;
}

// How likely each thing is to come of a draw, and each grade.
class UIGachaDetailPopup : public FComponent {
  CLASS(UIGachaDetailPopup, FComponent)
 public:
  std::vector<Part<TextLabel>> kRateLabelList;  // from grade 1 on
  std::vector<Part<AtlasSprite>> kRatSprList;
  Part<FList> _CardListInstance;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  int Count() { return static_cast<int>(_gachadetaillist.size()); }
  void Fill(int index, UIGachaDetailListSlot& slot) { slot.UpdateSlot(_gachadetaillist[index]); }
  void Add(const GameTable::Random::Param& row);
  float PercentOf(int rate) const {
    // Both numbers become floats before the division, since whole numbers would cut the share down
    // to 0. A rate of 5 out of 200 gives 2.5. A total of 0 gives 0 instead of a division by zero.
    return _totalrate > 0 ? static_cast<float>(rate) / static_cast<float>(_totalrate) * 100 : 0;
  }

  std::vector<GachaDetailData> _gachadetaillist;
  int _totalrate = 0;  // with what isn't listed
};
DESCRIBE(UIGachaDetailPopup, kRateLabelList, kRatSprList, _CardListInstance)
REGISTER_CLASS(UIGachaDetailPopup)

void UIGachaDetailPopup::OnCreated() {
  Base::OnCreated();
  _CardListInstance->Shows(this, &UIGachaDetailPopup::Count, &UIGachaDetailPopup::Fill);
}

// Lists the row if it is a weapon, gem, card or item that the tables know. Other rows are passed
// over here, although InitComponent has already counted their rate.
void UIGachaDetailPopup::Add(const GameTable::Random::Param& row) {
  const auto add = [&](const auto* product) {
    if (!product) return;
    // The texts for the product types follow one another from REWARDTYPE on, so type 3 takes
    // REWARDTYPE + 3, with the product's own name put into it.
    const std::string name = Text(+eTEXTID::REWARDTYPE + row.ProductType, {Text(product->Name)});
    _gachadetaillist.push_back({product->Grade, name, row.Prob, "", row.ProductType, row.ProductIndex, row.Value});
  };
  const GameTable& tables = Tables::Game();
  const auto type = static_cast<eREWARDTYPE>(row.ProductType);
  if (type == eREWARDTYPE::WEAPON) add(tables.FindWeapon(row.ProductIndex));
  if (type == eREWARDTYPE::GEM) add(tables.FindGem(row.ProductIndex));
  if (type == eREWARDTYPE::CARD) add(tables.FindCard(row.ProductIndex));
  if (type == eREWARDTYPE::ITEM) add(tables.FindItem(row.ProductIndex));
}

void UIGachaDetailPopup::InitComponent() {
  // The panel sets this value before it opens the popup. Without it the ID is -1.
  const int id = UIValue::Instance().GetValueOr(UIValue::EParamType::GachaDetailStoreID, -1);
  const GameTable::Store::Param* store = Tables::Game().FindStore(id);
  if (!store) return;
  _gachadetaillist.clear();
  _totalrate = 0;
  for (const GameTable::Random::Param& row : Tables::Game().Randoms) {
    if (row.GroupID != store->ProductIndex) continue;
    // Added before Add decides whether the row is listed, so the percentages stay true to the
    // whole group even if some of it isn't shown.
    _totalrate += row.Prob;
    Add(row);
  }
  // A second pass, because no share can be worked out before all rates are summed.
  for (GachaDetailData& data : _gachadetaillist)
    data.Percent = Text(+eTEXTID::PERCENT_ONETWO_POINT_TEXT, {PercentOf(data.Rate)});
  _CardListInstance->UpdateList(true);
}

void UIGachaDetailPopup::Renewal(bool bChildren) {
  constexpr float kFaint = 0.15f;
  Base::Renewal(bChildren);
  for (std::size_t i = 0; i < kRateLabelList.size(); ++i) {
    int sum = 0;
    // Label i stands for grade i + 1. With a total of 1000 and two rows of grade 3 at 20 and 30,
    // the label at place 2 shows 5 percent. Grades without a rate are drawn faintly rather than
    // hidden.
    for (const GachaDetailData& data : _gachadetaillist)
      if (data.Grade == static_cast<int>(i) + 1) sum += data.Rate;
    FLocalizeString::SetLabel(kRateLabelList[i], +eTEXTID::PERCENT_ONE_POINT_TEXT, {PercentOf(sum)});
    kRateLabelList[i]->colour.a = sum > 0 ? 1 : kFaint;
    // There may be fewer pictures than labels, hence the check.
    if (i < kRatSprList.size()) kRatSprList[i]->colour.a = sum > 0 ? 1 : kFaint;
  }
}
