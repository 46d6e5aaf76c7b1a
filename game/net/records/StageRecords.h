/*
 * Defines the messages of a stage run, of the time attack rankings and of the special mode.
 * PktInfoStageGameStartAck hands out certifyKey_, and the run ends with either
 * PktInfoStageGameResultReq or PktInfoStageGameEndFail, which carry that key back.
 * PktInfoStageGameResultAck then gathers what the run changed. In the rankings, the header's mark,
 * the rows of a stage and the detail of one ranker build on each other's types. The order of the
 * names in DESCRIBE is the order on the wire, so a change there, or to a field's width, has to be
 * made at both ends.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/net/CallMessage.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/ArenaRecords.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/CommonRecords.h"

struct PktInfoStageGameStartReq : PktMsgType {
  std::uint64_t cuid_{};
  std::uint32_t stageTID_{};
  std::uint8_t ticketMultipleIdx_{};  // index into GameConfig.MultipleList
  bool upCharSKBuffFlag_{};
};
// In the letters of WireRecord this is "841b": eight bytes, four, one and a bool. Moving the
// members in the struct leaves that alone; moving the names here doesn't.
DESCRIBE(PktInfoStageGameStartReq, cuid_, stageTID_, ticketMultipleIdx_, upCharSKBuffFlag_)

struct PktInfoStageGameStartAck : PktMsgType {
  Id16 certifyKey_;  // the run; its end sends it back
  std::uint64_t cuid_{};
  std::uint32_t stageTID_{};
  std::uint8_t nBoxMaxCnt_{};  // normal reward boxes that the run may yield
};
DESCRIBE(PktInfoStageGameStartAck, certifyKey_, cuid_, stageTID_, nBoxMaxCnt_)

struct PktInfoStageGameResultReq : PktMsgType {
  // The request names neither stage nor character, so this key is its only tie to the run.
  Id16 certifyKey_;
  std::uint32_t tutoVal_{};
  // Milliseconds need the 32 bits: a run of 90 seconds is 90000, beyond the 65535 of 16 bits.
  std::uint32_t clearTime_Ms{};
  std::uint16_t dropGoldItemCnt_{};
  std::uint8_t nTakeBoxCnt_{};
  // Three separate flags here, while the answer packs the missions into the bits of
  // missionRewardFlag_.
  bool mission0_{};
  bool mission1_{};
  bool mission2_{};
};
DESCRIBE(PktInfoStageGameResultReq, certifyKey_, tutoVal_, clearTime_Ms, dropGoldItemCnt_, nTakeBoxCnt_, mission0_,
         mission1_, mission2_)

struct PktInfoStage : PktMsgType {
  // The base matters for nested records too: the Read and Write that go through the described
  // fields accept only types derived from PktMsgType.
  struct Special : PktMsgType {
    PktInfoTime nextTime_;     // when the special mode opens again
    std::uint32_t tableID_{};  // the special stage offered next
  };
  Special special_;
  std::uint8_t arenaProc_{};  // percent of the arena prologue
};
DESCRIBE(PktInfoStage::Special, nextTime_, tableID_)
DESCRIBE(PktInfoStage, special_, arenaProc_)

struct PktInfoTimeAtkStageRec : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime delTime_;  // when the record expires
    std::uint64_t charUID_{};
    std::uint32_t stageTID_{};
    std::uint32_t timeRecord_Ms_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoTimeAtkStageRec::Piece, delTime_, charUID_, stageTID_, timeRecord_Ms_)
DESCRIBE(PktInfoTimeAtkStageRec, infos_)

// What a cleared stage changed.
struct PktInfoStageGameResultAck : PktMsgType {
  NESTED_ENUM(STATE, std::uint8_t, _NONE_, FIRST, MISSION, _MAX_)
  PktInfoMonsterBook monsterBooks_;
  PktInfoCardBook cardBook_;
  PktInfoStage info_;
  PktInfoTimeAtkStageRec timeRecord_;
  PktInfoTime ticketNextTime_;  // next refill of the ticket that the run cost
  // No field is optional on the wire: both levels are sent whatever the flags say. The flags come
  // last, so they can be checked only after the whole record has been read.
  PktInfoExpLv userExpLv_;      // counts with isChangeUser_
  PktInfoExpLv charExpLv_;      // counts with isChangeChar_
  std::uint64_t charUID_{};
  std::uint32_t tutoVal_{};
  std::uint32_t clearStageTID_{};
  std::uint32_t missionRewardFlag_{};  // as PktInfoStageClear::Piece::rewardFlag_
  std::uint32_t charSkillPT_{};
  std::uint8_t stageClearState_{};  // a STATE
  // Takes one byte on the wire, as WireLayout counts enums, whatever its size in memory.
  eGOODSTYPE ticketType{};
  bool isChangeUser_{};
  bool isChangeChar_{};
};
DESCRIBE(PktInfoStageGameResultAck, monsterBooks_, cardBook_, info_, timeRecord_, ticketNextTime_, userExpLv_,
         charExpLv_, charUID_, tutoVal_, clearStageTID_, missionRewardFlag_, charSkillPT_, stageClearState_, ticketType,
         isChangeUser_, isChangeChar_)

struct PktInfoStageGameEndFail : PktMsgType {
  Id16 certifyKey_;
  std::uint32_t playTime_Ms_{};
};
DESCRIBE(PktInfoStageGameEndFail, certifyKey_, playTime_Ms_)

struct PktInfoStageClear : PktMsgType {
  struct Piece : PktMsgType {
    NESTED_ENUM(REWARD, std::uint8_t, _MISSION_1, _MISSION_2, _MISSION_3, _MAX_)
    std::uint32_t tableID_{};
    // Bits count from 0: missions 1 and 3 achieved give 1 + 4 = 5.
    std::uint32_t rewardFlag_{};  // missions achieved, bits of REWARD

    // Takes an index, not a mask: the third mission is 2, not 4.
    bool IsOnClear(std::int32_t _flagIdx) const { return IsOnFlagIdx(rewardFlag_, _flagIdx); }
    void DoOnClear(std::int32_t _flagIdx) { DoOnFlagIdx(rewardFlag_, _flagIdx); }
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoStageClear::Piece, tableID_, rewardFlag_)
DESCRIBE(PktInfoStageClear, infos_)

struct PktInfoTimeAtkRankingHeader : PktMsgType {
  struct Piece : PktMsgType {
    // A new Piece starts at 0 and so already says that no ranking is held.
    std::uint64_t updateTM_{};  // the server's mark of this ranking; 0 when the client holds none
    std::uint32_t stageID_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoTimeAtkRankingHeader::Piece, updateTM_, stageID_)
DESCRIBE(PktInfoTimeAtkRankingHeader, infos_)

struct PktInfoTimeAtkRankStage : PktMsgType {
  struct Piece : PktMsgType {
    std::string nickName_;
    PktInfoTime delTime_;
    std::uint64_t uuid_{};  // 0 for a gap: it counts as a rank
    std::uint32_t timeRecord_Ms_{};
    std::uint32_t markID_{};
    std::uint32_t costumeID_{};
    std::uint32_t charID_{};
    std::uint8_t userLv_{};
    std::uint8_t charLv_{};
    std::uint8_t charGrade_{};
  };
  // The rank isn't sent, it follows from the place: with uuid_ 5, 0, 9 the last one is third.
  // Dropping the gaps before counting would make it second.
  std::vector<Piece> infos_;  // in rank order, with gaps
  // Tells which stage the rows belong to, and under which mark they can be named in a later
  // PktInfoTimeAtkRankingHeader.
  PktInfoTimeAtkRankingHeader::Piece header_;
};
DESCRIBE(PktInfoTimeAtkRankStage::Piece, nickName_, delTime_, uuid_, timeRecord_Ms_, markID_, costumeID_, charID_,
         userLv_, charLv_, charGrade_)
DESCRIBE(PktInfoTimeAtkRankStage, infos_, header_)

struct PktInfoTimeAtkRankStageList : PktMsgType {
  // Each entry has its own header_, so its stage is known without relying on its place in the
  // list.
  std::vector<PktInfoTimeAtkRankStage> infos_;
};
DESCRIBE(PktInfoTimeAtkRankStageList, infos_)

struct PktInfoTimeAtkRankerDetailReq : PktMsgType {
  // Identifies the ranker as PktInfoTimeAtkRankStage::Piece does; the 0 of a gap names nobody.
  std::uint64_t uuid_{};
  std::uint32_t stageID_{};
};
DESCRIBE(PktInfoTimeAtkRankerDetailReq, uuid_, stageID_)

struct PktInfoTimeAtkRankerDetailAck : PktMsgType {
  PktInfoConPosCharDetail charInfo_;
  PktInfoTimeAtkRankStage::Piece simpleInfo_;
  std::uint32_t stageID_{};
};
DESCRIBE(PktInfoTimeAtkRankerDetailAck, charInfo_, simpleInfo_, stageID_)

struct PktInfoUseItemStageSpecialAck : PktMsgType {
  PktInfoConsumeItem useItem_;
  // Only this part of PktInfoStage is sent, so arenaProc_ has to be kept as it was.
  PktInfoStage::Special special_;
  std::uint8_t subItemType_{};
};
DESCRIBE(PktInfoUseItemStageSpecialAck, useItem_, special_, subItemType_)
