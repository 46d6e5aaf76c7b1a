/*
 * Feeds materials to a thing and previews the gain before anything is sent. A click changes a
 * chosen count in _matlist, a count-up then moves kGageAllGainExp to the new sum, and OnFixedStep
 * turns that number into level, gauge and values. A successful reply starts ShowResult, which runs
 * the same gauge from the level and experience saved at sending and then fills the list afresh.
 * IsBusy holds the buttons while a request is under way or its result is being shown. Derived
 * classes supply the thing, its levels, its price and the sending.
 */
#include "game/ui/equipment/UILevelUpPopup.h"

#include <algorithm>

#include "game/app/SoundManager.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

void UILevelUpPopup::OnCreated() {
  Base::OnCreated();
  _ItemListInstance->Shows(this, &UILevelUpPopup::_GetItemElementCount, &UILevelUpPopup::_UpdateItemListSlot);
}

void UILevelUpPopup::OnEnabled() {
  for (const Part<SceneObject>& effect : {kLevelUpEff, kLevelUpHighEff, kSuccess}) effect->SwitchOn(false);
  Base::OnEnabled();
}

void UILevelUpPopup::InitComponent() {
  _bsendlevelup = false;
  // Without a thing there is no level to reset to, so the list is left alone. It opens on items if
  // the thing takes them and some are owned; in the tutorial it does so even with none.
  if (Take()) SetMatType(TakesItems() && (GameSupport::IsTutorial() || HasItems()));
}

// A request that the server refuses is never answered: the account alone knows whether one is on its way.
bool UILevelUpPopup::IsBusy() const {
  return _bsendlevelup || GameInfo::Instance().IsProtocolData();
}

// ---- The materials

void UILevelUpPopup::SetMatType(bool bmatitem) {
  _bmatItem = bmatitem;
  // Emptied first, or FillList would carry the old choice over. That is why OnClick_ResetBtn can
  // call this with the type unchanged.
  _matlist.clear();
  ResetGain(Level(), Exp());
  ShowValues(_nowlevel, _nowlevel);
  FillList();
}

// Those that are chosen stay so.
void UILevelUpPopup::FillList() {
  const std::vector<Material> before = std::exchange(_matlist, _bmatItem ? Items() : Things(_sortupdown));
  // Matched by uid, as a new order gives the same material another index.
  for (const Material& old : before) {
    const auto same = std::ranges::find(_matlist, old.uid, &Material::uid);
    if (same != _matlist.end()) same->chosen = old.chosen;
  }
  _ItemListInstance->UpdateList(true);
}

std::vector<UILevelUpPopup::Material> UILevelUpPopup::Items() const {
  std::vector<MatItemData> items;
  for (const auto& item : GameInfo::Instance().ItemList())
    if (item->TableData && item->TableData->Type == +eITEMTYPE::MATERIAL &&
        item->TableData->SubType == +TheKind().items)
      items.emplace_back(item, item->Count);
  // SortUp belongs to the type and not to this popup, so it is set again before each sort.
  MatItemData::SortUp = _sortupdown;
  std::ranges::stable_sort(items, [](const auto& a, const auto& b) { return MatItemData::CompareFuncGrade(a, b) < 0; });
  std::vector<Material> materials;
  for (const MatItemData& item : items)
    materials.push_back({item.ItemData, item.ItemData->ItemUID, item.ItemData->TableData->Value, item.Count});
  return materials;
}

void UILevelUpPopup::_UpdateItemListSlot(int index, UIItemListSlot& slot) {
  const Material& material = _matlist[static_cast<std::size_t>(index)];
  // A stack shows what is left of it: of 10 with 3 chosen, the slot says 7.
  if (const auto* item = std::get_if<std::shared_ptr<ItemData>>(&material.record))
    return slot.UpdateSlot(TheKind().itemPlace, index, *item, material.count - material.chosen);
  std::visit([&](const auto& thing) { slot.UpdateSlot(TheKind().thingPlace, index, thing); }, material.record);
}

int UILevelUpPopup::ChosenUnits() const {
  int units = 0;
  for (const Material& material : _matlist) units += material.chosen;
  return units;
}

int UILevelUpPopup::ChosenExp() const {
  int exp = 0;
  // Three of 100 and one of 250 make 550.
  for (const Material& material : _matlist) exp += material.chosen * material.exp;
  return exp;
}

int UILevelUpPopup::ChosenCount(const UIItemListSlot& slot) const {
  const auto index = static_cast<std::size_t>(slot.index());
  // A negative index would become a huge one through the cast, so this one test covers both ends.
  return index < _matlist.size() ? _matlist[index].chosen : 0;
}

void UILevelUpPopup::OnClick_Slot(UIItemListSlot& slot) {
  const auto index = static_cast<std::size_t>(slot.index());
  if (index < _matlist.size()) AddMat(_matlist[index], true);
}

// A thing that is chosen already is taken back; of items another one is added. What would be wasted isn't taken: the
// last material may carry the experience over the highest level, but none after it.
bool UILevelUpPopup::AddMat(Material& material, bool bmessage) {
  constexpr int kEnough = 3013;
  if (IsBusy()) return false;
  // Taking back comes before the limits, so it works even when the count is full or the highest
  // level is reached.
  if (!_bmatItem && material.chosen > 0) {
    material.chosen = 0;
  } else {
    // _curlevel follows the gauge and can lag behind the choice, so the whole chosen sum is tested
    // as well further down.
    if (_curlevel >= HighestLevel() || ChosenUnits() >= Tables::Config().MatCount) return false;
    if (material.chosen >= material.count) return false;
    // If the highest level begins at 1000 and each material brings 400, the third is still taken
    // at 800, and the fourth is refused at 1200.
    if (LevelAt(Exp() + ChosenExp()) >= HighestLevel()) {
      if (bmessage) Toast(kEnough);
      return false;
    }
    ++material.chosen;
  }
  Renewal(true);
  SetExpGainTween();
  return true;
}

void UILevelUpPopup::OnClick_AutoMatBtn() {
  if (IsBusy()) return;
  // Puts _curlevel back to the real level; a preview standing at the highest would make AddMat
  // refuse everything.
  ResetGain(Level(), Exp());
  for (Material& material : _matlist) material.chosen = 0;
  // Takes materials in the order of the list until AddMat refuses. The test against count matters
  // for things: a second AddMat would take the same one back, and the loop would never end.
  for (Material& material : _matlist)
    while (material.chosen < material.count && AddMat(material, false)) {
    }
  Renewal(true);
}

void UILevelUpPopup::OnClick_ResetBtn() {
  if (IsBusy()) return;
  SetMatType(_bmatItem);
  Renewal(true);
}

void UILevelUpPopup::OnClick_OrderBtn() {
  if (IsBusy()) return;
  _sortupdown = !_sortupdown;
  FillList();
  Renewal(true);
}

void UILevelUpPopup::OnClick_MaterialChangeBtn() {
  if (IsBusy() || !TakesItems()) return;
  SetMatType(!_bmatItem);
  Renewal(true);
}

// ---- What it shows

void UILevelUpPopup::Renewal(bool bChildren) {
  constexpr int kItems = 1317;
  Base::Renewal(bChildren);
  if (HighestLevel() == 0) return;
  ShowThing();
  // During the result the account already holds the new level, and the gauge is still on its way
  // there; a Renewal must not draw over it. The max keeps the marker -1 out of the sum.
  if (!_bsendlevelup) {
    ShowValues(_nowlevel, _curlevel);
    ShowLevel(_curlevel, _curexp + std::max(kGageAllGainExp, 0));
  }
  FLocalizeString::SetLabel(kMatTypeLabel, _bmatItem ? kItems : TheKind().thingsText);
  FLocalizeString::SetLabel(kMatCountLabel, Phrase::kOfMost, {ChosenUnits(), Tables::Config().MatCount});
  kNoneLabel.Show(_matlist.empty());
  kOrderSpr->sprite = _sortupdown ? "ico_Filter2" : "ico_Filter1";
  _ItemListInstance->RefreshNotMove();
  ShowCost();
}

void UILevelUpPopup::ShowCost() {
  const auto campaign =
      GameSupport::GetOnGuerrillaCampaignType(eGuerrillaCampaignType::GC_Upgrade_PriceRateDown, +TheKind().campaign);
  int cost = Cost();
  // An EffectValue of 15 on 333 gold takes off 49.95, cut to 49, which leaves 284.
  if (campaign) cost -= static_cast<int>(static_cast<float>(campaign->EffectValue) / 100 * static_cast<float>(cost));
  kGoldGoodsUnit->InitGoodsUnit(eGOODSTYPE::GOLD, cost, true, campaign != nullptr);
}

void UILevelUpPopup::ShowLevel(int level, int exp) {
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, level, HighestLevel(),
                                                                   level != Level(), false));
  ShowGauge(kExpGaugeUnit, GaugeAt(level, exp));
}

// ---- The gain that the gauge runs through

void UILevelUpPopup::ResetGain(int level, int exp) {
  // Halted first, or the count-up would write over the -1 below, which keeps OnFixedStep idle.
  Halt(m_crGageExp);
  _nowlevel = _curlevel = level;
  _curexp = exp;
  kGageAllGainExp = -1;
  FLocalizeString::SetLabel(kGainExpLabel, "");
  ShowLevel(level, exp);
}

void UILevelUpPopup::SetExpGainTween() {
  // The preview ends at the highest level: with 1200 chosen and 1000 to go, it runs to 1000.
  GainTo(std::min(ChosenExp(), ExpToHighest()), 0.5f);
}

void UILevelUpPopup::GainTo(int exp, float seconds) {
  Halt(m_crGageExp);
  // Starts from the number now shown, so a second material carries on from the first. The count-up
  // only stores the number; OnFixedStep draws it.
  Run(CountUp(Bound(this, [this](int gain) { kGageAllGainExp = gain; }), kGageAllGainExp, exp, seconds), m_crGageExp);
}

void UILevelUpPopup::OnFixedStep() {
  if (kGageAllGainExp == -1) return;
  // _curexp stays at the experience before the gain: 300 with 150 gained so far is looked up as
  // 450. LevelAt may go past the highest level, so it is capped.
  const int total = _curexp + kGageAllGainExp, level = std::min(LevelAt(total), HighestLevel());
  FLocalizeString::SetLabel(kGainExpLabel, +eTEXTID::PLUS_TEXT, {kGageAllGainExp});
  ShowLevel(level, total);
  // The gauge moves at each step, the values only when a level is crossed.
  if (level == _curlevel) return;
  _curlevel = level;
  ShowValues(_nowlevel, _curlevel);
}

// ---- The step

void UILevelUpPopup::OnClickClose() {
  if (!IsBusy()) Base::OnClickClose();
}

void UILevelUpPopup::OnClick_LevelUpBtn() {
  constexpr int kNothingChosen = 3016;
  if (IsBusy() || bClose()) return;
  if (Level() >= HighestLevel()) return Toast(Refusal::kTopLevel);
  if (ChosenUnits() == 0) return Toast(kNothingChosen);
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, Cost())) return;
  Uids things;
  std::vector<MatItemData> items;
  // Things go by uid, items with the number chosen of each stack.
  for (const Material& material : _matlist) {
    if (material.chosen == 0) continue;
    if (const auto* item = std::get_if<std::shared_ptr<ItemData>>(&material.record))
      items.emplace_back(*item, material.chosen);
    else
      things.push_back(material.uid);
  }
  // Kept before sending, because by the time ShowResult runs Level and Exp give the grown ones.
  _sendlevel = Level();
  _sendexp = Exp();
  Send(things, items, Bound(this, &UILevelUpPopup::OnNetLevelUp));
}

void UILevelUpPopup::OnNetLevelUp(int result, const PktMsgType* reply) {
  if (result == 0) Run(ShowResult(StateOf(reply)), "ShowResult");
}

// The account has grown already: the popup goes back to how it was, and shows the way.
Routine UILevelUpPopup::ShowResult(eGrowState state) {
  constexpr int kResultSounds = 28, kGainSound = 58;
  _bsendlevelup = true;
  ResetGain(_sendlevel, _sendexp);
  ShowValues(_sendlevel, _sendlevel);
  const Part<SceneObject>& effect = state == eGrowState::SUCC_OVER_GRATE ? kLevelUpHighEff : kLevelUpEff;
  if (effect) PlayEffect(*effect);
  // The sounds lie in a row by the number of the state: 2 plays 30. kSuccessList is indexed by the
  // same number.
  SoundManager::Instance().PlayUISnd(kResultSounds + +state);
  co_yield Seconds(1.5f);

  kSuccess->SwitchOn(true);
  for (std::size_t i = 0; i < kSuccessList.size(); ++i) kSuccessList[i]->SwitchOn(static_cast<int>(i) == +state);
  co_yield Seconds(0.6f);

  // The real gain, not the previewed one: from 300 to 450 the gauge runs to 150. The wait below
  // lasts as long as the run.
  GainTo(Exp() - _sendexp, 1);
  SoundManager::Instance().PlayUISnd(kGainSound);
  co_yield Seconds(1);

  AfterGain();
  kSuccess->SwitchOn(false);
  // Starts again from the grown level and drops the materials that were chosen.
  SetMatType(_bmatItem);
  Renewal(true);
  RenewThing(TheKind().info, TheKind().choice);
  Take();  // her panel may have put another weapon into the view
  _bsendlevelup = false;
  // Asked after Take, so that it is this popup's thing again whose level counts.
  if (Level() >= HighestLevel()) Base::OnClickClose();
  AtTheEnd();
}
