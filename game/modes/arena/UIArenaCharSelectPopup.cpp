/*
 * Binds a tab and two scrolling lists to callbacks once, on creation, and applies the tab's
 * current choice again whenever the popup is enabled. The lists pull their contents: they are
 * given a function that counts and one that fills the slot of an index, so what they show follows
 * mListCharData. A successful answer to the team request renews the tower's panels and closes the
 * popup.
 */
#include "game/data/CharData.h"
#include "game/data/RecordList.h"
#include "game/ui/character/UICharListSlot.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/LobbyScreens.h"

struct PktMsgType;

// Heroines of one's own and of friends, for a tower's team. Nobody fills its lists: teams are chosen in
// CharSeletePopup.
class UIArenaCharSelectPopup : public FComponent, public CharListOwner {
  CLASS(UIArenaCharSelectPopup, FComponent)
 public:
  Part<FTab> TabType;
  Part<FList> FListChar, FListFriendChar;
  Part<TextLabel> LbCombatPower, LbSelectBtn, LbEmpty;

  int SeleteIndex() const override { return mSelectCharIndex; }
  void SetSeleteIndex(int index) override { SelectChar(index); }
  void SelectChar(int) {}
  void OnBtnSelect() {}
  void OnReqSetArenaTowerTeam(int result, const PktMsgType* reply);

  void Plan(ScreenPlan& plan) const override { plan.Length("TabType", 2); }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  // False for SelectEvent::Enable, the event that OnEnabled hands to SetTab, and true for other
  // events.
  bool OnTabType(int, SelectEvent type) { return type != SelectEvent::Enable; }
  int GetCharListCount() { return static_cast<int>(mListCharData.size()); }
  void UpdateCharListSlot(int index, UICharListSlot& slot);
  int GetFriendCharListCount() { return 0; }
  void UpdateFriendCharListSlot(int, UICharListSlot&) {}

  RecordList<CharData> mListCharData;
  int mSelectCharIndex = 0;
};
DESCRIBE(UIArenaCharSelectPopup, TabType, FListChar, FListFriendChar, LbCombatPower, LbSelectBtn, LbEmpty)
OPERATIONS(UIArenaCharSelectPopup, OnBtnSelect)
REGISTER_CLASS(UIArenaCharSelectPopup)

void UIArenaCharSelectPopup::OnCreated() {
  Base::OnCreated();
  TabType->EventCallBack = Bound(this, &UIArenaCharSelectPopup::OnTabType);
  // UpdateCharListSlot doesn't check its index, so it relies on this count being the size of
  // mListCharData.
  FListChar->Shows(this, &UIArenaCharSelectPopup::GetCharListCount, &UIArenaCharSelectPopup::UpdateCharListSlot);
  FListFriendChar->Shows(this, &UIArenaCharSelectPopup::GetFriendCharListCount,
                         &UIArenaCharSelectPopup::UpdateFriendCharListSlot);
}

void UIArenaCharSelectPopup::OnEnabled() {
  Base::OnEnabled();
  TabType->SetTab(TabType->kSelectTab, SelectEvent::Enable);
}

void UIArenaCharSelectPopup::OnReqSetArenaTowerTeam(int result, const PktMsgType*) {
  // Any result but 0 is a failure: the popup stays open and the tower's panels aren't renewed.
  if (result != 0) return;
  RenewLobby({"ArenaTowerMainPanel", "ArenaTowerStagePanel"});
  OnClickClose();
}

void UIArenaCharSelectPopup::UpdateCharListSlot(int index, UICharListSlot& slot) {
  // UpdateSlot takes the table row by reference, so a character without one leaves the slot as it
  // was.
  if (const auto* row = mListCharData[index]->TableData)
    slot.UpdateSlot(UICharListSlot::ePos::SeleteArenaTowerPopup, index, *row);
}
