#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/DateTime.h"
#include "game/data/GameTable.h"
#include "game/data/RecordList.h"
#include "game/net/records/StageRecords.h"

class StoredKeys;
struct CardData;
struct CharData;
struct GemData;
struct WeaponData;

// The account's best run of one time-attack stage.
struct TimeAttackClearData {
  int TableID{};
  int HighestScore{};  // milliseconds
  std::int64_t CharCUID{};
  DateTime HighestScoreRemainTime;  // when the record expires, on the display clock
  const GameTable::Stage::Param* TableData{};

  TimeAttackClearData() = default;
  explicit TimeAttackClearData(int tableid);

  void SetPktData(const PktInfoTimeAtkStageRec::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

// One player in a stage's ranking, with the character of the run.
struct TimeAttackRankUserData {
  std::int64_t UUID{};
  int Rank{};          // from 1
  int HighestScore{};  // milliseconds
  std::string UserNickName;
  int UserMark{};
  int UserRank{};  // the account's level
  bool bDetail{};  // the character stands here as it was built
  std::shared_ptr<::CharData> CharData;
  RecordList<CardData> CardList;  // by slot, none for an empty one
  std::shared_ptr<::WeaponData> WeaponData;
  RecordList<GemData> MainGemList;
  std::shared_ptr<::WeaponData> SubWeaponData;
  RecordList<GemData> SubGemList;

  void SetPktData(const PktInfoTimeAtkRankStage::Piece& pkt, int rank);
  void SetPktData(const PktInfoTimeAtkRankerDetailAck& pkt);
  // Under a number that the stage gives, and the user's place in its list.
  void SaveData(int base, int index);
  void LoadData(int base, int index);
  void Stored(StoredKeys& key, int index);
};

struct TimeAttackRankData {
  int TableID{};
  std::int64_t UpdateTM{};  // the server's stamp of this ranking
  RecordList<TimeAttackRankUserData> RankUserList;
  const GameTable::Stage::Param* TableData{};

  TimeAttackRankData() = default;
  explicit TimeAttackRankData(int tableid);

  void SetPktData(const PktInfoTimeAtkRankingHeader::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
};
