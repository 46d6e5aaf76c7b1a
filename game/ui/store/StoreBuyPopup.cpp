/*
 * Puts a purchase question to the player, with the ware drawn in one of three kinds of row. Show
 * finds the popup, stores the callbacks, has InitStoreBuyPopup choose and fill the row and the
 * question, and only then brings the screen up. RowFor makes the choice from the product's type
 * and from whether the tables know it. The answer leaves through CloseWith, which closes before it
 * calls back.
 */
#include "game/ui/store/StoreBuyPopup.h"

#include "game/app/AppMgr.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/Tables.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/store/StoreRows.h"

using DisplayGoods = GameClientTable::StoreDisplayGoods::Param;

class UIStoreBuyPopup : public FComponent {
  CLASS(UIStoreBuyPopup, FComponent)
 public:
  // They are replaced by each Show that finds the popup; an empty one just lets the popup close.
  StoreBuyPopup::OnClickOKCallBack CallBackOK, CallBackCancel;
  // At most one of them is seen
  Part<UIStoreListSlot> kStoreListSlot;
  Part<UIStoreListSlotSM> kStoreListSlotSM;
  Part<UIStoreMonthlySlot> kStoreMonthlySlot;
  Part<TextLabel> kQuestionLabel;

  void InitStoreBuyPopup(const DisplayGoods& ware);

  void OnClick_BuyBtn() { CloseWith(CallBackOK); }
  void OnClick_CancelBtn() { OnClickClose(); }
  // Cancelling is put into the override, so a close that comes through OnClickClose from elsewhere
  // is also reported to the caller as a refusal.
  void OnClickClose() override { CloseWith(CallBackCancel); }

 private:
  void CloseWith(const StoreBuyPopup::OnClickOKCallBack& answer);
};
DESCRIBE(UIStoreBuyPopup, kStoreListSlot, kStoreListSlotSM, kStoreMonthlySlot, kQuestionLabel)
OPERATIONS(UIStoreBuyPopup, OnClick_BuyBtn, OnClick_CancelBtn)
REGISTER_CLASS(UIStoreBuyPopup)

enum class Row : std::uint8_t { None, Big, Small, Monthly };

// None for a thing that the tables don't know.
static Row RowFor(const GameTable::Store::Param& product) {
  const GameTable& tables = Tables::Game();
  const int id = product.ProductIndex;
  // Takes a plain pointer because the rows have different types; all that counts is whether one
  // was found.
  const auto known = [](const void* row, Row kind) { return row ? kind : Row::None; };
  switch (static_cast<eREWARDTYPE>(product.ProductType)) {
    case eREWARDTYPE::CHAR:
      return known(tables.FindCharacter(id), Row::Big);
    case eREWARDTYPE::COSTUME:
      return known(tables.FindCostume(id), Row::Big);
    case eREWARDTYPE::WEAPON:
      return known(tables.FindWeapon(id), Row::Small);
    case eREWARDTYPE::GEM:
      return known(tables.FindGem(id), Row::Small);
    case eREWARDTYPE::CARD:
      return known(tables.FindCard(id), Row::Small);
    case eREWARDTYPE::ITEM:
      return known(tables.FindItem(id), Row::Small);
    case eREWARDTYPE::USERMARK:
      return known(tables.FindUserMark(id), Row::Small);
    case eREWARDTYPE::BADGE:
      // A badge with id 0 needs no BadgeOpt row, and UIStoreListSlotSM shows it as well. Any other
      // id must be in the table.
      return id == 0 ? Row::Small : known(tables.FindBadgeOpt(id), Row::Small);
    case eREWARDTYPE::MONTHLYFEE:
      return Row::Monthly;
    default:
      // Types without a lookup here, such as GOODS, get the small row unchecked; it falls back on
      // the ware's icon.
      return Row::Small;
  }
}

void UIStoreBuyPopup::InitStoreBuyPopup(const DisplayGoods& ware) {
  constexpr int kBuyIt = 6311, kShallSheJoin = 6312, kWithWishPoints = 7110;
  const GameTable::Store::Param* product = Tables::Game().FindStore(ware.StoreID);
  // If the store row itself is missing, no row is shown, but the popup still asks the general
  // question.
  const Row row = product ? RowFor(*product) : Row::None;
  kStoreListSlot.Show(row == Row::Big);
  kStoreListSlotSM.Show(row == Row::Small);
  kStoreMonthlySlot.Show(row == Row::Monthly);
  // The heroine's question goes first: a CHAR product that also needs wish points is still asked
  // about with the ware's description, not with the points.
  if (product && product->ProductType == +eREWARDTYPE::CHAR)
    FLocalizeString::SetLabel(kQuestionLabel, kShallSheJoin, {Text(ware.Description)});
  else if (product && product->NeedDesirePoint > 0)
    FLocalizeString::SetLabel(kQuestionLabel, kWithWishPoints, {product->NeedDesirePoint});
  else
    FLocalizeString::SetLabel(kQuestionLabel, kBuyIt);
  // Only the slot that is seen gets filled. The others keep their old content, which is harmless
  // while they are hidden.
  if (row == Row::Big) kStoreListSlot->UpdateSlot(ware);
  // Info makes the item in the small row ignore taps, so the question isn't covered by a window
  // with details.
  if (row == Row::Small) kStoreListSlotSM->UpdateSlot(ware, UIItemListSlot::ePosType::Info);
  if (row == Row::Monthly) kStoreMonthlySlot->UpdateSlot(ware);
}

void UIStoreBuyPopup::CloseWith(const StoreBuyPopup::OnClickOKCallBack& answer) {
  // Lets the first answer count; later taps during the closing do nothing.
  if (bClose()) return;
  // The copy is needed because a Show from within the callback assigns to the very member that
  // answer refers to.
  const auto call = answer;  // which may ask the next question
  SetUIActive(false, true);
  if (call) call();
}

void StoreBuyPopup::Show(const DisplayGoods& ware, FComponent::ePOPUPGOODSTYPE popupGoodsType,
                         OnClickOKCallBack callbackok, OnClickOKCallBack callbackcancel) {
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  // In other scenes, and when the popup isn't found, Show returns without running a callback.
  if (scene != AppMgr::eSceneType::Lobby && scene != AppMgr::eSceneType::Stage) return;
  FManager* screens = FManager::Current();
  auto* popup = screens ? dynamic_cast<UIStoreBuyPopup*>(screens->GetUI("StoreBuyPopup")) : nullptr;
  if (!popup) return;
  // This and the steps below come before ShowUI, so the screen already has its goods kind,
  // callbacks and content when it comes up.
  popup->kPopupGoodsType = popupGoodsType;
  popup->CallBackOK = std::move(callbackok);
  popup->CallBackCancel = std::move(callbackcancel);
  popup->InitStoreBuyPopup(ware);
  screens->ShowUI("StoreBuyPopup", true);
}
