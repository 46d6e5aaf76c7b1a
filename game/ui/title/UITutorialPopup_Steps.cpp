/*
 * Carries out, in the player's place, what the current tutorial row teaches. ActionTutorial packs
 * the row's lesson and step into one number and switches on it; small helpers then change the
 * lobby panel, press a button by name on a shown screen, or write a selection into UIValue and
 * open the screen for it. The selection is written first so that it is in place when the screen
 * opens. Later rows press buttons on popups that earlier rows opened, so the rows count on being
 * carried out in order.
 */
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameTableEnums.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UIStoryPanel.h"
#include "game/ui/title/UITutorialPopup.h"

using Param = UIValue::EParamType;
using ePANELTYPE = LobbyUIManager::ePANELTYPE;

// What the rows teach, done for the player. Each is false when its screen isn't there.

static bool GoTo(ePANELTYPE panel) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || !lobby->HasPanel(panel)) return false;
  lobby->SetPanelType(panel);
  return true;
}

// True tells only that there is a lobby manager; whether going back led anywhere isn't known here.
static bool GoBack() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (lobby) lobby->BackBtnEvent();
  return lobby;
}

// Call looks the operation up by its text and is false for an unknown one, so a renamed handler
// fails here at run time, not when compiling.
static bool Press(const char* screen, const char* button) {
  FComponent* open = ShownScreen(screen);
  return open && open->Call(button);
}

static bool PressFirstSlot(const char* screen) {
  FComponent* open = ShownScreen(screen);
  auto* slot = open ? open->object().Below<FSlot>() : nullptr;
  return slot && slot->Call("OnClick_Slot");
}

// place counts from 0: PressStage(1) presses the second entry. A shorter list gives false before
// the index is used.
static bool PressStage(int place) {
  auto* map = ShownScreen<UIStoryPanel>("StoryPanel");
  if (!map || place >= static_cast<int>(map->kStoryUnitList.size())) return false;
  map->kStoryUnitList[place]->OnClick_Slot();
  return true;
}

static bool ChooseTab(eCHARINFOTAB tab) {
  auto* heroine = ShownScreen<UICharInfoPanel>("CharInfoPanel");
  if (!heroine) return false;
  heroine->kMainTab->SetTab(+tab, SelectEvent::Click);
  // Reads the tab back after the click, so a panel that didn't follow it counts as failed.
  return heroine->CharinfoTab() == tab;
}

bool UITutorialPopup::OpenMainCharacter(eCHARINFOTAB tab) {
  UIValue& values = UIValue::Instance();
  // Without a main character the earlier selection stays as it was and the panel opens all the
  // same.
  if (const std::shared_ptr<CharData> main = GameInfo::Instance().GetMainChar()) {
    values.SetValue(Param::CharSelUID, main->CUID);
    values.SetValue(Param::CharSelTableID, main->TableID);
  }
  values.SetValue(Param::CharInfoTab, tab);
  return GoTo(ePANELTYPE::CHARINFO);
}

static bool OpenFirstCard() {
  const std::shared_ptr<CharData> main = GameInfo::Instance().GetMainChar();
  if (!main) return false;
  UIValue::Instance().SetValue(Param::CardUID, main->EquipCard[0]);
  return OpenScreen("CardInfoPopup") != nullptr;
}

static bool OpenFor(Param slot, const char* popup) {
  UIValue::Instance().SetValue(slot, 0);
  return OpenScreen(popup) != nullptr;
}

// The account stands at the next lesson from here on, whatever becomes of the present one.
static void Record(int state) {
  GameInfo::Instance().UserData().SetTutorial(state, 1);
}

// Gives each row its own case label, 5 and 10 make 510, as long as a step stays below 100: At(1,
// 100) would equal At(2, 0).
static constexpr int At(int state, int step) {
  return state * 100 + step;
}

bool UITutorialPopup::ActionTutorial() {
  const int lesson = At(_data->StateID, _data->Step);
  const bool asksServer = _data->SendPacket != 0 && lesson != At(10, 2);  // the mailbox only shows itself
  // SendPacket is both the switch and the state that is stored; it is stored before the action, so
  // a false result doesn't take it back.
  if (asksServer) Record(_data->SendPacket);
  switch (lesson) {
    // A supporter for the heroine
    case At(1, 6):
      return GoTo(ePANELTYPE::CHARMAIN);
    case At(1, 7):
      return OpenMainCharacter(eCHARINFOTAB::STATUS);
    case At(1, 9):
      return ChooseTab(eCHARINFOTAB::SUPPORTER);
    case At(1, 11):
      return OpenFor(Param::CharEquipCardSlot, "CharCardSeletePopup");
    case At(1, 12):
      return Press("CharCardSeletePopup", "OnClick_ChangeBtn");

    // The supporter learns
    case At(2, 2):
      return OpenFirstCard();
    case At(2, 3):
      return Press("CardInfoPopup", "OnClick_LevelUpBtn");
    case At(2, 5):
      return Press("CardLevelUpPopup", "OnClick_AutoMatBtn");
    case At(2, 6):
      return Press("CardLevelUpPopup", "OnClick_LevelUpBtn");
    case At(2, 8):
      return Press("CardLevelUpPopup", "OnClick_CancleBtn");
    case At(2, 9):
      return Press("CardInfoPopup", "OnClick_BackBtn");
    case At(2, 10):
    case At(2, 11):
      return GoBack();

    // Out to the second and the third stage
    case At(3, 1):
    case At(7, 1):
      return GoTo(ePANELTYPE::STORYMAIN);
    case At(3, 2):
    case At(7, 2):
      return Press("StoryMainPanel", "OnClick_MainStoryBtn");
    case At(3, 3):
      return PressStage(1);
    case At(7, 3):
      return PressStage(2);
    case At(3, 4):
    case At(7, 4):
      return Press("StageDetailPopup", "OnClick_StartBtn");

    // A skill, learned and equipped
    case At(5, 3):
      return GoTo(ePANELTYPE::CHARMAIN);
    case At(5, 4):
      return OpenMainCharacter(eCHARINFOTAB::STATUS);
    case At(5, 5):
      return ChooseTab(eCHARINFOTAB::SKILL);
    case At(5, 7):
      return OpenFor(Param::CharEquipSkillSlot, "CharSkillSeletePopup");
    case At(5, 9):
      return PressFirstSlot("CharSkillSeletePopup");
    case At(5, 10):
      return Press("CharSkillSeletePopup", "OnClick_SkillGet");
    case At(5, 11):
      return Press("SkillPassvieLeveUpPopup", "OnClick_UpgradeBtn");
    // The popup was opened by row 5, 7 and has to be still shown.
    case At(6, 1):
      return Press("CharSkillSeletePopup", "OnClick_EquipBtn");
    case At(6, 3):
    case At(6, 4):
      return GoBack();

    // The first draw, and the mail
    case At(9, 4):
      UIValue::Instance().SetValue(Param::GachaTab, std::string("CASH"));
      return GoTo(ePANELTYPE::GACHA);
    case At(9, 7):
      return Press("GachaPanel", "OnClick_GachaBtnUnit_00");
    case At(9, 8):
      return Press("BuyPopup", "OnClick_BuyBtn");
    case At(9, 10):
      return GoBack();
    case At(10, 2):
      return Press("MainPanel", "OnClick_MailBox");
    case At(10, 4):
      // The end is stored here by name, whatever the row's SendPacket holds.
      Record(+eTutorialState::TUTORIAL_STATE_EndTutorial);
      return true;
    default:
      return true;  // it only tells something
  }
}
