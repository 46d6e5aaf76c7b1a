#pragma once
#include <string>
#include <vector>

#include "engine/animation/Clip.h"

// The content of an ".anim" file, which holds one clip, and of a ".controller" file: clips and the states that play
// them. The packer writes them.
std::string ToClipFile(const Clip& clip);

struct StateSource {
  std::vector<std::string> uses;  // other controllers whose clips may be played too
  std::vector<const Clip*> clips;
  // Each layer's states, each with the name of its clip. Without any, each clip that can be played is a state.
  std::vector<std::vector<std::pair<std::string, std::string>>> layers;
};
std::string ToStateFile(const StateSource& source);
