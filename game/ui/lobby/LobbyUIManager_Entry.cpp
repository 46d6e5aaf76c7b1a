/*
 * Takes the player from a black screen to a working lobby. OnPrepare goes one of two ways: when
 * the run began with this scene, it logs in and the reply opens the main panel; otherwise
 * ShowLobby sets things up and ShowFirstPanel picks a panel from what GameInfo holds about the
 * last stage, match or training. kBlackScene covers the screen in the meantime. Some panels open
 * only with a server's reply, so OpenSomePanel waits behind them and falls back to the main panel.
 * The popups of a login run apart from this, in a routine of their own.
 */
#include <algorithm>

#include "engine/render/Screen.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/Widget.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/data/ArenaRankingListData.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/MissionData.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/DailyLoginBonusPopup.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIMainPanel.h"
#include "game/ui/missions/events/EventScreens.h"
#include "game/ui/title/IAPManager.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using EParamType = UIValue::EParamType;

void LobbyUIManager::OnCreated() {
  if (!s_instance) s_instance = this;
  kBlackScene->SwitchOn(true);
  SceneObject* root = object().parent();
  if (ScreenScaler* scaler = root ? root->Own<ScreenScaler>() : nullptr) {
    scaler->matchWidth = scaler->matchHeight = true;  // else phones lose the bars at both edges
  }
  SizeBlock();
  Screen::WhenResized(this, [this] { SizeBlock(); });
  block->SwitchOn(false);
}

// Fits the block's touch area and picture to the scaler's active size, at creation and again
// whenever the screen is resized. Without a scaler above this object both keep the size they have.
void LobbyUIManager::SizeBlock() {
  const ScreenScaler* scaler = ScreenScaler::Above(object());
  if (!scaler) return;
  const int width = scaler->ActiveWidth(), height = scaler->ActiveHeight();
  if (auto* area = block->Own<TapArea>()) area->size = {static_cast<float>(width), static_cast<float>(height)};
  if (auto* picture = block->Below<Widget>(true)) picture->SetSize(width, height);
}

void LobbyUIManager::OnFirstFrame() {
  Base::OnFirstFrame();
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::None) OnPrepare();  // the run began with this scene
  IAPManager& store = IAPManager::Instance();
  store.FailToUnLock();  // a purchase that a lost connection broke off
  if (!store.IAPNULL_CHECK()) store.Init();
}

// A panel that opens with a reply never does when the server refuses.
static Routine OpenSomePanel(Ref<LobbyUIManager> lobby) {
  // While a request is under way its reply may still open a panel, so the fallback waits for it to
  // end.
  co_yield Until([] { return !GameInfo::Instance().IsProtocolData(); });
  // The lobby may be gone after the wait, and a panel that has opened meanwhile must not be
  // replaced.
  if (!lobby || lobby->PanelType() != ePANELTYPE::NULL_) co_return;
  lobby->kBlackScene->SwitchOn(false);
  lobby->SetPanelType(ePANELTYPE::MAIN);
}

void LobbyUIManager::OnPrepare() {
  Base::OnPrepare();
  if (!_uiCamera) _uiCamera = LayerCamera::ForLayer(LayerCamera::kInterface);
  // Post effects need a Graphic setting of 2 or more; 0 and 1 switch them off.
  if (LobbyCamera* camera = Lobby::Instance().lobbyCamera.get())
    camera->EnablePostProcess(FSaveData::Instance().Graphic > 1);
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->ShowCursor(true);
  SetUICameraMultiTouch(false);

  GameInfo& info = GameInfo::Instance();
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::None) {
    StartDirectly();
  } else {
    ShowLobby();
    ShowFirstPanel();
    // ShowFirstPanel reads ArenaGameEnd_Flag too and opens no panel while it is set, so the flag
    // may be cleared only after that call. The arena's panel then opens in OnNetArenaRankingList.
    if (std::exchange(info.ArenaGameEnd_Flag, false))
      info.Send_ReqArenaRankingList(info.ArenaRankingList().UpdateTM,
                                    Bound(this, &LobbyUIManager::OnNetArenaRankingList));
    // Started whichever panel was chosen: it does nothing if one is open by the time the requests
    // are over.
    Run(OpenSomePanel(this), "OpenSomePanel");
  }
  for (const Ref<SceneObject>& background : PanelBGList)
    if (background) background->SwitchOn(false);
  // ShowFirstPanel has used this by now. Left set, it could send a later entry to the tower again.
  info.IsTowerStage = false;
}

// Shared by both ways into the lobby. It opens no panel; the callers do that next. The message
// about the lost match appears once, because ArenaWasCutOff is cleared as it is read.
void LobbyUIManager::ShowLobby() {
  AppMgr::Instance().SetSceneType(AppMgr::eSceneType::Lobby);
  UIValue::Instance().SetValue(EParamType::DeckSel, 0);
  Lobby::Instance().InitLobby();
  ShowUI("TopPanel", true);
  NotificationManager::Instance().Init();
  constexpr int kCountedAsLoss = 7917;
  if (std::exchange(NetLocalSvr::Instance().ArenaWasCutOff, false))
    MessagePopup::OK(eTEXTID::TITLE_NOTICE, kCountedAsLoss);
}

// ---- Without the title: it logs in by itself

void LobbyUIManager::StartDirectly() {
  GameInfo& info = GameInfo::Instance();
  // With no characters loaded, a test character goes into the local data and the first in the list
  // becomes the main one. This is saved before the login is requested below.
  if (info.CharList().empty()) {
    NetLocalSvr& server = NetLocalSvr::Instance();
    server.LoadLocalData();
    server.AddChar(info.GameConfig().TestInitCharTID);
    if (!info.CharList().empty()) info.UserData().MainCharUID = info.CharList().front()->CUID;
    server.SaveLocalData();
  }
  AppMgr& app = AppMgr::Instance();
  app.GetConfigFontLoad();
  app.SetSceneType(AppMgr::eSceneType::Lobby);
  info.DoInitGame(app.configData->m_Network);
  info.SvrConnect_Login(true, Bound(this, &LobbyUIManager::OnNetLogin));
}

// An online account without characters first asks for one, and the reply to that request leads on
// to OnSuccessLogin. Offline, or with a character already there, it goes on at once.
void LobbyUIManager::OnNetLogin(int result, const PktMsgType* reply) {
  constexpr int kFirstCharacter = 1;
  GameInfo& info = GameInfo::Instance();
  if (!info.CharList().empty() || !info.netFlag()) return OnSuccessLogin(result, reply);
  info.Send_ReqAddCharacter(kFirstCharacter, Bound(this, &LobbyUIManager::OnSuccessLogin));
}

// This way in doesn't pass through ShowFirstPanel, so the cover is lifted, the main panel opened
// and the tutorial started here.
void LobbyUIManager::OnSuccessLogin(int, const PktMsgType*) {
  kBlackScene->SwitchOn(false);
  ShowLobby();
  SetPanelType(ePANELTYPE::MAIN);
  if (GameSupport::IsInLobbyTutorial()) GameSupport::ShowTutorial();
}

// ---- The first panel follows from what the player has just done

// Sets what the panel reads when it opens. NULL: it opens with the reply to a request.
static ePANELTYPE PanelAfterStage(const GameTable::Stage::Param& stage, ePANELTYPE (*panelOfEvent)(int event)) {
  UIValue& values = UIValue::Instance();
  switch (static_cast<eSTAGETYPE>(stage.StageType)) {
    case eSTAGETYPE::STAGE_MAIN_STORY:
      values.SetValue(EParamType::StoryStageID, GameSupport::GetStorySuitableStageID(eSTAGETYPE::STAGE_MAIN_STORY));
      return ePANELTYPE::STORY;
    case eSTAGETYPE::STAGE_DAILY:
      return ePANELTYPE::DAILY;
    case eSTAGETYPE::STAGE_EVENT:
    case eSTAGETYPE::STAGE_EVENT_BONUS: {
      values.SetValue(EParamType::EventID, stage.TypeValue);
      values.SetValue(EParamType::EventStageID, GameSupport::GetEventSuitableStageID(stage.TypeValue));
      const ePANELTYPE panel = panelOfEvent(stage.TypeValue);
      values.SetValue(EParamType::EventStagePopupType, +eEventStageType::EVENT);
      // An event without a panel gives MAIN and not NULL, since NULL would make ShowFirstPanel
      // send the time attack request and wait for its reply.
      return panel == ePANELTYPE::NULL_ ? ePANELTYPE::MAIN : panel;
    }
    // ShowFirstPanel answers NULL by asking for the ranking list, and OnNetTimeAtkRankingList
    // opens the panel.
    case eSTAGETYPE::STAGE_TIMEATTACK:
      return ePANELTYPE::NULL_;
    case eSTAGETYPE::STAGE_PVP_PROLOGUE:
      values.SetValue(EParamType::ArenaPrologueStageID,
                      GameSupport::GetStorySuitableStageID(eSTAGETYPE::STAGE_PVP_PROLOGUE));
      // The prologue uses the same panel as event stages; this value tells the two apart.
      values.SetValue(EParamType::EventStagePopupType, +eEventStageType::ARENA_PROLOGUE);
      return ePANELTYPE::EVENT_STORY_STAGE;
    default:
      return ePANELTYPE::MAIN;
  }
}

static bool LeavesTraining() {
  return AppMgr::Instance().BeForeSceneType == AppMgr::eSceneType::Training;
}

// The cases exclude each other in this order: a cleared stage, a failed one, the tower, training,
// and otherwise the main panel. The last three are tried only if StageClearID leads to no stage.
void LobbyUIManager::ShowFirstPanel() {
  GameInfo& info = GameInfo::Instance();
  UIValue& values = UIValue::Instance();
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(info.StageClearID);
  // A cleared special stage shows no result. As the stage was found, the branches below are
  // skipped as well, and the main panel opens.
  const bool showsResult = stage && stage->StageType != +eSTAGETYPE::STAGE_SPECIAL;
  ePANELTYPE panel = ePANELTYPE::MAIN;
  if (showsResult) {
    values.SetValue(EParamType::StageID, stage->ID);
    panel = PanelAfterStage(*stage, &PanelOfEvent);
    if (panel == ePANELTYPE::NULL_)
      info.Send_ReqTimeAtkRankingList(Bound(this, &LobbyUIManager::OnNetTimeAtkRankingList));
    if (GetUI("BattleResultPopup")) ShowUI("BattleResultPopup", true);
  } else if (!stage && info.bStageFailure) {
    values.SetValue(EParamType::HowToBeStrongCUID, info.SeleteCharUID);
    if (GetUI("HowToBeStrongPopup")) ShowUI("HowToBeStrongPopup", true);
  } else if (!stage && info.IsTowerStage) {
    panel = ePANELTYPE::ARENATOWER;
  } else if (const auto trained = !stage && LeavesTraining() ? info.GetCharData(info.SeleteCharUID) : nullptr) {
    // This branch leaves early with the heroine's skills open, so it has to lift the cover itself.
    _comparesSkills = true;
    kBlackScene->SwitchOn(false);
    return GoToHeroine(*trained, eCHARINFOTAB::SKILL);
  }
  // A reply opens the panel in these cases. Until then the cover stays; if no reply comes,
  // OpenSomePanel lifts it.
  if (info.ArenaGameEnd_Flag || panel == ePANELTYPE::NULL_) return;

  const bool tutorial = GameSupport::IsInLobbyTutorial();
  const std::string_view screen = ScreenOf(panel);
  // The tutorial starts from the main panel, whatever was played before. The same panel stands in
  // for one whose screen isn't there.
  if (tutorial || (!screen.empty() && !GetUI(screen))) panel = ePANELTYPE::MAIN;
  SetPanelType(panel);
  if (panel == ePANELTYPE::MAIN) kBlackScene->SwitchOn(false);  // others do it when they have opened
  // After a result or the tower, the chosen panel stays and no tutorial is started from here.
  if (showsResult || info.IsTowerStage) return;
  SetPanelType(ePANELTYPE::MAIN);
  if (tutorial) GameSupport::ShowTutorial();
}

void LobbyUIManager::OnNetTimeAtkRankingList(int result, const PktMsgType*) {
  if (result == 0) SetPanelType(ePANELTYPE::TIMEATTACK);
}

void LobbyUIManager::OnNetArenaRankingList(int result, const PktMsgType*) {
  // No panel is set here. On the way in from a match, OpenSomePanel then brings up the main one.
  if (result != 0) return kBlackScene->SwitchOn(false);
  SetPanelType(PanelOfArena());
  GameInfo& info = GameInfo::Instance();
  // The flag is cleared only when the popup is really shown, so with an empty team it stays set.
  if (!info.bArenaLose || info.MatchTeam().charlist.empty()) return;
  info.bArenaLose = false;
  ShowUI("ArenaLosePopup", true);
}

// ---- What a login brings

void LobbyUIManager::ShowDailyLoginPopup(bool bnotice) {
  Run(ShowLoginPopups(bnotice), "ShowLoginPopups");
}

// Shows one popup after another. The daily bonus and the campaigns use the same
// DailyLoginBonusPopup, so each must be closed before the next can open.
Routine LobbyUIManager::ShowLoginPopups(bool bnotice) {
  DailyLoginBonusPopup::OpenDailyLoginPopup();
  while (IsActiveUI("DailyLoginBonusPopup")) co_yield NextFrame();

  // Campaigns with something to show, the account's records in their order.
  RecordList<GuerrillaMissionData> missions;
  GameSupport::GetGuerrillaMissionListWithTimeByType(missions, "GM_LoginBonus");
  // A copy, because the loop pauses for many frames and the account's list may change in that
  // time.
  const RecordList<GllaMissionData> records = GameInfo::Instance().GllaMissionList();
  for (const std::shared_ptr<GllaMissionData>& record : records) {
    const auto running = std::count_if(missions.begin(), missions.end(),
                                       [&](const auto& mission) { return mission->GroupID == record->GroupID; });
    // The number of missions in a group is its number of steps. With 7 missions, step 7 is still
    // shown, while step 8 needs LoginBonusDisplayFlag. A group with no mission in the list is
    // skipped.
    if (running == 0 || (running < record->Step && !record->LoginBonusDisplayFlag)) continue;
    DailyLoginBonusPopup::OpenGuerrillaLoginPopup(record->GroupID);
    while (IsActiveUI("DailyLoginBonusPopup")) co_yield NextFrame();
  }

  // bnotice matters only for the Japanese service; the banner of the other two is asked for
  // regardless.
  switch (AppMgr::Configuration().m_ServiceType) {
    case Config::eServiceType::Japan: {
      constexpr int kNoticeTitle = 500;
      const std::string page = GameInfo::Instance().GameConfig().WebNotice;
      if (!bnotice || page.empty()) break;
      co_yield Seconds(0.2f);
      GameSupport::OpenWebView(FLocalizeString::Instance().GetText(kNoticeTitle),
                               GameSupport::GetServiceTypeWebAddr(page));
      break;
    }
    case Config::eServiceType::Global:
    case Config::eServiceType::Steam:
      GameSupport::IsShowBannerPopup();
      break;
    default:
      break;
  }
  // Comes last, after the bonus popups have been closed. The main panel may not exist, hence the
  // test.
  if (auto* main = GetUI<UIMainPanel>("MainPanel")) main->ReceiptChackFlag();
}
