#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct CharData;

// A skill that a heroine could take into a fight, among the others.
class UISkillSeleteListSlot : public FSlot {
  CLASS(UISkillSeleteListSlot, FSlot)
 public:
  Part<AtlasSprite> kNameSpr;
  Part<TextLabel> kSkillNameLabel;
  std::vector<Part<AtlasSprite>> kOpenOnList, kOpenOffList;  // what it does beside the right cards
  Part<AtlasSprite> kTypeSpr;                                // of its group
  Part<AtlasSprite> kSelSpr;
  Part<SceneObject> kLock;
  Part<TextLabel> kLockLevelLabel;
  Part<SceneObject> kGet;   // she can learn it now
  Part<SceneObject> kSlot;  // the place that it has
  Part<TextLabel> kNumberLabel;
  int kSkillSlot = 1;  // which of them, by their column Slot

  void UpdateSlot(int index, const std::shared_ptr<CharData>& chardata, bool bmine);
  const GameTable::CharacterSkillPassive::Param* TableData() const { return _tabledata; }
  void OnClick_Slot();
  void ShowEffect();  // she has learnt it

  void OnEnabled() override;

 private:
  void ShowPlace(const CharData& character);
  void ShowCost(const CharData& character);
  Routine ShowEffectCoroutine();
  const GameTable::CharacterSkillPassive::Param* _tabledata = nullptr;
  bool _bmine = true;
  Ref<SceneObject> _effectObject;
};
DESCRIBE(UISkillSeleteListSlot, kNameSpr, kSkillNameLabel, kOpenOnList, kOpenOffList, kTypeSpr, kSelSpr, kLock,
         kLockLevelLabel, kGet, kSlot, kNumberLabel, kSkillSlot)
OPERATIONS(UISkillSeleteListSlot, OnClick_Slot)
