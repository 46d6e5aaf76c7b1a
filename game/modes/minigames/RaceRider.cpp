/*
 * Drives the race bike along z in fixed steps, shifts it among three lanes along x and applies
 * walls, pickups and ramps to its speed. Begin starts StartAcceleration, which hands over to
 * Cruise; both move the body through MoveForward while ChangeLane runs beside them. kSpeed is the
 * shared state: crashes, ramps and boosts overwrite it, and _originSpeed holds the value a landing
 * or the end of a boost returns to. OnFixedStep keeps sound, wheels, ground check and blur in line
 * with that speed, and OnFrame shifts the visible bike between steps.
 */
#include "game/modes/minigames/RaceRider.h"

#include "engine/animation/StatePlayer.h"
#include "engine/physics/Body.h"
#include "engine/physics/Touch.h"
#include "engine/render/Look.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/modes/minigames/UIBikeRaceModePanel.h"
#include "game/ui/battle/GameUIManager.h"

REGISTER_CLASS(RaceRider)

using enum eAnimation;

constexpr float kLeastSpeed = 20;    // at the start, and behind a crash
constexpr float kGain = 2.5f;        // of speed, each second
constexpr float kCommandGap = 0.1f;  // seconds between two commands
constexpr float kBlink = 0.1f;       // seconds without her, and again with her

static bool Contains(const std::string& name, std::string_view part) {
  return name.find(part) != std::string::npos;
}
static float StepTime() {
  return static_cast<float>(Clock::StepClock());
}

// ---- Set-up and start

void RaceRider::OnFirstFrame() {
  // Parts under a Player are left out, because SetRenderersEnable hides her through ShowMesh. A
  // list that is already filled is kept.
  if (_renders.empty())
    for (ModelPart* part : object().BelowAll<ModelPart>())
      if (!part->Above<Player>(true)) _renders.push_back(part);
  _rigidbody = Own<Body>();
  _posState = 0;
  // One blink is 0.1 s hidden and 0.1 s shown, so 2 s give 10. The small addition keeps a quotient
  // such as 9.9999 from being cut to 9.
  _damageBlinkCnt = static_cast<int>(kDamageBlinkDuration / (2 * kBlink) + 0.001f);
  if (kTargetAnimator) kTargetAnimator->moveByRootBone = true;
  bisInit = true;

  // An effect is null without a bike or without an object of that name, so its users test it
  // first.
  auto effect = [this](const char* name) { return kTargetObj ? kTargetObj->FindBelow(name) : nullptr; };
  _boostEffect = effect("Booster_Effect");
  _magnetEffect = effect("Magnet_Effect");
  _runEffect = effect("Run_Effect");
  _jumpEndEffect = effect("Landing_Effect");
  if (_boostEffect) _boostEffect->SwitchOn(_bIsBoost);
  if (_magnetEffect) _magnetEffect->SwitchOn(_bisMagnet);

  for (const EnumMember& sound : Members<eRaceSound>()) {
    // The end mark has no clip. The others are registered under the member's name, which is what
    // PlayRaceFXSound asks for.
    const std::string name(sound.name);
    if (name != NameOf(eRaceSound::_MAX_))
      SoundManager::Instance().AddAudioClip(name, "Sound/FX/RaceMode/snd_racemode_" + name + ".wav", 1);
  }
}

// The player must be known before the idle pose, since TargetPlayAniImmediate does nothing without
// one. If the world has none, Begin looks for one below this object.
void RaceRider::StartRaceMode(float, RaceModeDelegate _del) {
  GameUIManager* screens = GameUIManager::Instance();
  _raceUI = screens ? dynamic_cast<UIBikeRaceModePanel*>(screens->GetUI("BikeRaceModePanel")) : nullptr;
  const World* world = World::Current();
  kPlayer = world ? world->Player.get() : nullptr;
  TargetPlayAniImmediate(Race_Idle);
  Begin(_del);
}

Routine RaceRider::StartRace(float _delay, RaceModeDelegate _del) {
  co_yield Seconds(_delay);
  Begin(_del);
}

// The callback comes before any movement and may be empty.
void RaceRider::Begin(const RaceModeDelegate& started) {
  if (started) started();
  if (!kPlayer) kPlayer = Below<Player>();
  if (kRadialBlur) kRadialBlur->SwitchOn(true);
  Run(StartAcceleration(), "StartAcceleration");
}

// With the routines halted nothing calls MoveForward any more. OnFixedStep and OnFrame heed the
// world's IsEndGame instead.
void RaceRider::EndGame() {
  HaltAll();
}

// ---- Ahead

void RaceRider::MoveForward() {
  // Covers the way of one fixed step, so it must run once per step. Its callers follow each other
  // and never overlap: Cruise starts when the acceleration is over. The body is not tested here
  // because StartAcceleration gives up without one.
  _moveZ = {0, 0, kSpeed * Clock::kStepTime};
  _rigidbody->MoveTo(_rigidbody->position() + _moveZ);
  _moveZ = {};
}

Routine RaceRider::StartAcceleration() {
  if (!_rigidbody) _rigidbody = Own<Body>();
  if (!_rigidbody) co_return;
  const float end = StepTime() + kFirstAccelerationTime;
  do {
    const float left = std::clamp((end - StepTime()) / kFirstAccelerationTime, 0.0f, 1.0f);
    // kFirstMaxSpeed is added to the least speed and is not the final one: with the defaults she
    // starts at 20, has 45 after one second and 70 after two. As the value is worked out anew from
    // the clock, a speed set elsewhere lasts no longer than a step here.
    kSpeed = (1 - left) * kFirstMaxSpeed + kLeastSpeed;
    MoveForward();
    co_yield NextStep();
  } while (end >= StepTime());
  Run(Cruise(), "Cruise");
}

Routine RaceRider::Cruise() {
  PlayMoveAudio(false);
  while (true) {
    // The yield stands before the pause test, so that a paused world still gives up control in
    // each round instead of looping for ever.
    co_yield NextStep();
    const World* world = World::Current();
    if (world && world->IsPause) continue;
    kSpeed += kGain * Clock::kStepTime;
    // A boost holds the speed fixed, whatever was gained or set since the last step. Otherwise it
    // grows to the limit: from 70 to 200 at 2.5 a second takes 52 seconds.
    kSpeed = _bIsBoost ? kBoostSpeed : std::min(kSpeed, kMaxSpeed);
    MoveForward();
  }
}

void RaceRider::OnFixedStep() {
  const World* world = World::Current();
  if (!bisInit || !world || world->IsEndGame || world->IsPause) return;
  // Repeated each step so that the loop's volume follows the speed.
  PlayMoveAudio(false);
  // The wheels turn by kSpeed degrees a step about their own x axis; at 100 that is 100 degrees.
  for (const Ref<SceneObject>& wheel : {kBackWheel, kFrontWheel})
    if (wheel) wheel->SetLocalRotation(wheel->local().rotation * Euler({kSpeed, 0, 0}));
  CheckGround();
  if (kRadialBlur) kRadialBlur->distance = std::clamp(kSpeed / kMaxSpeed, 0.0f, 2.0f);
}

// Frames come between two steps. Without the way since the last one she would stand still in some: at her speed it
// shows.
void RaceRider::OnFrame() {
  const World* world = World::Current();
  if (!kTargetObj || !world) return;
  // Held within one step, so a late frame can't show the bike beyond the place the next step will
  // give it. At 100 metres a second, 0.01 s after a step puts it 1 metre ahead.
  const auto since = static_cast<float>(Clock::GameTime() - Clock::StepClock());
  const float way = world->IsEndGame ? 0 : kSpeed * std::clamp(since, 0.0f, Clock::kStepTime);
  // Moves the visible bike alone; the body stays where the last step left it, and SeatInStep takes
  // this shift off again.
  kTargetObj->SetLocalPosition({0, 0, way});
  if (!world->IsEndGame && !world->IsPause) WidenView();
}

// The faster she rides, the more of the road's edges flies past.
void RaceRider::WidenView() const {
  constexpr float kUsual = 70, kWider = 13;  // metres a second; degrees at full speed
  SceneCamera* lens = SceneCamera::Main();
  if (!lens) return;
  // Nothing is added up to 70; at 135 the share is 0.5 and the view 6.5 degrees wider, at 200 the
  // full 13.
  const float share = std::clamp((kSpeed - kUsual) / (kMaxSpeed - kUsual), 0.0f, 1.0f);
  const float wanted = InGameCamera::DEFAULT_FOV + kWider * share;
  // Closes part of the gap each frame. The limit of 1 stops a frame longer than 0.2 s from
  // overshooting the wanted angle.
  lens->fieldOfView += (wanted - lens->fieldOfView) * std::min(1.0f, Clock::FrameTime() * 5);
}

// Subtracts the shift OnFrame gave the bike, taking its local z for the world's z. That fits while
// the object above the bike is neither turned nor scaled.
Vec3 RaceRider::SeatInStep() const {
  const Vec3 shown = kPlayerPos ? kPlayerPos->World().position : object().World().position;
  return kTargetObj ? shown - Vec3{0, 0, kTargetObj->local().position.z} : shown;
}

// ---- Ramps and landings

void RaceRider::CheckGround() {
  // With the defaults the ray starts 0.5 above the origin and ends 0.2 above it, so it finds
  // surfaces between those heights.
  const Vec3 from = object().World().position + Vec3::Up() * _groundCheckHeight;
  const RayHit hit = Physics::Ray(from, -Vec3::Up(), _groundCheckDistance);
  if (!hit) {
    // Sounds once per flight, because the flag is cleared right after.
    if (kIsGround) PlayRaceFXSound(eRaceSound::jump);
    kIsGround = false;
    return;
  }
  _currentGroundInfo = hit;
  // A hit on another layer neither lands her nor takes her off the ground. As kIsGround is false
  // by default, the first floor found counts as a landing too.
  if (!kIsGround && hit.object().layer == +eLayer::Floor) Land();
}

void RaceRider::Land() {
  // During a boost the speed is left to Cruise and StopBoost. Otherwise a ramp taken at 90 gives
  // 200 in the air and 90 again here.
  if (_bIsBoost) {
    TargetPlayAniImmediate(Race_BoostJumpEnd);
  } else {
    TargetPlayAniImmediate(Race_Jump);
    if (_jumpingObj) kSpeed = _originSpeed;  // who only drove over a bump keeps hers
  }
  // Cleared after the test above, and it lets the next ramp count.
  _jumpingObj = false;
  if (_jumpEndEffect) _jumpEndEffect->SwitchOn(true);
  Later("LandingEffectOff", 1, &RaceRider::LandingEffectOff);
  kIsGround = true;
}

void RaceRider::LandingEffectOff() {
  if (_jumpEndEffect) _jumpEndEffect->SwitchOn(false);
}

void RaceRider::OnTouchBegin(const Touch& touch) {
  // One ramp counts until the landing. A second touch in flight would store the ramp's own speed
  // as the one to return to.
  if (_jumpingObj || !Contains(touch.otherObject.name, "jump")) return;
  _jumpingObj = true;
  _originSpeed = kSpeed;
  kSpeed = kMaxSpeed;
}

// ---- Lanes

void RaceRider::BikeMoveHorizontal(int dir) {
  const auto now = static_cast<float>(Clock::GameTime());
  if (now - _inputDelay <= kCommandGap) return;
  // Noted before the lane is checked, so a command towards the road's edge also starts the gap.
  _inputDelay = now;
  const int lane = _posState + dir;
  _posState = std::clamp(lane, -1, 1);
  // From the right lane, 1 + 1 gives 2, which is clamped to 1 and differs, so nothing moves.
  if (lane != _posState) return;
  _bisLRMove = true;
  // Two changes at once would pull the body to different lanes. The new one starts from wherever
  // the old one left it.
  Halt(_lrMoveCoroutine);
  Run(ChangeLane(dir), _lrMoveCoroutine);
}

Routine RaceRider::ChangeLane(int dir) {
  if (!_rigidbody) co_return;
  PlayRaceFXSound(eRaceSound::move_line, SoundOfSpeed());
  // A speed of 50 plays the move at 1 and 100 at 2; below 35 it stays at the default least of 0.7.
  _animSpeed = std::max(kSpeed * 0.02f, kMinAnimSpeed);
  const eAnimation right = _bIsBoost ? Race_BoostRightMove : Race_RightMove;
  const eAnimation left = _bIsBoost ? Race_BoostLeftMove : Race_LeftMove;
  const eAnimation move = dir >= 1 ? right : left;
  const float length = TargetPlayAnim(move);
  // The playing speed counts here and again in the loop: 0.8 s at speed 2 becomes 0.4, which is
  // counted through in 0.2 s. Without a length the former time is kept.
  if (length > 0) kHorizontalMoveTime = length / _animSpeed;
  const float start = _rigidbody->position().x;
  const float cut = kPlayer && kPlayer->aniEvent() ? kPlayer->aniEvent()->GetCutFrameLength(move) : 0;

  // From speed 1 up no idle is blended in here. A slower move goes over to idle once its cut
  // length has been played, without waiting for the lane to be reached.
  bool idles = _animSpeed >= 1;
  float played = 0;
  for (_horizontalMoveTimeDelta = 0; _horizontalMoveTimeDelta < kHorizontalMoveTime;) {
    co_yield NextStep();
    _horizontalMoveTimeDelta += Clock::kStepTime * _animSpeed;
    played += Clock::kStepTime;
    const float share = ValueAt(kMoveCurve, _horizontalMoveTimeDelta / kHorizontalMoveTime);
    const float lane = _horizontalMoveDelta * static_cast<float>(_posState);
    _horizontalVec = _rigidbody->position();
    // Only x is set by the change; y and z are taken from the body anew each step. From x -6 to
    // the middle lane, a share of 0.5 gives -3.
    _rigidbody->MoveTo({start + share * (lane - start), _horizontalVec.y, _horizontalVec.z});
    if (!idles && played >= cut) {
      idles = true;
      TargetPlayAnim(Race_Idle);
    }
  }
  _bisLRMove = false;
  _horizontalMoveTimeDelta = 0;
}

// ---- What she meets

void RaceRider::OnTriggerBegin(const Touch& touch) {
  SceneObject& met = touch.otherObject;
  // The tag is tested first, then the names in this order, and the first match decides. Without a
  // panel, coins and hearts change nothing here.
  if (met.tag == "Wall") return Crash(met);
  if (Contains(met.name, "coin")) {
    if (_raceUI) _raceUI->AddCoin();
  } else if (Contains(met.name, "magnet")) {
    SetMagnet();
  } else if (Contains(met.name, "booster")) {
    SetBoost();
  } else if (Contains(met.name, "hprecovery")) {
    if (_raceUI) _raceUI->AddRiderHP();
  }
}

void RaceRider::Crash(SceneObject& wall) {
  PlayRaceFXSound(eRaceSound::obj_crash);
  PlayRaceFXSound(eRaceSound::obj_destruction);
  // Sounds, effect and the wall's vanishing come with any crash; what is inside is spared while
  // she boosts or blinks.
  if (!_bIsBoost && !_bisDamageBlink) {
    _bisDamageBlink = true;
    kSpeed = kLeastSpeed;
    const World* world = World::Current();
    if (world && world->InGameCamera) world->InGameCamera->PlayShake(0.4f, 0.25f, 3, 1);
    // The end of the blinking is scheduled when DamageRiderHP gives true. Otherwise the flag stays
    // set and later walls cost nothing.
    if (_raceUI && _raceUI->DamageRiderHP()) {
      Later("StopDamageBlink", kDamageBlinkDuration, &RaceRider::StopDamageBlink);
      Run(WallTriggerBlink(_damageBlinkCnt), "WallTriggerBlink");
    }
  }
  // A piece of a barricade takes the whole barricade with it; any other wall goes alone.
  SceneObject* whole = wall.parent();
  if (!whole || !Contains(whole->name, "barricade")) whole = &wall;
  EffectManager::Instance().Play(wall.World().position, 1, EffectManager::eType::Each_Monster_Normal_Hit);
  whole->SwitchOn(false);
}

Routine RaceRider::WallTriggerBlink(int num) {
  for (int i = 0; i < num; ++i) {
    SetRenderersEnable(false);
    co_yield Seconds(kBlink);
    SetRenderersEnable(true);
    co_yield Seconds(kBlink);
  }
  // Leaves her visible even when num is 0.
  SetRenderersEnable(true);
}

void RaceRider::SetRenderersEnable(bool enable) {
  for (const Ref<ModelPart>& part : _renders)
    if (part) part->SwitchOn(enable);
  if (kPlayer) kPlayer->ShowMesh(enable);
}

// ---- Magnet and boost

void RaceRider::SetMagnet() {
  PlayRaceFXSound(eRaceSound::effect_magnet);
  if (_raceUI) _raceUI->kMagnetGauge->SetBuffGaugeUnit(kMagnetDuration);
  if (_magnetEffect) _magnetEffect->SwitchOn(true);
  _bisMagnet = true;
  // The former call would end a renewed magnet too early. Taken at 0 s and again at 3 s, it lasts
  // until 8 s.
  DropCalls("StopMagnet");
  Later("StopMagnet", kMagnetDuration, &RaceRider::StopMagnet);
}

void RaceRider::StopMagnet() {
  if (_raceUI) _raceUI->kMagnetGauge->StopBuffGaugeUnit();
  _bisMagnet = false;
  if (_magnetEffect) _magnetEffect->SwitchOn(false);
}

void RaceRider::SetBoost() {
  PlayRaceFXSound(eRaceSound::effect_boost);
  _originSpeed = kSpeed;
  kSpeed = kBoostSpeed;
  if (_boostEffect) _boostEffect->SwitchOn(true);
  if (_raceUI) _raceUI->kBoostGauge->SetBuffGaugeUnit(kBoostDuration);

  // Tells a first boost, which has a starting animation before the loop, from one taken during
  // another, which goes straight to the loop.
  const bool again = std::exchange(_bIsBoost, true);
  // Calls left from the former boost would cut this one short or change its animation.
  DropCalls("StopBoost");
  DropCalls("SetBoostAnim");
  Later("StopBoost", kBoostDuration, &RaceRider::StopBoost);
  const float length = TargetPlayAniImmediate(again ? Race_Boosting : Race_BoostStart);
  Later("SetBoostAnim", again ? kBoostDuration : length, &RaceRider::SetBoostAnim);
}

void RaceRider::StopBoost() {
  if (_raceUI) _raceUI->kBoostGauge->StopBuffGaugeUnit();
  // Must be cleared before SetBoostAnim, which chooses by it, and so that Cruise stops forcing the
  // boost speed.
  _bIsBoost = false;
  kSpeed = _originSpeed;
  if (_boostEffect) _boostEffect->SwitchOn(false);
  SetBoostAnim();
}

void RaceRider::SetBoostAnim() {
  // Called in both states: during a boost it starts the loop, after it the ending, followed by
  // idle once that has played.
  if (_bIsBoost) {
    TargetPlayAniImmediate(Race_Boosting);
    return;
  }
  const float length = TargetPlayAniImmediate(Race_BoostEnd);
  Later("TargetPlayAniWithIdle", length, [this] { TargetPlayAniWithIdle(); });
}

// ---- What is seen and heard

void RaceRider::AnimateAt(eAnimation anim) {
  // Both callers have made sure of kPlayer, so it isn't tested here. _animSpeed is that of the
  // last change of lanes and holds for later animations too; it is 1 until the first.
  _animState = anim;
  if (kTargetAnimator) kTargetAnimator->speed = _animSpeed;
  if (kPlayer->aniEvent()) kPlayer->aniEvent()->SetAniSpeed(_animSpeed, true);
}

// Bike and heroine play the same animation, and the bike's states are found by the enum member's
// name. Without a player the bike isn't animated either, and the length is 0.
float RaceRider::TargetPlayAniImmediate(eAnimation anim) {
  if (!kPlayer) return 0;
  AnimateAt(anim);
  if (kTargetAnimator) kTargetAnimator->Play(NameOf(anim));
  return kPlayer->PlayAniImmediate(anim);
}

float RaceRider::TargetPlayAnim(eAnimation anim) {
  constexpr float kCrossFade = 0.15f;
  if (!kPlayer) return 0;
  AnimateAt(anim);
  if (kTargetAnimator) kTargetAnimator->BlendTo(NameOf(anim), kCrossFade);
  return kPlayer->PlayAni(anim);
}

float RaceRider::TargetPlayAniWithIdle() {
  return TargetPlayAniImmediate(Race_Idle);
}

float RaceRider::SoundOfSpeed() const {
  // Up to a speed of 50 the volume is 0.5; at 150 it is 1.5.
  return std::max(kSpeed * 0.01f, 0.5f);
}
void RaceRider::PlayMoveAudio(bool pause) const {
  SoundManager::Instance().PlayFxLoopSnd(std::string(NameOf(eRaceSound::move)), SoundOfSpeed(), pause);
}
void RaceRider::PlayRaceFXSound(eRaceSound sound) const {
  SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, std::string(NameOf(sound)));
}
void RaceRider::PlayRaceFXSound(eRaceSound sound, float volume) const {
  SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, std::string(NameOf(sound)), volume);
}
