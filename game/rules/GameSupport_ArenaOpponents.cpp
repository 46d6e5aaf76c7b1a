#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

int GameSupport::GetNPCCharCndSplitRandomValue(std::string_view) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<TeamCharData> GameSupport::CreateArenaEnemyTeamCharData(int, const NPCCharRnd&) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<WeaponData> GameSupport::CreateArenaDummyWeaponData(int, const NPCCharRnd&, int) {
  NOT_BUILT;
  return {};
}
std::vector<int> GameSupport::CreateArenaDummyCharEquipSkillList(int, int) {
  NOT_BUILT;
  return {};
}
std::vector<int> GameSupport::CreateArenaOpponentCharPassiveSkillList(int) {
  NOT_BUILT;
  return {};
}
RecordList<CardData> GameSupport::CreateArenaDummyCardList(const NPCCharRnd&) {
  NOT_BUILT;
  return {};
}
RecordList<GemData> GameSupport::CreateArenaDummyGemList() {
  NOT_BUILT;
  return {};
}
RecordList<BadgeData> GameSupport::CreateArenaDummyBadgeList(const NPCCharRnd&) {
  NOT_BUILT;
  return {};
}
