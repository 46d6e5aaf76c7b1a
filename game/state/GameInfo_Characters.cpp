#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

void GameInfo::Send_ReqChangeMainChar(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqGradeUpChar(std::int64_t, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqSetMainCostumeChar(std::int64_t, int, int, int, bool, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqEquipWeaponChar(std::int64_t, int, int, std::int64_t, std::int64_t, int, int,
                                       OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqApplySkillInChar(std::int64_t, const std::array<int, 4>&, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqLvUpSkill(std::int64_t, int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqLvUpUserSkill(int, OnReceiveCallBack) {
  NOT_BUILT;
}
void GameInfo::Send_ReqResetUserSkill(OnReceiveCallBack) {
  NOT_BUILT;
}
bool GameInfo::RecvAckChangeMainChar(std::uint64_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckGradeUpChar(const PktInfoCharGradeUp&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckSetMainCostumeChar(const PktInfoCharSetMainCostume&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckEquipWeaponChar(const PktInfoCharEquipWeapon&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckApplySkillInChar(const PktInfoCharSlotSkill&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckLvUpSkill(const PktInfoSkillLvUp&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckLvUpUserSkill(const PktInfoUserSklLvUpAck&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckResetUserSkill(const PktInfoUserSklReset&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvAckAddCharacter(const PktInfoAddChar&) {
  NOT_BUILT;
  return {};
}
