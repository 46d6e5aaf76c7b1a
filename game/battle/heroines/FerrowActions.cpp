/*
 * Gives Ferrow her skills as action classes: combos, charged strikes, strikes from the air, a
 * teleport out of a flinch, two perfect evades and the ultimate. Many only choose an animation for
 * a base class. The teleport and the clone evade share the shadow helpers at the top: a clone is
 * shown first, then MakeShadow colours it, and HideShadow puts it away. They also share the
 * owner's clones by index: 0 is the teleport's, and the evade takes one from 1 upwards.
 */
#include "engine/physics/Physics.h"
#include "engine/render/Material.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionJumpComboAttack.h"
#include "game/battle/actions/ActionStrikeBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/actions/ActionUSkillBase.h"
#include "game/battle/heroines/Ferrow.h"
#include "game/battle/heroines/StormField.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"

constexpr int kAppears = 50015, kVanishes = 50016;  // effects of her clones

static void PlayOn(Unit* unit, int effect, float seconds = 0) {
  if (unit) EffectManager::Instance().Play(unit, effect, EffectManager::eType::Common, seconds);
}

// A shadow that ended with the fight is left alone.
static void HideShadow(Unit& owner, int index, int effect) {
  // Does nothing for a clone that is missing or already inactive, so callers needn't know whether
  // it still stands.
  Unit* shadow = owner.GetClone(index);
  if (!shadow || !shadow->IsActivate()) return;
  // Played before the clone is hidden, while it is still there to carry the effect.
  PlayOn(shadow, effect);
  owner.HideClone(index);
}

// Her own likeness, made of shadow.
static void MakeShadow(Unit& owner, int index) {
  constexpr Colour kShadow{0.42f, 0.16f, 0.95f, 0.9f};
  // The shader goes on before the colour and the rim are set, since those are properties of the
  // shader in use. An owner that is not Ferrow keeps its shader and is only coloured.
  if (const auto* ferrow = dynamic_cast<Ferrow*>(&owner)) owner.SetCloneShader(index, ferrow->CloneShader.get());
  const Unit* clone = owner.GetClone(index);
  if (!clone) return;
  clone->aniEvent()->SetShaderColor("_Color", kShadow);
  clone->aniEvent()->SetShaderFloat("_RimMin", -0.5f);  // all of her glows, her outline most
}

// ---- Combos

class ActionFerrowComboAttack : public TrainedCombo {
  CLASS(ActionFerrowComboAttack, TrainedCombo)
 public:
  ActionFerrowComboAttack() {
    using enum eAnimation;
    attackAnimations = {Attack01, Attack02, Attack03, Attack04, Attack05_1};
  }
};
REGISTER_CLASS(ActionFerrowComboAttack)

class ActionFerrowJumpComboAttack : public DivingAirCombo {
  CLASS(ActionFerrowJumpComboAttack, DivingAirCombo)
};
REGISTER_CLASS(ActionFerrowJumpComboAttack)

class ActionFerrowChainRushAttack : public ActionChainRushBase {
  CLASS(ActionFerrowChainRushAttack, ActionChainRushBase)
 public:
  ActionFerrowChainRushAttack() { IsRepeatSkill = true; }
};
REGISTER_CLASS(ActionFerrowChainRushAttack)

// ---- Held attacks

class ActionFerrowChargeAttack : public ChargedStrike {
  CLASS(ActionFerrowChargeAttack, ChargedStrike)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeChargeEffects("prf_fx_ferrow_charge", {}, 0);
  }

 protected:
  void AimStrike() override { Aim(); }
  // The second form of the strike comes with any mValue1 above 0.
  eAnimation StrikeAni() const override { return mValue1 > 0 ? eAnimation::ChargeEnd2 : eAnimation::ChargeEnd; }
};
REGISTER_CLASS(ActionFerrowChargeAttack)

class ActionFerrowChargeSummonAttack : public ActionFerrowChargeAttack {
  CLASS(ActionFerrowChargeSummonAttack, ActionFerrowChargeAttack)
 protected:
  eAnimation StrikeAni() const override {
    return mValue1 > 0 ? eAnimation::ChargeBrandish2 : eAnimation::ChargeBrandish;
  }
};
REGISTER_CLASS(ActionFerrowChargeSummonAttack)

// ---- On the jump button

class ActionFerrowSpearAttack : public ActionDownStrikeBase {
  CLASS(ActionFerrowSpearAttack, ActionDownStrikeBase)
};
REGISTER_CLASS(ActionFerrowSpearAttack)

class ActionFerrowTornadoAttack : public ActionFerrowSpearAttack {
  CLASS(ActionFerrowTornadoAttack, ActionFerrowSpearAttack)
 public:
  // The one difference from the spear attack; all else is inherited.
  eAnimation StrikeAni() const override { return eAnimation::EvadeCharge2; }
};
REGISTER_CLASS(ActionFerrowTornadoAttack)

// ---- Out of a flinch: her shadow stays where she was, and she stands behind who struck her

class ActionFerrowTeleportAttack : public ActionSelectSkillBase {
  CLASS(ActionFerrowTeleportAttack, ActionSelectSkillBase)
 public:
  ActionFerrowTeleportAttack() {
    AnswerOutOfFlinch();
    superArmor = eSuperArmor::Lv2;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Whoever struck her comes first; her main target is taken only if no attacker is known.
    mTargetCollider =
        m_owner->attacker() ? m_owner->attacker()->MainCollider.get() : m_owner->GetMainTargetCollider(true);
    if (mTargetCollider) ShowSkillNames({m_data});
  }
  // She plays the teleport, leaves a shadow, is gone for a moment, appears at the target, strikes,
  // and then the shadow goes. Each co_yield lets time pass, so the target is tested again after
  // it.
  Routine UpdateAction() override {
    if (!mTargetCollider || !mTargetCollider->Owner) {
      // Nobody to go to, so the action is given up before she or a shadow has changed anything.
      m_owner->actionSystem()->CancelCurrentAction();
      co_return;
    }
    TouchEnemies(false);
    co_yield PlayOut(eAnimation::Teleport);

    // Taken before StandAt moves her, so that the shadow stands where she was.
    const Place here = m_owner->object().World();
    m_owner->ShowClone(0, here.position, here.rotation);
    MakeShadow(*m_owner, 0);
    Vanish(true);
    // The target may have gone during the animation. She then appears again on the spot and still
    // plays the strike.
    if (mTargetCollider && mTargetCollider->Owner) StandAt(*mTargetCollider);
    co_yield Seconds(kGone);

    m_owner->ShowMesh(true);
    // StandAt keeps her old rotation, so she has to be turned to the target here, before she
    // strikes.
    if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
    co_yield PlayOut(eAnimation::TeleportAttack);
    HideShadow(*m_owner, 0, kAppears);
  }
  void OnEnd() override {
    Base::OnEnd();
    Vanish(false);
    if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
  }
  // A cancel can come before the routine reaches its own end, so she is made visible and the
  // shadow put away here. If no shadow was shown yet, HideShadow does nothing.
  void OnCancel() override {
    Base::OnCancel();
    Vanish(false);
    HideShadow(*m_owner, 0, kAppears);
  }
  float GetAtkRange() const override { return 20; }

 private:
  static constexpr float kGone = 0.15f;  // seconds

  // At its back, or before it where the back is closed. Without room and a floor there she stays where she is.
  void StandAt(const UnitCollider& target) {
    // Each layer number becomes one bit of the mask, so this one ray or box test covers both walls
    // and objects.
    constexpr std::uint32_t kWalls = 1u << +eLayer::Wall | 1u << +eLayer::EnvObject;
    constexpr float kBehind = 1.5f, kOff = 1.2f, kRoom = 0.6f, kDeep = 1;
    const Unit& unit = *target.Owner;
    Vec3 side = -unit.object().Forward();
    // The front is taken if the unit has no back to stand at, or if something is within 1.5 behind
    // it. The front gets no ray of its own; the box test below judges either side.
    if (unit.noBack || Physics::Ray(unit.object().World().position, side, kBehind, kWalls)) side = -side;

    const Place& here = m_owner->object().World();
    // Measured from the target's centre: a radius of 0.5 puts her 1.7 away. The height is then
    // replaced by her own, so a tall or floating target doesn't lift her.
    Vec3 place = target.GetCenterPos() + side * (target.radius() + kOff);
    place.y = here.position.y;
    const Vec3 middle{place.x, m_owner->GetCenterPos().y, place.z};
    const bool hasRoom = Physics::InBox(middle, {kRoom, kRoom, kRoom}, {}, kWalls).empty();
    // Looks down from the height of her centre, at most 1 deep, so that she doesn't end up over a
    // gap or beyond the edge of the floor.
    const bool hasFloor = static_cast<bool>(Physics::Ray(middle, -Vec3::Up(), kDeep, 1u << +eLayer::Floor));
    if (hasRoom && hasFloor) m_owner->SetInitialRigidBodyPos(place, here.rotation);
  }

  Ref<UnitCollider> mTargetCollider;
};
REGISTER_CLASS(ActionFerrowTeleportAttack)

// ---- Perfect evades

// A shadow that fights for her.
class ActionFerrowEvadeClone : public ActionExtreamEvade {
  CLASS(ActionFerrowEvadeClone, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // The search starts at 1, because the teleport shows its shadow at index 0. A result below 1
    // means that no clone is to be had.
    mCloneIndex = m_owner->GetDeactivateCloneIndex(1);
    if (mCloneIndex > 0) m_owner->SetCloneAttackPowerRate(mCloneIndex, mValue2);
    // Index and duration are handed over as copies, so a later start that changes mCloneIndex
    // can't make this routine hide another clone.
    Run(MakeClone(mCloneIndex, mValue1));
  }

 private:
  Routine MakeClone(int cloneIndex, float duration) {
    constexpr float kShare = 0.3f;  // of the effect, before she is there
    co_yield ContinueDash();
    // Comes before the test of the index, so that the flag is cleared even when there is no clone
    // to show.
    if (mOwnerPlayer) mOwnerPlayer->ExtreamEvading = false;
    if (cloneIndex < 1) co_return;
    // Kept from before the wait, so the clone appears where the effect began, even if she has
    // moved on.
    const Place here = m_owner->object().World();
    const float appears = EffectManager::Instance().Play(m_owner.get(), kAppears, EffectManager::eType::Common);
    // Play gives the effect's length in seconds: for one of 1 second the clone comes after 0.3.
    co_yield Seconds(appears * kShare);

    m_owner->ShowClone(cloneIndex, here.position, here.rotation);
    m_owner->AddAIToClone(cloneIndex, "CharacterClone");
    MakeShadow(*m_owner, cloneIndex);
    if (Unit* clone = m_owner->GetClone(cloneIndex))
      clone->SetLockAxis(BattleAround::InArena() ? eAxisType::Z : eAxisType::None);
    // The time counts from the clone's appearance, not from the evade. If the clone has ended by
    // then, HideShadow leaves it alone.
    co_yield Seconds(duration);
    HideShadow(*m_owner, cloneIndex, kVanishes);
  }

  int mCloneIndex = -1;
};
REGISTER_CLASS(ActionFerrowEvadeClone)

class ActionFerrowEvadeSummon : public StormField {
  CLASS(ActionFerrowEvadeSummon, StormField)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // The skill's values are added to the starting values of the fields: 0.3, 2 and -0.2 give a
    // ratio of 1, a range of 10 and an interval of 0.6 seconds.
    mElectrostaticDamageRatio += mValue1;
    mElectrostaticRange += mValue2;
    mElectrostaticInterval += mValue3;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    PlayOn(m_owner.get(), kSummon, Duration());
  }

 protected:
  float Interval() const override { return mElectrostaticInterval; }
  void Discharge() override {
    constexpr int kHitEffect = 205;
    // Centred on where she is at this moment, so the field goes with her between discharges.
    Strike(Around(m_owner->object().World().position, mElectrostaticRange), eBehaviour::Attack, kHitEffect,
           mElectrostaticDamageRatio);
  }
  void OnEvadingBuffEnd() override {
    // Takes the effect away together with the buff, whatever is left of the time that OnStart gave
    // it.
    EffectManager::Instance().StopEffImmediate(kSummon, EffectManager::eType::Common, nullptr);
  }

 private:
  static constexpr int kSummon = 50012;
  float mElectrostaticInterval = 0.8f;     // seconds
  float mElectrostaticDamageRatio = 0.7f;  // of her attack power
  float mElectrostaticRange = 8;           // metres
};
REGISTER_CLASS(ActionFerrowEvadeSummon)

// ---- The ultimate

class ActionFerrowUSkill : public ActionUSkillBase {
  // Like Dalva's, it supplies only a table id and two effect ids to the base class.
  CLASS(ActionFerrowUSkill, ActionUSkillBase)
 public:
  ActionFerrowUSkill() { mTableId = 7301; }
  void LoadEffect() override {
    mCameraEffId = 50013;
    mGroundEffId = 50014;
  }
};
REGISTER_CLASS(ActionFerrowUSkill)
