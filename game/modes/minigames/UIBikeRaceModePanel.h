#pragma once
#include "engine/base/DateTime.h"
#include "game/modes/minigames/RaceRider.h"
#include "game/modes/minigames/UISpecialModePanel.h"
#include "game/ui/framework/FUnit.h"

class WorldBike;

// A countdown, dim while none runs.
class UIBikeRace_BuffGaugeUnit : public FUnit {
  CLASS(UIBikeRace_BuffGaugeUnit, FUnit)
 public:
  Part<Panel> kUIPanel;
  Part<AtlasSprite> kGaugeBgSpr, kGaugeSpr, kIcoSpr, kIcoSprForeground;

  void SetBuffGaugeUnit(float duration);
  void StopBuffGaugeUnit();
  Routine PlayBuffGaugeUnit();
  void OnFirstFrame() override;

 private:
  float _duration = 0;
};
DESCRIBE(UIBikeRace_BuffGaugeUnit, kUIPanel, kGaugeBgSpr, kGaugeSpr, kIcoSpr, kIcoSprForeground)

// One heart.
class RaceHP : public FUnit {
  CLASS(RaceHP, FUnit)
 public:
  Part<AtlasSprite> kActiveHp;  // the full one
  void SetHpState(bool _state) { kActiveHp.Show(_state); }
  void OnCreated() override;
};
DESCRIBE(RaceHP, kActiveHp)

// The HUD of the race. Coins and hearts are counted here; it tells the world when the goal is reached or no heart is
// left. Opening it begins a new count.
class UIBikeRaceModePanel : public UISpecialModePanel {
  CLASS(UIBikeRaceModePanel, UISpecialModePanel)
 public:
  using RaceModeDelegate = ::RaceModeDelegate;

  Part<ValueBar> kgaugeSlider;
  Part<TextLabel> kTimeLabel, kgoldLabel;
  Part<PushButton> kBtnLeftArrowBtn, kBtnRightArrowBtn, kBtnPause;
  std::vector<Part<RaceHP>> kRaceHpObjs;
  Part<UIBikeRace_BuffGaugeUnit> kBoostGauge, kMagnetGauge;
  Vec3 _camPos;  // the lens in the camera's rig; zero: where it stands at first
  Quat _camRot;

  int ClearConditionValue = 0;  // metres to the goal
  int CurHp() const { return _curHp; }
  int CurCoins() const { return _coins; }

  float ShowUI(int aniIndex);
  void UpdateTime(TimeSpan time);
  void StartRaceMode(float _delay);
  void StartRaceModeCallBack() { _started = true; }
  void AddCoin();
  void AddRiderHP();
  bool DamageRiderHP();  // false when it was the last heart
  void OnClick_BtnLeftArrowBtn() { ChangeLane(-1); }
  void OnClick_BtnRightArrowBtn() { ChangeLane(1); }
  void OnBtnPause() override;
  void SetOnClickBtn(int) {}

  void OnCreated() override;
  void InitComponent() override;
  void OnFrame() override;

 private:
  RaceRider* Rider() const;
  void ChangeLane(int dir);
  void PlaceCamera();

  Ref<WorldBike> mWorldBike;
  bool _started = false;
  int _curHp = 0, _coins = 0;
};
DESCRIBE(UIBikeRaceModePanel, kgaugeSlider, kTimeLabel, kgoldLabel, kBtnLeftArrowBtn, kBtnRightArrowBtn, kBtnPause,
         kRaceHpObjs, kBoostGauge, kMagnetGauge, _camPos, _camRot)
OPERATIONS(UIBikeRaceModePanel, OnClick_BtnLeftArrowBtn, OnClick_BtnRightArrowBtn, OnBtnPause)
