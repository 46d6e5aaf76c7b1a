#include "game/battle/actions/ActionExtreamEvade.h"

#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/world/World.h"

void ActionExtreamEvade::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  actionCommand = eActionCommand::ExtreamEvade;
  conditionActionCommand = {eActionCommand::Defence};
  ExplicitStartCoolTime = true;
}

void ActionExtreamEvade::OnStart(ActionParam param) {
  Base::OnStart(param);
  mParam = ParamAs<ActionParamExtreamEvade>(param);
  PossibleToUse = false;
  ShowSkillNames({m_data});
  StartCoolTime();
}

Routine ActionExtreamEvade::ContinueDash() {
  const Ref<ActionDash> dash = m_owner->actionSystem()->GetAction<ActionDash>(eActionCommand::Defence);
  if (!mParam || !dash) co_return;
  BeginDash(*dash);

  const bool ownWay = mParam->ExtraDashDir != Vec3();
  const Vec3 way = ownWay ? mParam->ExtraDashDir : dash->Dir;
  const float ratio = dash->CurDashSpeedRatio > 0 ? dash->CurDashSpeedRatio : mParam->ExtraDashSpeedRatio;
  while (m_continuesDash) {
    m_checkTime += Clock::kStepTime;
    if (m_checkTime < dash->DashTime)
      m_owner->cmptMovement()->UpdatePosition(way, m_owner->originalSpeed() * ratio, true);
    else if (m_checkTime >= m_aniLength)
      break;
    else
      m_owner->ShowMesh(true);
    co_yield NextStep();
  }

  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  while (m_continuesDash && !m_owner->isGrounded) co_yield NextFrame();
  EndDash();
}

void ActionExtreamEvade::BeginDash(const ActionDash& dash) {
  m_continuesDash = true;
  if (mOwnerPlayer) mOwnerPlayer->ContinuingDash = true;
  m_checkTime = 0;
  m_aniLength = m_owner->PlayAniImmediate(mParam->AniEvade);
  const World* world = World::Current();
  if (InputController* input = m_owner->Input().get()) {
    if (!world || world->StageType != eSTAGETYPE::STAGE_PVP) input->LockBtnFlag(InputController::LOCK_ALL);
    input->LockDirection(true);
  }
  m_owner->TemporaryInvincible = true;
  if (m_owner->isGrounded && dash.ShowMeshOnFrontDash && !dash.IsNoDir) m_owner->ShowMesh(false);
}

void ActionExtreamEvade::EndDash() {
  if (!std::exchange(m_continuesDash, false)) return;
  const World* world = World::Current();
  if (InputController* input = m_owner->Input().get()) {
    if (!world || world->StageType != eSTAGETYPE::STAGE_PVP) input->LockBtnFlag(InputController::ELockBtnFlag::NONE);
    input->LockDirection(false);
  }
  m_owner->TemporaryInvincible = false;
  if (mOwnerPlayer) mOwnerPlayer->ContinuingDash = false;
}

// A hit, or whatever else cancels her in the middle, must not leave her locked and invincible.
void ActionExtreamEvade::OnCancel() {
  Base::OnCancel();
  EndDash();
}

void ActionExtreamEvade::ForceEnd() {
  IsSkillEnd = true;
  if (mOwnerPlayer) mOwnerPlayer->ExtreamEvading = false;
}
