/*
 * Shows one announcement at a time and keeps the rest waiting. InitNoticePopup fills the widgets
 * and starts a timer, or appends to PopupList while the popup is live; OnClose passes the front
 * entry back to InitNoticePopup, so the queue drains by itself. _shown outlives the filling
 * because a tap needs its RunType and ids.
 */
#include "game/ui/framework/UINoticePopup.h"

#include "game/app/ResourceMgr.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UINoticePopup)

void UINoticePopup::InitNoticePopup(PopupData data) {
  // OnClose comes through here too: were the object still live then, the next notice would go to
  // the back of the queue.
  if (object().Live()) return PopupList.push_back(std::move(data));
  _shown = std::move(data);
  FLocalizeString::SetLabel(kTextLabel, _shown.Text);
  DropCalls("OnClickClose");
  SetUIActive(true, true);
  kIconTex.Show(_shown.Type == eTYPE::TEX);
  kIconSpr.Show(_shown.Type == eTYPE::SPR);
  if (_shown.Type == eTYPE::TEX)
    kIconTex->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", _shown.Res + ".png");
  if (_shown.Type == eTYPE::SPR) {
    kIconSpr->sprite = _shown.Res;
    kIconSpr->TakeNativeSize();
  }
  Later("OnClickClose", Tables::Config().NoticePopupDuration, &UINoticePopup::OnClickClose);
  kBGBtn.Show(true);
}

void UINoticePopup::OnClickClose() {
  // After a tap the timer is still waiting, and would cut short the notice that follows.
  DropCalls("OnClickClose");
  Base::OnClickClose();
}

void UINoticePopup::OnClose() {
  Base::OnClose();
  if (PopupList.empty()) return;
  PopupData next = std::move(PopupList.front());
  PopupList.pop_front();
  InitNoticePopup(std::move(next));
}

void UINoticePopup::OnClick_BG() {
  // In a tutorial a tap does nothing, and the notice stays until its timer ends.
  if (GameSupport::IsTutorial()) return;
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (lobby && _shown.RunType != eRUNTYPE::NONE) {
    UIValue& values = UIValue::Instance();
    // Set before the panel is shown, since these keys hand over the character and the tab.
    values.SetValue(UIValue::EParamType::CharSelUID, _shown.Value1);
    values.SetValue(UIValue::EParamType::CharSelTableID, _shown.Value2);
    values.SetValue(UIValue::EParamType::CharInfoTab, _shown.RunType);  // the tab of the same number
    if (lobby->PanelType() == LobbyUIManager::ePANELTYPE::CHARINFO)
      ShowHeroineAgain(static_cast<eCHARINFOTAB>(_shown.RunType));  // an earlier notice led there
    else
      lobby->SetPanelType(LobbyUIManager::ePANELTYPE::CHARINFO);
    lobby->HideAll(TYPE::Popup, true);  // they would lie over her
  }
  OnClickClose();
}
