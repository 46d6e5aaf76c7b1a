/*
 * Handles an attack that charges while its button is held and strikes on release. OnUpdating ends
 * the loop in Charge, and Discharge then either cancels an empty charge or starts the cool time
 * and the battle options. A camera animation runs alongside in three parts, and m_eyeIsClose
 * records whether it still has to be brought back. Derived routines must call Charge before
 * Discharge and stop when the latter returns false.
 */
#include "game/battle/actions/ActionChargeAttack.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Clip.h"
#include "engine/effects/Particles.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/ui/battle/UIGamePlayPanel.h"

ActionChargeAttack::ActionChargeAttack() {
  actionCommand = eActionCommand::ChargingAttack;
  conditionActionCommand = {eActionCommand::Idle, eActionCommand::MoveByDirection};
  extraCondition = kFreeOnTheGround;
  superArmor = eSuperArmor::Lv1;
  SkipBOExecuteOnStart = ExplicitStartCoolTime = true;  // both when the charge is released
}

void ActionChargeAttack::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  mCameraAniIn = CameraClip("ani_camera_character_chargeattack_in");
  mCameraAniDoing = CameraClip("ani_camera_character_chargeattack_middle");
  mCameraAniOut = CameraClip("ani_camera_character_chargeattack_out");
}

void ActionChargeAttack::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  m_chargeCount = m_beforeChargeCount = 0;
  m_charging = true;
  if (m_psStart) m_psStart->object().SwitchOn(true);
  m_eyeIsClose = PlayCameraAni(mCameraAniIn);
  // The middle clip is due when the first one has run out; Discharge and StopCharging halt this
  // routine by its name.
  if (m_eyeIsClose) Run(PlayDoingCameraAni(mCameraAniIn->length()), "PlayDoingCameraAni");
}

void ActionChargeAttack::OnUpdating(ActionParam) {
  if (m_charging) m_endUpdate = true;  // the blow that follows plays to its end
}

UIButtonPressing& ActionChargeAttack::Button() {
  return *BattleAround::PlayPanel()->btnAtk;
}

void ActionChargeAttack::MakeChargeEffects(const std::string& start, const std::string& level, int levels) {
  m_psStart = MakeEffect(start);
  m_listPSCharge.clear();
  for (int i = 0; i < levels; ++i) m_listPSCharge.emplace_back(MakeEffect(level));
}

Routine ActionChargeAttack::Charge() {
  float held = 0;
  while (!m_endUpdate) {
    const UIButtonPressing& button = Button();
    if (m_chargeCount < button.m_maxChargeCount) {
      held += m_owner->fixedDeltaTime();
      // With 0.5 s a level and at most 3 levels, 1.2 s held gives 2.4, cut to level 2. Its effect
      // has index 1, as level 0 has none.
      m_chargeCount = std::clamp(static_cast<int>(held / button.m_chargeTime), 0, button.m_maxChargeCount);
      if (m_chargeCount != m_beforeChargeCount) {
        PlayEffCharge(m_chargeCount - 1);
        m_beforeChargeCount = m_chargeCount;
      }
    }
    UpdateMove(m_owner->speed());
    co_yield NextStep();
  }
  // The release used m_endUpdate to leave the loop; left set, it would end the following PlayOut
  // at once. With m_charging off, later news no longer sets it.
  m_charging = m_endUpdate = false;
}

bool ActionChargeAttack::Discharge() {
  StopAllEffCharge();
  if (m_chargeCount < 1) {
    // An empty charge gets here before StartChargeAttack, so it costs no cool time and triggers no
    // battle options.
    m_owner->actionSystem()->CancelCurrentAction();
    return false;
  }
  StartChargeAttack();
  // Charge has cleared m_endUpdate, so the waiting routine's own check would not keep the middle
  // clip from starting over the last one.
  Halt("PlayDoingCameraAni");
  // Clearing the flag also keeps StopCharging, at the action's end, from stopping the clip that
  // starts here.
  if (std::exchange(m_eyeIsClose, false)) PlayCameraAni(mCameraAniOut);
  return true;
}

void ActionChargeAttack::AimAtMainTarget() {
  if (!FSaveData::Instance().AutoTargetingSkill) return TurnToStick();
  mTargetCollider = m_owner->GetMainTargetCollider(true);
  FaceTarget();
}

void ActionChargeAttack::FaceTarget() {
  if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
}

void ActionChargeAttack::FaceMainTarget() {
  const Unit* target = m_owner->mainTarget();
  if (target && target->MainCollider && FSaveData::Instance().AutoTargeting)
    m_owner->LookAtTarget(target->MainCollider->GetCenterPos());
}

// An index outside the list, such as -1, switches them all off.
void ActionChargeAttack::PlayEffCharge(int index) {
  for (std::size_t i = 0; i < m_listPSCharge.size(); ++i)
    if (m_listPSCharge[i]) m_listPSCharge[i]->object().SwitchOn(static_cast<int>(i) == index);
}

void ActionChargeAttack::StopAllEffCharge() {
  if (m_psStart) m_psStart->object().SwitchOn(false);
  PlayEffCharge(-1);
}

void ActionChargeAttack::StartChargeAttack() {
  StartCoolTime();
  if (SkipBOExecuteOnStart) ExecuteStartOptions();
}

// Null for a unit that is not the world's player, so a charge by another one leaves the view
// alone.
static InGameCamera* CameraOf(const Unit& owner) {
  const World* world = World::Current();
  return world && world->Player.get() == &owner ? world->InGameCamera.get() : nullptr;
}

bool ActionChargeAttack::PlayCameraAni(const Ref<Clip>& clip) {
  InGameCamera* camera = CameraOf(*m_owner);
  // A camera in another mode is left to it; false then keeps m_eyeIsClose unset, and nothing is
  // undone later.
  if (!clip || !camera || camera->Mode != InGameCamera::EMode::DEFAULT) return false;
  camera->PlayAnimation(clip.get(), nullptr, false);
  return true;
}

Routine ActionChargeAttack::PlayDoingCameraAni(float delay) {
  co_yield Seconds(delay);
  if (!m_endUpdate) PlayCameraAni(mCameraAniDoing);
}

void ActionChargeAttack::StopCharging() {
  StopAllEffCharge();
  Halt("PlayDoingCameraAni");
  // After a release the flag is already down, so this stops the camera only for a charge broken
  // off before it.
  if (!std::exchange(m_eyeIsClose, false)) return;
  if (InGameCamera* camera = CameraOf(*m_owner)) camera->StopAni();
}

void ActionChargeAttack::OnEnd() {
  Base::OnEnd();
  StopCharging();
}
void ActionChargeAttack::OnCancel() {
  Base::OnCancel();
  StopCharging();
}

Routine ChargedStrike::UpdateAction() {
  co_yield Charge();
  if (!Discharge()) co_return;
  AimStrike();
  ShowSkillNames({m_data});
  const eAnimation strike = StrikeAni();
  co_yield PlayOut(strike);
}

void AimedCharge::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  // Aims now for the time of charging; AimStrike does it again at the release, when the main
  // target may be another or have moved.
  AimAtMainTarget();
}
