/*
 * Opens popups with sample texts and saves a picture of each; apart from the existence of the
 * screen nothing is asserted. Take does the work for one popup: it has the manager make the
 * screen, opens it through the given function, lets time pass, takes the shot and switches the
 * object off. The tables are loaded before rows are read from them for rewards, items and
 * purchases. The goods bar is shot without Take, since one bar is shown there in several states.
 */
#include "game/app/Config.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/InputFieldPopup.h"
#include "game/ui/framework/MessageEventPopup.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/MessageTimerPopup.h"
#include "game/ui/framework/NoticePopup.h"
#include "game/ui/framework/UIGoodsPopup.h"
#include "game/ui/framework/UIWaitPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

// Pictures of the popups that players meet first. Each stands alone.
class PopupPictures : public SeenScreenStage {
 protected:
  void Take(const std::string& name, const std::function<void()>& open, float wait = 0.5f,
            const std::string& form = "") {
    // The screen has to exist before open runs: MessageToastTest shows that a static Show without
    // it is lost.
    FComponent* screen = manager->GetUI(name);
    // A failed assertion returns from Take alone, so the remaining pictures of the test are still
    // taken.
    ASSERT_TRUE(screen) << name;
    open();
    Seconds(wait);
    Shot("popup-" + name + form);
    // Switched off directly rather than closed, so no time has to pass before the next picture can
    // be taken without it.
    screen->object().SwitchOn(false);
  }
};

TEST_F(PopupPictures, EachIsLegible) {
  GameInfo::Instance().LoadTable();
  const GameTable& tables = Tables::Game();
  Take("MessageTimerPopup", [] {
    MessageTimerPopup::YN("Invitation · 초대", "Halvi asks you to join her.\n하르비가 함께 싸우자고 합니다.", {}, {},
                          15);
  });
  Take("MessageEventPopup", [] { MessageEventPopup::Show("The festival has begun. 축제가 시작되었습니다."); });
  // With true the popup has its full opacity at once; with false it would be about half faded in
  // after a whole second, as PopupTest measures.
  Take("WaitPopup", [&] { manager->GetUI("WaitPopup")->SetUIActive(true, true); });
  Take(
      "LoadingPopup", [&] { manager->ShowUI("LoadingPopup", false); }, 0);  // nothing loads
  Take("RewardListPopup", [&] {
    // Eight entries, because PopupTest finds that many aligned to the left, while seven are
    // centred. The second value is an enum value for goods and the ID of a table row for the other
    // kinds.
    MessageRewardListPopup::RewardListMessage("Rewards", "You received these things. 次の報酬を受け取りました。",
                                              {{+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 12'000},
                                               {+eREWARDTYPE::WEAPON, tables.Weapons[3].ID, 1},
                                               {+eREWARDTYPE::CARD, tables.Cards[2].ID, 1},
                                               {+eREWARDTYPE::ITEM, tables.Items[0].ID, 25},
                                               {+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, 300},
                                               {+eREWARDTYPE::ITEM, tables.Items[1].ID, 3},
                                               {+eREWARDTYPE::ITEM, tables.Items[2].ID, 8},
                                               {+eREWARDTYPE::CARD, tables.Cards[4].ID, 1}});
  });
  Take("RewardSpecialPopup", [&] {
    MessageRewardSpecialPopup::RewardSpecialMessage("A new card",
                                                    "Rina joins your supporters. リナが仲間になりました。",
                                                    {+eREWARDTYPE::CARD, tables.Cards[9].ID, 1});
  });
  Take("InputFieldPopup", [] {
    InputFieldPopup::Show("Greeting · 인사말", "Other players read it in your profile. 다른 플레이어에게 보입니다.",
                          "Good morning, keepers!\n좋은 아침입니다. 今日も頑張りましょう。", 100, 10, true);
  });
  Take("NoticePopup", [] {
    NoticePopup::ShowText(
        NoticePopup::eTYPE::TEX,
        "Veyra can learn a new skill, and carry a third supporter.\n베이라가 새 스킬을 배울 수 있습니다.",
        "Icon/User/mark_veyra", NoticePopup::eRUNTYPE::CHARSKILL, 1, 1);
  });
  Take("WebViewPopup", [&] {
    // Set before ShowUI, because the title reaches the popup through UIValue and not as an
    // argument.
    UIValue::Instance().SetValue(UIValue::EParamType::WebViewTitle, "News · お知らせ");
    manager->ShowUI("WebViewPopup", true);
  });
  Take("LoadTipPopup", [&] { manager->ShowUI("LoadTipPopup", true); });
}

// The bar over the popups of the lobby, with the goods that each of them asks for.
TEST_F(PopupPictures, TheGoodsBarShowsWhatAPopupAsksFor) {
  using enum FComponent::ePOPUPGOODSTYPE;
  GameInfo& info = GameInfo::Instance();
  info.LoadTable();
  UserData& user = info.UserData();
  user.Level = 30;
  user.Goods = {1'234'567'890, 48'200, 3'150, 940, 12, 5, 77, 310, 64, 8};
  // Both times end 754 seconds, or 12:34, from now, so the bar has something left to count down.
  user.APRemainTime = user.BPRemainTime = DateTime::Now() + TimeSpan::Seconds(754);
  auto* bar = static_cast<UIGoodsPopup*>(manager->GetUI("GoodsPopup"));
  // The bar stays on between the shots, so each type is drawn over the state that the one before
  // it left. The name of the type keeps the pictures apart.
  for (auto type : {BASE, BASEBP, SKILLPOINT, DESIREPOINT_NONE_BTN, EVENTSTORE_POINT}) {
    bar->ShowGoodsStatePlay(type, 10);
    Seconds(0.5f);
    Shot("popup-GoodsPopup-" + std::string(NameOf(type)));
  }
}

// The message popup in each of its forms, with texts as long as translations become.
TEST_F(PopupPictures, TheMessagePopupHasRoomForEveryForm) {
  GameInfo::Instance().LoadTable();
  const std::string text =
      "Möchtest du die ausgewählten Waffen wirklich zerlegen? Dieser Vorgang kann nicht rückgängig gemacht werden, und "
      "eingesetzte Steine gehen dabei verloren.\n선택한 무기를 분해하시겠습니까? 되돌릴 수 없습니다.\n"
      "選択した武器を分解しますか？この操作は取り消せません。";
  const std::string yes = "Jetzt zerlegen", no = "Lieber später";
  // The form ends the name of the picture, as in popup-MessagePopup-OK. Without it all shots of
  // this one popup would share a name.
  auto take = [&](const std::string& form, const std::function<void()>& open) {
    Take("MessagePopup", open, 0.5f, "-" + form);
  };
  take("OK", [&] { MessagePopup::OK("武器の分解 · 무기 분해", text); });
  take("Goods", [&] { MessagePopup::CYN("Waffen zerlegen", text, yes, no, eGOODSTYPE::CASH, 2'700, {}, {}); });
  take("Item",
       [&] { MessagePopup::CYNItem("Waffen zerlegen", text, yes, no, Tables::Game().Items[0].ID, 25, {}, {}); });
  take("Check", [&] { MessagePopup::CYNCheck("Waffen zerlegen", text, yes, no, {}, {}); });
  // Set after the first four forms and not set back here, so it holds for both pictures that
  // follow.
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Japan;  // its laws ask for two more buttons
  take("Purchase", [&] { MessagePopup::IAPMessage("Monatspaket", text, &Tables::Game().Stores[0], {}, {}); });
  // The text has three lines, so four copies joined by line breaks make twelve, before any
  // wrapping.
  take("Long", [&] { MessagePopup::TextLong("Terms", text + "\n" + text + "\n" + text + "\n" + text); });
}

}  // namespace
