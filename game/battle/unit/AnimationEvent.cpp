/*
 * Registers the component that passes marks in clips on to handlers.
 */
#include "game/battle/unit/AnimationEvent.h"

REGISTER_CLASS(AnimationEvent)
