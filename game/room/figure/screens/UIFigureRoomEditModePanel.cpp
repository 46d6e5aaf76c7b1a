/*
 * Runs the panel's lists, costume buttons, saved poses and views, and the picture taking. Each
 * action looks up the room and its posed figure anew, so a changed selection is followed without a
 * stored pointer. Costume choices go from the members into the figure's data and body, and Renewal
 * then reads them back from the data to set the marks. Faces go from the table through
 * mListFigureAction into the rows, and a tapped row comes back to PlayFace.
 */
#include "game/room/figure/screens/UIFigureRoomEditModePanel.h"

#include "game/data/AccountEnums.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/screens/UIFigureRoomAniListSlot.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIFigureRoomEditModePanel)

// None without a room, or while nothing is posed there.
static FigureRoomScene::FigureInfo Posed() {
  const FigureRoomScene* room = FigureRoomScene::Current();
  // A result that isn't null implies both a room and a figure, so callers test this one pointer
  // before using either.
  return room && room->SelectedFigureInfo && room->SelectedFigureInfo->figure ? room->SelectedFigureInfo : nullptr;
}

void UIFigureRoomEditModePanel::OnCreated() {
  Base::OnCreated();
  tabAni->EventCallBack = Bound(this, [this](int nSelect, SelectEvent) { return OnTabAni(nSelect); });
  listAni->Shows(this, &UIFigureRoomEditModePanel::AniCount, &UIFigureRoomEditModePanel::FillAni);
  BtnLoadCamera.Show(false);
}

void UIFigureRoomEditModePanel::InitComponent() {
  HideAnimations();
  const auto posed = Posed();
  const GameTable::RoomFigure::Param* row = posed ? posed->data.tableData : nullptr;
  // The tabs are for costume figures only; without a posed figure, or a table row for it, they
  // stay hidden.
  tabAni.Show(row && row->ContentsType == +eContentsPosKind::COSTUME);
  ShowRotateSlideBar(true);
}

void UIFigureRoomEditModePanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  const auto posed = Posed();
  if (!posed) return;
  ListActions(eRoomActionType::FACE);
  if (listAni->Live()) listAni->Refresh();

  bool hair = false, accessory = false, otherParts = false, colours = false;
  // mCostumeColorCount goes along with the four flags, because OnBtnColor needs the number of
  // colours to know when to wrap.
  posed->figure->GetAttachObjectsInfo(hair, accessory, otherParts, colours, mCostumeColorCount);
  BtnHair.Show(hair);
  BtnAccessory.Show(accessory);
  BtnOtherParts.Show(otherParts);
  BtnColor.Show(colours);

  const auto has = [&](eCostumeStateFlag bit) {
    return GameSupport::_IsOnBitIdx(static_cast<std::uint32_t>(posed->data.CostumeStateFlag), +bit);
  };
  mChangeHair = has(eCostumeStateFlag::CSF_HAIR);
  mAttachAccessory = has(eCostumeStateFlag::CSF_ATTACH_1);
  mAttachOtherParts = has(eCostumeStateFlag::CSF_ATTACH_2);
  mCostumeColorIndex = posed->data.CostumeColor;
  // The marks read the bits in opposite senses. With a CostumeStateFlag of 0 the hair and
  // accessory marks show and the one for other parts doesn't; setting all three bits turns each of
  // them round.
  SprHairOn.Show(!mChangeHair);
  SprAccessoryOn.Show(!mAttachAccessory);
  SprOtherPartsOn.Show(mAttachOtherParts);
  // The index counts from 0 and the label from 1, so index 0 reads "1".
  LbColorCount->text = std::to_string(mCostumeColorIndex + 1);
  // Arranging comes after the buttons above were shown or hidden, so that the grid is laid out for
  // the present set.
  GridCostume->Arrange();
}

// ---- Faces

bool UIFigureRoomEditModePanel::OnTabAni(int nSelect) {
  const auto posed = Posed();
  // The actions open only for a figure that the player owns, even if it stands posed in the room.
  if (!posed || !GameInfo::Instance().HasFigure(posed->data.tableId)) return false;
  // Tabs count from 0 and the action types used here from 1: tab 0 lists type 1, tab 1 type 2. The
  // list must be filled before UpdateList, since AniCount and FillAni read it.
  ListActions(static_cast<eRoomActionType>(nSelect + 1));
  listAni.Show(true);
  listAni->UpdateList(true);
  return true;
}

void UIFigureRoomEditModePanel::ListActions(eRoomActionType type) {
  const auto posed = Posed();
  const int character = posed && posed->data.tableData ? posed->data.tableData->CharacterID : 0;
  // Only pointers to the table's rows are gathered. An action has to match both the posed figure's
  // character and the type; without a posed figure the character is 0.
  mListFigureAction = Tables::Game().FindAllRoomAction([&](const GameTable::RoomAction::Param& action) {
    return action.CharacterID == character && action.Type == +type;
  });
}

int UIFigureRoomEditModePanel::AniCount() {
  return static_cast<int>(mListFigureAction.size());
}
void UIFigureRoomEditModePanel::FillAni(int index, UIFigureRoomAniListSlot& slot) {
  const auto posed = Posed();
  // A figure without an action gives 0 here, which is also the ID that PlayFace hands over to take
  // an action away.
  const int current = posed && posed->data.actionData ? posed->data.actionData->tableId : 0;
  slot.UpdateSlot(*mListFigureAction[index], current == mListFigureAction[index]->ID);
}

// Null takes the action away. The choice is written to the figure's data before the type is looked
// at, so a motion is recorded too but leaves the face and mouth alone. Without an action the idle
// pair plays, FaceIdle with weight 1 and MouthIdle with weight 0.
void UIFigureRoomEditModePanel::PlayFace(const GameTable::RoomAction::Param* action) {
  FigureRoomScene* room = FigureRoomScene::Current();
  const auto posed = Posed();
  if (!posed) return;
  posed->data.ChangeFigureActionData(action ? action->ID : 0);
  if (action && action->Type != +eRoomActionType::FACE) return;
  room->PlayFaceAni(action ? action->Action : "FaceIdle", posed->figure.get(), 0, action ? action->Weight : 1);
  room->PlayFaceAni(action ? action->Action2 : "MouthIdle", posed->figure.get(), 1, action ? action->Weight2 : 0);
}

void UIFigureRoomEditModePanel::OnSelectFigureActionSlot(const GameTable::RoomAction::Param& action) {
  PlayFace(&action);
  listAni->RefreshNotMove();
}
void UIFigureRoomEditModePanel::OnUnselectFigureActionSlot() {
  PlayFace(nullptr);
  listAni->RefreshNotMove();
}

void UIFigureRoomEditModePanel::HideAnimations() {
  listAni.Show(false);
  tabAni->DisableTab();
}

// ---- The costume

void UIFigureRoomEditModePanel::OnBtnHair() {
  mChangeHair = !mChangeHair;
  SetCostume();
}
void UIFigureRoomEditModePanel::OnBtnAccessory() {
  mAttachAccessory = !mAttachAccessory;
  SetCostume();
}
void UIFigureRoomEditModePanel::OnBtnOtherParts() {
  mAttachOtherParts = !mAttachOtherParts;
  SetCostume();
}
void UIFigureRoomEditModePanel::OnBtnColor() {
  // With three colours the index goes 0, 1, 2 and back to 0; with one colour it stays at 0.
  if (++mCostumeColorIndex >= mCostumeColorCount) mCostumeColorIndex = 0;
  SetCostume();
}

void UIFigureRoomEditModePanel::SetCostume() {
  const auto posed = Posed();
  if (!posed) return;
  // The flag is built afresh from the three members, so it holds just these three bits. The data
  // must be written before Renewal, which loads the members from it again and would otherwise undo
  // the tap.
  std::uint32_t flag = 0;
  GameSupport::_DoOnOffBitIdx(flag, +eCostumeStateFlag::CSF_HAIR, mChangeHair);
  GameSupport::_DoOnOffBitIdx(flag, +eCostumeStateFlag::CSF_ATTACH_1, mAttachAccessory);
  GameSupport::_DoOnOffBitIdx(flag, +eCostumeStateFlag::CSF_ATTACH_2, mAttachOtherParts);
  posed->data.CostumeColor = mCostumeColorIndex;
  posed->data.CostumeStateFlag = static_cast<int>(flag);
  posed->figure->SetCostumeBody(mCostumeColorIndex, posed->data.CostumeStateFlag);
  Renewal(true);
}

// ---- The pose, the view and the picture

void UIFigureRoomEditModePanel::OnBtnSave() {
  constexpr int kPoseIsKept = 8759;
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room || !Posed()) return;
  room->SaveSelectedFigureJoints();
  Toast(kPoseIsKept);
}
void UIFigureRoomEditModePanel::OnBtnLoad() {
  if (FigureRoomScene* room = FigureRoomScene::Current()) room->LoadSelectedFigureJoints();
}

void UIFigureRoomEditModePanel::OnBtnSaveCamera() {
  const FigureRoomScene* room = FigureRoomScene::Current();
  if (!room || !room->RoomCamera) return;
  constexpr int kViewIsKept = 8760;
  // The camera's place is held by this panel alone and a second save replaces it. BtnLoadCamera
  // stays hidden until there is one to go back to.
  mSavedCamera = room->RoomCamera->object().World();
  Toast(kViewIsKept);
  BtnLoadCamera.Show(true);
}
void UIFigureRoomEditModePanel::OnBtnLoadCamera() {
  const FigureRoomScene* room = FigureRoomScene::Current();
  if (!room || !room->RoomCamera || !mSavedCamera) return;
  room->RoomCamera->object().SetPosition(mSavedCamera->position);
  room->RoomCamera->object().SetRotation(mSavedCamera->rotation);
}

void UIFigureRoomEditModePanel::OnBtnReset() {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room) return;
  PlayFace(nullptr);
  room->ResetSelectedFigureJoints(true);
  // ShowHandle and Turn prefer a selected light over the figure, so the light is let go before the
  // sliders are brought back for the figure.
  room->UnselectLightObj();
  room->ResetAllLights();
  ShowRotateSlideBar(true);
  HideAnimations();
}

void UIFigureRoomEditModePanel::OnBtnScreenShot() {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room) return;
  HideAnimations();
  // The marks for selecting are hidden and the figures shown before the picture is taken;
  // OnPostScreenShot brings the editing view back.
  room->ShowAllPlacedSelectObject(false);
  room->ShowAllPlacedFigure(true);
  room->ShowLights(false, true);
  room->ScreenShot();
}

void UIFigureRoomEditModePanel::OnPostScreenShot() {
  FigureRoomScene* room = FigureRoomScene::Current();
  if (!room) return;
  if (const auto posed = Posed()) {
    posed->figure->ShowAllSelectObject(true);
    room->ShowPlacedUnselectFigure(true);
  }
  room->ShowLights(true, true);
  // The handle returns only if the sliders are away, the same rule that SlideIn keeps.
  ShowHandle(!mbOpenSlider);
}

void UIFigureRoomEditModePanel::OnBtnBack() {
  // Once the panel is closing, another press does nothing, so the data isn't saved and edit mode
  // isn't ended twice.
  if (bClose()) return;
  SetUIActive(false, false);
  if (FigureRoomScene* room = FigureRoomScene::Current()) {
    // The figure's data is saved while edit mode still lasts, and the room's panel opens after
    // both calls.
    room->SaveFigureData();
    room->EndEditMode();
  }
  OpenPanel(LobbyUIManager::ePANELTYPE::FIGUREROOM);
}
