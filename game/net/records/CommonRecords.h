/*
 * Defines the building blocks that larger records embed by value: times, strings, id lists,
 * amounts of goods, item changes and server addresses. Each is a plain struct on PktMsgType, and a
 * DESCRIBE line after it names its data members in the order of their declaration. Lists follow
 * one pattern, a nested Piece or Buff for the entry and a vector infos_ of them. Adding or
 * renaming a member means changing the DESCRIBE line along with the struct, or the description no
 * longer matches it.
 */
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Describe.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/PktMsgType.h"

// Small records that the others are made of.

// A moment of the server's clock.
struct PktInfoTime : PktMsgType {
  // Larger units come first, so comparing two values as numbers orders them by time. Their
  // difference is no duration: from 11:59:59 to 12:00:00 the number grows by 4,041,000, not by
  // 1,000.
  std::uint64_t time_{};  // the decimal digits YYYYMMDDhhmmssSSS, or 0

  int Year() const;
  int Month() const;
  int MDay() const;
  int Hour() const;
  int Minute() const;
  int Second() const;
  int MilliSec() const;
  DateTime GetTime() const;  // zero when the digits are no date
};
DESCRIBE(PktInfoTime, time_)

struct PktInfoStr : PktMsgType {
  std::string str_;
};
DESCRIBE(PktInfoStr, str_)

struct PktInfoStream : PktMsgType {
  std::vector<std::uint8_t> stm_;

  void DoAdd(const std::vector<std::uint8_t>& bytes);
  bool IsEmpty() const;
};
DESCRIBE(PktInfoStream, stm_)

struct PktInfoUIDList : PktMsgType {
  std::vector<std::uint64_t> uids_;
};
DESCRIBE(PktInfoUIDList, uids_)

struct PktInfoTIDList : PktMsgType {
  std::vector<std::uint32_t> tids_;
};
DESCRIBE(PktInfoTIDList, tids_)

struct PktInfoUInt8List : PktMsgType {
  std::vector<std::uint8_t> vals_;
};
DESCRIBE(PktInfoUInt8List, vals_)

struct PktInfoExpLv : PktMsgType {
  std::uint32_t exp_{};  // in total
  std::uint8_t lv_{};
  bool changeLv_{};
  bool changeFlag_{};
  bool maxFlag_{};
};
DESCRIBE(PktInfoExpLv, exp_, lv_, changeLv_, changeFlag_, maxFlag_)

struct PktInfoGoods : PktMsgType {
  struct Piece : PktMsgType {
    // Replaces the old amount and is not added to it: 500 gold that grows by 200 is sent as 700.
    std::uint64_t value_{};  // the account's new amount
    eGOODSTYPE type_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoGoods::Piece, value_, type_)
DESCRIBE(PktInfoGoods, infos_)

struct PktInfoGoodsAll : PktMsgType {
  // The enum's value is the index, so it has to be below 10; operator[] doesn't check.
  std::array<std::uint64_t, 10> goodsValues_{};  // by eGOODSTYPE
};
DESCRIBE(PktInfoGoodsAll, goodsValues_)

struct PktInfoEffect : PktMsgType {
  struct Buff : PktMsgType {
    PktInfoTime endTM_;
    std::uint32_t tableID_{};  // of the buff table
  };
  std::vector<Buff> infos_;
};
DESCRIBE(PktInfoEffect::Buff, endTM_, tableID_)
DESCRIBE(PktInfoEffect, infos_)

struct PktInfoItemCntVec : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t uid_{};
    // Holds at most 65,535; a larger count wraps when it is stored, so 70,000 would become 4,464.
    std::uint16_t cnt_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoItemCntVec::Piece, uid_, cnt_)
DESCRIBE(PktInfoItemCntVec, infos_)

struct PktInfoConsumeItem : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t uid_{};
    // What is left after the use, next to delCnt_ for what went: 10 taken from a stack of 30 gives
    // 20 here and 10 there.
    std::uint32_t remainCnt_{};
    std::uint16_t delCnt_{};
    // A byte and not a bool, so test it against 0 rather than against 1.
    std::uint8_t delFlag_{};  // the stack is used up
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoConsumeItem::Piece, uid_, remainCnt_, delCnt_, delFlag_)
DESCRIBE(PktInfoConsumeItem, infos_)

struct PktInfoConsumeItemAndGoods : PktMsgType {
  PktInfoConsumeItem items_;
  PktInfoGoods goods_;
};
DESCRIBE(PktInfoConsumeItemAndGoods, items_, goods_)

struct PktInfoAddItem : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t tid_{};
    std::uint32_t retCnt_{};
    std::uint32_t addCnt_{};
    bool newAddFlag_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoAddItem::Piece, tid_, retCnt_, addCnt_, newAddFlag_)
DESCRIBE(PktInfoAddItem, infos_)

struct PktInfoComRwd : PktMsgType {
  PktInfoUInt8List idxs_;
};
DESCRIBE(PktInfoComRwd, idxs_)

struct PktInfoComTimeAndTID : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime tm_;
    std::uint32_t tid_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoComTimeAndTID::Piece, tm_, tid_)
DESCRIBE(PktInfoComTimeAndTID, infos_)

struct PktInfoFlagUpdate : PktMsgType {
  // The flag's number and not a mask: the flag at bit 3 is 3 here, not 8.
  std::uint32_t flagIdx_{};
  bool onFlag_{};
};
DESCRIBE(PktInfoFlagUpdate, flagIdx_, onFlag_)

struct PktInfoContentsSlotPos : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t uid_{};
    // Read kind_ first, as a bare number doesn't show which of the two it is.
    std::uint64_t value_{};  // the holder: a character's uid or a facility's table id
    eContentsPosKind kind_{};
    std::uint8_t slotNum_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoContentsSlotPos::Piece, uid_, value_, kind_, slotNum_)
DESCRIBE(PktInfoContentsSlotPos, infos_)

struct PktInfoAddSlot : PktMsgType {
  std::uint64_t userGold_{};
  std::uint16_t nowSlotCnt_{};
};
DESCRIBE(PktInfoAddSlot, userGold_, nowSlotCnt_)

struct PktInfoSimpleSvr : PktMsgType {
  std::uint64_t svrUid_{};
  std::uint16_t startPort_{};
  std::uint16_t endPort_{};
  // Kept as a plain byte, so it takes a cast to compare it with the enum.
  std::uint8_t svrTP_{};  // an eServerType
  std::string addr_;
};
DESCRIBE(PktInfoSimpleSvr, svrUid_, startPort_, endPort_, svrTP_, addr_)

struct PktInfoProductOne : PktMsgType {
  // Means nothing without type_: the same number can be a row of a table or a kind of goods.
  std::uint32_t index_{};  // table id, or the eGOODSTYPE of goods
  std::uint32_t value_{};
  eREWARDTYPE type_{};

  std::string GetStr() const;  // for diagnostics
};
DESCRIBE(PktInfoProductOne, index_, value_, type_)
