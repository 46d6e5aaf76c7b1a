/*
 * Holds the moves of a heroine who fights with her fists, and her ultimate, which changes shared
 * state for a while and has to put it back. The common moves mostly set their conditions in the
 * constructor and play their animations in UpdateAction. The ultimate goes further: EndUSkill
 * shows the new shape and starts CheckTransformTime as a routine of its own, which gives the
 * combo, the idle and the run other animations, counts the time and calls EndUSkillMode. ForceEnd
 * and OnDisabled lead to the same end earlier.
 */
#include "game/app/InputController.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionIdle.h"
#include "game/battle/actions/ActionMoveByDirection.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIButtonPressing.h"
#include "game/ui/battle/UIGamePlayPanel.h"

// ---- The combo, and what follows out of it

class ActionQueltaComboAttack : public TrainedCombo {
  CLASS(ActionQueltaComboAttack, TrainedCombo)
 public:
  ActionQueltaComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack02, Attack03, Attack07, Attack08, Attack09};
  }
};
REGISTER_CLASS(ActionQueltaComboAttack)

// A hail of fists.
class ActionQueltaChainAttack : public ActionSelectSkillBase {
  CLASS(ActionQueltaChainAttack, ActionSelectSkillBase)
 public:
  ActionQueltaChainAttack() {
    AnswerOnTheGround(eActionCommand::AttackDuringAttack);
    // Lets ActionQueltaTeleportAttack, which answers to this command, break into the move. The
    // same entry stands in the other moves here that name it.
    cancelActionCommand = {eActionCommand::TimingHoldAttack};
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Values of 2 and more get both the longer hail and a finish that knocks back.
    mRepeatCount = mValue1 >= 1 ? 7 : 3;
    if (mValue1 >= 2) ChangeBlows(*m_owner, eAnimation::ComboAttackFinish, eBehaviour::KnockBackAttack);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
    Aim();
  }
  Routine UpdateAction() override {
    co_yield PlayOut(eAnimation::ComboAttack);
    for (int i = 0; i <= mRepeatCount; ++i) co_yield PlayOut(eAnimation::ComboAttackRepeat);
    co_yield PlayOut(eAnimation::ComboAttackFinish);
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::ComboAttack); }

 private:
  int mRepeatCount = 3;
};
REGISTER_CLASS(ActionQueltaChainAttack)

// ---- Held attacks

class ActionQueltaChargeAttack : public AimedCharge {
  CLASS(ActionQueltaChargeAttack, AimedCharge)
 public:
  ActionQueltaChargeAttack() { cancelActionCommand = {eActionCommand::TimingHoldAttack}; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_quelta_charge_step01", "prf_fx_quelta_charge_step02", 1);
  }
  Routine UpdateAction() override {
    co_yield Base::UpdateAction();
    co_yield Seconds(0.2f);
  }

 protected:
  eAnimation StrikeAni() const override {
    return mValue1 >= 1 ? eAnimation::AttackCharge2_1 : eAnimation::AttackCharge2;
  }
};
REGISTER_CLASS(ActionQueltaChargeAttack)

// From enemy to enemy, twice for the charge and once more for each point of the skill.
class ActionQueltaChargeBrandishAttack : public ActionChargeAttack {
  CLASS(ActionQueltaChargeBrandishAttack, ActionChargeAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_quelta_charge_step01", "prf_fx_quelta_charge_step02", 2);
  }
  void OnStart(ActionParam param) override {
    Button().m_maxChargeCount = 1;  // others charge with it, too
    Base::OnStart(param);
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    FaceTarget();
  }
  Routine UpdateAction() override {
    co_yield Charge();
    // Charging takes time, so the target chosen in OnStart may no longer be the main one.
    mTargetCollider = m_owner->GetMainTargetCollider(true);
    if (!Discharge()) co_return;
    ShowSkillNames({m_data});
    // One charge and a value of 1 give 1 + 2 * 1 = 3 strikes. A fraction in mValue1 is dropped.
    const int strikes = static_cast<int>(mValue1) + 2 * m_chargeCount;
    for (int i = 0; i < strikes; ++i) {
      // Lunge has to run in every round, so it stands first in the test. If it fails at the first
      // strike, that strike still plays out; at a later one the move ends.
      if (!Lunge(mTargetCollider, eAnimation::ChargeBrandish) && i > 0) break;  // one in the air is enough
      co_yield UntilPlayed();
    }
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::ChargeBrandish); }
};
REGISTER_CLASS(ActionQueltaChargeBrandishAttack)

// ---- On the jump button

class ActionQueltaKikoshoAttack : public ActionStrikeBase {
  CLASS(ActionQueltaKikoshoAttack, ActionStrikeBase)
 public:
  ActionQueltaKikoshoAttack() {
    AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack);
    cancelActionCommand = {eActionCommand::TimingHoldAttack};
  }
  eAnimation StrikeAni() const override {
    if (mValue1 >= 2) return eAnimation::DownAttack3;
    return mValue1 >= 1 ? eAnimation::DownAttack2 : eAnimation::DownAttack;
  }
};
REGISTER_CLASS(ActionQueltaKikoshoAttack)

// Up with a fist, and down with both.
class ActionQueltaJumpDownAttack : public ActionSelectSkillBase {
  CLASS(ActionQueltaJumpDownAttack, ActionSelectSkillBase)
 public:
  ActionQueltaJumpDownAttack() {
    AnswerOnTheGround(eActionCommand::HoldingDefBtnAttack);
    cancelActionCommand = {eActionCommand::TimingHoldAttack};
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
  }
  // The fist's animation runs to its cut before she leaves the ground. After the rise she aims and
  // gets a second, short jump, 2.5 times as strong as her usual one; the fall from that ends in
  // the landing blow.
  Routine UpdateAction() override {
    constexpr float kHop = 2.5f;
    Play(eAnimation::UpperAttack01);
    co_yield UntilCut();
    Leap();
    co_yield Rise();

    Aim();
    Play(eAnimation::PrepareGestureSkill03);
    m_owner->cmptJump()->StartShortJump(m_owner->cmptJump()->m_shortJumpPowerRatio * kHop, false, 0);
    co_yield Fall(true);
    co_yield PlayOutLanding(LandingAni());
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::GestureSkill03); }

 private:
  eAnimation LandingAni() const { return mValue1 >= 1 ? eAnimation::GestureSkill03_02 : eAnimation::GestureSkill03; }
};
REGISTER_CLASS(ActionQueltaJumpDownAttack)

// ---- Out of a dash, a flinch, or another move

class ActionQueltaRushAttack : public ActionRushBase {
  CLASS(ActionQueltaRushAttack, ActionRushBase)
 public:
  ActionQueltaRushAttack() { cancelActionCommand = {eActionCommand::TimingHoldAttack}; }
};
REGISTER_CLASS(ActionQueltaRushAttack)

class ActionQueltaEmergencyAttack : public ActionStrikeBase {
  CLASS(ActionQueltaEmergencyAttack, ActionStrikeBase)
 public:
  ActionQueltaEmergencyAttack() { AnswerOutOfFlinch(); }
  eAnimation StrikeAni() const override { return eAnimation::CounterAttack; }
};
REGISTER_CLASS(ActionQueltaEmergencyAttack)

// At the right moment of any of her moves: she vanishes and strikes from behind.
class ActionQueltaTeleportAttack : public ActionSelectSkillBase {
  CLASS(ActionQueltaTeleportAttack, ActionSelectSkillBase)
 public:
  ActionQueltaTeleportAttack() {
    actionCommand = eActionCommand::TimingHoldAttack;
    extraCondition = {eActionCondition::Grounded};
    superArmor = eSuperArmor::Lv1;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    ShowSkillNames({m_data});
  }
  Routine UpdateAction() override {
    Vanish(true);
    co_yield PlayOut(eAnimation::Teleport);
    // Picked after the vanishing has played, so it is the nearest enemy at the moment she comes
    // back. Without one she stays where she is and strikes the way she faces.
    const Ref<Unit> target = NearestEnemy();
    if (target) StandBehind(*target, false);
    co_yield Pass(0.1f);
    Vanish(false);
    // Turned only now, because the target can have moved during the pause of 0.1 seconds.
    if (target) m_owner->LookAtTarget(target->object().World().position);
    co_yield PlayOut(eAnimation::TeleportAttack);
  }
  // A cancel can fall between the two calls of Vanish in the routine; without this and the same
  // line in OnCancel she would stay unseen.
  void OnEnd() override {
    Base::OnEnd();
    Vanish(false);
  }
  void OnCancel() override {
    Base::OnCancel();
    Vanish(false);
  }
  // A fixed reach, and not that of the animation, since the teleport carries her to the enemy.
  float GetAtkRange() const override { return 20; }
};
REGISTER_CLASS(ActionQueltaTeleportAttack)

// It may begin anew twice.
class ActionQueltaDash : public ActionDash {
  CLASS(ActionQueltaDash, ActionDash)
 public:
  ActionQueltaDash() { cancelDuringSameActionCount = 2; }
};
REGISTER_CLASS(ActionQueltaDash)

// A perfect evade strengthens her: the skill's own options do that while it lasts.
class ActionQueltaExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionQueltaExtreamEvade, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override {
    // A value of 50 gives 0.5: a buff of 4 seconds then lasts 6, and the skill's options are given
    // the same share.
    const float longer = mValue1 / 100;
    if (longer > 0 && BOCharSkill)
      BOCharSkill->IncreaseBattleOptionDuration(eBOTimingType::DuringSkill, TableId, longer);
    Base::OnStart(param);
    EvadeAsDashed();
    StartEvadingBuff(Tables::Battle().BuffDuration * (1 + longer));
  }

 protected:
  void OnEvadingBuffEnd() override {
    if (BOCharSkill) BOCharSkill->EndBattleOption(eBOTimingType::DuringSkill, TableId);
  }
};
REGISTER_CLASS(ActionQueltaExtreamEvade)

// ---- The ultimate: for a while she fights in another shape

class ActionQueltaUSkill : public ActionUSkillBase {
  CLASS(ActionQueltaUSkill, ActionUSkillBase)
 public:
  ActionQueltaUSkill() { mTableId = 6301; }
  void LoadEffect() override {}

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Stays set for the whole rage. Quelta::OnEndGame and OnDisabled read it to know whether there
    // is a shape to take away; EndUSkillMode clears it.
    mOwnerPlayer->UsingUltimateSkill = true;
    // Super armor and the speed from buffs are taken off here; EndUSkillMode gives them back
    // through GiveBackSuperArmor and SetSpeedRateByCalcBuff.
    m_owner->cmptBuffDebuff()->RemoveSuperArmorBuff(0);
    mOwnerPlayer->SetSpeedRateByBuff(0, true, true);
  }

  // In place of the blow that other ultimates end with
  Routine EndUSkill() override {
    if (!World::Current()) co_return;
    FaceEnemies();
    m_owner->ShowMesh(false);
    // Bars the combo while she is between her shapes; TransformUSkillMode allows it again when it
    // puts the new animations in.
    if (ActionBase* combo = Combo()) combo->DontUse = true;
    co_yield Seconds(0.1f);

    ShowShape(true);
    m_owner->ShowMesh(true);
    m_owner->StopPauseFrame();
    m_owner->PlayAniImmediate(eAnimation::USkillIdle);
    if (!BattleAround::InArena()) BattleAround::PlayPanel()->ShowUSkillCoolTime(true);
    co_yield Seconds(0.1f);

    GoOn();
    m_owner->SetKinematicRigidBody(false, false);
    ResetBT();
    // The rage outlasts this routine, so its clock runs as a routine of its own. ForceEnd stops it
    // by this name; the two strings must stay equal.
    Run(CheckTransformTime(), "CheckTransformTime");
  }

  void ForceEnd() override {
    // Stopped first, or the clock would go on and end the rage a second time.
    Halt("CheckTransformTime");
    ShowShape(false);
    m_owner->actionSystem()->CancelCurrentAction();
    EndUSkillMode();
  }

  // Her rage ends with her.
  void OnDisabled() override {
    Base::OnDisabled();
    if (!mOwnerPlayer || !mOwnerPlayer->UsingUltimateSkill || !World::Current()) return;
    ShowShape(false);
    EndUSkillMode();
  }

 private:
  ActionComboAttack* Combo() const {
    return m_owner->actionSystem()->GetAction<ActionComboAttack>(eActionCommand::Attack01);
  }

  void ShowShape(bool show) {
    using enum EffectManager::eType;
    // Quelta::OnEndGame stops the same four ids, so a change here belongs there too. A length of 0
    // stands where timed effects get their duration; these are ended by the stop call.
    for (int effect : {30011, 30012, 30013, 30014})
      if (show)
        EffectManager::Instance().Play(m_owner.get(), effect, Common, 0, true);
      else
        EffectManager::Instance().StopEffImmediate(effect, Common, nullptr);
    BattleAround::PlayPanel()->EffAtk->SwitchOn(show);
  }

  Routine CheckTransformTime() {
    const bool inArena = BattleAround::InArena();
    // Without a row the duration is 0: the loop is skipped and the rage ends at once.
    const float duration = mParam ? mParam->Value2 : 0;
    const auto hasEnded = [] { return !World::Current() || World::Current()->IsEndGame; };
    TransformUSkillMode();
    // The end of the game is asked before each round, also after a yield, so the body can use
    // World::Current() without a test of its own.
    for (m_checkTime = 0; m_checkTime < duration && !hasEnded();) {
      const bool waits =
          World::Current()->IsPause || Director::IsPlaying || (m_owner->Input() && m_owner->Input()->isPause);
      // Time stands still during a pause, a cutscene or a stopped input, while the loop itself
      // goes on: 10 seconds of rage with a cutscene of 3 take 13.
      if (!waits) m_checkTime += m_owner->deltaTime();
      if (!inArena) BattleAround::PlayPanel()->UpdateUSkillCoolTime(m_checkTime, duration);
      co_yield NextFrame();
    }
    if (!inArena) BattleAround::PlayPanel()->ShowUSkillCoolTime(false);
    ShowShape(false);
    // After the end of the game the rest is left to Quelta::OnEndGame; EndUSkillMode would turn
    // back anyway.
    if (hasEnded()) co_return;

    m_owner->actionSystem()->CancelCurrentAction();
    // Outside the arena input and enemies are halted while the closing animation plays; in the
    // arena the mode ends without it.
    if (!inArena) {
      const float length = m_owner->PlayAniImmediate(eAnimation::USkillEnd, 0, true);
      if (m_owner->Input()) m_owner->Input()->Pause(true);
      if (BaseEnemyMgr* enemies = BattleAround::Enemies()) enemies->PauseAll(m_owner.get());
      co_yield Seconds(length);
    }
    EndUSkillMode();
  }

  void TransformUSkillMode() {
    using enum eAnimation;
    mOwnerPlayer->SetSpeedRateByRage(0.5f);
    m_owner->TemporaryInvincible = true;
    ActionComboAttack* combo = Combo();
    if (!combo) return;
    combo->DontUse = false;
    combo->attackAnimations = {USkillAttack01, USkillAttack02, USkillAttack03, USkillAttack04};
    // The new list has four steps, so an index kept from the longer one could point behind its
    // end.
    combo->ResetComboAttackIndex();
    // With a power of 300 and an attack of 100, every blow of the four animations gets a ratio of
    // 3, whatever it had before, so all of them strike alike.
    const float ratio = UltimatePower() / m_owner->attackPower();
    for (eAnimation ani : combo->attackAnimations)
      for (const auto& blow : m_owner->aniEvent()->GetAllAttackEvent(ani)) blow->atkRatio = ratio;

    if (!BattleAround::InArena() && m_owner->Input())
      m_owner->Input()->LockBtnFlag(InputController::ELockBtnFlag::NONE);
    if (auto* idle = m_owner->actionSystem()->GetAction<ActionIdle>(eActionCommand::Idle))
      idle->defaultAni = USkillIdle;
    if (auto* run = m_owner->actionSystem()->GetAction<ActionMoveByDirection>(eActionCommand::MoveByDirection)) {
      run->moveAni = run->walkAni = USkillRun;
      run->SkipStopAni = true;
    }
  }

  // Undoes what OnStart and TransformUSkillMode changed, so a setting added there needs its
  // counterpart here. It is reached from the clock, from ForceEnd and from OnDisabled, and does
  // nothing once the game is over.
  void EndUSkillMode() {
    const World* world = World::Current();
    if (!world || world->IsEndGame) return;
    if (!BattleAround::InArena()) BattleAround::PlayPanel()->ShowUSkillCoolTime(false);
    mOwnerPlayer->SetSpeedRateByRage(0);
    mOwnerPlayer->SetSpeedRateByCalcBuff(eToExecuteType::Unit, true);
    m_owner->TemporaryInvincible = mOwnerPlayer->UsingUltimateSkill = false;
    GiveBackSuperArmor();
    GoOn();
    if (ActionComboAttack* combo = Combo()) {
      combo->RestoreAttackAnimations();
      combo->ResetComboAttackIndex();
    }
    if (auto* idle = m_owner->actionSystem()->GetAction<ActionIdle>(eActionCommand::Idle)) idle->RestoreDefaultAni();
    if (auto* run = m_owner->actionSystem()->GetAction<ActionMoveByDirection>(eActionCommand::MoveByDirection)) {
      run->RestoreMoveAni();
      run->SkipStopAni = false;
    }
    mOwnerPlayer->ExtreamEvading = false;
    m_owner->PlayAni(eAnimation::Idle01);
  }
};
REGISTER_CLASS(ActionQueltaUSkill)
