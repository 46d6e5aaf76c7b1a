#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "game/data/GameTable.h"

struct RoomThemeFigureSlotData;

// How one bone of a figure is turned.
struct FigureBoneSaveData {
  float RotX = 0, RotY = 0, RotZ = 0;  // in the world, in degrees
  float Scale = 1;

  void Set(Quat rotation, float scale);
};

// The pose that a player gave to a figure. Room slots keep it as bytes.
struct FigureSaveData {
  std::string Path;  // of the file that it was written to
  Vec3 Pos, Rot;     // in the world, in degrees
  std::vector<FigureBoneSaveData> ListBoneSaveData;

  void Clear() { *this = {}; }
  std::vector<std::uint8_t> ToBytes() const;
  bool FromBytes(const std::vector<std::uint8_t>& bytes);  // false for bytes that are no pose; then it is untouched
};

// The face that a figure makes.
struct FigureActionData {
  int tableId = 0;  // 0 for none
  const GameTable::RoomAction::Param* tableData = nullptr;
  bool play = false;
};

// One figure of the room while the player works on it. A copy has a pose and a face of its own.
struct FigureData {
  int tableId = 0;
  const GameTable::RoomFigure::Param* tableData = nullptr;
  bool placement = false;  // it stands in the room
  Vec3 pos, rot;
  std::shared_ptr<FigureSaveData> saveData = std::make_shared<FigureSaveData>();  // the figure may share it
  std::shared_ptr<FigureActionData> actionData;
  int CostumeStateFlag = 0, CostumeColor = 0;
  int roomThemeFigureSlotDataIndex = 0;

  FigureData() = default;
  explicit FigureData(int tableId);
  FigureData(const FigureData& data);
  FigureData& operator=(const FigureData& data);

  void Reset();  // off the floor; its face and its costume stay
  void SetRoomThemeFigureSlotData(const RoomThemeFigureSlotData& slot);
  void ChangeFigureActionData(int tableId);
};
