#include "game/battle/player/Player.h"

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
