/*
 * Shows one lobby background in a list and, on a tap, asks the server to make it the player's own.
 * The lobby changes only when the reply reports success; the main panel, if it is shown, is then
 * told as well.
 */
#include "game/ui/lobby/UIBackgroundChangeListSlot.h"

#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UIMainPanel.h"

REGISTER_CLASS(UIBackgroundChangeListSlot)

void UIBackgroundChangeListSlot::UpdateSlot(int themeId) {
  // exchange stores the new ID and yields the old one, so a repeated ID costs no table lookup.
  if (std::exchange(TableIndex, themeId) == themeId) return;
  LobbyThemeParam = themeId < 1 ? nullptr : Tables::Game().FindLobbyTheme(themeId);
  if (LobbyThemeParam)
    FLocalizeString::SetLabel(kNameLabel, LobbyThemeParam->Name);
  else
    FLocalizeString::SetLabel(kNameLabel, std::string());
}

void UIBackgroundChangeListSlot::OnClick_Slot() {
  GameInfo& info = GameInfo::Instance();
  // No request goes out for a slot without a theme, or for the theme already in use.
  if (!LobbyThemeParam || info.UserData().UserLobbyThemeID == LobbyThemeParam->ID) return;
  info.Send_ReqUserSetLobbyTheme(LobbyThemeParam->ID, Bound(this, &UIBackgroundChangeListSlot::OnNetUserSetLobbyTheme));
}

void UIBackgroundChangeListSlot::OnNetUserSetLobbyTheme(int result, const PktMsgType*) {
  if (result != 0) return;
  Lobby::Instance().SetBackGround(LobbyThemeParam);
  if (auto* panel = ShownScreen<UIMainPanel>("MainPanel")) panel->OnClick_BackgroundChange();
}
