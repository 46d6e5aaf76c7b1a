/*
 * Turns button and stick events into actions of the player's action system, and keeps the combo
 * count that her hits build up. A press runs through small rules that answer whether they acted,
 * so a handler can try them in order and stop at the first that takes it. The press then either
 * goes to the running action through OnUpdating or starts another through CommandAction. Hits
 * raise the combo, which in turn feeds skill points, and a routine can clear the count after a
 * while.
 */
#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionMoveByDirection.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIGamePlayPanel.h"

using BattleAround::Enemies;
using BattleAround::PlayPanel;

constexpr float kAlmostAtTheTop = 0.8f;  // share of a jump from which she may strike in the air

// ---- What presses may do. Each rule says whether it acted.

bool Player::InUltimateSkill() const {
  return m_actionSystem->IsCurrentUSkillAction();
}
// An ultimate counts as a skill here. InsistOnUltimate needs skills without it and therefore asks
// the action system directly.
bool Player::InAnySkill() const {
  return m_actionSystem->IsCurrentSkillAction() || InUltimateSkill();
}

// Hands the press to the running action only if that action has the same command, so a repeated
// press continues it instead of starting it anew. False means that nobody took the press.
bool Player::PassOn(eActionCommand command) {
  ActionBase* current = m_actionSystem->currentAction();
  if (!current || current->actionCommand != command) return false;
  current->OnUpdating(nullptr);
  return true;
}

// By text, as skill rows name them: or one of a class derived from it.
static bool IsA(const ActionBase& action, std::string_view className) {
  const ClassInfo* own = FindClass(typeid(action));
  // One test covers two outcomes: a class without ClassInfo gives false, a matching name gives
  // true.
  if (!own || own->name == className) return own;
  // Only the types listed in bases are compared; the search doesn't climb on from them.
  return std::any_of(own->bases.begin(), own->bases.end(), [&](std::type_index type) {
    const ClassInfo* base = FindClass(type);
    return base && base->name == className;
  });
}

// Null means either no action under that command or one of another class; callers can't tell
// which.
ActionBase* Player::ActionNamed(eActionCommand command, std::string_view actionClass) const {
  ActionBase* action = m_actionSystem->GetAction(command);
  return action && IsA(*action, actionClass) ? action : nullptr;
}

void Player::PassOnOrCommand(eActionCommand command) {
  if (!PassOn(command)) CommandAction(command, nullptr);
}

// On false the press falls through to AttackOnGround. A highest() of 0.7 is refused, 0.8 passes.
bool Player::TryAirAttack() {
  const ActionBase* current = m_actionSystem->currentAction();
  if (!current || isGrounded || m_cmptJump->highest() < kAlmostAtTheTop) return false;
  const eActionCommand now = current->actionCommand;
  // JumpAttack is in the list so that further presses reach the air attack already running, by way
  // of PassOn.
  if (now != eActionCommand::Jump && now != eActionCommand::UpperJump && now != eActionCommand::JumpAttack)
    return false;
  BaseEnemyMgr* enemies = Enemies();
  if (!enemies || !enemies->HasFloatingEnemy()) return false;
  PassOnOrCommand(eActionCommand::JumpAttack);
  return true;
}

bool Player::TryDashAttack() {
  const auto* dash = m_actionSystem->GetCurrentAction<ActionDash>();
  if (!dash || !dash->IsPossibleToDashAttack()) return false;
  CommandAction(eActionCommand::RushAttack, nullptr);
  return true;
}

// A deltaTime equal to the cut length is already too late, and so is a press once the dash no
// longer permits an attack.
bool Player::DashPressedTwice() {
  const auto* dash = m_actionSystem->GetCurrentAction<ActionDash>();
  return dash && dash->IsPossibleToDashAttack() &&
         PlayPanel()->btnDash->deltaTime < static_cast<double>(dash->GetEvadeCutFrameLength());
}

bool Player::TryTeleport() {
  const auto* skill = m_actionSystem->GetAction<ActionSelectSkillBase>(eActionCommand::Teleport);
  // The target is looked up last, only when everything else allows the teleport. On false, the
  // defence button goes on to an ordinary Defence.
  if (!skill || !skill->PossibleToUse || !DashPressedTwice() || !GetMainTargetCollider(true)) return false;
  CommandAction(eActionCommand::Teleport, nullptr);
  return true;
}

// The order decides: a dash turns into a rush attack, a running chain rush takes the press itself,
// and only then does the normal attack start or continue.
void Player::AttackOnGround() {
  if (!TryDashAttack() && !PassOnTo<ActionChainRushBase>()) PassOnOrCommand(eActionCommand::Attack01);
}

void Player::AttackDuringCombo() {
  if (InAnySkill() || !m_actionSystem->HasAction(eActionCommand::AttackDuringAttack)) return;
  if (!m_actionSystem->IsCurrentAction(eActionCommand::Attack01)) return;
  // The charge lock is set before the command, so it already holds when the new action begins.
  PlayPanel()->btnAtk->lockCharge = true;
  CommandAction(eActionCommand::AttackDuringAttack, nullptr);
}

// The window has a start but no end of its own: with timingHoldFrame 12, frame 11 is closed and
// frame 12 and later are open. A frame of zero or less never opens it.
bool Player::IsTimingHoldOpen() const {
  const sAniInfo* info = m_aniEvent ? m_aniEvent->GetAniInfo(m_aniEvent->curAniType()) : nullptr;
  return info && info->timingHoldFrame > 0 && m_aniEvent->GetCurrentFrame() >= info->timingHoldFrame;
}

bool Player::CheckTimingHoldAttack() {
  if (!m_actionSystem->HasAction(eActionCommand::TimingHoldAttack) || !IsTimingHoldOpen()) return false;
  CommandAction(eActionCommand::TimingHoldAttack, nullptr);
  return true;
}

void Player::ShowTimingHold(int effectId) {
  if (!m_actionSystem->HasAction(eActionCommand::TimingHoldAttack)) return;
  const bool open = IsTimingHoldOpen();
  if (open) EffectManager::Instance().Play(this, effectId, EffectManager::eType::Common);
  Part<SceneObject>& flash = PlayPanel()->EffDashFlash;
  // The flash is switched only on a change, while the effect above plays on each call made with
  // the window open.
  if (flash->ownSwitch() != open) flash->SwitchOn(open);
}

// ---- Stick and buttons

void Player::OnEventInput(const std::shared_ptr<BaseEvent>& event) {
  auto input = std::dynamic_pointer_cast<InputEvent>(event);
  if (!input) return;
  if (input->eventType == eEventType::EVENT_PLAYER_INPUT_DIR) {
    // A resting stick turns auto movement on and a pushed one turns it off; SetAutoMove is called
    // only when that changes something.
    const bool stickRests = input->dir == Vec3();
    if (stickRests != IsAutoMove) SetAutoMove(stickRests);
  }
  auto param = std::make_shared<ActionParamMoveByDirection>(input->dir, input->SkipRunStop);
  // A running move is steered, not restarted. Any other running action swallows the stick, so a
  // new move starts only from no action at all.
  if (auto* move = m_actionSystem->GetCurrentAction<ActionMoveByDirection>()) {
    move->OnUpdating(param);
    return;
  }
  if (m_actionSystem->currentAction()) return;
  if (BattleAround::IsTutorialAt(0, 1)) GameInfo::Instance().UserData().SetTutorial(0, 2);
  // The command comes first in the condition, so the move is tried whatever the animation speed.
  // The flag is set only if it was refused while the animation stood still.
  mSteeredAtStandstill = !CommandAction(eActionCommand::MoveByDirection, param) && m_aniEvent->aniSpeed() <= 0;
}

void Player::OnEventAtk() {
  if (!InUltimateSkill() && !TryAirAttack()) AttackOnGround();
}

void Player::OnEventDefence() {
  // The first rule that acts ends the press: timing attack, then teleport, then plain defence.
  if (InUltimateSkill() || CheckTimingHoldAttack() || TryTeleport()) return;
  CommandAction(eActionCommand::Defence, nullptr);
}

void Player::OnEventJump() {
  // Already running, the attack is left alone, so pressing again doesn't restart it.
  if (InUltimateSkill() || m_actionSystem->IsCurrentAction(eActionCommand::HoldingDefBtnAttack)) return;
  if (m_actionSystem->HasAction(eActionCommand::HoldingDefBtnAttack))
    CommandAction(eActionCommand::HoldingDefBtnAttack, nullptr);
}

void Player::OnEventChargeAtkStart() {
  if (!InAnySkill() && m_actionSystem->HasAction(eActionCommand::ChargingAttack))
    CommandAction(eActionCommand::ChargingAttack, nullptr);
}

void Player::OnEventChargeAtkEnd() {
  // A release that comes after the charge has given way to another action is ignored.
  if (auto* charge = m_actionSystem->GetCurrentAction<ActionChargeAttack>()) charge->OnUpdating(nullptr);
}

void Player::OnEventSpecialAtk() {
  // The typed look-up limits this button to an AttackDuringAttack of the ActionUpperAttack class.
  if (m_actionSystem->GetAction<ActionUpperAttack>(eActionCommand::AttackDuringAttack)) AttackDuringCombo();
}

bool Player::MayUseUltimate() {
  BaseEnemyMgr* enemies = Enemies();
  return enemies && !enemies->IsEmptyEnemy(this) && m_curSp >= Tables::Battle().USUseSP &&
         !m_actionSystem->IsCurrentAction(eActionCommand::USkill01);
}

// Call it only once MayUseUltimate has held, because Enemies() is used here without a null check.
bool Player::StartUltimate() {
  Enemies()->SetSpeedRateAll(0);
  SetSpeedRate(0, true, true);
  return CommandAction(eActionCommand::USkill01, nullptr);
}

// Pressed while she flinches, lands or ends a skill, it comes right behind that.
Routine Player::InsistOnUltimate() {
  constexpr float kSeconds = 0.6f;
  for (float time = 0; time < kSeconds; time += Clock::kStepTime) {
    // The wait comes first, since the press has just been refused in the current step.
    co_yield NextStep();
    if (!mInput || !mInput->Takes(InputController::ELockBtnFlag::USKILL) || !MayUseUltimate()) co_return;
    // These states pass by themselves, so it waits, but the waiting still uses up the 0.6 seconds.
    if (!isGrounded || m_actionSystem->IsCurrentHitAction() || m_actionSystem->IsCurrentSkillAction()) continue;
    StartUltimate();
    co_return;
  }
}

void Player::OnEventUltimateSkill() {
  if (MayUseUltimate() && !StartUltimate()) Run(InsistOnUltimate(), "InsistOnUltimate");
}

void Player::OnEndAction() {
  Base::OnEndAction();
  if (mInput) mInput->ResetBeforeDir();
}

// ---- The combo count

void Player::UpdateCombo(const AniEventRef& atkEvt) {
  // A clone's hits count for its owner. If the owner is missing or no Player, nobody counts them.
  Player* counting = m_clone ? dynamic_cast<Player*>(m_cloneOwner.get()) : this;
  if (counting) counting->UpdateComobo(atkEvt ? atkEvt->behaviour : eBehaviour::None);
}

void Player::UpdateComobo(eBehaviour) {
  const bool byTime = m_comboResetCondition == eComboResetCondition::ByTime;
  ++m_combo;
  if (!BattleAround::InArena()) PlayPanel()->UpdateCombo(m_combo, !byTime);
  maxCombo = std::max(maxCombo, m_combo);
  ++m_addAttackCount;
  if (byTime) Run(UpdateClearCombo(), "UpdateClearCombo");

  float sp = Tables::Battle().USAddSPByCombo;
  // The decrease is worked out on the already increased amount. A result below zero becomes 0
  // further down, so a hit can't cost skill points.
  if (m_buffStats)
    for (auto way : {UnitBuffStats::eIncreaseType::Increase, UnitBuffStats::eIncreaseType::Decrease})
      sp = m_buffStats->CalcBuffStat(eToExecuteType::Unit, UnitBuffStats::eBuffStatType::AddSPRate, way, sp, false,
                                     false, false, false, this);
  AddSp(std::max(0.0f, sp));
}

Routine Player::UpdateClearCombo() {
  float time = 0;
  while (time < Tables::Battle().ComboClearTime) {
    co_yield NextStep();
    World* world = World::Current();
    // Time in a paused world doesn't count towards the limit.
    if (!world || !world->IsPause) time += Clock::kStepTime;
  }
  co_yield NextStep();
  ClearCombo();
}

// Only the running count is reset; maxCombo keeps the best one.
void Player::ClearCombo() {
  m_combo = 0;
  if (!BattleAround::InArena()) PlayPanel()->UpdateCombo(0, false);
}
