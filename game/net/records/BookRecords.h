#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/PktMsgType.h"

// The collection books, user marks and lobby themes.

struct PktInfoCardBook : PktMsgType {
  struct Piece : PktMsgType {
    NESTED_ENUM(STATE, std::uint8_t, NEW_CHK, MAX_WAKE_AND_LV, MAX_FAVOR_LV, _START_FAVOR_RWD_ = 11,
                FAVOR_RWD_GET_1 = 11, FAVOR_RWD_GET_2, FAVOR_RWD_GET_3, FAVOR_RWD_GET_4, FAVOR_RWD_GET_5,
                _END_FAVOR_RWD_, _MAX_)

    std::uint32_t tableID_{};
    std::uint32_t stateFlag_{};
    std::uint32_t favorExp_{};
    std::uint8_t favorLv_{};

    bool IsOnFlag(int index) const { return IsOnFlagIdx(stateFlag_, index); }
    void DoOnFlag(int index) { DoOnFlagIdx(stateFlag_, index); }
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoCardBook::Piece, tableID_, stateFlag_, favorExp_, favorLv_)
DESCRIBE(PktInfoCardBook, infos_)

struct PktInfoWeaponBook : PktMsgType {
  struct Piece : PktMsgType {
    NESTED_ENUM(STATE, std::uint8_t, NEW_CHK, MAX_WAKE_AND_LV, _MAX_)

    std::uint32_t tableID_{};
    std::uint32_t stateFlag_{};

    bool IsOnFlag(int index) const { return IsOnFlagIdx(stateFlag_, index); }
    void DoOnFlag(int index) { DoOnFlagIdx(stateFlag_, index); }
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoWeaponBook::Piece, tableID_, stateFlag_)
DESCRIBE(PktInfoWeaponBook, infos_)

struct PktInfoMonsterBook : PktMsgType {
  struct Piece : PktMsgType {
    NESTED_ENUM(STATE, std::uint8_t, NEW_CHK, _MAX_)

    std::uint32_t tableID_{};
    std::uint32_t stateFlag_{};

    bool IsOnFlag(int index) const { return IsOnFlagIdx(stateFlag_, index); }
    void DoOnFlag(int index) { DoOnFlagIdx(stateFlag_, index); }
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoMonsterBook::Piece, tableID_, stateFlag_)
DESCRIBE(PktInfoMonsterBook, infos_)

struct PktInfoBookNewConfirm : PktMsgType {
  std::uint32_t retStateFlag_{};
  std::uint32_t bookTID_{};
  eBookGroup bookGroup_{};
};
DESCRIBE(PktInfoBookNewConfirm, retStateFlag_, bookTID_, bookGroup_)

struct PktInfoBookOnStateReq : PktMsgType {
  std::uint32_t tid_{};
  std::uint8_t stateIdx_{};  // a PktInfoCardBook::Piece::STATE
};
DESCRIBE(PktInfoBookOnStateReq, tid_, stateIdx_)

struct PktInfoBookChangeState : PktMsgType {
  std::uint32_t tid_{};
  std::uint32_t stateFlag_{};
};
DESCRIBE(PktInfoBookChangeState, tid_, stateFlag_)

struct PktInfoUserMark : PktMsgType {
  std::uint64_t sysMarkFlag_{};
  std::uint64_t flag0_{};
  std::uint64_t flag1_{};
};
DESCRIBE(PktInfoUserMark, sysMarkFlag_, flag0_, flag1_)

struct PktInfoLobbyTheme : PktMsgType {
  std::uint64_t sysFlag_{};
  std::uint64_t flag0_{};
  std::uint64_t flag1_{};
};
DESCRIBE(PktInfoLobbyTheme, sysFlag_, flag0_, flag1_)

struct PktInfoUserMarkTake : PktMsgType {
  PktInfoUserMark info_;
  PktInfoTIDList tids_;
};
DESCRIBE(PktInfoUserMarkTake, info_, tids_)

struct PktInfoLobbyThemeTake : PktMsgType {
  PktInfoLobbyTheme info_;
  PktInfoTIDList tids_;
};
DESCRIBE(PktInfoLobbyThemeTake, info_, tids_)
