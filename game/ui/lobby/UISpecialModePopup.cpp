/*
 * Shows the mini-game that is next, with its reward and ticket price, and starts it with the main
 * character. InitComponent takes the stage and the character from the account, Renewal writes the
 * texts, and OnClick_StartBtn sends the request whose good reply enters the stage. The choice of
 * another game is left to SpecialModeChangePopup, which has InitComponent run again after a
 * change.
 */
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

// The mini-game that comes next. The main character plays it.
class UISpecialModePopup : public FComponent {
  CLASS(UISpecialModePopup, FComponent)
 public:
  Part<TextureView> kMinigameModeTex;
  Part<TextLabel> kModeNameLabel, kModeInfoLabel;
  Part<SceneObject> m_rewardObject, kTicketInfo;
  Part<TextLabel> kTicketLabel, kInfoLabel;
  Part<UIRewardListSlot> m_reward;

  void OnClick_StartBtn();
  void OnClick_ChangeBtn() { OpenScreen("SpecialModeChangePopup"); }
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_CancleBtn() { OnClickClose(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  void OnStartSpecialMode(int result, const PktMsgType* reply);

  // Points into the stage table and is null if the account's next stage has no row; Renewal and
  // the start check for that.
  const GameTable::Stage::Param* m_stageInfo = nullptr;
  std::int64_t _seletecuid = -1;
};
DESCRIBE(UISpecialModePopup, kMinigameModeTex, kModeNameLabel, kModeInfoLabel, m_rewardObject, kTicketInfo,
         kTicketLabel, kInfoLabel, m_reward)
OPERATIONS(UISpecialModePopup, OnClick_StartBtn, OnClick_ChangeBtn, OnClick_BackBtn, OnClick_CancleBtn)
REGISTER_CLASS(UISpecialModePopup)

void UISpecialModePopup::InitComponent() {
  GameInfo& info = GameInfo::Instance();
  const std::shared_ptr<CharData> heroine = info.GetMainChar();
  m_stageInfo = Tables::Game().FindStage(info.UserData().NextPlaySpecialModeTableID);
  if (!heroine || !m_stageInfo) return;
  _seletecuid = heroine->CUID;

  // The reward comes from the config and not from the stage's row, so it is the same for each
  // mini-game.
  const RewardData cash(+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, Tables::Config().SpecialModeRewardCash);
  m_reward->UpdateSlot(&cash, false, false);
  m_rewardObject.Show(true);
  // If the picture can't be loaded, the one already there stays.
  if (Texture* picture = LoadIcon("Minigame/MiniGame_" + std::to_string(m_stageInfo->Chapter) + ".png"))
    kMinigameModeTex->texture = picture;
  FLocalizeString::SetLabel(kTicketLabel, std::to_string(m_stageInfo->Ticket));
  // A stage without a price hides the whole ticket part, whatever the label says.
  kTicketInfo.Show(m_stageInfo->Ticket != 0);
  GameSupport::ShowTutorialFlag(eTutorialFlag::SPECIAL);
}

void UISpecialModePopup::Renewal(bool bChildren) {
  // Each mini-game needs three texts at fixed distances: with a Name of 5000, the rules are at
  // 5100 and the goal at 5200.
  constexpr int kHowTo = 100, kGoal = 200;  // texts behind the one of the name
  Base::Renewal(bChildren);
  if (!m_stageInfo) return;
  FLocalizeString::SetLabel(kModeNameLabel, m_stageInfo->Name);
  FLocalizeString::SetLabel(kModeInfoLabel, m_stageInfo->Name + kHowTo);
  FLocalizeString::SetLabel(kInfoLabel, m_stageInfo->Name + kGoal);
}

void UISpecialModePopup::OnClick_StartBtn() {
  GameInfo& info = GameInfo::Instance();
  // The tests stop at the first that holds, so m_stageInfo is dereferenced only once it is known
  // to be there.
  if (bClose() || !m_stageInfo || info.IsProtocolData() || !MayBeginStage(*m_stageInfo, m_stageInfo->Ticket)) return;
  // The 0 stands where the stage detail screen passes its index of the multiple, so this start
  // uses the first one.
  info.Send_ReqStageStart(m_stageInfo->ID, _seletecuid, 0, Bound(this, &UISpecialModePopup::OnStartSpecialMode));
}

void UISpecialModePopup::OnStartSpecialMode(int result, const PktMsgType*) {
  if (result != 0 || !m_stageInfo) return;
  // The character is set before the stage is entered, and is the same one that the request named.
  GameInfo::Instance().SeleteCharUID = _seletecuid;
  EnterStage(*m_stageInfo);
}
