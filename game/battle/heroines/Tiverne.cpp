#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/heroines/TiverneActions.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleAround.h"
#include "game/ui/battle/UIGamePlayPanel.h"

// The knight with the great hook.
class Tiverne : public Player {
  CLASS(Tiverne, Player)
 public:
  void OnFixedStep() override {
    Base::OnFixedStep();
    ShowTimingHold(30015);
  }
  void OnEventAtk() override {
    if (!InUltimateSkill()) AttackOnGround();  // she has no combo in the air
  }
  // Only the last blow of her combo throws enemies up.
  void OnEventSpecialAtk() override {
    if (InAnySkill() || !m_actionSystem->GetAction<ActionUpperAttack>(eActionCommand::AttackDuringAttack)) return;
    auto* combo = m_actionSystem->GetCurrentAction<ActionComboAttack>();
    if (!combo || !combo->IsLastAttack()) return;
    BattleAround::PlayPanel()->btnAtk->lockCharge = true;
    CommandAction(eActionCommand::AttackDuringAttack, nullptr);
  }
  // Out of her combo the held button charges its next blow.
  void OnEventChargeAtkStart() override {
    auto* combo = m_actionSystem->GetCurrentAction<ActionTiverneComboAttack>();
    if (combo && !combo->IsLastAttack())
      combo->StartCharging();
    else
      Base::OnEventChargeAtkStart();
  }
  void OnEventChargeAtkEnd() override {
    auto* combo = m_actionSystem->GetCurrentAction<ActionTiverneComboAttack>();
    if (combo && combo->IsCharging)
      combo->EndCharging();
    else
      Base::OnEventChargeAtkEnd();
  }
};
REGISTER_CLASS(Tiverne)
