/*
 * Changes the language in place: a tab the player selects loads the new texts, saves the choice,
 * has the localized labels and sprites below UIRoot fetch theirs again and renews the lobby. The
 * server hears of it only on closing, and only if the last choice differs from the one at opening.
 * When it answers with 0, the banners and push topics are brought up to date.
 */
#include "game/ui/title/UILanguageSeletePopup.h"

#include "engine/scene/Scenes.h"
#include "game/app/BannerManager.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeAtlas.h"
#include "game/ui/framework/FLocalizeText.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/LocalPushNotificationManager.h"

REGISTER_CLASS(UILanguageSeletePopup)

void UILanguageSeletePopup::Plan(ScreenPlan& plan) const {
  // The tab index is cast to eLANGUAGE, so the names must stand in the order of that enum.
  plan.Length("kLanguageTab", 6).Text("kLanguageTab", "한국어|日本語|English|简体中文|繁體中文|Español");
}

void UILanguageSeletePopup::OnCreated() {
  Base::OnCreated();
  kLanguageTab->EventCallBack = Bound(this, &UILanguageSeletePopup::OnLanguageTabSelect);
}

void UILanguageSeletePopup::InitComponent() {
  _selected = _atOpening = +FLocalizeString::Language;
  kLanguageTab->SetTab(_selected, SelectEvent::Code);
}

bool UILanguageSeletePopup::OnLanguageTabSelect(int nSelect, SelectEvent type) {
  // Selecting the current tab from code on opening must not load the language again.
  if (type != SelectEvent::Code && nSelect != _selected) {
    _selected = nSelect;
    ChangeLanguage(static_cast<eLANGUAGE>(nSelect));
  }
  return true;
}

void UILanguageSeletePopup::ChangeLanguage(eLANGUAGE e) {
  FLocalizeString::Instance().InitLocalize(e);
  FLocalizeString::SaveLanguage();
  if (SceneObject* root = Scenes::ObjectNamed("UIRoot")) {
    for (FLocalizeLabel* label : root->BelowAll<FLocalizeLabel>(true)) label->OnLocalize();
    for (FLocalizeSprite* sprite : root->BelowAll<FLocalizeSprite>(true)) sprite->OnLocalize();
  }
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->RenewAll();
}

void UILanguageSeletePopup::OnClickClose() {
  Base::OnClickClose();
  GameInfo& info = GameInfo::Instance();
  // Going from tab 2 to 3 and back to 2 sends nothing.
  if (_selected == _atOpening || !info.netFlag()) return;
  info.Send_ReqUserSetCountryAndLangCode(Bound(this, &UILanguageSeletePopup::OnNetAckUserSetCountryAndLangCode));
}

void UILanguageSeletePopup::OnNetAckUserSetCountryAndLangCode(int result, const PktMsgType*) {
  if (result != 0) return;
  BannerManager::Instance().RefreshBannerImages();
  LocalPushNotificationManager::Instance().ChooseTopics();
}
