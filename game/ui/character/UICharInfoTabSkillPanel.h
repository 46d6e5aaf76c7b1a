#pragma once
#include "game/data/RecordList.h"
#include "game/ui/framework/Screen.h"

class UISkillLevelUpListSlot;
class UISkillListSlot;
struct CardData;
struct CharData;

// What the heroine can do: the skills that she takes into a fight, and those that only grow.
class UICharInfoTabSkillPanel : public FComponent {
  CLASS(UICharInfoTabSkillPanel, FComponent)
 public:
  std::vector<Part<UISkillListSlot>> kSkillListSlotList;
  std::vector<Part<UISkillLevelUpListSlot>> kSkillLevelUpList;
  std::vector<Part<AtlasSprite>> kNoticeList;  // a skill can be learnt for that place
  Part<PushButton> kTrainingBtn;

  void HideSkillLevelUpEffectWithSlot();
  void OnClick_TrainingBtn();

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  std::shared_ptr<CharData> _chardata;
  RecordList<CardData> _cardlist;
};
DESCRIBE(UICharInfoTabSkillPanel, kSkillListSlotList, kSkillLevelUpList, kNoticeList, kTrainingBtn)
OPERATIONS(UICharInfoTabSkillPanel, OnClick_TrainingBtn)
