#pragma once
#include "engine/base/Json.h"

// The eyes, brows and mouth of a heroine, as shapes on the head of Heroine.parts. Each has a line of her own; what it
// doesn't say is 1, or 0 for what only some have:
//   "face": {"eyes": {"wide": 1.1, "high": 0.9, "tilt": 6, "lid": 0.25}, "brows": {"thick": 1.5, "stern": 12, "up":
//   0.5},
//            "mouth": {"wide": 1.2, "smile": 2, "open": 0.6, "aside": 0.4, "fang": true}}
// "tilt" lifts the outer corners by degrees, and "lid" is the part of the eye that the lid covers. "stern" turns the
// brows down towards the nose, "up" lifts them by centimetres. A mouth that smiles by less than 0 looks displeased.
JsonText FaceShapes(Json face);
