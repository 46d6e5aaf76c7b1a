#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"
#include "game/battle/BattleEnums.h"

// One animation state of a model, as its event file tells it. Frames are those of the state's clip.
struct sAniInfo {
  std::string stateName;  // a member of eAnimation
  std::string clipName;
  float endFrame = 0;         // of the state's events
  float cutFrame = 0;         // from here on the next action may follow; 0: none
  float timingHoldFrame = 0;  // from here on a held input counts; 0: none
  bool rotateToTarget = false;
};

// A stored event of a state. What it shows and throws stands in texts, which whoever plays the events takes apart.
struct sStoredEvent {
  int id = -1;
  float frame = 0, endFrame = 0;
  float atkEndFrame = 0;  // above 0: armed until then
  float skipFrame = 0;
  float stepForwardDist = 0;
  bool ignoreTarget = false;
  eBehaviour behaviour = eBehaviour::None;
  bool behaviourOnEndAction = false, lastQTEAttack = false, shaking = false, blockEmergencyEvade = false;
  EAttackAttr atkAttr = EAttackAttr::NONE;
  bool isRangeAttack = false;
  eAttackDirection atkDirection = eAttackDirection::Around;
  float atkDirAngle = 0, atkRange = 0, visionRange = 0, atkRatio = 1, pauseFrame = 1.75f;
  eHitDirection hitDir = eHitDirection::None;
  int hitEffectId = 0;
  std::string hitBoxBoneName;
  Vec3 hitBoxPosition, hitBoxRotation, hitBoxSize;
  bool useBoneRot = false;
  Colour startColor, endColor;
  float jumpPower = 0;
  bool fastFall = false, dirJump = false;
  bool UseCameraSetting = false;
  Vec3 CameraDistance;
  Vec2 CameraLookAt;
  bool LookAtPlayerBack = false;
  float SmoothTimeRatio = 1;
  bool KeepCameraSetting = false;
  float FOV = 55;  // the camera's usual one
  float CameraShakingDuration = 0, CameraShakingPower = 1, CameraShakingSpeed = 1;
  std::vector<std::string> projectileTexts, effectTexts;
};

// The event file of a model, taken apart.
struct AniEventFile {
  struct State {
    sAniInfo info;
    std::vector<sStoredEvent> events;
  };
  std::vector<State> states;  // in the file's order

  // False with a reason when the file is damaged; nothing of it is kept then.
  bool Read(std::string_view bytes, std::string& error);
};

// The sounds and voices that belong to the events of a model.
struct AniSoundFile {
  struct Entry {
    int id = 0;
    float frame = 0;
    std::vector<std::string> sounds, voices;
  };
  struct State {
    sAniInfo info;
    std::vector<Entry> entries;
  };
  std::vector<State> states;

  bool Read(std::string_view bytes, std::string& error);
};
