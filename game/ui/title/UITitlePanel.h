#pragma once
#include "game/ui/framework/Screen.h"

class PktMsgType;

// The title itself: logo, version, the bar that shows how far the game is, and what can be touched.
class UITitlePanel : public FComponent {
  CLASS(UITitlePanel, FComponent)
 public:
  std::vector<Part<SceneObject>> HideObjectsWithoutLoadingBar;  // while the synopsis plays
  Part<TextLabel> kCopyrightLabel;
  Part<AtlasSprite> kTouchtoStartBGSpr;
  Part<AtlasSprite> kLoadingBarBGSpr;  // the bar counts as shown while this is on
  Part<AtlasSprite> kLoadingBarSpr;
  Part<TextLabel> kLoadingLabel;
  Part<TextLabel> kVerLabel;
  Part<TextLabel> lbUID;          // of the device, for those who know how to ask for it
  Part<PushButton> kBtnProgress;  // a touch begins the way into the game
  Part<PushButton> kBtnStart;     // a touch logs in
  Part<PushButton> kAccountConnectBtn;
  Part<PushButton> kRePatchBtn;
  Part<TextLabel> kAccountConnectLabel;
  Part<SceneObject> kLoading;
  Part<SceneObject> BIJapan, BIGlobal;  // logos
  std::vector<Part<SceneObject>> ListCharAOS, ListCharIOS;
  Part<SceneObject> DisableOnClearCache;  // covers the screen while the data is deleted
  Part<PushButton> BtnRePatch;
  Part<SceneObject> kServerRelocateObj;

  UITitlePanel();
  void Init();
  void ShowTouchToStart();
  void HideTouchToStart();
  void ShowTouchToStartProgress();
  void HideTouchToStartProgress();
  void ShowLoadingBar();
  void HideLoadingBar();
  void HideWithoutLoadingBar();
  void ShowHideObjects();
  void ShowVersionWithCopyrightLabel();

  void OnClick_StartBtn();
  void OnClick_Progress();
  void OnClick_AccountConnectBtn();
  void OnClick_ServerRelocate();
  void OnClick_RePatchBtn();
  void OnBtnHidden01() { TakeHiddenTap(0); }
  void OnBtnHidden02() { TakeHiddenTap(1); }
  void OnAniEvent_Sound(int index);
  void OnNetSvrConnect_Login(int result, const PktMsgType* reply);
  void OnNetSvrConnect_Login_ServerRelocate(int result, const PktMsgType* reply);

  void InitComponent() override;
  void OnFrame() override;

 private:
  void SetServerRelocate();
  void StartRePatch();
  void ShowProgress(float fill, const std::string& text);
  void TakeHiddenTap(int value);
  void ConnectFor(std::string_view popup, void (UITitlePanel::*whenConnected)(int, const PktMsgType*));

  std::vector<int> mListHiddenCommand;  // taps still expected
  bool mbRightCommand = true;           // each tap so far was the expected one
  eLANGUAGE elanguage = eLANGUAGE::JPN;
};
DESCRIBE(UITitlePanel, HideObjectsWithoutLoadingBar, kCopyrightLabel, kTouchtoStartBGSpr, kLoadingBarBGSpr,
         kLoadingBarSpr, kLoadingLabel, kVerLabel, lbUID, kBtnProgress, kBtnStart, kAccountConnectBtn, kRePatchBtn,
         kAccountConnectLabel, kLoading, BIJapan, BIGlobal, ListCharAOS, ListCharIOS, DisableOnClearCache, BtnRePatch,
         kServerRelocateObj)
OPERATIONS(UITitlePanel, OnClick_StartBtn, OnClick_Progress, OnClick_AccountConnectBtn, OnClick_ServerRelocate,
           OnClick_RePatchBtn, OnBtnHidden01, OnBtnHidden02, OnAniEvent_Sound)
