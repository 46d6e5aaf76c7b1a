#pragma once
#include <string>

// What waits for the player in the main story: the next stage's number and name, or those of the one that she
// played last, or that the tale goes on.
std::string StoryAhead();
