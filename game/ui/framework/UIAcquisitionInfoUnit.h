#pragma once
#include "game/data/GameClientTable.h"
#include "game/ui/framework/Screen.h"

// Where a thing can be got: a button for each place, which leads there.
class UIAcquisitionInfoUnit : public FUnit {
  CLASS(UIAcquisitionInfoUnit, FUnit)
 public:
  std::vector<Part<PushButton>> kBtnList;
  std::vector<Part<TextLabel>> kLabelList;

  void UpdateSlot(int acquisitionid);
  void OnClick_AcquisitionBtn(int i);

 private:
  int _acquisitionid = 0;
  std::vector<const GameClientTable::Acquisition::Param*> _infolist;
};
DESCRIBE(UIAcquisitionInfoUnit, kBtnList, kLabelList)
OPERATIONS(UIAcquisitionInfoUnit, OnClick_AcquisitionBtn)
