#pragma once
#include "game/story/cutscene/Director.h"
