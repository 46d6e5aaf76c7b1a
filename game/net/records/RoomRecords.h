/*
 * Describes the figure room, the facilities and the dispatch missions, each as stored state plus
 * the messages that change it. Room records build on each other: a package joins purchases, themes
 * and figures, while a theme detail pairs one theme with its figures. For facilities and
 * dispatches, a request names its target by table id, and the reply brings the resulting values
 * along with what was spent or gained. Whether a facility is busy is not sent but computed from
 * its end time.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "game/data/AccountEnums.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/BookRecords.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/EquipmentRecords.h"
#include "game/net/records/ProductRecords.h"

// Stands outside PktInfoRoomPurchase, which takes it in as Piece; store purchases embed the same
// type.
struct PktInfoRoomPurchasePiece : PktMsgType {
  std::uint32_t tableID_{};
  eREWARDTYPE type_{};  // ROOMTHEME to ROOMFIGURE
};

struct PktInfoRoomPurchase : PktMsgType {
  using Piece = PktInfoRoomPurchasePiece;
  std::vector<Piece> infos_;

  std::string GetStr() const;
};
DESCRIBE(PktInfoRoomPurchase::Piece, tableID_, type_)
DESCRIBE(PktInfoRoomPurchase, infos_)

struct PktInfoRoomThemeSlotPiece : PktMsgType {
  PktInfoStream data_;             // the saved light settings
  // 64 functions at most; a higher index wraps to the start of the word.
  std::uint64_t funcStateFlag_{};  // bit i switches the theme's i-th function
  std::uint32_t tableID_{};
  std::uint32_t slotNum_{};

  bool IsOnFunc(std::uint64_t index) const;
  void DoOnFunc(std::uint64_t index);
  void DoOffFunc(std::uint64_t index);
};

struct PktInfoRoomThemeSlot : PktMsgType {
  using Piece = PktInfoRoomThemeSlotPiece;
  std::vector<Piece> infos_;

  std::string GetStr() const;
};
DESCRIBE(PktInfoRoomThemeSlot::Piece, data_, funcStateFlag_, tableID_, slotNum_)
DESCRIBE(PktInfoRoomThemeSlot, infos_)

struct PktInfoRoomFigureSlot : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t tableID_{};
    std::uint32_t actionID1_{};
    std::uint32_t actionID2_{};
    std::uint32_t skinStateFlag_{};  // bits of eCostumeStateFlag
    std::uint8_t costumeClr_{};
    std::uint8_t figureSlotNum_{};
    std::uint8_t themeSlotNum_{};
    // May be empty, which IsEmptyDefail reports; check it before restoring a pose from it.
    PktInfoStream detail_;  // its saved pose and place

    bool IsEmptyDefail() const;
  };
  std::vector<Piece> infos_;

  bool IsExistEmptyDefail() const;
  std::string GetStr() const;
};
// A field left out here is neither sent nor shown by GetStr, so a new member has to be added to
// this list as well.
DESCRIBE(PktInfoRoomFigureSlot::Piece, tableID_, actionID1_, actionID2_, skinStateFlag_, costumeClr_, figureSlotNum_,
         themeSlotNum_, detail_)
DESCRIBE(PktInfoRoomFigureSlot, infos_)

// The account's figure room.
struct PktInfoRoomPackage : PktMsgType {
  PktInfoRoomPurchase purchase_;
  PktInfoRoomThemeSlot themeSlot_;
  PktInfoRoomFigureSlot figureSlot_;

  std::string GetStr() const;
};
DESCRIBE(PktInfoRoomPackage, purchase_, themeSlot_, figureSlot_)

// One theme with its figures: the account keeps and sends it again for every save.
struct PktInfoRoomThemeSlotDetail : PktMsgType {
  PktInfoRoomThemeSlot::Piece themeSlot_;
  PktInfoRoomFigureSlot figureSlot_;

  void DoClear();  // takes the figures out
  std::string GetStr() const;
};
DESCRIBE(PktInfoRoomThemeSlotDetail, themeSlot_, figureSlot_)

struct PktInfoRoomStorePurchase : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoRoomPurchase::Piece purchase_;
    std::uint32_t storeTID_{};
  };
  std::vector<Piece> infos_;
  PktInfoRoomThemeSlot addThemeSlot_;
  // Replaces the amount held and is not added to it: with 500 held and 300 spent, 200 arrives
  // here.
  std::uint64_t userGoodsVal_{};  // the new total of goodsTp_
  std::uint64_t userRoomPT_{};
  std::uint64_t nowHardCash_{};
  // Comes last on the wire, after the amount it names, so userGoodsVal_ can be assigned only once
  // the whole record has been read.
  eGOODSTYPE goodsTp_{};

  std::string GetStr() const;
};
DESCRIBE(PktInfoRoomStorePurchase::Piece, purchase_, storeTID_)
DESCRIBE(PktInfoRoomStorePurchase, infos_, addThemeSlot_, userGoodsVal_, userRoomPT_, nowHardCash_, goodsTp_)

struct PktInfoFacility : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime operationEndTime_;    // 0 when nothing runs
    // The number alone doesn't tell which of these it is; look up the facility by tableID_ before
    // using it.
    std::uint64_t operationValue_{};  // a character, a weapon or a combination, as the facility works
    std::uint32_t tableID_{};
    std::uint16_t operationCnt_{};
    std::uint8_t lv_{};

    // Computed anew at each call, so the answer can change as time passes without a message; ask
    // again instead of keeping it.
    eFACILITYSTATS GetState() const;
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoFacility::Piece, operationEndTime_, operationValue_, tableID_, operationCnt_, lv_)
DESCRIBE(PktInfoFacility, infos_)

struct PktInfoFacilityUpgrade : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t facilityTID_{};
    std::uint8_t resultLv_{};
    bool newFlag_{};
  };
  std::vector<Piece> infos_;
  PktInfoConsumeItem maters_;
  // One amount for the whole list, not one for each upgraded facility.
  std::uint64_t userGold_{};
};
DESCRIBE(PktInfoFacilityUpgrade::Piece, facilityTID_, resultLv_, newFlag_)
DESCRIBE(PktInfoFacilityUpgrade, infos_, maters_, userGold_)

struct PktInfoFacilityOperationReq : PktMsgType {
  std::uint64_t operationValue_{};
  std::uint32_t facilityTID_{};
  // Starts at 1, unlike the counts in the state and the reply, so a request that leaves it alone
  // asks for a single run.
  std::uint16_t operationCnt_{1};
};
DESCRIBE(PktInfoFacilityOperationReq, operationValue_, facilityTID_, operationCnt_)

struct PktInfoFacilityOperationAck : PktMsgType {
  PktInfoConsumeItem maters_;
  // The counterpart of operationEndTime_ in the facility's piece; GetState works from that field,
  // so the new time has to reach it.
  PktInfoTime endTime_;
  std::uint64_t operationValue_{};
  std::uint64_t userGold_{};
  std::uint32_t facilityTID_{};
  std::uint32_t cardTID_{};
  std::uint16_t operationCnt_{};
};
DESCRIBE(PktInfoFacilityOperationAck, maters_, endTime_, operationValue_, userGold_, facilityTID_, cardTID_,
         operationCnt_)

struct PktInfoFacilityOperConfirmReq : PktMsgType {
  std::uint32_t facilityTID_{};
  // The reply has a flag of the same name, so the choice made here can be read there without
  // keeping the request.
  bool clearOperValFlag_{};
  std::uint32_t facilityItemTID_{};  // finishes it early; 0 for none
};
DESCRIBE(PktInfoFacilityOperConfirmReq, facilityTID_, clearOperValFlag_, facilityItemTID_)

struct PktInfoFacilityOperConfirmAck : PktMsgType {
  PktInfoAddItem logAddItem_;
  PktInfoItem items_;
  PktInfoCardBook cardBook_;
  PktInfoWeaponBook weaponBook_;
  PktInfoTime confiremTime_;
  PktInfoExpLv operEffExpLv_;
  PktInfoConsumeItem useFacilityItem_;
  std::uint64_t userGold_{};
  std::uint64_t userWakePT_{};
  std::uint64_t operationValue_{};
  // Its meaning hangs on the kind of operation, so don't read it as skill points for a facility
  // that works on something else.
  std::uint64_t retValue1_{};  // the character's skill points
  std::uint32_t facilityTID_{};
  std::uint32_t cardTID_{};
  std::uint8_t operEffType_{};
  // Finished and cancelled operations share this reply, so test it before treating the operation
  // as completed.
  bool operEndFlag_{};  // false when it was cancelled
  bool clearOperValFlag_{};
};
DESCRIBE(PktInfoFacilityOperConfirmAck, logAddItem_, items_, cardBook_, weaponBook_, confiremTime_, operEffExpLv_,
         useFacilityItem_, userGold_, userWakePT_, operationValue_, retValue1_, facilityTID_, cardTID_, operEffType_,
         operEndFlag_, clearOperValFlag_)

struct PktInfoDispatch : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime operEndTime_;
    // The piece holds no cards itself; to find those sent out, search the cards for this slot.
    std::uint32_t tableID_{};  // the slot: its cards name it as their holder
    std::uint32_t missionID_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoDispatch::Piece, operEndTime_, tableID_, missionID_)
DESCRIBE(PktInfoDispatch, infos_)

struct PktInfoDispatchOpen : PktMsgType {
  // Holds whole slot pieces, in the same form as the stored list, so an entry can be matched by
  // its tableID_.
  PktInfoDispatch opens_;
  PktInfoGoods goods_;
};
DESCRIBE(PktInfoDispatchOpen, opens_, goods_)

struct PktInfoDispatchChange : PktMsgType {
  // Like opens_ above, full pieces and not differences: each brings the slot's end time and
  // missionID_ together.
  PktInfoDispatch changes_;
  PktInfoGoods goods_;
};
DESCRIBE(PktInfoDispatchChange, changes_, goods_)

struct PktInfoDispatchOperReq : PktMsgType {
  // Owned cards go by UID, while the slot goes by table id, since two cards can share a table id.
  PktInfoUIDList cardUIDs_;
  std::uint32_t dispatchTID_{};
};
DESCRIBE(PktInfoDispatchOperReq, cardUIDs_, dispatchTID_)

struct PktInfoDispatchOperAck : PktMsgType {
  // The link between card and slot is kept on the card's side, so this has to be applied along
  // with opers_ or the two would disagree.
  PktInfoContentsSlotPos cards_;
  PktInfoDispatch opers_;
};
DESCRIBE(PktInfoDispatchOperAck, cards_, opers_)

struct PktInfoDispatchOperConfirmReq : PktMsgType {
  std::uint32_t dispatchTID_{};
};
DESCRIBE(PktInfoDispatchOperConfirmReq, dispatchTID_)

struct PktInfoDispatchOperConfirmAck : PktMsgType {
  PktInfoProductPack products_;
  // UIDs only; the cards' own records are not part of this reply.
  PktInfoUIDList outCards_;
  PktInfoDispatch opers_;
  // Starts as false, so a record that was never filled in does not pass for a finished dispatch.
  bool operEndFlag_{};
};
DESCRIBE(PktInfoDispatchOperConfirmAck, products_, outCards_, opers_, operEndFlag_)
