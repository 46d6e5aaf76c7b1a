/*
 * Makes a drone keep its place, fire its gun or hold a beam on a target. OnStart prepares
 * animation or effects, then UpdateAction loops one step at a time while Runs() holds, and in each
 * step sees to the target, the movement and the attack. The target is kept on the DroneUnit and
 * not in the action, so a new action may find one already chosen. The gun clears it on end and on
 * cancel, the beam on cancel alone. A beam that ends hands over to following the owner if the
 * drone's mesh is switched on.
 */
#include "engine/effects/Particles.h"
#include "engine/effects/Ribbon.h"
#include "engine/render/ModelPart.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/DroneUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EnvObject.h"
#include "game/battle/world/InGameCamera.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"

namespace {

// What a drone does. Its owner or its behaviour tree commands it.
class DroneAction : public ActionBase {
  CLASS(DroneAction, ActionBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Stays null if the unit is not a drone. Runs() tests it, so the loops then end before
    // Target() or InputWaits() would use it.
    mOwnerDrone = dynamic_cast<DroneUnit*>(m_owner.get());
    cancelActionCommand = {eActionCommand::DroneFollowOwner};
  }

 protected:
  bool Runs() const { return !m_endUpdate && isPlaying && mOwnerDrone; }
  Unit* Target() const { return mOwnerDrone->mainTarget(); }
  // A drone without an owner, or whose owner has no input, never waits.
  bool InputWaits() const {
    const Unit* owner = mOwnerDrone->Owner.get();
    return owner && owner->Input() && owner->Input()->isPause;
  }

  Ref<DroneUnit> mOwnerDrone;
};

// It keeps its place and looks for somebody to fight.
class ActionDroneFollowOwner : public DroneAction {
  CLASS(ActionDroneFollowOwner, DroneAction)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    actionCommand = eActionCommand::DroneFollowOwner;
    // Replaces the list that DroneAction::Init has just set, so it must come after the base call.
    cancelActionCommand = {eActionCommand::DroneLaserAttack, eActionCommand::Attack01};
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    if (!mOwnerDrone) return;
    mOwnerDrone->PlayAni(eAnimation::Idle01);
    mOwnerDrone->GetMainTargetCollider(true, 0, false, false);
    mOwnerDrone->SetTweenToPos({0, 0.5f, 0});
  }

  Routine UpdateAction() override {
    while (Runs()) {
      // Looks for a target on each step only as long as there is none; one that is found is kept
      // here.
      if (!Target()) mOwnerDrone->GetMainTargetCollider(false, 0, false, false);
      mOwnerDrone->UpdateMovement(nullptr);
      co_yield NextStep();
    }
  }
};
REGISTER_CLASS(ActionDroneFollowOwner)

// The events of its animation make the shots.
class ActionDroneGunFire : public DroneAction {
  CLASS(ActionDroneGunFire, DroneAction)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    actionCommand = eActionCommand::Attack01;
  }

  // Starts with the animation that readies the gun. Its length is kept, because UpdateAction waits
  // that long before the first shot.
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::AttackIdle01);
    mFires = false;
  }

  Routine UpdateAction() override {
    co_yield Seconds(m_aniLength);
    while (Runs()) {
      const bool waits = InputWaits();
      // No new target is sought while input is paused. The order of the tests matters:
      // IsTargetLost() reads the target and needs the null test before it.
      if (!waits && (!Target() || !Target()->IsActivate() || IsTargetLost()))
        mOwnerDrone->GetMainTargetCollider(true, 0, false, false);
      if (waits || !Target())
        HoldFire();
      else
        FireAt(*Target());
      // While input is paused the drone moves as if it had no target.
      mOwnerDrone->UpdateMovement(waits ? nullptr : Target());
      co_yield NextStep();
    }
  }

  void OnEnd() override {
    Base::OnEnd();
    End();
  }
  void OnCancel() override {
    Base::OnCancel();
    End();
  }
  float GetAtkRange() const override {
    const auto event = m_owner->aniEvent()->GetFirstAttackEvent(eAnimation::Attack01);
    return event ? event->visionRange : 0;
  }

 private:
  // Shared by end and cancel, so that the target is dropped whichever way the firing stops.
  void End() {
    if (mOwnerDrone) mOwnerDrone->SetMainTarget(nullptr);
  }

  // Needs a target. Things of the surroundings can also be lost by IsOverHit(), even with health
  // left.
  bool IsTargetLost() const {
    const auto* thing = dynamic_cast<const EnvObject*>(Target());
    return Target()->curHp() <= 0 || (thing && thing->IsOverHit());
  }

  void HoldFire() {
    // Goes to idle only out of the firing animation, so that idle isn't asked for on each step and
    // no other animation is cut short.
    if (m_owner->aniEvent()->curAniType() == eAnimation::Attack01) m_owner->PlayAni(eAnimation::Idle01);
    mFires = false;
  }

  void FireAt(Unit& target) {
    // Started once, when holding turns into firing. Since the animation's events make the shots,
    // starting it anew on each step would keep it from reaching them.
    if (!mFires) m_owner->PlayAniImmediate(eAnimation::Attack01);
    mFires = true;
    // With touch input the camera turns to a target that is out of view; with other input it is
    // left to the player.
    const bool touch = AppMgr::Instance().CustomInput->InputType == eInputType::Touch;
    if (touch && !target.isVisible)
      BattleAround::Camera()->TurnToTarget(target.object().World().position, Tables::Battle().CameraTurnSpeed, false,
                                           &target);
  }

  bool mFires = false;
};
REGISTER_CLASS(ActionDroneGunFire)

// A beam that goes from target to target and does damage without any reaction.
class ActionDroneLaserAttack : public DroneAction {
  CLASS(ActionDroneLaserAttack, DroneAction)
 public:
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    actionCommand = eActionCommand::DroneLaserAttack;
    const std::string path = "Effect/Supporter/prf_fx_supporter_skill_59_";
    SceneObject* laser = ResourceMgr::Instance().Instantiate("effect", path + "lazer.prefab");
    // Emptied so that another Init doesn't keep the beams of the one before.
    mListLine.clear();
    if (laser)
      for (Beam* beam : laser->BelowAll<Beam>(true)) mListLine.emplace_back(beam);
    mEffStartLaser = GameSupport::CreateParticle(path + "shoot.prefab", nullptr);
    mEffLaserHit = GameSupport::CreateParticle(path + "hit.prefab", nullptr);
    // mbActiveEffs begins as true for the sake of this call: were it false, ActiveEffects would
    // return early and the new effects would stay visible.
    ActiveEffects(false);
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    if (!mOwnerDrone || !Target()) {
      // Makes Runs() false, so that UpdateAction ends without a step. Sound and beam are skipped
      // as well.
      m_endUpdate = true;
      return;
    }
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, "DroneAttack");
    ActiveEffects(true);
    mOwnerDrone->SetTweenToPos({0, 0.1f, 0});
  }

  Routine UpdateAction() override {
    // One event serves all hits of this beam.
    auto hit = std::make_shared<sEvent>();
    hit->behaviour = eBehaviour::Attack;
    hit->isRangeAttack = true;
    float time = 0;
    while (Runs()) {
      // Changes target only when the present one is dead or inactive. If there is no next one, the
      // break below ends the beam.
      if (Target() && (!Target()->IsActivate() || Target()->curHp() <= 0)) TakeNextTarget();
      if (!Target()) break;
      // During a cutscene or paused input the beam is hidden and time stands still, so the wait
      // for the next hit goes on afterwards from where it was.
      if (Director::IsPlaying || InputWaits()) {
        ActiveEffects(false);
      } else {
        ActiveEffects(true);
        mOwnerDrone->UpdateMovement(Target());
        Aim(Target()->GetCenterPos());
        time += Clock::kStepTime;
        // The first hit comes after a full Tick, not at once. What goes beyond it is dropped: if
        // Tick is 2.5 steps long, a hit comes on every third step. A change of target doesn't
        // restart the wait.
        if (time >= mOwnerDrone->Tick) {
          Hit(hit);
          time = 0;
        }
      }
      co_yield NextStep();
    }
  }

  void OnEnd() override {
    Base::OnEnd();
    ActiveEffects(false);
    // A drone whose mesh is switched off gets no following action.
    const bool stays = mOwnerDrone && mOwnerDrone->Mesh && mOwnerDrone->Mesh->object().ownSwitch();
    if (stays) SetNextAction(eActionCommand::DroneFollowOwner, nullptr);
  }
  void OnCancel() override {
    Base::OnCancel();
    ActiveEffects(false);
    if (mOwnerDrone) mOwnerDrone->SetMainTarget(nullptr);
  }
  void OnDestroyed() override {
    if (!mListLine.empty() && mListLine[0]) Remove(&mListLine[0]->object());
    for (const Ref<Particles>& effect : {mEffStartLaser, mEffLaserHit})
      if (effect) Remove(&effect->object());
  }

 private:
  void TakeNextTarget() {
    // Nearest to the owner, not to the drone. Without an enemy manager the target becomes null,
    // which ends the beam.
    BaseEnemyMgr* enemies = BattleAround::Enemies();
    mOwnerDrone->SetMainTarget(enemies ? enemies->GetNearestTarget(mOwnerDrone->Owner.get(), true, false, false, 0)
                                       : nullptr);
  }

  void ActiveEffects(bool play) {
    // UpdateAction calls this on each step, so nothing is done unless the state changes.
    if (mbActiveEffs == play) return;
    mbActiveEffs = play;
    for (const Ref<Beam>& line : mListLine)
      if (line) line->object().SwitchOn(play);
    for (const Ref<Particles>& effect : {mEffStartLaser, mEffLaserHit})
      if (effect) effect->object().SwitchOn(play);
  }

  void Aim(Vec3 at) {
    // The beam starts from LaserProp, or from the drone's own position if it has none. Both ends
    // are set anew on each step, as drone and target move.
    const SceneObject& muzzle = mOwnerDrone->LaserProp ? *mOwnerDrone->LaserProp : mOwnerDrone->object();
    if (mEffStartLaser) {
      mEffStartLaser->object().SetPosition(muzzle.World().position);
      mEffStartLaser->object().SetRotation(muzzle.World().rotation);
    }
    if (mEffLaserHit) mEffLaserHit->object().SetPosition(at);
    for (const Ref<Beam>& line : mListLine) {
      if (!line) continue;
      line->SetPoint(0, muzzle.World().position);
      line->SetPoint(1, at);
    }
  }

  // Needs a target; the loop has made sure of one in the same step. The power is the drone's own,
  // and the hit goes to the target's main collider alone.
  void Hit(const std::shared_ptr<sEvent>& hit) {
    mAtkEvt->SetWithSingleTarget(eEventType::EVENT_BATTLE_ON_DIRECT_HIT, m_owner.get(), eToExecuteType::Supporter, hit,
                                 m_owner->attackPower(), eAttackDirection::Skip, false, 0, 0,
                                 Target()->MainCollider.get(), 0, true, false, true, 0, false);
    EventMgr::Instance().SendEvent(mAtkEvt);
  }

  std::vector<Ref<Beam>> mListLine;
  Ref<Particles> mEffStartLaser, mEffLaserHit;
  bool mbActiveEffs = true;
};
REGISTER_CLASS(ActionDroneLaserAttack)

}  // namespace
