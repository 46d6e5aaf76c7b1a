#include "game/room/figure/FigureRoomFunc.h"

#include "engine/base/Log.h"

REGISTER_CLASS(FigureRoomFunc)

void FigureRoomFunc::Init() {
  NOT_BUILT;
}
void FigureRoomFunc::Activate() {
  NOT_BUILT;
}
void FigureRoomFunc::Deactivate() {
  NOT_BUILT;
}
