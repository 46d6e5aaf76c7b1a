/*
 * Adds experience to users, characters, weapons, gems and cards, and takes the price of upgrades.
 * Growth follows one pattern: the gain is cut to what is left before the maximum, added to the
 * total, and the level is worked out again from that total, after which some books and scenes are
 * marked. Payment has two halves, a check that changes nothing and a step that takes things
 * without checking, so CanPay belongs before Pay and HasMaterials before UseMaterials. WakeUp
 * joins both halves for one wake step.
 */
#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/story/scenario/ScenarioMgr.h"

void NetLocalSvr::AddUserExp(int Exp) {
  UserData& user = Account().UserData();
  int before = user.Level;
  user.Exp += std::min(Exp, GameSupport::GetRemainAccountExpToMaxLevel(user.Exp));
  user.Level = GameSupport::GetAccountExpLevel(user.Exp);
  // AP is granted once for each level gained, so going from 3 to 5 grants it twice.
  for (int level = before; level < user.Level; ++level) user.AddGoods(eGOODSTYPE::AP, GameSupport::GetMaxAP(true));
}

// A scene that opens is marked in the book and told on the lobby's board until it was seen.
static void MarkScene(const char* key, int tableid, int scene) {
  // The table ID is part of the key, so ID 12 with the prefix NCardBook_Favor_ is kept as
  // NCardBook_Favor_12. Nothing is written when the scene doesn't exist.
  if (ScenarioMgr::Instance().Has(scene)) Preferences::SetInt(key + std::to_string(tableid), 1);
}

void NetLocalSvr::AddCharExp(CharData& chardata, int Exp) {
  // Taken before the growth, so the scene is marked only by the gain that opens it and not by
  // later ones.
  const bool wasOpen = GameSupport::IsCharOpenTerms_Favor(chardata);
  chardata.Exp += std::min(Exp, GameSupport::GetRemainCharExpToMaxLevel(chardata.Exp, chardata.Grade));
  chardata.Level = GameSupport::GetCharacterExpLevel(chardata.Exp, chardata.Grade);
  if (!wasOpen && GameSupport::IsCharOpenTerms_Favor(chardata) && chardata.TableData)
    MarkScene("NCharBook_Favor_", chardata.TableID, chardata.TableData->ScenarioGroupID);
}

void NetLocalSvr::AddWeaponExp(WeaponData& weapondata, int Exp) {
  weapondata.Exp += std::min(Exp, GameSupport::GetRemainWeaponExpToMaxLevel(weapondata));
  weapondata.Level = GameSupport::GetWeaponExpLevel(weapondata, weapondata.Exp);
  // This reads the level, so it has to come after the new one is set.
  NoteFullGrowth(weapondata);
}

void NetLocalSvr::NoteFullGrowth(const WeaponData& weapon) {
  const auto book = Account().GetWeaponBookData(weapon.TableID);
  // Both conditions must hold, and raising the level is the later of the two, as waking sets it
  // back to 1.
  if (book && GameSupport::IsMaxWakeWeapon(weapon) && GameSupport::IsMaxLevelWeapon(weapon))
    book->DoOnFlag(eBookStateFlag::MAX_WAKE_AND_LV);
}

// Her own card shows that look without the highest skill level, too.
void NetLocalSvr::NoteFullGrowth(const CardData& card) {
  const auto book = Account().GetCardBookData(card.TableID);
  if (book && GameSupport::IsMaxLevelCard(card) &&
      (GameSupport::IsMaxSkillLevelCard(card) || GameSupport::IsMaxWakeCard(card)))
    book->DoOnFlag(eBookStateFlag::MAX_WAKE_AND_LV);
}

void NetLocalSvr::AddGemExp(GemData& gemdata, int Exp) {
  gemdata.Exp += std::min(Exp, GameSupport::GetRemainGemExpToMaxLevel(gemdata));
  gemdata.Level = GameSupport::GetGemExpLevel(gemdata, gemdata.Exp);
}

void NetLocalSvr::AddCardExp(CardData& carddata, int Exp) {
  carddata.Exp += std::min(Exp, GameSupport::GetRemainCardExpToMaxLevel(carddata));
  carddata.Level = GameSupport::GetCardExpLevel(carddata, carddata.Exp);
}

// Favor belongs to the book entry, so cards with the same table ID share it.
void NetLocalSvr::AddCardFavorExp(int tableid, int Exp) {
  std::shared_ptr<CardBookData> book = Account().GetCardBookData(tableid);
  if (!book) return;
  int before = book->FavorLevel;
  book->FavorExp += std::min(Exp, GameSupport::GetRemainCardFavorToMaxLevel(*book));
  book->FavorLevel = GameSupport::GetCardFavorLevel(tableid, book->FavorExp);
  // Goes on only when this very gain reached the highest level. Smaller steps, and gains at the
  // maximum, mark nothing.
  if (book->FavorLevel == before || book->FavorLevel != Tables::Config().CardFavorMaxLevel) return;
  book->DoOnFlag(eBookStateFlag::MAX_FAVOR_LV);
  if (const auto* card = Tables::Game().FindCard(tableid))
    MarkScene("NCardBook_Favor_", tableid, card->ScenarioGroupID);
}

void NetLocalSvr::AddSkill(CharData& chardata, int skillid, int level) {
  // IDs without a row among the passive skills are skipped. A skill that is already in the list
  // isn't looked for, so adding it twice gives two entries.
  if (Tables::Game().FindCharacterSkillPassive(skillid)) chardata.PassvieList.emplace_back(skillid, level);
}

const NetLocalSvr::Requirement* NetLocalSvr::FindRequirement(int group, int level) {
  return CostAt(group, level);
}

// Tells whether gold and items suffice for the cost taken that many times. A null cost can't be
// paid, so callers may pass on the result of a failed search.
bool NetLocalSvr::CanPay(const Requirement* cost, int times) {
  if (!cost || !Account().UserData().IsGoods(eGOODSTYPE::GOLD, std::int64_t{cost->Gold} * times)) return false;
  std::vector<int> ids, counts;
  GameSupport::SetMatList(*cost, ids, counts);
  // The products are made in 64 bits: 2,000,000 taken 2,000 times is 4,000,000,000, more than an
  // int holds.
  for (std::size_t i = 0; i < ids.size(); ++i)
    if (Account().GetItemIDCount(ids[i]) < std::int64_t{counts[i]} * times) return false;
  return true;
}

// Takes the cost without asking, so CanPay must have agreed to the same cost and the same number
// of times.
void NetLocalSvr::Pay(const Requirement& cost, int times) {
  std::vector<int> ids, counts;
  GameSupport::SetMatList(cost, ids, counts);
  for (std::size_t i = 0; i < ids.size(); ++i) SpendItem(ids[i], counts[i] * times);
  Account().UserData().SubGoods(eGOODSTYPE::GOLD, std::int64_t{cost.Gold} * times);
}

bool NetLocalSvr::WakeUp(int group, int& wake, int& level, int& exp) {
  // The price is looked up by the wake step reached so far, before it is raised. The three
  // references are written only after payment, so a refusal leaves the record as it was.
  const Requirement* cost = FindRequirement(group, wake);
  if (!CanPay(cost)) return false;
  Pay(*cost);
  ++wake;
  level = 1;
  exp = 0;
  return true;
}

// An item may stand in several entries.
bool NetLocalSvr::HasMaterials(const std::vector<MatItemData>& materials) {
  for (const MatItemData& material : materials) {
    // The item is fetched anew by its UID, so the account's own count decides and not the one in
    // the caller's entry.
    std::shared_ptr<ItemData> item = material.ItemData ? Account().GetItemData(material.ItemData->ItemUID) : nullptr;
    if (!item || material.Count < 1) return false;
    // The entries for one item are added up: two entries of 3 against a stack of 5 want 6 and are
    // refused, though each alone would fit.
    std::int64_t wanted = 0;
    for (const MatItemData& other : materials)
      if (other.ItemData && other.ItemData->ItemUID == item->ItemUID) wanted += other.Count;
    if (item->Count < wanted) return false;
  }
  return !materials.empty();
}

void NetLocalSvr::UseMaterials(const std::vector<MatItemData>& materials) {
  // Entries are used unchecked here; a null ItemData has to be ruled out by HasMaterials
  // beforehand.
  for (const MatItemData& material : materials) DelItem(material.ItemData->ItemUID, material.Count);
}

bool NetLocalSvr::UseSkillMaterial(std::int64_t itemuid, int& gain) {
  std::shared_ptr<ItemData> item = Account().GetItemData(itemuid);
  if (!item || !item->TableData || item->TableData->Value < 1) return false;
  // The item's Value is the number of skill levels it gives. The gain is left alone when the item
  // was refused above.
  gain = item->TableData->Value;
  return DelItem(itemuid, 1);
}
