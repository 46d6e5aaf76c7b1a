/*
 * Keeps arrangements of the figure room on the device and brings them back. A click on a slot
 * selects it and slides in the bar with its buttons; each of these asks first and then runs Save,
 * Load or Delete for that slot. The preferences hold the slot's number, theme and figures under
 * keys made from the account and the slot, while the scene keeps the picture. Renewal redraws the
 * slots from what is stored, so it follows whatever changes the storage.
 */
#include "game/room/figure/screens/UIFigureRoomSaveLoadPanel.h"

#include <algorithm>

#include "engine/services/Preferences.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/UserData.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/TransSerialize.h"
#include "game/room/figure/screens/UIFigureRoomSaveListSlot.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIFigureRoomSaveLoadPanel)

using ePANELTYPE = LobbyUIManager::ePANELTYPE;

constexpr int kCantBeUndone = 3044;  // text

// ---- Where an arrangement lies

static std::string TwoDigits(int slot) {
  // Slot 3 gives "03" and slot 12 gives "12".
  return (slot < 10 ? "0" : "") + std::to_string(slot);
}

namespace {
struct SlotKeys {
  std::string number, theme, figures;
  explicit SlotKeys(int slot) {
    // The fixed width keeps accounts apart: without it, account 1 with slot 12 and account 11 with
    // slot 2 would both give "112". The spelling of the keys must stay as it is, or arrangements
    // already saved won't be found.
    const std::string owner = std::to_string(GameInfo::Instance().UserData().UUID) + TwoDigits(slot);
    number = "RoomThemeSlotData_SlotNum_Local_" + owner;
    theme = "RoomThemeSlotData_TableID_Local_" + owner;
    figures = "RoomThemeSlotData_Local" + owner;
  }
};
}  // namespace

bool UIFigureRoomSaveLoadPanel::HasSaveSlotData(int slot) {
  // The number's key alone marks a slot as taken; its value isn't read here.
  return Preferences::Has(SlotKeys(slot).number);
}

// ---- The slots

enum { kBarIn = 2, kBarOut };  // clips

void UIFigureRoomSaveLoadPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Puts the bar in its slid-out pose without playing the clip.
  if (!m_isBottomUI && UIAni()) UIAni()->ToEnd(kBarOut);
  FigureRoomScene* room = FigureRoomScene::Current();
  for (int i = 0; i < static_cast<int>(m_arrSavedSlot.size()); ++i) {
    UIFigureRoomSaveListSlot& slot = *m_arrSavedSlot[i];
    // The slot finds this panel through ParentGO when it is clicked.
    slot.ParentGO = &object();
    slot.UpdateFigureRoomSlot(i);
    DateTime day;
    Picture picture;  // one may be left of an account that started over
    if (room && HasSaveSlotData(i))
      picture = room->LoadScreenShotTexture(TwoDigits(i), std::to_string(i) + ".png", day, true);
    // An empty slot passes an empty picture and an unset day, which clears what was shown before.
    slot.SetSavedPicture(std::move(picture));
    slot.SetSavedCreateDay(day);
  }
  // UpdateFigureRoomSlot unselected each slot, so the current one is marked again.
  if (m_curSlot) m_curSlot->Select(true);
}

void UIFigureRoomSaveLoadPanel::OnDisabled() {
  Base::OnDisabled();
  m_isBottomUI = false;
  m_curSlot = nullptr;
}

void UIFigureRoomSaveLoadPanel::ShowBar(bool show) {
  // Stops if nothing changes, so the clip isn't played twice.
  if (std::exchange(m_isBottomUI, show) == show) return;
  PlayAnimtion(show ? kBarIn : kBarOut);
}

void UIFigureRoomSaveLoadPanel::SelectNone() {
  if (m_curSlot) m_curSlot->Select(false);
  m_curSlot = nullptr;
  ShowBar(false);
}

void UIFigureRoomSaveLoadPanel::SelectSlot(UIFigureRoomSaveListSlot& slot) {
  // A second click on the same slot takes the selection back.
  if (m_curSlot == &slot) return SelectNone();
  if (m_curSlot) m_curSlot->Select(false);
  m_curSlot = &slot;
  slot.Select(true);
  ShowBar(true);
  goSaveBtn.Show(true);
  goLoadBtn.Show(HasSaveSlotData(slot.index));
  goDeleteBtn.Show(HasSaveSlotData(slot.index));
}

void UIFigureRoomSaveLoadPanel::Ask(void (UIFigureRoomSaveLoadPanel::*then)(int slot), const std::string& question) {
  if (!m_curSlot) return;
  // The slot's index is copied into the callback, so the answer concerns the slot that was asked
  // about even if the selection changes meanwhile.
  MessagePopup::CYN(eTEXTID::OK, question, eTEXTID::OK, eTEXTID::CANCEL,
                    Bound(this, [this, then, slot = m_curSlot->index] { (this->*then)(slot); }));
}
void UIFigureRoomSaveLoadPanel::OnBtnSave() {
  constexpr int kWhatIsKept = 8758;
  const bool replaces = m_curSlot && HasSaveSlotData(m_curSlot->index);
  Ask(&UIFigureRoomSaveLoadPanel::Save, Text(kWhatIsKept) + (replaces ? "\n" + Text(kCantBeUndone) : ""));
}
void UIFigureRoomSaveLoadPanel::OnBtnLoad() {
  Ask(&UIFigureRoomSaveLoadPanel::Load, Text(kCantBeUndone));
}
void UIFigureRoomSaveLoadPanel::OnBtnClearSlot() {
  Ask(&UIFigureRoomSaveLoadPanel::Delete, Text(kCantBeUndone));
}
void UIFigureRoomSaveLoadPanel::OnBtnCancel() {
  ShowBar(false);
}
void UIFigureRoomSaveLoadPanel::OnBtnBack() {
  OpenPanel(ePANELTYPE::FIGUREROOM);
}
void UIFigureRoomSaveLoadPanel::StepBack() {
  m_isBottomUI ? ShowBar(false) : OnBtnBack();
}

// ---- Saving and loading

void UIFigureRoomSaveLoadPanel::Save(int slot) {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room || !room->RoomSlotData) return;
  room->SaveScreenShot(TwoDigits(slot), std::to_string(slot), true);

  std::vector<LocalSaveInfo> saveList;
  for (const auto& info : room->ListFigureInfo) {
    const FigureData& data = info->data;
    if (!data.placement || !info->figure) continue;
    // Brings SaveData up to date before its bytes are taken.
    info->figure->Save();
    saveList.push_back(
        {data.tableId, data.actionData ? data.actionData->tableId : 0, 0, info->figure->SaveData->ToBytes()});
  }
  const SlotKeys keys(slot);
  Preferences::SetInt(keys.number, slot);
  Preferences::SetInt(keys.theme, room->RoomSlotData->TableID);
  Preferences::SetText(keys.figures, TransSerialize::ObjectToStringSerialize(saveList));
  // Runs after the writes so that the new picture appears, and SelectNone then slides the bar out.
  Renewal(true);
  SelectNone();
}

static bool IsSound(const LocalSaveInfo& figure) {
  // A figure without details passes; otherwise its bytes are read into a temporary, just to see
  // whether they can be.
  return figure.detailArray.empty() || FigureSaveData().FromBytes(figure.detailArray);
}

// All is read before anything changes: what is damaged leaves the room as it is.
void UIFigureRoomSaveLoadPanel::Load(int slot) {
  constexpr int kDamaged = 8754;
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room) return;
  const SlotKeys keys(slot);
  const RoomThemeSlotData theme(0, Preferences::GetInt(keys.theme));
  std::vector<LocalSaveInfo> figures;
  if (!theme.TableData || !TransSerialize::Deserialize(Preferences::GetText(keys.figures), figures) ||
      !std::ranges::all_of(figures, IsSound))
    return MessagePopup::OK(eTEXTID::TITLE_NOTICE, kDamaged);

  GameInfo& info = GameInfo::Instance();
  // The theme is chosen before the figures are added to the state's list.
  info.UseRoomDataMoveRoom(theme.TableID);
  for (const LocalSaveInfo& each : figures) {
    auto figure = std::make_shared<RoomThemeFigureSlotData>(each.figureTableId);
    figure->SlotNum = static_cast<int>(info.UseRoomThemeFigureList().size());
    figure->Action1 = each.action1;
    figure->detailarry = each.detailArray;
    info.UseRoomThemeFigureList().push_back(figure);
  }
  room->LoadThemeFigureListByLocalData();
  // The old figures go before the move to the room.
  room->DestroyFigureListInfo();
  // The arrangement may be of the very theme on show, which ChangeTheme in the main panel would
  // ignore.
  Lobby::Instance().ForceToRoom(theme.TableID);  // it opens the room's panel when the room stands
}

void UIFigureRoomSaveLoadPanel::Delete(int slot) {
  const SlotKeys keys(slot);
  // With the number's key gone HasSaveSlotData is false, so the Renewal below draws the slot as
  // empty.
  for (const std::string& key : {keys.number, keys.theme, keys.figures}) Preferences::Erase(key);
  if (FigureRoomScene* room = FigureRoomScene::Current())
    room->DeleteScreenShotFile(TwoDigits(slot), std::to_string(slot) + ".png", true);
  Renewal(true);
  SelectNone();
}
