/*
 * Shows one saved arrangement with its number, picture and day, and passes a click on to the panel
 * that owns the slot.
 */
#include "game/room/figure/screens/UIFigureRoomSaveListSlot.h"

#include "game/room/figure/screens/UIFigureRoomSaveLoadPanel.h"

REGISTER_CLASS(UIFigureRoomSaveListSlot)

void UIFigureRoomSaveListSlot::UpdateFigureRoomSlot(int slot) {
  constexpr int kSet = 1230;
  index = slot;
  Select(false);
  FLocalizeString::SetLabel(lbName, kSet, {slot + 1});
}

void UIFigureRoomSaveListSlot::SetSavedPicture(Picture picture) {
  mPicture = picture.empty() ? nullptr : std::make_shared<Texture>(std::move(picture));
  // The view gets a bare pointer, so mPicture must own the texture for as long as it is shown.
  texSavedPicture->texture = mPicture.get();
  texSavedPicture.Show(mPicture != nullptr);
}

void UIFigureRoomSaveListSlot::SetSavedCreateDay(DateTime day) {
  constexpr int kFirstYear = 2000;
  lbSavedDay.Show(day.year() >= kFirstYear);
  char text[32];
  // The fifth of March 2024 reads "2024.03.05".
  std::snprintf(text, sizeof text, "%04d.%02d.%02d", day.year(), day.month(), day.day());
  lbSavedDay->text = text;
}

void UIFigureRoomSaveListSlot::OnBtnClick() {
  if (auto* panel = ParentGO->Own<UIFigureRoomSaveLoadPanel>()) panel->SelectSlot(*this);
}
