/*
 * Finds the units and weapons that a scene's timeline moves or switches, hangs them under the
 * scene's own objects and later puts them back. BindingActors matches tracks to slots by name and
 * lists the used slots in m_listActor, on which all the later steps work. The order matters: bind,
 * remember the poses, hang up, keep in place during the scene, give back. The slots are held by
 * pointer, so the two slot lists must not change while a scene runs.
 */
#include "engine/animation/CameraDriver.h"
#include "engine/animation/StatePlayer.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Text.h"
#include "engine/render/SceneCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/AttachObject.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"

using Kind = TrackOutput::Kind;

static bool InLobby() {
  return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby;
}
static bool OnTitle() {
  return AppMgr::Instance().SceneType == AppMgr::eSceneType::Title;
}
static eSTAGETYPE Stage() {
  const World* world = World::Current();
  return world ? world->StageType : eSTAGETYPE::STAGE_NONE;
}

// Whom the names that begin with "player" and "weapon" mean.
Player* Director::Heroine() const {
  // The lobby has no heroine, so slots named after her stay empty there. In the arena she is the
  // scene's owner, and null if that owner is no Player.
  if (InLobby()) return nullptr;
  if (Stage() == eSTAGETYPE::STAGE_PVP) return dynamic_cast<Player*>(Owner.get());
  World* world = World::Current();
  return world ? world->Player.get() : nullptr;
}

// ---- Binding

// The slot whose number follows the track's default name.
static Director::sActorInfo* SlotOf(std::vector<Director::sActorInfo>& slots, const std::string& track,
                                    const std::string& defaultName) {
  // Number "0" stands for the bare name, "Animation Track". Any other number is added just as it
  // is written, so " (1)" matches "Animation Track (1)", with the space and brackets coming from
  // the slot.
  for (Director::sActorInfo& slot : slots)
    if (track == (slot.trackNumber == "0" ? defaultName : defaultName + slot.trackNumber)) return &slot;
  return nullptr;
}

void Director::BindingActors() {
  // Emptied even when there is no timeline, so that actors of an earlier play aren't hung up
  // again.
  m_listActor.clear();
  if (!m_timeline) return;
  // Animation and activation tracks count separately, so a clone that is moved by one track and
  // switched by another gets the same number in both, if the tracks come in the same order.
  ActorCounts moved{0, 1}, switched{0, 1};
  for (TrackOutput& track : m_timeline->outputs) {
    if (track.name == TrackOutput::kCameraName) {
      SceneCamera* camera = SceneCamera::Main();
      if (auto* driver = camera ? camera->Own<CameraDriver>() : nullptr) track.Bind(driver);
    } else if (track.name.find("Animation Track") != std::string::npos) {
      BindAnimation(track, moved);
    } else if (track.name.find("Activation Track") != std::string::npos) {
      BindActivation(track, switched);
    } else if (track.kind == Kind::Sound && !OnTitle()) {
      // One clip that is kept compressed in memory is enough to send the whole track to the music
      // source; the others go to the effects source.
      const bool music = std::ranges::any_of(track.clips, [](const TrackClip& clip) {
        return clip.sound && clip.sound->loading() == SoundClip::Loading::CompressedInMemory;
      });
      SoundManager& sounds = SoundManager::Instance();
      track.Bind(music ? sounds.DirectorBGMSrc() : sounds.DirectorFXSrc());
    }
  }
}

static SceneObject* ObjectOf(const Ref<StatePlayer>& player) {
  return player ? &player->object() : nullptr;
}
static SceneObject* BodyOf(const Unit* unit) {
  return unit && unit->aniEvent() ? &unit->aniEvent()->object() : nullptr;
}
static SceneObject* FaceOf(const Unit* unit) {
  return unit && unit->aniEvent() ? ObjectOf(unit->aniEvent()->aniFace()) : nullptr;
}

void Director::BindAnimation(TrackOutput& track, ActorCounts& counts) {
  sActorInfo* actor = SlotOf(listAnimationActorInfo, track.name, "Animation Track");
  if (!actor || actor->prefabName.empty()) return;
  SceneObject* bound = FindActor(*actor, counts, true);
  // Listed even if there is nothing to bind, because FindActor may still have found a unit that
  // has to be hung up and given back.
  m_listActor.push_back(actor);
  if (bound) track.Bind(bound);
}

void Director::BindActivation(TrackOutput& track, ActorCounts& counts) {
  sActorInfo* actor = SlotOf(listActivationActorInfo, track.name, "Activation Track");
  if (!actor || actor->prefabName.empty()) return;
  FindActor(*actor, counts, false);
  m_listActor.push_back(actor);
  if (actor->unit)
    track.Bind(&actor->unit->object());
  else if (actor->attachObj)
    track.Bind(&actor->attachObj->object());
}

// Fills the slot with its unit or weapon, and gives what an animation moves of it.
SceneObject* Director::FindActor(sActorInfo& actor, ActorCounts& counts, bool animated) {
  // The slots outlive a play, so what the last one found is cleared before the search.
  actor.unit = nullptr;
  actor.attachObj = nullptr;
  actor.originalParent = nullptr;
  actor.isEnemy = false;
  const std::string& name = actor.prefabName;
  const Player* player = Heroine();

  // Face and accessory exist only for animation tracks. In an activation track these names fall
  // through to FindNamed. The slot holds the whole heroine even when only a part of her is bound.
  if (name == "player" || (animated && (name == "player_face" || name == "player_acc"))) {
    actor.unit = Heroine();
    if (name == "player") return BodyOf(player);
    if (name == "player_face") return FaceOf(player);
    return player && player->aniEvent() ? ObjectOf(player->aniEvent()->AniAcc) : nullptr;
  }
  if (name == "player_clone") {
    // Each such track takes the next clone, in the order of the timeline.
    if (!InLobby()) actor.unit = player ? player->GetClone(counts.clones++) : nullptr;
    return BodyOf(actor.unit.get());
  }
  if (name == "weapon_r" || name == "weapon_l") {
    const bool right = name == "weapon_r";
    if (player) actor.attachObj = right ? player->GetCurrentRWeaponOrNull() : player->GetCurrentLWeaponOrNull();
    if (!actor.attachObj) return nullptr;
    SceneObject& weapon = actor.attachObj->object();
    // Kept for GiveBackPlace, which hangs the weapon back here.
    actor.originalParent = weapon.parent();
    // The right weapon may have an animated part below it, which is then bound in its place; the
    // left one is bound as a whole.
    auto* moving = right ? weapon.Below<StatePlayer>(true) : nullptr;
    return moving ? &moving->object() : &weapon;
  }
  if (name == "unit_weapon" || name == "unit_weapon_clone") return FindUnitWeapon(actor, counts, animated);
  return FindNamed(actor, animated);
}

SceneObject* Director::FindUnitWeapon(sActorInfo& actor, ActorCounts& counts, bool animated) {
  const Player* player = Heroine();
  if (!player) return nullptr;
  // An animation of "unit_weapon" means number 0 and leaves the counter alone. The other uses take
  // the next number.
  const int number = animated && actor.prefabName == "unit_weapon" ? 0 : counts.unitWeapons++;
  actor.unit = player->GetCurrentUnitWeaponCloneOrNull(number);
  // A unit without an AniEvent can't be animated, but it stays in the slot and is still hung up.
  if (!actor.unit || (animated && actor.unit->withoutAniEvent)) return nullptr;
  actor.unit->object().SwitchOn(true);
  return BodyOf(actor.unit.get());
}

// An enemy by the name of its template, or with "_face" behind it only its face.
SceneObject* Director::FindNamed(sActorInfo& actor, bool animated) {
  if (animated && Stage() == eSTAGETYPE::STAGE_SPECIAL) return nullptr;
  // Instances carry "(Clone)" behind the template's name, and case is ignored. For "Wolf_face" the
  // body would be "wolf_face(clone)" and the face "wolf(clone)"; for plain "Wolf" both are
  // "wolf(clone)", and the body is tested first.
  const std::string body = LowerCase(actor.prefabName) + "(clone)";
  const std::string face = Replaced(LowerCase(actor.prefabName), "_face", "") + "(clone)";
  // The owner comes first, so it wins over an enemy of the same template.
  std::vector<Ref<Unit>> candidates{Owner};
  const World* world = World::Current();
  if (world && world->EnemyMgr)
    candidates.insert(candidates.end(), world->EnemyMgr->listEnemy().begin(), world->EnemyMgr->listEnemy().end());

  for (const Ref<Unit>& candidate : candidates) {
    if (!candidate) continue;
    std::string name = LowerCase(candidate->object().name);
    // For activation tracks "wolf_aos(clone)" counts as "wolf(clone)" too.
    if (!animated) name = Replaced(name, "_aos", "");
    if (name == body) {
      actor.unit = candidate;
      // Tells GiveBackActors to bring back the enemy layer and the shadow. A face alone doesn't
      // set it, as its unit keeps both.
      actor.isEnemy = true;
      Utility::SetLayer(&candidate->object(), eLayer::Default, true, +eLayer::Wall);
      if (animated) candidate->ShowShadow(false);
      return BodyOf(candidate.get());
    }
    if (!animated || name != face) continue;
    actor.unit = candidate;
    SceneObject* bound = FaceOf(candidate.get());
    // An enemy without a face lets the search go on to the next one of its name, but the owner
    // ends it either way.
    if (bound || candidate == Owner) return bound;
  }
  return nullptr;
}

Unit* Director::GetUnitOrNullByName(const std::string& name) const {
  // The name must match the slot's exactly, with its case. Slots that found no unit are passed
  // over.
  for (const sActorInfo* actor : m_listActor)
    if (actor->unit && actor->prefabName == name) return actor->unit.get();
  return nullptr;
}

// ---- Placing

// What is hung up: the unit, only its body, or the weapon.
SceneObject* Director::HungObject(const sActorInfo& actor) const {
  // Hanging up and giving back both ask here, so moveToParentOnlyAniEvent must not change during a
  // scene, or another object would be returned than was taken.
  if (!actor.unit) return actor.attachObj ? &actor.attachObj->object() : nullptr;
  SceneObject* body = moveToParentOnlyAniEvent ? BodyOf(actor.unit.get()) : nullptr;
  return body ? body : &actor.unit->object();
}

void Director::RememberPoses() {
  // Done for all actors before the first is hung up: a unit can stand in two slots, and the second
  // would otherwise record its place within the scene.
  for (sActorInfo* actor : m_listActor) {
    const SceneObject* hung = HungObject(*actor);
    if (!actor->parent || !hung) continue;
    // The unit's own pose in the world is kept even if only its body is hung up, since
    // SetInitialPosition later needs that one. The local place is that of the hung object.
    const Place& place = actor->unit ? actor->unit->object().World() : hung->World();
    actor->originalPos = place.position;
    actor->originalRot = place.rotation;
    actor->originalPlace = hung->local();
  }
}

void Director::HangActors() {
  for (sActorInfo* actor : m_listActor) {
    if (actor->unit) {
      // Applies to units without a parent as well, so that physics and collisions don't disturb
      // what the timeline moves.
      actor->unit->SetKinematicRigidBody(true, false);
      actor->unit->IgnoreCollision();
    }
    SceneObject* hung = HungObject(*actor);
    if (!actor->parent || !hung) continue;
    hung->HangUnder(actor->parent.get(), false);
    hung->SetLocal({});
  }
}

// What one was doing when the scene began may still move it.
void Director::KeepActors() {
  for (sActorInfo* actor : m_listActor) {
    SceneObject* hung = actor->parent ? HungObject(*actor) : nullptr;
    if (hung) hung->SetLocal({});
  }
}

void Director::GiveBackActors() {
  const World* world = World::Current();
  // On the title, in the lobby and after the battle's end the bodies stay kinematic and without
  // collisions.
  const bool fights = !OnTitle() && !InLobby() && !(world && world->IsEndGame);
  for (sActorInfo* actor : m_listActor) {
    Unit* unit = actor->unit.get();
    if (unit && fights) {
      unit->SetGroundedRigidBody();
      unit->RestoreCollision();
    }
    if (unit && actor->isEnemy) {
      unit->ShowShadow(true);
      Utility::SetLayer(&unit->object(), eLayer::Enemy, true, +eLayer::Wall);
    }
    if (actor->parent) GiveBackPlace(*actor);
  }
}

void Director::GiveBackPlace(sActorInfo& actor) const {
  SceneObject* hung = HungObject(actor);
  if (!hung) return;
  Unit* unit = actor.unit.get();
  if (!unit) {  // back into the hand, which has moved since
    hung->HangUnder(actor.originalParent.get());
    if (backToActorOriginalPos) hung->SetLocal(actor.originalPlace);
    return;
  }
  // An activation track may have left the unit switched off. Clones are left as they are.
  if (!unit->isClone()) unit->object().SwitchOn(true);
  if (hung == &unit->object()) {
    hung->HangUnder(nullptr);
    // Hanging up replaced the scale along with the local place, so it is set again.
    hung->SetLocalScale(actor.originalPlace.scale);
  } else {
    // Only the body was taken: it goes back to the middle of its unit, and the unit itself is
    // moved below.
    hung->HangUnder(&unit->object(), false);
    hung->SetLocal({{}, {}, actor.originalPlace.scale});
  }
  if (backToActorOriginalPos) unit->SetInitialPosition(actor.originalPos, actor.originalRot);
}
