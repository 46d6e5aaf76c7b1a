#pragma once
#include <memory>

#include "game/net/connection/ProtocolData.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"

struct BadgeData;
enum class eITEMSUBTYPE : std::int32_t;

// Something changes a badge, for gold and for items of one kind. While the result shows, it stays open.
class UIBadgeChangePopup : public FComponent {
  CLASS(UIBadgeChangePopup, FComponent)
 public:
  Part<TextureView> kBadgeTex;
  Part<TextLabel> kNameLabel;
  std::vector<Part<UIItemListSlot>> kMatItemList;
  Part<UIGoodsUnit> kGoldGoodsUnit;
  Part<PushButton> kUpgradeBtn;

  void OnClick_UpgradeBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;

 protected:
  struct Cost {
    eITEMSUBTYPE items;
    int count;  // of each item of that kind
    int gold;
  };
  virtual Cost TheCost() const = 0;
  virtual void ShowBadge() = 0;
  virtual void Send(OnReceiveCallBack answer) = 0;
  virtual Routine ShowResult() = 0;  // then it calls EndResult
  void EndResult(bool closes);

  std::shared_ptr<BadgeData> _badgeData;

 private:
  void OnNetAck(int result, const PktMsgType* reply);

  bool _useMatItem = false;  // all items are there
  bool _showsResult = false;
};
DESCRIBE(UIBadgeChangePopup, kBadgeTex, kNameLabel, kMatItemList, kGoldGoodsUnit, kUpgradeBtn)
OPERATIONS(UIBadgeChangePopup, OnClick_UpgradeBtn, OnClick_BackBtn)
