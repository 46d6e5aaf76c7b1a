/*
 * Plays what an animation event shows and sounds: particles, sound effects, voices, and the
 * camera's setting and shake. Effects, sounds and voices carry a playAtOnce mark that is set when
 * they start, so repeated calls while the event is active don't start them again; the camera shake
 * has a mark of its own on the event. A starting effect leaves the model's hierarchy and is placed
 * once in the world, or moved every frame by a routine if it follows a bone. The owner's character
 * type chooses the channel for sounds and takes part in choosing the one for voices.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/effects/Particles.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"

void AniEvent::PlayEventParticles(const EffectList& effects, bool play) {
  for (const std::shared_ptr<sEffect>& effect : effects) {
    if (!effect->ps || effect->playAtOnce) continue;
    Particles& particles = *effect->ps;
    SceneObject& shown = particles.object();
    if (!play) {
      particles.Stop();
      shown.SwitchOn(false);
      continue;
    }
    // It stays in the world where it began, unless it follows its bone.
    effect->playAtOnce = true;
    shown.HangUnder(nullptr);
    Utility::SetLayer(&shown, Body().layer, true);
    // The particles run at the speed of the animation, so the two stay in step when it is sped up
    // or slowed down.
    particles.rate = m_aniSpeed;
    if (effect->attach)
      Run(UpdateParticlePos(effect));
    else if (effect->boneName == "None")
      PlaceAtFeet(*effect);
    else
      SetParticlePos(*effect, GetBoneByName(effect->boneName));
    shown.SwitchOn(true);
    if (effect->keep) EffectManager::Instance().RegisterStopEff(*effect, &object());
    particles.Play();
    if (auto* clips = shown.Own<ClipPlayer>()) clips->Play();
  }
}

// The object that fights; the model lies below it.
SceneObject& AniEvent::Body() const {
  return m_owner ? m_owner->object() : object();
}

void AniEvent::PlaceAtFeet(const sEffect& effect) const {
  constexpr float kAboveGround = 0.01f;  // so that the floor doesn't hide it
  const SceneObject& unit = object().parent() ? *object().parent() : object();
  // The base is the parent of this object, or the object itself when it has none. With ignoreY its
  // height gives way to the ground: ground at 2 and an offset of 0.5 upwards put the effect at
  // 2.51.
  Vec3 position = unit.World().position, offset = effect.addedPosition, angles = effect.addedRotation;
  if (effect.ignoreY && m_owner) position.y = m_owner->posOnGround.y + kAboveGround;
  // Without this the offset is measured along the world's axes, whichever way the unit faces.
  if (effect.followParentRot) {
    offset = unit.World().rotation * offset;
    angles += EulerAngles(unit.local().rotation);
  }
  effect.ps->object().SetPosition(position + offset);
  effect.ps->object().SetRotation(Euler(angles));
}

// Places the effect at the bone, or at the unit when there is no such bone. The bone's rotation
// comes first if it is wanted and the bone exists, then the unit's, otherwise only the added
// rotation counts.
void AniEvent::SetParticlePos(sEffect& effect, const SceneObject* bone) const {
  if (!effect.ps) return;
  const Place& unit = Body().World();
  Vec3 angles;
  if (bone && effect.useBoneRot)
    angles = EulerAngles(bone->World().rotation);
  else if (effect.followParentRot)
    angles = EulerAngles(unit.rotation);
  Vec3 position = bone ? bone->World().position : unit.position;
  // The offset turns with the unit even when the angles come from the bone, so a swinging bone
  // doesn't swing the offset around.
  effect.ps->object().SetPosition(position + unit.rotation * effect.addedPosition);
  effect.ps->object().SetRotation(Euler(angles + effect.addedRotation));
}

// The effect is taken by value because the routine outlives the call that starts it; its shared
// pointer keeps the effect alive between frames.
Routine AniEvent::UpdateParticlePos(std::shared_ptr<sEffect> effect) {
  Ref<SceneObject> bone = GetBoneByName(effect->boneName);
  // The switch is first tested after a frame has passed, since PlayEventParticles starts this
  // routine before it switches the object on. Switching the object off later, as StopEffects does,
  // ends the loop.
  do {
    SetParticlePos(*effect, bone.get());
    co_yield NextFrame();
  } while (effect->ps && effect->ps->object().ownSwitch());
}

void AniEvent::PlaySound(std::vector<sSndEffect>& sounds) {
  using enum SoundManager::eSoundType;
  for (sSndEffect& sound : sounds) {
    if (sound.playAtOnce || sound.name.empty()) continue;
    // Marked before the type is looked at, so a sound of a silent owner counts as played too.
    sound.playAtOnce = true;
    SoundManager& player = SoundManager::Instance();
    switch (m_owner ? m_owner->charType() : eCharacterType::None) {
      case eCharacterType::Character:
        player.PlaySnd(Player, sound.name, sound.volume);
        break;
      case eCharacterType::Monster:
        player.PlaySnd(Monster, sound.name, sound.volume);
        break;
      case eCharacterType::Figure:
        player.PlaySnd(FX, sound.name, sound.volume);
        break;
      default:
        break;  // others are silent
    }
  }
}

// A heroine who fights as an enemy speaks with the voice of the character that she is made of.
int AniEvent::SpeakerId() const {
  // Reads the owner without a test; PlayVoice calls it only when there is one.
  if (Body().layer != +eLayer::Enemy || BattleAround::InArena()) return m_owner->tableId();
  auto* enemy = dynamic_cast<Enemy*>(m_owner.get());
  // 0 means no speaker, and PlayVoice then stays silent.
  return enemy ? enemy->BaseVeltharnTableId : 0;
}

void AniEvent::PlayVoice(std::vector<sVoice>& voices) {
  for (sVoice& voice : voices) {
    if (voice.playAtOnce || !m_owner) continue;
    voice.playAtOnce = true;
    // A voice of type Character is spoken by whoever SpeakerId names; for the other types the
    // owner's own type picks the call and the field that is read.
    if (voice.CharType == eCharacterType::Character) {
      if (int speaker = SpeakerId(); speaker > 0)
        VoiceMgr::Instance().PlayChar(voice.VoiceChar, speaker, voice.VoiceId);
    } else if (m_owner->charType() == eCharacterType::Supporter) {
      VoiceMgr::Instance().PlaySupporter(voice.VoiceSupporter, m_owner->tableId(), voice.VoiceId);
    } else if (m_owner->charType() == eCharacterType::Monster) {
      VoiceMgr::Instance().PlayMonster(voice.VoiceMonster, m_owner->tableId(), voice.VoiceId);
    }
  }
}

void AniEvent::UseCameraSetting(sEvent& event) {
  // The mark is set even if nobody listens. It is not tested here, unlike the one in
  // PlayCameraShake.
  event.PlayCameraSetting = true;
  if (OnUseCameraSetting)
    OnUseCameraSetting(event.CameraDistance, event.CameraLookAt, event.LookAtPlayerBack, event.SmoothTimeRatio,
                       event.FOV, event.KeepCameraSetting);
}
void AniEvent::PlayCameraShake(sEvent& event) {
  // An event without a shaking duration stays unmarked and never reaches the listener.
  if (event.CameraShakingDuration <= 0 || event.PlayCameraShake) return;
  event.PlayCameraShake = true;
  if (OnCameraShake) OnCameraShake(event.CameraShakingDuration, event.CameraShakingPower, event.CameraShakingSpeed);
}

void AniEvent::StopEffects() {
  for (const std::shared_ptr<sEvent>& event : CurrentEvents())
    for (const std::shared_ptr<sEffect>& effect : event->effects)
      if (effect->ps) effect->ps->object().SwitchOn(false);
}

void AniEvent::InitTransform() {
  // Position and rotation go back to zero below the parent; the scale is kept.
  object().SetLocal({{}, {}, object().local().scale});
  for (const sState& state : m_dicAniEvent)
    for (const std::shared_ptr<sEvent>& event : state.events) {
      event->startEvent = false;
      PlayEventParticles(event->effects, false);
    }
}

// An event is listed once for each matching effect, so one with two effects on the bone appears
// twice.
EventList AniEvent::GetAllEventByEffectsWithBoneName(std::string_view boneName) const {
  EventList found;
  for (const sState& state : m_dicAniEvent)
    for (const std::shared_ptr<sEvent>& event : state.events)
      for (const std::shared_ptr<sEffect>& effect : event->effects)
        if (effect->boneName == boneName) found.push_back(event);
  return found;
}
