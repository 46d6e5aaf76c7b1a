/*
 * Declares the panel for talk in a battle, whose parts are switched one by one: the panel as a
 * whole, the dialog, the fade, the sign to touch and the answers. The labels are open to callers,
 * who write the speaker and the line themselves. ShowSelect fills the answers, and a tap on one of
 * them hides them again.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/ui/LayoutGrid.h"
#include "game/ui/framework/Screen.h"

// Talk during a battle: who speaks and what, a line amid the screen, and up to three answers.
class UIGameDialogPanel : public FComponent {
  CLASS(UIGameDialogPanel, FComponent)
 public:
  Part<AtlasSprite> sprFade;
  Part<SceneObject> centerTextObject;
  Part<AtlasSprite> sprCenterTextBg;
  Part<TextLabel> lbCenterText;
  // May be unset, in which case ShowDialog does nothing, not even switching the panel on.
  Part<SceneObject> dialogObject;
  Part<AtlasSprite> sprDialogBg;
  Part<TextLabel> lbDialogName, lbDialogText;
  // Must be set, because showing and hiding the answers use it without a test.
  Part<SceneObject> selectObject;
  Part<AtlasSprite> sprSelectBg;
  Part<LayoutGrid> gridSelect;
  // In the order of the texts given to ShowSelect. Buttons beyond the texts are hidden, and texts
  // beyond the buttons are left out.
  std::vector<Part<PushButton>> btnSelects;
  Part<AtlasSprite> sprTouch;

  void Show(bool show) { object().SwitchOn(show); }
  void ShowDialog(bool show);
  void ShowSprFade(bool show);
  void ShowTouch(bool show) { sprTouch.Show(show); }
  void ShowSelect(int selectCount, const std::vector<std::string>& texts);
  void HideSelect() { selectObject->SwitchOn(false); }
  void OnSelectText1() { HideSelect(); }
  void OnSelectText2() { HideSelect(); }
  void OnSelectText3() { HideSelect(); }

  void OnCreated() override;
};
DESCRIBE(UIGameDialogPanel, sprFade, centerTextObject, sprCenterTextBg, lbCenterText, dialogObject, sprDialogBg,
         lbDialogName, lbDialogText, selectObject, sprSelectBg, gridSelect, btnSelects, sprTouch)
OPERATIONS(UIGameDialogPanel, OnSelectText1, OnSelectText2, OnSelectText3)
