#pragma once
#include <string>
#include <vector>

#include "game/data/FPatchSaveData.h"
#include "game/net/connection/ProtocolData.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/FManager.h"

class Director;
class PatchFile;
class SoundClip;
class SoundSource;
class UICinematicPopup;
class UITitlePanel;

// The title's screens, and the way into the game: terms of use, updates, login. Each step starts the next one; a
// failure tells the player and waits for a touch, which begins the way anew.
class TitleUIManager : public FManager {
  CLASS(TitleUIManager, FManager)
 public:
  NESTED_ENUM(TITLEPROGRESS, std::int32_t, NONE, TERMSOFUSE, RESLOADTYPE, VERSIONCHECK, SERVERCHECK, PATCH,
              LOADASSETBUNDLES, WAIT)

  static TitleUIManager* Instance() { return s_instance.get(); }  // none outside the title

  std::vector<Ref<SoundClip>> kAudioClipList;  // the title's own sounds; 0 is that of buttons

  // Texts that are needed while the packages aren't there yet.
  std::string StrAskRepatch;
  std::string strConnectionTitle, strConnectionText, strPopupBtn, strPopupConfirmBtn, strPopupCancelBtn;
  std::string strDataCheckText, strRestartText, strDownLoadText;

  // What the patch server says.
  eLANGUAGE eLanguage = eLANGUAGE::ENG;  // of its texts
  std::string strUpdateAOS, strUpdateiOS, strUpdateSteam;
  std::string strServerRelocateUpdateAOS, strServerRelocateUpdateiOS;
  bool bGoGlobalStore = false;
  std::string strVersionJsonUrl, strServerJsonUrl;
  FPatchSaveData LocalPatchData, ServerPatchData;
  std::vector<std::string> BundleNameList;  // these three side by side
  std::vector<int> BundleVersionList;
  std::vector<std::int64_t> BundleSizeList;
  std::vector<std::string> BundleNewNameList;  // the changed ones
  int NowBundleCount = 0, MaxBundleCount = 0;
  bool IsUpdate() const { return _bupdate; }  // packages have to be downloaded

  // Touches
  void OnClick_Progress();  // one that begins the way
  void OnClick_Start();     // one that logs in
  void OnMsg_Exit();        // back to where a touch begins the way
  void ShowTouchToStart();
  void ShowDisableCreateNewUserPopup(bool isConnect);  // new accounts are closed
  TITLEPROGRESS progress() const { return _titleprogress; }

  // After the login
  void OnNetLogin(int result, const PktMsgType* reply);
  void OnNetLogin_SERVER_RELOCATE();
  void OnNetStageStart(int result, const PktMsgType* reply);
  void StartTutorialStage(int stageId);

  // Updates
  Routine VersionInfoCheck(bool patchDownload);
  Routine ServerInfoCheck();
  Routine Update_Patch();
  Routine LoadAssetBundles();
  void OnMsg_Update();
  void OnMsg_UpdateCancel();
  void OnMsg_OpenAppStore();
  static std::string GetSize(std::int64_t inSize, int pi);  // "1.5MB"; pi: digits behind the point
  static std::string GetPatchRootPath();
  static void DeleteLocalPatchData() { FPatchSaveData::DeletePatchData(); }

  void PlaySound(int i, bool loop);
  void StopSound(int i);
  void StopSoundAll();

  // The cut scene that runs while packages are downloaded.
  Routine LoadSynopsis();
  void PlaySynopsis();
  void StopSynopsis();
  void OnEndSynopsis();

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnEscape() override;

 private:
  static inline Ref<TitleUIManager> s_instance;

  void ChooseLanguage();
  void ReadTexts();
  Routine BeforehandAssetBundles();
  Routine NextTermsofUse(bool bstart);
  Routine NextScene();
  void ListConfiguredPackages();

  void ShowFailure(const std::string& text);
  void TakeServerInfo(const PatchFile& file);
  std::string GetClientVersionMessage(const PatchFile& file) const;
  std::string GetMaintenanceText(const PatchFile& file) const;
  static bool IsNocheckdid(const PatchFile& file);
  void CompareWithServer(bool recorded);
  std::vector<FPatchSaveData::PackageSaveData> GetChangedPackages() const;
  std::int64_t GetDownloadSize() const;
  void TakeUpdate();
  Routine DownloadAssetBundles();
  void Enter();
  void ToNewStore();
  void LeaveAccount();

  bool bloadingscene = false;  // a touch that logs in is being handled
  Ref<UITitlePanel> _titlepanel;
  Ref<UICinematicPopup> _cinematicpopup;
  TITLEPROGRESS _titleprogress = TITLEPROGRESS::NONE;
  bool _bupdate = false;
  bool _bsynopsis = false, _bstopsynopsis = false;  // it plays; code stopped it
  std::vector<Ref<SoundSource>> _audiosourcelist;   // one for each clip, made when it is first played
  Ref<Director> _DirectorSynopsis;
};
DESCRIBE(TitleUIManager, kAudioClipList)

void PlayTitleSound(int i, bool loop = false);  // in the title alone
