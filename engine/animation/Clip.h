#pragma once
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

// A recorded movement: one value a frame for each object that it moves.
class Clip : public Asset {
 public:
  // Each list has one entry a frame, a single one for what stands still, or none for what the clip leaves alone.
  struct Track {
    std::string target;  // a bone's name, or a path below the object that plays; empty for that object itself
    std::vector<Vec3> positions;
    std::vector<Quat> rotations;
    std::vector<Vec3> scales;
  };
  // Calls an operation on the components of the object that plays.
  struct Notice {
    float time = 0;
    std::string operation;
    std::string argument;
  };

  float length() const { return static_cast<float>(frames - 1) / frameRate; }

  int frames = 2;  // the last one stands at the clip's end
  float frameRate = 30;
  bool loops = false;
  std::vector<Track> tracks;
  std::vector<Notice> notices;
};
