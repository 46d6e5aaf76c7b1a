#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

void GameSupport::UpdateSlotByRewardData(const RewardData&, AtlasSprite&, AtlasSprite&, AtlasSprite&, TextLabel&,
                                         TextureView&, AtlasSprite*, UIGoodsUnit*, AtlasSprite*) {
  NOT_BUILT;
}
std::string GameSupport::GetProductName(const RewardData&) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetGoodsIconName(eGOODSTYPE, bool) {
  NOT_BUILT;
  return {};
}
Texture* GameSupport::GetUserMarkIconTexture() {
  NOT_BUILT;
  return {};
}
Texture* GameSupport::GetUserMarkIconTexture(int) {
  NOT_BUILT;
  return {};
}
Texture* GameSupport::GetBadgeIcon(const GameTable::BadgeOpt::Param*) {
  NOT_BUILT;
  return {};
}
void GameSupport::SetMatList(const GameTable::ItemReqList::Param&, std::vector<int>&, std::vector<int>&) {
  NOT_BUILT;
}
float GameSupport::GetDropPersent(int, int, int) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetLevelText(int, int, int, bool, bool) {
  NOT_BUILT;
  return {};
}
void GameSupport::PlayLobbyBGM(int) {
  NOT_BUILT;
}
void GameSupport::TweenerReset(SceneObject&) {
  NOT_BUILT;
}
float GameSupport::TweenerPlay(SceneObject&) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetMaxTweenerDuration(SceneObject&) {
  NOT_BUILT;
  return {};
}
