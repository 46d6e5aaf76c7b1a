#pragma once
#include "game/data/GameTable.h"
#include "game/data/RewardData.h"
#include "game/ui/framework/Screen.h"

class Texture;

// What the screens of the factions' contest have in common.
namespace Factions {

// A bit of InfluenceMissionData.TgtRwdFlag for each reward: those of her faction, of all factions, and for her rank.
constexpr int kFirstOfFaction = 0, kFirstOfAll = 15, kOfRank = 30;
enum RewardKind : std::uint8_t { kFaction = 1, kAll, kRank };

const GameTable::InfluenceMissionSet::Param* OwnContest();  // that the player takes part in, or none
Texture* Picture(const GameTable::InfluenceInfo::Param& faction);
bool IsOver(const std::string& tableTime);  // with its whole hour

void ShowReceived(const std::vector<RewardData>& rewards);  // and renews what shows goods

}  // namespace Factions

// A popup in place of the lobby's room.
class FactionPopup : public FComponent {
  CLASS(FactionPopup, FComponent)
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};
