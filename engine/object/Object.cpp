/*
 * Clears the shared Life before letting go of it, as Release may delete it.
 */
#include "engine/object/Object.h"

Object::~Object() {
  life_->alive = life_->memory = nullptr;
  RefBase::Release(life_);
}
