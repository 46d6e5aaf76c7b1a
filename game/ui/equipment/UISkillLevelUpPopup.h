#pragma once
#include <optional>
#include <vector>

#include "game/data/ItemData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIStatusUnit.h"

struct PktMsgType;

// The skill of a weapon or a supporter rises: another one of its kind, or an item, is used up for it. What the chosen
// material will bring is shown at once.
class UISkillLevelUpPopup : public FComponent, public ItemSlotOwner {
  CLASS(UISkillLevelUpPopup, FComponent)
 public:
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kNameLabel;
  Part<UIStatusUnit> kMainStatusUnit, kSubStatusUnit;
  Part<TextLabel> kSkillNameLabel, kSkillLevelLabel, kSkillDescLabel;
  Part<UIItemListSlot> kTargetSlot, kMatSlot;
  Part<SceneObject> kMatEmpty;  // nothing is chosen
  Part<FList> _ItemListInstance;
  Part<UIGoodsUnit> kGoldGoodsUnit;
  Part<PushButton> kLevelUpBtn;

  const MatSkillData* SelMatData() const { return _selmatdata ? &*_selmatdata : nullptr; }
  void OnClick_ItemSlot();
  void OnClick_LevelUpBtn();
  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_CancleBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClose() override;
  int ChosenCount(const UIItemListSlot& slot) const override;
  void OnClick_Slot(UIItemListSlot& slot) override;

 protected:
  using Answer = std::function<void(int result, const PktMsgType* reply)>;
  struct Kind {
    UIItemListSlot::ePosType thingPlace, itemPlace;
    const char *info, *choice, *result;
  };
  virtual Kind TheKind() const = 0;
  virtual bool Take() = 0;  // the thing that UIValue names
  virtual std::vector<MatSkillData> Materials() const = 0;
  virtual int SkillLevel() const = 0;
  virtual int HighestSkillLevel() const = 0;
  virtual int Cost() const = 0;
  virtual void ShowThing() = 0;
  virtual void ShowSkill(int level) = 0;  // as it will be
  virtual void Send(int type, std::int64_t material, Answer answer) = 0;

 private:
  int NextLevel() const;
  bool IsHighest() const;  // and says so
  void ShowMaterial();
  void OnNetSkillLvUp(int result, const PktMsgType* reply);
  Routine ShowResult();
  int _GetItemElementCount() { return static_cast<int>(_matlist.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot);

  std::vector<MatSkillData> _matlist;
  std::optional<MatSkillData> _selmatdata;
  bool _taken = false;
  bool _bsendskilllvup = false;  // until the result has been shown
};
DESCRIBE(UISkillLevelUpPopup, kGradeSpr, kNameLabel, kMainStatusUnit, kSubStatusUnit, kSkillNameLabel, kSkillLevelLabel,
         kSkillDescLabel, kTargetSlot, kMatSlot, kMatEmpty, _ItemListInstance, kGoldGoodsUnit, kLevelUpBtn)
OPERATIONS(UISkillLevelUpPopup, OnClick_ItemSlot, OnClick_LevelUpBtn, OnClick_BackBtn, OnClick_CancleBtn)
