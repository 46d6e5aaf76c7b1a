/*
 * Switches the parts of the title screen on and off and passes touches on to TitleUIManager. The
 * start and progress buttons share one background and take each other's place. While the
 * background of the loading bar is on, OnFrame fills the bar, first from the bundle counts and
 * then from the scene being loaded. The account's popups go through ConnectFor, which logs in
 * first if there is no connection yet.
 */
#include "game/ui/title/UITitlePanel.h"

#include "engine/assets/PackageCache.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Config.h"
#include "game/app/Platforms.h"
#include "game/app/SoundManager.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/title/TitleUIManager.h"

// Texts
constexpr int kApplyingData = 921, kDownloadingPart = 922, kLoadingPart = 923, kEnteringGame = 924;

REGISTER_CLASS(UITitlePanel)

// Shows the device's id: 1 stands for the second hidden button.
constexpr int mHiddenCommand[] = {1, 1, 0, 0, 1, 1, 0};

UITitlePanel::UITitlePanel() = default;

// What the manager switches

static void SwitchAll(bool on, std::initializer_list<Component*> parts) {
  // A part that isn't set is skipped here. Parts that the methods below reach directly with -> get
  // no such test.
  for (Component* part : parts)
    if (part) part->object().SwitchOn(on);
}

void UITitlePanel::Init() {
  SwitchAll(false, {kTouchtoStartBGSpr.get(), kBtnStart.get(), kBtnProgress.get(), kLoadingBarBGSpr.get()});
  kLoading->SwitchOn(false);
  kLoadingBarSpr->fill = 0;
  kServerRelocateObj->SwitchOn(false);
}

void UITitlePanel::ShowTouchToStart() {
  SwitchAll(true, {kTouchtoStartBGSpr.get(), kBtnStart.get(), BtnRePatch.get()});
  SwitchAll(false, {kBtnProgress.get()});
  // Without a network the account button is switched off, not merely left alone, since an earlier
  // call may have shown it.
  SwitchAll(AppMgr::Configuration().m_Network, {kAccountConnectBtn.get()});
  kLoading->SwitchOn(false);
  SetServerRelocate();
}

void UITitlePanel::HideTouchToStart() {
  SwitchAll(false, {kTouchtoStartBGSpr.get(), kBtnStart.get(), kBtnProgress.get(), BtnRePatch.get(), kRePatchBtn.get(),
                    kAccountConnectBtn.get()});
  kServerRelocateObj->SwitchOn(false);
  kLoading->SwitchOn(false);
}

void UITitlePanel::ShowTouchToStartProgress() {
  SwitchAll(true, {kTouchtoStartBGSpr.get(), kBtnProgress.get()});
  SwitchAll(false, {kBtnStart.get()});
  kLoading->SwitchOn(false);
}

void UITitlePanel::HideTouchToStartProgress() {
  SwitchAll(false, {kTouchtoStartBGSpr.get(), kBtnStart.get(), kBtnProgress.get()});
  kLoading->SwitchOn(false);
}

void UITitlePanel::ShowLoadingBar() {
  kLoading->SwitchOn(false);
  // This is also what makes OnFrame work on the bar; while it is off, progress isn't drawn.
  SwitchAll(true, {kLoadingBarBGSpr.get()});
}

void UITitlePanel::HideLoadingBar() {
  kLoading->SwitchOn(false);
  SwitchAll(false, {kLoadingBarBGSpr.get()});
}

void UITitlePanel::HideWithoutLoadingBar() {
  for (const Part<SceneObject>& part : HideObjectsWithoutLoadingBar) part->SwitchOn(false);
}

void UITitlePanel::ShowHideObjects() {
  for (const Part<SceneObject>& part : HideObjectsWithoutLoadingBar) part->SwitchOn(true);
}

void UITitlePanel::SetServerRelocate() {
  const AppMgr& app = AppMgr::Instance();
  // The config is tested for null first, because the terms after it read from it. The move is
  // booked in Japan, so taking the account over is offered only elsewhere, and only while the
  // content flag is set.
  kServerRelocateObj->SwitchOn(app.configData && app.configData->m_Network &&
                               app.configData->m_ServiceType != Config::eServiceType::Japan &&
                               app.HasContentFlag(eContentType::SERVER_RELOCATE));
}

void UITitlePanel::ShowVersionWithCopyrightLabel() {
  const Config& config = AppMgr::Configuration();
  std::string text = "ver " + config.m_version;
  // With version 1.4 the label reads "ver 1.4"; a debug build adds " / " and m_dateVersion.
  if (config.m_debugBuild) text += " / " + config.m_dateVersion;
  FLocalizeString::SetLabel(kVerLabel, text);
  SwitchAll(true, {kCopyrightLabel.get()});
}

// Each time it is shown

void UITitlePanel::InitComponent() {
  DisableOnClearCache->SwitchOn(false);
  elanguage = static_cast<eLANGUAGE>(Preferences::GetInt("LANGUAGE"));
  FLocalizeString::SetLabel(kLoadingLabel, "");

  const bool japan = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Japan;
  BIJapan->SwitchOn(japan);
  BIGlobal->SwitchOn(!japan);
  const bool aos = AppMgr::Instance().ResPlatform() == AppMgr::eResPlatform::aos;
  for (const Part<SceneObject>& art : ListCharAOS) art->SwitchOn(aos);
  // Whatever platform isn't aos gets this second set, so one of the two sets is on.
  for (const Part<SceneObject>& art : ListCharIOS) art->SwitchOn(!aos);

  SwitchAll(false, {lbUID.get()});
  // The list is used up by taps and a wrong one blocks it, so both are set anew here and the
  // player gets a fresh try.
  mListHiddenCommand.assign(std::begin(mHiddenCommand), std::end(mHiddenCommand));
  mbRightCommand = true;
  GameInfo::Instance().IsShowServerRelocateNotice = false;
}

void UITitlePanel::OnFrame() {
  const TitleUIManager* title = TitleUIManager::Instance();
  if (!title || !kLoadingBarBGSpr || !kLoadingBarBGSpr->object().Live()) return;
  const AssetBundleMgr& packages = AssetBundleMgr::Instance();
  const int now = title->NowBundleCount, all = title->MaxBundleCount;
  if (packages.LoadStatus != AssetBundleMgr::eLoadStatus::None) {
    const FLocalizeString& texts = FLocalizeString::Instance();
    // With no bundles to count the step is 0, which avoids dividing by zero.
    const float step = all > 0 ? 1 / static_cast<float>(all) : 0;
    // With 2 of 8 bundles done and the third half loaded, the fill is (2 + 0.5) / 8 = 0.3125, and
    // the text names part 3 of 8. When all are done it is set to 1, so that progress still
    // reported can't push it past the end.
    const float fill = now == all ? 1 : (static_cast<float>(now) + packages.GetProgress()) * step;
    if (!title->IsUpdate())
      ShowProgress(fill, texts.GetText(kLoadingPart, {now + 1, all}));
    else
      ShowProgress(fill, now == all ? texts.GetText(kApplyingData) : texts.GetText(kDownloadingPart, {now + 1, all}));
  }
  const AppMgr& app = AppMgr::Instance();
  // Comes after the bundles, so that while a scene is loading its share and text replace what was
  // written above.
  if (app.Async()) ShowProgress(app.LoadingShare(), FLocalizeString::Instance().GetText(kEnteringGame));
}

void UITitlePanel::ShowProgress(float fill, const std::string& text) {
  kLoadingBarSpr->fill = fill;
  FLocalizeString::SetLabel(kLoadingLabel, text);
}

// Buttons

void UITitlePanel::OnClick_StartBtn() {
  PlayTitleSound(0);
  if (TitleUIManager* title = TitleUIManager::Instance()) title->OnClick_Start();
}

void UITitlePanel::OnClick_Progress() {
  PlayTitleSound(0);
  if (TitleUIManager* title = TitleUIManager::Instance()) title->OnClick_Progress();
}

// The account's popups need a server to talk to.
void UITitlePanel::ConnectFor(std::string_view popup, void (UITitlePanel::*whenConnected)(int, const PktMsgType*)) {
  if (!AppMgr::Configuration().m_Network) return Toast(Refusal::kNeedsServer);
  const NetMgr* network = NETStatic::Mgr();
  // With a connection the popup opens at once. Otherwise the game is set up, the login is sent,
  // and whenConnected opens the same popup when the result is 0.
  if (network && network->IsConnectingAboutActiveSvr()) {
    _manager->ShowUI(popup, true);
    return;
  }
  GameInfo::Instance().DoInitGame(AppMgr::Configuration().m_Network);
  GameInfo::Instance().SvrConnect_Login(false, Bound(this, whenConnected));
}

void UITitlePanel::OnClick_AccountConnectBtn() {
  PlayTitleSound(0);
  ConnectFor("AccountConnectPopup", &UITitlePanel::OnNetSvrConnect_Login);
}
void UITitlePanel::OnNetSvrConnect_Login(int result, const PktMsgType*) {
  // A failed login opens nothing. The reply comes later than the touch, so the manager is tested
  // here.
  if (result == 0 && _manager) _manager->ShowUI("AccountConnectPopup", true);
}

void UITitlePanel::OnClick_ServerRelocate() {
  ConnectFor("ServerIDTitlePopup", &UITitlePanel::OnNetSvrConnect_Login_ServerRelocate);
}
void UITitlePanel::OnNetSvrConnect_Login_ServerRelocate(int result, const PktMsgType*) {
  if (result == 0 && _manager) _manager->ShowUI("ServerIDTitlePopup", true);
}

void UITitlePanel::OnClick_RePatchBtn() {
  // The question's text belongs to the manager, so without one nothing is asked. Deleting starts
  // only from the callback.
  if (const TitleUIManager* title = TitleUIManager::Instance())
    MessagePopup::OKCANCEL(eTEXTID::OK, title->StrAskRepatch, Bound(this, &UITitlePanel::StartRePatch));
}

void UITitlePanel::StartRePatch() {
  // The cover goes on first and the title is loaded last. In between go the patch data, the
  // sounds, the bundles and the package cache, so that the new title doesn't go on using what was
  // loaded from the deleted data.
  DisableOnClearCache->SwitchOn(true);
  TitleUIManager::DeleteLocalPatchData();
  SoundManager::Instance().Release();
  AssetBundleMgr::Instance().Release();
  PackageCache::ForgetAll();
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Title, "Title");
}

void UITitlePanel::OnAniEvent_Sound(int) {
  // The event's index isn't used: one event starts all three sounds.
  PlayTitleSound(4);
  PlayTitleSound(5, true);
  PlayTitleSound(6);
}

void UITitlePanel::TakeHiddenTap(int value) {
  // After a wrong tap, or once the row is complete, further taps do nothing until InitComponent
  // sets it up again.
  if (!mbRightCommand || mListHiddenCommand.empty()) return;
  if (mListHiddenCommand.front() != value) {
    mbRightCommand = false;
    return;
  }
  // The expected tap is taken off the front, so the next one is compared with what follows. The
  // row is complete after button 02 twice, 01 twice, 02 twice and 01 once; a first tap on 01
  // already spoils it.
  mListHiddenCommand.erase(mListHiddenCommand.begin());
  if (!mListHiddenCommand.empty() || !Platforms::IBase::Inst()) return;
  SwitchAll(true, {lbUID.get()});
  FLocalizeString::SetLabel(lbUID, Platforms::IBase::Inst()->GetDeviceUniqueID());
}
