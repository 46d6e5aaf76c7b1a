/*
 * Runs the HUD of the bike race, from the countdown to the goal or the last heart. StartRaceMode
 * places the camera and hands the rider a callback, and only that callback sets _started, without
 * which keys, arrows and pause have no effect. From then on OnFrame turns key presses into lane
 * changes and the rider's z into progress. Reaching the goal or losing the last heart first stops
 * the rider and then tells WorldBike. A small gauge beside it counts a buff down on its own.
 */
#include "game/modes/minigames/UIBikeRaceModePanel.h"

#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/InGameCamera.h"
#include "game/modes/minigames/WorldBike.h"

REGISTER_CLASS(UIBikeRace_BuffGaugeUnit)
REGISTER_CLASS(RaceHP)
REGISTER_CLASS(UIBikeRaceModePanel)

// ---- Its small parts

constexpr float kDim = 0.2f;

// A gauge that was given its time before its first frame must keep running, so only one without a
// duration is dimmed.
void UIBikeRace_BuffGaugeUnit::OnFirstFrame() {
  if (_duration <= 0) StopBuffGaugeUnit();
}
void UIBikeRace_BuffGaugeUnit::SetBuffGaugeUnit(float duration) {
  _duration = duration;
  kUIPanel->alpha = 1;
  kGaugeBgSpr->fill = 1;
  Run(PlayBuffGaugeUnit(), "PlayBuffGaugeUnit");
}
void UIBikeRace_BuffGaugeUnit::StopBuffGaugeUnit() {
  Halt("PlayBuffGaugeUnit");
  kUIPanel->alpha = kDim;
  kGaugeSpr->fill = 0;
}
Routine UIBikeRace_BuffGaugeUnit::PlayBuffGaugeUnit() {
  // The end is fixed once and the rest is measured against it, so uneven frames add up to no
  // error. With 5 seconds, the bar stands at 0.6 after 2 of them.
  const double end = Clock::GameTime() + _duration;
  for (double left = _duration; left >= 0; left = end - Clock::GameTime()) {
    kGaugeSpr->fill = static_cast<float>(left) / _duration;
    co_yield NextFrame();
  }
  kGaugeSpr->fill = 0;
}

void RaceHP::OnCreated() {
  Base::OnCreated();
  SetHpState(true);
}

// What an older scene may still carry: it does nothing.
class RacePlayPanel : public FComponent {
  CLASS(RacePlayPanel, FComponent)
 public:
  Part<TextLabel> kSpeedLabel;
  Ref<RaceRider> kRider;
  void OnClick_LeftBtn() {}
  void OnClick_RightBtn() {}
};
DESCRIBE(RacePlayPanel, kSpeedLabel, kRider)
OPERATIONS(RacePlayPanel, OnClick_LeftBtn, OnClick_RightBtn)
REGISTER_CLASS(RacePlayPanel)

// ---- Set-up and start

void UIBikeRaceModePanel::OnCreated() {
  Base::OnCreated();
  // Null in any other kind of world, which is why each use below checks it first.
  mWorldBike = dynamic_cast<WorldBike*>(World::Current());
}

void UIBikeRaceModePanel::InitComponent() {
  // The lens is measured only while _camPos is zero. A place set in the scene, or one taken at an
  // earlier opening, is kept, even if the camera has moved since.
  if (const SceneCamera* lens = SceneCamera::Main(); lens && _camPos == Vec3()) {
    _camPos = lens->object().local().position;
    _camRot = lens->object().local().rotation;
  }
  _started = false;
  _coins = 0;
  // The number of heart objects is also the most hearts one can have.
  _curHp = static_cast<int>(kRaceHpObjs.size());
  for (const auto& heart : kRaceHpObjs) heart->SetHpState(true);
  FLocalizeString::SetLabel(kgoldLabel, FLocalizeString::Filled("x{0:N0}", {_coins}));
  ShowKeys(kBtnLeftArrowBtn.get(), kBtnRightArrowBtn.get(), kBtnPause.get());
}

float UIBikeRaceModePanel::ShowUI(int aniIndex) {
  SetUIActive(true, false);
  return PlayAnimtion(aniIndex);
}

void UIBikeRaceModePanel::StartRaceMode(float _delay) {
  PlaceCamera();
  if (RaceRider* rider = Rider())
    rider->StartRaceMode(_delay, Bound(this, &UIBikeRaceModePanel::StartRaceModeCallBack));
}

// The rig stays with the heroine. From the place of the lens in it one sees the road over her.
void UIBikeRaceModePanel::PlaceCamera() {
  constexpr Vec3 kFromRigToHer{0, 1.2f, 1};
  if (!mWorldBike || !mWorldBike->InGameCamera) return;
  InGameCamera& camera = *mWorldBike->InGameCamera;
  // The rig is turned straight first, because _camPos and _camRot are relative to it.
  camera.object().SetRotation({});
  if (camera.MainCamera()) camera.MainCamera()->object().SetLocal({_camPos, _camRot});
  camera.EnableCamera(true);
  camera.SetPlayer(mWorldBike->Player.get());
  camera.SetSimpleMode(kFromRigToHer);
}

RaceRider* UIBikeRaceModePanel::Rider() const {
  return mWorldBike ? mWorldBike->kRider.get() : nullptr;
}

// ---- The race

void UIBikeRaceModePanel::OnFrame() {
  // IsHeld comes before TakePauseKey because it notes the pause that TakePauseKey looks for on the
  // first frame afterwards.
  if (!_started || IsHeld()) return;
  const eScopeDir side = SidePressed();
  if (side != eScopeDir::None) ChangeLane(side == eScopeDir::Left ? -1 : 1);
  if (!TakePauseKey() || !kgaugeSlider || !mWorldBike || mWorldBike->IsEndGame) return;

  RaceRider* rider = Rider();
  // Below 1 there is no goal to measure, and the division that follows would have no meaning.
  if (!rider || ClearConditionValue < 1) return;
  // Progress is counted from z = 0 of the world: at z 250 with a goal of 500 the bar stands at
  // 0.5, and at 500 the race is won.
  kgaugeSlider->SetValue(rider->object().World().position.z / static_cast<float>(ClearConditionValue));
  if (kgaugeSlider->value() < 1) return;
  rider->EndGame();
  mWorldBike->OnRaceSuccess();
}

// Keys and screen buttons both end up here. The buttons don't pass through OnFrame, so start and
// pause are checked again.
void UIBikeRaceModePanel::ChangeLane(int dir) {
  if (!_started || !mWorldBike || mWorldBike->IsPause) return;
  if (RaceRider* rider = Rider()) rider->BikeMoveHorizontal(dir);
}

void UIBikeRaceModePanel::OnBtnPause() {
  if (_started) OpenPause();
}

void UIBikeRaceModePanel::UpdateTime(TimeSpan time) {
  ShowClock(kTimeLabel, time);
}

void UIBikeRaceModePanel::AddCoin() {
  ++_coins;
  FLocalizeString::SetLabel(kgoldLabel, FLocalizeString::Filled("x{0:N0}", {_coins}));
}

void UIBikeRaceModePanel::AddRiderHP() {
  // Capped at the number of hearts, so a pickup with all of them full changes nothing and the
  // index below stays in range.
  _curHp = std::min(_curHp + 1, static_cast<int>(kRaceHpObjs.size()));
  for (int i = 0; i < _curHp; ++i) kRaceHpObjs[static_cast<std::size_t>(i)]->SetHpState(true);
}

bool UIBikeRaceModePanel::DamageRiderHP() {
  // The count drops before it serves as index, so the last lit heart goes out: from 3 hearts, that
  // of index 2, leaving 2.
  if (_curHp > 0) kRaceHpObjs[static_cast<std::size_t>(--_curHp)]->SetHpState(false);
  if (_curHp > 0) return true;
  if (RaceRider* rider = Rider()) rider->EndGame();
  if (mWorldBike) mWorldBike->OnRaceFailed();
  return false;
}
