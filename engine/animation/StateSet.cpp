/*
 * Finds a state by its layer and name; an unknown layer gives none, as an unknown name does.
 */
#include "engine/animation/StateSet.h"

const StateSet::State* StateSet::Find(std::string_view state, int layer) const {
  if (layer < 0 || static_cast<std::size_t>(layer) >= layers.size()) return nullptr;
  for (const State& one : layers[layer])
    if (one.name == state) return &one;
  return nullptr;
}
