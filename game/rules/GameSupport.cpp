/*
 * Reads and changes single bits in flag words, finds the season pass that is running, and tells
 * whether the tutorial has reached one of its battles.
 */
#include "game/rules/GameSupport.h"

#include "engine/base/Log.h"
#include "game/data/GameTable.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/Links.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"

// Masking the index keeps the shift below the word's 32 bits, where C++ defines it: index 33 reads
// bit 1.
bool GameSupport::_IsOnBitIdx(std::uint32_t _targetVal, int _flagIdx) {
  return _targetVal >> (_flagIdx & 31) & 1;
}

// Masks the index as _IsOnBitIdx does, so both mean the same bit. Turning on index 1 makes 5 into
// 7; the other bits stay.
void GameSupport::_DoOnOffBitIdx(std::uint32_t& _targetVal, int _flagIdx, bool _on) {
  std::uint32_t bit = 1u << (_flagIdx & 31);
  _targetVal = _on ? _targetVal | bit : _targetVal & ~bit;
}

bool GameSupport::CheckCardData(const CardData&) {
  NOT_BUILT;
  return false;
}
bool GameSupport::CheckWeaponData(const WeaponData&) {
  NOT_BUILT;
  return false;
}

int GameSupport::GetActivePassMission() {
  DateTime now = GetCurrentServerTime();
  // Both table times are converted to the display clock that now uses. An end that cannot be read
  // becomes zero, so such a pass never counts as running.
  const GameTable::PassSet::Param* running = Tables::Game().FindPassSet([now](const GameTable::PassSet::Param& row) {
    return GetTimeWithString(row.StartTime) < now && now < GetTimeWithString(row.EndTime, true);
  });
  return running ? running->PassID : 0;
}

bool GameSupport::IsInGameTutorial() {
  const UserData* user = GameLinks().userData;
  if (!GameLinks().tutorial || !user) return false;
  switch (static_cast<eTutorialState>(user->GetTutorialState())) {
    case eTutorialState::TUTORIAL_STATE_Init:
    case eTutorialState::TUTORIAL_STATE_Stage2Clear:
    case eTutorialState::TUTORIAL_STATE_Stage3Clear:
      return true;
    default:
      return false;
  }
}
