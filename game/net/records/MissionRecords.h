/*
 * Holds the state of the account's missions and pass, the lists that report changes to it, and the
 * messages that claim rewards. PktInfoMission gathers five kinds of mission, and the smaller
 * records reuse its parts, so a change to one part reaches each message that embeds it. Taken
 * rewards are kept as bits of a flag word or, for the pass, as the last step taken. DESCRIBE fixes
 * the order of fields on the wire, so it has to change together with the struct.
 */
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/EquipmentRecords.h"
#include "game/net/records/PktMsgType.h"
#include "game/net/records/eVQNErrNum.h"

// Missions, achievements, the season pass, the influence contest and monthly fees.

struct PktInfoComWeekMission : PktMsgType {
  PktInfoTime resetTime_;
  std::uint32_t tableID_{};
};
DESCRIBE(PktInfoComWeekMission, resetTime_, tableID_)

struct PktInfoMissionDaily : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime startTM_;
    PktInfoTime endTM_;
    // The claim request and its reply carry groupID_ and day_ as well, which tie them to a piece.
    std::uint32_t groupID_{};
    std::uint32_t rwdFlag_{};
    // An array goes out without a count: the reader takes exactly ten bytes, so a new size changes
    // the layout of all that follows.
    std::array<std::uint8_t, 10> noVal_{};
    std::uint8_t day_{};
  };
  // A list goes out behind a 16-bit count, so at most 65535 pieces are written. A message that
  // ends before the count reads as an empty list, not as a failure.
  std::vector<Piece> infos_;
};

struct PktInfoMissionWeekly : PktMsgType {
  NESTED_ENUM(ENUM, std::uint8_t, _1, _2, _3, _4, _5, _6, _7, _MAX_)  // the missions
  PktInfoComWeekMission comInfo_;
  std::uint32_t rewardFlag_{};               // a bit for each reward taken
  // One slot for each enumerator before _MAX_; a further mission needs both the enumerator and a
  // larger array.
  std::array<std::uint32_t, 7> condiVal_{};  // what remains of each mission

  // The limit is the width of the word, not the number of missions: index 7 is accepted, while 32
  // reads as not taken and sets nothing.
  bool IsOnReward(int index) const { return IsOnFlagIdx(rewardFlag_, index); }
  void DoOnReward(int index) { DoOnFlagIdx(rewardFlag_, index); }
};

struct PktInfoMissionInflu : PktMsgType {
  std::uint32_t groupID_{};
  std::uint32_t influID_{};
  std::uint32_t rwdFlag_{};
  // As a mask, bit 30 is 0x40000000.
  std::uint32_t tgtRwdFlag_{};  // bit 30: the rank reward
  std::array<std::uint8_t, 20> val_{};
};

struct PktInfoMissionGuerrilla : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t groupID_{};
    std::uint32_t count_{};
    std::uint8_t step_{};
  };
  std::vector<Piece> infos_;
};

struct PktInfoMissionPass : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t missionID_{};
    std::uint32_t value_{};
    std::uint8_t state_{};
  };
  std::vector<Piece> infos_;
};

// The nested names are aliases of the structs above, so PktInfoMission::Weekly and
// PktInfoMissionWeekly are one type. The five parts follow each other on the wire without any tag,
// so their order alone tells them apart.
struct PktInfoMission : PktMsgType {
  using Daily = PktInfoMissionDaily;
  using Weekly = PktInfoMissionWeekly;
  using Influ = PktInfoMissionInflu;
  using Guerrilla = PktInfoMissionGuerrilla;
  using Pass = PktInfoMissionPass;
  Daily daily_;
  Weekly weekly_;
  Influ influ_;
  Guerrilla guerrilla_;
  Pass pass_;
};
DESCRIBE(PktInfoMission::Daily::Piece, startTM_, endTM_, groupID_, rwdFlag_, noVal_, day_)
DESCRIBE(PktInfoMission::Daily, infos_)
DESCRIBE(PktInfoMission::Weekly, comInfo_, rewardFlag_, condiVal_)
DESCRIBE(PktInfoMission::Influ, groupID_, influID_, rwdFlag_, tgtRwdFlag_, val_)
DESCRIBE(PktInfoMission::Guerrilla::Piece, groupID_, count_, step_)
DESCRIBE(PktInfoMission::Guerrilla, infos_)
DESCRIBE(PktInfoMission::Pass::Piece, missionID_, value_, state_)
DESCRIBE(PktInfoMission::Pass, infos_)
DESCRIBE(PktInfoMission, daily_, weekly_, influ_, guerrilla_, pass_)

struct PktInfoUserPass : PktMsgType {
  PktInfoTime buyEndTM_;   // of the bought pass
  // A single mark instead of a bit for each step: it can't record a gap, so a reward counts as
  // taken once the mark has reached or passed it.
  std::uint8_t step_N_{};  // normal rewards taken up to here
  std::uint8_t step_S_{};  // special rewards taken up to here
};
DESCRIBE(PktInfoUserPass, buyEndTM_, step_N_, step_S_)

struct PktInfoPassChangeListPiece : PktMsgType {
  PktInfoTIDList endMissionList_;
  PktInfoMission::Pass addPass_;
  PktInfoUserPass userPass_;
  std::uint64_t uuid_{};
  // Each piece has its own result, so one entry can fail while others in the same list succeed.
  // This enumeration travels as 64 bits; the others take one byte.
  eVQNErrNum err_{};
};

struct PktInfoPassChangeList : PktMsgType {
  using Piece = PktInfoPassChangeListPiece;
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoPassChangeList::Piece, endMissionList_, addPass_, userPass_, uuid_, err_)
DESCRIBE(PktInfoPassChangeList, infos_)

struct PktInfoPurchaseRWDTypePass : PktMsgType {
  PktInfoUserPass userPass_;
};
DESCRIBE(PktInfoPurchaseRWDTypePass, userPass_)

struct PktInfoInfluChangeListPiece : PktMsgType {
  PktInfoMission::Influ addInfo_;
  std::uint64_t uuid_{};
  // Check it for each piece before using that piece's addInfo_.
  eVQNErrNum err_{};
};

struct PktInfoInfluChangeList : PktMsgType {
  using Piece = PktInfoInfluChangeListPiece;
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoInfluChangeList::Piece, addInfo_, uuid_, err_)
DESCRIBE(PktInfoInfluChangeList, infos_)

struct PktInfoAchieve : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t groupID_{};
    std::uint32_t condiVal_{};
    std::uint8_t nowStep_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoAchieve::Piece, groupID_, condiVal_, nowStep_)
DESCRIBE(PktInfoAchieve, infos_)

struct PktInfoAchieveReward : PktMsgType {
  PktInfoGoodsAll rewardGoods_;
  PktInfoAchieve achieve_;
};
DESCRIBE(PktInfoAchieveReward, rewardGoods_, achieve_)

struct PktInfoRwdDailyMissionReq : PktMsgType {
  PktInfoComRwd idxs_;
  std::uint32_t groupID_{};
  std::uint8_t day_{};
};
DESCRIBE(PktInfoRwdDailyMissionReq, idxs_, groupID_, day_)

struct PktInfoRwdInfluMissionAck : PktMsgType {
  PktInfoRwdItem item_;
  // A whole word of flags, as wide as rwdFlag_ in PktInfoMissionInflu, not the index of one
  // reward.
  std::uint32_t retRwdFlag_{};
};
DESCRIBE(PktInfoRwdInfluMissionAck, item_, retRwdFlag_)

struct PktInfoUpdateGllaMission : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t count_{};
    // Kept as a plain number, so it needs a cast before it is compared with the enumeration.
    std::uint8_t type_{};  // an eGuerrillaMissionType
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoUpdateGllaMission::Piece, count_, type_)
DESCRIBE(PktInfoUpdateGllaMission, infos_)

struct PktInfoRwdGllaMission : PktMsgType {
  PktInfoTIDList groupIDs_;
};
DESCRIBE(PktInfoRwdGllaMission, groupIDs_)

struct PktInfoRwdPassMission : PktMsgType {
  PktInfoTIDList ids_;
};
DESCRIBE(PktInfoRwdPassMission, ids_)

struct PktInfoRwdPassReq : PktMsgType {
  std::uint32_t passID_{};
  // The _N_ and _S_ ends match step_N_ and step_S_ of PktInfoUserPass, so one request can cover
  // both the normal and the special rewards.
  std::uint8_t rwdEndPT_N_{};
  std::uint8_t rwdEndPT_S_{};
};
DESCRIBE(PktInfoRwdPassReq, passID_, rwdEndPT_N_, rwdEndPT_S_)

struct PktInfoRwdPassAck : PktMsgType {
  PktInfoUserPass userPass_;
  std::uint32_t passID_{};
};
DESCRIBE(PktInfoRwdPassAck, userPass_, passID_)

struct PktInfoInfluenceChoice : PktMsgType {
  std::uint32_t tid_{};
};
DESCRIBE(PktInfoInfluenceChoice, tid_)

struct PktInfoInfluence : PktMsgType {
  struct Piece : PktMsgType {
    std::uint64_t point_{};
    std::uint32_t influID_{};
    std::uint32_t userCnt_{};
  };
  std::vector<Piece> infos_;
  // An influence's share is its point_ over this total: 300 of 1200 is a quarter. It starts at 0,
  // so test it before dividing.
  std::uint64_t idInRankTbl_{};  // the contest's total points
};
DESCRIBE(PktInfoInfluence::Piece, point_, influID_, userCnt_)
DESCRIBE(PktInfoInfluence, infos_, idInRankTbl_)

struct PktInfoInfluRankListReq : PktMsgType {
  // PktInfoRankInfluence has a field of the same name and type, so the time of a list already held
  // can be handed back here.
  PktInfoTime lastUpTM_;
  std::uint64_t reqUuid_{};
};
DESCRIBE(PktInfoInfluRankListReq, lastUpTM_, reqUuid_)

struct PktInfoRankInfluence : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoStr name_;
    std::uint64_t uuid_{};
    std::uint32_t mark_{};
    std::uint32_t influPT_{};
    std::uint8_t rank_{};
    std::uint8_t lv_{};
  };
  std::vector<Piece> infos_;
  PktInfoTime lastUpTM_;
  // 32 bits here, but 64 in PktInfoInfluence, where a field of this name holds total points; don't
  // carry one over to the other.
  std::uint32_t idInRankTbl_{};
  std::uint8_t nowRank_{};
};
DESCRIBE(PktInfoRankInfluence::Piece, name_, uuid_, mark_, influPT_, rank_, lv_)
DESCRIBE(PktInfoRankInfluence, infos_, lastUpTM_, idInRankTbl_, nowRank_)

struct PktInfoRwdInfluenceTgtReq : PktMsgType {
  PktInfoUInt8List idxs_;
  // Kind 3 goes with bit 30 of tgtRwdFlag_.
  std::uint8_t rwdTP_{};  // 1: from the information view, 2: from the mission set, 3: the rank reward
};
DESCRIBE(PktInfoRwdInfluenceTgtReq, idxs_, rwdTP_)

struct PktInfoMonthlyFee : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime endTM_;
    std::uint32_t tableID_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoMonthlyFee::Piece, endTM_, tableID_)
DESCRIBE(PktInfoMonthlyFee, infos_)

struct PktInfoUpdateTicketUserNoti : PktMsgType {
  PktInfoTime nextTime_;
  std::uint64_t resultTicket_{};
  // Tells which ticket nextTime_ and resultTicket_ speak of, so read it before applying either.
  eGOODSTYPE ticketType_{};  // AP or BP
};
DESCRIBE(PktInfoUpdateTicketUserNoti, nextTime_, resultTicket_, ticketType_)
