#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/base/Json.h"
#include "tools/Striker.h"

// An attack that one line describes: its clip, what happens in it, and the way of what strikes.
//   "Attack01": {"slash": [2, 8], "weight": "light", "step": 1}
// Hours of a clock say where the blade comes from and where it goes, seen from behind: 12 is above her head, 3 on her
// right. The body follows from the blade: hips first, then chest, arm and blade, with the feet on the ground.
//
// What strikes: "thrust": true goes straight ahead. Without a blade, claws and fists "swipe": [2, 8] or "punch": true,
// legs "kick": [3, 9] or "kick": true. "throw": "Zorrel_Knife" swings the arm and lets go, from 1 to 7 or along
// "way": [2, 8]. "shoot": "Pendra_Bolt" fires a shot of that name and "cast" pushes one out of the hand; both also take
// true, to name no shot. Shots may leave in a "fan": [-20, 0, 20].
// With what: "hand" is "R", "L" (a leg, too), "both" or "rifle", which also strikes.
// How: "weight" is "light", "medium" or "heavy", "spin" counts whole turns, "leap" is in metres, "air": true strikes
// without the ground, "dive": 16 throws her down with the blow, so many metres a second, "kneel": true takes aim on one
// knee, and "hits": [7, 10, 13] strikes more than once.
// "show": "Slam_Dust" is an effect where the blow comes down, or around her while she turns. "hold": true opens the
// attack for a timed one from the blow on, and "cut": 8 lets the next move begin earlier.
struct Strike {
  std::string name;
  std::unique_ptr<Clip> clip;
  std::string state;      // as event files have it: {"cut": 11, "events": [...]}, with kArcHere for the trail
  std::vector<Vec3> arc;  // the blade's middle and its tip in turn, in the unit's space
  float arcFrame = 0, arcFrames = 0;
  bool bladed = false;  // and not a fist, a foot or a rifle
};

// Each unit has trails and muzzle lights of its own: these stand in for them until the unit is made.
inline const std::string kArcHere = "{arc}", kFlashHere = "{flash}";

bool MakeStrike(const std::string& name, Json line, const std::map<std::string, GuardBone>& guard, Strike& strike,
                std::string& error);
