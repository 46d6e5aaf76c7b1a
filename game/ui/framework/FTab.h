#pragma once
#include <functional>

#include "engine/ui/ScreenPlan.h"

class AtlasSprite;
class FComponent;

ENUM(SelectEvent, std::int32_t, Enable, Click, Code)  // it was switched on, tapped, or set by code

// Asks the owning screen for a selection and tells it; false refuses.
using OnEventTabSelect = std::function<bool(int nSelect, SelectEvent type)>;

// A row of buttons, of which each shows a page. Their parts are children found by name: "SelSpr" and "SelLabel" of the
// selected one, "Spr" and "Label" of the others, "LockSpr" and "CheckSpr". A plan tells how many there are and what
// they say: Length("kTab", 2), Text("kTab", "Weapon|Gem").
class FTab : public ScreenPart {
  CLASS(FTab, ScreenPart)
 public:
  OnEventTabSelect EventCallBack;
  std::vector<Part<SceneObject>> kBtnList;
  std::vector<Part<FComponent>> kTabList;  // pages; some tabs may have none
  std::vector<Part<SceneObject>> kLockList;
  int kSelectTab = 0;
  bool disableOnStart = false;  // nothing is selected when it is switched on
  bool multiTab = false;        // each tab goes on and off by itself

  void SetTab(int select, SelectEvent type);
  void OnClickTab(int select);
  void DisableTab();
  void DisableTab(int index);
  void DisableTabAnotherIndex(int selectIdx);
  void ShowCheck(int index, bool show);
  void SetEnabled(int index, bool b, bool showCheck);
  void SetTabLabel(int index, const std::string& text);
  void SetTabLabelAlpha(int index, float alpha);
  bool GetTabButtonSelectCheck(int index) const;
  static bool GetTabButtonSelectCheck(const SceneObject* button);

  void OnCreated() override;
  void OnEnabled() override;

  void TakePages(const std::vector<SceneObject*>& pages) override;
  Vec2 MakeParts(TemplateMaker& maker) override;

 private:
  void ShowButton(int index, bool selected);
  void ShowPage(int index, bool shown);
  SceneObject* Button(int index) const;  // none outside the list

  std::vector<Ref<AtlasSprite>> mListSprCheck;
};
DESCRIBE(FTab, kBtnList, kTabList, kLockList, kSelectTab, disableOnStart, multiTab)
OPERATIONS(FTab, OnClickTab)
