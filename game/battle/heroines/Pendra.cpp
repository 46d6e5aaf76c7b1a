#include "engine/animation/RigHelpers.h"
#include "game/battle/heroines/PendraActions.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/IKObject.h"

// The markswoman, who commands lightning. Her hands and her back can aim by themselves.
class Pendra : public Player {
  CLASS(Pendra, Player)
 public:
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override {
    Base::Init(tableId, type, faceAniControllerPath);
    PrepareToAim();
  }
  bool Shoots() const override { return true; }
  void OnEventAtk() override {
    if (InUltimateSkill() || TryAirAttack() || TryDashAttack()) return;
    for (auto command : {eActionCommand::Attack01, eActionCommand::GroundSkillCombo, eActionCommand::AirShotAttack,
                         eActionCommand::HoldingDefBtnAttack})
      if (PassOn(command)) return;
    CommandAction(eActionCommand::Attack01, nullptr);
  }
  // Behind the last blow the combo goes on into her ground skill.
  void OnEventSpecialAtk() override {
    if (InAnySkill()) return;
    const auto* combo = m_actionSystem->GetCurrentAction<ActionPendraComboAttack>();
    if (combo && combo->IsAfterLastAttackCutFrame() && m_actionSystem->HasAction(eActionCommand::GroundSkillCombo))
      CommandAction(eActionCommand::GroundSkillCombo, nullptr);
    else
      Base::OnEventSpecialAtk();
  }

 private:
  // The handles that her shots turn to the target; off until one needs them.
  void PrepareToAim() {
    InitIK();
    if (!m_bipedIK) return;
    auto bind = [&](eBipedIK part, LimbSolver::Limb& limb, const char* bone) {
      sIKObject& handle = *GetIKObject(part);
      handle.SetBiped(part, object().FindBelow(bone), true, 0);
      limb = {handle.targetMovement, 1};
    };
    bind(eBipedIK::LeftHand, m_bipedIK->leftHand, "Bip001 L Hand");
    bind(eBipedIK::RightHand, m_bipedIK->rightHand, "Bip001 R Hand");
    bind(eBipedIK::Body, m_bipedIK->spine, "Bip001 Spine");
    EnableIK(false);
  }
};
REGISTER_CLASS(Pendra)
