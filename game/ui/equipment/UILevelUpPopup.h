#pragma once
#include <algorithm>
#include <memory>
#include <variant>
#include <vector>

#include "game/data/AccountEnums.h"
#include "game/data/ItemData.h"
#include "game/data/RecordList.h"
#include "game/data/SharedEnums.h"
#include "game/ui/equipment/EquipTools.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIItemListSlot.h"
#include "game/ui/framework/UIStatusUnit.h"

enum class eITEMSUBTYPE : std::int32_t;

// A weapon, a gem or a supporter rises in level: others of its kind are fed to it, or items, for gold. What the chosen
// materials will bring is shown at once.
class UILevelUpPopup : public FComponent, public ItemSlotOwner {
  CLASS(UILevelUpPopup, FComponent)
 public:
  Part<AtlasSprite> kGradeSpr, kWakeSpr;
  Part<TextLabel> kNameLabel, kLevelLabel, kGainExpLabel;
  Part<UIGaugeUnit> kExpGaugeUnit;
  Part<UIStatusUnit> kMainStatusUnit, kSubStatusUnit;
  Part<TextLabel> kMatTypeLabel, kMatCountLabel, kNoneLabel;
  Part<UIGoodsUnit> kGoldGoodsUnit;
  Part<AtlasSprite> kOrderSpr;
  Part<FList> _ItemListInstance;
  Part<SceneObject> kLevelUpEff, kLevelUpHighEff;
  Part<SceneObject> kSuccess;  // how well it went: one sign for each eGrowState
  std::vector<Part<SceneObject>> kSuccessList;

  void OnClick_ResetBtn();
  void OnClick_AutoMatBtn();
  void OnClick_OrderBtn();
  void OnClick_MaterialChangeBtn();
  void OnClick_CancleBtn() { OnClickClose(); }
  void OnClick_LevelUpBtn();

  void OnCreated() override;
  void OnEnabled() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  void OnFixedStep() override;
  int ChosenCount(const UIItemListSlot& slot) const override;
  void OnClick_Slot(UIItemListSlot& slot) override;

 protected:
  using Uids = std::vector<std::int64_t>;
  using Answer = std::function<void(int result, const PktMsgType* reply)>;

  // A thing that can be fed, or a stack of items of which some can.
  struct Material {
    std::variant<std::shared_ptr<WeaponData>, std::shared_ptr<GemData>, std::shared_ptr<CardData>,
                 std::shared_ptr<ItemData>>
        record;
    std::int64_t uid;
    int exp;  // that one brings
    int count = 1;
    int chosen = 0;
  };
  struct Kind {
    UIItemListSlot::ePosType thingPlace, itemPlace;
    eContentsPosKind campaign;
    int thingsText;             // what the list says when it shows things
    eITEMSUBTYPE items;         // that give it experience
    const char *info, *choice;  // screens that show it, too
  };
  virtual Kind TheKind() const = 0;
  virtual bool TakesItems() const { return true; }
  virtual bool Take() = 0;  // the thing that UIValue names
  virtual int Level() const = 0;
  virtual int Exp() const = 0;
  virtual int HighestLevel() const = 0;
  virtual int LevelAt(int exp) const = 0;
  virtual float GaugeAt(int level, int exp) const = 0;
  virtual int ExpToHighest() const = 0;
  virtual int PriceOfOne() const = 0;  // for each material
  virtual std::vector<Material> Things(bool sortUp) const = 0;
  virtual void ShowThing() = 0;
  virtual void ShowValues(int from, int to) = 0;  // at these levels
  virtual void Send(const Uids& things, const std::vector<MatItemData>& items, Answer answer) = 0;
  virtual eGrowState StateOf(const PktMsgType* /*reply*/) const { return eGrowState::SUCC_NOR; }
  virtual void AfterGain() {}
  virtual void AtTheEnd() {}

  // For Things: those that may be fed to this one, in order.
  template <class T, class Compare, class ExpOf>
  static std::vector<Material> Sorted(RecordList<T> things, bool sortUp, Compare compare, ExpOf expOf);

 private:
  bool IsBusy() const;
  void SetMatType(bool bmatitem);
  void FillList();
  std::vector<Material> Items() const;
  bool HasItems() const { return !Items().empty(); }
  void ResetGain(int level, int exp);
  void SetExpGainTween();
  void GainTo(int exp, float seconds);
  void ShowLevel(int level, int exp);
  bool AddMat(Material& material, bool bmessage);
  Material* Find(const UIItemListSlot& slot);
  int ChosenUnits() const;
  int ChosenExp() const;
  int Cost() const { return ChosenUnits() * PriceOfOne(); }
  void ShowCost();
  void OnNetLevelUp(int result, const PktMsgType* reply);
  Routine ShowResult(eGrowState state);
  int _GetItemElementCount() { return static_cast<int>(_matlist.size()); }
  void _UpdateItemListSlot(int index, UIItemListSlot& slot);

  std::vector<Material> _matlist;
  bool _bmatItem = true;                             // items are fed, else others of its kind
  bool _sortupdown = false;                          // the best ones first
  int kGageAllGainExp = -1;                          // what the gauge shows of the gain at this moment; -1: none
  int _nowlevel = -1, _curlevel = -1, _curexp = -1;  // before the gain, and with what is shown of it
  RoutineHandle m_crGageExp;
  int _sendlevel = 0, _sendexp = 0;
  bool _bsendlevelup = false;  // the result is being shown
};
DESCRIBE(UILevelUpPopup, kGradeSpr, kWakeSpr, kNameLabel, kLevelLabel, kGainExpLabel, kExpGaugeUnit, kMainStatusUnit,
         kSubStatusUnit, kMatTypeLabel, kMatCountLabel, kNoneLabel, kGoldGoodsUnit, kOrderSpr, _ItemListInstance,
         kLevelUpEff, kLevelUpHighEff, kSuccess, kSuccessList)
OPERATIONS(UILevelUpPopup, OnClick_ResetBtn, OnClick_AutoMatBtn, OnClick_OrderBtn, OnClick_MaterialChangeBtn,
           OnClick_CancleBtn, OnClick_LevelUpBtn)

template <class T, class Compare, class ExpOf>
std::vector<UILevelUpPopup::Material> UILevelUpPopup::Sorted(RecordList<T> things, bool sortUp, Compare compare,
                                                             ExpOf expOf) {
  T::SortUp = sortUp;
  std::ranges::stable_sort(things, [&](const auto& a, const auto& b) { return compare(*a, *b) < 0; });
  std::vector<Material> materials;
  for (const std::shared_ptr<T>& thing : things) materials.push_back({thing, UidOf(*thing), expOf({thing})});
  return materials;
}
