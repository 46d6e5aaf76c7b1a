/*
 * Makes copies of a unit and shows, hides, animates and drives them. MakeClones and
 * CreateMonsterClone load a prefab, InitClone strips it and rebuilds it as a light unit, and
 * AddClone tints it and puts it into m_listClone, after which it is addressed by its index.
 * ShowClone activates it and holds it in place; AddAIToClone can then give it a body and a
 * behaviour tree, which CheckCloneAI stops and starts. An index without a clone is ignored.
 */
#include <algorithm>

#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/services/Application.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/AfterImageComponent.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"

namespace {
constexpr float kCloneScale = 1.1f;
constexpr float kBackToIdle = 0.15f;  // of the idle clip, to blend

void AddClassOfAction(Unit& unit, ActionSystem& system, std::string_view className) {
  // The class is attached by its name; if that yields no ActionBase, nothing is added to the
  // system.
  if (auto* action = dynamic_cast<ActionBase*>(unit.object().Attach(className))) system.AddAction(action, 0, {});
}
}  // namespace

// Copies what the unit wears now. Without character data the clones are made all the same, but get
// no costume.
void Unit::CreateClone(int count) {
  const auto charData = m_costumeUnit ? m_costumeUnit->charData() : nullptr;
  MakeClones(count, charData, [&](CostumeUnit& costume) { costume.SetCostume(charData); });
}
void Unit::CreateClone(int count, const std::shared_ptr<CharData>& charData,
                       const std::shared_ptr<WeaponData>& mainWeaponData,
                       const std::shared_ptr<WeaponData>& subWeaponData) {
  MakeClones(count, charData,
             [&](CostumeUnit& costume) { costume.SetCostume(charData, mainWeaponData, subWeaponData); });
}
void Unit::MakeClones(int count, const std::shared_ptr<CharData>& charData,
                      const std::function<void(CostumeUnit&)>& dress) {
  // A new set replaces the old one, so indexes kept from before no longer mean the same clones.
  m_listClone.clear();
  const auto* row = Tables::Game().FindCharacter(m_tableId);
  if (!row) return;
  const std::string folder = Utility::GetFolderFromPath(row->Model), name = Utility::GetNameFromPath(row->Model);
  for (int i = 0; i < count; ++i) {
    Unit* clone = ResourceMgr::Instance().CreateFromAssetBundle<Unit>(
        "unit", "Unit/" + folder + "/" + name + "_G/" + name + "_G.prefab");
    // A prefab that fails to load leaves no gap: the list is then shorter than count, and its
    // indexes still run without holes.
    if (!clone) continue;
    auto* costume = charData ? clone->Own<CostumeUnit>() : nullptr;
    // The costume is set up before InitClone and dressed after it, when the owner, the folder and
    // the model of the clone are in place.
    if (costume) costume->InitCostumeChar(charData, true);
    clone->InitClone(this, folder);
    if (costume) dress(*costume);
    AddClone(*clone);
  }
}
void Unit::CreateMonsterClone(int count) {
  m_listClone.clear();
  const auto* row = Tables::Client().FindMonster(m_tableId);
  if (!row) return;
  for (int i = 0; i < count; ++i) {
    Unit* clone = ResourceMgr::Instance().CreateFromAssetBundle<Unit>("unit", "Unit/" + row->ModelPb + ".prefab");
    if (!clone) continue;
    // A monster has no costume, and its animations come from the folder of the owner instead of
    // one taken from the model path.
    clone->InitClone(this, m_folder);
    AddClone(*clone);
  }
}

// Tinted as its owner says, on the layer of clones.
void Unit::AddClone(Unit& clone) {
  const Part<AniEvent>& model = clone.m_aniEvent;
  model->GetBones();
  model->SetShaderColor("_Color", CloneColor);
  model->SetShaderColor("_HColor", CloneHColor);
  model->SetShaderColor("_SColor", CloneSColor);
  // Rim and outline are set only at a quality above 1; below that the three base colours have to
  // do.
  if (Application::Quality() > 1) {
    model->SetShaderColor("_RimColor", CloneRimColor);
    model->SetShaderFloat("_RimMin", CloneRimMin);
    model->SetShaderColor("_OutlineColor", CloneOutlineColor);
    model->SetShaderFloat("_Outline", CloneOutlineWidth);
  }
  Utility::SetLayer(&clone.object(), eLayer::PlayerClone, true);
  m_listClone.emplace_back(&clone);
}

void Unit::InitClone(Unit* owner, const std::string& folder) {
  if (!owner) return;
  m_cloneOwner = owner;
  m_clone = true;
  m_attackPower = owner->m_attackPower;
  SetSuperArmor(eSuperArmor::None);

  // It has no body, no buffs and none of its owner's actions.
  RemoveNow(Own<Body>());
  // With no body, methods such as SetKinematicRigidBody return at once, until AddBodyOfClone
  // attaches a new one.
  m_rigidBody = nullptr;
  MainCollider = Own<UnitCollider>();
  ListCollider.clear();
  for (UnitCollider* collider : object().BelowAll<UnitCollider>(true)) {
    collider->Init();
    // As triggers they overlap others instead of pushing them. AddBodyOfClone takes this back for
    // the main one.
    collider->SetTrigger(true);
    if (MainCollider != collider) ListCollider.emplace_back(collider);
  }
  for (CmptBase* part : object().BelowAll<CmptBase>(true)) RemoveNow(part);
  // The actions of the prefab go before the clone gets its own two further down; a later sweep
  // could take those along.
  for (ActionBase* action : object().BelowAll<ActionBase>(true)) RemoveNow(action);

  m_afterImg = Own<AfterImageComponent>();
  m_afterImg->SetParent(this);
  m_costumeUnit = Own<CostumeUnit>();
  m_folder = owner->m_folder;
  m_aniEvent = Below<AniEvent>(true);
  if (m_aniEvent) {
    m_aniEvent->Init(this, folder, "");
    BindAniEvent(false);
  }
  m_actionSystem = object().Attach<ActionSystem>();
  m_actionSystem->Init(this);
  AddClassOfAction(*this, *m_actionSystem, "ActionCloneHomingAttack");
  AddClassOfAction(*this, *m_actionSystem, "ActionCloneAttack");

  m_buffStats = std::make_shared<UnitBuffStats>(this);
  m_attacker = m_mainTarget = m_evadedTarget = nullptr;
  isFloating = m_pause = m_pauseFrame = false;
  if (m_aniEvent) LoadAniEvent();
  // The clone isn't in the list yet, so the size is the index it will get: the first is named _C0,
  // the second _C1.
  object().name += "_C" + std::to_string(owner->m_listClone.size());
  Deactivate();
  object().SetLocalScale(Vec3::One() * kCloneScale);
  // One point is enough to count as alive where m_curHp is checked, as in StopPauseFrame, which
  // HideClone calls.
  m_maxHp = m_curHp = 1;
}

Unit* Unit::GetClone(int index) const {
  return index >= 0 && index < std::ssize(m_listClone) ? m_listClone[index].get() : nullptr;
}
// Gives -1 when none is free or the start is negative. GetClone turns that into null, so
// GetDeactivateClone can pass it on unchecked.
int Unit::GetDeactivateCloneIndex(int startIndex) const {
  if (startIndex < 0) return -1;
  for (int i = startIndex; i < std::ssize(m_listClone); ++i) {
    const Unit* clone = GetClone(i);
    if (clone && !clone->IsActivate()) return i;
  }
  return -1;
}
Unit* Unit::GetDeactivateClone(int startIndex) const {
  return GetClone(GetDeactivateCloneIndex(startIndex));
}
int Unit::GetActivateCloneCount() const {
  // The unit itself counts as one: with two of three clones active the result is 3.
  return 1 + static_cast<int>(std::ranges::count_if(
                 m_listClone, [](const Ref<Unit>& clone) { return clone && clone->IsActivate(); }));
}

void Unit::ShowClone(int index, Vec3 pos, Quat rot) {
  Unit* clone = GetClone(index);
  if (!clone) return;
  // Taken anew at each showing, since the speed of the owner may have changed since the clone was
  // made. The attack power is not; it stays as InitClone or SetCloneAttackPowerRate left it.
  clone->m_originalSpeed = clone->m_curSpeed = m_originalSpeed;
  clone->showCloneIndex = index;
  clone->Activate();
  clone->SetInitialPosition(pos, rot);
  clone->SetKinematicRigidBody(true, false);
}
void Unit::HideClone(int index) {
  Unit* clone = GetClone(index);
  if (!clone) return;
  // The frozen frame and the tree are ended before the clone is put away, so that its next showing
  // starts with neither.
  clone->StopPauseFrame();
  clone->StopBT();
  clone->Deactivate();
}
void Unit::HideAllClone() {
  for (int i = 0; i < std::ssize(m_listClone); ++i) HideClone(i);
}

void Unit::SetCloneAttackPowerRate(int index, float rate) {
  // Reckoned from the power of the owner and not of the clone, so repeated calls don't add up: 100
  // at a rate of 0.5 gives 50, however often it is set.
  if (Unit* clone = GetClone(index)) clone->m_attackPower = m_attackPower * rate;
}
void Unit::SetCloneShader(int index, Shader* shader) {
  if (Unit* clone = GetClone(index)) clone->m_aniEvent->SetShader(shader);
}
void Unit::ChangeCloneWeapon(int index, std::int64_t weaponUID) {
  if (Unit* clone = GetClone(index)) clone->m_costumeUnit->ShowWeaponByWeaponUID(weaponUID);
}
void Unit::ChangeCloneWeaponByWeaponIndex(int index, int weaponIndex) {
  if (Unit* clone = GetClone(index)) clone->m_costumeUnit->ShowWeaponByIndex(weaponIndex);
}

// A clone that thinks for itself gets a body and legs of its own, once.
void Unit::AddAIToClone(int index, const std::string& aiFileName) {
  Unit* clone = GetClone(index);
  if (!clone) return;
  if (!clone->mAI) {
    // Takes off the tint that AddClone gave it.
    clone->m_aniEvent->RestoreOriginalColor();
    clone->AddBodyOfClone(*this);
    clone->AddAIController(aiFileName);
  }
  clone->SetKinematicRigidBody(false, false);  // shown, it was held in place
  clone->StartBT();
}
void Unit::AddBodyOfClone(const Unit& owner) {
  m_rigidBody = object().Attach<Body>();
  m_rigidBody->constraints = mDefaultRigidbodyConstraints;
  m_cmptMovement = object().Attach<CmptMovement>();
  m_cmptMovement->ResetOwner();
  m_cmptRotate = object().Attach<CmptRotateByDirection>();
  m_cmptRotate->ResetOwner();
  // InitClone kept the colliders but removed the body and the components, so the shape and the
  // collider are attached only if the prefab had none, while the rest is always new.
  if (!Own<CapsuleShape>()) object().Attach<CapsuleShape>();
  if (!MainCollider) MainCollider = object().Attach<UnitCollider>();
  MainCollider->Init();
  MainCollider->SetTrigger(false);  // it stands on the floor
  // Takes the size of its owner's capsule in place of the one from the prefab.
  if (owner.MainCollider) {
    MainCollider->SetRadius(owner.MainCollider->radius());
    MainCollider->SetHeight(owner.MainCollider->height());
  }

  auto* combo = object().Attach<ActionComboAttack>();
  // The clone strikes with the animations of its owner's first attack. If the owner has no such
  // combo, those of the new action stay as they are.
  const auto* owned =
      owner.m_actionSystem ? owner.m_actionSystem->GetAction<ActionComboAttack>(eActionCommand::Attack01) : nullptr;
  if (owned) combo->attackAnimations = owned->attackAnimations;
  m_actionSystem->AddAction(combo, 0, {});
  AddClassOfAction(*this, *m_actionSystem, "ActionMoveToTarget");
  AddClassOfAction(*this, *m_actionSystem, "ActionWait");
}

void Unit::AddAIController(const std::string& aiFileName) {
  // One tree for each clone: a second call keeps the one already loaded, whatever file it names.
  if (aiFileName.empty() || mAI) return;
  mAI = object().Attach<BTBase>();
  mAI->LoadBT(aiFileName);
}

// The tree of a clone waits while the player's input does.
void Unit::CheckCloneAI() {
  if (!m_clone || !mAI || !m_cloneOwner || !m_cloneOwner->mInput) return;
  const bool waits = m_cloneOwner->mInput->isPause;
  // Acts only when the two states differ, so repeated calls neither restart the tree nor begin the
  // idle animation again.
  if (waits == mAI->IsStop) return;
  if (waits) {
    mAI->StopBT();
    m_aniEvent->PlayAni(eAnimation::Idle01, true, kBackToIdle);
  } else {
    mAI->StartBT();
  }
}

float Unit::PlayCloneAni(int index, eAnimation ani, bool immediate) {
  Unit* clone = GetClone(index);
  if (!clone) return 0;
  // A paused animation would make the play methods return 0 without playing anything.
  clone->m_aniEvent->Resume();
  const float cut = clone->m_aniEvent->GetCutFrameLength(ani);
  const float length = immediate ? clone->PlayAniImmediate(ani) : clone->PlayAni(ani);
  // A cut length, where there is one, wins over that of the clip: 0.6 with a clip of 1.2 gives
  // 0.6, and 0 means that there is none.
  return cut != 0 ? cut : length;
}
// The result is the length for the last clone in the list, or 0 if there are none.
float Unit::PlayAllCloneAni(eAnimation ani) {
  float length = 0;
  for (const Ref<Unit>& clone : m_listClone)
    if (clone) length = clone->PlayAniImmediate(ani);
  return length;
}
