#include "game/battle/actions/ActionBase.h"

#include <algorithm>

#include "engine/animation/Clip.h"
#include "engine/base/Log.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

ActionBase::ActionBase() : mAtkEvt(std::make_shared<AttackEvent>()) {}
ActionBase::~ActionBase() = default;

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
  ChooseDeath();
  if (OnEndCallback) OnEndCallback();
}

void ActionBase::ChooseDeath() {
  if (m_owner->curHp() > 0) return;
  auto* hit = m_owner->actionSystem() ? m_owner->actionSystem()->GetAction<ActionHit>(eActionCommand::Hit) : nullptr;
  const bool lies = hit && (hit->State == ActionHit::eState::Float || hit->State == ActionHit::eState::Down);
  SetNextAction(eActionCommand::Die,
                lies ? std::make_shared<ActionParamDie>(ActionParamDie::eState::Down, nullptr) : nullptr);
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
  if (m_aniCutFrameLength > 0 && cancelDuringSameActionByCutFrame) {
    const Clip* clip = ani->GetAniClip(ani->curAniType());
    if (ani->normalizedTime() * (clip ? clip->length() : 0) < m_aniCutFrameLength) return false;
  }
  if (m_curCancelDuringSameActionCount >= cancelDuringSameActionCount) return false;
  ++m_curCancelDuringSameActionCount;
  return true;
}

void ActionBase::LookAtTarget(Unit* target) {
  m_owner->LookAtTarget(PointToLookAt(target));
}
void ActionBase::LookAtTargetByCmptRotate(Unit*) {
  NOT_BUILT;
}
Vec3 ActionBase::PointToLookAt(Unit* target) const {
  if (target && target->MainCollider) return target->MainCollider->GetCenterPos();
  if (target) return target->object().World().position;
  return object().World().position + m_owner->object().Forward();
}

void ActionBase::ShowSkillNames(const SkillRows&) {
  NOT_BUILT;
}

void ActionBase::ChangeConditionActionCommand(eActionCommand current, eActionCommand replacement) {
  auto found = std::find(conditionActionCommand.begin(), conditionActionCommand.end(), current);
  if (found != conditionActionCommand.end()) *found = replacement;
}

void ActionBase::LoadCameraAni(const std::string&) {
  NOT_BUILT;
}
void ActionBase::ChangeCameraAni(Clip* clip) {
  mCameraAni = clip;
}
