#pragma once
#include <array>
#include <map>

#include "game/data/GameClientTable.h"
#include "game/ui/battle/UIBossName.h"
#include "game/ui/framework/Screen.h"

class Director;

// Lies over cut scenes: names of bosses, lines that are spoken, the buttons that skip and go on, and the pause.
class UICinematicPopup : public FComponent {
  CLASS(UICinematicPopup, FComponent)
 public:
  NESTED_ENUM(EAnchorBossName, std::int32_t, TOP_LEFT, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT)

  std::array<Part<UIBossName>, 4> BossNames;  // by their anchor
  Part<PushButton> BtnSkip, BtnJumpSection;
  Part<TextLabel> LbDialog;
  Part<SceneObject> PauseObj;

  // The markers of a cut scene call these where their section begins and ends.
  void ShowBossName(Director* director, EAnchorBossName anchor, const GameClientTable::Monster::Param& tableData);
  void HideBossName();
  void ShowSkipButton(Director* director);
  void HideSkipButton();
  void ShowJumpSection(Director* director, float time);  // seconds
  void HideJumpSection();
  void ShowDialog(Director* director, int groupId, int num);
  void HideDialog();
  void ShowCinematicUI(const std::string& uiName);
  void HideCinematicUI(const std::string& uiName);
  void HideAll();

  void ShowPausePopup();  // the cut scene is paused already

  void OnBtnSkip();
  void OnBtnResume();
  void OnBtnJumpSection();

  bool IsBackButton() const override { return false; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

 private:
  void ActivateUI(const std::string& uiName, bool active);

  std::map<std::string, Ref<SceneObject>> UIComponentDic;  // marked as CinematicUI, by name
  Ref<Director> mCurrentDirector;                          // the one that showed something last
  float mJumpSectionTime = 0;                              // seconds
  bool mbShowCursor = false;                               // before the pause
  float mTimeScale = 1;                                    // the same
  bool mbPausePressed = false;                             // the key that paused it, once more
};
DESCRIBE(UICinematicPopup, BossNames, BtnSkip, BtnJumpSection, LbDialog, PauseObj)
OPERATIONS(UICinematicPopup, OnBtnSkip, OnBtnResume, OnBtnJumpSection)
