#include "engine/base/Log.h"
#include "game/rules/GameSupport.h"

float GameSupport::GetFacilityTime(const FacilityData&, int) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetFacilityItemCombineTime(int, const FacilityData&) {
  NOT_BUILT;
  return {};
}
float GameSupport::GetFacilitySptOptValRate(const FacilityData&, const CardData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetFacilityEffectValue(const FacilityData&, bool) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetFacilityNeedSpeedItem(const FacilityData&) {
  NOT_BUILT;
  return {};
}
int GameSupport::GetFacilitySpeedItemTableID() {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetFacilityTimeString(float) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetFacilityRemainTimeString(DateTime, DateTime) {
  NOT_BUILT;
  return {};
}
std::string GameSupport::GetFacilityIconName(const FacilityData&) {
  NOT_BUILT;
  return {};
}
