/*
 * Describes a mark that is set up with the campaigns it stands for and is then offered running
 * ones through UpdateSlot. The list and the mark type together decide which of them switch it on.
 */
#pragma once
#include "game/data/AccountEnums.h"
#include "game/data/ServerData.h"
#include "game/ui/framework/Screen.h"

// Marks a button or a stage whose campaign runs. Whoever updates it hides it first.
class UICampaignMarkUnit : public FUnit {
  CLASS(UICampaignMarkUnit, FUnit)
 public:
  // None needs type and condition to match in one entry, Parents the type alone, and Child leaves
  // the choice to isChildShow.
  NESTED_ENUM(eMarkType, std::int32_t, None, Parents, Child)
  struct CampaignType {
    eGuerrillaCampaignType kType{};
    // Counts only for marks of type None.
    int kCondition = 0;
  };

  std::vector<CampaignType> kCampaignTypeList;
  eMarkType kMarkType = eMarkType::None;
  Part<AtlasSprite> kCampaignTextSpr;

  void UpdateSlot(const GuerrillaCampData& campdata, bool isChildShow);
  bool IsCampaignTypeCondition(const GuerrillaCampData& campdata, int condi) const;
  bool IsCampaignType(eGuerrillaCampaignType type) const;
  void OnClick_Slot() {}
};
DESCRIBE(UICampaignMarkUnit::CampaignType, kType, kCondition)
DESCRIBE(UICampaignMarkUnit, kCampaignTypeList, kMarkType, kCampaignTextSpr)
OPERATIONS(UICampaignMarkUnit, OnClick_Slot)
