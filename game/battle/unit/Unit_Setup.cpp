/*
 * Builds a unit and carries it through its life in a fight. Init attaches the parts, reads the
 * table row and sets up body, colliders, animation events and actions; it must run before
 * Activate, which resets the state of the last life and shows the unit. SetDie ends its step,
 * buffs and changes of speed and takes its capsule out of the way, while Deactivate switches the
 * whole object off. The other methods keep speed and animation in line, make the floating widgets
 * and play directors stored by key.
 */
#include <algorithm>

#include "engine/assets/DataAsset.h"
#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Surface.h"
#include "engine/render/ModelPart.h"
#include "engine/services/Application.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AfterImageComponent.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIDamageText.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/battle/UIHpBar.h"

namespace {
constexpr int kFloatingTexts = 5;  // of each kind, for a unit

// A widget of the interface that floats about; none if its template is missing.
template <class T>
T* MakeFloating(const char* path, std::string name, SceneObject& parent) {
  T* widget = ResourceMgr::Instance().CreateFromAssetBundle<T>("ui", path);
  if (!widget) return nullptr;
  widget->object().name = std::move(name);
  widget->object().HangUnder(&parent, false);
  Utility::InitTransform(widget->object());
  return widget;
}
// At the lowest level figures far away have coarser meshes. Made at first sight, they'd hold up a frame of the fight.
void MakeCoarseMeshes(SceneObject& unit) {
  constexpr float kAsCoarseAsCanBe = 1;  // metres
  if (Application::Quality() > 0) return;
  // Within is called for the mesh it prepares, so its result is dropped. Parts without bones are
  // left out.
  for (const ModelPart* part : unit.BelowAll<ModelPart>(true))
    if (part->mesh && !part->bones.empty()) part->mesh->Within(kAsCoarseAsCanBe);
}
}  // namespace

void Unit::OnCreated() {
  m_costumeUnit = Own<CostumeUnit>();
}

void Unit::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  beforeChangeUnit = nullptr;
  const World* world = World::Current();

  // Buffs, movement and actions. The unit may still be off: what is attached to it has no created hook yet.
  m_cmptBuffDebuff = object().Attach<CmptBuffDebuff>();
  m_buffStats = std::make_shared<UnitBuffStats>(this);
  // Parts below the unit get their owner here because their created hooks may not have run yet.
  for (CmptBase* part : object().BelowAll<CmptBase>(true)) part->ResetOwner();
  m_cmptMovement = Own<CmptMovement>();
  m_cmptRotate = Own<CmptRotateByDirection>();
  m_cmptJump = Own<CmptJump>();
  m_actionSystem = object().Attach<ActionSystem>();
  m_actionSystem->Init(this);

  // Its row of the tables
  m_2ndStats->Clear();
  SetData(tableId);
  mCreatedSuperArmorId = 0;
  SetSuperArmor(m_curShield > 0 ? eSuperArmor::Lv2 : eSuperArmor::None);
  m_crRestoreShield = {};
  m_curSp = Tables::Battle().USInitSP;

  // Its body
  m_rigidBody = Own<Body>();
  if (m_rigidBody) {
    // Turning is always locked, and in the arena height as well. The set is kept in a member
    // because SetLockAxis and AddLockYAxis rebuild or extend it later.
    mDefaultRigidbodyConstraints = Body::Turns | (BattleAround::InArena() ? Body::Y : 0);
    m_rigidBody->constraints = mDefaultRigidbodyConstraints;
  }
  MainCollider = Own<UnitCollider>();
  if (!MainCollider) MainCollider = object().Attach<UnitCollider>();
  ListCollider.clear();
  for (UnitCollider* collider : object().BelowAll<UnitCollider>(true)) {
    // Each collider is initialised before the height of the main one is read for the centre of
    // mass below. ListCollider holds just the others; the main one is reached through
    // MainCollider.
    collider->Init();
    if (MainCollider != collider) ListCollider.emplace_back(collider);
  }
  // Half the height, downwards: a collider 1.8 high gives -0.9.
  if (m_rigidBody) m_rigidBody->centreOfMass = {0, -MainCollider->height() / 2, 0};

  // Its looks and animations
  m_afterImg = Own<AfterImageComponent>();
  m_afterImg->SetParent(this);
  // OnCreated looks this up too, but it hasn't run yet if the unit is still switched off.
  if (!m_costumeUnit) m_costumeUnit = Own<CostumeUnit>();
  m_scale = 1;
  mAddMaxHpRate = 0;
  m_aniEvent = withoutAniEvent ? nullptr : Below<AniEvent>(true);
  if (m_aniEvent) {
    m_aniEvent->Init(this, m_folder, faceAniControllerPath);
    LoadAniEvent();
    BindAniEvent(true);
  }

  // Behind the event files: combos change their events when they are registered.
  m_actionSystem->AddAction(object().BelowAll<ActionBase>(true));
  // A unit with actions of its own also gets those for being hit and for being immune. One without
  // stays empty, which Deactivate asks about before it cancels anything.
  if (!m_actionSystem->HasNoAction()) {
    m_actionSystem->AddAction(object().Attach<ActionHit>(), 0, {});
    m_actionSystem->AddAction(object().Attach<ActionImmune>(), 0, {});
  }

  holdPositionRef = 0;
  m_attacker = m_mainTarget = m_evadedTarget = nullptr;
  isFloating = m_pause = m_pauseFrame = false;
  m_charType = type;
  LoadShieldEffects();
  if (world && world->UIPlay) LoadHUDUI();
  isDying = isVisible = decideCritical = skipAttack = onlyLastAttack = lastAttackKnockBack = false;
  m_checkRayCastCol = true;
  sprintStartTimeRate = 1;
  floatingJumpPowerRatio = FLOATING_JUMP_POWER_RATIO;
  SetShadow();
  MakeCoarseMeshes(object());
  ListImmuneAtkAttr.clear();
  ListImmuneDebuffType.clear();

  auto* surface =
      ResourceMgr::Instance().LoadFromAssetBundle<Surface>("etc", "Etc/PhysicMaterial/PM_Wall.physicMaterial");
  for (UnitCollider* collider : object().BelowAll<UnitCollider>(true))
    if (collider->HitCollider) collider->HitCollider->surface = surface;
  // Comes last because GetHeight needs the bones that LoadAniEvent collected, or else the main
  // collider.
  Height = GetHeight();
}

// Both files share the path of the animation events and differ in their ending: a path "a/b" leads
// to "a/b.bytes" and "a/b_snd.bytes". Needs m_aniEvent, so Init calls it inside its check.
void Unit::LoadAniEvent() {
  const auto load = [this](const char* ending) {
    return ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>("unit", m_aniEvent->path() + ending);
  };
  m_aniEvent->GetBones();
  m_aniEvent->LoadEvent(load(".bytes"), load("_snd.bytes"));
}

void Unit::BindAniEvent(bool withCamera) {
  m_aniEvent->OnAttack = Bound(this, &Unit::OnAttack);
  m_aniEvent->OnFire = Bound(this, &Unit::OnFire);
  // A lambda instead of a member pointer, because OnStepForward is overloaded and its bare name
  // would be ambiguous.
  m_aniEvent->OnStepForward = Bound(this, [this](float remainTime, float dist, bool ignoreTarget, float cutFrame) {
    return OnStepForward(remainTime, dist, ignoreTarget, cutFrame);
  });
  m_aniEvent->OnChangeColor = Bound(this, &Unit::OnChangeColor);
  m_aniEvent->OnJump = Bound(this, &Unit::OnJump);
  // Without the camera the three hooks below keep whatever they held before.
  if (!withCamera) return;
  m_aniEvent->OnUseCameraSetting = Bound(this, &Unit::OnUseCameraSetting);
  m_aniEvent->OnEndCameraSetting = Bound(this, &Unit::OnEndCameraSetting);
  m_aniEvent->OnCameraShake = Bound(this, &Unit::OnCameraShake);
}

// Of a monster, whoever it fights for.
void Unit::TakeStats(const GameClientTable::Monster::Param& row) {
  m_maxHp = m_curHp = static_cast<float>(row.MaxHP);
  // A negative shield in the table counts as none, and then there is no super armour either.
  m_maxShield = m_curShield = static_cast<float>(std::max(0, row.Shield));
  SetSuperArmor(m_curShield > 0 ? eSuperArmor::Lv2 : eSuperArmor::None);
  m_originalSpeed = m_curSpeed = row.MoveSpeed;
  m_backwardSpeed = row.BackwardSpeed;
  m_attackPower = row.AttackPower;
  m_defenceRate = static_cast<float>(row.DefenceRate);
  m_criticalRate = static_cast<float>(row.CriticalRate);
  m_scale = row.Scale;
  object().SetLocalScale(Vec3::One() * m_scale);
}

// Measures from the unit's origin up to the head bone. Without animation events or such a bone the
// collider's height serves, and without a collider the answer is 0.
float Unit::GetHeight() const {
  if (m_aniEvent)
    if (const SceneObject* head = m_aniEvent->GetBoneByName("Bip001 Head"))
      return head->World().position.y - object().World().position.y;
  return MainCollider ? MainCollider->height() : 0;
}

void Unit::AddInputController() {
  if (!mInput) mInput = object().Attach<InputController>();
  World* world = World::Current();
  // Runs for a controller that was there already as well, so it gets the interface of the current
  // world.
  mInput->Init(DIRECTION_COUNT, world ? world->UIPlay.get() : nullptr);
}
// The controller of the player before is removed at once, and with mInput emptied
// AddInputController attaches a new one to this unit. With no player before, a controller this
// unit has is kept.
void Unit::ChangeInputController(Player* beforePlayer) {
  if (beforePlayer) {
    RemoveNow(beforePlayer->Input().get());
    mInput = nullptr;
  }
  AddInputController();
}

void Unit::LoadHUDUI() {
  World* world = World::Current();
  if (!world) return;
  const bool arena = world->StageType == eSTAGETYPE::STAGE_PVP;
  SceneObject& panel = arena ? world->UIPVP->object() : world->UIPlay->object();
  // Makes up to five texts of each kind. One whose template is missing is left out of its list, so
  // the lists may be shorter.
  for (int i = 0; i < kFloatingTexts; ++i) {
    const std::string name = object().name + "_" + std::to_string(i);
    if (auto* text = MakeFloating<UIDamageText>("UI/DamageText.prefab", "DamageText_" + name, panel))
      mListUIDamageText.emplace_back(text);
    if (auto* text = MakeFloating<UIRecoveryText>("UI/RecoveryText.prefab", "RecoveryText_" + name, panel))
      mListUIRecoveryText.emplace_back(text);
  }
  // A boss gets no icons over its body, which is why Activate and Deactivate ask for the grade
  // before they touch them.
  if (m_grade == eGrade::Boss) return;
  mUIBuffDebuffIcon =
      MakeFloating<UI3DBuffDebuffIcon>("UI/BuffDebuff.prefab", "BuffDebuffIcon_" + object().name, object());
  mUIBuffDebuffIcon->object().SetLayer(+eLayer::BattleAreaPortal);  // which cut scenes leave out
  mUIBuffDebuffIcon->Init(this);
}

eAnimation Unit::GetHitValue(const std::string& name) {
  auto found = eAnimation::None;
  FromName(name, found);
  // Values from Max upwards are no animation and turn into None as well.
  return found < eAnimation::Max ? found : eAnimation::None;
}

void Unit::Activate() {
  IsShow = true;
  Reborn();
  SetGroundedRigidBody();
  RestoreCollision();
  ShowShadow(true);
  m_aniEvent->SetOriginalShaderColor();
  object().SwitchOn(true);

  if (MainCollider) {
    const Vec3 half = MainCollider->bounds().HalfSize();
    // CheckRaycastCollision compares this square with the squared way of one step and needs no
    // root. Half sizes of 0.3, 0.9 and 0.3 give 0.09, so a move of more than 0.3 in a step is
    // checked.
    const float least = std::min({half.x, half.y, half.z});
    m_sqrMinExtent = least * least;
  }
  // Drops the claims that attackers had on the places around this unit. The place at index i gets
  // direction i.
  for (std::size_t i = 0; i < m_directions.size(); ++i) m_directions[i] = {false, nullptr, eDirection(i)};
  // Without this the first check would cast its ray from where the unit stood in its last life and
  // could pull it back.
  m_prevPos = object().World().position;
  if (m_child) m_child->Activate();
  posOnGround = object().World().position;

  mUIHpBar->Init(this);
  mUIHpBar.Show(false);
  if (m_grade != eGrade::Boss) mUIBuffDebuffIcon->Init(this);
}

// Clears what is left of the last life: targets, velocity, the running action and the forward
// step. Hit points aren't set here.
void Unit::Reborn() {
  m_attacker = m_mainTarget = m_evadedTarget = nullptr;
  isDying = isFloating = false;
  if (m_rigidBody) m_rigidBody->velocity = {};
  if (m_actionSystem) m_actionSystem->CancelCurrentAction();
  // Zero takes away the extra rate of the animation; the shares from buffs, sprint and rage stay
  // in force.
  SetSpeedRate(0, true, true);
  StopPauseFrame();
  m_stepForwardEvt.Init();
  reserveStun = false;
  checkRayCollision = true;
  TemporaryInvincible = false;
  mCreatedSuperArmorId = 0;
  if (MainCollider && MainCollider->switchedOn()) SetGroundedRigidBody();
}

// For all units: undoes IgnoreCollision.
void Unit::RestoreCollision() {
  checkRayCollision = true;
  for (eLayer layer : {eLayer::Wall, eLayer::Enemy, eLayer::EnemyGate, eLayer::EnvObject})
    Utility::SetPhysicsLayerCollision(eLayer::Player, layer);
}

void Unit::Deactivate() {
  IsShow = false;
  if (!m_clone && m_actionSystem && !m_actionSystem->HasNoAction()) m_actionSystem->CancelCurrentAction();
  // The action is cancelled before this while the animation events still hold their state, and the
  // object itself is switched off last.
  m_aniEvent->Clear(true);
  mUIHpBar.Show(false);
  if (m_grade != eGrade::Boss) mUIBuffDebuffIcon->End();
  StopStepForward();  // or its capsule would stay off behind a lunge through somebody
  // HaltAll has to wait for StopStepForward: halting the routine alone would skip the code that
  // turns the collider on again.
  HaltAll();
  m_pause = m_pauseFrame = false;
  object().SwitchOn(false);
}

// Without a body nothing happens at all, not even SetInitialPosition.
void Unit::SetInitialRigidBodyPos(Vec3 pos, Quat rot) {
  if (!m_rigidBody) return;
  m_rigidBody->MoveTo(pos);
  m_rigidBody->TurnTo(rot);
  SetInitialPosition(pos, rot);
}

void Unit::SetSpeedRate(float aniSpeedRate, bool withAniSpeed, bool changeEffectSpeed) {
  // With an original speed of 4, a buff of 0.2 and a sprint of 0.5, rate is 0.7 and the speed 6.8,
  // while the animation runs at 1.2. Rates below -1 end at a standstill, not in walking backwards.
  const float ofLimbs = m_speedRateByBuff + aniSpeedRate, rate = ofLimbs + m_speedRateBySprint + m_speedRateByRage;
  m_curSpeed = std::max(0.0f, m_originalSpeed + rate * m_originalSpeed);
  // Who sprints or rages moves faster, but not her limbs.
  if (withAniSpeed) m_aniEvent->SetAniSpeed(std::max(0.0f, ofLimbs + 1), changeEffectSpeed);
  // The child gets the whole rate as its animation rate, so sprint and rage do quicken its limbs.
  // It adds its own shares on top.
  if (m_child) m_child->SetSpeedRate(rate, true, true);
}
// Sets the speeds directly and leaves the stored rates alone, so the next SetSpeedRate applies
// them again.
void Unit::RestoreSpeed() {
  m_curSpeed = m_originalSpeed;
  m_aniEvent->SetAniSpeed(1, true);
  if (m_child) m_child->RestoreSpeed();
}

void Unit::OnDie() {
  SetDie();
}
void Unit::SetDie() {
  // The hit points go first: OnTouchBegin and GetTargetDirection tell a dead unit by them.
  m_curHp = 0;
  RestoreSpeed();
  mUIHpBar.Show(false);
  mUIBoss.Show(false);
  holdPositionRef = 0;
  skipAttack = false;
  m_cmptBuffDebuff->Clear();
  // Must come before SetDieRigidbody. Ending a step that ignores collisions turns the collider on
  // and makes the body movable, which would undo what death sets.
  StopStepForward();
  SetDieRigidbody();
  OnEndGame();
}
void Unit::SetDieRigidbody() {
  if (MainCollider) {
    MainCollider->SwitchOn(false);
    // Noted just when death itself turned the capsule off. A second call, as from a corpse that
    // lands, finds it off and leaves the flag as it is.
    if (MainCollider->IsEnable()) m_capsuleOffByDeath = true;  // nobody stumbles over a corpse
    MainCollider->Enable(false);
  }
  SetKinematicRigidBody(true, false);
}

// The flag is read before Init, which resets the event. The callback of the halted step isn't
// called.
void Unit::StopStepForward() {
  if (m_stepForwardEvt.ignoreCollision) EndIgnoringCollision();
  m_stepForwardEvt.Init();
  Halt(m_crStepForward);
}

void Unit::AddDirector(const std::string& key, Director* director) {
  // The first director of a key stays. A later one with the same key is ignored and not even
  // initialised.
  if (!director || m_dicDirector.contains(key)) return;
  director->Init(this);
  m_dicDirector[key] = director;
}
bool Unit::HasDirector(const std::string& key) const {
  return GetDirector(key);
}
Director* Unit::GetDirector(const std::string& key) const {
  const auto found = m_dicDirector.find(key);
  return found == m_dicDirector.end() ? nullptr : found->second.get();
}
// An unknown key gives 0, the same as a director of no length; HasDirector tells them apart.
float Unit::GetDirectorDuration(const std::string& key) const {
  const Director* director = GetDirector(key);
  return director ? director->GetDuration() : 0;
}
// An empty callback leaves the one the director already has. For an unknown key the callbacks are
// dropped and the answer is false, so the caller has to go on by itself.
bool Unit::PlayDirector(const std::string& key, Callback callbackOnEnd2, Callback callbackOnEnd3,
                        Callback callbackOnEndLoopOnce) {
  Director* director = GetDirector(key);
  if (!director) return false;
  if (callbackOnEnd2) director->SetCallbackOnEnd2(callbackOnEnd2);
  if (callbackOnEnd3) director->SetCallbackOnEnd3(callbackOnEnd3);
  if (callbackOnEndLoopOnce) director->SetCallbackOnEndLoopOnce(callbackOnEndLoopOnce);
  director->Play();
  return true;
}
bool Unit::HoldPlayDirector(const std::string& key, Callback callbackOnEnd2, Callback callbackOnEnd3,
                            Callback holdCallbackOnEnd) {
  Director* director = GetDirector(key);
  if (!director) return false;
  // Set before PlayDirector, so that it is in place when the director starts.
  if (holdCallbackOnEnd) director->SetHoldCallbackOnHoldCallback(holdCallbackOnEnd);
  return PlayDirector(key, callbackOnEnd2, callbackOnEnd3);
}
// The director stays in the map and can still be found by its key.
bool Unit::DeactivateDirector(const std::string& key) {
  Director* director = GetDirector(key);
  if (!director) return false;
  director->object().SwitchOn(false);
  return true;
}
