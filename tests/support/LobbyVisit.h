/*
 * Brings a logged-in offline account into the lobby scene and lets a test work it as a player
 * would. Open hands a screen its parameter and shows it, Tap and TapCell press what the screen
 * offers, and Told reads the answer. Possessions bypass the screens: they are added at the local
 * server and looked up in the account model. The game moves on only while frames run, so the
 * helpers that change a screen run some before they return. Account, server and screens are
 * singletons, so all helpers see the same state.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "engine/ui/Hand.h"
#include "engine/ui/TemplateMaker.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIMessageToastPopup.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/UITutorialPopup.h"
#include "tests/support/OfflineAccount.h"

// The lobby, and a player who has the first heroine with her weapon, 100,000 gold, and neither items nor cards nor
// gems. Of the stages, only that heroine's first one (40001) counts as cleared.
class LobbyVisit : public testing::Test {
 protected:
  using Param = UIValue::EParamType;

  // The member `run` is complete before this body starts, so the tables are loaded and the login
  // is answered here.
  LobbyVisit() {
    OpenPackages({"unit", "item", "icon", "sound"});
    AppMgr::Instance().configData->_Tutorial = false;
    if (run.info().CharList().empty()) run.info().Send_ReqAddCharacter(1, run.Answer());
    run.info().UserData().LoginBonusRecentDate = GameSupport::GetCurrentServerTime();  // today's was seen
    AppMgr::Instance().SceneType = AppMgr::eSceneType::Title;
    AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
    Seconds(5);
    // Gold and lists are set after the lobby's first seconds, so that nothing the login or the
    // arrival brings is left in them.
    run.Goods(eGOODSTYPE::GOLD) = 100'000;
    run.info().ItemList().clear();
    run.info().CardList().clear();
    run.info().GemList().clear();
  }

  // Whole frames, rounded up: 0.12 takes three of 0.05. Zero or less runs none.
  void Seconds(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) run.engine.Frame(0.05f);
  }
  // The account is read again, as in a later run.
  void Restart() {
    // The order of the account's own constructor: release the server, reset the model, log in. The
    // tables stay as they are.
    NetLocalSvr::Instance().Release();
    run.info().DoInitGame(false);
    run.info().Send_ReqLogin(run.Answer());
    Lobby::Instance().MoveToLobby();
    Screens().SetPanelType(LobbyUIManager::ePANELTYPE::MAIN);
    Seconds(1);
  }
  static LobbyUIManager& Screens() { return *LobbyUIManager::Instance(); }
  FComponent* Open(const char* screen, Param key, std::int64_t value) {
    // Set before ShowUI, so that the screen can find it while it opens.
    UIValue::Instance().SetValue(key, value);
    FComponent* open = Screens().ShowUI(screen, true);
    Seconds(0.5f);
    return open;
  }
  static PushButton* Button(const char* screen, const char* operation, int argument = 0) {
    const FComponent* open = Screens().GetActiveUI(screen);
    return open ? ButtonFor(open->object(), operation, argument) : nullptr;
  }
  // A closed screen, a missing button and a button that isn't live all count as not offered.
  static bool Offers(const char* screen, const char* operation) {
    const PushButton* button = Button(screen, operation);
    return button && button->Live();
  }
  void Tap(const char* screen, const char* operation, int argument = 0) {
    const FComponent* open = Screens().GetActiveUI(screen);
    ASSERT_TRUE(open) << screen;
    // Hand::Tap answers with what hindered it, so empty text is success. A failed assertion leaves
    // only this helper; the test itself goes on.
    ASSERT_EQ(Hand::Tap(open->object(), operation, argument), "");
    Seconds(0.3f);
  }
  // The screen must be open and hold a list. The index counts the list's slot objects, not its
  // entries.
  void TapCell(const char* screen, std::size_t index) {
    const auto* list = Screens().GetActiveUI(screen)->object().Below<FList>();
    ASSERT_LT(index, list->ListItem().size());
    ASSERT_EQ(Hand::Tap(list->ListItem()[index].mGameObject->Own<PushButton>()), "");
    Seconds(0.3f);
  }
  static int Cells(const char* screen) {
    return Screens().GetActiveUI(screen)->object().Below<FList>()->TotalItemCount();
  }
  // What the last toast says; it is gone then.
  std::string Told() {
    auto* toast = Screens().GetActiveUI<UIMessageToastPopup>("MessageToastPopup");
    if (!toast) return "";
    // Copied first, as the toast may be gone after the four seconds. Without a toast no time
    // passes.
    std::string text = toast->kTextLabel->text;
    Seconds(4);
    return text;
  }
  static std::string Says(int text, const TextArguments& arguments = {}) {
    return FLocalizeString::Instance().GetText(text, arguments);
  }
  std::shared_ptr<WeaponData> Weapon(int row) { return run.info().GetWeaponData(run.server().AddWeapon(row)); }
  std::shared_ptr<CardData> Card(int row) { return run.info().GetCardData(run.server().AddCard(row)); }
  std::shared_ptr<GemData> Gem(int row) { return run.info().GetGemData(run.server().AddGem(row)); }
  // Gives exactly the materials of one such cost; ids and counts run in parallel. Gold has to be
  // set through Gold().
  void GiveItems(const GameTable::ItemReqList::Param& cost) {
    std::vector<int> ids, counts;
    GameSupport::SetMatList(cost, ids, counts);
    for (std::size_t i = 0; i < ids.size(); ++i) run.server().AddItem(ids[i], counts[i]);
  }
  std::int64_t& Gold() { return run.Goods(eGOODSTYPE::GOLD); }

  OfflineAccount run;
};
