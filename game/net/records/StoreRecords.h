/*
 * Describes what a purchase sends and brings back, and the rows of the login tables. The purchase
 * requests share storeID_ and differ in the proof or text that goes with it; PktInfoStorePurchase
 * joins the products, what was consumed and the changed sale states in one answer. The rules of a
 * sale are in PktInfoTblSvrStoreSale and the account's use of it in PktInfoStoreSale, so the two
 * are read together. Many neighbouring fields have the same type: swapping two of them in DESCRIBE
 * still compiles and reads without an error, but puts the values in the wrong places.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "game/data/SharedEnums.h"
#include "game/net/records/CommonRecords.h"
#include "game/net/records/PktMsgType.h"
#include "game/net/records/ProductRecords.h"

// Purchases, and the tables that the server sends at login: banners, campaigns, the store's categories, missions and
// sales.

struct PktInfoStorePurchaseReq : PktMsgType {
  std::uint32_t tutoVal_{};
  std::uint32_t storeID_{};
};
DESCRIBE(PktInfoStorePurchaseReq, tutoVal_, storeID_)

struct PktInfoStorePurchaseInAppReq : PktMsgType {
  // Not a std::string like the texts of PktInfoSteamPurchaseReq, so its form on the wire is that
  // of PktInfoStr.
  PktInfoStr receipt_;
  std::uint32_t storeID_{};
  eInAppKind inappKind_{};
};
DESCRIBE(PktInfoStorePurchaseInAppReq, receipt_, storeID_, inappKind_)

struct PktInfoSteamPurchaseReq : PktMsgType {
  std::string languageCode_;
  std::string itemDesc_;
  std::uint64_t steamID_{};
  std::uint32_t storeID_{};
};
DESCRIBE(PktInfoSteamPurchaseReq, languageCode_, itemDesc_, steamID_, storeID_)

struct PktInfoStoreSale : PktMsgType {
  struct Piece : PktMsgType {
    // Nothing in this record tells which of the two it is: LimitType of the sale's row decides, 1
    // for the number and 0 for the time.
    std::uint64_t typeVal_{};  // the number bought; limited by time: when it sells again, as PktInfoTime
    std::uint32_t tableID_{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoStoreSale::Piece, typeVal_, tableID_)
DESCRIBE(PktInfoStoreSale, infos_)

struct PktInfoStorePurchase : PktMsgType {
  PktInfoProductPack products_;
  PktInfoConsumeItem consumeItem_;
  // This list and the next have the same type and are told apart only by their order on the wire.
  PktInfoStoreSale addSaleInfo_;
  PktInfoStoreSale updateSaleInfo_;
  std::uint64_t nowHardCash_{};
  std::uint32_t storeID_{};
  // One byte here but four in PktInfoStorePurchaseReq, so the two are not interchangeable on the
  // wire.
  std::uint8_t tutoVal_{};
};
DESCRIBE(PktInfoStorePurchase, products_, consumeItem_, addSaleInfo_, updateSaleInfo_, nowHardCash_, storeID_, tutoVal_)

struct PktInfoUserRGachaOpenAck : PktMsgType {
  PktInfoGoods goods_;
  PktInfoComTimeAndTID infos_;
};
DESCRIBE(PktInfoUserRGachaOpenAck, goods_, infos_)

struct PktInfoTblSvrBanner : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime StartDate;
    PktInfoTime EndDate;
    std::uint32_t TypeValue{};  // a store row, an event or a mission group, by Type
    // A number of one byte, while the campaign and mission tables send their Type as text.
    std::uint8_t Type{};        // an eBannerType
    std::string URL;
    std::string FunctionType;
    std::string FunctionValue1;
    std::string FunctionValue2;
    std::string FunctionValue3;
  };
  // One Piece for each row; a table without rows is an empty list and still a valid record.
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoTblSvrBanner::Piece, StartDate, EndDate, TypeValue, Type, URL, FunctionType, FunctionValue1,
         FunctionValue2, FunctionValue3)
DESCRIBE(PktInfoTblSvrBanner, infos_)

struct PktInfoTblSvrGuerrillaCamp : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime StartDate;
    PktInfoTime EndDate;
    std::uint32_t Condition{};
    std::uint32_t EffectValue{};
    std::uint32_t Title{};
    std::uint32_t Desc{};
    // Matched by its spelling, so a renamed enumerator no longer fits what the server sends.
    std::string Type;  // the name of an eGuerrillaCampaignType
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoTblSvrGuerrillaCamp::Piece, StartDate, EndDate, Condition, EffectValue, Title, Desc, Type)
DESCRIBE(PktInfoTblSvrGuerrillaCamp, infos_)

struct PktInfoTblSvrGuerrillaStore : PktMsgType {
  struct Piece : PktMsgType {
    PktInfoTime StartDate;
    PktInfoTime EndDate;
    std::uint32_t StoreID1{};
    std::uint32_t StoreID2{};
    std::uint32_t StoreID3{};
    std::uint32_t StoreID4{};
    // A number, unlike Type and the two image addresses, so the wording itself isn't in this
    // record.
    std::uint32_t Text{};
    std::string Type;
    std::string UrlBtnImage;
    std::string UrlBGImage;
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoTblSvrGuerrillaStore::Piece, StartDate, EndDate, StoreID1, StoreID2, StoreID3, StoreID4, Text, Type,
         UrlBtnImage, UrlBGImage)
DESCRIBE(PktInfoTblSvrGuerrillaStore, infos_)

struct PktInfoTblSvrGuerrillaMission : PktMsgType {
  struct Piece : PktMsgType {
    std::string Type;  // the name of an eGuerrillaMissionType
    PktInfoTime StartDate;
    PktInfoTime EndDate;
    std::uint32_t Condition{};
    std::uint32_t Count{};
    // Name and Desc are numbers as well; Type is the only text in a mission's row.
    std::uint32_t Name{};
    std::uint32_t Desc{};
    std::uint32_t GroupID{};
    std::uint32_t GroupOrder{};
    std::uint32_t RewardType{};
    std::uint32_t RewardIndex{};
    std::uint32_t RewardValue{};
  };
  std::vector<Piece> infos_;
};
DESCRIBE(PktInfoTblSvrGuerrillaMission::Piece, Type, StartDate, EndDate, Condition, Count, Name, Desc, GroupID,
         GroupOrder, RewardType, RewardIndex, RewardValue)
DESCRIBE(PktInfoTblSvrGuerrillaMission, infos_)

struct PktInfoTblSvrStoreSale : PktMsgType {
  struct Piece : PktMsgType {
    std::uint32_t TableID{};
    std::uint32_t LimitValue{};
    std::uint8_t DiscountRate{};  // in percent
    std::uint8_t LimitType{};     // 0: by time, 1: by count
  };
  std::vector<Piece> infos_;
};
// The layout is "[4411]": a list of two numbers of four bytes and two of one byte.
DESCRIBE(PktInfoTblSvrStoreSale::Piece, TableID, LimitValue, DiscountRate, LimitType)
DESCRIBE(PktInfoTblSvrStoreSale, infos_)
