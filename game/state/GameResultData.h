#pragma once
#include <array>
#include <cstdint>
#include <vector>

// What the last stage brought, for the screens that show its result.
struct GameResultData {
  int StageID{};
  int UserBeforeLevel{};
  int UserAfterLevel{};
  int UserBeforeExp{};
  int UserAfterExp{};
  std::int64_t CharUID{};  // the character played
  int CharBeforeGrade{};
  int CharBeforeLevel{};
  int CharAfterLevel{};
  int CharBeforeExp{};
  int CharAfterExp{};
  std::array<std::int64_t, 3> CardUID{};  // its cards, 0 for an empty slot
  std::array<int, 3> CardFavorBeforeLevel{};
  std::array<int, 3> CardFavorAfterLevel{};
  std::array<int, 3> CardFavorBeforeExp{};
  std::array<int, 3> CardFavorAfterExp{};
  std::array<std::int64_t, 10> Goods{};  // gained, by eGOODSTYPE
  std::vector<int> ClearMissionIDList;   // achieved for the first time; only the local server fills it

  void Init() { *this = {}; }
};
