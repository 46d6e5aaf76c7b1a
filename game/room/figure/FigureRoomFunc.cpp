/*
 * Switches a scene object on and off, and at Init ties it to the table row that bears the object's
 * name.
 */
#include "game/room/figure/FigureRoomFunc.h"

#include "engine/render/ModelPart.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/Tables.h"

REGISTER_CLASS(FigureRoomFunc)

void FigureRoomFunc::Init() {
  // A renderQueue of 0 or less leaves the queues of the materials alone.
  for (ModelPart* part : object().BelowAll<ModelPart>(true))
    for (const Ref<Material>& material : part->OwnMaterials())
      if (material && renderQueue > 0) material->SetQueue(renderQueue);
  Param = Tables::Game().FindRoomFunc(
      [this](const GameTable::RoomFunc::Param& row) { return row.Function == object().name; });
}
void FigureRoomFunc::Activate() {
  object().SwitchOn(true);
}
void FigureRoomFunc::Deactivate() {
  object().SwitchOn(false);
}
