/*
 * Turns an outgoing request into analytics events, each a name with a list of key and value pairs.
 * LogRequest first looks the request id up in a fixed table of simple events, then tries a switch
 * for requests whose values sit in a typed record, and last a second switch for requests that
 * improve a card, gem or weapon. A request found in none of them logs nothing. Requests name owned
 * things by uid, so the code looks these up in GameInfo and logs the table id instead. It only
 * reads the account and the request, and changes neither.
 */
#include <map>

#include "engine/services/Services.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GemData.h"
#include "game/data/WeaponData.h"
#include "game/net/protocols/RequestIds.h"
#include "game/net/records/LoginRecords.h"
#include "game/state/GameInfo.h"

using Values = Analytics::Values;

// Every event in this code goes out through here, so this is the one place that touches the
// analytics service. The list is taken by value and moved on, which lets callers hand over a list
// they built step by step.
static void Event(const std::string& name, Values values = {}) {
  Services::Current().analytics->Event(name, std::move(values));
}

// Requests that are told by their name alone, or with their number.
struct PlainEvent {
  const char* name;
  // Null means the event is sent with its name alone. Otherwise this is the key under which
  // LogRequest logs the request's PktNumData.
  const char* number = nullptr;  // what the number is
};
static const PlainEvent* FindPlainEvent(int id) {
  using namespace GlobalC2S::Common;
  using namespace LobbyC2S::Common;
  using namespace ProductC2S::Common;
  // Built once, on the first call, and never changed afterwards, so the pointers handed out stay
  // valid for the rest of the run. An id listed here never reaches the switches in LogRequest, so
  // a request that needs values from its record must stay out of this table.
  static const std::map<int, PlainEvent> events = {
      {ReqAccountSetPassword, {"AccountSetPassword"}},
      {ReqLinkAccountList, {"LinkAccountList"}},
      {ReqPushNotifiTokenSet, {"PushNotifiTokenSet"}},
      {ReqReflashLoginBonus, {"ReflashLoginBonus"}},
      {ReqEventRewardReset, {"EventRewardReset", "EventTableID"}},
      {ReqResetUserSkill, {"ReqResetUserSkill"}},
      {ReqTimeAtkRankingList, {"TimeAtkRankingList"}},
      {ReqUserMarkList, {"UserMarkList"}},
      {ReqUserSetMark, {"UserSetMark", "Mark"}},
      {ReqUserSetName, {"UserSetName"}},
      {ReqUserSetCommentMsg, {"UserSetCommentMsg"}},
      {ReqFacilityUpgrade, {"FacilityUpgrade", "FacilityTableID"}},
      {ReqSetMainRoomTheme, {"SetMainRoomTheme", "RoomThemeIndex"}},
      {ReqRoomPurchase, {"RoomPurchase", "StoreRoomID"}},
      {ReqRoomThemeSlotDetailInfo, {"RoomThemeSlotDetailInfo", "RoomThemeIndex"}},
      {ReqRoomThemeSlotSave, {"RoomThemeSlotSave"}},
      {ReqAddItemSlot, {"AddItemSlot"}},
      {ReqSellCard, {"SellCardList"}},
      {ReqSellGem, {"SellGemList"}},
      {ReqSetLockGem, {"SetLockGemList"}},
      {ReqSellWeapon, {"SellWeaponList"}},
      {ReqSetLockWeapon, {"SetLockWeaponList"}},
  };
  // Null tells LogRequest to go on to its switches.
  auto found = events.find(id);
  return found == events.end() ? nullptr : &found->second;
}

// The table id of an owned thing; -1 when it isn't owned.
template <class T>
static std::int64_t TableIDOf(const std::shared_ptr<T>& thing) {
  // The lookup shows the account as it is at the time of the call. A thing that has already left
  // the account by then is logged as -1 rather than left out.
  return thing ? thing->TableID : -1;
}

// Gives the request's record as the type the caller expects. When there is no record, or it is of
// another type, the caller gets a shared empty one, so fields can be read without a null check and
// the event still goes out with default values. The reference points into the request or at the
// static, so it must not be kept beyond the request.
template <class T>
static const T& RecordOf(const ProtocolData& request) {
  static const T empty;
  auto* record = dynamic_cast<const T*>(request.PktMsgData.get());
  return record ? *record : empty;
}

// The meaning of operationValue_ depends on the facility's effect, so the facility has to be found
// before the value can be logged. An unknown facility, or one without table data, logs nothing.
static void FacilityEvent(GameInfo& info, const PktInfoFacilityOperationReq& pkt) {
  std::shared_ptr<FacilityData> facility = info.GetFacilityData(static_cast<int>(pkt.facilityTID_));
  if (!facility || !facility->TableData) return;
  const std::string& effect = facility->TableData->EffectType;
  auto uid = static_cast<std::int64_t>(pkt.operationValue_);
  Values values = {{"FacilityTableID", pkt.facilityTID_}};
  // For both character effects the value is a character's uid. An operation value of 5001 on a
  // FAC_CHAR_EXP facility is logged as the TableID of character 5001, or as -1 if the account has
  // no such character.
  if (effect == "FAC_CHAR_EXP" || effect == "FAC_CHAR_SP") {
    values.push_back({"CharTableID", TableIDOf(info.GetCharData(uid))});
  } else if (effect == "FAC_WEAPON_EXP") {
    values.push_back({"WeaponTableID", TableIDOf(info.GetWeaponData(uid))});
  } else if (effect == "FAC_ITEM_COMBINE") {
    // Here the value is already a group id, so it is logged as it stands, together with how many
    // times to combine.
    values.push_back({"ItemCombineGroupID", uid});
    values.push_back({"ItemCombineCount", pkt.operationCnt_});
  } else {
    // Other effects give no event at all, not even one with the facility's id alone.
    return;
  }
  Event("FacilityOperation", std::move(values));
}

// Each request ends in at most one branch, but a branch may send several events: lists of rewards
// and card locks send one event per entry, so an empty list sends none.
void GameInfo::LogRequest(const ProtocolData& request) {
  if (const PlainEvent* plain = FindPlainEvent(request.PacketID))
    return plain->number ? Event(plain->name, {{plain->number, request.PktNumData}}) : Event(plain->name);

  using namespace GlobalC2S::Common;
  using namespace LobbyC2S::Common;
  using namespace ProductC2S::Common;
  // These four turn a uid into a table id. They take auto because uids come both signed, as in
  // PktNumData, and unsigned, as in the gem list, while the lookups want a signed 64-bit number.
  auto character = [this](auto uid) { return TableIDOf(GetCharData(static_cast<std::int64_t>(uid))); };
  auto weapon = [this](auto uid) { return TableIDOf(GetWeaponData(static_cast<std::int64_t>(uid))); };
  auto gem = [this](auto uid) { return TableIDOf(GetGemData(static_cast<std::int64_t>(uid))); };
  auto card = [this](auto uid) { return TableIDOf(GetCardData(static_cast<std::int64_t>(uid))); };
  // Enum values are logged by name, so the events don't depend on the enum's numbering.
  auto text = [](auto value) { return std::string(NameOf(value)); };
  std::int64_t number = request.PktNumData;

  switch (request.PacketID) {
    case ReqAddLinkAccountAuth:
      return Event("AddLinkAccountAuth", {{"LinkAccountType", text(RecordOf<PktInfoAccountLinkInfo>(request).type_)}});
    case ReqRewardTakeAchieve:
      for (std::uint32_t id : RecordOf<PktInfoTIDList>(request).tids_) Event("RewardTakeAchieve", {{"GroupID", id}});
      return;
    case ReqRewardWeekMission:
      // The record holds bare bytes, so each one is turned into the weekly mission enum first to
      // get its name.
      for (std::uint8_t index : RecordOf<PktInfoComRwd>(request).idxs_.vals_)
        Event("RewardWeekMission", {{"WeekMissionIndex", text(PktInfoMission::Weekly::ENUM{index})}});
      return;
    case ReqRewardGllaMission:
      for (std::uint32_t id : RecordOf<PktInfoRwdGllaMission>(request).groupIDs_.tids_)
        Event("ReqRewardGllaMission", {{"GllaMissionGroupID", id}});
      return;
    case ReqEventRewardTake: {
      auto& pkt = RecordOf<PktInfoEventRewardReq>(request);
      return Event("EventRewardTake",
                   {{"EventTableID", pkt.eventID_}, {"EventRewardCount", pkt.cnt_}, {"EventResetStep", pkt.step_}});
    }
    case ReqSetTutorialFlag:
      // Flag 0 is not logged.
      if (number != 0) Event("TutorialFlag", {{"FlagIndex", number}});
      return;
    case ReqChangeMainChar:
      // For this request and the next the plain number is a character's uid, not a table id.
      return Event("ChangeMainChar", {{"CharTableID", character(number)}});
    case ReqGradeUpChar:
      return Event("GradeUpChar", {{"CharTableID", character(number)}});
    case ReqSetMainCostumeChar: {
      auto& pkt = RecordOf<PktInfoCharSetMainCostume>(request);
      return Event("SetMainCostumeChar", {{"CostumeID", pkt.costumeTID_},
                                          {"Costumecolor", pkt.skinColor_.costumeClr_},
                                          {"Costumeflag", pkt.skinColor_.skinStateFlag_}});
    }
    case ReqEquipWeaponChar:
      // Only the first weapon entry is logged, even when the record has more.
      return Event("EquipWeaponChar",
                   {{"WeaponTableID", weapon(RecordOf<PktInfoCharEquipWeapon>(request).wpns_[0].wpnUID_)}});
    case ReqApplySkillInChar: {
      Values values;
      // The same key is repeated for each skill, so Values has to keep duplicates in order. Skills
      // 11 and 12 give two SkillTableID pairs in one event, not two events.
      for (std::uint32_t id : RecordOf<PktInfoCharSlotSkill>(request).skilTIDs_) values.push_back({"SkillTableID", id});
      return Event("ApplySkillInChar", std::move(values));
    }
    case ReqLvUpSkill:
      return Event("LvUpSkill", {{"SkillTableID", RecordOf<PktInfoSkillLvUpReq>(request).skillTID_}});
    case ReqLvUpUserSkill:
      return Event("LvUpUserSkill", {{"SkillTableID", RecordOf<PktInfoUserSklLvUpReq>(request).tid_}});
    case ReqStageStart: {
      auto& pkt = RecordOf<PktInfoStageGameStartReq>(request);
      return Event("StageStart", {{"CharTableID", character(pkt.cuid_)},
                                  {"StageID", pkt.stageTID_},
                                  {"TicketMultiple", pkt.ticketMultipleIdx_}});
    }
    case ReqStageEnd: {
      auto& pkt = RecordOf<PktInfoStageGameResultReq>(request);
      return Event("StageEnd", {{"ClearTime", pkt.clearTime_Ms},
                                {"GoldCount", pkt.dropGoldItemCnt_},
                                {"TakeBoxCount", pkt.nTakeBoxCnt_},
                                {"Mission1", pkt.mission0_},
                                {"Mission2", pkt.mission1_},
                                {"Mission3", pkt.mission2_}});
    }
    case ReqStageEndFail:
      return Event("StageEndFail", {{"PlayTIme", RecordOf<PktInfoStageGameEndFail>(request).playTime_Ms_}});
    case ReqBookNewConfirm: {
      auto& pkt = RecordOf<PktInfoBookNewConfirm>(request);
      return Event("BookNewConfirm", {{"CardBookTableID", pkt.bookTID_}, {"CardBookType", text(pkt.bookGroup_)}});
    }
    case ReqTimeAtkRankerDetail:
      return Event("TimeAtkRankerDetail", {{"StageID", RecordOf<PktInfoTimeAtkRankerDetailReq>(request).stageID_}});
    case ReqFacilityOperation:
      return FacilityEvent(*this, RecordOf<PktInfoFacilityOperationReq>(request));
    case ReqFacilityOperationConfirm: {
      auto& pkt = RecordOf<PktInfoFacilityOperConfirmReq>(request);
      return Event("FacilityComplete", {{"FacilityTableID", pkt.facilityTID_},
                                        {"FacilityClearOperValFlag", pkt.clearOperValFlag_},
                                        {"FacilityImmediatelyItemTID", pkt.facilityItemTID_}});
    }
    case ReqStorePurchase:
      return Event("Purchase", {{"StoreTableID", RecordOf<PktInfoStorePurchaseReq>(request).storeID_}});
    case ReqStorePurchaseInApp: {
      auto& pkt = RecordOf<PktInfoStorePurchaseInAppReq>(request);
      return Event("PurchaseInApp", {{"StoreTableID", pkt.storeID_}, {"InappKind", text(pkt.inappKind_)}});
    }
    case ReqApplyPosCard: {
      auto& pkt = RecordOf<PktInfoCardApplyPos>(request);
      // posValue_ is read as a character's uid here, and gives -1 if no owned character has it.
      return Event("ApplyPosCard", {{"CharTableID", character(pkt.posValue_)},
                                    {"CardTableID", card(pkt.cardUID_)},
                                    {"CardSlotNum", pkt.slotNum_}});
    }
    case ReqApplyOutPosCard:
      return Event("ApplyOutPosCard", {{"CardTableID", card(number)}});
    case ReqSetLockCard:
      for (const PktInfoCardLock::Piece& piece : RecordOf<PktInfoCardLock>(request).infos_)
        Event("LockedCard", {{"CardTableID", card(piece.cardUID_)}, {"CardLocked", piece.lock_}});
      return;
    case ReqFavorLvRewardCard:
      return Event("FavorLvRewardCard", {{"CardBookTableID", RecordOf<PktInfoBookOnStateReq>(request).tid_}});
    case ReqResetOptGem: {
      auto& pkt = RecordOf<PktInfoGemResetOptReq>(request);
      return Event("ResetOptGem", {{"GemTableID", gem(pkt.gemUID_)}, {"SlotIdx", pkt.slotIdx_}});
    }
    case ReqResetOptSelectGem: {
      auto& pkt = RecordOf<PktInfoGemResetOptSelect>(request);
      return Event("ResetOptSelectGem", {{"GemTableID", gem(pkt.gemUID_)}, {"NewFlag", pkt.newFlag_}});
    }
    case ReqApplyGemInWeapon: {
      auto& pkt = RecordOf<PktInfoWeaponSlotGem>(request);
      Values values = {{"WeaponTableID", weapon(pkt.weaponUID_)}};
      // Uids that match no owned gem are left out, so the event holds no -1 for a gem. With three
      // uids of which one is unknown, it has the weapon and two GemTableID pairs. The weapon is
      // always logged, as -1 if it isn't owned.
      for (std::uint64_t uid : pkt.gemUIDs_)
        if (gem(uid) != -1) values.push_back({"GemTableID", gem(uid)});
      return Event("ApplyGemInWeapon", std::move(values));
    }
  }

  // What grows: a card, a gem or a weapon.
  std::uint64_t target = RecordOf<PktInfoProductComGrowReq>(request).targetUID_;
  // These requests share one record type, so the target is read once above and the id alone
  // decides whether it is looked up as a card, gem or weapon. Requests the first switch doesn't
  // handle also get this far; for them the record may be the empty one, which does no harm because
  // no case matches.
  switch (request.PacketID) {
    case ReqLvUpCard:
      return Event("LvUpCard", {{"CardTableID", card(target)}});
    case ReqSkillLvUpCard:
      return Event("SkillLvUpCard", {{"CardTableID", card(target)}});
    case ReqWakeCard:
      return Event("WakeCard", {{"CardTableID", card(target)}});
    case ReqLvUpGem:
      return Event("LvUpGem", {{"GemTableID", gem(target)}});
    case ReqWakeGem:
      return Event("WakeGem", {{"GemTableID", gem(target)}});
    case ReqLvUpWeapon:
      return Event("LvUpWeapon", {{"WeaponTableID", weapon(target)}});
    case ReqWakeWeapon:
      return Event("WakeWeapon", {{"WeaponTableID", weapon(target)}});
    case ReqSkillLvUpWeapon:
      return Event("SkillLvUpWeapon", {{"WeaponTableID", weapon(target)}});
  }
}
