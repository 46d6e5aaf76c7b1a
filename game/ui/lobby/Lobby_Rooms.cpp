/*
 * Moves the view between the lobby, its facilities and the figure rooms. A facility is an object
 * that is built once, kept in _lobbyfacilitylist and switched on and off. A figure room is a scene
 * of its own, and a filled m_curRoomSceneName means that one is chosen or open. The way there runs
 * in steps: unload the old room, shut the door popup, load the new scene behind it, then open the
 * door and the panel.
 */
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyFacility.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "game/ui/lobby/LobbyScreens.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

static void EnableCollider(const Ref<LobbyPlayer>& player, bool enable) {
  if (player && player->MainCollider) player->MainCollider->Enable(enable);
}

void Lobby::MoveToLobby() {
  EnableCollider(LobbyPlayer, true);
  if (lobbyCamera) lobbyCamera->EnableCamera(true);
  if (lobbyCamera) lobbyCamera->SetCameraType(LobbyCamera::eType::FixedTarget, kMainLobbyCamera.get(), true);
  HideFacilities();
  SetLobbyBG(true);
  // Only a figure room has a scene to close. The name is needed for that, so it is cleared last.
  if (m_curRoomSceneName.empty()) return;
  Scenes::Close(m_curRoomSceneName);
  m_curRoomTableId = 0;
  m_curRoomSceneName.clear();
}

// ---- Facilities

void Lobby::LeaveFacilities() {
  // With a figure room open this does nothing, because MoveToLobby would close its scene.
  if (m_curRoomSceneName.empty()) MoveToLobby();
}

void Lobby::HideFacilities() {
  for (const Ref<LobbyFacility>& room : _lobbyfacilitylist)
    if (room) room->object().SwitchOn(false);
}

LobbyFacility* Lobby::GetLobbyFacility(int id) const {
  for (const Ref<LobbyFacility>& room : _lobbyfacilitylist)
    if (room && room->kTableID == id) return room.get();
  return nullptr;
}

// The other rooms are hidden first, so an unknown facility leaves none of them showing. A room is
// built on its first visit; later visits find it in the list by kTableID.
void Lobby::MoveToFacility(int tableid) {
  HideFacilities();
  const auto facility = GameInfo::Instance().GetFacilityData(tableid);
  if (!facility || !facility->TableData) return;
  LobbyFacility* room = GetLobbyFacility(facility->TableID);
  if (!room) {
    room = ResourceMgr::Instance().CreateFromAssetBundle<LobbyFacility>(
        "room", "Room/Prefab/" + facility->TableData->Model + ".prefab");
    if (!room) return;
    _lobbyfacilitylist.emplace_back(room);
  }
  SetLobbyBG(false);  // its sun would shine in
  room->object().SwitchOn(true);
  room->InitLobbyFacility(facility);
  if (lobbyCamera) lobbyCamera->SetCameraType(LobbyCamera::eType::FixedTarget, room->kFacilityCamera.get(), true);
}

void Lobby::ActivationRoomEffect(int tableid, int idx) {
  if (LobbyFacility* room = GetLobbyFacility(tableid)) room->ActiveFacilityEffect(idx);
}

void Lobby::DisabledRoomEffect(int tableid, int idx) {
  if (LobbyFacility* room = GetLobbyFacility(tableid)) room->DisableFacilityEffect(idx);
}

void Lobby::CompleteFacility(int tableid) {
  if (LobbyFacility* room = GetLobbyFacility(tableid)) room->CompleteFacility();
}

// True when no visible room is playing its upgrade effect, which includes having no rooms at all.
bool Lobby::FacilityUpgreadFlag() const {
  for (const Ref<LobbyFacility>& room : _lobbyfacilitylist)
    if (room && room->object().Live() && Running(room->kUpgreadEffectFlag)) return false;
  return true;
}

// ---- The figure room: another scene beside the lobby's, entered through a door

void Lobby::MoveToRoom(int tableid) {
  if (!IsSameRoom(tableid)) ForceToRoom(tableid);
}

void Lobby::ForceToRoom(int tableId) {
  Run(UnloadScene(tableId), "UnloadScene");
}

// Waits until the old scene is fully gone before the next is chosen. With no figure room open it
// goes straight on to loading.
Routine Lobby::UnloadScene(int tableid) {
  if (!m_curRoomSceneName.empty()) {
    OpenPanel(ePANELTYPE::NULL_);
    const std::shared_ptr<SceneLoad> unload = Scenes::Close(m_curRoomSceneName);
    while (!unload->done()) co_yield NextFrame();
  }
  LoadFigureRoomScene(tableid);
}

void Lobby::LoadFigureRoomScene(int tableId) {
  const GameTable::RoomTheme::Param* room = Tables::Game().FindRoomTheme(tableId);
  if (!room) return;
  m_curRoomTableId = tableId;
  m_curRoomSceneName = room->Scene;
  // The ID and name are stored before the door is shown, since StarCloseDoor reads the name when
  // the popup calls back.
  LobbyDoorPopup::Show(Bound(this, &Lobby::StarCloseDoor), false);
}

void Lobby::StarCloseDoor() {
  Run(LodingRoomScene(m_curRoomSceneName), "LodingRoomScene");
}

// The name is passed by value: the routine lives on for many frames, and MoveToLobby may clear
// m_curRoomSceneName in that time.
Routine Lobby::LodingRoomScene(std::string sceneName) {
  constexpr float kLoaded = 0.9f;  // what is held back comes no further
  constexpr int kRoomIsReady = 31;
  const std::shared_ptr<SceneLoad> load = Scenes::Add(sceneName, true);
  while (!load->done()) {
    // The scene is loaded held back. At 0.5 this only waits; from 0.9 on it is released, without
    // which done() would never come true.
    if (load->progress() >= kLoaded) load->Release();
    co_yield NextFrame();
  }

  EnableCollider(LobbyPlayer, false);
  SetLobbyBG(false);  // both stand in the same place
  if (LobbyPlayer) LobbyPlayer->object().SwitchOn(false);
  if (lobbyCamera) lobbyCamera->EnableCamera(false);
  FigureRoomScene::Instance().Init();
  co_yield FigureRoomScene::Instance().LoadFigures();

  // The door opens only now that the figures are loaded, so the player doesn't see the room being
  // filled.
  SoundManager::Instance().PlayUISnd(kRoomIsReady);
  if (LobbyUIManager* screens = LobbyUIManager::Instance()) screens->HideUI("LobbyDoorPopup", true);
  OpenPanel(GameSupport::IsFriendRoom() ? ePANELTYPE::FIGUREROOM_FREELOOK : ePANELTYPE::FIGUREROOM);
}
