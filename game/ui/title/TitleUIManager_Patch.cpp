/*
 * Brings the packages in line with the patch server. VersionInfoCheck picks the server folder for
 * this version, ServerInfoCheck reads there whether the player may go on, Update_Patch compares
 * the folder's manifest with the stored record, and LoadAssetBundles downloads what is needed,
 * loads the tables and leads to the touch prompt. Each starts the next directly or through the
 * answer to a popup. _bupdate carries the result of the comparison to the loading, where it also
 * decides whether the synopsis plays.
 */
#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/assets/PackageCache.h"
#include "engine/base/Text.h"
#include "engine/net/WebRequest.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Config.h"
#include "game/app/Platforms.h"
#include "game/app/SoundManager.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UICinematicPopup.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/title/PatchFile.h"
#include "game/ui/title/TitleUIManager.h"
#include "game/ui/title/UITitlePanel.h"

// Texts
constexpr int kMaintenance = 800;

using Record = FPatchSaveData::PATCHSAVETYPE;
static std::string Key(Record type, std::size_t package) {
  // The position is joined to the entry's name, so that each package has its own key: PACKAGE_NAME
  // and 3 give PACKAGE_NAME3.
  return std::string(NameOf(type)) + std::to_string(package);
}
// Each failure of the way: the player reads it, and a touch begins anew.
void TitleUIManager::ShowFailure(const std::string& text) {
  MessagePopup::OK(strConnectionTitle, text, strPopupBtn, Bound(this, &TitleUIManager::OnMsg_Exit));
}

// Which folder serves this version

Routine TitleUIManager::VersionInfoCheck(bool patchDownload) {
  _titleprogress = TITLEPROGRESS::VERSIONCHECK;
  const std::shared_ptr<WebRequest> request = Web::Get(strVersionJsonUrl);
  while (!request->done()) co_yield NextFrame();
  // Without patchDownload the answer is dropped: the folder stays as it is, and no further step
  // starts.
  if (!patchDownload) co_return;
  PatchFile file;
  // The error is tested first, so that Parse doesn't log the text of a failed request as
  // unreadable.
  if (!request->error().empty() || !file.Parse(request->text())) {
    ShowFailure(strConnectionText);
    co_return;
  }
  AppMgr& app = AppMgr::Instance();
  const std::string& version = AppMgr::Configuration().m_version;
  // The versions are compared as whole texts, and the first match wins. A version that the file
  // doesn't name is served from the live folder.
  if (version == file.Text("version-internal")) {
    app.PatchFolder = "/internal";
  } else if (version == file.Text("version-qa")) {
    app.PatchFolder = "/qa";
  } else if (version == file.Text("version-review")) {
    app.PatchFolder = "/review";
  } else {
    app.PatchFolder = "/live";
    app.IsLive = true;
  }
  Run(ServerInfoCheck());
}

// Whether the servers are open to it

Routine TitleUIManager::ServerInfoCheck() {
  _titleprogress = TITLEPROGRESS::LOADASSETBUNDLES;
  strServerJsonUrl = AppMgr::Configuration().GetPatchServerAddr() + AppMgr::Instance().PatchFolder + "/server.json";
  const std::shared_ptr<WebRequest> request = Web::Get(strServerJsonUrl);
  while (!request->done()) co_yield NextFrame();
  PatchFile file;
  if (!request->error().empty()) {
    ShowFailure(strConnectionText + "\n" + request->error());
    co_return;
  }
  if (!file.Parse(request->text())) {
    ShowFailure(strConnectionText);
    co_return;
  }
  // Has to come before the decisions below: they need Nocheckdid, and the way to the store needs
  // the addresses.
  TakeServerInfo(file);

  // Tests only for a difference: 1.2 on the server against 1.3 here counts as newer, too.
  const bool newer = file.Text("client-version") != AppMgr::Configuration().m_version;
  // The order sets the priority. A listed device passes even during maintenance. A required update
  // is told before maintenance, so the player can fetch it while the servers are closed. A
  // different version for which no update is asked can't go on and ends as a failure.
  if (AppMgr::Instance().Nocheckdid)
    Run(Update_Patch());
  else if (newer && file.Flag("client-update"))
    MessagePopup::OK(strConnectionTitle, GetClientVersionMessage(file), strPopupBtn,
                     Bound(this, &TitleUIManager::OnMsg_OpenAppStore));
  else if (!file.Flag("server"))
    ShowFailure(GetMaintenanceText(file));
  else if (newer)
    ShowFailure(strConnectionText);
  else
    Run(Update_Patch());
}

void TitleUIManager::TakeServerInfo(const PatchFile& file) {
  strUpdateAOS = file.Text("client-update-url-aos");
  strUpdateiOS = file.Text("client-update-url-ios");
  strUpdateSteam = file.Text("client-update-url-steam");
  strServerRelocateUpdateAOS = file.Text("client-serverrelocate-update-url-aos");
  strServerRelocateUpdateiOS = file.Text("client-serverrelocate-update-url-ios");
  bGoGlobalStore = file.Flag("go-global-store");

  AppMgr& app = AppMgr::Instance();
  app.Review = file.Flag("client-review");
  app.DisablePurchase = file.Flag("client-disable-purchase");
  app.DisableCreateNewUser = file.Flag("client-disable-create-newuser");
  app.DebugInfo = file.Flag("client-debuginfo");
  app.ServerAddr = file.Text("serveraddr");
  app.ServerPort = file.Whole("serverport");
  // Worked out anew on each pass, so a device that was taken off the list loses its pass with the
  // next check.
  app.Nocheckdid = IsNocheckdid(file);
}

std::string TitleUIManager::GetClientVersionMessage(const PatchFile& file) const {
  // The list holds a text for each language, in the order of eLANGUAGE. If it is too short or the
  // entry is empty, the game's own text 800 stands in.
  const std::string text = file.Text("client-version-message", +eLanguage);
  return text.empty() ? FLocalizeString::Instance().GetText(kMaintenance) : text;
}

std::string TitleUIManager::GetMaintenanceText(const PatchFile& file) const {
  std::string text = file.Text("maintenance-text", +eLanguage);
  // The type is added to the first text's number: type 2 gives text 802, and a missing type counts
  // as 0 and gives 800.
  if (text.empty()) text = FLocalizeString::Instance().GetText(kMaintenance + file.Whole("maintenance-type"));
  // The file's times are taken as UTC and shown in local time.
  auto local = [&](const char* key) { return GameSupport::GetLocalTimeByUTC0(file.Time(key)).Text(); };
  return FLocalizeString::Filled(text, {local("maintenance-starttime"), local("maintenance-endtime")});
}

bool TitleUIManager::IsNocheckdid(const PatchFile& file) {
  // An empty id must not match: Text gives an empty text for an empty entry, and such an entry
  // would let in each device without an id.
  const std::string device = Platforms::DeviceUniqueID();
  const int count = static_cast<int>(file.root()["nocheckdid"].size());
  for (int i = 0; i < count; ++i)
    if (!device.empty() && file.Text("nocheckdid", i) == device) return true;
  return false;
}

// Which packages changed

std::string TitleUIManager::GetPatchRootPath() {
  return AppMgr::Configuration().GetPatchServerAddr() + AppMgr::Instance().PatchFolder + "/aos/patch.json";
}

Routine TitleUIManager::Update_Patch() {
  _titleprogress = TITLEPROGRESS::LOADASSETBUNDLES;
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  // The two counters stand for the local files here; DownloadAssetBundles starts them afresh for
  // the packages of the manifest.
  MaxBundleCount = packages.GetLocalBundleCount();
  NowBundleCount = 0;
  _titlepanel->ShowLoadingBar();
  if (AppMgr::Configuration().m_resLoadType == eResLoadType::AssetBundle_Mix) {
    const std::function<void()> counted = Bound(this, [this] { ++NowBundleCount; });
    const RoutineHandle loading = packages.Run(packages.LoadAssetBundleFromFileAsync(counted));
    co_yield loading;
  }
  _titlepanel->HideLoadingBar();

  _titleprogress = TITLEPROGRESS::PATCH;
  // Tells a player with an earlier update from a new one. CompareWithServer needs it, and so does
  // the choice of the synopsis further down.
  const bool recorded = FPatchSaveData::IsPatchData();
  LocalPatchData.Init();
  LocalPatchData.LoadPatchData();
  // The chain may come here again after a failure, and CompareWithServer only appends; old entries
  // would stand twice.
  BundleNameList.clear();
  BundleVersionList.clear();
  BundleSizeList.clear();
  BundleNewNameList.clear();
  while (!PackageCache::Ready()) co_yield NextFrame();
  const std::shared_ptr<WebRequest> request = Web::Get(GetPatchRootPath());
  while (!request->done()) co_yield NextFrame();
  PatchFile manifest;
  if (!request->error().empty()) {
    ShowFailure(strConnectionText + "\n" + request->error());
    co_return;
  }
  if (!manifest.Parse(request->text())) {
    ShowFailure(strConnectionText);
    co_return;
  }
  ServerPatchData.Init();
  ServerPatchData.ParseJson(manifest.root());
  CompareWithServer(recorded);

  if (!_bupdate) {
    Run(LoadAssetBundles());
    co_return;
  }
  if (!Web::LocalFile(GetPatchRootPath()).empty()) {  // they lie here already: there is nothing to ask or to wait for
    // From here on the flag only steers the synopsis. TakeUpdate doesn't need it, since it finds
    // the changed packages by itself.
    _bupdate = !recorded;                             // a new player still sees the prologue
    TakeUpdate();
    co_return;
  }
  const std::string text = FLocalizeString::Filled(strDataCheckText, {GetSize(GetDownloadSize(), 1)});
  // This routine ends with the question; the chain goes on in the method that belongs to the
  // answer.
  MessagePopup::CYN(strConnectionTitle, text, strPopupConfirmBtn, strPopupCancelBtn,
                    Bound(this, &TitleUIManager::OnMsg_Update), Bound(this, &TitleUIManager::OnMsg_UpdateCancel));
  if (UIMessagePopup* popup = MessagePopup::GetMessagePopup()) popup->IgnoreBGBtn = true;  // "No" ends the start
}

void TitleUIManager::CompareWithServer(bool recorded) {
  const auto &stored = LocalPatchData.mPackageList, &offered = ServerPatchData.mPackageList;
  // The comparison goes by position and needs lists of the same length. With 10 packages stored
  // and 11 offered the loop is skipped, _bupdate is true and BundleNewNameList stays empty;
  // GetChangedPackages, which goes by name, still finds what is new.
  const bool comparable = recorded && stored.size() == offered.size();
  _bupdate = !comparable;
  for (std::size_t i = 0; comparable && i < offered.size(); ++i) {
    if (stored[i].mVersion == offered[i].mVersion) continue;
    _bupdate = true;
    BundleNewNameList.push_back(stored[i].mName);
  }

  AppMgr::Configuration().ClearAssetBundleName();
  AppMgr::Configuration().ClearListAssetBundleName();  // what it takes for all to be loaded
  // The lists take the order of the manifest. DownloadAssetBundles stores its entries by the same
  // positions, which the next comparison relies on.
  for (const FPatchSaveData::PackageSaveData& package : offered) {
    AppMgr::Configuration().AddAssetBundleName(package.mName);
    AppMgr::Configuration().AddListAssetBundleName(package.mName);
    BundleNameList.push_back(package.mName);
    BundleVersionList.push_back(package.mVersion);
    BundleSizeList.push_back(package.mSize);
  }
}

// Those that have to be downloaded.
std::vector<FPatchSaveData::PackageSaveData> TitleUIManager::GetChangedPackages() const {
  const auto& stored = LocalPatchData.mPackageList;
  auto changed = ServerPatchData.mPackageList;
  // Keeps a package if no stored one has its name or if the versions differ. With a 3 and b 5
  // stored, and a 3, b 6 and c 1 offered, b and c remain.
  std::erase_if(changed, [&stored](const FPatchSaveData::PackageSaveData& package) {
    const auto own = std::ranges::find(stored, package.mName, &FPatchSaveData::PackageSaveData::mName);
    return own != stored.end() && own->mVersion == package.mVersion;
  });
  return changed;
}

std::int64_t TitleUIManager::GetDownloadSize() const {
  std::int64_t size = 0;
  for (const FPatchSaveData::PackageSaveData& package : GetChangedPackages()) size += package.mSize;
  return size;
}

std::string TitleUIManager::GetSize(std::int64_t inSize, int pi) {
  static const char* const kUnits[] = {"Byte", "KB", "MB", "GB", "TB"};
  double size = static_cast<double>(inSize);
  std::size_t divisions = 0;
  // Divides before it tests, so KB is the smallest unit: 512 bytes give 0.5KB. 1,572,864 bytes
  // become 1536, then 1.5, which makes 1.5MB. Exactly 1,048,576 bytes stay 1024.0KB, because the
  // loop goes on only above 1024.
  do {
    size /= 1024;
    ++divisions;
  } while (size > 1024);
  const std::string unit = kUnits[divisions < std::size(kUnits) ? divisions : 0];
  // Outside 1 to 3 digits the number is rounded to a whole one, 2.7 to 3. Otherwise a pi of 1
  // makes the pattern {0:F1}.
  if (pi < 1 || pi > 3) return std::to_string(std::lrint(size)) + unit;
  return FLocalizeString::Filled("{0:F" + std::to_string(pi) + "}", {size}) + unit;
}

// The player's answers

void TitleUIManager::OnMsg_Update() {
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Title) PlaySound(0, false);
  TakeUpdate();
}

void TitleUIManager::TakeUpdate() {
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  for (const FPatchSaveData::PackageSaveData& package : GetChangedPackages()) {
    // Both the cached copy and the opened package go before the loading starts, so that neither is
    // taken for the new one. Unchanged packages keep theirs.
    packages.CachingClearWithAssetBundleName(package.mName);
    packages.RemoveAssetBundle(package.mName);  // an earlier try may have opened the old one
  }
  Run(LoadAssetBundles());
}

void TitleUIManager::OnMsg_UpdateCancel() {
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Title) PlaySound(0, false);
  // A refusal goes the way of a failure: after the message a touch starts the chain again, and the
  // question returns.
  ShowFailure(strRestartText);
}

void TitleUIManager::OnMsg_OpenAppStore() {
  // The title is made ready for a touch first, so a player who comes back from the store can start
  // again. Without an address nothing is opened.
  OnMsg_Exit();
  if (!strUpdateAOS.empty()) Device::Current().OpenAddress(strUpdateAOS);
}

// Loading

Routine TitleUIManager::LoadAssetBundles() {
  _titleprogress = TITLEPROGRESS::LOADASSETBUNDLES;
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  // An error left from an earlier try would end this one after the download and make OnEndSynopsis
  // take it for failed.
  packages.Error = false;
  if (_bupdate) {
    co_yield LoadSynopsis();
    PlaySynopsis();
    // Without a cut scene PlaySynopsis has already ended and cleared _bsynopsis, and there is
    // nothing to skip.
    if (_bsynopsis && _cinematicpopup) _cinematicpopup->BtnSkip->object().SwitchOn(true);
  }
  if (!packages.IsLoaded()) co_yield DownloadAssetBundles();
  HideUI("LoadTipPopup", false);
  // DownloadAssetBundles has already told the player. The manifest isn't saved, so the packages
  // that didn't arrive still count as changed.
  if (packages.Error) co_return;

  // The whole manifest becomes the record only now that the packages are there; the next start
  // compares against it.
  ServerPatchData.SavePatchData();
  const std::string missing = GameInfo::Instance().LoadTable();
  if (!missing.empty()) {
    _titlepanel->HideLoadingBar();
    co_return ShowFailure(strConnectionText + "\n" + missing);
  }
  SoundManager::Instance().LoadTable();
  // The texts set up at the start date from before the download, so they are read again from what
  // is there now.
  FLocalizeString::Instance().InitLocalize(static_cast<eLANGUAGE>(Preferences::GetInt("LANGUAGE")));
  // Set before the test below: if the synopsis still plays, OnEndSynopsis finds WAIT and shows the
  // touch prompt instead of the loading tips.
  _titleprogress = TITLEPROGRESS::WAIT;
  if (_bupdate && _bsynopsis) co_return;  // its end shows the way on
  _titlepanel->HideLoadingBar();
  ShowTouchToStart();
}

// What arrived is recorded at once, so that a broken update goes on where it ended.
Routine TitleUIManager::DownloadAssetBundles() {
  AssetBundleMgr& packages = AssetBundleMgr::Instance();
  const std::size_t count = BundleNameList.size();
  _titlepanel->ShowLoadingBar();
  MaxBundleCount = static_cast<int>(count);
  NowBundleCount = 0;
  // Written ahead of the entries, since CompareWithServer can only use a record that is as long as
  // the manifest.
  Preferences::SetInt(NameOf(Record::PACKAGECOUNT), MaxBundleCount);
  for (const std::string& name : BundleNewNameList) PackageCache::Forget(name);
  // Unchanged packages take their turn as well, so the counters run over the whole manifest and
  // not over the downloads alone.
  for (std::size_t i = 0; i < count; ++i) {
    const RoutineHandle loading =
        packages.Run(packages.DownloadAssetBundle(BundleNameList[i], BundleVersionList[i], false));
    co_yield loading;
    ++NowBundleCount;
    // Leaves before the entry is written: the failed package keeps its old version in the record
    // and is fetched again next time, while those before it are already recorded.
    if (packages.Error) {
      HideUI("LoadTipPopup", false);
      _titlepanel->HideLoadingBar();
      constexpr int kNoRoomForData = 935;
      ShowFailure(packages.NoRoom ? FLocalizeString::Instance().GetText(kNoRoomForData)
                                  : strConnectionText + "\nError Bundle " + BundleNameList[i]);
      co_return;
    }
    Preferences::SetText(Key(Record::PACKAGE_NAME, i), BundleNameList[i]);
    Preferences::SetInt(Key(Record::PACKAGE_VERSION, i), BundleVersionList[i]);
  }
}
