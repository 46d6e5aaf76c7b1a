/*
 * Takes the player to the screen that a set of strings names: a web page, a popup, the facility or
 * a lobby panel. MoveUI picks the route; for a panel, Prepare first checks that it is open and
 * fills in UIValue, and only then does MoveToPanel change what the lobby shows. The values must be
 * set before the screen opens, because the screen reads them from there. Refusals show the player
 * a message, so several of the checks here are not silent questions.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "engine/services/Device.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/missions/events/EventScreens.h"

// Texts
constexpr int kArenaFirstStages = 1456, kStageIsShut = 3063;

using PanelType = LobbyUIManager::ePANELTYPE;
using Key = UIValue::EParamType;

static int Number(const std::string& text) {
  // Starting from 0 means that text from which ToNumber stores nothing counts as 0.
  int number = 0;
  ToNumber(text, number);
  return number;
}

// ---- Is it open? These tell the player why not.

static bool IsStageTypeOpen(eSTAGETYPE type) {
  const int opening = EntryAt(Tables::Config().StageTypeOpenIDList, +type);
  if (IsStageCleared(opening)) return true;
  // The message needs the chapter of the opening stage, so when that stage has no table row the
  // answer is still no, but nothing is shown.
  if (const GameTable::Stage::Param* stage = Tables::Game().FindStage(opening))
    Toast(Refusal::kOpensAfterChapter, {stage->Chapter});
  return false;
}

static bool IsStageOpen(int id) {
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(id);
  // A LimitStage of -1 means that no other stage has to be cleared first. An id without a table
  // row is refused with the same message as a locked stage.
  if (stage && (stage->LimitStage == -1 || IsStageCleared(stage->LimitStage))) return true;
  Toast(kStageIsShut);
  return false;
}

// ---- Panels

// Sets what the panel reads when it opens, and names the popup to show over it. False when it may not open.
static bool Prepare(PanelType panel, const std::string& value2, const std::string& value3, std::string& popup) {
  UIValue& values = UIValue::Instance();
  const int id = Number(value2);
  // Shared by the panels that can open on a stage. StageID and the popup's name are set only once
  // the stage is known to be open, so a refusal here leaves both as they were.
  auto showStage = [&](int stage) {
    if (!IsStageOpen(stage)) return false;
    values.SetValue(Key::StageID, stage);
    popup = "StageDetailPopup";
    return true;
  };
  switch (panel) {
    case PanelType::STORE:
      // The text counts tabs from 1 and the panel from 0: "3" gives tab 2. Empty text reads as 0,
      // is raised to 1 and gives tab 0.
      values.SetValue(Key::StoreTab, std::max(id, 1) - 1);
      return true;
    case PanelType::GACHA:
      values.SetValue(Key::GachaTab, value2);
      return true;
    case PanelType::EVENT_STORY_MAIN:
    case PanelType::EVENT_CHANGE_MAIN:
    case PanelType::EVENT_MISSION:
      // The type is asked first, and the event only if that passes, so a closed type does not go
      // on to the event check.
      if (!IsStageTypeOpen(eSTAGETYPE::STAGE_EVENT) || !IsEventOpen(id)) return false;
      values.SetValue(Key::EventID, id);
      return true;
    case PanelType::STORY:
      // With a stage id, the story opens on that stage and its popup comes up. Without one, a
      // suitable main story stage is chosen and no popup is named.
      if (!value2.empty() && !showStage(id)) return false;
      values.SetValue(Key::StoryStageID,
                      value2.empty() ? GameSupport::GetStorySuitableStageID(eSTAGETYPE::STAGE_MAIN_STORY) : id);
      return true;
    case PanelType::DAILY:
      // The type must be open even when no stage is given. An empty value2 then opens the plain
      // panel, since "0" or other text would be looked up as a stage.
      return IsStageTypeOpen(eSTAGETYPE::STAGE_DAILY) && (value2.empty() || showStage(id));
    case PanelType::TIMEATTACK:
      return IsStageTypeOpen(eSTAGETYPE::STAGE_TIMEATTACK) && (value2.empty() || showStage(id));
    case PanelType::EVENT_STORY_STAGE: {
      // Here value2 is the event and value3 the stage, unlike the cases above, where value2 is the
      // stage.
      const int stage = Number(value3);
      if (!IsEventOpen(id) || !showStage(stage)) return false;
      values.SetValue(Key::EventID, id);
      values.SetValue(Key::EventStageID, stage);
      values.SetValue(Key::EventStagePopupType, +eEventStageType::EVENT);
      return true;
    }
    case PanelType::ARENATOWER:
      return !GameSupport::IsLockArenaTower();
    default:
      return true;
  }
}

static void MoveToPanel(LobbyUIManager& lobby, PanelType panel, const std::string& value2, const std::string& value3) {
  std::string popup;
  // Must come before any change to the lobby, so that a refused move leaves the player on the
  // current screen.
  if (!Prepare(panel, value2, value3, popup)) return;
  // A name that yields NULL_ passes Prepare by its default case. The current panel then stays, but
  // the steps below still run.
  if (panel != PanelType::NULL_) lobby.SetPanelType(panel);

  // An open facility screen has to be closed and the lobby brought back, or it would stay in front
  // of the new panel. The first one found active is enough, hence the break.
  for (const char* facility : {"FacilityPanel", "FacilityItemPanel"}) {
    if (!lobby.IsActiveUI(facility)) continue;
    lobby.HideUI(facility, true);
    Lobby::Instance().MoveToLobby();
    break;
  }

  // With no popup to show, the open ones are closed. One that is already up is set up again and
  // redrawn so that it picks up the new UIValue entries.
  if (popup.empty()) {
    lobby.HideAll(FComponent::TYPE::Popup, true);
  } else if (lobby.IsActiveUI(popup)) {
    lobby.InitComponent(popup);
    lobby.Renewal(popup);
  } else {
    lobby.ShowUI(popup, true);
  }
}

static void MoveToPopup(LobbyUIManager& lobby, const std::string& popup, const std::string& value2) {
  if (popup == "DailyLoginBonusPopup") {
    lobby.ShowDailyLoginPopup();
    return;
  }
  if (popup == "ArenaStorePopup") {
    // This must stand before the tab is stored, so that a refused player leaves no changed tab
    // behind.
    if (!IsArenaRankReached()) return;
    UIValue::Instance().SetValue(Key::ArenaStoreTab, std::max(Number(value2), 1) - 1);
  }
  lobby.ShowUI(popup, true);
}

void GameSupport::MoveUI(const std::string& strtype, const std::string& strvalue1, const std::string& strvalue2,
                         const std::string& strvalue3) {
  const eUIMOVEFUNCTIONTYPE type = GetGannerFunctionType(strtype);
  // Web pages are handled before the lobby is looked for, because on Steam OpenWebView works
  // without one. Here strvalue1 is the text id of the title and strvalue2 the address.
  if (type == eUIMOVEFUNCTIONTYPE::WEBVIEW) {
    OpenWebView(Text(Number(strvalue1)), strvalue2);
    return;
  }
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || type == eUIMOVEFUNCTIONTYPE::NONE) return;
  if (type == eUIMOVEFUNCTIONTYPE::UIPOPUP) {
    MoveToPopup(*lobby, strvalue1, strvalue2);
    return;
  }
  const PanelType panel = LobbyUIManager::GetPanelType(strvalue1);
  // Facilities go round MoveToPanel and its checks. They are numbered from 1 in the text and from
  // 0 in the call, so "1" opens facility 0.
  if (panel == PanelType::FACILITY || panel == PanelType::FACILITYITEM)
    OpenFacility(Number(strvalue2) - 1);
  else
    MoveToPanel(*lobby, panel, strvalue2, strvalue3);
}

eUIMOVEFUNCTIONTYPE GameSupport::GetGannerFunctionType(std::string_view type) {
  // Starts out as the enum's zero value, which is what the caller gets when FromName stores
  // nothing.
  eUIMOVEFUNCTIONTYPE found{};
  FromName(type, found);
  return found;
}

void GameSupport::GoToFacility() {
  LobbyDoorPopup::Show(EnterFacility, true);
}

// ---- The arena tower and web pages

bool GameSupport::IsLockArenaTower() {
  // Review and test mode open the tower at once and must be asked before the checks that can
  // refuse. The last check wants an ArenaPrologueValue of 100 or more: 99 is still locked and
  // brings up the message.
  if (AppMgr::Instance().Review || Tables::Config().TestMode) return false;
  if (!IsArenaRankReached()) return true;
  if (GameInfo::Instance().UserData().ArenaPrologueValue > 99) return false;
  Toast(kArenaFirstStages);
  return true;
}

void GameSupport::OpenWebView(const std::string& title, const std::string& address) {
  // Steam hands the address to the device and returns; elsewhere the popup inside the lobby reads
  // title and address from UIValue, so both are set before it is shown.
  if (AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam) {
    Device::Current().OpenAddress(address);
    return;
  }
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  UIValue::Instance().SetValue(Key::WebViewTitle, title);
  UIValue::Instance().SetValue(Key::WebViewAddr, address);
  lobby->ShowUI("WebViewPopup", true);
}
