// Grisel, who throws a chain and calls others, and her creature with its two arms.
#include <array>
#include <limits>

#include "engine/effects/Particles.h"
#include "engine/effects/Ribbon.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/app/Layers.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/enemy/EnemyActions.h"
#include "game/battle/enemy/EnemyMesh.h"
#include "game/battle/enemy/EnemyMinions.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/State.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/TestScene.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"

namespace {
// Null without a current world, so callers test the result before they use it.
Player* ThePlayer() {
  const World* world = World::Current();
  return world ? world->Player.get() : nullptr;
}

// The place is set first, so that the minion already stands there when it is activated. Without a
// player it still joins the fight, but no navigator target is set for it.
void Call(Enemy& minion, Vec3 position, Quat rotation) {
  minion.SetInitialPosition(position, rotation);
  minion.Activate();
  Player* player = ThePlayer();
  if (!player) return;
  player->AddEnemyNavigatorTarget();
  player->SetEnemyNavigatorTarget(&minion);
}

// Each minion has a place of its own; what is more than the places stands at the last one.
void CallAll(const std::vector<Ref<Enemy>>& minions, const std::array<Vec3, 4>& places, Quat rotation) {
  // An empty entry is skipped but still uses up its place. With six minions, indexes 4 and 5 both
  // become 3 and share the last place with the fourth.
  for (std::size_t i = 0; i < minions.size(); ++i)
    if (minions[i]) Call(*minions[i], places[std::min(i, places.size() - 1)], rotation);
}
}  // namespace

// She is hidden among those that she calls, until all are gone.
class ActionGriselSummon : public ActionEnemyBase {
  CLASS(ActionGriselSummon, ActionEnemyBase)
 public:
  static constexpr int MAX_SUMMON_NUM = 2;

  ActionGriselSummon() { actionCommand = eActionCommand::Summon; }

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Set-up begins the count afresh, so that she may call again after a new Init.
    mCurSummonNum = 0;
  }
  void InitAfterOwnerInit() override {
    // This list belongs to the action itself, unlike that of the creature's summons below, which
    // is kept in the enemy.
    if (mOwnerEnemy) mListMinion = CreateMinions(*mOwnerEnemy);
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    mCenterOfMap = CentreOfArea();
    // Her own forward is the fallback when there is no player.
    Vec3 ahead = m_owner->object().Forward();
    if (const Player* player = ThePlayer())
      ahead = player->object().World().position - m_owner->object().World().position;
    // Without the height difference she stays upright: an offset of (3, 1, 4) becomes (3, 0, 4).
    ahead.y = 0;
    m_owner->SetInitialPosition(mCenterOfMap, LookRotation(ahead));
    Blend(eAnimation::Skill01);
  }

  Routine UpdateAction() override {
    co_yield UntilCut();
    // The minions must be active before the loop below tests them, or it would end after a single
    // step and she would be back at once.
    CallMinions();
    m_owner->Hide();
    do co_yield NextStep();
    while (IsAnyActive(mListMinion));
    m_owner->Show();
  }

  void OnEnd() override {
    Base::OnEnd();
    // The count rises before the test: it is 1 after the first run and 2 after the second, where 2
    // >= 2 asks for RemoveAction.
    if (++mCurSummonNum >= MAX_SUMMON_NUM) SetNextAction(eActionCommand::RemoveAction, nullptr);
  }

 private:
  // The places are the four diagonals around her: ahead right, ahead left, behind right and behind
  // left. Normalising puts each at the same distance of 1.5 m, which is about 1.06 m along each of
  // the two axes.
  void CallMinions() {
    constexpr float kAway = 1.5f;  // metres
    const Place& place = m_owner->object().World();
    const Vec3 f = m_owner->object().Forward(), r = place.rotation * Vec3::Right();
    auto at = [&](Vec3 way) { return place.position + kAway * Normalised(way); };
    CallAll(mListMinion, {at(f + r), at(f - r), at(r - f), at(-f - r)}, place.rotation);
  }

  Vec3 mCenterOfMap;
  std::vector<Ref<Enemy>> mListMinion;
  int mCurSummonNum = 0;  // times that she has done it
};
REGISTER_CLASS(ActionGriselSummon)

// Calls its minions into a row across the middle of the area.
class ActionGriselCreatureSummon : public ActionEnemyBase {
  CLASS(ActionGriselCreatureSummon, ActionEnemyBase)
 public:
  ActionGriselCreatureSummon() { actionCommand = eActionCommand::Summon; }

  void InitAfterOwnerInit() override {
    // Stored in the enemy's public list, so that code outside this action can reach the minions as
    // well.
    if (mOwnerEnemy) mOwnerEnemy->ListMinion = CreateMinions(*mOwnerEnemy);
  }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    const World* world = World::Current();
    // A test scene has its own middle, the base position of the player; otherwise the area's
    // centre is used.
    mCenterOfMap = world && world->TestScene ? world->TestScene->BasePlayerPos : CentreOfArea();
    Blend(eAnimation::Skill01);
    // Stays raised after this action ends; the start of ActionGriselCreatureToGroggy lowers it.
    if (mOwnerEnemy) mOwnerEnemy->SummoningMinion = true;
  }

  Routine UpdateAction() override {
    co_yield UntilCut();
    if (!mOwnerEnemy) co_return;
    const Quat rotation = m_owner->object().World().rotation;
    const Vec3 r = rotation * Vec3::Right();
    // The row is centred on the map and not on the creature, but runs along the creature's right.
    // The first two minions stand 3 and 6 to the right, the next two 3 and 6 to the left, so a
    // pair would stand on the right side only.
    CallAll(mOwnerEnemy->ListMinion,
            {mCenterOfMap + r * 3, mCenterOfMap + r * 6, mCenterOfMap - r * 3, mCenterOfMap - r * 6}, rotation);
  }

 private:
  Vec3 mCenterOfMap;
};
REGISTER_CLASS(ActionGriselCreatureSummon)

// Its minions are beaten: it breaks its own shield and reels.
class ActionGriselCreatureToGroggy : public ActionEnemyBase {
  CLASS(ActionGriselCreatureToGroggy, ActionEnemyBase)
 public:
  ActionGriselCreatureToGroggy() { actionCommand = eActionCommand::ToGroggy; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    if (mOwnerEnemy) mOwnerEnemy->SummoningMinion = false;
  }
  void OnEnd() override {
    Base::OnEnd();
    // The shield breaks before the player's target display is updated, so that the update comes
    // after the change.
    m_owner->BreakShield();
    if (Player* player = ThePlayer()) player->UpdateTargetHp(m_owner.get());
    // No blow lies behind this reeling: the Hit action is queued with a parameter made by hand,
    // whose behaviour is GroggyAttack.
    SetNextAction(eActionCommand::Hit,
                  std::make_shared<ActionParamHit>(nullptr, eBehaviour::GroggyAttack, 0.0f, eHitDirection::None, -1,
                                                   false, 0.0f, eHitState::OnlyEffect, EAttackAttr::NORMAL));
  }
};
REGISTER_CLASS(ActionGriselCreatureToGroggy)

// It loses the arm that was hit more often, in a cut scene.
class AcrionGriselCreatureBrokenArm : public ActionEnemyBase {
  // OnStart chooses the arm and the matching cut scene, the end of the scene switches the arm off,
  // and UpdateAction waits for that end and restores the layer.
  CLASS(AcrionGriselCreatureBrokenArm, ActionEnemyBase)
 public:
  std::vector<Ref<UnitCollider>> ListLeftArmHitBox, ListRightArmHitBox;

  AcrionGriselCreatureBrokenArm() { actionCommand = eActionCommand::BrokenArm; }

  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;

 private:
  // Empty references are skipped, and a list without hit boxes counts as 0 hits.
  static int HitsOn(const std::vector<Ref<UnitCollider>>& hitBoxes) {
    int hits = 0;
    for (const Ref<UnitCollider>& hitBox : hitBoxes)
      if (hitBox) hits += hitBox->HitCount;
    return hits;
  }
  // Used only for an arm that OnStart has found present and active, hence no test for null here or
  // in its twin.
  void DestroyLeftArm() { mLeftArm->Deactivate(); }
  void DestroyRightArm() { mRightArm->Deactivate(); }

  Ref<EnemyMesh> mLeftArm, mRightArm;
  bool mSkip = false;  // no arm is left
  Ref<Director> mDirectorDestroyLeftArmWithRightArm, mDirectorDestroyRightArmWithLeftArm,
      mDirectorDestroyLeftArmWithoutRightArm, mDirectorDestroyRightArmWithoutLeftArm;
  Ref<Director> mCurrentDirector;
};
DESCRIBE(AcrionGriselCreatureBrokenArm, ListLeftArmHitBox, ListRightArmHitBox)
REGISTER_CLASS(AcrionGriselCreatureBrokenArm)

void AcrionGriselCreatureBrokenArm::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  auto create = [](const char* arms) {
    return GameSupport::CreateDirector(std::string("drt_grisel_creature_armdestroy_") + arms);
  };
  mDirectorDestroyLeftArmWithRightArm = create("left-right");  // the lost one, and what is left
  mDirectorDestroyRightArmWithLeftArm = create("right-left");
  mDirectorDestroyLeftArmWithoutRightArm = create("left-none");
  mDirectorDestroyRightArmWithoutLeftArm = create("right-none");
}

void AcrionGriselCreatureBrokenArm::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  StopHeroine();
  mLeftArm = mOwnerEnemy ? mOwnerEnemy->GetEnemyMeshByName("mon_L_arm") : nullptr;
  mRightArm = mOwnerEnemy ? mOwnerEnemy->GetEnemyMeshByName("mon_R_arm") : nullptr;
  // An arm that an earlier run has switched off counts as missing, which is how the second loss
  // gets the scene with no arm left.
  const bool left = mLeftArm && mLeftArm->IsActivate(), right = mRightArm && mRightArm->IsActivate();
  mSkip = !left && !right;
  if (mSkip) return;

  // A lone arm is lost whatever its hits. With both there, 3 hits on the left and 8 on the right
  // cost the right one; at 7 to 7 the comparison fails and the left one goes.
  const bool losesRight = right && (!left || HitsOn(ListLeftArmHitBox) < HitsOn(ListRightArmHitBox));
  if (losesRight)
    mCurrentDirector = left ? mDirectorDestroyRightArmWithLeftArm : mDirectorDestroyRightArmWithoutLeftArm;
  else
    mCurrentDirector = right ? mDirectorDestroyLeftArmWithRightArm : mDirectorDestroyLeftArmWithoutRightArm;
  const auto destroy = losesRight ? Bound(this, &AcrionGriselCreatureBrokenArm::DestroyRightArm)
                                  : Bound(this, &AcrionGriselCreatureBrokenArm::DestroyLeftArm);
  // Without a cut scene the arm goes at once, and UpdateAction returns because there is no
  // director to wait for.
  if (!mCurrentDirector) return destroy();
  mCurrentDirector->SetCallbackOnEnd2(destroy);
  // The cut scene sees the default layer; UpdateAction puts the enemy layer back once the scene
  // has ended.
  m_owner->object().SetLayer(+eLayer::Default);
  mCurrentDirector->Init(m_owner.get());
  mCurrentDirector->Play();
}

Routine AcrionGriselCreatureBrokenArm::UpdateAction() {
  // In both cases OnStart returned before it changed the layer, so there is nothing to restore.
  if (mSkip || !mCurrentDirector) co_return;
  while (mCurrentDirector && !mCurrentDirector->isEnd) co_yield NextFrame();
  m_owner->object().SetLayer(+eLayer::Enemy);
}

// A chain flies straight ahead. Whom it catches is stunned, and comes back with it.
class ActionGriselThrowChain : public ActionEnemyAttackBase {
  // The action has two states, and entering one blends its animation. In THROW the chain leaves
  // the hand, flies until it touches something or its time is up, and hangs there; BRING_BACK
  // reverses its direction and pulls it home. The target is chosen once, on entering THROW, and
  // serves for both the stun and the pull.
  CLASS(ActionGriselThrowChain, ActionEnemyAttackBase)
 public:
  NESTED_ENUM(EState, std::int32_t, THROW, BRING_BACK)

  ::Part<SceneObject> StartThrowBone;
  float ChainSpeed = 25;          // metres a second
  float ChainHoldingTime = 0.5f;  // seconds that it stays out beyond the throw
  Ref<Particles> PSCHain;         // with a trail and a box
  int BindCommonEffIndex = 40005;

  ActionGriselThrowChain() { actionCommand = eActionCommand::ThrowChain; }

  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override {
    Base::OnEnd();
    HideChain();
  }
  void OnCancel() override {
    Base::OnCancel();
    HideChain();
  }

 private:
  Unit* Target() const { return mTargetCollider ? mTargetCollider->Owner.get() : nullptr; }
  bool ChangeThrowState(bool);
  bool ChangeBringBackState(bool);
  void Throw();
  void BringBack();
  void StartThrowChain();
  void BringBackChain();
  void HoldChain(Vec3 position);
  void MoveChain();
  void Catch();
  void HideChain();

  State mState;
  Ref<Particles> mEffChain;
  ::Part<Ribbon> mTrailChain;
  Ref<BoxShape> mChainBoxCol;
  Ref<UnitCollider> mTargetCollider;
  Vec3 mChainDir, mChainDest;
  std::shared_ptr<sEvent> mStunAtkEvt;
  bool mThrown = false, mBroughtBack = false, mHit = false;
};
DESCRIBE(ActionGriselThrowChain, StartThrowBone, ChainSpeed, ChainHoldingTime, PSCHain, BindCommonEffIndex)
REGISTER_CLASS(ActionGriselThrowChain)

void ActionGriselThrowChain::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  extraCondition = {eActionCondition::Grounded};
  // Cleared first, so that a repeated Init starts from an empty set of bindings.
  mState.Clear();
  mState.Bind(EState::THROW, this, &ActionGriselThrowChain::ChangeThrowState);
  mState.Bind(EState::BRING_BACK, this, &ActionGriselThrowChain::ChangeBringBackState);
  mStunAtkEvt = std::make_shared<sEvent>();
  // A repeated Init keeps the chain that it already has instead of creating a second one.
  if (mEffChain || !PSCHain) return;
  mEffChain = GameSupport::CreateParticle(*PSCHain, nullptr);
  if (!mEffChain) return;
  mTrailChain = mEffChain->object().Below<Ribbon>(true);
  mChainBoxCol = mEffChain->object().Below<BoxShape>(true);
}

void ActionGriselThrowChain::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  // The stun works on a copy, since changing the behaviour in the animation's own event would
  // change the ordinary blow too. The behaviour is set after copying, so that the copied one does
  // not replace it.
  if (const auto blow = m_owner->aniEvent()->GetFirstAttackEvent(eAnimation::Attack01))
    AniEvent::CopyEventForAttack(*blow, *mStunAtkEvt);
  mStunAtkEvt->behaviour = eBehaviour::StunAttack;
  // The action object is used for many throws, so flags left from the last one would suppress the
  // launch, the return or the catch.
  mThrown = mBroughtBack = mHit = false;
  mChainDir = {};
  mState.ChangeState(EState::THROW, true);
}

bool ActionGriselThrowChain::ChangeThrowState(bool) {
  HoldChain(StartThrowBone->World().position);
  mTargetCollider = m_owner->GetMainTargetCollider(true);
  // She has to face the target now, because the chain later takes its direction from her forward.
  if (mTargetCollider) m_owner->LookAtTarget(mTargetCollider->GetCenterPos());
  Blend(eAnimation::StartThrowChain);
  // Gives Throw the time in which the chain hangs in the air before BRING_BACK begins.
  m_aniLength += ChainHoldingTime;
  return true;
}

bool ActionGriselThrowChain::ChangeBringBackState(bool) {
  Blend(eAnimation::EndThrowChain);
  return true;
}

Routine ActionGriselThrowChain::UpdateAction() {
  while (!m_endUpdate) {
    m_checkTime += m_owner->fixedDeltaTime();
    if (mState.current<EState>() == EState::THROW)
      Throw();
    else
      BringBack();
    co_yield NextStep();
  }
}

void ActionGriselThrowChain::Throw() {
  // The hold is already part of m_aniLength. An animation of 1.0 s with a hold of 0.5 s gives 1.5
  // in all and a flight that ends at 1.5 - 0.75 = 0.75; from there the chain hangs until 1.5. One
  // branch runs per step, so the chain does not move in the step of its launch.
  const float flightEnds = m_aniLength - 1.5f * ChainHoldingTime;
  if (!mThrown && m_checkTime > m_aniCutFrameLength)
    StartThrowChain();
  else if (m_checkTime >= m_aniLength)
    mState.ChangeState(EState::BRING_BACK, true);
  else if (m_checkTime < flightEnds && !mHit)
    Catch();
}

void ActionGriselThrowChain::BringBack() {
  // The zone is 0.6 m across, so a step must not be longer than that. At 25 m/s and a step of 0.02
  // s the chain moves 0.5 m and can't jump over it; a faster chain needs a larger value.
  constexpr float kThere = 0.3f;  // metres
  if (!mBroughtBack && m_checkTime >= m_aniCutFrameLength) {
    BringBackChain();
  } else if (m_checkTime >= m_aniLength) {
    m_endUpdate = true;
  } else if (mEffChain && Distance(mEffChain->object().World().position, mChainDest) > kThere) {
    MoveChain();
    // The caught target gets the chain's direction and speed, so it keeps pace, and it stops being
    // pulled when the chain arrives.
    if (Unit* target = Target(); target && mHit) target->cmptMovement()->UpdatePosition(mChainDir, ChainSpeed, true);
  }
}

void ActionGriselThrowChain::StartThrowChain() {
  mThrown = true;
  mTrailChain->Clear();
  // The trail must not fade during the flight, so that it reaches from the hand to the tip.
  mTrailChain->lifetime = std::numeric_limits<float>::infinity();
  // The bone has moved with the animation since the state began, so its position is read again.
  // The chain later returns to this point, even if the hand is elsewhere by then.
  mChainDest = StartThrowBone->World().position;
  HoldChain(mChainDest);
  mChainDir = m_owner->object().Forward();
  // The flight stays level, whatever way she leans.
  mChainDir.y = 0;
  if (!mEffChain) return;
  mEffChain->Stop();
  mEffChain->object().SwitchOn(true);
}

void ActionGriselThrowChain::BringBackChain() {
  constexpr float kTrail = 0.2f;  // seconds
  mBroughtBack = true;
  // Now the trail may shrink behind the chain: at 25 m/s, 0.2 s leave about 5 m of it.
  mTrailChain->lifetime = kTrail;
  // mBroughtBack lets this happen once per throw; a second reversal would send the chain out
  // again.
  mChainDir = -mChainDir;
}

// What can't be stunned holds the chain where it is.
void ActionGriselThrowChain::Catch() {
  // Without a box the chain neither flies nor catches.
  if (!mChainBoxCol) return;
  const Place& box = mChainBoxCol->object().World();
  // The test takes half extents, hence the 0.5: a box 2 m wide reaches 1 m to each side. It only
  // tells that something on the player layer is touched; the one to be stunned is the target
  // chosen at the start.
  if (Physics::InBox(box.position, mChainBoxCol->size * 0.5f, box.rotation, 1u << +eLayer::Player).empty())
    return MoveChain();
  Unit* target = Target();
  // Armour above Lv1 or no HP left rules out the stun. mHit stays false then, so the check is
  // repeated each step until the flight time is over.
  if (!target || +target->CurrentSuperArmor > +eSuperArmor::Lv1 || target->curHp() <= 0) return;
  EffectManager::Instance().Play(target, BindCommonEffIndex, EffectManager::eType::Common);
  mAtkEvt->SetWithSingleTarget(eEventType::EVENT_BATTLE_ON_DIRECT_HIT, m_owner.get(), eToExecuteType::Unit, mStunAtkEvt,
                               m_owner->attackPower(), eAttackDirection::Skip, false, 0, +EffectManager::eType::None,
                               mTargetCollider.get(), 0, true, false, false, 0, false);
  EventMgr::Instance().SendEvent(mAtkEvt);
  // Ends the calls of Catch, so the stun is sent once per throw, and lets BringBack drag the
  // target.
  mHit = true;
}

void ActionGriselThrowChain::HoldChain(Vec3 position) {
  if (!mEffChain) return;
  mEffChain->object().SetPosition(position);
  mEffChain->object().SetRotation(m_owner->object().World().rotation);
}

// Serves both ways, as the sign of mChainDir decides between out and back.
void ActionGriselThrowChain::MoveChain() {
  if (!mEffChain) return;
  SceneObject& chain = mEffChain->object();
  chain.SetPosition(chain.World().position + mChainDir * (ChainSpeed * m_owner->fixedDeltaTime()));
}

// Both OnEnd and OnCancel come here, so the chain vanishes however the action stops.
void ActionGriselThrowChain::HideChain() {
  mTrailChain->Clear();
  if (!mEffChain) return;
  mEffChain->Stop();
  mEffChain->object().SwitchOn(false);
}
