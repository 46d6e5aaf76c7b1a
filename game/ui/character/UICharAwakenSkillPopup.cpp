/*
 * Lists the account's awakening skills, raises one by a level or forgets them all. A click on a
 * slot hands its table row and index to the level popup, which shows the price and sends the
 * request. When the reply reports success, that popup tells the list which slot was raised, has
 * the screens redrawn and closes; the reset popup ends the same way, without an index. No level is
 * stored in these classes: LevelOf reads it from the user's data whenever it is needed.
 */
#include "engine/effects/Particles.h"
#include "game/app/SoundManager.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UITopPanel.h"

// Awakening skills belong to the account: each serves all its heroines.
using AwakenSkill = GameTable::AwakeSkill::Param;

enum { kAwakening = 2415, kForget, kRaise };  // captions

// Level 0 stands for a skill that isn't in the list of learnt ones.
static int LevelOf(const AwakenSkill& skill) {
  const auto& learnt = GameInfo::Instance().UserData().ListAwakenSkillData;
  const auto found = std::ranges::find(learnt, skill.ID, &AwakenSkillInfo::TableId);
  return found == learnt.end() ? 0 : found->Level;
}

static std::string EffectText(const AwakenSkill& skill, int level) {
  const auto steps = static_cast<float>(level - 1);
  const GameClientTable::BattleOptionSet::Param* option = Tables::Client().FindBattleOptionSet(skill.SptAddBOSetID1);
  const float value = option ? static_cast<float>(option->BOFuncValue) + option->BOFuncIncValue * steps
                             : static_cast<float>(skill.SptSvrOptValue) + skill.SptSvrOptIncValue * steps;
  return Text(skill.Desc, {value});
}

// The top level, and one past it, gets the caption without a number; the level popup relies on
// this when it asks for level + 1 at the top.
static std::string LevelText(const AwakenSkill& skill, int level) {
  constexpr int kNotLearnt = 1634;
  if (level == 0) return Text(kNotLearnt);
  return level < skill.MaxLevel ? Text(+eTEXTID::LEVEL_TXT_NOW_LV, {level}) : Text(+eTEXTID::LEVEL_TXT_NOW_LV_MAX);
}

static Texture* PictureOf(const AwakenSkill& skill) {
  return LoadIcon("CharAwakenSkill/" + skill.Icon + ".png");
}

static void RenewScreens() {
  RenewLobby({"TopPanel", "GoodsPopup", "CharInfoPanel", "CharAwakenSkillPopup"});
}

class UICharAwakenSkillListSlot : public FSlot {
  CLASS(UICharAwakenSkillListSlot, FSlot)
 public:
  Part<TextureView> TexIcon;
  Part<TextLabel> LbName, LbDesc, LbLevel;
  Part<Particles> PsUpgrade;  // it was raised

  void UpdateSlot(int index, const AwakenSkill& param, bool isUpgrade);
  void OnBtnClick();

 private:
  int mIndex = -1;
  // Points into the game table, and is null until the slot is first filled, which OnBtnClick
  // checks.
  const AwakenSkill* mCurrentParam = nullptr;
};
DESCRIBE(UICharAwakenSkillListSlot, TexIcon, LbName, LbDesc, LbLevel, PsUpgrade)
OPERATIONS(UICharAwakenSkillListSlot, OnBtnClick)
REGISTER_CLASS(UICharAwakenSkillListSlot)

// All of them.
class UICharAwakenSkillPopup : public FComponent {
  CLASS(UICharAwakenSkillPopup, FComponent)
 public:
  Part<FList> SkillSlotList;
  Part<SceneObject> DisableResetObj;  // covers the button: nothing is learnt
  int UpgradeSlotIndex = -1;          // the one that was raised just now

  void SaveListFocus();
  void OnBtnReset();

  void Plan(ScreenPlan& plan) const override {
    plan.Title(kAwakening).Cell("SkillSlotList", "UICharAwakenSkillListSlot").Text("OnBtnReset", kForget);
  }
  void OnCreated() override;
  void Renewal(bool bChildren) override;

 private:
  int GetAwakenSkillElementCount() { return static_cast<int>(Tables::Game().AwakeSkills.size()); }
  void UpdateAwakenSkillListSlot(int index, UICharAwakenSkillListSlot& slot) {
    slot.UpdateSlot(index, Tables::Game().AwakeSkills[index], index == UpgradeSlotIndex);
    // Cleared once its slot has been drawn, so that the effect plays once and not again when the
    // list redraws that slot.
    if (index == UpgradeSlotIndex) UpgradeSlotIndex = -1;
  }
  // Set by SaveListFocus and used up by the next Renewal, so that later redraws don't jump back to
  // an old place.
  bool mbSaveFocus = false;
};
DESCRIBE(UICharAwakenSkillPopup, SkillSlotList, DisableResetObj)
OPERATIONS(UICharAwakenSkillPopup, OnBtnReset)
REGISTER_CLASS(UICharAwakenSkillPopup)

// Raises one by a level.
class UIAwakenSkillLevelUpPopup : public FComponent {
  CLASS(UIAwakenSkillLevelUpPopup, FComponent)
 public:
  Part<TextureView> TexIcon;
  Part<TextLabel> LbCurrentDesc, LbCurrentLevel, LbNextDesc, LbNextLevel, LbAwakenPoint, LbGold;
  std::vector<Part<SceneObject>> OnOffObj;  // its price and the button

  void Set(int awakenSkillSlotIndex, const AwakenSkill& param);  // before it opens
  void OnBtnUpgrade();

  void Plan(ScreenPlan& plan) const override {
    plan.Title(kAwakening).Length("OnOffObj", 0).Text("OnBtnUpgrade", kRaise);
  }
  void Renewal(bool bChildren) override;

 private:
  void ActiveOnOffObj(bool active);
  void OnReqLvUpUserSkill(int result, const PktMsgType* reply);
  const AwakenSkill* mCurrentParam = nullptr;
  int mCurrentAwakenSkillSlotIndex = -1;
};
DESCRIBE(UIAwakenSkillLevelUpPopup, TexIcon, LbCurrentDesc, LbCurrentLevel, LbNextDesc, LbNextLevel, LbAwakenPoint,
         LbGold, OnOffObj)
OPERATIONS(UIAwakenSkillLevelUpPopup, OnBtnUpgrade)
REGISTER_CLASS(UIAwakenSkillLevelUpPopup)

// Forgets all of them, for cash, and gives their points back.
class UICharAwakenSkillResetPopup : public FComponent {
  CLASS(UICharAwakenSkillResetPopup, FComponent)
 public:
  Part<TextLabel> LbAwakenSkillPoint, LbCash;

  void OnBtnReset();
  void Plan(ScreenPlan& plan) const override { plan.Title(kForget).Text("OnBtnReset", kForget); }
  void Renewal(bool bChildren) override;

 private:
  void OnReqResetAwakenSkill(int result, const PktMsgType* reply);
};
DESCRIBE(UICharAwakenSkillResetPopup, LbAwakenSkillPoint, LbCash)
OPERATIONS(UICharAwakenSkillResetPopup, OnBtnReset)
REGISTER_CLASS(UICharAwakenSkillResetPopup)

// ---- The list

void UICharAwakenSkillPopup::OnCreated() {
  Base::OnCreated();
  SkillSlotList->Shows(this, &UICharAwakenSkillPopup::GetAwakenSkillElementCount,
                       &UICharAwakenSkillPopup::UpdateAwakenSkillListSlot);
}

void UICharAwakenSkillPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  SkillSlotList->UpdateList(true);
  // Comes after UpdateList, for the place is to be restored in the list as rebuilt.
  if (std::exchange(mbSaveFocus, false)) SkillSlotList->LoadSavedFocus();
  DisableResetObj->SwitchOn(!GameInfo::Instance().UserData().HasAwakenSkill());
}

void UICharAwakenSkillPopup::SaveListFocus() {
  SkillSlotList->SaveCurrentFocus();
  mbSaveFocus = true;
}

void UICharAwakenSkillPopup::OnBtnReset() {
  if (_manager) _manager->ShowUI("CharAwakenSkillResetPopup", true);
}

void UICharAwakenSkillListSlot::UpdateSlot(int index, const AwakenSkill& param, bool isUpgrade) {
  mIndex = index;
  mCurrentParam = &param;
  const int level = LevelOf(param);
  TexIcon->texture = PictureOf(param);
  FLocalizeString::SetLabel(LbName, param.Name);
  // A skill not yet learnt has level 0 and is described as it would be at level 1, while its level
  // label says that it isn't learnt.
  FLocalizeString::SetLabel(LbDesc, EffectText(param, std::max(1, level)));
  FLocalizeString::SetLabel(LbLevel, LevelText(param, level));
  if (isUpgrade) PsUpgrade->Play(true);
}

void UICharAwakenSkillListSlot::OnBtnClick() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!mCurrentParam || !lobby) return;
  // A skill at its top level is turned away here, before the popup is fetched or the place in the
  // list saved.
  if (LevelOf(*mCurrentParam) >= mCurrentParam->MaxLevel) return Toast(Refusal::kTopLevel);
  auto* popup = dynamic_cast<UIAwakenSkillLevelUpPopup*>(lobby->GetUI("AwakenSkillLevelUpPopup"));
  if (!popup) return;
  // The place is saved before the popup opens, because a raise ends in a redraw of the list.
  // Without a parent list the popup opens all the same.
  if (auto* list = ParentGO ? ParentGO->Own<UICharAwakenSkillPopup>() : nullptr) list->SaveListFocus();
  // Handed over before the popup is shown, since its Renewal fills in nothing while the row is
  // null.
  popup->Set(mIndex, *mCurrentParam);
  popup->SetUIActive(true, true);
}

// ---- One level more

void UIAwakenSkillLevelUpPopup::Set(int awakenSkillSlotIndex, const AwakenSkill& param) {
  mCurrentAwakenSkillSlotIndex = awakenSkillSlotIndex;
  mCurrentParam = &param;
}

void UIAwakenSkillLevelUpPopup::ActiveOnOffObj(bool active) {
  for (const Part<SceneObject>& part : OnOffObj) part->SwitchOn(active);
}

void UIAwakenSkillLevelUpPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!mCurrentParam) return;
  if (auto* bar = ShownScreen<UITopPanel>("TopPanel")) bar->SetTopStatePlay(UITopPanel::eTOPSTATE::AWAKEN_SKILL);
  const AwakenSkill& skill = *mCurrentParam;
  const int level = LevelOf(skill);
  TexIcon->texture = PictureOf(skill);
  FLocalizeString::SetLabel(LbCurrentLevel, LevelText(skill, level));
  // Unlike the list, the popup leaves the present effect blank for a skill not yet learnt, beside
  // the effect of level 1.
  FLocalizeString::SetLabel(LbCurrentDesc, level < 1 ? "" : EffectText(skill, level));
  FLocalizeString::SetLabel(LbNextLevel, LevelText(skill, level + 1));
  FLocalizeString::SetLabel(LbNextDesc, EffectText(skill, level + 1));

  // The price goes by the level now held, not the one to be reached: the first raise asks for
  // level 0.
  const GameTable::ItemReqList::Param* cost = CostAt(skill.ItemReqListID, level);
  // A missing price row hides the price and the button just as the top level does, so the labels
  // can stay unfilled below.
  ActiveOnOffObj(cost && level < skill.MaxLevel);
  if (!cost) return;
  const auto show = [](const Part<TextLabel>& label, eGOODSTYPE type, int price) {
    const bool enough = GameInfo::Instance().UserData().IsGoods(type, price);
    FLocalizeString::SetLabel(label, +(enough ? eTEXTID::GOODSTEXT_W : eTEXTID::GOODSTEXT_R), {price});
  };
  show(LbGold, eGOODSTYPE::GOLD, cost->Gold);
  show(LbAwakenPoint, eGOODSTYPE::AWAKEPOINT, cost->GoodsValue);
}

void UIAwakenSkillLevelUpPopup::OnBtnUpgrade() {
  // The price is taken afresh from the present level, not from what Renewal drew. Points are
  // checked before gold, and a lack of either ends the call before anything is sent.
  const GameTable::ItemReqList::Param* cost =
      mCurrentParam ? CostAt(mCurrentParam->ItemReqListID, LevelOf(*mCurrentParam)) : nullptr;
  if (!cost || bClose()) return;
  if (!GameInfo::Instance().UserData().IsGoods(eGOODSTYPE::AWAKEPOINT, cost->GoodsValue))
    return Toast(Refusal::kTooFewPoints);
  if (!GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, cost->Gold)) return;
  GameInfo::Instance().Send_ReqLvUpUserSkill(mCurrentParam->ID,
                                             Bound(this, &UIAwakenSkillLevelUpPopup::OnReqLvUpUserSkill));
}

void UIAwakenSkillLevelUpPopup::OnReqLvUpUserSkill(int result, const PktMsgType*) {
  constexpr int kRaised = 12;
  if (result != 0 || !_manager) return;
  SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, kRaised, 1);
  // The index has to be set before RenewScreens, because redrawing the list is what plays the
  // effect on that slot.
  if (auto* list = _manager->GetUI<UICharAwakenSkillPopup>("CharAwakenSkillPopup"))
    list->UpgradeSlotIndex = mCurrentAwakenSkillSlotIndex;
  RenewScreens();
  OnClickClose();
}

// ---- None

void UICharAwakenSkillResetPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  int points = 0;
  // Sums the points of the steps already taken, those below the present level: with steps 0, 1 and
  // 2 at 1, 2 and 3 points, a skill at level 2 counts 1 + 2 = 3. Gold isn't counted.
  for (const AwakenSkill& skill : Tables::Game().AwakeSkills)
    for (const GameTable::ItemReqList::Param& step : Tables::Game().ItemReqLists)
      if (step.Group == skill.ItemReqListID && step.Level < LevelOf(skill)) points += step.GoodsValue;
  FLocalizeString::SetLabel(LbCash, std::to_string(Tables::Config().AwakeSkillClearCash));
  FLocalizeString::SetLabel(LbAwakenSkillPoint, std::to_string(points));
}

void UICharAwakenSkillResetPopup::OnBtnReset() {
  if (!bClose())
    GameInfo::Instance().Send_ReqResetUserSkill(Bound(this, &UICharAwakenSkillResetPopup::OnReqResetAwakenSkill));
}

// Success redraws the screens and closes; after a failure the popup stays open.
void UICharAwakenSkillResetPopup::OnReqResetAwakenSkill(int result, const PktMsgType*) {
  if (result != 0) return;
  RenewScreens();
  OnClickClose();
}
