#pragma once
#include <memory>

#include "game/ui/framework/Markers.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGaugeUnit.h"

struct FacilityData;
struct PktMsgType;

// A facility in which a heroine trains or learns, that of the UIValue FacilityID.
class UIFacilityPanel : public FComponent {
  CLASS(UIFacilityPanel, FComponent)
 public:
  Part<TextLabel> kLevelLabel, kNameLabel, kEffectDescLabel;
  Part<SceneObject> kInfo, kLock;  // of one that is built, and of one that isn't
  Part<TextLabel> kInfoEffectTitleLabel, kInfoEffectDescLabel, kInfoTimeTitleLabel, kInfoTimeDescLabel;
  Part<UIGaugeUnit> kTimeGaugeUnit;
  Part<TextureView> kIconTex;  // the supporter that helps
  Part<AtlasSprite> kIconBgSpr;
  Part<PushButton> kActiveBtn, kUpgradeBtn, kCommonBtn, kChangeBtn, kSpeedBtn, kStopBtn;
  Part<TextLabel> kCommonBtnLabel;
  Part<AtlasSprite> kLockSpr;
  Part<TextLabel> kLockLevelLabel;
  Part<SceneObject> kLevelUpEff;
  std::vector<Part<FIndex>> kFacilityBtns;  // to the others

  void SendFacilityUse(std::int64_t uid);  // she begins

  void OnClick_Confirm();
  void OnClick_Upgrade();
  void OnClick_Active();
  void OnClick_SuppoterChanegeBtn();
  void OnClick_SpeedUpBtn();
  void OnClick_MoveFacility(int idx);

  void InitComponent() override;
  void OnFrame() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowBuilt();
  void ChooseHeroine();
  void OnNetFacilityUse(int result, const PktMsgType* reply);
  void OnNetFacilityCancel(int result, const PktMsgType* reply);
  void OnNetFacilityComplete(int result, const PktMsgType* reply);

  std::shared_ptr<FacilityData> facilitydata;
  int prevLv = -1;  // that was seen last; a higher one is celebrated
};
DESCRIBE(UIFacilityPanel, kLevelLabel, kNameLabel, kEffectDescLabel, kInfo, kLock, kInfoEffectTitleLabel,
         kInfoEffectDescLabel, kInfoTimeTitleLabel, kInfoTimeDescLabel, kTimeGaugeUnit, kIconTex, kIconBgSpr,
         kActiveBtn, kUpgradeBtn, kCommonBtn, kChangeBtn, kSpeedBtn, kStopBtn, kCommonBtnLabel, kLockSpr,
         kLockLevelLabel, kLevelUpEff, kFacilityBtns)
OPERATIONS(UIFacilityPanel, OnClick_Confirm, OnClick_Upgrade, OnClick_Active, OnClick_SuppoterChanegeBtn,
           OnClick_SpeedUpBtn, OnClick_MoveFacility)
