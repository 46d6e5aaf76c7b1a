/*
 * Plays the equipment screens of the lobby against a test server: weapons, supporters and gems are
 * levelled, awakened, locked and fitted by taps on buttons and cells. A test puts things on the
 * account, opens a popup for one of them by its id, and then checks both the account data and what
 * the screen tells or offers. The handles taken at the start refer to the live records, so a check
 * such as weapon->Exp sees what the server's answer changed. Waits with Seconds let results and
 * closing screens play out before the next tap.
 */
#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/battle/player/AttachObject.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/ui/character/RenderTargetWeapon.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIMessageToastPopup.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/UITutorialPopup.h"
#include "tests/support/LobbyVisit.h"

namespace {

using Param = UIValue::EParamType;

class EquipmentTest : public LobbyVisit {};

TEST_F(EquipmentTest, AHeroinesWeaponRisesByItemsAndOtherWeapons) {
  const auto heroine = run.info().CharList().front();
  const auto weapon = run.info().GetWeaponData(heroine->EquipWeaponUID);
  const auto spare = Weapon(1003), locked = Weapon(1004);
  locked->Lock = true;
  run.server().AddItem(1001, 4);
  UIValue::Instance().SetValue(Param::CharSelUID, heroine->CUID);
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  Seconds(1);
  Tap("CharInfoPanel", "OnClickTab", 1);
  Tap("CharInfoPanel", "OnClick_Slot");
  Tap("WeaponInfoPopup", "OnClick_LevelUpBtn");

  Tap("WeaponLevelUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(Told(), Says(3016));  // nothing is chosen
  // The account holds four of this item, so the fifth tap must add nothing. The prices below are
  // therefore for four.
  for (int unit = 0; unit < 5; ++unit) TapCell("WeaponLevelUpPopup", 0);
  const int price = Tables::Config().WeaponLevelupCostByLevel;  // of each at level 1
  // One gold less than four items cost at level 1, the smallest lack that must be refused. The
  // refusal keeps the choice, so the next try needs no new taps on the cells.
  Gold() = 4 * price - 1;
  Tap("WeaponLevelUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(Told(), Says(100));
  Gold() = 1'000;
  Tap("WeaponLevelUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(weapon->Exp, 400);
  EXPECT_EQ(Gold(), 1'000 - 4 * price);
  EXPECT_EQ(run.info().GetItemIDCount(1001), 0);
  Tap("WeaponLevelUpPopup", "OnClick_CancleBtn");
  EXPECT_TRUE(Screens().IsActiveUI("WeaponLevelUpPopup"));  // it still shows the result
  Seconds(4);

  // Kept before the second rise, because its price depends on the level at which it starts, and
  // the rise itself may change the level.
  const int level = weapon->Level;
  EXPECT_GT(level, 1);
  Tap("WeaponLevelUpPopup", "OnClick_MaterialChangeBtn");
  EXPECT_EQ(Cells("WeaponLevelUpPopup"), 1);  // neither the locked one nor hers
  // The first tap chooses the spare and the second drops it, so the automatic choice that follows
  // starts from nothing.
  TapCell("WeaponLevelUpPopup", 0);
  TapCell("WeaponLevelUpPopup", 0);  // and back
  Tap("WeaponLevelUpPopup", "OnClick_AutoMatBtn");
  Tap("WeaponLevelUpPopup", "OnClick_LevelUpBtn");
  EXPECT_FALSE(run.info().GetWeaponData(spare->WeaponUID));
  EXPECT_EQ(weapon->Exp, 400 + spare->TableData->Exp);
  // The price of a material grows with the weapon's level: four were paid at level 1 and one at
  // the level reached since. Had that been level 3, both rises together would cost (4 + 3) *
  // price.
  EXPECT_EQ(Gold(), 1'000 - (4 + level) * price);
  Seconds(4);
  Tap("WeaponLevelUpPopup", "OnClick_CancleBtn");
  Seconds(0.5f);
  EXPECT_FALSE(Screens().IsActiveUI("WeaponLevelUpPopup"));
}

// Her panel, which shows what she holds, lies behind and is filled anew, too.
TEST_F(EquipmentTest, AWeaponThatRisesStaysInView) {
  const auto heroine = run.info().CharList().front();
  const auto weapon = Weapon(1003);
  run.server().AddItem(1001, 4);
  UIValue::Instance().SetValue(Param::CharSelUID, heroine->CUID);
  Screens().SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
  Seconds(1);
  Tap("CharInfoPanel", "OnClickTab", 1);
  // Joins the names of the models below the weapon render target into one string, so that two
  // views can be compared. It reads the scene anew at each call.
  const auto inView = [] {
    std::string models;
    for (const AttachObject* model : RenderTargetWeapon::Instance().object().BelowAll<AttachObject>())
      models += model->object().name + " ";
    return models;
  };
  const std::string hers = inView();
  Open("WeaponInfoPopup", Param::WeaponUID, weapon->WeaponUID);
  const std::string other = inView();
  // Without this difference the last check would also hold if the view had gone back to her own
  // weapon.
  ASSERT_NE(other, hers);
  Tap("WeaponInfoPopup", "OnClick_LevelUpBtn");
  Tap("WeaponLevelUpPopup", "OnClick_AutoMatBtn");
  Tap("WeaponLevelUpPopup", "OnClick_LevelUpBtn");
  Seconds(4);
  EXPECT_EQ(inView(), other);
}

TEST_F(EquipmentTest, DetailsLockAThingAndKeepWhatIsInUse) {
  const auto heroine = run.info().CharList().front();
  const auto weapon = Weapon(1002);
  Open("WeaponInfoPopup", Param::WeaponUID, weapon->WeaponUID);
  Tap("WeaponInfoPopup", "OnClickToggle", 0);
  EXPECT_TRUE(weapon->Lock);
  EXPECT_EQ(Told(), Says(3050));
  Tap("WeaponInfoPopup", "OnClick_SellBtn");
  EXPECT_EQ(Told(), Says(3057, {Says(1069)}));
  Tap("WeaponInfoPopup", "OnClick_BackBtn");
  Seconds(0.5f);

  // The list that she chooses from marks it.
  const FComponent* choice = Open("CharWeaponSeletePopup", Param::CharSelUID, heroine->CUID);
  // Finds the slot by the weapon it holds and reads whether its lock sprite is live. It also gives
  // false when no slot holds the weapon, so the check for true has to come first to prove that the
  // slot is there.
  const auto isMarked = [&] {
    for (const UIItemListSlot* slot : choice->object().BelowAll<UIItemListSlot>())
      if (slot->weapondata() == weapon) return slot->kLockSpr->Live();
    return false;
  };
  EXPECT_TRUE(isMarked());
  Open("WeaponInfoPopup", Param::WeaponUID, weapon->WeaponUID);
  // The list is still open beneath the details, and its slot must lose the mark without the list
  // being opened again.
  Tap("WeaponInfoPopup", "OnClickToggle", 1);
  EXPECT_FALSE(isMarked());
  Tap("WeaponInfoPopup", "OnClick_BackBtn");
  Seconds(0.5f);
  Screens().HideUI("CharWeaponSeletePopup", false);

  Open("WeaponInfoPopup", Param::WeaponUID, heroine->EquipWeaponUID);
  Tap("WeaponInfoPopup", "OnClick_SellBtn");
  EXPECT_EQ(Told(), Says(3025, {Says(1069)}));
  Tap("WeaponInfoPopup", "OnClick_EquipBtn");  // to her who holds it
  Seconds(1);
  EXPECT_EQ(Screens().PanelType(), LobbyUIManager::ePANELTYPE::CHARINFO);

  // A UID of -1 names no weapon on the account, so the popup needs the table id to know what to
  // show. It has to be set before the popup opens.
  UIValue::Instance().SetValue(Param::WeaponTableID, 1004);
  Open("WeaponInfoPopup", Param::WeaponUID, -1);  // as rewards show it
  // A weapon that nobody holds yet can be looked at, but not sold, raised, fitted with gems or
  // equipped.
  for (const char* button : {"OnClick_SellBtn", "OnClick_LevelUpBtn", "OnClick_GemChangeBtn", "OnClick_EquipBtn"})
    EXPECT_FALSE(Offers("WeaponInfoPopup", button)) << button;
}

TEST_F(EquipmentTest, ASupporterRisesToItsHighestLevelAndNoFurther) {
  const auto card = Card(4), same = Card(4);
  const int highest = GameSupport::GetMaxLevelCard(*card);
  run.server().AddItem(1014, 20);  // far too much
  const FComponent* details = Open("CardInfoPopup", Param::CardUID, card->CardUID);
  const SceneObject* picture = details->object().Child("Root/Left/Picture");
  Tap("CardInfoPopup", "OnClick_CardBtn");
  EXPECT_GT(picture->local().scale.x, 1);
  Tap("CardInfoPopup", "OnClick_BackBtn");
  Seconds(0.5f);
  // The picture was found before the popup closed and is read again after it reopens, which works
  // because the same object is shown once more. Its enlarged scale would therefore stay unless the
  // popup set it back.
  Open("CardInfoPopup", Param::CardUID, card->CardUID);
  EXPECT_EQ(picture->local().scale.x, 1);
  Tap("CardInfoPopup", "OnClick_LevelUpBtn");
  Tap("CardLevelUpPopup", "OnClick_MaterialChangeBtn");
  EXPECT_EQ(Cells("CardLevelUpPopup"), 0);  // one of its own kind raises its skill
  // The button switches between items and supporters. This second tap returns to the items, from
  // which the automatic choice then takes.
  Tap("CardLevelUpPopup", "OnClick_MaterialChangeBtn");
  Tap("CardLevelUpPopup", "OnClick_AutoMatBtn");
  Tap("CardLevelUpPopup", "OnClick_LevelUpBtn");
  Seconds(4);
  EXPECT_EQ(card->Level, highest);
  // More than 10 of the 20 remain, so the highest level takes fewer than 10 and the automatic
  // choice has to stop there.
  EXPECT_GT(run.info().GetItemIDCount(1014), 10);  // no more than it took
  EXPECT_FALSE(Screens().IsActiveUI("CardLevelUpPopup"));
  EXPECT_FALSE(Offers("CardInfoPopup", "OnClick_LevelUpBtn"));
  EXPECT_TRUE(Offers("CardInfoPopup", "OnClick_GradeUpBtn"));
}

TEST_F(EquipmentTest, AGemRisesByOthersThatAreInNoWeapon) {
  const auto weapon = Weapon(1003);
  const auto gem = Gem(122), same = Gem(122), fitted = Gem(111);
  // The slot is written directly and before the popup opens, so the list of materials is built
  // with this gem already in use. Of the three gems it may then offer just one: neither the gem
  // that rises nor the fitted one.
  weapon->SlotGemUID[0] = fitted->GemUID;
  Open("GemInfoPopup", Param::GemUID, gem->GemUID);
  Tap("GemInfoPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(Cells("GemLevelUpPopup"), 1);
  TapCell("GemLevelUpPopup", 0);
  const std::int64_t before = Gold();
  Tap("GemLevelUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(gem->Exp, same->TableData->Exp);
  EXPECT_EQ(Gold(), before - 200);  // by its grade
  EXPECT_FALSE(run.info().GetGemData(same->GemUID));
  Seconds(4);
  Tap("GemLevelUpPopup", "OnClick_BackBtn");
  Tap("GemInfoPopup", "OnClick_BackBtn");
  Seconds(0.5f);

  Open("GemInfoPopup", Param::GemUID, fitted->GemUID);
  Tap("GemInfoPopup", "OnClick_SellBtn");
  EXPECT_EQ(Told(), Says(3025, {Says(1070)}));
  Tap("GemInfoPopup", "OnClick_EquipBtn");
  Seconds(0.5f);
  EXPECT_TRUE(Screens().IsActiveUI("WeaponInfoPopup"));
}

TEST_F(EquipmentTest, GemsGoIntoAWeaponsSlotsAndOnlyApplyKeepsThem) {
  const auto weapon = Weapon(1003);
  const auto weak = Gem(111), strong = Gem(222);
  Open("WeaponInfoPopup", Param::WeaponUID, weapon->WeaponUID);
  Tap("WeaponInfoPopup", "OnClick_GemChangeBtn", 0);
  // Slot 0 is selected last, so it is the current one when the automatic fitting starts.
  for (const int slot : {1, 0}) Tap("WeaponGemSeletePopup", "OnClick_SeleteBtn", slot);
  Tap("WeaponGemSeletePopup", "OnClick_GemAutoEpuipBtn");
  // The popup writes its trial straight into the weapon's own slots. Leaving by the back button
  // has to restore what was there, here 0 for an empty slot.
  EXPECT_EQ(weapon->SlotGemUID[0], strong->GemUID);
  Tap("WeaponGemSeletePopup", "OnClick_BackBtn");
  Seconds(0.5f);
  EXPECT_EQ(weapon->SlotGemUID[0], 0);

  Tap("WeaponInfoPopup", "OnClick_GemChangeBtn", 0);
  // Both taps are meant for slot 0, and the second gem takes the place of the first instead of
  // going to another slot. Since weak is what remains, the result also differs from what the
  // automatic fitting chose before.
  TapCell("WeaponGemSeletePopup", 0);
  TapCell("WeaponGemSeletePopup", 1);  // in its place
  Tap("WeaponGemSeletePopup", "OnClick_ChangeBtn");
  Seconds(0.5f);
  EXPECT_FALSE(Screens().IsActiveUI("WeaponGemSeletePopup"));
  EXPECT_EQ(weapon->SlotGemUID, (std::array<std::int64_t, 4>{weak->GemUID, 0, 0, 0}));
  Tap("WeaponInfoPopup", "OnClick_GemChangeBtn", 2);
  EXPECT_EQ(Told(), Says(3114));  // not yet

  Tap("WeaponInfoPopup", "OnClick_GemChangeBtn", 0);
  Tap("WeaponGemSeletePopup", "OnClick_GemRemoveBtn");
  // Hiding the popup from outside goes past both its apply and its back button. The gem removed on
  // trial must return all the same.
  Screens().HideUI("WeaponGemSeletePopup", false);  // as when another panel opens
  EXPECT_EQ(weapon->SlotGemUID[0], weak->GemUID);
}

TEST_F(EquipmentTest, AFullyAwakenedWeaponHasFourSocketsAndNoMore) {
  const auto weapon = Weapon(1004);
  weapon->Wake = GameSupport::GetWeaponMaxWake(*weapon);
  // Index 3 is the last of the array's four places. It is filled beforehand, so the popup has to
  // cope with a gem in the last socket as well as open for it.
  weapon->SlotGemUID[3] = Gem(111)->GemUID;
  Open("WeaponInfoPopup", Param::WeaponUID, weapon->WeaponUID);
  Tap("WeaponInfoPopup", "OnClick_GemChangeBtn", 3);
  EXPECT_TRUE(Screens().IsActiveUI("WeaponGemSeletePopup"));
}

TEST_F(EquipmentTest, AWeaponAwakensForItemsAndGold) {
  const auto weapon = Weapon(1003);
  weapon->Level = GameSupport::GetWeaponMaxLevel(*weapon);
  // The cost is looked up for wake 0, the stage the weapon starts from. The first attempt is made
  // without the items and must be refused, and the second follows once they are given.
  const auto* cost = CostAt(weapon->TableData->WakeReqGroup, 0);
  Open("WeaponInfoPopup", Param::WeaponUID, weapon->WeaponUID);
  Tap("WeaponInfoPopup", "OnClick_GradeUpBtn");
  Tap("WeaponGradeUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(Told(), Says(3003));
  Tap("WeaponGradeUpPopup", "OnClick_CancleBtn");
  Seconds(0.5f);

  GiveItems(*cost);
  // Read after the gift, so that the difference below is what the awakening alone took.
  const std::int64_t before = Gold();
  Tap("WeaponInfoPopup", "OnClick_GradeUpBtn");
  Tap("WeaponGradeUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(weapon->Wake, 1);
  EXPECT_EQ(weapon->Level, 1);
  EXPECT_EQ(Gold(), before - cost->Gold);
  Seconds(2);
  EXPECT_FALSE(Screens().IsActiveUI("WeaponGradeUpPopup"));
  Tap("ResultWeaponGradeUpPopup", "OnClick_ConfirmBtn");
  Seconds(0.5f);
  EXPECT_TRUE(Offers("WeaponInfoPopup", "OnClick_LevelUpBtn"));  // from the beginning, and further
}

TEST_F(EquipmentTest, AnAwakenedGemHasAnOptionThatCanBeRolledAnew) {
  const auto gem = Gem(222);
  Open("GemInfoPopup", Param::GemUID, gem->GemUID);
  gem->Level = GameSupport::GetGemMaxLevel();
  // The level was changed after the popup had been filled, so it must be filled again before its
  // awakening button is used.
  Screens().Renewal("GemInfoPopup");
  GiveItems(*CostAt(gem->TableData->WakeReqGroup, 0));
  Tap("GemInfoPopup", "OnClick_GradeUpBtn");
  Tap("GemGradeUpPopup", "OnClick_LevelUpBtn");
  Seconds(3);
  Tap("ResultGemGradeUpPopup", "OnClick_ConfirmBtn");
  Seconds(0.5f);
  EXPECT_EQ(gem->Wake, 1);
  const int first = gem->RandOptID[0], value = gem->RandOptValue[0];
  EXPECT_NE(first, -1);

  const auto* cost = Tables::Game().FindItemReqList(gem->TableData->OptResetReqGroup);
  // Two rolls follow, one whose result is declined and one whose result is taken, and each is paid
  // for in full.
  GiveItems(*cost);
  GiveItems(*cost);
  Tap("GemInfoPopup", "OnClick_OptChangeBtn");
  Tap("GemOptChangePopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(Told(), Says(3139));
  Tap("GemOptChangePopup", "OnClick_OptBtn", 1);
  EXPECT_EQ(Told(), Says(3140));
  Tap("GemOptChangePopup", "OnClick_OptBtn", 0);
  Tap("GemOptChangePopup", "OnClick_LevelUpBtn");
  Seconds(3);
  // A finished roll waits in TempOptID and TempOptValue until the player decides between old and
  // new. Until then no other option may be chosen.
  Tap("GemOptChangePopup", "OnClick_OptBtn", 0);
  EXPECT_EQ(Told(), Says(3138));
  Tap("GemOptChangePopup", "OnClick_NowSeletBtn");
  EXPECT_EQ(std::pair(gem->RandOptID[0], gem->RandOptValue[0]), std::pair(first, value));

  // Option 0 is still selected after the decision, so the second roll needs no tap on it.
  Tap("GemOptChangePopup", "OnClick_LevelUpBtn");
  Seconds(3);
  // Copied before the new option is taken, so the comparison does not depend on the temporary
  // fields keeping their values afterwards.
  const std::pair rolled(gem->TempOptID, gem->TempOptValue);
  Tap("GemOptChangePopup", "OnClick_NextSeletBtn");
  EXPECT_EQ(std::pair(gem->RandOptID[0], gem->RandOptValue[0]), rolled);
}

TEST_F(EquipmentTest, ASkillRisesByAnotherOfTheKindOrAnItem) {
  const auto card = Card(4), other = Card(4);
  // A supporter that is used up gives its whole skill level: 1 + 2 = 3. With both at 1 the result
  // could not be told from a plain rise by one.
  other->SkillLv = 2;
  Open("CardInfoPopup", Param::CardUID, card->CardUID);
  Tap("CardInfoPopup", "OnClick_SkillLevelUpBtn");
  EXPECT_FALSE(Offers("CardSkillLevelUpPopup", "OnClick_LevelUpBtn"));  // nothing is chosen
  TapCell("CardSkillLevelUpPopup", 0);
  const std::int64_t before = Gold();
  Tap("CardSkillLevelUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(card->SkillLv, 3);
  // The price is counted for one material, although the skill rises by two levels.
  EXPECT_EQ(Gold(), before - GameSupport::GetCardSkillLevelUpCost(*card, 1));
  EXPECT_FALSE(run.info().GetCardData(other->CardUID));
  Seconds(3);
  Tap("ResultCardSkillLevelUpPopup", "OnClick_ConfirmBtn");
  EXPECT_EQ(Cells("CardSkillLevelUpPopup"), 0);
  Tap("CardSkillLevelUpPopup", "OnClick_BackBtn");
  Seconds(0.5f);
  Tap("CardInfoPopup", "OnClick_SkillLevelUpBtn");
  EXPECT_EQ(Told(), Says(3125));

  const auto weapon = Weapon(1002);
  run.server().AddItem(1042, 1);
  Open("WeaponInfoPopup", Param::WeaponUID, weapon->WeaponUID);
  Tap("WeaponInfoPopup", "OnClick_SkillLevelUpBtn");
  TapCell("WeaponSkillLevelUpPopup", 0);
  Tap("WeaponSkillLevelUpPopup", "OnClick_LevelUpBtn");
  EXPECT_EQ(weapon->SkillLv, 2);
  EXPECT_EQ(run.info().GetItemIDCount(1042), 0);
}

// No time passes between the rise and the way back, so the details must be filled anew even when
// the result is left before it has played out. Both skills start at 1, hence the label for level
// 2.
TEST_F(EquipmentTest, DetailsShowARisenSkillToWhoeverLeavesAtOnce) {
  const auto card = Card(4), other = Card(4);
  const FComponent* details = Open("CardInfoPopup", Param::CardUID, card->CardUID);
  Tap("CardInfoPopup", "OnClick_SkillLevelUpBtn");
  TapCell("CardSkillLevelUpPopup", 0);
  Tap("CardSkillLevelUpPopup", "OnClick_LevelUpBtn");
  Tap("ResultCardSkillLevelUpPopup", "OnClick_ConfirmBtn");
  Tap("CardSkillLevelUpPopup", "OnClick_BackBtn");
  Seconds(3);
  const std::string level =
      GameSupport::GetLevelText(+eTEXTID::SKILL_LEVEL_TXT_NOW_LV, 2, GameSupport::GetMaxSkillLevelCard(), false, false);
  const auto labels = details->object().BelowAll<TextLabel>();
  EXPECT_TRUE(std::ranges::any_of(labels, [&](const TextLabel* label) { return label->text == level; }));
}

// Follows a lesson as a player would, by tapping where it points until it closes. The supporter is
// equipped and the items are given before the lesson starts, so that its steps have something to
// work on.
TEST_F(EquipmentTest, ALessonLeadsThroughASupportersRise) {
  const auto card = Card(4);
  run.info().GetMainChar()->EquipCard[0] = card->CardUID;
  run.server().AddItem(1011, 12);
  AppMgr::Instance().configData->_Tutorial = true;
  run.info().UserData().SetTutorial(+eTutorialState::TUTORIAL_STATE_CardLevelUp, 1);
  GameSupport::ShowTutorial();
  Seconds(1);
  int last = 0;
  // The bound keeps a lesson that does not move on from hanging the test. Such a lesson fails at
  // the check of the last row instead.
  for (int tries = 0; tries < 40; ++tries) {
    auto* lesson = Screens().GetActiveUI<UITutorialPopup>("TutorialPopup");
    if (!lesson || !lesson->TutorialData()) break;
    const auto* row = lesson->TutorialData();
    FComponent* taught = row->Mask ? Screens().GetActiveUI(row->Popup) : nullptr;
    // A row with a mask points at a named object in a popup, and that object has to exist when the
    // row is shown. A row met twice running passes, since the first tap may already have removed
    // its target.
    const bool lit = !row->Mask || last == row->ID || (taught && taught->object().Child(row->PopupObject));
    EXPECT_TRUE(lit) << row->ID;
    last = row->ID;
    // Hand::Tap returns an empty string when the tap went through. Any other answer means that the
    // mask's button could not be tapped, and the background gets the tap instead.
    if (!Hand::Tap(lesson->object(), "OnClickMaskBtn").empty()) Hand::Tap(lesson->object(), "OnClickBG");
    Seconds(1);
  }
  EXPECT_EQ(last, 115);  // that of the mail, with which lessons end
  EXPECT_GT(card->Level, 1);
}

}  // namespace
