/*
 * Writes the events of a unit's states, and their sounds, as two binary files. Both begin with the
 * version and the number of states; then each state has a head and a counted list of entries. The
 * values carry no names, so their order and width are the format: a change here needs the same
 * change in whatever reads the files. MakeEventFile and MakeSoundFile go through the played states
 * in the same order, and hand their file over only when all of it has worked.
 */
#include "tools/EventFileMaker.h"

#include <algorithm>

#include "engine/base/Bytes.h"
#include "engine/base/Enum.h"
#include "engine/base/Text.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/BattleEnums.h"
#include "tools/ModelMaker.h"

namespace {

constexpr std::int32_t kVersion = 109;
// The fixed width of a name in the head. State refuses names of 64 characters or more, so at least
// one zero follows each state's name.
constexpr std::size_t kNameLength = 64;

// A value that isn't there is fine and leaves the member at its default. Only a name that the enum
// doesn't have gives false.
template <class E>
bool ToMember(Json value, E& member) {
  return !value || FromName(value.AsText(), member);
}

// [0, 0.9, 1.1] becomes "0|0.9|1.1". Anything that hasn't exactly three values gives the usual
// text.
std::string VectorText(Json value, const char* usual) {
  if (value.size() != 3) return usual;
  std::string text;
  for (std::size_t i = 0; i < 3; ++i) text += (i ? "|" : "") + ToText(static_cast<float>(value[i].AsReal()));
  return text;
}

class EventWriter {
 public:
  // Moves the bytes out, so it is called once, at the end.
  std::string bytes() { return std::move(writer_.bytes); }

  // As many calls of State or Sounds must follow as are announced here.
  void Begin(std::size_t states) {
    writer_.Put(kVersion);
    Whole(static_cast<int>(states));
  }

  bool State(const MoveState& move, Json state, std::string& error) {
    if (move.name.size() >= kNameLength) {
      error = "the name is too long";
      return false;
    }
    Head(move, state);
    Json events = state["events"];
    Whole(static_cast<int>(events.size()));
    // The place in the list serves as the event's id unless it names its own.
    for (std::size_t i = 0; i < events.size(); ++i)
      if (!Event(events[i], static_cast<int>(i), error)) return false;
    return true;
  }

  // Its readers drop entries beyond the number of events, and give sounds to events without behaviour only.
  bool Sounds(const MoveState& move, Json state, std::string& error) {
    Head(move, state);
    // Gathered first, because their number is written ahead of them.
    std::vector<Json> heard;
    Json events = state["events"];
    for (std::size_t i = 0; i < events.size(); ++i)
      if (events[i]["sounds"] || events[i]["voice"]) heard.push_back(events[i]);
    Whole(static_cast<int>(heard.size()));
    for (std::size_t i = 0; i < heard.size(); ++i) {
      Json sounds = heard[i]["sounds"], voice = heard[i]["voice"];
      // Numbered by the place among the heard events: if the events 0 and 2 have sounds, they
      // become 100 and 101.
      Whole(static_cast<int>(100 + i));
      Real(heard[i], "frame", 0);
      // Both counts come before the texts, those of the sounds first and that of the voice last.
      Whole(static_cast<int>(sounds.size()));
      Whole(voice ? 1 : 0);
      for (std::size_t j = 0; j < sounds.size(); ++j) writer_.PutText(sounds[j].AsText());
      if (!voice) continue;
      eVOICECHAR kind = eVOICECHAR::None;
      if (!FromName(voice.AsText(), kind)) {
        error = "there is no voice " + std::string(voice.AsText());
        return false;
      }
      // The number of the voice stands in the middle: a voice whose number is 7 gives "1,7,-1".
      writer_.PutText("1," + std::to_string(+kind) + ",-1");
    }
    return true;
  }

 private:
  // Begins a state in both files. It reads through move.clip, which mustn't be null.
  void Head(const MoveState& move, Json state) {
    // The bytes that follow in the head: two names of 64, three reals and a whole of 4 each, 144
    // together. A new field has to be counted here.
    writer_.Put(static_cast<std::int32_t>(kNameLength * 2 + 16));
    for (std::string padded : {move.name, move.clip->name}) {
      padded.resize(kNameLength, '\0');
      writer_.bytes += padded;
    }
    // The last frame, counted from 0: a clip of 30 frames gives 29.
    Real(static_cast<float>(move.clip->frames - 1));
    Real(state, "cut", 0);
    Real(state, "hold", 0);
    // Four bytes, as the size above counts them, where Flag would write one.
    Whole(state["rotate"].AsBool());
  }

  void Whole(int value) { writer_.Put<std::int32_t>(value); }
  void Real(float value) { writer_.Put(value); }
  void Real(Json from, const char* name, float usual) { Real(static_cast<float>(from[name].AsReal(usual))); }
  // One byte. A record counts as yes, so "camera": {...} sets the flag without a second member for
  // it.
  void Flag(Json from, const char* name) {
    writer_.Put<std::uint8_t>(from[name].AsBool() || from[name].kind() == Json::Kind::Record);
  }
  void Texts(Json list) {
    Whole(static_cast<int>(list.size()));
    for (std::size_t i = 0; i < list.size(); ++i) writer_.PutText(list[i].AsText());
  }

  // One for each angle of the fan, all at once, from a bone or from the unit's own place.
  void Shots(Json event) {
    const Skeleton biped = Skeleton::Biped();
    // Without a bone of that name the shot starts from the unit itself, and the usual place below
    // is then one in front of it instead of the bone's own.
    const int bone = biped.Find(event["from"].AsText());
    const std::string from = bone < 0 ? "None" : biped.bones()[bone].name;
    auto number = [&](const char* name, double usual) { return ToText(static_cast<float>(event[name].AsReal(usual))); };
    // Without a fan there is still one shot, at the angle 0.
    const std::size_t count = std::max<std::size_t>(event["fan"].size(), 1);
    Whole(static_cast<int>(count));
    for (std::size_t i = 0; i < count; ++i) {
      const auto angle = static_cast<float>(event["fan"][i].AsReal());
      // The fields are told apart by their place between the commas. "shoot": "Monster_Card" with
      // "fan": [-12, 12] gives two texts that begin with "Projectile/Monster_Card.prefab," and end
      // in "True,0|-12|0" and "True,0|12|0".
      writer_.PutText("Projectile/" + std::string(event["shoot"].AsText()) + ".prefab," + from + "," +
                      VectorText(event["at"], bone < 0 ? "0.2|1.25|0.8" : "0|0|0") + ",0|0|0,False,True,True," +
                      number("reach", 9) + "," + number("ratio", 1) + "," + number("pause", 1.75) + "," +
                      number("effect", 17) + "," + (angle != 0 ? "True" : "False") + ",0|" + ToText(angle) + "|0");
    }
  }

  bool Event(Json event, int id, std::string& error) {
    // "shoot" already makes it a projectile; a "kind" overrules that.
    eBehaviour behaviour = event["shoot"] ? eBehaviour::Projectile : eBehaviour::None;
    eAttackDirection direction = eAttackDirection::Around;
    eHitDirection hitDirection = eHitDirection::None;
    if (!ToMember(event["kind"], behaviour) || !ToMember(event["area"], direction) ||
        !ToMember(event["push"], hitDirection)) {
      error = "event " + std::to_string(id) + " has an unknown kind, area or push";
      return false;
    }
    // The name of the behaviour decides about the defaults below: "Attack" at its end brings a
    // reach of 2.5, an effect of 1 and, without an "area", the usual box.
    bool attacks = NameOf(behaviour).ends_with("Attack");
    bool hasBox = attacks && !event["area"];
    float reach = attacks ? 2.5f : 0.0f;
    Whole(static_cast<int>(event["id"].AsWhole(id)));
    Real(event, "frame", 0);
    // Without an "end" the event ends in the frame in which it begins.
    Real(event, "end", static_cast<float>(event["frame"].AsReal()));
    Real(event, "lasts", 0);
    // A place in the format that no description can fill.
    Real(0);
    Real(event, "step", 0);
    Flag(event, "ignoreTarget");
    Whole(+behaviour);
    Flag(event, "atEnd");
    Flag(event, "lastOfQTE");
    Flag(event, "shaking");
    Flag(event, "noEvade");
    Whole(static_cast<int>(event["element"].AsWhole(0)));
    Flag(event, "ranged");
    Whole(+direction);
    Real(event, "angle", 0);
    Real(event, "range", reach);
    Real(event, "reach", reach);
    Real(event, "ratio", 1);
    Real(event, "pause", 1.75f);
    Whole(+hitDirection);
    Whole(static_cast<int>(event["effect"].AsWhole(attacks ? 1 : 0)));
    writer_.PutText(event["bone"].AsText("None"));
    writer_.PutText(VectorText(event["at"], hasBox ? "0|0.9|1.1" : "0|0|0"));
    Flag(event, "turnsWithBone");
    writer_.PutText(VectorText(event["turn"], "0|0|0"));
    writer_.PutText(VectorText(event["size"], hasBox ? "1.8|1.6|2" : "0|0|0"));
    writer_.PutText(event["startColour"].AsText("#FFFFFF"));
    writer_.PutText(event["endColour"].AsText("#FFFFFF"));
    Real(event, "jump", 0);
    Flag(event, "fastFall");
    Flag(event, "jumpForward");
    Json camera = event["camera"];  // {"away": [1.2, 3.5], "look": [0, 1], "behind": true, "fov": 50, "keep": false}
    Flag(event, "camera");
    // Written only if there is a camera. The flag before it tells a reader whether these values
    // follow or the shake comes next.
    if (camera) {
      for (const char* name : {"away", "look"})
        for (std::size_t i = 0; i < 2; ++i) Real(static_cast<float>(camera[name][i].AsReal()));
      Flag(camera, "behind");
      Real(camera, "smooth", 1);
      Flag(camera, "keep");
      Real(camera, "fov", 60);
    }
    Real(event["shake"], "seconds", 0);
    Real(event["shake"], "power", 1);
    Real(event["shake"], "speed", 1);
    // Both ways write a count and then texts, so the layout is the same for either.
    if (event["shoot"])
      Shots(event);
    else
      Texts(event["projectiles"]);
    Texts(event["effects"]);
    return true;
  }

  ByteWriter writer_;
};

}  // namespace

bool MakeEventFile(const std::vector<MoveState>& played, Json states, std::string& file, std::string& error) {
  EventWriter writer;
  writer.Begin(played.size());
  for (const MoveState& move : played) {
    // A state that isn't described still gets its entry, with no events, so the number given to
    // Begin holds.
    if (writer.State(move, states[move.name], error)) continue;
    error = move.name + ": " + error;
    return false;
  }
  for (std::size_t i = 0; i < states.size(); ++i) {
    // The other way round: a described state that no clip plays, such as a misspelt one, is an
    // error rather than being dropped silently.
    bool known = std::any_of(played.begin(), played.end(), [&](auto& move) { return move.name == states.NameAt(i); });
    if (known) continue;
    error = "no clip is called " + std::string(states.NameAt(i));
    return false;
  }
  file = writer.bytes();
  return true;
}

bool MakeSoundFile(const std::vector<MoveState>& played, Json states, std::string& file, std::string& error) {
  EventWriter writer;
  writer.Begin(played.size());
  for (const MoveState& move : played) {
    // Fails for a voice that the enum doesn't have; the state's name is put before the message.
    if (writer.Sounds(move, states[move.name], error)) continue;
    error = move.name + ": " + error;
    return false;
  }
  file = writer.bytes();
  return true;
}
