/*
 * Answers questions about the account and about what players type: how far an achievement has
 * come, which bits of a flag word are set, whether a text has forbidden signs, and whether a story
 * scene is showing or belongs to a stage. The groups are independent of each other. Completion of
 * an achievement is judged from the same pair of values that its progress shows, so the two cannot
 * disagree.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "game/data/AchieveData.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/GameUIManager.h"

// ---- Achievements: the server counts most of them, the account itself tells the others

void GameSupport::GetAchievementNowMaxValue(const AchieveData& achievedata, int& nowvalue, int& maxvalue) {
  // The stored count is the default, which some types below replace. Without a table row the
  // maximum stays 0, so a caller that divides by it has to expect that.
  nowvalue = achievedata.Value;
  maxvalue = 0;
  if (!achievedata.TableData) return;
  const GameTable::Achieve::Param& step = *achievedata.TableData;
  maxvalue = step.AchieveValue;

  GameInfo& info = GameInfo::Instance();
  if (step.AchieveType == "AM_Adv_StoryClear") {
    // A yes or no question: a cleared stage gives 1 of 1, whatever AchieveValue says.
    nowvalue = IsStageCleared(step.AchieveIndex);
    maxvalue = 1;
  } else if (step.AchieveType == "AM_Gro_UserRank") {
    nowvalue = info.UserData().Level;
  } else if (step.AchieveType == "AM_Gro_CharLv") {
    // When no such character is found, the stored count stays.
    if (const auto character = info.GetCharDataByTableID(step.AchieveIndex)) nowvalue = character->Level;
  } else if (step.AchieveType == "AM_Gro_CharGrade") {
    if (const auto character = info.GetCharDataByTableID(step.AchieveIndex)) nowvalue = character->Grade;
  }
}

bool GameSupport::IsAchievementComplete(const AchieveData& achievedata) {
  // An achievement marked as totally complete answers false, so true speaks of the current step
  // alone. One without a row must leave here as well, since its maximum of 0 would count as
  // reached.
  if (achievedata.bTotalComplete || !achievedata.TableData) return false;
  int now = 0, max = 0;
  GetAchievementNowMaxValue(achievedata, now, max);
  return now >= max;
}

// ---- Flag words

bool GameSupport::_IsOnBitIdx(std::uint32_t _targetVal, int _flagIdx) {
  // The mask keeps the shift between 0 and 31, because a wider or negative one is undefined in
  // C++. Index 33 therefore means bit 1.
  return _targetVal >> (_flagIdx & 31) & 1;
}
void GameSupport::_DoOnOffBitIdx(std::uint32_t& _targetVal, int _flagIdx, bool _on) {
  std::uint32_t bit = 1u << (_flagIdx & 31);
  _targetVal = _on ? _targetVal | bit : _targetVal & ~bit;
}
void GameSupport::_DoOnBitIdx(std::uint32_t& _targetVal, int _flagIdx) {
  _DoOnOffBitIdx(_targetVal, _flagIdx, true);
}
void GameSupport::_DoOffBitIdx(std::uint32_t& _targetVal, int _flagIdx) {
  _DoOnOffBitIdx(_targetVal, _flagIdx, false);
}

// ---- Texts that players enter

bool GameSupport::CheckSpecialText(std::string_view txt) {
  // Signs, and the blanks of all scripts.
  static constexpr std::u32string_view kForbidden =
      U"~!@#$%^&*()=+|\\/:;?\"<>'"
      U"\t\n\v\f\r \u0085\u00A0\u1680\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007\u2008\u2009\u200A"
      U"\u2028\u2029\u202F\u205F\u3000";
  // True means that a forbidden character was found. The text is decoded first so that a blank of
  // several bytes, such as U+3000, is compared as one character.
  return ToCodePoints(txt).find_first_of(kForbidden) != std::u32string::npos;
}

bool GameSupport::CheckRegularExpressions(std::string_view inputStr) {
  // The size is in bytes, which equals the number of characters here because only ASCII letters
  // and digits pass. Lengths of 6 and 14 are accepted, 5 and 15 are not.
  return inputStr.size() >= 6 && inputStr.size() <= 14 && std::ranges::all_of(inputStr, [](char c) {
           return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
         });
}

// ---- Story scenes

bool GameSupport::IsShowGameStroyUI() {
  const GameUIManager* screens = GameUIManager::Instance();
  return screens && (screens->IsActiveUI("StroyPopup") || screens->IsActiveUI("StoryCommunicationPopup"));
}

bool GameSupport::IsShowStoryStage(const GameTable::Stage::Param& tabledata) {
  // A single scene in one of the five places is enough.
  return !(tabledata.ScenarioDrt_Start.empty() && tabledata.ScenarioDrt_BossAppear.empty() &&
           tabledata.ScenarioDrt_BossDie.empty() && tabledata.ScenarioDrt_EndMission.empty() &&
           tabledata.ScenarioDrt_AfterEndMission.empty());
}
