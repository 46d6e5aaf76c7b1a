/*
 * Keeps what the server announces for a limited time: campaigns, missions, gacha tabs, sales and
 * banners. A reply replaces all five lists at once; SaveData and LoadData carry them through the
 * store, together with Version but without the other fields of ServerData. Each record type has a
 * SetPktData for the reply and a Stored whose keys serve both directions, so a renamed key loses
 * its saved value. The lists are stored as a count and records numbered from 0.
 */
#include "game/data/ServerData.h"

#include "game/data/StoredKeys.h"
#include "game/data/UserData.h"
#include "game/net/records/LoginRecords.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

void GuerrillaCampData::SetPktData(const PktInfoTblSvrGuerrillaCamp::Piece& pkt) {
  // The server's times become display times here, once. The dates are stored in that form, so
  // loading must not convert them again.
  StartDate = GameSupport::GetLocalTimeByServerTime(pkt.StartDate);
  EndDate = GameSupport::GetLocalTimeByServerTime(pkt.EndDate);
  EffectValue = pkt.EffectValue;
  Type = pkt.Type;
  Name = pkt.Title;
  Desc = pkt.Desc;
  Condition = pkt.Condition;
}

void GuerrillaCampData::Stored(StoredKeys& key) {
  // The third argument is the value to keep when the store lacks the key, here the one the record
  // already has.
  key("Condition_", Condition, Condition);
  key("EffectValue_", EffectValue, EffectValue);
  key("Type_", Type, Type);
  key("Name_", Name);
  key("Desc_", Desc);
  key("StartDate_", StartDate);
  key("EndDate_", EndDate);
}

// Only the two dates are converted; the other fields are taken as they come.
void GuerrillaMissionData::SetPktData(const PktInfoTblSvrGuerrillaMission::Piece& pkt) {
  StartDate = GameSupport::GetLocalTimeByServerTime(pkt.StartDate);
  EndDate = GameSupport::GetLocalTimeByServerTime(pkt.EndDate);
  Type = pkt.Type;
  Name = pkt.Name;
  Desc = pkt.Desc;
  Condition = pkt.Condition;
  Count = pkt.Count;
  GroupID = pkt.GroupID;
  GroupOrder = pkt.GroupOrder;
  RewardType = pkt.RewardType;
  RewardIndex = pkt.RewardIndex;
  RewardValue = pkt.RewardValue;
}

// Each value is found by its key, so the order here needn't follow the fields or SetPktData. The
// key texts, however, must stay.
void GuerrillaMissionData::Stored(StoredKeys& key) {
  key("Type_", Type);
  key("Name_", Name);
  key("Desc_", Desc);
  key("Condition_", Condition);
  key("Count_", Count);
  key("GroupID_", GroupID);
  key("GroupOrder_", GroupOrder);
  key("RewardType_", RewardType);
  key("RewardIndex_", RewardIndex);
  key("RewardValue_", RewardValue);
  key("StartDate_", StartDate);
  key("EndDate_", EndDate);
}

// All four store ids are copied without a look at the tables, so readers have to check for
// themselves that a product exists.
void GachaCategoryData::SetPktData(const PktInfoTblSvrGuerrillaStore::Piece& pkt) {
  StartDate = GameSupport::GetLocalTimeByServerTime(pkt.StartDate);
  EndDate = GameSupport::GetLocalTimeByServerTime(pkt.EndDate);
  StoreID1 = pkt.StoreID1;
  StoreID2 = pkt.StoreID2;
  Type = pkt.Type;
  Text = pkt.Text;
  UrlBtnImage = pkt.UrlBtnImage;
  UrlBGImage = pkt.UrlBGImage;
  StoreID3 = pkt.StoreID3;
  StoreID4 = pkt.StoreID4;
}

void GachaCategoryData::Stored(StoredKeys& key) {
  key("Type_", Type);
  key("Text_", Text);
  key("StoreID1_", StoreID1);
  key("StoreID2_", StoreID2);
  key("StoreID3_", StoreID3);
  key("StoreID4_", StoreID4);
  key("UrlBtnImage_", UrlBtnImage);
  key("UrlBGImage_", UrlBGImage);
  key("StartDate_", StartDate);
  key("EndDate_", EndDate);
}

// A sale has no dates of its own, unlike the other four records, so nothing is converted here.
void StoreSaleData::SetPktData(const PktInfoTblSvrStoreSale::Piece& pkt) {
  TableID = pkt.TableID;
  DiscountRate = pkt.DiscountRate;
  LimitType = pkt.LimitType;
  LimitValue = pkt.LimitValue;
}

void StoreSaleData::Stored(StoredKeys& key) {
  key("TableID_", TableID);
  key("LimitValue_", LimitValue);
  key("DiscountRate_", DiscountRate);
  key("LimitType_", LimitType);
}

// The three function values stay texts; what they mean depends on FunctionType, so they are parsed
// where they are used.
void BannerData::SetPktData(const PktInfoTblSvrBanner::Piece& pkt) {
  StartDate = GameSupport::GetLocalTimeByServerTime(pkt.StartDate);
  EndDate = GameSupport::GetLocalTimeByServerTime(pkt.EndDate);
  BannerType = pkt.Type;
  BannerTypeValue = pkt.TypeValue;
  UrlImage = pkt.URL;
  FunctionType = pkt.FunctionType;
  FunctionValue1 = pkt.FunctionValue1;
  FunctionValue2 = pkt.FunctionValue2;
  FunctionValue3 = pkt.FunctionValue3;
}

void BannerData::Stored(StoredKeys& key) {
  key("BannerType_", BannerType);
  key("BannerTypeValue_", BannerTypeValue);
  key("UrlImage_", UrlImage);
  key("FunctionType_", FunctionType);
  key("FunctionValue1_", FunctionValue1);
  key("FunctionValue2_", FunctionValue2);
  key("FunctionValue3_", FunctionValue3);
  key("StartDate_", StartDate);
  key("EndDate_", EndDate);
}

// Supplies the numbered SaveData and LoadData that the header declares, built on the type's
// Stored.
SAVE_AND_LOAD(GuerrillaCampData)
SAVE_AND_LOAD(GuerrillaMissionData)
SAVE_AND_LOAD(GachaCategoryData)
SAVE_AND_LOAD(StoreSaleData)
SAVE_AND_LOAD(BannerData)

template <class T, class Piece>
static void Fill(RecordList<T>& list, const std::vector<Piece>& pieces) {
  // New records are made instead of changing the old ones, so a screen that still holds an old
  // record keeps it unchanged. An empty reply leaves an empty list.
  list.clear();
  for (const Piece& piece : pieces) list.emplace_back(std::make_shared<T>())->SetPktData(piece);
}

void ServerData::SetPktData(const PktInfoUserReflash& pkt) {
  // The reset is the day after the latest login bonus: a bonus on the 5th gives the 6th. It reads
  // the user data as it stands now, so the bonus date has to be up to date before this call.
  DayRemainTime = GameInfo::Instance().UserData().LoginBonusRecentDate.date().AddDays(1);
  Fill(GuerrillaCampList, pkt.campaign_.infos_);
  Fill(GachaCategoryList, pkt.store_.infos_);
  Fill(StoreSaleList, pkt.sale_.infos_);
  Fill(BannerList, pkt.banner_.infos_);
  Fill(GuerrillaMissionList, pkt.mission_.infos_);
}

template <class T>
static void SaveCount(const char* key, const RecordList<T>& list) {
  // A local variable is needed because StoredKeys takes its values by reference, for loading as
  // well as saving.
  int count = static_cast<int>(list.size());
  StoredKeys(false, "ServerData_")(key, count);
}

template <class T>
static void SaveList(const RecordList<T>& list) {
  // The place in the list becomes the record's number, which LoadList counts through in the same
  // way. Records are used unchecked, so the list must not hold a null one.
  int num = 0;
  for (const std::shared_ptr<T>& record : list) record->SaveData(num++);
}

void ServerData::SaveData() {
  StoredKeys(false, "ServerData_")("Version", Version);
  // The counts are what makes a shorter list work. Going from 5 records to 3 leaves numbers 3 and
  // 4 in the store, but LoadList stops after number 2.
  SaveCount("GuerrillaCampCount", GuerrillaCampList);
  SaveCount("GuerrillaMissionCount", GuerrillaMissionList);
  SaveCount("GachaCategoryCount", GachaCategoryList);
  SaveCount("StoreSaleCount", StoreSaleList);
  SaveCount("BannerCount", BannerList);
  SaveList(GuerrillaCampList);
  SaveList(GuerrillaMissionList);
  SaveList(GachaCategoryList);
  SaveList(StoreSaleList);
  SaveList(BannerList);
}

// The list keeps its length when the store holds no count.
template <class T>
static void LoadList(const char* key, RecordList<T>& list) {
  // Taken before the list is cleared, as it is also the fallback. With 4 records and no stored
  // count, numbers 0 to 3 are loaded, provided that SaneCount lets the 4 stand.
  int count = static_cast<int>(list.size());
  StoredKeys(true, "ServerData_")(key, count, count);
  list.clear();
  for (int num = 0; num < StoredKeys::SaneCount(count); ++num) list.emplace_back(std::make_shared<T>())->LoadData(num);
}

void ServerData::LoadData() {
  StoredKeys(true, "ServerData_")("Version", Version);
  // The count keys must match those in SaveData letter for letter; with a different one the list
  // would fall back to its present length.
  LoadList("GuerrillaCampCount", GuerrillaCampList);
  LoadList("GuerrillaMissionCount", GuerrillaMissionList);
  LoadList("GachaCategoryCount", GachaCategoryList);
  LoadList("StoreSaleCount", StoreSaleList);
  LoadList("BannerCount", BannerList);
}
