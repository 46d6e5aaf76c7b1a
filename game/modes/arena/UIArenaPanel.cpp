/*
 * Shows how far the prologue is won and lets the player into the arena from 100 percent on.
 * Entering takes a request: the tap asks for the ranking list, and a successful answer opens the
 * main panel while the season is played, or else the title panel. The prologue's button leads to
 * the story stages, with the stage and the kind of popup left in UIValue.
 */
#include "game/app/AppMgr.h"
#include "game/data/ArenaRankingListData.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/lobby/LobbyScreens.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

constexpr int kOpen = 100;  // percent of the prologue

// The way into the arena. It is closed until the prologue is won.
class UIArenaPanel : public FComponent {
  CLASS(UIArenaPanel, FComponent)
 public:
  Part<AtlasSprite> kProlobueSpr;
  Part<UIGaugeUnit> kPrologueGaugeUnit;
  Part<TextLabel> kPrologueGaugeLabel;
  Part<SceneObject> kArenaLockObj;
  Part<AtlasSprite> kArenaSpr;
  Part<TextLabel> kArenaOpenToolTipLb;
  Part<PushButton> kArenaJoinBtn;
  Part<SceneObject> kArenaTowerRoot, ArenaTowerLockObj;  // the tower has no entrance here

  void OnClick_BattleArenaBtn();
  void OnClick_PrologueStageBtn();
  void OnClick_BattleTower() {}

  void Plan(ScreenPlan& plan) const override { plan.NoButton("OnClick_BattleTower"); }
  void InitComponent() override { kArenaTowerRoot->SwitchOn(false); }
  void Renewal(bool bChildren) override;

 private:
  void OnNetArenaRankingList(int result, const PktMsgType* reply);
};
DESCRIBE(UIArenaPanel, kProlobueSpr, kPrologueGaugeUnit, kPrologueGaugeLabel, kArenaLockObj, kArenaSpr,
         kArenaOpenToolTipLb, kArenaJoinBtn, kArenaTowerRoot, ArenaTowerLockObj)
OPERATIONS(UIArenaPanel, OnClick_BattleArenaBtn, OnClick_PrologueStageBtn, OnClick_BattleTower)
REGISTER_CLASS(UIArenaPanel)

void UIArenaPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // A reference, so the assignment below changes the user data itself. OnClick_BattleArenaBtn
  // reads the same value and then lets the player in, too.
  int& won = GameInfo::Instance().UserData().ArenaPrologueValue;
  if (Tables::Config().TestMode || AppMgr::Instance().Review) won = kOpen;
  // The gauge takes a share and the text a percentage: 40 fills it to 0.4 and is written as 40.
  kPrologueGaugeUnit->InitGaugeUnit(static_cast<float>(won) * 0.01f);
  kPrologueGaugeUnit->SetText(Text(+eTEXTID::PERCENT_TEXT, {won}));
  const bool closed = won < kOpen;
  kPrologueGaugeUnit.Show(closed);
  kPrologueGaugeLabel.Show(closed);
  kArenaOpenToolTipLb.Show(closed);
  kArenaLockObj->SwitchOn(closed);
}

void UIArenaPanel::OnClick_BattleArenaBtn() {
  constexpr int kPrologueFirst = 1456;
  GameInfo& info = GameInfo::Instance();
  // Renewal doesn't touch the join button, so a tap can arrive while the arena is closed. It gets
  // a message here and no request is sent.
  if (info.UserData().ArenaPrologueValue < kOpen) return Toast(kPrologueFirst);
  info.Send_ReqArenaRankingList(info.ArenaRankingList().UpdateTM, Bound(this, &UIArenaPanel::OnNetArenaRankingList));
}

void UIArenaPanel::OnNetArenaRankingList(int result, const PktMsgType*) {
  if (result != 0 || bClose()) return;
  // The state is read when the answer arrives and not at the tap, so a season that ends in between
  // leads to the title panel.
  OpenPanel(GameSupport::ArenaPlayFlag() == eArenaState::PLAYING ? ePANELTYPE::ARENA_MAIN : ePANELTYPE::ARENA_TITLE);
}

void UIArenaPanel::OnClick_PrologueStageBtn() {
  constexpr int kArenaPrologue = 1;
  if (bClose()) return;
  UIValue& values = UIValue::Instance();
  // Both values are set before the panel opens, so that it can find them from its start.
  values.SetValue(UIValue::EParamType::ArenaPrologueStageID,
                  GameSupport::GetStorySuitableStageID(eSTAGETYPE::STAGE_PVP_PROLOGUE));
  values.SetValue(UIValue::EParamType::EventStagePopupType, kArenaPrologue);
  OpenPanel(ePANELTYPE::EVENT_STORY_STAGE);
}
