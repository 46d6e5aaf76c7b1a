/*
 * Adds to the common player the rule for where her combo stands: it starts over when another skill
 * or the ultimate begins and when a special attack hits. It also clears her rage away at the end
 * of the game.
 */
#include "game/app/Utility.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/world/EffectManager.h"

// The fist fighter, who changes her shape in rage. An interrupted combo goes on where it was, unless a special attack,
// a skill or her rage came between.
class Quelta : public Player {
  CLASS(Quelta, Player)
 public:
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override {
    Base::Init(tableId, type, faceAniControllerPath);
    CancelComboAttack = false;
  }
  void OnFixedStep() override {
    Base::OnFixedStep();
    ShowTimingHold(30015);
  }
  void OnEventSpecialAtk() override { AttackDuringCombo(); }

  void OnStartSkill(ActionSelectSkillBase* skill) override {
    // The combo is itself the skill of Attack01; without this exception each start of it would
    // throw the index away.
    if (skill->actionCommand != eActionCommand::Attack01) ResetComboAttackIndex();
  }
  void OnStartUSkill() override { ResetComboAttackIndex(); }
  void OnEndGame() override {
    Base::OnEndGame();
    if (!UsingUltimateSkill) return;
    PlayAniImmediate(eAnimation::Idle01);
    // These are the effects that ActionQueltaUSkill::ShowShape plays, so both lists must stay the
    // same.
    for (int rage : {30011, 30012, 30013, 30014})
      EffectManager::Instance().StopEffImmediate(rage, EffectManager::eType::Common, nullptr);
  }

 protected:
  void OnAfterHit(const AniEventRef& event, eHitState hitState, const Projectile* projectile) override {
    if (hitState == eHitState::Success && event && Utility::IsSpecialAttack(event->behaviour, projectile))
      ResetComboAttackIndex();
  }

 private:
  void ResetComboAttackIndex() {
    if (auto* combo = m_actionSystem->GetAction<ActionComboAttack>(eActionCommand::Attack01))
      combo->ResetComboAttackIndex();
  }
};
REGISTER_CLASS(Quelta)
