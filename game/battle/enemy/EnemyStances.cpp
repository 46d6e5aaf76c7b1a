// What enemies do that is made of the hits they take.
#include "game/battle/actions/ActionHitBase.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"

// A guard that answers the first hit with a blow.
class ActionNomadDefence : public ActionEnemyCounterAttackBase {
  CLASS(ActionNomadDefence, ActionEnemyCounterAttackBase)
 public:
  eAnimation aniDefence{}, aniAttack{};
  eActionCommand actionCmd{};
  float defenceTime = 8;  // seconds

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // The command comes from the described data, so that one class can serve under different
    // commands.
    actionCommand = actionCmd;
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    m_owner->PlayAni(aniDefence);
    // Left over from the last guard otherwise, and the blow would come without a hit.
    mbCounter = false;
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    if (target) LookAtTarget(target->Owner.get());
  }

  void OnUpdating(ActionParam) override {
    mbCounter = true;
    // Puts the clock at its end, so that UpdateAction leaves the guard at its next step: a hit
    // after 2 of 8 seconds doesn't wait for the other 6.
    m_checkTime = defenceTime;
  }

  Routine UpdateAction() override {
    while (!m_endUpdate) {
      m_checkTime += m_owner->fixedDeltaTime();
      m_endUpdate = m_checkTime >= defenceTime;
      co_yield NextStep();
    }
    // The time ran out without a hit, so the action ends without a blow.
    if (!mbCounter) co_return;
    m_aniLength = m_owner->PlayAni(aniAttack);
    co_yield Seconds(m_aniLength);
  }

 private:
  bool mbCounter = false;
};
DESCRIBE(ActionNomadDefence, aniDefence, aniAttack, actionCmd, defenceTime)
REGISTER_CLASS(ActionNomadDefence)

// A heroine's skill holds it down or stunned: it can't die before the skill lets go.
class ActionForPlayerSkill : public ActionEnemyBase {
  CLASS(ActionForPlayerSkill, ActionEnemyBase)
 public:
  ActionForPlayerSkill() { actionCommand = eActionCommand::ActionForPlayerSkill; }

  void OnStart(ActionParam param) override;
  void OnUpdating(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;
  // Ends the hold but not what follows it: one that lies still stands up in UpdateAction.
  void EndImmediate() { m_endUpdate = true; }

 private:
  bool Lies() const { return m_forPlayerSkillParam->state == ActionParamForPlayerSkill::eState::Down; }
  eAnimation Pose() const { return Lies() ? eAnimation::DownIdle : eAnimation::Stun; }
  ActionHitBase* StandUp() const;
  void LetGo();
  Routine StartCheckPauseFrame();
  void CheckPauseFrame();

  std::shared_ptr<ActionParamForPlayerSkill> m_forPlayerSkillParam;  // none: it holds nobody
  eAnimation m_hitAni{};
  bool m_lastAttack = false;           // it ends behind the present hit
  Ref<ActionHitBase> m_actionStandUp;  // while it stands up
};
REGISTER_CLASS(ActionForPlayerSkill)

void ActionForPlayerSkill::OnStart(ActionParam param) {
  // Copied and not moved, because the next line reads the parameter again.
  Base::OnStart(param);
  // A parameter of another kind gives null. The action then ends at once, and OnEnd and OnCancel
  // know by it that there is nothing to release.
  m_forPlayerSkillParam = mOwnerEnemy ? ParamAs<ActionParamForPlayerSkill>(param) : nullptr;
  m_endUpdate = !m_forPlayerSkillParam;
  if (m_endUpdate) return;
  m_owner->StopBT();
  // From here on LetGo has to run, whether the action ends or is cancelled.
  m_owner->LockDie(true);
  m_owner->SetKinematicRigidBody(true, false);
  const Place place = m_owner->object().World();
  const Unit* attacker = m_forPlayerSkillParam->attacker.get();
  // One caught in the air is put at its attacker's height and keeps the rest: from (4, 3, 7), with
  // the attacker at height 0, it goes to (4, 0, 7).
  if (!m_owner->isGrounded && attacker)
    m_owner->SetInitialPosition({place.position.x, attacker->object().World().position.y, place.position.z},
                                place.rotation);
  m_lastAttack = false;
  // Zero means that no hit animation runs; UpdateAction then counts no time and the pose holds.
  m_aniLength = 0;
  m_actionStandUp = nullptr;
  m_owner->PlayAniImmediate(Pose());
}

void ActionForPlayerSkill::OnUpdating(ActionParam param) {
  // While it stands up, hits belong to that reaction and no longer to the hold.
  if (m_actionStandUp) return m_actionStandUp->OnUpdating(param);
  const auto hit = ParamAs<ActionParamHit>(param);
  if (!hit || !m_forPlayerSkillParam) return;
  if (hit->hitEffId > 0)
    EffectManager::Instance().Play(m_owner.get(), hit->hitEffId, EffectManager::eType::Each_Monster_Normal_Hit);
  if (!m_owner->HasHitAni()) return;

  m_hitAni = Lies() ? eAnimation::DownHit : eAnimation::Hit;
  m_aniLength = m_owner->PlayAniImmediate(m_hitAni);
  // A strong attack is the last one: the hold ends when its hit animation has played.
  if (hit->attackerBehaviour == eBehaviour::StrongAttack) m_lastAttack = true;
  Run(StartCheckPauseFrame(), "StartCheckPauseFrame");
}

Routine ActionForPlayerSkill::StartCheckPauseFrame() {
  // A pause left from the hit before is ended on both sides first, then the new one waits for the
  // cut frame of this hit's animation.
  m_owner->StopPauseFrame();
  if (Unit* attacker = m_owner->attacker()) attacker->StopPauseFrame();
  const float wait = m_owner->aniEvent()->GetCutFrameLength(m_hitAni);
  co_yield Seconds(wait);
  CheckPauseFrame();
}

void ActionForPlayerSkill::CheckPauseFrame() {
  const auto& event = m_owner->attackerAniEvt();
  if (!event || event->pauseFrame <= 0) return;
  // No further pause if the animation is already slowed.
  if (m_owner->aniEvent()->aniSpeed() < 1 || m_owner->object().tag == "Player") return;
  m_owner->StartPauseFrame(false, event->pauseFrame, false);
  if (Unit* attacker = m_owner->attacker()) attacker->StartPauseFrame(false, event->pauseFrame, true);
}

Routine ActionForPlayerSkill::UpdateAction() {
  while (!m_endUpdate) {
    if (m_aniLength > 0) m_checkTime += m_owner->fixedDeltaTime();
    if (m_aniLength > 0 && m_checkTime >= m_aniLength) {
      // After an ordinary hit it returns to its pose and the clock is reset, ready for the next
      // hit; after the last one the loop ends.
      m_endUpdate = m_lastAttack;
      if (!m_lastAttack) m_owner->PlayAniImmediate(Pose());
      m_checkTime = m_aniLength = 0;
    }
    co_yield NextStep();
  }

  if (!m_forPlayerSkillParam || !Lies()) co_return;
  // Stored before it starts, so that OnUpdating can already pass hits on. A stunned enemy has
  // returned above, since it never lay down.
  m_actionStandUp = StandUp();
  if (!m_actionStandUp) co_return;
  m_actionStandUp->OnStart(nullptr);
  // The reaction's routine runs inside this one, so the hold's OnEnd waits until it has stood up.
  co_yield m_actionStandUp->UpdateAction();
}

ActionHitBase* ActionForPlayerSkill::StandUp() const {
  for (ActionHitBase* reaction : object().OwnAll<ActionHitBase>())
    if (reaction->actionCommand == eActionCommand::StandUp) return reaction;
  return nullptr;
}

void ActionForPlayerSkill::OnEnd() {
  Base::OnEnd();
  if (!m_forPlayerSkillParam) return;
  LetGo();
  // HP may have run out while death was locked, so the death is made up for here. Otherwise the
  // behaviour tree, which OnStart stopped, begins anew.
  if (m_owner->curHp() <= 0)
    SetNextAction(eActionCommand::Die, nullptr);
  else
    m_owner->ResetBT();
}

void ActionForPlayerSkill::OnCancel() {
  Base::OnCancel();
  // Only the locks are undone; what comes next is left to whoever cancelled.
  if (m_forPlayerSkillParam) LetGo();
}

// Undoes what OnStart locked. Both ways out call it, and both check first that somebody was held.
void ActionForPlayerSkill::LetGo() {
  m_owner->SetGroundedRigidBody();
  m_owner->LockDie(false);
  m_owner->SetKinematicRigidBody(false, false);
}
