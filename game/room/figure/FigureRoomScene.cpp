/*
 * Runs a visit to the figure room, from copying the stored slots to reporting how long the visit
 * took. Init must come before LoadFigures, which turns RoomFigureSlotList into the entries of
 * ListFigureInfo. Placing, selecting and posing then work on those entries, which are looked up by
 * table ID, so one ID stands for one figure. An entry pairs the record with the live figure:
 * changes to the figure reach the record's place and pose only through SaveFigureData.
 */
#include "game/room/figure/FigureRoomScene.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/battle/unit/Animations.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureRoomFunc.h"
#include "game/room/figure/GameScreenShot.h"
#include "game/room/figure/RoomLight.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyCamera.h"

REGISTER_CLASS(FigureRoomScene)

// ---- The visit

// Accounts keep only what was bought or switched on: the room knows all that its theme has, in the table's order.
static std::vector<RoomThemeFuncData> AllFunctions(const RoomThemeSlotData& room) {
  // If the theme has rows 1, 2 and 3 and the account knows only 2 as on, the result is 1 off, 2
  // on, 3 off.
  std::vector<RoomThemeFuncData> all;
  for (const GameTable::RoomFunc::Param& row : Tables::Game().RoomFuncs) {
    if (row.RoomTheme != room.TableID) continue;
    const auto known = std::ranges::find(room.RoomThemeFuncList, row.ID, &RoomThemeFuncData::TableID);
    all.emplace_back(row.ID).On = known != room.RoomThemeFuncList.end() && known->On;
  }
  return all;
}

void FigureRoomScene::Init() {
  GameInfo& info = GameInfo::Instance();
  const bool ofFriend = GameSupport::IsFriendRoom();
  EditType = eEditType::None;
  mScreenShot = Own<GameScreenShot>();
  if (mScreenShot) mScreenShot->onScreenShot.push_back(Bound(this, &FigureRoomScene::OnPostScreenShot));
  // Has to precede the ActiveRoomFunc calls below, which look their objects up in the map filled
  // here.
  LoadRoomFunctions();
  ListFigureInfo.clear();

  RoomSlotData =
      std::make_shared<RoomThemeSlotData>((ofFriend ? info.FriendRoomSlotData() : info.UseRoomThemeData()).DeepCopy());
  RoomSlotData->RoomThemeFuncList = AllFunctions(*RoomSlotData);
  // If two functions of one group are both on, the later one in the table wins, as switching it on
  // puts the earlier one out.
  for (const RoomThemeFuncData& function : RoomSlotData->RoomThemeFuncList) ActiveRoomFunc(function);
  RoomFigureSlotList.clear();
  for (const auto& figure : ofFriend ? info.FriendRoomFigureSlotList() : info.UseRoomThemeFigureList())
    RoomFigureSlotList.push_back(figure->DeepCopy());

  mMakingScreenShot = mShowPlacedUnselectFigure = false;
  mStartDateTime = GameSupport::GetCurrentServerTime();
  if (RoomSlotData->TableData) SoundManager::Instance().PlayBgm(RoomSlotData->TableData->Bgm, 1.0f);
  CreateLight();
}

// "[-][d.]hh:mm:ss[.fffffff]"
static std::string Written(TimeSpan time) {
  // The parts are taken from the positive length and the sign is put in front. One day, 2 hours, 3
  // minutes and 4.5 seconds give "1.02:03:04.5000000".
  const TimeSpan length = time.ticks < 0 ? -time : time;
  const auto fraction = static_cast<int>(length.ticks % TimeSpan::kTicksPerSecond);
  char text[48];
  std::snprintf(text, sizeof text, "%02d:%02d:%02d", length.hours(), length.minutes(), length.seconds());
  std::string written = time.ticks < 0 ? "-" : "";
  if (length.days() > 0) written += std::to_string(length.days()) + ".";
  written += text;
  // The buffer can be used again, since its first text is already in written.
  if (fraction > 0) std::snprintf(text, sizeof text, ".%07d", fraction);
  return fraction > 0 ? written + text : written;
}

void FigureRoomScene::OnDestroyed() {
  // The visit is reported only while AppMgr still exists; the lights are destroyed either way.
  if (AppMgr::HasInstance()) {
    mEndDateTime = GameSupport::GetCurrentServerTime();
    Services::Current().analytics->Event("FigureRoomOut",
                                         {{"FigureRoomTickTime", Written(mEndDateTime - mStartDateTime)}});
  }
  for (const LightInfo& light : mListLightObj) light->Destroy();
  mListLightObj.clear();
  Base::OnDestroyed();
}

void FigureRoomScene::ResetRoomCamera() {
  if (RoomCamera) RoomCamera->InitCameraTransform();
}

// ---- What can be switched on and off

void FigureRoomScene::LoadRoomFunctions() {
  // The map is keyed by object name, so of two objects with the same name only the last one found
  // can be switched.
  mDicRoomEffect.clear();
  for (FigureRoomFunc* function : object().BelowAll<FigureRoomFunc>(true)) {
    function->Init();
    mDicRoomEffect[function->object().name] = function;
  }
}

// A function without a table row, or without an object of that name in the scene, is passed over.
// Switching one off leaves the rest of its group as it is.
void FigureRoomScene::ActiveRoomFunc(const RoomThemeFuncData& data) {
  const auto found = data.TableData ? mDicRoomEffect.find(data.TableData->Function) : mDicRoomEffect.end();
  if (found == mDicRoomEffect.end() || !found->second) return;
  FigureRoomFunc& function = *found->second;
  if (!data.On) return function.Deactivate();
  // At most one of a group is on, so the others go off first. A GroupID of 0 or less means no
  // group, and such functions can be on together.
  if (const int group = data.TableData->GroupID; group > 0)
    for (const auto& [name, other] : mDicRoomEffect)
      if (other && other != &function && other->Param && other->Param->GroupID == group) other->Deactivate();
  function.Activate();
}

// ---- Its figures

static FigureUnit* MakeFigure(const FigureData& data) {
  // Values of ContentsType. A missing row or another type gives no figure, which the callers must
  // check for.
  enum { kCostume = 3, kMonster = 4, kWeapon = 8 };
  switch (data.tableData ? data.tableData->ContentsType : 0) {
    case kCostume:
    case kMonster:
      return GameSupport::CreateFigure(data.tableId, "", true);
    case kWeapon:
      return GameSupport::CreateFigureWeapon(data.tableId);
    default:
      return nullptr;
  }
}

static void Show(const FigureRoomScene::sFigureInfo& info, bool show) {
  if (!info.figure) return;
  show ? info.figure->Activate() : info.figure->Deactivate();
}

// For lists of shared pointers, none of them null. The result shares the entry with the list, or
// is null if the ID isn't there.
template <class List>
static auto FindEntry(const List& list, int tableId) {
  const auto found = std::ranges::find_if(list, [tableId](const auto& info) { return info->data.tableId == tableId; });
  return found == list.end() ? nullptr : *found;
}

Routine FigureRoomScene::LoadFigures() {
  ListFigureInfo.clear();
  // Goes by index and asks for the size each time, because the list may change while the routine
  // waits for the next frame.
  for (std::size_t i = 0; i < RoomFigureSlotList.size(); ++i) {
    auto info = std::make_shared<sFigureInfo>();
    info->data.SetRoomThemeFigureSlotData(RoomFigureSlotList[i]);
    info->figure = MakeFigure(info->data);
    // A slot that yields no figure gets no entry and costs no frame.
    if (!info->figure) continue;
    info->figure->object().SetPosition({});
    ListFigureInfo.push_back(info);
    co_yield NextFrame();
  }
  // Poses and places are set only once all figures are made. The loop runs over a copy, so a
  // change to ListFigureInfo on the way can't break it.
  for (const FigureInfo& info : std::vector(ListFigureInfo)) SetFigureUnit(info);
  if (RoomCamera) RoomCamera->SetCameraType(LobbyCamera::eType::Normal, nullptr, true);
}

// The selection is dropped as well, because its shared pointers would keep an entry and a bone of
// removed figures alive.
void FigureRoomScene::DestroyFigureListInfo() {
  for (const FigureInfo& info : ListFigureInfo)
    if (info->figure) RemoveNow(&info->figure->object());
  ListFigureInfo.clear();
  SelectedFigureInfo = nullptr;
  SelectedBoneData = nullptr;
}

// Makes no figures and removes none: it only clears the flags, collects the effects again and puts
// the camera back.
void FigureRoomScene::LoadThemeFigureListByLocalData() {
  mMakingScreenShot = mShowPlacedUnselectFigure = false;
  LoadRoomFunctions();
  ResetRoomCamera();
}

// Beside the others, as near to the middle as can be; the lists of the screen lie over the other side.
Vec3 FigureRoomScene::FreePlace(const sFigureInfo& figure) const {
  // Tries x = 0, -0.9, 0.9, -1.8 and 1.8 in turn. A place is taken if another placed figure is
  // nearer than 0.675: with one at x = 0.5 the middle is taken, but -0.9 is 1.4 away and free.
  // With all five taken, it falls back to the middle.
  constexpr float kApart = 0.9f;
  for (const float x : {0.0f, -kApart, kApart, -2 * kApart, 2 * kApart}) {
    const auto isTaken = [x, &figure](const FigureInfo& info) {
      return info.get() != &figure && info->data.placement && info->figure &&
             Length(info->figure->object().World().position - Vec3{x, 0, 0}) < kApart * 0.75f;
    };
    if (std::ranges::none_of(ListFigureInfo, isTaken)) return {x, 0, 0};
  }
  return {};
}

// A figure that was taken away keeps its entry and is only hidden, so placing it again needs no
// new one.
void FigureRoomScene::PlacementFigure(int tableId, bool placement) {
  FigureInfo info = FindEntry(ListFigureInfo, tableId);
  if (!info) {
    info = std::make_shared<sFigureInfo>();
    info->data = FigureData(tableId);
    // With three slots, numbered from 0, it gets 3, the one after the last.
    info->data.roomThemeFigureSlotDataIndex = static_cast<int>(RoomFigureSlotList.size());  // it has none yet
    info->figure = MakeFigure(info->data);
    if (!info->figure) return;
    SetFigureUnit(info);
    ListFigureInfo.push_back(info);
  }
  if (placement) {
    // Only a figure that comes in gets a new place; one that already stands stays where it is.
    if (!info->data.placement) info->figure->object().SetPosition(info->data.pos = FreePlace(*info));
    info->data.placement = true;
    return Show(*info, true);
  }
  info->data.Reset();
  // Face 0 makes PlayFace below go back to the idle face and mouth, which Reset alone would not
  // do.
  info->data.ChangeFigureActionData(0);
  PlayFace(*info);
  ResetFigureJoints(info);
  Show(*info, false);
}

// Its pose is the one that its record has read, whatever order the slots came in.
void FigureRoomScene::SetFigureUnit(const FigureInfo& info) {
  if (!info || !info->figure) return;
  FigureUnit& figure = *info->figure;
  const auto slot = std::ranges::find(RoomFigureSlotList, info->data.tableId, &RoomThemeFigureSlotData::TableID);
  if (slot != RoomFigureSlotList.end()) {
    // Brings SaveData up to the present pose, which is what a slot without bytes is given below.
    // Otherwise the pose of the entry is copied over it, by value, so that entry and figure don't
    // share it. A figure without a slot keeps the pose it was made with.
    figure.Save();
    if (slot->detailarry.empty())
      slot->detailarry = figure.SaveData->ToBytes();
    else
      *figure.SaveData = *info->data.saveData;
    figure.Load(figure.SaveData.get());
  }
  // Place and turn come from the entry, after the pose is loaded, so they have the last word.
  figure.object().SetPosition(info->data.pos);
  figure.object().SetRotation(Euler(info->data.rot));
  figure.InitCostume(info->data);
  PlayFace(*info);
  Show(*info, true);
  figure.SetShadowPosByLightInPrivateRoom();
}

void FigureRoomScene::PlayFace(const sFigureInfo& info) {
  const FigureActionData* action = info.data.actionData.get();
  // Without a face, the idle face plays on layer 0 with full weight and the idle mouth on layer 1
  // with none.
  const GameTable::RoomAction::Param* row = action && action->tableId > 0 ? action->tableData : nullptr;
  PlayFaceAni(row ? row->Action : "FaceIdle", info.figure.get(), 0, row ? row->Weight : 1);
  PlayFaceAni(row ? row->Action2 : "MouthIdle", info.figure.get(), 1, row ? row->Weight2 : 0);
}

void FigureRoomScene::PlayFaceAni(const std::string& ani, FigureUnit* unit, int layer, float weight) {
  eFaceAnimation face{};
  // A name that is no eFaceAnimation is ignored, and nothing new is played.
  if (unit && FromName(ani, face)) unit->PlayFigureFaceAni(face, layer, weight);
}

// ---- The one that is worked on

void FigureRoomScene::ResetFigureJoints(const FigureInfo& info) {
  if (!info) return;
  info->data.pos = info->data.rot = {};
  if (info->figure) info->figure->ResetFigure();
}

void FigureRoomScene::ResetSelectedFigureJoints(bool resetRoom) {
  if (!SelectedFigureInfo || !SelectedFigureInfo->figure) return;
  SelectedFigureInfo->figure->UnselectAll();
  ResetFigureJoints(SelectedFigureInfo);
  // The reset has put the place back to zero, where another figure may stand, so a free one is
  // looked for.
  SelectedFigureInfo->figure->object().SetPosition(SelectedFigureInfo->data.pos = FreePlace(*SelectedFigureInfo));
  if (resetRoom) ResetRoomCamera();
}

// Goes by table ID, so a copy of the record will do. If it fails, the earlier selection stays
// whole.
bool FigureRoomScene::SelectFigureInfo(const FigureData& figureData) {
  const FigureInfo info = FindEntry(ListFigureInfo, figureData.tableId);
  if (!info || !info->figure) return false;
  SelectedBoneData = nullptr;
  SelectedBoneType = {};
  if (SelectedFigureInfo && SelectedFigureInfo->figure) {
    SelectedFigureInfo->figure->UnselectAll();
    SelectedFigureInfo->figure->ShowAllSelectObject(false);
  }
  SelectedFigureInfo = info;
  // It may still be half seen through from ShowPlacedUnselectFigure.
  info->figure->SetAlpha(1);
  return true;
}

bool FigureRoomScene::SetEditMode(const FigureData& selectedFigureData) {
  if (!SelectFigureInfo(selectedFigureData)) return false;
  UnselectLightObj();  // of the last time: sliders would turn it
  SetEditType(eEditType::EditWaiting);
  FigureUnit& figure = *SelectedFigureInfo->figure;
  // Needed although SetEditType turns the camera too: that call does nothing if the type was
  // already EditWaiting, and the camera would stay on the figure before.
  if (RoomCamera) RoomCamera->SetCameraType(LobbyCamera::eType::LookAtTarget, &figure.object(), false);
  figure.ShowAllSelectObject(true);
  ShowLights(true, true);
  return true;
}

// Takes the handles off all figures, but leaves the selection and EditType as they are.
void FigureRoomScene::EndEditMode() {
  for (const FigureInfo& info : ListFigureInfo)
    if (info->figure) info->figure->ShowAllSelectObject(false);
  ShowLights(false, true);
}

void FigureRoomScene::ResetSelectedFigureInfo() {
  SelectedFigureInfo = nullptr;
}

// Place and turn are read in the world, as SetFigureUnit writes them back. Save must run before
// SaveData is taken over, or the entry would get the pose of the last save.
void FigureRoomScene::SaveFigureData() {
  if (!SelectedFigureInfo || !SelectedFigureInfo->figure) return;
  FigureUnit& figure = *SelectedFigureInfo->figure;
  FigureData& data = SelectedFigureInfo->data;
  data.pos = figure.object().World().position;
  data.rot = EulerAngles(figure.object().World().rotation);
  figure.Save();
  data.saveData = figure.SaveData;
}

void FigureRoomScene::SaveSelectedFigureJoints() {
  if (SelectedFigureInfo && SelectedFigureInfo->figure) SelectedFigureInfo->figure->Save();
}
// Goes back to the last saved pose. Place and turn in the entry are not touched.
void FigureRoomScene::LoadSelectedFigureJoints() {
  if (!SelectedFigureInfo || !SelectedFigureInfo->figure) return;
  SelectedFigureInfo->figure->Load(SelectedFigureInfo->figure->SaveData.get());
}

RayHit FigureRoomScene::Touched(eLayer layer) const {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  const SceneCamera* camera = RoomCamera ? RoomCamera->camera() : nullptr;
  if (!input || !camera) return {};
  const Vec3 touch = input->GetTouchPos();
  const ViewRay ray = camera->ScreenRay(touch.x, touch.y);
  // One bit for each layer, so that things on other layers don't stop the ray: layer 3 gives the
  // mask 8.
  return Physics::Ray(ray.origin, ray.direction, Physics::kUnlimited, 1u << +layer);
}

FigureRoomScene::FigureInfo FigureRoomScene::GetPickingFigureInfo() {
  const RayHit hit = Touched(eLayer::Figure);
  // The ray may hit a part of the figure, so its FigureUnit is looked for upwards from there.
  const auto* figure = hit ? hit.object().Above<FigureUnit>() : nullptr;
  if (!figure || !figure->object().Live()) return nullptr;
  const auto found =
      std::ranges::find_if(ListFigureInfo, [figure](const auto& info) { return info->figure == figure; });
  return found == ListFigureInfo.end() ? nullptr : *found;
}

// ---- All that stand

void FigureRoomScene::ShowAllPlacedSelectObject(bool show) {
  for (const FigureInfo& info : ListFigureInfo) {
    if (!info->data.placement || !info->figure) continue;
    info->figure->UnselectAll();
    info->figure->ShowAllSelectObject(show);
  }
}

void FigureRoomScene::ShowAllPlacedFigure(bool show) {
  for (const FigureInfo& info : ListFigureInfo) {
    if (!info->data.placement || !info->figure) continue;
    info->figure->SetAlpha(1);
    Show(*info, show);
  }
}

void FigureRoomScene::ShowPlacedUnselectFigure(bool show) {
  constexpr float kHalfSeen = 0.5f;
  mShowPlacedUnselectFigure = show;
  for (const FigureInfo& info : ListFigureInfo) {
    if (!info->data.placement || !info->figure || info == SelectedFigureInfo) continue;
    // Turning this off hides them, but also makes them solid again for when they are next shown.
    info->figure->SetAlpha(show ? kHalfSeen : 1);
    Show(*info, show);
  }
}

void FigureRoomScene::SetARMode(eFigureRoomMode mode) {
  FigureRoomMode = mode;
  for (const FigureInfo& info : ListFigureInfo) Show(*info, mode == eFigureRoomMode::EditMode);
}

Vec3 FigureRoomScene::ARModeSelectFigurePos() const {
  return SelectedFigureInfo && SelectedFigureInfo->figure ? SelectedFigureInfo->figure->object().World().position
                                                          : Vec3();
}
