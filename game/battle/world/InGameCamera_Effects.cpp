/*
 * Handles what the battle camera adds to its plain picture: the look and its timed changes, blur,
 * shaking, clips and the light on the heroine. Most effects with a duration start a named routine
 * that undoes them later, and the reset methods halt it by the same name, so the names must match.
 * Shaking moves nothing itself: it writes mShakeData.Noise, which the following code adds to its
 * places. Clips move the camera through the ClipPlayer on the lens, and may hang the whole object
 * under a parent until StopAni.
 */
#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Texture.h"
#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"

// ---- The look of the picture

void InGameCamera::InitPostProcess() {
  mPostProcessLayer = Below<LookPass>(true);
  mPostProcessVolume = Below<LookBlend>(true);
  mOriginalProfile = ResourceMgr::Instance().LoadFromAssetBundle<Look>("etc", "Etc/PostProcess/scene_roof_top.asset");
  if (mPostProcessVolume) mPostProcessVolume->look = mOriginalProfile;
  if (mPostProcessLayer) mPostProcessLayer->SwitchOn(true);

  // The three settings belong to the original look. While ChangePostProcessProfile shows another
  // one, switching them still acts on the original.
  Look* look = mOriginalProfile.get();
  mBloom = look ? look->Find(Look::Kind::Bloom) : nullptr;
  mColorGrading = look ? look->Find(Look::Kind::Grading) : nullptr;
  mAmbientOcclusion = look ? look->Find(Look::Kind::AmbientOcclusion) : nullptr;

  mRadialBlur = Below<RadialBlur>(true);
  if (mRadialBlur) mRadialBlur->SwitchOn(false);
}

void InGameCamera::EnablePostEffects(bool enable) {
  if (!mPostProcessVolume) return;
  if (mBloom) mBloom->active = enable;
  if (mAmbientOcclusion) mAmbientOcclusion->active = enable;
}

void InGameCamera::ChangePostProcessProfile(Look* postProcessProfile, float duration) {
  if (!mPostProcessVolume) return;
  mPostProcessVolume->look = postProcessProfile;
  // Without a duration the new look stays until it is changed again or ResetPostProcess is called.
  if (duration > 0) Run(UpdateChangeProfile(duration), "UpdateChangeProfile");
}
Routine InGameCamera::UpdateChangeProfile(float duration) {
  for (float time = 0; time < duration; time += Clock::kStepTime) co_yield NextStep();
  // The duration of 0 keeps this call from starting another routine.
  ChangePostProcessProfile(mOriginalProfile.get(), 0);
}

void InGameCamera::EnableLUT(float duration, Texture* texLUT, float maxContribution) {
  if (!mPostProcessVolume) return;
  mTexLUT = texLUT;
  mMaxContribution = maxContribution;
  Run(UpdateLUT(duration), "UpdateLUT");
}
Routine InGameCamera::UpdateLUT(float duration) {
  if (!mColorGrading) co_return;
  mColorGrading->active = true;
  mColorGrading->lookup = mTexLUT;
  mColorGrading->lookupAmount = mMaxContribution;
  for (float time = 0; time < duration;) {
    co_yield NextStep();
    const World* world = World::Current();
    // A pause stretches the effect, as its time doesn't count. Without a world the time runs on.
    if (!world || !world->IsPause) time += Clock::kStepTime;
  }
  if (mColorGrading) mColorGrading->active = false;
}

void InGameCamera::ResetPostProcess() {
  if (!mPostProcessVolume) return;
  DisableMotionBlur();
  if (mColorGrading) mColorGrading->active = false;
  Halt("UpdateChangeProfile");
  Halt("UpdateLUT");
  ChangePostProcessProfile(mOriginalProfile.get(), 0);
}

void InGameCamera::EnableMotionBlur(float duration, float gradation) {
  if (!mRadialBlur) return;
  mRadialBlur->SwitchOn(true);
  if (duration > 0) Run(StopMotionBlur(duration), "StopMotionBlur");
  if (gradation > 0) Run(UpdateGradationMotionBlur(gradation), "UpdateGradationMotionBlur");
}
Routine InGameCamera::StopMotionBlur(float duration) {
  co_yield Seconds(duration);
  if (mRadialBlur) mRadialBlur->SwitchOn(false);
}
Routine InGameCamera::UpdateGradationMotionBlur(float gradation) {
  // The strength grows evenly from 0 to this within gradation seconds, so halfway it is 0.75.
  constexpr float kFull = 1.5f;
  for (float t = 0; t < 1 && mRadialBlur;) {
    t += Clock::kStepTime / gradation;
    mRadialBlur->strength = kFull * std::min(t, 1.0f);
    co_yield NextStep();
  }
}
void InGameCamera::DisableMotionBlur() {
  if (!mRadialBlur) return;
  // A routine left waiting would switch off a blur that begins later.
  Halt("StopMotionBlur");
  Halt("UpdateGradationMotionBlur");
  mRadialBlur->SwitchOn(false);
}

// ---- Shaking

void InGameCamera::PlayShake(float duration, float power, float speed, float magnitude) {
  // A shake that runs is neither restarted nor strengthened by a new one.
  if (mShakeData.Shaking) return;
  mShakeData.Duration = duration;
  mShakeData.Power = power;
  mShakeData.Speed = speed * 5;
  mShakeData.Magnitude = magnitude;
  Run(UpdateShake(), "UpdateShake");
}
// At full strength in its first half, fading in the second one.
Routine InGameCamera::UpdateShake() {
  mShakeData.Shaking = true;
  for (float t = 0; t < 1;) {
    // Without a duration t is 1 at once, and the shake ends after a single frame without strength.
    t += mShakeData.Duration > 0 ? Clock::FrameTime() / mShakeData.Duration : 1;
    // The factor is 1 up to t = 0.5, then 0.5 at t = 0.75 and 0 at the end.
    const float strength = (1 - Clamp01(2 * t - 1)) * mShakeData.Magnitude * mShakeData.Power;
    const float at = mShakeData.Speed * t;
    // Noise between 0 and 1 is spread to between -1 and 1. Each direction reads it along another
    // axis, so that they don't move alike.
    mShakeData.Noise = Vec3{2 * PerlinNoise(at, 0) - 1, 2 * PerlinNoise(0, at) - 1, 0} * strength;
    co_yield NextFrame();
  }
  mShakeData.Noise = {};
  mShakeData.Shaking = false;
}
void InGameCamera::StopShake() {
  mShakeData.Shaking = false;
  mShakeData.Noise = {};  // or the camera would look past her for good
  Halt("UpdateShake");
}

// ---- Clips of the camera

void InGameCamera::PlayAnimation(Clip* clip, SceneObject* parent, bool initTransform) {
  // Ends the clip before, and comes ahead of the checks: even a call without a clip stops what
  // plays and resets the field of view.
  StopAni();
  if (!clip || !mMainCamera || !mAnimationData.Animation) return;
  mAnimationData.Clip = clip;
  mAnimationData.IsPlaying = true;
  mAnimationData.Time = 0;
  mAnimationData.Parent = parent;
  if (parent) {
    object().HangUnder(parent);
    // The lens starts from the object's own place; the object itself is put onto the parent only
    // with initTransform.
    mMainCamera->object().SetLocal({});
    if (initTransform) object().SetLocal({});
  }
  mAnimationData.Animation->Add(clip, clip->name);
  mAnimationData.Animation->clip = clip;
  mAnimationData.Animation->Play(clip->name);
}

void InGameCamera::UpdateAnimation() {
  // Looping clips have no end here; they play until StopAni is called.
  if (!mAnimationData.IsPlaying || !mAnimationData.Clip || mAnimationData.Clip->loops) return;
  // The time is the heroine's, not the clock's. OnFixedStep has checked mPlayer before it calls
  // this.
  mAnimationData.Time += mPlayer->fixedDeltaTime();
  if (mAnimationData.Time >= mAnimationData.Clip->length()) StopAni();
}

void InGameCamera::StopAni() {
  mAnimationData.IsPlaying = false;
  ClipPlayer* player = mAnimationData.Animation.get();
  if (player && player->clip) {
    player->Stop();
    player->Remove(player->clip->name);
    player->clip = nullptr;
    if (mAnimationData.Parent.isSet()) object().HangUnder(nullptr);
    mAnimationData.Parent = nullptr;
    mMainCamera->object().SetLocal({});
  }
  // Done even if no clip was playing. The fixed and focus modes set their own value again as they
  // run.
  if (mMainCamera) mMainCamera->fieldOfView = DEFAULT_FOV;
}

bool InGameCamera::IsAnimationPlayingInPlayer() const {
  // Clips without a parent don't count, so FollowBehind goes on moving the object while one of
  // them plays.
  return mAnimationData.IsPlaying && mAnimationData.Parent;
}

// ---- What it draws, and the light on the heroine

void InGameCamera::SetCullingMask(int layer) {
  // Takes the whole mask, with one bit for each layer, while the next two methods take a layer's
  // number.
  if (mMainCamera) mMainCamera->layers = static_cast<std::uint32_t>(layer);
}
void InGameCamera::AddCullingMask(int layer) {
  // Keeps the shift between 0 and 31, as a wider one would be undefined.
  if (mMainCamera) mMainCamera->layers |= 1u << (layer & 31);
}
void InGameCamera::ExcludCullingMask(int layer) {
  if (mMainCamera) mMainCamera->layers &= ~(1u << (layer & 31));
}
void InGameCamera::RestoreCullingMask() {
  // Goes back to the mask that OnCreated found on the lens.
  if (mMainCamera) mMainCamera->layers = mOriginalCullingMask;
}

void InGameCamera::ActivePlayerLight(bool active) {
  if (mPlayerLight) mPlayerLight->object().SwitchOn(active);
}
void InGameCamera::SetPlayerLightPositionAndRotation(Vec3 position, Vec3 rotation, bool local) {
  if (!mPlayerLight) return;
  SceneObject& light = mPlayerLight->object();
  if (local) {
    light.SetLocalPosition(position);
    light.SetLocalRotation(Euler(rotation));
  } else {
    light.SetPosition(position);
    light.SetRotation(Euler(rotation));
  }
}
