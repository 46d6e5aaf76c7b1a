// The skills of the heroines' weapons, by their names.
#include "game/app/InputController.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionFromBOBase.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"

// ---- One animation each

// Its events do the rest.
class ActionWpnStrike : public ActionWeaponSkillBase {
  CLASS(ActionWpnStrike, ActionWeaponSkillBase)
 public:
  enum class eFacing { Ahead, Enemy, Anything };
  enum class eStacks { Ignore, UseUp };  // what a buff has gathered makes the blows stronger

  ActionWpnStrike(eActionCommand command, eAnimation ani, eFacing facing, eStacks stacks)
      : m_facing(facing), m_stacks(stacks) {
    Answer(command, ani);
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Comes before Play, so the blows of the animation find the scale ready. The stacks are spent
    // here, even if the animation is cut short later.
    ScaleBlows(m_stacks == eStacks::UseUp ? UseUpStacks() : 0);
    // Enemy asks for a target with true, Anything with false; Ahead doesn't turn her. Without a
    // target she keeps her facing and strikes all the same.
    if (m_facing != eFacing::Ahead)
      if (const UnitCollider* target = m_owner->GetMainTargetCollider(m_facing == eFacing::Enemy))
        LookAtTarget(target->Owner.get());
    Play(mCurAni);
  }
  Routine UpdateAction() override { return UntilPlayed(); }

 private:
  // Empties the buff that the weapon's option refers to and returns how many stacks it had: with 4
  // gathered it returns 4, and 0 after that until new ones gather. Without buff stats or such a
  // buff it is 0, too.
  int UseUpStacks() {
    UnitBuffStats* buffs = m_owner->unitBuffStats();
    const int id = mParamFromBO ? option().referenceBattleOptionSetId : 0;
    const UnitBuffStats::sInfo* gathered = buffs ? buffs->GetBuffStat(id) : nullptr;
    if (!gathered) return 0;
    // Copied before the removal, because gathered points into the stats and may be dangling after
    // RemoveBuffStat.
    const int count = gathered->stackCount;
    buffs->RemoveBuffStat(id);
    m_owner->cmptBuffDebuff()->RemoveExecute(id, false, false);
    return count;
  }

  eFacing m_facing;
  eStacks m_stacks;
};

// Makes and registers one class per row. The macro adds the enum scopes itself, so a row takes
// bare enumerators, which must exist in their enums. Rows may share an animation, as those with
// Whirlwind do.
#define WEAPON_STRIKE(CLASS_NAME, COMMAND, ANI, FACING, STACKS)                                                   \
  class CLASS_NAME : public ActionWpnStrike {                                                                     \
    CLASS(CLASS_NAME, ActionWpnStrike)                                                                            \
   public:                                                                                                        \
    CLASS_NAME() : ActionWpnStrike(eActionCommand::COMMAND, eAnimation::ANI, eFacing::FACING, eStacks::STACKS) {} \
  };                                                                                                              \
  REGISTER_CLASS(CLASS_NAME)

// clang-format off
WEAPON_STRIKE(ActionWpnVeyraDemonSword, WpnVeyraDemonSword, DemonSwordSkill, Ahead, UseUp)
WEAPON_STRIKE(ActionWpnVeyraEgergencyWhirlWind, WpnVeyraEgergencyWhirlWind, Whirlwind, Enemy, Ignore)
WEAPON_STRIKE(ActionWpnNadrelWhirlwind, WpnNadrelWhirlwind, Whirlwind, Enemy, Ignore)
WEAPON_STRIKE(ActionWpnNadrelPhantomKnife, WpnNadrelPhantomKnife, NadrelPhantomKnife, Enemy, UseUp)
WEAPON_STRIKE(ActionWpnPendraFireBall, WpnPendraFireBall, PendraFireBall, Enemy, Ignore)
WEAPON_STRIKE(ActionWpnSnakeLadySword, WpnSnakeLadySword, SnakeLadySword, Anything, Ignore)
WEAPON_STRIKE(ActionWpnBlackDragonSword, WpnBlackDragonSword, BlackDragonSword, Enemy, UseUp)
WEAPON_STRIKE(ActionWpnSwimSuitSword, WpnSwimSuitSword, SwimSuitSword, Enemy, Ignore)
WEAPON_STRIKE(ActionWpnWhirlWind, WpnWhirlWind, Whirlwind, Anything, Ignore)
WEAPON_STRIKE(ActionWpnHalloween, WpnHalloween, WSkillHalloween, Anything, Ignore)
// clang-format on

// ---- Through the enemies

class ActionWpnBrandish : public ActionWpnStrike {
  CLASS(ActionWpnBrandish, ActionWpnStrike)
 public:
  explicit ActionWpnBrandish(eActionCommand command = eActionCommand::WpnBrandish)
      : ActionWpnStrike(command, eAnimation::Brandish, eFacing::Enemy, eStacks::Ignore) {}
  void OnEnd() override {
    Base::OnEnd();
    // Both ways out, the end and the cancel, allow touching enemies again; without this, what a
    // lunge switched off would stay off.
    TouchEnemies(true);
  }
  void OnCancel() override {
    Base::OnCancel();
    // A cancel can come in the middle of the step, which could otherwise carry her on.
    m_owner->StopStepForward();
    TouchEnemies(true);
  }
};
REGISTER_CLASS(ActionWpnBrandish)

// From one to the next.
class ActionWpnWessaBrandish : public ActionWpnBrandish {
  CLASS(ActionWpnWessaBrandish, ActionWpnBrandish)
 public:
  ActionWpnWessaBrandish() : ActionWpnBrandish(eActionCommand::WpnWessaBrandish) {}

  void OnStart(ActionParam param) override {
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    if (!mTargetCollider) return;           // it costs nothing then
    ActionWeaponSkillBase::OnStart(param);  // each lunge plays the strike anew
    // ActionWpnStrike::OnStart is passed over above, so its scaling and turning are done here,
    // without any stacks.
    ScaleBlows();
    m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
    m_owner->SetMainTarget(mTargetCollider->Owner.get());
  }

  Routine UpdateAction() override {
    // Looked up again, since the target of OnStart may be gone by now. If OnStart turned back for
    // want of an enemy and there is still none, the action is cancelled here instead of lunging at
    // nobody.
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    if (!mTargetCollider) {
      m_owner->actionSystem()->CancelCurrentAction();
      co_return;
    }
    // Stays off for the whole series. OnEnd and OnCancel of ActionWpnBrandish switch it on again,
    // so an override of either has to call its base.
    TouchEnemies(false);
    for (int i = 0; i < mAttackCount; ++i) {
      // Lunge stands first in the test so that it runs in each round. Its false is ignored in
      // round 0, where the strike is waited for anyway, and ends the series in rounds 1 and 2.
      if (!Lunge(mTargetCollider, mCurAni) && i > 0) break;
      co_yield UntilPlayed();
    }
    m_aniLength = m_owner->PlayAni(eAnimation::BrandishEnd);
    co_yield Seconds(m_aniLength);
  }

 private:
  Ref<UnitCollider> mTargetCollider;
  int mAttackCount = 3;
};
REGISTER_CLASS(ActionWpnWessaBrandish)

// ---- What calls something else

// Fires the option that her weapon's option calls. Without an enemy it does nothing, and costs nothing.
class ActionWpnCasting : public ActionWeaponSkillBase {
  CLASS(ActionWpnCasting, ActionWeaponSkillBase)
 public:
  ActionWpnCasting() { Answer(eActionCommand::WpnCasting, eAnimation::CastingBuff); }

  void OnStart(ActionParam param) override {
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    // Written in both cases: it stops the routine when there is no enemy, and clears what an
    // earlier refused use left behind.
    m_endUpdate = !target;
    if (!target) return;
    Base::OnStart(param);
    ScaleBlows();
    m_owner->LookAtTarget(target->GetCenterPos());
    m_owner->SetMainTarget(target->Owner.get());
    m_aniLength = m_owner->PlayAni(mCurAni);
  }

  Routine UpdateAction() override {
    // Splits the animation at its cut frame. UntilPlayed goes by m_aniLength, so that is shortened
    // for the first wait and restored for the second. With a cut of 0.8 in 2 seconds, the option
    // goes out after the first 0.8; with a cut of 2.5 the first wait takes 2 and nothing is sent.
    const float cast = m_owner->aniEvent()->GetCurCutFrameLength(), whole = m_aniLength;
    m_aniLength = std::min(cast, whole);
    co_yield UntilPlayed();
    // If the action was ended during the wait, the cast must not fire its option any more.
    if (m_endUpdate) co_return;
    if (mParamFromBO && cast < whole) SendChainedOption();
    m_aniLength = whole;
    co_yield UntilPlayed();
  }
};
REGISTER_CLASS(ActionWpnCasting)

// A perfect evade on demand, as long as there is an enemy to evade.
class ActionWpnExtreamEvade : public ActionWeaponSkillBase {
  CLASS(ActionWpnExtreamEvade, ActionWeaponSkillBase)
 public:
  ActionWpnExtreamEvade() { actionCommand = eActionCommand::WpnExtreamEvade; }

  void OnStart(ActionParam param) override {
    BaseEnemyMgr* enemies = BattleAround::Enemies();
    Unit* target = enemies ? enemies->GetNearestTarget(m_owner.get(), true, false, false, 0) : nullptr;
    const auto* evade = m_owner->actionSystem()->GetAction<ActionSelectSkillBase>(eActionCommand::ExtreamEvade);
    // The tests come before Base::OnStart, so a refused use doesn't start the skill. Having no
    // ExtreamEvade among her actions counts as a refusal, too.
    if (!target || !evade || !evade->PossibleToUse) return;

    Base::OnStart(param);
    m_owner->SetEvadedTarget(target);
    if (mParamFromBO)
      EffectManager::Instance().Play(m_owner.get(), option().effId1,
                                     static_cast<EffectManager::eType>(option().effType));
    SlowTime();
    SetNextAction(eActionCommand::ExtreamEvade, Evade());
  }

 private:
  void SlowTime() {
    const BattleConfig& config = Tables::Battle();
    // Measured by the back dash even if she dashes forward. An animation of 0.6 seconds and a rate
    // of 1.5 give 0.9 seconds, for the slow time and the blur alike.
    const float duration = m_owner->aniEvent()->GetAniLength(eAnimation::BackDash) * config.EvadeSlowMotionAniRate;
    World::Current()->SetSlowTime(config.EvadeSlowTimeScale, duration);
    BattleAround::Camera()->EnableMotionBlur(duration, 0);
  }

  // Where the stick points, or backwards.
  ActionParam Evade() const {
    const auto* dash = m_owner->actionSystem()->GetAction<ActionDash>(eActionCommand::Defence);
    // An option value of 0.05 becomes 5; without an option nothing is added.
    const float added = mParamFromBO ? option().value * 100 : 0;
    // Without an input controller this is a zero vector, the same as a stick at rest, so she
    // evades backwards.
    const Vec3 stick = m_owner->Input() ? m_owner->Input()->GetDirection() : Vec3();
    if (stick != Vec3())
      return std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, added, stick, dash ? dash->DashSpeedRatio : 0);
    return std::make_shared<ActionParamExtreamEvade>(eAnimation::BackDash, added, -m_owner->object().Forward(),
                                                     dash ? dash->BackDashSpeedRatio : 0);
  }
};
REGISTER_CLASS(ActionWpnExtreamEvade)

// The rush of her own skills, without a dash before it.
class ActionWpnRushAttack : public ActionWeaponSkillBase {
  CLASS(ActionWpnRushAttack, ActionWeaponSkillBase)
 public:
  ActionWpnRushAttack() { actionCommand = eActionCommand::WpnRushAttack; }
  void OnStart(ActionParam param) override {
    const ActionBase* rush = m_owner->actionSystem()->GetAction(eActionCommand::RushAttack);
    // A rush that is no ActionSelectSkillBase has no PossibleToUse to ask, so it is let through; a
    // missing rush is refused.
    const auto* skill = dynamic_cast<const ActionSelectSkillBase*>(rush);
    if (!rush || (skill && !skill->PossibleToUse)) return;
    Base::OnStart(param);
    SetNextAction(eActionCommand::RushAttack, nullptr);
  }
};
REGISTER_CLASS(ActionWpnRushAttack)
