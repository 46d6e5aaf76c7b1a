#include "game/rules/RuleTools.h"

#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"

void Toast(int id, const TextArguments& arguments) {
  MessageToastPopup::Show(Text(id, arguments));
}

void RenewLobby(std::initializer_list<std::string_view> screens) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  for (std::string_view screen : screens) lobby->Renewal(screen);
}

bool IsStageCleared(int stage) {
  return FirstRecord(GameInfo::Instance().StageClearList(),
                     [stage](const StageClearData& cleared) { return cleared.TableID == stage; }) != nullptr;
}

bool IsArenaRankReached() {
  const int rank = Tables::Config().ArenaOpenRank;
  if (GameInfo::Instance().UserData().Level >= rank) return true;
  Toast(+eTEXTID::LOCKMSG, {rank});
  return false;
}

RecordList<CardData> CardsOf(const CharData& character) {
  RecordList<CardData> cards;
  for (std::int64_t uid : character.EquipCard)
    cards.push_back(uid != 0 ? GameInfo::Instance().GetCardData(uid) : nullptr);
  return cards;
}
