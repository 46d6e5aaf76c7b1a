/*
 * Answers the requests that change weapons and gems, working directly on the records that GameInfo
 * holds. A request looks its records up by UID, makes its checks and only then charges gold,
 * deletes materials or writes new values. A refusal goes out through Answer with a number other
 * than zero, a success through Done. Materials and things for sale pass through GatherSpare first,
 * together with a test that tells whether a record is still needed elsewhere. Waking, costs and
 * experience are left to the shared growth helpers, while gem options are rolled here in
 * SetGemOpt.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "game/data/BookData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/offline/SpareThings.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"

static std::shared_ptr<WeaponData> Weapon(std::int64_t uid) {
  return GameInfo::Instance().GetWeaponData(uid);
}
static std::shared_ptr<GemData> Gem(std::int64_t uid) {
  return GameInfo::Instance().GetGemData(uid);
}

// Carried by a character, or just trained.
static bool IsWeaponInUse(const WeaponData& weapon) {
  // A weapon that merely lies in an idle facility counts as free. If it is sold or used up there,
  // Proc_ReqFacilityOperation finds no weapon under the stored UID and refuses to start.
  GameInfo& account = GameInfo::Instance();
  std::shared_ptr<FacilityData> facility = account.GetEquipWeaponFacilityData(weapon.WeaponUID);
  return account.GetEquipWeaponCharData(weapon.WeaponUID) || (facility && facility->IsWorking());
}
// The weapons' slots are what tells whether a gem is set, so the search goes from the gem's UID to
// a weapon that holds it.
static bool IsGemInUse(const GemData& gem) {
  return GameInfo::Instance().GetEquipGemWeaponData(gem.GemUID) != nullptr;
}

// Both weapons are checked before the character is touched, so a bad second weapon doesn't leave
// the first one equipped. The main weapon is required, while 0 as the second one empties that
// hand.
void NetLocalSvr::Proc_WeaponCharEquip(std::int64_t charuid, std::int64_t mainWeaponUID, std::int64_t subWeaponUID,
                                       int mainSkinTID, int subskinTID, OnReceiveCallBack callback) {
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  if (!character) return Answer(callback, 1);
  // Gives 0 when the weapon fits, 2 when there is no such weapon, and 3 when it belongs to another
  // character or has no table row to tell.
  auto refusal = [&](std::int64_t uid) {
    std::shared_ptr<WeaponData> weapon = Weapon(uid);
    if (!weapon) return 2;
    return weapon->TableData && weapon->TableData->CharacterID == character->TableID ? 0 : 3;
  };
  if (int result = refusal(mainWeaponUID)) return Answer(callback, result);
  if (int result = subWeaponUID == 0 ? 0 : refusal(subWeaponUID)) return Answer(callback, result);
  // One weapon can't fill both hands.
  if (mainWeaponUID == subWeaponUID) return Answer(callback, 1);
  character->EquipWeaponUID = mainWeaponUID;
  character->EquipWeaponSkinTID = mainSkinTID;
  character->EquipWeapon2UID = subWeaponUID;
  // The skin goes with the weapon: an empty second hand keeps none, whatever the caller sent.
  character->EquipWeapon2SkinTID = subWeaponUID == 0 ? 0 : subskinTID;
  Done(callback);
}

// The whole list is gathered before the first weapon goes, so one weapon that can't be spared
// refuses the entire sale.
void NetLocalSvr::Proc_WeaponSell(const UidList& uidlist, OnReceiveCallBack callback) {
  RecordList<WeaponData> weapons;
  if (int refusal = GatherSpare(uidlist, Weapon, IsWeaponInUse, weapons)) return Answer(callback, refusal);
  UserData& user = Account().UserData();
  for (const std::shared_ptr<WeaponData>& weapon : weapons) {
    // The list still shares ownership of the record, so its prices can be read after it has left
    // the account.
    DelWeapon(weapon->WeaponUID);
    if (!weapon->TableData) continue;
    user.AddGoods(eGOODSTYPE::GOLD, weapon->TableData->SellPrice);
    user.AddGoods(eGOODSTYPE::SUPPORTERPOINT, weapon->TableData->SellMPoint);
  }
  Done(callback);
}

void NetLocalSvr::Proc_WeaponLock(const UidList& weaponuidlist, const std::vector<bool>& locklist,
                                  OnReceiveCallBack callback) {
  // The lookup passed along decides what the UIDs stand for; gems use the same helper with their
  // own lookup.
  if (!SetLocks(weaponuidlist, locklist, Weapon)) return Answer(callback, 1);
  Done(callback);
}

// The flag chooses between two kinds of material: items from matitemlist, or other weapons from
// matlist. The list that wasn't chosen is ignored. Gains and costs are worked out while the
// materials still exist and the weapon still has its old level.
void NetLocalSvr::Proc_ReqLvUpWeapon(std::int64_t weaponuid, bool bmatitem, const UidList& matlist,
                                     const std::vector<MatItemData>& matitemlist, OnReceiveCallBack callback) {
  std::shared_ptr<WeaponData> weapon = Weapon(weaponuid);
  std::shared_ptr<WeaponBookData> book = weapon ? Account().GetWeaponBookData(weapon->TableID) : nullptr;
  if (!book || !weapon->TableData || GameSupport::IsMaxLevelWeapon(*weapon)) return Answer(callback, 1);

  // The weapon can't be its own material. Comparing addresses is enough here, because both
  // pointers lead to the account's own record.
  auto isTaken = [&](const WeaponData& material) { return &material == weapon.get() || IsWeaponInUse(material); };
  RecordList<WeaponData> materials;
  bool isThere =
      bmatitem ? HasMaterials(matitemlist) : !matlist.empty() && GatherSpare(matlist, Weapon, isTaken, materials) == 0;
  if (!isThere) return Answer(callback, 1);
  int exp = bmatitem ? GameSupport::GetItemMatExp(matitemlist) : GameSupport::GetWeaponMatExp(materials);
  int cost = bmatitem ? GameSupport::GetWeaponLevelUpItemCost(*weapon, matitemlist)
                      : GameSupport::GetWeaponLevelUpCost(*weapon, materials);
  UserData& user = Account().UserData();
  if (!user.IsGoods(eGOODSTYPE::GOLD, cost)) return Answer(callback, 1);

  // When items pay for the level, this list has stayed empty and the loop does nothing.
  for (const std::shared_ptr<WeaponData>& material : materials) DelWeapon(material->WeaponUID);
  if (bmatitem) UseMaterials(matitemlist);
  // Entries are counted here, not pieces: one entry with a Count of 5 adds 1.
  SetClearMission(eMISSIONTYPE::WM_Con_WpnUpgrade, static_cast<int>(bmatitem ? matitemlist.size() : materials.size()));
  AddWeaponExp(*weapon, exp);
  user.SubGoods(eGOODSTYPE::GOLD, cost);
  Done(callback);
}

// Waking needs the highest level and a wake step still to go. WakeUp takes the price and sets the
// weapon back to level 1 without experience, so it has to be levelled again before the next step.
void NetLocalSvr::Proc_ReqWakeWeapon(std::int64_t weaponuid, OnReceiveCallBack callback) {
  std::shared_ptr<WeaponData> weapon = Weapon(weaponuid);
  if (!weapon || !weapon->TableData || !GameSupport::IsMaxLevelWeapon(*weapon) || GameSupport::IsMaxWakeWeapon(*weapon))
    return Answer(callback, 1);
  if (!WakeUp(weapon->TableData->WakeReqGroup, weapon->Wake, weapon->Level, weapon->Exp)) return Answer(callback, 1);
  std::shared_ptr<WeaponBookData> book = Account().GetWeaponBookData(weapon->TableID);
  // The flag is raised just on reaching the second wake step, and a book that already stands at 1
  // or higher keeps its value.
  if (book && book->StateFlag < 1 && weapon->Wake == 2) book->StateFlag = 1;
  Done(callback);
}

// A mattype other than 0 means that matuid names a weapon to use up; with 0 it names an item.
void NetLocalSvr::Proc_ReqSkillLvUpWeapon(std::int64_t weaponuid, int mattype, std::int64_t matuid,
                                          OnReceiveCallBack callback) {
  std::shared_ptr<WeaponData> weapon = Weapon(weaponuid);
  if (!weapon || !weapon->TableData || GameSupport::IsMaxSkillLevelWeapon(weapon->SkillLv)) return Answer(callback, 1);
  UserData& user = Account().UserData();
  int cost = GameSupport::GetWeaponSkillLevelUpCost(*weapon, 1);
  // Gold is checked before the material, since both ways below use the material up at once.
  if (!user.IsGoods(eGOODSTYPE::GOLD, cost)) return Answer(callback, 1);

  int gain = 0;
  if (mattype != 0) {
    RecordList<WeaponData> material;
    if (matuid == weaponuid || GatherSpare({matuid}, Weapon, IsWeaponInUse, material) != 0) return Answer(callback, 1);
    // The material passes on its own skill level: a weapon at 2 that takes one at 3 comes to 5, if
    // the maximum allows it.
    gain = material.front()->SkillLv;
    DelWeapon(matuid);
  } else if (!UseSkillMaterial(matuid, gain)) {
    return Answer(callback, 1);
  }
  // What goes beyond the maximum is lost.
  weapon->SkillLv = std::min(weapon->SkillLv + gain, GameSupport::GetMaxSkillLevelWeapon());
  user.SubGoods(eGOODSTYPE::GOLD, cost);
  Done(callback);
}

// Entry i of gemlist goes into the slot that entry i of slotlist names. Just as many entries are
// read as the weapon has open sockets, and they are all checked before the first slot changes.
void NetLocalSvr::Proc_GemWeaponEquip(std::int64_t weaponuid, const std::array<std::int64_t, 4>& gemlist,
                                      const std::array<int, 4>& slotlist, OnReceiveCallBack callback) {
  std::shared_ptr<WeaponData> weapon = Weapon(weaponuid);
  if (!weapon || !weapon->TableData) return Answer(callback, 1);
  const std::size_t count = OpenSockets(*weapon).size();
  for (std::size_t i = 0; i < count; ++i)
    if ((gemlist[i] != 0 && !Gem(gemlist[i])) || slotlist[i] < 0 || slotlist[i] >= static_cast<int>(count))
      return Answer(callback, 1);

  for (std::size_t i = 0; i < count; ++i) {
    // Zero is a valid entry and empties the slot.
    std::int64_t gem = gemlist[i];
    if (gem != 0)
      for (const std::shared_ptr<WeaponData>& other : Account().WeaponList())
        std::replace(other->SlotGemUID.begin(), other->SlotGemUID.end(), gem, std::int64_t{0});
    // The gem was taken out of its old slot first, in this weapon too, so it can't end up in two
    // places. Swapping works as well: with slots {7, 9} and the gems 9, 7 for slots 0, 1, the
    // first round gives {9, 0} and the second {9, 7}. A gem that is listed twice stays in the
    // later slot.
    weapon->SlotGemUID[slotlist[i]] = gem;
  }
  Done(callback);
}

void NetLocalSvr::Proc_ReqSellGemList(const UidList& uidlist, OnReceiveCallBack callback) {
  RecordList<GemData> gems;
  // A gem that is still set in a weapon refuses the whole sale.
  if (int refusal = GatherSpare(uidlist, Gem, IsGemInUse, gems)) return Answer(callback, refusal);
  for (const std::shared_ptr<GemData>& gem : gems) {
    DelGem(gem->GemUID);
    if (gem->TableData) Account().UserData().AddGoods(eGOODSTYPE::GOLD, gem->TableData->SellPrice);
  }
  Done(callback);
}

void NetLocalSvr::Proc_ReqSetLockGemList(const UidList& gemuidlist, const std::vector<bool>& locklist,
                                         OnReceiveCallBack callback) {
  if (!SetLocks(gemuidlist, locklist, Gem)) return Answer(callback, 1);
  Done(callback);
}

void NetLocalSvr::Proc_ReqLvUpGem(std::int64_t gemuid, const UidList& matlist, OnReceiveCallBack callback) {
  std::shared_ptr<GemData> gem = Gem(gemuid);
  if (!gem || !gem->TableData || GameSupport::IsMaxLevelGem(*gem)) return Answer(callback, 1);
  auto isTaken = [&](const GemData& material) { return &material == gem.get() || IsGemInUse(material); };
  RecordList<GemData> materials;
  if (matlist.empty() || GatherSpare(matlist, Gem, isTaken, materials) != 0) return Answer(callback, 1);
  UserData& user = Account().UserData();
  // The price depends on the gem as it is now, so it has to be fixed before AddGemExp raises the
  // level.
  int cost = GameSupport::GetGemLevelUpCost(*gem, materials);
  if (!user.IsGoods(eGOODSTYPE::GOLD, cost)) return Answer(callback, 1);

  AddGemExp(*gem, GameSupport::GetGemMatExp(materials));
  user.SubGoods(eGOODSTYPE::GOLD, cost);
  // The materials have given their experience by now and can go.
  for (const std::shared_ptr<GemData>& material : materials) DelGem(material->GemUID);
  Done(callback);
}

void NetLocalSvr::Proc_ReqWakeGem(std::int64_t gemuid, OnReceiveCallBack callback) {
  std::shared_ptr<GemData> gem = Gem(gemuid);
  if (!gem || !gem->TableData || !GameSupport::IsMaxLevelGem(*gem) || GameSupport::IsMaxWakeGem(*gem))
    return Answer(callback, 1);
  if (!WakeUp(gem->TableData->WakeReqGroup, gem->Wake, gem->Level, gem->Exp)) return Answer(callback, 1);
  // WakeUp has already raised Wake, so the option slot that just opened is one below it: the first
  // waking, from 0 to 1, fills slot 0.
  SetGemOpt(gemuid, gem->Wake - 1);
  Done(callback);
}

// Rolls one option from the gem's group. A slot from 0 up is written at once, while -1 puts the
// roll into the Temp fields, to be accepted or dropped later. When it returns false, the gem is
// unchanged.
bool NetLocalSvr::SetGemOpt(std::int64_t gemuid, int slot) {
  std::shared_ptr<GemData> gem = Gem(gemuid);
  if (!gem || !gem->TableData || slot < -1 || slot >= static_cast<int>(gem->RandOptID.size())) return false;
  auto options = Tables::Game().FindAllGemRandOpt(
      [&](const GameTable::GemRandOpt::Param& row) { return row.GroupID == gem->TableData->RandOptGroup; });
  if (options.empty()) return false;
  // The upper bound is exclusive, so the last index is size - 1. In the same way the value below
  // runs from 0 to RndStep, with both ends possible.
  auto* option = options[Random::Whole(0, static_cast<int>(options.size()))];
  bool isToChoose = slot == -1;
  // For -1 the place is only a filler, as the conditional expressions then don't touch the slot
  // lists.
  auto place = static_cast<std::size_t>(isToChoose ? 0 : slot);
  (isToChoose ? gem->TempOptID : gem->RandOptID[place]) = option->ID;
  (isToChoose ? gem->TempOptValue : gem->RandOptValue[place]) = Random::Whole(0, option->RndStep + 1);
  return true;
}

// First half of a reroll: it is paid for here and waits in the Temp fields until
// Proc_ReqResetOptSelectGem settles it. Just slots that waking has opened can be rerolled. Another
// request before the choice replaces the waiting roll and costs again.
void NetLocalSvr::Proc_ReqResetOptGem(std::int64_t gemuid, int slot, OnReceiveCallBack callback) {
  std::shared_ptr<GemData> gem = Gem(gemuid);
  if (!gem || !gem->TableData || slot < 0 || slot >= gem->Wake) return Answer(callback, 1);
  const Requirement* cost = Tables::Game().FindItemReqList(gem->TableData->OptResetReqGroup);
  // The order matters: the roll overwrites the Temp fields, so it waits for the check of the
  // price, and payment follows only when the roll succeeded.
  if (!CanPay(cost) || !SetGemOpt(gemuid, -1)) return Answer(callback, 1);
  gem->TempOptIndex = slot;
  Pay(*cost);
  Done(callback);
}

// Second half of a reroll. With bnew the waiting option replaces the old one, without it the old
// one stays; the price is spent either way.
void NetLocalSvr::Proc_ReqResetOptSelectGem(std::int64_t gemuid, bool bnew, OnReceiveCallBack callback) {
  std::shared_ptr<GemData> gem = Gem(gemuid);
  if (!gem || gem->TempOptIndex < 0 || gem->TempOptIndex >= gem->Wake) return Answer(callback, 1);
  auto slot = static_cast<std::size_t>(gem->TempOptIndex);
  if (bnew) {
    gem->RandOptID.at(slot) = gem->TempOptID;
    gem->RandOptValue.at(slot) = gem->TempOptValue;
  }
  // An index of -1 means that nothing waits, so a second answer to the same reroll is refused.
  gem->TempOptIndex = -1;
  gem->TempOptID = -1;
  gem->TempOptValue = 0;
  Done(callback);
}
