#include "game/ui/framework/NoticePopup.h"

#include "engine/base/Log.h"

void NoticePopup::ShowText(eTYPE, const std::string&, const std::string&, eRUNTYPE, std::int64_t, int) {
  NOT_BUILT;
}
UINoticePopup* NoticePopup::GetNoticePopup() {
  NOT_BUILT;
  return nullptr;
}
void NoticePopup::ShowMessagePopup() {
  NOT_BUILT;
}
