#pragma once
#include <string_view>

#include "engine/base/Json.h"

// The line of a text on which one of its values begins.
int LineOf(Json value, Json root, std::string_view text);
