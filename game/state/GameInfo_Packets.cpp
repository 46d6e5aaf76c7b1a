/*
 * Copies the server's replies into the records that GameInfo holds. Typically a list's Set method
 * empties it and fills it from the reply, its Add method merges records by id, and the Update and
 * Apply methods change what is held, some of them adding what is missing. The small templates at
 * the top do the work for the plain lists. Records are shared pointers and are often changed in
 * place, so whoever holds one sees the new values. Characters have to be in before their skills,
 * and characters and facilities before cards, because those steps look up their owners and skip
 * what they can't find.
 */
#include "engine/services/Preferences.h"
#include "game/app/BannerManager.h"
#include "game/data/AchieveData.h"
#include "game/data/BadgeData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GemData.h"
#include "game/data/InfluenceData.h"
#include "game/data/ItemData.h"
#include "game/data/KnownRecord.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/StoreData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserBuffEffectData.h"
#include "game/data/UserData.h"
#include "game/data/UserMonthlyData.h"
#include "game/data/WeaponData.h"
#include "game/net/records/LoginRecords.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/state/GameResultData.h"
#include "game/ui/lobby/LobbyScreens.h"

static int Signed(std::uint32_t id) {
  return static_cast<int>(id);
}

// New records from a reply's pieces, behind those that the list holds.
template <class T, class Piece>
static void Append(RecordList<T>& list, const std::vector<Piece>& pieces) {
  // Nothing is compared with the records already held, so this overload suits a list that was just
  // emptied or pieces that can't be in it yet.
  for (const Piece& piece : pieces) {
    auto record = std::make_shared<T>();
    record->SetPktData(piece);
    // IsKnown judges the filled record, so it comes after SetPktData. What it turns down stays
    // out, and the list can grow by less than the reply's size.
    if (IsKnown(*record)) list.push_back(std::move(record));
  }
}
// The same, where a reply may come twice. id: the member that tells records apart.
template <class T, class Piece, class Id>
static void Append(RecordList<T>& list, const std::vector<Piece>& pieces, Id id) {
  for (const Piece& piece : pieces) {
    auto record = std::make_shared<T>();
    record->SetPktData(piece);
    if (!IsKnown(*record)) continue;
    // A held record takes the piece itself and the new one is thrown away, so its place in the
    // list and the pointers to it stay valid. An id that comes twice in one reply also ends as one
    // record, with the later values.
    if (const auto known = FirstRecord(list, [&](const T& each) { return each.*id == (*record).*id; }))
      known->SetPktData(piece);
    else
      list.push_back(std::move(record));
  }
}
// Records that the reply doesn't name are gone afterwards. A pointer kept elsewhere still works,
// but its record is no longer the one in the list.
template <class T, class Piece>
static void Replace(RecordList<T>& list, const std::vector<Piece>& pieces) {
  list.clear();
  Append(list, pieces);
}
// Ids stay unique and in order of arrival: a list of 3, 5 that receives 5, 8, 8 becomes 3, 5, 8.
static void Append(std::vector<int>& list, const std::vector<std::uint32_t>& ids) {
  for (const std::uint32_t id : ids)
    if (std::find(list.begin(), list.end(), Signed(id)) == list.end()) list.push_back(Signed(id));
}

void GameInfo::SetPktInitData() {
  _userdata->AccountCode.clear();
  _facilitylist.clear();
  _eventSetDataList.clear();
  _costumelist.clear();
  _weaponlist.clear();
  _itemlist.clear();
  _gemlist.clear();
  _stageclearlist.clear();
  _weaponbooklist.clear();
  _cardbooklist.clear();
  _monsterbooklist.clear();
  // Clearing the list just drops its own pointers. A character still held elsewhere would keep its
  // passives, so they are emptied first.
  for (const std::shared_ptr<CharData>& character : _charlist) character->PassvieList.clear();
  _charlist.clear();
  _cardlist.clear();
  _storelist.clear();
  _achievelist.clear();
  _roomactionlist.clear();
  _roomthemalist.clear();
  _roomfigurelist.clear();
  _roomfunclist.clear();
  _roomthemeslotlist.clear();
  _roomthemefigureslotlist.clear();
  _DispatchList.clear();
  _gameResultData->Init();
  _facilityResultData->Init();
  _rewardList.clear();
  StageClearID = -1;
  bStageFailure = false;
}

// ---- Characters

void GameInfo::SetPktCharList(const std::vector<PktInfoChar>& pkt) {
  Replace(_charlist, pkt);
}

// The size tells whether the character is new. One that was held is updated in place and one that
// IsKnown turns down is left out; either way the size stays the same and the book flags aren't
// touched.
void GameInfo::AddPktCharList(const PktInfoChar& pkt) {
  const std::size_t before = _charlist.size();
  Append(_charlist, std::vector{pkt}, &CharData::CUID);
  if (_charlist.size() == before) return;
  std::string id = std::to_string(pkt.tableID_);
  Preferences::SetInt("NCharBook_" + id, 1);
  Preferences::SetInt("NCharBook_Favor_" + id, 1);
}

void GameInfo::SetPktCharSkillList(const PktInfoCharSkill& pkt) {
  for (const std::shared_ptr<CharData>& character : _charlist) character->PassvieList.clear();
  AddPktCharSkillList(pkt);
}

// A piece names a skill but no owner. The owner comes from the skill's table row, whose
// CharacterID is matched with the TableID of the held characters. A skill without a row or an
// owner is skipped.
void GameInfo::AddPktCharSkillList(const PktInfoCharSkill& pkt) {
  for (const PktInfoCharSkill::Piece& piece : pkt.infos_) {
    const auto* row = GameTable().FindCharacterSkillPassive(Signed(piece.tableID_));
    if (!row) continue;
    std::shared_ptr<CharData> owner =
        FirstRecord(_charlist, [row](const CharData& character) { return character.TableID == row->CharacterID; });
    if (!owner) continue;
    // Removing the old entry first keeps one entry per skill. A skill that goes from level 1 to 2
    // moves to the end of the list instead of appearing twice.
    std::erase_if(owner->PassvieList, [row](const PassiveData& known) { return known.SkillID == row->ID; });
    owner->PassvieList.emplace_back(Signed(piece.tableID_), piece.lv_);
  }
}

void GameInfo::SetPktAwakenSkillData(const PktInfoUserSkill& pkt) {
  _userdata->ListAwakenSkillData.clear();
  for (const PktInfoUserSkill::Piece& piece : pkt.infos_)
    if (piece.lv_ != 0) _userdata->ListAwakenSkillData.push_back({Signed(piece.tableID_), piece.lv_});
}

void GameInfo::SetPktCostumeList(const PktInfoCostume& pkt) {
  _costumelist.clear();
  AddPktCostumeList(pkt);
}
void GameInfo::AddPktCostumeList(const PktInfoCostume& pkt) {
  Append(_costumelist, pkt.tableIDs_);
}

// ---- Equipment

void GameInfo::SetPktWeaponList(const PktInfoWeapon& pkt) {
  Replace(_weaponlist, pkt.infos_);
}
// New ids are noted one by one but saved once after the loop, so that a reply with many weapons
// costs one save. Gems, badges, items and cards follow the same pattern.
void GameInfo::AddPktWeaponList(const PktInfoWeapon& pkt) {
  Append(_weaponlist, pkt.infos_, &WeaponData::WeaponUID);
  for (const PktInfoWeapon::Piece& piece : pkt.infos_) AddNewWeapon(static_cast<std::int64_t>(piece.weaponUID_));
  SaveNewWeapon();
}

void GameInfo::SetPktGemList(const PktInfoGem& pkt) {
  Replace(_gemlist, pkt.infos_);
}
void GameInfo::AddPktGemList(const PktInfoGem& pkt) {
  Append(_gemlist, pkt.infos_, &GemData::GemUID);
  for (const PktInfoGem::Piece& piece : pkt.infos_) AddNewGem(static_cast<std::int64_t>(piece.gemUID_));
  SaveNewGem();
}

void GameInfo::SetPktBadgeList(const PktInfoBadge& pkt) {
  Replace(_badgelist, pkt.infos_);
}
void GameInfo::AddPktBadgeList(const PktInfoBadge& pkt) {
  Append(_badgelist, pkt.infos_, &BadgeData::BadgeUID);
  for (const PktInfoBadge::Piece& piece : pkt.infos_) AddNewBadge(static_cast<std::int64_t>(piece.badgeUID_));
  SaveNewBadge();
}

void GameInfo::SetPktItemList(const PktInfoItem& pkt) {
  Replace(_itemlist, pkt.infos_);
}
// An item record is a stack with a count. A held stack takes over the reply's total: with 5 held
// and 8 arriving it becomes 8, not 13. It isn't marked as new; that is for a stack that Append has
// really let in, which the second lookup checks.
void GameInfo::AddPktItemList(const PktInfoItem& pkt) {
  for (const PktInfoItem::Piece& piece : pkt.infos_) {
    auto uid = static_cast<std::int64_t>(piece.itemUID_);
    if (std::shared_ptr<ItemData> stack = GetItemData(uid)) {
      stack->Count = Signed(piece.cnt_);  // the new total
      continue;
    }
    Append(_itemlist, std::vector{piece});
    if (GetItemData(uid)) AddNewItem(uid);
  }
  SaveNewItem();
}

void GameInfo::SetPktCardList(const PktInfoCard& pkt) {
  Replace(_cardlist, pkt.infos_);
  // Replacing the cards leaves characters and facilities with card ids from the old list, so the
  // links are rebuilt at once.
  ApplySetCardPos();
}
void GameInfo::AddPktCardList(const PktInfoCard& pkt) {
  Append(_cardlist, pkt.infos_, &CardData::CardUID);
  for (const PktInfoCard::Piece& piece : pkt.infos_) AddNewCard(static_cast<std::int64_t>(piece.cardUID_));
  ApplySetCardPos();
  SaveNewCard();
}

// A card's PosKind, PosValue and PosSlot say where it is; EquipCard and EquipCardUID are derived
// from them. Both are emptied first, because a card that was taken off no longer points to its old
// place and so couldn't clear it. Run this after the characters and facilities are filled in, and
// again when a card's place there changes.
void GameInfo::ApplySetCardPos() {
  for (const std::shared_ptr<CharData>& character : _charlist) character->EquipCard = {};
  for (const std::shared_ptr<FacilityData>& facility : _facilitylist) facility->EquipCardUID = 0;
  for (const std::shared_ptr<CardData>& card : _cardlist) {
    if (card->PosKind == +eContentsPosKind::CHAR) {
      std::shared_ptr<CharData> character = GetCharData(card->PosValue);
      auto slot = static_cast<std::size_t>(card->PosSlot);
      if (character && slot < character->EquipCard.size()) character->EquipCard[slot] = card->CardUID;
    } else if (card->PosKind == +eContentsPosKind::FACILITY) {
      std::shared_ptr<FacilityData> facility = GetFacilityData(static_cast<int>(card->PosValue));
      if (facility) facility->EquipCardUID = card->CardUID;
    }
  }
}

// ---- Collection books

void GameInfo::SetPktWeaponBookList(const PktInfoWeaponBook& pkt) {
  Replace(_weaponbooklist, pkt.infos_);
}
void GameInfo::AddPktWeaponBookList(const PktInfoWeaponBook& pkt) {
  Append(_weaponbooklist, pkt.infos_, &WeaponBookData::TableID);
}
void GameInfo::UpdatePktWeaponBookList(const PktInfoWeaponBook& pkt) {
  for (const PktInfoWeaponBook::Piece& piece : pkt.infos_)
    if (std::shared_ptr<WeaponBookData> entry = GetWeaponBookData(Signed(piece.tableID_))) entry->SetPktData(piece);
}

void GameInfo::SetPktCardBookList(const PktInfoCardBook& pkt) {
  Replace(_cardbooklist, pkt.infos_);
}
void GameInfo::AddPktCardBookList(const PktInfoCardBook& pkt) {
  Append(_cardbooklist, pkt.infos_, &CardBookData::TableID);
  // This flag is set for all pieces of the reply, even if the entry was already held. The
  // character flags in AddPktCharList need a new record.
  for (const PktInfoCardBook::Piece& piece : pkt.infos_)
    Preferences::SetInt("NCardBook_Favor_" + std::to_string(piece.tableID_), 1);
}
void GameInfo::UpdatePktCardBookList(const PktInfoCardBook& pkt) {
  for (const PktInfoCardBook::Piece& piece : pkt.infos_)
    if (std::shared_ptr<CardBookData> entry = GetCardBookData(Signed(piece.tableID_))) entry->SetPktData(piece);
}

void GameInfo::SetPktMonsterBookList(const PktInfoMonsterBook& pkt) {
  Replace(_monsterbooklist, pkt.infos_);
}
void GameInfo::AddPktMonsterBookList(const PktInfoMonsterBook& pkt) {
  Append(_monsterbooklist, pkt.infos_, &MonsterBookData::TableID);
}

// ---- Stages and time attack

void GameInfo::SetPktStageClearList(const PktInfoStageClear& pkt) {
  Replace(_stageclearlist, pkt.infos_);
}
void GameInfo::AddPktStageClearList(const PktInfoStageClear& pkt) {
  Append(_stageclearlist, pkt.infos_, &StageClearData::TableID);
}

void GameInfo::SetPktTimeAttackClearList(const PktInfoTimeAtkStageRec& pkt) {
  Replace(_timeattackclearlist, pkt.infos_);
}
void GameInfo::AddPktTimeAttackClearList(const PktInfoTimeAtkStageRec& pkt) {
  Append(_timeattackclearlist, pkt.infos_, &TimeAttackClearData::TableID);
}
void GameInfo::ApplyPktTimeAttackClearList(const PktInfoTimeAtkStageRec& pkt) {
  for (const PktInfoTimeAtkStageRec::Piece& piece : pkt.infos_) {
    std::shared_ptr<TimeAttackClearData> record = GetTimeAttackClearData(Signed(piece.stageTID_));
    if (!record) record = _timeattackclearlist.emplace_back(std::make_shared<TimeAttackClearData>());
    record->SetPktData(piece);
  }
}

void GameInfo::ApplyPktInfoTimeAtkRankStageList(const PktInfoTimeAtkRankStageList& pkt) {
  for (const PktInfoTimeAtkRankStage& stage : pkt.infos_) {
    int stageId = Signed(stage.header_.stageID_);
    std::shared_ptr<TimeAttackRankData> ranking = GetTimeAttackRankData(stageId);
    if (!ranking) ranking = _timeattackranklist.emplace_back(std::make_shared<TimeAttackRankData>(stageId));
    ranking->SetPktData(stage.header_);
    ranking->RankUserList.clear();
    int rank = 0;
    for (const PktInfoTimeAtkRankStage::Piece& piece : stage.infos_) {
      // A place without a user still takes a rank: ids 7, 0, 9 give user 7 rank 1 and user 9 rank
      // 3.
      ++rank;  // gaps count
      if (piece.uuid_ == 0) continue;
      ranking->RankUserList.emplace_back(std::make_shared<TimeAttackRankUserData>())->SetPktData(piece, rank);
    }
  }
}

// Details go into a user who is already in the stage's ranking, so the ranking has to be applied
// first. Otherwise the reply changes nothing.
void GameInfo::ApplyPktInfoTimeAtkRankerDetailAck(const PktInfoTimeAtkRankerDetailAck& pkt) {
  auto uuid = static_cast<std::int64_t>(pkt.simpleInfo_.uuid_);
  if (std::shared_ptr<TimeAttackRankUserData> user = GetTimeAttackRankUserData(Signed(pkt.stageID_), uuid))
    user->SetPktData(pkt);
}

// ---- Facilities and dispatch

void GameInfo::SetPktFacilityList(const PktInfoFacility& pkt) {
  // Each table row gets a facility with starting values, so that those the reply doesn't mention
  // exist too. The pieces then fill in the ones they name; a piece that matches no row is ignored.
  _facilitylist.clear();
  DateTime now = GameSupport::GetCurrentServerTime();
  for (const ::GameTable::Facility::Param& row : GameTable().Facilitys)
    _facilitylist.push_back(std::make_shared<FacilityData>(row.ID, 0, now, 1));
  for (const PktInfoFacility::Piece& piece : pkt.infos_)
    if (std::shared_ptr<FacilityData> facility = GetFacilityData(Signed(piece.tableID_))) facility->SetPktData(piece);
}

// The reply's type picks among the overloads of this name. This one merges by TableID: a held slot
// is changed in place, a new one is added, and slots that the reply doesn't name stay as they are.
void GameInfo::SetPktDispatch(const PktInfoDispatch& pkt) {
  for (const PktInfoDispatch::Piece& piece : pkt.infos_) {
    std::shared_ptr<Dispatch> slot =
        FirstRecord(_DispatchList, [&](const Dispatch& known) { return known.TableID == Signed(piece.tableID_); });
    if (slot)
      slot->SetDispatchData(piece);
    else
      _DispatchList.push_back(std::make_shared<Dispatch>(piece));
  }
}
void GameInfo::SetPktDispatch(const PktInfoUIDList& freed) {
  for (std::uint64_t uid : freed.uids_)
    if (std::shared_ptr<CardData> card = GetCardData(static_cast<std::int64_t>(uid))) card->InitPos();
}
void GameInfo::SetPktDispatch(const PktInfoContentsSlotPos& placed) {
  for (const PktInfoContentsSlotPos::Piece& piece : placed.infos_)
    if (std::shared_ptr<CardData> card = GetCardData(static_cast<std::int64_t>(piece.uid_)))
      card->SetPos(static_cast<std::int64_t>(piece.value_), +piece.kind_, piece.slotNum_);
}

// ---- Store, achievements, missions and events

void GameInfo::SetPktSaleStore(const PktInfoStoreSale& pkt) {
  Replace(_storelist, pkt.infos_);
}
void GameInfo::ApplyPktSaleStore(const PktInfoStoreSale& pkt) {
  for (const PktInfoStoreSale::Piece& piece : pkt.infos_) {
    std::shared_ptr<StoreData> sale = GetStoreData(Signed(piece.tableID_));
    if (!sale) sale = _storelist.emplace_back(std::make_shared<StoreData>());
    sale->SetPktData(piece);
  }
}

void GameInfo::SetPktAchieves(const PktInfoAchieve& pkt) {
  Replace(_achievelist, pkt.infos_);
}
// A new group takes the piece as it stands. For a held one the step is taken over, but the value
// is the larger of the two: with 10 held and 7 arriving it stays 10. SetTable comes last, when
// both are in place.
void GameInfo::ApplyPktInfoAchieve(const PktInfoAchieve& pkt) {
  for (const PktInfoAchieve::Piece& piece : pkt.infos_) {
    std::shared_ptr<AchieveData> achieve = GetAchieveData(Signed(piece.groupID_));
    if (!achieve) {
      _achievelist.emplace_back(std::make_shared<AchieveData>())->SetPktData(piece);
      continue;
    }
    achieve->GroupOrder = piece.nowStep_;
    achieve->Value = std::max(achieve->Value, Signed(piece.condiVal_));  // progress never goes down
    achieve->SetTable();
  }
}

void GameInfo::SetPktGllaMissionData(const PktInfoMission::Guerrilla& pkt) {
  Replace(_gllamissionlist, pkt.infos_);
}
void GameInfo::AddPktMissionGuerrilla(const PktInfoMission::Guerrilla& pkt) {
  for (const PktInfoMission::Guerrilla::Piece& piece : pkt.infos_) {
    std::shared_ptr<GllaMissionData> mission = FirstRecord(
        _gllamissionlist, [&](const GllaMissionData& known) { return known.GroupID == Signed(piece.groupID_); });
    if (!mission) mission = _gllamissionlist.emplace_back(std::make_shared<GllaMissionData>());
    mission->SetPktData(piece);
  }
}

void GameInfo::SetPktInfluenceData(const PktInfoMission::Influ& pkt) {
  _influenceMissionData->SetPktData(pkt);
}

void GameInfo::SetPktEventSetDataList(const PktInfoEventReward& pkt) {
  Replace(_eventSetDataList, pkt.infos_);
}
// An event that isn't held is added. For a held one the type decides: RESET_LOTTERY updates its
// record, EXCHANGE looks further for the record of the same step, and other types are left
// unchanged.
void GameInfo::UpdatePktEventSetDataList(const PktInfoEventReward& pkt) {
  for (const PktInfoEventReward::Piece& piece : pkt.infos_) {
    std::shared_ptr<EventSetData> event = GetEventSetData(Signed(piece.tableID_));
    const ::GameTable::EventSet::Param* row = GameTable().FindEventSet(Signed(piece.tableID_));
    if (event && !row) continue;
    // Exchange events have a record for each reward step.
    if (event && row->EventType == +eEventRewardKind::EXCHANGE)
      event = FirstRecord(_eventSetDataList, [&](const EventSetData& known) {
        return known.TableID == Signed(piece.tableID_) && known.RewardStep == piece.step_;
      });
    else if (event && row->EventType != +eEventRewardKind::RESET_LOTTERY)
      continue;

    // For an exchange, a step that isn't held has turned event back to null: with steps 1 and 2
    // held, a piece for step 3 is added as a third record.
    if (event)
      event->UpdatePktData(piece);
    else
      _eventSetDataList.emplace_back(std::make_shared<EventSetData>())->SetPktData(piece);
  }
}

// ---- The season pass

void GameInfo::SetPktPassSetData(const PktInfoUserPass& pkt) {
  _userdata->PassSetData.SetPassSetData(pkt);
}

// Builds the active pass's missions from the game table and lays the reply's progress over them,
// so missions without progress are listed as well. Without an active pass the list itself is
// dropped, and the other methods take a null _passMissionData as having no missions.
void GameInfo::SetPktPassMissionData(const PktInfoMission::Pass& pkt) {
  int pass = GameSupport::GetActivePassMission();
  if (pass < 1) {
    _passMissionData.reset();
    return;
  }
  if (!_passMissionData) _passMissionData = std::make_unique<RecordList<::PassMissionData>>();
  _passMissionData->clear();
  using Row = ::GameTable::PassMission::Param;
  for (const Row* row : GameTable().FindAllPassMission([pass](const Row& each) { return each.PassID == pass; }))
    _passMissionData->push_back(std::make_shared<::PassMissionData>(::PassMissionData{row->PassID, row, row->ID}));
  ApplyPassProgress(pkt);
}

// If the list is missing or empty, it is built in full first, so an update may come before
// SetPktPassMissionData.
void GameInfo::UpdatePktPassMissionData(const PktInfoMission::Pass& pkt) {
  if (_passMissionData && !_passMissionData->empty())
    ApplyPassProgress(pkt);
  else
    SetPktPassMissionData(pkt);
}

// Needs a non-null _passMissionData, which SetPktPassMissionData and UpdatePktPassMissionData make
// sure of before the call. Ids that aren't in the list are skipped.
void GameInfo::ApplyPassProgress(const PktInfoMission::Pass& pkt) {
  for (const PktInfoMission::Pass::Piece& piece : pkt.infos_) {
    std::shared_ptr<::PassMissionData> mission = FirstRecord(*_passMissionData, [&](const ::PassMissionData& known) {
      return known.PassMissionID == Signed(piece.missionID_);
    });
    if (!mission) continue;
    mission->PassMissionState = piece.state_;
    mission->PassMissionValue = Signed(piece.value_);
  }
}

void GameInfo::EndPktPassMissions(const PktInfoTIDList& pkt) {
  if (!_passMissionData) return;
  for (std::uint32_t id : pkt.tids_) {
    auto ended = std::find_if(_passMissionData->begin(), _passMissionData->end(),
                              [id](const auto& mission) { return mission->PassMissionID == Signed(id); });
    if (ended != _passMissionData->end()) _passMissionData->erase(ended);
  }
}

// ---- The account's own records

void GameInfo::SetPktInfoMonthlyFee(const PktInfoMonthlyFee& pkt) {
  _userMonthlyData->SetUserMonthlyData(pkt);
}
void GameInfo::UpdatePktInfoMonthlyFee(const PktInfoMonthlyFee& pkt) {
  _userMonthlyData->UpdateUserMonthlyData(pkt);
}
void GameInfo::SetPktInfoBuffEffect(const PktInfoEffect& pkt) {
  _userBuffEffectData->SetUserBuffEffectData(pkt);
}
void GameInfo::UpdatePktInfoBuffEffect(const PktInfoEffect& pkt) {
  _userBuffEffectData->UpdateUserBuffEffectData(pkt);
}

void GameInfo::SetPktInfoUserArenaTeam(const PktInfoUserArenaTeam& pkt) {
  _teamcharlist.assign(pkt.CUIDs_.begin(), pkt.CUIDs_.end());
}
void GameInfo::SetPktArenaData(const PktInfoUserArena& pkt) {
  SetPktInfoUserArenaTeam(pkt.team_);
  _userbattledata->SetPktData(pkt.record_);
}

// The order matters: BannerManager gets _serverdata after it has taken in the reply, and the lobby
// is renewed last, when both are up to date.
void GameInfo::SetPktInfoUserReflashData(const PktInfoUserReflash& pkt) {
  _serverdata->SetPktData(pkt);
  BannerManager::Instance().AddServerData(*_serverdata);
  RenewLobby();
}

// The low 16 bits are kept, so 65537 would be stored as 1. ApplyProduct raises the same counter
// for mail that comes with products.
void GameInfo::SetPktMailCount(std::uint32_t count) {
  MailTotalCount = count & 0xFFFF;
}

void GameInfo::AddPktUserMarkList(const PktInfoTIDList& pkt) {
  Append(_usermarklist, pkt.tids_);
}
void GameInfo::AddUserLobbyThemeList(const PktInfoTIDList& pkt) {
  Append(_UserLobbyThemeList, pkt.tids_);
}

// A relocation counts when id, password and user id are all filled in. The other two members
// follow from that: a completion mark alone isn't enough, and the stored id is emptied when there
// is no relocation, so none remains from an earlier reply.
void GameInfo::SetPktInfoRelocateUserInfo(const PktInfoRelocateUser& pkt) {
  IsServerRelocate = !pkt.id_.str_.empty() && !pkt.pw_.str_.empty() && pkt.uuid_ != 0;
  IsServerRelocateComplete = IsServerRelocate && pkt.complete_ != 0;
  ServerRelocateID = IsServerRelocate ? pkt.id_.str_ : "";
}

// ---- The figure room

void GameInfo::SetPktInfoRoomPurchase(const PktInfoRoomPurchase& pkt) {
  // One reply mixes four kinds of purchases, so their lists are emptied together and the pieces
  // sorted in by type. A piece of another type goes nowhere. SetPktInfoRoomPurchaseOne doesn't
  // look for duplicates, so it expects an id that isn't listed yet.
  _roomactionlist.clear();
  _roomthemalist.clear();
  _roomfigurelist.clear();
  _roomfunclist.clear();
  for (const PktInfoRoomPurchase::Piece& piece : pkt.infos_) SetPktInfoRoomPurchaseOne(piece);
}
void GameInfo::SetPktInfoRoomPurchaseOne(const PktInfoRoomPurchase::Piece& pkt) {
  int id = Signed(pkt.tableID_);
  if (pkt.type_ == eREWARDTYPE::ROOMTHEME) _roomthemalist.push_back(id);
  if (pkt.type_ == eREWARDTYPE::ROOMFUNC) _roomfunclist.push_back(id);
  if (pkt.type_ == eREWARDTYPE::ROOMACTION) _roomactionlist.push_back(id);
  if (pkt.type_ == eREWARDTYPE::ROOMFIGURE) _roomfigurelist.push_back(id);
}

void GameInfo::SetPktInfoRoomThemeSlot(const PktInfoRoomThemeSlot& pkt) {
  Replace(_roomthemeslotlist, pkt.infos_);
}
void GameInfo::SetPktInfoRoomThemeSlotOne(const PktInfoRoomThemeSlot::Piece& pkt) {
  _roomthemeslotlist.emplace_back(std::make_shared<RoomThemeSlotData>())->SetPktData(pkt);
}
void GameInfo::SetPktInfoRoomFigureSlotAndClear(const PktInfoRoomFigureSlot& pkt) {
  Replace(_roomthemefigureslotlist, pkt.infos_);
}
// Adds without comparing, so the same figures sent twice would be listed twice. A caller that
// renews a slot empties it first, as SetPktInfoRoomThemeSlotDetail does.
void GameInfo::SetPktInfoRoomFigureSlot(const PktInfoRoomFigureSlot& pkt) {
  Append(_roomthemefigureslotlist, pkt.infos_);
}

// Replaces one theme slot together with its figures and leaves the other slots alone. The old
// records have to go first, because the two calls at the end just append.
void GameInfo::SetPktInfoRoomThemeSlotDetail(const PktInfoRoomThemeSlotDetail& pkt) {
  int slot = Signed(pkt.themeSlot_.slotNum_);
  auto old = std::find(_roomthemeslotlist.begin(), _roomthemeslotlist.end(), GetRoomThemeSlotData(slot));
  if (old != _roomthemeslotlist.end()) _roomthemeslotlist.erase(old);
  std::erase_if(_roomthemefigureslotlist, [slot](const auto& figure) { return figure->RoomThemeSlotNum == slot; });
  _roomthemefiguredetailinfo = true;
  SetPktInfoRoomThemeSlotOne(pkt.themeSlot_);
  SetPktInfoRoomFigureSlot(pkt.figureSlot_);
}
