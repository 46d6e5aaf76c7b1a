#pragma once
#include "game/ui/framework/FDropDown.h"
#include "game/ui/framework/FLabelTextShow.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/title/UIGaugeBtnUnit.h"

// The player's options. Volumes and the camera can be tried while they are changed; all options are kept, and take
// effect, when the popup closes, or the game with it.
class UIOptionPopup : public FComponent {
  CLASS(UIOptionPopup, FComponent)
 public:
  std::vector<Part<SceneObject>> kPCList, kMobileList;  // seen in the one edition only
  Part<FTab> kPCGraphicTab, kMobileGraphicTab, kPCFrameTab, kMobileFrameTab;
  Part<FTab> kVLTextTab, kVLAutoTab;  // how fast stories are told, and go on by themselves
  Part<UIGaugeBtnUnit> kSoundMasterUnit, kSoundBGMUnit, kSoundSEUnit, kSoundVoiceUnit, kPCCameraSenseUnit;
  Part<FToggle> kAutoTargetingToggle, kPushAllToggle, kPushEventToggle, kPushAPToggle, kPushNightToggle;  // 0: on
  Part<FLabelTextShow> kVLTestLabel;
  Part<FToggle> kPCFullScreenToggle, kPCCameraUpDownToggle, kPCCameraRightLeftToggle;
  Part<FDropDown> kPCResolutionPopupList;
  Part<SceneObject> kPCResolutionPopupDimmed;  // covers the list in full screen
  Part<SceneObject> kTestObj;
  float MesssageTimerPopupTime = 10;  // to confirm another resolution

  void OnClickGauge(int gaugeType);
  void OnClick_InitSet();
  void OnClick_Kor();
  void OnClick_Jpn();
  void OnClick_PCKeyMouseBtn();
  void OnClick_PCGamePadBtn();
  void OnClick_PCResolutionBtn() {}
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnDisabled() override;
  void OnQuitting() override;
  void InitComponent() override;
  void OnClickClose() override;

  // What developers do to the offline account: UIOptionPopup_Test.cpp
  void OnClick_UserLevelUp();
  void OnClick_CharLevelUp();
  void OnClick_StoryClear();
  void OnClick_MissionClear();
  void OnClick_AddGoods();
  void OnClick_TimeInit();
  void OnClick_AddItem();
  void OnClick_Init();

 private:
  void InitPC();
  void Store();
  void Apply();
  void ShowLobbyPlayer();
  bool OnVLTextTabSelect(int index, SelectEvent type);
  void OnSetPCScreenResolution();
  void ShowResolution(int width, int height);
};
DESCRIBE(UIOptionPopup, kPCList, kMobileList, kPCGraphicTab, kMobileGraphicTab, kPCFrameTab, kMobileFrameTab,
         kVLTextTab, kVLAutoTab, kSoundMasterUnit, kSoundBGMUnit, kSoundSEUnit, kSoundVoiceUnit, kPCCameraSenseUnit,
         kAutoTargetingToggle, kPushAllToggle, kPushEventToggle, kPushAPToggle, kPushNightToggle, kVLTestLabel,
         kPCFullScreenToggle, kPCCameraUpDownToggle, kPCCameraRightLeftToggle, kPCResolutionPopupList,
         kPCResolutionPopupDimmed, kTestObj, MesssageTimerPopupTime)
OPERATIONS(UIOptionPopup, OnClick_InitSet, OnClick_Kor, OnClick_Jpn, OnClick_PCKeyMouseBtn, OnClick_PCGamePadBtn,
           OnClick_PCResolutionBtn, OnClick_BackBtn, OnClick_UserLevelUp, OnClick_CharLevelUp, OnClick_StoryClear,
           OnClick_MissionClear, OnClick_AddGoods, OnClick_TimeInit, OnClick_AddItem, OnClick_Init)
