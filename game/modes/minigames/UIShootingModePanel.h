#pragma once
#include "game/modes/minigames/UISpecialModePanel.h"

class LayerCamera;
class ThrowObj;
class ThrowScope;

// The points of a hit, where it was.
class UIScoreText : public Component {
  CLASS(UIScoreText, Component)
 public:
  Part<TextLabel> kScoreLb, kComboLb;
  float kDuration = 1;
  bool IsHide = true;  // it is free

  void ShowScore(int score, int combo, Vec3 place);
  Routine Hide();
  void OnCreated() override;

 private:
  int _curScore = 0;
};
DESCRIBE(UIScoreText, kScoreLb, kComboLb, kDuration)

// The scope of one side. It slides up and down a line, as high as its target flies.
class UIThrowScope : public Component {
  CLASS(UIThrowScope, Component)
 public:
  eScopeDir kScoprDir{};
  Ref<ThrowScope> kThrowScope;                  // in the scene; that of its side if none is given
  Part<SceneObject> kThrowOnObj, kThrowOffObj;  // whether a shot would hit

  void SetScopeScale(float scale);
  Vec3 GetScopePosition();
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  void FindScope();

  float _posX = 0;
  Vec3 _originLocalPos;
  Ref<ThrowObj> _targetThrowObj;
};
DESCRIBE(UIThrowScope, kScoprDir, kThrowScope, kThrowOnObj, kThrowOffObj)

// The HUD of the throwing game: its score, its clock, a scope and a button for each side.
class UIShootingModePanel : public UISpecialModePanel {
  CLASS(UIShootingModePanel, UISpecialModePanel)
 public:
  Part<TextLabel> kScoreLabel, kQualifyLabel, kTimeLabel;
  Part<PushButton> kBtnLeftShootingBtn, kBtnRightShootingBtn, kBtnPause;
  Part<UIThrowScope> kLeftScope, kRightScope;
  std::vector<float> kScopeLv;  // sizes
  Part<SceneObject> kScoreHUDRootObj;
  std::vector<Ref<UIScoreText>> kScoreTextList;

  int _currentScore() const { return _score; }
  void ShootingGameStart();
  void OnClick_BtnLeftShootingBtn() { Shoot(eScopeDir::Left); }
  void OnClick_BtnRightShootingBtn() { Shoot(eScopeDir::Right); }
  void OnBtnPause() override { OpenPause(); }
  void AddScore(Vec3 place, int score, int combo);
  void DamageHp() {}
  void UpdateTime(TimeSpan time) { ShowClock(kTimeLabel, time); }
  void UpdateScoreLevel(int level);

  void InitComponent() override;
  void OnFrame() override;

 private:
  void Shoot(eScopeDir side);
  void MakeScoreTexts();

  bool _bisGameStart = false;
  int _score = 0;                         // shown, and on its way up
  int _prevScore = 0, _prevAddScore = 0;  // all hits but the last, and that one
  int _currentScopeLevel = 0;
  float _leftBtnTimer = 0, _rightBtnTimer = 0;  // seconds since a shot that hit nothing
};
DESCRIBE(UIShootingModePanel, kScoreLabel, kQualifyLabel, kTimeLabel, kBtnLeftShootingBtn, kBtnRightShootingBtn,
         kBtnPause, kLeftScope, kRightScope, kScopeLv, kScoreHUDRootObj)
OPERATIONS(UIShootingModePanel, OnClick_BtnLeftShootingBtn, OnClick_BtnRightShootingBtn, OnBtnPause)
