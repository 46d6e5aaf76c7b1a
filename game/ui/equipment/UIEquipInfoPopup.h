#pragma once
#include <cstdint>
#include <vector>

#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIAcquisitionInfoUnit.h"
#include "game/ui/framework/UIGaugeUnit.h"

class UIItemPanel;
struct PktMsgType;

// The details of a weapon, a gem or a supporter, and the way to all that can be done with it. It shows one that the
// player owns, or what a row of its table promises.
class UIEquipInfoPopup : public FComponent {
  CLASS(UIEquipInfoPopup, FComponent)
 public:
  Part<TextLabel> kNameLabel, kLevelLabel;
  Part<AtlasSprite> kGradeSpr, kWakeSpr;
  Part<UIGaugeUnit> kExpGaugeUnit;
  Part<SceneObject> kInfo, kAcquisition;  // its two pages
  Part<PushButton> kAcquisitionTabBtn;
  Part<UIAcquisitionInfoUnit> kAcquisitionInfoUnit;

  Part<SceneObject> kMenu;  // what can be done with an owned one
  Part<FToggle> kLockToggle;
  Part<PushButton> kLevelUpBtn, kGradeUpBtn;
  Part<PushButton> kEquipBtn;  // to who holds it
  Part<TextureView> kEquipTex;
  Part<TextLabel> kEquipLabel;
  Part<PushButton> kArrow_LBtn, kArrow_RBtn;  // through the inventory

  void OnClick_BackBtn() { OnClickClose(); }
  void OnClick_InfoTabBtn() { SetToggleInfo(true); }
  void OnClick_AcquisitionTabBtn() { SetToggleInfo(false); }
  void OnClick_SellBtn();
  void OnClick_Arrow_LBtn() { Step(-1); }
  void OnClick_Arrow_RBtn() { Step(1); }

  void OnCreated() override;
  void InitComponent() override;

 protected:
  using Uids = std::vector<std::int64_t>;
  using Answer = std::function<void(int result, const PktMsgType* reply)>;
  struct Keys {
    UIValue::EParamType uid, row;  // who opens it sets the one, or -1 and the other
    int name;                      // what its kind is called
    int sold;                      // as the popup that sells one thing counts the kinds
  };
  struct Looks {
    int name = 0, grade = 0, level = 1, highest = 1;
    float gauge = 0;
    int acquisition = 0;
  };
  virtual Keys KindKeys() const = 0;
  virtual bool Take(std::int64_t uid, int row) = 0;            // false: it is gone
  virtual Uids Shown(const UIItemPanel& inventory) const = 0;  // 0 for an empty cell
  virtual int OwnedCount() const = 0;
  virtual int KeptBy() const = 0;  // the text that says why it can't be sold; 0 when it can
  virtual void SendLock(bool locked, Answer answer) = 0;

  bool IsOwned() const { return _uid != -1; }
  std::int64_t Uid() const { return _uid; }
  void ShowLooks(const Looks& looks);
  void ShowMenu(bool locked, bool fullLevel, bool fullWake);
  void ShowHolder(const std::string& icon, const std::string& name);  // without a name: nobody
  void Open(const char* popup);

 private:
  void SetToggleInfo(bool info);
  bool OnLockToggleSelect(int nSelect, SelectEvent type);
  void OnNetLock(int result, const PktMsgType* reply);
  void Step(int direction);

  std::int64_t _uid = -1;
  bool _locked = false;  // as its record says
};
DESCRIBE(UIEquipInfoPopup, kNameLabel, kLevelLabel, kGradeSpr, kWakeSpr, kExpGaugeUnit, kInfo, kAcquisition,
         kAcquisitionTabBtn, kAcquisitionInfoUnit, kMenu, kLockToggle, kLevelUpBtn, kGradeUpBtn, kEquipBtn, kEquipTex,
         kEquipLabel, kArrow_LBtn, kArrow_RBtn)
OPERATIONS(UIEquipInfoPopup, OnClick_BackBtn, OnClick_InfoTabBtn, OnClick_AcquisitionTabBtn, OnClick_SellBtn,
           OnClick_Arrow_LBtn, OnClick_Arrow_RBtn)
