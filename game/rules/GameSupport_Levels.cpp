/*
 * Gives the level and experience functions of GameSupport bodies that read none of their
 * arguments, which is why no parameter has a name. Each body runs NOT_BUILT first; where a value
 * is returned, an empty brace pair follows and yields the zero of the return type, which is false,
 * 0 or 0.0f. The functions share no state and do not call one another, so each can be changed
 * without touching the rest.
 */
#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

// The empty braces value-initialise a bool, so past NOT_BUILT the answer is false for whatever
// number is passed in.
bool GameSupport::IsMaxAccountLevel(int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCharMaxLevel(int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxCharLevel(int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetMaxLevelCard(int, int) {
  NOT_BUILT;
  return {};
}
// The overloads have separate bodies and none forwards to another, so a change made to one does
// not reach the forms that take other arguments.
int GameSupport::GetMaxLevelCard(const CardData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetMaxLevelCard(const CardData&, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxLevelCard(const CardData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxLevelCard(const CardData&, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxLevelCard(int, int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponMaxLevel(const WeaponData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponMaxLevel(const WeaponData&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponMaxLevel(int, int) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxLevelWeapon(const WeaponData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxLevelWeapon(const WeaponData&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetGemMaxLevel() {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxLevelGem(const GemData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsMaxLevelGem(const GemData&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetAccountExpLevel(int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCharacterExpLevel(int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardFavorLevel(int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetCardExpLevel(const CardData&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetWeaponExpLevel(const WeaponData&, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetGemExpLevel(const GemData&, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetAccountLevelExpGauge(int, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetCharacterLevelExpGauge(int, int, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetFavorLevelExpGauge(int, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetCardFavorLevelExpGauge(int, int, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetCardLevelExpGauge(const CardData&, int, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetWeaponLevelExpGauge(const WeaponData&, int, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetGemLevelExpGauge(const GemData&, int, int) {
  NOT_BUILT;
  return {};
}
// No statement after NOT_BUILT assigns the two int references, so the caller's variables should
// already hold a value before the call.
void GameSupport::GetAccountLevelExpMinMax(int, int&, int&) {
  NOT_BUILT;
}
void GameSupport::GetCharacterLevelExpMinMax(int, int&, int&) {
  NOT_BUILT;
}
void GameSupport::GetFavorLevelExpMinMax(int, int&, int&) {
  NOT_BUILT;
}
void GameSupport::GetCardFavorLevelExpMinMax(int, int, int&, int&) {
  NOT_BUILT;
}
void GameSupport::GetCardLevelExpMinMax(int, int, int&, int&) {
  NOT_BUILT;
}
void GameSupport::GetWeapoLevelExpMinMax(int, int, int&, int&) {
  NOT_BUILT;
}
void GameSupport::GetGemLevelExpMinMax(int, int, int&, int&) {
  NOT_BUILT;
}
int GameSupport::GetRemainAccountExpToMaxLevel(int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetRemainCharExpToMaxLevel(int, int) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetRemainCardFavorToMaxLevel(const CardBookData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetRemainCardExpToMaxLevel(const CardData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetRemainWeaponExpToMaxLevel(const WeaponData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetRemainGemExpToMaxLevel(const GemData&) {
  NOT_BUILT;
  return {};
}
