#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "game/app/Singletons.h"

class BaseCustomInput;
class Config;
class Shader;
enum class eResLoadType : std::int32_t;

// Content that can be switched on and off; bits.
ENUM(eContentType, std::int32_t, NONE, SERVER_RELOCATE, STORE_EVENT, USER_WELCOME = 4, MAX = 2147483647)

// The application: it starts the game with its settings and its configuration, and changes the scenes.
class AppMgr : public MonoSingleton<AppMgr> {
  CLASS(AppMgr, MonoSingleton<AppMgr>)
 public:
  NESTED_ENUM(eSceneType, std::int32_t, None = -1, Title, Lobby, Stage, Training)
  NESTED_ENUM(eQualityLevel, std::int32_t, Low, Middle, High)
  NESTED_ENUM(eResPlatform, std::int32_t, ios, aos)

  Part<Config> configData;           // none when it is missing; "->" then reads the defaults
  Ref<BaseCustomInput> CustomInput;  // none for the service type Nintendo
  Ref<Shader> ShaderOutlineBlend;    // the characters' look with a blended outline,
  Ref<Shader> ShaderRim;             // and without
  float FieldOfViewRatio = 1;        // for screens narrower than 2:1
  bool IsLive = false;               // runs against the live patch server
  bool DisablePurchase = false;
  bool DisableCreateNewUser = false;
  eSceneType BeForeSceneType = eSceneType::None;  // before the last change
  eSceneType SceneType = eSceneType::None;
  int DeviceWidth = 0, DeviceHeight = 0;  // the screen at the start, before its resolution was changed
  bool Review = false;                    // a build that a store reviews
  bool WideScreen = false;                // at least 2.3:1
  bool DebugInfo = true;
  bool Nocheckdid = false;  // this device isn't checked for version and maintenance
  std::string ServerAddr;   // set by the title: in place of the configuration's
  int ServerPort = 0;
  std::string PatchFolder;
  eContentType ContentFlag = eContentType::NONE;

  static Config& Configuration();                    // its settings, or the defaults
  SceneLoad* Async() const { return async_.get(); }  // the load in progress, or none
  float LoadingShare() const;  // of it, as a bar shows it: it rises evenly until the scene is let in
  eResPlatform ResPlatform() const { return resPlatform_; }
  const std::string& GetLINE_KEY() const;

  // A second call while a scene is on its way is ignored. The new scene is shown after 3 seconds of game time at the
  // earliest.
  void LoadScene(eSceneType scene, std::string_view name);
  void SetSceneType(eSceneType scene);
  bool IsInGameScene() const { return SceneType == eSceneType::Stage || SceneType == eSceneType::Training; }
  void SubScene(std::string_view name);  // unloads it in the background

  void SetQualityLevel();  // the saved graphics level and frame rate
  void GetConfig();
  void GetConfigFontLoad();
  eResLoadType GetResLoadType() const;
  std::string GetAssetBundlePath(const std::string& name, eResLoadType from) const;
  std::string GetAssetBundleLocalPath(const std::string& name, eResLoadType from) const;
  std::string GetDataPath(const std::string& name, eResLoadType from) const;
  int GetAssetBundleCount() const;
  std::string GetAssetBundleName(int index) const;
  std::string GetServerAddr() const;
  int GetServerPort() const;

  void AddObject(Object* kept);  // removed when the run ends
  void Release();

  void InitContentFlag();
  void AddContentFlag(eContentType flag);
  void RemoveContentFlag(eContentType flag);
  void ClearContentFlag() { ContentFlag = eContentType::NONE; }
  void SetContentFlag(std::int64_t flags) { ContentFlag = static_cast<eContentType>(flags); }
  bool HasContentFlag(eContentType flag) const;

  void FB_SetLogAppEvent(bool on);
  void FB_SetAdvertiserID(bool on);
  void InitScreenResolution() {}

  void OnCreated() override;
  void OnFrame() override;
  void OnBackground(bool background) override;
  void OnQuitting() override;

 private:
  void FitViewToScreen();
  void InitScreen();
  void InitSocialNetwork();
  void InitCustomInput();
  Routine Load(std::string name, eSceneType scene);
  void EndLoad();
  void FitQualityToFrameRate(float framesPerSecond);

  std::vector<Ref<Object>> keptObjects_;
  std::shared_ptr<SceneLoad> async_;
  double loadingSince_ = 0;  // in game time
  bool loading_ = false;
  eResPlatform resPlatform_ = eResPlatform::ios;
  DateTime leftAt_;       // when the application went to the background
  float sampleTime_ = 0;  // of the frame-rate sample being taken
  int sampleFrames_ = 0, samples_ = 0;
  float sampledRates_ = 0;  // their sum
  int tooMuch_ = 3;         // the lowest level that was too slow in this run
};
