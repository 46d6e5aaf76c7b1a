/*
 * Describes the rewards of events and the messages that claim, reset or change them.
 * PktInfoEventReward is the shared list: PktInfoEvent holds it as state, and the reset and change
 * records carry it as the entries to add or update.
 */
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/PktMsgType.h"
#include "game/net/records/eVQNErrNum.h"

// The rewards of events.

struct PktInfoEventReward : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t tableID_{};
    std::uint32_t value_{};
    std::uint8_t step_{};
    std::array<std::uint8_t, 20> cnts_{};  // by slot, see ENUM
  };
  // Counting starts at 0 with _1, so the names are one ahead of the index: _1 is cnts_[0], _20 is
  // cnts_[19] and _MAX_ is 20. The array's size is written separately, so a new slot means
  // changing both.
  NESTED_ENUM(ENUM, std::uint8_t, _START_, _1 = 0, _2, _3, _4, _5, _6, _7, _8, _9, _10, _11, _12, _13, _14, _15, _16,
              _17, _18, _19, _20, _MAX_)

  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoEventReward::Piece, tableID_, value_, step_, cnts_)
DESCRIBE(PktInfoEventReward, infos_)

struct PktInfoEvent : PktMsgType {
  PktInfoEventReward reward_;
};
DESCRIBE(PktInfoEvent, reward_)

struct PktInfoEventRewardReq : PktMsgType {
  std::uint32_t eventID_{};
  std::uint8_t step_{};
  std::uint8_t idx_{};
  std::uint8_t cnt_{};
};
DESCRIBE(PktInfoEventRewardReq, eventID_, step_, idx_, cnt_)

struct PktInfoEventRewardReset : PktMsgType {
  // Bytes and not records: what is removed needs no content, unlike add_ and update_.
  std::vector<std::uint8_t> del_;
  PktInfoEventReward add_;
  PktInfoEventReward update_;
  std::uint32_t eventID_{};
};
DESCRIBE(PktInfoEventRewardReset, del_, add_, update_, eventID_)

struct PktInfoEventChangeListPiece : PktMsgType {
  PktInfoTIDList endList_;
  PktInfoEventReward addReward_;
  std::uint64_t uuid_{};
  eVQNErrNum err_{};
};

// The piece is declared outside and gets its usual name by the alias, so DESCRIBE and WIRE_RECORD
// can spell it like the other pieces. It has its own uuid_ and err_, which keeps the outcomes of
// several accounts in one list apart.
struct PktInfoEventChangeList : PktMsgType {
  using Piece = PktInfoEventChangeListPiece;
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoEventChangeList::Piece, endList_, addReward_, uuid_, err_)
DESCRIBE(PktInfoEventChangeList, infos_)
