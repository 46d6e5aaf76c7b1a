#include "game/battle/world/ScreenEffect.h"

#include "engine/base/Log.h"

REGISTER_CLASS(ScreenEffect)

void ScreenEffect::HideAll() {
  NOT_BUILT;
}
void ScreenEffect::ShowCombo(int, bool) {
  NOT_BUILT;
}
void ScreenEffect::HideCombo() {
  NOT_BUILT;
}
void ScreenEffect::ShowHUD(const std::string&, const std::vector<std::string>&, bool, float) {
  NOT_BUILT;
}
void ScreenEffect::HideHUD(bool) {
  NOT_BUILT;
}
void ScreenEffect::ShowDamage() {
  NOT_BUILT;
}
void ScreenEffect::ShowBossWarning(float) {
  NOT_BUILT;
}
void ScreenEffect::HideBossWarning() {
  NOT_BUILT;
}
void ScreenEffect::ShowEvade(bool) {
  NOT_BUILT;
}
float ScreenEffect::ShowSupporterSkill(bool, int, Texture*) {
  NOT_BUILT;
  return 0;
}
void ScreenEffect::ShowSkillName(const std::vector<std::string>&) {
  NOT_BUILT;
}
void ScreenEffect::ClearSkillNameQueue() {
  NOT_BUILT;
}
void ScreenEffect::ShowWpnSkillName(const std::string&) {
  NOT_BUILT;
}
void ScreenEffect::PlayConnectCommonEffect(int) {
  NOT_BUILT;
}
