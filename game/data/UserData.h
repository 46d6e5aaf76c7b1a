#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "game/data/AccountEnums.h"
#include "game/data/GameTable.h"
#include "game/data/SharedEnums.h"

class StoredKeys;
struct PktInfoGoods;
struct PktInfoGoodsAll;
struct PktInfoTIDList;
struct PktInfoUser;
struct PktInfoUserPass;
struct PktInfoUserSklLvUpAck;

// One awakening skill of the account.
struct AwakenSkillInfo {
  int TableId{};
  int Level{};

  void SetLevel(int level) { Level = level; }
  void SetPktData(int id, int level) { *this = {id, level}; }
};

// A login at an outside service that leads to the account.
struct AccounLinkData {
  eAccountType Type{};
  std::string LinkID;
};

// The season pass that runs.
struct PassSetData {
  int PassID{};  // 0 when none runs
  bool PassBuyFlag{};
  int PassPoint{};
  DateTime PassBuyEndTime;
  int Pass_NormalReward{};  // normal rewards taken up to this step
  int Pass_SPReward{};      // special rewards taken up to this step
  const GameTable::PassSet::Param* PassTableData{};

  void SetPassSetData(const PktInfoUserPass& pkt);
};

// The account itself. Times are on the display clock where nothing else is said.
struct UserData {
  int PlatformType{};
  std::string PlatformID;
  std::string PID;
  std::int64_t UUID{};
  std::string NickName;
  std::int64_t MainCharUID{};
  int RoomThemeSlot{};
  int Level{};
  int Exp{};
  std::array<std::int64_t, 10> Goods{};  // by eGOODSTYPE
  std::int64_t HardCash{};               // the paid part of the cash
  int UserMarkID{1};
  int UserLobbyThemeID{1};
  std::string UserWord;
  int ItemSlotCnt{};
  int LoginTotalCount{};
  int LoginContinuityCount{};
  int TutorialNum{};            // the state (eTutorialState) in its lowest byte, the step in the next
  std::int64_t TutorialFlag{};  // a bit for each eTutorialFlag that was seen
  DateTime APRemainTime;        // the next refill
  DateTime BPRemainTime;
  int LoginBonusGroupID{};
  int LoginBonusGroupCnt{};
  DateTime LoginBonusRecentDate;  // on the server's clock
  DateTime LastPlaySpecialModeTime;
  int NextPlaySpecialModeTableID{};
  std::string AccountCode;  // takes the account to another device
  bool PasswordSet{};
  std::vector<AccounLinkData> AccountLinkList;
  int ArenaPrologueValue{};  // the arena opens at 100
  DateTime NextFrientPointGiveTime;
  ::PassSetData PassSetData;
  std::vector<AwakenSkillInfo> ListAwakenSkillData;

  bool IsGoods(eGOODSTYPE type, std::int64_t n) const {
    return +type >= 0 && +type < +eGOODSTYPE::COUNT && Goods[+type] >= n;
  }
  void AddGoods(eGOODSTYPE type, std::int64_t n) { Goods.at(+type) += n; }
  void SubGoods(eGOODSTYPE type, std::int64_t n);
  void UpdateAP(std::int64_t count, DateTime serverTime);
  void UpdateBP(std::int64_t count, DateTime serverTime);
  bool HasAwakenSkill() const;

  std::array<std::uint8_t, 4> GetTutorialByte() const;
  int GetTutorialState() const { return GetTutorialByte()[0]; }
  int GetTutorialStep() const { return GetTutorialByte()[1]; }
  void SetTutorial(int state, int step);
  void DoOnTutorialFlag(int flag) { SetTutorialFlag(flag, true); }
  void DoOffTutorialFlag(int flag) { SetTutorialFlag(flag, false); }
  bool IsOnTutorialFlag(int flag) const;

  void SetPktData(const PktInfoUser& pkt);
  void SetPktData(const PktInfoGoodsAll& pkt);
  void SetPktData(const PktInfoGoods& pkt);
  void SetPktData(const PktInfoUserSklLvUpAck& pkt);
  void SetPktData(const PktInfoTIDList& pkt);  // awakening skills that were reset

  void SaveData();
  void LoadData();
  void Stored(StoredKeys& key);

 private:
  void SetTutorialFlag(int flag, bool on);
};
