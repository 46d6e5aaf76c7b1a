/*
 * Plays the music and sounds of a story, shows its effects, shakes its screen, and takes over the
 * game's music until it is given back. Music has a single looping source, which SetAudioSources
 * makes and which must exist before PlayBGM or StopBGM; sound effects have sources of their own in
 * m_seAudioSources. Clips and effect objects are kept under the names that rows give them, so
 * later rows can stop or show them again. Fades and shakes are routines that work frame by frame,
 * while the call that began them returns at once.
 */
#include <algorithm>

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/data/FSaveData.h"
#include "game/story/player/StoryPlayer.h"

using eSoundType = SoundManager::eSoundType;

static float VolumeOf(eSoundType type, float level) {
  return SoundManager::Instance().GetVolume(type, level);
}

SoundClip* StoryPlayer::LoadSound(const std::string& path) const {
  auto* clip = ResourceMgr::Instance().LoadFromAssetBundle<SoundClip>("sound", path);
  // The caller still gets the null and has to check it.
  if (!clip) Report("there is no sound " + path);
  return clip;
}

// ---- The game's music makes way for that of the story.

void StoryPlayer::TakeOverMusic() {
  SoundManager& sounds = SoundManager::Instance();
  // Only the first call remembers the music; a later one must not replace it before it was given
  // back.
  if (!m_prevBGM) m_prevBGM = sounds.GetBgm();
  if (m_prevBGM) sounds.StopBgm();
}
void StoryPlayer::GiveBackMusic() {
  // Outside the lobby the clip stays remembered, so a later call can still give it back. Once that
  // is done it is forgotten, and the next story takes over whatever plays then.
  if (!m_prevBGM || AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) return;
  SoundManager::Instance().PlayBgm(m_prevBGM.get(), 1);
  m_prevBGM = nullptr;
}

static SoundSource* AddSource(SceneObject& object, eSoundType type) {
  auto* source = object.Attach<SoundSource>();
  source->playOnLive = false;
  // Silent until PlayBGM, a fade or GetSEAudiosouce sets the volume.
  source->volume = 0;
  source->group = SoundManager::Instance().GetAudioMixer(type);
  return source;
}

void StoryPlayer::SetAudioSources() {
  if (!m_bgmAudioSource) {
    m_bgmAudioSource = AddSource(object(), m_manner.music);
    m_bgmAudioSource->loops = true;
  }
  m_bgmAudioSource->Stop();
  m_bgmAudioSource->clip = nullptr;
  // With the names gone, looping sounds of an earlier story no longer keep new ones of the same
  // name from starting.
  m_dicSoundEffects.Clear();
  for (const Ref<SoundSource>& source : m_seAudioSources) {
    source->Stop();
    source->clip = nullptr;
    source->loops = false;
    source->volume = 0;
  }
}

// Both fades write the same volume and would pull against each other, so StopBGM halts them before
// it starts its own.
void StoryPlayer::StopMusicFades() {
  Halt(m_crBGMFadeIn);
  Halt(m_crBGMFadeOut);
}

void StoryPlayer::PlayBGM(SoundClip* ac, float volume, bool bFadeIn, float duration) {
  // Music that already plays isn't begun anew; only its volume changes.
  const bool goesOn = ac && m_bgmAudioSource->clip == ac && m_bgmAudioSource->Sounding();
  if (!goesOn) m_bgmAudioSource->clip = ac;
  if (bFadeIn) return Run(FadeINBGMAudio(volume, duration), m_crBGMFadeIn);
  m_bgmAudioSource->volume = VolumeOf(m_manner.music, volume);
  if (!goesOn) m_bgmAudioSource->Play();
}
void StoryPlayer::StopBGM(float volume, bool bFadeOut, float duration) {
  StopMusicFades();
  if (bFadeOut)
    Run(FadeOutBGMAudio(volume, duration), m_crBGMFadeOut);
  else
    m_bgmAudioSource->Stop();
}

// Fades have a speed of their own, however long their row wants them to take.
Routine StoryPlayer::FadeINBGMAudio(float target, float) {
  if (!m_bgmAudioSource->Sounding()) m_bgmAudioSource->Play();
  // At 0.3 a second, from silence to 0.6 takes 2 seconds. The line behind the loop takes back what
  // the last frame added too much, and it also brings a volume that was above the target straight
  // down to it.
  while (m_bgmAudioSource->volume < VolumeOf(m_manner.music, target)) {
    m_bgmAudioSource->volume += Clock::FrameTime() * m_manner.musicFade;
    co_yield NextFrame();
  }
  m_bgmAudioSource->volume = VolumeOf(m_manner.music, target);
}
Routine StoryPlayer::FadeOutBGMAudio(float target, float) {
  constexpr float kSilent = 0.05f;
  while (m_bgmAudioSource->volume > VolumeOf(m_manner.music, target)) {
    m_bgmAudioSource->volume -= Clock::FrameTime() * m_manner.musicFade;
    // Below this the rest is skipped, and the volume goes to the target in one step. The source
    // isn't stopped: it plays on at that volume, so PlayBGM with the same clip goes on from there.
    if (m_bgmAudioSource->volume <= kSilent) break;
    co_yield NextFrame();
  }
  m_bgmAudioSource->volume = VolumeOf(m_manner.music, target);
}

// ---- Sound effects

SoundSource* StoryPlayer::GetSEAudiosouce(SoundClip* ac) {
  // A clip that still sounds keeps its source; any other gets a new one, so different sounds can
  // overlap.
  for (const Ref<SoundSource>& source : m_seAudioSources)
    if (source->clip == ac && source->Sounding()) return source.get();
  SoundSource* source = AddSource(object(), eSoundType::FX);
  source->clip = ac;
  source->volume = VolumeOf(eSoundType::FX, FSaveData::Instance().GetSEVolume());
  m_seAudioSources.emplace_back(source);
  return source;
}

// One fade at a time: two would hold each other up.
void StoryPlayer::FadeEffect(const SoundSource* source, Routine fade) {
  // The place in the list makes the name, so the third source fades as "FadeEffect2" and the
  // others fade beside it. The source must be in the list, and the list must keep its order while
  // fades run.
  const auto at = std::ranges::find(m_seAudioSources, source, [](const auto& each) { return each.get(); });
  Run(std::move(fade), "FadeEffect" + std::to_string(at - m_seAudioSources.begin()));
}

void StoryPlayer::PlaySE(SoundClip* ac, float volume, bool bFadeIn, bool bLoop) {
  if (!ac) return;
  SoundSource* source = GetSEAudiosouce(ac);
  source->loops = bLoop;
  if (bFadeIn)
    FadeEffect(source, FadeInSEAudio(source, volume));
  else
    source->Play();
}
void StoryPlayer::StopSE(SoundClip* ac, float volume, bool bFadeOut) {
  for (const Ref<SoundSource>& source : m_seAudioSources) {
    // Sources that were reset have no clip, so a null would match all of them.
    if (!ac || source->clip != ac) continue;
    if (bFadeOut)
      FadeEffect(source.get(), FadeOutSEAudio(source, volume));
    else
      source->Stop();
  }
}
// The Ref comes by value because the routine lives on after its caller has returned.
Routine StoryPlayer::FadeInSEAudio(Ref<SoundSource> ao, float target) {
  if (!ao->Sounding()) ao->Play();
  while (ao->volume < VolumeOf(eSoundType::FX, target)) {
    ao->volume += Clock::FrameTime() * m_manner.effectFade;
    co_yield NextFrame();
  }
  ao->volume = VolumeOf(eSoundType::FX, target);
}
Routine StoryPlayer::FadeOutSEAudio(Ref<SoundSource> ao, float target) {
  while (ao->volume > VolumeOf(eSoundType::FX, target)) {
    ao->volume -= Clock::FrameTime() * m_manner.effectFade;
    co_yield NextFrame();
  }
  ao->volume = VolumeOf(eSoundType::FX, target);
}

void StoryPlayer::PlayEffectSound() {
  const bool loops = m_row.Value3 == "LOOP";
  // A looping sound starts once for each name, which stays known until SetAudioSources clears it.
  if (loops && m_dicSoundEffects.Contains(m_row.Value1)) return;
  SoundClip* clip = LoadSound(m_row.Value2);
  if (!clip) return;
  // The first clip under a name stays, and SE_STOP looks it up there.
  if (Ref<SoundClip>& known = m_dicSoundEffects[m_row.Value1]; !known) known = clip;
  if (m_row.Value4 == "FADE_OUT")
    StopSE(clip, m_row.Pos, true);
  else
    PlaySE(clip, m_row.Pos, m_row.Value4 == "FADE_IN", loops);
}

// ---- Effects over the screen

SceneObject* StoryPlayer::AddEffect(const std::string& effName, const std::string& bundlePath) {
  // The object may have been removed since, which leaves an empty Ref; then it is made again.
  if (const Ref<SceneObject>* known = m_dicEffects.Find(effName); known && *known) return known->get();
  const std::string path = Replaced(bundlePath, " ", "");
  SceneObject* effect =
      ResourceMgr::Instance().CreateFromAssetBundle(LowerCase(Utility::GetFolderFromPath(path)), path + ".prefab");
  if (!effect) return nullptr;
  // Off until PlayEffect has put it in its place, or it would show up elsewhere first.
  effect->SwitchOn(false);
  effect->HangUnder(&object(), false);
  Utility::InitTransform(*effect);
  effect->SetLayer(+eLayer::UI);
  m_dicEffects[effName] = effect;
  return effect;
}

static bool ThreeNumbers(const std::string& text, Vec3& numbers) {
  const std::vector<std::string> parts = Split(Replaced(text, " ", ""), ',');
  // "1, 2, 3" gives three numbers; "1,2" gives false and leaves the result as it was, so
  // GetPosition and GetRotation fall back to their default values.
  if (parts.size() != 3) return false;
  numbers = {Utility::SafeParse(parts[0]), Utility::SafeParse(parts[1]), Utility::SafeParse(parts[2])};
  return true;
}
Vec3 StoryPlayer::GetPosition(const std::string& pos) {
  Vec3 position;
  ThreeNumbers(pos, position);
  return position;
}
Quat StoryPlayer::GetRotation(const std::string& rot) {
  Vec3 angles;
  return ThreeNumbers(rot, angles) ? Euler(angles) : Quat();
}

void StoryPlayer::PlayEffect() {
  SceneObject* effect = AddEffect(m_row.Value1, m_row.Value2);
  if (!effect) return Report("there is no effect " + m_row.Value2);
  if (m_row.Value3 == "SCREEN_UP") {
    // One screen height above the middle of its parent; Value4 and Value5 don't count here.
    effect->SetLocalPosition({0, static_cast<float>(Screen::Height()), 0});
  } else {
    effect->SetLocalPosition(GetPosition(m_row.Value4));
    effect->SetLocalRotation(GetRotation(m_row.Value5));
  }
  effect->SwitchOn(false);
  effect->SwitchOn(true);  // from its beginning
}

void StoryPlayer::EffListRemove() {
  m_dicEffects.ForEach([](const std::string&, const Ref<SceneObject>& effect) {
    // Some may be gone already. The map is cleared behind this, so the next AddEffect loads
    // afresh.
    if (effect) RemoveNow(effect.get());
  });
  m_dicEffects.Clear();
}

// ---- Shaking

void StoryPlayer::ShakeAll(float duration) {
  Run(ShakeObject(&object(), duration, m_manner.shake));
}
void StoryPlayer::SkakeTalkObject(SceneObject* target, float duration, float) {
  Run(ShakeObject(target, duration, m_manner.shake));
}
Routine StoryPlayer::ShakeObject(Ref<SceneObject> target, float duration, float amount) {
  OnShake(true);
  // Each shift starts from here and not from the last one, so the target doesn't wander off, and
  // it ends where it began.
  const Vec3 rest = target->local().position;
  // The target is asked for every time, as it can be removed between two frames. A duration of 0
  // still shakes for one frame.
  for (float timer = 0; timer <= duration && target; timer += Clock::FrameTime()) {
    const Vec2 shift = Random::InUnitDisc() * amount;
    target->SetLocalPosition(rest + Vec3{shift.x, shift.y, 0});
    co_yield NextFrame();
  }
  if (target) target->SetLocalPosition(rest);
  OnShake(false);
}

// ---- The stage's cover goes when the story's first picture is ready.

void StoryPlayer::GameOffPopupHide() {
  FComponent* cover = _manager ? _manager->GetActiveUI("GameOffPopup") : nullptr;
  if (cover) cover->SetUIActive(false, false);
}
void StoryPlayer::RetimeCover(float seconds) {
  if (!_manager || !_manager->IsActiveUI("GameOffPopup")) return;
  // Only the latest time counts: a call due in 3 seconds gives way to one due in 1, or the other
  // way round.
  DropCalls("GameOffPopupHide");
  Later("GameOffPopupHide", seconds, &StoryPlayer::GameOffPopupHide);
}
