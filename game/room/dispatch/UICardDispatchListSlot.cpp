#include "game/room/dispatch/UICardDispatchListSlot.h"

#include "engine/base/Log.h"

void UICardDispatchUnit::Init() {
  NOT_BUILT;
}
void UICardDispatchUnit::SetData(const std::shared_ptr<CardData>&, const std::shared_ptr<Dispatch>&, bool) {
  NOT_BUILT;
}
void UICardDispatchUnit::Refresh() {
  NOT_BUILT;
}
void UICardDispatchUnit::OnClick_ChangeSupporter() {
  NOT_BUILT;
}

void UICardDispatchListSlot::UpdateSlot(int, const GameTable::CardDispatchSlot::Param*) {
  NOT_BUILT;
}
void UICardDispatchListSlot::SelfUpdate() {
  NOT_BUILT;
}
UICardDispatchListSlot::eState UICardDispatchListSlot::GetState() const {
  NOT_BUILT;
  return eState::NONE;
}
