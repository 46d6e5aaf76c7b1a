/*
 * Shows the selected character's name, level, grade and main stats on a tab, and lets the player
 * make her the main character. Renewal looks the character up by CharSelUID and refreshes the
 * widgets; the handlers then work on that stored character. A change of main character runs from
 * the tap through a question and a server request to the reply, which ends in another Renewal. The
 * grade and awakening handlers just open their popups.
 */
#include "game/app/VoiceMgr.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIStatusUnit.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"

// How far the heroine has come, and what she is worth in a fight.
class UICharInfoTabStatusPanel : public FComponent {
  CLASS(UICharInfoTabStatusPanel, FComponent)
 public:
  Part<TextLabel> kNameLabel, kCombatPowerLabel;
  Part<AtlasSprite> kMainCharSpr;
  Part<PushButton> kMainCharBtn;
  Part<TextLabel> kLevelLabel;
  Part<AtlasSprite> kGradeSpr;
  Part<PushButton> kGradeUpBtn;
  Part<UIGaugeUnit> kGaugeUnit;
  std::vector<Part<UIStatusUnit>> kStatusUnitList;
  Part<SceneObject> BtnAwaken, BtnAwakenSkill;

  void OnClick_MainCharBtn();
  void OnClick_GradeUpBtn();
  void OnBtnAwakenSkill();

  void OnCreated() override;
  void OnEnabled() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowLevel();
  void ShowStats();
  void OnMsg_MainChar();
  void OnNetCharMain(int result, const PktMsgType* reply);
  // Replaced by each Renewal. The request and its reply read it when they run, not when the
  // question was opened.
  std::shared_ptr<CharData> _chardata;
};
DESCRIBE(UICharInfoTabStatusPanel, kNameLabel, kCombatPowerLabel, kMainCharSpr, kMainCharBtn, kLevelLabel, kGradeSpr,
         kGradeUpBtn, kGaugeUnit, kStatusUnitList, BtnAwaken, BtnAwakenSkill)
OPERATIONS(UICharInfoTabStatusPanel, OnClick_MainCharBtn, OnClick_GradeUpBtn, OnBtnAwakenSkill)
REGISTER_CLASS(UICharInfoTabStatusPanel)

void UICharInfoTabStatusPanel::OnCreated() {
  Base::OnCreated();
  Type = TYPE::Tab;
}

void UICharInfoTabStatusPanel::OnEnabled() {
  ShowAtHome();
  Base::OnEnabled();
}

void UICharInfoTabStatusPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  GameInfo& info = GameInfo::Instance();
  _chardata = info.GetCharData(UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::CharSelUID, 0));
  // Both the character and her table row are needed below. If either is missing, the widgets keep
  // what they showed before.
  if (!_chardata || !_chardata->TableData) return;
  const bool main = _chardata->CUID == info.UserData().MainCharUID;
  // The mark and the button exclude each other: she either is the main character or can be made
  // so.
  kMainCharSpr.Show(main);
  kMainCharBtn.Show(!main);
  FLocalizeString::SetLabel(kNameLabel, _chardata->TableData->Name);
  FLocalizeString::SetLabel(kCombatPowerLabel, GameSupport::GetCombatPowerString(*_chardata, eWeaponSlot::MAIN));
  ShowLevel();
  ShowStats();
  // Both are switched off on each Renewal, whatever the character's grade or level.
  BtnAwaken->SwitchOn(false);
  BtnAwakenSkill->SwitchOn(false);
  kGradeUpBtn.Show(!GameSupport::IsMaxGrade(_chardata->Grade));
}

void UICharInfoTabStatusPanel::ShowLevel() {
  const int level = _chardata->Level, grade = _chardata->Grade;
  FLocalizeString::SetLabel(kLevelLabel, GameSupport::GetLevelText(+eTEXTID::LEVEL_TXT_NOW_LV, level,
                                                                   GameSupport::GetCharMaxLevel(grade), false, false));
  ShowCharGrade(kGradeSpr, grade);
  // The gauge takes the share of the current level as a fraction, while the text wants a
  // percentage: 0.25 fills a quarter and reads as 25. At the highest level for her grade a fixed
  // phrase replaces the number.
  const float gained = GameSupport::GetCharacterLevelExpGauge(level, grade, _chardata->Exp);
  kGaugeUnit->InitGaugeUnit(gained);
  kGaugeUnit->SetText(GameSupport::IsMaxCharLevel(level, grade)
                          ? Text(Phrase::kHighest)
                          : Text(+eTEXTID::PERCENT_ONETWO_POINT_TEXT, {gained * 100}));
}

void UICharInfoTabStatusPanel::ShowStats() {
  const CharData& her = *_chardata;
  constexpr eWeaponSlot kSlot = eWeaponSlot::MAIN;
  // The order of the rows matters. Row i gets the text id STAT_HP + i and the widget
  // kStatusUnitList[i], so a row that is moved or inserted here would appear under the wrong name.
  const struct {
    int own, total;
  } stats[] = {{her.GetCharHP(), GameSupport::GetTotalHP(her, kSlot)},
               {her.GetCharATK(), GameSupport::GetTotalATK(her, kSlot)},
               {her.GetCharDEF(), GameSupport::GetTotalDEF(her, kSlot)},
               {her.GetCharCRI(), GameSupport::GetTotalCRI(her, kSlot)}};
  // The smaller count wins, so a layout with fewer stat widgets drops the last rows rather than
  // reading past the list.
  for (std::size_t i = 0; i < std::min(std::size(stats), kStatusUnitList.size()); ++i) {
    const auto [own, total] = stats[i];
    kStatusUnitList[i]->InitStatusUnit(+eTEXTID::STAT_HP + static_cast<int>(i), total);
    // The widget shows the total, and the added text splits it into her own part and the rest. Own
    // 500 and total 650 give "(500+150)"; when both are equal there is nothing to split and the
    // text is empty.
    kStatusUnitList[i]->SetAddText(own == total ? "" : FLocalizeString::Filled("({0:N0}+{1:N0})", {own, total - own}));
  }
}

// ---- Taps

void UICharInfoTabStatusPanel::OnClick_MainCharBtn() {
  constexpr int kSheIsIt = 3023, kMakeHer = 3021;
  if (!_chardata) return;
  // The tap is checked against the current main character again, since the button's state dates
  // from the last Renewal.
  if (_chardata->CUID == GameInfo::Instance().GetMainCharUID()) return Toast(kSheIsIt);
  MessagePopup::CYN(eTEXTID::TITLE_NOTICE, kMakeHer, eTEXTID::OK, eTEXTID::CANCEL,
                    Bound(this, &UICharInfoTabStatusPanel::OnMsg_MainChar));
}

// Runs when the player confirms the question, which OnClick_MainCharBtn opens for a character that
// was found.
void UICharInfoTabStatusPanel::OnMsg_MainChar() {
  GameInfo::Instance().Send_ReqChangeMainChar(_chardata->CUID, Bound(this, &UICharInfoTabStatusPanel::OnNetCharMain));
}

void UICharInfoTabStatusPanel::OnNetCharMain(int result, const PktMsgType*) {
  constexpr int kChanged = 3022;
  // On a failed request nothing is refreshed and no message is shown from here.
  if (result != 0) return;
  RenewLobby({"TopPanel", "GoodsPopup"});
  Lobby::Instance().ChangeMainChar();
  Toast(kChanged);
  VoiceMgr::Instance().PlayChar(eVOICECHAR::MainChar, _chardata->TableID);
  // Renewal compares her CUID with MainCharUID again, so the mark and the button follow what the
  // user data now holds.
  Renewal(true);
}

void UICharInfoTabStatusPanel::OnClick_GradeUpBtn() {
  if (_manager) _manager->ShowUI("CharGradeUpPopup", true);
}

void UICharInfoTabStatusPanel::OnBtnAwakenSkill() {
  if (_manager) _manager->ShowUI("CharAwakenSkillPopup", true);
}
