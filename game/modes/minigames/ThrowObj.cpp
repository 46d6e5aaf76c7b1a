/*
 * Flies a thrown target along a curve through the scene and ends the flight as a miss or a hit.
 * ShotThrow places it through ShowThrow and sets it going; OnFrame then advances fTime until it
 * reaches 1, unless FireThrowObj comes first. Either end clears bisThrowing, switches the object
 * off and reports to ThrowingManager, after which the object can be thrown again.
 */
#include "game/modes/minigames/ThrowObj.h"

#include "engine/scene/Clock.h"
#include "game/app/SoundManager.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/GameClientTable_Arena.h"
#include "game/modes/minigames/MiniGameEnums.h"
#include "game/modes/minigames/ThrowingManager.h"

REGISTER_CLASS(ThrowBezier)
REGISTER_CLASS(ThrowObj)

constexpr float kGain = 0.2f;  // of speed, each second

// The middle weight is 3 and not 2: scenes are built for it.
Vec3 ThrowBezier::CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
  // At the ends the middle weight is 0, so start and end are met exactly. Halfway the weights are
  // 0.25, 0.75 and 0.25, in sum 1.25, so shifting all three points by 4 shifts that place by 5.
  const float u = 1 - t;
  return p0 * (u * u) + p1 * (3 * u * t) + p2 * (t * t);
}
Vec3 ThrowBezier::GetPoint(float t) const {
  return CalculateCubicBezierPoint(t, kStartPos->World().position, kHeightPos->World().position,
                                   kEndPos->World().position);
}

void ThrowObj::ShowThrow(ThrowBezier& path) {
  _throwBezier = &path;
  object().SetPosition(path.kStartPos->World().position);
  fTime = 0;
  bisThrowing = false;
}

void ThrowObj::ShotThrow(ThrowBezier& path, const Row& row, float speed) {
  // Must come first, as it clears bisThrowing and fTime. The row is kept by address and has to
  // outlive the flight.
  ShowThrow(path);
  _throwObjInfo = &row;
  // In paths per second: 0.5 would need 2 s, and a little less with the gain.
  _originSpeed = row.MoveSpeed * speed;
  _fireScore = row.Score;
  bisThrowing = true;
}

void ThrowObj::OnFrame() {
  if (!bisThrowing || !_throwBezier) return;
  object().SetPosition(_throwBezier->GetPoint(fTime));
  // The turn is added to the present rotation and grows with fTime, so the spin quickens along the
  // way.
  const float turn = fTime * kRotationSpeed * Clock::Scale();
  object().SetLocalRotation(object().local().rotation * Euler({turn, turn, turn}));
  _originSpeed += Clock::FrameTime() * kGain;
  fTime += Clock::FrameTime() * _originSpeed;
  if (fTime >= 1) Miss();
}

static void PlaySound(int kind, const char* ending, float volume) {
  const std::string name(NameOf(static_cast<eThrowSoundType>(kind)));
  SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, name + ending, volume);
}

void ThrowObj::Miss() {
  constexpr int kDust = 4;
  bisThrowing = false;
  // The row is set here, because OnFrame gets this far only after ShotThrow.
  PlaySound(_throwObjInfo->EffectType, "_Failed", 0.4f);  // it is the sound of a hit, too
  EffectManager::Instance().Play(object().World().position, kDust, EffectManager::eType::Each_Monster_Normal_Hit);
  object().SwitchOn(false);
  if (ThrowingManager* game = ThrowingManager::Current()) game->DamageHp();
}

void ThrowObj::FireThrowObj() {
  const Vec3 place = object().World().position;
  // A thing that has been shown but never thrown has no row, and its score is 0.
  if (_throwObjInfo) {
    EffectManager::Instance().Play(place, _throwObjInfo->EffectType, EffectManager::eType::Each_Monster_Normal_Hit);
    PlaySound(_throwObjInfo->EffectType, "", 1);
  }
  bisThrowing = false;
  object().SwitchOn(false);
  if (ThrowingManager* game = ThrowingManager::Current()) game->AddScore(place, _fireScore);
}
