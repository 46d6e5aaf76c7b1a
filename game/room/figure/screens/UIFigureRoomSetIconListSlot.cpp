/*
 * Shows one figure's icon and, on a tap, hands that figure's record to the panel to be posed. The
 * slot shares ownership of the record from UpdateSlot on, so a later tap still finds it.
 */
#include "game/room/figure/screens/UIFigureRoomSetIconListSlot.h"

#include "game/room/figure/FigureData.h"
#include "game/room/figure/screens/FigureRoomScreens.h"
#include "game/room/figure/screens/UIFigureRoomPanel.h"

REGISTER_CLASS(UIFigureRoomSetIconListSlot)

void UIFigureRoomSetIconListSlot::UpdateSlot(std::shared_ptr<FigureData> data) {
  m_data = std::move(data);
  Texture* icon = m_data->tableData ? FigureIcon(*m_data->tableData) : nullptr;
  if (icon) texIcon->texture = icon;
}

void UIFigureRoomSetIconListSlot::OnBtnClick() {
  auto* panel = ParentGO->Own<UIFigureRoomPanel>();
  if (panel && m_data) panel->SelectFigureMoveToEditMode(*m_data);
}
