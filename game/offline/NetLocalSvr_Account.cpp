/*
 * Carries out requests about achievements, the user's profile, characters and items directly on
 * the local account. A handler looks up the records and table rows it needs, leaves through Answer
 * with a code from 1 to 4 when a check fails, and otherwise changes the records and ends with
 * Done. Costs are tested before they are taken, so a refusal for lack of gold or points spends
 * nothing. What achievements and reward-giving items yield is left in the account's shared
 * RewardList in place of its earlier content, and a used item is deleted after its effect.
 */
#include <algorithm>

#include "game/data/AchieveData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/ItemData.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

// Each number in the list is an achievement group. Unknown or incomplete ones are passed over, so
// a mixed list still pays for the finished ones. Points go to a separate achievement, that of
// AchieveContributionGroupID; without it nothing is paid. A group listed twice is tested again at
// the step it has then reached.
void NetLocalSvr::Proc_ReqRewardTakeAchieve(const std::vector<int>& list, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  const std::shared_ptr<AchieveData> contribution = account.GetAchieveData(Tables::Config().AchieveContributionGroupID);
  std::vector<RewardData> rewards;
  for (int group : list) {
    const std::shared_ptr<AchieveData> achievement = account.GetAchieveData(group);
    if (!achievement || !contribution || !GameSupport::IsAchievementComplete(*achievement)) continue;
    const GameTable::Achieve::Param& row = *achievement->TableData;
    rewards.emplace_back(+eREWARDTYPE::GOODS, row.RewardGoods, row.RewardValue);
    AddProduct(+eREWARDTYPE::GOODS, row.RewardGoods, row.RewardValue);
    contribution->Value += row.RewardAchievePoint;
    ++achievement->GroupOrder;
    achievement->SetTable();
  }
  // Rewards are gathered in a local list first, so a request that pays nothing leaves the earlier
  // RewardList as it was.
  if (rewards.empty()) return Answer(callback, 2);
  account.RewardList() = std::move(rewards);
  Done(callback);
}

void NetLocalSvr::Proc_ReqUserMarkList(OnReceiveCallBack callback) {
  Done(callback);
}

void NetLocalSvr::Proc_ReqUserSetMark(int mark, OnReceiveCallBack callback) {
  if (!Account().IsUserMark(mark)) return Answer(callback, 2);
  Account().UserData().UserMarkID = mark;
  Done(callback);
}

void NetLocalSvr::Proc_ReqUserSetName(const std::string& nickname, OnReceiveCallBack callback) {
  Account().UserData().NickName = nickname;
  Done(callback);
}

void NetLocalSvr::Proc_ReqUserSetCommentMsg(const std::string& word, OnReceiveCallBack callback) {
  Account().UserData().UserWord = word;
  Done(callback);
}

void NetLocalSvr::Proc_ReqAddItemSlot(OnReceiveCallBack callback) {
  UserData& user = Account().UserData();
  const GameConfig& config = Tables::Config();
  // Room and gold are both tested before either field changes, so no slots are added without their
  // price.
  if (user.ItemSlotCnt >= config.MaxItemSlotCount || !user.IsGoods(eGOODSTYPE::GOLD, config.AddItemSlotGold))
    return Answer(callback, 1);
  user.ItemSlotCnt += config.AddItemSlotCount;
  user.SubGoods(eGOODSTYPE::GOLD, config.AddItemSlotGold);
  Done(callback);
}

void NetLocalSvr::Proc_CharMain(std::int64_t charuid, OnReceiveCallBack callback) {
  if (!Account().GetCharData(charuid)) return Answer(callback, 2);
  Account().UserData().MainCharUID = charuid;
  Done(callback);
}

void NetLocalSvr::Proc_CharGardeUpRequest(std::int64_t charuid, OnReceiveCallBack callback) {
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  if (!character || !character->TableData || GameSupport::IsMaxGrade(character->Grade)) return Answer(callback, 1);
  // The row is chosen by the grade held now, before the increment: going from grade 2 to 3 reads
  // the requirement for 2.
  const Requirement* cost = FindRequirement(character->TableData->WakeReqGroup, character->Grade);
  // The pointer goes to CanPay unchecked and is dereferenced by Pay, so CanPay must refuse a
  // missing requirement.
  if (!CanPay(cost)) return Answer(callback, 1);
  Pay(*cost);
  ++character->Grade;
  Done(callback);
}

// Null means the character hasn't learnt the skill. Otherwise the pointer leads into her own list,
// so writing through it changes her; don't keep it across a change to that list.
static PassiveData* FindSkill(CharData& character, int skillid) {
  auto& skills = character.PassvieList;
  auto skill = std::find_if(skills.begin(), skills.end(), [=](const PassiveData& s) { return s.SkillID == skillid; });
  return skill == skills.end() ? nullptr : &*skill;
}

void NetLocalSvr::Proc_CharSkillPassiveLevelUp(std::int64_t charuid, int skillid, OnReceiveCallBack callback) {
  UserData& user = Account().UserData();
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  const GameTable::CharacterSkillPassive::Param* row = Tables::Game().FindCharacterSkillPassive(skillid);
  if (!character || !row || row->CharacterID != character->TableID) return Answer(callback, 1);
  PassiveData* skill = FindSkill(*character, skillid);
  if (skill && skill->SkillLevel >= row->MaxLevel) return Answer(callback, 1);
  // A skill not yet learnt counts as level 0. Learning it is thus paid with the row for 0 and
  // gives level 1, while a skill at level 2 is paid with the row for 2 and becomes 3.
  const Requirement* cost = FindRequirement(row->ItemReqListID, skill ? skill->SkillLevel : 0);
  // GoodsValue is counted in the character's passive points here, not in the user's goods; gold
  // alone comes from the user.
  if (!cost || character->Level < cost->LimitLevel || character->PassviePoint < cost->GoodsValue ||
      !user.IsGoods(eGOODSTYPE::GOLD, cost->Gold))
    return Answer(callback, 1);

  if (skill)
    ++skill->SkillLevel;
  else
    AddSkill(*character, skillid, 1);
  character->PassviePoint -= cost->GoodsValue;
  user.SubGoods(eGOODSTYPE::GOLD, cost->Gold);
  Done(callback);
}

static constexpr int kLastSkillSlot = 3;  // for the ultimate skills alone; never emptied

void NetLocalSvr::Proc_CharSkillEquip(std::int64_t charuid, int slot, int skillid, OnReceiveCallBack callback) {
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  if (!character || slot < 0 || slot > kLastSkillSlot) return Answer(callback, 1);
  const PassiveData* skill = FindSkill(*character, skillid);
  const std::vector<int>& levels = Tables::Config().CharSkillSlotLimitLevel;
  // The list of level limits also bounds the slots: with three entries in it, slot 3 is refused
  // whatever the character's level.
  auto place = static_cast<std::size_t>(slot);
  if (!skill || !skill->TableData || place >= levels.size() || character->Level < levels[place])
    return Answer(callback, 1);
  bool isUltimate = skill->TableData->Type == +eCHARSKILLPASSIVETYPE::SELECT_ULTIMATE;
  // Works both ways: an ultimate skill is refused in slots 0 to 2, and any other skill in slot 3.
  if (isUltimate != (slot == kLastSkillSlot)) return Answer(callback, 1);
  // A skill may sit in one slot only, so its old place is emptied before the new one is written.
  // With 5, 7, 0, 9 equipped, putting 5 into slot 2 gives 0, 7, 5, 9. Whatever was in the new slot
  // is dropped.
  std::replace(character->EquipSkill.begin(), character->EquipSkill.end(), skillid, 0);
  character->EquipSkill[place] = skillid;
  Done(callback);
}

void NetLocalSvr::Proc_CharSkillRemove(std::int64_t charuid, int slot, OnReceiveCallBack callback) {
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  if (!character || slot < 0 || slot >= kLastSkillSlot) return Answer(callback, 1);
  character->EquipSkill[slot] = 0;
  Done(callback);
}

void NetLocalSvr::Proc_CharSkillUpdate(std::int64_t charuid, const std::array<int, 4>& skills,
                                       OnReceiveCallBack callback) {
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  if (!character) return Answer(callback, 1);
  character->EquipSkill = skills;
  Done(callback);
}

void NetLocalSvr::Proc_CharCostumeEquip(std::int64_t charuid, int costumeid, int costumecolor, int costumeflag,
                                        OnReceiveCallBack callback) {
  std::shared_ptr<CharData> character = Account().GetCharData(charuid);
  const GameTable::Costume::Param* row = Tables::Game().FindCostume(costumeid);
  // Owning the costume isn't enough: its row must also name this character.
  if (!character || !row || row->CharacterID != character->TableID || !Account().HasCostume(costumeid))
    return Answer(callback, 1);
  character->EquipCostumeID = costumeid;
  character->CostumeColor = costumecolor;
  character->CostumeStateFlag = costumeflag;
  Done(callback);
}

void NetLocalSvr::Proc_ReqSellItemList(std::int64_t uid, int count, OnReceiveCallBack callback) {
  std::shared_ptr<ItemData> item = Account().GetItemData(uid);
  if (!item || !item->TableData) return Answer(callback, 1);
  // A negative count would turn the sale round and take gold, so it is refused along with a count
  // above the stock. Zero passes and earns nothing.
  if (count < 0 || item->Count < count) return Answer(callback, 2);
  // The price is widened before multiplying: 50,000 times 100,000 is 5,000,000,000, too much for
  // an int.
  Account().UserData().AddGoods(eGOODSTYPE::GOLD, std::int64_t{item->TableData->SellPrice} * count);
  DelItem(uid, count);
  SetClearMission(eMISSIONTYPE::WM_Con_ItemSell, count);
  Done(callback);
}

// What the player chose, as often as items are used. Tells how often it was given: a heroine comes once.
int NetLocalSvr::AddChosenProduct(int groupid, int choice, int count) {
  // The choice is compared with the rows' Value within the group, so the player can't name a
  // product the group doesn't hold. An unknown choice returns 0 before the reward list is cleared.
  auto* row = Tables::Game().FindRandom(
      [=](const GameTable::Random::Param& row) { return row.GroupID == groupid && row.Value == choice; });
  if (!row) return 0;
  Account().RewardList().clear();
  int given = 0;
  // The first product that can't be added ends the loop. If three were asked for and the second
  // fails, the result is 1, and the caller deletes one item instead of three.
  for (; given < count; ++given) {
    const auto uid = AddProduct(row->ProductType, row->ProductIndex, row->ProductValue);
    if (!uid) break;
    Account().RewardList().emplace_back(*uid, row->ProductType, row->ProductIndex, row->ProductValue, false);
  }
  return given;
}

// These two are materials, and yet used: one opens the special mode at once, the other chooses its next stage.
bool NetLocalSvr::ChangeSpecialMode(const GameTable::Item::Param& item, int stageid) {
  UserData& user = Account().UserData();
  // False means that nothing was changed and the caller should go on with ordinary use. A material
  // then fails the test for USE there, so an item with an unsuitable stage is refused with 3 and
  // kept.
  if (item.Type != +eITEMTYPE::MATERIAL) return false;
  if (item.SubType == +eITEMSUBTYPE::MATERIAL_SPECIAL_RESET) {
    user.LastPlaySpecialModeTime = GameSupport::GetCurrentServerTime();
    return true;
  }
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(stageid);
  if (item.SubType != +eITEMSUBTYPE::MATERIAL_SPECIAL_CHANGE || !stage ||
      stage->StageType != +eSTAGETYPE::STAGE_SPECIAL)
    return false;
  user.NextPlaySpecialModeTableID = stageid;
  return true;
}

// What value means depends on the item: a stage for the material that changes the special mode,
// the chosen product for a selection item. The other kinds ignore it.
void NetLocalSvr::Proc_ReqUseItem(std::int64_t uid, int count, int value, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  std::shared_ptr<ItemData> item = account.GetItemData(uid);
  if (!item || !item->TableData) return Answer(callback, 1);
  if (count < 1 || item->Count < count) return Answer(callback, 2);
  const GameTable::Item::Param& row = *item->TableData;
  if (ChangeSpecialMode(row, value)) {
    DelItem(uid, count);
    return Done(callback);
  }
  if (row.Type != +eITEMTYPE::USE) return Answer(callback, 3);

  switch (static_cast<eITEMSUBTYPE>(row.SubType)) {
    case eITEMSUBTYPE::USE_AP_CHARGE:
      // Each item gives one full measure of AP, whatever its row's Value says; BP below goes by
      // Value. With a maximum of 120, three items give 360.
      account.UserData().AddGoods(eGOODSTYPE::AP, std::int64_t{GameSupport::GetMaxAP(true)} * count);
      break;
    case eITEMSUBTYPE::USE_BP_CHARGE:
      account.UserData().AddGoods(eGOODSTYPE::BP, std::int64_t{row.Value} * count);
      break;
    case eITEMSUBTYPE::USE_SELECT_ITEM:
      // The count shrinks to what was really given, so DelItem below takes just that many.
      count = AddChosenProduct(row.Value, value, count);
      if (count == 0) return Answer(callback, 1);
      break;
    case eITEMSUBTYPE::USE_RANDOM_ITEM:
      account.RewardList().clear();
      Purchase_Random(row.Value, count, account.RewardList(), false);
      break;
    case eITEMSUBTYPE::USE_PACKAGE_ITEM:
      account.RewardList().clear();
      for (int i = 0; i < count; ++i) Purchase_Package(row.Value, account.RewardList());
      break;
    // Leaves before DelItem, so a kind without an effect here costs the player nothing.
    default:
      return Answer(callback, 4);
  }
  DelItem(uid, count);
  Done(callback);
}
