/*
 * Shows a theme or a function of the room as a list row and sends its taps to the room's panel.
 * ShowTheme or ShowFunction must fill the row first, as they set ListType and m_tableId; the taps
 * depend on both, because the ID alone doesn't tell which table it belongs to.
 */
#include "game/room/figure/screens/UIFigureRoomEnvMenuListSlot.h"

#include "game/data/GameTable_Rooms.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/room/figure/screens/FigureRoomScreens.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(UIFigureRoomEnvMenuListSlot)

void UIFigureRoomEnvMenuListSlot::Show(int id, int name, bool owned, bool used) {
  m_tableId = id;
  FLocalizeString::SetLabel(lbName, name);
  sprDisable.Show(!owned);
  btnBuy.Show(!owned);
  sprSet.Show(used);
  // Only an effect can be switched off; a theme in use is replaced by choosing another.
  btnOff.Show(used && ListType == eEnvMenuType::Effect);
}

void UIFigureRoomEnvMenuListSlot::ShowTheme(const GameTable::RoomTheme::Param& theme, int current) {
  ListType = eEnvMenuType::Theme;
  const bool owned = GameInfo::Instance().IsRoomThema(theme.ID);
  // Being owned is part of the test, so a theme that isn't owned never appears as used, even if it
  // is the current one.
  Show(theme.ID, theme.Name, owned, owned && theme.ID == current);
}

void UIFigureRoomEnvMenuListSlot::ShowFunction(const RoomThemeFuncData& function) {
  ListType = eEnvMenuType::Effect;
  const bool owned = GameInfo::Instance().IsRoomFunc(function.TableID);
  // A function without a table row is shown with name 0.
  Show(function.TableID, function.TableData ? function.TableData->Name : 0, owned, owned && function.On);
}

void UIFigureRoomEnvMenuListSlot::OnBtnClick() {
  auto* panel = ParentGO->Own<UIFigureRoomPanel>();
  if (!panel || sprDisable->Live()) return;
  if (ListType == eEnvMenuType::Theme)
    panel->ChangeTheme(m_tableId);
  else if (!sprSet->Live())
    panel->SwitchFunction(m_tableId, true);
}

void UIFigureRoomEnvMenuListSlot::OnBtnOff() {
  if (auto* panel = ParentGO->Own<UIFigureRoomPanel>()) panel->SwitchFunction(m_tableId, false);
}

void UIFigureRoomEnvMenuListSlot::OnBtnBuy() {
  auto* panel = ParentGO->Own<UIFigureRoomPanel>();
  if (!panel) return;
  if (ListType == eEnvMenuType::Effect) return OfferRoomWare(*panel, RoomWare(eREWARDTYPE::ROOMFUNC, m_tableId));
  // A theme's offer takes its icon from the table, so without a row nothing is offered. A
  // function's offer needs no row here.
  if (const GameTable::RoomTheme::Param* theme = Tables::Game().FindRoomTheme(m_tableId))
    OfferRoomWare(*panel, RoomWare(eREWARDTYPE::ROOMTHEME, m_tableId), theme->Icon);
}
