/*
 * Plays an ultimate skill: the battle is paused, a cut scene runs, and one blow then hits the
 * targets. OnStart takes control away from the owner, UpdateAction pauses the enemies and plays
 * the scene, and its end calls EndDirector. That starts EndUSkill as a routine of its own, which
 * can outlive the action: it puts her back in her place, plays the end effects, lets the battle go
 * on and strikes. What OnStart and UpdateAction take away is given back in EndUSkill, GoOn and
 * ResetBT, so the two sides have to change together.
 */
#include "game/battle/actions/ActionUSkillBase.h"

#include <utility>

#include "engine/effects/Particles.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionExtreamEvade.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIGamePlayPanel.h"

using BattleAround::InArena;

static void PutOnLayer(Unit& unit, eLayer layer, eLayer skipped) {
  Utility::SetLayer(&unit.object(), layer, true, +skipped);
}
// Of the owner, alive and out.
static std::vector<Ref<Unit>> Enemies(Unit* owner) {
  World* world = World::Current();
  if (!world) return {};
  std::vector<Ref<Unit>> enemies = world->EnemyMgr->GetActiveEnemies(owner);
  std::erase_if(enemies, [](const Ref<Unit>& enemy) { return !enemy || !enemy->IsActivate() || enemy->curHp() <= 0; });
  return enemies;
}

ActionUSkillBase::ActionUSkillBase() {
  actionCommand = eActionCommand::USkill01;
  extraCondition = {eActionCondition::Grounded, eActionCondition::NoUsingSkill};
  superArmor = eSuperArmor::Invincible;
}

void ActionUSkillBase::Init(int tableId, const SkillRows&) {
  // The extra rows aren't passed on. mOwnerPlayer is null for an owner that is no Player, and the
  // code below checks for it.
  Base::Init(tableId, {});
  mOwnerPlayer = dynamic_cast<Player*>(m_owner.get());
  mParam = Tables::Game().FindCharacterSkillPassive(mTableId);
  LoadEffect();
}

void ActionUSkillBase::OnStart(ActionParam param) {
  Halt("EndUSkill");  // the last one's end effects may still play
  // The routine just halted would have done this near its end, so it is made up for before the new
  // run begins.
  GiveBackSuperArmor();
  Base::OnStart(std::move(param));
  m_owner->SetKinematicRigidBody(true, false);
  m_owner->UseSp(Tables::Battle().USUseSP, false);
  if (m_owner->actionSystem2()) m_owner->actionSystem2()->CancelCurrentAction();
  if (m_owner->Input()) m_owner->Input()->Pause(true);
  if (m_owner->AI()) {
    m_owner->StopBT();
    PutOnLayer(*m_owner, eLayer::Player, eLayer::PostProcess);
  }

  mOwnerPos = {};
  mOwnerRot = {};
  mBattleAreaMgr = nullptr;
  if (World* world = World::Current()) world->InGameCamera->ResetPostProcess();
  // Against an opponent in the arena the layers are swapped for the length of the skill: an owner
  // run by AI is on Player, so those she fights go to Enemy. m_onOtherSide remembers them, so that
  // ResetBT puts back just these.
  if (!InArena())
    m_owner->SetMainTarget(nullptr);
  else if (mOwnerPlayer && mOwnerPlayer->OpponentPlayer)
    for (const Ref<Unit>& enemy : m_onOtherSide = Enemies(m_owner.get()))
      PutOnLayer(*enemy, eLayer::Enemy, eLayer::PostProcess);
  if (mOwnerPlayer) mOwnerPlayer->OnStartUSkill();
}

// The battle stands still while her cut scene plays in the middle of the area.
Routine ActionUSkillBase::UpdateAction() {
  if (World* world = World::Current()) {
    world->EnemyMgr->PauseAll(m_owner.get());
    mBattleAreaMgr = dynamic_cast<BattleAreaManager*>(world->EnemyMgr.get());
  }
  if (!InArena() && m_owner->Input()) m_owner->Input()->LockBtnFlag(InputController::LOCK_ALL);
  // Noted before she is moved to the middle of the area, since FaceEnemies returns her to this
  // place.
  mOwnerPos = m_owner->object().World().position;
  mOwnerRot = m_owner->object().World().rotation;
  const BattleArea* area = mBattleAreaMgr ? mBattleAreaMgr->GetCurrentBattleArea() : nullptr;
  if (area) m_owner->SetInitialPosition(area->object().World().position, mOwnerRot);

  // The end of the scene calls EndDirector. Where no scene starts it has to be called here, or the
  // loop below would wait for ever.
  if (!m_owner->PlayDirector("USkill01", Bound(this, &ActionUSkillBase::EndDirector))) EndDirector();
  while (!m_endUpdate) co_yield NextFrame();
}

void ActionUSkillBase::EndDirector() {
  m_endUpdate = true;
  // Kept apart from the action's own routine, so that it can run on when the action is over;
  // OnStart halts it by this name.
  Run(EndUSkill(), "EndUSkill");
}

void ActionUSkillBase::FaceEnemies() {
  World& world = *World::Current();
  if (mBattleAreaMgr) m_owner->SetInitialPosition(mOwnerPos, mOwnerRot);
  const Vec3 place = m_owner->object().World().position;
  // With no living enemy left, a point just ahead of her stands in for their centre, so she keeps
  // her direction.
  mCenterPos = Enemies(m_owner.get()).empty() ? place + m_owner->object().Forward()
                                              : world.EnemyMgr->GetCenterPosOfEnemies(m_owner.get());
  mCenterPos.y = place.y;
  if (world.InGameCamera->Mode == InGameCamera::EMode::DEFAULT)
    world.InGameCamera->SetUserSetting({0, 3, -6}, {0, 2}, mCenterPos);
  world.EnemyMgr->PauseAll(m_owner.get());
  world.SkipControllerPauseInWorldPause = world.IsPause;  // the end of the cut scene may yet let the fight go on
  if (m_owner->Input()) m_owner->Input()->Pause(true);
  m_owner->LookAtTarget(mCenterPos);
  if (!InArena()) world.UIPlay->SetWidgetsAlpha(1, false);  // the cut scene has faded them
}

Routine ActionUSkillBase::EndUSkill() {
  if (!World::Current()) co_return;
  FaceEnemies();

  // The end effects, while she turns up again
  constexpr float kHidden = 0.1f;
  // The length of the camera effect sets the timing of all that follows; that of the ground effect
  // doesn't count.
  const float duration = PlayEndEffects();
  m_owner->ShowMesh(false);
  co_yield Seconds(kHidden);
  m_owner->ShowMesh(true);
  m_owner->StopPauseFrame();
  m_owner->PlayAniImmediate(eAnimation::USkillEnd, 0, true);

  // The blow falls in the middle of them, at their end at the latest
  const float hitTime = std::min(mHitTime, duration);
  float effectTime = 0;
  while (effectTime < hitTime) {
    effectTime += Clock::kStepTime;
    co_yield NextStep();
  }
  // The enemies are resumed and the action gives up its place before the blow, so it doesn't land
  // in a paused battle.
  GoOn();
  Strike();
  while (effectTime < duration) {
    effectTime += Clock::kStepTime;
    co_yield NextStep();
  }

  m_owner->SetKinematicRigidBody(false, false);
  GiveBackSuperArmor();
  auto* evade = m_owner->actionSystem()->GetAction<ActionExtreamEvade>(eActionCommand::ExtreamEvade);
  if (evade) evade->ForceEnd();
  // In the arena GoOn has done this already.
  if (!InArena()) ResetBT();
}

float ActionUSkillBase::PlayEndEffects() {
  EffectManager& effects = EffectManager::Instance();
  constexpr auto kCommon = EffectManager::eType::Common;
  const float duration = effects.Play(&World::Current()->InGameCamera->object(), mCameraEffId, kCommon);
  // Turned before it is played, so that it doesn't start out in an older direction.
  if (Particles* ground = effects.GetEffectOrNull(mGroundEffId, kCommon))
    ground->object().SetRotation(m_owner->object().World().rotation);
  effects.Play(m_owner->object().World().position, mGroundEffId, kCommon);
  return duration;
}

// The battle goes on.
void ActionUSkillBase::GoOn() {
  if (World* world = World::Current()) {
    if (world->InGameCamera->Mode == InGameCamera::EMode::DEFAULT) world->InGameCamera->EndUserSetting();
    world->EnemyMgr->ResumeAll();
  }
  if (m_owner->Input()) m_owner->Input()->Pause(false);
  // If she has gone on to another action by now, that one is left alone.
  if (m_owner->actionSystem()->IsCurrentAction(eActionCommand::USkill01))
    m_owner->actionSystem()->CancelCurrentAction();
  // The buttons were locked only outside the arena, so only there are they unlocked.
  if (InArena())
    ResetBT();
  else if (m_owner->Input())
    m_owner->Input()->LockBtnFlag(InputController::ELockBtnFlag::NONE);
}

float ActionUSkillBase::UltimatePower() const {
  float power = m_owner->GetUltimateSkillDefaultAtkPower();
  using Stats = Unit2ndStatsTable;
  // The values are thousandths, and each option works on the power already raised by those before
  // it: 1000 with options of 100 and 200 becomes 1100, then 1320, not 1300.
  for (const auto& option :
       m_owner->unit2ndStats().FindStat(Stats::eSubjectType::USkillAtk, Stats::eIncreaseType::Damage))
    power += power * option.value / 1000;
  return power * (mParam ? mParam->Value1 : 1);
}

void ActionUSkillBase::Strike() {
  const auto blow = AniEvent::CreateEvent(eBehaviour::Attack, 1, eHitDirection::None, eAttackDirection::Skip, 0, 0, 1);
  // The event gets the address of this local list, which is valid only until Strike returns.
  const auto targets = m_owner->GetTargetColliderList(true);
  mAtkEvt->Set(eEventType::EVENT_BATTLE_ON_DIRECT_HIT, m_owner.get(), eToExecuteType::Unit, blow, UltimatePower(),
               eAttackDirection::Skip, false, 0, 0, &targets, 0, false, true, false, 0, false);
  EventMgr::Instance().SendEvent(mAtkEvt);
}

// She stays invincible until the blow has fallen: her super armour isn't given back here.
void ActionUSkillBase::OnEnd() {
  // Base::OnEnd isn't called, so a change to it doesn't reach this action.
  isPlaying = false;
  m_curCancelDuringSameActionCount = 0;
  m_owner->ShowMesh(true);
  ChooseDeath();
  if (OnEndCallback) OnEndCallback();
}

// Another heroine may take her place before the end effects are over.
void ActionUSkillBase::OnDisabled() {
  Base::OnDisabled();
  // Acts only between the end of the cut scene and the last lines of EndUSkill, which do the same
  // two things.
  if (!m_owner || !m_endUpdate || !m_hasSuperArmor) return;
  m_owner->SetKinematicRigidBody(false, false);
  GiveBackSuperArmor();
}

void ActionUSkillBase::ResetBT() {
  const bool opponent = mOwnerPlayer && mOwnerPlayer->OpponentPlayer;
  if (m_owner->AI()) {
    m_owner->ResetBT();
    if (opponent) PutOnLayer(*m_owner, eLayer::Enemy, eLayer::PostProcess);
  }
  // The list is emptied in the same stroke, so a second call moves nobody again.
  for (const Ref<Unit>& enemy : std::exchange(m_onOtherSide, {}))
    if (enemy) PutOnLayer(*enemy, eLayer::Player, eLayer::TransparentFX);
  for (const Ref<Unit>& enemy : Enemies(m_owner.get())) enemy->ResetBT();
}
