#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsCharSkillCond(const CharData&, const GameTable::CharacterSkillPassive::Param&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsCharSkillCondWithTableData(const CharData&, const RecordList<CardData>&,
                                               const GameTable::CharacterSkillPassive::Param&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::GetCardCondiCheck(const CharData*, eSTAGE_CONDI, int) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetCardTypeSpriteName(eSTAGE_CONDI) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetAddHpFromCardFormations() {
  NOT_BUILT;
  return {};
}
