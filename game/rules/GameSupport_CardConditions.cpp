/*
 * Tells whether the cards a character carries meet the condition of a passive skill or of a stage.
 * Both checks for passive skills end in IsMet and differ in where the cards and the total count
 * come from, while the stage check asks the character directly. A sprite name for a card type is
 * derived from the same stage condition.
 */
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"

static bool IsMet(const GameTable::CharacterSkillPassive::Param& skill, const RecordList<CardData>& cards,
                  int carried) {
  using enum eCHARSKILLCONDITION;
  switch (static_cast<eCHARSKILLCONDITION>(skill.CondType)) {
    case ASSIST_CARD_CNT:
    case PROTECT_CARD_CNT:
    case DOMINATE_CARD_CNT:
      // CondType itself is passed on as the card type, so the three count conditions must share
      // their numbers with the card types.
      return CharData::GetEquipCardTypeCountWithTableData(cards, skill.CondType) >= skill.CondValue;
    case MAIN_ASSIST_CARD:
    case MAIN_PROTECT_CARD:
    case MAIN_DOMINATE_CARD: {
      // Maps by distance: MAIN_ASSIST_CARD has distance 0 and gives ASSIST, and the next value
      // gives the next card type. Both enums must therefore keep the same order.
      const int type = skill.CondType - +MAIN_ASSIST_CARD + +eCARDTYPE::ASSIST;
      // Slot 0 holds the main card; the test for an empty list guards that access.
      return !cards.empty() && CharData::IsEquipCardTypeIndexWithTableData(cards[0].get(), type);
    }
    case ANY_CARD_CNT:
      return carried >= skill.CondValue;
    default:
      return false;
  }
}

bool GameSupport::IsCharSkillCond(const CharData& chardata, const GameTable::CharacterSkillPassive::Param& tabledata) {
  return IsMet(tabledata, CardsOf(chardata.EquipCard), chardata.GetEquipCardCount());
}

bool GameSupport::IsCharSkillCondWithTableData(const CharData& chardata, const RecordList<CardData>& listEquipCardData,
                                               const GameTable::CharacterSkillPassive::Param& tabledata) {
  // The total comes from the character and not from the given list, so ANY_CARD_CNT ignores
  // listEquipCardData.
  return IsMet(tabledata, listEquipCardData, chardata.GetEquipCardCountWithTableData());
}

bool GameSupport::GetCardCondiCheck(const CharData* charData, eSTAGE_CONDI cardType, int equipCardCnt) {
  return charData && cardType != eSTAGE_CONDI::NONE && charData->GetEquipCardTypeCount(+cardType) >= equipCardCnt;
}

std::string GameSupport::GetCardTypeSpriteName(eSTAGE_CONDI type) {
  // Both ends are excluded, and a value on or beyond them gives an empty name.
  const bool isCardType = type > eSTAGE_CONDI::NONE && type < eSTAGE_CONDI::_STAGE_CONDI_MAX_;
  return isCardType ? "SupporterType_" + std::to_string(+type) : "";
}

float GameSupport::GetAddHpFromCardFormations() {
  return 0;
}
