/*
 * Runs an enemy that hangs on a bone of another one, aims at a target and throws off its pieces.
 * Activate points the aim locks at the target, switches them on and puts the pieces back.
 * OnFixedStep watches the parent's HP, or its own without a parent, and launches the pieces once
 * it is low enough. Hits and death stop the aiming, and OnAfterFrame then keeps the saved
 * rotations. The flag m_blowUp guards the launch, and ShowParts and HideParts set it as well.
 */
#include "game/battle/enemy/EnemyParts.h"

#include "engine/animation/RigHelpers.h"
#include "engine/audio/SoundClip.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Shape.h"
#include "engine/render/ModelPart.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/World.h"

REGISTER_CLASS(EnemyParts)
[[maybe_unused]] static const bool registeredPart = RegisterClass<EnemyParts::Part>("Part");

void EnemyParts::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  Base::Init(tableId, type, faceAniControllerPath);
  // Both lists are rebuilt from the objects below, so that a second Init doesn't list anything
  // twice.
  m_aimConsts.clear();
  m_parts.clear();
  for (AimLock* aim : object().BelowAll<AimLock>(true)) m_aimConsts.emplace_back(aim);
  for (Part* part : object().BelowAll<Part>(true)) m_parts.emplace_back(part);

  ActionBase* hit = m_actionSystem->GetAction(eActionCommand::Hit);
  if (!hit) return;
  auto also = [](std::function<void()>& callback, std::function<void()> added) {
    // Wraps the callback that is already there instead of replacing it: the former one runs first,
    // then the added one. An empty former callback is skipped.
    callback = [first = std::move(callback), added = std::move(added)] {
      if (first) first();
      added();
    };
  };
  also(hit->OnStartCallback, Bound(this, &EnemyParts::BeginHit));
  also(hit->OnEndCallback, Bound(this, &EnemyParts::EndHit));
}

void EnemyParts::SetParent(Enemy* parent) {
  Base::SetParent(parent);
  // Without a parent or such a bone, the object stays where it hangs.
  m_parentBone = parent ? parent->aniEvent()->GetBoneByName(boneName) : nullptr;
  if (!m_parentBone) return;
  object().HangUnder(m_parentBone.get());
  Utility::InitTransform(object());
}

void EnemyParts::Activate() {
  Base::Activate();
  // The locks get their sources before they are switched on.
  Retarget();
  ActiveConstraints(true);
  InitParts(false);
  // Makes the launch possible again after an earlier life, or after ShowParts or HideParts.
  m_blowUp = false;
}

void EnemyParts::Deactivate() {
  Base::Deactivate();
  for (const Ref<Part>& part : m_parts)
    if (part) part->object().SwitchOn(false);
}

void EnemyParts::OnDie() {
  Base::OnDie();
  ActiveConstraints(false);
}

// ---- Aiming

void EnemyParts::Retarget() {
  Base::Retarget();
  // SetConstraintsSource only appends, so without this the old target would keep pulling at the
  // aim.
  for (const Ref<AimLock>& aim : m_aimConsts) aim->sources.clear();
  SetConstraintsSource();
}

void EnemyParts::SetConstraintsSource() {
  World* world = World::Current();
  // The heroine stands in while there is no main target. With neither, the locks keep no source.
  Unit* target = mainTarget() ? mainTarget() : world ? world->Player.get() : nullptr;
  if (!target) return;
  for (const Ref<AimLock>& aim : m_aimConsts) aim->sources.push_back({&target->object(), 1});
}

void EnemyParts::ActiveConstraints(bool active) {
  m_activeConsts = active;
  m_listAimRot.clear();
  for (const Ref<AimLock>& aim : m_aimConsts) {
    aim->SwitchOn(active);
    // Saved in the order of m_aimConsts, as OnAfterFrame pairs the two lists by index.
    m_listAimRot.push_back(aim->object().World().rotation);
  }
}

void EnemyParts::LockConstraints(bool locked) {
  m_listAimRot.clear();
  for (const Ref<AimLock>& aim : m_aimConsts) {
    aim->locked = locked;
    aim->turnsX = aim->turnsY = aim->turnsZ = !locked;
    m_listAimRot.push_back(aim->object().World().rotation);
  }
}

void EnemyParts::BeginHit() {
  ActiveConstraints(false);
}
void EnemyParts::EndHit() {
  ActiveConstraints(true);
}

// While they don't aim, they hold the pose in which they stopped.
void EnemyParts::OnAfterFrame() {
  // The base goes first, so that the saved rotations have the last word over what it does.
  Base::OnAfterFrame();
  if (m_activeConsts) return;
  for (std::size_t i = 0; i < m_listAimRot.size() && i < m_aimConsts.size(); ++i)
    if (m_aimConsts[i]) m_aimConsts[i]->object().SetRotation(m_listAimRot[i]);
}

// ---- The pieces that fly off

void EnemyParts::InitParts(bool initChild) {
  for (const Ref<Part>& part : m_parts)
    if (part) part->Init(this);
  auto* child = dynamic_cast<EnemyParts*>(m_child.get());
  // Passes false on, so the reset reaches one child and not that child's own.
  if (initChild && child) child->InitParts(false);
}

void EnemyParts::OnFixedStep() {
  Base::OnFixedStep();
  const Unit& body = m_parent ? *m_parent : *this;
  // The HP percentage must be strictly below blowUpHp: with blowUpHp at 30, 40 percent returns
  // here and 20 percent goes on. The test for maxHp comes before the division, which it keeps from
  // dividing by zero.
  if (m_blowUp || body.maxHp() <= 0 || blowUpHp <= body.curHp() / body.maxHp() * 100) return;
  AddForceToParts(blowUpPower);
  SoundManager& sounds = SoundManager::Instance();
  sounds.PlaySnd(SoundManager::eSoundType::Monster, clipBlowUp.get(),
                 sounds.GetVolume(SoundManager::eSoundType::FX, 1));
  m_blowUp = true;
}

void EnemyParts::AddForceToParts(float force) {
  for (const Ref<Part>& part : m_parts)
    if (part) part->AddForce(object().World().position, force);
}

void EnemyParts::ShowParts() {
  // Keeps OnFixedStep from launching the pieces; hasParts answers false from here on, although
  // they are visible.
  m_blowUp = true;
  for (const Ref<Part>& part : m_parts)
    if (part) part->object().SwitchOn(true);
}

void EnemyParts::HideParts() {
  m_blowUp = true;
  for (const Ref<Part>& part : m_parts)
    if (part) part->object().SwitchOn(false);
}

void EnemyParts::Part::OnCreated() {
  // Remembered because AddForce takes the piece off its parent, and Init has to hang it back.
  m_parent = object().parent();
  m_rigidBody = Own<Body>();
  m_capsuleCol = Own<CapsuleShape>();
  if (!psDestroy) return;
  // The piece plays its own copy, which waits switched off until AddForce.
  m_psDestroy = Copy(*psDestroy);
  m_psDestroy->object().HangUnder(&object(), false);
  Utility::InitTransform(m_psDestroy->object());
  m_psDestroy->object().SwitchOn(false);
}

void EnemyParts::Part::Init(Unit* owner) {
  m_owner = owner;
  object().SwitchOn(true);
  if (m_parent) object().HangUnder(m_parent.get());
  if (m_rigidBody) {
    m_rigidBody->gravityOn = false;
    // While it hangs, the piece follows its parent and not the physics.
    m_rigidBody->kinematic = true;
    m_rigidBody->velocity = {};
  }
  if (m_capsuleCol) m_capsuleCol->trigger = true;
  Utility::InitTransform(object());

  // What colours its owner colours it, too.
  for (const Ref<Material>& material : m_listMtrl) owner->aniEvent()->RemoveMtrl(material.get());
  // The old materials were taken from the owner above; forgetting them here keeps the list equal
  // to what the owner colours.
  m_listMtrl.clear();
  for (ModelPart* mesh : object().BelowAll<ModelPart>(true))
    for (const Ref<Material>& material : mesh->OwnMaterials()) {
      m_listMtrl.push_back(material);
      owner->aniEvent()->AddMtrl(material.get());
    }
  if (!m_psDestroy) return;
  // Takes the effect back, which AddForce left in the world.
  m_psDestroy->object().HangUnder(&object(), false);
  Utility::InitTransform(m_psDestroy->object());
  m_psDestroy->object().SwitchOn(false);
}

void EnemyParts::Part::AddForce(Vec3 originPos, float speed) {
  if (!object().parent()) return;  // it flies already
  object().HangUnder(nullptr);
  if (m_capsuleCol) m_capsuleCol->trigger = false;
  if (m_rigidBody) {
    m_rigidBody->gravityOn = true;
    m_rigidBody->kinematic = false;
    // Flies straight away from the origin: from (0, 0, 0), a piece at (3, 0, 0) with speed 5 gains
    // (5, 0, 0).
    m_rigidBody->AddVelocity(Normalised(object().World().position - originPos) * speed);
  }
  for (const Ref<Material>& material : m_listMtrl)
    if (m_owner) m_owner->aniEvent()->RemoveMtrl(material.get());
  if (!m_psDestroy) return;
  // Let go of the piece, so that the effect stays at the break and doesn't fly along.
  m_psDestroy->object().HangUnder(nullptr);
  m_psDestroy->object().SwitchOn(true);
}
