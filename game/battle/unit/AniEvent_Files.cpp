/*
 * Turns the parsed event and sound files of a model into playable events, and builds single events
 * for attacks made in code. Loading goes from the binary file to the states, and from the
 * comma-separated texts of each event to projectiles and particle objects, which are created at
 * once and reused on each play. Sounds come from a second file and are attached to events that
 * already exist, so the event file has to be loaded first. Damaged texts are logged and passed
 * over one by one, while a damaged binary file is refused as a whole.
 */
#include <cmath>

#include "engine/animation/Clip.h"
#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/effects/Particles.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/Projectile.h"
#include "game/rules/GameSupport.h"

// Commas part the fields and bars part the numbers inside a field, so a vector such as "0|1|0"
// survives this split as one field.
static std::vector<std::string> FieldsOf(std::string_view text) {
  return Split(Replaced(std::string(text), "/Resources.AssetBundle/", ""), ',');
}
static bool IsTrue(const std::vector<std::string>& fields, std::size_t index) {
  // A field that the text doesn't have counts as false, which lets shorter texts leave out their
  // last flags. Only the exact spelling "True" is true.
  return index < fields.size() && fields[index] == "True";
}
// "x|y|z"
static bool ToVector(const std::string& text, Vec3& vector) {
  std::vector<std::string> parts = Split(text, '|');
  // Parsing stops at the first bad number, so "1|a|3" may leave x changed. The callers here drop
  // the vector when this returns false.
  return parts.size() == 3 && ToNumber(parts[0], vector.x) && ToNumber(parts[1], vector.y) &&
         ToNumber(parts[2], vector.z);
}

bool AniEvent::LoadEvent(const DataAsset* aniEventFile, const DataAsset* aniSndEventFile) {
  if (!aniEventFile) return false;
  // This has to come first, as the sounds are looked up by state name among the states it makes.
  // The result of LoadEvent tells only that there was an event asset; damage in it is logged.
  LoadEventFileFromBinary(aniEventFile->content);
  if (aniSndEventFile) LoadSndEventFileFromBinary(aniSndEventFile->content);
  return true;
}

bool AniEvent::LoadEventFileFromBinary(std::string_view bytes) {
  AniEventFile file;
  std::string error;
  // The file is parsed completely before anything is torn down, so the states loaded earlier stay
  // in use when the new file is damaged.
  if (!file.Read(bytes, error)) {
    LogError(m_path + ".bytes: " + error);
    return false;
  }
  StopAni(m_curAniType);
  // The objects are reached through the events, so they must be removed before the list is
  // cleared.
  for (const sState& state : m_dicAniEvent) RemoveObjects(state.events);
  m_dicAniEvent.clear();
  m_current = nullptr;
  for (AniEventFile::State& stored : file.states) {
    sState& state = m_dicAniEvent.emplace_back();
    state.info = std::move(stored.info);
    for (const sStoredEvent& storedEvent : stored.events) {
      auto event = std::make_shared<sEvent>(storedEvent);
      // Comes after the stored values were copied into the event, because the projectile texts
      // overwrite some of them.
      LoadProjectiles(*event);
      for (const std::string& text : event->effectTexts)
        LoadEffect(*event->effects.emplace_back(std::make_shared<sEffect>()), text);
      state.events.push_back(std::move(event));
    }
  }
  InitTransform();
  m_curAniClip = GetAniClip(eAnimation::Idle01);
  return true;
}

void AniEvent::RemoveObjects(const EventList& events) {
  for (const std::shared_ptr<sEvent>& event : events) {
    // Effects that have played no longer hang below the model, since PlayEventParticles detaches
    // them; hence each is removed by itself.
    for (const std::shared_ptr<sEffect>& effect : event->effects)
      if (effect->ps) Remove(&effect->ps->object());
    for (const sProjectileInfo& slot : event->projectiles)
      if (slot.projectile) Remove(&slot.projectile->object());
  }
}

// Two more slots than texts: they repeat the last one, for shots that follow each other faster than they land.
void AniEvent::LoadProjectiles(sEvent& event) {
  // Counts the texts, not the slots made below.
  event.projectileSize = static_cast<int>(event.projectileTexts.size());
  // Leaving here also keeps size() - 1 below from wrapping around for an empty list.
  if (event.projectileTexts.empty()) return;
  // Sized before the loop, because LoadProjectile refuses a slot outside the list. With three
  // texts there are five slots, and slots 3 and 4 both use text 2.
  event.projectiles.resize(event.projectileTexts.size() + Utility::ADDED_PROJECTILE_COUNT);
  for (std::size_t slot = 0; slot < event.projectiles.size(); ++slot)
    LoadProjectile(event, slot, event.projectileTexts[std::min(slot, event.projectileTexts.size() - 1)]);
}

// Parses one text into a slot. All numbers are read into locals first, so a damaged text changes
// neither the slot nor the event.
bool AniEvent::LoadProjectile(sEvent& event, std::size_t slot, std::string_view text) {
  std::vector<std::string> fields = FieldsOf(text);
  sProjectileInfo info;
  float visionRange = 0, atkRatio = 0, pauseFrame = event.pauseFrame;
  int hitEffectId = event.hitEffectId;
  bool fine = fields.size() >= 10 && ToVector(fields[2], info.addedPosition) &&
              ToVector(fields[3], info.addedRotation) && ToNumber(fields[7], visionRange) &&
              ToNumber(fields[8], atkRatio);
  // The meaning of field 9 depends on the length. With exactly 10 fields it is the hit effect;
  // from 11 on it is the pause frame and the hit effect moves to field 10.
  if (fine && fields.size() == 10) fine = ToNumber(fields[9], hitEffectId);
  if (fine && fields.size() >= 11) fine = ToNumber(fields[9], pauseFrame) && ToNumber(fields[10], hitEffectId);
  // A text of 12 fields can set the flag in field 11 without a rotation, which then stays zero.
  if (fine && fields.size() >= 13) fine = ToVector(fields[12], info.addedRotOnFire);
  if (slot >= event.projectiles.size() || !fine) {
    LogErrorOnce("an event has a damaged projectile: " + std::string(text));
    return false;
  }
  info.projectile = GameSupport::CreateProjectile(fields[0]);
  // An unknown projectile is only logged: the slot and the event's values are still filled in,
  // with an empty reference.
  if (!info.projectile) LogErrorOnce("there is no projectile " + fields[0]);
  info.boneName = fields[1];
  info.attach = IsTrue(fields, 4);
  info.followParentRot = IsTrue(fields, 5);
  info.ignoreYAxis = IsTrue(fields, 6);
  info.useAddRotOnFire = IsTrue(fields, 11);
  event.projectiles[slot] = info;
  // These values belong to the whole event, so each text overwrites those of the one before:
  // ratios of 0.5 and then 0.8 leave 0.8. The added slots repeat the last text and change nothing
  // here.
  event.visionRange = visionRange;
  // Both are set together, since the constructor of sEvent took originalAtkRatio from the stored
  // ratio that is replaced here.
  event.atkRatio = event.originalAtkRatio = atkRatio;
  event.pauseFrame = pauseFrame;
  event.hitEffectId = hitEffectId;
  event.hitDir = eHitDirection::None;
  event.atkDirection = eAttackDirection::Skip;
  return true;
}

bool AniEvent::LoadEffect(sEffect& effect, std::string_view text) const {
  std::vector<std::string> fields = FieldsOf(text);
  Vec3 position, rotation;
  // Checked before anything is instantiated, so a damaged text leaves no object behind. The flags
  // from field 5 on may be missing.
  if (fields.size() < 5 || !ToVector(fields[2], position) || !ToVector(fields[3], rotation)) {
    LogErrorOnce("an event has a damaged effect: " + std::string(text));
    return false;
  }
  effect.ps = ResourceMgr::Instance().Instantiate<Particles>("effect", fields[0]);
  // The caller keeps the effect in its list even so; the methods that play, stop or remove effects
  // pass over one without particles.
  if (!effect.ps) return false;
  SceneObject& shown = effect.ps->object();
  shown.SwitchOn(false);
  // The scale is read before the object gets its new parent and put back afterwards, while
  // position and rotation are zeroed below the model.
  Vec3 scale = shown.local().scale;
  shown.HangUnder(&object(), false);
  shown.SetLocal({{}, {}, scale});
  effect.boneName = fields[1];
  effect.addedPosition = position;
  effect.addedRotation = rotation;
  effect.attach = IsTrue(fields, 4);
  effect.followParentRot = IsTrue(fields, 5);
  effect.keep = IsTrue(fields, 6);
  effect.ignoreY = IsTrue(fields, 7);
  effect.once = IsTrue(fields, 8);
  effect.useBoneRot = IsTrue(fields, 9);
  return true;
}

bool AniEvent::LoadSndEventFileFromBinary(std::string_view bytes) {
  AniSoundFile file;
  std::string error;
  if (!file.Read(bytes, error)) {
    LogError(m_path + "_snd.bytes: " + error);
    return false;
  }
  for (const AniSoundFile::State& state : file.states) {
    EventList* events = GetAniEventByStateName(state.info.stateName);
    // Sounds for a state that the event file doesn't have are skipped.
    if (!events) continue;
    // Fixed before the loop because AddSounds may append to the same list. The index only walks
    // the entries; which event gets the sounds is decided by the frame.
    std::size_t count = std::min(events->size(), state.entries.size());
    for (std::size_t i = 0; i < count; ++i) AddSounds(*events, state.entries[i]);
  }
  return true;
}

// They go to the event without behaviour at the same frame; where there is none, they make one.
void AniEvent::AddSounds(EventList& events, const AniSoundFile::Entry& entry) {
  if (entry.sounds.empty() && entry.voices.empty()) return;
  auto fits = [&](const std::shared_ptr<sEvent>& event) {
    // Frames are floats from two separate files, so they are compared within a tolerance.
    return event->behaviour == eBehaviour::None && std::abs(event->frame - entry.frame) <= Utility::EPSILON;
  };
  auto found = std::find_if(events.begin(), events.end(), fits);
  if (found == events.end()) {
    // Appending may move the list's storage, so the iterator must be taken anew from insert. The
    // new event has no behaviour by default, so a later entry at this frame finds it.
    found = events.insert(events.end(), std::make_shared<sEvent>());
    (*found)->id = entry.id;
    (*found)->frame = entry.frame;
  }
  std::vector<sSndEffect>& sounds = (*found)->soundEffs;
  std::vector<sVoice>& voices = (*found)->ArrVoice;
  // Replaces what the event had. An empty text keeps its place in the list, and PlaySound passes
  // over its empty name.
  sounds.assign(entry.sounds.size(), {});
  for (std::size_t i = 0; i < sounds.size(); ++i)
    if (!entry.sounds[i].empty()) LoadSndEff(sounds[i], entry.sounds[i]);
  voices.assign(entry.voices.size(), {});
  for (std::size_t i = 0; i < voices.size(); ++i)
    if (!entry.voices[i].empty()) LoadVoice(voices[i], entry.voices[i]);
}

bool AniEvent::LoadSndEff(sSndEffect& sound, std::string_view text) {
  std::vector<std::string> fields = FieldsOf(text);
  // Takes the file name without folder and ending: "Sfx/hit_01.wav,0.8,True" gives "hit_01" with
  // volume 0.8, once. Without a slash, npos + 1 wraps to 0 and the whole field is used; without a
  // dot nothing is cut off.
  std::string name = fields[0].substr(fields[0].rfind('/') + 1);
  sound.name = name.substr(0, name.rfind('.'));
  if (fields.size() > 1) ToNumber(fields[1], sound.volume);
  sound.once = IsTrue(fields, 2);
  // The manager gets the full path here, but PlaySound later asks by the short name alone.
  SoundManager::Instance().AddAudioClip(sound.name, fields[0], sound.volume);
  return SoundManager::Instance().GetSnd(sound.name);
}

bool AniEvent::LoadVoice(sVoice& voice, std::string_view text) {
  std::vector<std::string> fields = Split(text, ',');
  int type = 0, kind = 0, id = 0;
  // Exactly three numbers are needed: type, kind and id. A damaged text leaves the voice at its
  // defaults.
  if (fields.size() != 3 || !ToNumber(fields[0], type) || !ToNumber(fields[1], kind) || !ToNumber(fields[2], id)) {
    LogErrorOnce("an event has a damaged voice: " + std::string(text));
    return false;
  }
  voice.CharType = static_cast<eCharacterType>(type);
  voice.VoiceId = id;
  // The type decides which of the three enums the kind belongs to; the other two fields stay as
  // they were.
  if (voice.CharType == eCharacterType::Character) voice.VoiceChar = static_cast<eVOICECHAR>(kind);
  if (voice.CharType == eCharacterType::Supporter) voice.VoiceSupporter = static_cast<eVOICESUPPORTER>(kind);
  if (voice.CharType == eCharacterType::Monster) voice.VoiceMonster = static_cast<eVOICEMONSTER>(kind);
  return true;
}

// Gives the first state of that name, or null. The pointer leads into the loaded states and must
// not be kept across LoadEventFileFromBinary, which clears them.
EventList* AniEvent::GetAniEventByStateName(std::string_view stateName) {
  for (sState& state : m_dicAniEvent)
    if (state.info.stateName == stateName) return &state.events;
  return nullptr;
}

eBehaviour AniEvent::GetBehaviourValue(std::string_view text) {
  return Utility::GetEnumByString<eBehaviour>(text);
}
eAttackDirection AniEvent::GetAtkDirValue(std::string_view text) {
  return Utility::GetEnumByString<eAttackDirection>(text);
}
eHitDirection AniEvent::GetHitDirValue(std::string_view text) {
  return Utility::GetEnumByString<eHitDirection>(text);
}
EAttackAttr AniEvent::GetAtkAttrValue(std::string_view text) {
  return Utility::GetEnumByString<EAttackAttr>(text);
}

// The copy holds only attack values, without effects, sounds or projectiles, so changing it leaves
// the event of the animation alone.
std::shared_ptr<sEvent> AniEvent::CreateEvent(const sEvent& event) {
  auto made = std::make_shared<sEvent>();
  CopyEventForAttack(event, *made);
  return made;
}
void AniEvent::CopyEventForAttack(const sEvent& source, sEvent& destination) {
  destination.behaviour = source.behaviour;
  destination.hitEffectId = source.hitEffectId;
  destination.hitDir = source.hitDir;
  // A hit box with a size wins over direction and range. The fields of the branch not taken keep
  // what the destination had.
  if (source.hitBoxSize != Vec3()) {
    destination.hitBoxBoneName = source.hitBoxBoneName;
    destination.hitBoxPosition = source.hitBoxPosition;
    destination.hitBoxSize = source.hitBoxSize;
  } else {
    destination.atkDirection = source.atkDirection;
    destination.atkDirAngle = source.atkDirAngle;
    destination.atkRange = source.atkRange;
    destination.atkRatio = source.atkRatio;
  }
}
// Makes an attack by direction and range. The hit box size stays zero, which is how
// CopyEventForAttack recognises this kind.
std::shared_ptr<sEvent> AniEvent::CreateEvent(eBehaviour behaviour, int hitEffectId, eHitDirection hitDir,
                                              eAttackDirection atkDirection, float atkDirAngle, float atkRange,
                                              float atkRatio) {
  auto event = std::make_shared<sEvent>();
  event->behaviour = behaviour;
  event->hitEffectId = hitEffectId;
  event->hitDir = hitDir;
  event->atkDirection = atkDirection;
  event->atkDirAngle = atkDirAngle;
  event->atkRange = atkRange;
  event->atkRatio = atkRatio;
  return event;
}
std::shared_ptr<sEvent> AniEvent::CreateEvent(eBehaviour behaviour, int hitEffectId, eHitDirection hitDir,
                                              const std::string& hitBoxBoneName, Vec3 hitBoxPosition,
                                              Vec3 hitBoxRotation, Vec3 hitBoxSize) {
  auto event = std::make_shared<sEvent>();
  event->behaviour = behaviour;
  event->hitEffectId = hitEffectId;
  event->hitDir = hitDir;
  event->hitBoxBoneName = hitBoxBoneName;
  event->hitBoxPosition = hitBoxPosition;
  event->hitBoxRotation = hitBoxRotation;
  event->hitBoxSize = hitBoxSize;
  // A rotation of zero leaves the flag false, so it can't be told apart from no rotation at all.
  event->useBoneRot = hitBoxRotation != Vec3();
  return event;
}
// The other fields keep their defaults: bone "None", no offset and not attached.
sProjectileInfo AniEvent::CreateProjectileInfo(Projectile* projectile) {
  sProjectileInfo info;
  info.projectile = projectile;
  return info;
}
