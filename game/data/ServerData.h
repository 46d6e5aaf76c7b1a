#pragma once
#include <string>

#include "engine/base/DateTime.h"
#include "game/data/RecordList.h"
#include "game/net/records/StoreRecords.h"

class StoredKeys;
struct PktInfoUserReflash;

// A bonus for a limited time. Type names an eGuerrillaCampaignType; Name and Desc are text ids.
struct GuerrillaCampData {
  DateTime StartDate;
  DateTime EndDate;
  int EffectValue{};
  std::string Type;
  int Name{};
  int Desc{};
  int Condition{};

  void SetPktData(const PktInfoTblSvrGuerrillaCamp::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

// A mission for a limited time.
struct GuerrillaMissionData {
  DateTime StartDate;
  DateTime EndDate;
  std::string Type;
  int Name{};
  int Desc{};
  int Condition{};
  int Count{};
  int GroupID{};
  int GroupOrder{};
  int RewardType{};
  int RewardIndex{};
  int RewardValue{};

  void SetPktData(const PktInfoTblSvrGuerrillaMission::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

// A tab of the gacha screen.
struct GachaCategoryData {
  DateTime StartDate;
  DateTime EndDate;
  int StoreID1{};
  int StoreID2{};
  std::string Type;
  int Text{};
  std::string UrlBtnImage;
  std::string UrlBGImage;
  int StoreID3{};
  int StoreID4{};

  void SetPktData(const PktInfoTblSvrGuerrillaStore::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

struct StoreSaleData {
  int TableID{};
  int DiscountRate{};  // percent
  int LimitType{};
  int LimitValue{};

  void SetPktData(const PktInfoTblSvrStoreSale::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

struct BannerData {
  DateTime StartDate;
  DateTime EndDate;
  int BannerType{};
  int BannerTypeValue{};
  std::string UrlImage;
  std::string FunctionType;  // what a tap does
  std::string FunctionValue1;
  std::string FunctionValue2;
  std::string FunctionValue3;

  void SetPktData(const PktInfoTblSvrBanner::Piece& pkt);
  void SaveData(int num);
  void LoadData(int num);
  void Stored(StoredKeys& key);
};

// What the servers decide while the game runs.
struct ServerData {
  int Version{};  // 1 after an online login
  std::string Text;
  DateTime LoginTime;
  DateTime DayRemainTime;  // the next daily reset
  DateTime ArenaSeasonEndTime;
  DateTime ArenaNextSeasonStartTime;
  int ArenaState{};
  RecordList<GuerrillaCampData> GuerrillaCampList;
  RecordList<GuerrillaMissionData> GuerrillaMissionList;
  RecordList<GachaCategoryData> GachaCategoryList;
  RecordList<StoreSaleData> StoreSaleList;
  RecordList<BannerData> BannerList;
  int ServerTimeGap{};  // seconds that the server's clock is ahead of universal time

  void SetPktData(const PktInfoUserReflash& pkt);
  void SaveData();
  void LoadData();
};
