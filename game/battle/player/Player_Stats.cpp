#include "engine/base/Log.h"
#include "game/battle/player/Player.h"

float Player::GetMaxHp(const WeaponData*, const WeaponData*, const RecordList<CardData>&, const Gems&, const Gems&,
                       float) {
  NOT_BUILT;
  return {};
}
void Player::AddMaxHp(float) {
  NOT_BUILT;
}
void Player::AddAttackPower(float) {
  NOT_BUILT;
}
void Player::AddDefenceRate(float) {
  NOT_BUILT;
}
void Player::AddCriticalRate(float) {
  NOT_BUILT;
}
void Player::AddMaxHp(float, float) {
  NOT_BUILT;
}
void Player::AddAttackPower(float, float) {
  NOT_BUILT;
}
void Player::AddDefenceRate(float, float) {
  NOT_BUILT;
}
void Player::AddCriticalRate(float, float) {
  NOT_BUILT;
}
void Player::SetSkillStats() {
  NOT_BUILT;
}
void Player::SetDataForPVP(const std::shared_ptr<CharData>&) {
  NOT_BUILT;
}
void Player::SetStatsForPVPPlayer(int) {
  NOT_BUILT;
}
void Player::Set2ndStatsForPVPPlayer() {
  NOT_BUILT;
}
void Player::SetStatsForPVPOpponent(const RecordList<CardData>&, const std::shared_ptr<WeaponData>&,
                                    const std::shared_ptr<WeaponData>&, const Gems&, const Gems&, int, float, float) {
  NOT_BUILT;
}
void Player::Set2ndStatsForPVPOpponent(const Gems&) {
  NOT_BUILT;
}
void Player::SetOpponentPlayer(const std::string&) {
  NOT_BUILT;
}
void Player::OnAfterPVPBattle() {
  NOT_BUILT;
}
