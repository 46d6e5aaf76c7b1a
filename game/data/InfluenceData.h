#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "game/net/records/MissionRecords.h"

// How the factions stand in their contest.
struct InfluenceData {
  struct Piece {
    std::uint64_t Point{};
    std::uint32_t InfluID{};
    std::uint32_t UserCount{};
  };
  std::uint64_t TotalPoint{};
  std::vector<Piece> Infos;

  void SetPktData(const PktInfoInfluence& pkt);
};

// The contest's best players.
struct InfluenceRankData {
  struct Piece {
    std::string Name;
    std::uint64_t UUID{};
    std::uint32_t MarkID{};
    std::uint32_t InfluencePoint{};
    std::uint8_t Rank{};
    std::uint8_t Level{};
  };
  std::vector<Piece> Infos;
  PktInfoTime LaseUpdateTime;  // the server's stamp of this list
  std::uint32_t IdInRankTable{};
  std::uint8_t NowRank{};  // the account's own place

  void SetPktData(const PktInfoRankInfluence& pkt);
};

// The account's missions for its faction.
struct InfluenceMissionData {
  std::uint32_t GroupID{};
  std::uint32_t InfluID{};
  std::uint32_t RwdFlag{};
  std::uint32_t TgtRwdFlag{};
  std::array<std::uint8_t, 20> Val{};  // the progress of each

  void SetPktData(const PktInfoMission::Influ& pkt);
};
