// Skills of the supporters that aim at somebody: shots, a drone and strikes in a chain.
#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionFromBOBase.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/DroneUnit.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/rules/GameSupport.h"

// ---- Shots. They fly on when the skill is over.

class SupporterShots : public ActionSupporterSkillBase {
  CLASS(SupporterShots, ActionSupporterSkillBase)
 protected:
  // Drops the old stock first, so a second Init doesn't pile up projectiles. A prefab that can't
  // be made is left out: m_shots may end up shorter than count, or empty, and callers check that
  // before they index.
  void MakeShots(const std::string& name, int count) {
    m_shots.clear();
    for (int i = 0; i < count; ++i)
      if (Projectile* shot = GameSupport::CreateProjectile("Projectile/" + name + ".prefab"))
        m_shots.emplace_back(shot);
  }

  // From the middle of her body. An own attack counts as hers for her battle options.
  void Shoot(Projectile& shot, Unit* target, bool ownAttack = false, bool followsRotation = false) {
    const auto event = AniEvent::CreateEvent(eBehaviour::Projectile, 0, eHitDirection::None, eAttackDirection::Skip, 0,
                                             0, option().value);
    if (ownAttack) event->pauseFrame = 0;
    sProjectileInfo info = AniEvent::CreateProjectileInfo(&shot);
    // An offset, not a place: with her position at (2, 0, 3) and her middle at (2, 1, 3) it is (0,
    // 1, 0).
    info.addedPosition = m_owner->GetCenterPos() - m_owner->object().World().position;
    info.notAniEventAtk = !ownAttack;
    info.followParentRot = followsRotation;
    shot.Fire(m_owner.get(), eToExecuteType::Supporter, event, info, target, ownAttack ? TableId : -1);
  }

  // Her own target, or the nearest enemy.
  Unit* TargetOrNearest() const {
    if (Unit* target = m_owner->mainTarget()) return target;
    BaseEnemyMgr* enemies = BattleAround::Enemies();
    return enemies ? enemies->GetNearestTarget(m_owner.get(), true, false, false, 0) : nullptr;
  }

  // Refills the one event the skill holds, mBuffEvt, and sends it to the unit hit. What an earlier
  // call put there is overwritten, so the fields must be set before SendEvent. A null hit sends
  // nothing and returns false.
  bool Weaken(Unit* hit, eEventType debuff, float duration, eBuffIconType icon) {
    if (!hit) return false;
    mBuffEvt->battleOptionData->buffDebuffType = eBuffDebuffType::Debuff;
    mBuffEvt->battleOptionData->effType = 0;
    // The event's own effect ids are handed back to Set, so they stay as they were while the rest
    // changes.
    mBuffEvt->Set(0, eEventSubject::Self, debuff, hit, 0, 0, 0, duration, 0, mBuffEvt->effId, mBuffEvt->effId2, icon);
    EventMgr::Instance().SendEvent(mBuffEvt);
    return true;
  }

  std::vector<Ref<Projectile>> m_shots;
};

// Five, one after the other; each hit fires the option that the card's option calls.
class ActionSupporterDromaIce : public SupporterShots {
  CLASS(ActionSupporterDromaIce, SupporterShots)
 public:
  ActionSupporterDromaIce() { actionCommand = eActionCommand::SupporterDromaIce; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeShots("pjt_supporter_85", mProjectileCount);
    // MakeShots replaces the stock, so the hit function goes on after it; set earlier, it would
    // sit on projectiles that were just dropped.
    for (const Ref<Projectile>& shot : m_shots)
      shot->OnHitFunc = Bound(this, &ActionSupporterDromaIce::OnProjectileHit);
  }

  Routine UpdateAction() override {
    // Chosen once, before the first wait, and the whole series is aimed at it. An action that has
    // already ended gets no target and leaves here.
    const Ref<Unit> target = m_endUpdate ? nullptr : TargetOrNearest();
    if (!target) co_return;
    // Walks a copy, because the routine pauses between shots: an Init in that time would clear
    // m_shots and leave the loop with dead iterators.
    for (const Ref<Projectile>& shot : std::vector(m_shots)) {
      if (shot) Shoot(*shot, target.get(), true);
      // Waits after the last shot as well. With a step of 0.02 seconds one wait takes 8 steps,
      // 0.16 seconds, since 7 steps make just 0.14.
      for (m_checkTime = 0; m_checkTime < mProjectileFireTerm; m_checkTime += Clock::kStepTime) co_yield NextStep();
    }
  }

 private:
  bool OnProjectileHit(Unit*) {
    SendChainedOption();
    return true;
  }

  int mProjectileCount = 5;
  float mProjectileFireTerm = 0.15f;  // seconds
};
REGISTER_CLASS(ActionSupporterDromaIce)

class ActionSupporterPeluneIce : public SupporterShots {
  CLASS(ActionSupporterPeluneIce, SupporterShots)
 public:
  ActionSupporterPeluneIce() { actionCommand = eActionCommand::SupporterPeluneIce; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeShots("pjt_supporter_56", 1);
    for (const Ref<Projectile>& shot : m_shots)
      shot->OnHitFunc = Bound(this, &ActionSupporterPeluneIce::OnProjectileHit);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    Unit* target = TargetOrNearest();
    // m_endUpdate is read after Base::OnStart, which may set it. Fired without ownAttack, the shot
    // carries -1 instead of TableId.
    if (!m_endUpdate && target && !m_shots.empty()) Shoot(*m_shots[0], target);
  }

 private:
  bool OnProjectileHit(Unit* hit) {
    return Weaken(hit, eEventType::EVENT_DEBUFF_FREEZE, mFreezeDuration, eBuffIconType::Debuff_Freeze);
  }

  float mFreezeDuration = 5;  // seconds
};
REGISTER_CLASS(ActionSupporterPeluneIce)

// Breaks the shield of whom it hits.
class ActionSupporterQueltaPjtAttack : public SupporterShots {
  CLASS(ActionSupporterQueltaPjtAttack, SupporterShots)
 public:
  ActionSupporterQueltaPjtAttack() { actionCommand = eActionCommand::SupporterQueltaPjtAttack; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeShots("pjt_supporter_quelta", 1);
    for (const Ref<Projectile>& shot : m_shots)
      shot->OnHitFunc = Bound(this, &ActionSupporterQueltaPjtAttack::OnProjectileHit);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    const UnitCollider* target = m_owner->GetMainTargetCollider(true);
    if (!m_endUpdate && target && !m_shots.empty()) Shoot(*m_shots[0], target->Owner.get(), false, true);
  }

 private:
  bool OnProjectileHit(Unit* hit) { return Weaken(hit, eEventType::EVENT_DEBUFF_BREAK_SHIELD, 0, eBuffIconType::None); }
};
REGISTER_CLASS(ActionSupporterQueltaPjtAttack)

// A rocket for each enemy, as long as there are rockets.
class ActionSupporterTomiraRocketAttack : public SupporterShots {
  CLASS(ActionSupporterTomiraRocketAttack, SupporterShots)
 public:
  ActionSupporterTomiraRocketAttack() { actionCommand = eActionCommand::SupporterTomiraRocketAttack; }
  void SetBattleOptionSetParam(const GameClientTable::BattleOptionSet::Param* row) override {
    // Has to arrive before Init, which makes as many rockets as this says; a later change waits
    // for the next Init. The cast drops a fraction, so 3.7 becomes 3.
    mRocketMaxCount = row ? static_cast<int>(row->BOFuncValue2) : 1;
  }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeShots("pjt_supporter_tomira_rocket_explosion", mRocketMaxCount);
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    if (m_endUpdate) return;
    const auto enemies = m_owner->GetEnemyList(true);
    // With 3 rockets and 5 enemies the first 3 on the list get one each; with 3 rockets and 2
    // enemies one rocket stays unused. The smaller number keeps both indexes in range.
    const std::size_t count = std::min(m_shots.size(), enemies.size());
    for (std::size_t i = 0; i < count; ++i) Shoot(*m_shots[i], enemies[i].get());
  }

 private:
  int mRocketMaxCount = 1;
};
REGISTER_CLASS(ActionSupporterTomiraRocketAttack)

// One rocket with a cool time of its own, for options that fire often.
class ActionSupporterTomiraRocketAttackOnEvade : public SupporterShots {
  CLASS(ActionSupporterTomiraRocketAttackOnEvade, SupporterShots)
 public:
  ActionSupporterTomiraRocketAttackOnEvade() { actionCommand = eActionCommand::SupporterTomiraRocketAttackOnEvade; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    MakeShots("pjt_supporter_tomira_rocket", 1);
    mPossibleToUse = true;
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // During the cool time the action starts but fires nothing, since Base::OnStart has run by
    // then.
    if (m_endUpdate || !mPossibleToUse || m_shots.empty()) return;
    const UnitCollider* target = m_owner->GetMainTargetCollider(true, option().value3);
    if (!target) return;
    Shoot(*m_shots[0], target->Owner.get());
    // Set after the shot, so a use without a target costs no cool time. An option value of 0.05
    // gives 5 seconds.
    mCoolTime = option().value2 * 100;
    // The world runs the wait, so it doesn't hang on this action's own update. Without a world the
    // flag is not cleared and the rocket stays ready.
    if (World* world = World::Current()) world->Run(CheckCoolTime(), mCr);
  }

 private:
  Routine CheckCoolTime() {
    mPossibleToUse = false;
    // Counts in the owner's own time steps and stops early when she is gone. Because of <= even a
    // cool time of 0 blocks the rocket for one step.
    for (float passed = 0; passed <= mCoolTime && m_owner; passed += m_owner->fixedDeltaTime()) co_yield NextStep();
    mPossibleToUse = true;
  }

  float mCoolTime = 0;  // seconds
  bool mPossibleToUse = true;
  RoutineHandle mCr;
};
REGISTER_CLASS(ActionSupporterTomiraRocketAttackOnEvade)

// ---- The drone

// Calls one of two drones, which fight by themselves for a while. The same command again calls the other one.
class ActionSupporterDalvaDrone : public ActionSupporterSkillBase {
  CLASS(ActionSupporterDalvaDrone, ActionSupporterSkillBase)
 public:
  static constexpr int MAX_DRONE_COUNT = 2;

  ActionSupporterDalvaDrone() {
    actionCommand = eActionCommand::SupporterDalvaDrone;
    cancelActionCommand = {eActionCommand::SupporterDalvaDrone};
  }

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    for (int i = 0; i < MAX_DRONE_COUNT; ++i) {
      auto* drone =
          ResourceMgr::Instance().CreateFromAssetBundle<DroneUnit>("unit", "Unit/NPC/Dalva_Drone/Dalva_Drone.prefab");
      if (!drone) continue;
      // The index is the size before the push: 0, then 1. When a drone can't be made, the next one
      // takes its number, so the indexes have no gap.
      mListDrone.push_back({drone, static_cast<int>(mListDrone.size()), false, {}});
      // Inactive is what OnStart takes for free, so a new drone has to be switched off before it
      // can be called.
      drone->Deactivate();
    }
  }

  void OnStart(ActionParam param) override {
    const auto free = std::find_if(mListDrone.begin(), mListDrone.end(), [](const DroneUnit::sDroneData& slot) {
      return slot.Drone && !slot.Drone->IsActivate();
    });
    // Leaves before Base::OnStart, so with both drones out the call doesn't start the skill.
    if (free == mListDrone.end()) return;
    Base::OnStart(param);
    if (m_endUpdate) return;

    DroneUnit& drone = *free->Drone;
    // The exchange marks the slot and returns the old value: false on the first call, which sets
    // the drone up, true on later ones, which must not add a second AI controller.
    if (!std::exchange(free->IsInit, true)) {
      drone.Init(0, eCharacterType::Other, "");
      drone.AddAIController("Dalva_Drone");
    }
    drone.SetDroneUnit(DroneUnit::eDroneType::BySupporter, m_owner.get(), free->Index, option().duration,
                       option().tick);
    drone.SetAttackPower(Power());
    Halt(free->CrAppear);  // called again while it was still on its way
    Run(drone.AppearForSupporter(), free->CrAppear);
  }

 private:
  std::vector<DroneUnit::sDroneData> mListDrone;
};
REGISTER_CLASS(ActionSupporterDalvaDrone)

// ---- The chain

// Strikes her target after a moment, and the next one for as long as each strike kills.
class ActionSupporterPendraChainAttack : public ActionSupporterSkillBase {
  CLASS(ActionSupporterPendraChainAttack, ActionSupporterSkillBase)
 public:
  ActionSupporterPendraChainAttack() { actionCommand = eActionCommand::SupporterPendraChainAttack; }

  Routine UpdateAction() override {
    while (!m_endUpdate) {
      const float delay = option().value2;
      // Asked anew in each round: after a kill this looks for the next enemy, and finding none
      // ends the chain.
      const Ref<UnitCollider> target = m_owner->GetMainTargetCollider(true);
      if (!target) break;
      EffectManager::Instance().Play(target->Owner.get(), option().effId2,
                                     EffectManager::eType::Each_Monster_Normal_Hit, 0, false, true);
      co_yield Seconds(delay);
      // The target may have died during the wait. The chain ends then, without a strike or a new
      // target.
      if (!IsAlive(target)) break;

      Strike({target}, eBehaviour::Attack, Power());
      // Gives the blow a step to take effect before curHp is read; tested at once, a killed target
      // could still count as alive.
      co_yield NextStep();
      if (IsAlive(target)) break;
      m_owner->ExecuteBattleOption(eBOTimingType::ManualCall, 0, false, false, nullptr);
      // Comes on top of the next round's own wait: with a delay of 0.3 seconds, strikes are 0.6
      // seconds and one step apart.
      co_yield Seconds(delay);
    }
  }

 private:
  // A unit that is gone counts as dead, so the chain also goes on when a killed enemy has been
  // removed already.
  static bool IsAlive(const Ref<UnitCollider>& target) { return target && target->Owner && target->Owner->curHp() > 0; }
};
REGISTER_CLASS(ActionSupporterPendraChainAttack)
