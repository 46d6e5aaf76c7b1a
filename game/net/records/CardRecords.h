#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "game/data/SharedEnums.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/EquipmentRecords.h"

struct PktInfoCard : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t cardUID_{};
    std::uint64_t posValue_{};  // the holder's id, as posKind_ says
    std::uint32_t tableID_{};
    std::uint32_t exp_{};
    std::uint8_t lv_{};
    eContentsPosKind posKind_{};
    std::uint8_t posSlotNum_{};
    std::uint8_t skillLv_{};
    std::uint8_t wake_{};
    std::uint8_t encLv_{};
    std::uint8_t type_{};  // 0 for the row's own
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoCard::Piece, cardUID_, posValue_, tableID_, exp_, lv_, posKind_, posSlotNum_, skillLv_, wake_, encLv_,
         type_, lock_)
DESCRIBE(PktInfoCard, infos_)

struct PktInfoCardApplyPos : PktMsgType {
  std::uint64_t oldCardUID_{};  // held the slot before
  std::uint64_t cardUID_{};
  std::uint64_t posValue_{};
  std::uint32_t tutoVal_{};
  eContentsPosKind posKind_{};
  std::uint8_t slotNum_{};
  std::uint8_t oldCardChangeSlotNum_{};  // where it goes; 5 when it leaves the holder
};
DESCRIBE(PktInfoCardApplyPos, oldCardUID_, cardUID_, posValue_, tutoVal_, posKind_, slotNum_, oldCardChangeSlotNum_)

struct PktInfoCardApplyOutPos : PktMsgType {
  std::uint64_t cardUID_{};
};
DESCRIBE(PktInfoCardApplyOutPos, cardUID_)

struct PktInfoCardSell : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t cardUID_{};
    std::uint32_t addGold_{};
    std::uint32_t addSP_{};
  };
  std::vector<Piece> infos_;
  std::uint64_t userGold_{};
  std::uint64_t userSP_{};
};
DESCRIBE(PktInfoCardSell::Piece, cardUID_, addGold_, addSP_)
DESCRIBE(PktInfoCardSell, infos_, userGold_, userSP_)

struct PktInfoCardLock : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t cardUID_{};
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoCardLock::Piece, cardUID_, lock_)
DESCRIBE(PktInfoCardLock, infos_)

struct PktInfoCardTypeChangeReq : PktMsgType {
  std::uint64_t cardUID_{};
  std::uint8_t type_{};
  eGOODSTYPE goodsTP_{};
};
DESCRIBE(PktInfoCardTypeChangeReq, cardUID_, type_, goodsTP_)

struct PktInfoCardTypeChangeAck : PktMsgType {
  PktInfoGoods goods_;
  std::uint64_t cardUID_{};
  std::uint8_t type_{};
};
DESCRIBE(PktInfoCardTypeChangeAck, goods_, cardUID_, type_)

// A card after a level-up, awakening, enchantment or skill level-up.
struct PktInfoCardGrow : PktMsgType {
  PktInfoProductComGrowAck comGrow_;
  PktInfoCardBook bookStates_;
  std::uint32_t tutoVal_{};
  std::uint8_t retSkillLv_{};
  std::uint8_t retWake_{};
  std::uint8_t retEnc_{};
  eGrowState growState_{};
};
DESCRIBE(PktInfoCardGrow, comGrow_, bookStates_, tutoVal_, retSkillLv_, retWake_, retEnc_, growState_)

struct PktInfoBadge : PktMsgType {
  struct Option : PktMsgType {
    std::uint32_t optID_{};
    std::uint32_t value_{};
  };
  struct Piece : PktMsgType {
    std::array<Option, 3> opt_;
    std::uint64_t badgeUID_{};
    std::uint64_t posValue_{};
    eContentsPosKind posKind_{};
    std::uint8_t posSlotNum_{};
    std::uint8_t lv_{};
    std::uint8_t remainLvCnt_{};  // attempts to upgrade it that are left
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoBadge::Option, optID_, value_)
DESCRIBE(PktInfoBadge::Piece, opt_, badgeUID_, posValue_, posKind_, posSlotNum_, lv_, remainLvCnt_, lock_)
DESCRIBE(PktInfoBadge, infos_)

struct PktInfoBadgeApplyPos : PktMsgType {
  std::uint64_t oldBadgeUID_{};  // held the slot before
  std::uint64_t badgeUID_{};
  std::uint64_t posValue_{};
  eContentsPosKind posKind_{};
  std::uint8_t slotNum_{};
  std::uint8_t oldBadgeChangeSlotNum_{};  // where it goes; 3 when it leaves the holder
};
DESCRIBE(PktInfoBadgeApplyPos, oldBadgeUID_, badgeUID_, posValue_, posKind_, slotNum_, oldBadgeChangeSlotNum_)

struct PktInfoBadgeComReq : PktMsgType {
  std::uint64_t badgeUID_{};
};
DESCRIBE(PktInfoBadgeComReq, badgeUID_)

struct PktInfoBadgeApplyOutPos : PktMsgType {
  std::uint64_t badgeUID_{};
};
DESCRIBE(PktInfoBadgeApplyOutPos, badgeUID_)

struct PktInfoBadgeSell : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t badgeUID_{};
    std::uint32_t addBTCoin_{};
  };
  std::vector<Piece> infos_;
  std::uint64_t userBTCoin_{};
};
DESCRIBE(PktInfoBadgeSell::Piece, badgeUID_, addBTCoin_)
DESCRIBE(PktInfoBadgeSell, infos_, userBTCoin_)

struct PktInfoBadgeLock : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t badgeUID_{};
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoBadgeLock::Piece, badgeUID_, lock_)
DESCRIBE(PktInfoBadgeLock, infos_)

struct PktInfoBadgeUpgrade : PktMsgType {
  PktInfoConsumeItem maters_;
  std::uint64_t badgeUID_{};
  std::uint64_t userGold_{};
  std::uint8_t retLv_{};
  std::uint8_t retRemainLvUpCnt_{};
};
DESCRIBE(PktInfoBadgeUpgrade, maters_, badgeUID_, userGold_, retLv_, retRemainLvUpCnt_)
