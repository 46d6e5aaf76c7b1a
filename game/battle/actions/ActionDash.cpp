/*
 * Runs a dash from the press to the landing. OnStart tells an emergency evade from a plain dash,
 * ChangeStartState picks direction, speed and animation and then tries the follow-ups, and
 * UpdateAction moves the unit and waits for the animation. A follow-up sets the next action
 * together with m_endUpdate, so this dash doesn't move a step itself. OnEnd and OnCancel both go
 * through StopDash, which shows the model again and restores contact with enemies.
 */
#include "game/battle/actions/ActionDash.h"

#include <algorithm>

#include "engine/physics/Physics.h"
#include "game/app/InputController.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AfterImageComponent.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"

REGISTER_CLASS(ActionDash)

ActionDash::ActionDash() {
  using enum eActionCommand;
  actionCommand = Defence;
  conditionActionCommand = {MoveByDirection, Attack01, Hit, Defence, ChargingAttack};
  extraCondition = {eActionCondition::Grounded};
  cancelActionCommand = {Defence};
  cancelDuringSameActionCount = 1;
  cancelDuringSameActionByCutFrame = true;
  superArmor = eSuperArmor::Invincible;
}

void ActionDash::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  mOwnerPlayer = dynamic_cast<Player*>(m_owner.get());
  mState.Clear();
  // Only Start has a handler, so ChangeState in OnStart is what runs ChangeStartState.
  mState.Bind(eState::Start, this, &ActionDash::ChangeStartState);
  mState.Bind(eState::Doing);
  mState.Bind(eState::End);
}

void ActionDash::OnStart(ActionParam param) {
  if (const World* world = World::Current()) world->InGameCamera->StopAni();
  m_endUpdate = BlockEmergencyEvade;  // swallowed; its end lifts the block
  if (m_endUpdate) return;

  Base::OnStart(param);
  mParamAI = ParamAs<ActionParamAI>(param);
  const ActionSystem& actions = *m_owner->actionSystem();
  if (actions.BeforeActionCommand != actionCommand) mChainCount = 0;  // only a dash out of a dash goes on in its chain
  // The first dash counts 1. A dash that cancels it counts 2, because OnCancel leaves the count
  // alone while OnEnd clears it.
  ++mChainCount;
  // Only a hit that was in its Normal state can be evaded this way.
  mEmergencyEvade =
      actions.BeforeActionCommand == eActionCommand::Hit && actions.BeforeHitActionState == ActionHit::eState::Normal;
  mState.ChangeState(eState::Start, true);
}

bool ActionDash::ChangeStartState(bool) {
  TouchEnemies(false);
  ChooseDirection();
  if (mEmergencyEvade) LeaveAfterImage();
  const UnitCollider* body = m_owner->MainCollider.get();
  // The ratio has to be final before DashDistance is worked out. At a speed of 4, a ratio of 5 and
  // 0.2 s the distance is 4; if the wall leaves a ratio of 2.5, it is 2.
  CurDashSpeedRatio = WayBeforeWall(body ? body->GetCenterPos() : m_owner->GetCenterPos(), Dir, CurDashSpeedRatio);
  Dir.y = 0;

  m_owner->StopStepForward();
  // UpdateAction shows the model again when the movement is over, and StopDash does so if the dash
  // ends earlier.
  if (!IsNoDir && ShowMeshOnFrontDash) m_owner->ShowMesh(false);
  m_aniLength = m_owner->PlayAniImmediate(CurAni);
  DashDistance = m_owner->originalSpeed() * CurDashSpeedRatio * DashTime;
  if (mEmergencyEvade)
    EvadeEmergency();
  else
    EvadePerfectly();
  return true;
}

// The direction given by the AI goes before the stick; with neither, wanted stays zero. Sets Dir,
// IsNoDir, CurAni and CurDashSpeedRatio, which the rest of the dash reads.
void ActionDash::ChooseDirection() {
  const SceneObject& body = m_owner->object();
  Vec3 wanted;
  if (mParamAI)
    wanted = Utility::GetDirectionVector(m_owner.get(), mParamAI->Direction);
  else if (m_owner->Input())
    wanted = m_owner->Input()->GetDirection();

  // On the ground an emergency evade goes backwards even if the stick points somewhere. In the air
  // IsNoDir is false and the dash goes straight forward, whatever the stick says.
  IsNoDir = m_owner->isGrounded && (mEmergencyEvade || wanted == Vec3());
  if (IsNoDir) {
    // Who needs to escape in the arena moves forward instead of back, but still with the ratio of
    // the back dash.
    const bool flees = BattleAround::InArena() && wanted == Vec3() && m_owner->NeedEscape();
    Dir = flees ? body.Forward() : -body.Forward();
    CurDashSpeedRatio = BackDashSpeedRatio;
    CurAni = eAnimation::BackDash;
  } else {
    Dir = m_owner->isGrounded ? wanted : body.Forward();
    CurDashSpeedRatio = DashSpeedRatio;
    CurAni = eAnimation::Dash;
  }
  // Comes last because it replaces the animation only; direction and ratio stay as chosen above.
  if (mEmergencyEvade) CurAni = eAnimation::DashOnHit;
}

void ActionDash::LeaveAfterImage() {
  const AniEvent& ani = *m_owner->aniEvent();
  // Half the animation: a length of 0.8 s gives 0.4, and 0.04 and 0.8 for the two values derived
  // from it.
  const float duration = ani.GetAniLength(eAnimation::DashOnHit) * 0.5f;
  m_owner->afterImg()->Play(ani.listSkinnedMesh(), duration, duration * 0.1f, duration * 2, {0.1f, 0.1f, 0.1f, 1});
}

// Nothing comes near who dashes just before a blow or a shot lands: time slows down, and her extreme evade follows.
void ActionDash::EvadePerfectly() {
  // These options run on each dash of a player that isn't an emergency evade, whether or not
  // something was dodged.
  if (mOwnerPlayer) m_owner->ExecuteBattleOption(eBOTimingType::OnEvade, 0, false, false, nullptr);
  const auto* evade = m_owner->actionSystem()->GetAction<ActionSelectSkillBase>(eActionCommand::ExtreamEvade);
  const World* world = World::Current();
  if (!evade || !evade->PossibleToUse || !world) return;

  Unit* target = world->EnemyMgr->GetEvadedTarget(m_owner.get());
  m_owner->SetEvadedTarget(target);
  // The evaded target is updated even while an extreme evade lasts, but a second one doesn't
  // start.
  if (mOwnerPlayer && mOwnerPlayer->ExtreamEvading) return;
  // Projectiles are looked at only if no enemy was found, since GetEvadedProjectile would set its
  // own target.
  if (!target && !GetEvadedProjectile()) return;
  SlowTime = StartEvading();
  // The zero vector tells ContinueDash to follow Dir of this dash.
  SetNextAction(eActionCommand::ExtreamEvade, std::make_shared<ActionParamExtreamEvade>(CurAni, 0.0f, Vec3(), 0.0f));
  m_endUpdate = true;
}

void ActionDash::EvadeEmergency() {
  if (!mOwnerPlayer) return;
  const auto weapon = mOwnerPlayer->boWeapon() ? mOwnerPlayer->boWeapon()->data() : nullptr;
  // The option runs only if the SP cover the cost of the weapon; they aren't spent here.
  if (weapon && weapon->TableData && mOwnerPlayer->curSp() >= static_cast<float>(weapon->TableData->UseSP))
    m_owner->ExecuteBattleOption(eBOTimingType::OnEmergencyEvade, 0, false, false, nullptr);

  const ActionBase* attack = m_owner->actionSystem()->GetAction(eActionCommand::EmergencyAttack);
  const auto* skill = dynamic_cast<const ActionSelectSkillBase*>(attack);
  // An attack that isn't a select skill has no PossibleToUse and counts as ready. With none ready,
  // the dash goes on as a plain evade.
  if (!attack || (skill && !skill->PossibleToUse)) return;
  SetNextAction(eActionCommand::EmergencyAttack, nullptr);
  m_endUpdate = true;
}

// More than a query: when it returns true, it has also made the shooter the evaded target.
bool ActionDash::GetEvadedProjectile() {
  const World* world = World::Current();
  if (!world || !world->ProjectileMgr) return false;
  const Vec3 centre = m_owner->GetCenterPos();
  float nearest = 9999;
  const Projectile* found = nullptr;
  for (const auto& projectile : world->ProjectileMgr->GetProjectile(centre, Tables::Battle().EvadeProjectileDistance)) {
    const Unit* owner = projectile->owner().get();
    if (owner && Utility::IsMySideLayer(m_owner->object().layer, owner->object().layer)) continue;
    const float distance = Distance(centre, projectile->object().World().position);
    if (distance >= nearest) continue;
    nearest = distance;
    found = projectile.get();
  }
  if (!found || !found->owner()) return false;
  m_owner->SetEvadedTarget(found->owner().get());
  return true;
}

float ActionDash::StartEvading() {
  const float duration = m_owner->aniEvent()->GetAniLength(CurAni) * Tables::Battle().EvadeSlowMotionAniRate;
  if (World* world = World::Current()) {
    world->SetSlowTime(Tables::Battle().EvadeSlowTimeScale, duration);
    world->InGameCamera->EnableMotionBlur(duration, 0);
  }
  return duration;
}

Routine ActionDash::UpdateAction() {
  const float cutFrameLength = m_owner->aniEvent()->GetCurCutFrameLength();
  while (!m_endUpdate) {
    if (!IsNoDir) m_owner->cmptRotate()->UpdateRotation(Dir, true);
    // Movement lasts for DashTime. After that the unit only waits for the end of the animation,
    // and in the air for the ground as well.
    if (m_checkTime < DashTime) {
      m_checkTime += m_owner->fixedDeltaTime();
      m_owner->cmptMovement()->UpdatePosition(Dir, m_owner->originalSpeed() * CurDashSpeedRatio, true);
      if (m_checkTime >= DashTime) m_owner->ShowMesh(true);
    } else {
      m_checkTime += m_owner->fixedDeltaTime();
      const bool vulnerable = ReleaseSuperArmorAfterCutFrame && m_checkTime >= cutFrameLength;
      // The check for Invincible keeps the armour from being given back again on later steps.
      if (vulnerable && m_owner->CurrentSuperArmor == eSuperArmor::Invincible) GiveBackSuperArmor();
      if (m_checkTime >= m_aniLength && m_owner->isGrounded) m_endUpdate = true;
    }
    co_yield NextStep();
  }
}

void ActionDash::OnEnd() {
  Base::OnEnd();
  mChainCount = 0;
  StopDash();
}

void ActionDash::OnCancel() {
  isPlaying = false;
  isCancel = true;
  GiveBackSuperArmor();
  StopDash();
}

void ActionDash::StopDash() {
  // A swallowed dash comes through here too, and this line is what allows the next one.
  BlockEmergencyEvade = false;
  m_owner->ShowMesh(true);
  m_owner->cmptMovement()->UpdatePosition({}, 0, true);
  // In the air the unit has to be handed back to falling.
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  TouchEnemies(true);
}

bool ActionDash::IsPossibleToDashAttack() const {
  // Only the first dash of a chain qualifies, and one played as DashOnHit doesn't.
  return mChainCount == 1 && (CurAni == eAnimation::Dash || CurAni == eAnimation::BackDash);
}

float ActionDash::GetEvadeCutFrameLength() const {
  const AniEvent& ani = *m_owner->aniEvent();
  // The shorter of the two holds for either direction: 0.3 and 0.25 give 0.25.
  return std::min(ani.GetCutFrameLength(eAnimation::Dash), ani.GetCutFrameLength(eAnimation::BackDash));
}
