#pragma once
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "tools/ClipMaker.h"

// Writes the animation events of a unit: its states, and what happens in each:
//   {"Attack01": {"cut": 11, "rotate": true, "hold": 0, "events": [
//     {"kind": "StepForward", "frame": 2, "end": 8, "step": 1}, {"kind": "Attack", "frame": 8}]}}
// An attack hits a box in front of the unit, unless an "area" says otherwise. The usual one is
//   {"at": [0, 0.9, 1.1], "size": [1.8, 1.6, 2]}
// "reach" only tells from how far away an enemy begins the attack: a longer one needs all three.
// "rotate" keeps it turning after its target until the first blow; without it, a step aside is enough to get away.
// Where the state that a unit shares with others has it, as each attack in Enemy.parts, its own one says "rotate":
// false. A shot names its projectile, and the angles at which several fly off at once:
//   {"shoot": "Monster_Card", "frame": 21, "fan": [-12, 12], "from": "handR", "reach": 8}
bool MakeEventFile(const std::vector<MoveState>& played, Json states, std::string& file, std::string& error);

// The sounds and voices of the same events: {"frame": 5, "sounds": ["Sound/Fx/snd_swing_01.wav,0.6"], "voice":
// "AttackLast"}
bool MakeSoundFile(const std::vector<MoveState>& played, Json states, std::string& file, std::string& error);
