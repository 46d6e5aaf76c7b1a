#include "game/net/records/CharacterRecords.h"

#include "game/net/records/Wire.h"

WIRE_RECORD(PktInfoChar::WpnSlot)
WIRE_RECORD(PktInfoChar)
WIRE_RECORD(PktInfoCharSkinColor)
WIRE_RECORD(PktInfoCharSetMainCostume)
WIRE_RECORD(PktInfoCharEquipWeapon)
WIRE_RECORD(PktInfoCharSlotSkill)
WIRE_RECORD(PktInfoCharSkill::Piece)
WIRE_RECORD(PktInfoCharSkill)
WIRE_RECORD(PktInfoSkillLvUpReq)
WIRE_RECORD(PktInfoSkillLvUp)
WIRE_RECORD(PktInfoUserSkill::Piece)
WIRE_RECORD(PktInfoUserSkill)
WIRE_RECORD(PktInfoUserSklLvUpReq)
WIRE_RECORD(PktInfoUserSklLvUpAck)
WIRE_RECORD(PktInfoUserSklReset)
WIRE_RECORD(PktInfoCostume)
WIRE_RECORD(PktInfoAddChar::Piece)
WIRE_RECORD(PktInfoAddChar)
WIRE_RECORD(PktInfoCharGradeUp::Mater)
WIRE_RECORD(PktInfoCharGradeUp)
