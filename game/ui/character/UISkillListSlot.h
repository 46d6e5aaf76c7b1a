#pragma once
#include "game/data/RecordList.h"
#include "game/ui/framework/Screen.h"

struct CardData;
struct CharData;
struct PassiveData;

// One of a heroine's four places for skills, and the skill in it. A tap leads to the others that she could take there.
class UISkillListSlot : public FSlot {
  CLASS(UISkillListSlot, FSlot)
 public:
  NESTED_ENUM(ePOS, std::int32_t, EQUIPED, VIEW, RANKING)  // on her own tab, below her cards, of another player

  Part<AtlasSprite> kSkillSlotSpr, kSkillNameSpr;
  Part<TextLabel> kSkillNameLabel;
  std::vector<Part<AtlasSprite>> kOpenOnList, kOpenOffList;  // what it does beside the right cards
  Part<AtlasSprite> kEmptySpr;
  Part<TextLabel> kSlotLabel;
  Part<AtlasSprite> kNumberSpr;
  Part<TextLabel> kNumberLabel;
  Part<AtlasSprite> kSelSpr;
  Part<SceneObject> kLock;
  Part<TextLabel> kLockLevelLabel;
  Part<SceneObject> kGet;

  // No skill: the place is empty. The cards count for another player's heroine only.
  void UpdateSlot(ePOS pos, int index, const PassiveData* passivedata, const std::shared_ptr<CharData>& chardata,
                  const RecordList<CardData>& listEquipCardData, bool bmine);
  void ShowEffect();
  void OnClick_Slot();

 private:
  void ShowSkill(const PassiveData& skill, const RecordList<CardData>& cards);
  void ShowEmpty();
  void ShowLock(int level);  // 0: no level opens it
  bool TakeMark() const;
  Routine ShowEffectCoroutine();
  void OfferFourthPlace() const;

  ePOS _pos = ePOS::EQUIPED;
  int _index = -1;
  std::shared_ptr<CharData> _chardata;
  bool _bmine = true;
  Ref<SceneObject> _effectObject;
};
DESCRIBE(UISkillListSlot, kSkillSlotSpr, kSkillNameSpr, kSkillNameLabel, kOpenOnList, kOpenOffList, kEmptySpr,
         kSlotLabel, kNumberSpr, kNumberLabel, kSelSpr, kLock, kLockLevelLabel, kGet)
OPERATIONS(UISkillListSlot, OnClick_Slot)
