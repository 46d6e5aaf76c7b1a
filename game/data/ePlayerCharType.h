#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// The heroines, by their table ids. Sprites are named after them.
ENUM(ePlayerCharType, std::int32_t, None, Veyra, Nadrel, Pendra, Wessa, Tiverne, Quelta, Ferrow, Dalva, Zorrel, Halvi,
     Tomira, Pelune, Soveth, Ulvet, Num)
