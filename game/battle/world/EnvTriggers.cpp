#include "engine/animation/Clip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/render/Material.h"
#include "engine/render/ModelPart.h"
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
      m_audioSrc->volume = std::max(0.f, m_audioSrc->volume - kFadePerSecond * Clock::kStepTime);
    }
    m_audioSrc->Stop();
  }

  Ref<SoundSource> m_audioSrc;
};
DESCRIBE(EnvSndTrigger, clip)
REGISTER_CLASS(EnvSndTrigger)

// Plays a clip when the heroine comes for the first time, and changes the place behind it.
class EnvironmentOnTrigger : public Component {
  CLASS(EnvironmentOnTrigger, Component)
 public:
  struct sChangeMaterialObject {
    Ref<ModelPart> Mesh;
    Colour Color{1, 1, 1, 1};
    float Emission = 0;
  };

  Ref<ClipPlayer> Ani;
  Ref<Clip> AniClip;
  std::vector<sChangeMaterialObject> ChangeMtrlObjects;
  std::vector<Ref<SceneObject>> Effects;
  bool On = false;  // what becomes of the effects

  void OnCreated() override {
    for (const sChangeMaterialObject& change : ChangeMtrlObjects)
      if (auto* player = change.Mesh ? change.Mesh->Own<ClipPlayer>() : nullptr) player->playOnLive = false;
    for (const Ref<SceneObject>& effect : Effects)
      if (effect) effect->SwitchOn(false);
    mBoxCol = Own<BoxShape>();
    if (mBoxCol) mBoxCol->SwitchOn(true);
  }
  void OnTriggerBegin(const Touch& touch) override {
    if (touch.otherObject.tag != "Player" || !mBoxCol || !mBoxCol->switchedOn()) return;
    mBoxCol->SwitchOn(false);
    float seconds = 0;
    if (Ani && AniClip) {
      Ani->Remove(AniClip->name);
      Ani->Add(AniClip.get(), AniClip->name);
      Ani->Play(AniClip->name);
      seconds = AniClip->length();
    }
    Later("OnTrigger", seconds + 0.1f, &EnvironmentOnTrigger::OnTrigger);
  }
  void OnTrigger() {
    for (const sChangeMaterialObject& change : ChangeMtrlObjects) {
      if (!change.Mesh) continue;
      if (auto* player = change.Mesh->Own<ClipPlayer>()) player->Play();
      Material* material = change.Mesh->MaterialAt(0);
      if (!material) continue;
      if (material->Has("_Color")) material->Set("_Color", change.Color);
      if (material->Has("_Emission_power")) material->Set("_Emission_power", change.Emission);
    }
    for (const Ref<SceneObject>& effect : Effects)
      if (effect) effect->SwitchOn(On);
  }

 private:
  Ref<BoxShape> mBoxCol;
};
DESCRIBE(EnvironmentOnTrigger::sChangeMaterialObject, Mesh, Color, Emission)
DESCRIBE(EnvironmentOnTrigger, Ani, AniClip, ChangeMtrlObjects, Effects, On)
REGISTER_CLASS(EnvironmentOnTrigger)

}  // namespace
