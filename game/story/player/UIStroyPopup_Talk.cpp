/*
 * Plays the spoken lines and the music of a story, and drives the post-processing effects over the
 * screen. Speak shows the speaker, starts voices or typing sounds, levels the music and works out
 * m_delay. PlayMusic sets the two volumes between which LevelMusic later switches from line to
 * line. The shake's edge and the colour pulse are settings of one post-process volume, and both
 * write its weight.
 */
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/app/Utility.h"
#include "game/app/VoiceMgr.h"
#include "game/data/FSaveData.h"
#include "game/story/player/UIStoryCharUnit.h"
#include "game/story/player/UIStroyPopup.h"

// ---- Lines

void UIStroyPopup::Speak() {
  ShowSpeaker();
  const bool textOnly = m_row.Value4 == "TEXT_ONLY";
  if (textOnly) MoveMouths();
  if (!m_row.Voice.empty()) {
    // The voices start here, and their mean length is the wait in auto mode. A TEXT_ONLY line
    // waits for its reading time instead: 3 seconds of voice and an extra of 1 make 4.
    const float heard = SpeakVoices();
    LevelMusic(true);
    if (_bAuto) m_delay = (textOnly ? ReadingTime() : heard) + GetAutoCharVoice();
    return;
  }
  if (textOnly) {
    if (_bAuto) m_delay = ReadingTime();
  } else if (!m_NoneKeyboardSnd) {
    // The typing sound lasts as long as the delay. A reading time of 4 gives 5.5 seconds, or 3.5
    // with the fast sound. This is set outside auto mode too.
    m_delay = ReadingTime() * (m_FastKeyboardSnd ? 0.5f : 1) + 1.5f;
    PlayKeyboardSound(m_delay);
  }
  LevelMusic(false);
  if (_bAuto) m_delay += GetAutoNarration();
}

// Each speaker has a voice; those without one come from nowhere. Gives the mean length.
float UIStroyPopup::SpeakVoices() {
  // Voices and speakers are matched by position. Voice must not be empty, which Speak checks,
  // because the sum is divided by the number of voices.
  const std::vector<std::string> voices = Split(m_row.Voice, ','), speakers = Split(m_row.Value3, ',');
  float total = 0;
  for (std::size_t i = 0; i < voices.size(); ++i) {
    if (voices[i].empty()) continue;
    const bool named = i < speakers.size() && !speakers[i].empty();
    UIStoryCharUnit* speaker = named ? FindCharacter(speakers[i]) : nullptr;
    // A named speaker who isn't there stays silent; only a voice without a name is played from
    // nowhere.
    if (named && !speaker) continue;
    const float length = speaker ? speaker->PlayVoice(m_row.BundlePath, voices[i]) : 0;
    total += length;
    // No length means that the character played nothing, so VoiceMgr plays the voice instead.
    if (length > 0) continue;
    const VoiceMgr::SoundInfo sound =
        VoiceMgr::Instance().PlayStory(m_row.BundlePath, voices[i], FSaveData::Instance().GetVoiceVolume());
    if (sound && sound->clip) total += sound->clip->length();
  }
  return total / static_cast<float>(voices.size());
}

// The music goes down for a voice, and comes back behind it.
void UIStroyPopup::LevelMusic(bool voiced) {
  const float level = voiced ? m_talkBGMVolume : m_originBGMVolume, now = m_bgmAudioSource->volume;
  // A voice may only lower the music and its end only raise it: with a talk level of 0.3, music at
  // 0.2 is left alone. Fades are stopped first, or a running one could overwrite the new volume.
  if (voiced ? now <= level : now >= level) return;
  StopMusicFades();
  m_bgmAudioSource->volume = SoundManager::Instance().GetVolume(SoundManager::eSoundType::Primary, level);
}

void UIStroyPopup::MoveMouths() {
  // All speakers of the row share the one time and height; names that aren't found are passed
  // over.
  const std::vector<std::string> numbers = Split(m_row.Value5, ',');
  if (numbers.size() < 2) return Report("the mouth needs a time and a height");
  for (const std::string& name : Split(m_row.Value3, ','))
    if (UIStoryCharUnit* speaker = FindCharacter(name))
      speaker->PlayTextOnly(kTalkTextLabel.get(), Utility::SafeParse(numbers[0]), Utility::SafeParse(numbers[1]));
}

void UIStroyPopup::PlayMusic() {
  const std::vector<std::string> levels = Split(m_row.Value3, ',');
  // "0.8,0.3" sets the normal level to 0.8 and the talk level to 0.3. A single number keeps both
  // earlier levels, and an empty field sets them to 0.
  if (m_row.Value3.empty()) {
    m_originBGMVolume = m_talkBGMVolume = 0;
  } else if (levels.size() > 1) {
    m_originBGMVolume = Utility::SafeParse(levels[0]);
    m_talkBGMVolume = Utility::SafeParse(levels[1]);
  }
  StopMusicFades();
  if (m_row.Value1 == "PLAY" || m_row.Value1 == "FADE_IN")
    PlayBGM(LoadSound(m_row.Value2), m_row.Pos, m_row.Value1 == "FADE_IN", m_row.Time);
  else if (m_row.Value1 == "FADE_OUT")
    StopBGM(m_row.Pos, true, m_row.Time);
}

// ---- The look of the screen

Look::Setting* UIStroyPopup::FindSetting(Look::Kind kind) const {
  // Null both without a look and without that setting in it, so callers have to test the result.
  return kPostProcessVolume->look ? kPostProcessVolume->look->Find(kind) : nullptr;
}

// With a dark edge around the screen
void UIStroyPopup::OnShake(bool begins) {
  Look::Setting* edge = FindSetting(Look::Kind::Vignette);
  if (!edge) return;
  kPostProcessVolume->weight = begins ? 1 : 0;
  edge->active = begins;
}

void UIStroyPopup::PulseColour() {
  m_row.Next = +eNEXTTYPE::TIMENEXT;
  const std::vector<std::string> parts = Split(m_row.Value1, ',');
  // A fourth number is optional and counts as 1. Pos is the number of pulses, cut to a whole one.
  if (parts.size() < 3) return Report("a colour needs three numbers");
  Look::Setting* grading = FindSetting(Look::Kind::Grading);
  if (!grading) return;
  grading->filter = {Utility::SafeParse(parts[0]), Utility::SafeParse(parts[1]), Utility::SafeParse(parts[2]),
                     parts.size() > 3 ? Utility::SafeParse(parts[3]) : 1};
  Run(TweenPostProcessColorGrading(m_row.Time, static_cast<int>(m_row.Pos)), "TweenPostProcessColorGrading");
}

Routine UIStroyPopup::TweenPostProcessColorGrading(float ftime, int loopIdx) {
  Look::Setting* grading = FindSetting(Look::Kind::Grading);
  if (!grading) co_return;
  grading->active = true;
  // Each pulse has a rising and a falling half: 4 seconds with 2 pulses make four phases of 1
  // second. Without pulses no phase runs.
  const float half = loopIdx > 0 ? ftime / static_cast<float>(loopIdx) * 0.5f : 0;
  for (int phase = 0; phase < loopIdx * 2; ++phase) {  // up and down by turns
    const double end = Clock::GameTime() + half;
    // The test of half keeps a time of 0 from dividing by zero; the phases then pass without a
    // frame. The time left falls from 1 to 0, so even phases raise the weight and odd ones lower
    // it.
    while (Clock::GameTime() <= end && half > 0) {
      const float left = Clamp01(static_cast<float>(end - Clock::GameTime()) / half);
      kPostProcessVolume->weight = phase % 2 == 0 ? 1 - left : left;
      co_yield NextFrame();
    }
  }
  grading->active = false;
  kPostProcessVolume->weight = 0;
}
