/*
 * Keeps a map from fixed keys to std::any, through which screens hand each other parameters.
 * SetValue narrows the variety of types: enums are stored as int, and what converts to std::string
 * as std::string. GetValueOr relies on that, reading whole numbers and enums through ToWhole and
 * the rest by exact type. A missing value and one of the wrong type both give the fallback.
 */
#pragma once
#include <any>
#include <map>
#include <string>
#include <type_traits>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"

// What one screen tells the next: the caller sets values under fixed keys and opens the screen, which reads them. Each
// key has one type of value. They stay until they are replaced or removed.
class UIValue : public FSingleton<UIValue> {
 public:
  NESTED_ENUM(EParamType, std::int32_t, None, CharInfoTab, CharSelUID, CharSelTableID, CharEquipCardSlot,
              CharEquipSkillSlot, CharSkillPassiveID, CharSeletePopupType, CharCostumeID, GachaRewardIndex,
              GachaGreetings, StageID, DeckSel, StoreTab, ArenaStoreTab, GachaTab, GachaDetailStoreID, BookItemListType,
              BookItemID, FacilityID, WebViewTitle, WebViewAddr, CharUID, WeaponUID, GemUID, CardUID, ItemUID,
              StageCharCUID, WeaponTableID, GemTableID, CardTableID, ItemTableID, ItemTableCount, ScenarioGroupID,
              ScenarioFavorBGStr, ScenarioFavorBGSprite, SellSingleType, SellSingleUID, WeaponGemIndex,
              SelectRewardType, StroyID, StoryStageID, EventStageID, TimeAttackRankStageID, TimeAttackRankUUID,
              UserLevel, NoticeLevelUpType, TestString, LastPlayStageID, LoadingType, LoadingStage, HowToBeStrongCUID,
              EventID, TutorialState, TutorialStep, UserInfoPopup, ShowHelpPopupInPausePopup, CharEquipWeaponSlot,
              ChoicePopupType, EventStagePopupType, ArenaPrologueStageID, RulePopupType, BadgeSlotIndex, BadgeUID,
              ArenaTeamCharSlot, ArenaCharInfoFlag, RankUserType, TimeAttackClearScore, SkipCinemaPictureMode,
              FirstClearStageID, IsFriendPVP, ArenaTowerTeamCharSlot, ArenaTowerChoiceStage, ArenaTowerFriendCUID,
              BadgeType, ArmoryWeaponUID, CardFormationType)

  std::any GetValue(EParamType key, bool isRemove = false);  // empty when there is none; texts are std::string
  // An int 5 can be read as std::int64_t or as an enum, but a float isn't found as a double. Ask
  // for texts as std::string: a bare literal as the fallback makes T a const char*, which is never
  // what SetValue stored. With isRemove the entry goes even when its type didn't fit.
  template <class T>
  T GetValueOr(EParamType key, T otherwise, bool isRemove = false) {
    const std::any value = GetValue(key, isRemove);
    if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      std::int64_t whole = 0;
      return ToWhole(value, whole) ? static_cast<T>(whole) : otherwise;
    } else {
      const T* found = std::any_cast<T>(&value);
      return found ? *found : otherwise;
    }
  }
  // Replaces an earlier value under the key, whatever its type was.
  template <class T>
  void SetValue(EParamType key, T value) {
    if constexpr (std::is_enum_v<T>)
      DicParameter[key] = static_cast<int>(value);
    else if constexpr (std::is_convertible_v<T, std::string>)
      DicParameter[key] = std::string(std::move(value));
    else
      DicParameter[key] = std::move(value);
  }
  // Tells a missing key from a value that happens to equal the fallback.
  bool ContainsKey(EParamType key) const { return DicParameter.contains(key); }
  bool RemoveValue(EParamType key) { return DicParameter.erase(key) > 0; }
  void ClearParameter() { DicParameter.clear(); }

 private:
  // False for an empty value, a text or a floating number; whole then keeps what it held.
  static bool ToWhole(const std::any& value, std::int64_t& whole);  // whole numbers of any width, and flags
  std::map<EParamType, std::any> DicParameter;
};
