#pragma once
#include "game/net/connection/ProtocolData.h"
#include "game/ui/framework/FManager.h"

// The title's screens, and the way into the game: terms of use, updates, login.
class TitleUIManager : public FManager {
  CLASS(TitleUIManager, FManager)
 public:
  NESTED_ENUM(TITLEPROGRESS, std::int32_t, NONE, TERMSOFUSE, RESLOADTYPE, VERSIONCHECK, SERVERCHECK, PATCH,
              LOADASSETBUNDLES, WAIT)

  static TitleUIManager* Instance() { return s_instance.get(); }  // none outside the title

  // For the account's screens and the title panel.
  void OnClick_Progress();  // a touch that begins the way
  void OnClick_Start();     // a touch that logs in
  void OnMsg_Exit();        // back to where a touch begins the way
  void ShowTouchToStart();
  void ShowDisableCreateNewUserPopup(bool isConnect);  // new accounts are closed
  void OnNetLogin(int result, const PktMsgType* reply);
  void StartTutorialStage(int stageId);
  void DeleteLocalPatchData();
  bool IsUpdate() const { return _bupdate; }  // packages have to be loaded
  std::string StrAskRepatch;
  int NowBundleCount = 0, MaxBundleCount = 0;

  // The title's own sounds; 0 is that of buttons.
  void PlaySound(int i, bool loop);
  void StopSound(int i);
  void StopSoundAll();

  void OnCreated() override;
  void OnFirstFrame() override;

 private:
  static inline Ref<TitleUIManager> s_instance;
  bool _bupdate = false;
};
