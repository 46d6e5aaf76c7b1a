#pragma once
#include <functional>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Component.h"

class Body;
class ModelPart;
class Player;
class RadialBlur;
class StatePlayer;
class UIBikeRaceModePanel;
enum class eAnimation : std::int32_t;

// The sounds of the race, each registered under its member's name.
ENUM(eRaceSound, std::int32_t, effect_boost, effect_magnet, get_boost, get_coin, get_magnet, get_hp, jump, landing,
     move, move_line, move_speed, obj_crash, obj_destruction, _MAX_)

using RaceModeDelegate = std::function<void()>;

// The bike of the race, with the heroine on its seat. It rides ahead by itself; the player changes lanes. A wall costs
// a heart and the speed, unless she is boosting or still blinking from the last one.
class RaceRider : public Component {
  CLASS(RaceRider, Component)
 public:
  // Speeds in metres a second, times in seconds
  float kSpeed = 0, kMaxSpeed = 200;  // the latter also on a ramp
  float kFirstMaxSpeed = 50, kFirstAccelerationTime = 2;
  float kHorizontalMoveTime = 0.3f;  // of the present change of lanes
  float kMinAnimSpeed = 0.7f;        // of a change of lanes
  Curve kMoveCurve;
  float kBoostSpeed = 150, kBoostDuration = 5;
  float kMagnetDistance = 12, kMagnetDuration = 5;
  float kDamageBlinkDuration = 2;
  bool kIsGround = false;
  bool kCheatMode = false, kDebugMode = false;  // for developers; no rule reads them
  Ref<SceneObject> kTargetObj;                  // the bike; its effects lie below it
  Ref<StatePlayer> kTargetAnimator;
  Ref<SceneObject> kPlayerPos;  // the seat
  Ref<Player> kPlayer;
  Ref<SceneObject> kFrontWheel, kBackWheel;
  Ref<RadialBlur> kRadialBlur;
  float _horizontalMoveDelta = 6;  // from lane to lane
  float _groundCheckHeight = 0.5f, _groundCheckDistance = 0.3f;

  void StartRaceMode(float _delay, RaceModeDelegate _del);
  Routine StartRace(float _delay, RaceModeDelegate _del);
  void BikeMoveHorizontal(int dir);  // -1: left, 1: right
  void EndGame();

  Vec3 SeatInStep() const;  // the seat's place for whatever moves in fixed steps
  bool bIsMagnet() const { return _bisMagnet; }
  void SetMagnet();
  void StopMagnet();
  void SetBoost();
  void StopBoost();
  void SetBoostAnim();
  void StopDamageBlink() { _bisDamageBlink = false; }
  void LandingEffectOff();
  Routine WallTriggerBlink(int num);

  // These give the heroine's length of the animation.
  float TargetPlayAniImmediate(eAnimation anim);
  float TargetPlayAnim(eAnimation anim);
  float TargetPlayAniWithIdle();
  void PlayMoveAudio(bool pause) const;
  void PlayRaceFXSound(eRaceSound sound) const;
  void PlayRaceFXSound(eRaceSound sound, float volume) const;
  void SetRenderersEnable(bool enable);

  void OnFirstFrame() override;
  void OnFixedStep() override;
  void OnFrame() override;
  void OnTriggerBegin(const Touch& touch) override;
  void OnTouchBegin(const Touch& touch) override;

 private:
  void Begin(const RaceModeDelegate& started);
  Routine StartAcceleration();
  Routine Cruise();
  Routine ChangeLane(int dir);
  void MoveForward();
  void CheckGround();
  void Land();
  void Crash(SceneObject& wall);
  void WidenView() const;
  float SoundOfSpeed() const;
  void AnimateAt(eAnimation anim);

  Ref<Body> _rigidbody;
  float _originSpeed = 0;  // to return to from a boost or a flight
  Vec3 _moveZ;             // of this step
  int _posState = 0;       // the lane: -1 left, 0, 1 right
  float _horizontalMoveTimeDelta = 0;
  bool _bisLRMove = false;
  Vec3 _horizontalVec;
  float _inputDelay = 0;  // when the last command came that counted
  RoutineHandle _lrMoveCoroutine;
  bool _bIsBoost = false, _bisMagnet = false, _bisDamageBlink = false;
  int _damageBlinkCnt = 0;
  bool _jumpingObj = false;  // from a ramp until the landing
  RayHit _currentGroundInfo;
  eAnimation _animState{};
  float _animSpeed = 1;
  Ref<SceneObject> _boostEffect, _magnetEffect, _runEffect, _jumpEndEffect;
  std::vector<Ref<ModelPart>> _renders;
  Ref<UIBikeRaceModePanel> _raceUI;
  bool bisInit = false;
};
DESCRIBE(RaceRider, kSpeed, kMaxSpeed, kFirstMaxSpeed, kFirstAccelerationTime, kHorizontalMoveTime, kMinAnimSpeed,
         kMoveCurve, kBoostSpeed, kBoostDuration, kMagnetDistance, kMagnetDuration, kDamageBlinkDuration, kIsGround,
         kCheatMode, kDebugMode, kTargetObj, kTargetAnimator, kPlayerPos, kPlayer, kFrontWheel, kBackWheel, kRadialBlur,
         _horizontalMoveDelta, _groundCheckHeight, _groundCheckDistance)
