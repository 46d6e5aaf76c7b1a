/*
 * Describes the equipment an account owns and what can be done with it: selling, locking, fitting
 * gems, growing, rerolling gem options and using items. The list records give full state, while
 * the action records name their target by uid and answer with results. Growth shares one request,
 * PktInfoProductComGrowReq, and one answer, PktInfoProductComGrowAck, which the weapon and gem
 * answers embed and extend. DESCRIBE and PktMsgType reach this header through CommonRecords.h.
 */
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "game/data/SharedEnums.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/CommonRecords.h"

// A weapon refers to its gems by uid only; their data is in PktInfoGem, so showing a fitted gem
// takes a lookup there.
struct PktInfoWeapon : PktMsgType {
  struct Slot : PktMsgType {
    std::uint64_t gemUID_{};
  };
  struct Piece : PktMsgType {
    // The position in the array is the slot, so don't sort or close gaps. Its size has to stay
    // equal to that of PktInfoWeaponSlotGem::gemUIDs_.
    std::array<Slot, 4> slot_;  // gems in slot order
    std::uint64_t weaponUID_{};
    std::uint32_t tableID_{};
    std::uint32_t exp_{};
    std::uint8_t lv_{};
    std::uint8_t skillLv_{};
    std::uint8_t wake_{};
    std::uint8_t encLv_{};
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoWeapon::Slot, gemUID_)
DESCRIBE(PktInfoWeapon::Piece, slot_, weaponUID_, tableID_, exp_, lv_, skillLv_, wake_, encLv_, lock_)
DESCRIBE(PktInfoWeapon, infos_)

struct PktInfoWeaponSell : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t weaponUID_{};
    // The gain from this weapon alone, already part of userGold_. With 1,000 gold and two weapons
    // sold for 200 and 300, the total sent is 1,500; adding the gains to it again would give
    // 2,000.
    std::uint32_t addGold_{};
    std::uint32_t addSP_{};
  };
  std::vector<Piece> infos_;
  std::uint64_t userGold_{};  // totals after the sale
  std::uint64_t userSP_{};
};
DESCRIBE(PktInfoWeaponSell::Piece, weaponUID_, addGold_, addSP_)
DESCRIBE(PktInfoWeaponSell, infos_, userGold_, userSP_)

struct PktInfoWeaponLock : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t weaponUID_{};
    // The state to have and not a toggle, so applying the same record twice changes nothing more.
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoWeaponLock::Piece, weaponUID_, lock_)
DESCRIBE(PktInfoWeaponLock, infos_)

struct PktInfoWeaponSlotGem : PktMsgType {
  // Covers all four slots at once, so changing one slot means filling in the other three as they
  // are.
  std::array<std::uint64_t, 4> gemUIDs_{};
  std::uint64_t weaponUID_{};
};
DESCRIBE(PktInfoWeaponSlotGem, gemUIDs_, weaponUID_)

struct PktInfoProductComGrowAck : PktMsgType {
  // Uids of whole objects spent as material, while materItems_ is about stacks, of which a part
  // may remain.
  PktInfoUIDList maters_;
  // The request gives counts to spend as PktInfoItemCntVec; the answer uses PktInfoConsumeItem,
  // which also says what is left in each stack.
  PktInfoConsumeItem materItems_;
  PktInfoExpLv expLv_;
  std::uint64_t targetUID_{};
  std::uint64_t userGold_{};

  std::string GetStr() const;
};
DESCRIBE(PktInfoProductComGrowAck, maters_, materItems_, expLv_, targetUID_, userGold_)

// A weapon after a level-up, awakening, enchantment or skill level-up.
struct PktInfoWeaponGrow : PktMsgType {
  PktInfoProductComGrowAck comGrow_;
  PktInfoWeaponBook bookStates_;
  // The levels after the growth and not the steps gained. growState_ comes with them to tell how
  // it went.
  std::uint8_t retSkillLv_{};
  std::uint8_t retWake_{};
  std::uint8_t retEnc_{};
  eGrowState growState_{};
};
DESCRIBE(PktInfoWeaponGrow, comGrow_, bookStates_, retSkillLv_, retWake_, retEnc_, growState_)

// Weapons, gems and cards grow by the same request and answer.
struct PktInfoProductComGrowReq : PktMsgType {
  // Uids don't show their kind: the same list serves weapons, gems and cards, so the sender and
  // the receiver must agree on it by other means.
  PktInfoUIDList maters_;  // weapons, gems or cards to spend
  PktInfoItemCntVec materItems_;
  std::uint64_t targetUID_{};  // the weapon, gem or card that grows
  // Leave it at its default of 0 outside the tutorial.
  std::uint32_t tutoVal_{};    // the account's tutorial value during the tutorial, else 0

  std::string GetStr() const;
};
DESCRIBE(PktInfoProductComGrowReq, maters_, materItems_, targetUID_, tutoVal_)

struct PktInfoGem : PktMsgType {
  struct Option : PktMsgType {
    std::uint32_t optID_{};
    std::uint32_t value_{};
  };
  struct Piece : PktMsgType {
    // Five fixed places, so an option is found by its slot and not by its optID_.
    std::array<Option, 5> opt_;
    // Lives beside opt_ until the player decides, so both the old and the new option are known in
    // the meantime.
    Option rstOpt_;  // rolled anew and waiting for the choice; optID_ 0 for none
    std::uint64_t gemUID_{};
    std::uint32_t tableID_{};
    std::uint32_t exp_{};
    std::uint8_t lv_{};
    std::uint8_t wake_{};
    // Valid only while rstOpt_.optID_ is not 0. A value of 0 here proves nothing, since it is also
    // the default.
    std::uint8_t rstIdx_{};  // its slot
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoGem::Option, optID_, value_)
DESCRIBE(PktInfoGem::Piece, opt_, rstOpt_, gemUID_, tableID_, exp_, lv_, wake_, rstIdx_, lock_)
DESCRIBE(PktInfoGem, infos_)

struct PktInfoGemSell : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t gemUID_{};
    std::uint32_t addGold_{};
  };
  std::vector<Piece> infos_;
  std::uint64_t userGold_{};
};
DESCRIBE(PktInfoGemSell::Piece, gemUID_, addGold_)
DESCRIBE(PktInfoGemSell, infos_, userGold_)

struct PktInfoGemLock : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t gemUID_{};
    bool lock_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoGemLock::Piece, gemUID_, lock_)
DESCRIBE(PktInfoGemLock, infos_)

struct PktInfoGemGrow : PktMsgType {
  // The shared part gives costs and experience; gem_ then carries the gem's complete state,
  // options included.
  PktInfoProductComGrowAck comGrow_;
  PktInfoGem::Piece gem_;
};
DESCRIBE(PktInfoGemGrow, comGrow_, gem_)

struct PktInfoGemResetOptReq : PktMsgType {
  std::uint64_t gemUID_{};
  std::uint8_t slotIdx_{};
};
DESCRIBE(PktInfoGemResetOptReq, gemUID_, slotIdx_)

struct PktInfoGemResetOptAck : PktMsgType {
  PktInfoGem::Option opt_;
  // The request is sent back whole, so gem and slot can be read from the answer without
  // remembering what was asked.
  PktInfoGemResetOptReq req_;
  PktInfoConsumeItem maters_;
  std::uint64_t userGold_{};
};
DESCRIBE(PktInfoGemResetOptAck, opt_, req_, maters_, userGold_)

// Takes a gem's new option or keeps the old one.
struct PktInfoGemResetOptSelect : PktMsgType {
  // Neither slot nor option is named here: the choice is about the one pending on this gem, see
  // PktInfoGem::Piece::rstOpt_.
  std::uint64_t gemUID_{};
  bool newFlag_{};
};
DESCRIBE(PktInfoGemResetOptSelect, gemUID_, newFlag_)

struct PktInfoItem : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t itemUID_{};
    std::uint32_t tableID_{};
    std::uint32_t cnt_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoItem::Piece, itemUID_, tableID_, cnt_)
DESCRIBE(PktInfoItem, infos_)

struct PktInfoItemSell : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t itemUID_{};
    std::uint32_t addGold_{};
    // Not the amount sold: selling 10 from a stack of 30 gives 20 here and 10 in sellCnt_. In
    // PktInfoItem::Piece the same name is the size of the stack.
    std::uint32_t cnt_{};  // left in the stack
    std::uint32_t sellCnt_{};
    std::uint8_t delFlag_{};  // not 0 when the stack is gone
  };
  std::vector<Piece> infos_;
  std::uint64_t userGold_{};
};
DESCRIBE(PktInfoItemSell::Piece, itemUID_, addGold_, cnt_, sellCnt_, delFlag_)
DESCRIBE(PktInfoItemSell, infos_, userGold_)

struct PktInfoUseItemReq : PktMsgType {
  PktInfoItemCntVec::Piece item_;
  std::uint64_t value1_{};  // what was chosen with it: an entry or a special stage
};
DESCRIBE(PktInfoUseItemReq, item_, value1_)

// The weapon depot: weapons kept for what they add, and its size.
struct PktInfoWpnDepotSet : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t wnpUID_{};
  };
  struct Value : PktMsgType {
    // A byte, so the depot's size can be sent up to 255. It has a struct of its own, which
    // PktInfoWpnDepotSlotAdd reuses to report the new size without the weapons.
    std::uint8_t maxCnt_{};
  };
  std::vector<Piece> infos_;
  Value value_;
};
DESCRIBE(PktInfoWpnDepotSet::Piece, wnpUID_)
DESCRIBE(PktInfoWpnDepotSet::Value, maxCnt_)
DESCRIBE(PktInfoWpnDepotSet, infos_, value_)

struct PktInfoWpnDepotApply : PktMsgType {
  // Weapons only, without the depot's size.
  std::vector<PktInfoWpnDepotSet::Piece> slots_;
};
DESCRIBE(PktInfoWpnDepotApply, slots_)

struct PktInfoWpnDepotSlotAdd : PktMsgType {
  PktInfoConsumeItemAndGoods comsume_;
  PktInfoWpnDepotSet::Value value_;
};
DESCRIBE(PktInfoWpnDepotSlotAdd, comsume_, value_)

struct PktInfoRwdItem : PktMsgType {
  // Counts here are final and those in adds_ are for display. A stack of 20 that gains 5 comes as
  // 25; adding the 5 again would be wrong.
  PktInfoItem rets_;     // the stacks as they are now
  PktInfoAddItem adds_;  // what was gained
};
DESCRIBE(PktInfoRwdItem, rets_, adds_)

struct PktInfoUseItemGoodsAck : PktMsgType {
  PktInfoConsumeItem useItem_;
  // Read it together with type_, which says which amount it replaces.
  std::uint64_t userVal_{};  // the new total of type_
  eGOODSTYPE type_{};
};
DESCRIBE(PktInfoUseItemGoodsAck, useItem_, userVal_, type_)

struct PktInfoUseItemCodeAck : PktMsgType {
  PktInfoConsumeItem useItem_;
  std::string code_;
};
DESCRIBE(PktInfoUseItemCodeAck, useItem_, code_)
