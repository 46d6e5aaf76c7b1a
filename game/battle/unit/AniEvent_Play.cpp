/*
 * Plays a unit's animations and answers how far they have come. Init finds the body and face
 * players, loads their states and notes the root bone, so it must come before PlayAni. PlayAni
 * stops the old animation, then sets m_curAniType, m_curAniClip and m_current, which the queries
 * and the event clock share, and Clear empties them. m_aniSpeed is the speed that is wanted, while
 * the player's own speed falls to 0 in a pause. Root motion hands the movement of the root bone
 * over to the parent object.
 */
#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StatePlayer.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/effects/Particles.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(AniEvent)

static StateSet* LoadStates(const std::string& path) {
  return ResourceMgr::Instance().LoadFromAssetBundle<StateSet>("unit", path + ".controller");
}

void AniEvent::Init(Unit* owner, const std::string& folder, const std::string& faceAniControllerPath) {
  m_owner = owner;
  // "Hound_aos(Clone) 2" has the files of "Hound".
  std::string model = Replaced(Replaced(owner->object().name, "(Clone)", ""), "_aos", "");
  // For "Hound_aos(Clone) 2" the steps give "Hound_aos 2", "Hound 2" and, cut at the first space,
  // "Hound". A name without a space stays whole, since substr takes npos as the rest.
  model = model.substr(0, model.find(' '));
  std::string path = "Unit/" + folder + "/" + model + "/";
  m_path = path + model;

  std::vector<StatePlayer*> players = object().BelowAll<StatePlayer>(true);
  // AniAcc sits in the same branch and would otherwise be taken for the body or the face, which
  // are told apart just by their order.
  std::erase(players, AniAcc.get());
  m_ani = players.empty() ? nullptr : players[0];
  m_faceAni = players.size() < 2 ? nullptr : players[1];
  // Stays empty when no states load. GetAniClip then finds nothing and PlayAni returns 0.
  m_aniClips.clear();
  if (m_ani) m_ani->states = LoadStates(m_path);
  if (m_ani && m_ani->states)
    for (const Ref<Clip>& clip : m_ani->states->clips)
      if (clip) m_aniClips.push_back({clip->name, clip});
  if (m_faceAni) {
    std::string face = faceAniControllerPath;
    // Without a given path the last letter of the model's name gives way to H, so "Hero_L" looks
    // for "Hero_H". The name must not be empty here, as substr would throw.
    if (face.empty()) face = path + Replaced(model, model.substr(model.size() - 1), "H");
    m_faceAni->states = LoadStates(face);
    m_faceAni->SetWeight(1, 0);
  }

  m_pauseFrame = m_startAni = false;
  m_aniSpeed = 1;
  m_normalizedTime = 0;
  m_root = object().Child("root");
  if (!m_root) m_root = object().Child("Bip001");
  // Reset turns the root back to this rotation after root motion.
  if (m_root) m_originalRootRot = m_root->local().rotation;
  m_crFlash = {};
}

void AniEvent::OnDestroyed() {
  for (const sState& state : m_dicAniEvent) RemoveObjects(state.events);
}

// Looks up by state name. The result points into m_dicAniEvent, and m_current keeps such a
// pointer, so the entries must stay in place while an animation runs.
const AniEvent::sState* AniEvent::Find(eAnimation type) const {
  if (type == eAnimation::None) return nullptr;
  std::string_view name = NameOf(type);
  auto found = std::find_if(m_dicAniEvent.begin(), m_dicAniEvent.end(),
                            [&](const sState& state) { return state.info.stateName == name; });
  return found == m_dicAniEvent.end() ? nullptr : &*found;
}
// States that share a clip share the events of the first of them.
const AniEvent::sState* AniEvent::FindPlayed(eAnimation type) const {
  // Null also when the clip isn't loaded. The state returned can be another than the one asked
  // for, so m_current->info may carry the frames of the first state with that clip.
  const sState* named = Find(type);
  if (!named || !GetAniClip(type)) return nullptr;
  for (const sState& state : m_dicAniEvent)
    if (state.info.clipName == named->info.clipName) return &state;
  return nullptr;
}
Clip* AniEvent::GetAniClip(eAnimation type) const {
  const sState* state = Find(type);
  if (!state) return nullptr;
  for (const sAnimationClip& clip : m_aniClips)
    if (clip.Name == state->info.clipName) return clip.Clip.get();
  return nullptr;
}
const sAniInfo* AniEvent::GetAniInfo(std::string_view clipName) const {
  for (const sState& state : m_dicAniEvent)
    if (state.info.clipName == clipName) return &state.info;
  return nullptr;
}
const sAniInfo* AniEvent::GetAniInfo(eAnimation type) const {
  const sState* state = Find(type);
  return state ? &state->info : nullptr;
}
const EventList* AniEvent::GetAniEvent(std::string_view clipName) const {
  for (const sState& state : m_dicAniEvent)
    if (state.info.clipName == clipName) return &state.events;
  return nullptr;
}

// Returns the clip's length in seconds, or 0 if there is nothing to play. Asking again for an
// animation that is still playing leaves it running; one that is over or paused starts anew.
float AniEvent::PlayAni(eAnimation type, bool crossFade, float duration, float from, int layer) {
  if (!m_ani || m_dicAniEvent.empty()) return 0;
  if (type == m_curAniType && m_ani->speed > 0 && IsAniPlaying(type) == eAniPlayingState::Playing)
    return m_curAniClip->length();

  // Needs the old m_current to stop its events, so it comes before the fields change. It also sets
  // the player's speed to 0 through Clear, which is why the speed is set after it.
  StopAni(m_curAniType);
  m_ani->speed = m_aniSpeed;
  m_held = false;
  // Tells a CheckEvent that is running, and whose event led here, to leave its loop.
  ++m_plays;
  m_curAniType = type;
  m_curAniClip = GetAniClip(type);
  if (!m_curAniClip) return 0;
  m_current = FindPlayed(type);
  m_loopCount = 0;
  m_normalizedTime = from;
  m_startAni = true;
  // Marks events up to the starting point as fired; the next CheckEvent would otherwise play them
  // all at once.
  if (from > 0) PassBeforeEvent(from);

  std::string_view state = NameOf(type);
  if (crossFade) {
    m_ani->BlendTo(state, m_aniSpeed * duration, layer, from);
    // AniAcc follows with the same state and start, but on layer 0 whatever layer the body uses.
    if (AniAcc) AniAcc->BlendTo(state, m_aniSpeed * duration, 0, from);
  } else {
    m_ani->Play(state, layer, from);
    if (AniAcc) AniAcc->Play(state, 0, from);
  }
  return m_curAniClip->length();
}

// The type is just a guard: anything but None stops the animation that is running, whichever it
// is. _Color goes back even if nothing is playing.
void AniEvent::StopAni(eAnimation type) {
  Restore("_Color");
  if (!m_ani || type == eAnimation::None || !m_current) return;
  // Switches off the effects without keep. It has to precede Clear, which drops m_current.
  StopEvent(m_current->events, false, false);
  Clear(false);
}

// With all set, the events of the other states are stopped too and kept effects go off. Without it
// just the running animation is forgotten, and StopAni has dealt with its events by then.
void AniEvent::Clear(bool all) {
  if (all) {
    m_pauseFrame = false;
    EndFlash();  // who goes off in it would still be white when it comes back
    for (const sState& state : m_dicAniEvent) StopEvent(state.events, false, true);
  }
  ++m_plays;
  m_curAniType = eAnimation::None;
  m_current = nullptr;
  m_curAniClip = nullptr;
  if (m_ani) m_ani->speed = 0;
  m_startAni = m_held = false;
  m_normalizedTime = 0;
}

void AniEvent::PlayFaceAni(eFaceAnimation type, int layer) {
  if (type != eFaceAnimation::None && m_faceAni) m_faceAni->Play(NameOf(type), layer);
}

void AniEvent::SampleAnimation(eAnimation type, float time) {
  Clip* clip = GetAniClip(type);
  if (!clip || !m_ani) return;
  // Turns seconds into a share of the clip: 0.5 in a clip of 2 seconds gives 0.25. The lower bound
  // avoids dividing by zero. m_current isn't touched, so no events fire.
  m_ani->Play(NameOf(type), 0, time / std::max(clip->length(), 1e-3f));
  m_ani->ShowPose();
}

// The body's own time lags behind by up to a frame, so that the events' clock decides wherever it runs.
float AniEvent::TimeOf(eAnimation type) const {
  return type == m_curAniType ? m_normalizedTime : m_ani ? m_ani->Current().time : 0;
}
// The caller decides whether the time is up, and this adds what the player shows. The last line
// covers an animation just begun that the player hasn't taken up yet. After Clear there is no
// clip, so the answer is None even if the player still holds the state.
eAniPlayingState AniEvent::PlayingState(eAnimation type, bool over) const {
  if (!m_ani) return eAniPlayingState::None;
  std::string_view state = NameOf(type);
  if (m_ani->Current().state == state) {
    if (!m_curAniClip) return eAniPlayingState::None;
    return over ? eAniPlayingState::End : eAniPlayingState::Playing;
  }
  if (m_ani->Next().state == state) return eAniPlayingState::Blending;
  return m_curAniClip && m_startAni && type == m_curAniType ? eAniPlayingState::Playing : eAniPlayingState::None;
}
eAniPlayingState AniEvent::IsAniPlaying(eAnimation type, bool checkLoop) const {
  bool loops = m_curAniClip && m_curAniClip->loops;
  // A loop ends only for callers that pass checkLoop: at time 2.96 with m_loopCount 2 the share is
  // 0.96, which is End. The limit lies below the 0.99 at which CheckEvent counts the loop, so
  // there is time to see it.
  bool over = loops ? checkLoop && TimeOf(type) - static_cast<float>(m_loopCount) >= 0.95f : TimeOf(type) >= 0.99f;
  return PlayingState(type, over);
}
eAniPlayingState AniEvent::IsEndCutFrame(eAnimation type) const {
  // With cutFrame 30 and endFrame 60 the end comes at 0.5. Loops and animations without a cut
  // frame don't report End here.
  bool cut = m_current && m_current->info.cutFrame > 0 && m_curAniClip && !m_curAniClip->loops;
  return PlayingState(type, cut && TimeOf(type) >= m_current->info.cutFrame / m_current->info.endFrame);
}

bool AniEvent::IsLyingAni() const {
  using enum eAnimation;
  static constexpr eAnimation kLying[] = {FloatingHit, Floating, FloatingEnd, Down, DownHit, DownIdle, FloatingFall};
  return std::find(std::begin(kLying), std::end(kLying), m_curAniType) != std::end(kLying);
}
bool AniEvent::IsCurAnyAttackAni() const {
  if (!m_current || !m_curAniClip) return false;
  eAniPlayingState playing = IsAniPlaying(m_curAniType);
  // Blending still counts as attacking, since the events may already be due.
  if (playing == eAniPlayingState::None || playing == eAniPlayingState::End) return false;
  return std::any_of(m_current->events.begin(), m_current->events.end(),
                     [](auto& event) { return Utility::IsAnyAttack(event->behaviour); });
}

// In seconds: frame 15 at 30 frames a second gives 0.5. An unknown state or a clip that isn't
// loaded gives 0.
float AniEvent::GetCutFrameLength(eAnimation type) const {
  const sAniInfo* info = GetAniInfo(type);
  return info ? GetFrameLength(type, info->cutFrame) : 0;
}
float AniEvent::GetCutFrameNomalizedTime(eAnimation type) const {
  const sAniInfo* info = GetAniInfo(type);
  return info && info->endFrame > 0 && GetAniClip(type) ? info->cutFrame / info->endFrame : 0;
}
float AniEvent::GetCurCutFrameLength() const {
  return m_current && m_curAniClip ? m_current->info.cutFrame / m_curAniClip->frameRate : 0;
}
float AniEvent::GetFrameLength(eAnimation type, float frame) const {
  const Clip* clip = GetAniClip(type);
  return clip ? frame / clip->frameRate : 0;
}
float AniEvent::GetAniLength(eAnimation type) const {
  const Clip* clip = GetAniClip(type);
  return clip ? clip->length() : 0;
}
float AniEvent::GetAniEndFrame(eAnimation type) const {
  const Clip* clip = GetAniClip(type);
  return clip ? clip->length() * clip->frameRate : 0;
}

// The speed at this moment, so 0 in a pause, not the m_aniSpeed that comes back afterwards.
float AniEvent::aniSpeed() const {
  return m_ani ? m_ani->speed : 1;
}
// While Pause holds, the new speed is just remembered and Resume applies it. Effects of all states
// are changed, so one that starts later has the right rate too.
void AniEvent::SetAniSpeed(float speed, bool changeEffectSpeed) {
  if (!m_ani) return;
  m_aniSpeed = speed;
  if (!m_held) m_ani->speed = speed;
  if (!changeEffectSpeed) return;
  for (const sState& state : m_dicAniEvent)
    for (const std::shared_ptr<sEvent>& event : state.events)
      for (const std::shared_ptr<sEffect>& effect : event->effects)
        if (effect->ps)
          for (Particles* particles : effect->ps->object().BelowAll<Particles>(true)) particles->rate = speed;
}
// Pause and PauseFrame keep separate flags. ResumeFrame leaves the player stopped if Pause still
// holds, while Resume lifts both.
void AniEvent::Pause() {
  m_held = true;
  if (m_ani) m_ani->speed = 0;
}
void AniEvent::PauseFrame() {
  m_pauseFrame = true;
  if (m_ani) m_ani->speed = 0;
}
void AniEvent::ResumeFrame() {
  m_pauseFrame = false;
  if (m_ani && !m_held) m_ani->speed = m_aniSpeed;
}
void AniEvent::Resume() {
  m_held = false;
  ResumeFrame();
}
// A frame pause doesn't count. A player that Clear has stopped does, as its speed is 0 as well.
bool AniEvent::IsPause() const {
  return m_ani && !m_pauseFrame && m_ani->speed == 0;
}

void AniEvent::StartRootMotion() {
  if (!useRootMotion) return;
  mOffset = {};
  m_startRootMotion = true;
}
void AniEvent::EndRootMotion() {
  m_startRootMotion = false;
  Reset();
}
void AniEvent::Reset() {
  if (m_root) m_root->SetLocal({{}, m_originalRootRot});
  mOffset = {};
}
// Moves the unit by what the root bone has gained since the last call and sets the bone back to
// zero. If it stands at 0.3 and then at 0.5, the unit moves by 0.2 the second time.
void AniEvent::OnAfterFrame() {
  if (!useRootMotion || !m_startRootMotion || !m_root) return;
  Vec3 position = m_root->local().position;
  // Zero is what this method itself left, so the pose has brought nothing new. mOffset is kept,
  // and the next difference is still measured from the last real position.
  if (position == Vec3()) return;
  Vec3 way = position - mOffset;
  mOffset = position;
  m_root->SetLocalPosition({});
  SceneObject* unit = object().parent();
  // The way is in the unit's own directions and has to be turned into those of the world.
  if (unit) unit->SetPosition(unit->World().position + unit->World().rotation * way);
}
