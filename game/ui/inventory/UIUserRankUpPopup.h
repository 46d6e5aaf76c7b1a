#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/LobbyUIManager.h"

class UIGoodsUnit;
class UIItemListSlot;

// The account has reached the level that UserLevel tells: its reward, that of the next one, and what it opens. The
// result that waits for it goes on when it closes.
class UIUserRankUpPopup : public FComponent {
  CLASS(UIUserRankUpPopup, FComponent)
 public:
  std::vector<Part<UIItemListSlot>> kItemList;  // of this level, then of the next, as all lists here
  std::vector<Part<UIGoodsUnit>> kGoodsList;
  std::vector<Part<TextLabel>> kItemNameList;
  Part<TextLabel> kMessageLabel;

  LobbyUIManager::ePANELTYPE ResultType = LobbyUIManager::ePANELTYPE::MAIN;

  void OnClick_NextBtn() { OnClickClose(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUIOpen() override;
  void OnClickClose() override { SetUIActive(false, false); }
  void Renewal(bool bChildren) override;

 private:
  void ShowReward(std::size_t place, const GameTable::RankUPReward::Param* row);
};
DESCRIBE(UIUserRankUpPopup, kItemList, kGoodsList, kItemNameList, kMessageLabel)
OPERATIONS(UIUserRankUpPopup, OnClick_NextBtn)
