#pragma once
#include <memory>

#include "game/ui/framework/FSlot.h"

struct BuffEffectData;
struct NoticeBaseData;
struct NoticeDispatchData;
struct NoticeFacilityData;

// The rows of the main panel's notice board, and a background to choose.

class UIMainNoticeListSlot : public FSlot {
  CLASS(UIMainNoticeListSlot, FSlot)
 public:
  void UpdateSlot(int index, const std::shared_ptr<NoticeBaseData>& data);
};

class UIMainNoticeFacilityListSlot : public FSlot {
  CLASS(UIMainNoticeFacilityListSlot, FSlot)
 public:
  void UpdateSlot(int index, const std::shared_ptr<NoticeFacilityData>& data);
  void UpdateSlot(int index, const std::shared_ptr<NoticeDispatchData>& data);
};

class UIMainNoticeBuffListSlot : public FSlot {
  CLASS(UIMainNoticeBuffListSlot, FSlot)
 public:
  void UpdateSlot(int index, const std::shared_ptr<BuffEffectData>& data);
};

class UIBackgroundChangeListSlot : public FSlot {
  CLASS(UIBackgroundChangeListSlot, FSlot)
 public:
  void UpdateSlot(int index, int themeId);
};
