/*
 * Decides which panel fills the lobby, what the back key does, and which goods bar and background
 * go with it. SetPanelType closes the old screen and notes the new type; NextShowPanel then opens
 * the new screen, with the top bar and the background that belong to it. The table kPanels
 * supplies the screen, the bar's layout and the usual way back, while BackBtnEvent handles the
 * panels that leave differently. Popups are kept in the order they were opened, so that the goods
 * bar can return to the one before when the last closes.
 */
#include "game/ui/lobby/LobbyUIManager.h"

#include <algorithm>
#include <optional>

#include "engine/scene/Engine.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/FList.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIBGUnit.h"
#include "game/ui/framework/UIGoodsPopup.h"
#include "game/ui/framework/UIHoldGauge.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UITopPanel.h"
#include "game/ui/store/UIStorePanel.h"

REGISTER_CLASS(LobbyUIManager)

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using Top = UITopPanel::eTOPSTATE;
using EParamType = UIValue::EParamType;

// ---- Panels

namespace {

// One row for each type that has a screen. Types without a row are still accepted by SetPanelType,
// but open nothing.
struct PanelOfType {
  ePANELTYPE type;
  const char* screen;
  std::optional<Top> top;  // the top bar's layout; none: no bar
  bool barFollows;         // the panel opens first, and may look at the bar's old layout
  ePANELTYPE back;
};

// Following the back column from ARENATOWER_STAGE gives ARENATOWER, then ARENA, then MAIN. The
// column counts only where BackBtnEvent uses it: CHARINFO, for one, has its own rules there, and
// MAIN asks whether to quit.
constexpr PanelOfType kPanels[] = {
    {ePANELTYPE::MAIN, "MainPanel", Top::MAIN, false, ePANELTYPE::NULL_},
    {ePANELTYPE::CHARMAIN, "CharMainPanel", Top::NORMAL, true, ePANELTYPE::MAIN},
    {ePANELTYPE::CHARINFO, "CharInfoPanel", Top::CHAR, true, ePANELTYPE::CHARMAIN},
    {ePANELTYPE::GACHA, "GachaPanel", Top::GACHA, true, ePANELTYPE::MAIN},
    {ePANELTYPE::ITEM, "ItemPanel", Top::ITEM, true, ePANELTYPE::MAIN},
    {ePANELTYPE::STORE, "StorePanel", Top::STORE, true, ePANELTYPE::MAIN},
    {ePANELTYPE::FACILITY, "FacilityPanel", Top::FACILITY_IN, true, ePANELTYPE::MAIN},
    {ePANELTYPE::FACILITYITEM, "FacilityItemPanel", Top::FACILITY_IN, true, ePANELTYPE::MAIN},
    {ePANELTYPE::FIGUREROOM, "FigureRoomPanel", Top::ROOM, true, ePANELTYPE::MAIN},
    {ePANELTYPE::FIGUREROOM_FREELOOK, "FigureRoomFreeLookPanel", {}, false, ePANELTYPE::FIGUREROOM},
    {ePANELTYPE::FIGUREROOM_EDITMODE, "FigureRoomEditModePanel", {}, false, ePANELTYPE::FIGUREROOM},
    {ePANELTYPE::FIGUREROOM_SAVELOAD, "FigureRoomSaveLoadPanel", {}, false, ePANELTYPE::FIGUREROOM},
    {ePANELTYPE::STORYMAIN, "StoryMainPanel", Top::STAGE, true, ePANELTYPE::MAIN},
    {ePANELTYPE::STORY, "StoryPanel", Top::STAGE, true, ePANELTYPE::STORYMAIN},
    {ePANELTYPE::DAILY, "DailyPanel", Top::STAGE, true, ePANELTYPE::STORYMAIN},
    {ePANELTYPE::TIMEATTACK, "TimeAttackPanel", Top::STAGE, true, ePANELTYPE::STORYMAIN},
    {ePANELTYPE::EVENT_STORY_MAIN, "EventmodeStoryMainPanel", Top::STAGE, false, ePANELTYPE::STORYMAIN},
    {ePANELTYPE::EVENT_STORY_GACHA, "EventmodeStoryResetGachaPanel", Top::STAGE, false, ePANELTYPE::EVENT_STORY_MAIN},
    {ePANELTYPE::EVENT_STORY_STAGE, "EventmodeStoryStagePanel", Top::STAGE, true, ePANELTYPE::EVENT_STORY_MAIN},
    {ePANELTYPE::EVENT_CHANGE_MAIN, "EventmodeExchangeMainPanel", Top::STAGE, false, ePANELTYPE::STORYMAIN},
    {ePANELTYPE::EVENT_CHANGE_STAGE, "EventmodeExchangeStagePanel", Top::STAGE, false, ePANELTYPE::EVENT_CHANGE_MAIN},
    {ePANELTYPE::EVENT_CHANGE_REWARD, "EventmodeExchangePanel", Top::STAGE, false, ePANELTYPE::EVENT_CHANGE_MAIN},
    {ePANELTYPE::ARENA, "ArenaPanel", Top::STAGE, false, ePANELTYPE::MAIN},
    {ePANELTYPE::ARENA_TITLE, "ArenaTitlePanel", Top::STAGE, false, ePANELTYPE::ARENA},
    {ePANELTYPE::ARENA_MAIN, "ArenaMainPanel", Top::STAGE, false, ePANELTYPE::ARENA},
    {ePANELTYPE::CARD_DISPATCH, "CardDispatchPanel", Top::NORMAL, false, ePANELTYPE::MAIN},
    {ePANELTYPE::ARENATOWER, "ArenaTowerMainPanel", Top::STAGE, false, ePANELTYPE::ARENA},
    {ePANELTYPE::ARENATOWER_STAGE, "ArenaTowerStagePanel", Top::STAGE, false, ePANELTYPE::ARENATOWER},
};

// None for the types without a screen.
const PanelOfType* RowOf(ePANELTYPE type) {
  const auto* found = std::find_if(std::begin(kPanels), std::end(kPanels),
                                   [type](const PanelOfType& panel) { return panel.type == type; });
  return found == std::end(kPanels) ? nullptr : found;
}

}  // namespace

LobbyUIManager::ePANELTYPE LobbyUIManager::GetPanelType(std::string_view subject) {
  ePANELTYPE type = ePANELTYPE::NULL_;
  // An unknown name gives NULL_, whatever FromName may have left in the variable.
  return FromName(subject, type) ? type : ePANELTYPE::NULL_;
}

const char* LobbyUIManager::ScreenOf(ePANELTYPE type) {
  const PanelOfType* panel = RowOf(type);
  return panel ? panel->screen : "";
}

// On return _paneltype already names the new panel, though its screen may open only after the old
// one's closing animation. Callers can thus test at once whether the change was accepted. With
// bImmediately the new screen doesn't wait for that animation.
void LobbyUIManager::SetPanelType(ePANELTYPE type, bool bImmediately) {
  if (type == _paneltype) return;
  if (!HasPanel(type)) {
    // With a panel up, a refusal leaves it as it is. Only when there is none does MAIN step in,
    // unless MAIN itself was refused.
    if (_paneltype != ePANELTYPE::NULL_ || type == ePANELTYPE::MAIN) return;
    type = ePANELTYPE::MAIN;  // the lobby would stay covered
  }
  const PanelOfType* old = RowOf(_paneltype);
  FComponent* screen = old ? GetUI(old->screen) : nullptr;
  // The table leads the two event main panels back to STORYMAIN. That the player came from MAIN is
  // noted here, and BackBtnEvent then returns there instead.
  const bool remembersStart = type == ePANELTYPE::EVENT_STORY_MAIN || type == ePANELTYPE::EVENT_CHANGE_MAIN ||
                              type == ePANELTYPE::EVENT_MISSION;
  if (remembersStart && _paneltype == ePANELTYPE::MAIN) _panelTypeRemamberStart = ePANELTYPE::MAIN;

  float wait = 0;
  if (screen) {
    // One that never came to be shown leaves the background of the panel before it.
    if (screen == _showCurrentPanel.get()) _panelbgindex = screen->kBGIndex;
    wait = screen->GetCloseAniTime();
    screen->SetUIActive(false, true);
  }
  // A change made while another still waits replaces it: going from A to B and at once to C opens
  // only C. _prepaneltype is then B, although B was never shown.
  DropCalls("NextShowPanel");
  // The stage and the heroine to return to hold for one stay in CHARINFO; kept longer, they would
  // send a later visit back to the wrong stage.
  if (_paneltype == ePANELTYPE::CHARINFO) ForgetWayBack();
  _prepaneltype = std::exchange(_paneltype, type);
  if (bImmediately)
    NextShowPanel();
  else
    Later("NextShowPanel", wait, &LobbyUIManager::NextShowPanel);
}

// Tells whether a type can be shown, and informs the player when it can't. A type without a row
// passes, since there is no screen that could be lacking.
bool LobbyUIManager::HasPanel(ePANELTYPE type) {
  if (type == ePANELTYPE::CARD_DISPATCH && !GameInfo::Instance().netFlag()) {  // it works with a server only
    Toast(Refusal::kNeedsServer);
    return false;
  }
  const PanelOfType* panel = RowOf(type);
  if (!panel || GetUI(panel->screen)) return true;
  MessageToastPopup::ShowNotThere();
  return false;
}

static bool IsOfFacilities(ePANELTYPE type) {
  return type == ePANELTYPE::FACILITY || type == ePANELTYPE::FACILITYITEM;
}

void LobbyUIManager::NextShowPanel() {
  // Who left through no door, but for a notice or a heroine, comes back to the lobby itself.
  if (IsOfFacilities(_prepaneltype) && !IsOfFacilities(_paneltype)) Lobby::Instance().LeaveFacilities();
  UITopPanel* bar = TopPanel();
  if (const PanelOfType* panel = RowOf(_paneltype)) {
    if (_paneltype == ePANELTYPE::MAIN) {
      NotificationManager::Instance().Init();
      // While skills are compared, BackFromCharInfo keeps the SKILL tab for the next heroine.
      // Reaching MAIN ends that: the flag and the remembered tab go together.
      if (std::exchange(_comparesSkills, false)) UIValue::Instance().RemoveValue(EParamType::CharInfoTab);
    }
    if (bar && !panel->top) bar->OnClose();
    if (bar && panel->top && !panel->barFollows) bar->SetTopStatePlay(*panel->top);
    _showCurrentPanel = ShowUI(panel->screen, true);
    if (bar && panel->top && panel->barFollows) bar->SetTopStatePlay(*panel->top);
  }
  if (!_showCurrentPanel) return kBlackScene->SwitchOn(false);  // nothing else would uncover the lobby
  // From background 2 to 3, the first is hidden and the second shown. From 2 to 2 nothing is
  // hidden, and PanelBGShow leaves one that is already shown alone, so it doesn't play its
  // entrance again. A panel with -1 wants none at all.
  const int index = _showCurrentPanel->kBGIndex;
  if (index == -1) return PanelBGAllHide();
  if (_panelbgindex != -1 && _panelbgindex != index) PanelBGHide(_panelbgindex);
  PanelBGShow(index);
}

UITopPanel* LobbyUIManager::TopPanel() {
  // Looked up until it is found and kept from then on. The result can be null, so NextShowPanel
  // tests it before use.
  if (!_toppanel) _toppanel = dynamic_cast<UITopPanel*>(GetUI("TopPanel"));
  return _toppanel.get();
}

// Goes to the group that holds the first facility of this EffectType; if there is none, the
// present room stays. Both facility screens are hidden before the door closes, as either may be
// the open one.
void LobbyUIManager::ChangeFacility(const std::string& facilityEffectType) {
  const auto facility = FirstRecord(GameInfo::Instance().FacilityList(), [&](const FacilityData& each) {
    return each.TableData && each.TableData->EffectType == facilityEffectType;
  });
  if (!facility) return;
  HideUI("FacilityPanel", true);
  HideUI("FacilityItemPanel", true);
  // EnterFacility reads this behind the door, so it has to be set before the door is shown. The
  // group's ParentsID is stored, not the id of the member that was found.
  UIValue::Instance().SetValue(EParamType::FacilityID, facility->TableData->ParentsID);
  LobbyDoorPopup::Show(Bound(this,
                             [this] {
                               EnterFacility();
                               // SetPanelType returns early when the type doesn't change, as
                               // between two rooms that both use FACILITY. The screen hidden above
                               // would then stay hidden without this call.
                               ShowUI(ScreenOf(_paneltype), true);  // the same one shows another facility
                             }),
                       true);
}

// ---- The back key

void LobbyUIManager::OnEscape() {
  // During the tutorial, a running cutscene or one of the popups below, the key is swallowed and
  // reaches neither popups nor panels.
  if (GameSupport::IsInLobbyTutorial() || Director::IsPlaying) return;
  for (const char* busy : {"TutorialPopup", "WaitPopup", "LoadingPopup"})
    if (IsActiveUI(busy)) return;

  FComponent *top = nullptr, *notice = nullptr;  // this one goes by itself: what lies below comes first
  // Among ordinary popups the greatest depth wins: of two at 20 and 35, the second gets the key. A
  // MessagePopup takes it as soon as it is met, whatever its depth.
  for (FComponent* popup : object().BelowAll<FComponent>()) {
    const std::string& name = popup->object().name;
    if (popup->Kind() != FComponent::TYPE::Popup) continue;
    // The goods bar goes with its popup, and a line that players read in passing doesn't hold them up.
    if (name == "GoodsPopup" || name == "MessageToastPopup" || name == "MessageEventPopup") continue;
    if (name == "MessagePopup") return popup->OnClickClose();
    if (name == "NoticePopup")
      notice = popup;
    else if (!top || popup->GetPanelDepth() > top->GetPanelDepth())
      top = popup;
  }
  if (!top) top = notice;
  if (top) {
    // A popup that is still animating or doesn't allow the back button uses the key up; it never
    // falls through to the panel beneath.
    if (!top->IsPlayAnimtion() && top->IsBackButton()) top->OnClickClose();
  } else if (!_showCurrentPanel || !_showCurrentPanel->IsPlayAnimtion()) {
    // Only in the edit mode does a back from the pad leave the panel open; elsewhere it counts
    // like any other back key.
    const bool turnsFigure = _paneltype == ePANELTYPE::FIGUREROOM_EDITMODE && BaseCustomInput::PadWentBack();
    if (!turnsFigure) BackBtnEvent();
  }
}

// Leaves the present panel, or lets its screen take a step back within itself. Types not listed
// here follow the table, and those without a row go to MAIN. The screen is null when it isn't
// open, which is why the cases that use it test it first.
void LobbyUIManager::BackBtnEvent() {
  const PanelOfType* panel = RowOf(_paneltype);
  FComponent* screen = panel ? GetActiveUI(panel->screen) : nullptr;
  switch (_paneltype) {
    case ePANELTYPE::MAIN:
      if (screen && screen->IsBackButton()) AskToQuit();
      return;
    case ePANELTYPE::CHARINFO:
      // A JoinStageID of -1 means that no stage's popup waits for the player's return.
      return JoinStageID == -1 ? BackFromCharInfo() : BackToStage();
    case ePANELTYPE::GACHA:
      if (screen && screen->IsBackButton()) SetPanelType(ePANELTYPE::MAIN);
      return;
    case ePANELTYPE::STORE:
      // The store handles the key first and is left only when OnClickTopBack returns true.
      if (auto* store = GetActiveUI<UIStorePanel>("StorePanel"); store && store->OnClickTopBack())
        SetPanelType(ePANELTYPE::MAIN);
      return;
    case ePANELTYPE::FACILITY:
    case ePANELTYPE::FACILITYITEM:
      // While this flag is false the key does nothing and the player stays in the room.
      if (!Lobby::Instance().FacilityUpgreadFlag()) return;
      // The row needs no test here, because both facility types stand in kPanels.
      HideUI(panel->screen, true);
      return LobbyDoorPopup::Show(Bound(TopPanel(), &UITopPanel::DoorToLobby), true);
    case ePANELTYPE::FIGUREROOM:
    case ePANELTYPE::FIGUREROOM_SAVELOAD:
      // The call goes by name, so a screen that renames StepBack no longer hears the back key. The
      // same holds for OnBtnBack below.
      if (screen) screen->Call("StepBack");
      return;
    case ePANELTYPE::FIGUREROOM_FREELOOK:
    case ePANELTYPE::FIGUREROOM_EDITMODE:
      if (screen) screen->Call("OnBtnBack");
      return;
    case ePANELTYPE::EVENT_STORY_MAIN:
    case ePANELTYPE::EVENT_CHANGE_MAIN: {
      // The remembered start serves once: it is cleared as it is read, and without one the table's
      // way back applies.
      const ePANELTYPE start = std::exchange(_panelTypeRemamberStart, ePANELTYPE::NULL_);
      return SetPanelType(start == ePANELTYPE::NULL_ ? panel->back : start);
    }
    case ePANELTYPE::EVENT_STORY_STAGE: {
      // 0 leads to the event's main panel and 1 to the arena. With any other value, or none set,
      // the panel stays.
      const int from = UIValue::Instance().GetValueOr(EParamType::EventStagePopupType, -1);
      if (from == 0) SetPanelType(panel->back);
      if (from == 1) SetPanelType(ePANELTYPE::ARENA);
      return;
    }
    default:
      SetPanelType(panel ? panel->back : ePANELTYPE::MAIN);
  }
}

// Confirming ends the whole run, while cancelling only hides the question.
void LobbyUIManager::AskToQuit() {
  constexpr int kQuitText = 3046;
  MessagePopup::CYN(
      eTEXTID::TITLE_NOTICE, kQuitText, eTEXTID::OK, eTEXTID::CANCEL, [] { Engine::Current().EndRun(); },
      Bound(this, [this] { HideUI("MessagePopup", true); }));
}

// An event without a row, or of another kind, gives NULL_, which BackToStage takes as a sign not
// to change the panel.
LobbyUIManager::ePANELTYPE LobbyUIManager::PanelOfEvent(int event) {
  const GameTable::EventSet::Param* row = Tables::Game().FindEventSet(event);
  if (row && row->EventType == +eEventRewardKind::RESET_LOTTERY) return ePANELTYPE::EVENT_STORY_STAGE;
  if (row && row->EventType == +eEventRewardKind::EXCHANGE) return ePANELTYPE::EVENT_CHANGE_STAGE;
  return ePANELTYPE::NULL_;
}

LobbyUIManager::ePANELTYPE LobbyUIManager::PanelOfArena() {
  return GameSupport::ArenaPlayFlag() == eArenaState::PLAYING ? ePANELTYPE::ARENA_MAIN : ePANELTYPE::ARENA_TITLE;
}

// The character's panel was opened from a stage's popup, which comes back over the list of its stages.
void LobbyUIManager::BackToStage() {
  // Copied first, because SetPanelType forgets the index as soon as it leaves CHARINFO.
  const int heroine = JoinCharSeleteIndex;
  if (const GameTable::Stage::Param* stage = Tables::Game().FindStage(JoinStageID)) {
    ePANELTYPE panel = ePANELTYPE::NULL_;
    switch (static_cast<eSTAGETYPE>(stage->StageType)) {
      case eSTAGETYPE::STAGE_MAIN_STORY:
        panel = ePANELTYPE::STORY;
        break;
      case eSTAGETYPE::STAGE_DAILY:
        panel = ePANELTYPE::DAILY;
        break;
      case eSTAGETYPE::STAGE_TIMEATTACK:
        panel = ePANELTYPE::TIMEATTACK;
        break;
      case eSTAGETYPE::STAGE_EVENT:
      case eSTAGETYPE::STAGE_EVENT_BONUS:
        // For these two stage types TypeValue is the id of the event, which decides between the
        // two kinds of stage list.
        panel = PanelOfEvent(stage->TypeValue);
        break;
      case eSTAGETYPE::STAGE_PVP_PROLOGUE:
        panel = ePANELTYPE::EVENT_STORY_STAGE;
        break;
      default:
        break;
    }
    if (panel != ePANELTYPE::NULL_) SetPanelType(panel);
    // Set before the popup opens, so that it finds its stage.
    UIValue::Instance().SetValue(EParamType::StageID, stage->ID);
    ShowUI("StageDetailPopup", true);
    if (heroine != -1) {
      constexpr int kForStage = 1;
      // Put back just for the popup, which has to read it while it opens: ForgetWayBack at the end
      // of this method clears it again.
      JoinCharSeleteIndex = heroine;  // the popup begins with her
      UIValue::Instance().SetValue(EParamType::CharSeletePopupType, kForStage);
      ShowUI("CharSeletePopup", true);
    }
  } else {
    SetPanelType(ePANELTYPE::CHARMAIN);
  }
  ForgetWayBack();
}

// -1 stands for none in both fields. The arena flag goes too, or the next visit to CHARINFO would
// seem to come from the arena.
void LobbyUIManager::ForgetWayBack() {
  JoinStageID = JoinCharSeleteIndex = -1;
  UIValue::Instance().RemoveValue(EParamType::ArenaCharInfoFlag);
}

// Without the arena flag the way leads to the store if the player came from there, and otherwise
// to the list of heroines. With the flag its value decides, and an unknown one leaves the panel
// open.
void LobbyUIManager::BackFromCharInfo() {
  // These count from 0 to 3 and are compared with the stored flag, so their order must stay as it
  // is.
  enum { kFromList, kFromArena, kFromTeam, kFromTeamOnMain };
  UIValue& values = UIValue::Instance();
  if (_comparesSkills) values.SetValue(EParamType::CharInfoTab, eCHARINFOTAB::SKILL);  // of the next one, too
  if (!values.ContainsKey(EParamType::ArenaCharInfoFlag))
    return SetPanelType(_prepaneltype == ePANELTYPE::STORE ? ePANELTYPE::STORE : ePANELTYPE::CHARMAIN);
  switch (values.GetValueOr(EParamType::ArenaCharInfoFlag, -1, true)) {
    case kFromList:
      return SetPanelType(ePANELTYPE::CHARMAIN);
    case kFromArena:
      return SetPanelType(PanelOfArena());
    case kFromTeam:
      SetPanelType(PanelOfArena());
      // PanelOfArena may have chosen the title panel, or the change may have been refused. The
      // team's popup opens only over ARENA_MAIN.
      if (_paneltype == ePANELTYPE::ARENA_MAIN) ShowUI("ArenaBattleConfirmPopup", true);
      return;
    case kFromTeamOnMain:
      SetPanelType(ePANELTYPE::MAIN);
      ShowUI("ArenaBattleConfirmPopup", true);
      return;
    default:
      return;
  }
}

// ---- Popups and the goods bar above them

static bool HasSayInGoodsBar(const FComponent& screen) {
  // EXCEPT and NONE differ: a popup with EXCEPT leaves the bar as it was, while one with NONE
  // takes its turn in the list and hides the bar as long as it is the last.
  return screen.Kind() == FComponent::TYPE::Popup && screen.kPopupGoodsType != FComponent::ePOPUPGOODSTYPE::EXCEPT;
}

void LobbyUIManager::ShowComponent(FComponent* comp) {
  if (!HasSayInGoodsBar(*comp)) return;
  // A popup that is shown again keeps its place in the list, so one HideComponent is enough to
  // remove it.
  if (std::find(_activepopuplist.begin(), _activepopuplist.end(), comp) == _activepopuplist.end())
    _activepopuplist.emplace_back(comp);
  SwitchGoodsBar(comp);
  Lobby::Instance().SetShowLobbyPlayer();
}

void LobbyUIManager::HideComponent(FComponent* comp) {
  if (!HasSayInGoodsBar(*comp)) return;
  // Popups that no longer exist are swept out along with this one, so the last entry used below is
  // a living one.
  std::erase_if(_activepopuplist, [comp](const Ref<FComponent>& popup) { return !popup || popup == comp; });
  // With A, B and C opened in this order, closing C gives the bar to B. Closing B first leaves it
  // with C.
  if (!_activepopuplist.empty()) return SwitchGoodsBar(_activepopuplist.back().get());
  SwitchGoodsBar(nullptr);
  if (_paneltype != ePANELTYPE::MAIN) return;
  // The last popup over the main panel is gone; what was done in it may have changed the notices
  // and what the panel shows, so both are set up again.
  NotificationManager::Instance().Init();
  InitComponent("MainPanel");
}

// As the popup says that was opened last.
void LobbyUIManager::SwitchGoodsBar(const FComponent* popup) {
  if (popup && popup->kPopupGoodsType != FComponent::ePOPUPGOODSTYPE::NONE) {
    constexpr int kAbove = 5;
    if (!_goodspopup) _goodspopup = dynamic_cast<UIGoodsPopup*>(GetUI("GoodsPopup"));
    // The bar lies five steps above its popup: over one at depth 20 it is drawn at 25.
    if (_goodspopup) _goodspopup->ShowGoodsStatePlay(popup->kPopupGoodsType, popup->GetPanelDepth() + kAbove);
  } else if (_goodspopup && _goodspopup->object().Live() && !_goodspopup->bClose()) {
    // Reached only for a bar that is live and not yet closing, so its exit isn't started twice.
    _goodspopup->HideGoodsStatePlay();
  }
}

void LobbyUIManager::HideAll(FComponent::TYPE e, bool bani) {
  // Emptied first, so that no popup hidden here is later taken for the one beneath and given the
  // bar.
  if (e == FComponent::TYPE::Popup) _activepopuplist.clear();
  Base::HideAll(e, bani);
}

// Renews every open screen without losing the player's place in its lists. The focus is saved
// before Renewal and loaded after it, because renewing may move a list; the other order would save
// the moved position.
void LobbyUIManager::RenewAll() {
  NotificationManager::Instance().Init();
  const auto lists = object().BelowAll<FList>();
  for (FList* list : lists) list->SaveCurrentFocus();
  Renewal();
  for (FList* list : lists) {
    list->LoadSavedFocus();
    list->RefreshNotMove();  // not every screen renews its cells
  }
}

void LobbyUIManager::OnUIOpen(FComponent*) {
  Lobby::Instance().SetShowLobbyPlayer();
}

void LobbyUIManager::OnUIClose(FComponent*) {
  Lobby::Instance().SetShowLobbyPlayer();
}

// ---- Touches

LayerCamera* LobbyUIManager::uiCamera() const {
  return _uiCamera.get();
}

void LobbyUIManager::SetUICameraMultiTouch(bool flag) {
  if (_uiCamera) _uiCamera->multiTouch = flag;
}

// With a time above 0 the block lifts by itself, and a new time replaces the old: 3 seconds,
// followed one second later by 5, lift it 6 seconds after the first call. Without a time it stays
// until it is switched off.
void LobbyUIManager::EnableBlockUI(bool enable, float autoDisableTime) {
  block->SwitchOn(enable);
  if (!enable || autoDisableTime <= 0) return;
  DropCalls("DelayedDisableBlockUI");
  Later("DelayedDisableBlockUI", autoDisableTime, [this] { EnableBlockUI(false); });
}

bool LobbyUIManager::IsBlockingUI() const {
  return block->Live();
}

// ---- Backgrounds

UIBGUnit* LobbyUIManager::Background(int index) const {
  const SceneObject* background = GetPanelBG(index);
  return background ? background->Own<UIBGUnit>() : nullptr;
}

// One that is on its way out counts as hidden: it may be wanted again.
static bool IsShown(const UIBGUnit& background) {
  const auto* clips = background.Own<ScreenClips>();
  // A background without clips has no exit to wait for, so its switch alone decides.
  return background.object().ownSwitch() && !(clips && clips->Playing(1));
}

void LobbyUIManager::PanelBGHide(int index) {
  // The test keeps a second call from starting the exit again.
  if (UIBGUnit* background = Background(index); background && IsShown(*background)) background->SetUIActive(false, 0);
}

void LobbyUIManager::PanelBGShow(int index) {
  if (UIBGUnit* background = Background(index); background && !IsShown(*background)) background->SetUIActive(true, 0);
}

void LobbyUIManager::PanelBGAllHide() {
  for (int i = 0; i < static_cast<int>(PanelBGList.size()); ++i) PanelBGHide(i);
}

// Switches on again only those that already count as shown; hidden ones stay hidden.
void LobbyUIManager::PanelBGShowAll() {
  for (int i = 0; i < static_cast<int>(PanelBGList.size()); ++i)
    if (UIBGUnit* background = Background(i); background && IsShown(*background)) background->SetUIActive(true, 0);
}

// Takes the picture from the chapter's row; an unknown chapter leaves the present one in place.
void LobbyUIManager::BG_Stage(int bgIndex, int chapter, int difficulty) {
  if (const GameClientTable::Chapter::Param* row = Tables::Client().FindChapter(chapter))
    BG_Arena(bgIndex, row->Bg, difficulty);
}

// Serves stages as well as the arena, since BG_Stage ends here. The path is looked up in the
// "story" bundle.
void LobbyUIManager::BG_Arena(int bgIndex, const std::string& bgFilePath, int difficulty) {
  if (UIBGUnit* background = Background(bgIndex))
    background->SetBgTexture(ResourceMgr::Instance().LoadFromAssetBundle<Texture>("story", bgFilePath), difficulty);
}

void LobbyUIManager::BG_Event(int bgIndex, int eventid, int type, int difficulty) {
  UIBGUnit* background = Background(bgIndex);
  const auto event = GameInfo::Instance().GetEventSetData(eventid);
  // A type of 0 or an event the account doesn't have leaves the background unchanged, as does a
  // missing banner picture below. Beyond that test the type has no effect.
  if (!background || type == 0 || !event) return;
  if (Texture* picture = BannerPicture(eBannerType::EVENT_STAGEBG, event->TableID))
    background->SetBgTexture(picture, difficulty);
}
