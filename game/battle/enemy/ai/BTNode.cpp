/*
 * Runs behaviour trees as nested routines: a parent yields its child's Invoke, and once that has
 * ended it reads the child's btState to choose what comes next. The root starts its children in
 * turn, over and over, with fresh random rolls for each pass. The leaves command actions on the
 * unit, wait for them frame by frame, set targets or hold back a branch for a cool time. Nodes
 * keep their settings and btState between runs, so Invoke must set the state again each time.
 */
#include "game/battle/enemy/ai/BTNode.h"

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"

BTNode::BTNode(std::string name, Unit* owner) : m_name(std::move(name)), m_owner(owner) {}
BTNode::~BTNode() = default;

// If the second of three children fails, the third is not run and the sequence fails. With no
// children it succeeds.
Routine BTSequence::Invoke(BTRoot* root) {
  for (const auto& child : m_listChild) {
    co_yield child->Invoke(root);
    btState = child->btState;
    if (btState == eBTState::Fail) co_return;
  }
  btState = eBTState::Success;
}

// The mirror of the sequence: with no children it fails.
Routine BTSelector::Invoke(BTRoot* root) {
  for (const auto& child : m_listChild) {
    co_yield child->Invoke(root);
    btState = child->btState;
    if (btState == eBTState::Success) co_return;
  }
  btState = eBTState::Fail;
}

BTRoot::BTRoot(std::string name, Unit* owner) : BTSelector(std::move(name), owner) {}

// Also clears Check, so what one pass added up does not leak into the next.
void BTRoot::InitRandomValues() {
  for (RandomValue& roll : RandomValues) roll = {Random::Whole(1, 101), 0};
}

// One pass a frame at most: nodes that never wait would hold it for ever.
Routine BTRoot::Invoke(BTRoot*) {
  // A restarted tree begins at its first child, but mPassFrame is kept, so a restart within the
  // same frame still waits for the next one.
  mEndInvokeCount = 0;
  while (!m_listChild.empty()) {
    if (mEndInvokeCount == 0 && mPassFrame == Clock::FrameNumber()) co_yield NextFrame();
    // Checked after the yield and before each child, since the unit may have gone or been switched
    // off in the meantime.
    if (!m_owner || !m_owner->IsActivate()) co_return;
    if (mEndInvokeCount == 0) {
      mPassFrame = Clock::FrameNumber();
      InitRandomValues();
    }
    // The child's result is not read: unlike the selector it derives from, the root goes on after
    // a success.
    co_yield m_listChild[mEndInvokeCount]->Invoke(this);
    // With three children the order is 0, 1, 2, 0. The loop condition keeps the size from being
    // zero here.
    mEndInvokeCount = (mEndInvokeCount + 1) % m_listChild.size();
  }
}

// ---- Actions

bool BTAction::Set(std::string_view command, std::string_view direction, float minValue, float maxValue,
                   std::string_view distCommand, std::string_view posByTargetDir, bool lookAtByRotation) {
  if (!MemberByText(command, mActionCommand)) return false;
  if (!distCommand.empty() && !MemberByText(distCommand, mDistActionCommand)) return false;
  Set(mActionCommand);
  FromName(direction, mDirection);
  mMinValue = minValue;
  mMaxValue = maxValue;
  mPosByTargetDir = posByTargetDir == "true";
  mbLookAtByRotate = lookAtByRotation;
  return true;
}

void BTAction::Set(eActionCommand command) {
  mActionCommand = command;
  // May find nothing if the unit does not have the action yet; Invoke then looks again.
  mAction = m_owner->actionSystem() ? m_owner->actionSystem()->GetAction(command) : nullptr;
}

Routine BTAction::Invoke(BTRoot*) {
  // Set first, so each early exit below counts as a failure.
  btState = eBTState::Fail;
  if (ActionSystem::IsAnyAttackAction(mActionCommand) && m_owner->IsAttackImpossible()) co_return;
  m_owner->CommandAction(mActionCommand,
                         std::make_shared<ActionParamAI>(mDirection, mMinValue, mMaxValue, mDistActionCommand,
                                                         mPosByTargetDir, mbLookAtByRotate));
  if (!mAction && m_owner->actionSystem())
    mAction = m_owner->actionSystem()->GetAction(mActionCommand);  // it came later
  if (!mAction) co_return;
  // An action that is not playing right after the command did not take hold; it is cancelled and
  // the node fails.
  if (!mAction->isPlaying) {
    mAction->OnCancel();
    co_return;
  }
  btState = eBTState::Running;
  do co_yield NextFrame();
  while (mAction && mAction->isPlaying);
  // Reached as soon as the action stops or disappears, so an interrupted action counts as a
  // success too.
  btState = eBTState::Success;
}

bool BTRemoveAction::Set(std::string_view command) {
  return MemberByText(command, actionCommand);
}

Routine BTRemoveAction::Invoke(BTRoot*) {
  if (m_owner->actionSystem()) m_owner->actionSystem()->RemoveAction(actionCommand);
  btState = eBTState::Success;
  co_yield NextFrame();
}

bool BTHangingAround::Set(float minDuration, float maxDuration, std::string_view distCommand,
                          std::string_view randomCheckDist, const std::vector<eDirection>& directions,
                          std::string_view turn) {
  eActionCommand dist{};
  if (!distCommand.empty() && !MemberByText(distCommand, dist)) return false;
  if (m_owner->actionSystem())
    m_actionHangingAround = m_owner->actionSystem()->GetAction(eActionCommand::HangingAround);
  // Made once here and handed over again on every run.
  m_param = std::make_shared<ActionParamHangingAround>(minDuration, maxDuration, dist, randomCheckDist == "true",
                                                       directions, turn == "true");
  return true;
}

// Unlike BTAction, it succeeds at once if the action is absent or did not start.
Routine BTHangingAround::Invoke(BTRoot*) {
  btState = eBTState::Running;
  m_owner->CommandAction(eActionCommand::HangingAround, m_param);
  while (m_actionHangingAround && m_actionHangingAround->isPlaying) co_yield NextFrame();
  btState = eBTState::Success;
}

void BTWaitAction::Set(std::string_view command) {
  FromName(command, mActionCommand);
}

Routine BTWaitAction::Invoke(BTRoot*) {
  btState = eBTState::Running;
  // The action system is fetched anew each frame, because it is used again after every yield.
  while (mActionCommand != eActionCommand::None && m_owner->actionSystem() &&
         m_owner->actionSystem()->IsCurrentAction(mActionCommand))
    co_yield NextFrame();
  btState = eBTState::Success;
}

// ---- Targets and time

bool BTCallFunc::Set(std::string_view function) {
  return MemberByText(function, m_eCallFunc);
}

Routine BTCallFunc::Invoke(BTRoot*) {
  World* world = World::Current();
  // Stands for both target functions, even if the target found is null; only another function
  // value fails.
  btState = eBTState::Success;
  if (m_eCallFunc == eOwnerCallFunc::SetTargetToPlayer)
    m_owner->SetMainTarget(world ? world->Player.get() : nullptr);
  else if (m_eCallFunc == eOwnerCallFunc::SetTargetToOtherObject)
    m_owner->SetMainTarget(world && world->EnemyMgr ? world->EnemyMgr->otherObject.get() : nullptr);
  else
    btState = eBTState::Fail;
  co_yield NextFrame();
}

void BTCoolTime::Set(float coolTime) {
  m_coolTime = coolTime;
  // The first success therefore comes after a full cool time: with 5 seconds, the node fails until
  // 5 have been counted.
  m_curTime = 0;
}

Routine BTCoolTime::Invoke(BTRoot*) {
  // The unit may have been off since, which ends its routines.
  if (m_curTime < m_coolTime && !Component::Running(m_count)) m_count = m_owner->Run(Count(shared_from_this()));
  // Kept from before the yield, so the reset below matches the state reported even if the counter
  // moves on during that frame. The next count starts only with the next Invoke.
  const bool over = m_curTime >= m_coolTime;
  btState = over ? eBTState::Success : eBTState::Fail;
  co_yield NextFrame();
  if (over) m_curTime = 0;  // who is struck in that frame still has its turn
}

// Holds a shared pointer to its own node, so the node outlives the tree if need be while the unit
// still runs this. Invoke starts it only when none is running, or time would be counted twice.
Routine BTCoolTime::Count(std::shared_ptr<BTNode>) {
  while (m_curTime < m_coolTime) {
    co_yield NextStep();
    m_curTime += m_owner->fixedDeltaTime();
  }
}
