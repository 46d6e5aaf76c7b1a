/*
 * Plays a looping sound while an object tagged Player is inside a trigger, and lets it fade when
 * that object leaves. The component makes its own SoundSource when it is created, and both trigger
 * calls and the fade share it.
 */
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Clock.h"
#include "game/data/FSaveData.h"

namespace {

// Loops a sound while the heroine is inside.
class EnvSndTrigger : public Component {
  CLASS(EnvSndTrigger, Component)
 public:
  Ref<SoundClip> clip;

  void OnCreated() override {
    m_audioSrc = object().Attach<SoundSource>();
    m_audioSrc->playOnLive = false;
    m_audioSrc->volume = FSaveData::Instance().GetSEVolume();
    m_audioSrc->loops = true;
  }
  void OnTriggerBegin(const Touch& touch) override {
    if (touch.otherObject.tag != "Player") return;
    m_audioSrc->clip = clip;
    // Read again at each entry: the setting may have changed, and a finished fade has left the
    // volume at 0.
    m_audioSrc->volume = FSaveData::Instance().GetSEVolume();
    m_audioSrc->Play();
  }
  void OnTriggerEnd(const Touch& touch) override {
    if (touch.otherObject.tag == "Player") Run(FadeOut(), "FadeOut");
  }

 private:
  Routine FadeOut() {
    constexpr float kFadePerSecond = 0.6f;
    while (m_audioSrc->volume > 0) {
      co_yield NextStep();
      // From full volume, 1, the fade takes about 1.7 seconds.
      m_audioSrc->volume = std::max(0.f, m_audioSrc->volume - kFadePerSecond * Clock::kStepTime);
    }
    m_audioSrc->Stop();
  }

  Ref<SoundSource> m_audioSrc;
};
DESCRIBE(EnvSndTrigger, clip)
REGISTER_CLASS(EnvSndTrigger)

}  // namespace
