#pragma once
#include "engine/base/Curve.h"  // settings give curves by their keys
