/*
 * Carries the mailbox over the wire: a page of mails, the request for a page, and requests that
 * name mails by UID. The marshaler follows the field order in DESCRIBE, so a change there alters
 * the message layout, and both ends must agree on it.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/PktMsgType.h"

// The mailbox.

struct PktInfoMail : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime endTime_;
    PktInfoProductOne productInfo_;
    std::uint64_t mailUID_{};
    std::uint32_t typeID_{};  // an eMailType
    std::string typeValue_;
  };
  std::vector<Piece> infos_;  // one page
  std::uint16_t maxCnt_{};    // mails of the account on the server
};
DESCRIBE(PktInfoMail::Piece, endTime_, productInfo_, mailUID_, typeID_, typeValue_)
DESCRIBE(PktInfoMail, infos_, maxCnt_)

struct PktInfoMailListReq : PktMsgType {
  std::uint32_t tutoVal_{};  // while the tutorial runs
  // One byte, so a page can start no later than index 255.
  std::uint8_t startIdx_{};
  std::uint8_t cnt_{};
};
DESCRIBE(PktInfoMailListReq, tutoVal_, startIdx_, cnt_)

struct PktInfoMailEndTimeList : PktMsgType {
  PktInfoUIDList delList_;
  std::uint32_t tutoVal_{};
  std::uint8_t getStartIdx_{};
  std::uint8_t getCnt_{};
};
DESCRIBE(PktInfoMailEndTimeList, delList_, tutoVal_, getStartIdx_, getCnt_)

struct PktInfoMailProductTakeReq : PktMsgType {
  PktInfoUIDList mailIDs_;
};
DESCRIBE(PktInfoMailProductTakeReq, mailIDs_)
