/*
 * Fills a slot with an owned thing, a table row or a reward. Most overloads go the same way: Begin
 * clears the slot and stores place and index, a missing thing leaves the empty cell, and otherwise
 * a SlotLook goes through Draw before marks are added. Rewards leave the drawing to
 * GameSupport::UpdateSlotByRewardData instead. Owned things end in their Mark method when there is
 * a ParentGO. Marks that a screen sets itself have to follow the fill, because the next Begin
 * wipes them.
 */
#include "game/ui/framework/UIItemListSlot.h"

#include "game/app/ResourceMgr.h"
#include "game/data/AccountEnums.h"
#include "game/data/BadgeData.h"
#include "game/data/BattleConfig.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/SlotLook.h"
#include "game/ui/framework/UIItemStateUnit.h"

REGISTER_CLASS(UIItemListSlot)

static constexpr int kTopGrade = 4;

static std::string Text(eTEXTID id, const TextArguments& arguments) {
  return FLocalizeString::Instance().GetText(id, arguments);
}

// The sprite has to be set before the size is taken, since the size comes from it.
static void ShowNative(const Part<AtlasSprite>& mark, const std::string& sprite) {
  mark->object().SwitchOn(true);
  mark->sprite = sprite;
  mark->TakeNativeSize();
}

// ---- How the kinds of things look

static SlotLook LookOf(const GameTable::Item::Param& row, int count) {
  return SlotLook::Simple(row.Grade, Text(eTEXTID::GOODSTEXT, {count}), "Icon/Item/" + row.Icon);
}

static SlotLook LookOf(const GameTable::Weapon::Param& row) {
  return SlotLook::Graded(row.Grade, "Icon/Item/" + row.Icon);
}

static SlotLook LookOf(const GameTable::Card::Param& row) {
  // The extension is added here, whereas items, weapons and gems use their Icon as it stands.
  return SlotLook::Graded(row.Grade, "Icon/Item/" + row.Icon + ".png");
}

// A bare row has no level, so it shows level 1; AtLevel puts the real one in its place for an
// owned gem. The grade sprite is replaced too: grade 3 gives "itemgrade_S_3".
static SlotLook LookOf(const GameTable::Gem::Param& row) {
  SlotLook look = SlotLook::Simple(row.Grade, SlotLook::LevelText(1), "Icon/Item/" + row.Icon);
  look.grade = "itemgrade_S_" + std::to_string(row.Grade);
  return look;
}

// The icon stays empty here, because the caller sets the texture itself once Draw is done.
static SlotLook LookOf(const BadgeData& badge) {
  SlotLook look = SlotLook::Plain("goodsbgSlot_1", "");
  look.count = SlotLook::LevelText(badge.Level);
  return look;
}

// The type of the row picks the LookOf overload, which must be declared above. Just the count text
// changes, so an owned thing otherwise looks like its row.
template <class Row>
static SlotLook AtLevel(const Row& row, int level) {
  SlotLook look = LookOf(row);
  look.count = SlotLook::LevelText(level);
  return look;
}

// Switches background, frame and icon on again, since SetBinSlot may have hidden some of them and
// Init doesn't bring them back. The grade is hidden first and returns only if the look names one;
// otherwise the previous thing's grade would stay.
void UIItemListSlot::Draw(const SlotLook& look) {
  for (const Part<AtlasSprite>& sprite : {kBGSpr, kFrmGradeSpr}) sprite->object().SwitchOn(true);
  kIconSpr.Show(true);
  kBGSpr->sprite = look.background;
  kFrmGradeSpr->sprite = look.frame;
  kGradeSpr.Show(false);
  if (!look.grade.empty()) ShowNative(kGradeSpr, look.grade);
  // No icon means no texture, so that the picture of the previous thing can't remain.
  kIconSpr->texture =
      look.icon.empty() ? nullptr : ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", look.icon);
  SetCountText(look.count);
}

// ---- Emptying

void UIItemListSlot::Init() {
  _postype = ePosType::None;
  _index = -1;
  _itemdata = nullptr;
  _weapondata = nullptr;
  _gemdata = nullptr;
  _carddata = nullptr;
  _badgedata = nullptr;
  _tabledata = nullptr;
  _tablerandomdata = nullptr;
  _bookdata = nullptr;
  _dispatchMissionParam = nullptr;
  // CreatePart makes these on first need, so they may still be null. Once made they are just
  // hidden and serve the next fill.
  for (const Ref<SceneObject>& part : {_itemstateunit, _itemlistslotbatch, _itemlistslotgradeeff})
    if (part) part->SwitchOn(false);
  for (const Part<AtlasSprite>& mark :
       {kSelSpr, kNewSpr, kLockSpr, kTypeSpr, kWakeSpr, kInactiveSpr, kItemGoodsSpr, kCardTypeSpr, kShortFallSpr})
    mark->object().SwitchOn(false);
  // MarkChosen makes the cover nearly transparent. Without this reset, a later thing that can't be
  // used would be covered just as faintly.
  kInactiveSpr->colour.a = 1;
  kSortLabel.Show(false);
  SetCountText("");
}

void UIItemListSlot::SetBinSlot() {
  kBGSpr->sprite = "itembgSlot_binitem";
  for (const Part<AtlasSprite>& sprite : {kFrmGradeSpr, kGradeSpr}) sprite->object().SwitchOn(false);
  kIconSpr.Show(false);
  SetCountText("");
}

// Place and index are stored even when there is no thing, so an empty cell still knows where it
// stands. Thing may be a shared_ptr or a plain pointer to a row; it is only compared with null and
// not kept, which is left to the caller.
template <class Thing>
bool UIItemListSlot::Begin(ePosType postype, int index, const Thing& thing) {
  Init();
  _postype = postype;
  _index = index;
  if (!thing) SetBinSlot();
  return thing != nullptr;
}

// ---- What the player owns

void UIItemListSlot::UpdateSlot(ePosType postype, int index, std::shared_ptr<ItemData> itemdata, int count) {
  if (!Begin(postype, index, itemdata)) return;
  _itemdata = std::move(itemdata);
  // From here on _itemdata has to be read, as the parameter was moved from. A count of -1 means
  // all owned: with 7 owned, -1 shows 7, while 0 really shows 0.
  Draw(LookOf(*_itemdata->TableData, count == -1 ? _itemdata->Count : count));
  SetItemListSlotBatch(_itemdata->TableData->Type == +eITEMTYPE::USE);
  ShowNew(_itemdata->New);
  // The marks come after Draw because some of them replace the count text that Draw sets.
  if (ParentGO) MarkItem();
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, std::shared_ptr<CardData> carddata) {
  if (!Begin(postype, index, carddata)) return;
  _carddata = std::move(carddata);
  const GameTable::Card::Param& row = *_carddata->TableData;
  Draw(AtLevel(row, _carddata->Level));
  // The card's own type goes first; 0 falls back to the type in its row.
  ShowType(_carddata->Type ? _carddata->Type : row.Type);
  ShowWake("itemwake_0", _carddata->Wake, {-52, 25, 0});
  SetLockSprite(_carddata->Lock);
  // With index -1 no wearer is looked up. The state unit is shared: MarkCard runs later and may
  // set the same unit again for a facility or a dispatch.
  const auto wearer = index == -1 ? nullptr : GameInfo::Instance().GetEquiCardCharData(_carddata->CardUID);
  if (wearer) CreateItemStateUnit()->InitItemStateUnit(wearer.get());
  SetItemListSlotGradeEFF(row.Grade);
  ShowNew(_carddata->New);
  if (ParentGO) MarkCard();
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, std::shared_ptr<WeaponData> weapondata) {
  if (!Begin(postype, index, weapondata)) return;
  _weapondata = std::move(weapondata);
  const GameTable::Weapon::Param& row = *_weapondata->TableData;
  Draw(AtLevel(row, _weapondata->Level));
  ShowWake("itemwake_0", _weapondata->Wake, {-52, 25, 0});
  SetLockSprite(_weapondata->Lock);
  // As with cards, index -1 leaves the bearer out. At ePosType::EquipWeapon, MarkWeapon hides the
  // unit again.
  const auto bearer = index == -1 ? nullptr : GameInfo::Instance().GetEquipWeaponCharData(_weapondata->WeaponUID);
  if (bearer) CreateItemStateUnit()->InitItemStateUnit(bearer.get());
  SetItemListSlotGradeEFF(row.Grade);
  ShowNew(_weapondata->New);
  if (ParentGO) MarkWeapon();
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, std::shared_ptr<GemData> gemdata) {
  if (!Begin(postype, index, gemdata)) return;
  _gemdata = std::move(gemdata);
  Draw(AtLevel(*_gemdata->TableData, _gemdata->Level));
  ShowWake("itemGemwake_0", _gemdata->Wake, {0, -37, 0});
  SetLockSprite(_gemdata->Lock);
  ShowNew(_gemdata->New);
  if (ParentGO) MarkGem();
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, std::shared_ptr<BadgeData> badgedata) {
  if (!Begin(postype, index, badgedata)) return;
  _badgedata = std::move(badgedata);
  Draw(LookOf(*_badgedata));
  // Has to follow Draw, which clears the texture because the badge's look has no icon.
  kIconSpr->texture = GameSupport::GetBadgeIcon(_badgedata.get());
  SetLockSprite(_badgedata->Lock);
  ShowNew(_badgedata->New);
  if (ParentGO) MarkBadge();
}

// ---- What there is

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameTable::Item::Param* tabledata) {
  if (!Begin(postype, index, tabledata)) return;
  _tabledata = tabledata;
  Draw(LookOf(*tabledata, 1));
  SetItemListSlotBatch(tabledata->Type == +eITEMTYPE::USE);
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameTable::Card::Param* tabledata, bool binActive) {
  if (!Begin(postype, index, tabledata)) return;
  // The row is drawn but not kept, so afterwards the slot knows just its place and index.
  Draw(LookOf(*tabledata));
  ShowType(tabledata->Type);
  SetItemListSlotGradeEFF(tabledata->Grade);
  kInactiveSpr.Show(binActive);
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameTable::Weapon::Param* tabledata) {
  if (!Begin(postype, index, tabledata)) return;
  Draw(LookOf(*tabledata));
  SetItemListSlotGradeEFF(tabledata->Grade);
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameTable::Gem::Param* tabledata) {
  if (Begin(postype, index, tabledata)) Draw(LookOf(*tabledata));
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameTable::UserMark::Param* tabledata) {
  if (!Begin(postype, index, tabledata)) return;
  SlotLook look = SlotLook::Plain("goodsbgSlot_1", "Icon/User/" + tabledata->Icon + ".png");
  look.count = SlotLook::LevelText(1);
  Draw(look);
  kInactiveSpr.Show(GameInfo::Instance().IsUserMark(tabledata->ID));
}

// A badge whose main value isn't known yet has the product index 0 and no row.
void UIItemListSlot::UpdateSlot(ePosType postype, int index, int productIndex,
                                const GameTable::BadgeOpt::Param* tabledata) {
  // Begin stands first in the condition because it must run in every case to reset the slot. With
  // no row and index 0 the code goes on, and Draw turns the empty cell back into a badge with the
  // general icon. With a row the product index makes no difference.
  if (!Begin(postype, index, tabledata) && productIndex != 0) return;
  SlotLook look = SlotLook::Plain("itembgSlot", "Icon/Item/Badge_0.png");
  look.count = SlotLook::LevelText(1);
  Draw(look);
  if (tabledata) kIconSpr->texture = GameSupport::GetBadgeIcon(tabledata);
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameClientTable::Book::Param* weaponbookdata,
                                bool selected) {
  // Both a missing book entry and an entry whose weapon isn't found give no row and so the empty
  // cell. Past Begin, weaponbookdata can't be null, since a row is found only through it.
  const auto* row = weaponbookdata ? Tables::Game().FindWeapon(weaponbookdata->ItemID) : nullptr;
  if (!Begin(postype, index, row)) return;
  _bookdata = weaponbookdata;
  SlotLook look = LookOf(*row);
  // The entry's number in the book takes the place of the count text.
  look.count = Text(eTEXTID::NUMBER_TXT_NOW_NUM, {weaponbookdata->Num});
  Draw(look);
  const auto book = GameInfo::Instance().GetWeaponBookData(row->ID);
  // A weapon without book data counts as not fully grown and is covered, unless
  // TestWeaponMaxWakeView lifts the cover for all.
  const bool fullyGrown = book && book->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV);
  kInactiveSpr.Show(!fullyGrown && !Tables::Battle().TestWeaponMaxWakeView);
  kSelSpr.Show(selected);
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameClientTable::BookMonster::Param* tabledata) {
  if (!Begin(postype, index, tabledata)) return;
  SlotLook look =
      SlotLook::Simple(tabledata->Grade, Text(eTEXTID::GRAY_TEXT_COLOR, {1}), "Icon/Monster/" + tabledata->Icon);
  // Set after Simple, so that it replaces the background chosen there.
  look.background = "itembgSlot";
  Draw(look);
}

// ---- Rewards

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const GameTable::Random::Param& tabledata, bool selected) {
  // The result can be ignored, as the address of a reference isn't null. The slot keeps that
  // address, so the row must live as long as the slot refers to it.
  Begin(postype, index, &tabledata);
  _tablerandomdata = &tabledata;
  ShowReward({tabledata.ProductType, tabledata.ProductIndex, tabledata.ProductValue}, true, selected);
}

void UIItemListSlot::UpdateSlot(ePosType postype, int index, const RewardData& rewarddata, bool selected) {
  Begin(postype, index, &rewarddata);
  // The reward itself isn't kept, so it may be a temporary.
  ShowReward(rewarddata, true, selected);
}

void UIItemListSlot::UpdateSlot(const GameTable::CardDispatchMission::Param& mission) {
  Begin(ePosType::DispatchCard_RewardItem, -1, &mission);
  // Just the address is kept here too; the mission must outlive its use by the slot.
  _dispatchMissionParam = &mission;
  ShowReward({mission.RewardType, mission.RewardIndex, mission.RewardValue}, false, false);
}

void UIItemListSlot::ShowReward(const RewardData& reward, bool covers, bool selected) {
  // Where covers is false, as for a dispatch mission, the cover isn't handed over and stays hidden
  // as Begin left it.
  GameSupport::UpdateSlotByRewardData(reward, *kFrmGradeSpr, *kGradeSpr, *kBGSpr, *kCountLabel, *kIconSpr,
                                      kItemGoodsSpr.get(), nullptr, covers ? kInactiveSpr.get() : nullptr);
  kSelSpr.Show(selected);
}

// ---- Marks

void UIItemListSlot::SetCountLabel(const std::string& text) {
  // SetCountText changes just the label; this also switches on its parent, without which the text
  // could stay unseen.
  if (SceneObject* holder = kCountLabel->object().parent()) holder->SwitchOn(true);
  SetCountText(text);
}

// New and notice share one sprite, so the last call wins: SetActiveNew(false) after
// SetActiveNotice(true) hides the notice as well.
void UIItemListSlot::SetCorner(bool active, const char* sprite) {
  kNewSpr.Show(active);
  if (active) ShowNative(kNewSpr, sprite);
}

void UIItemListSlot::ShowWake(const char* sprite, int wake, Vec3 at) {
  // Nothing needs hiding here, because Init has already switched the mark off.
  if (wake <= 0) return;
  // The number is joined to the name as it is: "itemwake_0" and 2 give "itemwake_02".
  ShowNative(kWakeSpr, sprite + std::to_string(wake));
  kWakeSpr->object().SetLocalPosition(at);
}

void UIItemListSlot::ShowType(int type) {
  kTypeSpr.Show(true);
  kTypeSpr->sprite = "SupporterType_" + std::to_string(type);
}

void UIItemListSlot::SetCardTypeFlag(eSTAGE_CONDI cardCondiType, bool cardContiFlag) {
  kCardTypeSpr.Show(true);
  kCardTypeSpr->sprite = GameSupport::GetCardTypeSpriteName(cardCondiType);
  // Both covers show when the condition isn't met and go when it is, so this also overrides a
  // cover set during the fill.
  for (const Part<AtlasSprite>& cover : {kShortFallSpr, kInactiveSpr}) cover->object().SwitchOn(!cardContiFlag);
}

void UIItemListSlot::SetSortLabelString(const std::string& text) {
  SetCountText("");  // they share a place
  kSortLabel.Show(true);
  kSortLabel->object().SetLocalPosition({0, -36, 0});
  FLocalizeString::SetLabel(kSortLabel, text);
}

// Unlike SetSortLabelString, this leaves the count text alone and puts the label at the origin of
// its parent, so both can be read. A count of 3 shows as "+3".
void UIItemListSlot::SetSortLabelMatCount(int count) {
  kSortLabel.Show(true);
  kSortLabel->object().SetLocalPosition({});
  FLocalizeString::SetLabel(kSortLabel, "+" + std::to_string(count));
}

void UIItemListSlot::SetSortLabel(int skillLevel, int wake, UIItemPanel::eSortType sort) {
  // Hidden first, so that a sort order other than these two shows no label and keeps the count
  // text, such as the level.
  kSortLabel.Show(false);
  if (sort == UIItemPanel::eSortType::Wake) SetSortLabelString("+" + std::to_string(wake));
  if (sort == UIItemPanel::eSortType::SkillLevel)
    SetSortLabelString(Text(eTEXTID::SKILL_LEVEL_TXT_NOW_LV, {skillLevel}));
}

void UIItemListSlot::SetSortLabel(const CardData& card, UIItemPanel::eSortType sort) {
  SetSortLabel(card.SkillLv, card.Wake, sort);
}

void UIItemListSlot::SetSortLabel(const WeaponData& weapon, UIItemPanel::eSortType sort) {
  SetSortLabel(weapon.SkillLv, weapon.Wake, sort);
}

// Gems have no skill level to pass. Any order but Wake is turned into None, otherwise sorting by
// skill level would show a level of 0.
void UIItemListSlot::SetSortLabel(const GemData& gem, UIItemPanel::eSortType sort) {
  const bool byWake = sort == UIItemPanel::eSortType::Wake;
  SetSortLabel(0, gem.Wake, byWake ? sort : UIItemPanel::eSortType::None);
}

// ---- Parts that few things need

SceneObject* UIItemListSlot::CreatePart(Ref<SceneObject>& part, const char* name) {
  // Makes the part once and returns the same one afterwards. If the prefab can't be loaded the
  // result is null, part stays empty and the next call tries again. The Ref owns the object; the
  // returned pointer is just for use.
  if (part) return part.get();
  const auto* prefab =
      ResourceMgr::Instance().LoadFromAssetBundle<ObjectTemplate>("ui", std::string("UI/Prefab/") + name + ".prefab");
  if (!prefab) return nullptr;
  part = CopyAsTemplate(*prefab->root());
  part->HangUnder(&object(), false);
  return part.get();
}

// Accepts null, which stands for a part that wasn't made yet or couldn't be loaded.
static void Show(SceneObject* part, bool shown) {
  if (part) part->SwitchOn(shown);
}

void UIItemListSlot::SetItemListSlotBatch(bool active) {
  // Switching off uses what is there and doesn't create a part just to hide it.
  Show(active ? CreatePart(_itemlistslotbatch, "ItemListSlotBatch") : _itemlistslotbatch.get(), active);
}

void UIItemListSlot::SetItemListSlotGradeEFF(int grade) {
  // Only the top grade has the effect: grade 4 creates or shows it, grade 3 hides it.
  const bool active = grade == kTopGrade;
  Show(active ? CreatePart(_itemlistslotgradeeff, "ItemListSlotGradeEFF") : _itemlistslotgradeeff.get(), active);
}

void UIItemListSlot::SetActiveItemStateUnit(bool active) {
  Show(_itemstateunit.get(), active);
}
