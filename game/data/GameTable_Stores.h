#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::Store::Param {
  int ID{};               // store id (sent with a purchase request)
  std::string Etc;        // designer's note
  int SaleType{};         // 1: a time-limited sale applies to the product
  int ProductType{};      // what is sold, eREWARDTYPE
  int ProductIndex{};     // what exactly: the goods kind, the table id of the character, weapon, gem, card
  int ProductValue{};     // how many (for GACHA the number of draws)
  int PurchaseType{};     // how it is paid: 1 with goods
  int PurchaseIndex{};    // goods kind or item id of the price
  int PurchaseValue{};    // price
  int BonusGoodsType{};   // bonus goods given with the purchase; 2: supporter points
  int BonusGoodsValue{};  // amount of the bonus goods
  int Value1{};           // for GACHA: a Randoms group drawn once first when greater than 0
  int Value2{};           // for GACHA: chance in percent of one draw from Value3 (one of the ProductValue draws)
  int Value3{};           // for GACHA: the Randoms group of the chance draw
  std::string AOS_ID;     // product id of the Android app store (price shown from the store)
  std::string IOS_ID;     // product id of the Apple app store
  int ConnectStoreID{};   // linked store row
  int NeedDesirePoint{};  // desire points (goods DESIREPOINT 8) needed besides the price
  int GetableDP{};        // non-zero: the purchase gives desire points (banners show the desire icon)
  int SpecialType{};
};
DESCRIBE(GameTable::Store::Param, ID, Etc, SaleType, ProductType, ProductIndex, ProductValue, PurchaseType,
         PurchaseIndex, PurchaseValue, BonusGoodsType, BonusGoodsValue, Value1, Value2, Value3, AOS_ID, IOS_ID,
         ConnectStoreID, NeedDesirePoint, GetableDP, SpecialType)

struct GameTable::StoreRoom::Param {
  int ID{};             // room store id
  std::string Etc;      // designer's note
  int ProductType{};    // what is sold (a room theme, function, action or figure kind of eREWARDTYPE)
  int ProductIndex{};   // table id of the sold thing
  int ProductValue{};   // how many
  int PurchaseType{};   // kind of the price
  int PurchaseValue{};  // price; below 1: no price in goods
  int NeedRoomPoint{};  // room points needed (goods ROOMPOINT 3); below 1: none
};
DESCRIBE(GameTable::StoreRoom::Param, ID, Etc, ProductType, ProductIndex, ProductValue, PurchaseType, PurchaseValue,
         NeedRoomPoint)

struct GameTable::Random::Param {
  int GroupID{};       // group
  int ProductType{};   // kind, eREWARDTYPE
  int ProductIndex{};  // table id or goods kind
  int ProductValue{};  // amount
  int Prob{};          // weight in a draw
  int Value{};         // sub-key within the group
};
DESCRIBE(GameTable::Random::Param, GroupID, ProductType, ProductIndex, ProductValue, Prob, Value)

struct GameTable::RotationGacha::Param {
  int ID{};  // rotation id
  int Name{};
  int Desc{};
  std::string Banner;  // banner image
  std::string Image;   // main image
  int StoreID1{};      // first store row offered
  int StoreID2{};      // second store row
  int StoreID3{};      // third store row
  int StoreID4{};      // fourth store row
  int OpenCash{};
};
DESCRIBE(GameTable::RotationGacha::Param, ID, Name, Desc, Banner, Image, StoreID1, StoreID2, StoreID3, StoreID4,
         OpenCash)

struct GameTable::ServerMergeSet::Param {
  int MaxCount{};  // limit shown and checked by the server relocation screen
};
DESCRIBE(GameTable::ServerMergeSet::Param, MaxCount)
