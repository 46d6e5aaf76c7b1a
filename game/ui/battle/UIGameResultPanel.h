#pragma once
#include <array>

#include "game/battle/world/World.h"
#include "game/ui/framework/Screen.h"

// One mission of the stage, with its star.
class UIResultSlot : public Component {
  CLASS(UIResultSlot, Component)
 public:
  void PlayClear();
  void PlayIn();
};

// A won stage: its time, its combo and its missions. The way out leads to the lobby, which tells the gains.
class UIGameResultPanel : public FComponent {
  CLASS(UIGameResultPanel, FComponent)
 public:
  Part<TextLabel> kTitleLabel, kTitleLabel2, kTitleLabel3, kComboLabel, kTimeLabel;
  Part<SceneObject> kMissionInfo;  // with a place for each of the three missions
  std::vector<Part<SceneObject>> kMissionInfoList, kMissionStarList;
  std::vector<Part<TextLabel>> kMissionLabelList;
  std::vector<Part<SceneObject>> kMissionClearList;  // achieved by an earlier run
  Part<SceneObject> kTimeAttackInfo, kRecordNew;
  Part<TextLabel> kRecordLabel;
  Part<SceneObject> kConfirm;
  Part<PushButton> kConfirmBtn;
  Part<SceneObject> AllyInfo;  // the team of a tower floor

  void RenewalMission(int index, int missionid);
  void OnClick_Exit();

  void Plan(ScreenPlan& plan) const override;
  void OnEnabled() override;
  void Renewal(bool bChildren) override;
  void OnAfterFrame() override;

 private:
  using Mission = World::EMissionClearStatus;
  Routine StartStage();
  Routine StartTimeAttack();
  Routine StartTowerStage();
  void ShowExit(bool show);

  int _starcount = 0;  // missions that the stage has
  std::array<Mission, 3> m_missionCompletes{};
  bool _bcashconfirm = false;  // crystals were won: they are shown first
  bool _confirmed = false;
};
DESCRIBE(UIGameResultPanel, kTitleLabel, kTitleLabel2, kTitleLabel3, kComboLabel, kTimeLabel, kMissionInfo,
         kMissionInfoList, kMissionStarList, kMissionLabelList, kMissionClearList, kTimeAttackInfo, kRecordNew,
         kRecordLabel, kConfirm, kConfirmBtn, AllyInfo)
OPERATIONS(UIGameResultPanel, OnClick_Exit)
