#include "game/battle/actions/ActionBase.h"

#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

void ActionBase::SetNextAction(eActionCommand action, ActionParam param) {
  m_nextAction = action;
  m_nextParam = std::move(param);
}

void ActionBase::Init(int tableId, const SkillRows&) {
  m_owner = Own<Unit>();
  TableId = tableId;
  isPlaying = false;
}

void ActionBase::OnStart(ActionParam param) {
  isPlaying = true;
  isCancel = false;
  m_param = std::move(param);
  m_endUpdate = false;
  m_checkTime = 0;
  mChangedSuperArmorId = m_owner->SetSuperArmor(superArmor);
  if (OnStartCallback) OnStartCallback();
}

Routine ActionBase::UpdateAction() {
  co_yield NextFrame();
}

void ActionBase::OnEnd() {
  isPlaying = false;
  m_curCancelDuringSameActionCount = 0;
  m_owner->ShowMesh(true);
  m_owner->RestoreSuperArmor(mChangedSuperArmorId);
  if (m_owner->curHp() <= 0) SetNextAction(eActionCommand::Die, nullptr);
  if (OnEndCallback) OnEndCallback();
}

void ActionBase::OnCancel() {
  if (!isPlaying) return;
  isPlaying = false;
  isCancel = true;
  m_owner->ShowMesh(true);
  m_owner->RestoreSuperArmor(mChangedSuperArmorId);
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  if (OnEndCallback) OnEndCallback();
}

bool ActionBase::CancelActionDuringSameAction() {
  AniEvent* ani = m_owner->aniEvent().get();
  m_aniCutFrameLength = ani ? ani->GetCurCutFrameLength() : 0;
  if (m_curCancelDuringSameActionCount >= cancelDuringSameActionCount) return false;
  ++m_curCancelDuringSameActionCount;
  return true;
}

void ActionBase::LookAtTarget(UnitCollider* target) {
  if (target) m_owner->LookAtTarget(target->GetCenterPos());
}
