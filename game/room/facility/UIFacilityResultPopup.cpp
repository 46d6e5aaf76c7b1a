/*
 * Plays back what a finished facility job brought: each total climbs from its value before the
 * work to the present one, and a way out appears at the end. InitComponent fetches the records,
 * Renewal shows the part that fits the facility's effect type, and Start launches a count for each
 * thing that gains experience. The counts only write Growth::shown; OnFixedStep turns that into
 * level, gauge and effects at each step. ShowResult runs beside them for the same
 * ResultGaugeDuration, then reveals the close button. The records must already hold the new
 * experience, since each gain is the present total minus the one stored in the result.
 */
#include "game/room/facility/UIFacilityResultPopup.h"

#include "game/app/VoiceMgr.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/framework/GrowthNotices.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/Widgets.h"

REGISTER_CLASS(UIFacilityResultPopup)

static constexpr const char* kGained = "+{0:N0}";

// Lets ShowGrower and DrawGrower serve heroine and weapon alike. It holds references to the
// popup's own parts, so it is built anew for each use and must not be kept longer than the popup.
struct UIFacilityResultPopup::Grower {
  const Part<TextLabel>&level, &gained;
  const Part<UIGaugeUnit>& gauge;
  const Part<SceneObject>& levelUp;
};
// The choice hangs on chardata alone, and anything else counts as a weapon. That is why
// InitComponent clears both records: a heroine left from an earlier result would draw a weapon's
// growth on her widgets.
UIFacilityResultPopup::Grower UIFacilityResultPopup::TheGrower() const {
  if (chardata) return {kCharLevelLabel, kCharAddExpLabel, kCharEXPGaugeUnit, kCharLevelUp};
  return {kWeaponLevelLabel, kWeaponAddExpLabel, kWeaponEXPGaugeUnit, kWeaponLevelUp};
}

// An effect that is already on would not start again by being switched on, so it goes off first.
// This matters when a second level is reached while the mark of the first is still showing.
static void Replay(SceneObject& mark) {
  mark.SwitchOn(false);
  mark.SwitchOn(true);
}

// ---- As it was before the work

void UIFacilityResultPopup::OnEnabled() {
  Base::OnEnabled();
  // IsBackButton asks whether this button is live, so hiding it also holds back the back button
  // until ShowResult brings it in.
  kCloseBtn.Show(false);
  Run(ShowResult(), "ShowResult");
}

// The target records are only emptied here, and Renewal fills the one that the effect type calls
// for. Without a facility there is no supporter either, and Renewal then stops early.
void UIFacilityResultPopup::InitComponent() {
  GameInfo& info = GameInfo::Instance();
  const FacilityResultData& result = info.FacilityResultData();
  facilitydata = info.GetFacilityData(result.FacilityID);
  chardata.reset();
  weapondata.reset();
  cardbookdata.reset();
  carddata = facilitydata ? info.GetCardData(facilitydata->EquipCardUID) : nullptr;
  bContinue = true;
  if (carddata) VoiceMgr::Instance().PlaySupporter(eVOICESUPPORTER::FacilityComplete, carddata->TableID);
}

void UIFacilityResultPopup::Renewal(bool bChildren) {
  constexpr int kPlus = 282;
  Base::Renewal(bChildren);
  if (!facilitydata || !facilitydata->TableData) return;
  // Everything optional goes off first, level marks included, so a type that matches none of the
  // cases below leaves the target area empty.
  for (const Part<SceneObject>& part :
       {kChar, kItem, kWeapon, kCharSkillPoint, kCharLevelUp, kWeaponLevelUp, kSupporterLevelUp})
    part->SwitchOn(false);
  kSupporterOn->SwitchOn(carddata != nullptr);
  kSupporterOff->SwitchOn(carddata == nullptr);
  const FacilityResultData& result = GameInfo::Instance().FacilityResultData();
  const std::string& type = facilitydata->TableData->EffectType;
  if (type == "FAC_CHAR_EXP") ShowChar(result);
  if (type == "FAC_WEAPON_EXP") ShowWeapon(result);
  if (type == "FAC_ITEM_COMBINE") ShowItem(result);
  if (type == "FAC_CHAR_SP") {
    kCharSkillPoint->SwitchOn(true);
    // For this type TargetAfterLevel carries the figure that goes into the label, not a heroine's
    // level, and nothing is counted up.
    FLocalizeString::SetLabel(kCharSkillPointLabel, +eTEXTID::GREEN_TEXT_COLOR,
                              {Text(kPlus, {result.TargetAfterLevel})});
  }
  if (carddata) ShowSupporter(result);
}

// An unknown heroine leaves her part switched off. Otherwise the count runs from the experience in
// the result to that in her record.
void UIFacilityResultPopup::ShowChar(const FacilityResultData& result) {
  chardata = GameInfo::Instance().GetCharData(result.TargetUID);
  if (!chardata || !chardata->TableData) return;
  kChar->SwitchOn(true);
  // The costume is part of the picture's name: icon "A" with costume 2 gives
  // "Char/MainSlot/MainSlot_A_2.png".
  kCharIconTex->texture = LoadIcon("Char/MainSlot/MainSlot_" + chardata->TableData->Icon + "_" +
                                   std::to_string(chardata->EquipCostumeID) + ".png");
  FLocalizeString::SetLabel(kCharNameLabel, chardata->TableData->Name);
  // Start has to come before ShowGrower, which prints _target.gain and is handed the level and
  // experience that Start stores.
  Start(_target, result.TargetBeforeLevel, result.TargetBeforeExp, chardata->Exp);
  ShowGrower(_target.level, _target.exp);
}

void UIFacilityResultPopup::ShowWeapon(const FacilityResultData& result) {
  weapondata = GameInfo::Instance().GetWeaponData(result.TargetUID);
  if (!weapondata || !weapondata->TableData) return;
  kWeapon->SwitchOn(true);
  kWeaponIconTex->texture = LoadIcon("Item/" + weapondata->TableData->Icon);
  FLocalizeString::SetLabel(kWeaponNameLabel, weapondata->TableData->Name);
  Start(_target, result.TargetBeforeLevel, result.TargetBeforeExp, weapondata->Exp);
  ShowGrower(_target.level, _target.exp);
}

// A server names the product by its row, the local one by its uid.
void UIFacilityResultPopup::ShowItem(const FacilityResultData& result) {
  const GameInfo& info = GameInfo::Instance();
  // The cast to int picks the other overload of GetItemData, the one that searches by row; without
  // it both branches would search by uid.
  const auto item =
      info.netFlag() ? info.GetItemData(static_cast<int>(result.TargetUID)) : info.GetItemData(result.TargetUID);
  if (!item || !item->TableData) return;
  kItem->SwitchOn(true);
  kItemListSlot->UpdateSlot(UIItemListSlot::ePosType::Info, 0, item, result.TargetAfterLevel);
  FLocalizeString::SetLabel(kItemNameLabel, item->TableData->Name);
}

// Renewal calls this only when carddata is set, whatever the effect type. Without a book record no
// count starts, and OnFixedStep then leaves the supporter's gauge alone.
void UIFacilityResultPopup::ShowSupporter(const FacilityResultData& result) {
  cardbookdata = GameInfo::Instance().GetCardBookData(carddata->TableID);
  if (cardbookdata) Start(_favor, result.CardBeforeLevel, result.CardBeforeExp, cardbookdata->FavorExp);
  if (carddata->TableData) kSupporterTexIcon->texture = LoadIcon("Item/" + carddata->TableData->Icon + ".png");
  kSupporterFavorGauge->InitGaugeUnit(
      GameSupport::GetCardFavorLevelExpGauge(carddata->TableID, _favor.level, _favor.exp));
  FLocalizeString::SetLabel(kSupporterFavorLv, std::to_string(_favor.level));
}

// The level follows from the total experience, not from progress within a level. One of chardata
// and weapondata must be set, for without a heroine the weapon is dereferenced unchecked.
int UIFacilityResultPopup::LevelAt(int exp) const {
  return chardata ? GameSupport::GetCharacterExpLevel(exp, chardata->Grade)
                  : GameSupport::GetWeaponExpLevel(*weapondata, exp);
}

// Draws one moment of the growth. Level and gauge follow the arguments, while the gained label
// shows the whole gain from the start.
void UIFacilityResultPopup::ShowGrower(int level, int exp) {
  const Grower shown = TheGrower();
  const bool highest = chardata ? GameSupport::IsMaxCharLevel(level, chardata->Grade)
                                : GameSupport::IsMaxLevelWeapon(*weapondata, level);
  const float share = chardata ? GameSupport::GetCharacterLevelExpGauge(level, chardata->Grade, exp)
                               : GameSupport::GetWeaponLevelExpGauge(*weapondata, level, exp);
  const eTEXTID percent = chardata ? eTEXTID::PERCENT_ONETWO_POINT_TEXT : eTEXTID::PERCENT_TEXT;
  shown.gauge->InitGaugeUnit(share);
  // The share is a fraction, so 0.25 is written as 25 percent. At the highest level a phrase takes
  // the place of the number.
  shown.gauge->SetText(highest ? Text(Phrase::kHighest) : Text(+percent, {share * 100}));
  FLocalizeString::SetLabel(shown.gained, kGained, {_target.gain});
  FLocalizeString::SetLabel(shown.level, +eTEXTID::LEVEL_TXT_NOW_LV, {level});
}

// ---- What the work has brought

Routine UIFacilityResultPopup::ShowResult() {
  // The counts last equally long, so what follows comes when they are due to end.
  co_yield Seconds(Tables::Config().ResultGaugeDuration);
  // A weapon that gained nothing gets no scene, even if it meets the terms for the effect.
  if (weapondata && _target.gain != 0 && GameSupport::IsWeaponOpenTerms_Effect(*weapondata)) ShowNewLook();
  kCloseBtn.Show(true);
  const FacilityResultData& result = GameInfo::Instance().FacilityResultData();
  // The old level is taken from the result because DrawGrower has moved _target.level on by now.
  const int before = result.TargetBeforeLevel;
  if (chardata) NoticeGrowth(*chardata, before, result.TargetAfterLevel, before);
}

// Prepares one count. With 500 before and 800 after, gain is 300 and shown runs from 0 to 300. The
// lambda keeps a reference to growth, so that must be a member of this popup and not a local.
void UIFacilityResultPopup::Start(Growth& growth, int level, int exp, int expAfter) {
  growth.level = level;
  growth.exp = exp;
  growth.gain = expAfter - exp;
  Run(CountUp(Bound(this, [&growth](int gain) { growth.shown = gain; }), 0, growth.gain,
              Tables::Config().ResultGaugeDuration),
      growth.run);
}

// Fully grown: it looks otherwise from now on.
void UIFacilityResultPopup::ShowNewLook() {
  UIValue::Instance().SetValue(UIValue::EParamType::SelectRewardType, eREWARDTYPE::WEAPON);
  UIValue::Instance().SetValue(UIValue::EParamType::WeaponUID, weapondata->WeaponUID);
  DirectorUIManager::Instance().PlayMaxLevel();
  RenderTargetWeapon::Instance().ShowWeaponEffect(true);
}

void UIFacilityResultPopup::OnFixedStep() {
  if (chardata || weapondata) DrawGrower();
  if (cardbookdata) DrawSupporter();
}

// Adds the part counted so far to the starting total: 500 with 120 shown gives 620, and the level
// is worked out from that. _target.exp itself stays put, or the gain would be added again at each
// step.
void UIFacilityResultPopup::DrawGrower() {
  const int exp = _target.exp + _target.shown, level = LevelAt(exp);
  ShowGrower(level, exp);
  if (level == _target.level) return;
  // This needs the old level as well as the new, so it stands before _target.level is overwritten.
  // If one step jumps from 4 to 6, a single call covers both levels and the effect plays once.
  if (chardata) GameSupport::IsCharOpenSkillSlot(*chardata, _target.level, level);
  _target.level = level;
  Replay(*TheGrower().levelUp);
}

// Does for the supporter what DrawGrower does for the target. carddata is certain to be set here,
// because cardbookdata is filled only by ShowSupporter and cleared whenever carddata is fetched
// anew.
void UIFacilityResultPopup::DrawSupporter() {
  const int exp = _favor.exp + _favor.shown, level = GameSupport::GetCardFavorLevel(carddata->TableID, exp);
  kSupporterFavorGauge->InitGaugeUnit(GameSupport::GetCardFavorLevelExpGauge(carddata->TableID, level, exp));
  FLocalizeString::SetLabel(kSupporterFavorLv, std::to_string(level));
  if (level == _favor.level) return;
  _favor.level = level;
  kSupporterLevelUp->SwitchOn(true);
  if (SceneObject* holder = kSupporterFavorLv ? kSupporterFavorLv->object().parent() : nullptr)
    GameSupport::TweenerPlay(*holder);
}
