#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "game/data/ItemData.h"
#include "game/net/records/EquipmentRecords.h"

// Requests that several kinds of things share: weapons, gems, cards and badges are sold, locked and grown alike.

// One piece for each uid.
template <class Record, class Piece>
std::shared_ptr<Record> MakeUidRecord(const std::vector<std::int64_t>& uids, std::uint64_t Piece::*uid) {
  auto record = std::make_shared<Record>();
  for (std::int64_t each : uids) record->infos_.emplace_back().*uid = each;
  return record;
}

// The same with a lock for each; a uid without one is left out.
template <class Record, class Piece>
std::shared_ptr<Record> MakeLockRecord(std::vector<std::int64_t> uids, const std::vector<bool>& locks,
                                       std::uint64_t Piece::*uid) {
  if (uids.size() > locks.size()) uids.resize(locks.size());
  std::shared_ptr<Record> record = MakeUidRecord<Record>(uids, uid);
  for (std::size_t i = 0; i < uids.size(); ++i) record->infos_[i].lock_ = locks[i];
  return record;
}

inline std::shared_ptr<PktInfoProductComGrowReq> MakeGrowRecord(std::int64_t target,
                                                                const std::vector<std::int64_t>& things = {},
                                                                const std::vector<MatItemData>& items = {}) {
  auto record = std::make_shared<PktInfoProductComGrowReq>();
  record->targetUID_ = target;
  record->maters_.uids_.assign(things.begin(), things.end());
  for (const MatItemData& item : items) {
    PktInfoItemCntVec::Piece& piece = record->materItems_.infos_.emplace_back();
    piece.uid_ = item.ItemData->ItemUID;
    piece.cnt_ = item.Count;
  }
  return record;
}

// A skill grows by one thing of the same kind, or by one item when the kind of material is 0.
inline std::shared_ptr<PktInfoProductComGrowReq> MakeSkillGrowRecord(std::int64_t target, int mattype,
                                                                     std::int64_t matuid) {
  if (mattype != 0) return MakeGrowRecord(target, {matuid});
  std::shared_ptr<PktInfoProductComGrowReq> record = MakeGrowRecord(target);
  PktInfoItemCntVec::Piece& piece = record->materItems_.infos_.emplace_back();
  piece.uid_ = matuid;
  piece.cnt_ = 1;
  return record;
}
