#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::AddNewCard(std::int64_t) {
  NOT_BUILT;
}
void GameInfo::AddNewWeapon(std::int64_t) {
  NOT_BUILT;
}
void GameInfo::AddNewGem(std::int64_t) {
  NOT_BUILT;
}
void GameInfo::AddNewItem(std::int64_t) {
  NOT_BUILT;
}
void GameInfo::AddNewIcon(int) {
  NOT_BUILT;
}
void GameInfo::AddNewBadge(std::int64_t) {
  NOT_BUILT;
}
bool GameInfo::IsNewCard(std::int64_t) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsNewWeapon(std::int64_t) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsNewGem(std::int64_t) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsNewItem(std::int64_t) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsNewIcon(int) const {
  NOT_BUILT;
  return {};
}
bool GameInfo::IsNewBadge(std::int64_t) const {
  NOT_BUILT;
  return {};
}
void GameInfo::LoadNewCard() {
  NOT_BUILT;
}
void GameInfo::LoadNewWeapon() {
  NOT_BUILT;
}
void GameInfo::LoadNewGem() {
  NOT_BUILT;
}
void GameInfo::LoadNewItem() {
  NOT_BUILT;
}
void GameInfo::LoadNewIcon() {
  NOT_BUILT;
}
void GameInfo::LoadNewBadge() {
  NOT_BUILT;
}
void GameInfo::SaveNewCard() {
  NOT_BUILT;
}
void GameInfo::SaveNewWeapon() {
  NOT_BUILT;
}
void GameInfo::SaveNewGem() {
  NOT_BUILT;
}
void GameInfo::SaveNewItem() {
  NOT_BUILT;
}
void GameInfo::SaveNewIcon() {
  NOT_BUILT;
}
void GameInfo::SaveNewBadge() {
  NOT_BUILT;
}
void GameInfo::DeleteNewCard() {
  NOT_BUILT;
}
void GameInfo::DeleteNewWeapon() {
  NOT_BUILT;
}
void GameInfo::DeleteNewGem() {
  NOT_BUILT;
}
void GameInfo::DeleteNewItem() {
  NOT_BUILT;
}
void GameInfo::DeleteNewIcon() {
  NOT_BUILT;
}
void GameInfo::DeleteNewBadge() {
  NOT_BUILT;
}
