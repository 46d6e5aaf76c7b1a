/*
 * Moves a unit by the direction in its latest parameter, turning that into a world direction that
 * suits the camera and the mode. OnUpdating replaces the parameter while UpdateAction loops, and
 * the loop ends when the direction becomes zero. isSprint remembers whether the run or the walk
 * animation was chosen last; it saves restarts and decides whether the movement may end in a
 * slide.
 */
#include "game/battle/actions/ActionMoveByDirection.h"

#include <cmath>

#include "game/app/InputController.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"

REGISTER_CLASS(ActionMoveByDirection)

ActionMoveByDirection::ActionMoveByDirection() {
  actionCommand = eActionCommand::MoveByDirection;
  extraCondition = {eActionCondition::Grounded, eActionCondition::NoUsingSkill};
  cancelActionCommand = {eActionCommand::Jump, eActionCommand::Defence};
  extraCancelCondition = {eActionCondition::UseSkill, eActionCondition::UseQTE, eActionCondition::UseUSkill};
}

void ActionMoveByDirection::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  mOwnerPlayer = dynamic_cast<Player*>(m_owner.get());
  SkipStopAni = false;
  mOriginalMoveAni = moveAni;
  mOriginalWalkAni = walkAni;
}

void ActionMoveByDirection::RestoreMoveAni() {
  moveAni = mOriginalMoveAni;
  walkAni = mOriginalWalkAni;
}

void ActionMoveByDirection::OnStart(ActionParam param) {
  Base::OnStart(param);
  mParamMoveByDir = ParamAs<ActionParamMoveByDirection>(param);
  // Stays 0 unless the run animation is started below, and without it there is no slide at the
  // end.
  m_aniLength = 0;
  if (mOwnerPlayer && !mOwnerPlayer->IsMissionStart) {
    m_endUpdate = true;
    return;
  }

  // Starting as a sprint means that a fully pushed stick does not restart the run animation on the
  // first step, while a light push switches to walking.
  isSprint = true;
  const World* world = World::Current();
  mbCameraAnimationInPlayer = world && world->InGameCamera->IsAnimationPlayingInPlayer();
  if (Moves() && m_owner->aniEvent()->HasAni(eAnimation::Run)) m_aniLength = m_owner->PlayAniImmediate(moveAni);
}

void ActionMoveByDirection::OnUpdating(ActionParam param) {
  mParamMoveByDir = ParamAs<ActionParamMoveByDirection>(param);
}

bool ActionMoveByDirection::Moves() const {
  // The camera flag is read once in OnStart, so a camera animation that plays then keeps this
  // action from moving at all.
  return mParamMoveByDir && mParamMoveByDir->Dir != Vec3() && !mbCameraAnimationInPlayer;
}

Routine ActionMoveByDirection::UpdateAction() {
  if (m_endUpdate) co_return;
  // Half the smallest move distance as a share of the stick's radius: a distance of 20 and a
  // radius of 100 would give 0.1.
  const float slowValue = InputController::MIN_MOVE_DISTANCE * 0.5f / InputController::MAX_THUMB_RADIUS;
  while (Moves()) {
    Vec3 inputDir;
    float walkRatio = 1;
    if (BattleAround::InArena())
      SetDirectionInPVPMode();
    else
      SetDirection(inputDir, walkRatio, slowValue);
    Turn();
    m_owner->cmptMovement()->UpdatePosition(mDir, m_owner->speed() * walkRatio, false);
    co_yield NextStep();
  }

  // Once it is set, it stays set until another action clears it
  if (!SkipStopAni) SkipStopAni = mParamMoveByDir && mParamMoveByDir->SkipRunStop;
  // Reads isSprint before it is cleared below: whoever was walking last stops without a slide.
  const bool slides = !SkipStopAni && m_aniLength > 0 && isSprint && stopAni != eAnimation::None &&
                      m_owner->aniEvent()->HasAni(stopAni) && !mbCameraAnimationInPlayer;
  isSprint = false;
  if (!slides) {
    co_yield EndOfFrame();
    co_return;
  }

  // A run ends in a slide, unless the stick points somewhere again
  constexpr float kSlideSpeedRatio = 0.65f;
  m_owner->PlayAni(stopAni);
  const float length = m_owner->aniEvent()->GetCutFrameLength(stopAni);
  float t = 0;
  while (!m_endUpdate) {
    const bool steered = m_owner->Input() && m_owner->Input()->GetDirection() != Vec3();
    if (steered || IsAniOver(stopAni)) m_endUpdate = true;
    // The factor applies to a direction that has already shrunk, so the slide fades faster than
    // linearly. With a length of 0.5 and steps of 0.1, the direction goes 1, 0.8, 0.48.
    mDir *= 1 - Clamp01(t);
    t = length > 0 ? t + m_owner->fixedDeltaTime() / length : 1;
    m_owner->cmptMovement()->UpdatePosition(mDir, m_owner->speed() * kSlideSpeedRatio, false);
    co_yield NextStep();
  }
}

// Sets mDir in world space but returns the raw input, because the choice between walk and run
// depends on how far the stick is pushed. In side view only the stick's x counts, along the axis
// that is not locked: with X locked and the camera looking along +x, a push of 1 gives a z of -1.
Vec3 ActionMoveByDirection::TakeDirection() {
  const Vec3 inputDir = mParamMoveByDir ? mParamMoveByDir->Dir : Vec3();
  const World* world = World::Current();
  const InGameCamera* camera = world ? world->InGameCamera.get() : nullptr;
  const bool side = camera && camera->Mode == InGameCamera::EMode::SIDE;
  if (mOwnerPlayer && mOwnerPlayer->IsAutoMove)
    mDir = inputDir;
  else if (side && m_owner->LockAxis == eAxisType::X)
    mDir = {0, 0, -camera->object().Forward().x * inputDir.x};
  else if (side && m_owner->LockAxis == eAxisType::Z)
    mDir = {camera->object().Forward().z * inputDir.x, 0, 0};
  else
    mDir = Utility::Get3DDirFrom2DDir({inputDir.x, inputDir.y}, true);
  return inputDir;
}

void ActionMoveByDirection::SetDirection(Vec3& inputDir, float& walkRatio, float slowValue) {
  inputDir = TakeDirection();
  // Each axis is compared by itself: with a slowValue of 0.1, a push of 0.08 on both still walks.
  // The animation is started only on a change, or it would begin anew on each step.
  const bool runs = std::abs(inputDir.x) >= slowValue || std::abs(inputDir.y) >= slowValue;
  if (runs != isSprint) m_owner->PlayAniImmediate(runs ? moveAni : walkAni);
  isSprint = runs;
  walkRatio = runs ? 1 : Tables::Battle().PlayerWalkSpeedRatio;
}

void ActionMoveByDirection::SetDirectionInPVPMode() {
  // The direction comes straight from the input here; the parameter only decides when the loop
  // ends. The walk ratio is left at 1, so there is no walking in this mode.
  mDir = m_owner->Input() ? m_owner->Input()->GetRawDirection() : Vec3();
  mDir.y = 0;
  if (!isSprint) m_owner->PlayAniImmediate(moveAni);
  isSprint = true;
}

void ActionMoveByDirection::Turn() {
  m_owner->cmptRotate()->UpdateRotation(mDir, false, 8);
}

void ActionMoveByDirection::OnEnd() {
  Base::OnEnd();
  m_owner->SetSpeedRateBySprint(0);
  isSprint = false;
}

void ActionMoveByDirection::OnCancel() {
  // Cleans up through OnEnd, then replaces the running animation at once, because a cancelled run
  // gets no slide.
  OnEnd();
  m_owner->PlayAniImmediate(eAnimation::Idle01);
}
