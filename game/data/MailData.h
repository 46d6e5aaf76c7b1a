#pragma once
#include <cstdint>
#include <string>

#include "engine/base/DateTime.h"
#include "game/net/records/MailRecords.h"

class StoredKeys;
enum class eMailType : std::int32_t;

// One mail with the product it brings.
struct MailData {
  std::uint64_t MailUID{};
  int ProductType{};             // an eREWARDTYPE
  std::uint32_t ProductIndex{};  // table id, or the eGOODSTYPE of goods
  std::uint32_t ProductValue{};
  DateTime RemainTime;  // when it expires, on the server's clock
  eMailType MailType{};
  std::string MailTypeValue;

  void SetPktData(const PktInfoMail::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};
