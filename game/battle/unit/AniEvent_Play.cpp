#include "engine/animation/StatePlayer.h"
#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(AniEvent)

void AniEvent::Init(Unit* owner, const std::string& folder, const std::string&) {
  m_owner = owner;
  m_ani = Below<StatePlayer>(true);
  std::string model = Replaced(Replaced(owner->object().name, "(Clone)", ""), "_aos", "");
  if (m_ani)
    m_ani->states = ResourceMgr::Instance().LoadFromAssetBundle<StateSet>(
        "unit", "Unit/" + folder + "/" + model + "/" + model + ".controller");
}

bool AniEvent::LoadEvent(std::string_view eventFile, std::string_view) {
  AniEventFile file;
  std::string error;
  m_states.clear();
  m_current = nullptr;
  if (!file.Read(eventFile, error)) {
    LogError(object().name + ": " + error);
    return false;
  }
  for (AniEventFile::State& stored : file.states) {
    State& state = m_states.emplace_back();
    state.info = stored.info;
    for (const sStoredEvent& event : stored.events) state.events.push_back(std::make_shared<sEvent>(event));
    if (!m_ani || !m_ani->states) continue;
    for (const Ref<Clip>& clip : m_ani->states->clips)
      if (clip && clip->name == stored.info.clipName && !state.clip) state.clip = clip;
  }
  return true;
}

SceneObject* AniEvent::GetBoneByName(std::string_view name) const {
  return object().FindBelow(name);
}

const AniEvent::State* AniEvent::Find(eAnimation type) const {
  std::string_view name = NameOf(type);
  for (const State& state : m_states)
    if (state.info.stateName == name) return state.clip ? &state : nullptr;
  return nullptr;
}
const Clip* AniEvent::GetAniClip(eAnimation type) const {
  const State* state = Find(type);
  return state ? state->clip.get() : nullptr;
}

float AniEvent::PlayAni(eAnimation type, bool crossFade, float duration, float from, int layer) {
  if (!m_ani || m_states.empty()) return 0;
  if (!(aniSpeed() > 0 && type == m_curAniType && IsAniPlaying(type, false) == eAniPlayingState::Playing)) {
    StopAni(m_curAniType);
    m_ani->speed = m_aniSpeed;
    m_curAniType = type;
    m_current = const_cast<State*>(Find(type));
    if (!m_current) return 0;
    m_loopCount = 0;
    m_normalizedTime = from;
    m_startAni = true;
    if (crossFade)
      m_ani->BlendTo(NameOf(type), m_aniSpeed * duration, layer, from);
    else
      m_ani->Play(NameOf(type), layer, from);
  }
  return m_current->clip->length();
}

void AniEvent::StopAni(eAnimation type) {
  if (!m_ani || type == eAnimation::None || !m_current) return;
  StopEvent(m_current->events, false, false);
  Clear(false);
}

void AniEvent::Clear(bool all) {
  if (all)
    for (State& state : m_states) StopEvent(state.events, false, true);
  m_curAniType = eAnimation::None;
  m_current = nullptr;
  if (m_ani) m_ani->speed = 0;
  m_startAni = false;
}

eAniPlayingState AniEvent::IsAniPlaying(eAnimation type, bool) const {
  if (!m_ani) return eAniPlayingState::None;
  std::string_view name = NameOf(type);
  if (StatePlayer::Moment now = m_ani->Current(); now.state == name) {
    if (!m_current) return eAniPlayingState::None;
    return !m_current->clip->loops && normalizedTime() >= 0.99f ? eAniPlayingState::End : eAniPlayingState::Playing;
  }
  if (m_ani->Next().state == name) return eAniPlayingState::Blending;
  return m_current && m_startAni && type == m_curAniType ? eAniPlayingState::Playing : eAniPlayingState::None;
}

float AniEvent::GetCutFrameLength(eAnimation type) const {
  const State* state = Find(type);
  return state ? state->info.cutFrame / state->clip->frameRate : 0;
}
float AniEvent::GetCurCutFrameLength() const {
  return m_current ? m_current->info.cutFrame / m_current->clip->frameRate : 0;
}

float AniEvent::aniSpeed() const {
  return m_ani ? m_ani->speed : 1;
}
void AniEvent::SetAniSpeed(float speed, bool) {
  m_aniSpeed = speed;
  if (m_ani) m_ani->speed = speed;
}
void AniEvent::PauseFrame() {
  m_pauseFrame = true;
  if (m_ani) m_ani->speed = 0;
}
void AniEvent::Resume() {
  m_pauseFrame = false;
  if (m_ani) m_ani->speed = m_aniSpeed;
}
