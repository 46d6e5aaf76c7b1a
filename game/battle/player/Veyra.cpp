#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"

class Veyra : public Player {
  CLASS(Veyra, Player)
};
REGISTER_CLASS(Veyra)

class ActionVeyraComboAttack : public ActionComboAttack {
  CLASS(ActionVeyraComboAttack, ActionComboAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    attackAnimations = {eAnimation::Attack01, eAnimation::Attack06, eAnimation::Attack03, eAnimation::Attack07,
                        eAnimation::Attack05};
    mOriginalAtkAnis = attackAnimations;
    for (eAnimation step : attackAnimations)
      for (auto& event : m_owner->aniEvent()->GetAllAttackEvent(step))
        event->atkRatio += event->atkRatio * mValue1 / 100;
  }
};
REGISTER_CLASS(ActionVeyraComboAttack)
