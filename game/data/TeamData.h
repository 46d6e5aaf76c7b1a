#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/data/BadgeData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GemData.h"
#include "game/data/RecordList.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/net/records/ArenaRecords.h"

// One character of another player's team, with what it carries. Its cards' uids are their slots.
struct TeamCharData {
  std::shared_ptr<::CharData> CharData;
  std::shared_ptr<WeaponData> MainWeaponData;
  std::shared_ptr<WeaponData> SubWeaponData;
  RecordList<CardData> CardList;    // by slot, none for an empty one
  RecordList<GemData> MainGemList;  // by socket
  RecordList<GemData> SubGemList;
  std::vector<AwakenSkillInfo> ListAwakenSkillInfo;

  void CreateCUID(std::int64_t uuid);  // gives the character a uid if it has none
  std::shared_ptr<CardData> GetCardData(int index) const;
  std::shared_ptr<GemData> GetMainGemData(int index) const;

  void SetPktData(const PktInfoConPosCharDetail& pkt);
  void SetPktData(const PktinfoArenaEnemy::CharInfo& pkt);
  void SetPktData(const PktInfoArenaSimple::CharInfo& pkt);
  void UpdatePktData() {}
};

// Another player's arena team.
struct TeamData {
  std::string UserNickName;
  std::int64_t UUID{};
  std::int64_t Score{};
  int UserMark{};
  int Grade{};
  int Tier{};
  int UserLv{};
  int Rank{};
  int TeamPower{};
  bool bDetail{};  // the characters stand here as they were built
  RecordList<TeamCharData> charlist;
  RecordList<BadgeData> badgelist;

  void SetPktData(const PktInfoArenaDetail& pkt);
  void SetPktData(const PktInfoArenaSimple& pkt);
  void SetPktData(const PktinfoArenaEnemy& pkt);
  void UpdatePktData() {}
};

// Parts of a foreign character's build, as teams and the time-attack ranking show them.
namespace ForeignBuild {
void SetSkills(CharData& character, const std::array<std::uint32_t, 4>& skills);
// The weapon and its gems; both stay as they are when the build has no weapon.
void SetWeapon(std::shared_ptr<WeaponData>& weapon, RecordList<GemData>& gems,
               const PktInfoConPosCharDetail::WpnInfo& pkt);
std::shared_ptr<WeaponData> MakeWeapon(const PktInfoConPosCharDetail::ComInfo& pkt);
void SetCards(CharData& character, RecordList<CardData>& cards,
              const std::array<PktInfoConPosCharDetail::CardInfo, 3>& pkt);
}  // namespace ForeignBuild
