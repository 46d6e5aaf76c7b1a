/*
 * Takes a hit from its first checks to damage, shield, death and visible reaction. OnHit leads: it
 * settles whether the hit counts in full, as damage only or as a mere effect, has TakeDamage and
 * CalcDamage work out the amount, then applies it to shield and HP. CalcDamage passes the value
 * through the stats and buffs of both units, with the attacker's side first at each stage. The
 * rest plays the reactions: flash, hit effect, drag and the short freeze of the animation.
 */
#include <algorithm>

#include "engine/animation/ObjectMoves.h"
#include "engine/base/Random.h"
#include "engine/effects/Particles.h"
#include "engine/scene/Clock.h"
#include "engine/services/Application.h"
#include "game/app/Layers.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIHpBar.h"

namespace {

using Stat = UnitBuffStats::eBuffStatType;

// What buffs ask about a hit.
struct HitKind {
  eToExecuteType executeType;
  bool isRange, isNormal, isUltimate, isWeaponSkill;

  // A value as the buffs of one of the two units change it.
  float Buffed(const Unit& of, Stat stat, float value, Unit* other) const {
    // A unit without buff stats leaves the value as it is. Otherwise increases come first and
    // decreases work on their result.
    UnitBuffStats* stats = of.unitBuffStats();
    if (!stats) return value;
    for (auto type : {UnitBuffStats::eIncreaseType::Increase, UnitBuffStats::eIncreaseType::Decrease})
      value = stats->CalcBuffStat(executeType, stat, type, value, isRange, isNormal, isUltimate, isWeaponSkill, other);
    return value;
  }
};

bool IsWeaponSkill(const ActionBase* action) {
  // The two markers are bounds and not commands, so both are excluded.
  return action && action->actionCommand > eActionCommand::__StartWpnSkill &&
         action->actionCommand < eActionCommand::__EndWpnSkill;
}

HitKind KindOf(const Unit& by, eToExecuteType executeType, bool isRange, bool isUltimate, Projectile* projectile) {
  const Ref<ActionSystem>& actions = by.actionSystem();
  return {executeType, isRange, actions && actions->IsCurrentNormalAttackAction(), isUltimate,
          (actions && IsWeaponSkill(actions->currentAction())) ||
              (projectile && IsWeaponSkill(projectile->OwnerAction.get()))};
}

// The skill that a hit comes from; none for other attacks.
ActionSelectSkillBase* SkillOf(const Unit& by, Projectile* projectile) {
  const Ref<ActionSystem>& actions = by.actionSystem();
  if (!actions) return nullptr;
  auto* skill = dynamic_cast<ActionSelectSkillBase*>(actions->currentAction());
  // The current skill wins even if a projectile hit. Just when the attacker isn't using one is the
  // projectile's table id looked up.
  if (skill || !projectile) return skill;
  return actions->GetActionOrNullByTableId<ActionSelectSkillBase>(projectile->OwnerActionTableId);
}

// The tutorial's fight against the boss waits for the player to use a skill.
bool IsLessonAgainstNormalAttacks() {
  const UserData& user = GameInfo::Instance().UserData();
  return GameSupport::IsInGameTutorial() && user.GetTutorialState() == 8 && user.GetTutorialStep() == 1;
}

// An id of its own lets TakeDamage remove exactly the debuff it added and no other.
constexpr int kFreezeBreakId = 9999999;

}  // namespace

float Unit::CalcDamage(Unit& attacker, eToExecuteType toExecuteType, float damage, bool& isCritical, bool isRangeAttack,
                       bool skipCritical, Projectile* projectile, bool isUltimateSkill) {
  const BattleConfig& config = Tables::Battle();
  // A clone fights with its owner's stats, buffs and skills, and the results are stored on the
  // owner too.
  Unit& by = attacker.m_clone && attacker.m_cloneOwner ? *attacker.m_cloneOwner : attacker;
  by.LastProjectile = projectile;

  float value = by.m_2ndStats->CalcAttackPower(&by, this, damage);
  value = m_2ndStats->CalcDamageDown(&by, this, value);
  if (toExecuteType == eToExecuteType::Unit) {
    auto* skill = SkillOf(by, projectile);
    if (skill && skill->MaxCoolTime > 0) {
      // The two bonuses multiply: 100 with an increase of 0.2 and a ratio of 0.1 becomes 120, then
      // 132. Skills without a cooldown get neither.
      value += value * by.IncreaseSkillAtkValue;
      value += value * config.CharSkillDmgRatio;
    }
  }
  HitKind kind = KindOf(by, toExecuteType, isRangeAttack, isUltimateSkill, projectile);
  value = kind.Buffed(by, Stat::AttackPower, value, this);
  value = kind.Buffed(*this, Stat::Damage, value, &by);

  // A forced critical wins over skipCritical, which only prevents the roll.
  isCritical = by.decideCritical;
  if (!isCritical && !skipCritical) {
    float probability = by.m_2ndStats->CalcCriticalProbability(by.m_criticalRate);
    probability = kind.Buffed(by, Stat::CriticalRate, probability, this);
    probability = kind.Buffed(*this, Stat::CriticalResist, probability, &by);
    // The chance counts in ten-thousandths: 2500 succeeds about one time in four. An
    // m_fixCriticalRate of 0 rules the roll out.
    isCritical = probability * by.m_fixCriticalRate > static_cast<float>(Random::Whole(0, 10'000));
  }
  if (isCritical) {
    value *= by.m_2ndStats->CalcCriticalRatio();
    value = kind.Buffed(by, Stat::CriticalDmg, value, this);
    value = kind.Buffed(*this, Stat::CriticalDef, value, &by);
  }

  value *= Random::Real(config.MinDmgRndRatio, config.MaxDmgRndRatio);
  // Defence is in ten-thousandths too: 3000 takes off 30 per cent, and from 10,000 up nothing is
  // left. The cap keeps high defence from making the damage negative.
  value -= value * std::min(1.0f, m_defenceRate / 10'000);
  return by.lastAttackPower = std::max(0.0f, value);
}

// Returns true only if this hit broke the unit's own shield. How the hit went is told through
// hitState, which the caller sets beforehand and which may be lowered here, and through
// isCritical.
bool Unit::OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                 eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  if (ignoreHit || !IsActivate() || m_curHp <= 0) return false;
  if (m_parent) {  // parts hand hits on to their body
    m_parent->OnHit(by, toExecuteType, event, damage, isCritical, hitState, projectile, isUltimateSkill);
    return false;
  }
  int layer = object().layer;
  bool isNormalAttack = by.m_actionSystem && by.m_actionSystem->IsCurrentNormalAttackAction();
  if (isNormalAttack && (layer == +eLayer::Enemy || layer == +eLayer::EnemyGate) && IsLessonAgainstNormalAttacks())
    damage = 0;

  World* world = World::Current();
  eSTAGETYPE stage = world ? world->StageType : eSTAGETYPE::STAGE_NONE;
  // An ultimate skill gets through invincibility, except in PVP.
  bool breaksInvincible = isUltimateSkill && stage != eSTAGETYPE::STAGE_PVP;
  if (CurrentSuperArmor == eSuperArmor::Invincible && !breaksInvincible) hitState = eHitState::OnlyEffect;
  bool immune =
      std::find(ListImmuneAtkAttr.begin(), ListImmuneAtkAttr.end(), event->atkAttr) != ListImmuneAtkAttr.end();
  // Being immune to an attribute stops neither attacks without one nor ultimate skills.
  if (immune && event->atkAttr != EAttackAttr::NONE && !isUltimateSkill) hitState = eHitState::OnlyEffect;

  if (m_grade != eGrade::Boss && isVisible && mUIHpBar && !mUIHpBar->object().ownSwitch()) mUIHpBar->Show(true);
  ShowMesh(true);
  // Set before any damage is dealt, because BreakShield places its effect on the attacker's side
  // and Reflect strikes back at this unit.
  m_attacker = &by;
  m_attackerAniEvent = event;

  bool brokeShield = false;
  bool pausesAttacker = !event->isRangeAttack && !projectile;
  if (hitState == eHitState::OnlyEffect) {
    if (pausesAttacker) by.StartPauseFrame(false, event->pauseFrame, true);
  } else {
    float taken = TakeDamage(by, toExecuteType, *event, damage, isCritical, projectile, isUltimateSkill);
    // Kept from before the loss, so that the break below happens just once, on the hit that takes
    // the shield from above 0 to 0.
    float shieldBefore = m_curShield;
    if (stage != eSTAGETYPE::STAGE_TRAINING) {
      const Unit& counted = by.m_clone && by.m_cloneOwner ? *by.m_cloneOwner : by;
      HitKind kind = KindOf(counted, toExecuteType, event->isRangeAttack, isUltimateSkill, projectile);
      float shieldDamage = std::max(0.0f, kind.Buffed(by, Stat::AttackPowerToShield, taken, this));
      // The shield doesn't absorb damage; both lose it. Without shield buffs, 100 damage against a
      // shield of 80 and 500 HP leaves 0 and 400.
      m_curShield = std::max(0.0f, m_curShield - shieldDamage);
      SubHp(taken, isCritical);
    }
    // A fraction below 1 counts as dead, or a unit could live on with an HP that shows as 0.
    if (m_curHp < 1) m_curHp = 0;

    bool attacks = m_actionSystem && m_actionSystem->IsCurrentNormalAttackAction();
    if (lookTargetOnHit && !attacks && by.object().layer != +eLayer::PlayerClone)
      LookAtTarget(by.object().World().position);
    // A dying unit leaves here, so it gets no shield break, drag or hit options. m_lockDie lets it
    // go through them at 0 HP.
    if (m_curHp <= 0 && !m_lockDie) {
      hitState = eHitState::Success;
      return false;
    }

    if (hitState == eHitState::OnlyDamage && pausesAttacker) by.StartPauseFrame(false, event->pauseFrame, true);
    // Comes after the pause above, so a hit lowered by armour doesn't start that pause. From here
    // on it no longer counts as a success for the attacker either.
    if (hitState == eHitState::Success && IsArmouredAgainst(by)) hitState = eHitState::OnlyDamage;

    bool drags = event->behaviour == eBehaviour::DragAttack;
    // A drag always empties the shield, so that the check below breaks it if there was any.
    if (drags) m_curShield = 0;
    if (shieldBefore > 0 && m_maxShield > 0 && m_curShield <= 0) {
      BreakShield();
      brokeShield = true;
    }
    if ((hitState == eHitState::OnlyDamage || !m_aniEvent) && event->hitEffectId >= 1 && m_curHp > 0) {
      EffectManager::Instance().Play(this, event->hitEffectId, EffectManager::eType::Each_Monster_DamageOnly_Hit);
      Shake();
    }
    if (drags) Dragged(&by);
    if (hitState == eHitState::Success) by.curSuccessAttack = true;
    RunOptionsOnHit();
  }

  if (CurrentSuperArmor == eSuperArmor::None || CurrentSuperArmor == eSuperArmor::Invincible) FlashOnHit();
  PlayHitEffect();
  return brokeShield;
}

// They may strike back, and be answered in turn: two who always do would never end.
void Unit::RunOptionsOnHit() {
  constexpr int kMostAnswers = 4;
  static int s_answers = 0;
  // The count is the depth of nested answers and is shared by all units: each level adds 1 and
  // gives it back on return. A chain of hits thus gets 4 runs deep, and the fifth hit still does
  // its damage but runs no options.
  if (s_answers >= kMostAnswers) return;
  ++s_answers;
  ExecuteBattleOption(eBOTimingType::OnHit, 0, false, false, nullptr);
  --s_answers;
}

// A frozen unit thaws at the hit, which does more damage then.
float Unit::TakeDamage(Unit& by, eToExecuteType toExecuteType, const sEvent& event, float damage, bool& isCritical,
                       Projectile* projectile, bool isUltimateSkill) {
  // Remembered in a local, since the freeze is gone by the time the extra debuff has to be
  // removed.
  bool thaws = m_cmptBuffDebuff && m_cmptBuffDebuff->HasDebuff(eEventType::EVENT_DEBUFF_FREEZE);
  if (thaws) {
    m_cmptBuffDebuff->RemoveDebuff(eEventType::EVENT_DEBUFF_FREEZE);
    auto data = std::make_shared<sBattleOptionData>();
    data->buffDebuffType = eBuffDebuffType::Debuff;
    // The event needs option data, because OnEvent and OnBuffEvent read its types from there.
    m_buffEvent->SetBattleOptionData(data);
    m_buffEvent->Set(kFreezeBreakId, eEventSubject::Self, eEventType::EVENT_DEBUFF_DMG_RATE_UP, &by, 0.3f, 0, 0, 1, 0,
                     0, 0, {});
    // Goes through OnEvent like any other debuff, so an immunity to raised damage holds here as
    // well.
    OnEvent(m_buffEvent);
  }
  bool critical = false;
  float taken =
      CalcDamage(by, toExecuteType, damage, critical, event.isRangeAttack, false, projectile, isUltimateSkill);
  // Removed straight after the calculation, so the extra damage applies to this hit alone.
  if (thaws) m_cmptBuffDebuff->RemoveDebuffById(kFreezeBreakId);
  isCritical = critical;
  if (World* world = World::Current(); critical && world)
    world->InGameCamera->PlayShake(0.2f, Tables::Battle().ShakePower, 2, 0.2f);
  return taken;
}

bool Unit::IsArmouredAgainst(const Unit& by) const {
  const sConditionalSuperArmor& armour = ConditionalSuperArmor;
  // Below Lv1 no conditional armour is set. Otherwise it works just against attackers whose grade
  // or monster type has the number in compareValue.
  if (armour.superArmor < eSuperArmor::Lv1) return false;
  if (armour.conditionType == ESuperArmorConditionType::GRADE) return +by.m_grade == armour.compareValue;
  return armour.conditionType == ESuperArmorConditionType::MON_TYPE && +by.m_monType == armour.compareValue;
}

void Unit::FlashOnHit() {
  constexpr float kFrames = 9;
  // Fixed in frames, so the time depends on the frame rate: 0.15 seconds at 60 frames per second,
  // 0.3 at 30.
  float seconds = kFrames / static_cast<float>(Application::FrameRate());
  for (Unit* unit : {this, m_child.get()})
    if (unit && unit->m_aniEvent) unit->m_aniEvent->SetFlash(rimColorOnHit, rimMinOnHit, rimMaxOnHit, seconds);
}

void Unit::PlayHitEffect() {
  if (!m_psHit) return;
  m_psHit->object().SwitchOn(true);
  EffectManager::Instance().RegisterStopEff(m_psHit.get(), m_psHit->object().parent());
}

eAnimation Unit::GetHitAni(eHitDirection hitDir) const {
  // Directions count from 1, so 1 picks entry 0. A 0 wraps round to the largest size_t, fails the
  // check below and gives the plain Hit.
  auto index = static_cast<std::size_t>(+hitDir) - 1;  // none: beyond every list
  return index < m_listAniHit.size() ? m_listAniHit[index] : eAnimation::Hit;
}

bool Unit::HasHitAni() const {
  return !m_listAniHit.empty() || (m_aniEvent && m_aniEvent->HasAni(eAnimation::Hit));
}

void Unit::Dragged(Unit* attacker) {
  Vec3 centre = attacker->object().World().position, way = object().World().position - centre;
  SceneObject* above = object().parent();
  // One unit of length from the attacker, on the line towards this unit: with the attacker at the
  // origin and this unit at x = 4, it ends at x = 1, facing back to the attacker.
  Vec3 place = centre + Normalised(way);
  Quat facing = LookRotation(Vec3{-way.x, 0, -way.z});
  // The moves work in the parent's space, so the world values are converted first if there is a
  // parent.
  TurnOver(object(), above ? Inverse(above->World().rotation) * facing : facing, 0.25f);
  MoveOver(object(), above ? above->ToLocal(place) : place, 0.5f, Easing::OutCirc, Bound(this, &Unit::EndDragged));
}

void Unit::StartPauseFrame(bool isCritical, float pauseFrame, bool isAttacker) {
  if (withoutAniEvent || m_curHp <= 0 || !IsActivate()) return;
  const BattleConfig& config = Tables::Battle();
  // The unit that was hit always gets the scaled pause, the attacker only if the config wants both
  // alike. With 10 frames and a ratio of 0.5 that is 5 against 10.
  if (config.SamePauseFrameOnHit || !isAttacker) pauseFrame *= config.PauseFrameGapRatio;
  if (isCritical) pauseFrame *= config.CriticalPauseFrameRatio;
  // The old pause must end before the new one starts, or its routine would resume the animation
  // too early.
  StopPauseFrame();
  m_pauseFrame = true;
  m_pauseFrameRate = pauseFrame;
  Run(PauseFrame(), "PauseFrame");
}
// As long in slow motion as ever.
Routine Unit::PauseFrame() {
  m_aniEvent->PauseFrame();
  // The pause counts in frames of a thirtieth of a second: 6 give 0.2 seconds. At half speed that
  // becomes 0.1 of stepped time, so half as many steps. The scale is read once, at the start.
  for (float left = m_pauseFrameRate / 30 * Clock::Scale(); left > 0; left -= Clock::kStepTime) co_yield NextStep();
  m_aniEvent->ResumeFrame();
  m_pauseFrame = false;
}
