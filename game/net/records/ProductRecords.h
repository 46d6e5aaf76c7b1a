/*
 * Describes what a grant brought and wraps it in the replies to claims, draws and used items.
 * PktInfoProductPack is the shared core: each reply embeds it by value and adds what its own cause
 * changed, such as flags, consumed items or deleted mails. The pack itself embeds mail and fee
 * records, so the headers of those must not include this one. That is also why replies with a pack
 * live here, apart from their requests.
 */
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Describe.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/ArenaRecords.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/CardRecords.h"
#include "game/net/records/CharacterRecords.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/EquipmentRecords.h"
#include "game/net/records/EventRecords.h"
#include "game/net/records/MailRecords.h"
#include "game/net/records/MissionRecords.h"
#include "game/net/records/PktMsgType.h"

// What the server grants, and the replies that carry it.

// Whatever the server has just granted, for whatever cause.
struct PktInfoProductPack : PktMsgType {
  struct Goods : PktMsgType {
    std::uint32_t value_{};
    eGOODSTYPE type_{};
  };
  struct Lottery : PktMsgType {
    // Test for 0 before looking up an owned object by it; idx_ is what IsNew compares.
    std::uint64_t uid_{};  // 0 for what has none
    std::uint32_t idx_{};
    std::uint16_t value_{};
    eREWARDTYPE tp_{};
  };
  std::vector<PktInfoAddChar::Piece> charInfos_;
  std::vector<Goods> goodsInfos_;
  std::vector<Lottery> lotteryInfos_;
  PktInfoAddItem addItemInfos_;
  PktInfoCostume costumes_;
  PktInfoCard cards_;
  PktInfoCardBook cardBooks_;
  PktInfoItem items_;
  PktInfoGem gems_;
  PktInfoWeapon weapons_;
  PktInfoWeaponBook weaponBooks_;
  PktInfoBadge badges_;
  PktInfoMonthlyFee addMonFees_;
  PktInfoMonthlyFee monFees_;
  PktInfoEffect addEffs_;
  PktInfoEffect effs_;
  PktInfoUserMarkTake marks_;
  PktInfoLobbyThemeTake lobbyTheme_;
  PktInfoMail mailes_;
  // The slot is the numeric value of the eGOODSTYPE, which must be below 10. With 100 in oldGoods
  // and 150 here, 50 were gained. Both are unsigned, so compare them before subtracting: a drop
  // would wrap to a huge number.
  std::array<std::uint64_t, 10> retGoods{};  // afterwards, by eGOODSTYPE
  std::array<std::uint64_t, 10> oldGoods{};  // before
  // With 3 and five entries, the entries at 3 and 4 are the special draws. Check for -1 before
  // using it as an index.
  std::int8_t lotterySpecialGetIdx{-1};      // the place in lotteryInfos_ where the special draws begin, or -1

  // A weapon or card is new when its collection-book entry came in the same pack.
  bool IsNew(const Lottery& lottery) const;
};
DESCRIBE(PktInfoProductPack::Goods, value_, type_)
DESCRIBE(PktInfoProductPack::Lottery, uid_, idx_, value_, tp_)
DESCRIBE(PktInfoProductPack, charInfos_, goodsInfos_, lotteryInfos_, addItemInfos_, costumes_, cards_, cardBooks_,
         items_, gems_, weapons_, weaponBooks_, badges_, addMonFees_, monFees_, addEffs_, effs_, marks_, lobbyTheme_,
         mailes_, retGoods, oldGoods, lotterySpecialGetIdx)

struct PktInfoBookStateReward : PktMsgType {
  PktInfoProductPack products_;
  PktInfoBookChangeState bookState_;
};
DESCRIBE(PktInfoBookStateReward, products_, bookState_)

struct PktInfoEventRewardTake : PktMsgType {
  PktInfoConsumeItem maters_;
  PktInfoProductPack products_;
  PktInfoEventReward reward_;
};
DESCRIBE(PktInfoEventRewardTake, maters_, products_, reward_)

struct PktInfoRwdDailyMissionAck : PktMsgType {
  PktInfoProductPack products_;
  // The flag word comes whole; groupID_ and day_ tell which daily piece it belongs to.
  std::uint32_t retRwdFlag_{};
  std::uint32_t groupID_{};
  std::uint8_t day_{};
};
DESCRIBE(PktInfoRwdDailyMissionAck, products_, retRwdFlag_, groupID_, day_)

struct PktInfoRwdInfluenceTgtAck : PktMsgType {
  PktInfoProductPack products_;
  // Has the width of tgtRwdFlag_ in PktInfoMissionInflu, in which bit 30 is the rank reward.
  std::uint32_t retTgtRwdFlag_{};
};
DESCRIBE(PktInfoRwdInfluenceTgtAck, products_, retTgtRwdFlag_)

struct PktInfoMailProductTake : PktMsgType {
  PktInfoProductPack takeProduct_;
  PktInfoUIDList delList_;
  // Separate from takeProduct_.mailes_, the mails inside the pack; a reader has to handle both
  // lists.
  PktInfoMail mails_;
};
DESCRIBE(PktInfoMailProductTake, takeProduct_, delList_, mails_)

struct PktInfoUseItemProductAck : PktMsgType {
  PktInfoConsumeItem useItem_;
  PktInfoProductPack products_;
};
DESCRIBE(PktInfoUseItemProductAck, useItem_, products_)

struct PktInfoArenaTowerGameEndAck : PktMsgType {
  PktInfoProductPack products_;
  PktInfoUserArenaTower info_;
};
DESCRIBE(PktInfoArenaTowerGameEndAck, products_, info_)
