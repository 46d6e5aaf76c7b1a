/*
 * Shows what the player owns of a package next to the crystals that replace it, and hands her
 * answer to the caller's callbacks. ShowPackageBuyPopup opens the screen in the lobby, and
 * InitPackageBuyPopup then stores the callbacks and fills the slots from the store row and the
 * owned rows. The buttons all end in CloseWith, which closes the popup first and runs the chosen
 * callback after that.
 */
#include "game/ui/store/PackageBuyPopup.h"

#include "game/app/AppMgr.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"

using RandomRow = GameTable::Random::Param;
using Answer = PackageBuyPopup::OnClickOKCancelCallBack;

// Yes runs CallBackOK; No, the close button and a tap on the background all count as a refusal and
// run CallBackCancel.
class UIPackageBuyPopup : public FComponent {
  CLASS(UIPackageBuyPopup, FComponent)
 public:
  Part<TextLabel> kTitleLb, kDescLb;
  Part<PushButton> kYesBtn, kNoBtn;
  Part<TextLabel> kYesLb, kNoLb;
  Part<PushButton> kCloseBtn;
  // What she owns, and what comes for it: of one thing, or of two
  Part<SceneObject> kItemCnt1;
  // Each pair belongs together: the owned thing before, its crystals after. The pairs of kItemCnt2
  // are told apart by the 2 at the end of the name.
  Part<UIRewardListSlot> kBeforeItemSlot, kAfterItemSlot;
  Part<SceneObject> kItemCnt2;
  Part<UIRewardListSlot> kSecondBeforeItemSlot, kSecondAfterItemSlot, kSecondBeforeItemSlot2, kSecondAfterItemSlot2;
  Answer CallBackOK, CallBackCancel;

  void InitPackageBuyPopup(int storeID, const std::vector<const RandomRow*>& overlabList, const std::string& titleStr,
                           const std::string& okStr, const std::string& cancelStr, Answer okCallBack,
                           Answer cancelCallBack);
  void OnClick_YesBtn() { CloseWith(CallBackOK); }
  void OnClick_NoBtn() { CloseWith(CallBackCancel); }
  void OnClick_CloseBtn() { CloseWith(CallBackCancel); }
  void OnClick_BGBtn() { CloseWith(CallBackCancel); }

 private:
  static void SetRewardSlotData(UIRewardListSlot& beforeTarget, UIRewardListSlot& afterTarget, const RandomRow& row,
                                const GameTable::Store::Param& storeTableData);
  void CloseWith(const Answer& answer);
};
DESCRIBE(UIPackageBuyPopup, kTitleLb, kDescLb, kYesBtn, kNoBtn, kYesLb, kNoLb, kCloseBtn, kItemCnt1, kBeforeItemSlot,
         kAfterItemSlot, kItemCnt2, kSecondBeforeItemSlot, kSecondAfterItemSlot, kSecondBeforeItemSlot2,
         kSecondAfterItemSlot2)
OPERATIONS(UIPackageBuyPopup, OnClick_YesBtn, OnClick_NoBtn, OnClick_CloseBtn, OnClick_BGBtn)
REGISTER_CLASS(UIPackageBuyPopup)

void UIPackageBuyPopup::InitPackageBuyPopup(int storeID, const std::vector<const RandomRow*>& overlabList,
                                            const std::string& titleStr, const std::string& okStr,
                                            const std::string& cancelStr, Answer okCallBack, Answer cancelCallBack) {
  constexpr int kOwnedAlready = 3215;
  const GameTable::Store::Param* product = Tables::Game().FindStore(storeID);
  // Both are written even for an unknown product, so that no callback from an earlier call stays
  // behind.
  CallBackOK = product ? std::move(okCallBack) : Answer();
  CallBackCancel = product ? std::move(cancelCallBack) : Answer();
  // The layouts exist for one or two owned things. With none, or with three or more, both stay
  // hidden and only the texts are filled.
  kItemCnt1.Show(product && overlabList.size() == 1);
  kItemCnt2.Show(product && overlabList.size() == 2);
  // An unknown store id closes the popup at once, and neither callback runs.
  if (!product) return SetUIActive(false, true);

  FLocalizeString::SetLabel(kTitleLb, titleStr);
  FLocalizeString::SetLabel(kYesLb, okStr);
  FLocalizeString::SetLabel(kNoLb, cancelStr);
  // The description names the package by its display row; without such a row the name is left
  // empty.
  const auto* ware = Tables::Client().FindStoreDisplayGoods(
      [storeID](const GameClientTable::StoreDisplayGoods::Param& row) { return row.StoreID == storeID; });
  FLocalizeString::SetLabel(kDescLb, kOwnedAlready, {ware ? Text(ware->Name) : std::string()});
  if (overlabList.size() == 1) SetRewardSlotData(*kBeforeItemSlot, *kAfterItemSlot, *overlabList[0], *product);
  if (overlabList.size() != 2) return;
  SetRewardSlotData(*kSecondBeforeItemSlot, *kSecondAfterItemSlot, *overlabList[0], *product);
  SetRewardSlotData(*kSecondBeforeItemSlot2, *kSecondAfterItemSlot2, *overlabList[1], *product);
}

void UIPackageBuyPopup::SetRewardSlotData(UIRewardListSlot& beforeTarget, UIRewardListSlot& afterTarget,
                                          const RandomRow& row, const GameTable::Store::Param& storeTableData) {
  const RewardData owned(row.ProductType, row.ProductIndex, row.Value);
  // The store row carries two amounts: Value1 for an owned heroine, Value2 for anything else. With
  // Value1 at 300 and Value2 at 100, a CHAR row turns into 300 CASH and a COSTUME row into 100
  // CASH.
  const int crystals = owned.GetRewardType() == eREWARDTYPE::CHAR ? storeTableData.Value1 : storeTableData.Value2;
  const RewardData inItsPlace(+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, crystals);
  // Both rewards are locals that end with this method, so the slots may use the pointers only
  // during these calls.
  beforeTarget.UpdateSlot(&owned, false, false);
  afterTarget.UpdateSlot(&inItsPlace, false, false);
}

void UIPackageBuyPopup::CloseWith(const Answer& answer) {
  // A second tap while the popup closes is ignored, so one question can't be answered twice.
  if (bClose()) return;
  // The answer refers to a member, which InitPackageBuyPopup overwrites if the callback opens this
  // popup again. The copy keeps the running function alive.
  const Answer call = answer;
  SetUIActive(false, true);
  if (call) call();
}

void PackageBuyPopup::ShowPackageBuyPopup(int storeID, const std::vector<const RandomRow*>& overlabList,
                                          const std::string& titleStr, const std::string& okStr,
                                          const std::string& cancelStr, Answer okcallback, Answer cancelCallBack) {
  // Outside the lobby nothing opens and neither callback runs, so a caller can't count on getting
  // an answer. The same holds if the screen can't be opened.
  if (AppMgr::Instance().SceneType != AppMgr::eSceneType::Lobby) return;
  if (auto* popup = dynamic_cast<UIPackageBuyPopup*>(OpenScreen("PackageBuyPopup")))
    popup->InitPackageBuyPopup(storeID, overlabList, titleStr, okStr, cancelStr, std::move(okcallback),
                               std::move(cancelCallBack));
}
