/*
 * Defines the combos, charged whirl, rushes, evades and ultimate of one heroine as registered
 * actions over shared bases. The two with most logic of their own are the whirl and the summoning
 * evade. The whirl is a routine that moves her to a new target between spins and has one Reset()
 * for both its end and its cancel. The evade makes its minions in Init, wakes a free one at each
 * start, and leaves it to a routine run by the world, which can outlast the action. Those routines
 * share a clock and a leave flag held by the action.
 */
#include <algorithm>

#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionAirDownAttack.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionTeleport.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/ActionUpperAttack.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/heroines/HoveringThrow.h"
#include "game/battle/player/Player.h"
#include "game/battle/player/PlayerMinion.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

// ---- Combos

class ActionNadrelComboAttack : public TrainedCombo {
  CLASS(ActionNadrelComboAttack, TrainedCombo)
 public:
  ActionNadrelComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack02, Attack03, Attack04, Attack05_1};
  }
};
REGISTER_CLASS(ActionNadrelComboAttack)

class ActionNadrelJumpComboAttack : public DivingAirCombo {
  CLASS(ActionNadrelJumpComboAttack, DivingAirCombo)
 public:
  ActionNadrelJumpComboAttack() {
    using enum eAnimation;
    attackAnimations = {AirAttack01, AirAttack02, AirAttack03};
  }
  // Close above the ground she lands, and plays it.
  bool ChangeAttackState(bool changeAni) override {
    constexpr float kClose = 0.3f;
    if (!m_owner->isGrounded && !m_owner->IsBeforeGround(kClose)) return Base::ChangeAttackState(changeAni);
    // The queued command is dropped first, so that no further air attack follows the landing;
    // false then tells the caller that the attack did not change. At 0.2 above the ground she
    // lands, at 1 the base goes on with the combo.
    SetNextAction(eActionCommand::None, nullptr);
    m_state.ChangeState(eState::EndFall, true);
    return false;
  }
};
REGISTER_CLASS(ActionNadrelJumpComboAttack)

class ActionNadrelAirDownAttack : public ActionAirDownAttack {
  CLASS(ActionNadrelAirDownAttack, ActionAirDownAttack)
 public:
  void OnStart(ActionParam param) override {
    // One bit for each layer the ray may hit; the unary plus turns the enum value into its number
    // for the shift.
    constexpr std::uint32_t kGround = 1u << +eLayer::Wall | 1u << +eLayer::Floor | 1u << +eLayer::EnvObject;
    constexpr float kClose = 0.5f;
    Base::OnStart(std::move(param));
    m_curAni = eAnimation::GestureSkill03;
    // If there is ground within 0.5 below her, there is no room for the opening part of the dive,
    // so she starts in Doing. At 0.4 above a floor it is Doing, at 2 it is Start. State and
    // animation are set after Base::OnStart so that they have the last word.
    const bool close =
        static_cast<bool>(Physics::Ray(m_owner->object().World().position, -Vec3::Up(), kClose, kGround));
    m_state.ChangeState(close ? eState::Doing : eState::Start, true);
  }
};
REGISTER_CLASS(ActionNadrelAirDownAttack)

class ActionNadrelUpperAttack : public ActionUpperAttack {
  CLASS(ActionNadrelUpperAttack, ActionUpperAttack)
 public:
  // The jump is not made here but handed on as the next action, with the power of her ordinary
  // jump.
  void ToUpperJump() override {
    using enum ActionParamUpperJump::eCheckFallingType;
    const float power = m_owner->cmptJump()->jumpPower();
    SetNextAction(eActionCommand::UpperJump, std::make_shared<ActionParamUpperJump>(power, IsFfalling, true));
  }
};
REGISTER_CLASS(ActionNadrelUpperAttack)

// ---- Held: a whirl with the axe that goes from enemy to enemy

class ActionNadrelChargeAttack : public ActionChargeAttack {
  CLASS(ActionNadrelChargeAttack, ActionChargeAttack)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_nadrel_charge_step01", "prf_fx_nadrel_charge_step01", 1);
    // Made once and then switched on and off. Creation can come back empty, which is why
    // ShowWheel() tests it.
    mEffWheel = GameSupport::CreateParticle("Effect/Character/prf_fx_nadrel_charge_02.prefab", &m_owner->object());
  }

  Routine UpdateAction() override {
    co_yield Charge();
    if (!Discharge()) co_return;
    ShowSkillNames({m_data});
    if (FSaveData::Instance().AutoTargeting) FaceTarget();
    ShowWheel(true);
    // Forgetting the last target makes the first FollowTarget() choose the nearest enemy and go
    // there whatever the distance.
    mTarget = nullptr;
    FollowTarget();
    // The fraction is dropped, so 2.9 gives two spins and 0.9 none. The result of FollowTarget()
    // is ignored here: with nobody left she still finishes her spins on the spot.
    for (int spins = static_cast<int>(mValue1); spins > 0; --spins) {
      co_yield PlayOut(eAnimation::ChargingAttack);
      FollowTarget();
    }
    // The extra spins need both the option and somebody to go to; without SetAddAction no new
    // target is looked for.
    if (SetAddAction && FollowTarget()) co_yield SpinWhileSpLasts();

    Play(mValue2 > 0 ? eAnimation::ChargeEnd2 : eAnimation::ChargeEnd);
    ShowWheel(false);
    co_yield Seconds(m_aniLength);
  }

  void OnEnd() override {
    Base::OnEnd();
    Reset();
  }
  void OnCancel() override {
    Base::OnCancel();
    Reset();
  }
  float GetAtkRange() const override { return VisionRange(eAnimation::ChargingAttack); }

 private:
  // A dash ends it.
  Routine SpinWhileSpLasts() {
    // Read once, before the spins. The loop stops when her SP falls to what one second gives back:
    // with 5 per second it goes on at 6 and ends at 5.
    const float regained = mOwnerPlayer->SpPerSecond();
    cancelActionCommand = {eActionCommand::Defence};
    m_owner->ExecuteBattleOption(eBOTimingType::OnStartAddAction, 0, false, false, nullptr);
    // The time starts at the full length so that the first pass begins a spin at once. After that
    // the loop counts on Play() to start m_checkTime over; otherwise a new spin would begin at
    // each step.
    for (m_checkTime = m_aniLength; mOwnerPlayer->curSp() > regained; m_checkTime += m_owner->fixedDeltaTime()) {
      if (m_checkTime >= m_aniLength) {
        if (!FollowTarget()) co_return;
        Play(eAnimation::ChargingAttack);
      }
      co_yield NextStep();
    }
  }

  // To the nearest enemy once the last one fell, and after one who got away. False if nobody is left.
  bool FollowTarget() {
    constexpr float kAway = 1.5f;  // metres
    // No target counts as a fallen one. A living target is kept, and followed only when it is more
    // than 1.5 away: at 1.2 she spins where she is, at 2 she goes after it. A newly chosen one is
    // approached from any distance.
    const bool fell = !mTarget || mTarget->curHp() <= 0;
    if (fell) mTarget = NearestEnemy();
    if (!mTarget) return false;
    const float far = Distance(mTarget->object().World().position, m_owner->object().World().position);
    if (fell || far > kAway) GoToTarget(*mTarget);
    return true;
  }

  void GoToTarget(Unit& target) {
    m_owner->SetMainTarget(&target);
    const Vec3 here = m_owner->object().World().position;
    Vec3 there = m_owner->GetTargetCapsuleEdgePos(&target);
    // Both ends of the wall test lie at her own height, so the move stays level even if the target
    // stands higher or lower.
    there.y = here.y;
    // A wall between them cuts the way short: she stops at the point where the line meets it
    // instead of coming out on the other side.
    if (const RayHit wall = Physics::Line(here, there, 1u << +eLayer::Wall))
      there = {wall.point.x, here.y, wall.point.z};
    Vec3 way = target.object().World().position - here;
    way.y = 0;
    // The facing is worked out from where she stood before the move. If the target is straight
    // above or below her, the flat direction is zero and gives no rotation, so she keeps the one
    // she has.
    m_owner->SetInitialPosition(there, way == Vec3() ? m_owner->object().World().rotation : LookRotation(way));
  }

  void ShowWheel(bool show) {
    if (mEffWheel) mEffWheel->object().SwitchOn(show);
  }
  // Shared by OnEnd and OnCancel, and runs whether or not the extra spins began. Clearing the
  // command list matters because SpinWhileSpLasts() fills it, and the dash would otherwise stay in
  // it for the next charge.
  void Reset() {
    cancelActionCommand.clear();
    mTarget = nullptr;
    ShowWheel(false);
    m_owner->cmptBuffDebuff()->RemoveDebuff(eEventType::EVENT_DEBUFF_DECREASE_SP);
  }

  Ref<Particles> mEffWheel;
  Ref<Unit> mTarget;
};
REGISTER_CLASS(ActionNadrelChargeAttack)

// ---- Out of a dash: with the axe, or with the bear

class ActionNadrelBearRushAttack : public ActionStrikeBase {
  CLASS(ActionNadrelBearRushAttack, ActionStrikeBase)
 public:
  ActionNadrelBearRushAttack() {
    actionCommand = eActionCommand::RushAttack;
    superArmor = eSuperArmor::Lv1;
    mDist = 12;
  }
  eAnimation StrikeAni() const override {
    return mValue1 > 0 ? eAnimation::BearRushAttack2 : eAnimation::BearRushAttack;
  }
};
REGISTER_CLASS(ActionNadrelBearRushAttack)

class ActionNadrelRushAttack : public ActionNadrelBearRushAttack {
  // The command, super armour and distance come from the parent's constructor. Only the animations
  // differ, and the step forward that has to stop on a cancel.
  CLASS(ActionNadrelRushAttack, ActionNadrelBearRushAttack)
 public:
  void OnCancel() override {
    Base::OnCancel();
    m_owner->StopStepForward();
  }
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::RushAttack2 : eAnimation::RushAttack; }
};
REGISTER_CLASS(ActionNadrelRushAttack)

class ActionNadrelTeleport : public VanishingTeleport {
  CLASS(ActionNadrelTeleport, VanishingTeleport)
};
REGISTER_CLASS(ActionNadrelTeleport)

// ---- On the jump button

class ActionNadrelBearDownAttack : public ActionDownStrikeBase {
  CLASS(ActionNadrelBearDownAttack, ActionDownStrikeBase)
};
REGISTER_CLASS(ActionNadrelBearDownAttack)

class ActionNadrelJumpThrowAttack : public HoveringThrow {
  // The command, the jump and the hover are all taken from HoveringThrow.
  CLASS(ActionNadrelJumpThrowAttack, HoveringThrow)
};
REGISTER_CLASS(ActionNadrelJumpThrowAttack)

// ---- After a perfect evade: nobody can leave their place,

class ActionNadrelExtreamEvade : public ActionExtreamEvade {
  CLASS(ActionNadrelExtreamEvade, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override {
    constexpr int kBound = 129, kFreed = 130;  // effects
    // Unlike the summon below, this evade uses the plain BuffDuration, and no skill value makes it
    // longer. Her buff and the hold on the enemies start with the same length.
    const float duration = Tables::Battle().BuffDuration;
    Base::OnStart(std::move(param));
    StartEvadingBuff(duration);
    mBuffEvt->battleOptionData->buffDebuffType = eBuffDebuffType::Debuff;
    mBuffEvt->battleOptionData->effType = 1;
    mBuffEvt->Set(m_data ? m_data->ID : 0, eEventSubject::ActiveEnemies, eEventType::EVENT_DEBUFF_HOLD_POSITION,
                  m_owner.get(), 0, 0, 0, duration, 0, kBound, kFreed, eBuffIconType::Debuff_Nomove);
    EventMgr::Instance().SendEvent(mBuffEvt);
  }
};
REGISTER_CLASS(ActionNadrelExtreamEvade)

// or a bear comes to help her. All that are there share one clock and leave together.
class ActionNadrelExtreamEvadeSummon : public ActionExtreamEvade {
  // The minions are made ahead in Init and used again: one that is not active is free. Each evade
  // starts one EndSummon() routine, and these meet only in mTime, mLeave and the evade flags.
  CLASS(ActionNadrelExtreamEvadeSummon, ActionExtreamEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    constexpr std::array<int, 4> kMonsters = {10, 11, 12, 13};
    Base::Init(tableId, extraRows);
    // The clamp keeps the index inside the four entries: 2.6 becomes 2 and picks 12, while 7
    // becomes 3 and picks 13.
    const int kind = std::clamp(static_cast<int>(mValue1), 0, 3);
    mListMinion.clear();
    for (int i = 0; i < kMostMinions; ++i) {
      PlayerMinion* minion = GameSupport::CreatePlayerMinion(kMonsters[kind]);
      // A minion that could not be made is left out, so the list may hold fewer than three, or
      // none, and the evade still works.
      if (!minion) continue;
      minion->SetOwner(m_owner.get());
      mListMinion.emplace_back(minion);
    }
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // Empty when all of them are out already; the evade then goes ahead without a new one, and
    // EndSummon() deals with that case.
    const Ref<PlayerMinion> minion = GetInactiveMinionOrNull();
    m_hasBuff = true;
    if (minion) Summon(*minion);
    World::Current()->Run(EndSummon(minion));
  }
  void OnDestroyed() override {
    for (const Ref<PlayerMinion>& minion : mListMinion)
      if (minion) Remove(&minion->object());
  }

 private:
  static constexpr int kMostMinions = 3;
  static constexpr Colour kShade{0.169f, 0, 0.47f, 1};

  PlayerMinion* GetInactiveMinionOrNull() const {
    for (const Ref<PlayerMinion>& minion : mListMinion)
      if (minion && !minion->IsActivate()) return minion.get();
    return nullptr;
  }

  void Summon(PlayerMinion& minion) {
    constexpr float kAppears = 0.5f;  // seconds
    mOwnerPlayer->ExtreamEvading = true;
    const bool herSide = m_owner->object().layer == +eLayer::Player;
    // The layer follows her side: a minion of hers is a PlayerClone when she is on the Player
    // layer, and an EnemyClone otherwise.
    Utility::SetLayer(&minion.object(), herSide ? eLayer::PlayerClone : eLayer::EnemyClone, true);
    const Place& here = m_owner->object().World();
    minion.SetInitialPosition(here.position, here.rotation);
    // Worked out once for each summon, from her attack power at that moment: 200 with a second
    // value of 0.5 gives 100.
    minion.SetAttackPower(m_owner->attackPower() * mValue2);
    minion.Activate();
    // Held still while it appears; EndSummon() sets it going with ResetBT() once ContinueDash() is
    // over.
    minion.StopBT();
    minion.PlayAniImmediate(eAnimation::Appear);
    minion.StartDissolve(kAppears, true, kShade);
  }

  void AllowNextEvade() {
    mOwnerPlayer->ExtreamEvading = m_hasBuff = false;
    IsSkillEnd = true;
  }

  // Runs on the world, and may see the end of the action.
  Routine EndSummon(Ref<PlayerMinion> minion) {
    // The action can be gone after any wait, so this reference is tested before members are
    // touched again. Using them without the test would reach into a destroyed object.
    const Ref<ActionNadrelExtreamEvadeSummon> self = this;
    co_yield ContinueDash();
    if (!self) co_return;
    if (!minion) {
      AllowNextEvade();
      co_return;
    }
    minion->ResetBT();
    // While another minion is free, the next evade is allowed at once. With three, the first two
    // summons allow it here, and after the third it has to wait until one of them leaves.
    if (GetInactiveMinionOrNull()) AllowNextEvade();
    // A newcomer starts the shared time over, so those already there stay longer too.
    mLeave = false;
    mTime = 0;
    while (self && minion && !mLeave) {
      mTime += Clock::kStepTime;
      // Her death, the end of the stage, or a clock at three times BuffDuration ends the stay;
      // with 5 that is 15. The first routine to set the flag ends the others as well, since they
      // test it before working it out again.
      mLeave = m_owner->curHp() <= 0 || mTime >= Tables::Battle().BuffDuration * 3 || IsStageOver();
      co_yield NextStep();
    }
    if (!self || !minion) co_return;

    minion->StopBT();
    // Once the stage is over there is no death animation to wait for, and the minion is switched
    // off at once. Otherwise it fades out over exactly the length of that animation.
    if (!IsStageOver()) {
      const float length = minion->PlayAniImmediate(eAnimation::Die);
      minion->StartDissolve(length, false, kShade);
      co_yield Seconds(length);
    }
    // Minion and action are tested separately after the wait, as either may have gone without the
    // other.
    if (minion) minion->Deactivate();
    if (self) AllowNextEvade();
  }
  static bool IsStageOver() {
    // Having no world counts as the end of the stage, so the routines do not wait on one that is
    // gone.
    const World* world = World::Current();
    return !world || world->IsEndGame || world->ProcessingEnd;
  }

  std::vector<Ref<PlayerMinion>> mListMinion;
  float mTime = 0;  // seconds since the last of them came
  bool mLeave = false;
};
REGISTER_CLASS(ActionNadrelExtreamEvadeSummon)

// ---- The ultimate

class ActionNadrelUSkill : public ActionUSkillBase {
  // Gives only ids to ActionUSkillBase, which holds the course of the ultimate.
  CLASS(ActionNadrelUSkill, ActionUSkillBase)
 public:
  ActionNadrelUSkill() { mTableId = 2301; }
  void LoadEffect() override {
    mCameraEffId = 50003;
    mGroundEffId = 50004;
  }
};
REGISTER_CLASS(ActionNadrelUSkill)
