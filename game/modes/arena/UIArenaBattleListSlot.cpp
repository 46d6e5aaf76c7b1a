#include "game/modes/arena/UIArenaBattleListSlot.h"

#include "engine/base/Log.h"
#include "game/data/BadgeData.h"
#include "game/data/TeamData.h"

REGISTER_CLASS(ArenaGradeUpSpr)
REGISTER_CLASS(UIArenaBattleListSlot)

void ArenaGradeUpSpr::InitArenaGradeUpSpr() {
  NOT_BUILT;
}
void ArenaGradeUpSpr::SetWinLoseFlag(bool) {
  NOT_BUILT;
}

void UIArenaBattleListSlot::UpdateSlot(bool, const std::shared_ptr<TeamData>&, bool) {
  NOT_BUILT;
}
void UIArenaBattleListSlot::SetUserSlot() {
  NOT_BUILT;
}
void UIArenaBattleListSlot::SetEnemySlot() {
  NOT_BUILT;
}
void UIArenaBattleListSlot::SetUserTeamPower(bool, bool) {
  NOT_BUILT;
}
void UIArenaBattleListSlot::SetSynastryTeam(bool) {
  NOT_BUILT;
}
bool UIArenaBattleListSlot::ArenaGradeUpCheckFlag() {
  NOT_BUILT;
  return false;
}
const GameTable::ArenaGrade::Param* UIArenaBattleListSlot::GetArenaGradeTableWithGradeID(int) {
  NOT_BUILT;
  return nullptr;
}
void UIArenaBattleListSlot::OnClick_CharChangeBtn(int) {
  NOT_BUILT;
}
void UIArenaBattleListSlot::OnClick_BatchDetailBtn() {
  NOT_BUILT;
}
