/*
 * Shows the terms of use and the privacy policy, and in the title asks the player to accept them.
 * Whether a TitleUIManager exists decides between the answers and the button for mere reading. The
 * Japanese service has its texts in assets, the others take them from the localized texts.
 * Accepting is stored before the title goes on; closing stores nothing.
 */
#include "game/ui/title/UILawPopup.h"

#include "engine/assets/DataAsset.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "game/ui/title/TitleUIManager.h"

// Texts
constexpr int kTermsOfService = 909, kTermsAccepted = 910;

REGISTER_CLASS(UILawPopup)

static std::string TextResource(std::string_view path) {
  const auto* text = ResourceMgr::Instance().LoadResourceFromCache<DataAsset>(path);
  return text ? text->content : std::string();
}

static void Fill(const Part<ScrollText>& list, const std::string& text) {
  // Without this, another InitComponent would add the text below the earlier one.
  list->Clear();
  list->Add(text);
}

void UILawPopup::InitComponent() {
  const FLocalizeString& texts = FLocalizeString::Instance();
  FLocalizeString::SetLabel(kTitleLabel, kTermsOfService);
  FLocalizeString::SetLabel(kAgreeLabel, kTermsAccepted);
  const bool asked = TitleUIManager::Instance() != nullptr;
  kAnswers->SwitchOn(asked);
  kReadBtn.Show(!asked);
  const bool japan = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Japan;
  Fill(kTermsofUseLabel, japan ? TextResource("Text/TermsofUse_JPN") : texts.GetText(200000003));
  Fill(kPrivacyPolicyLabel, japan ? TextResource("Text/PrivacyPolicy_JPN") : texts.GetText(200000002));
}

// While it closes it has its answer: another would start the way into the game a second time.
void UILawPopup::OnClick_OKBtn() {
  if (bClose()) return;
  TitleUIManager* title = TitleUIManager::Instance();
  if (title) title->PlaySound(0, false);
  OnClickClose();
  Preferences::SetInt("TERMSOFUSE", 1);
  // Without a title there is nothing to go on with, but the acceptance is stored all the same.
  if (!title) return;
  title->OnMsg_Exit();
  title->OnClick_Progress();
}

void UILawPopup::OnClick_CloseBtn() {
  if (bClose()) return;
  if (TitleUIManager* title = TitleUIManager::Instance()) {
    title->PlaySound(0, false);
    title->OnMsg_Exit();
  }
  OnClickClose();
}
