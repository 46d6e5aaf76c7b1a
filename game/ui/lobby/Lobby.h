#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"
#include "game/data/GameTable.h"

class LobbyCamera;
class LobbyFacility;
class LobbyPlayer;
struct PktMsgType;

// The lobby as a place: the room and its music, the account's main heroine in it, and the camera, which looks at her,
// at the room of a facility or about the figure room.
class Lobby : public FMonoSingleton<Lobby> {
  CLASS(Lobby, FMonoSingleton<Lobby>)
 public:
  NESTED_ENUM(eSELETETYPE, std::int32_t, NONE, CHAR, FACILITY, ROOM, DRONE, LOBBY)

  Ref<::LobbyCamera> lobbyCamera;
  Ref<SceneObject> kMainLobbyCamera;  // where it stands for the main view
  Ref<SceneObject> kLobbyBG;          // the room that is shown
  Ref<::LobbyPlayer> LobbyPlayer;     // none when she couldn't be made

  // ---- Entry: Lobby.cpp
  void InitLobby();  // the room and the heroine, or the question whether to go on with a stage
  void CreateLobbyPlayer();
  void SetBackGround(const GameTable::LobbyTheme::Param* row);
  int GetCurrentBGMID() const;  // of the lobby's music, for those who played their own
  void SetLobbyBG(bool state);
  void ChangeMainChar();
  void SetShowLobbyPlayer();  // shows her or not, as the open screens want
  void SetCamera(eSELETETYPE type, std::int64_t id, bool ignoreSameType);

  // ---- An interrupted stage: Lobby_Continue.cpp
  void ContinueStage();
  void OnContinueStage(int result, const PktMsgType* pktmsg);

  // ---- Other rooms: Lobby_Rooms.cpp
  void MoveToLobby();
  void LeaveFacilities();  // unless the player is in the figure room already
  void MoveToFacility(int tableid);
  LobbyFacility* GetLobbyFacility(int id) const;  // of those that were visited
  void ActivationRoomEffect(int tableid, int idx);
  void DisabledRoomEffect(int tableid, int idx);
  void CompleteFacility(int tableid);
  bool FacilityUpgreadFlag() const;  // no facility shows that it was opened or improved
  bool IsSameRoom(int tableId) const { return tableId == m_curRoomTableId; }
  void MoveToRoom(int tableid);
  void ForceToRoom(int tableId);  // also when it is loaded: it loads anew

  void OnFrame() override;

 private:
  void CreateLobbyBG();
  void ShowLobby();
  Routine ShowLobbyUnlessItGoesOn();
  ::LobbyPlayer* MakeLobbyPlayer();
  void HideFacilities();
  Routine UnloadScene(int tableid);
  void LoadFigureRoomScene(int tableId);
  void StarCloseDoor();
  Routine LodingRoomScene(std::string sceneName);

  std::vector<Ref<LobbyFacility>> _lobbyfacilitylist;
  int m_curRoomTableId = 0;  // of the figure room's theme, 0 outside
  std::string m_curRoomSceneName;
  eSELETETYPE _seletetype = eSELETETYPE::NONE;
  std::int64_t _seleteindex = 0;
  const GameTable::LobbyTheme::Param* _CurrentLobbyTheme = nullptr;
};
DESCRIBE(Lobby, lobbyCamera, kMainLobbyCamera, kLobbyBG)
