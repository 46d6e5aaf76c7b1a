#pragma once
#include <string>
#include <string_view>

// A line on the error stream.
void LogError(std::string_view text);

// The same, but each text only once in a run: for names that data gets wrong again and again.
void LogErrorOnce(std::string_view text);
