/*
 * Free functions that open, change and renew the lobby's screens for callers that don't hold its
 * manager. The way into a facility has two halves: OpenFacility clears the screens and picks the
 * facility, and EnterFacility later reads FacilityID, moves the lobby there and opens the panel
 * that PanelOfFacility chooses. FacilityID must therefore be set before the second half runs.
 */
#include "game/ui/lobby/LobbyScreens.h"

#include <algorithm>

#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/UIMainPanel.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using Key = UIValue::EParamType;

FComponent* OpenScreen(std::string_view name) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  return lobby ? lobby->ShowUI(name, true) : nullptr;
}

void OpenPanel(LobbyUIManager::ePANELTYPE panel) {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->SetPanelType(panel);
}

void RenewLobby(std::initializer_list<std::string_view> screens) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  for (std::string_view screen : screens) lobby->Renewal(screen);
}

void RenewLobby() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  // A call still waiting is dropped first, so several requests within one frame end in a single
  // RenewAll.
  lobby->DropCalls("RenewAll");
  lobby->Later("RenewAll", 0, &LobbyUIManager::RenewAll);
}

ePANELTYPE PanelOfFacility(int id) {
  // Exactly one record with this ParentsID gives FACILITY; two or more, but also none, give
  // FACILITYITEM.
  const auto places = std::ranges::count_if(GameInfo::Instance().FacilityList(), [id](const auto& facility) {
    return facility->TableData && facility->TableData->ParentsID == id;
  });
  return places == 1 ? ePANELTYPE::FACILITY : ePANELTYPE::FACILITYITEM;
}

void OpenFacility(int place) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  const auto& facilities = GameInfo::Instance().FacilityList();
  if (!lobby || place < 0 || place >= static_cast<int>(facilities.size())) return;
  const FacilityData& facility = *facilities[place];
  // Inside a facility only the room changes, and ChangeFacility looks it up by EffectType instead
  // of by place.
  if (lobby->IsActiveUI("FacilityPanel") || lobby->IsActiveUI("FacilityItemPanel")) {
    if (facility.TableData) lobby->ChangeFacility(facility.TableData->EffectType);
    return;
  }
  lobby->PanelBGAllHide();
  for (const char* panel :
       {"CharInfoPanel", "ItemPanel", "GachaPanel", "StorePanel", "ArenaMainPanel", "ArenaBattleConfirmPopup"})
    lobby->HideUI(panel, true);
  if (auto* main = lobby->GetActiveUI<UIMainPanel>("MainPanel")) return main->OnClick_FacilityBtn(place);
  UIValue::Instance().SetValue(Key::FacilityID, facility.TableID);
  GameSupport::GoToFacility();
}

void EnterFacility() {
  const int id = UIValue::Instance().GetValueOr(Key::FacilityID, 0);
  // An id without a record leads back to the lobby, so a room is entered only for a facility that
  // exists.
  if (!GameInfo::Instance().GetFacilityData(id)) {
    Lobby::Instance().MoveToLobby();
    return OpenPanel(ePANELTYPE::MAIN);
  }
  Lobby::Instance().MoveToFacility(id);
  OpenPanel(PanelOfFacility(id));
}
