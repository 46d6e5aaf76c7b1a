#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/unit/AniEventFile.h"

class Particles;
class Projectile;

// A projectile that an event fires, and from where.
struct sProjectileInfo {
  Ref<Projectile> projectile;
  std::string boneName = "None";
  Vec3 addedPosition, addedRotation;
  bool attach = false, followParentRot = false, ignoreYAxis = false, notAniEventAtk = false;
  bool useAddRotOnFire = false;
  Vec3 addedRotOnFire;
};
// A particle effect of its own for each event. It waits below the model while it isn't seen.
struct sEffect {
  Ref<Particles> ps;
  std::string boneName;
  Vec3 addedPosition, addedRotation;
  bool attach = false;  // follows its bone
  bool useBoneRot = false, followParentRot = false;
  bool keep = false;     // ends by itself, not with the animation
  bool ignoreY = false;  // lies on the ground
  bool once = false;     // only in the first round of a loop
  bool playAtOnce = false;
  RoutineHandle cr;  // will stop a kept one
};
struct sSndEffect {
  std::string name;  // that the sound manager keeps it by
  float volume = 1;
  bool once = false, playAtOnce = false;
};
struct sVoice {
  eCharacterType CharType = eCharacterType::Character;
  eVOICECHAR VoiceChar{};
  eVOICESUPPORTER VoiceSupporter{};
  eVOICEMONSTER VoiceMonster{};
  int VoiceId = -1;  // -1: any of its variants
  bool playAtOnce = false, once = false;
};
using EffectList = std::vector<std::shared_ptr<sEffect>>;

// An event of an animation as it plays: what the file says, and how far it is. Whoever keeps one shares it; an attack
// that changes it makes its own (AniEvent::CreateEvent).
struct sEvent : sStoredEvent {
  sEvent() = default;
  explicit sEvent(const sStoredEvent& stored) : sStoredEvent(stored), originalAtkRatio(stored.atkRatio) {}

  bool startEvent = false;  // fired, or its window closed, in this play of the state
  float originalAtkRatio = 1;
  bool SkipCheckEvent = false;
  bool PlayCameraSetting = false, PlayCameraShake = false;  // in this play of the state
  int projectileSize = 0;                                   // of the texts; there are two more slots than that
  std::vector<sProjectileInfo> projectiles;
  EffectList effects;
  std::vector<sSndEffect> soundEffs;
  std::vector<sVoice> ArrVoice;
};
using EventList = std::vector<std::shared_ptr<sEvent>>;
