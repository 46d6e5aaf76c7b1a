/*
 * Holds steps shared by the screens of the figure room: playing a clip with the buttons blocked,
 * going back to the lobby, finding icons and offering wares. A missing lobby manager, icon path or
 * ware ends or shortens the step quietly. Leaving has two parts: the room's music and figures go
 * at once, and the rest is a callback handed to the door popup.
 */
#include "game/room/figure/screens/FigureRoomScreens.h"

#include "game/app/SoundManager.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/store/UIBuyRoomPopup.h"

void PlayRoomClip(const FComponent& screen, std::string_view clip) {
  ScreenClips* clips = screen.UIAni();
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // Play comes before the test for the lobby, so without a lobby the clip still runs, only
  // unblocked. A clip that doesn't start blocks nothing.
  if (!clips || !clips->Play(clip) || !lobby) return;
  lobby->EnableBlockUI(true, clips->Length(clip));
}

static void DoorToLobby() {
  SoundManager::Instance().PlayBgm(Lobby::Instance().GetCurrentBGMID(), 1.0f);
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) {
    lobby->SetUICameraMultiTouch(false);
    lobby->ShowUI("TopPanel", false);
  }
  Lobby::Instance().MoveToLobby();
  OpenPanel(LobbyUIManager::ePANELTYPE::MAIN);
}

void LeaveFigureRoom() {
  SoundManager::Instance().StopBgm();
  if (FigureRoomScene* room = FigureRoomScene::Current()) room->DestroyFigureListInfo();
  LobbyDoorPopup::Show(DoorToLobby, true);
}

std::string FigureIconPath(const GameTable::RoomFigure::Param& figure) {
  switch (static_cast<eContentsPosKind>(figure.ContentsType)) {
    case eContentsPosKind::COSTUME:
      return "Char/MainSlot/" + figure.Icon;
    case eContentsPosKind::MONSTER:
      return "Monster/" + figure.Icon;
    case eContentsPosKind::WEAPON:
      return "Item/" + figure.Icon;
    default:
      return "";
  }
}

Texture* FigureIcon(const GameTable::RoomFigure::Param& figure) {
  const std::string path = FigureIconPath(figure);
  // An unknown kind has no folder, so no loading is tried for it.
  return path.empty() ? nullptr : LoadIcon(path);
}

const GameTable::StoreRoom::Param* RoomWare(eREWARDTYPE type, int id) {
  return Tables::Game().FindStoreRoom(
      [&](const GameTable::StoreRoom::Param& row) { return row.ProductType == +type && row.ProductIndex == id; });
}

void OfferRoomWare(FComponent& screen, const GameTable::StoreRoom::Param* ware, const std::string& icon) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // The cast gives null for a missing popup as for one of another type, and then nothing opens.
  auto* popup = lobby && ware ? dynamic_cast<UIBuyRoomPopup*>(lobby->GetUI("BuyRoomPopup")) : nullptr;
  if (popup) popup->Show(screen, *ware, icon);
}
