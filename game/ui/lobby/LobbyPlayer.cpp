/*
 * Runs a heroine's animations outside battle, with mCurAni as the state that decides who is in
 * charge. After Init with an animation, each fixed step runs StandAbout, which alternates Idle01
 * with one of two other idles on a timer. After Init with None it runs Settle, which follows up
 * three animations started by her owner. Touch works in the first mode only and leaves its motion
 * in mCurAni, so StandAbout brings her back to Idle01 when it ends.
 */
#include "game/ui/lobby/LobbyPlayer.h"

#include "engine/base/Random.h"
#include "engine/render/SceneLight.h"
#include "engine/scene/Clock.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/GameTable_Characters.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(LobbyPlayer)

void LobbyPlayer::SetData(int tableId) {
  constexpr float kStroll = 0.25f;  // of her speed in battle
  mData = GameInfo::Instance().GetCharacterData(tableId);
  if (!mData) return;
  m_tableId = tableId;
  m_maxHp = m_curHp = 1;
  // A Model of "a/b" gives the folder "a"; without a slash, find returns npos and the whole string
  // is kept.
  m_folder = mData->Model.substr(0, mData->Model.find('/'));
  m_originalSpeed = m_curSpeed = mData->MoveSpeed * kStroll;
  if (!CharLight) CharLight = Below<SceneLight>(true);
}

void LobbyPlayer::CharLight_On() {
  if (CharLight) CharLight->object().SwitchOn(true);
}

void LobbyPlayer::CharLight_Off() {
  if (CharLight) CharLight->object().SwitchOn(false);
}

void LobbyPlayer::PlayWithFace(eAnimation animation, eFaceAnimation face) {
  PlayAni(animation, 0, face, 0);
}

void LobbyPlayer::Init(eAnimation animation) {
  mCurAni = animation;
  if (animation == eAnimation::None) return;
  PlayWithFace(animation, eFaceAnimation::Idle01);
  mCheckTime = 0;
  mAniRandTime = IDLE_INIT_TIME;
}

float LobbyPlayer::NextAniRandTime() const {
  return Random::Real(IDLE_TIME_RAND_MIN, IDLE_TIME_RAND_MAX);
}

// She neither falls nor fights: what units do in each step isn't done.
void LobbyPlayer::OnFixedStep() {
  if (mCurAni == eAnimation::None)
    Settle();
  else
    StandAbout();
}

void LobbyPlayer::StandAbout() {
  mCheckTime += Clock::kStepTime;
  if (mCheckTime < mAniRandTime) return;
  const bool idle = mCurAni == eAnimation::Idle01;
  // The time alone isn't enough: the animation under way must also have ended, so none is cut off
  // in the middle.
  if (m_aniEvent->IsAniPlaying(mCurAni, idle) != eAniPlayingState::End) return;

  mCheckTime = 0;
  // This wait counts only on the way back to Idle01; the variations chosen below replace it with
  // an elapsed one.
  mAniRandTime = NextAniRandTime();
  if (!idle) {
    mCurAni = eAnimation::Idle01;
    return PlayWithFace(mCurAni, eFaceAnimation::Idle01);
  }
  const bool second = Random::Whole(0, 2) == 0;
  mCurAni = second ? eAnimation::Idle02 : eAnimation::Idle03;
  PlayWithFace(mCurAni, second ? eFaceAnimation::Idle02 : eFaceAnimation::Idle03);
  mCheckTime = mAniRandTime;  // only its end is awaited
}

void LobbyPlayer::Settle() {
  const auto ended = [this](eAnimation animation) {
    return m_aniEvent->IsAniPlaying(animation, false) == eAniPlayingState::End;
  };
  if (ended(eAnimation::Lobby_Costume))
    PlayWithFace(eAnimation::Idle01, eFaceAnimation::Idle01);
  else if (ended(eAnimation::Lobby_Weapon))
    PlayWithFace(eAnimation::Lobby_Weapon_Idle, eFaceAnimation::Weapon_Idle);
  else if (ended(eAnimation::Lobby_Selete))
    PlayWithFace(eAnimation::Lobby_Selete_Idle, eFaceAnimation::Selete_Idle);
}

void LobbyPlayer::Touch() {
  struct Motion {
    eAnimation body;
    eFaceAnimation face;
  };
  constexpr Motion kMotions[] = {{eAnimation::LobbyTouchMotion01, eFaceAnimation::Touch01},
                                 {eAnimation::LobbyTouchMotion02, eFaceAnimation::Touch02},
                                 {eAnimation::LobbyTouchMotion03, eFaceAnimation::Touch03}};
  if (mCurAni == eAnimation::None) return;
  // A tap during a touch motion is ignored, so quick taps can't start it over.
  for (const Motion& motion : kMotions)
    if (mCurAni == motion.body) return;
  // The upper bound is left out: 3 gives the indexes 0 to 2, and 2 keeps a model without the third
  // motion to the first two.
  const Motion& motion = kMotions[Random::Whole(0, m_aniEvent->HasAni(eAnimation::LobbyTouchMotion03) ? 3 : 2)];
  mCurAni = motion.body;
  PlayWithFace(motion.body, motion.face);
  mCheckTime = mAniRandTime;
}
