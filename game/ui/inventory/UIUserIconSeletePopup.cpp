/*
 * Lets the player look through icons and choose the one beside her name. InitComponent picks the
 * table rows to list and starts the selection at the icon in use. A tap on a slot goes through its
 * ParentGO to SetSeleteID, which stores the id in seletemarkid and redraws the details and the
 * slots from it. The change button sends that id as a request, and a reply of 0 renews the lobby
 * screens and closes the popup.
 */
#include <algorithm>

#include "game/data/GameConfig.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/lobby/LobbyScreens.h"

using UserMark = GameTable::UserMark::Param;

class UIUserIconListSlot : public FSlot {
  CLASS(UIUserIconListSlot, FSlot)
 public:
  Part<TextureView> kIconTex;
  Part<AtlasSprite> kSelSpr, kLockSpr;

  void UpdateSlot(int index, const UserMark* row, int selectedId);
  void OnClick_Slot();

 private:
  const UserMark* _row = nullptr;
};
DESCRIBE(UIUserIconListSlot, kIconTex, kSelSpr, kLockSpr)
OPERATIONS(UIUserIconListSlot, OnClick_Slot)
REGISTER_CLASS(UIUserIconListSlot)

// The icons that the player has, and those that she can get. One of them stands beside her name.
class UIUserIconSeletePopup : public FComponent {
  CLASS(UIUserIconSeletePopup, FComponent)
 public:
  Part<FList> _UserIconListInstance;
  Part<TextureView> kIconTex;  // of the selected one
  Part<TextLabel> kNameLabel, kDescLabel, kGetDescLabel;
  Part<PushButton> kChangeBtn;

  void SetSeleteID(int id);
  void OnClick_ChangeBtn();
  void OnClick_BackBtn() { OnClickClose(); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnDisabled() override;

 private:
  void OnNetUserSetMark(int result, const PktMsgType* reply);
  int _GetUserIconElementCount() { return static_cast<int>(_usermarklist.size()); }
  void _UpdateUserIconListSlot(int index, UIUserIconListSlot& slot) {
    slot.UpdateSlot(index, _usermarklist[index], seletemarkid);
  }

  std::vector<const UserMark*> _usermarklist;
  // What is selected in the popup, which can differ from UserData().UserMarkID until a change is
  // accepted.
  int seletemarkid = 0;
};
DESCRIBE(UIUserIconSeletePopup, _UserIconListInstance, kIconTex, kNameLabel, kDescLabel, kGetDescLabel, kChangeBtn)
OPERATIONS(UIUserIconSeletePopup, OnClick_ChangeBtn, OnClick_BackBtn)
REGISTER_CLASS(UIUserIconSeletePopup)

void UIUserIconSeletePopup::OnCreated() {
  Base::OnCreated();
  _UserIconListInstance->Shows(this, &UIUserIconSeletePopup::_GetUserIconElementCount,
                               &UIUserIconSeletePopup::_UpdateUserIconListSlot);
}

void UIUserIconSeletePopup::InitComponent() {
  GameInfo& info = GameInfo::Instance();
  seletemarkid = info.UserData().UserMarkID;
  _usermarklist.clear();
  // An icon that isn't owned is listed only if PreVisible is not 0. The loop takes rows by
  // reference because the list keeps their addresses in the table.
  for (const UserMark& row : Tables::Game().UserMarks)
    if (row.PreVisible != 0 || info.IsUserMark(row.ID)) _usermarklist.push_back(&row);
  // Rows with the same OrderNum keep the order of the table.
  std::ranges::stable_sort(_usermarklist, {}, &UserMark::OrderNum);
  _UserIconListInstance->UpdateList(true);
}

void UIUserIconSeletePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // An id without a row empties the three texts and leaves the button as it was, which is why
  // OnClick_ChangeBtn looks for the row again.
  const UserMark* row = Tables::Game().FindUserMark(seletemarkid);
  kIconTex->texture = GameSupport::GetUserMarkIconTexture(seletemarkid);
  const std::pair<const Part<TextLabel>*, int UserMark::*> texts[] = {
      {&kNameLabel, &UserMark::Name}, {&kDescLabel, &UserMark::Desc}, {&kGetDescLabel, &UserMark::GetDesc}};
  for (const auto& [label, text] : texts)
    FLocalizeString::SetLabel(*label, row ? FLocalizeString::Instance().GetText(row->*text) : std::string());
  if (row) kChangeBtn->SwitchOn(GameInfo::Instance().IsUserMark(row->ID));
  // The slots compare themselves with seletemarkid when they are drawn, so the selection mark
  // moves with this refresh.
  _UserIconListInstance->RefreshNotMove();
}

void UIUserIconSeletePopup::SetSeleteID(int id) {
  seletemarkid = id;
  Renewal(true);
}

void UIUserIconSeletePopup::OnClick_ChangeBtn() {
  GameInfo& info = GameInfo::Instance();
  if (bClose() || !Tables::Game().FindUserMark(seletemarkid) || !info.IsUserMark(seletemarkid)) return;
  // The icon in use needs no request.
  if (info.UserData().UserMarkID == seletemarkid) return OnClickClose();
  info.Send_ReqUserSetMark(seletemarkid, Bound(this, &UIUserIconSeletePopup::OnNetUserSetMark));
}

void UIUserIconSeletePopup::OnNetUserSetMark(int result, const PktMsgType*) {
  // After a failure the popup stays open and keeps the selection.
  if (result != 0) return;
  RenewLobby({"UserInfoPopup", "TopPanel"});
  Renewal(true);
  OnClickClose();
}

// Icons that this popup has shown are no longer new.
void UIUserIconSeletePopup::OnDisabled() {
  Base::OnDisabled();
  // Comes before the renewal, since UIUserInfoPopup shows its icon notice while NewIconList is not
  // empty.
  GameInfo::Instance().DeleteNewIcon();
  RenewLobby({"UserInfoPopup"});
}

// ---- One icon

void UIUserIconListSlot::UpdateSlot(int, const UserMark* row, int selectedId) {
  _row = row;
  if (!row) return;
  const bool owned = GameInfo::Instance().IsUserMark(row->ID);
  const std::vector<Colour>& colours = Tables::Config().TextColor;
  kIconTex->texture = GameSupport::GetUserMarkIconTexture(row->ID);
  // Icons not owned take the second text colour; with fewer than two colours configured, the lock
  // alone marks them.
  kIconTex->colour = owned || colours.size() < 2 ? Colour() : colours[1];
  kSelSpr.Show(row->ID == selectedId);
  kLockSpr.Show(!owned);
}

void UIUserIconListSlot::OnClick_Slot() {
  auto* popup = ParentGO ? ParentGO->Own<UIUserIconSeletePopup>() : nullptr;
  if (popup && _row) popup->SetSeleteID(_row->ID);
}
