/*
 * Raises a heroine's grade for materials and gold, then shows the result in a second popup. Both
 * find her through the CharSelUID value. The first keeps the materials check from its last Renewal
 * and reads it on the click, which sends the request. A reply of 0 plays a scene or, if that
 * doesn't load, opens the result popup directly. Confirming there stops the scene, or closes both
 * popups and renews the character panel.
 */
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/equipment/Requirements.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"

constexpr int kLevelFirst = 3146;
constexpr float kStarStep = 26;  // from one grade's star to the next

// A heroine who has reached the highest level of her grade rises to the next, for materials and gold.
class UICharGradeUpPopup : public FComponent {
  CLASS(UICharGradeUpPopup, FComponent)
 public:
  Part<TextureView> kCharTexture;
  Part<TextLabel> kNameLabel;
  Part<AtlasSprite> kGradeNowSpr, kGradeNextSpr, kGradeEffSpr;
  Part<UIGoodsUnit> kGoodsUnit;
  Part<PushButton> kCancelBtn, kUpgradeBtn;
  std::vector<Part<UIItemListSlot>> kMatItemList;
  std::vector<Part<TextLabel>> kHaveCountLabel;  // not shown
  Part<TextLabel> LbAwakenPoint;                 // nor this one
  Part<TextLabel> LbGradeUp;
  Part<TextLabel> kLevelFirstLabel;  // until she has the level that it takes

  void OnClick_UpgradeBtn();
  void OnClick_CancelBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  // Null when there is no cost for her grade, which ends the upgrade click. It reads _chardata and
  // its TableData unchecked, so callers test both first.
  const GameTable::ItemReqList::Param* Cost() const;
  void OnNetCharGardeUpRequest(int result, const PktMsgType* reply);
  std::shared_ptr<CharData> _chardata;
  // Set by Renewal and read on the click. Gold isn't part of it and is checked separately there.
  bool _bmat = true;  // all materials are there
  Vec3 m_originalEffPos;
};
DESCRIBE(UICharGradeUpPopup, kCharTexture, kNameLabel, kGradeNowSpr, kGradeNextSpr, kGradeEffSpr, kGoodsUnit,
         kCancelBtn, kUpgradeBtn, kMatItemList, kHaveCountLabel, LbAwakenPoint, LbGradeUp, kLevelFirstLabel)
OPERATIONS(UICharGradeUpPopup, OnClick_UpgradeBtn, OnClick_CancelBtn)
REGISTER_CLASS(UICharGradeUpPopup)

void UICharGradeUpPopup::OnCreated() {
  Base::OnCreated();
  // Kept once, before Renewal first moves the effect. Offsets are added to this place and not to
  // the current one, so repeated renewals don't push the effect further along.
  if (kGradeEffSpr) m_originalEffPos = kGradeEffSpr->object().local().position;
}

void UICharGradeUpPopup::InitComponent() {
  const auto uid = UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::CharSelUID, 0);
  // Without a selection the uid is 0. Renewal and the upgrade click both return early when no
  // heroine was found.
  _chardata = GameInfo::Instance().GetCharData(uid);
}

const GameTable::ItemReqList::Param* UICharGradeUpPopup::Cost() const {
  return CostAt(_chardata->TableData->WakeReqGroup, _chardata->Grade);
}

void UICharGradeUpPopup::Renewal(bool bChildren) {
  constexpr int kRise = 1064;
  Base::Renewal(bChildren);
  if (!_chardata || !_chardata->TableData) return;
  const int grade = _chardata->Grade;
  ShowCharGrade(kGradeNowSpr, grade);
  ShowCharGrade(kGradeNextSpr, grade + 1);
  // Marks the star that she is about to gain: at grade 2 the effect moves 2 * 26 = 52 along x,
  // which puts it on the third star.
  kGradeEffSpr->object().SetLocalPosition(m_originalEffPos + Vec3{static_cast<float>(grade) * kStarStep, 0, 0});
  kGradeEffSpr->colour = {0.68f, 0.51f, 0};
  kCharTexture->texture = LoadIcon("Char/Full/Full_" + _chardata->TableData->Icon + ".png");
  FLocalizeString::SetLabel(kNameLabel, _chardata->TableData->Name);
  for (const Part<TextLabel>& label : kHaveCountLabel) label.Show(false);
  LbAwakenPoint.Show(false);
  FLocalizeString::SetLabel(LbGradeUp, kRise);
  kLevelFirstLabel.Show(!GameSupport::IsMaxCharLevel(_chardata->Level, grade));
  FLocalizeString::SetLabel(kLevelFirstLabel, kLevelFirst, {GameSupport::GetCharMaxLevel(grade)});
  _bmat = ShowRequirements(Cost(), kMatItemList, kGoodsUnit);
}

void UICharGradeUpPopup::OnClick_UpgradeBtn() {
  // The first check that fails ends the click: level, top grade, existence of a cost, gold, then
  // materials. The cost must be tested for null before its Gold is read.
  if (!_chardata || !_chardata->TableData || bClose()) return;
  const int grade = _chardata->Grade;
  if (!GameSupport::IsMaxCharLevel(_chardata->Level, grade))
    return MessageToastPopup::Show(Text(kLevelFirst, {GameSupport::GetCharMaxLevel(grade)}));
  if (GameSupport::IsMaxGrade(grade)) return Toast(Refusal::kTopGrade);
  const GameTable::ItemReqList::Param* cost = Cost();
  if (!cost) return Toast(Refusal::kNoFurther);
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, cost->Gold)) return;
  if (!_bmat) return Toast(Refusal::kNoMaterials);
  GameInfo::Instance().Send_ReqGradeUpChar(_chardata->CUID, Bound(this, &UICharGradeUpPopup::OnNetCharGardeUpRequest));
}

void UICharGradeUpPopup::OnNetCharGardeUpRequest(int result, const PktMsgType*) {
  // 0 means success; after another result the popup stays as it was. It also stays open behind the
  // scene or the result, until the confirm button there takes it away.
  if (result != 0 || !_manager) return;
  DirectorUIManager& scenes = DirectorUIManager::Instance();
  if (scenes.LoadCharGradeUp(_chardata->TableID))
    scenes.PlayCharGradeUp(_chardata->TableID);
  else
    _manager->ShowUI("ResultCharGradeUpPopup", true);  // which the scene would show
}

// She has risen. The popup ends the scene that shows it, and both popups close with that.
class UIResultCharGradeUpPopup : public FComponent {
  CLASS(UIResultCharGradeUpPopup, FComponent)
 public:
  Part<SceneObject> kCharView, kCharInfo;
  Part<TextLabel> kCharNameLabel;
  Part<AtlasSprite> kCharGradeSpr, kCharGradeEff, SprComplete, SprComplete2;
  Part<PushButton> kConfirmBtn;

  void SetCharacter();
  void OnClick_ConfirmBtn();

  void OnCreated() override;
  void InitComponent() override;
  // Confirming does more than close this popup: it ends the scene, or hides the first popup and
  // renews the panel.
  bool IsBackButton() const override { return false; }

 private:
  std::int64_t m_uID = 0;
  Vec3 m_originalEffPos;
};
DESCRIBE(UIResultCharGradeUpPopup, kCharView, kCharInfo, kCharNameLabel, kCharGradeSpr, kCharGradeEff, SprComplete,
         SprComplete2, kConfirmBtn)
OPERATIONS(UIResultCharGradeUpPopup, OnClick_ConfirmBtn)
REGISTER_CLASS(UIResultCharGradeUpPopup)

void UIResultCharGradeUpPopup::OnCreated() {
  Base::OnCreated();
  if (kCharGradeEff) m_originalEffPos = kCharGradeEff->object().local().position;
}

void UIResultCharGradeUpPopup::InitComponent() {
  m_uID = UIValue::Instance().GetValueOr<std::int64_t>(UIValue::EParamType::CharSelUID, 0);
  if (m_uID > 0) SetCharacter();
  kCharView->SwitchOn(true);
  kCharInfo->SwitchOn(true);
}

void UIResultCharGradeUpPopup::SetCharacter() {
  // Fetched again by uid, since this popup shares no data with the first one and needs her grade
  // after the rise.
  const auto character = GameInfo::Instance().GetCharData(m_uID);
  if (!character || !character->TableData) return;
  FLocalizeString::SetLabel(kCharNameLabel, character->TableData->Name);
  ShowCharGrade(kCharGradeSpr, character->Grade);
  for (const Part<AtlasSprite>& caption : {SprComplete, SprComplete2}) {
    // The sprite is set first because the native size is taken from it.
    caption->sprite = "Txt_CharaGrageup";
    caption->TakeNativeSize();
  }
  // Her grade has risen already, so the newest star lies Grade - 1 steps along: grade 3 gives 2 *
  // 26 = 52, the same place that the first popup marked at grade 2.
  const float aside = static_cast<float>(character->Grade - 1) * kStarStep;
  kCharGradeEff->object().SetLocalPosition(m_originalEffPos + Vec3{aside, 0, 0});
  // Strictly above the configured grade: at that grade itself the effect keeps the colour that the
  // first popup uses.
  const bool awakened = character->Grade > Tables::Config().CharStartAwakenGrade;
  kCharGradeEff->colour = awakened ? Colour{1, 0, 0.66f} : Colour{0.68f, 0.51f, 0};
}

void UIResultCharGradeUpPopup::OnClick_ConfirmBtn() {
  // While a scene plays, stopping it is all that is done here. The steps below are for the popup
  // that was opened without one.
  if (Director::IsPlaying) return DirectorUIManager::Instance().StopCharGradeUp();
  OnClickClose();
  if (!_manager) return;
  _manager->HideUI("CharGradeUpPopup", true);
  _manager->Renewal("CharInfoPanel");
}
