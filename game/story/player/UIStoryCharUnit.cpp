#include "game/story/player/UIStoryCharUnit.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/RigHelpers.h"
#include "engine/animation/StatePlayer.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/render/Material.h"
#include "engine/render/SceneLight.h"
#include "engine/scene/Clock.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/player/AttachObject.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/FSaveData.h"
#include "game/room/figure/FigureUnit.h"
#include "game/rules/GameSupport.h"
#include "game/story/player/UIStroyPopup.h"
#include "game/ui/framework/FLabelTextShow.h"
#include "game/ui/framework/TweenExtensions.h"

REGISTER_CLASS(UIStoryCharUnit)

// Interface units
constexpr float kSlot = 256, kDepthSlot = 300, kDefaultZ = 600, kGround = -600, kWaitingX = 2560;
constexpr float kFigureScale = 700;
constexpr int kFigureQueue = 3002;  // behind the effects of the background
constexpr float kOutline = 0.5f;    // alpha of the outline of a figure that is seen
constexpr int kMouthLayer = 1;      // of the face's animations

// ---- Made

UIStoryCharUnit* StoryCharUnit::CreateStoryUnit(UIStroyPopup* popup, SceneObject* parent) {
  auto* unit = NewObject("StoryCharUnit", parent)->Attach<UIStoryCharUnit>();
  unit->Init(popup);
  return unit;
}

UIStoryCharUnit* StoryCharUnit::CreateStoryUnit(UIStroyPopup* popup, SceneObject* parent, const std::string& path,
                                                const std::string& faceAnimatorPath, const std::string& yAxis) {
  const std::string height = Replaced(yAxis, " ", "");
  auto* unit = NewObject("StoryCharUnit", parent)->Attach<UIStoryCharUnit>();
  unit->InitLoadChar(popup, path, faceAnimatorPath, height.empty() ? 0 : Utility::SafeParse(height));
  return unit;
}

void UIStoryCharUnit::InitLoadChar(UIStroyPopup* popup, const std::string& path, const std::string& faceAnimatorPath,
                                   float yAxis) {
  m_localYaxisPos = yAxis + kGround;
  Init(popup);
  LoadChar(path, faceAnimatorPath);
}

void UIStoryCharUnit::Init(UIStroyPopup* popup) {
  _stroypopup = popup;
  kRoot = NewObject("Root", &object());
  kPosition = kRoot->Attach<PositionTween>();
  kRotation = kRoot->Attach<RotationTween>();
  kScale = kRoot->Attach<ScaleTween>();
  kPosition->SwitchOn(false);
  kRotation->SwitchOn(false);
  kScale->SwitchOn(false);
  m_defaultPos = {kWaitingX, m_localYaxisPos, 0};
  kRoot->SetLocalPosition(m_defaultPos);

  m_VoicePlayer = object().Attach<SoundSource>();
  m_VoicePlayer->playOnLive = false;
  m_VoicePlayer->group = SoundManager::Instance().GetAudioMixer(SoundManager::eSoundType::Voice);
}

bool UIStoryCharUnit::LoadChar(const std::string& path, const std::string& faceAnimatorPath) {
  constexpr float kNowhere = -100, kCutoff = 0.49f;
  m_moveToPos = kNowhere;
  m_FigureUnit = GameSupport::CreateFigure(path, faceAnimatorPath);
  if (!m_FigureUnit) return true;  // an empty place, whose lines are still told

  const Part<AniEvent>& body = m_FigureUnit->aniEvent();
  body->PlayAni(eAnimation::Idle02, true, 0.15f);
  SceneObject& figure = m_FigureUnit->object();
  figure.HangUnder(kRoot.get(), false);
  Utility::InitTransform(figure, {}, Normalised(Quat{0, 180, 0, 1}), Vec3::One() * kFigureScale);  // toward the player
  figure.SetLayer(LayerCamera::kInterface);
  body->GetBones();
  for (const Ref<Material>& material : body->ListMtrl) {
    if (!material) continue;
    material->SetQueue(kFigureQueue);
    if (material->Has("_Cutoff")) material->Set("_Cutoff", kCutoff);
  }
  m_FigureLight = m_FigureUnit->Below<SceneLight>(true);
  if (m_FigureLight) m_FigureLight->SwitchOn(false);
  for (SpringBone* loose : body->object().BelowAll<SpringBone>(true))
    if (loose->root) loose->SwitchOn(false);
  return true;
}

// ---- Where it stands

// The outermost slots lie beside the screen, however wide it is.
static float PlaceOf(float slot) {
  constexpr float kOutermost = 5, kFigure = 320;  // interface units that she takes to each side
  const ScreenScaler* screen = ScreenScaler::Find();
  if (!screen || std::abs(slot) < kOutermost) return slot * kSlot;
  const float edge = static_cast<float>(screen->ActiveWidth()) / 2;
  return std::copysign(std::max(std::abs(slot) * kSlot, edge + kFigure), slot);
}

void UIStoryCharUnit::SetPos(float pos) {
  kPosition->SwitchOn(false);
  kRoot->SetLocalPosition({PlaceOf(pos), m_localYaxisPos, kDefaultZ});
  m_moveToPos = pos;
}
void UIStoryCharUnit::SetPos(int pos, float) {
  const auto& anchors = _stroypopup->kCharPosList;
  if (pos < 0 || pos >= static_cast<int>(anchors.size())) return;
  const float x = anchors[pos]->local().position.x;
  kRoot->SetLocalPosition({x, m_localYaxisPos, kDefaultZ});
}
void UIStoryCharUnit::MovePos(float toPos, float duration, bool bNoneZaxis) {
  const Vec3 from = kRoot->local().position;
  const float z = bNoneZaxis ? from.z : kDefaultZ;
  SetTweenPosition(*kPosition, {from.x, m_localYaxisPos, z}, {PlaceOf(toPos), m_localYaxisPos, z}, duration, 0);
  m_moveToPos = toPos;
}
void UIStoryCharUnit::SetZAxis(float pos) {
  EndFading();
  const Vec3 at = kRoot->local().position;
  kRoot->SetLocalPosition({at.x, at.y, pos * kDepthSlot});
}
void UIStoryCharUnit::SetRootPosY(float y) {
  object().SetLocalPosition({0, y, 0});
}
void UIStoryCharUnit::ReSetPosistion() {
  kRoot->SetLocalPosition(m_defaultPos);
}
void UIStoryCharUnit::SetCharRotation(float yAngle, float duration) {
  SetTweenRotation(kRotation.get(), ValueTween::Style::Once, EulerAngles(kRoot->local().rotation), {0, yAngle, 0},
                   duration, 0);
}
void UIStoryCharUnit::SetCharLocalScale(float scale) {
  kRoot->SetLocalScale(Vec3::One() * scale);
}

// ---- How it is lit

template <class F>
static void EachMaterial(const Ref<FigureUnit>& figure, F visit) {
  if (!figure) return;
  for (const Ref<Material>& material : figure->aniEvent()->ListMtrl)
    if (material) visit(*material);
}
static void SetOutline(Material& material, float alpha) {
  if (!material.Has("_OutlineColor")) return;
  Colour colour = material.GetColour("_OutlineColor");
  colour.a = alpha;
  material.Set("_OutlineColor", colour);
}

void UIStoryCharUnit::SetState(eStoryCharUnitState state, float brightness) {
  m_unitState = state;
  if (!m_FigureUnit) return;
  m_FigureUnit->aniEvent()->SetShaderColor("_Color", {brightness, brightness, brightness, 1});
  m_FigureUnit->aniEvent()->SetShaderFloat("_Value", brightness);
  EachMaterial(m_FigureUnit, [](Material& material) { SetOutline(material, kOutline); });
}
void UIStoryCharUnit::Talk(float) {
  SetState(eStoryCharUnitState::Talk, 1);
}
void UIStoryCharUnit::Listen(float) {
  SetState(eStoryCharUnitState::Listen, 0.5f);
}
void UIStoryCharUnit::Stand(float) {
  SetState(eStoryCharUnitState::Stand, 1);
}

void UIStoryCharUnit::ShowShare(float share, float outline) {
  EachMaterial(m_FigureUnit, [=](Material& material) {
    if (material.Has("_Color")) material.Set("_Color", Colour{share, share, share, share});
    if (material.Has("_Value")) material.Set("_Value", share);
    SetOutline(material, outline);
    material.SetQueue(kFigureQueue);
  });
}

void UIStoryCharUnit::SetCharAlpha(bool b, float duration) {
  StartFading(b, duration, false);
}
void UIStoryCharUnit::SetCharAlpha(bool b, float pos, float duration) {
  m_moveToPos = pos;
  EndFading();
  StartFading(b, duration, true);
}
void UIStoryCharUnit::StartFading(bool out, float duration, bool endMove) {
  if (m_FigureUnit && !m_FigureUnit->aniEvent()->ListMtrl.empty()) Run(Fading(out, duration, endMove), m_crAlpha);
}

Routine UIStoryCharUnit::Fading(bool out, float duration, bool endMove) {
  m_charAlphaing = true;
  m_alphaFlag = out;
  m_alphaEndMove = endMove;
  const double end = Clock::GameTime() + duration;
  while (m_charAlphaing) {
    const float left = duration > 0 ? Clamp01(static_cast<float>(end - Clock::GameTime()) / duration) : 0;
    ShowShare(out ? left : 1 - left, out ? left * kOutline : kOutline - left);
    if (end < Clock::GameTime()) {
      EndFading();
      co_return;
    }
    co_yield NextFrame();
  }
}

// A fade that is cut short stands at its end at once.
void UIStoryCharUnit::EndFading() {
  if (!std::exchange(m_charAlphaing, false)) return;
  Halt(m_crAlpha);
  if (m_alphaEndMove) SetPos(m_moveToPos);
  ShowShare(m_alphaFlag ? 0 : 1, m_alphaFlag ? 0 : kOutline);
}

// ---- What it does

// A new move gives her the colours that she was made with; the light on her stays.
float UIStoryCharUnit::Move(eAnimation move) {
  const Part<AniEvent>& body = m_FigureUnit->aniEvent();
  const Colour light = body->GetShaderColor("_Color", 0);
  const float length = m_FigureUnit->PlayAni(move);
  body->SetShaderColor("_Color", light);
  return length;
}

void UIStoryCharUnit::SetAnimation(const std::string& bodyAni, const std::string& faceAni,
                                   const std::string& faceAniWeight) {
  if (!m_FigureUnit) return;
  float weight = 0;
  ToNumber(faceAniWeight, weight);
  if (!bodyAni.empty()) {
    DropCalls("SetDefaultAnimation");
    const std::vector<std::string> parts = Split(Replaced(bodyAni, " ", ""), ',');
    const auto first = Utility::GetAnimationByString(parts[0]);
    const float length = first ? Move(*first) : 0;
    m_endAni = eAnimation::None;
    if (parts.size() < 2) {
      Later("SetDefaultAnimation", length + 0.1f, &UIStoryCharUnit::SetDefaultAnimation);
    } else if (parts[1] != "NONE") {
      m_endAni = Utility::GetAnimationByString(parts[1]).value_or(eAnimation::None);
      Later("SetDefaultAnimation", length, &UIStoryCharUnit::SetDefaultAnimation);
    }
  }
  if (faceAni.empty() || !HasFace()) return;
  const std::vector<std::string> parts = Split(Replaced(faceAni, " ", ""), ',');
  for (std::size_t layer = 0; layer < parts.size(); ++layer) {
    if (parts[layer].empty() || parts[layer] == "None") continue;
    if (const auto face = Utility::GetFaceAnimationByString(parts[layer]))
      m_FigureUnit->PlayFaceAni(*face, static_cast<int>(layer));
    if (layer == kMouthLayer) SetMouth(weight);
  }
}

void UIStoryCharUnit::SetDefaultAnimation() {
  if (!m_FigureUnit) return;
  const Part<AniEvent>& body = m_FigureUnit->aniEvent();
  if (m_endAni != eAnimation::None)
    Move(m_endAni);
  else if (body->IsAniPlaying(body->curAniType()) == eAniPlayingState::End)
    Move(eAnimation::Idle02);
}

void UIStoryCharUnit::SetShyFace(bool b) {
  SceneObject* blush = m_FigureUnit ? m_FigureUnit->aniEvent()->shyFaceMeshObj() : nullptr;
  if (blush) blush->SwitchOn(b);
}

void UIStoryCharUnit::ShowWeapon(const std::string& bundlePath) {
  const std::string path = Replaced(bundlePath, " ", "");
  Ref<AttachObject>& weapon = m_weaponDic[Utility::GetNameFromPath(path)];
  if (weapon)
    weapon->object().SwitchOn(true);
  else
    weapon = AttachWeapon(path);
}
void UIStoryCharUnit::HideWeapon() {
  for (const auto& [name, weapon] : m_weaponDic)
    if (weapon) weapon->object().SwitchOn(false);
}

AttachObject* UIStoryCharUnit::AttachWeapon(const std::string& bundlePath) {
  if (!m_FigureUnit) return nullptr;
  auto* weapon = ResourceMgr::Instance().CreateFromAssetBundle<AttachObject>(
      LowerCase(Utility::GetFolderFromPath(bundlePath)), bundlePath + ".prefab");
  if (!weapon) return nullptr;
  const Part<AniEvent>& body = m_FigureUnit->aniEvent();
  weapon->object().SetLayer(LayerCamera::kInterface);
  weapon->object().HangUnder(body->GetBoneByName(weapon->kBoneName), false);
  Utility::InitTransform(weapon->object());
  weapon->ActiveEffect(false);
  body->GetBones();
  EachMaterial(m_FigureUnit, [](Material& material) { material.SetQueue(kFigureQueue); });
  return weapon;
}

void UIStoryCharUnit::PlayShakeChar(float amount) {
  m_shakeAmount = amount;
  if (!Running(m_crShake)) Run(Shaking(), m_crShake);
}
void UIStoryCharUnit::StopShakeChar() {
  if (!Running(m_crShake)) return;
  Halt(m_crShake);
  object().SetLocalPosition(m_shakeOriginPos);
}
Routine UIStoryCharUnit::Shaking() {
  m_shakeOriginPos = object().local().position;
  while (true) {
    const Vec2 shift = Random::InUnitDisc() * m_shakeAmount;
    object().SetLocalPosition(m_shakeOriginPos + Vec3{shift.x, shift.y, 0});
    co_yield NextFrame();
  }
}

// ---- Voice and mouth

float UIStoryCharUnit::PlayVoice(const std::string& voiceBundleName, const std::string& voiceFileName) {
  if (voiceFileName.empty()) return 0;
  SoundManager& sounds = SoundManager::Instance();
  m_VoicePlayer->clip = sounds.GetVoice(LowerCase(voiceBundleName), voiceBundleName + "/" + voiceFileName).clip;
  if (!m_VoicePlayer->clip) return 0;
  m_VoicePlayer->volume = sounds.GetVolume(SoundManager::eSoundType::Voice, FSaveData::Instance().GetVoiceVolume());
  m_VoicePlayer->Play();
  return m_VoicePlayer->clip->length();
}
void UIStoryCharUnit::StopVoice() {
  m_VoicePlayer->Stop();
}

bool UIStoryCharUnit::HasFace() const {
  return m_FigureUnit && m_FigureUnit->aniEvent()->aniFace();
}
void UIStoryCharUnit::SetMouth(float weight) {
  if (HasFace()) m_FigureUnit->aniEvent()->aniFace()->SetWeight(kMouthLayer, weight);
}
float UIStoryCharUnit::Mouth() const {
  return HasFace() ? m_FigureUnit->aniEvent()->aniFace()->Weight(kMouthLayer) : 0;
}

void UIStoryCharUnit::PlayTextOnly(FLabelTextShow* scrollText, float mouthTime, float mouthHeight) {
  Halt(m_crTextOnly);
  m_textOnly = true;
  if (HasFace()) Run(Mouthing(scrollText, mouthTime, mouthHeight), m_crTextOnly);
}
void UIStoryCharUnit::StopTextOnly() {
  Halt(m_crTextOnly);
  if (std::exchange(m_textOnly, false)) SetMouth(0);
}
Routine UIStoryCharUnit::Mouthing(Ref<FLabelTextShow> scrollText, float mouthTime, float mouthHeight) {
  while (m_textOnly && scrollText && scrollText->TextScroll()) {
    SetMouth(Random::Real(0.1f, mouthHeight));
    co_yield Seconds(mouthTime);
    SetMouth(0);
    co_yield Seconds(mouthTime);
  }
  StopTextOnly();
}

void UIStoryCharUnit::OnFrame() {
  if (AppMgr::Configuration().m_debugBuild) ReadDeveloperKeys();
  if (!m_textOnly) MoveLips();
}

void UIStoryCharUnit::MoveLips() {
  if (!m_VoicePlayer->clip || !HasFace()) return;
  if (!m_VoicePlayer->Sounding()) return SetMouth(Lerp(Mouth(), 0, 0.1f));
  constexpr float kOpens = 10;  // for each unit of loudness
  SoundSource::Bins samples;
  m_VoicePlayer->Spectrum(samples, 0, SoundSource::Window::BlackmanHarris);
  SetMouth(Lerp(Mouth(), kOpens * *std::max_element(samples.begin(), samples.end()), 0.4f));
}

void UIStoryCharUnit::ReadDeveloperKeys() {
  if (Input::WentDown(Key::kLeft)) PlayShakeChar(1);
  if (Input::WentDown(Key::kRight)) StopShakeChar();
  if (Input::WentDown(Key::kUp) && m_VoicePlayer->clip) m_VoicePlayer->Play();
}
