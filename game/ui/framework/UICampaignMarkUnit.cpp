/*
 * Switches a mark on when a campaign concerns it and gives it the campaign's sprite. UpdateSlot
 * turns the campaign's type into the enum and compares it with the mark's own list, in the way
 * kMarkType asks for. The other two methods answer the same kind of question for callers without
 * changing the mark.
 */
#include "game/ui/framework/UICampaignMarkUnit.h"

#include <algorithm>

#include "game/rules/GameSupport.h"

REGISTER_CLASS(UICampaignMarkUnit)

bool UICampaignMarkUnit::IsCampaignType(eGuerrillaCampaignType type) const {
  return std::any_of(kCampaignTypeList.begin(), kCampaignTypeList.end(),
                     [type](const CampaignType& entry) { return entry.kType == type; });
}

bool UICampaignMarkUnit::IsCampaignTypeCondition(const GuerrillaCampData& campdata, int condi) const {
  // The condition is compared with the caller's, not with the kCondition of the entries.
  return condi == campdata.Condition && IsCampaignType(GameSupport::GetGuerrillaCampaignType(campdata.Type));
}

void UICampaignMarkUnit::UpdateSlot(const GuerrillaCampData& campdata, bool isChildShow) {
  const eGuerrillaCampaignType type = GameSupport::GetGuerrillaCampaignType(campdata.Type);
  const auto matches = [&](const CampaignType& entry) {
    return entry.kType == type && entry.kCondition == campdata.Condition;
  };
  // Child marks follow the caller's flag; the other two kinds replace it with their own test.
  bool shown = isChildShow;
  if (kMarkType == eMarkType::Parents) shown = IsCampaignType(type);
  if (kMarkType == eMarkType::None) shown = std::any_of(kCampaignTypeList.begin(), kCampaignTypeList.end(), matches);
  // A campaign that doesn't match leaves the mark alone, so several can be tried in turn and one
  // match is enough. A later match replaces the sprite.
  if (!shown) return;
  object().SwitchOn(true);
  kCampaignTextSpr->sprite = GameSupport::GetGuerrillaCampaignSprName(campdata.Type);
  kCampaignTextSpr->TakeNativeSize();
}
