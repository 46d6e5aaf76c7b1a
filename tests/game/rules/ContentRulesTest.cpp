/*
 * These tests run GameSupport's rules on stages, prices, space, facilities, missions, rewards and
 * banners against the sample tables. A test puts the player's state into GameInfo, asks a rule,
 * and then reads the returned value, the toast text or the parameters left in UIValue. GameInfo
 * and UIValue are shared objects, so steps within a test build on one another and several checks
 * depend on what an earlier line added. Some tests also replace the configuration or set the clock
 * before they ask.
 */
#include "engine/base/DateTime.h"
#include "engine/services/Preferences.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/ItemData.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIMessageToastPopup.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/ScreenStage.h"

// Rules over the sample content, in a lobby that shows what they tell the player.
class ContentRules : public ScreenStage {
 protected:
  // UIValue is shared by the whole process, so parameters are dropped before each test. The toast
  // is created here because Told reads its label and would otherwise answer "no toast".
  ContentRules() : info(GameInfo::Instance()) {
    UIValue::Instance().ClearParameter();
    manager->GetUI("MessageToastPopup");
  }
  // Clears are added to those already there, so later calls in a test extend the progress of
  // earlier ones.
  void Clear(std::initializer_list<int> stages) {
    for (int id : stages) info.StageClearList().push_back(std::make_shared<StageClearData>(id));
  }
  void GiveEvent(int id) { info.EventSetDataList().push_back(std::make_shared<EventSetData>(id)); }
  // Reading the message also blanks it, so each toast is seen once. A later call can't mistake an
  // old message for a new one.
  std::string Told() {
    auto* toast = MessageToastPopup::GetMessageToastPopup();
    if (!toast) return "no toast";
    std::string text = toast->kTextLabel->text;
    toast->kTextLabel->SetText("");
    return text;
  }
  // The fallback -1 marks a parameter that nobody has set, which is how the tests see that a move
  // was refused.
  static int Value(UIValue::EParamType key) { return UIValue::Instance().GetValueOr(key, -1); }

  GameInfo& info;
};

using Key = UIValue::EParamType;

TEST_F(ContentRules, TheNextStageFollowsTheLastPlayedOrTheHighestCleared) {
  const auto story = [] { return GameSupport::GetStorySuitableStageID(eSTAGETYPE::STAGE_MAIN_STORY); };
  // With nothing cleared and nothing played, the story begins at its first stage.
  EXPECT_EQ(story(), 1);
  EXPECT_TRUE(GameSupport::IsMainStoryChapter(1, 1, eSTAGETYPE::STAGE_MAIN_STORY, 0));
  EXPECT_FALSE(GameSupport::IsMainStoryChapterSection(1, 3, 1, eSTAGETYPE::STAGE_MAIN_STORY, 0));
  Clear({1, 2, 3});
  EXPECT_EQ(story(), 4);
  EXPECT_TRUE(GameSupport::IsMainStoryChapterSection(1, 3, 1, eSTAGETYPE::STAGE_MAIN_STORY, 0));
  std::vector<bool> open;
  GameSupport::GetIsChapterSectionDifficultylist(1, 1, open, eSTAGETYPE::STAGE_MAIN_STORY, 0);
  EXPECT_EQ(open, (std::vector{true, false, false}));  // the harder ones wait for its end

  UIValue::Instance().SetValue(Key::LastPlayStageID, 1);
  EXPECT_EQ(story(), 1);  // what follows it is cleared already
  UIValue::Instance().SetValue(Key::LastPlayStageID, 3);
  EXPECT_EQ(story(), 4);
  // Stage 5 isn't cleared itself, so it is offered again instead of the one after it.
  UIValue::Instance().SetValue(Key::LastPlayStageID, 5);
  EXPECT_EQ(story(), 5);

  // The last played stage is forgotten so that the event part starts without it.
  UIValue::Instance().ClearParameter();
  EXPECT_EQ(GameSupport::GetEventSuitableStageID(1), -1);
  GiveEvent(1);
  // Holding the event isn't enough for a suggestion here. Only after its first two stages are
  // cleared does the third come up.
  EXPECT_EQ(GameSupport::GetEventSuitableStageID(1), -1);
  Clear({70001, 70002});
  EXPECT_EQ(GameSupport::GetEventSuitableStageID(1), 70003);
  // This marks the missions of the clears present now. Those added afterwards start without marks,
  // so the event stays incomplete until the same loop runs a second time.
  for (const auto& cleared : info.StageClearList()) cleared->Mission = {1, 2, 3};
  EXPECT_FALSE(GameSupport::IsAllEventMissionClear(1));
  Clear({70003, 70101, 70102, 70103, 70201, 70202, 70203});
  EXPECT_FALSE(GameSupport::IsAllEventMissionClear(1));
  for (const auto& cleared : info.StageClearList()) cleared->Mission = {1, 2, 3};
  EXPECT_TRUE(GameSupport::IsAllEventMissionClear(1));
}

TEST_F(ContentRules, GoodsAndSpaceAreCheckedAndPricesRoundedUp) {
  StoreSaleData sale;
  struct Case {
    int price, rate, result;
  };
  // Inexact results go up, so 1 less 30 percent still costs 1 and 50 less 99 percent costs 1. The
  // table also fixes 100 less 30 at 71 and 10 less 30 at 8, so a plain integer formula giving 70
  // and 7 would fail. Only a full discount reaches 0.
  for (const Case& c : {Case{100, 0, 100}, Case{100, 50, 50}, Case{100, 30, 71}, Case{10, 30, 8}, Case{1, 30, 1},
                        Case{50, 99, 1}, Case{50, 100, 0}}) {
    sale.DiscountRate = c.rate;
    EXPECT_EQ(GameSupport::GetDiscountPrice(c.price, &sale), c.result) << c.price << " less " << c.rate;
  }

  // Having exactly the price is enough, and one more fails and leaves a toast.
  info.UserData().Goods[0] = 500;
  EXPECT_TRUE(GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, 500));
  EXPECT_FALSE(GameSupport::IsCheckGoods(eGOODSTYPE::GOLD, 501));
  EXPECT_EQ(Told(), "Not enough gold.");

  // What costs real money isn't paid for in goods.
  EXPECT_FALSE(GameSupport::IsCheckGoods(*Tables::Game().FindStore(2010)));

  // Only the first stack pays for a product, and event items take no space.
  GameTable::Store::Param product;
  product.PurchaseType = +eREWARDTYPE::ITEM, product.PurchaseIndex = 1001, product.PurchaseValue = 10;
  for (int i = 0; i < 2; ++i) info.ItemList().push_back(std::make_shared<ItemData>(i + 1, 1001));
  // The stacks hold 105 together, but the first has only 5 of the 10 needed, so the purchase is
  // refused.
  info.ItemList()[0]->Count = 5, info.ItemList()[1]->Count = 100;
  EXPECT_FALSE(GameSupport::IsCheckGoods(product));
  // Half price lowers the need from 10 to 5, which the first stack can just cover.
  sale.DiscountRate = 50, sale.LimitType = 1, sale.LimitValue = 1;
  info.ServerData().StoreSaleList = {std::make_shared<StoreSaleData>(sale)};
  EXPECT_TRUE(GameSupport::IsCheckGoods(product));
  info.ServerData().StoreSaleList.clear();
  // The refusal before the sale left this message, and the successful check in between didn't
  // replace it.
  EXPECT_NE(Told().find("Small Whetstone"), std::string::npos);
  info.ItemList().push_back(std::make_shared<ItemData>(3, 3001));
  // The two stacks of item 1001 count, and the event item 3001 just added doesn't.
  EXPECT_EQ(GameSupport::GetInvenCount(), 2);
  info.UserData().ItemSlotCnt = 3;
  EXPECT_TRUE(GameSupport::IsCheckInven());
  // Resizing fills the list with empty pointers, so counting space must go by the list's size and
  // not look into the cards. Together with the two items this exceeds even the highest slot count.
  info.CardList().resize(Tables::Config().MaxItemSlotCount);
  info.UserData().ItemSlotCnt = Tables::Config().MaxItemSlotCount;
  EXPECT_FALSE(GameSupport::IsCheckInven());
  EXPECT_EQ(Told(), "Your inventory is full.");
}

TEST_F(ContentRules, FacilitiesWorkFasterWithACard) {
  GameConfig config;
  // Both lists are indexed by the card's grade, here 2. The time saved is the base plus the ratio
  // for each card level: 5 + 1.5 × 10 = 20 percent, and 3,600 less 20 percent is 2,880.
  config.FacilityCardGradeSubTimeRatio = {0, 0, 1.5f};
  config.FacilityCardGradeBaseSubTimeRatio = {0, 0, 5};
  Tables::SetConfig(config);
  GameTable::Facility::Param row;
  row.EffectType = "FAC_CHAR_EXP", row.EffectValue = 100, row.Time = 3'600;
  GameTable::Card::Param kind;
  // The effect grows with the skill level, counted from the first: 5 + 1 × (6 − 1) = 10 percent,
  // which turns 100 into 110 when the card is included.
  kind.Grade = 2, kind.SptSvrOptType = "SptSvrOpt_FacCharExpRateUp", kind.SptSvrOptValue = 5,
  kind.SptSvrOptIncValue = 1;
  FacilityData facility;
  facility.TableData = &row, facility.Level = 1, facility.Selete = -1;
  EXPECT_EQ(GameSupport::GetFacilityTime(facility, 1), 3'600);
  auto card = std::make_shared<CardData>(9, 0);
  card->TableData = &kind, card->Level = 10, card->SkillLv = 6;
  info.CardList().push_back(card);
  // The facility finds its card by UID in the account's list, so the card had to be added there
  // first.
  facility.EquipCardUID = 9;
  EXPECT_NEAR(GameSupport::GetFacilityTime(facility, 1), 2'880, 0.01f);
  EXPECT_EQ(GameSupport::GetFacilityEffectValue(facility, true), 110);
  EXPECT_EQ(GameSupport::GetFacilityEffectValue(facility, false), 100);
  // The facility points at this row, so the change takes effect at once. The card's option no
  // longer fits the work and adds nothing.
  row.EffectType = "FAC_CHAR_SP";
  EXPECT_EQ(GameSupport::GetFacilitySptOptValRate(facility, *card), 0);

  const int minutes =
      Tables::Game().FindItem(GameSupport::GetFacilitySpeedItemTableID())->Value;  // that one item takes off
  SetClock(DateTime::Of(2026, 5, 1, 12), {});
  // The remaining time is stored as the moment of completion. Exactly two items' worth needs two,
  // and a single minute more needs a third.
  facility.RemainTime = GameSupport::GetCurrentServerTime().AddMinutes(2 * minutes);
  EXPECT_EQ(GameSupport::GetFacilityNeedSpeedItem(facility), 2);
  facility.RemainTime = facility.RemainTime.AddMinutes(1);
  EXPECT_EQ(GameSupport::GetFacilityNeedSpeedItem(facility), 3);
}

TEST_F(ContentRules, MissionsAndEventsTellWhatWaits) {
  info.WeekMissionData().fMissionRewardFlag = 0b111;
  info.WeekMissionData().fMissionRemainCntSlot = {0, 0, 0, 0, 0, 1, 1};
  EXPECT_EQ(GameSupport::GetPossibleReciveMissionRewardCount(), 3);
  // Upper and lower case don't matter in mission names, and the bare beginning of a name matches
  // none and gives 0.
  EXPECT_EQ(GameSupport::CompareMissionString("wm_con_DAILYlogin"), 6);
  EXPECT_EQ(GameSupport::CompareMissionString("WM_Con"), 0);

  GiveEvent(1);  // 2026 to 2035, its stages close a week before its end
  struct Case {
    DateTime now;
    int state;
  };
  // The states run from -1 before the event over 2 while its stages are open and 1 in its closing
  // week to -2 after its end. An unknown event gives 0, as checked below.
  for (const Case& c : {Case{DateTime::Of(2025, 12, 1), -1}, Case{DateTime::Of(2030, 1, 1), 2},
                        Case{DateTime::Of(2035, 12, 28), 1}, Case{DateTime::Of(2036, 2, 1), -2}}) {
    SetClock(c.now, {});
    EXPECT_EQ(GameSupport::GetJoinEventState(1), c.state);
  }
  EXPECT_EQ(GameSupport::GetJoinEventState(99), 0);

  // Only ninety minutes lie between the two moments, but midnight does too, so the bonus counts by
  // calendar day and not by elapsed hours.
  SetClock(DateTime::Of(2026, 5, 2, 0, 30), {});
  info.UserData().LoginBonusRecentDate = DateTime::Of(2026, 5, 1, 23);
  EXPECT_TRUE(GameSupport::IsPossibleLoginBonus());
  info.UserData().LoginBonusRecentDate = DateTime::Of(2026, 5, 2);
  EXPECT_FALSE(GameSupport::IsPossibleLoginBonus());

  // Offline the day is the device's: here it is still 20:00 of the first.
  SetClock(DateTime::Of(2026, 5, 2, 1), TimeSpan::Seconds(-5 * 3'600));
  info.DoInitGame(false);
  // By the server's clock this would be yesterday and a bonus would be due. On the device both
  // moments fall on the first, so none is.
  info.UserData().LoginBonusRecentDate = DateTime::Of(2026, 5, 1, 19);
  EXPECT_FALSE(GameSupport::IsPossibleLoginBonus());
}

TEST_F(ContentRules, ASlotShowsAnyReward) {
  SceneObject* slot = NewObject("Slot", root);
  // The argument is a null pointer used only to carry the type. Each part gets its own object,
  // because the slot switches them on and off separately.
  auto widget = [slot]<class T>(T*) { return NewObject("Part", slot)->Attach<T>(); };
  AtlasSprite *none = nullptr, *frame = widget(none), *grade = widget(none), *back = widget(none), *icon = widget(none),
              *inactive = widget(none);
  auto* count = widget(static_cast<TextLabel*>(nullptr));
  auto* texture = widget(static_cast<TextureView*>(nullptr));
  auto show = [&](RewardData reward) {
    GameSupport::UpdateSlotByRewardData(reward, *frame, *grade, *back, *count, *texture, icon, nullptr, inactive);
  };
  show({+eREWARDTYPE::WEAPON, 1001, 1});
  EXPECT_EQ(frame->sprite, "itemfrm_weapon_1");
  EXPECT_EQ(grade->sprite, "itemgrade_S_1");
  EXPECT_TRUE(grade->object().ownSwitch() && texture->object().ownSwitch() && !icon->object().ownSwitch());
  // Goods are drawn from the atlas icon and carry no grade, so the texture and the grade left by
  // the weapon must be switched off again.
  show({+eREWARDTYPE::GOODS, +eGOODSTYPE::AP, 1'500});
  EXPECT_EQ(icon->sprite, "Goods_Ticket");
  EXPECT_EQ(count->text, "1,500");
  EXPECT_TRUE(icon->object().ownSwitch() && !texture->object().ownSwitch() && !grade->object().ownSwitch());
  show({+eREWARDTYPE::COSTUME, 1002, 1});
  EXPECT_TRUE(inactive->object().ownSwitch());  // its character is missing
  // An unknown item still shows its frame, and the mark set by the costume before it has to go
  // away.
  show({+eREWARDTYPE::ITEM, 999'999, 1});
  EXPECT_TRUE(frame->object().ownSwitch() && !inactive->object().ownSwitch());

  EXPECT_EQ(GameSupport::GetProductName({+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 1'000}), "1,000 Gold");
  EXPECT_EQ(GameSupport::GetProductName({+eREWARDTYPE::ITEM, 1001, 5}), "Small Whetstone x5");
  EXPECT_EQ(GameSupport::GetGoodsIconName(eGOODSTYPE::GOLD, true), "Goods_Gold_s");
  // COUNT is no kind of goods, so it has no icon name.
  EXPECT_EQ(GameSupport::GetGoodsIconName(eGOODSTYPE::COUNT, true), "");
}

TEST_F(ContentRules, DatesShowTheirTimeInTwoDigits) {
  const std::string date = GameSupport::GetDateTimeFullString(DateTime::Of(2026, 5, 1, 9, 5));
  // Only the end is compared, which leaves the form of the date free.
  EXPECT_TRUE(date.ends_with("09:05")) << date;
}

TEST_F(ContentRules, BannersLeadOnlyWhereThePlayerMayGo) {
  // The kind of target must be written in capitals, otherwise nothing happens. Tabs are counted
  // from 1 in the banner and from 0 in the parameter, so "3" becomes 2.
  GameSupport::MoveUI("uipanel", "STORE", "3", "");
  EXPECT_EQ(Value(Key::StoreTab), -1);
  GameSupport::MoveUI("UIPANEL", "STORE", "3", "");
  EXPECT_EQ(Value(Key::StoreTab), 2);

  GameSupport::MoveUI("UIPANEL", "DAILY", "60011", "");
  EXPECT_EQ(Told(), "Opens after chapter 1.");
  EXPECT_EQ(Value(Key::StageID), -1);
  // Clearing the four stages opens the daily stages in general, yet 60012 is still refused, now
  // with a different message.
  Clear({1, 2, 3, 4});
  GameSupport::MoveUI("UIPANEL", "DAILY", "60012", "");
  EXPECT_EQ(Told(), "This stage isn't open yet.");
  GameSupport::MoveUI("UIPANEL", "DAILY", "60011", "");
  EXPECT_EQ(Value(Key::StageID), 60011);
  GameSupport::MoveUI("UIPANEL", "STORY", "", "");
  // No stage was played last, so the one after the highest cleared is chosen.
  EXPECT_EQ(Value(Key::StoryStageID), 5);
  GameSupport::MoveUI("UIPANEL", "FACILITY", "99", "");  // no such facility
  EXPECT_EQ(Value(Key::FacilityID), -1);

  info.UserData().Level = Tables::Config().ArenaOpenRank;
  info.UserData().ArenaPrologueValue = 100;
  EXPECT_FALSE(GameSupport::IsLockArenaTower());
  // The prologue is still complete, so the level alone locks the tower again.
  info.UserData().Level = 1;
  EXPECT_TRUE(GameSupport::IsLockArenaTower());
}
