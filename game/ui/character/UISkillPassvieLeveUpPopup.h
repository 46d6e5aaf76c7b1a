#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

class UISkillLevelUpListSlot;
class UISkillSeleteListSlot;
struct CharData;
struct PktMsgType;

// Teaches a heroine a skill, or raises one that grows, for gold and her points.
class UISkillPassvieLeveUpPopup : public FComponent {
  CLASS(UISkillPassvieLeveUpPopup, FComponent)
 public:
  Part<SceneObject> kUpgrade, kSelect;  // one that grows, and one to learn
  Part<SceneObject> kPoint, kGold;
  Part<AtlasSprite> kSkillSpr;
  Part<TextLabel> kNameLabel;
  Part<TextLabel> kBefore_LevelLabel, kBefore_DecsLabel, kNext_LevelLabel, kNext_DecsLabel;
  Part<TextLabel> kPointLabel, kGoldLabel;
  Part<AtlasSprite> kDisableSpr;  // she isn't far enough yet
  Part<TextLabel> kDisableLabel;
  Part<PushButton> kUpgradeBtn;
  Part<AtlasSprite> kSelectSkillIconSpr;
  Part<TextLabel> kSelectNameLabel;

  // Who opens it, and shows the effect.
  void SetSkillSlot(UISkillLevelUpListSlot* slot);
  void SetSkillSlot(UISkillSeleteListSlot* slot);
  void OnClick_UpgradeBtn();
  void OnClick_CancelBtn() { OnClickClose(); }

  void Renewal(bool bChildren) override;

 private:
  void ShowGrowth(const GameTable::CharacterSkillPassive::Param& row, int level);
  void ShowCost(const CharData& character, const GameTable::CharacterSkillPassive::Param& row, int level);
  void OnNetCharSkillPassiveOpen(int result, const PktMsgType* reply);
  Ref<UISkillLevelUpListSlot> _sendskillslot;
  Ref<UISkillSeleteListSlot> _sendskillseleteslot;
};
DESCRIBE(UISkillPassvieLeveUpPopup, kUpgrade, kSelect, kPoint, kGold, kSkillSpr, kNameLabel, kBefore_LevelLabel,
         kBefore_DecsLabel, kNext_LevelLabel, kNext_DecsLabel, kPointLabel, kGoldLabel, kDisableSpr, kDisableLabel,
         kUpgradeBtn, kSelectSkillIconSpr, kSelectNameLabel)
OPERATIONS(UISkillPassvieLeveUpPopup, OnClick_UpgradeBtn, OnClick_CancelBtn)
