#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/net/CallMessage.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/CardRecords.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/EquipmentRecords.h"

struct PktInfoUserArenaTeam : PktMsgType {
  NESTED_ENUM(eCHAR, std::uint8_t, FIRST, SECOND, THIRD)
  std::array<std::uint64_t, 3> CUIDs_{};  // indexed by eCHAR; 0 for an empty place
  std::uint32_t cardFrmtID_{};
};
DESCRIBE(PktInfoUserArenaTeam, CUIDs_, cardFrmtID_)

struct PktInfoUserArenaRec : PktMsgType {
  PktInfoTime lastRewardTime_;
  std::uint64_t nowScore_{};
  std::uint64_t sr_BestScore_{};  // sr_: this season
  std::uint32_t sr_BestWinCnt_{};
  std::uint32_t sr_TotalCnt_{};
  std::uint32_t sr_FirstWinCnt_{};
  std::uint32_t sr_SecondWinCnt_{};
  std::uint32_t sr_ThirdWinCnt_{};
  std::uint32_t nowGradeID_{};
  std::int32_t nowWinLoseCnt_{};  // wins in a row, or losses when negative
  std::uint8_t promotionRemainCnt_{};
  std::uint8_t promotionWinCnt_{};
  std::uint8_t exSeasonRank_{};  // rank of the season before
};
DESCRIBE(PktInfoUserArenaRec, lastRewardTime_, nowScore_, sr_BestScore_, sr_BestWinCnt_, sr_TotalCnt_, sr_FirstWinCnt_,
         sr_SecondWinCnt_, sr_ThirdWinCnt_, nowGradeID_, nowWinLoseCnt_, promotionRemainCnt_, promotionWinCnt_,
         exSeasonRank_)

struct PktInfoUserArena : PktMsgType {
  PktInfoUserArenaTeam team_;
  PktInfoUserArenaRec record_;
};
DESCRIBE(PktInfoUserArena, team_, record_)

struct PktInfoArenaSeasonTime : PktMsgType {
  NESTED_ENUM(STATE, std::uint8_t, START, END)
  PktInfoTime endTime_;
  PktInfoTime nextStartTime_;
  std::uint8_t seasonState_{};  // a STATE

  std::string GetStr() const;
};
DESCRIBE(PktInfoArenaSeasonTime, endTime_, nextStartTime_, seasonState_)

struct PktInfoArenaGameStartReq : PktMsgType {
  std::vector<std::uint64_t> useItemUIDs_;
  bool useBattleCoinBuff_{};
  bool upCharSKBuffFlag_{};
};
DESCRIBE(PktInfoArenaGameStartReq, useItemUIDs_, useBattleCoinBuff_, upCharSKBuffFlag_)

struct PktInfoArenaGameStartAck : PktMsgType {
  Id16 certifyKey_;
  PktInfoConsumeItem useItemInfos_;
  std::uint64_t userGold_{};
};
DESCRIBE(PktInfoArenaGameStartAck, certifyKey_, useItemInfos_, userGold_)

struct PktInfoArenaGameEndReq : PktMsgType {
  NESTED_ENUM(eRESULT, std::uint8_t, LOSE, FIRST_WIN, SECOND_WIN, THIRD_WIN)
  Id16 certifyKey_;  // from the battle's start
  std::uint32_t playTime_Ms_{};
  std::uint32_t teamPower_{};
  float teamHP_{};
  float teamAtk_{};
  std::uint32_t enemyTeamPower_{};
  std::uint32_t enemyScore_{};
  std::uint8_t result_{};  // an eRESULT
};
DESCRIBE(PktInfoArenaGameEndReq, certifyKey_, playTime_Ms_, teamPower_, teamHP_, teamAtk_, enemyTeamPower_, enemyScore_,
         result_)

struct PktInfoArenaGameEndAck : PktMsgType {
  PktInfoUserArenaRec record_;
  PktInfoGoodsAll userGoods_;
  PktInfoTime BPNextTime_;
};
DESCRIBE(PktInfoArenaGameEndAck, record_, userGoods_, BPNextTime_)

struct PktInfoArenaUserSimple : PktMsgType {
  std::string nickName_;
  std::uint64_t uuid_{};  // below 10000 for a computer-made opponent
  std::uint64_t score_{};
  std::uint32_t markID_{};
  std::uint32_t cardFrmtID_{};
  std::uint32_t teamPower_{};
  float teamHP_{};
  float teamAtk_{};
  std::uint8_t grade_{};
  std::uint8_t tier_{};
  std::uint8_t userLv_{};
  std::uint8_t rank_{};
};
DESCRIBE(PktInfoArenaUserSimple, nickName_, uuid_, score_, markID_, cardFrmtID_, teamPower_, teamHP_, teamAtk_, grade_,
         tier_, userLv_, rank_)

struct PktInfoArenaUserBadge : PktMsgType {
  std::array<PktInfoBadge::Option, 3> opt_;
  std::uint8_t lv_{};
};
DESCRIBE(PktInfoArenaUserBadge, opt_, lv_)

// One character as it was built for a battle, with weapons, gems and cards.
struct PktInfoConPosCharDetail : PktMsgType {
  struct ComInfo : PktMsgType {
    std::uint32_t ID_{};
    std::uint8_t lv_{};
    std::uint8_t skilLv_{};
    std::uint8_t wake_{};
    std::uint8_t enc_{};
  };
  struct GemInfo : PktMsgType {
    std::array<PktInfoGem::Option, 5> opt_;
    ComInfo info_;
  };
  struct WpnInfo : PktMsgType {
    std::array<GemInfo, 4> gems_;
    ComInfo info_;
  };
  struct CardInfo : PktMsgType {
    ComInfo info_;
    std::uint8_t type_{};  // 0 for the row's own
  };
  struct CSkill : PktMsgType {
    std::uint32_t id_{};
    std::uint8_t lv_{};
  };
  struct ASkill : PktMsgType {
    std::uint8_t id_{};
    std::uint8_t lv_{};
  };
  std::vector<CSkill> cskls_;
  std::vector<ASkill> askls_;
  std::array<WpnInfo, 2> wpns_;    // main, sub
  std::array<CardInfo, 3> cards_;  // info_.ID_ 0 for an empty slot
  std::array<std::uint32_t, 4> sklIDs_{};
  std::uint32_t charID_{};
  std::uint32_t skinStateFlag_{};
  std::uint32_t costumeID_{};
  std::uint8_t costumeClr_{};
  std::uint8_t lv_{};
  std::uint8_t grade_{};
};
DESCRIBE(PktInfoConPosCharDetail::ComInfo, ID_, lv_, skilLv_, wake_, enc_)
DESCRIBE(PktInfoConPosCharDetail::GemInfo, opt_, info_)
DESCRIBE(PktInfoConPosCharDetail::WpnInfo, gems_, info_)
DESCRIBE(PktInfoConPosCharDetail::CardInfo, info_, type_)
DESCRIBE(PktInfoConPosCharDetail::CSkill, id_, lv_)
DESCRIBE(PktInfoConPosCharDetail::ASkill, id_, lv_)
DESCRIBE(PktInfoConPosCharDetail, cskls_, askls_, wpns_, cards_, sklIDs_, charID_, skinStateFlag_, costumeID_,
         costumeClr_, lv_, grade_)

// The opponent that a search found.
struct PktinfoArenaEnemy : PktMsgType {
  struct CharInfo : PktMsgType {
    std::vector<PktInfoConPosCharDetail::ASkill> askls_;
    PktInfoConPosCharDetail::ComInfo weapon_;
    std::array<PktInfoConPosCharDetail::CardInfo, 3> card_;
    std::array<std::uint32_t, 4> skillIDs_{};
    std::uint32_t charID_{};
    std::uint32_t costumeID_{};
    std::uint8_t charLv_{};
    std::uint8_t charGrade_{};
    std::uint8_t costumeClr_{};
  };
  PktInfoArenaUserSimple userInfo_;
  std::array<CharInfo, 3> charInfos_;
  std::array<PktInfoArenaUserBadge, 3> badgeInfos_;
};
DESCRIBE(PktinfoArenaEnemy::CharInfo, askls_, weapon_, card_, skillIDs_, charID_, costumeID_, charLv_, charGrade_,
         costumeClr_)
DESCRIBE(PktinfoArenaEnemy, userInfo_, charInfos_, badgeInfos_)

struct PktInfoArenaSearchEnemyAck : PktMsgType {
  PktinfoArenaEnemy enemyInfo_;
  std::uint64_t userGold_{};
};
DESCRIBE(PktInfoArenaSearchEnemyAck, enemyInfo_, userGold_)

// One place of the ranking.
struct PktInfoArenaSimple : PktMsgType {
  struct CharInfo : PktMsgType {
    std::uint32_t charID_{};
    std::uint32_t costumeID_{};
    std::uint8_t charLv_{};
    std::uint8_t charGrade_{};
  };
  PktInfoArenaUserSimple userInfo_;
  std::array<CharInfo, 3> charInfos_;
  std::array<PktInfoArenaUserBadge, 3> badgeInfos_;
};
DESCRIBE(PktInfoArenaSimple::CharInfo, charID_, costumeID_, charLv_, charGrade_)
DESCRIBE(PktInfoArenaSimple, userInfo_, charInfos_, badgeInfos_)

struct PktInfoArenaRankList : PktMsgType {
  std::vector<PktInfoArenaSimple> infos_;
  std::uint64_t updateTM_{};  // changes with the ranking
  std::uint8_t userExSeasonRank_{};
};
DESCRIBE(PktInfoArenaRankList, infos_, updateTM_, userExSeasonRank_)

// A player's whole arena team.
struct PktInfoArenaDetail : PktMsgType {
  NESTED_ENUM(eCHAR, std::uint8_t, FIRST, SECOND, THIRD)
  std::array<PktInfoConPosCharDetail, 3> charInfos_;  // indexed by eCHAR
  std::array<PktInfoArenaUserBadge, 3> badgeInfos_;
  PktInfoArenaUserSimple userInfo_;
};
DESCRIBE(PktInfoArenaDetail, charInfos_, badgeInfos_, userInfo_)

struct PktInfoUserArenaTower : PktMsgType {
  struct Info : PktMsgType {
    std::uint32_t claerID_{};
  };
  PktInfoUserArenaTeam team_;
  Info info_;
};
DESCRIBE(PktInfoUserArenaTower::Info, claerID_)
DESCRIBE(PktInfoUserArenaTower, team_, info_)

struct PktInfoArenaTowerGameStartReq : PktMsgType {
  std::uint64_t useCommuUuid_{};
  std::uint32_t towerID_{};
  bool upCharSKBuffFlag_{};
};
DESCRIBE(PktInfoArenaTowerGameStartReq, useCommuUuid_, towerID_, upCharSKBuffFlag_)

struct PktInfoArenaTowerGameStartAck : PktMsgType {
  std::vector<PktInfoArenaDetail> commuInfo_;
  PktInfoConsumeItem useItem_;
  std::uint64_t useCommuUuid_{};
  std::uint32_t towerID_{};
};
DESCRIBE(PktInfoArenaTowerGameStartAck, commuInfo_, useItem_, useCommuUuid_, towerID_)

struct PktInfoArenaTowerGameEndReq : PktMsgType {
  std::uint32_t playTime_Ms_{};
  bool successFlag_{};
};
DESCRIBE(PktInfoArenaTowerGameEndReq, playTime_Ms_, successFlag_)
