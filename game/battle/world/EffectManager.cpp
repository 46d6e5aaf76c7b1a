/*
 * Plays effects from a stock of instances and takes them back when their time is over. An entry
 * found by id and type names its instances, and a play borrows an idle one, or a busy one if none
 * is idle. It cancels the routine still waiting on that instance, puts it into place, starts it
 * and lets a new routine park it later. CrStop holds this one routine for each instance, whether
 * it waits or flies. Effects owned by others use the same parking through the RegisterStop
 * methods, but aren't in the stock.
 */
#include "game/battle/world/EffectManager.h"

#include <algorithm>

#include "engine/animation/Clip.h"
#include "engine/base/Random.h"
#include "engine/effects/Particles.h"
#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(EffectManager)
REGISTER_CLASS(ConnectCommonEffect)

// ---- Playing. EffectManager_Load.cpp makes the instances.

const EffectManager::sEffInfo* EffectManager::Find(int tableId, eType type) const {
  for (const sEffInfo& info : mListEffInfo)
    if (info.id == tableId && info.type == type) return &info;
  return nullptr;
}
// A missing kind falls back to the normal hit of the same id, so a unit's play can show something
// even if the table has no row for that kind.
const EffectManager::sEffInfo* EffectManager::FindOrNormalHit(int tableId, eType type) const {
  const sEffInfo* info = Find(tableId, type);
  return info ? info : Find(tableId, eType::Each_Monster_Normal_Hit);
}

// None takes the first living instance, whatever its state. Active answers null if none is
// switched on, while Deactive falls back to a random busy one. The pointer leads into
// mListParticle and is good only until that list changes.
EffectManager::sParticleInfo* EffectManager::GetParticleInfoOrNull(const std::string& name,
                                                                   eParticleFindType findType) {
  std::vector<sParticleInfo*> found;
  for (sParticleInfo& instance : mListParticle) {
    if (instance.Name != name || !instance.Particle) continue;
    const bool active = instance.Particle->object().ownSwitch();
    if (findType == eParticleFindType::None || active == (findType == eParticleFindType::Active)) return &instance;
    found.push_back(&instance);
  }
  // All are busy: one of them starts anew in another place.
  if (found.empty() || findType == eParticleFindType::Active) return nullptr;
  return found[Random::Whole(0, static_cast<int>(found.size()))];
}

// Starts nothing and reserves nothing: the next play may pick the same instance.
Particles* EffectManager::GetEffectOrNull(int tableId, eType type) {
  const sEffInfo* info = Find(tableId, type);
  const sParticleInfo* instance = info ? GetParticleInfoOrNull(info->name, eParticleFindType::Deactive) : nullptr;
  return instance ? instance->Particle.get() : nullptr;
}

// Starts what stands in its place already, with its sound and all that belongs to it.
float EffectManager::Start(const sEffInfo& info, sParticleInfo& instance) {
  Particles& particles = *instance.Particle;
  particles.object().SwitchOn(false);  // a busy one begins anew
  particles.object().SwitchOn(true);
  particles.Play();

  const World* world = World::Current();
  if (world && world->InGameCamera && info.CameraAni)
    world->InGameCamera->PlayAnimation(info.CameraAni.get(), nullptr, false);
  if (!info.sndName.empty())
    SoundManager::Instance().PlaySnd(static_cast<SoundManager::eSoundType>(info.sndMixerIndex), info.sndName,
                                     FSaveData::Instance().GetSEVolume());
  if (world && world->UIPlay) world->UIPlay->m_screenEffect->PlayConnectCommonEffect(info.id);
  // Read from the instance and not from the entry, so that a length set just before by Play is the
  // one answered.
  return particles.duration;
}

float EffectManager::Play(Unit* parent, int tableId, eType type, float endTime, bool skipRegistStop, bool keepOnDie) {
  const sEffInfo* info = parent ? FindOrNormalHit(tableId, type) : nullptr;
  sParticleInfo* instance = info ? GetParticleInfoOrNull(info->name, eParticleFindType::Deactive) : nullptr;
  if (!instance) return 0;
  // The routine of the previous play would otherwise park the instance in the middle of this one.
  Utility::StopRoutine(*this, instance->CrStop);
  Particles& particles = *instance->Particle;
  // This changes the instance itself, which later plays share. UpdateStop gives the entry's
  // original length back at the end.
  if (endTime > 0) particles.duration = endTime;

  SceneObject& effect = particles.object();
  SceneObject* bone = info->attach.empty() ? nullptr : parent->aniEvent()->GetBoneByName(info->attach);
  // A following effect takes its added position and rotation relative to the bone or unit and
  // moves along. Any other is placed once in the world and stays behind when the unit walks on.
  if (info->follow) {
    effect.HangUnder(bone ? bone : &parent->object(), false);
    effect.SetLocal({info->addedPos, Euler(info->addedRot), Vec3::One()});
  } else {
    effect.HangUnder(nullptr);
    // The template's own offset counts only without a bone. The offsets are added along the
    // world's axes and don't turn with the unit.
    effect.SetPosition(bone ? bone->World().position + info->addedPos
                            : parent->object().World().position + info->originalPos + info->addedPos);
    // Angles are added axis by axis: a unit at a yaw of 90 with 0 from the template and 45 from
    // the table gives 135.
    effect.SetRotation(Euler(EulerAngles(parent->object().local().rotation) + info->originalRot + info->addedRot));
  }
  const float duration = Start(*info, *instance);
  // Whoever skips this must stop the effect and restore its length.
  if (!skipRegistStop) StopInTime(*info, *instance, parent, keepOnDie);
  return duration;
}

// The other plays ask for exactly that kind, and put the effect into its place themselves.
template <class F>
float EffectManager::PlayAlone(int tableId, eType type, F place) {
  // No fallback to the normal hit here: an unknown kind plays nothing and answers 0.
  const sEffInfo* info = Find(tableId, type);
  sParticleInfo* instance = info ? GetParticleInfoOrNull(info->name, eParticleFindType::Deactive) : nullptr;
  if (!instance) return 0;
  Utility::StopRoutine(*this, instance->CrStop);
  place(instance->Particle->object());
  const float duration = Start(*info, *instance);
  // Without a unit, only the time ends the effect, not a death or the end of the game.
  StopInTime(*info, *instance, nullptr, false);
  return duration;
}
float EffectManager::Play(Vec3 pos, int tableId, eType type) {
  return PlayAlone(tableId, type, [&](SceneObject& effect) { effect.SetPosition(pos); });
}
float EffectManager::Play(int tableId, eType type) {
  return PlayAlone(tableId, type, [](SceneObject&) {});
}
float EffectManager::Play(SceneObject* parent, int tableId, eType type) {
  return PlayAlone(tableId, type, [&](SceneObject& effect) {
    effect.HangUnder(parent, false);
    effect.SetLocal({});
  });
}

float EffectManager::Play(Unit* startUnit, Unit* target, int tableId, eType type, int endEffectId,
                          eType endEffectType) {
  const sEffInfo* info = startUnit && target ? Find(tableId, type) : nullptr;
  sParticleInfo* instance = info ? GetParticleInfoOrNull(info->name, eParticleFindType::Deactive) : nullptr;
  if (!instance) return 0;
  Utility::StopRoutine(*this, instance->CrStop);
  const float duration = Start(*info, *instance);
  // The flight takes the place of the stop routine and parks the effect itself. As it sits in
  // CrStop, a new play of this instance or StopAll breaks it off. The duration answered is that of
  // the particles, not of the flight.
  Run(Fly(instance->Particle, startUnit, target, info->originalPSDuration, endEffectId, endEffectType),
      instance->CrStop);
  return duration;
}

// Away from its target and upwards at first; within half a second it bends towards it.
Routine EffectManager::Fly(Ref<Particles> particles, Ref<Unit> startUnit, Ref<Unit> target, float duration,
                           int endEffectId, eType endEffectType) {
  constexpr float kSpeed = 25;
  particles->object().SetPosition(startUnit->GetCenterPos());
  const Vec3 launch = Normalised(startUnit->object().World().position - target->object().World().position + Vec3::Up());
  // The references are tested anew in each step, because the effect or its target may vanish
  // during the flight.
  for (float t = 0; particles && target;) {
    SceneObject& effect = particles->object();
    if (!effect.ownSwitch()) {
      effect.SwitchOn(true);
      particles->Play();
    }
    t += 2 * Clock::kStepTime;
    // Both directions have length 1, so they weigh the same after a quarter of a second, when t
    // and the share are 0.5.
    const float share = SmoothStep(0, 1, t);
    const Vec3 centre = target->GetCenterPos(), way = Normalised(centre - effect.World().position);
    effect.SetRotation(LookRotation(way));
    effect.SetPosition(effect.World().position +
                       Normalised(launch * (1 - share) + way * share) * (kSpeed * Clock::kStepTime));
    const float reach = target->MainCollider ? target->MainCollider->radius() : 0;
    // Nothing counts as a hit before the turn is complete, even at close range. The distance
    // covered in one step is the least reach, or the effect could jump to and fro across a small
    // target.
    if (share >= 1 && Distance(effect.World().position, centre) <= std::max(reach, kSpeed * Clock::kStepTime)) break;
    co_yield NextStep();
  }
  if (!particles) co_return;
  Park(*particles, nullptr);
  particles->duration = duration;
  // The end effect shows only if the target is still there. A flight that lost it just parks.
  if (target && endEffectId > 0) Play(target.get(), endEffectId, endEffectType);
}

// ---- Stopping

void EffectManager::Park(Particles& particles, SceneObject* parent) {
  particles.object().HangUnder(parent);
  particles.object().SwitchOn(false);
}

void EffectManager::StopInTime(const sEffInfo& info, sParticleInfo& instance, Unit* parent, bool keepOnDie) {
  if (instance.Particle->loops) return;  // until somebody stops it
  // Whether there was a parent is passed on its own, since a reference that has become empty can't
  // tell a lost unit from none.
  Run(UpdateStop(instance.Particle, parent, parent != nullptr, keepOnDie, info.originalPSDuration), instance.CrStop);
}
Routine EffectManager::UpdateStop(Ref<Particles> particles, Ref<Unit> parent, bool withParent, bool keepOnDie,
                                  float duration) {
  if (withParent) {
    // The length is read in every step, so a change during the play still counts. Without a parent
    // it is read once, before the wait.
    for (float time = 0; particles && time < particles->duration; time += Clock::kStepTime) {
      const World* world = World::Current();
      if (!world || world->IsEndGame) break;
      // With keepOnDie the effect outlasts its unit, but the end of the game still stops it.
      if (!keepOnDie && (!parent || parent->curHp() <= 0 || !parent->IsActivate())) break;
      co_yield NextStep();
    }
  } else {
    co_yield Seconds(particles->duration);
  }
  if (!particles) co_return;
  Park(*particles, nullptr);
  particles->duration = duration;
}

void EffectManager::StopEffImmediate(int effId, eType type, SceneObject* parent) {
  const sEffInfo* info = Find(effId, type);
  // Takes the first instance that is switched on. If several of this name are playing, the others
  // go on.
  const sParticleInfo* instance = info ? GetParticleInfoOrNull(info->name, eParticleFindType::Active) : nullptr;
  if (!instance) return;
  Park(*instance->Particle, parent);
  instance->Particle->duration = info->originalPSDuration;
  const World* world = World::Current();
  if (info->CameraAni && world && world->InGameCamera) world->InGameCamera->StopAni();
}
void EffectManager::StopEffImmediate(Particles* ps, SceneObject* parent, const std::function<void()>& endCallback) {
  if (ps) Park(*ps, parent);
  // The callback runs even if there is no effect to stop.
  if (endCallback) endCallback();
}

void EffectManager::StopAll() {
  for (sParticleInfo& instance : mListParticle) {
    // Waiting routines go first, so that none acts on an instance after this. The instances stay
    // in the list and can be played again.
    Utility::StopRoutine(*this, instance.CrStop);
    if (instance.Particle) instance.Particle->object().SwitchOn(false);
  }
}
void EffectManager::StopAllByParent(const SceneObject* parent) {
  for (sParticleInfo& instance : mListParticle) {
    // Only effects directly below the parent count. One hung on a bone has that bone as its parent
    // and isn't found through the unit.
    if (!instance.Particle || instance.Particle->object().parent() != parent) continue;
    Utility::StopRoutine(*this, instance.CrStop);
    instance.Particle->object().SwitchOn(false);
  }
}

void EffectManager::Detach(Unit*, int tableId, eType type) {
  const sEffInfo* info = FindOrNormalHit(tableId, type);
  const sParticleInfo* instance = info ? GetParticleInfoOrNull(info->name, eParticleFindType::Deactive) : nullptr;
  if (instance) instance->Particle->object().HangUnder(nullptr);
}
void EffectManager::ChangeDuration(int tableId, eType type, float duration) {
  const sEffInfo* info = FindOrNormalHit(tableId, type);
  // The search is the same as that of a play, so with an idle instance at hand the next play gets
  // the one changed here. An end time given to that play overrides the value.
  const sParticleInfo* instance = info ? GetParticleInfoOrNull(info->name, eParticleFindType::Deactive) : nullptr;
  if (instance) instance->Particle->duration = duration;
}

// ---- Effects of others

void EffectManager::RegisterStopEff(sEffect& eff, SceneObject* parent) {
  if (!eff.ps) return;
  // The handle in eff lets a new registration replace the old timer instead of adding a second
  // one.
  Utility::StopRoutine(*this, eff.cr);
  Unit* unit = parent ? parent->Above<Unit>(true) : nullptr;
  if (unit)
    Run(StopWithUnit(eff.ps, parent, unit), eff.cr);
  else
    Run(StopLater(eff.ps, parent, parent != nullptr, eff.ps->duration, {}), eff.cr);
}
Routine EffectManager::StopWithUnit(Ref<Particles> particles, Ref<SceneObject> parent, Ref<Unit> unit) {
  // Time is counted in the unit's own steps, so the effect lasts longer if the unit's time runs
  // slower.
  for (float time = 0; particles && unit && time < particles->duration; time += unit->fixedDeltaTime())
    co_yield NextStep();
  if (particles && parent) Park(*particles, parent.get());
}

void EffectManager::RegisterStopEff(Particles* ps, SceneObject* parent, std::function<void()> endCallback) {
  if (ps) RegisterStopEffByDuration(ps, parent, ps->duration, std::move(endCallback));
}
void EffectManager::RegisterStopEffByDuration(Particles* ps, SceneObject* parent, float duration,
                                              std::function<void()> endCallback) {
  // No handle is kept, so each call adds a timer of its own that can't be called back.
  if (ps) Run(StopLater(ps, parent, parent != nullptr, duration, std::move(endCallback)));
}
Routine EffectManager::StopLater(Ref<Particles> particles, Ref<SceneObject> parent, bool withParent, float duration,
                                 std::function<void()> endCallback) {
  co_yield Seconds(duration);
  // In this case the callback doesn't run either. If only the particles are gone, it still does.
  if (withParent && !parent) co_return;  // it went with its parent's scene
  StopEffImmediate(particles.get(), parent.get(), endCallback);
}

void EffectManager::RegisterStopEffAtOwnerDie(Particles* ps, Unit* owner) {
  if (ps && owner) Run(StopAtOwnerDie(ps, owner));
}
Routine EffectManager::StopAtOwnerDie(Ref<Particles> particles, Ref<Unit> owner) {
  while (particles && owner && owner->curHp() > 0) {
    // The effect hides and shows together with its owner's mesh. The comparison avoids switching
    // it in every step.
    if (particles->object().ownSwitch() != owner->IsShowMesh) particles->object().SwitchOn(owner->IsShowMesh);
    co_yield NextStep();
  }
  if (particles) particles->object().SwitchOn(false);
}

// ---- Effects of the screen

void ConnectCommonEffect::OnCreated() {
  Effect->SwitchOn(false);
}
void ConnectCommonEffect::Play() {
  // Switching off first makes an effect that is still showing begin again.
  Effect->SwitchOn(false);
  Effect->SwitchOn(true);
  if (auto* particles = Effect->Below<Particles>()) EffectManager::Instance().RegisterStopEff(particles, nullptr);
}
