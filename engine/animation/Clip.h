#pragma once
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

// A moment between two frames of a clip.
struct ClipFrame {
  std::size_t first;
  float share;  // of the way to the next one
};

// A recorded movement: one value a frame for each object that it moves.
class Clip : public Asset {
 public:
  // Each list has one entry a frame, a single one for what stands still, or none for what the clip leaves alone.
  struct Track {
    std::string target;     // a bone's name, or a path below the object that plays; empty for that object itself
    bool fromRest = false;  // positions count from where a bone rests, so that bodies of any build can play the clip
    std::vector<Vec3> positions;
    std::vector<Quat> rotations;
    std::vector<Vec3> scales;

    void Read(ClipFrame frame, Place& place) const;
  };
  // Calls an operation on the components of the object that plays. The argument is a text or a number.
  struct Notice {
    float time = 0;
    std::string operation;
    std::string argument;
  };

  float length() const { return static_cast<float>(frames - 1) / frameRate; }
  ClipFrame FrameAt(float time) const;  // in lengths of the clip

  int frames = 2;  // the last one stands at the clip's end
  float frameRate = 30;
  bool loops = false;
  std::vector<Track> tracks;
  std::vector<Notice> notices;  // in the order of their times
};
