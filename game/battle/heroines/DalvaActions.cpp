/*
 * Gives Dalva her skills as action classes. Base classes do much of the work; the classes here
 * choose an animation by the skill's values, change the shots bound to it, or fire projectiles
 * prepared in Init. The two perfect evades let the dash finish first, then bring out a blade or a
 * healing floor. The walking action stands apart: while IsDroneDefaultAttack is set on Dalva it
 * takes over speed, facing and animation, and keeps its place in the dance in CurAtkAniIndex and
 * CheckTime, which live on Dalva and not in the action.
 */
#include <algorithm>
#include <cmath>

#include "engine/effects/Particles.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "game/app/SoundManager.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionMoveByDirection.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/actions/BlowChanges.h"
#include "game/battle/heroines/Dalva.h"
#include "game/battle/heroines/HoveringThrow.h"
#include "game/battle/player/DroneUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/rules/GameSupport.h"

namespace {

// Skills make this once in Init and hand the same event to each shot they fire. The ratio is the
// one thing a caller chooses, such as 0.6 for the blade.
std::shared_ptr<sEvent> ShotWith(float ratio) {
  return AniEvent::CreateEvent(eBehaviour::Projectile, 0, eHitDirection::None, eAttackDirection::Skip, 0, 0, ratio);
}

// One that starts from a bone of hers and goes where she looks.
sProjectileInfo ShotFrom(const char* bone, const std::string& path) {
  // The projectile is created here, so callers do this in Init and keep the result for later
  // starts. They test info.projectile before they fire it.
  sProjectileInfo info = AniEvent::CreateProjectileInfo(GameSupport::CreateProjectile(path));
  info.boneName = bone;
  info.attach = info.followParentRot = true;
  return info;
}

}  // namespace

// Its values are for her drone: Dalva::CheckDalvaAttack reads them.
class ActionDalvaAttack : public ActionSelectSkillBase {
  CLASS(ActionDalvaAttack, ActionSelectSkillBase)
 public:
  ActionDalvaAttack() { actionCommand = eActionCommand::Attack01; }
};
REGISTER_CLASS(ActionDalvaAttack)

// ---- On the jump button

class ActionDalvaDownAttack : public ActionDownStrikeBase {
  CLASS(ActionDalvaDownAttack, ActionDownStrikeBase)
};
REGISTER_CLASS(ActionDalvaDownAttack)

class ActionDalvaJumpThrowDrone : public HoveringThrow {
  CLASS(ActionDalvaJumpThrowDrone, HoveringThrow)
 public:
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // Comes after the base start, so she aims once for each throw.
    Aim();
  }
};
REGISTER_CLASS(ActionDalvaJumpThrowDrone)

// ---- Out of a dash

class ActionDalvaRushAttack : public ActionRushBase {
  CLASS(ActionDalvaRushAttack, ActionRushBase)
 public:
  eAnimation StrikeAni() const override { return eAnimation::RushAttack; }
};
REGISTER_CLASS(ActionDalvaRushAttack)

class ActionDalvaThrowDrone : public ActionRushBase {
  CLASS(ActionDalvaThrowDrone, ActionRushBase)
 public:
  // Raises the throw's shots to UPPER when the skill's first value is above 0; otherwise they keep
  // the attribute they came with.
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    if (mValue1 <= 0) return;
    // The shots are looked up by StrikeAni(), so the change lands on those of the animation that
    // this action names. Another animation there moves the change along with it.
    for (const Ref<Projectile>& shot : m_owner->aniEvent()->GetAllProjectile(StrikeAni()))
      shot->ProjectileAtkAttr = Projectile::EProjectileAtkAttr::UPPER;  // its own blow alone
  }
  eAnimation StrikeAni() const override { return eAnimation::RushAttack2; }
};
REGISTER_CLASS(ActionDalvaThrowDrone)

class ActionDalvaSummonDrone : public ActionStrikeBase {
  CLASS(ActionDalvaSummonDrone, ActionStrikeBase)
 public:
  ActionDalvaSummonDrone() {
    AnswerOnTheGround(eActionCommand::Teleport);
    extraCancelCondition = kOtherSkills;
  }
  void OnStart(ActionParam param) override {
    // Done before the base class starts the action, so that no shot of this strike leaves without
    // the KNOCKBACK attribute.
    if (mValue2 >= 1) ChangeShots(*m_owner, StrikeAni(), Projectile::EProjectileAtkAttr::KNOCKBACK);
    Base::OnStart(std::move(param));
  }
  // mValue2 is asked first. With mValue1 = 1 and mValue2 = 0 the strike is EvadeDouble_1; with
  // both at 1 it is EvadeDouble, whose shots OnStart has changed. With both at 0 it is EvadeDouble
  // with its shots as they are.
  eAnimation StrikeAni() const override {
    return mValue2 < 1 && mValue1 >= 1 ? eAnimation::EvadeDouble_1 : eAnimation::EvadeDouble;
  }
};
REGISTER_CLASS(ActionDalvaSummonDrone)

class ActionDalvaEmergencyAttack : public ActionSelectSkillBase {
  CLASS(ActionDalvaEmergencyAttack, ActionSelectSkillBase)
 public:
  ActionDalvaEmergencyAttack() { AnswerOutOfFlinch(); }
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    ShowSkillNames({m_data});
  }
  Routine UpdateAction() override {
    // The routine is no more than this one animation, so the action lasts as long as PlayOut does.
    return PlayOut(mValue1 > 0 ? eAnimation::CounterAttack2 : eAnimation::CounterAttack);
  }
};
REGISTER_CLASS(ActionDalvaEmergencyAttack)

// ---- While her drone shoots: missiles from her back. She goes on with what she does.

class ActionDalvaHomingAttack : public ActionSelectSkillBase {
  CLASS(ActionDalvaHomingAttack, ActionSelectSkillBase)
 public:
  ActionDalvaHomingAttack() { AnswerOnTheGround(eActionCommand::AttackDuringAttack); }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Emptied first, so that another Init replaces the missiles instead of adding to them.
    mListPjtData.clear();
    // The value is cut to a whole number: 3 gives three missiles, 2.9 gives two, and 0 gives none.
    for (int i = 0; i < static_cast<int>(mValue1); ++i)
      mListPjtData.push_back(ShotFrom("bone_armor", "Projectile/pjt_character_dalva_homing.prefab"));
    // Each missile carries the whole ratio, it is not divided among them: three missiles with a
    // ratio of 0.5 bring 1.5 together if all of them hit.
    mAniEvt = ShotWith(mValue2);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    // With nobody to aim at there is neither sound nor missile, and the next action isn't set
    // either.
    if (!target) return;
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, "DroneHomingAttack");
    for (const sProjectileInfo& info : mListPjtData)
      if (info.projectile)
        info.projectile->Fire(m_owner.get(), eToExecuteType::Unit, mAniEvt, info, target->Owner.get(), TableId);
    SetNextAction(eActionCommand::Nothing, nullptr);
  }

 private:
  std::vector<sProjectileInfo> mListPjtData;
  std::shared_ptr<sEvent> mAniEvt;
};
REGISTER_CLASS(ActionDalvaHomingAttack)

// ---- After a perfect evade

// A blade circles her for a while.
class ActionDalvaEvadeBlade : public ActionExtreamEvade {
  CLASS(ActionDalvaEvadeBlade, ActionExtreamEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // The skill's second value lengthens the common buff time: a BuffDuration of 5 and a value of
    // 2 make 7 seconds. The blade and the evading buff both use this sum, so they last equally
    // long.
    mDuration = Tables::Battle().BuffDuration + mValue2;
    const std::string blade = mValue1 > 0 ? "pjt_character_dalva_blade_2" : "pjt_character_dalva_blade";
    mPjtInfo = ShotFrom("Bip001 Spine", "Projectile/" + blade + ".prefab");
    mAniEvt = ShotWith(0.6f);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // Has to be set before ContinueDash fires the projectile, since the blade's lifetime is taken
    // from here and not from the prefab.
    if (mPjtInfo.projectile) mPjtInfo.projectile->duration = mDuration;
    StartEvadingBuff(mDuration);
    mOwnerPlayer->ExtreamEvading = false;  // the next evade needn't wait for the blade's end
  }
  Routine ContinueDash() override {
    // The blade waits until the dash of the base class is over. It is fired with the target that
    // she evaded.
    co_yield Base::ContinueDash();
    if (mPjtInfo.projectile)
      mPjtInfo.projectile->Fire(m_owner.get(), eToExecuteType::Unit, mAniEvt, mPjtInfo, m_owner->evadedTarget(),
                                TableId);
  }

 private:
  float mDuration = 0;  // seconds
  sProjectileInfo mPjtInfo;
  std::shared_ptr<sEvent> mAniEvt;
};
REGISTER_CLASS(ActionDalvaEvadeBlade)

// A floor that heals her while she stands on it.
class ActionDalvaEvadeHealing : public ActionExtreamEvade {
  CLASS(ActionDalvaEvadeHealing, ActionExtreamEvade)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    const std::string floor = mValue1 > 0 ? "prf_fx_dalva_evade_skill_2" : "prf_fx_dalva_evade_skill_1";
    // Made once and kept switched on or off between uses; this action owns it and removes it in
    // OnDestroyed. If the prefab is missing, the floor and its box stay empty and she is not
    // healed, but the evade still runs its course.
    mEffHealFloor = GameSupport::CreateParticle("Effect/Character/" + floor + ".prefab", nullptr);
    if (mEffHealFloor) mBoxHealFloor = mEffHealFloor->object().Below<BoxShape>(true);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    // Runs as a routine of its own beside the action's usual update, since the floor has to be
    // timed for the whole of the buff.
    Run(UpdateHealing(), "UpdateHealing");
  }
  void OnDisabled() override {
    Base::OnDisabled();
    // The floor is an object apart from her, so it must be switched off here when she is disabled
    // in the middle of the healing.
    if (mEffHealFloor) mEffHealFloor->object().SwitchOn(false);
  }
  void OnDestroyed() override {
    if (mEffHealFloor) Remove(&mEffHealFloor->object());
  }

 private:
  // Waits for the dash, shows the floor, then counts time step by step until the buff time is over
  // or the arena fight stops. The time runs on while she is off the floor, so leaving it loses
  // healing.
  Routine UpdateHealing() {
    co_yield ContinueDash();
    ShowFloor();
    float sinceHeal = mValue3;  // the first one comes at once
    for (float time = 0; time < Tables::Battle().BuffDuration && !IsArenaOver(); time += Clock::kStepTime) {
      // Stepping off sets the wait back to 0, so she must then stay for a full mValue3 seconds.
      // With mValue3 = 1 she is healed on the first step if she stands there, then after each
      // further second; if she leaves after 0.9 seconds, that 0.9 is lost.
      sinceHeal = StandsOnFloor() ? sinceHeal + Clock::kStepTime : 0;
      if (StandsOnFloor() && sinceHeal >= mValue3) {
        // The skill's value is in percent and the call takes a fraction: 5 becomes 0.05.
        m_owner->AddHpPercentage(eToExecuteType::Unit, mValue2 / 100);
        sinceHeal = 0;
      }
      co_yield NextStep();
    }
    // Unlike the blade, the floor holds this flag until its time is up. It is cleared even if no
    // floor could be made.
    mOwnerPlayer->ExtreamEvading = false;
    if (mEffHealFloor) EffectManager::Instance().StopEffImmediate(mEffHealFloor.get(), nullptr);
  }

  void ShowFloor() {
    constexpr float kAhead = 1.25f;
    if (!mEffHealFloor) return;
    // The place is set once for each use, 1.25 ahead of her on the ground, so she has to walk onto
    // the floor and it doesn't follow her.
    mEffHealFloor->object().SetPosition(m_owner->posOnGround + m_owner->object().Forward() * kAhead);
    mEffHealFloor->object().SwitchOn(true);
  }
  bool StandsOnFloor() const {
    // Tests her position as a single point against the box, height included, so a jump that takes
    // her above it counts as leaving.
    return mBoxHealFloor && mBoxHealFloor->bounds().Contains(m_owner->object().World().position);
  }
  // Outside the arena the cast gives null and the answer is false, so there the buff time alone
  // ends the healing.
  static bool IsArenaOver() {
    const auto* arena = dynamic_cast<const WorldPVP*>(World::Current());
    return arena && !arena->IsBattleStart;
  }

  Ref<Particles> mEffHealFloor;
  Ref<BoxShape> mBoxHealFloor;
};
REGISTER_CLASS(ActionDalvaEvadeHealing)

// ---- She walks on while her drone shoots, slower and with her face to its target

class ActionDalvaMoveByDirection : public ActionMoveByDirection {
  CLASS(ActionDalvaMoveByDirection, ActionMoveByDirection)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    mOwnerDalva = dynamic_cast<Dalva*>(m_owner.get());
    ActionSystem& actions = *m_owner->actionSystem();
    // Another action that already answers this command is taken out, so that this one can stand in
    // for it. The comparison keeps it from removing itself.
    if (actions.GetAction(actionCommand) != this) actions.RemoveAction(actionCommand);  // the run that all have
  }

  void SetDirection(Vec3& inputDir, float& walkRatio, float slowValue) override {
    if (!DroneShoots()) {
      // Back to the first animation as soon as the drone is silent, so that the next burst starts
      // the dance from its beginning.
      if (mOwnerDalva) mOwnerDalva->CurAtkAniIndex = 0;
      return Base::SetDirection(inputDir, walkRatio, slowValue);
    }
    inputDir = TakeDirection();
    // The speed comes from the battle table and replaces whatever ratio the caller passed in.
    walkRatio = Tables::Battle().DalvaSpeedAtAttack;
    Dance();
  }
  void SetDirectionInPVPMode() override {
    const bool ran = isSprint;
    // Raised just for the base call, which would otherwise play a run over the dance. Dance()
    // leaves it false afterwards.
    if (DroneShoots()) isSprint = true;  // no animation of a run
    Base::SetDirectionInPVPMode();
    if (!DroneShoots()) return;
    isSprint = ran;
    Dance();
  }
  // While the drone shoots she faces its target and not her way. Without a target she faces the
  // way she walks.
  void Turn() override {
    if (!DroneShoots()) return Base::Turn();
    const Unit* target = mOwnerDalva->Drone ? mOwnerDalva->Drone->mainTarget() : nullptr;
    Vec3 way = target ? target->object().World().position - m_owner->object().World().position : mDir;
    // Height is dropped so that she stays upright when the target is above or below her.
    way.y = 0;
    m_owner->cmptRotate()->UpdateRotation(way, true, 1);
  }

 private:
  // The list must not be empty, because Dance() limits its index to size() - 1 and then reads the
  // list with it. Callers of Dance() ask here first.
  bool DroneShoots() const {
    return mOwnerDalva && mOwnerDalva->IsDroneDefaultAttack && !mOwnerDalva->DefaultAttackAnis.empty();
  }

  // Called on each movement step. It goes on to the next animation when the present one has run
  // its length, and stays at the last: with three in the list the index goes 0, 1, 2, 2.
  void Dance() {
    Dalva& her = *mOwnerDalva;
    isSprint = false;
    her.CheckTime += m_owner->fixedDeltaTime();
    // The index moves on only if an attack animation is really playing. After another animation
    // has come between, the one at the present index is played first.
    const bool next = her.CheckTime >= m_aniLength && her.IsCurrentAniAttack();
    if (next) {
      her.CurAtkAniIndex = std::min(her.CurAtkAniIndex + 1, static_cast<int>(her.DefaultAttackAnis.size()) - 1);
      her.CheckTime = 0;
    }
    // Asked for again on each step; the length it returns is what the next step compares CheckTime
    // with.
    m_aniLength = m_owner->PlayAni(her.DefaultAttackAnis[her.CurAtkAniIndex]);
  }

  Ref<Dalva> mOwnerDalva;
};
REGISTER_CLASS(ActionDalvaMoveByDirection)

// ---- The ultimate

class ActionDalvaUSkill : public ActionUSkillBase {
  // The base class runs the ultimate; this one supplies its table id and the ids of its two
  // effects.
  CLASS(ActionDalvaUSkill, ActionUSkillBase)
 public:
  ActionDalvaUSkill() { mTableId = 8301; }
  void LoadEffect() override {
    mCameraEffId = 50017;
    mGroundEffId = 50018;
  }
};
REGISTER_CLASS(ActionDalvaUSkill)
