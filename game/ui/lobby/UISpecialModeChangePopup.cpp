/*
 * Lets the player spend an item to choose which mini-game comes next. InitComponent gathers the
 * special stages, counts the owned items and finds the stage that is next now; a tap on a line
 * only moves m_selectSlotIndex and fills the list again. OnClick_ChangeBtn compares the pick with
 * the origin, asks the player and sends the item use along with the picked stage's ID. When the
 * reply is good, SpecialModePopup is set up anew and this popup closes.
 */
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/ItemData.h"
#include "game/data/RewardData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

using Stage = GameTable::Stage::Param;

// One line of the list. It knows only its position and passes a tap on to the popup, which alone
// keeps the selection.
class UISpecialModeChangeListSlot : public FSlot {
  CLASS(UISpecialModeChangeListSlot, FSlot)
 public:
  Part<TextLabel> kNameLabel;
  Part<AtlasSprite> kLineSpr;
  Part<TextureView> kImageTex;
  Part<AtlasSprite> kSetSpr, kDisSpr, kSelectSpr;  // it comes next; the other two: it is picked

  void UpdateSlot(int index, const Stage* stage, bool bselected);
  void OnClick_Slot();

 private:
  int m_index = 0;
};
DESCRIBE(UISpecialModeChangeListSlot, kNameLabel, kLineSpr, kImageTex, kSetSpr, kDisSpr, kSelectSpr)
OPERATIONS(UISpecialModeChangeListSlot, OnClick_Slot)
REGISTER_CLASS(UISpecialModeChangeListSlot)

// All mini-games. For an item another one comes next.
class UISpecialModeChangePopup : public FComponent {
  CLASS(UISpecialModeChangePopup, FComponent)
 public:
  Part<PushButton> kBackBtn;
  Part<FList> _SpecialModeChangeListInstance;
  Part<PushButton> kChangeBtn;
  Part<TextLabel> kChangeItemCntLabel;

  void OnClick_Slot(int idx);
  void OnClick_ChangeBtn();
  void OnClick_ChangeItem();  // tells what it is, and where there is more
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  int _GetSpecialModeChangeElementCount() { return static_cast<int>(m_specialModeStageList.size()); }
  void _UpdateSpecialModeChangeListSlot(int index, UISpecialModeChangeListSlot& slot) {
    // Whether a line is picked is worked out while it is filled, so moving m_selectSlotIndex shows
    // nothing until the list is updated.
    slot.UpdateSlot(index, m_specialModeStageList[static_cast<std::size_t>(index)], index == m_selectSlotIndex);
  }
  void OnAckUseItemStageSpecial(int result, const PktMsgType* reply);

  std::vector<const Stage*> m_specialModeStageList;
  // Both are positions in m_specialModeStageList, so they have meaning only for the list as it was
  // last built. When they are equal, there is nothing to pay for.
  int m_originSelectSlotIndex = 0, m_selectSlotIndex = 0;  // what comes next, and what is picked
  bool m_useMatItem = true;                                // there are enough items
  // Null when the item table has no row of the wanted type and subtype.
  const GameTable::Item::Param* m_changeItem = nullptr;
};
DESCRIBE(UISpecialModeChangePopup, kBackBtn, _SpecialModeChangeListInstance, kChangeBtn, kChangeItemCntLabel)
OPERATIONS(UISpecialModeChangePopup, OnClick_ChangeBtn, OnClick_ChangeItem, OnClick_BackBtn)
REGISTER_CLASS(UISpecialModeChangePopup)

void UISpecialModeChangePopup::OnCreated() {
  Base::OnCreated();
  _SpecialModeChangeListInstance->Shows(this, &UISpecialModeChangePopup::_GetSpecialModeChangeElementCount,
                                        &UISpecialModeChangePopup::_UpdateSpecialModeChangeListSlot);
}

void UISpecialModeChangePopup::InitComponent() {
  GameInfo& info = GameInfo::Instance();
  m_specialModeStageList.clear();
  for (const Stage& stage : Tables::Game().Stages)
    if (stage.StageType == +eSTAGETYPE::STAGE_SPECIAL) m_specialModeStageList.push_back(&stage);

  // The item is found by its type and subtype, not by a fixed ID, so the table decides which one
  // it is.
  m_changeItem = Tables::Game().FindItem([](const GameTable::Item::Param& row) {
    return row.Type == +eITEMTYPE::MATERIAL && row.SubType == +eITEMSUBTYPE::MATERIAL_SPECIAL_CHANGE;
  });
  // Without such an item the count is 0. If 3 are needed, owning 2 gives a red label and blocks
  // the change, while owning 3 gives a green one and allows it.
  const int owned = m_changeItem ? info.GetItemIDCount(m_changeItem->ID) : 0;
  const int need = Tables::Config().SpecialModeChangeItemCnt;
  m_useMatItem = owned >= need;
  FLocalizeString::SetLabel(kChangeItemCntLabel, m_useMatItem ? +eTEXTID::GREEN_TEXT_COLOR : +eTEXTID::RED_TEXT_COLOR,
                            {Text(Phrase::kOwnedOfNeeded, {owned, need})});

  // Both positions start on the stage that is next now: if it is third in the list, both become 2,
  // and OnClick_ChangeBtn sees no change until another line is tapped.
  for (int i = 0; i < _GetSpecialModeChangeElementCount(); ++i)
    if (m_specialModeStageList[static_cast<std::size_t>(i)]->ID == info.UserData().NextPlaySpecialModeTableID)
      m_originSelectSlotIndex = m_selectSlotIndex = i;
}

void UISpecialModeChangePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  _SpecialModeChangeListInstance->UpdateList(true);
}

void UISpecialModeChangePopup::OnClick_Slot(int idx) {
  m_selectSlotIndex = idx;
  // The whole list is filled again, since the line picked before must lose its mark when the new
  // one gets it.
  Renewal(true);
}

void UISpecialModeChangePopup::OnClick_ChangeBtn() {
  constexpr int kNotEnough = 3042, kChangeIt = 3192;
  if (bClose()) return;
  // Keeping the stage that is next anyway costs no item and sends no request.
  if (m_selectSlotIndex == m_originSelectSlotIndex) return OnClickClose();
  if (!m_useMatItem) {
    Toast(kNotEnough);
    // After the toast the player is shown the item itself.
    return OnClick_ChangeItem();
  }
  // The request wants the UID of the owned item, which the table row doesn't have, so the item is
  // looked up in the account.
  const auto item = m_changeItem ? GameInfo::Instance().GetItemData(m_changeItem->ID) : nullptr;
  if (!item) return;
  const int count = Tables::Config().SpecialModeChangeItemCnt;
  const int stage = m_specialModeStageList[static_cast<std::size_t>(m_selectSlotIndex)]->ID;
  // The question only prepares the request. The item's UID, the count and the stage are copied
  // into the callback, so a yes sends what was picked when the question was put.
  MessagePopup::CYNItem(eTEXTID::OK, kChangeIt, eTEXTID::OK, eTEXTID::CANCEL, m_changeItem->ID, count,
                        Bound(this, [this, uid = item->ItemUID, count, stage] {
                          GameInfo::Instance().Send_ReqUseItem(
                              uid, count, stage, Bound(this, &UISpecialModeChangePopup::OnAckUseItemStageSpecial));
                        }));
}

void UISpecialModeChangePopup::OnClick_ChangeItem() {
  // The 1 is only the count for the info popup; the change itself costs SpecialModeChangeItemCnt.
  if (m_changeItem) GameSupport::OpenRewardTableDataInfoPopup({+eREWARDTYPE::ITEM, m_changeItem->ID, 1});
}

void UISpecialModeChangePopup::OnAckUseItemStageSpecial(int result, const PktMsgType*) {
  // On failure the popup stays open with the pick unchanged.
  if (result != 0) return;
  UIValue::Instance().SetValue(UIValue::EParamType::StageID,
                               GameInfo::Instance().UserData().NextPlaySpecialModeTableID);
  // SpecialModePopup looks up its stage only in InitComponent, while its Renewal draws the stage
  // it already has. Without this call before the redraw it would go on showing the former
  // mini-game.
  if (_manager) _manager->InitComponent("SpecialModePopup");
  RenewLobby({"SpecialModePopup"});
  OnClickClose();
}

// ---- A line

void UISpecialModeChangeListSlot::UpdateSlot(int index, const Stage* stage, bool bselected) {
  m_index = index;
  if (!stage) return;
  FLocalizeString::SetLabel(kNameLabel, stage->Name);
  // The picture goes by the chapter: Chapter 3 gives "Minigame/MiniGame_3.png".
  kImageTex->texture = LoadIcon("Minigame/MiniGame_" + std::to_string(stage->Chapter) + ".png");
  // This mark follows the user data and not the pick, so it stays on the current stage while
  // another line is selected.
  kSetSpr.Show(stage->ID == GameInfo::Instance().UserData().NextPlaySpecialModeTableID);
  kSelectSpr.Show(bselected);
  kDisSpr.Show(bselected);
}

void UISpecialModeChangeListSlot::OnClick_Slot() {
  // A tap is ignored when the slot has no parent or the parent isn't this popup.
  if (auto* popup = ParentGO ? ParentGO->Own<UISpecialModeChangePopup>() : nullptr) popup->OnClick_Slot(m_index);
}
