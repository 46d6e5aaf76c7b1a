#include "game/room/figure/RoomLight.h"

#include "engine/base/Log.h"

void sLightObjInfo::Init(SceneObject&, const SceneLight&) {
  NOT_BUILT;
}
void sLightObjInfo::Reset() {
  NOT_BUILT;
}
void sLightObjInfo::Destroy() {
  NOT_BUILT;
}
void sLightObjInfo::SaveToBinary(ByteWriter&) const {
  NOT_BUILT;
}
void sLightObjInfo::LoadFromBinary(ByteReader&) {
  NOT_BUILT;
}
void sLightObjInfo::Select() {
  NOT_BUILT;
}
void sLightObjInfo::Unselect() {
  NOT_BUILT;
}
void sLightObjInfo::ShowRotAxis(bool) {
  NOT_BUILT;
}
void sLightObjInfo::Show(bool, bool) {
  NOT_BUILT;
}
