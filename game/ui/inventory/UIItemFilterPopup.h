#pragma once
#include "game/data/GameTable.h"
#include "game/ui/inventory/UIItemPanel.h"

class UIWeaponTypeSlot;

// Narrows down what the inventory lists. It opens with the choices of the last time, until the inventory's tab changes.
class UIItemFilterPopup : public FComponent {
  CLASS(UIItemFilterPopup, FComponent)
 public:
  Part<SceneObject> kMainFilter, kBadgeFilter;
  Part<FTab> kRareTab, kCardTypeTab, kWeaponTypeTab, kGemTypeTab;  // many can be chosen
  Part<FTab> kLvTab, kSkillLvTab, kWakeTab, kGemWakeTab, kBadgeLvTab, kBadgeLvUpCntTab;
  Part<FList> kWeaponTypeList;  // the heroines, each a button of kWeaponTypeTab
  Part<TextureView> kMainOptTex, kSubOptTex;
  Part<TextLabel> kMainOptLabel, kSubOptLabel;
  Part<SceneObject> kMainOptAll, kSubOptAll;

  void SetDefailtTab(bool reset) { _defaultTab = reset; }  // nothing is chosen at the next opening
  void OnClick_ConfirmBtn() { OnClickClose(); }
  void OnClick_CancelBtn();
  void OnClickBadgeMainOpt_LeftBtn() { Step(_badgeMainOptID, -1); }
  void OnClickBadgeMainOpt_RightBtn() { Step(_badgeMainOptID, 1); }
  void OnClickBadgeSubOpt_LeftBtn() { Step(_badgeSubOptID, -1); }
  void OnClickBadgeSubOpt_RightBtn() { Step(_badgeSubOptID, 1); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;  // the inventory follows

 private:
  void Watch(const Part<FTab>& tab, eFilterFlag UIItemFilterPopup::*filter);
  static bool MultiTabCheck(FTab& tab, eFilterFlag& filter, int nSelect, SelectEvent type);
  void Reset();
  void Step(int& option, int direction);
  int _GetWeaponTypeElementCount();
  void _UpdateWeaponTypeListSlot(int index, UIWeaponTypeSlot& slot);

  eFilterFlag _rareFilter = eFilterFlag::NONE, _weaponCharFilter = eFilterFlag::NONE;
  eFilterFlag _cardTypeFilter = eFilterFlag::NONE, _gemTypeFilter = eFilterFlag::NONE;
  int _badgeMainOptID = -1, _badgeSubOptID = -1;  // places among the rows; -1 for all
  Ref<UIItemPanel> _itemPanel;
  bool _defaultTab = true;
};
DESCRIBE(UIItemFilterPopup, kMainFilter, kBadgeFilter, kRareTab, kCardTypeTab, kWeaponTypeTab, kGemTypeTab, kLvTab,
         kSkillLvTab, kWakeTab, kGemWakeTab, kBadgeLvTab, kBadgeLvUpCntTab, kWeaponTypeList, kMainOptTex, kSubOptTex,
         kMainOptLabel, kSubOptLabel, kMainOptAll, kSubOptAll)
OPERATIONS(UIItemFilterPopup, OnClick_ConfirmBtn, OnClick_CancelBtn, OnClickBadgeMainOpt_LeftBtn,
           OnClickBadgeMainOpt_RightBtn, OnClickBadgeSubOpt_LeftBtn, OnClickBadgeSubOpt_RightBtn)
