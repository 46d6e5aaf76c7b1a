#pragma once
#include "game/ui/framework/Screen.h"

// How a mini-game ended, and what it brought. The only way on leads to the lobby.
class UIBikeModeResultPopup : public FComponent {
  CLASS(UIBikeModeResultPopup, FComponent)
 public:
  Part<SceneObject> kSuccess, kFailed;
  Part<TextLabel> kGoldLabel, kCashLabel;
  Part<SceneObject> kGetCashObj;
  Part<PushButton> kReStartBtn;
  Part<SceneObject> kPlayerHpObjRoot;             // the race
  std::vector<Part<ScreenClips>> kPlayerHpAnims;  // a heart each
  Part<SceneObject> kScoreObj;                    // throwing
  Part<TextLabel> kScoreLabel;
  Part<TextLabel> kMissingLabel;  // lost: how much there was still to do
  Part<TextLabel> kRecordLabel;   // won: the most that this account has reached

  void InitBikeResultPopup(bool _result);
  void InitBikeResultPopup(bool result, int lifeCnt, int goldCnt);
  void InitScoreResultPopup(bool result, int score, int goldCnt);
  void OnClick_ExitBtn();

  void InitComponent() override;
  void OnFrame() override;
  bool IsBackButton() const override { return false; }

 private:
  Routine PlaySuccessAni(int lifeCnt, int goldCnt);
  Routine PlayThrowSuccessAni(int goldCnt, int score);
  Routine PlayFailedAni();
  Routine ShowCash();
  Routine LoadLobby();
  void PromiseCash(int chapter);
  void KeepRecord(int reached);
  void ShowCounters();

  std::vector<Ref<SceneObject>> kPlayerHpObj;
  int _score = 0, _goldCnt = 0;
  float _hpAniStartTime = 2.3f;  // seconds to the first heart
};
DESCRIBE(UIBikeModeResultPopup, kSuccess, kFailed, kGoldLabel, kCashLabel, kGetCashObj, kReStartBtn, kPlayerHpObjRoot,
         kPlayerHpAnims, kScoreObj, kScoreLabel, kMissingLabel, kRecordLabel)
OPERATIONS(UIBikeModeResultPopup, OnClick_ExitBtn)
