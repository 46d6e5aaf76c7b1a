#pragma once
#include "game/battle/unit/Unit.h"
#include "game/data/GameTable.h"
#include "game/room/figure/FigureData.h"

class StatePlayer;

// A body that is shown and doesn't fight: in the figure room, in stories, in the collection book.
class FigureUnit : public Unit {
  CLASS(FigureUnit, Unit)
 public:
  NESTED_ENUM(eFigureType, std::int32_t, Human, Animal, Weapon)
  using sBoneSaveData = FigureBoneSaveData;
  using sSaveData = FigureSaveData;
  static constexpr int VERSION = 20;  // of the bytes of a pose

  // Set by the template
  eFigureType Type{};
  float ColliderScale = 1;  // of the boxes on its bones

  const GameTable::RoomFigure::Param* Data = nullptr;

  void SetData(int tableId) override;
  void Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) override;
  void Activate() override { object().SwitchOn(true); }
  void Deactivate() override { object().SwitchOn(false); }
  void LoadHUDUI() override {}
  void OnFixedStep() override {}  // it neither falls nor walks
  void SetFaceAnimatorController();

 private:
  void TakeFigureLayer();
  void MakeBonesEditable();  // in the figure room

  Ref<StatePlayer> mAniFace;
};
DESCRIBE(FigureUnit, Type, ColliderScale)
