#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"

// The states that a skeleton can be in, by name, each with its clip. Faces have a second layer for the mouth.
class StateSet : public Asset {
 public:
  struct State {
    std::string name;
    Ref<Clip> clip;
  };

  const State* Find(std::string_view state, int layer = 0) const;  // none for an unknown name

  std::vector<Ref<Clip>> clips;            // in the order of the file
  std::vector<std::vector<State>> layers;  // the first state of a layer stands until another is played
};
