/*
 * Creates the room's lights, from the bytes kept in the room slot or as one fresh light, and
 * writes them back to bytes. CreateLight is the entry: it switches off the default light, which
 * AddLight still hands to each new light's Init. The loops over mListLightObj use its entries
 * unchecked, so an entry goes in only once its object exists.
 */
#include "engine/base/Bytes.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/RoomLight.h"
#include "game/ui/lobby/LobbyCamera.h"

// None when its template can't be made.
bool FigureRoomScene::AddLight() {
  SceneObject* made = ResourceMgr::Instance().CreateFromAssetBundle("unit", "Unit/FigureLight.prefab");
  if (!made || !RoomDefaultLight) return false;
  made->HangUnder(&object());
  mListLightObj.push_back(std::make_shared<sLightObjInfo>());
  mListLightObj.back()->Init(*made, *RoomDefaultLight);
  return true;
}

void FigureRoomScene::CreateLight() {
  if (RoomDefaultLight) RoomDefaultLight->object().SwitchOn(false);
  if (SceneCamera* camera = RoomCamera ? RoomCamera->camera() : nullptr) camera->layers |= 1u << +eLayer::HitBox;
  const auto& bytes = RoomSlotData->ArrLightInfo;
  // No bytes, or a first byte of zero, counts as nothing saved; the next line then makes a single
  // light.
  if (!bytes.empty() && bytes.front() != 0) LoadLights();
  if (mListLightObj.empty()) AddLight();
  SelectedLightObjInfo = nullptr;
  ShowLights(false, true);
}

void FigureRoomScene::LoadLights() {
  constexpr std::size_t kEach = 40;
  const auto& bytes = RoomSlotData->ArrLightInfo;
  ByteReader reader({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  reader.Take<std::int32_t>();  // the version: there is only one
  // AddLight is tested last, so it runs only while entries remain. Its failure ends the loading,
  // because LoadFromBinary needs the new light at the back of the list.
  for (std::size_t count = reader.TakeCount(kEach); count > 0 && AddLight(); --count)
    mListLightObj.back()->LoadFromBinary(reader);
}

std::vector<std::uint8_t> FigureRoomScene::SaveLights() const {
  ByteWriter writer;
  writer.Put<std::int32_t>(VERSION);
  writer.Put(static_cast<std::int32_t>(mListLightObj.size()));
  for (const LightInfo& light : mListLightObj) light->SaveToBinary(writer);
  return {writer.bytes.begin(), writer.bytes.end()};
}

void FigureRoomScene::ShowLights(bool show, bool withRotAxis) {
  for (const LightInfo& light : mListLightObj) light->Show(show, withRotAxis);
}

void FigureRoomScene::ResetAllLights() {
  for (const LightInfo& light : mListLightObj) light->Reset();
}
