/*
 * Plays an account from its first log-in through mails, stages, growth, shopping and a facility,
 * then opens the same folder again and compares the two states as text. Summary makes that text,
 * and the fixture supplies the folder and a clock moved by hand. A second test measures how much
 * the log on disk grows, to show that a small change writes little even on a large account.
 */
#include <gtest/gtest.h>

#include <sstream>

#include "engine/base/DateTime.h"
#include "engine/services/Preferences.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/StageClearData.h"
#include "game/data/WeaponData.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

// What the account owns, as text.
static std::string Summary(GameInfo& account) {
  // Two accounts count as equal when these texts match, so a field left out here can be lost in a
  // restart unnoticed. Lists are written in their own order, which makes a changed order a
  // difference too.
  std::ostringstream out;
  const UserData& user = account.UserData();
  out << user.NickName << " level " << user.Level << " exp " << user.Exp << " main " << user.MainCharUID << "\ngoods";
  for (std::int64_t goods : user.Goods) out << ' ' << goods;
  for (auto& one : account.CharList()) {
    out << "\ncharacter " << one->CUID << ' ' << one->TableID << ' ' << one->Grade << ' ' << one->Level << ' '
        << one->Exp << ' ' << one->PassviePoint << ' ' << one->EquipWeaponUID << ' ' << one->EquipWeapon2UID << ' '
        << one->EquipCostumeID;
    for (std::int64_t card : one->EquipCard) out << ' ' << card;
    for (PassiveData& skill : one->PassvieList) out << ' ' << skill.SkillID << '/' << skill.SkillLevel;
  }
  for (auto& one : account.WeaponList())
    out << "\nweapon " << one->WeaponUID << ' ' << one->TableID << ' ' << one->Level << ' ' << one->Exp << ' '
        << one->SlotGemUID[0] << ' ' << one->Lock;
  for (auto& one : account.GemList()) out << "\ngem " << one->GemUID << ' ' << one->TableID << ' ' << one->Exp;
  for (auto& one : account.CardList())
    out << "\ncard " << one->CardUID << ' ' << one->TableID << ' ' << one->Exp << ' ' << one->PosKind << ' '
        << one->PosValue << ' ' << one->PosSlot;
  for (auto& one : account.ItemList()) out << "\nitem " << one->ItemUID << ' ' << one->TableID << ' ' << one->Count;
  for (auto& one : account.FacilityList())
    out << "\nfacility " << one->TableID << ' ' << one->Level << ' ' << one->Stats;
  for (auto& one : account.StageClearList()) out << "\nstage " << one->TableID << ' ' << one->GetClearCount();
  for (auto& one : account.CardBookList()) out << "\nbook " << one->TableID << ' ' << one->FavorExp;
  for (auto& one : account.MailList()) out << "\nmail " << one->MailUID << ' ' << one->RemainTime.Text();
  for (std::uint32_t left : account.WeekMissionData().fMissionRemainCntSlot) out << "\nmission " << left;
  out << " taken " << account.WeekMissionData().fMissionRewardFlag;
  return out.str();
}

class PlayThrough : public testing::Test {
 protected:
  PlayThrough() { SetClock(DateTime::Of(2026, 5, 1, 12), {}); }
  // Steps add up, as each starts from the time set so far: 59 minutes and then 1 make the full
  // hour.
  static void Wait(double minutes) { SetClock(DateTime::UtcNow().AddMinutes(minutes), {}); }
  TemporaryFolder folder;
};

// From the first log-in on, by requests alone.
TEST_F(PlayThrough, AnAccountGrowsAndIsThereAgainAfterARestart) {
  // Lives outside the block, because the first account must be destroyed before the second opens
  // the folder, while its text is still needed.
  std::string before;
  {
    OfflineAccount run(folder.path);
    ASSERT_EQ(run.result, 0);
    GameInfo& account = run.info();
    account.Send_ReqAddCharacter(1, run.Answer());
    ASSERT_EQ(run.result, 0);
    account.Send_ReqSetTutorialVal(11, 1, run.Answer());
    ASSERT_EQ(run.result, 0);
    // Held for the whole run: the checks below read levels and experience from this same object
    // after the requests have changed it.
    std::shared_ptr<CharData> heroine = account.GetMainChar();
    ASSERT_TRUE(heroine);

    // The first mails bring cash, tickets and materials.
    std::vector<std::uint64_t> mails;
    // The ids are copied out first, as taking the mails empties the list they come from.
    for (auto& mail : account.MailList()) mails.push_back(mail->MailUID);
    std::int64_t cash = run.Goods(eGOODSTYPE::CASH);
    account.Send_ReqMailTakeProductList(mails, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_EQ(run.Goods(eGOODSTYPE::CASH), cash + 300);
    EXPECT_TRUE(account.MailList().empty());

    // Stages bring the heroine up; ten of them are a mission of the week.
    for (int i = 0; i < 10; ++i) {
      account.Send_ReqStageStart(1, heroine->CUID, 0, run.Answer());
      ASSERT_EQ(run.result, 0);
      account.Send_ReqStageEnd(1, heroine->CUID, 61'000, 10, 3, true, true, true, run.Answer());
      ASSERT_EQ(run.result, 0);
    }
    EXPECT_GT(heroine->Level, 1);
    EXPECT_GT(account.UserData().Level, 1);
    account.Send_ReqRewardWeekMission({0}, run.Answer());
    EXPECT_EQ(run.result, 0);
    // The list was emptied above, so the last mail is one that came since, and the claim just made
    // has to have left one there.
    account.Send_ReqMailTakeProductList({account.MailList().back()->MailUID}, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_EQ(account.RewardList().size(), 1u);
    account.Send_ReqLvUpSkill(heroine->CUID, 1001, run.Answer());
    EXPECT_EQ(run.result, 0);

    // Weapon, gem and card grow and are put on.
    std::shared_ptr<WeaponData> weapon = account.GetWeaponData(heroine->EquipWeaponUID);
    account.Send_ReqLvUpWeapon(weapon->WeaponUID, true, {}, {MatItemData(account.GetItemData(1001), 5)}, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_GT(weapon->Level, 1);
    // First and last must be two different gems, for the one is used up to raise the other.
    std::shared_ptr<GemData> gem = account.GemList().front();
    account.Send_ReqLvUpGem(gem->GemUID, {account.GemList().back()->GemUID}, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_GT(gem->Exp, 0);
    // The gem goes into the first slot, the one slot that Summary writes out.
    account.Send_ReqApplyGemInWeapon(weapon->WeaponUID, {gem->GemUID, 0, 0, 0}, {0, 1, 2, 3}, run.Answer());
    EXPECT_EQ(run.result, 0);
    std::shared_ptr<CardData> card = account.CardList().front();
    account.Send_ReqLvUpCard(card->CardUID, true, {}, {MatItemData(account.GetItemData(1011), 5)}, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_GT(card->Level, 1);
    account.Send_ReqApplyPosCard(card->CardUID, heroine->CUID, 0, run.Answer());
    EXPECT_EQ(run.result, 0);

    // Shopping: materials, and a card or weapon by chance.
    int materials = account.GetItemIDCount(1001);
    account.Send_ReqStorePurchase(202, false, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_EQ(account.GetItemIDCount(1001), materials + 10);
    account.Send_ReqStorePurchase(6, false, run.Answer());
    EXPECT_EQ(run.result, 0);
    // One entry again, although the mission's mail had left one too: rewards do not pile up from
    // request to request.
    EXPECT_EQ(account.RewardList().size(), 1u);

    // Free draws until a weapon comes that she can carry besides the first.
    std::shared_ptr<WeaponData> drawn;
    // Draws are random, so the loop stops at the first fitting weapon and gives up after 1,000.
    // The weapon she already carries also fits her and has to be passed over by its id, or the
    // search would end on it at once.
    for (int i = 0; i < 1000 && !drawn; ++i) {
      account.Send_ReqStorePurchase(1'000'001, true, run.Answer());
      drawn = FirstRecord(account.WeaponList(), [&](const WeaponData& one) {
        return one.WeaponUID != weapon->WeaponUID && one.TableData->CharacterID == heroine->TableID;
      });
    }
    ASSERT_TRUE(drawn);
    account.Send_ReqEquipWeaponChar(heroine->CUID, 0, 0, drawn->WeaponUID, weapon->WeaponUID, 0, 0, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_EQ(heroine->EquipWeaponUID, drawn->WeaponUID);

    // A facility trains her while an hour passes.
    account.Send_ReqFacilityUpgrade(1, run.Answer());
    ASSERT_EQ(run.result, 0);
    account.Send_ReqFacilityOperation(1, heroine->CUID, 1, run.Answer());
    ASSERT_EQ(run.result, 0);
    // One minute short of the hour the request must be refused; the next minute completes it.
    Wait(59);
    account.Send_ReqFacilityComplete(1, 0, run.Answer());
    EXPECT_EQ(run.result, 1);
    Wait(1);
    // Read just before the request that pays, so that the difference is the training alone.
    int exp = heroine->Exp;
    account.Send_ReqFacilityComplete(1, 0, run.Answer());
    EXPECT_EQ(run.result, 0);
    EXPECT_EQ(heroine->Exp, exp + 300);

    EXPECT_FALSE(account.IsProtocolData());
    before = Summary(account);
  }
  OfflineAccount again(folder.path);
  // The clock stands where the first account left it, which matters because the text holds the
  // mails' remaining times. Logging in again must add nothing either, such as a second set of
  // first mails.
  EXPECT_EQ(Summary(again.info()), before);
}

TEST_F(PlayThrough, OnlyWhatChangedReachesTheDisk) {
  OfflineAccount run(folder.path);
  // Gives the bytes that one change of name adds to the write-ahead log. The frame has to run
  // before the wait, and the wait before the second look at the size, or the writing might not be
  // finished. The log must not shrink in between: the sizes are unsigned, and the difference would
  // wrap round to a huge number.
  auto written = [&](const std::string& name) {
    std::uintmax_t before = std::filesystem::file_size(folder.path + "/preferences-wal");
    run.server().Proc_ReqUserSetName(name, run.Answer());
    run.engine.Frame(0.02f);
    Preferences::Wait();
    return std::filesystem::file_size(folder.path + "/preferences-wal") - before;
  };
  // Nothing is written out between these, so the first measured change carries all 300 weapons
  // along with the name.
  for (int i = 0; i < 300; ++i) run.server().AddWeapon(1001);
  // The order counts: "A" takes the waiting weapons with it, and "B" then finds only the name
  // changed.
  std::uintmax_t weapons = written("A"), name = written("B");
  // That is over 333 bytes for each of the 300 weapons. Were the whole account written every time,
  // the second change would pass this mark as well instead of staying under 20,000.
  EXPECT_GT(weapons, 100'000u);
  EXPECT_LT(name, 20'000u);
}
