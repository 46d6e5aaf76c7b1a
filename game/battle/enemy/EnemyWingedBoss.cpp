// The boss with wings: two attacks from the air, and how it loses them.
#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/EnemyActions.h"
#include "game/battle/enemy/EnemyParts.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/State.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/TestScene.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"

// Up, to the edge of the area, an attack from there, up again, over the middle, and down. Each phase lasts until its
// step goes on to the next.
class ActionBehimosFlight : public ActionEnemyAttackBase {
  CLASS(ActionBehimosFlight, ActionEnemyAttackBase)
 public:
  // TakeOff is passed twice, and m_nextStateAfterTakeOff tells the climbs apart: the first leads
  // to MoveToEdge, the second to MoveToCenter. Attack lies between them, and Grounded is the only
  // phase that ends the action.
  NESTED_ENUM(eState, std::int32_t, TakeOff, MoveToEdge, PrepareToAttack, Attack, MoveToCenter, Landing, Grounded)

  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override {
    while (!m_endUpdate) {
      Step();
      co_yield NextStep();
    }
  }
  void OnEnd() override {
    // The phases raise the armour through TakeSuperArmor; this puts back the action's own value.
    m_owner->ForceSetSuperArmor(superArmor);
    Base::OnEnd();
  }
  void OnCancel() override {
    // Both level flights are invincible until the next phase begins, so a cancel in the middle has
    // to clear it.
    m_owner->TemporaryInvincible = false;
    Base::OnCancel();
  }

 protected:
  virtual float SpeedToEdge() const = 0;  // in its own speeds
  // The pairs split each phase: the Begin method runs once, when the phase is entered, the other
  // at each step until it calls Change.
  virtual void BeginToPrepare() = 0;
  virtual void Prepare() = 0;
  virtual void BeginToAttack() = 0;
  virtual void Attack() = 0;

  void Change(eState state) { m_state.ChangeState(state, true); }
  void Move(Vec3 way, float speeds) { m_owner->cmptMovement()->UpdatePosition(way, speeds * m_owner->speed(), false); }
  void Turn(Vec3 way, float rate) { m_owner->cmptRotate()->UpdateRotation(way, false, rate); }
  Vec3 Position() const { return m_owner->object().World().position; }
  Vec3 AtOwnHeight(Vec3 point) const { return {point.x, Position().y, point.z}; }
  // Compares at its own height, so only the level distance counts.
  bool IsThere() const { return Distance(Position(), AtOwnHeight(m_dest)) <= m_checkDistance; }

  float m_takeOffDistance = 10;  // metres of the present climb
  float m_checkDistance = 0;     // so near it has arrived
  eState m_nextStateAfterTakeOff{};
  // Where the present climb or descent began, the middle of the area, the goal of the present
  // flight, and the edge chosen for this attack.
  Vec3 m_startPos, m_center, m_dest, m_edgePoint;

 private:
  void Step();
  void FlyTo(eState next, float speeds);
  bool ChangeTakeOffState(bool);
  bool ChangeMoveToEdgeState(bool);
  bool ChangePrepareToAttackState(bool);
  bool ChangeAttackState(bool);
  bool ChangeMoveToCenterState(bool);
  bool ChangeLandingState(bool);
  bool ChangeGroundedState(bool);

  State m_state;
};

void ActionBehimosFlight::Init(int tableId, const SkillRows& extraRows) {
  using Self = ActionBehimosFlight;
  Base::Init(tableId, extraRows);
  // Init may run again; the phases are then bound afresh.
  m_state.Clear();
  m_state.Bind(eState::TakeOff, this, &Self::ChangeTakeOffState);
  m_state.Bind(eState::MoveToEdge, this, &Self::ChangeMoveToEdgeState);
  m_state.Bind(eState::PrepareToAttack, this, &Self::ChangePrepareToAttackState);
  m_state.Bind(eState::Attack, this, &Self::ChangeAttackState);
  m_state.Bind(eState::MoveToCenter, this, &Self::ChangeMoveToCenterState);
  m_state.Bind(eState::Landing, this, &Self::ChangeLandingState);
  m_state.Bind(eState::Grounded, this, &Self::ChangeGroundedState);
}

void ActionBehimosFlight::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  // Three times the radius: a collider with radius 2 has arrived at 6 metres. Without a collider
  // it is 0, and it must meet the point exactly.
  m_checkDistance = 3 * (m_owner->MainCollider ? m_owner->MainCollider->radius() : 0);
  m_center = CentreOfArea();
  // Set at each start, since ChangeAttackState left it at MoveToCenter the last time.
  m_nextStateAfterTakeOff = eState::MoveToEdge;
  Change(eState::TakeOff);
}

void ActionBehimosFlight::Step() {
  switch (m_state.current<eState>()) {
    case eState::TakeOff:
      m_owner->SetFloatingRigidBody();
      m_owner->posOnGround = Position();
      Move(Vec3::Up(), 1.5f);
      // Measured from where this climb began, not from the ground, so the second climb starts its
      // count in the air.
      if (Distance(Position(), m_startPos) > m_takeOffDistance) Change(m_nextStateAfterTakeOff);
      break;
    case eState::MoveToEdge:
      return FlyTo(eState::PrepareToAttack, SpeedToEdge());
    case eState::PrepareToAttack:
      return Prepare();
    case eState::Attack:
      return Attack();
    case eState::MoveToCenter:
      return FlyTo(eState::Landing, 1);
    case eState::Landing:
      Move(-Vec3::Up(), 4);
      // The descent has no goal of its own; touching the ground is what ends it.
      if (m_owner->isGrounded) Change(eState::Grounded);
      break;
    case eState::Grounded:
      m_checkTime += m_owner->fixedDeltaTime();
      // The action ends when the landing animation has played.
      if (m_checkTime >= m_aniLength) m_endUpdate = true;
      break;
  }
}

void ActionBehimosFlight::FlyTo(eState next, float speeds) {
  const Vec3 way = m_dest - Position();
  Move(way, speeds);
  Turn(way, 1);
  // Tested after the move, so the step that arrives also enters the next phase.
  if (IsThere()) Change(next);
}

bool ActionBehimosFlight::ChangeTakeOffState(bool) {
  // Runs for both climbs, so the armour is taken again after the attack.
  TakeSuperArmor(eSuperArmor::Lv2);
  m_owner->SetFloatingRigidBody();
  m_owner->PlayAni(eAnimation::FlyIdle);
  m_startPos = Position();
  return true;
}

// The last of several points is never chosen.
bool ActionBehimosFlight::ChangeMoveToEdgeState(bool) {
  constexpr Vec3 kEdgeOfTestScene{25, 0, 0};
  m_owner->TemporaryInvincible = true;
  const World* world = World::Current();
  const std::vector<Vec3> edges = world ? world->EnemyMgr->GetEdgePoints() : std::vector<Vec3>();
  // The middle is the fallback if there are no edges; the test scene's fixed point comes last and
  // overrides both.
  m_edgePoint = m_center;
  if (!edges.empty()) m_edgePoint = edges[Random::Whole(0, static_cast<int>(edges.size()) - 1)];
  if (world && world->TestScene) m_edgePoint = kEdgeOfTestScene;
  // Brought to its own height, so that the flight to the edge is level.
  m_dest = AtOwnHeight(m_edgePoint);
  return true;
}

bool ActionBehimosFlight::ChangePrepareToAttackState(bool) {
  // It can be hurt again from here, through the attack and the climb behind it, until it flies to
  // the middle.
  m_owner->TemporaryInvincible = false;
  BeginToPrepare();
  return true;
}

bool ActionBehimosFlight::ChangeAttackState(bool) {
  BeginToAttack();
  // From now on a climb leads to the middle. Without this the boss would fly to an edge and attack
  // again without end.
  m_nextStateAfterTakeOff = eState::MoveToCenter;
  return true;
}

bool ActionBehimosFlight::ChangeMoveToCenterState(bool) {
  m_owner->TemporaryInvincible = true;
  m_dest = AtOwnHeight(m_center);
  return true;
}

bool ActionBehimosFlight::ChangeLandingState(bool) {
  m_owner->TemporaryInvincible = false;
  m_owner->PlayAni(eAnimation::FlyIdle);
  return true;
}

bool ActionBehimosFlight::ChangeGroundedState(bool) {
  m_owner->SetGroundedRigidBody();
  // The clock may still hold the time of the attack, which would cut the landing animation short.
  m_checkTime = 0;
  m_aniLength = m_owner->PlayAni(eAnimation::FlyLanding);
  return true;
}

// Breathes from the air toward the middle.
class ActionBehimosBreath : public ActionBehimosFlight {
  CLASS(ActionBehimosBreath, ActionBehimosFlight)
 public:
  float takeOffDistance1 = 10, takeOffDistance2 = 7;  // metres: up at first; down before the breath and up behind it

  ActionBehimosBreath() { actionCommand = eActionCommand::BehimosBreath; }

  void OnStart(ActionParam param) override {
    // Set anew each time, because BeginToAttack shortened it for the second climb of the last use.
    m_takeOffDistance = takeOffDistance1;
    Base::OnStart(std::move(param));
  }

 protected:
  float SpeedToEdge() const override { return 3; }
  // Prepare measures the descent from here, not from the start of the climb.
  void BeginToPrepare() override { m_startPos = Position(); }
  void Prepare() override {
    Move(-Vec3::Up(), 1);
    Turn(AtOwnHeight(m_center) - Position(), 0.5f);
    // With the default values it climbs 10 metres, sinks 7 and breathes about 3 metres above its
    // start; the second climb of 7 brings it back to about 10.
    if (Distance(Position(), m_startPos) > takeOffDistance2) Change(eState::Attack);
  }
  void BeginToAttack() override {
    TakeSuperArmor(eSuperArmor::Lv2);
    // Attack counts from zero against the length of the breath animation.
    m_checkTime = 0;
    m_aniLength = m_owner->PlayAniImmediate(eAnimation::AirAttack01);
    m_takeOffDistance = takeOffDistance2;
  }
  void Attack() override {
    m_checkTime += m_owner->fixedDeltaTime();
    // Goes up again by takeOffDistance2, and from there to the middle, as ChangeAttackState has
    // set.
    if (m_checkTime >= m_aniLength) Change(eState::TakeOff);
  }
};
DESCRIBE(ActionBehimosBreath, takeOffDistance1, takeOffDistance2)
REGISTER_CLASS(ActionBehimosBreath)

// Dives across the area.
class ActionBehimosDownhill : public ActionBehimosFlight {
  CLASS(ActionBehimosDownhill, ActionBehimosFlight)
 public:
  ActionBehimosDownhill() { actionCommand = eActionCommand::BehimosDownhill; }

 protected:
  float SpeedToEdge() const override { return 2; }

  // Toward the point that lies opposite the edge.
  void BeginToPrepare() override {
    // Takes the middle's height, so that the mirrored goal lies at that height too and not up in
    // the air.
    const Vec3 edge{m_edgePoint.x, m_center.y, m_edgePoint.z};
    // Mirrors the edge through the middle: with the middle at (0, 0, 0) and the edge at (25, 0,
    // 0), the goal is (-25, 0, 0).
    m_dest = m_center + (m_center - edge);
  }
  // Turns on the spot without moving; the dive begins only when the rotation component reports
  // that nothing is left.
  void Prepare() override {
    Turn(AtOwnHeight(m_dest) - Position(), 1);
    if (m_owner->cmptRotate()->t() <= 0) Change(eState::Attack);
  }
  void BeginToAttack() override {
    m_diveTime = 0;
    m_owner->PlayAniImmediate(eAnimation::FlyMove);
  }

  // Straight down at first, then ever more toward its goal.
  void Attack() override {
    constexpr float kBend = 0.7f;  // seconds
    // Counts in shares of the bend and not in seconds: after 0.35 seconds it is at 0.5.
    m_diveTime += m_owner->fixedDeltaTime() / kBend;
    const float ahead = SmoothStep(0, 1, m_diveTime);
    const Vec3 way = m_dest - Position();
    // The two directions are blended: at a share of 0.5 it is half down and half toward the goal,
    // and from 1 on wholly toward the goal.
    Move(-Vec3::Up() * (1 - ahead) + Normalised(way) * ahead, 2);
    Turn(way, 1);

    // Looks ahead by half its height plus the arrival distance: 4 metres high with 3 for arrival,
    // it looks 5 metres ahead.
    const float reach = (m_owner->MainCollider ? m_owner->MainCollider->height() / 2 : 0) + m_checkDistance;
    // A wall in front ends the dive as well, as the goal may lie behind it and never be reached.
    if (IsThere() || Physics::Ray(Position(), m_owner->object().Forward(), reach, 1u << +eLayer::Wall))
      Change(eState::TakeOff);
  }

 private:
  float m_diveTime = 0;
};
REGISTER_CLASS(ActionBehimosDownhill)

// The cut scene in which it loses its wings: once in its life.
class ActionBehimosBrokenWings : public ActionEnemyBase {
  CLASS(ActionBehimosBrokenWings, ActionEnemyBase)
 public:
  ActionBehimosBrokenWings() { actionCommand = eActionCommand::BrokenWings; }

  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Null if the owner is an enemy of another class; there are then no parts to hide.
    m_enemy = dynamic_cast<EnemyParts*>(m_owner.get());
    // Created once and kept, but given its owner at each Init.
    if (!m_director) m_director = GameSupport::CreateDirector("drt_behimos_wing_destroyed");
    if (m_director) m_director->Init(m_owner.get());
  }

  void OnStart(ActionParam param) override {
    // On a second start nothing is set up: UpdateAction falls through both of its loops, and OnEnd
    // returns early as well.
    if (m_played) return;
    Base::OnStart(std::move(param));
    StopHeroine();
    m_owner->SetKinematicRigidBody(true, true);
    // It may be hit in the air, so it is put back to the ground position that the unit remembers,
    // with its rotation kept.
    m_owner->SetInitialPosition(m_owner->posOnGround, m_owner->object().World().rotation);
    // Also marks the pieces as gone, so that they don't blow up later on their own.
    if (m_enemy) m_enemy->HideParts();
    m_owner->StopBT();
    // Without a cut scene nothing would call back, so the ending runs directly and the action can
    // finish.
    if (!m_director) return EndDirector();
    if (!m_director->listAnimationActorInfo.empty()) ShowInCutScene(*m_owner, true);
    // Set before Play, so that even a scene that ends at once is noticed.
    m_director->SetCallbackOnEnd2(Bound(this, &ActionBehimosBrokenWings::EndDirector));
    m_director->Play();
  }

  // Waits twice: until EndDirector reports the end of the scene, then until the heroine's input is
  // no longer paused, so that the boss doesn't act before she can.
  Routine UpdateAction() override {
    while (!m_played && !m_endUpdate) co_yield NextStep();
    while (!m_played && IsInputPaused()) co_yield NextStep();
  }

  void OnEnd() override {
    // Marked here and not in OnStart, because the loops of UpdateAction wait only as long as it
    // hasn't been played.
    if (std::exchange(m_played, true)) return;
    Base::OnEnd();
    // Starts the behaviour tree again, which OnStart stopped.
    m_owner->ResetBT();
  }

 private:
  void EndDirector() {
    // Releases the first loop of UpdateAction; the rest undoes what OnStart set for the scene.
    m_endUpdate = true;
    m_owner->SetGroundedRigidBody();
    ShowInCutScene(*m_owner, false);
  }
  static bool IsInputPaused() {
    const World* world = World::Current();
    // Without a world, a heroine or an input it counts as not paused, so the wait can't hang on
    // something that isn't there.
    const InputController* input = world && world->Player ? world->Player->Input().get() : nullptr;
    return input && input->isPause;
  }

  Ref<EnemyParts> m_enemy;
  Ref<Director> m_director;
  bool m_played = false;
};
REGISTER_CLASS(ActionBehimosBrokenWings)
