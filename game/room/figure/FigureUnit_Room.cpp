/*
 * Makes a figure's skeleton poseable: it puts touch boxes, markers and handles on the joints,
 * shows or hides them, and captures, applies and stores the pose; it also changes costume,
 * transparency and face. MakeBonesEditable fills mDicEditableBone from kJoints, and showing,
 * resetting, saving and loading walk that map. Its order by type is also the order of the entries
 * in a pose. Rotations are kept in the world, so the figure itself is placed before its joints.
 */
#include <algorithm>
#include <array>
#include <limits>

#include "engine/animation/StatePlayer.h"
#include "engine/assets/DataFiles.h"
#include "engine/base/Bytes.h"
#include "engine/physics/Shape.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/player/CostumeBody.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/GameTable_Rooms.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/FigureUnit.h"
#include "game/room/figure/RotateAxis.h"
#include "game/ui/lobby/LobbyCamera.h"

using BoneType = FigureUnit::eEditableBoneType;

// ---- The joints that can be turned

namespace {
struct JointBox {
  Vec3 centre, size;  // along a bone lies y
};
constexpr JointBox kThigh{{0, -0.1f, 0.02f}, {0.22f, 0.32f, 0.16f}}, kKnee{{-0.02f, -0.04f, 0}, {0.2f, 0.53f, 0.16f}},
    kAnkle{{0.02f, 0, 0}, {0.2f, 0.35f, 0.1f}}, kSpine{{0, -0.05f, 0}, {0.36f, 0.48f, 0.25f}},
    kNeck{{0, 0, 0}, {0.1f, 0.1f, 0.1f}}, kHead{{0, 0.08f, 0}, {0.2f, 0.2f, 0.2f}},
    kShoulder{{0, -0.03f, 0}, {0.1f, 0.23f, 0.1f}}, kElbow{{0, -0.04f, 0}, {0.1f, 0.3f, 0.1f}},
    kWrist{{0, -0.05f, 0}, {0.1f, 0.18f, 0.1f}};

struct Joint {
  const char *bone, *parent = nullptr;  // both without "Bip001"; the parent follows when the joint is pulled
  const JointBox* box = nullptr;
};
// Entry i belongs to type i + 1, since None is 0: "L Calf" at index 2 is KneeLeft, which is 3. A
// parent has to stand above its children, because MakeBonesEditable looks it up among the joints
// already made.
constexpr std::array kJoints{Joint{"Pelvis"},
                             Joint{"L Thigh", nullptr, &kThigh},
                             Joint{"L Calf", "L Thigh", &kKnee},
                             Joint{"L Foot", "L Calf", &kAnkle},
                             Joint{"R Thigh", nullptr, &kThigh},
                             Joint{"R Calf", "R Thigh", &kKnee},
                             Joint{"R Foot", "R Calf", &kAnkle},
                             Joint{"Spine1", nullptr, &kSpine},
                             Joint{"Neck", nullptr, &kNeck},
                             Joint{"L UpperArm", nullptr, &kShoulder},
                             Joint{"L Forearm", "L UpperArm", &kElbow},
                             Joint{"L Hand", "L Forearm", &kWrist},
                             Joint{"R UpperArm", nullptr, &kShoulder},
                             Joint{"R Forearm", "R UpperArm", &kElbow},
                             Joint{"R Hand", "R Forearm", &kWrist},
                             Joint{"R Finger0", "R Hand"},
                             Joint{"R Finger01", "R Finger0"},
                             Joint{"R Finger1", "R Hand"},
                             Joint{"R Finger11", "R Finger1"},
                             Joint{"R Finger2", "R Hand"},
                             Joint{"R Finger21", "R Finger2"},
                             Joint{"R Finger3", "R Hand"},
                             Joint{"R Finger31", "R Finger3"},
                             Joint{"R Finger4", "R Hand"},
                             Joint{"R Finger41", "R Finger4"},
                             Joint{"L Finger0", "L Hand"},
                             Joint{"L Finger01", "L Finger0"},
                             Joint{"L Finger1", "L Hand"},
                             Joint{"L Finger11", "L Finger1"},
                             Joint{"L Finger2", "L Hand"},
                             Joint{"L Finger21", "L Finger2"},
                             Joint{"L Finger3", "L Hand"},
                             Joint{"L Finger31", "L Finger3"},
                             Joint{"L Finger4", "L Hand"},
                             Joint{"L Finger41", "L Finger4"}};
static_assert(kJoints.size() + 1 == static_cast<std::size_t>(BoneType::Count));

std::string BoneName(const char* name) {
  return std::string("Bip001 ") + name;
}

SceneObject* Hang(const char* path, const std::string& name, SceneObject& parent, float scale) {
  SceneObject* made = ResourceMgr::Instance().CreateFromAssetBundle("unit", path);
  if (!made) return nullptr;
  made->name = name;
  made->HangUnder(&parent, false);
  made->SetLocal({{}, {}, {scale, scale, scale}});
  made->SwitchOn(false);
  return made;
}
RotateAxis* HangHandle(const std::string& name, SceneObject& parent, float scale) {
  SceneObject* made = Hang("Unit/FigureRotAxis.prefab", name, parent, scale);
  return made ? made->Own<RotateAxis>() : nullptr;
}

BoxShape* ReplaceBox(SceneObject& bone, const JointBox* box, float scale) {
  RemoveNow(bone.Own<BoxShape>());
  if (!box) return nullptr;
  auto* shape = bone.Attach<BoxShape>();
  shape->centre = box->centre;
  shape->size = box->size * scale;
  shape->Resized();
  return shape;
}

template <class T>
void RemoveAll(SceneObject& object) {
  for (T* each : object.BelowAll<T>(true)) RemoveNow(each);
}
}  // namespace

// Only the boxes on the bones answer touches.
void FigureUnit::MakeBonesEditable() {
  // The clearing has to come first: run after the loop, it would remove the new boxes as well.
  RemoveAll<UnitCollider>(object());
  RemoveAll<BoxShape>(object());
  RemoveAll<CapsuleShape>(object());
  for (std::size_t i = 0; i < kJoints.size(); ++i) {
    const auto type = static_cast<eEditableBoneType>(i + 1);
    if (type == eEditableBoneType::Neck && Type != eFigureType::Human) continue;
    SceneObject* bone = GetBoneByNameOrNull(BoneName(kJoints[i].bone));
    BoneData parent =
        kJoints[i].parent ? GetSelectedBoneDataOrNull(FindBoneTypeByName(BoneName(kJoints[i].parent))) : nullptr;
    // A missing bone takes the joints that depend on it out of the map: without "L Thigh" there is
    // no "L Calf" and hence no "L Foot". Such a figure's poses have fewer entries.
    if (!bone || (kJoints[i].parent && !parent)) continue;
    auto data = std::make_shared<sEditableBoneData>();
    data->Parent = std::move(parent);
    data->Bone = bone;
    data->mqOriginalRot = bone->World().rotation;
    data->BoneSaveData.Set(data->mqOriginalRot, 1);
    data->mBoxCol = ReplaceBox(*bone, kJoints[i].box, ColliderScale);
    MakeHandles(*data);
    mDicEditableBone[type] = std::move(data);
  }
  // The head only gets a box; it isn't in the map, so it has no marker or handle and no place in a
  // pose.
  if (SceneObject* head = GetBoneByNameOrNull(BoneName("Head"))) ReplaceBox(*head, &kHead, ColliderScale);
  mPelvis = GetBoneByNameOrNull(BoneName("Pelvis"));
  if (mPelvis) BodyRotateAxis = HangHandle("RotateAxis_Body", object(), 1);
}

void FigureUnit::MakeHandles(sEditableBoneData& data) {
  constexpr float kOfFingers = 0.3f;
  SceneObject& bone = *data.Bone;
  if (bone.name.find("Finger") != std::string::npos) data.mScale = kOfFingers;
  data.SelectObj = Hang("Unit/FigureSelectBone.prefab", "SelectObject_" + bone.name, bone, data.mScale);
  data.RotAxis = HangHandle("RotateAxis_" + bone.name, bone, data.mScale);
  data.Target = data.SelectObj ? data.SelectObj->FindBelow("movement") : nullptr;
  if (!data.Target) return;
  data.Target->name = "Target_" + bone.name;
  // Hung under the figure, the point no longer turns with the marker, which UpdateSelectObj swings
  // to the camera each frame, nor moves with the bone.
  data.Target->HangUnder(&object());
}

SceneObject* FigureUnit::GetBoneByNameOrNull(const std::string& name) {
  return object().FindBelow(name);
}

// Finds a joint whether or not it is selected; null when the figure has none of that type.
FigureUnit::BoneData FigureUnit::GetSelectedBoneDataOrNull(eEditableBoneType type) {
  const auto found = mDicEditableBone.find(type);
  return found == mDicEditableBone.end() ? nullptr : found->second;
}

// Takes the full name, with "Bip001 " in front. Only joints already in the map are found, so
// "Bip001 Head" gives None.
FigureUnit::eEditableBoneType FigureUnit::FindBoneTypeByName(const std::string& name) {
  for (const auto& [type, data] : mDicEditableBone)
    if (data->Bone && data->Bone->name == name) return type;
  return eEditableBoneType::None;
}

// ---- One joint

static void ShowMarker(const FigureUnit::sEditableBoneData& joint, bool show, float scale, Colour colour) {
  if (!joint.SelectObj) return;
  joint.SelectObj->SwitchOn(show);
  joint.SelectObj->SetLocalScale({scale, scale, scale});
  constexpr float kRingAlpha = 0.8f;  // it is seen on light clothes, too
  for (ModelPart* part : joint.SelectObj->BelowAll<ModelPart>(true)) {
    for (const Ref<Material>& material : part->OwnMaterials()) {
      if (!material) continue;
      const bool isRing = material->name.find("ring") != std::string::npos;
      material->Set("_Color", Colour{colour.r, colour.g, colour.b, isRing ? kRingAlpha : colour.a});
    }
  }
}
static void ShowHandle(const FigureUnit::sEditableBoneData& joint, bool show) {
  if (joint.RotAxis) joint.RotAxis->Show(show);
}

void FigureUnit::sEditableBoneData::Select() {
  constexpr float kLarger = 1.5f;
  // With the defaults the marker grows from 0.7 to 1.05, turns green and drops to an alpha of
  // 0.15, while its ring stays at 0.8.
  ShowMarker(*this, true, mScale * kLarger, {0, 1, 0, mDefaultAlpha / 2});
  ShowHandle(*this, false);
  if (!Target || !Bone) return;
  // A pull starts from where the joint is now, so the target is brought there on each selection;
  // it doesn't follow the bone by itself.
  Target->SetPosition(Bone->World().position);
  Target->SetRotation(Bone->World().rotation);
}

void FigureUnit::sEditableBoneData::Unselect() {
  ShowMarker(*this, true, mScale, {1, 1, 1, mDefaultAlpha});
  ShowHandle(*this, false);
}

void FigureUnit::sEditableBoneData::SelectRotAxis() {
  if (SelectObj) SelectObj->SwitchOn(false);
  ShowHandle(*this, true);
}

void FigureUnit::sEditableBoneData::UnselectRotAxis() {
  if (SelectObj) SelectObj->SwitchOn(true);
  ShowHandle(*this, false);
}

void FigureUnit::sEditableBoneData::HideSelectObjects() {
  if (SelectObj) SelectObj->SwitchOn(false);
  ShowHandle(*this, false);
}

void FigureUnit::sEditableBoneData::UpdateSelectObj() {
  const FigureRoomScene* room = FigureRoomScene::Current();
  if (!SelectObj || !room || !room->RoomCamera) return;
  // Points from the marker to the camera, so the marker's forward axis faces the viewer from any
  // side.
  const Vec3 way = room->RoomCamera->object().World().position - SelectObj->World().position;
  SelectObj->SetRotation(LookRotation(way, -Vec3::Up()));
}

void FigureUnit::sEditableBoneData::Reset() {
  if (!Bone) return;
  Bone->SetRotation(mqOriginalRot);
  BoneSaveData.Set(mqOriginalRot, 1);
  if (RotAxis) RotAxis->object().SetLocal({});
}

// ---- What is shown of them

void FigureUnit::OnFrame() {
  Base::OnFrame();
  if (!withoutAniEvent) return;
  for (const auto& [type, data] : mDicEditableBone) data->UpdateSelectObj();
  // The handle hangs under the figure and not the pelvis: it takes over the pelvis's position each
  // frame but not its rotation.
  if (BodyRotateAxis && mPelvis) BodyRotateAxis->object().SetPosition(mPelvis->World().position);
}

void FigureUnit::ShowAllSelectObject(bool show) {
  UnselectBodyRotateAxis();
  for (const auto& [type, data] : mDicEditableBone) {
    // Everything is hidden first so that no handle stays open. Markers shown again keep the size
    // and colour they last had, unlike after UnselectAll.
    data->HideSelectObjects();
    if (show && data->SelectObj) data->SelectObj->SwitchOn(true);
  }
}

void FigureUnit::UnselectAll() {
  UnselectBodyRotateAxis();
  for (const auto& [type, data] : mDicEditableBone) data->Unselect();
}

void FigureUnit::SelectBodyRotateAxis() {
  if (BodyRotateAxis) BodyRotateAxis->Show(true);
}
void FigureUnit::UnselectBodyRotateAxis() {
  if (BodyRotateAxis) BodyRotateAxis->Show(false);
}

float FigureUnit::LowestPart() const {
  // With no part on the Figure layer the result is the largest float, which a caller must not take
  // for a height.
  float lowest = std::numeric_limits<float>::max();
  for (const ModelPart* part : object().BelowAll<ModelPart>())
    if (part->object().layer == +eLayer::Figure) lowest = std::min(lowest, part->WorldBounds().low.y);
  return lowest;
}

// ---- The pose

void FigureUnit::ResetFigure() {
  // The joints go back to world rotations, so the figure must be straightened first; turned
  // afterwards, it would carry them all away from rest.
  object().SetPosition({});
  object().SetRotation({});
  for (const auto& [type, data] : mDicEditableBone) data->Reset();
}

bool FigureUnit::Save() {
  if (!SaveData) SaveData = std::make_shared<sSaveData>();
  // An existing SaveData is refilled in place, so every holder of the pointer sees the new pose.
  SaveData->ListBoneSaveData.clear();
  SaveData->Pos = object().World().position;
  SaveData->Rot = EulerAngles(object().World().rotation);
  for (const auto& [type, data] : mDicEditableBone) {
    // A joint whose bone is gone still adds its last known entry; leaving it out would shift every
    // later entry to the wrong joint.
    if (data->Bone) data->BoneSaveData.Set(data->Bone->World().rotation, 1);
    SaveData->ListBoneSaveData.push_back(data->BoneSaveData);
  }
  return true;
}

// Entries belong to bones by their order alone.
bool FigureUnit::Load(const sSaveData* saveData) {
  if (!saveData) return false;
  // Bones are set to world rotations, so the figure's own rotation comes first. In the loop a
  // thigh precedes its knee and ankle for the same reason: turned later, it would carry them
  // along.
  object().SetPosition(saveData->Pos);
  object().SetRotation(Euler(saveData->Rot));
  // A pose fits only figures with the same joints. Counted from 0, entry 8 is the neck of a
  // complete human, but a figure without that joint reads it into ShoulderLeft. With a short list
  // the remaining joints get no rotation of their own, and surplus entries are ignored.
  auto entry = saveData->ListBoneSaveData.begin();
  for (const auto& [type, data] : mDicEditableBone) {
    if (entry == saveData->ListBoneSaveData.end()) break;
    data->BoneSaveData = *entry++;
    const auto& [x, y, z, scale] = data->BoneSaveData;
    if (!data->Bone) continue;
    data->Bone->SetRotation(Euler({x, y, z}));
    data->Bone->SetLocalScale({scale, scale, scale});
  }
  return true;
}

// A file of its own kind, without a version: place, angles, and a block of four floats for each bone.
bool FigureUnit::SaveToFile(const std::string& path) {
  Save();
  ByteWriter writer;
  writer.Put(SaveData->Pos);
  writer.Put(SaveData->Rot);
  writer.Put(static_cast<std::int32_t>(SaveData->ListBoneSaveData.size()));
  for (const sBoneSaveData& bone : SaveData->ListBoneSaveData) {
    // The size before each block lets LoadFromFile refuse an entry of another shape. At 16 bytes a
    // block, 35 joints take 35 * (4 + 16) = 700 bytes.
    writer.Put(static_cast<std::int32_t>(sizeof bone));
    writer.Put(bone);
  }
  if (!DataFiles::Write(path, writer.bytes)) return false;
  SaveData->Path = path;
  return true;
}

bool FigureUnit::LoadFromFile(const std::string& path) {
  std::string bytes;
  if (path.empty() || !DataFiles::Read(path, bytes)) return false;
  ByteReader reader(bytes);
  // The file is read into a fresh object and applied only if the reader had no trouble, so a short
  // or malformed file leaves both the figure and its SaveData untouched.
  auto read = std::make_shared<sSaveData>();
  read->Pos = reader.Take<Vec3>();
  read->Rot = reader.Take<Vec3>();
  read->ListBoneSaveData.resize(reader.TakeCount(sizeof(std::int32_t) + sizeof(sBoneSaveData)));
  for (sBoneSaveData& bone : read->ListBoneSaveData) {
    if (reader.Take<std::int32_t>() != sizeof bone) reader.Fail();
    bone = reader.Take<sBoneSaveData>();
  }
  if (!reader.fine()) return false;
  SaveData = read;
  return Load(SaveData.get());
}

// ---- The looks

void FigureUnit::InitCostume(const FigureData& data) {
  mCostumeBody = Below<CostumeBody>(true);
  if (mCostumeBody) mCostumeBody->InitCostumeBody(data);
  // The costume may bring other parts, so the materials that SetAlpha works on are gathered again
  // after it is set.
  FindMaterials();
}

void FigureUnit::SetCostumeBody(int colorIndex, int flag) {
  if (!mCostumeBody || !Data) return;
  mCostumeBody->SetCostumeBody(Data->ContentsIndex, colorIndex, flag);
  FindMaterials();
}

void FigureUnit::GetAttachObjectsInfo(bool& hasHair, bool& hasAccessory, bool& hasOtherParts, bool& hasColor,
                                      int& colorCount) {
  const CostumeBody* body = mCostumeBody.get();
  hasHair = body && body->HasHair();
  hasAccessory = body && body->HasAccessory();
  hasOtherParts = body && body->HasOtherParts();
  // colorCount is handed on only with a costume and a table row; otherwise it keeps the caller's
  // value.
  hasColor = body && Data && CostumeBody::HasColor(Data->ContentsIndex, colorCount);
}

// The joints' markers stay as they are.
void FigureUnit::FindMaterials() {
  mListMtrl.clear();
  for (ModelPart* part : object().BelowAll<ModelPart>(true))
    for (const Ref<Material>& material : part->OwnMaterials())
      if (material && material->name.find("selectbone") == std::string::npos) mListMtrl.push_back(material);
}

void FigureUnit::SetAlpha(float alpha) {
  for (const Ref<Material>& material : mListMtrl) {
    if (!material || !material->Has("_Color")) continue;
    Colour colour = material->GetColour("_Color");
    colour.a = alpha;
    material->Set("_Color", colour);
  }
}

void FigureUnit::PlayFigureFaceAni(eFaceAnimation faceAni, int layer, float weight) {
  constexpr int kMouth = 1;
  if (faceAni == eFaceAnimation::None || !mAniFace) return;
  const bool shy = faceAni == eFaceAnimation::FaceShy || faceAni == eFaceAnimation::MouthShy;
  const bool surprised =
      faceAni == eFaceAnimation::MouthSurprise || (faceAni == eFaceAnimation::FaceSurprise && mCostumeBody);
  // Any face other than the two shy ones puts the object away again, even if it plays on another
  // layer.
  if (mShyObject) mShyObject->SwitchOn(shy);
  if (mCostumeBody) surprised ? mCostumeBody->SetSurpriseEye() : mCostumeBody->SetNormalEye();
  mAniFace->SetWeight(kMouth, weight);
  mAniFace->Play(NameOf(faceAni), layer);
  mAniFace->speed = 0;
}
