/*
 * Walks through the popup that hints at ways to become stronger. One test lets it open after a
 * defeat and follows a hint to the page it speaks of; the other opens it for a heroine and turns
 * through its groups, their order and the items behind them. Buttons are tapped by the names of
 * their operations, and what is shown is read back from the labels and slots below the popup.
 */
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/FTab.h"
#include "game/ui/framework/FToggle.h"
#include "tests/support/LobbyVisit.h"

namespace {

class HintsTest : public LobbyVisit {
 protected:
  using Panel = LobbyUIManager::ePANELTYPE;

  // The first of the account's heroines; the list must not be empty.
  CharData& Her() { return *run.info().CharList().front(); }
};

TEST_F(HintsTest, AfterADefeatTheLitHintLeadsToItsPage) {
  run.server().AddItem(1001, 5);
  run.info().SeleteCharUID = Her().CUID;
  run.info().StageClearID = -1;
  // Makes up a defeat: no cleared stage, and the failure noted. Both are set before the lobby
  // loads, since the popup is expected on arrival.
  run.info().bStageFailure = true;
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  Seconds(5);
  ASSERT_TRUE(Screens().IsActiveUI("HowToBeStrongPopup"));

  // What she can't do yet is told, too, but there is no way to it.
  Tap("HowToBeStrongPopup", "OnClick_HelpWeaponGradeUpBtn");
  EXPECT_FALSE(Offers("HowToBeStrongPopup", "OnClick_MoveBtn"));
  Tap("HowToBeStrongPopup", "OnClick_BackBtn");
  Tap("HowToBeStrongPopup", "OnClick_HelpWeaponLevelUpBtn");
  Tap("HowToBeStrongPopup", "OnClick_MoveBtn");
  Seconds(3);
  // Following the hint has to clear the failure as well as close the popup.
  EXPECT_FALSE(Screens().IsActiveUI("HowToBeStrongPopup") || run.info().bStageFailure);
  EXPECT_EQ(Screens().PanelType(), Panel::CHARINFO);
  EXPECT_EQ(Screens().GetActiveUI<UICharInfoPanel>("CharInfoPanel")->kMainTab->kSelectTab, +eCHARINFOTAB::WEAPON);
}

TEST_F(HintsTest, TheGroupsStandInARing) {
  FComponent* hints = Open("HowToBeStrongPopup", Param::HowToBeStrongCUID, Her().CUID);
  Tap("HowToBeStrongPopup", "OnClick_HelpCharLevelUpBtn");
  // The outer loop goes by name, so the texts come as left, middle, right, however the labels lie
  // in the tree.
  const auto titles = [&] {
    std::vector<std::string> texts;
    for (const char* name : {"kTitleLLabel", "kTitleLabel", "kTitleRLabel"})
      for (const TextLabel* label : hints->object().BelowAll<TextLabel>())
        if (label->object().name == name) texts.push_back(label->text);
    return texts;
  };
  const std::string heroine = Says(59400), weapon = Says(59401), supporter = Says(59402), gem = Says(59403);
  // The ring runs heroine, supporter, weapon, gem and back to the heroine. One step left from the
  // heroine puts the gem in the middle; two steps right from there lead to the supporter.
  EXPECT_EQ(titles(), (std::vector{gem, heroine, supporter}));
  Tap("HowToBeStrongPopup", "OnClick_TitleLBtn");
  EXPECT_EQ(titles(), (std::vector{weapon, gem, heroine}));
  Tap("HowToBeStrongPopup", "OnClick_TitleRBtn");
  Tap("HowToBeStrongPopup", "OnClick_TitleRBtn");
  EXPECT_EQ(titles(), (std::vector{heroine, supporter, weapon}));

  // The items that help stand behind the description.
  const auto items = [&] { return hints->object().BelowAll<UIItemListSlot>().size(); };
  EXPECT_EQ(items(), 0u);
  // The toggle turns from the description to the items, and another tab has to turn it back.
  ASSERT_EQ(Hand::Tap(hints->object(), "OnClickToggle", 0), "");
  Seconds(0.3f);
  EXPECT_EQ(items(), 5u);
  ASSERT_EQ(Hand::Tap(hints->object(), "OnClickTab", 2), "");
  Seconds(0.3f);
  EXPECT_EQ(items(), 0u) << "each hint begins with its description";
  Tap("HowToBeStrongPopup", "OnClick_CloseBtn");
  Seconds(1);
  EXPECT_FALSE(Screens().IsActiveUI("HowToBeStrongPopup"));
}

}  // namespace
