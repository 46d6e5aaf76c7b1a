#pragma once

// Texts that fill in numbers and are shown by several screens. Text(Phrase::kOfSoMany, {3, 10});
// Those of eTEXTID aren't repeated here, and what one screen alone says is named there.
namespace Phrase {
constexpr int kSunday = 190;         // the first of seven days
constexpr int kOfSoMany = 218;       // {0} of {1}, the first in colour
constexpr int kHighest = 221;        // in place of a level
constexpr int kOwned = 228;          // {0} of them
constexpr int kPercent = 229;        // {0}
constexpr int kOwnedOfNeeded = 236;  // {0} of {1}
constexpr int kSeconds = 263;        // {0}
constexpr int kOfMost = 276;         // {0} of {1}
constexpr int kNumberOfMost = 278;   // the same, with thousands set apart
constexpr int kDays = 281;           // {0}
constexpr int kUntil = 303;          // {0}: a date
constexpr int kPlace = 1448;         // {0}: in a ranking
}  // namespace Phrase
