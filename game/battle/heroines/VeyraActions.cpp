/*
 * Defines Veyra's moves, some of which act through clones that her unit keeps ready. The ring
 * attack shows clones in OnStart, waits in UpdateAction for the animation's cut length and then
 * commands them to strike; the first charged attack sends clones after enemies instead. Both
 * charged attacks share VeyraCharge, and their routines read m_chargeCount after Discharge to know
 * how many clones or sweeps it is worth. The clones carry out their own actions, so one that lacks
 * the needed action is passed over. Simpler moves just adjust blows, ranges or speeds in Init,
 * once the base has run.
 */
#include "game/battle/heroines/VeyraActions.h"

#include "engine/effects/Particles.h"
#include "engine/render/Look.h"
#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionLeapBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/data/BattleConfig.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIButtonPressing.h"

// Dereferences the unit without a test, so it must be set; the calls here pass m_owner.
static Vec3 PositionOf(const Ref<Unit>& unit) {
  return unit->object().World().position;
}

// ---- On the ground and in the air

class ActionVeyraComboAttack : public TrainedCombo {
  CLASS(ActionVeyraComboAttack, TrainedCombo)
 public:
  ActionVeyraComboAttack() {
    using enum eAnimation;
    // The blows stand in the order wanted, not by number: Attack06 comes second and Attack07
    // fourth.
    attackAnimations = {Attack01, Attack06, Attack03, Attack07, Attack05};
  }
};
REGISTER_CLASS(ActionVeyraComboAttack)

class ActionVeyraJumpComboAttack : public DivingAirCombo {
  CLASS(ActionVeyraJumpComboAttack, DivingAirCombo)
};
REGISTER_CLASS(ActionVeyraJumpComboAttack)

class ActionVeyraUpperAttack : public ActionUpperAttack {
  CLASS(ActionVeyraUpperAttack, ActionUpperAttack)
};
REGISTER_CLASS(ActionVeyraUpperAttack)

// ---- Out of a dash

REGISTER_CLASS(ActionVeyraTeleport)

class ActionVeyraRushAttack : public ActionRushBase {
  CLASS(ActionVeyraRushAttack, ActionRushBase)
};
REGISTER_CLASS(ActionVeyraRushAttack)

void ActionVeyraChainRushAttack::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  // mValue1 is a percentage on top of the range an event already has: a range of 2 with a value of
  // 50 becomes 3. The owner's events are changed in place, so the wider range holds for whatever
  // else uses them.
  for (auto& event : m_owner->aniEvent()->GetAllAttackEvent(eAnimation::RushAttack))
    event->atkRange += event->atkRange * mValue1 / 100;
}
REGISTER_CLASS(ActionVeyraChainRushAttack)

// ---- A ring of clones that strike around her

class ActionVeyraCloneAttack : public ActionSelectSkillBase {
  CLASS(ActionVeyraCloneAttack, ActionSelectSkillBase)
 public:
  ActionVeyraCloneAttack() {
    AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack);
    extraCancelCondition = kOtherSkills;
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
    // The size of this list sets the next clone's angle, so a leftover entry would turn the ring,
    // and LetClonesStrike would command it again.
    mListClone.clear();
    for (int i = 0; i < mCloneCount; ++i) {
      const int index = m_owner->GetDeactivateCloneIndex(0);
      // An index below 0 means that no clone is free; the ring is then made of fewer.
      if (index < 0) continue;
      constexpr float kRadius = 0.8f;
      // Counts the clones placed so far, not the passes: five stand at 0, 72, 144, 216 and 288
      // degrees. A skipped pass leaves no hole between two clones, but three clones fill only the
      // part from 0 to 144.
      const float angle = static_cast<float>(mListClone.size()) * 360 / static_cast<float>(mCloneCount);
      const Vec3 outward = Euler({0, angle, 0}) * m_owner->object().Forward();
      m_owner->ShowClone(index, PositionOf(m_owner) + outward * kRadius, LookRotation(outward));
      Unit* clone = m_owner->GetClone(index);
      if (!clone) continue;
      // The change is made on the clone rather than on m_owner, because the clone deals this blow
      // with its own animation.
      if (mValue1 >= 1) ChangeMeleeBlows(*clone, eAnimation::CloneAttack01, eBehaviour::KnockBackAttack);
      mListClone.emplace_back(clone);
    }
    // With no clone to command there is nothing to wait for: UpdateAction returns before it plays
    // the animation.
    if (mListClone.empty()) m_endUpdate = true;
  }

  // Counts time step by step so that the strike comes once, at the cut length, and the end at the
  // full length. With a cut of 0.5 and a length of 1.2, the clones strike on the first step at or
  // past 0.5 and the move ends on the first at or past 1.2.
  Routine UpdateAction() override {
    if (m_endUpdate) co_return;
    Play(eAnimation::EvadeCharge2);
    bool struck = false;
    while (!m_endUpdate) {
      m_checkTime += Clock::kStepTime;
      if (!struck && m_checkTime >= m_aniCutFrameLength) {
        struck = true;
        LetClonesStrike();
      }
      // Testing struck as well keeps the move from ending before the clones have had their
      // command, even if the cut weren't shorter than the length.
      if (struck && m_checkTime >= m_aniLength) m_endUpdate = true;
      co_yield NextStep();
    }
  }

  // Clones are taken away here only on a cancel. OnEnd isn't overridden, so after a normal end
  // this class leaves them to their own attack.
  void OnCancel() override {
    Base::OnCancel();
    DeactivateClones();
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::EvadeCharge2); }

 private:
  void LetClonesStrike() {
    for (const Ref<Unit>& clone : mListClone) {
      // A clone may be gone since OnStart or lack the attack; it is skipped so that the others
      // still strike.
      ActionBase* attack = clone ? clone->actionSystem()->GetAction(eActionCommand::CloneAttack) : nullptr;
      if (!attack) continue;
      attack->SetTableId(TableId);  // their hits are this skill's
      clone->CommandAction(eActionCommand::CloneAttack, nullptr);
    }
  }
  void DeactivateClones() {
    for (const Ref<Unit>& clone : mListClone) {
      if (!clone) continue;
      clone->StopPauseFrame();
      clone->StopBT();
      clone->Deactivate();
    }
  }

  int mCloneCount = 5;
  std::vector<Ref<Unit>> mListClone;
};
REGISTER_CLASS(ActionVeyraCloneAttack)

// ---- She leaps out of sight and dives back

class ActionVeyraJumpDownAttack : public ActionLeapBase {
  CLASS(ActionVeyraJumpDownAttack, ActionLeapBase)
 public:
  ActionVeyraJumpDownAttack() { AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack); }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Without the value the homing speed set by the base stays.
    if (mValue1 > 0) m_homingSpeed = 5;
    mEffJumpStart = MakeEffect("prf_fx_veyra_teleport_start");
    mEffJumpEnd = MakeEffect("prf_fx_veyra_teleport_finish");
  }
};
REGISTER_CLASS(ActionVeyraJumpDownAttack)

// ---- Held attacks

// She charges two levels while she walks; each level is worth a clone, or a sweep.
class VeyraCharge : public ActionChargeAttack {
  CLASS(VeyraCharge, ActionChargeAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_veyra_charge_step01", "prf_fx_veyra_charge_step02", kLevels);
  }

  void OnStart(ActionParam param) override {
    Button().m_maxChargeCount = kLevels;  // others charge with it, too
    Base::OnStart(param);
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    FaceTarget();
  }

  // The base runs first, as m_chargeCount is tested after it. A charge below one level stops there
  // and earns no extra. From one level up, mValue1 adds whole levels: a count of 2 with a value of
  // 1 becomes 3, which may exceed kLevels, since that limits only the button's own count. The cast
  // drops any fraction.
  void OnUpdating(ActionParam param) override {
    if (!m_charging) return;
    Base::OnUpdating(param);
    if (m_chargeCount < 1) return;
    Play(eAnimation::ChargeEnd);
    m_chargeCount += static_cast<int>(mValue1);
  }

 private:
  static constexpr int kLevels = 2;
};

// Clones run to the nearest enemies, one each.
class ActionVeyraChargeAttack : public VeyraCharge {
  CLASS(ActionVeyraChargeAttack, VeyraCharge)
 public:
  // A Discharge that returns false ends the move before a clone is sent. Otherwise the clones
  // leave at the cut length and the second wait covers the remainder: a length of 1 with a cut of
  // 0.4 gives waits of 0.4 and 0.6.
  Routine UpdateAction() override {
    co_yield Charge();
    if (!Discharge()) co_return;
    // OnStart has turned her once already; turning again after the charge is left to the player's
    // saved setting.
    if (FSaveData::Instance().AutoTargeting) FaceTarget();
    co_yield Seconds(m_aniCutFrameLength);

    SendClones();
    co_yield Seconds(m_aniLength - m_aniCutFrameLength);
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::CloneRushAttack); }

 private:
  // Makes one pass per charge level. A target that is found leaves the working list, so the next
  // clone gets another enemy. If none is found, or there is no enemy manager, the clone is still
  // sent, with a null target.
  void SendClones() {
    BaseEnemyMgr* enemies = BattleAround::Enemies();
    if (enemies) mListTarget = enemies->GetActiveEnemies(m_owner.get());
    bool named = false;
    for (int i = 0; i < m_chargeCount; ++i) {
      Ref<Unit> target = enemies ? enemies->GetNearestTarget(m_owner.get(), mListTarget) : nullptr;
      if (target) std::erase(mListTarget, target);
      const int index = m_owner->GetDeactivateCloneIndex(0);
      Unit* clone = index < 0 ? nullptr : m_owner->GetClone(index);
      // Tested before ShowClone, so a clone that can't do the homing attack isn't put on view.
      if (!clone || !clone->actionSystem()->HasAction(eActionCommand::CloneHomingAttack)) continue;
      m_owner->ShowClone(index, PositionOf(m_owner), m_owner->object().World().rotation);
      clone->CommandAction(eActionCommand::CloneHomingAttack, std::make_shared<ActionParamAttack>(index, target, 0.0f));
      // exchange hands back the old value, so the name appears with the first clone sent and not
      // again; if no clone can go, it isn't shown.
      if (!std::exchange(named, true)) ShowSkillNames({m_data});
    }
  }
};
REGISTER_CLASS(ActionVeyraChargeAttack)

// She sweeps from enemy to enemy herself.
class ActionVeyraChargeBrandishAttack : public VeyraCharge {
  CLASS(ActionVeyraChargeBrandishAttack, VeyraCharge)
 public:
  Routine UpdateAction() override {
    co_yield Charge();
    // Looked up again because the target from OnStart may be out of date after a long charge.
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    if (!Discharge()) co_return;
    ShowSkillNames({m_data});
    // Each lunge is played out before the next begins, so a count of 2 gives two sweeps in a row.
    for (int i = 0; i < m_chargeCount; ++i) {
      Lunge(mTargetCollider, eAnimation::ChargeBrandish);
      co_yield UntilPlayed();
    }
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::ChargeBrandish); }
};
REGISTER_CLASS(ActionVeyraChargeBrandishAttack)

// ---- A perfect evade slows every enemy

class ActionVeyraExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionVeyraExtreamEvade, ActionExtreamEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Loaded here and kept, so OnStart can hand it to the camera without loading an asset in the
    // middle of a fight.
    ExtreamEvadeProfile =
        ResourceMgr::Instance().LoadFromAssetBundle<Look>("etc", "Etc/PostProcess/slowmotion_invert.asset");
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // mValue2 lengthens the effect by a percentage: a BuffDuration of 4 with a value of 50 gives
    // 6. The camera look, the buff and the enemies' slowdown get the same figure so that they run
    // equally long.
    const float duration = Tables::Battle().BuffDuration * (1 + mValue2 / 100);
    BattleAround::Camera()->ChangePostProcessProfile(ExtreamEvadeProfile.get(), duration);
    StartEvadingBuff(duration);
    Weaken(eEventSubject::ActiveEnemies, eEventType::EVENT_DEBUFF_SPEED_DOWN, mValue1, duration,
           eBuffIconType::Debuff_Speed);
  }
  // The look was given a duration of its own, so a cancelled evade has to take it off early.
  void OnCancel() override {
    Base::OnCancel();
    BattleAround::Camera()->ResetPostProcess();
  }
};
REGISTER_CLASS(ActionVeyraExtreamEvade)

// ---- The ultimate

class ActionVeyraUSkill : public ActionUSkillBase {
  CLASS(ActionVeyraUSkill, ActionUSkillBase)
 public:
  ActionVeyraUSkill() { mTableId = 1301; }
  void LoadEffect() override {
    mCameraEffId = 50001;
    mGroundEffId = 50002;
  }
};
REGISTER_CLASS(ActionVeyraUSkill)
