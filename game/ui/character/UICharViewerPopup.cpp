/*
 * Shows a rendered heroine or weapon large, using a picture borrowed from another screen. The
 * opening methods hang that picture under this popup and note where picture, camera and model
 * were; OnFrame then zooms, turns and shifts the view. OnClickClose puts everything back from
 * those notes. m_actionFlag is false while the opening movement runs, and holds off both input and
 * closing.
 */
#include "game/ui/character/UICharViewerPopup.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/framework/TweenExtensions.h"

REGISTER_CLASS(UICharViewerPopup)

constexpr float kTweenTime = 0.4f;

// Whatever isn't Steam counts as a phone, where the picture is laid on its side and the drag axes
// change places.
static bool IsPhone() {
  return AppMgr::Configuration().m_ServiceType != Config::eServiceType::Steam;
}

template <class T>
static T& Get(SceneObject& object) {
  T* found = object.Own<T>();
  return found ? *found : *object.Attach<T>();
}

// A missing component gives an empty Kept, which GiveBack passes over.
UICharViewerPopup::Kept UICharViewerPopup::Keep(Component* component) {
  if (!component) return {};
  const Place& place = component->object().local();
  return {&component->object(), place.position, place.rotation};
}

void UICharViewerPopup::GiveBack(Kept& kept) {
  if (kept.object) kept.object->SetLocalPosition(kept.position);
  if (kept.object) kept.object->SetLocalRotation(kept.rotation);
  // Emptied after use, so giving back twice can't move the object again.
  kept = {};
}

// ---- It opens

void UICharViewerPopup::InitViewer(const std::string& prevUI, SceneObject& picture, SceneObject* parent) {
  constexpr int kHeight = 1024;
  Borrow(prevUI, picture, parent);
  // Noted before the picture is resized, for ReturnPicture to restore.
  _width = m_charTex->width;
  _height = m_charTex->height;
  // The height becomes 1024 and the width follows in proportion, multiplied before the division to
  // keep precision: 600 by 800 becomes 768 by 1024. A height of 0 counts as 1.
  m_charTex->SetSize(kHeight * _width / std::max(1, _height), kHeight);

  RenderTargetChar& view = RenderTargetChar::Instance();
  AimAt(view.kRenderTargetCharCamera.get());
  const bool heroine = view.RenderPlayer();
  // Noted before the moves below, or closing would return the model to its viewing position.
  _model = Keep(heroine ? static_cast<Component*>(view.RenderPlayer()) : view.Figure());
  if (_model.object && _camera.object) {
    _camera.object->SetLocalPosition({0, 0.825f, 3.7f});
    view.kRenderTargetCharCamera->size = heroine ? 1.6f : 1.05f;
    if (!heroine) _model.object->SetLocalPosition({0, _model.position.y - 0.25f, 0});
  }
  TurnPicture(IsPhone());
  SetUIActive(true, true);
}

void UICharViewerPopup::InitWeaponViewer(const std::string& prevUI, SceneObject& picture, SceneObject* parent) {
  m_weaponViewer = true;
  Borrow(prevUI, picture, parent);
  RenderTargetWeapon& view = RenderTargetWeapon::Instance();
  AimAt(view.camDefault.get());
  _model = {view.kWeaponPosistionObj.get(), view.kWeaponPosistionObj->local().position, {}};
  if (auto* motion = picture.Own<PositionTween>()) {
    // The picture's own motion is replaced by one from 10 to -10, and its former ends are kept for
    // ReturnPicture.
    m_originFrom = std::exchange(motion->from, {10, 0, 0});
    m_originTo = std::exchange(motion->to, {-10, 0, 0});
  }
  TurnPicture(IsPhone());
  SetUIActive(true, true);
}

void UICharViewerPopup::CreateCharViewer(const RewardData& reward) {
  const GameTable::Costume::Param* costume = Tables::Game().FindCostume(reward.Index);
  const GameTable::Character::Param* row = costume ? Tables::Game().FindCharacter(costume->CharacterID) : nullptr;
  if (!row || !m_rewardCharTex) return;
  // Has to be set before the viewer opens, because InitComponent hides the reward picture while
  // this is false.
  m_rewardChar = true;
  m_rewardCharTex.Show(true);
  // A record made just for this picture, carrying only what is set here: the heroine and the
  // costume from the reward.
  auto wearer = std::make_shared<CharData>();
  wearer->TableData = row;
  wearer->TableID = row->ID;
  wearer->EquipCostumeID = costume->ID;
  RenderTargetChar& view = RenderTargetChar::Instance();
  view.object().SwitchOn(true);
  view.InitRenderTargetChar(row->ID, static_cast<std::int64_t>(GameInfo::Instance().UserData().UUID), wearer, false,
                            eCharacterType::Figure);
  // Comes last, as InitViewer takes the model from the render target prepared above.
  InitViewer("Reward", m_rewardCharTex->object(), m_rewardCharTex->object().parent());
}

// Parent and position are noted before the picture changes hands; afterwards its local place would
// refer to kCharTexRoot.
void UICharViewerPopup::Borrow(const std::string& prevUI, SceneObject& picture, SceneObject* parent) {
  m_prevUI = prevUI;
  m_charTex = picture.Own<TextureView>();
  m_originParent = parent;
  m_originPos = picture.local().position;
  picture.HangUnder(kCharTexRoot.get());
  picture.SetLocalPosition({});
  picture.SetLocalScale(Vec3::One());
}

void UICharViewerPopup::AimAt(SceneCamera* camera) {
  _camera = Keep(camera);
  m_charCameraSize = camera ? camera->size : 0;
}

// Input stays blocked until the turn is over and a little longer: 0.5 seconds with the picture on
// its side, 0.1 without.
void UICharViewerPopup::TurnPicture(bool onItsSide) {
  constexpr float kLittleMore = 0.1f;
  m_actionFlag = false;
  if (onItsSide) {
    constexpr auto kOnce = ValueTween::Style::Once;
    SceneObject& picture = m_charTex->object();
    const Vec3 angles = EulerAngles(picture.local().rotation);
    SetTweenRotation(&Get<RotationTween>(picture), kOnce, angles, {0, 0, 90}, kTweenTime, 0);
    SetTweenScale(Get<ScaleTween>(picture), kOnce, picture.local().scale, {1.5f, 1.5f, 1.5f}, kTweenTime, 0);
  }
  Later("ActionFlagDelay", (onItsSide ? kTweenTime : 0) + kLittleMore, &UICharViewerPopup::ActionFlagDelay);
}

void UICharViewerPopup::ActionFlagDelay() {
  m_actionFlag = true;
  kBackBtn->SwitchOn(true);
}

void UICharViewerPopup::InitComponent() {
  kBackBtn->SwitchOn(false);
  kBackBtn->object().HangUnder((IsPhone() ? VerticalBackBtnPos : HorizontalBackBtnPos).get(), false);
  kBackBtn->object().SetLocal({});
  if (!m_rewardChar) m_rewardCharTex.Show(false);
}

// ---- It closes

void UICharViewerPopup::OnClickClose() {
  // Tests and clears in one step, so a tap during the opening is ignored and a second tap while
  // closing does nothing.
  if (!std::exchange(m_actionFlag, false)) return;
  if (m_charTex) ReturnPicture();
  // The size goes back before GiveBack, which forgets the camera's object.
  if (auto* camera = _camera.object ? _camera.object->Own<SceneCamera>() : nullptr) camera->size = m_charCameraSize;
  GiveBack(_camera);
  GiveBack(_model);
  SetUIActive(false, true);
}

void UICharViewerPopup::ReturnPicture() {
  constexpr auto kOnce = ValueTween::Style::Once;
  SceneObject& picture = m_charTex->object();
  // Back under the old parent first, since the positions used below are local to it.
  picture.HangUnder(m_originParent.get());
  picture.SwitchOn(false);
  picture.SwitchOn(true);
  if (m_weaponViewer) {
    if (auto* motion = picture.Own<PositionTween>()) {
      motion->from = m_originFrom;
      motion->to = m_originTo;
    }
  } else {
    // The heroine's picture glides from where it is now to its old position, while a weapon's
    // picture just gets its own motion back.
    SetTweenPosition(Get<PositionTween>(picture), kOnce, picture.local().position, m_originPos, kTweenTime, 0);
    m_charTex->SetSize(_width, _height);
  }
  // Asks with Own rather than Get, so that a picture which was never turned isn't given a tween on
  // closing.
  if (auto* turn = picture.Own<RotationTween>())
    SetTweenRotation(turn, kOnce, EulerAngles(picture.local().rotation), {}, kTweenTime, 0);
  if (auto* scale = picture.Own<ScaleTween>())
    SetTweenScale(*scale, kOnce, picture.local().scale, Vec3::One(), kTweenTime, 0);
  m_charTex = {};
}

void UICharViewerPopup::OnDisabled() {
  Base::OnDisabled();
  // Only a reward's figure was set up by this popup, so only then is the render target destroyed
  // here.
  if (m_rewardChar && RenderTargetChar::HasInstance()) RenderTargetChar::Instance().DestroyRenderTarget();
  m_weaponViewer = m_rewardChar = false;
}

// ---- The player looks. A drag is a way: it goes as far in short frames as in long ones.

void UICharViewerPopup::OnFrame() {
  constexpr float kLeastZoom = 0.1f, kNearest = 0.2f, kFarthest = 2;
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  auto* camera = _camera.object ? _camera.object->Own<SceneCamera>() : nullptr;
  if (!m_actionFlag || !input || !camera) return;
  // Zooming goes before the rest: in a frame with a clear zoom the model isn't turned and the
  // camera isn't shifted.
  if (std::abs(input->Delta) > kLeastZoom) {
    // A positive Delta shrinks the camera's size and so enlarges the model. If the step were 0.02,
    // a Delta of 5 would take 1.6 to 1.5; the result is held between 0.2 and 2.
    camera->size = std::clamp(camera->size - input->Delta * Clock::kStepTime, kNearest, kFarthest);
    return;
  }
  CharRotation(input->DeltaPos);
  MoveCamera(input->MultiTouchDeltaPos * input->Sensitivity);
}

void UICharViewerPopup::CharRotation(Vec3 drag) {
  constexpr float kSpeed = 10;
  if ((drag.x == 0 && drag.y == 0) || !_model.object) return;
  Vec3 angles = EulerAngles(_model.object->local().rotation);
  // With the picture on its side, a drag along the screen's y runs across the figure, so that axis
  // turns it.
  angles.y -= (IsPhone() ? drag.y : drag.x) * kSpeed * Clock::kStepTime;
  _model.object->SetLocalRotation(Euler(angles));
}

// Relies on OnFrame having checked the camera.
void UICharViewerPopup::MoveCamera(Vec3 drag) {
  constexpr float kSpeed = 0.01f, kAside = 0.5f, kUp = 2;
  if (drag.x == 0 && drag.y == 0) return;
  if (IsPhone()) std::swap(drag.x, drag.y);
  Vec3 position = _camera.object->local().position;
  position.x = std::clamp(position.x + drag.x * kSpeed * Clock::kStepTime, -kAside, kAside);
  // A heroine is tall, so the camera may rise to 2, well above its starting height of 0.825; for a
  // weapon it stays within 0.5 either way.
  position.y = std::clamp(position.y + drag.y * kSpeed * Clock::kStepTime, -kAside, m_weaponViewer ? kAside : kUp);
  _camera.object->SetLocalPosition(position);
}
