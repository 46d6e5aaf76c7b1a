#pragma once
#include "game/ui/framework/FTab.h"

// Two states, each with an object that is shown in it.
class FToggle : public ScreenPart {
  CLASS(FToggle, ScreenPart)
 public:
  OnEventTabSelect EventCallBack;
  std::vector<Part<SceneObject>> kBtnList;
  int kSelect = 0;

  void SetToggle(int select, SelectEvent type);
  void OnClickToggle(int select);  // select: the state of the tapped object
  void SetTextLabel(const std::string& text);

  void OnEnabled() override { SetToggle(kSelect, SelectEvent::Enable); }
};
DESCRIBE(FToggle, kBtnList, kSelect)
OPERATIONS(FToggle, OnClickToggle)
