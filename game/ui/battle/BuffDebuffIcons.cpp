#include "game/ui/battle/BuffDebuffIcons.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIBuffDebuffIcon)
REGISTER_CLASS(UI3DBuffDebuffIcon)

void sActiveIconInfo::Set(eBuffIconType type, SceneObject* icon, float seconds, bool flash) {
  *this = {type, icon, seconds, 0, flash, {}};
}
void sActiveIconInfo::ResetCheckDuration() {
  NOT_BUILT;
}

void UIBuffDebuffIcon::Init(Unit*) {
  NOT_BUILT;
}
ActiveIcon UIBuffDebuffIcon::Add(eBuffIconType, float, bool) {
  NOT_BUILT;
  return {};
}
void UIBuffDebuffIcon::RestartCoroutine() {
  NOT_BUILT;
}
void UIBuffDebuffIcon::End(bool) {
  NOT_BUILT;
}

void UI3DBuffDebuffIcon::Init(Unit*) {
  NOT_BUILT;
}
void UI3DBuffDebuffIcon::Show(bool) {
  NOT_BUILT;
}
ActiveIcon UI3DBuffDebuffIcon::Add(eBuffIconType, float, bool) {
  NOT_BUILT;
  return {};
}
void UI3DBuffDebuffIcon::End() {
  NOT_BUILT;
}
void UI3DBuffDebuffIcon::Reposition() {
  NOT_BUILT;
}
