/*
 * Runs the figure room's main menu: tabs choose what is listed, slots act on the scene, and each
 * way out passes through a question about saving. MakeLists gathers the rows from the tables and
 * the scene, and the Count and Fill pairs hand them to the list widgets, so the lists must be
 * remade whenever a figure is placed or removed. Leaving is steered by mNextTheme and
 * mEndsProgram, which are set before AskToSave and read in Leave. Saving goes to the server first,
 * and Leave follows once the reply reports success.
 */
#include "game/room/figure/screens/UIFigureRoomPanel.h"

#include <algorithm>

#include "engine/render/SceneCamera.h"
#include "engine/scene/Engine.h"
#include "engine/services/Application.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Utility.h"
#include "game/data/AccountEnums.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/screens/FigureRoomScreens.h"
#include "game/room/figure/screens/UIFigureRoomEnvMenuListSlot.h"
#include "game/room/figure/screens/UIFigureRoomIconListSlot.h"
#include "game/room/figure/screens/UIFigureRoomSetIconListSlot.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIFigureRoomPanel)

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

void UIFigureRoomPanel::OnCreated() {
  Base::OnCreated();
  // Ties a tab to the member function that handles it. The member pointer is captured by value, as
  // the callback outlives this function, and the handler's bool goes back to the tab.
  const auto follow = [this](const Part<FTab>& tab, bool (UIFigureRoomPanel::*choose)(int)) {
    tab->EventCallBack = Bound(this, [this, choose](int nSelect, SelectEvent) { return (this->*choose)(nSelect); });
  };
  follow(tabBasic, &UIFigureRoomPanel::OnTabBaisc);
  follow(tabEnv, &UIFigureRoomPanel::OnTabEnv);
  follow(tabFigure, &UIFigureRoomPanel::OnTabFigure);
  follow(tabEquipment, &UIFigureRoomPanel::OnTabEquipment);
  listEnvSlot->Shows(this, &UIFigureRoomPanel::EnvCount, &UIFigureRoomPanel::FillEnv);
  listIconSlot->Shows(this, &UIFigureRoomPanel::IconCount, &UIFigureRoomPanel::FillIcon);
  listSetting->Shows(this, &UIFigureRoomPanel::SettingCount, &UIFigureRoomPanel::FillSetting);
}

void UIFigureRoomPanel::InitComponent() {
  FigureRoomScene* room = FigureRoomScene::Current();
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!room || !lobby) return;
  lobby->SetUICameraMultiTouch(true);
  lobby->ShowUI("TopPanel", false);
  if (ScreenClips* clips = UIAni()) clips->ToStart("RoomThemeUI_Hide");

  // Data shares the scene's own record, so a function switched here is switched in the scene's
  // data as well.
  Data = room->RoomSlotData;
  mSelectedWeaponCharId = 0;
  // IsKnown refuses this kind, so the icon list stays empty until a tab is chosen.
  mIconSlotType = eContentsPosKind::_NONE_;
  mEnvMenuType = eEnvMenuType::Theme;
  CloseMenus();
  // Comes before the list is updated, because SettingCount reads what MakeLists gathers.
  MakeLists();
  listSetting->UpdateList(true);

  // The callback's true means that the question was put up, and false that closing needn't wait
  // for an answer.
  Application::ObjectToClosing(Bound(this, &UIFigureRoomPanel::AskBeforeTheEnd));
  room->ShowAllPlacedFigure(true);
  room->ResetRoomCamera();
  GameSupport::ShowTutorialFlag(eTutorialFlag::PRIVATEROOM);
  if (room->RoomCamera) room->RoomCamera->SetCameraType(LobbyCamera::eType::Normal, nullptr, true);
}

// ---- What is listed

// Those that are sold, and whose model the player has.
static bool IsKnown(const GameTable::RoomFigure::Param& figure) {
  const GameInfo& info = GameInfo::Instance();
  if (figure.StoreRoomID <= 0) return false;
  // Costumes are looked up among those owned, monsters and weapons in the player's books. A row of
  // another kind is never listed.
  switch (static_cast<eContentsPosKind>(figure.ContentsType)) {
    case eContentsPosKind::COSTUME:
      return info.HasCostume(figure.ContentsIndex);
    case eContentsPosKind::MONSTER:
      return info.GetMonsterBookData(figure.ContentsIndex) != nullptr;
    case eContentsPosKind::WEAPON:
      return info.GetWeaponBookData(figure.ContentsIndex) != nullptr;
    default:
      return false;
  }
}

void UIFigureRoomPanel::MakeLists() {
  const FigureRoomScene* room = FigureRoomScene::Current();
  mListFigure = Tables::Game().FindAllRoomFigure([this](const GameTable::RoomFigure::Param& figure) {
    // The character matters for weapons alone. With the third equipment tab chosen,
    // mSelectedWeaponCharId is 3 and only weapons whose CharacterID is 3 pass.
    const bool ofHers = mIconSlotType != eContentsPosKind::WEAPON || figure.CharacterID == mSelectedWeaponCharId;
    return figure.ContentsType == +mIconSlotType && ofHers && IsKnown(figure);
  });
  // Cleared before the scene is checked, so that without a scene no old figures stay listed.
  mListSettingFigure.clear();
  if (!room) return;
  // Each entry points at the figure's data but shares ownership of the whole info, so the pointer
  // stays valid even if the scene drops that figure before the list is made again.
  for (const auto& info : room->ListFigureInfo)
    if (info->data.placement) mListSettingFigure.emplace_back(info, &info->data);
}

int UIFigureRoomPanel::EnvCount() {
  const auto& rows = Tables::Game().RoomThemes;
  // Must choose by the same mEnvMenuType as FillEnv, or an index could run past the list that is
  // shown. The effects need Data, which OnTabEnv checks before it shows the list.
  return static_cast<int>(mEnvMenuType == eEnvMenuType::Theme ? rows.size() : Data->RoomThemeFuncList.size());
}
void UIFigureRoomPanel::FillEnv(int index, UIFigureRoomEnvMenuListSlot& slot) {
  if (mEnvMenuType == eEnvMenuType::Theme)
    slot.ShowTheme(Tables::Game().RoomThemes[index], Data->TableID);
  else
    slot.ShowFunction(Data->RoomThemeFuncList[index]);
}

int UIFigureRoomPanel::IconCount() {
  return static_cast<int>(mListFigure.size());
}
void UIFigureRoomPanel::FillIcon(int index, UIFigureRoomIconListSlot& slot) {
  slot.UpdateSlot(*mListFigure[index]);
}

int UIFigureRoomPanel::SettingCount() {
  return static_cast<int>(mListSettingFigure.size());
}
void UIFigureRoomPanel::FillSetting(int index, UIFigureRoomSetIconListSlot& slot) {
  slot.UpdateSlot(mListSettingFigure[index]);
}

void UIFigureRoomPanel::Renewal(bool bChildren) {
  if (!FigureRoomScene::Current() || !Data) return;
  if (auto* bar = ShownScreen("TopPanel")) bar->Renewal(true);
  // The rows are gathered first, since the refreshes below call the Count and Fill functions that
  // read them.
  MakeLists();
  Base::Renewal(bChildren);
  if (listEnvSlot->Live()) listEnvSlot->RefreshNotMove();
  if (listIconSlot->Live()) listIconSlot->RefreshNotMove();
  // The label is for an empty monster list; costumes and weapons show nothing in its place.
  kNoneLabel.Show(listIconSlot->Live() && mIconSlotType == eContentsPosKind::MONSTER && mListFigure.empty());
  listSetting->Refresh();
  // Three figures standing where MaxChar is 10 give "3/10"; without a table row for the theme it
  // is "3/0".
  lbSettingCount->text =
      std::to_string(SettingCount()) + "/" + std::to_string(Data->TableData ? Data->TableData->MaxChar : 0);
}

// ---- Menus

bool UIFigureRoomPanel::HasOpenList() const {
  // The basic tabs don't count: they are always there, and StepBack would otherwise never get past
  // closing them.
  return tabEnv->Live() || tabFigure->Live() || tabEquipment->Live() || listEnvSlot->Live() || listIconSlot->Live();
}

void UIFigureRoomPanel::HideLists() {
  tabEnv.Show(false);
  tabFigure.Show(false);
  tabEquipment.Show(false);
  listEnvSlot.Show(false);
  listIconSlot.Show(false);
  kNoneLabel.Show(false);
}

void UIFigureRoomPanel::CloseMenus() {
  // Unselects the basic tab as well, so that no tab looks chosen while its lists are hidden.
  tabBasic->DisableTab();
  HideLists();
  DisableMenuBtn();
}

void UIFigureRoomPanel::DisableMenuBtn() {
  mMenuOn = false;
  sprMenuOpen.Show(true);
  sprMenuClose.Show(false);
  btnOpenSaveLoad.Show(false);
}

bool UIFigureRoomPanel::OnTabBaisc(int nSelect) {
  HideLists();
  DisableMenuBtn();
  tabEnv.Show(nSelect == 0);  // each chooses what it showed last
  tabFigure.Show(nSelect == 1);
  tabEquipment.Show(nSelect == 2);
  return true;
}

bool UIFigureRoomPanel::OnTabEnv(int nSelect) {
  constexpr int kNoEffects = 3219;
  // A false return refuses the tab, because EnvCount and FillEnv read Data without checking it.
  if (!Data) return false;
  // The tabs have to stand in the order of eEnvMenuType, as the index is cast directly.
  mEnvMenuType = static_cast<eEnvMenuType>(nSelect);
  listEnvSlot.Show(true);
  if (mEnvMenuType == eEnvMenuType::Effect && Data->RoomThemeFuncList.empty()) Toast(kNoEffects);
  listEnvSlot->UpdateList(true);
  return true;
}

bool UIFigureRoomPanel::OnTabFigure(int nSelect) {
  ListFigures(nSelect == 0 ? eContentsPosKind::COSTUME : eContentsPosKind::MONSTER);
  return true;
}

bool UIFigureRoomPanel::OnTabEquipment(int nSelect) {
  // Tabs count from 0 and characters from 1: the first tab lists the weapons of character 1.
  mSelectedWeaponCharId = nSelect + 1;
  ListFigures(eContentsPosKind::WEAPON);
  return true;
}

void UIFigureRoomPanel::ListFigures(eContentsPosKind kind) {
  mIconSlotType = kind;
  // Shown before Renewal, which refreshes the list and decides on the empty label only if the list
  // is live.
  listIconSlot.Show(true);
  Renewal(true);
  listIconSlot->UpdateList(true);
}

void UIFigureRoomPanel::OnBtnMenu() {
  // Read before CloseMenus, which sets mMenuOn to false; read afterwards, it would make each press
  // open the menu.
  const bool opens = !mMenuOn;
  CloseMenus();
  mMenuOn = opens;
  sprMenuOpen.Show(!opens);
  sprMenuClose.Show(opens);
  btnOpenSaveLoad.Show(opens);
  PlayRoomClip(*this, opens ? "MainMenu_Show" : "MainMenu_Hide");
}

void UIFigureRoomPanel::OnBtnOpenSaveLoad() {
  // The button is in view only while the menu is open, so this toggle closes it.
  OnBtnMenu();
  OpenPanel(ePANELTYPE::FIGUREROOM_SAVELOAD);
}
void UIFigureRoomPanel::OnBtnFreeLook() {
  OpenPanel(ePANELTYPE::FIGUREROOM_FREELOOK);
}
void UIFigureRoomPanel::OnBtnAlbum() {
  OpenScreen("FigureAlbumPopup");
}

void UIFigureRoomPanel::OnBtnHideUI() {
  // The top panel's state is also the mark by which StepBack knows that the buttons are hidden.
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->HideUI("TopPanel", false);
  PlayRoomClip(*this, "RoomThemeUI_Hide");
}
void UIFigureRoomPanel::OnBtnShowUI() {
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->ShowUI("TopPanel", false);
  PlayRoomClip(*this, "RoomThemeUI_Show");
}

// ---- The room

void UIFigureRoomPanel::ChangeTheme(int theme) {
  const FigureRoomScene* room = FigureRoomScene::Current();
  // Choosing the theme that is already shown does nothing, not even ask.
  if (!room || Lobby::Instance().IsSameRoom(theme)) return;
  mNextTheme = theme;
  mEndsProgram = false;
  // With no figure standing there is nothing to ask about, and the change happens at once.
  if (mListSettingFigure.empty()) return Leave();
  AskToSave();
}

void UIFigureRoomPanel::AllRoomThemeFuncOff() {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room || !Data) return;
  for (RoomThemeFuncData& function : Data->RoomThemeFuncList) {
    function.On = false;
    // Setting the flag changes just the data; this call passes it on to the scene.
    room->ActiveRoomFunc(function);
  }
}

// One of a group stands alone.
void UIFigureRoomPanel::SwitchFunction(int function, bool on) {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room || !Data) return;
  const auto found = std::ranges::find(Data->RoomThemeFuncList, function, &RoomThemeFuncData::TableID);
  if (found == Data->RoomThemeFuncList.end()) return;
  // Comes before the function itself is switched on, since it clears the whole list, the found
  // entry included. The list keeps its size, so the iterator stays valid.
  if (on && found->TableData && found->TableData->GroupID > 0) AllRoomThemeFuncOff();
  found->On = on;
  room->ActiveRoomFunc(*found);
  listEnvSlot->RefreshNotMove();
}

bool UIFigureRoomPanel::PossibleToSet() const {
  // With MaxChar 10, nine standing figures allow one more and ten don't. The count is that of the
  // last MakeLists, and a theme without a table row allows none.
  return Data && Data->TableData && static_cast<int>(mListSettingFigure.size()) < Data->TableData->MaxChar;
}

void UIFigureRoomPanel::OnFrame() {
  Base::OnFrame();
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  FigureRoomScene* room = FigureRoomScene::Current();
  // A press on the interface isn't meant for the room, and while the panel is closing presses are
  // ignored too.
  if (!room || !input || bClose() || input->IsOverUI() || !input->GetButtonDown(eKeyKind::Select)) return;
  if (const auto touched = room->GetPickingFigureInfo()) return SelectFigureMoveToEditMode(touched->data);
  // A press that meets no figure closes whatever is open.
  CloseMenus();
}

// The caller must have made sure that a figure is selected. If the camera or the model is missing
// the answer is true, so the camera is left where it is.
static bool IsInView(const FigureRoomScene& room) {
  constexpr float kMiddle = 0.8f;  // metres above its feet
  const SceneCamera* camera = room.RoomCamera ? room.RoomCamera->camera() : nullptr;
  const FigureUnit* figure = room.SelectedFigureInfo->figure.get();
  return !camera || !figure ||
         Utility::IsInViewPort(camera->ToViewport(figure->object().World().position + Vec3::Up() * kMiddle), 0, 1);
}

void UIFigureRoomPanel::SelectFigureMoveToEditMode(const FigureData& data) {
  FigureRoomScene* room = FigureRoomScene::Current();
  // The selection is checked after SetEditMode, because IsInView reads it without a check of its
  // own.
  if (!room || !room->SetEditMode(data) || !room->SelectedFigureInfo) return;
  room->ShowPlacedUnselectFigure(true);
  if (!IsInView(*room)) room->ResetRoomCamera();  // it was chosen by its picture
  OpenPanel(ePANELTYPE::FIGUREROOM_EDITMODE);
}

// ---- The way out

void UIFigureRoomPanel::StepBack() {
  const LobbyUIManager* lobby = LobbyUIManager::Instance();
  // Undoes one thing at a time: hidden buttons come back first, then open lists close, and only
  // then does the question about leaving appear.
  if (lobby && !lobby->IsActiveUI("TopPanel")) return OnBtnShowUI();
  if (HasOpenList()) return CloseMenus();
  OnBtnBackToLobby();
}

void UIFigureRoomPanel::OnBtnBackToLobby() {
  // Both are set anew, because a save that failed leaves them as they were for an earlier way out.
  mNextTheme = 0;
  mEndsProgram = false;
  AskToSave();
}

// Who closes the window a second time doesn't want to be asked.
bool UIFigureRoomPanel::AskBeforeTheEnd() {
  const UIMessagePopup* question = MessagePopup::GetMessagePopup();
  // Both parts are needed: the flag may be left from an earlier question, and the live popup may
  // be asking something else.
  const bool isAsked = mEndsProgram && question && question->Live();
  if (isAsked || !FigureRoomScene::Current() || GameSupport::IsFriendRoom()) return false;
  mEndsProgram = true;
  AskToSave();
  return true;
}

// What the account keeps: one theme, with its figures.
static std::shared_ptr<RoomThemeSlotData> SavedRoom() {
  GameInfo& info = GameInfo::Instance();
  return info.GetRoomThemeSlotData(info.UserData().RoomThemeSlot);
}

void UIFigureRoomPanel::AskToSave() {
  constexpr int kWhetherToSave = 3108, kReplaces = 8756, kSave = 8751, kDontSave = 8757;
  std::string question = Text(kWhetherToSave);
  const auto saved = SavedRoom();
  // The warning appears only if saving would push out another theme that has figures. With theme 2
  // saved and theme 5 shown it names theme 2; with theme 5 in both places, or an empty slot, it is
  // left out.
  if (saved && saved->TableData && Data && saved->TableID != Data->TableID &&
      !GameInfo::Instance().GetFigureListRoomThemeInSlotData(saved->SlotNum).empty())
    question += "\n" + Text(kReplaces, {Text(saved->TableData->Name)});
  UIMessagePopup* popup = MessagePopup::GetMessagePopup();
  if (!popup) return;
  UIMessagePopup::PopupData data;
  data.strTitle = Text(+eTEXTID::OK);
  data.strText = question;
  data.strYesLabel = Text(kSave);
  data.strNoLabel = Text(kDontSave);
  // Yes leads through SaveRoom and the server's reply to Leave, while No goes to Leave directly.
  // Both find the destination in mNextTheme and mEndsProgram.
  data.CallBackYes = Bound(this, &UIFigureRoomPanel::SaveRoom);
  data.CallBackNo = Bound(this, &UIFigureRoomPanel::Leave);
  data.IgnoreBGBtn = true;
  popup->InitMessagePopupYN(std::move(data), true, true);
}

void UIFigureRoomPanel::SaveRoom() {
  FigureRoomScene* room = FigureRoomScene::Current();
  GameInfo& info = GameInfo::Instance();
  // While IsProtocolData() holds nothing is saved, and the player stays in the room.
  if (!room || !Data || info.IsProtocolData()) return;
  room->RoomFigureSlotList.clear();
  for (const auto& each : room->ListFigureInfo) {
    const FigureData& data = each->data;
    if (!data.placement || !each->figure) continue;
    // Brings SaveData up to date, which is turned into bytes below.
    each->figure->Save();
    RoomThemeFigureSlotData slot(data.tableId);
    slot.Action1 = data.actionData ? data.actionData->tableId : 0;
    // Taken from the size before the slot is added, so the numbers run 0, 1, 2 without gaps even
    // where figures were skipped.
    slot.SlotNum = static_cast<int>(room->RoomFigureSlotList.size());
    slot.RoomThemeSlotNum = Data->SlotNum;
    slot.detailarry = each->figure->SaveData->ToBytes();
    slot.CostumeStateFlag = data.CostumeStateFlag;
    slot.CostumeColor = data.CostumeColor;
    room->RoomFigureSlotList.push_back(std::move(slot));
  }
  // The lights must be in Data before it is copied below, or the save would carry the old ones.
  Data->ArrLightInfo = room->SaveLights();

  // The game state gets copies of its own, so later changes to the room on show don't reach what
  // was saved. The request gets a further copy of the theme.
  info.UseRoomThemeData() = Data->DeepCopy();
  info.RoomThemeFigureSlotList().clear();
  for (const RoomThemeFigureSlotData& slot : room->RoomFigureSlotList)
    info.RoomThemeFigureSlotList().push_back(std::make_shared<RoomThemeFigureSlotData>(slot.DeepCopy()));
  info.Send_RoomThemeSlotSave(std::make_shared<RoomThemeSlotData>(info.UseRoomThemeData().DeepCopy()),
                              info.RoomThemeFigureSlotList(), Bound(this, &UIFigureRoomPanel::OnNetSave));
}

void UIFigureRoomPanel::OnNetSave(int result, const PktMsgType*) {
  // After a failure the player stays, with the room as it was, and can try again.
  if (result == 0) Leave();
}

void UIFigureRoomPanel::Leave() {
  // Ending the game comes before all else, whatever theme may still be noted.
  if (mEndsProgram) return Engine::Current().EndRun();
  CloseMenus();
  FigureRoomScene* room = FigureRoomScene::Current();
  // Takes the destination and clears it in one step, so the next way out leads to the lobby unless
  // a theme is chosen again.
  const int theme = std::exchange(mNextTheme, 0);
  if (theme == 0 || !room) return LeaveFigureRoom();
  room->DestroyFigureListInfo();
  const auto saved = SavedRoom();
  // The saved theme comes back with its saved arrangement; another one is set up by its ID alone.
  if (saved && saved->TableID == theme)
    GameInfo::Instance().UseRoomDataCopySelRoomSlot();
  else
    GameInfo::Instance().UseRoomDataMoveRoom(theme);
  Lobby::Instance().MoveToRoom(theme);
}
