/*
 * Holds the account's own state. User data, goods and awakening skills come in separate packets,
 * and each SetPktData touches only its own part. Packets set goods to new totals, while AddGoods
 * and SubGoods count up and down from there. Server times are turned to the display clock as they
 * come in, except that of the last login bonus. SaveData and LoadData share the key list in
 * Stored.
 */
#include "game/data/UserData.h"

#include <algorithm>

#include "game/data/GameConfig.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"
#include "game/net/records/LoginRecords.h"
#include "game/rules/GameSupport.h"

void PassSetData::SetPassSetData(const PktInfoUserPass& pkt) {
  PassBuyEndTime = GameSupport::GetLocalTimeByServerTime(pkt.buyEndTM_);
  Pass_NormalReward = pkt.step_N_;
  Pass_SPReward = pkt.step_S_;
  PassID = GameSupport::GetActivePassMission();
  // With no active pass the row isn't looked up and PassTableData stays as it was, so PassID is
  // what tells whether a pass runs.
  if (PassID != 0) PassTableData = Tables::Game().FindPassSet(PassID);
}

void UserData::SubGoods(eGOODSTYPE type, std::int64_t n) {
  // The balance isn't checked and can go below zero, so ask IsGoods before. A type outside the
  // array makes at() throw.
  Goods.at(+type) -= n;
  // The paid part is spent first: of 100 cash with 30 paid, spending 20 leaves 80 with 10 paid,
  // and spending 50 leaves 50 with none.
  if (type == eGOODSTYPE::CASH) HardCash = std::max<std::int64_t>(0, HardCash - n);
}

void UserData::UpdateAP(std::int64_t count, DateTime serverTime) {
  Goods[+eGOODSTYPE::AP] = count;
  APRemainTime = GameSupport::GetLocalTimeByServerTime(serverTime);
}

void UserData::UpdateBP(std::int64_t count, DateTime serverTime) {
  Goods[+eGOODSTYPE::BP] = count;
  BPRemainTime = GameSupport::GetLocalTimeByServerTime(serverTime);
}

bool UserData::HasAwakenSkill() const {
  return std::any_of(ListAwakenSkillData.begin(), ListAwakenSkillData.end(),
                     [](const AwakenSkillInfo& skill) { return skill.Level > 0; });
}

std::array<std::uint8_t, 4> UserData::GetTutorialByte() const {
  std::array<std::uint8_t, 4> bytes;
  // Lowest byte first: 770 is 0x0302, so the state is 2 and the step 3.
  for (std::size_t i = 0; i < bytes.size(); ++i) bytes[i] = static_cast<std::uint8_t>(TutorialNum >> (8 * i));
  return bytes;
}

void UserData::SetTutorial(int state, int step) {
  // Each value keeps its low 8 bits, so step 256 becomes 0, and the two upper bytes are cleared.
  TutorialNum = (state & 0xFF) | (step & 0xFF) << 8;
}

void UserData::SetTutorialFlag(int flag, bool on) {
  auto flags = static_cast<std::uint32_t>(TutorialFlag);
  GameSupport::_DoOnOffBitIdx(flags, flag, on);
  // Only bits 0 to 31 are in use. Bit 31 makes the 64-bit field negative; IsOnTutorialFlag gets it
  // back by its cast to 32 bits.
  TutorialFlag = static_cast<std::int32_t>(flags);
}

bool UserData::IsOnTutorialFlag(int flag) const {
  return GameSupport::_IsOnBitIdx(static_cast<std::uint32_t>(TutorialFlag), flag);
}

void UserData::SetPktData(const PktInfoUser& pkt) {
  UUID = pkt.uuid_;
  NickName = pkt.nickName_;
  UserWord = pkt.comment_;
  MainCharUID = pkt.mainCuid_;
  HardCash = pkt.hardCash_;
  Level = pkt.expLv_.lv_;
  Exp = pkt.expLv_.exp_;
  RoomThemeSlot = pkt.roomSlotNum_;
  APRemainTime = GameSupport::GetLocalTimeByServerTime(pkt.ticketRemainTM_);
  BPRemainTime = GameSupport::GetLocalTimeByServerTime(pkt.BPNextTM_);
  UserMarkID = pkt.markID_;
  UserLobbyThemeID = pkt.lobbyThemeID_;
  ItemSlotCnt = pkt.itemSlotCnt_;
  TutorialNum = pkt.tutoValue_;
  TutorialFlag = pkt.tutoFlag_;
  LoginBonusGroupID = pkt.loginGroupID_;
  LoginBonusGroupCnt = pkt.loginGroupCnt_;
  LoginBonusRecentDate = pkt.lastLoginBonusTM_.GetTime();
  LoginTotalCount = pkt.totalLoginCnt_;
  LoginContinuityCount = pkt.continueLoginCnt_;
  NextFrientPointGiveTime = GameSupport::GetLocalTimeByServerTime(pkt.nextFriPTGiveTM_);
}

void UserData::SetPktData(const PktInfoGoodsAll& pkt) {
  std::copy(pkt.goodsValues_.begin(), pkt.goodsValues_.end(), Goods.begin());
}

void UserData::SetPktData(const PktInfoGoods& pkt) {
  for (const PktInfoGoods::Piece& piece : pkt.infos_) {
    auto type = static_cast<std::size_t>(piece.type_);
    // The cast turns a negative type into a huge number, so this one test covers both ends, and a
    // type out of range is skipped.
    if (type < Goods.size()) Goods[type] = piece.value_;
  }
}

void UserData::SetPktData(const PktInfoUserSklLvUpAck& pkt) {
  int id = pkt.tid_;
  for (AwakenSkillInfo& skill : ListAwakenSkillData)
    if (skill.TableId == id) return skill.SetLevel(pkt.resultLv_);
  ListAwakenSkillData.push_back({id, pkt.resultLv_});
}

void UserData::SetPktData(const PktInfoTIDList& pkt) {
  for (std::uint32_t id : pkt.tids_) {
    auto skill = std::find_if(ListAwakenSkillData.begin(), ListAwakenSkillData.end(),
                              [id](const AwakenSkillInfo& info) { return info.TableId == static_cast<int>(id); });
    // A reset skill leaves the list instead of staying at level 0. An id that isn't there is
    // passed over.
    if (skill != ListAwakenSkillData.end()) ListAwakenSkillData.erase(skill);
  }
}

void UserData::Stored(StoredKeys& key) {
  // Accounts are stored under these names, so a renamed key no longer finds its old value. Fields
  // that aren't listed, such as the awakening skills and the pass, keep what they had when an
  // account is loaded.
  key("PlatformType", PlatformType);
  key("PlatformID", PlatformID);
  key("PID", PID);
  key("NickName", NickName);
  key("UUID", UUID);
  key("MainCharUID", MainCharUID);
  key("RoomThemeSlot", RoomThemeSlot);
  key("Level", Level);
  key("Exp", Exp);
  key.Each("Goods", Goods);
  key("HardCash", HardCash);
  key("UserWord", UserWord);
  key("UserMarkID", UserMarkID, 1);
  key("ItemSlotCnt", ItemSlotCnt);
  key("LoginTotalCount", LoginTotalCount);
  key("LoginContinuityCount", LoginContinuityCount);
  key("TutorialNum", TutorialNum);
  key("TutorialFlag", TutorialFlag);
  key("LoginBonusGroupID", LoginBonusGroupID);
  key("LoginBonusGroupCnt", LoginBonusGroupCnt);
  key("LoginBonusRecentDate", LoginBonusRecentDate);
  key("APRemainTime", APRemainTime);
  key("BPRemainTime", BPRemainTime);
  key("LastPlaySpecialModeTime", LastPlaySpecialModeTime);
  key("NextPlaySpecialModeTableID", NextPlaySpecialModeTableID);
  key("ArenaPrologueValue", ArenaPrologueValue);
}

void UserData::SaveData() {
  StoredKeys key(false, "UserData_");
  Stored(key);
}

// Tables::SetConfig has to come before this, as the special mode is taken from the settings in
// use. It is set after Stored, which would otherwise put the stored mode back.
void UserData::LoadData() {
  StoredKeys key(true, "UserData_");
  Stored(key);
  // A loaded account starts the special mode anew.
  NextPlaySpecialModeTableID = Tables::Config().InitSpecialModeID;
}
