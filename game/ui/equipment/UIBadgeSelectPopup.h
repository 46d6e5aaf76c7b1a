#pragma once
#include <cstdint>
#include <memory>

#include "game/data/RecordList.h"
#include "game/data/SharedEnums.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"

class UIBatchListSlotSlot;
struct BadgeData;
struct PktMsgType;

// Puts a badge into a place of the player's arena team, or takes it out.
class UIBadgeSelectPopup : public FComponent {
  CLASS(UIBadgeSelectPopup, FComponent)
 public:
  Part<FList> _BatchListInstance;
  Part<SceneObject> kInfo;  // the chosen badge
  Part<TextureView> kBadgeTex;
  Part<TextLabel> kNameLabel, kLevelLabel, kRemainLabel;
  std::vector<Part<UIGaugeUnit>> kOptGaugeUnitList;
  Part<TextLabel> kSlotNumberLabel;
  Part<PushButton> kChangeBtn;
  Part<TextLabel> kChangeLabel;

  const std::shared_ptr<BadgeData>& SelectBadgeData() const { return _selectBadgeData; }
  std::int64_t SelectBadgeUID() const;
  void OnClick_BadgeSlot(std::int64_t uid);
  void OnClick_ChangeBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;

 private:
  void SetSelectBadgeInfo();
  int _GetBatchElementCount() { return static_cast<int>(_badgeDataList.size()); }
  void _UpdateBatchListSlot(int index, UIBatchListSlotSlot& slot);
  void OnNet_AckApplyPosBadge(int result, const PktMsgType* reply);

  int _selectSlotIdx = 1;                  // the place in the team, from 1
  std::int64_t _selectOriginBadgeUID = 0;  // what was in it; 0 for none
  std::shared_ptr<BadgeData> _selectBadgeData;
  eContentsPosKind _contentsPosKind = eContentsPosKind::ARENA;
  RecordList<BadgeData> _badgeDataList;  // that of the place, then the free ones
};
DESCRIBE(UIBadgeSelectPopup, _BatchListInstance, kInfo, kBadgeTex, kNameLabel, kLevelLabel, kRemainLabel,
         kOptGaugeUnitList, kSlotNumberLabel, kChangeBtn, kChangeLabel)
OPERATIONS(UIBadgeSelectPopup, OnClick_ChangeBtn, OnClick_BackBtn)
