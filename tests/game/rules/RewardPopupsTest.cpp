#include "engine/services/Preferences.h"
#include "game/app/Config.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Items.h"
#include "game/data/ItemData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/store/UIPackagePopup.h"
#include "tests/support/ScreenStage.h"

// Popups that rules open: what they are told.
class RulePopups : public ScreenStage {
 protected:
  using Key = UIValue::EParamType;
  RulePopups() : info(GameInfo::Instance()) { UIValue::Instance().ClearParameter(); }
  // "unique id, table id": what a detail popup was told, 0 for what it wasn't.
  static std::string Told(Key uid, Key table) {
    UIValue& values = UIValue::Instance();
    const std::string told =
        std::to_string(values.GetValueOr(uid, 0)) + ", " + std::to_string(values.GetValueOr(table, 0));
    values.ClearParameter();
    return told;
  }
  GameInfo& info;
};

TEST_F(RulePopups, RewardsAreShownAsOwnedOrAsTheirKind) {
  info.WeaponList().push_back(std::make_shared<WeaponData>(5, 1001));
  info.ItemList().push_back(std::make_shared<ItemData>(6, 1001));
  info.ItemList().push_back(std::make_shared<ItemData>(7, 3001));  // an event's
  struct Case {
    RewardData reward;
    Key uid, table;
    const char *owned, *kind;
  };
  using Type = eREWARDTYPE;
  const int none = 999'999;
  for (const Case& c :
       {Case{{5, +Type::WEAPON, 1001, 1, false}, Key::WeaponUID, Key::WeaponTableID, "5, 0", "-1, 1001"},
        Case{{9, +Type::WEAPON, 1001, 1, false}, Key::WeaponUID, Key::WeaponTableID, "-1, 1001", "-1, 1001"},
        Case{{9, +Type::WEAPON, none, 1, false}, Key::WeaponUID, Key::WeaponTableID, "0, 0", "0, 0"},
        Case{{6, +Type::ITEM, 1001, 1, false}, Key::ItemUID, Key::ItemTableID, "6, 0", "-1, 1001"},
        Case{{7, +Type::ITEM, 3001, 1, false}, Key::ItemUID, Key::ItemTableID, "0, 0", "0, 0"},
        Case{{0, +Type::COSTUME, 1001, 1, false}, Key::ItemUID, Key::ItemTableID, "0, 0", "0, 0"}}) {
    GameSupport::OpenRewardDataInfoPopup(c.reward);
    EXPECT_EQ(Told(c.uid, c.table), c.owned) << c.reward.UID << " " << c.reward.Index;
    GameSupport::OpenRewardTableDataInfoPopup(c.reward);
    EXPECT_EQ(Told(c.uid, c.table), c.kind) << c.reward.UID << " " << c.reward.Index;
  }
}

TEST_F(RulePopups, ItemsForUseAreNeverSoldAndSomeShowTheirContents) {
  using Sub = eITEMSUBTYPE;
  struct Case {
    eITEMTYPE type;
    Sub subtype;
    int price;
    bool package, sells;
  };
  for (const Case& c : {Case{eITEMTYPE::USE, Sub::USE_RANDOM_ITEM, 1, true, false},
                        Case{eITEMTYPE::USE, Sub::USE_RANDOM_ITEM, 0, false, false},
                        Case{eITEMTYPE::USE, Sub::USE_PROMOTION_ITEM, 1, false, false},
                        Case{eITEMTYPE::MATERIAL, Sub::MATERIAL_MIX_CARD_SLVUP, 1, false, true},
                        Case{eITEMTYPE::EVENT, Sub::EVENT_GACHA_TICKET, 0, false, false}}) {
    GameTable::Item::Param row;
    row.Type = +c.type, row.SubType = +c.subtype, row.SellPrice = c.price;
    EXPECT_EQ(GameSupport::IsPackageInfoPopupItem(row), c.package);
    EXPECT_EQ(GameSupport::IsAbleSellItem(row), c.sells);
  }
}

TEST_F(RulePopups, InJapanThePlayerAgreesBeforePackagesAreSold) {
  Config& config = *AppMgr::Instance().configData;
  const auto service = std::exchange(config.m_ServiceType, Config::eServiceType::Japan);
  manager->GetUI("MessagePopup");
  auto* packages = manager->GetUI("PackagePopup") ? manager->GetUI<UIPackagePopup>("PackagePopup") : nullptr;
  ASSERT_TRUE(packages);
  for (int tick : {1, 0}) {
    GameSupport::PaymentAgreement_Package(2023, "PackagePopup");
    EXPECT_EQ(packages->PackageStoreID, 2023);
    EXPECT_FALSE(packages->object().Live());
    UIMessagePopup* question = MessagePopup::GetMessagePopup();
    ASSERT_TRUE(question && question->object().Live());
    question->kCheckToggle->SetToggle(tick, SelectEvent::Click);
    Tap(question, "OnClickYes");
    EXPECT_TRUE(packages->object().Live());
    EXPECT_EQ(Preferences::Has("ADULTCERTIFICATION"), tick == 0);
    Seconds(1);
    packages->SetUIActive(false, false);
  }
  GameSupport::PaymentAgreement_Package(0, "PackagePopup");
  EXPECT_TRUE(packages->object().Live());
  config.m_ServiceType = service;
}

TEST_F(RulePopups, MissingPointsAreRefilledByItemsElseForCash) {
  manager->GetUI("MessagePopup");
  const auto asked = [this] {
    Seconds(1);
    const UIMessagePopup* question = MessagePopup::GetMessagePopup();
    return question && question->object().Live() ? question->kText->text : "";
  };
  const auto answer = [](const char* button) { Tap(MessagePopup::GetMessagePopup(), button); };
  ::UserData& user = info.UserData();
  user.Goods[+eGOODSTYPE::AP] = 10, user.Goods[+eGOODSTYPE::CASH] = 5;
  EXPECT_TRUE(GameSupport::IsCheckTicketAP(10));
  EXPECT_EQ(asked(), "");

  const GameTable::Item::Param* refill = Tables::Game().FindItem([](const GameTable::Item::Param& row) {
    return row.Type == +eITEMTYPE::USE && row.SubType == +eITEMSUBTYPE::USE_AP_CHARGE;
  });
  ASSERT_TRUE(refill);
  info.ItemList().push_back(std::make_shared<ItemData>(1, refill->ID));
  info.ItemList().back()->Count = 2;
  EXPECT_FALSE(GameSupport::IsCheckTicketAP(11));
  EXPECT_EQ(asked(), "Use an AP refill?\nYou have 2.");
  answer("OnClickNo");
  EXPECT_EQ(asked(), "Refill AP with crystals?\nYou have 5.");
  answer("OnClickYes");
  EXPECT_TRUE(asked().starts_with("Refill AP?\nAP ")) << asked();
  answer("OnClickYes");  // too few crystals
  EXPECT_EQ(asked(), "Not enough crystals: you have 5.\nGet more?");
  answer("OnClickNo");
  EXPECT_EQ(asked(), "");

  EXPECT_FALSE(GameSupport::IsCheckTicketBP(1));
  EXPECT_EQ(asked(), "Refill BP with crystals?\nYou have 5.");
  answer("OnClickYes");
  EXPECT_TRUE(asked().starts_with("Refill BP?\nBP ")) << asked();

  // On sale, they are enough.
  StoreSaleData sale;
  sale.TableID = Tables::Config().TicketBPStoreID, sale.DiscountRate = 90, sale.LimitType = 1, sale.LimitValue = 9;
  info.ServerData().StoreSaleList = {std::make_shared<StoreSaleData>(sale)};
  answer("OnClickYes");
  EXPECT_EQ(asked(), "");
  info.ServerData().StoreSaleList.clear();
}
