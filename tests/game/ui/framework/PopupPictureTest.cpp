#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/InputFieldPopup.h"
#include "game/ui/framework/MessageEventPopup.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/MessageTimerPopup.h"
#include "game/ui/framework/NoticePopup.h"
#include "game/ui/framework/UIWaitPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

// Pictures of the popups that players meet first. Each stands alone.
class PopupPictures : public SeenScreenStage {
 protected:
  void Take(const std::string& name, const std::function<void()>& open, float wait = 0.5f) {
    FComponent* screen = manager->GetUI(name);
    ASSERT_TRUE(screen) << name;
    open();
    Seconds(wait);
    Shot("popup-" + name);
    screen->object().SwitchOn(false);
  }
};

TEST_F(PopupPictures, EachIsLegible) {
  GameInfo::Instance().LoadTable();
  const GameTable& tables = Tables::Game();
  Take("MessagePopup", [] {
    MessagePopup::CYN("Summon", "Do you want to summon ten times? 소환하시겠습니까? 召喚しますか？", "Summon",
                      "Not now", eGOODSTYPE::CASH, 2'700, {}, {});
  });
  Take("MessageTimerPopup", [] { MessageTimerPopup::YN("Invitation", "Halvi asks you to join her.", {}, {}, 15); });
  Take("MessageEventPopup", [] { MessageEventPopup::Show("The festival has begun. 축제가 시작되었습니다."); });
  Take("WaitPopup", [&] { manager->GetUI("WaitPopup")->SetUIActive(true, true); });
  Take(
      "LoadingPopup", [&] { manager->ShowUI("LoadingPopup", false); }, 0);  // nothing loads
  Take("RewardListPopup", [&] {
    MessageRewardListPopup::RewardListMessage("Rewards", "You received these things.",
                                              {{+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 12'000},
                                               {+eREWARDTYPE::WEAPON, tables.Weapons[3].ID, 1},
                                               {+eREWARDTYPE::CARD, tables.Cards[2].ID, 1},
                                               {+eREWARDTYPE::ITEM, tables.Items[0].ID, 25}});
  });
  Take("RewardSpecialPopup", [&] {
    MessageRewardSpecialPopup::RewardSpecialMessage("A new card", "Rina joins your supporters.",
                                                    {+eREWARDTYPE::CARD, tables.Cards[9].ID, 1});
  });
  Take("InputFieldPopup", [] { InputFieldPopup::Show("Nickname", "Up to 16 letters.", "Keeper", 16, 10, false); });
  Take("NoticePopup", [] {
    NoticePopup::ShowText(NoticePopup::eTYPE::TEX, "Veyra can learn a new skill.", "Icon/User/mark_veyra",
                          NoticePopup::eRUNTYPE::CHARSKILL, 1, 1);
  });
  Take("WebViewPopup", [&] {
    UIValue::Instance().SetValue(UIValue::EParamType::WebViewTitle, "News");
    manager->ShowUI("WebViewPopup", true);
  });
  Take("LoadTipPopup", [&] { manager->ShowUI("LoadTipPopup", true); });
}

}  // namespace
