#pragma once
#include <cstdint>

#include "engine/assets/PictureFiles.h"

// The most that a picture, or all frames of an animation together, may have: beyond it a file is damaged.
constexpr std::uint64_t kMostPixels = 1ull << 27;
