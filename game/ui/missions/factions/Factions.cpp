/*
 * Gives the screens of the faction contest their shared lookups, the message for received rewards,
 * and a popup base that swaps the lobby's room out while it is enabled and back in afterwards.
 */
#include "game/ui/missions/factions/Factions.h"

#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/InfluenceData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"

const GameTable::InfluenceMissionSet::Param* Factions::OwnContest() {
  return Tables::Game().FindInfluenceMissionSet(static_cast<int>(GameInfo::Instance().InfluenceMissionData().GroupID));
}

Texture* Factions::Picture(const GameTable::InfluenceInfo::Param& faction) {
  return LoadIcon("ForceSelection/" + faction.Icon + ".png");
}

bool Factions::IsOver(const std::string& tableTime) {
  // The very moment of the end counts as over, since a remaining time of zero passes the test.
  return GameSupport::GetRemainTime(GameSupport::GetTimeWithString(tableTime, true)) <= TimeSpan{};
}

void Factions::ShowReceived(const std::vector<RewardData>& rewards) {
  constexpr int kOfContest = 1433;
  MessageRewardListPopup::RewardListMessage(Text(kOfContest), Text(+eTEXTID::REWARD_POPUP_TITLE), rewards);
  RenewLobby({"InfluenceMainPopup", "InfluenceRewardPopup", "GoodsPopup", "TopPanel"});
}

void FactionPopup::OnEnabled() {
  Lobby::Instance().SetLobbyBG(false);
  Base::OnEnabled();
}

// The choice of a faction closes while the contest's popup is open already.
void FactionPopup::OnDisabled() {
  Base::OnDisabled();
  // If either popup is still shown the room stays hidden, so changing from one to the other
  // doesn't bring it back in between.
  const bool another =
      ShownScreen<FactionPopup>("InfluenceMainPopup") || ShownScreen<FactionPopup>("InfluenceSelectionPopup");
  // The popup may be disabled while the lobby itself is already gone, so its existence is checked
  // first.
  if (Lobby::HasInstance()) Lobby::Instance().SetLobbyBG(!another);
}
