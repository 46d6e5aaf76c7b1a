#pragma once
#include <vector>

#include "engine/object/Object.h"

class Routines;

// Removed objects lie here until the end of the frame, and on for as long as a routine runs in one of them or below it.
// Objects that were removed together go together.
class Graveyard {
 public:
  ~Graveyard();
  static void MarkRemoved(Object& object) { object.life_->alive = nullptr; }
  void Bury(std::vector<Object*> together);
  void Free(const Routines& routines);

 private:
  struct Grave {
    std::vector<Object*> objects;
    bool needed;
  };
  void MarkNeeded(Object& object);
  std::vector<Grave> graves_;
};
