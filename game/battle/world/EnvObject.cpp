/*
 * Runs an object of the level that breaks after a set number of hits, whatever their damage. Init
 * builds its collider, action system, projectile and effects; Activate then makes it whole by
 * resetting the hit count and hiding the effects. OnHit counts until the limit is reached and then
 * goes to Break, which fires, drops, shows the burst and ends in Deactivate. m_curHp is no measure
 * here but a mark: Activate sets it to 1, and OnHit refuses hits once it is 0.
 */
#include "game/battle/world/EnvObject.h"

#include "engine/animation/ObjectMoves.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/audio/SoundClip.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/unit/AniEventTypes.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/Projectile.h"
#include "game/data/FSaveData.h"

REGISTER_CLASS(EnvObject)

constexpr float kMass = 10000;

static void PlaySound(const Ref<SoundClip>& clip) {
  if (clip)
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, clip.get(), FSaveData::Instance().GetSEVolume());
}

// It needs less than a fighter does.
void EnvObject::Init(int, eCharacterType type, const std::string&) {
  ResourceMgr& resources = ResourceMgr::Instance();
  m_attackPower = power;
  m_rigidBody = Own<Body>();
  if (m_rigidBody) m_rigidBody->mass = kMass;
  m_originalMass = kMass;
  MainCollider = Below<UnitCollider>(true);
  if (!MainCollider) MainCollider = object().Attach<UnitCollider>();

  m_actionSystem = object().Attach<ActionSystem>();
  m_actionSystem->Init(this);
  // The actions are handed over only after Init has told the system whose they are.
  m_actionSystem->AddAction(object().BelowAll<ActionBase>(true));
  auto* buffs = object().Attach<CmptBuffDebuff>();
  buffs->Unused = true;
  m_cmptBuffDebuff = buffs;

  m_scale = 1;
  isGrounded = true;
  m_charType = type;
  if (AllDropItemID > 0 || RandomDropItemID > 0) LoadDropItem();
  if (projectile) m_projectile = resources.Instantiate<Projectile>(projectile.get());
  if (psDanger) m_psDanger = resources.Instantiate<Particles>(psDanger.get());
  if (m_psDanger) {
    m_psDanger->object().HangUnder(&object(), false);
    m_psDanger->object().SwitchOn(false);
  }
  // Unlike the danger effect, this one isn't hung below the object; Break puts it in place.
  if (psDead) m_psDead = resources.Instantiate<Particles>(psDead.get());
  if (m_psDead) m_psDead->object().SwitchOn(false);
}

void EnvObject::Activate() {
  Show();
  object().SwitchOn(true);
  m_prevPos = object().World().position;
  if (alwaysKinematic) posOnGround = m_prevPos;
  m_curHp = 1;
  m_curHitCount = 0;
  if (m_psDanger) m_psDanger->object().SwitchOn(false);
  if (m_psDead) m_psDead->object().SwitchOn(false);
  if (DestroyedObj) DestroyedObj->SwitchOn(false);
}

void EnvObject::Deactivate() {
  // Without a DestroyedObj the base class deals with it. With one, the object itself stays, and
  // only its picture is exchanged.
  if (!DestroyedObj) return Base::Deactivate();
  m_curHp = 0;
  // By now the object already refuses hits; without an OriginalObj only the exchange of the
  // pictures is left out.
  if (!OriginalObj) return;
  OriginalObj->SwitchOn(false);
  DestroyedObj->SwitchOn(true);
}

bool EnvObject::OnHit(Unit&, eToExecuteType toExecuteType, AniEventRef, float, bool&, eHitState&, Projectile*, bool) {
  if (m_curHp <= 0) return false;
  ++m_curHitCount;
  // Checked after counting, so the hit that reaches maxHitCount breaks it, and with a maxHitCount
  // of 0 the first one does.
  if (IsOverHit()) {
    Break(toExecuteType);
    return true;
  }
  PlaySound(sndOnHit);
  // The product is cut to a whole number: 5 hits at 0.7 give 3.5, so the danger shows from the
  // third hit on.
  if (m_psDanger && m_curHitCount >= static_cast<int>(dangerPercentage * static_cast<float>(maxHitCount)))
    m_psDanger->object().SwitchOn(true);
  ShakeOver(object(), {0.15f, 0.15f, 0.15f}, 0.2f);
  return true;
}

void EnvObject::Break(eToExecuteType toExecuteType) {
  PlaySound(sndDie);
  if (m_projectile) m_projectile->Fire(this, toExecuteType, std::make_shared<sEvent>(), {}, this, -1);
  if (AllDropItemID > 0 || RandomDropItemID > 0) DropItem();
  if (m_psDead) {
    SceneObject& burst = m_psDead->object();
    burst.SetPosition(burst.World().position + object().World().position);
    burst.SetRotation(object().World().rotation);
    burst.SwitchOn(true);
    EffectManager::Instance().RegisterStopEff(m_psDead.get(), nullptr);
  }
  // Comes last, since the shot, the drops and the burst are made from an object that still counts
  // as whole.
  Deactivate();
}

void EnvObject::DropItem() {
  Base::DropItem();
  DropGroup(AllDropItemID, AllDropItemValue, false);
  DropGroup(RandomDropItemID, RandomItemValue, true);
}
