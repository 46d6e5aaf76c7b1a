/*
 * Works out what raising weapons, cards and gems gives and costs, where their growth ends, and
 * what full growth unlocks. Nearly all the limits and prices come from the GameConfig table, many
 * of them picked by grade through EntryAt, so balance changes belong in the data. The functions
 * change no records; they read the one they are given and, where ownership matters, the lists in
 * GameInfo. The small limit tests are the base for larger questions, such as whether a gem can
 * wake or which picture a card shows. The last part fills skill descriptions with numbers computed
 * for a given level or wake.
 */
#include <algorithm>

#include "game/data/BattleConfig.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/GrownStat.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"

// ---- What materials give: the experience of their kind, and a share of their own.

template <class T>
static int ExpOf(const RecordList<T>& materials, float share) {
  int sum = 0;
  for (const std::shared_ptr<T>& material : materials) {
    if (!material) continue;
    // The experience from the table counts in full; the share applies to what the material itself
    // has gained.
    sum += material->TableData ? material->TableData->Exp : 0;
    // The fraction is dropped for each material, not for the sum: two materials with Exp 15 at a
    // share of 0.5 give 7 + 7 = 14, not 15.
    sum += static_cast<int>(share * static_cast<float>(material->Exp));
  }
  return sum;
}

int GameSupport::GetWeaponMatExp(const RecordList<WeaponData>& materials) {
  return ExpOf(materials, Tables::Config().WeaponExpMatWeigth);
}
int GameSupport::GetGemMatExp(const RecordList<GemData>& materials) {
  return ExpOf(materials, Tables::Config().GemExpMatWeigth);
}
int GameSupport::GetCardMatExp(const RecordList<CardData>& materials) {
  return ExpOf(materials, Tables::Config().CardExpMatWeigth);
}
int GameSupport::GetItemMatExp(const std::vector<MatItemData>& materials) {
  int sum = 0;
  // Items have no experience of their own, so the table's Value is simply multiplied by the number
  // used.
  for (const MatItemData& material : materials)
    if (material.ItemData && material.ItemData->TableData) sum += material.ItemData->TableData->Value * material.Count;
  return sum;
}

// ---- What it costs, in gold

static int CountOf(const std::vector<MatItemData>& materials) {
  int count = 0;
  // Adds up units, not stacks: entries of 5 and 3 are paid for as 8 materials.
  for (const MatItemData& material : materials) count += material.Count;
  return count;
}

int GameSupport::GetWeaponLevelUpCost(const WeaponData& weapondata, const RecordList<WeaponData>& materials) {
  // The price follows the present level of the weapon being raised, not the level it will reach: 3
  // materials at level 10 cost 30 times the configured amount.
  return static_cast<int>(materials.size()) * Tables::Config().WeaponLevelupCostByLevel * weapondata.Level;
}
int GameSupport::GetWeaponLevelUpItemCost(const WeaponData& weapondata, const std::vector<MatItemData>& materials) {
  return CountOf(materials) * Tables::Config().WeaponLevelupCostByLevel * weapondata.Level;
}
int GameSupport::GetCardLevelUpCost(const CardData& carddata, const RecordList<CardData>& materials) {
  return static_cast<int>(materials.size()) * Tables::Config().CardLevelupCostByLevel * carddata.Level;
}
int GameSupport::GetCardLevelUpItemCost(const CardData& carddata, const std::vector<MatItemData>& materials) {
  return CountOf(materials) * Tables::Config().CardLevelupCostByLevel * carddata.Level;
}
int GameSupport::GetGemLevelUpCost(const GemData& gemdata, const RecordList<GemData>& materials) {
  // Unlike weapons and cards, a gem is priced by its grade, and its level plays no part.
  return static_cast<int>(materials.size()) * EntryAt(Tables::Config().GemLevelupCostByGrade, GradeOf(gemdata));
}
int GameSupport::GetWeaponSkillLevelUpCost(const WeaponData& weapondata, int cnt) {
  // A price of 0 for a grade has a meaning of its own: IsWeaponSkillUp calls this with a cnt of 1
  // and takes 0 to mean that the skill can't be raised. Cards work the same way.
  return cnt * EntryAt(Tables::Config().WeaponSkillLevelupCostByGrade, GradeOf(weapondata));
}
int GameSupport::GetCardSkillLevelUpCost(const CardData& carddata, int cnt) {
  return cnt * EntryAt(Tables::Config().CardSkillLevelupCostByGrade, GradeOf(carddata));
}

// ---- Where it ends

int GameSupport::GetWeaponMaxWake(const WeaponData& weapondata) {
  return EntryAt(Tables::Config().WeaponWakeMax, GradeOf(weapondata));
}
bool GameSupport::IsMaxWakeWeapon(const WeaponData& weapondata) {
  // Reaching or passing the limit both count, so a record stays at its maximum if the table's
  // limit is lowered later.
  return weapondata.Wake >= GetWeaponMaxWake(weapondata);
}
int GameSupport::GetCardMaxWake(const CardData& carddata) {
  return EntryAt(Tables::Config().CardWakeMax, GradeOf(carddata));
}
bool GameSupport::IsMaxWakeCard(const CardData& carddata) {
  return IsMaxWakeCard(GradeOf(carddata), carddata.Wake);
}
bool GameSupport::IsMaxWakeCard(int grade, int wake) {
  // Takes bare numbers, so a grade and wake can be tested without a card record. The overload for
  // a card ends up here too.
  return wake >= EntryAt(Tables::Config().CardWakeMax, grade);
}
bool GameSupport::IsMaxWakeGem(const GemData& gemdata) {
  // One limit serves gems of all grades, whereas weapons and cards have one for each grade.
  return gemdata.Wake >= Tables::Config().GemMaxWake;
}

int GameSupport::GetMaxSkillLevelWeapon() {
  return Tables::Config().WeaponMaxSkillLevel;
}
bool GameSupport::IsMaxSkillLevelWeapon(int skilllv) {
  return skilllv >= GetMaxSkillLevelWeapon();
}
int GameSupport::GetMaxSkillLevelCard() {
  return Tables::Config().CardMaxSkillLevel;
}
bool GameSupport::IsMaxSkillLevelCard(const CardData& carddata) {
  return IsMaxSkillLevelCard(carddata, carddata.SkillLv);
}
bool GameSupport::IsMaxSkillLevelCard(const CardData&, int skilllv) {
  // The card is ignored, since the limit is the same for all cards. Callers can pass a level other
  // than the card's own.
  return skilllv >= GetMaxSkillLevelCard();
}
bool GameSupport::IsMaxSkillLevelCardAll(int tableid) {
  // One owned card of this kind at the highest skill level is enough; the others may be lower.
  // Without such a card the answer is false.
  return FirstRecord(GameInfo::Instance().CardList(), [tableid](const CardData& card) {
           return card.TableID == tableid && IsMaxSkillLevelCard(card);
         }) != nullptr;
}

bool GameSupport::IsMaxGrade(int grade) {
  // From this grade on a character awakens instead of rising in grade. IsCharGradeUp refuses where
  // this is true, and IsPossibleToCharAwaken requires it, so the two can't both hold.
  return grade >= Tables::Config().CharStartAwakenGrade;
}
bool GameSupport::IsPossibleToCharAwaken(int level, int grade) {
  return IsMaxGrade(grade) && IsMaxCharLevel(level, grade);
}

// ---- What growth unlocks

bool GameSupport::IsCharOpenTerms_Favor(const CharData& chardata) {
  return chardata.Level >= Tables::Config().CharOpenTermsLevel;
}
bool GameSupport::IsWeaponOpenTerms_Effect(const WeaponData& weapondata) {
  // The switch in the battle table opens the effect regardless of growth, and it does so for cards
  // below as well.
  return Tables::Battle().TestWeaponMaxWakeView || (IsMaxLevelWeapon(weapondata) && IsMaxWakeWeapon(weapondata));
}
bool GameSupport::IsCardOpenTerms_Effect(const CardData& carddata) {
  return Tables::Battle().TestWeaponMaxWakeView || GetCardImageNum(carddata) == 1;
}
int GameSupport::GetCardImageNum(const CardData& carddata) {
  // Picture 1 needs both the highest level and the highest wake. IsCardOpenTerms_Effect relies on
  // this number, so a further picture would need a change there.
  return IsMaxLevelCard(carddata) && IsMaxWakeCard(carddata) ? 1 : 0;
}
bool GameSupport::IsCardOpenTerms_Favor(const CardBookData& cardbookdata) {
  return cardbookdata.FavorLevel >= Tables::Config().CardFavorMaxLevel;
}

// ---- Gems

int GameSupport::GetWeaponGradeSlotCount(int grade, int wake) {
  const GameConfig& config = Tables::Config();
  // The grade gives a base and a gain for each wake: a base of 1 and a gain of 1 make 3 slots at
  // wake 2.
  return EntryAt(config.WeaponGradeSlot, grade) + wake * EntryAt(config.WeaponGradeSlotWakeInc, grade);
}

bool GameSupport::IsWeaponGemSlotAllEmpty(const WeaponData& weapondata) {
  // A socket holding 0 is empty. If there are no open sockets, the answer is true.
  return std::ranges::all_of(OpenSockets(weapondata), [](Uid gem) { return gem == 0; });
}

bool GameSupport::IsItemReqList(const GameTable::ItemReqList::Param& reqdata) {
  GameInfo& info = GameInfo::Instance();
  std::vector<int> ids, counts;
  // Fills both lists in step, so that counts[i] belongs to ids[i]. Running short of any material
  // ends the check before gold is looked at, and no message is shown.
  SetMatList(reqdata, ids, counts);
  for (std::size_t i = 0; i < ids.size(); ++i)
    if (info.GetItemIDCount(ids[i]) < counts[i]) return false;
  return info.UserData().IsGoods(eGOODSTYPE::GOLD, reqdata.Gold);
}

bool GameSupport::IsGemWakeUp(const GemData& gemdata, bool bmat) {
  // A gem wakes only at its highest level and below its last wake. With bmat false that is the
  // whole question; with it true, the cost for the present wake must be payable too.
  if (!IsMaxLevelGem(gemdata) || IsMaxWakeGem(gemdata)) return false;
  return !bmat || (gemdata.TableData && CanPay(gemdata.TableData->WakeReqGroup, gemdata.Wake));
}

// Each wake opens an option, and only open ones change.
bool GameSupport::IsGemOptChange(const GemData& gemdata) {
  if (!gemdata.TableData || gemdata.Wake < 1) return false;
  const GameTable::ItemReqList::Param* cost = Tables::Game().FindItemReqList(gemdata.TableData->OptResetReqGroup);
  // A gem whose reset group has no cost row can't be changed, rather than being changed for
  // nothing.
  return cost && IsItemReqList(*cost);
}

bool GameSupport::IsGemLevelUp() {
  GameInfo& info = GameInfo::Instance();
  std::size_t worn = 0;
  for (const std::shared_ptr<CharData>& character : info.CharList()) {
    // Gems count as worn only in weapons that characters hold. Those set in a weapon nobody holds
    // are left among the spare ones.
    std::shared_ptr<WeaponData> weapon = info.GetWeaponData(character->EquipWeaponUID);
    // Slots that hold 0 are empty and are taken off the count: 4 slots with one 0 add 3.
    if (weapon) worn += weapon->SlotGemUID.size() - std::ranges::count(weapon->SlotGemUID, 0);
  }
  return info.GemList().size() > worn;
}

// ---- Descriptions of skills, whose numbers grow by steps

static float SetValue(int optionSet, int steps) {
  const GameClientTable::BattleOptionSet::Param* row =
      optionSet < 1 ? nullptr : Tables::Client().FindBattleOptionSet(optionSet);
  // A base of 10 with a gain of 2.5 gives 17.5 after 3 steps. An option set below 1, or one
  // without a row, gives 0, so the text still gets a number in that place.
  return row ? row->BOFuncIncValue * static_cast<float>(steps) + static_cast<float>(row->BOFuncValue) : 0;
}

std::string GameSupport::GetWeaponSkillDesc(const GameTable::Weapon::Param& tabledata, int skilllv) {
  // Skill level 1 shows the base values, so level 4 means 3 steps.
  const int steps = skilllv - 1;
  return FLocalizeString::Instance().GetText(tabledata.SkillEffectDesc, {SetValue(tabledata.WpnAddBOSetID1, steps),
                                                                         SetValue(tabledata.WpnAddBOSetID2, steps)});
}

std::string GameSupport::GetCardSubSkillDesc(const GameTable::Card::Param& tabledata, int skilllv) {
  const int steps = skilllv - 1;
  const float option =
      tabledata.SptSvrOptIncValue * static_cast<float>(steps) + static_cast<float>(tabledata.SptSvrOptValue);
  // The order of the values must match the places in the text: the two option sets first, then the
  // card's own option.
  return FLocalizeString::Instance().GetText(
      tabledata.SkillEffectDesc,
      {SetValue(tabledata.SptAddBOSetID1, steps), SetValue(tabledata.SptAddBOSetID2, steps), option});
}

std::string GameSupport::GetCardMainSkillDesc(const GameTable::Card::Param& tabledata, int wake) {
  // Wake starts at 0, so it is the number of steps as it stands, without the 1 taken off for skill
  // levels.
  const float option =
      tabledata.SptSvrMainOptIncValue * static_cast<float>(wake) + static_cast<float>(tabledata.SptSvrMainOptValue);
  return FLocalizeString::Instance().GetText(
      tabledata.MainSkillEffectDesc,
      {SetValue(tabledata.SptMainBOSetID1, wake), SetValue(tabledata.SptMainBOSetID2, wake), option});
}
