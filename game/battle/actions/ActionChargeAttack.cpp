#include "game/battle/actions/ActionChargeAttack.h"

#include "engine/animation/Clip.h"
#include "engine/effects/Particles.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"

void ActionChargeAttack::Init(int tableId, const SkillRows& extraRows) {
  using enum eActionCondition;
  Base::Init(tableId, extraRows);
  actionCommand = eActionCommand::ChargingAttack;
  conditionActionCommand = {eActionCommand::Idle, eActionCommand::MoveByDirection};
  extraCondition = {Grounded, NoUsingSkill, NoUsingQTE, NoUsingUSkill};
  superArmor = eSuperArmor::Lv1;
  SkipBOExecuteOnStart = ExplicitStartCoolTime = true;  // both when the charge is released
  mCameraAniIn = CameraClip("ani_camera_character_chargeattack_in");
  mCameraAniDoing = CameraClip("ani_camera_character_chargeattack_middle");
  mCameraAniOut = CameraClip("ani_camera_character_chargeattack_out");
}

void ActionChargeAttack::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  m_chargeCount = m_beforeChargeCount = 0;
}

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

Routine ActionChargeAttack::PlayDoingCameraAni(float delay) {
  co_yield Seconds(delay);
  const World* world = World::Current();
  InGameCamera* camera = world ? world->InGameCamera.get() : nullptr;
  if (!m_endUpdate && camera && camera->Mode == InGameCamera::EMode::DEFAULT)
    camera->PlayAnimation(mCameraAniDoing.get(), nullptr, false);
}

void ActionChargeAttack::OnEnd() {
  Base::OnEnd();
  StopAllEffCharge();
}
void ActionChargeAttack::OnCancel() {
  Base::OnCancel();
  StopAllEffCharge();
}
