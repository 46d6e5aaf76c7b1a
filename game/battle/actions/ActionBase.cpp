/*
 * Gives actions their common life cycle and the building blocks of their routines. OnStart resets
 * the clock and the end flag and takes super armour; the routine then runs on m_checkTime, and
 * OnEnd or OnCancel gives the armour back and reports through the same callback. The waiting parts
 * share that one clock and the lengths that Play stores, so their order matters. The rest are
 * helpers for aiming, walls, pulling enemies and announcing skills.
 */
#include "game/battle/actions/ActionBase.h"

#include <algorithm>

#include "engine/animation/Clip.h"
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"

ActionBase::ActionBase() : mBuffEvt(std::make_shared<BuffEvent>()), mAtkEvt(std::make_shared<AttackEvent>()) {}
ActionBase::~ActionBase() = default;

// The pair stays until the next call; neither OnStart nor OnEnd here clears it.
void ActionBase::SetNextAction(eActionCommand action, ActionParam param) {
  m_nextAction = action;
  m_nextParam = std::move(param);
}

void ActionBase::Init(int tableId, const SkillRows&) {
  m_owner = Own<Unit>();
  TableId = tableId;
  isPlaying = false;
}

// Overrides call this before their own set-up, because it resets the clock and the flag that their
// routines loop on.
void ActionBase::OnStart(ActionParam param) {
  isPlaying = true;
  isCancel = false;
  m_param = std::move(param);
  m_endUpdate = false;
  m_checkTime = 0;
  TakeSuperArmor(superArmor);
  if (OnStartCallback) OnStartCallback();
}

Routine ActionBase::UpdateAction() {
  co_yield NextFrame();
}

void ActionBase::OnEnd() {
  isPlaying = false;
  m_curCancelDuringSameActionCount = 0;
  m_owner->ShowMesh(true);
  GiveBackSuperArmor();
  // Ahead of the callback, which thus already finds Die in nextAction() if the owner has no hit
  // points left. It overwrites a follow-up chosen earlier in the run.
  ChooseDeath();
  if (OnEndCallback) OnEndCallback();
}

void ActionBase::OnCancel() {
  // Keeps the callback to one call a run when the action has already ended. An override that calls
  // this still goes on with its own clean-up afterwards.
  if (!isPlaying) return;
  isPlaying = false;
  isCancel = true;
  m_owner->ShowMesh(true);
  GiveBackSuperArmor();
  // The interrupted routine makes no more UpdateJump calls, so an owner still in the air is handed
  // over to falling.
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);
  if (OnEndCallback) OnEndCallback();
}

void ActionBase::Play(eAnimation ani) {
  m_checkTime = 0;
  m_aniLength = m_owner->PlayAniImmediate(ani);
  m_aniCutFrameLength = m_owner->aniEvent()->GetCutFrameLength(ani);
}

// Whoever plays another animation meanwhile prolongs it.
Routine ActionBase::UntilPlayed() {
  while (!m_endUpdate && m_checkTime < m_aniLength) {
    m_checkTime += m_owner->fixedDeltaTime();
    co_yield NextStep();
  }
}

// Leaves the clock running, so UntilPlayed after it waits only for the rest: with a cut frame at
// 0.4 s and a length of 1 s, another 0.6 s.
Routine ActionBase::UntilCut() {
  while (!m_endUpdate && m_checkTime < m_aniCutFrameLength) {
    m_checkTime += m_owner->fixedDeltaTime();
    co_yield NextStep();
  }
}

Routine ActionBase::PlayOut(eAnimation ani) {
  Play(ani);
  co_yield UntilPlayed();
}

// Borrows the animation's clock and length, so aniLength() gives these seconds afterwards and an
// UntilPlayed for the earlier animation no longer works.
Routine ActionBase::Pass(float seconds) {
  m_checkTime = 0;
  m_aniLength = seconds;
  co_yield UntilPlayed();
}

void ActionBase::Leap() {
  m_owner->cmptJump()->StartJump(m_owner->cmptJump()->originalJumpPower(), false, 0);
}

// Follows a jump that has already been started. An owner who still counts as grounded passes
// straight through, here and in Fall.
Routine ActionBase::Rise() {
  while (!m_endUpdate && !m_owner->isFalling && !m_owner->isGrounded) {
    m_owner->cmptJump()->UpdateJump();
    co_yield NextStep();
  }
}

Routine ActionBase::Fall(bool dives) {
  while (!m_endUpdate && !m_owner->isGrounded) {
    // The flag doubles as a latch: the fast fall is set once, and not before the owner has passed
    // the top.
    if (dives && m_owner->isFalling) {
      dives = false;
      m_owner->cmptJump()->SetFastFall();
    }
    m_owner->cmptJump()->UpdateJump();
    co_yield NextStep();
  }
}

Routine ActionBase::PlayOutLanding(eAnimation ani) {
  // Struck before the animation starts, so the blow coincides with the landing; without an event
  // only the animation plays.
  if (const auto blow = m_owner->aniEvent()->GetEventOnEndAction(ani)) m_owner->OnAttackOnEndAction(blow);
  co_yield PlayOut(ani);
}

bool ActionBase::Lunge(Ref<UnitCollider>& target, eAnimation ani) {
  if (target) target = m_owner->GetRandomTargetCollider(false);
  if (!target || !target->Owner) {
    Play(ani);
    return false;
  }

  constexpr float kBeyond = 2;  // metres
  const Vec3 here = m_owner->object().World().position, there = target->Owner->object().World().position;
  const Vec3 way = Normalised(there - here);
  m_owner->LookAtTarget(there + way * kBeyond);
  Play(ani);
  // The step lasts until the cut frame, however long the way. A target 5 m off makes a way of 7 m;
  // a wall 4 m off shortens it to 4, and one at 0.8 m leaves her on the spot.
  m_owner->OnStepForward(m_aniCutFrameLength, WayBeforeWall(here, way, Distance(here, there) + kBeyond), true, 0);
  return true;
}

float ActionBase::VisionRange(eAnimation ani) const {
  const auto blow = m_owner->aniEvent()->GetFirstAttackEvent(ani);
  return blow ? blow->visionRange : 0;
}

void ActionBase::TakeSuperArmor(eSuperArmor level) {
  mChangedSuperArmorId = m_owner->SetSuperArmor(level);
  m_hasSuperArmor = true;
}

// Once for each time that it was taken: the same number may belong to another by then.
void ActionBase::GiveBackSuperArmor() {
  if (std::exchange(m_hasSuperArmor, false)) m_owner->RestoreSuperArmor(mChangedSuperArmorId);
}

// Leaves the next action alone while hit points remain. An owner whose hit action is in Float or
// Down gets the parameter for dying on the ground; the others, and those without an action system
// or hit action, get none.
void ActionBase::ChooseDeath() {
  if (m_owner->curHp() > 0) return;
  const ActionSystem* actions = m_owner->actionSystem().get();
  const auto* hit = actions ? actions->GetAction<ActionHit>(eActionCommand::Hit) : nullptr;
  const bool lies = hit && (hit->State == ActionHit::eState::Float || hit->State == ActionHit::eState::Down);
  SetNextAction(eActionCommand::Die,
                lies ? std::make_shared<ActionParamDie>(ActionParamDie::eState::Down, nullptr) : nullptr);
}

// Blending counts as still going, so an animation that is only fading in is not taken for a
// finished one.
bool ActionBase::IsAniOver(eAnimation ani) const {
  const eAniPlayingState state = m_owner->aniEvent()->IsAniPlaying(ani);
  return state != eAniPlayingState::Blending && state != eAniPlayingState::Playing;
}

// Answers whether the same command may restart the action, and uses up one restart when it says
// yes. With a cut frame at 0.5 s in a 2 s clip, a normalised time of 0.2 is 0.4 s and is refused
// at no cost; 0.3 is 0.6 s and goes on to the count. OnEnd sets the count back to zero. Even a
// refusal refreshes m_aniCutFrameLength, which UntilCut reads.
bool ActionBase::CancelActionDuringSameAction() {
  const AniEvent& ani = *m_owner->aniEvent();
  m_aniCutFrameLength = ani.GetCurCutFrameLength();
  if (m_aniCutFrameLength > 0 && cancelDuringSameActionByCutFrame) {
    const float length = ani.curAniClip() ? ani.curAniClip()->length() : 0;
    if (ani.normalizedTime() * length < m_aniCutFrameLength) return false;
  }
  if (m_curCancelDuringSameActionCount >= cancelDuringSameActionCount) return false;
  ++m_curCancelDuringSameActionCount;
  return true;
}

void ActionBase::LookAtTarget(Unit* target) {
  m_owner->LookAtTarget(PointToLookAt(target));
}
void ActionBase::LookAtTargetByCmptRotate(Unit* target) {
  constexpr float kLerpSpeed = 0.7f;
  m_owner->LookAtTargetByCmptRotate(PointToLookAt(target), kLerpSpeed);
}
// Without a target this is a point straight ahead, which keeps the facing. Otherwise the collider
// nearest to the owner wins over the target's own position, which matters for a body with several
// colliders.
Vec3 ActionBase::PointToLookAt(Unit* target) const {
  if (!target) return object().World().position + m_owner->object().Forward();
  const UnitCollider* nearest = target->GetNearestColliderFromPos(m_owner->object().World().position);
  return nearest ? nearest->GetCenterPos() : target->object().World().position;
}

// How far she gets on a way of that length: to the wall, and nowhere if it is close.
float ActionBase::WayBeforeWall(Vec3 from, Vec3 direction, float length) {
  constexpr std::uint32_t kWalls = 1u << +eLayer::Wall | 1u << +eLayer::EnvObject;
  constexpr float kClose = 1;
  const RayHit wall = Physics::Ray(from, direction, length, kWalls);
  if (!wall) return length;
  return wall.distance > kClose ? wall.distance : 0;
}

// Knockback and float immunity each suffice to hold an enemy, whatever its armour; armour up to
// Lv1 does not.
bool ActionBase::IsMovable(const Unit& enemy) {
  return enemy.CurrentSuperArmor <= eSuperArmor::Lv1 && !enemy.IsImmuneFloat() && !enemy.IsImmuneKnockback();
}

void ActionBase::Pull(Unit& enemy, Vec3 point) {
  constexpr float kSpeedRatio = 1.2f;
  // Ends a step of the enemy's own, which would otherwise compete with the pull.
  enemy.StopStepForward();
  const Vec3 way = Utility::GetDirWithoutY(point, enemy.object().World().position);
  // The table's speed is a floor for slow enemies: at a speed of 5 the pull is 6, unless the floor
  // is higher.
  enemy.cmptMovement()->UpdatePosition(way, std::max(Tables::Battle().BlackholeMinSpeed, enemy.speed() * kSpeedRatio),
                                       false);
}

// Switches whole layers, not just this owner, and lasts until the opposite call.
void ActionBase::TouchEnemies(bool touch) {
  for (eLayer enemies : {eLayer::Enemy, eLayer::EnemyGate}) Physics::SetLayersCollide(+eLayer::Player, +enemies, touch);
}

// Rows that are null or have no cool time are passed over. The first non-zero voice among the rest
// is the one spoken, and the arena panel shows the first name only.
void ActionBase::ShowSkillNames(const SkillRows& rows) {
  std::vector<std::string> names;
  int voiceId = 0;
  for (const auto* row : rows) {
    if (!row || row->CoolTime <= 0) continue;
    names.push_back(FLocalizeString::Instance().GetText(row->Name));
    if (voiceId == 0) voiceId = row->VoiceID;
  }
  const World* world = World::Current();
  // Also guards names[0] below.
  if (names.empty() || !world) return;

  if (voiceId > 0) VoiceMgr::Instance().PlayPassiveSkill(m_owner->tableId(), voiceId);
  if (world->StageType != eSTAGETYPE::STAGE_PVP)
    world->UIPlay->m_screenEffect->ShowSkillName(names);
  else
    world->UIPVP->ShowSkillName(dynamic_cast<Player*>(m_owner.get()), names[0],
                                UIArenaPlayPanel::eSkillNameType::Character);
}

// Changes the first match only; a command that is not listed, or an empty list, leaves everything
// as it was.
void ActionBase::ChangeConditionActionCommand(eActionCommand current, eActionCommand replacement) {
  auto found = std::find(conditionActionCommand.begin(), conditionActionCommand.end(), current);
  if (found != conditionActionCommand.end()) *found = replacement;
}

void ActionBase::LoadCameraAni(const std::string& cameraAniName) {
  // An empty name keeps the clip that is already set.
  if (!cameraAniName.empty()) mCameraAni = CameraClip(cameraAniName);
}
void ActionBase::ChangeCameraAni(Clip* clip) {
  mCameraAni = clip;
}
Clip* ActionBase::CameraClip(const std::string& name) {
  return ResourceMgr::Instance().LoadFromAssetBundle<Clip>("animation_char", "Animation_Char/Camera/" + name + ".anim");
}
