/*
 * Fills in the gem's side of the level-up popup, in which other gems are used up as material. Take
 * finds the gem, and the small overrides answer questions about its level, experience and price
 * from that record. Things lists the gems that may be spent, and Send passes on the chosen ones.
 */
#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/equipment/UILevelUpPopup.h"

class UIGemLevelUpPopup : public UILevelUpPopup {
  CLASS(UIGemLevelUpPopup, UILevelUpPopup)
 public:
  Part<TextureView> kGemTex;

  void OnClick_BackBtn() { OnClickClose(); }

 private:
  Kind TheKind() const override {
    return {UIItemListSlot::ePosType::Gem_LevelUpMatList,
            UIItemListSlot::ePosType::None,
            eContentsPosKind::GEM,
            1320,
            eITEMSUBTYPE{},
            "GemInfoPopup",
            "WeaponGemSeletePopup"};
  }
  // Gems rise by other gems alone, which is why Send leaves its list of items unused.
  bool TakesItems() const override { return false; }
  bool Take() override;
  int Level() const override { return _gemdata->Level; }
  int Exp() const override { return _gemdata->Exp; }
  // Answers 0 without a gem, while the overrides around it need Take to have succeeded.
  int HighestLevel() const override { return _gemdata ? GameSupport::GetGemMaxLevel() : 0; }
  int LevelAt(int exp) const override { return GameSupport::GetGemExpLevel(*_gemdata, exp); }
  float GaugeAt(int level, int exp) const override { return GameSupport::GetGemLevelExpGauge(*_gemdata, level, exp); }
  int ExpToHighest() const override { return GameSupport::GetRemainGemExpToMaxLevel(*_gemdata); }
  // The gem itself stands in as the single material, so a price can be had before anything is
  // chosen.
  int PriceOfOne() const override { return GameSupport::GetGemLevelUpCost(*_gemdata, {_gemdata}); }
  std::vector<Material> Things(bool sortUp) const override;
  void ShowThing() override;
  void ShowValues(int from, int to) override;
  void Send(const Uids& things, const std::vector<MatItemData>& items, Answer answer) override;

  std::shared_ptr<GemData> _gemdata;
};
DESCRIBE(UIGemLevelUpPopup, kGemTex)
OPERATIONS(UIGemLevelUpPopup, OnClick_BackBtn)
REGISTER_CLASS(UIGemLevelUpPopup)

bool UIGemLevelUpPopup::Take() {
  _gemdata = NamedGem();
  return _gemdata != nullptr;
}

std::vector<UILevelUpPopup::Material> UIGemLevelUpPopup::Things(bool sortUp) const {
  // A copy of the list, so that erasing from it doesn't take gems from the player's own.
  RecordList<GemData> spare = GameInfo::Instance().GemList();
  // The gem that is to rise must not be offered as its own material.
  std::erase_if(spare, [&](const auto& gem) { return gem == _gemdata || !IsSpare(*gem); });
  return Sorted(spare, sortUp, &GemData::CompareFuncGradeLevel, &GameSupport::GetGemMatExp);
}

void UIGemLevelUpPopup::ShowThing() {
  FLocalizeString::SetLabel(kNameLabel, _gemdata->TableData->Name);
  ShowGrade(kGradeSpr, _gemdata->TableData->Grade);
  ShowGem(kGemTex, kWakeSpr, *_gemdata);
}

void UIGemLevelUpPopup::ShowValues(int from, int to) {
  const GameTable::Gem::Param& row = *_gemdata->TableData;
  // Sets the value at the level now beside the one at the level to be reached; the label's text id
  // is STAT_TEXT_ID plus the type.
  const auto show = [&](const Part<UIStatusUnit>& line, int type) {
    line->InitStatusUnit(+eTEXTID::STAT_TEXT_ID + type, _gemdata->GetTypeStatus(type, from),
                         _gemdata->GetTypeStatus(type, to), 0);
  };
  show(kMainStatusUnit, row.MainType);
  // A gem whose two types are the same would otherwise show one line twice.
  kSubStatusUnit.Show(row.SubType != row.MainType);
  show(kSubStatusUnit, row.SubType);
}

void UIGemLevelUpPopup::Send(const Uids& things, const std::vector<MatItemData>&, Answer answer) {
  GameInfo::Instance().Send_ReqLvUpGem(_gemdata->GemUID, things, std::move(answer));
}
