/*
 * Gives skill actions their shared life cycle: table values, battle options, cool time and aiming.
 * Init loads the row and adds the extra rows to it; OnStart runs the start options and tells the
 * player; OnEnd and OnCancel close the skill and restore contact with enemies. The cool time runs
 * apart from this cycle in a routine of its own, and PossibleToUse tells whether it has passed.
 * The remaining methods are tools for derived skills, such as aiming, weakening, vanishing and
 * moving by the stick.
 */
#include "game/battle/actions/ActionSelectSkillBase.h"

#include <algorithm>

#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

void ActionSelectSkillBase::AnswerOnTheGround(eActionCommand command) {
  actionCommand = command;
  extraCondition = kFreeOnTheGround;
  superArmor = eSuperArmor::Lv1;
}

// Defence is the command of the dash, so the skill is open only as a follow-up to it, and on the
// ground.
void ActionSelectSkillBase::AnswerOutOfDash(eActionCommand command) {
  actionCommand = command;
  conditionActionCommand = {eActionCommand::Defence};
  extraCondition = {eActionCondition::Grounded};
  extraCancelCondition = kOtherSkills;
  superArmor = eSuperArmor::Lv1;
}

void ActionSelectSkillBase::AnswerOutOfFlinch() {
  actionCommand = eActionCommand::EmergencyAttack;
  conditionActionCommand = {eActionCommand::Defence};  // the dash that follows a hit
}

void ActionSelectSkillBase::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  m_data = Tables::Game().FindCharacterSkillPassive(tableId);
  mOwnerPlayer = dynamic_cast<Player*>(m_owner.get());
  BOCharSkill.reset();
  if (m_data) {
    ParentTableId = m_data->ParentsID;
    mValue1 = m_data->Value1;
    mValue2 = m_data->Value2;
    mValue3 = m_data->Value3;
    mLastAtkSuperArmor = static_cast<eSuperArmor>(m_data->LastAtkSuperArmor);
    // Parts up to the row's index get the options: with AddBOSetActionIndex 1, the parts 0 and 1
    // get them and part 2 has none. BOCharSkill then stays null, which the other methods allow
    // for.
    if (Index <= m_data->AddBOSetActionIndex) BOCharSkill = std::make_shared<::BOCharSkill>(*m_data, m_owner.get());
  }

  CoolTime = 0;
  MaxCoolTime = CalcMaxCoolTime = m_data ? m_data->CoolTime : 0;
  GroupId = 0;
  PossibleToUse = true;
  ForceQuitBuffDebuff = false;
  // Has to come after the row's own values and BOCharSkill are set, since the extra rows add to
  // both.
  for (const auto* row : extraRows) AddSkillInfo(*row);
  // Only raises the armour: a higher level chosen by a derived class stays.
  if (MaxCoolTime > 0) superArmor = std::max(superArmor, eSuperArmor::Lv1);
}

void ActionSelectSkillBase::AddSkillInfo(const GameTable::CharacterSkillPassive::Param& row) {
  if (!m_data) return;
  mValue1 += row.Value1;
  mValue2 += row.Value2;
  mValue3 += row.Value3;
  // Values add up, but the armour is replaced, so the last extra row decides. A Value1 of 10 with
  // extra rows of 5 and 3 ends as 18.
  mLastAtkSuperArmor = static_cast<eSuperArmor>(row.LastAtkSuperArmor);
  if (!BOCharSkill) return;
  for (int setId : {row.CharAddBOSetID1, row.CharAddBOSetID2})
    if (setId > 0) BOCharSkill->AddBattleOption(setId, TableId);
}

void ActionSelectSkillBase::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  IsSkillEnd = false;
  ForceQuitBuffDebuff = false;
  if (!SkipBOExecuteOnStart) ExecuteStartOptions();
  if (mOwnerPlayer) mOwnerPlayer->OnStartSkill(this);
}

void ActionSelectSkillBase::ExecuteStartOptions() {
  if (!m_data) return;
  const auto weapon = mOwnerPlayer ? mOwnerPlayer->boWeapon() : nullptr;
  // The skill's own options go first at both timings, then the weapon's. A skill without a row
  // runs neither.
  for (eBOTimingType timing : {eBOTimingType::StartSkill, eBOTimingType::DuringSkill})
    ExecuteBattleOption(timing, 0, false);
  if (!weapon) return;
  for (eBOTimingType timing : {eBOTimingType::StartSkill, eBOTimingType::DuringSkill})
    weapon->Execute(timing, TableId, false, false);
}

void ActionSelectSkillBase::ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile) {
  // The local copy keeps the options alive during Execute, even if that call leads to BOCharSkill
  // being reset. An actionTableId of 0 stands for this skill's own row.
  const auto options = BOCharSkill;
  if (options) options->Execute(timingType, actionTableId ? actionTableId : TableId, isProjectile, false);
}

void ActionSelectSkillBase::OnEnd() {
  Base::OnEnd();
  IsSkillEnd = true;
  SetAddAction = false;
  // Keeps OnSkillEnd to one call per skill: of a row with three classes only the part with Index 0
  // reports it. A single class reports it if it has a cool time. OnCancel doesn't report it at
  // all.
  const bool standsForSkill = Child ? Index == 0 : MaxCoolTime > 0;
  if (standsForSkill) m_owner->ExecuteBattleOption(eBOTimingType::OnSkillEnd, 0, false, false, nullptr);
  TouchEnemies(true);
}

void ActionSelectSkillBase::OnCancel() {
  Base::OnCancel();
  SetAddAction = false;
  IsSkillEnd = true;
  TouchEnemies(true);
}

// The time goes on while the unit is switched off, and whatever she does meanwhile.
void ActionSelectSkillBase::StartCoolTime() {
  if (!m_data || MaxCoolTime <= 0) return;
  CoolTime = 0;
  PossibleToUse = false;
  PassingCoolTime = true;
  // A restart drops the running routine first; two of them would both advance CoolTime and halve
  // the wait.
  Halt(mCr);
  // A routine on the unit would stop with it, so AppMgr hosts it where there is one.
  Component& host = AppMgr::HasInstance() ? static_cast<Component&>(AppMgr::Instance()) : *this;
  host.Run(UpdateCoolTime(), mCr);
}

// At one battle of the tutorial the new skill comes back soon.
static bool IsSkillLesson() {
  if (!GameSupport::IsInGameTutorial()) return false;
  const UserData& user = GameInfo::Instance().UserData();
  return user.GetTutorialState() == +eTutorialState::TUTORIAL_STATE_Stage3Clear && user.GetTutorialStep() == 1;
}

Routine ActionSelectSkillBase::UpdateCoolTime() {
  constexpr float kShortCoolTime = 3;  // seconds
  const float ofPlayer = mOwnerPlayer ? mOwnerPlayer->DecreaseSkillCoolTimeValue : 0;
  // Both reductions are taken from the full time and add up: 10 seconds with shares of 0.2 and 0.1
  // give 10 - 2 - 1 = 7. Shares of 1 or more together leave nothing to wait for, and the loop
  // below is skipped.
  CalcMaxCoolTime = MaxCoolTime - MaxCoolTime * DecreaseSkillCoolTimeValue - MaxCoolTime * ofPlayer;
  const World* world = World::Current();
  // Replaces the reduced time altogether, even where that was shorter than three seconds.
  if ((world && world->StageType == eSTAGETYPE::STAGE_TRAINING) || IsSkillLesson()) CalcMaxCoolTime = kShortCoolTime;

  while (CoolTime < CalcMaxCoolTime) {
    CoolTime += Clock::kStepTime;
    co_yield NextStep();
    // AppMgr may outlive this action, so the routine has to end by itself once the action is
    // removed.
    if (removed()) co_return;
  }
  PossibleToUse = true;
  PassingCoolTime = false;
}

void ActionSelectSkillBase::StopCoolTime() {
  if (!m_data || CalcMaxCoolTime <= 0) return;
  Halt(mCr);
  mCr = {};
  CoolTime = 0;
  PassingCoolTime = false;
  PossibleToUse = true;
  // The parts of one skill become ready together. PassingCoolTime is already false here, so two
  // parts that name each other as Child don't call back and forth without end.
  if (Child && Child != this && Child->PassingCoolTime) Child->StopCoolTime();
}

void ActionSelectSkillBase::IncreaseSuperArmorDuration(float addRatio) {
  if (!m_data || !BOCharSkill) return;
  // Covers the two sets of the main row; sets that came with extra rows keep their duration.
  for (int setId : {m_data->CharAddBOSetID1, m_data->CharAddBOSetID2})
    if (const auto option = BOCharSkill->GetBattleOptionInfo(setId))
      ChangeBOCharSkillSuperArmorDuration(*option, addRatio);
}

void ActionSelectSkillBase::ChangeBOCharSkillSuperArmorDuration(const sBattleOptionData& boData, float addRatio) {
  using enum eBOFuncType;
  const eBOFuncType function = boData.funcType;
  if (function != SuperArmor && function != SuperArmorTimeInc && function != ConditionalSuperArmor) return;
  // A duration of 4 with an addRatio of 0.5 becomes 6.
  BOCharSkill->ChangeBattleOptionDuration(boData.battleOptionSetId, TableId,
                                          boData.duration + boData.duration * addRatio);
}

// Null means either that no enemy was found or that auto targeting is off, so callers must be
// ready for it.
Unit* ActionSelectSkillBase::Aim(float distance) {
  if (FSaveData::Instance().AutoTargetingSkill) return AimAtNearest(distance);
  TurnToStick();
  return nullptr;
}

Unit* ActionSelectSkillBase::NearestEnemy(float distance) const {
  constexpr float kAllAround = 180;  // degrees
  BaseEnemyMgr* enemies = BattleAround::Enemies();
  if (!enemies) return nullptr;
  return distance > 0 ? enemies->GetNearestTarget(m_owner.get(), distance, kAllAround)
                      : enemies->GetNearestTarget(m_owner.get(), true, false, false, 0);
}

Unit* ActionSelectSkillBase::AimAtNearest(float distance) {
  Unit* target = NearestEnemy(distance);
  // With no enemy found she keeps the way she faces.
  if (target) m_owner->LookAtTarget(target->object().World().position);
  return target;
}

void ActionSelectSkillBase::TurnToStick() {
  if (m_owner->Input()) m_owner->cmptRotate()->UpdateRotation(m_owner->Input()->GetDirection(), true, 1);
}

// Its row and the kind of debuff name it: the same again takes the place of the running one.
void ActionSelectSkillBase::Weaken(eEventSubject subject, eEventType debuff, float value, float seconds,
                                   eBuffIconType icon, int effId) {
  constexpr int kKinds = 1000;
  mBuffEvt->battleOptionData->buffDebuffType = eBuffDebuffType::Debuff;
  mBuffEvt->battleOptionData->effType = 1;
  // Row 2045 with debuff 7 gives the id 2045007. Kinds must stay below 1000 or ids of neighbouring
  // rows would meet, and row ids above about two million would overflow an int. Without a row the
  // kind alone is the id.
  mBuffEvt->Set((m_data ? m_data->ID : 0) * kKinds + +debuff, subject, debuff, m_owner.get(), value, 0, 0, seconds, 0,
                effId, 0, icon);
  EventMgr::Instance().SendEvent(mBuffEvt);
}

// Each Vanish(true) needs a Vanish(false). OnEnd and OnCancel here restore only the contact with
// enemies, not the mesh or the ray check.
void ActionSelectSkillBase::Vanish(bool vanish) {
  TouchEnemies(!vanish);
  m_owner->ShowMesh(!vanish);
  m_owner->checkRayCollision = !vanish;
}

void ActionSelectSkillBase::StandBehind(const Unit& target, bool elseBefore) {
  constexpr std::uint32_t kWalls = 1u << +eLayer::Wall | 1u << +eLayer::EnvObject;
  constexpr float kDistance = 1.5f;
  if (target.alwaysKinematic) return;
  const Vec3 there = target.object().World().position, ahead = target.object().Forward();
  // Tries behind first, then in front. A target at z 10 that faces along +z puts her at z 8.5, or
  // at 11.5 if a wall is behind it and elseBefore is set.
  for (Vec3 side : {-ahead, ahead}) {
    if (!Physics::Ray(there, side, kDistance, kWalls)) {
      Vec3 place = there + side * kDistance;
      // Lifts the place to her own ground height if the target's position lies lower, so she isn't
      // set below it.
      place.y = std::max(place.y, m_owner->posOnGround.y);
      m_owner->SetInitialRigidBodyPos(place, m_owner->object().World().rotation);
      return;
    }
    if (!elseBefore) return;
  }
}

Particles* ActionSelectSkillBase::MakeEffect(const std::string& name) {
  Particles* effect = GameSupport::CreateParticle("Effect/Character/" + name + ".prefab", &m_owner->object());
  // Starts switched off, so the skill has to switch it on when it is due. The result may be null.
  if (effect) effect->object().SwitchOn(false);
  return effect;
}

void ActionSelectSkillBase::UpdateMove(float speed) {
  const Vec3 stick = m_owner->Input() ? m_owner->Input()->GetRawDirection() : Vec3();
  // No input counts as a stick at rest. mDir then keeps the last direction she moved in.
  if (stick == Vec3()) {
    m_owner->PlayAni(eAnimation::Idle01);
    return;
  }
  // Starts the run only when it isn't playing yet; starting it at each call would hold it at its
  // first frame.
  if (m_owner->aniEvent()->IsAniPlaying(eAnimation::Run) != eAniPlayingState::Playing)
    m_owner->PlayAniImmediate(eAnimation::Run);

  mDir = Utility::Get3DDirFrom2DDir({stick.x, stick.y}, true);
  m_owner->cmptRotate()->UpdateRotation(mDir, true, 1);
  m_owner->cmptMovement()->UpdatePosition(mDir, speed, false);
}
