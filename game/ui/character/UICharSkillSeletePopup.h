#pragma once
#include "engine/ui/FilmView.h"
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

class UISkillSeleteListSlot;
struct CharData;
struct PktMsgType;

// The skill for one of a heroine's places is chosen: CharEquipSkillSlot tells which. She learns it, takes it with her,
// or leaves it.
class UICharSkillSeletePopup : public FComponent {
  CLASS(UICharSkillSeletePopup, FComponent)
 public:
  Part<AtlasSprite> kSkillOpenSpr, kSkillTypeSpr, kSkillNameSpr;
  Part<TextLabel> kSkillNameLabel;
  Part<SceneObject> kSkilLock;
  Part<TextLabel> kLockLevelLabel, kSkillTimeLabel, kSkillDescLabel, kSkillSlotNumLabel;
  Part<PushButton> kSkillGetBtn, kEquipBtn, kReleaseBtn;  // one of them, or what follows
  Part<AtlasSprite> kDisableSpr;
  Part<TextLabel> kDisableLabel;
  Part<TextureView> kCharSkillSpr;  // the heroine, while no film shows the skill
  Part<FilmView> kCharSkilMovielTex;
  std::vector<Part<UISkillSeleteListSlot>> kSkillSlotList;
  std::vector<Part<SceneObject>> kSkillCommandList;  // how it is done, by CommandIndex
  std::vector<Part<AtlasSprite>> kSkillCondSprList;  // what it does beside the right cards
  std::vector<Part<TextLabel>> kSkillCondNameList, kSkillCondEffLabelList;
  std::vector<Part<SceneObject>> kSkillCondHideList;  // those aren't there

  int SeleteSkillID() const { return _seleteskillid; }
  void SetSeleteSkill(int id, UISkillSeleteListSlot* slot);
  void OnClick_EquipBtn();
  void OnClick_ReleaseBtn();
  void OnClick_SkillGet();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnDisabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  void SetVideoActive(const std::string& movie);  // none: the heroine shows
  void ShowSkill(const GameTable::CharacterSkillPassive::Param& row);
  void ShowButtons(const GameTable::CharacterSkillPassive::Param& row);
  void ShowCardConditions();
  void Apply(int skill);
  void OnNetCharSkillEquip(int result, const PktMsgType* reply);

  std::shared_ptr<CharData> _chardata;
  std::size_t _seleteslot = 0;
  int _seleteskillid = 0;
  std::vector<const GameTable::CharacterSkillPassive::Param*> _skilllist;
  Ref<UISkillSeleteListSlot> _seletedskillslot;
};
DESCRIBE(UICharSkillSeletePopup, kSkillOpenSpr, kSkillTypeSpr, kSkillNameSpr, kSkillNameLabel, kSkilLock,
         kLockLevelLabel, kSkillTimeLabel, kSkillDescLabel, kSkillSlotNumLabel, kSkillGetBtn, kEquipBtn, kReleaseBtn,
         kDisableSpr, kDisableLabel, kCharSkillSpr, kCharSkilMovielTex, kSkillSlotList, kSkillCommandList,
         kSkillCondSprList, kSkillCondNameList, kSkillCondEffLabelList, kSkillCondHideList)
OPERATIONS(UICharSkillSeletePopup, OnClick_EquipBtn, OnClick_ReleaseBtn, OnClick_SkillGet, OnClick_BackBtn)
