#include "game/ui/lobby/MainNoticeSlots.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIMainNoticeListSlot)
REGISTER_CLASS(UIMainNoticeFacilityListSlot)
REGISTER_CLASS(UIMainNoticeBuffListSlot)
REGISTER_CLASS(UIBackgroundChangeListSlot)

void UIMainNoticeListSlot::UpdateSlot(int, const std::shared_ptr<NoticeBaseData>&) {
  NOT_BUILT;
}
void UIMainNoticeFacilityListSlot::UpdateSlot(int, const std::shared_ptr<NoticeFacilityData>&) {
  NOT_BUILT;
}
void UIMainNoticeFacilityListSlot::UpdateSlot(int, const std::shared_ptr<NoticeDispatchData>&) {
  NOT_BUILT;
}
void UIMainNoticeBuffListSlot::UpdateSlot(int, const std::shared_ptr<BuffEffectData>&) {
  NOT_BUILT;
}
void UIBackgroundChangeListSlot::UpdateSlot(int, int) {
  NOT_BUILT;
}
