#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct CharData;

// The skill that is tried in the training room, and the way to the others.
class UISkillTrainingPanel : public FComponent {
  CLASS(UISkillTrainingPanel, FComponent)
 public:
  using SkillRow = GameTable::CharacterSkillPassive::Param;

  Part<PushButton> kSkillTrainingBtn;
  Part<AtlasSprite> kSkillIconSpr;
  Part<TextLabel> kSkillName;
  std::vector<Ref<SceneObject>> kSkillCommands;  // what to press, by the skills' command indices
  Part<SceneObject> PCObject;
  Part<TextLabel> kLeftKeyLabel, kRightKeyLabel;

  static const SkillRow* SkillOfSlot(const CharData& character, int slot);  // none if she has none there
  static void ShowCommand(const std::vector<Ref<SceneObject>>& hints, int index);

  void SetSkill(int skillSlotIdx);
  void OnClick_SkillTrainingBtn();
  void UpdateKeyLabel();

  void OnEnabled() override;
  void OnFrame() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowKey();

  int m_shownKey = 0;                     // on the button
  const SkillRow* m_skillInfo = nullptr;  // shown
  int m_skillSlotIdx = 1;
};
DESCRIBE(UISkillTrainingPanel, kSkillTrainingBtn, kSkillIconSpr, kSkillName, kSkillCommands, PCObject, kLeftKeyLabel,
         kRightKeyLabel)
OPERATIONS(UISkillTrainingPanel, OnClick_SkillTrainingBtn, UpdateKeyLabel)
