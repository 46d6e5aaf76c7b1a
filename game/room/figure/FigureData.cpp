/*
 * Turns a figure's pose into bytes and back, and keeps the record of one figure of the room. The
 * bytes carry a leading version but no field names, so ToBytes and FromBytes must agree on order
 * and sizes. A stored slot enters through SetRoomThemeFigureSlotData, which reads the pose first
 * and then takes place, turn, face and costume from it and the slot.
 */
#include "game/room/figure/FigureData.h"

#include "engine/base/Bytes.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/Tables.h"
#include "game/room/figure/FigureUnit.h"

// ---- The pose

void FigureBoneSaveData::Set(Quat rotation, float scale) {
  const Vec3 angles = EulerAngles(rotation);
  *this = {angles.x, angles.y, angles.z, scale};
}

constexpr float kTenths = 10;       // angles and scales are kept as whole tenths
constexpr int kFirstInTenths = 20;  // version; those before it hold floats

// Cuts toward zero: 12.37 becomes 123 and comes back as 12.3. A value must lie between about -3276
// and 3276 to fit into 16 bits.
static void PutTenths(ByteWriter& writer, std::initializer_list<float> values) {
  for (float value : values) writer.Put(static_cast<std::int16_t>(static_cast<std::int32_t>(value * kTenths)));
}
static float TakeTenths(ByteReader& reader) {
  return static_cast<float>(reader.Take<std::int16_t>()) / kTenths;
}

std::vector<std::uint8_t> FigureSaveData::ToBytes() const {
  ByteWriter writer;
  writer.Put<std::int32_t>(FigureUnit::VERSION);
  writer.Put(Pos);
  PutTenths(writer, {Rot.x, Rot.y, Rot.z});
  writer.Put(static_cast<std::int32_t>(ListBoneSaveData.size()));
  for (const FigureBoneSaveData& bone : ListBoneSaveData)
    PutTenths(writer, {bone.RotX, bone.RotY, bone.RotZ, bone.Scale});
  return {writer.bytes.begin(), writer.bytes.end()};
}

// Older bones are four raw floats inside a text block of their own, so the field order of
// FigureBoneSaveData is part of that format. The block has its own reader, and its failure must be
// handed on to the outer one.
static FigureBoneSaveData TakeBone(ByteReader& reader, bool inTenths) {
  FigureBoneSaveData bone;
  if (inTenths) {
    for (float* value : {&bone.RotX, &bone.RotY, &bone.RotZ, &bone.Scale}) *value = TakeTenths(reader);
    return bone;
  }
  const std::string block = reader.TakeText();
  ByteReader values(block);
  bone = values.Take<FigureBoneSaveData>();
  if (!values.fine()) reader.Fail();
  return bone;
}

bool FigureSaveData::FromBytes(const std::vector<std::uint8_t>& bytes) {
  ByteReader reader({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  const bool inTenths = reader.Take<std::int32_t>() >= kFirstInTenths;
  FigureSaveData read;
  // The whole record is replaced at the end and the bytes hold no Path, so the present one is
  // carried over.
  read.Path = Path;
  read.Pos = reader.Take<Vec3>();
  if (inTenths)
    for (float* angle : {&read.Rot.x, &read.Rot.y, &read.Rot.z}) *angle = TakeTenths(reader);
  else
    read.Rot = reader.Take<Vec3>();
  // A bone takes 8 bytes in tenths and 16 as floats.
  read.ListBoneSaveData.resize(reader.TakeCount(inTenths ? 4 * sizeof(std::int16_t) : sizeof(FigureBoneSaveData)));
  for (FigureBoneSaveData& bone : read.ListBoneSaveData) bone = TakeBone(reader, inTenths);
  if (reader.fine()) *this = read;
  return reader.fine();
}

// ---- The figure

template <class T>
static std::shared_ptr<T> CopyOf(const std::shared_ptr<T>& record) {
  return record ? std::make_shared<T>(*record) : nullptr;
}

FigureData::FigureData(int tableId) : tableId(tableId), tableData(Tables::Game().FindRoomFigure(tableId)) {}
FigureData::FigureData(const FigureData& data) {
  *this = data;
}
// A new field must be added here by hand, as the copy constructor relies on this too.
FigureData& FigureData::operator=(const FigureData& data) {
  tableId = data.tableId;
  tableData = data.tableData;
  placement = data.placement;
  pos = data.pos;
  rot = data.rot;
  saveData = CopyOf(data.saveData);
  actionData = CopyOf(data.actionData);
  CostumeStateFlag = data.CostumeStateFlag;
  CostumeColor = data.CostumeColor;
  roomThemeFigureSlotDataIndex = data.roomThemeFigureSlotDataIndex;
  return *this;
}

// The pose gets a new record instead of being cleared, because a figure that shares the old one
// would lose its pose too.
void FigureData::Reset() {
  placement = false;
  pos = rot = {};
  saveData = std::make_shared<FigureSaveData>();
}

void FigureData::SetRoomThemeFigureSlotData(const RoomThemeFigureSlotData& slot) {
  tableId = slot.TableID;
  tableData = slot.TableData;
  placement = true;
  saveData = std::make_shared<FigureSaveData>();
  // Bytes that can't be read leave the fresh pose as it is, just as an empty slot does.
  if (!slot.detailarry.empty()) saveData->FromBytes(slot.detailarry);
  pos = saveData->Pos;
  rot = saveData->Rot;
  actionData = nullptr;
  ChangeFigureActionData(slot.Action1);
  actionData->play = true;
  roomThemeFigureSlotDataIndex = slot.SlotNum;
  CostumeStateFlag = slot.CostumeStateFlag;
  CostumeColor = slot.CostumeColor;
}

void FigureData::ChangeFigureActionData(int tableId) {
  if (!actionData) actionData = std::make_shared<FigureActionData>();
  actionData->tableId = tableId;
  actionData->tableData = Tables::Game().FindRoomAction(tableId);
}
