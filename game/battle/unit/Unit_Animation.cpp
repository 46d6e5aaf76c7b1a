
#include "engine/base/Log.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

float Unit::PlayAnimation(eAnimation aniType, int layer) {
  return m_aniEvent ? m_curAniLength = m_aniEvent->PlayAni(aniType, true, 0.15f, 0, layer) : 0;
}
float Unit::PlayAnimationImmediate(eAnimation aniType, float normalizeTime) {
  if (!m_aniEvent) return 0;
  if (m_aniEvent->IsAniPlaying(aniType, false) != eAniPlayingState::None) m_aniEvent->StopAni(aniType);
  return m_curAniLength = m_aniEvent->PlayAni(aniType, false, 0, normalizeTime);
}
float Unit::PlayAni(eAnimation aniType, int layer, bool) {
  return PlayAnimation(aniType, layer);
}
float Unit::PlayAniImmediate(eAnimation aniType, float normalizeTime, bool) {
  return PlayAnimationImmediate(aniType, normalizeTime);
}
float Unit::PlayAni(eAnimation, int, eFaceAnimation, int) {
  NOT_BUILT;
  return {};
}
float Unit::PlayAniImmediate(eAnimation, eFaceAnimation, int) {
  NOT_BUILT;
  return {};
}
float Unit::PlayAniToBackAni(eAnimation, int, bool, eAnimation) {
  NOT_BUILT;
  return {};
}
float Unit::PlayAniImmediateToBackAni(eAnimation, float, bool, eAnimation) {
  NOT_BUILT;
  return {};
}
float Unit::PlayAniToBackAniWithAlpha(eAnimation, int, float, bool, eAnimation) {
  NOT_BUILT;
  return {};
}
float Unit::PlayAniImmediateToBackAniWithAlpha(eAnimation, float, float, bool, eAnimation) {
  NOT_BUILT;
  return {};
}
void Unit::SkipCurrentAni() {
  NOT_BUILT;
}
void Unit::PlayFaceAni(eFaceAnimation, int) {
  NOT_BUILT;
}
void Unit::Pause() {
  NOT_BUILT;
}
void Unit::Resume() {
  NOT_BUILT;
}
void Unit::Shake() {
  NOT_BUILT;
}
void Unit::UseSp(float, bool) {
  NOT_BUILT;
}
void Unit::StopPauseFrame() {
  Halt("PauseFrame");
  if (m_aniEvent) m_aniEvent->Resume();
  m_pauseFrame = false;
}

void Unit::UpdateTargetHp(Unit*) {
  NOT_BUILT;
}
Routine Unit::BackToIdle(float) {
  NOT_BUILT;
  co_return;
}
