#include "game/battle/player/Player.h"

#include "engine/base/Log.h"
#include "game/app/Utility.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

void Player::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  Deactivate();
  Base::Init(tableId, type, faceAniControllerPath);
  Activate();
}

void Player::SetData(int tableId) {
  const GameTable::Character::Param* row = GameInfo::Instance().GetCharacterData(tableId);
  if (!row) return;
  m_tableId = tableId;
  m_folder = Utility::GetFolderFromPath(row->Model);
  m_maxHp = m_curHp = static_cast<float>(row->HP);
  m_attackPower = static_cast<float>(row->ATK);
  m_originalSpeed = m_curSpeed = row->MoveSpeed;
}
void Player::SetCharData(const std::shared_ptr<CharData>&) {
  NOT_BUILT;
}
void Player::SetStats() {
  NOT_BUILT;
}
void Player::AddBOCharBattleOptionSet(int, int) {
  NOT_BUILT;
}
void Player::DeleteUsedBattleOptionSet(int) {
  NOT_BUILT;
}
void Player::SetAction(bool) {
  NOT_BUILT;
}
void Player::SetAction(bool, const RecordList<CardData>&) {
  NOT_BUILT;
}
bool Player::AddSelectSkillAction(const GameTable::CharacterSkillPassive::Param&,
                                  const std::vector<const GameTable::CharacterSkillPassive::Param*>&) {
  NOT_BUILT;
  return {};
}
void Player::AddDirector() {
  NOT_BUILT;
}
void Player::InitAfterEnemyMgrInit() {
  NOT_BUILT;
}
void Player::ReInitPlayerUI(float, float) {
  NOT_BUILT;
}
void Player::Activate() {
  NOT_BUILT;
  Base::Activate();
}
void Player::Deactivate() {
  NOT_BUILT;
  Base::Deactivate();
}
void Player::OnGameStart() {
  NOT_BUILT;
}
void Player::OnMissionStart() {
  NOT_BUILT;
}
void Player::Pause() {
  NOT_BUILT;
}
void Player::Resume() {
  NOT_BUILT;
}
void Player::EndGame(bool) {
  NOT_BUILT;
}
void Player::MissionFail() {
  NOT_BUILT;
}
void Player::SetDie() {
  NOT_BUILT;
  Base::SetDie();
}
void Player::OnEndGame() {
  NOT_BUILT;
}
bool Player::ShowMesh(bool show) {
  NOT_BUILT;
  return Base::ShowMesh(show);
}
void Player::OnFixedStep() {
  NOT_BUILT;
  Base::OnFixedStep();
}
void Player::OnAfterFrame() {
  NOT_BUILT;
  Base::OnAfterFrame();
}
bool Player::PlayDirector(const std::string&, std::function<void()>, std::function<void()>, std::function<void()>) {
  NOT_BUILT;
  return {};
}
bool Player::HoldPlayDirector(const std::string&, std::function<void()>, std::function<void()>, std::function<void()>) {
  NOT_BUILT;
  return {};
}
void Player::EnableDefaultFace() {
  NOT_BUILT;
}
void Player::EnableBoneFace() {
  NOT_BUILT;
}
Routine Player::WaitingForPlayerOnGround() {
  NOT_BUILT;
  co_return;
}
