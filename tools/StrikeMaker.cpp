/*
 * Turns one described attack into a Strike: a clip, its event record and the points its blade
 * passes. MakeStrike builds a Striker from the line and asks it for a pose at each frame, so clip,
 * events and trail share its frame numbers. Hair and coat aren't posed: Hanging simulates them
 * from those poses, so frames must be run in order. EventsOf writes the JSON with the Put helpers,
 * which append to one writer and close whatever record or list they open.
 */
#include "tools/StrikeMaker.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "tools/JsonCopy.h"

namespace {

// Hair and coats hang on the body by weight and air alone: where they are follows from where the body was.
class Hanging {
 public:
  Hanging(std::string above, std::vector<std::pair<std::string, Vec3>> bones, Vec3 at, float stiff)
      : above_(std::move(above)),
        bones_(std::move(bones)),
        at_(at),
        stiff_(stiff),
        ends_(bones_.size()),
        last_(bones_.size()) {}

  // Moves the chain on by one step and leaves in turns how each bone is turned against the one
  // above it, so read turns before the next call. An end keeps 0.94 of its last movement, falls,
  // and is drawn a little towards its rest. Both shares count per step, not per second: another
  // number of steps would change how the hair swings.
  void Step(const PosedBody& body, Vec3 root, float seconds, bool first) {
    int bone = body.Find(above_.c_str());
    Quat facing = body.Facing(bone);
    Vec3 from = root + body.Place(bone) + facing * at_;
    turns.clear();
    for (std::size_t i = 0; i < bones_.size(); ++i) {
      Vec3 rest = bones_[i].second;
      float length = Length(rest);
      Vec3 wished = from + facing * rest;
      // The speed is the difference of the two places, so setting both to the rest starts the
      // chain without any.
      if (first) ends_[i] = last_[i] = wished;
      Vec3 speed = (ends_[i] - last_[i]) * 0.94f;
      last_[i] = ends_[i];
      ends_[i] += speed + Vec3{0, -9.8f, 0} * (seconds * seconds) + (wished - ends_[i]) * stiff_;
      Vec3 way = Normalised(ends_[i] - from);
      Vec3 back = facing * Vec3{0, 0, -1};  // never into the body
      // The bone has to lean at least about 0.12 backwards. One that hangs straight down has 0,
      // gets 0.12 of back added and comes out at 0.119.
      float inside = 0.12f - Dot(way, back);
      if (inside > 0) way = Normalised(way + back * inside);
      ends_[i] = from + way * length;
      Quat turned = FromTo(facing * rest, way) * facing;
      turns.emplace_back(bones_[i].first, Inverse(facing) * turned);
      facing = turned;
      from = ends_[i];
    }
  }
  std::vector<std::pair<std::string, Quat>> turns;

 private:
  std::string above_;
  std::vector<std::pair<std::string, Vec3>> bones_;
  Vec3 at_;
  float stiff_;
  std::vector<Vec3> ends_, last_;
};

// What happens in a strike, as event files have it.
template <class T>
void Put(JsonWriter& writer, const char* name, T value) {
  writer.Name(name);
  writer.Value(value);
}

// Its own event, without behaviour: sounds and voices of the sound file reach only such ones.
void PutSounds(JsonWriter& writer, const Striker& striker, Json line) {
  writer.BeginRecord();
  Put(writer, "frame", striker.aims() ? striker.hit : striker.wind);
  writer.Name("effects");
  writer.BeginList();
  if (striker.aims()) {
    const Vec3 at = striker.Muzzle();
    writer.Value(kFlashHere + ",None," + ToText(at.x) + "|" + ToText(at.y) + "|" + ToText(at.z) + ",0|0|0,False,True");
  } else {
    writer.Value(kArcHere);
  }
  writer.End();
  writer.Name("sounds");
  writer.BeginList();
  writer.Value(line["sound"].AsText("Sound/Fx/snd_swing_01.wav"));
  writer.End();
  if (line["voice"]) Put(writer, "voice", line["voice"].AsText());
  writer.End();
}

// "show" names an effect: around her for as long as she turns, or on the ground where the blow has come down.
void PutShown(JsonWriter& writer, const Striker& striker, std::string_view effect) {
  const bool around = striker.turns_ != 0;
  const Vec3 at = around ? Vec3() : striker.Point(striker.rest, 0.75f);
  writer.BeginRecord();
  Put(writer, "frame", around ? striker.wind : striker.hit + 1);
  writer.Name("effects");
  writer.BeginList();
  writer.Value("Effect/Character/" + std::string(effect) + ".prefab,None," + ToText(at.x) + "|0|" + ToText(at.z) +
               ",0|0|0," + (around ? "True" : "False") + ",True");
  writer.End();
  writer.End();
}

// Where a raised hand is, ahead of her. A shot from the bone itself would fly where the hand points.
void PutHand(JsonWriter& writer, bool left) {
  writer.Name("at");
  writer.BeginList();
  for (float value : {left ? -0.2f : 0.2f, 1.25f, 0.6f}) writer.Value(value);
  writer.End();
}

// A blow, or the shot that leaves one of her hands. What else the line says goes to it as it stands: "ratio", "reach",
// "effect", "element", "camera", "shake", "fan"...
void PutBlow(JsonWriter& writer, const Striker& striker, Json line, float frame, bool left) {
  const float across = striker.across();
  // across says where the swing ends, from -1 on her left to 1 on her right. A slash to 8 ends at
  // -0.87 and pushes left; one to 6 ends at 0 and pushes down if heavy, else not at all.
  std::string_view push = striker.heavy_ >= 1 && std::abs(across) < 0.3f ? "Down"
                          : across < -0.3f                               ? "Left"
                          : across > 0.3f                                ? "Right"
                                                                         : "None";
  std::string_view shot = line["shoot"].AsText(line["cast"].AsText(line["throw"].AsText()));
  writer.BeginRecord();
  Put(writer, "frame", frame);
  // Only where the line has no value of its own: the loop below copies the line's, and the member
  // would stand there twice.
  auto usual = [&](const char* member, auto value) {
    if (!line[member]) Put(writer, member, value);
  };
  if (!shot.empty()) {
    Put(writer, "shoot", shot);
    if (!line["from"] && !line["at"]) PutHand(writer, left);
  } else {
    usual("kind", striker.heavy_ >= 1 ? "KnockBackAttack" : "Attack");
    usual("push", push);
    if (striker.turns_ != 0) usual("area", "Around");
  }
  usual("pause", 2.4f + striker.heavy_ * 3.2f);  // felt, but no combo waits for it
  usual("shaking", striker.heavy_ >= 1);
  // Words that are used up here or in Striker. Any other is copied into every blow, so a new one
  // has to be listed unless the event shall have it.
  constexpr std::string_view kOwn[] = {"dive",   "show", "kneel", "slash", "thrust", "swipe", "punch", "kick",
                                       "throw",  "way",  "shoot", "cast",  "hand",   "hits",  "hold",  "cut",
                                       "weight", "air",  "step",  "spin",  "leap",   "wind",  "sound", "voice"};
  for (std::size_t i = 0; i < line.size(); ++i) {
    if (std::find(std::begin(kOwn), std::end(kOwn), line.NameAt(i)) != std::end(kOwn)) continue;
    writer.Name(line.NameAt(i));
    CopyValue(line[i], writer);
  }
  writer.End();
}

std::string EventsOf(const Striker& striker, Json line, float firstStep, float lastStep) {
  JsonWriter writer;
  writer.BeginRecord();
  Put(writer, "cut", static_cast<int>(line["cut"].AsWhole(static_cast<long long>(striker.rest) + 1)));
  Put(writer, "rotate", true);
  if (line["hold"]) Put(writer, "hold", striker.hit);
  writer.Name("events");
  writer.BeginList();
  PutSounds(writer, striker, line);
  if (line["show"]) PutShown(writer, striker, line["show"].AsText());
  if (striker.step_ != 0) {
    writer.BeginRecord();
    Put(writer, "kind", "StepForward");
    Put(writer, "frame", firstStep);
    Put(writer, "end", lastStep);
    Put(writer, "step", striker.step_);
    writer.End();
  }
  if (line["dive"]) {
    writer.BeginRecord();
    Put(writer, "kind", "Jump");
    Put(writer, "frame", striker.wind);
    Put(writer, "jump", -static_cast<float>(line["dive"].AsReal()));
    writer.End();
  }
  const std::string_view hand = line["hand"].AsText("R");
  const bool two = hand == "both" && (striker.aims() || line["throw"]);  // shots; two blades strike as one
  auto strikes = [&](float frame) {
    if (hand != "L") PutBlow(writer, striker, line, frame, false);
    if (hand == "L" || two) PutBlow(writer, striker, line, frame, true);
  };
  // Hits replace the blow at hit: [7, 10, 13] makes three, or six if both hands shoot.
  if (!line["hits"]) strikes(striker.hit);
  for (std::size_t i = 0; i < line["hits"].size(); ++i) strikes(static_cast<float>(line["hits"][i].AsReal()));
  writer.End();
  writer.End();
  return writer.text();
}

}  // namespace

// Gives false and sets error only if the line names no way to strike. The strike is then left as
// it was, since it is filled at the very end.
bool MakeStrike(const std::string& name, Json line, const std::map<std::string, GuardBone>& guard, Strike& strike,
                std::string& error) {
  if (Striker::Way way{}; !Striker::FindWay(line, way)) {
    error = name + " neither slashes, thrusts, swipes, punches, kicks, throws, shoots nor casts";
    return false;
  }
  static const Skeleton skeleton = Skeleton::Biped();
  Striker striker(skeleton, guard, line);
  auto clip = std::make_unique<Clip>();
  clip->name = name;
  clip->frames = static_cast<int>(striker.end) + 1;
  for (const BoneMade& bone : skeleton.bones()) {
    if (bone.alias == "root" || bone.alias == "hit" || bone.alias == "bar") continue;
    Clip::Track track;
    track.target = bone.name;
    track.fromRest = true;
    clip->tracks.push_back(track);
  }
  std::vector<Hanging> hanging;
  hanging.push_back(
      {"head", {{"hair1", {0, -0.24f, -0.05f}}, {"hair2", {0, -0.3f, -0.08f}}}, {0, 0.14f, -0.12f}, 0.02f});
  hanging.push_back(
      {"pelvis", {{"tail1", {0, -0.24f, -0.06f}}, {"tail2", {0, -0.3f, -0.08f}}}, {0, 0.02f, -0.09f}, 0.035f});
  for (const char* bone : {"hair1", "hair2", "tail1", "tail2"}) {
    Clip::Track track;
    track.target = bone;
    track.fromRest = true;
    clip->tracks.push_back(track);
  }

  // The unit itself moves, too: a step forward blows the hair back. All of it would tear the hair up.
  const float firstStep = striker.wind - 2, lastStep = striker.hit - 1;
  auto root = [&](float frame) {
    return Vec3{0, 0, 0.4f * striker.step_ * Clamp01((frame - firstStep) / (lastStep - firstStep))};
  };
  constexpr int kParts = 8;
  const PosedBody still = striker.At(0);
  // Two seconds in the first pose let hair and coat sink to where they hang, or they would drop at
  // the start of the clip.
  for (int i = 0; i < 60 * kParts; ++i)
    for (Hanging& one : hanging) one.Step(still, root(0), 1 / 30.0f / kParts, i == 0);
  for (int frame = 0; frame < clip->frames; ++frame) {
    // Eight steps lead to a frame: 2.125, 2.25 and so on up to 3. Frame 0 has nothing before it
    // and gets one. The last step falls on the frame itself, so turns fit the body written below.
    for (int part = frame > 0 ? 1 - kParts : 0; part <= 0; ++part) {
      float now = static_cast<float>(frame) + static_cast<float>(part) / kParts;
      PosedBody moved = striker.At(now);
      for (Hanging& one : hanging) one.Step(moved, root(now), 1 / 30.0f / kParts, false);
    }
    PosedBody body = striker.At(static_cast<float>(frame));
    for (Clip::Track& track : clip->tracks) {
      // A track needs exactly one rotation a frame, from the skeleton or from a hanging bone. A
      // name that both had would get two and fall out of step.
      int bone = -1;
      for (std::size_t i = 0; i < skeleton.bones().size(); ++i)
        if (skeleton.bones()[i].name == track.target) bone = static_cast<int>(i);
      if (bone >= 0) track.rotations.push_back(body.Turn(bone));
      if (track.target == "Bip001 Pelvis") track.positions.push_back(body.move);
      for (Hanging& one : hanging)
        for (auto& [hangs, turn] : one.turns)
          if (hangs == track.target) track.rotations.push_back(turn);
    }
  }

  strike.bladed = striker.bladed();
  strike.arcFrame = striker.wind;
  strike.arcFrames = striker.rest - striker.wind;
  // Sixteen samples a frame, each the middle and then the tip. With wind at 7 and rest at 11 that
  // makes 60 samples, or 120 points. Shots leave the arc empty.
  for (float frame = striker.wind + 0.3f; frame <= striker.rest && !striker.aims(); frame += 0.0625f)
    for (float along : {0.5f, 1.0f}) strike.arc.push_back(striker.Point(frame, along));

  strike.name = name;
  strike.state = EventsOf(striker, line, firstStep, lastStep);
  strike.clip = std::move(clip);
  return true;
}
