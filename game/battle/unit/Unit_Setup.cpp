#include <algorithm>

#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Surface.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

void Unit::OnCreated() {
  NOT_BUILT;
}
void Unit::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  m_listCmpt.clear();
  for (CmptBase* part : object().BelowAll<CmptBase>(true)) m_listCmpt.emplace_back(part);
  m_cmptMovement = Own<CmptMovement>();
  m_cmptRotate = Own<CmptRotateByDirection>();

  m_actionSystem = object().Attach<ActionSystem>();
  m_actionSystem->Init(this);

  SetData(tableId);
  mCreatedSuperArmorId = 0;
  mChangedSuperArmorId = SetSuperArmor(m_curShield > 0 ? eSuperArmor::Lv2 : eSuperArmor::None);

  m_rigidBody = Own<Body>();
  if (m_rigidBody) m_rigidBody->constraints = mDefaultRigidbodyConstraints;
  MainCollider = Own<UnitCollider>();
  if (!MainCollider) {
    MainCollider = object().Attach<UnitCollider>();
    MainCollider->Init();
  }

  if (!withoutAniEvent) m_aniEvent = Below<AniEvent>(true);
  if (m_aniEvent) {
    m_aniEvent->Init(this, m_folder, faceAniControllerPath);
    std::string model = Replaced(Replaced(object().name.substr(0, object().name.find(' ')), "(Clone)", ""), "_aos", "");
    auto load = [&](const char* ending) {
      return ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>(
          "unit", "Unit/" + m_folder + "/" + model + "/" + model + ending);
    };
    m_aniEvent->GetBones();
    m_aniEvent->LoadEvent(load(".bytes"), load("_snd.bytes"));
    m_aniEvent->OnAttack = Bound(this, &Unit::OnAttack);
    m_aniEvent->OnFire = Bound(this, &Unit::OnFire);
    m_aniEvent->OnStepForward = Bound(this, [this](float time, float dist, bool ignoreTarget, float cutFrameLength) {
      return OnStepForward(time, dist, ignoreTarget, cutFrameLength);
    });
  }
  // Behind the event files: combos scale their events when they are set up.
  m_actionSystem->AddAction(object().BelowAll<ActionBase>(true));
  m_charType = type;
  LoadShieldEffects();
  auto* surface =
      ResourceMgr::Instance().LoadFromAssetBundle<Surface>("etc", "Etc/PhysicMaterial/PM_Wall.physicMaterial");
  if (MainCollider->HitCollider) MainCollider->HitCollider->surface = surface;
  Height = MainCollider->height();
}

void Unit::SetShadow() {
  NOT_BUILT;
}
void Unit::ShowShadow(bool) {
  NOT_BUILT;
}
float Unit::GetHeight() const {
  NOT_BUILT;
  return {};
}
void Unit::AddInputController() {
  NOT_BUILT;
}
void Unit::ChangeInputController(Player*) {
  NOT_BUILT;
}
void Unit::LoadHUDUI() {
  NOT_BUILT;
}
eAnimation Unit::GetHitValue(const std::string&) {
  NOT_BUILT;
  return {};
}
void Unit::Activate() {
  IsShow = true;
  Reborn();
  SetGroundedRigidBody();
  object().SwitchOn(true);
  m_prevPos = posOnGround = object().World().position;
}

void Unit::Deactivate() {
  IsShow = false;
  if (m_actionSystem && !m_actionSystem->HasNoAction()) m_actionSystem->CancelCurrentAction();
  if (m_aniEvent) m_aniEvent->Clear(true);
  HaltAll();
  object().SwitchOn(false);
}

void Unit::Reborn() {
  m_attacker = m_mainTarget = m_evadedTarget = nullptr;
  isDying = isFloating = false;
  if (m_rigidBody) m_rigidBody->velocity = {};
  m_actionSystem->CancelCurrentAction();
  SetSpeedRate(0, true, true);
}

void Unit::RestoreCollision() {
  NOT_BUILT;
}
void Unit::SetInitialRigidBodyPos(Vec3, Quat) {
  NOT_BUILT;
}
void Unit::SetSpeedRate(float aniSpeedRate, bool withAniSpeed, bool changeEffectSpeed) {
  float r = m_speedRateByBuff + m_speedRateBySprint + aniSpeedRate;
  m_curSpeed = std::max(0.0f, m_originalSpeed + r * m_originalSpeed);
  if (withAniSpeed && m_aniEvent)
    m_aniEvent->SetAniSpeed(std::max(0.0f, r - m_speedRateBySprint + 1), changeEffectSpeed);
}

void Unit::RestoreSpeed() {
  m_curSpeed = m_originalSpeed;
  if (m_aniEvent) m_aniEvent->SetAniSpeed(1, true);
}

void Unit::SetDie() {
  m_curHp = 0;
  RestoreSpeed();
  StopStepForward();
}

void Unit::OnDie() {
  SetDie();
}

void Unit::SetDieRigidbody() {
  NOT_BUILT;
}
void Unit::StopStepForward() {
  m_stepForwardEvt = {};
  Halt(m_crStepForward);
}

void Unit::AddDirector(const std::string&, Director*) {
  NOT_BUILT;
}
bool Unit::HasDirector(const std::string&) const {
  NOT_BUILT;
  return {};
}
Director* Unit::GetDirector(const std::string&) const {
  NOT_BUILT;
  return {};
}
float Unit::GetDirectorDuration(const std::string&) const {
  NOT_BUILT;
  return {};
}
bool Unit::PlayDirector(const std::string&, Callback, Callback, Callback) {
  NOT_BUILT;
  return {};
}
bool Unit::HoldPlayDirector(const std::string&, Callback, Callback, Callback) {
  NOT_BUILT;
  return {};
}
bool Unit::DeactivateDirector(const std::string&) {
  NOT_BUILT;
  return {};
}
