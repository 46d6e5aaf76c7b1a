#include "game/modes/arena/UIArenaPlayPanel.h"

#include "engine/base/Log.h"

REGISTER_CLASS(UIArenaPlayPanel)

void UIArenaPlayPanel::AddPlayerHp(Player*) {
  NOT_BUILT;
}
void UIArenaPlayPanel::SubPlayerHp(Player*) {
  NOT_BUILT;
}
void UIArenaPlayPanel::AddPlayerSp(Player*) {
  NOT_BUILT;
}
void UIArenaPlayPanel::SubPlayerSp(Player*, float) {
  NOT_BUILT;
}
void UIArenaPlayPanel::AddCheerUp() {
  NOT_BUILT;
}
void UIArenaPlayPanel::ShowSkillName(Player*, const std::string&, eSkillNameType) {
  NOT_BUILT;
}
void UIArenaPlayPanel::UpdateSupporterCoolTime(float, float) {
  NOT_BUILT;
}
void UIArenaPlayPanel::SupporterSpeak(float) {
  NOT_BUILT;
}
