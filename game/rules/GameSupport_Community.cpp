#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

void GameSupport::LoadLocalizeTexture(TextureView*, const std::string&, const std::string&, bool) {
  NOT_BUILT;
}
void GameSupport::ShowReviewPopup() {
  NOT_BUILT;
}
std::string GameSupport::GetFriendLastConnectTimeString(DateTime) {
  NOT_BUILT;
  return {};
}
void GameSupport::ShowFriendPopupWithSerachFriendList(const std::string&, bool) {
  NOT_BUILT;
}
void GameSupport::OnAckFriendSuggestList(int, const PktMsgType*) {
  NOT_BUILT;
}
bool GameSupport::IsFriendRoom() {
  NOT_BUILT;
  return {};
}
bool GameSupport::GetFriendPointTakeCheck() {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetServiceTypeWebAddr(const std::string&) {
  NOT_BUILT;
  return {};
}
void GameSupport::OpenWebView_ServerRelocate(const std::string&, const std::string&) {
  NOT_BUILT;
}
eREWARDTYPE GameSupport::IsRewardTypeWithStoreDisplayTable(const GameClientTable::StoreDisplayGoods::Param&) {
  NOT_BUILT;
  return {};
}
int GameSupport::IsWeaponEquipGemCount(Uid) {
  NOT_BUILT;
  return {};
}
SceneObject* GameSupport::GetSubWeaponBoneOrNull(SceneObject&, bool, int) {
  NOT_BUILT;
  return {};
}
const GameTable::InfluenceMissionSet::Param* GameSupport::GetCurrentInfluenceMissionSet(bool) {
  NOT_BUILT;
  return {};
}
