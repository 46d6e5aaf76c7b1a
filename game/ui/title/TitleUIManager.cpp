/*
 * Runs the title as a chain of coroutines. OnFirstFrame settles the language and starts
 * BeforehandAssetBundles, which prepares texts and screens; then come the terms of use and
 * NextScene, which shows the touch prompt or starts the package steps, by load type.
 * _titleprogress holds the current step and decides what a touch or the end of the synopsis does.
 * OnMsg_Exit sets it back to NONE, and OnClick_Progress then starts the chain again at the terms
 * of use. The synopsis is a cut scene that plays over a download and may end before or after it.
 */
#include "game/ui/title/TitleUIManager.h"

#include <utility>

#include "engine/assets/PackageCache.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Log.h"
#include "engine/scene/Engine.h"
#include "engine/services/Application.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "engine/services/SignIn.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "game/data/FSaveData.h"
#include "game/data/SharedEnums.h"
#include "game/rules/RuleEnums.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UICinematicPopup.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/title/UITitlePanel.h"

REGISTER_CLASS(TitleUIManager)

// Texts
constexpr int kNothingIsKept = 937, kPartWasDamaged = 938;

void TitleUIManager::OnCreated() {
  // The first manager made becomes the instance; another one doesn't replace it while it is set.
  if (!s_instance) s_instance = this;
}

void TitleUIManager::OnFirstFrame() {
  Base::OnFirstFrame();
  UIValue::Instance().ClearParameter();  // what was chosen with the last account
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  packages.Release();
  if (AppMgr::Configuration().m_resLoadType == eResLoadType::AssetBundle_Mix) packages.FindLocalBundlesAndClearCache();
  AppMgr::Instance().SetSceneType(AppMgr::eSceneType::Title);
  Application::SetNeverSleep(true);
  // Has to come before BeforehandAssetBundles, which reads the language back from the preferences
  // to set up the texts.
  ChooseLanguage();
  strVersionJsonUrl = AppMgr::Configuration().GetPatchServerAddr() + "/version.json";
  if (AppMgr::Configuration().m_ServiceType <= Config::eServiceType::Global)
    Services::Current().signIn->Setup(+eAccountType::LINE, AppMgr::Instance().GetLINE_KEY(), {});
  Run(BeforehandAssetBundles());
}

// That of an earlier run, of the service, of the configuration or of the device.
void TitleUIManager::ChooseLanguage() {
  if (Preferences::Has(NameOf(SAVETYPE::LANGUAGE))) {
    eLanguage = static_cast<eLANGUAGE>(Preferences::GetInt(NameOf(SAVETYPE::LANGUAGE)));
    return;
  }
  const Config& config = AppMgr::Configuration();
  // The configured languages are numbered one higher than those of eLANGUAGE, hence the
  // subtraction: a configured 2 becomes language 1.
  if (config.m_ServiceType == Config::eServiceType::Japan)
    eLanguage = eLANGUAGE::JPN;
  else if (config.m_InitLanguage != Config::eInitLanguage::System)
    eLanguage = static_cast<eLANGUAGE>(+config.m_InitLanguage - 1);
  else
    eLanguage = FLocalizeString::DeviceLanguage();
  // Stored at once, because SavedLanguage and later LoadAssetBundles read the preferences and not
  // eLanguage. From the next start on, the stored value wins over configuration and device.
  Preferences::SetInt(NameOf(SAVETYPE::LANGUAGE), +eLanguage);
  Preferences::Flush();
}

static eLANGUAGE SavedLanguage() {
  return static_cast<eLANGUAGE>(Preferences::GetInt(NameOf(SAVETYPE::LANGUAGE)));
}

// Without the game's own files these must do to say so.
void TitleUIManager::ReadTexts() {
  // An id without a text gives the fallback. The last three texts below have none and stay empty
  // then.
  auto read = [](int id, const char* otherwise = "") {
    const std::string& text = FLocalizeString::Instance().GetText(id);
    return text.empty() ? std::string(otherwise) : text;
  };
  strConnectionTitle = read(911, "Notice");
  strConnectionText = read(912, "Files of the game are missing or damaged.");
  strPopupBtn = read(913, "OK");
  strPopupConfirmBtn = read(914, "Yes");
  strPopupCancelBtn = read(915, "No");
  strDataCheckText = read(916);
  strRestartText = read(917);
  StrAskRepatch = read(918);
}

// The way up to the touch

Routine TitleUIManager::BeforehandAssetBundles() {
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  if (AppMgr::Configuration().m_resLoadType == eResLoadType::AssetBundle_Mix) {
    const std::vector<std::string> names{"system", "font"};
    const RoutineHandle loading = packages.Run(packages.LoadLocalAssetBundleFromFileAsync(names));
    co_yield loading;
  }
  if (Preferences::Has(NameOf(SAVETYPE::LANGUAGE))) FLocalizeString::Instance().InitLocalize(SavedLanguage());
  AppMgr::Instance().GetConfigFontLoad();
  packages.RemoveAssetBundle("system");
  while (!PackageCache::Ready()) co_yield NextFrame();
  // Comes before the first message, since strConnectionTitle heads the two popups below as well as
  // those of ShowFailure.
  ReadTexts();
  // If nothing can be kept, the start ends here: no screen is set up, and the answer ends the run.
  // Damage to a part only brings a message, and the start goes on behind it.
  if (!Preferences::Kept())
    co_return MessagePopup::OK(strConnectionTitle, kNothingIsKept, [] { Engine::Current().EndRun(); });
  if (Preferences::WasDamaged()) MessagePopup::OK(strConnectionTitle, kPartWasDamaged, {});
  _audiosourcelist.resize(kAudioClipList.size());

  _cinematicpopup = GetUI<UICinematicPopup>("CinematicPopup");
  _titlepanel = GetUI<UITitlePanel>("TitlePanel");
  // NextTermsofUse and Update_Patch use the panel without a test, so the chain must not go on
  // without it.
  if (!_titlepanel) co_return LogError("the title has no screen TitlePanel");
  _titlepanel->Init();
  _titleprogress = TITLEPROGRESS::NONE;
  ShowUI("TitlePanel", true);
  _titlepanel->ShowVersionWithCopyrightLabel();
  Run(NextTermsofUse(true));
}

Routine TitleUIManager::NextTermsofUse(bool bstart) {
  _titleprogress = TITLEPROGRESS::TERMSOFUSE;
  // At the first start the next step waits for half of the opening animation: one of 2 seconds
  // gives a wait of 1. After a touch the panel is already open, and there is no wait.
  if (bstart) co_yield Seconds(_titlepanel->GetOpenAniTime() / 2);
  // That the key exists is enough; its value isn't read. Without it the chain stops at the popup.
  if (Preferences::Has(NameOf(SAVETYPE::TERMSOFUSE)))
    Run(NextScene());
  else
    ShowUI("LawPopup", true);
}

Routine TitleUIManager::NextScene() {
  _titleprogress = TITLEPROGRESS::RESLOADTYPE;
  switch (AppMgr::Instance().GetResLoadType()) {
    case eResLoadType::Folder:
    case eResLoadType::Resources:
      ShowTouchToStart();
      break;
    case eResLoadType::AssetBundle_Local:
      // ListConfiguredPackages gives each package version 1, so a changed package can't be told by
      // its number. A change of the game's version therefore empties the whole cache.
      if (Preferences::GetText(NameOf(SAVETYPE::VERSION)) != AppMgr::Configuration().m_version)
        PackageCache::ForgetAll();
      Preferences::SetText(NameOf(SAVETYPE::VERSION), AppMgr::Configuration().m_version);
      ListConfiguredPackages();
      AppMgr::Instance().Nocheckdid = true;
      Run(LoadAssetBundles());
      break;
    case eResLoadType::AssetBundle_Server:
    case eResLoadType::AssetBundle_Mix:
      // With true the check goes on to ServerInfoCheck; with false it would end after its request.
      Run(VersionInfoCheck(true));
      break;
  }
  // Without a co_yield this would be no coroutine, and the function would have to return a Routine
  // itself.
  co_yield NextFrame();
}

void TitleUIManager::ListConfiguredPackages() {
  BundleNameList.clear();
  for (int i = 0; i < AppMgr::Instance().GetAssetBundleCount(); ++i)
    BundleNameList.push_back(AppMgr::Instance().GetAssetBundleName(i));
  // Keeps the three lists equally long, as DownloadAssetBundles reads names and versions by the
  // same index.
  BundleVersionList.assign(BundleNameList.size(), 1);
  BundleSizeList.assign(BundleNameList.size(), 0);
}

// Touches

void TitleUIManager::OnClick_Progress() {
  // In any other step the chain is already under way, and a touch would start a second one beside
  // it.
  if (_titleprogress != TITLEPROGRESS::NONE || !_titlepanel) return;
  _titlepanel->HideTouchToStartProgress();
  Run(NextTermsofUse(false));
}

// What is told and asked here leads on: closed without an answer, it would leave the player before an idle title.
void TitleUIManager::OnEscape() {
  auto* notice = GetActiveUI<UIMessagePopup>("MessagePopup");
  // IgnoreBGBtn is set for the download question of Update_Patch; escape then takes the way of the
  // close button. Otherwise it counts as a press on the background.
  if (notice) notice->IgnoreBGBtn ? notice->OnClickClose() : notice->OnClickBG();
}

void TitleUIManager::ShowTouchToStart() {
  _titleprogress = TITLEPROGRESS::WAIT;
  if (_titlepanel) _titlepanel->ShowTouchToStart();
}

void TitleUIManager::OnMsg_Exit() {
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Title) PlaySound(0, false);
  if (_bsynopsis) {
    StopSynopsis();
    HideUI("LoadTipPopup", false);
  }
  // Left set, it would make OnClick_Start ignore the next touch that logs in.
  bloadingscene = false;
  _titleprogress = TITLEPROGRESS::NONE;
  if (_titlepanel) _titlepanel->ShowTouchToStartProgress();
}

// Sounds

void PlayTitleSound(int i, bool loop) {
  if (TitleUIManager* title = TitleUIManager::Instance()) title->PlaySound(i, loop);
}

void TitleUIManager::PlaySound(int i, bool loop) {
  const auto index = static_cast<std::size_t>(i);
  if (i < 0 || index >= kAudioClipList.size()) return;
  // A sound may be asked for before BeforehandAssetBundles has sized the list. At the right size
  // this changes nothing.
  _audiosourcelist.resize(kAudioClipList.size());
  Ref<SoundSource>& source = _audiosourcelist[index];
  // The source stays in its slot, so playing a clip again uses the same one instead of attaching
  // another.
  if (!source) source = object().Attach<SoundSource>();
  source->clip = kAudioClipList[index];
  source->volume = FSaveData::Instance().GetBGVolume();
  source->loops = loop;
  source->muted = false;
  source->priority = 0;
  source->Play();
}

void TitleUIManager::StopSound(int i) {
  // The list may be shorter than that of the clips, and a slot stays empty until its clip is first
  // played; in both cases there is nothing to stop.
  if (i < 0 || i >= static_cast<int>(_audiosourcelist.size())) return;
  if (SoundSource* source = _audiosourcelist[i].get()) source->Stop();
}

void TitleUIManager::StopSoundAll() {
  for (int i = 0; i < static_cast<int>(_audiosourcelist.size()); ++i) StopSound(i);
}

// The synopsis

Routine TitleUIManager::LoadSynopsis() {
  ResourceMgr& resources = ResourceMgr::Instance();
  Asset* found = resources.LoadResourceFromCache("Title_Global/Title_director/prf_drt_synopsis");
  SceneObject* made = found ? resources.Instantiate(found, {}, {}) : nullptr;
  // A missing cut scene passes on as null through each step. PlaySynopsis then goes straight to
  // OnEndSynopsis, so the update isn't held up.
  _DirectorSynopsis = made ? made->Own<Director>() : nullptr;
  if (_DirectorSynopsis) _DirectorSynopsis->SetCallbackOnEnd2(Bound(this, &TitleUIManager::OnEndSynopsis));
  if (made) made->SwitchOn(false);
  co_yield NextFrame();
}

void TitleUIManager::PlaySynopsis() {
  StopSoundAll();
  // Set before the start: without a director OnEndSynopsis runs inside this call and clears it,
  // and LoadAssetBundles tests it right afterwards.
  _bsynopsis = true;
  _bstopsynopsis = false;
  if (_titlepanel) _titlepanel->HideWithoutLoadingBar();
  if (_DirectorSynopsis)
    _DirectorSynopsis->Play();
  else
    OnEndSynopsis();
}

void TitleUIManager::StopSynopsis() {
  // Goes before ForceQuit, so that an end reported during that call is already known as a stop by
  // code.
  _bstopsynopsis = true;
  if (_DirectorSynopsis) _DirectorSynopsis->ForceQuit(false);
}

void TitleUIManager::OnEndSynopsis() {
  _bsynopsis = false;
  if (_titlepanel) _titlepanel->ShowHideObjects();
  if (_cinematicpopup) _cinematicpopup->SetUIActive(false, false);
  const bool failed = AssetBundleMgr::Instance().Error;  // a message says so, and leads on
  // The exchange stands first so that the flag is cleared even after a failure. Stopped or failed,
  // only the bar goes, as other code leads on. If packages are still loading, the tip popup takes
  // over until LoadAssetBundles hides it. Otherwise loading ended first and left the touch prompt
  // to this method.
  if (std::exchange(_bstopsynopsis, false) || failed) {
    if (_titlepanel) _titlepanel->HideLoadingBar();
  } else if (_titleprogress == TITLEPROGRESS::LOADASSETBUNDLES) {
    ShowUI("LoadTipPopup", false);
  } else {
    if (_titlepanel) _titlepanel->HideLoadingBar();
    ShowTouchToStart();
  }
  if (AppMgr::Instance().CustomInput) AppMgr::Instance().CustomInput->ShowCursor(true);
}
