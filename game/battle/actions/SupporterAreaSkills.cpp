// Skills of the supporters that catch many enemies at once: black holes, tornadoes, a drag and bats.
#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionFromBOBase.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AnimationEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/story/cutscene/Director.h"

using Units = std::vector<Ref<Unit>>;
using Colliders = std::vector<Ref<UnitCollider>>;

// Copes with an empty reference, so callers may pass entries of a list gathered earlier.
static bool IsFighting(const Ref<Unit>& unit) {
  return unit && unit->IsActivate() && unit->curHp() > 0;
}
// True only while the unit's current action is a hit reaction in just this state; any other
// action, or none, gives false.
static bool Reacts(const Unit& unit, ActionHit::eState state) {
  const auto* hit = dynamic_cast<const ActionHit*>(unit.actionSystem()->currentAction());
  return hit && hit->State == state;
}
// Takes off the death lock before cancelling, so that a unit held by a skill can die again and
// isn't left in its reaction.
static void LetGo(const Ref<Unit>& unit) {
  if (!unit) return;
  unit->LockDie(false);
  unit->actionSystem()->CancelCurrentAction();
}

// ---- Black holes

// Pulls the enemies together before her for three seconds and strikes those in its middle. Some explode at the end.
class SupporterBlackhole : public ActionSupporterSkillBase {
  CLASS(SupporterBlackhole, ActionSupporterSkillBase)
 public:
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    if (m_endUpdate) return;
    constexpr float kAhead = 1.25f;
    const SceneObject& body = m_owner->object();
    mBlackholePos = body.World().position + body.Forward() * kAhead;
    // Replaces the height that came from her forward direction: standing at 2 with a height of 1,
    // she opens it at 3.
    mBlackholePos.y = body.World().position.y + m_height;
    if (option().effId1 > 0)
      EffectManager::Instance().Play(mBlackholePos, option().effId1,
                                     static_cast<EffectManager::eType>(option().effType));
    // Gathered once. Enemies that appear later are not pulled, though the explosion asks for the
    // colliders anew.
    mListTarget = m_owner->GetEnemyList(true);
    for (const Ref<Unit>& target : mListTarget) {
      // Units that can't be moved keep their action, but they stay in the list and are struck if
      // they are near enough.
      if (!target || !IsMovable(*target)) continue;
      target->actionSystem()->CancelCurrentAction();
      target->StopStepForward();
    }
    mAttackPower = Power();
  }

  Routine UpdateAction() override {
    constexpr float kDuration = 3;  // seconds
    // With nobody to pull, an exploding hole ends here without its explosion, while a plain one
    // stays open for its time.
    if (m_explosion != eBehaviour::None && mListTarget.empty()) co_return;
    float tick = 0;
    while (!m_endUpdate && m_checkTime < kDuration && !Director::IsPlaying) {
      tick += m_owner->fixedDeltaTime();
      const bool strikes = tick >= mHitInterval;
      // Time is credited only when a strike falls due, so the loop ends right after a strike. With
      // steps of 0.02 seconds each strike takes 13 steps, or 0.26; eleven make 2.86, and the
      // twelfth reaches 3.12 and is the last.
      if (strikes) m_checkTime += std::exchange(tick, 0.0f);
      // Walks a copy, which keeps the loop valid whatever a strike sets off.
      for (const Ref<Unit>& target : Units(mListTarget)) {
        if (!target || !target->MainCollider) continue;
        // Measured from the edge of the target's capsule, so a big enemy is caught although its
        // centre is farther away.
        const bool inMiddle = Distance(m_owner->GetTargetCapsuleEdgePos(target.get()), mBlackholePos) <= mHitDistance;
        if (strikes && inMiddle) Strike({target->MainCollider}, eBehaviour::Attack, mAttackPower);
        // The target is tested again because the blow came first.
        if (target && IsMovable(*target)) Pull(*target, mBlackholePos);
      }
      co_yield NextStep();
    }
    // Only m_endUpdate prevents the explosion, which OnCancel sets.
    if (m_explosion != eBehaviour::None && !m_endUpdate) Explode();
  }

  void OnCancel() override {
    Base::OnCancel();
    m_endUpdate = true;
  }

 protected:
  SupporterBlackhole(eActionCommand command, float height, eBehaviour explosion)
      : m_height(height), m_explosion(explosion) {
    actionCommand = command;
  }

 private:
  // It reaches every enemy, wherever it stands.
  void Explode() {
    if (option().effId2 > 0)
      EffectManager::Instance().Play(mBlackholePos, option().effId2,
                                     static_cast<EffectManager::eType>(option().effType));
    // The bonus is a share on top of the power taken at the start: 100 with a value2 of 0.5
    // strikes for 150.
    Strike(m_owner->GetEnemyColliderList(), m_explosion, mAttackPower * (1 + option().value2));
  }

  float m_height;          // metres above her feet
  eBehaviour m_explosion;  // None: it just ends
  Units mListTarget;
  float mHitInterval = 0.25f, mHitDistance = 2;  // seconds, metres
  Vec3 mBlackholePos;
  float mAttackPower = 0;
};

// Opens a metre above her feet. Having no explosion, it runs its full time even without enemies.
class ActionSupporterOstrelBlackhole : public SupporterBlackhole {
  CLASS(ActionSupporterOstrelBlackhole, SupporterBlackhole)
 public:
  ActionSupporterOstrelBlackhole()
      : SupporterBlackhole(eActionCommand::SupporterOstrelBlackhole, 1, eBehaviour::None) {}
};
REGISTER_CLASS(ActionSupporterOstrelBlackhole)

class ActionSupporterOstrelBlackholeExplosion : public SupporterBlackhole {
  // The same height, but it ends with a blow that knocks back every enemy.
  CLASS(ActionSupporterOstrelBlackholeExplosion, SupporterBlackhole)
 public:
  ActionSupporterOstrelBlackholeExplosion()
      : SupporterBlackhole(eActionCommand::SupporterOstrelBlackholeExplosion, 1, eBehaviour::KnockBackAttack) {}
};
REGISTER_CLASS(ActionSupporterOstrelBlackholeExplosion)

class ActionSupporterTiverneBlackholeExplosion : public SupporterBlackhole {
  // Opens at the height of her feet and ends with a plain blow, so nobody is knocked back by it.
  CLASS(ActionSupporterTiverneBlackholeExplosion, SupporterBlackhole)
 public:
  ActionSupporterTiverneBlackholeExplosion()
      : SupporterBlackhole(eActionCommand::SupporterTiverneBlackholeExplosion, 0, eBehaviour::Attack) {}
};
REGISTER_CLASS(ActionSupporterTiverneBlackholeExplosion)

// ---- Tornadoes

// Throws enemies up and brings them down again. Cancelled, it lets them go.
class SupporterTornado : public ActionSupporterSkillBase {
  CLASS(SupporterTornado, ActionSupporterSkillBase)
 public:
  void OnCancel() override {
    Base::OnCancel();
    // Whoever is still listed as thrown is released, so that no unit stays locked in a reaction to
    // a skill that has ended.
    for (const Ref<Unit>& unit : Units(m_thrown)) LetGo(unit);
    m_endUpdate = true;
  }

 protected:
  // Until each of them falls, or can't be thrown.
  Routine BringDown() {
    std::size_t fallen = 0;
    while (!m_endUpdate && fallen < m_thrown.size()) {
      // A cut scene ends the skill as a cancel does, releasing the thrown units first.
      if (Director::IsPlaying) {
        OnCancel();
        co_return;
      }
      for (const Ref<Unit>& unit : Units(m_thrown)) {
        const bool falls = !IsFighting(unit) || unit->isFalling;
        // A unit comes down fast from the top of its flight, or at once if it no longer fights.
        if (unit && falls) unit->cmptJump()->SetFastFall();
        if (falls || unit->IsImmuneFloat()) ++fallen;
      }
      co_yield NextStep();
    }
  }

  Units m_thrown;
};

// Those that it threw up are slammed to the ground, and lie there for a while.
class ActionSupporterHolvaneTornado : public SupporterTornado {
  CLASS(ActionSupporterHolvaneTornado, SupporterTornado)
 public:
  ActionSupporterHolvaneTornado() { actionCommand = eActionCommand::SupporterHolvaneTornado; }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Units of an earlier use must not be brought down again.
    m_thrown.clear();
    if (m_endUpdate) return;
    mListTarget = m_owner->GetEnemyList(true);
    Strike(m_owner->GetEnemyColliderList(), eBehaviour::UpperAttack, Power());
  }

  Routine UpdateAction() override {
    if (m_endUpdate) co_return;
    for (const Ref<Unit>& target : Units(mListTarget)) {
      if (!IsFighting(target)) continue;
      PlayOn(target.get(), option().effId1);
      // The blow fell in OnStart, so its effect can be read here: only units that really float are
      // followed further.
      if (Reacts(*target, ActionHit::eState::Float)) m_thrown.push_back(target);
    }
    co_yield BringDown();

    // Units land at different times, so each step slams those that have just touched the ground
    // until none is left. After a cancel in BringDown this loop is not entered.
    while (!m_endUpdate && !m_thrown.empty()) {
      if (Director::IsPlaying) {
        OnCancel();
        co_return;
      }
      SlamLanded();
      co_yield NextStep();
    }
  }

 private:
  // Sorts the thrown units in one pass: lost ones are dropped, those in the air are kept for the
  // next step, and landed ones leave the list to be struck together.
  void SlamLanded() {
    Colliders landed;
    std::erase_if(m_thrown, [&](const Ref<Unit>& unit) {
      if (!unit || !unit->isGrounded) return !unit;
      // Has to be set before the strike below: the down reaction compares its time on the ground
      // with this value, and puts the usual one back when it ends.
      unit->DownDuration = option().value3;
      unit->floatingJumpPowerRatio = Unit::FLOATING_JUMP_POWER_RATIO;
      landed.push_back(unit->MainCollider);
      return true;
    });
    // With a power of 0 the blow is there for the reaction, not for damage.
    Strike(landed, eBehaviour::DownAttack, 0);
  }

  Units mListTarget;
};
REGISTER_CLASS(ActionSupporterHolvaneTornado)

// Stuns everybody; who is still stunned three seconds later is thrown up high.
class ActionSupporterBelvinStunTornado : public SupporterTornado {
  CLASS(ActionSupporterBelvinStunTornado, SupporterTornado)
 public:
  ActionSupporterBelvinStunTornado() { actionCommand = eActionCommand::SupporterBelvinStunTornado; }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    m_thrown.clear();
    if (m_endUpdate) return;
    mListTarget = m_owner->GetEnemyList(true);
    // Without enemies there is nothing to wait three seconds for.
    m_endUpdate = mListTarget.empty();
    if (!m_endUpdate) Stun();
  }

  Routine UpdateAction() override {
    if (m_endUpdate) co_return;
    // The stun was dealt in OnStart, so the wait counts from there.
    co_yield Seconds(mTornadoInterval);
    if (Director::IsPlaying) {
      OnCancel();
      co_return;
    }
    StartTornado();
    co_yield EndOfFrame();
    // Played at the end of the frame, after the blow, and only on units that it left in play.
    for (const Ref<Unit>& unit : Units(m_thrown))
      if (unit && unit->IsActivate()) PlayOn(unit.get(), option().effId2);
    co_yield BringDown();
  }

 private:
  void Stun() {
    Colliders targets;
    for (const Ref<Unit>& target : mListTarget) {
      if (!target) continue;
      PlayOn(target.get(), option().effId1);
      targets.push_back(target->MainCollider);
    }
    Strike(targets, eBehaviour::StunAttack, Power());
  }

  // Picks the units that are still alive and stunned; whoever resisted the stun or has recovered
  // escapes the throw. The blow gets value2 as a bonus: a power of 200 with 0.25 makes 250.
  void StartTornado() {
    constexpr float kHigh = 1.4f;
    Colliders targets;
    for (const Ref<Unit>& target : mListTarget) {
      if (!IsFighting(target) || !Reacts(*target, ActionHit::eState::Stun)) continue;
      // Set before the strike, since the throw that it starts is what should go higher.
      target->floatingJumpPowerRatio = kHigh;
      // Listed before the blow, unlike in the other tornado, so some may turn out immune to
      // floating. BringDown doesn't wait for those to fall.
      m_thrown.push_back(target);
      targets.push_back(target->MainCollider);
    }
    Strike(targets, eBehaviour::UpperAttack, Power() * (1 + option().value2));
  }

  Units mListTarget;
  float mTornadoInterval = 3;  // seconds
};
REGISTER_CLASS(ActionSupporterBelvinStunTornado)

// ---- The drag

// Moves them as a group in front of her, up to a wall, and strikes them there.
class ActionSupporterWessaDraggedAttack : public ActionSupporterSkillBase {
  CLASS(ActionSupporterWessaDraggedAttack, ActionSupporterSkillBase)
 public:
  ActionSupporterWessaDraggedAttack() { actionCommand = eActionCommand::SupporterWessaDraggedAttack; }

  Routine UpdateAction() override {
    // A skill that ended in its start gets an empty list and leaves by the same way as one without
    // enemies.
    mListTargetCollider = m_endUpdate ? Colliders() : m_owner->GetEnemyColliderList();
    if (mListTargetCollider.empty()) co_return;
    // Measured once, before anybody moves, so that all targets are shifted by the same length.
    const float distance = DistanceToDrag();
    for (const Ref<Unit>& target : MovableTargets()) {
      target->actionSystem()->CancelCurrentAction();
      target->StopStepForward();
      PlayAt(*target, option().effId1);
    }
    co_yield Seconds(0.2f);
    // The list is filtered anew after the wait, because a target may have gone or become immovable
    // meanwhile.
    for (const Ref<Unit>& target : MovableTargets()) {
      Drag(*target, distance);
      PlayAt(*target, option().effId2);
    }
    const float power = Power();
    co_yield Seconds(0.1f);
    // Asks for the colliders again, so the blow also reaches enemies that were not dragged. Its
    // power was fixed before the last wait.
    Strike(m_owner->GetEnemyColliderList(), eBehaviour::GroggyAttack, power);
  }

 private:
  Units MovableTargets() const {
    Units movable;
    for (const Ref<UnitCollider>& target : mListTargetCollider)
      if (target && target->Owner && IsMovable(*target->Owner)) movable.push_back(target->Owner);
    return movable;
  }

  // From the middle of the group to the point before her.
  float DistanceToDrag() const {
    const Units targets = MovableTargets();
    // Also keeps the mean below from dividing by zero.
    if (targets.empty()) return 0;
    Vec3 sum;
    for (const Ref<Unit>& target : targets) sum += target->object().World().position;
    const float reach = m_owner->MainCollider ? m_owner->MainCollider->radius() : 0;
    const Vec3 before = m_owner->posOnGround + m_owner->object().Forward() * reach;
    // Heights are ignored. With targets 4 and 8 metres ahead and a reach of 1, the middle lies at
    // 6 and the point before her at 1, which makes 5.
    return Utility::GetDistanceWithoutY(sum / static_cast<float>(targets.size()), before);
  }

  void Drag(Unit& target, float distance) {
    const Vec3 from = target.object().World().position;
    const Vec3 way = Utility::GetDirWithoutY(m_owner->object().World().position, from);
    Vec3 to = from + way * distance;
    // The ray runs from the target along its own way. A wall after 3 metres stops a target of
    // radius 0.5 at 2.5, even if the distance was 5, so that it doesn't end up inside the wall.
    if (const RayHit wall = Physics::Ray(from, way, distance, 1u << +eLayer::Wall))
      to = wall.point - way * (target.MainCollider ? target.MainCollider->radius() : 0);
    target.SetInitialPosition(to, target.object().World().rotation);
  }

  static void PlayAt(const Unit& target, int effId) {
    if (effId > 0)
      EffectManager::Instance().Play(target.GetCenterPos(), effId, EffectManager::eType::Each_Monster_Normal_Hit);
  }

  Colliders mListTargetCollider;
};
REGISTER_CLASS(ActionSupporterWessaDraggedAttack)

// ---- The bats

// They swarm around one enemy. The clip of their effect says when they strike, and how hard.
class ActionSupporterTarsenBatAttack : public ActionSupporterSkillBase {
  CLASS(ActionSupporterTarsenBatAttack, ActionSupporterSkillBase)
 public:
  ActionSupporterTarsenBatAttack() { actionCommand = eActionCommand::SupporterTarsenBatAttack; }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // Both are cleared before the first return, so that OnCancel and StopBats never work on the
    // effect or target of an earlier use.
    mEffBatting = nullptr;
    mTargetCollider = nullptr;
    if (m_endUpdate) return;
    mEffBatting = EffectManager::Instance().GetEffectOrNull(option().effId1, EffectType());
    // The strikes come from marks in the effect's clip, so without the effect no target is chosen
    // and the skill ends.
    mTargetCollider = mEffBatting ? m_owner->GetRandomTargetCollider(true) : nullptr;
    m_endUpdate = !mTargetCollider || !mTargetCollider->Owner;
    if (m_endUpdate) return;

    mAniBatting = mEffBatting->object().Below<ClipPlayer>(true);
    // The three marks share one handler: which blow falls depends on how many came before, not on
    // which mark fired.
    if (auto* marks = mEffBatting->object().Below<AnimationEvent>(true))
      marks->OnFunc01 = marks->OnFunc02 = marks->OnFunc03 = Bound(this, &ActionSupporterTarsenBatAttack::Attack);
    mEffBatting->object().SwitchOn(false);
    mAttackCnt = 0;
    mAttackPower = Power();
    // Machines take more: a value2 of 0.3 makes it 1.3 times the power.
    if (mTargetCollider->Owner->monType() == eMonType::Machine) mAttackPower *= 1 + option().value2;
  }

  Routine UpdateAction() override {
    if (m_endUpdate) co_return;
    const float duration = EffectManager::Instance().Play(mTargetCollider->Owner.get(), option().effId1, EffectType());
    if (mAniBatting) mAniBatting->Play();
    // The length that Play returned bounds the loop, which counts in fixed steps.
    for (; !m_endUpdate && m_checkTime <= duration; m_checkTime += Clock::kStepTime) {
      if (Director::IsPlaying) {
        OnCancel();
        co_return;
      }
      // Once the target is dead or gone the bats stop early.
      if (!mTargetCollider || !IsFighting(mTargetCollider->Owner)) break;
      constexpr Vec3 kAtItsFeet{0, -0.5f, 0};
      // Set on each step, so the swarm follows a target that is thrown up and falls.
      mEffBatting->object().SetPosition(mTargetCollider->Owner->object().World().position + kAtItsFeet);
      co_yield NextStep();
    }
    StopBats();
  }

  void OnCancel() override {
    Base::OnCancel();
    m_endUpdate = true;
    // The target may be in the middle of a throw, so it is released before the effect is stopped.
    if (mTargetCollider) LetGo(mTargetCollider->Owner);
    StopBats();
  }

 private:
  EffectManager::eType EffectType() const { return static_cast<EffectManager::eType>(option().effType); }

  // Up, down, and on the ground.
  void Attack(float ratio) {
    constexpr eBehaviour kInOrder[] = {eBehaviour::UpperAttack, eBehaviour::FastFallAttack, eBehaviour::DownAttack};
    // The count picks the blow and then goes up: 0 throws up, 1 slams down, 2 and anything later
    // strikes on the ground. Without the limit a fourth mark would read past the array.
    const eBehaviour behaviour = kInOrder[std::min(mAttackCnt++, 2)];
    if (mTargetCollider) Strike({mTargetCollider}, behaviour, mAttackPower * ratio);
  }

  // May run twice, from OnCancel and from the end of the routine, or before an effect was found,
  // when it does nothing.
  void StopBats() {
    if (!mEffBatting) return;
    EffectManager::Instance().StopEffImmediate(mEffBatting.get(), nullptr);
    mEffBatting->object().SwitchOn(false);
  }

  Ref<UnitCollider> mTargetCollider;
  float mAttackPower = 0;
  Ref<Particles> mEffBatting;
  Ref<ClipPlayer> mAniBatting;
  int mAttackCnt = 0;
};
REGISTER_CLASS(ActionSupporterTarsenBatAttack)
