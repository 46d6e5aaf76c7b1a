#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "game/battle/unit/AniEventFile.h"

class Particles;
class Projectile;

struct sProjectileInfo {
  Ref<Projectile> projectile;
  std::string boneName = "None";
  Vec3 addedPosition, addedRotation;
  bool attach = false, followParentRot = false, ignoreYAxis = false, notAniEventAtk = false;
  bool useAddRotOnFire = false;
  Vec3 addedRotOnFire;
};
struct sEffect {
  Ref<Particles> ps;
  std::string boneName;
  Vec3 addedPosition, addedRotation;
  bool attach = false, useBoneRot = false, followParentRot = false, keep = false, ignoreY = false, once = false;
  bool playAtOnce = false;
};
struct sSndEffect {
  std::string name;
  float volume = 1;
  bool once = false, playAtOnce = false;
};
struct sVoice {
  int VoiceId = -1;
  bool playAtOnce = false, once = false;
};

// An event of an animation as it plays: what the file says, and how far it is.
struct sEvent : sStoredEvent {
  sEvent() = default;
  explicit sEvent(const sStoredEvent& stored) : sStoredEvent(stored), originalAtkRatio(stored.atkRatio) {}

  bool startEvent = false;  // fired, or its window closed, in this play of the state
  float originalAtkRatio = 1;
  bool SkipCheckEvent = false;
  bool PlayCameraSetting = false, PlayCameraShake = false;
  std::vector<sProjectileInfo> projectileSlots;
  std::vector<sEffect> effectSlots;
  std::vector<sSndEffect> soundEffs;
  std::vector<sVoice> ArrVoice;
};
using EventList = std::vector<std::shared_ptr<sEvent>>;
