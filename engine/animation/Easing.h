#pragma once
#include <cstdint>

#include "engine/base/Enum.h"

// How far a movement is after a share of its time: 0 at its start, 1 at its end; some kinds overshoot in between. Data
// stores the numbers.
ENUM(Easing, std::int32_t, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
     InQuint, OutQuint, InOutQuint, InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
     Linear, Spring, InBounce, OutBounce, InOutBounce, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic)
float Eased(Easing kind, float share);
