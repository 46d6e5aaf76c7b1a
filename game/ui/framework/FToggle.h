#pragma once
#include "game/ui/framework/FTab.h"

// Two states, each with an object that is shown in it. A plan may say what they read: Text("kToggle", "Off|On").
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

  Vec2 MakeParts(TemplateMaker& maker) override;
};
DESCRIBE(FToggle, kBtnList, kSelect)
OPERATIONS(FToggle, OnClickToggle)
