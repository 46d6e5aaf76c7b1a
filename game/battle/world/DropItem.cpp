#include "game/battle/world/DropItem.h"

#include "engine/audio/SoundClip.h"
#include "engine/base/Log.h"

REGISTER_CLASS(DropItem)

void DropItem::Init(const GameClientTable::DropItem::Param&) {
  NOT_BUILT;
}
void DropItem::Drop(Vec3) {
  NOT_BUILT;
}
void DropItem::Get() {
  NOT_BUILT;
}
void DropItem::MoveToPlayer() {
  NOT_BUILT;
}
void DropItem::OnCreated() {
  NOT_BUILT;
}
void DropItem::OnFixedStep() {
  NOT_BUILT;
}
void DropItem::OnTouchBegin(const Touch&) {
  NOT_BUILT;
}
Routine DropItem::UpdateMove() {
  NOT_BUILT;
  co_return;
}
