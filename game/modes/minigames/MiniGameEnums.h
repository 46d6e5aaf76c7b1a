#pragma once
#include "engine/base/Enum.h"

// The side of a thrown thing, of a scope and of a shot.
ENUM(eScopeDir, std::int32_t, None, Left, Right)
