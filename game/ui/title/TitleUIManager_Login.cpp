/*
 * Leads from the touch on the title to the first scene. OnClick_Start shuts out further touches
 * and passes through Enter to the login, over an open connection or a new one; both answer to
 * OnNetLogin. That holds back accounts that moved to another service and sends the rest on to the
 * tutorial or the lobby. A way back runs through OnMsg_Exit, which lets touches in again.
 */
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/title/LocalPushNotificationManager.h"
#include "game/ui/title/TitleUIManager.h"
#include "game/ui/title/UITitlePanel.h"

// Texts
constexpr int kNothingIsKept = 936, kAccountMoved = 6007, kToTheStore = 6008, kNoNewAccounts = 6020;

// More than an account's next steps take.
static bool HasRoomForProgress() {
  constexpr std::size_t kRoom = 100'000;
  // Tries the store with a real entry of 100,000 characters and waits to learn whether it was
  // kept. The entry is erased either way, so that the trial itself takes up no room.
  Preferences::SetText("RoomForProgress", std::string(kRoom, 'x'));
  const bool kept = Preferences::Wait();
  Preferences::Erase("RoomForProgress");
  return kept;
}

void TitleUIManager::OnClick_Start() {
  if (bloadingscene) return;
  bloadingscene = true;
  FLocalizeString::Instance().InitLocalize(FLocalizeString::Language);
  PlaySound(0, false);
  // The lobby tells it, too. A new player is there after her first battles only.
  if (!AppMgr::Configuration().m_Network && !HasRoomForProgress())
    return MessagePopup::OK(strConnectionTitle, kNothingIsKept, Bound(this, &TitleUIManager::Enter));
  Enter();
}

void TitleUIManager::Enter() {
  GameInfo& info = GameInfo::Instance();
  // Stands before the notices and the panel are touched, so a refusal has nothing to undo. No
  // login has begun yet, hence false: staying leads back through OnMsg_Exit.
  if (AppMgr::Instance().DisableCreateNewUser && !info.IsAccount()) return ShowDisableCreateNewUserPopup(false);

  const NetMgr* network = NETStatic::Mgr();
  const bool connected = network && network->IsConnectingAboutActiveSvr();
  LocalPushNotificationManager::Instance().RemoveAllNotification();
  LocalPushNotificationManager::Instance().SetFCMSubscribeIfOn();
  if (_titlepanel) {
    _titlepanel->HideTouchToStart();
    _titlepanel->kLoading->SwitchOn(true);
  }
  // An open connection is used as it is; the set-up below is for a start without one.
  if (connected) return info.Send_ReqLogin(Bound(this, &TitleUIManager::OnNetLogin));
  info.DoInitGame(AppMgr::Configuration().m_Network);
  info.SvrConnect_Login(true, Bound(this, &TitleUIManager::OnNetLogin));
}

// An account that moved to another service

void TitleUIManager::LeaveAccount() {
  GameInfo::Instance().SetPktInitData();
  GameInfo::Instance().ReleaseConnections();
}

void TitleUIManager::ToNewStore() {
  // OnMsg_OpenAppStore takes its address from the update fields, so the new store's are put there
  // first. The next ServerInfoCheck fills them again from the server's file.
  strUpdateAOS = strServerRelocateUpdateAOS;
  strUpdateiOS = strServerRelocateUpdateiOS;
  OnMsg_OpenAppStore();
  LeaveAccount();
}

void TitleUIManager::OnNetLogin(int, const PktMsgType*) {
  const AppMgr& app = AppMgr::Instance();
  // All three must hold: the Japanese service, the content flag and the account's own mark.
  // Without a configuration the account counts as not moved.
  const bool moved = app.configData && app.configData->m_ServiceType == Config::eServiceType::Japan &&
                     app.HasContentFlag(eContentType::SERVER_RELOCATE) && GameInfo::Instance().IsServerRelocateComplete;
  // In spite of its name, this is the ordinary way on for accounts that stay.
  if (!moved) return OnNetLogin_SERVER_RELOCATE();
  auto leave = Bound(this, [this] {
    LeaveAccount();
    OnMsg_Exit();
  });
  if (bGoGlobalStore)
    MessagePopup::CYN(1, kAccountMoved, kToTheStore, 1, Bound(this, &TitleUIManager::ToNewStore), leave);
  else
    MessagePopup::OK(1, kAccountMoved, 1, leave);
}

void TitleUIManager::ShowDisableCreateNewUserPopup(bool isConnect) {
  auto stay = Bound(this, [this, isConnect] {
    if (isConnect)
      GameInfo::Instance().OnMsg_TitleReset();
    else
      OnMsg_Exit();
  });
  MessagePopup::CYN(1, kNoNewAccounts, kToTheStore, 1, Bound(this, &TitleUIManager::ToNewStore), stay);
}

// The first scene

// The battle of the in-game tutorial that the account is at.
static int TutorialStage() {
  // State 8 stands at battle 3 and state 4 at battle 2; any other, such as 5, begins with battle
  // 1.
  switch (GameInfo::Instance().UserData().GetTutorialState()) {
    case 8:
      return 3;
    case 4:
      return 2;
    default:
      return 1;
  }
}

void TitleUIManager::OnNetLogin_SERVER_RELOCATE() {
  if (_titlepanel) {
    _titlepanel->kLoading->SwitchOn(false);
    _titlepanel->ShowLoadingBar();
  }
  GameInfo& info = GameInfo::Instance();
  // An account without characters is new and goes to battle 1 as soon as the connection answers,
  // without a request to start the stage. One in the middle of the tutorial has to ask for its
  // stage first.
  if (info.CharList().empty()) {
    info.CharSelete = true;
    info.SvrConnect_TitleToLobby(Bound(this, [this](int, const PktMsgType*) { StartTutorialStage(1); }));
  } else if (!GameSupport::IsInGameTutorial()) {
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  } else {
    info.Send_ReqStageStart(TutorialStage(), info.GetMainCharUID(), 0, Bound(this, &TitleUIManager::OnNetStageStart));
  }
}

void TitleUIManager::OnNetStageStart(int, const PktMsgType*) {
  // The battle is worked out again from the tutorial state at the time of the answer, not carried
  // over from the request.
  StartTutorialStage(TutorialStage());
}

void TitleUIManager::StartTutorialStage(int stageId) {
  if (const GameTable::Stage::Param* stage = Tables::Game().FindStage(stageId)) EnterStage(*stage);
}
