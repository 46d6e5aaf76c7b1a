/*
 * Carries a well-timed dash on and keeps a buff going after the action itself is over.
 * StartEvadingBuff launches EndEvadingBuff as a separate routine, which first finishes the dash
 * through ContinueDash, then counts the seconds of the buff and closes it with EndBuff.
 * m_continuesDash guards the clean-up of the dash and m_hasBuff that of the buff, so EndDash and
 * EndBuff can be called from several places and act once.
 */
#include "game/battle/actions/ActionExtreamEvade.h"

#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/World.h"

ActionExtreamEvade::ActionExtreamEvade() {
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

void ActionExtreamEvade::StartEvadingBuff(float duration) {
  m_hasBuff = true;
  // Needs a player as owner; the pointer isn't checked here or in EndBuff.
  mOwnerPlayer->ExtreamEvading = true;
  Run(EndEvadingBuff(duration), "EndEvadingBuff");
}

Routine ActionExtreamEvade::EndEvadingBuff(float duration) {
  co_yield ContinueDash();
  float passed = 0;
  while (passed < duration) {
    const World* world = World::Current();
    // Time stands still while the world is paused. The first step passes 0, since passed grows
    // only after the call.
    if (!world || !world->IsPause) {
      OnEvadingBuffStep(passed);
      passed += Clock::kStepTime;
    }
    co_yield NextStep();
  }
  EndBuff();
}

void ActionExtreamEvade::EndBuff() {
  // The flag is cleared first, so OnEvadingBuffEnd runs once for each buff.
  if (!std::exchange(m_hasBuff, false)) return;
  mOwnerPlayer->ExtreamEvading = false;
  IsSkillEnd = true;
  OnEvadingBuffEnd();
}

// She has fallen, or another heroine has taken her place.
void ActionExtreamEvade::OnDisabled() {
  Base::OnDisabled();
  if (World::Current()) EndBuff();
}

Routine ActionExtreamEvade::ContinueDash() {
  const Ref<ActionDash> dash = m_owner->actionSystem()->GetAction<ActionDash>(eActionCommand::Defence);
  // Without a parameter or a dash the routine returns at once and the buff starts counting
  // straight away.
  if (!mParam || !dash) co_return;
  BeginDash(*dash);

  const bool ownWay = mParam->ExtraDashDir != Vec3();
  const Vec3 way = ownWay ? mParam->ExtraDashDir : dash->Dir;
  // The ratio of the dash may already be cut short by a wall; the one in the parameter serves only
  // if the dash has none.
  const float ratio = dash->CurDashSpeedRatio > 0 ? dash->CurDashSpeedRatio : mParam->ExtraDashSpeedRatio;
  // EndDash clears the flag, so a cancel stops this loop at its next pass.
  while (m_continuesDash) {
    m_checkTime += Clock::kStepTime;
    if (m_checkTime < dash->DashTime)
      m_owner->cmptMovement()->UpdatePosition(way, m_owner->originalSpeed() * ratio, true);
    else if (m_endsWithDash || m_checkTime >= m_aniLength)
      break;
    else
      m_owner->ShowMesh(true);
    co_yield NextStep();
  }

  m_owner->ShowMesh(true);
  // Locks and invincibility last until the landing, since EndDash comes only after the wait below.
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  while (m_continuesDash && !m_owner->isGrounded) co_yield NextFrame();
  EndDash();
}

// Call it after OnStart of this class, which sets mParam from its own argument.
void ActionExtreamEvade::EvadeAsDashed() {
  if (const auto* dash = m_owner->actionSystem()->GetAction<ActionDash>(eActionCommand::Defence))
    mParam = std::make_shared<ActionParamExtreamEvade>(dash->CurAni, 0.0f, Vec3(), 0.0f);
}

void ActionExtreamEvade::BeginDash(const ActionDash& dash) {
  m_continuesDash = true;
  if (mOwnerPlayer) mOwnerPlayer->ContinuingDash = true;
  m_checkTime = 0;
  m_aniLength = m_owner->PlayAniImmediate(mParam->AniEvade);
  if (InputController* input = m_owner->Input().get()) {
    // In the arena the buttons stay free and only the direction is locked. EndDash tests the same
    // condition.
    if (!BattleAround::InArena()) input->LockBtnFlag(InputController::LOCK_ALL);
    input->LockDirection(true);
  }
  m_owner->TemporaryInvincible = true;
  if (m_owner->isGrounded && dash.ShowMeshOnFrontDash && !dash.IsNoDir) m_owner->ShowMesh(false);
}

void ActionExtreamEvade::EndDash() {
  if (!std::exchange(m_continuesDash, false)) return;
  if (InputController* input = m_owner->Input().get()) {
    if (!BattleAround::InArena()) input->LockBtnFlag(InputController::ELockBtnFlag::NONE);
    input->LockDirection(false);
  }
  m_owner->TemporaryInvincible = false;
  if (mOwnerPlayer) mOwnerPlayer->ContinuingDash = false;
}

void ActionExtreamEvade::OnEnd() {
  Base::OnEnd();
  // While a buff lasts the skill isn't over; EndBuff sets the flag later.
  IsSkillEnd = !m_hasBuff;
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
