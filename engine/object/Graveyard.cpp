/*
 * Frees removed objects group by group, once no routine needs the memory of one of them. Free
 * numbers the graves, lets the running routines mark those they need, and deletes the rest.
 */
#include "engine/object/Graveyard.h"

#include "engine/object/Routines.h"

Graveyard::~Graveyard() {
  for (Grave& grave : graves_)
    for (Object* object : grave.objects) delete object;
}

void Graveyard::Bury(std::vector<Object*> together) {
  if (!together.empty()) graves_.push_back({std::move(together), false});
}

// A routine reads the fields of its own object and of those above it.
void Graveyard::MarkNeeded(Object& object) {
  for (Object* above = &object; above; above = above->above_)
    if (above->grave_) graves_[above->grave_ - 1].needed = true;
}

void Graveyard::Free(const Routines& routines) {
  if (graves_.empty()) return;
  for (std::size_t i = 0; i < graves_.size(); ++i) {
    graves_[i].needed = false;
    // Counted from 1, as 0 means no grave; renewed each time because kept graves move up.
    for (Object* object : graves_[i].objects) object->grave_ = static_cast<std::uint32_t>(i + 1);
  }
  routines.VisitObjects([&](Object& object) {
    if (object.removed()) MarkNeeded(object);
  });
  // Taken out first, so that a Bury called by a destructor cannot disturb the walk.
  std::vector<Grave> all = std::move(graves_);
  graves_.clear();
  for (Grave& grave : all) {
    if (grave.needed) {
      graves_.push_back(std::move(grave));
      continue;
    }
    for (Object* object : grave.objects) delete object;
  }
}
