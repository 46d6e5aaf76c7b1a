#pragma once
#include <vector>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/framework/UIItemListSlot.h"

struct PktMsgType;

// A weapon, a gem or a supporter at its highest level awakens, for items and gold: it starts at level 1 again, and can
// go further than before.
class UIGradeUpPopup : public FComponent {
  CLASS(UIGradeUpPopup, FComponent)
 public:
  Part<AtlasSprite> kGradeSpr, kWakeSpr;  // as it will be
  Part<TextLabel> kNameLabel, kLevelLabel;
  std::vector<Part<UIItemListSlot>> kMatItemList;
  Part<UIGoodsUnit> kGoldGoodsUnit;

  void OnClick_LevelUpBtn();
  void OnClick_CancleBtn() { OnClickClose(); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;
  bool IsBackButton() const override { return !_showEffect; }

 protected:
  using Answer = std::function<void(int result, const PktMsgType* reply)>;
  struct Kind {
    const char *info, *choice, *result;  // screens that show it, and what comes of it
  };
  virtual Kind TheKind() const = 0;
  virtual bool Take() = 0;  // the thing that UIValue names
  virtual const GameTable::ItemReqList::Param* Cost() const = 0;
  virtual void ShowThing() = 0;
  virtual bool Refused() const = 0;  // and says why
  virtual void Send(Answer answer) = 0;
  virtual void PlayScene() = 0;

 private:
  void OnNetWake(int result, const PktMsgType* reply);
  Routine ShowResult();

  bool _taken = false, _bmat = true;  // all items are there
  bool _showEffect = false;           // the scene of the awakening begins
};
DESCRIBE(UIGradeUpPopup, kGradeSpr, kWakeSpr, kNameLabel, kLevelLabel, kMatItemList, kGoldGoodsUnit)
OPERATIONS(UIGradeUpPopup, OnClick_LevelUpBtn, OnClick_CancleBtn)

// What came of it. It ends the scene that shows it.
class UIResultGradeUpPopup : public FComponent {
  CLASS(UIResultGradeUpPopup, FComponent)
 public:
  Part<AtlasSprite> kGradeSpr, kWakeSpr;
  Part<TextLabel> kNameLabel, kLevelLabel;

  void OnClick_ConfirmBtn();
  bool IsBackButton() const override { return false; }
};
DESCRIBE(UIResultGradeUpPopup, kGradeSpr, kWakeSpr, kNameLabel, kLevelLabel)
OPERATIONS(UIResultGradeUpPopup, OnClick_ConfirmBtn)
