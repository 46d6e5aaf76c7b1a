/*
 * Parses a model's event file and its companion sound file from raw bytes into lists of states,
 * through a ByteReader whose failure state ends the loops and decides the result. The Take helpers
 * consume fields in the order they are stored, so the order of these statements is the file format
 * itself. The version at the head of the event file decides which fields an event has; those that
 * its version lacks keep the defaults of sStoredEvent. Both Read methods fill a local list and
 * move it into states only once everything could be read.
 */
#include "game/battle/unit/AniEventFile.h"

#include "engine/base/Bytes.h"
#include "engine/base/Text.h"

// The info of a state takes 144 bytes: two names of 64, then 16 for three floats and an int32.
static constexpr std::size_t kNameLength = 64, kStateLength = 2 * kNameLength + 16;

static std::string NameIn(std::string_view field) {
  // A name that fills its whole field has no terminator; find then gives npos and substr keeps all
  // 64 bytes.
  return std::string(field.substr(0, field.find('\0')));
}

static sAniInfo TakeState(ByteReader& reader) {
  sAniInfo info;
  std::string names = reader.TakeBytes(2 * kNameLength);
  // substr throws when it starts past the end of a string, so a failed take must leave before the
  // names are split.
  if (!reader.fine()) return info;
  info.stateName = NameIn(std::string_view(names).substr(0, kNameLength));
  info.clipName = NameIn(std::string_view(names).substr(kNameLength));
  info.endFrame = reader.Take<float>();
  info.cutFrame = reader.Take<float>();
  info.timingHoldFrame = reader.Take<float>();
  info.rotateToTarget = reader.Take<std::int32_t>();
  return info;
}

static bool TakeFlag(ByteReader& reader) {
  return reader.Take<std::uint8_t>();
}

// "x|y|z"
static Vec3 TakeVector(ByteReader& reader) {
  std::vector<std::string> parts = Split(reader.TakeText(), '|');
  Vec3 vector;
  // Exactly three numbers are needed: "1|2" or "1|x|3" fails the reader, and with it the whole
  // file.
  if (parts.size() == 3 && ToNumber(parts[0], vector.x) && ToNumber(parts[1], vector.y) && ToNumber(parts[2], vector.z))
    return vector;
  reader.Fail();
  return {};
}

static Colour TakeColour(ByteReader& reader) {
  Colour colour;
  if (!ToColour(reader.TakeText(), colour)) reader.Fail();
  return colour;
}

static std::vector<std::string> TakeTexts(ByteReader& reader) {
  std::vector<std::string> texts;
  // A zero or negative count gives an empty list, and a count too large for the data ends at the
  // first failed take.
  for (auto count = reader.Take<std::int32_t>(); count > 0 && reader.fine(); --count)
    texts.push_back(reader.TakeText());
  return texts;
}

static void TakeCamera(ByteReader& reader, sStoredEvent& event, int version) {
  event.CameraDistance.y = reader.Take<float>();
  event.CameraDistance.z = reader.Take<float>();
  event.CameraLookAt.x = reader.Take<float>();
  event.CameraLookAt.y = reader.Take<float>();
  event.LookAtPlayerBack = TakeFlag(reader);
  event.SmoothTimeRatio = reader.Take<float>();
  if (version >= 106) event.KeepCameraSetting = TakeFlag(reader);
  if (version >= 107) event.FOV = reader.Take<float>();
}

static sStoredEvent TakeEvent(ByteReader& reader, int version) {
  sStoredEvent event;
  event.id = reader.Take<std::int32_t>();
  event.frame = reader.Take<float>();
  event.endFrame = reader.Take<float>();
  event.atkEndFrame = reader.Take<float>();
  event.skipFrame = reader.Take<float>();
  event.stepForwardDist = reader.Take<float>();
  event.ignoreTarget = TakeFlag(reader);
  event.behaviour = reader.Take<eBehaviour>();
  event.behaviourOnEndAction = TakeFlag(reader);
  event.lastQTEAttack = TakeFlag(reader);
  event.shaking = TakeFlag(reader);
  event.blockEmergencyEvade = TakeFlag(reader);
  if (version >= 101) event.atkAttr = reader.Take<EAttackAttr>();
  if (version >= 102) event.isRangeAttack = TakeFlag(reader);
  event.atkDirection = reader.Take<eAttackDirection>();
  event.atkDirAngle = reader.Take<float>();
  event.atkRange = reader.Take<float>();
  event.visionRange = reader.Take<float>();
  event.atkRatio = reader.Take<float>();
  event.pauseFrame = reader.Take<float>();
  event.hitDir = reader.Take<eHitDirection>();
  event.hitEffectId = reader.Take<std::int32_t>();
  event.hitBoxBoneName = reader.TakeText();
  event.hitBoxPosition = TakeVector(reader);
  if (version >= 104) {
    event.useBoneRot = TakeFlag(reader);
    event.hitBoxRotation = TakeVector(reader);
  }
  event.hitBoxSize = TakeVector(reader);
  event.startColor = TakeColour(reader);
  event.endColor = TakeColour(reader);
  event.jumpPower = reader.Take<float>();
  event.fastFall = TakeFlag(reader);
  event.dirJump = TakeFlag(reader);
  if (version >= 105) event.UseCameraSetting = TakeFlag(reader);
  // Below version 105 the flag keeps its default of false, so no camera fields are taken.
  if (event.UseCameraSetting) TakeCamera(reader, event, version);
  if (version == 103 || version == 104) {  // a camera path that nothing reads any more
    // The bytes must be passed over by their length, or the shake values after them would be read
    // from the wrong place. Testing for above 0 keeps a negative length from turning into a huge
    // size_t.
    auto length = reader.Take<std::int32_t>();
    if (length > 0) reader.TakeBytes(static_cast<std::size_t>(length));
  }
  if (version >= 103) {
    event.CameraShakingDuration = reader.Take<float>();
    event.CameraShakingPower = reader.Take<float>();
    event.CameraShakingSpeed = reader.Take<float>();
  }
  event.projectileTexts = TakeTexts(reader);
  event.effectTexts = TakeTexts(reader);
  return event;
}

bool AniEventFile::Read(std::string_view bytes, std::string& error) {
  ByteReader reader(bytes);
  std::vector<State> read;
  auto version = reader.Take<std::int32_t>();
  // 152 bytes is the least that a state takes: the 144 of its info and two four-byte values around
  // it.
  std::size_t count = reader.TakeCount(kStateLength + 8);
  for (std::size_t i = 0; i < count && reader.fine(); ++i) {
    State& state = read.emplace_back();
    std::size_t length = reader.TakeCount(1);
    // Failing here also guards the subtraction below, which would wrap for a shorter length. A
    // longer one is allowed: with 150, the 6 bytes after the known fields are skipped.
    if (length < kStateLength) reader.Fail();
    state.info = TakeState(reader);
    if (reader.fine()) reader.TakeBytes(length - kStateLength);
    std::size_t events = reader.TakeCount(100);
    for (std::size_t j = 0; j < events && reader.fine(); ++j) state.events.push_back(TakeEvent(reader, version));
  }
  if (!reader.fine()) {
    // A state is appended before it is parsed, so the size is the number of the failing one,
    // counted from 1; an empty list means that the head of the file failed.
    error = read.empty() ? "the event file is damaged"
                         : "the event file is damaged in its state " + std::to_string(read.size());
    return false;
  }
  states = std::move(read);
  return true;
}

bool AniSoundFile::Read(std::string_view bytes, std::string& error) {
  ByteReader reader(bytes);
  std::vector<State> read;
  reader.Take<std::int32_t>();
  std::size_t count = reader.TakeCount(kStateLength + 8);
  for (std::size_t i = 0; i < count && reader.fine(); ++i) {
    State& state = read.emplace_back();
    reader.Take<std::int32_t>();
    state.info = TakeState(reader);
    // An entry takes at least 16 bytes: its id, its frame and the two counts, at four bytes each.
    std::size_t entries = reader.TakeCount(16);
    for (std::size_t j = 0; j < entries && reader.fine(); ++j) {
      Entry& entry = state.entries.emplace_back();
      entry.id = reader.Take<std::int32_t>();
      entry.frame = reader.Take<float>();
      // The two declarators are evaluated from left to right, so the count of sounds is taken
      // before that of voices.
      auto sounds = reader.Take<std::int32_t>(), voices = reader.Take<std::int32_t>();
      // A length below 1 leaves its text empty.
      auto take = [&](std::int32_t texts, std::vector<std::string>& list) {
        for (std::int32_t k = 0; k < texts && reader.fine(); ++k) {
          auto length = reader.Take<std::int32_t>();
          list.push_back(length > 0 ? reader.TakeBytes(static_cast<std::size_t>(length)) : "");
        }
      };
      take(sounds, entry.sounds);
      take(voices, entry.voices);
    }
  }
  if (!reader.fine()) {
    error = "the sound event file is damaged";
    return false;
  }
  states = std::move(read);
  return true;
}
