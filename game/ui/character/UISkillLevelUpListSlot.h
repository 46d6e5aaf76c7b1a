#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct CharData;

// A passive skill of a heroine, which a tap raises.
class UISkillLevelUpListSlot : public FSlot {
  CLASS(UISkillLevelUpListSlot, FSlot)
 public:
  Part<PushButton> kSkillPolishBtn;
  Part<TextLabel> kSkillNameLabel, kLevelLabel;
  Part<SceneObject> kGet;  // it can be raised now
  int kSkillSlot = 1;      // which of them, by their column Slot

  void UpdateSlot(int index, const std::shared_ptr<CharData>& chardata);
  void OnClick_Slot();
  void ShowEffect();  // it was raised
  void HideEffect();

 private:
  Routine ShowEffectCoroutine();
  std::shared_ptr<CharData> _chardata;
  const GameTable::CharacterSkillPassive::Param* _tabledata = nullptr;
  Ref<SceneObject> _levelUpEffect;
  RoutineHandle _run;
};
DESCRIBE(UISkillLevelUpListSlot, kSkillPolishBtn, kSkillNameLabel, kLevelLabel, kGet, kSkillSlot)
OPERATIONS(UISkillLevelUpListSlot, OnClick_Slot)
