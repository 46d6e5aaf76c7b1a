#pragma once
#include <string>

// What waits for the player in the main story: the next stage's number and name, or that the tale goes on.
std::string StoryAhead();
