#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"

class UIMainPanel;
struct BuffEffectData;
struct Dispatch;
struct FacilityData;
struct NoticeBaseData;
struct NoticeDispatchData;
struct NoticeFacilityData;

// The rows of the main panel's notice board.

// Something that the player can do now. A tap leads to its place.
class UIMainNoticeListSlot : public FSlot {
  CLASS(UIMainNoticeListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr, kSelSpr;
  Part<TextLabel> kTextLabel;

  void UpdateSlot(int index, const std::shared_ptr<NoticeBaseData>& data);
  void OnClick_Slot();

 private:
  void GoToHeroine() const;
  void GoToBookEntry() const;
  std::shared_ptr<NoticeBaseData> _data;
};
DESCRIBE(UIMainNoticeListSlot, kBGSpr, kSelSpr, kTextLabel)
OPERATIONS(UIMainNoticeListSlot, OnClick_Slot)

// A facility at work or a mission of supporters, with the time that it still takes.
class UIMainNoticeFacilityListSlot : public FSlot {
  CLASS(UIMainNoticeFacilityListSlot, FSlot)
 public:
  Part<AtlasSprite> kBGSpr, kSelSpr, kFacilityIconSpr;
  Part<TextLabel> kNameLabel, kTitleLabel;  // of the facility, and the time that is left
  Part<UIGaugeUnit> kGaugeUnit;

  void UpdateSlot(int index, const std::shared_ptr<NoticeFacilityData>& data);
  void UpdateSlot(int index, const std::shared_ptr<NoticeDispatchData>& data);
  void OnClick_Slot();
  void OnFrame() override;

 private:
  void Update_Facility();
  void Update_Dispatch();
  void ShowDone();
  std::shared_ptr<FacilityData> _facilitydata;  // one of the two
  std::shared_ptr<Dispatch> _dispatchdata;
};
DESCRIBE(UIMainNoticeFacilityListSlot, kBGSpr, kSelSpr, kFacilityIconSpr, kNameLabel, kTitleLabel, kGaugeUnit)
OPERATIONS(UIMainNoticeFacilityListSlot, OnClick_Slot)

// What makes the account stronger for a time.
class UIMainNoticeBuffListSlot : public FSlot {
  CLASS(UIMainNoticeBuffListSlot, FSlot)
 public:
  Part<TextLabel> kBuffNameLabel, kBuffEndTimeLabel;

  void UpdateSlot(const std::shared_ptr<BuffEffectData>& data);
  void SetUserBuffEndTime();
  void OnFrame() override { SetUserBuffEndTime(); }

 private:
  std::shared_ptr<BuffEffectData> _buffEffectData;
};
DESCRIBE(UIMainNoticeBuffListSlot, kBuffNameLabel, kBuffEndTimeLabel)
