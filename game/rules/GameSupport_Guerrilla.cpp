#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

bool GameSupport::IsGuerrillaCampaign(const GuerrillaCampData&) {
  NOT_BUILT;
  return {};
}
std::shared_ptr<GuerrillaCampData> GameSupport::GetOnGuerrillaCampaignType(eGuerrillaCampaignType, int) {
  NOT_BUILT;
  return {};
}
eGuerrillaCampaignType GameSupport::GetGuerrillaCampaignType(std::string_view) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetGuerrillaCampaignSprName(std::string_view) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsUnVisibleGuerrillaMission(const GuerrillaMissionData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsGuerrillaMission(const GuerrillaMissionData&, bool) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsGuerrillaMissionTimeCheck(const GuerrillaMissionData&) {
  NOT_BUILT;
  return {};
}
bool GameSupport::IsGuerrillaMissionComplete(const GuerrillaMissionData&) {
  NOT_BUILT;
  return {};
}
void GameSupport::GetGuerrillaMissionListWithTimeByGroupId(RecordList<GuerrillaMissionData>&, int) {
  NOT_BUILT;
}
void GameSupport::GetGuerrillaMissionListWithTimeByType(RecordList<GuerrillaMissionData>&, std::string_view) {
  NOT_BUILT;
}
