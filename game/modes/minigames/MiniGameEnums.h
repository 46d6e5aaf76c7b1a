#pragma once
#include "engine/base/Enum.h"

// The side of a thrown thing, of a scope and of a shot.
ENUM(eScopeDir, std::int32_t, None, Left, Right)

// The kinds of thrown things, as they sound; their names are those of the sounds.
ENUM(eThrowSoundType, std::int32_t, Balloon, Balloon2, Ball, Ball2)
