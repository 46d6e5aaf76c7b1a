/*
 * Builds the lobby's room with its music and the main heroine, replaces either of them, and
 * handles taps on the scene. InitLobby builds both at once or first asks about an interrupted
 * stage; a refusal leads to CreateLobbyPlayer, where ShowLobby makes up for the room that wasn't
 * built. A null _CurrentLobbyTheme is the sign for that. The last choice of camera is kept in
 * _seletetype and _seleteindex, so that it can be applied again when the heroine changes.
 */
#include "game/ui/lobby/Lobby.h"

#include "engine/physics/Physics.h"
#include "engine/render/SceneCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/Animations.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/UIMainPanel.h"

REGISTER_CLASS(Lobby)

void Lobby::InitLobby() {
  constexpr int kGoOnWithStage = 3118;
  GameInfo::Instance().ContinueStage = false;
  // Who says no loses the fight and what it cost: a tap beside the question, still meant for the title, says nothing.
  if (FSaveData::Instance().IsContinueStage())
    return MessagePopup::OKCANCEL(eTEXTID::OK, kGoOnWithStage, Bound(this, &Lobby::ContinueStage),
                                  Bound(this, &Lobby::CreateLobbyPlayer), true, false, true);
  // With the theme set here, ShowLobby doesn't build the room a second time.
  CreateLobbyBG();
  CreateLobbyPlayer();
}

// ---- The room

void Lobby::CreateLobbyBG() {
  SetBackGround(Tables::Game().FindLobbyTheme(GameInfo::Instance().UserData().UserLobbyThemeID));
}

void Lobby::SetBackGround(const GameTable::LobbyTheme::Param* row) {
  if (!row) return;
  // The theme is noted before the room is loaded, so GetCurrentBGMID names its music even when the
  // prefab can't be created.
  _CurrentLobbyTheme = row;
  // The parent has to be read while the old room still exists; the new one takes its place there.
  SceneObject* place = kLobbyBG ? kLobbyBG->parent() : nullptr;
  RemoveNow(kLobbyBG.get());
  kLobbyBG = ResourceMgr::Instance().CreateFromAssetBundle("room", row->Prefab + ".prefab");
  if (!kLobbyBG) return;
  kLobbyBG->HangUnder(place, false);
  kLobbyBG->SetLocal({});
  SoundManager::Instance().PlayBgm(row->Bgm, 1.0f);
}

int Lobby::GetCurrentBGMID() const {
  constexpr int kUsualMusic = 1000;
  return _CurrentLobbyTheme ? _CurrentLobbyTheme->Bgm : kUsualMusic;
}

void Lobby::SetLobbyBG(bool state) {
  if (kLobbyBG) kLobbyBG->SwitchOn(state);
}

// ---- The heroine in it

LobbyPlayer* Lobby::MakeLobbyPlayer() {
  ::LobbyPlayer* player = GameSupport::CreateLobbyPlayer(GameInfo::Instance().GetMainChar());
  if (!player) return nullptr;
  player->CharLight_On();
  player->SetInitialPosition(player->LobbyPos, Euler({0, -90, 0}));
  player->Init(eAnimation::Idle01);
  return player;
}

// Parts of a costume that belong to the lobby, or to battle only.
static void ShowLobbyCostume(const LobbyPlayer& player) {
  const GameTable::Costume::Param* costume = player.costumeUnit()->Param;
  if (!costume) return;
  player.costumeUnit()->ShowObject(costume->InGameOnly, false);
  player.costumeUnit()->ShowObject(costume->LobbyOnly, true);
}

void Lobby::CreateLobbyPlayer() {
  // The saved stage is dropped on the plain start too, not only after a refusal.
  FSaveData::Instance().RemoveStageData(false);
  ShowLobby();
}

void Lobby::ShowLobby() {
  if (!_CurrentLobbyTheme) CreateLobbyBG();  // the player didn't go on with her stage
  if (LobbyPlayer) Remove(&LobbyPlayer->object());
  m_curRoomTableId = 0;
  m_curRoomSceneName.clear();
  if (lobbyCamera) lobbyCamera->SetCameraType(LobbyCamera::eType::FixedTarget, kMainLobbyCamera.get(), true);
  LobbyPlayer = MakeLobbyPlayer();
  if (!LobbyPlayer) return;
  LobbyPlayer->ShowShadow(false);
  ShowLobbyCostume(*LobbyPlayer);
}

void Lobby::ChangeMainChar() {
  if (LobbyPlayer) Remove(&LobbyPlayer->object());
  LobbyPlayer = MakeLobbyPlayer();
  // The type and index are the ones already in force, so without ignoreSameType SetCamera would
  // return at once.
  SetCamera(_seletetype, _seleteindex, true);
}

void Lobby::SetCamera(eSELETETYPE type, std::int64_t id, bool ignoreSameType) {
  if (!ignoreSameType && type == _seletetype && id == _seleteindex) return;
  _seletetype = type;
  _seleteindex = id;
  // LOBBY alone moves the camera here; the other types are just remembered, to tell a repeated
  // request from a new one.
  if (type == eSELETETYPE::LOBBY && lobbyCamera)
    lobbyCamera->SetCameraType(LobbyCamera::eType::FixedTarget, kMainLobbyCamera.get(), true);
}

// On the main panel, alone or below one of the popups that leave her in view.
static bool ScreensLeaveRoom() {
  const LobbyUIManager* screens = LobbyUIManager::Instance();
  if (!screens || screens->PanelType() != LobbyUIManager::ePANELTYPE::MAIN) return false;
  const auto& popups = screens->ActivePopupList();
  // No popup at all leaves the room in view, while a last entry that is null counts as covering
  // it: popups.empty() gives true in the first case and false in the second.
  if (popups.empty() || !popups.back()) return popups.empty();
  const std::string& top = popups.back()->object().name;
  return top == "MenuPopup" || top == "MailBoxPopup";
}

void Lobby::SetShowLobbyPlayer() {
  if (!LobbyPlayer) return;
  const LobbyUIManager* screens = LobbyUIManager::Instance();
  if (screens && screens->PanelType() == LobbyUIManager::ePANELTYPE::MAIN) ShowLobbyCostume(*LobbyPlayer);
  // Her old state must be read before the switch. Only the change from hidden to shown starts the
  // idle clip, so repeated calls while she is in view don't disturb what she is doing.
  const bool show = ScreensLeaveRoom(), shown = LobbyPlayer->object().ownSwitch();
  LobbyPlayer->object().SwitchOn(show);
  if (show && !shown) LobbyPlayer->Init(eAnimation::Idle01);
}

// ---- Taps on the room

void Lobby::OnFrame() {
  // This is a mask of layers, not a number: 1 << 8 is 256 and picks layer 8 alone.
  constexpr std::uint32_t kHeroine = 1u << 8;
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  const SceneCamera* camera = lobbyCamera ? lobbyCamera->camera() : nullptr;
  if (!input || !input->GetButtonDown(eKeyKind::Select) || !camera || !camera->switchedOn()) return;

  const Vec3 touch = input->GetTouchPos();
  const ViewRay ray = camera->ScreenRay(touch.x, touch.y);
  // A hit on the heroine ends the tap even when UI lies over her and she isn't touched, so a tap
  // on her doesn't also bring back a hidden main panel.
  if (Physics::Ray(ray.origin, ray.direction, Physics::kUnlimited, kHeroine)) {
    if (LobbyPlayer && !input->IsOverUI()) LobbyPlayer->Touch();
    return;
  }
  LobbyUIManager* screens = LobbyUIManager::Instance();
  if (!screens || screens->PanelType() != LobbyUIManager::ePANELTYPE::MAIN) return;
  auto* panel = screens->GetActiveUI<UIMainPanel>("MainPanel");
  if (panel && panel->UIHide()) panel->SetUIShow();
}
