/*
 * Sets the application up when it is created, then follows it through scene changes, frame-rate
 * samples and trips to the background. The configuration decides the services, the input and the
 * addresses, so it is loaded before the steps that read it. LoadScene starts a routine and a timer
 * that work on the same load: the timer lets the scene in, the routine waits for that and then
 * switches the scene type. During the tutorial, measured frame rates can change the saved graphics
 * level, which SetQualityLevel then applies.
 */
#include "game/app/AppMgr.h"

#include <algorithm>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/PackageCache.h"
#include "engine/audio/SoundClip.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/services/Application.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/services/Services.h"
#include "engine/ui/Font.h"
#include "game/app/Config.h"
#include "game/app/CustomMobileInput.h"
#include "game/app/CustomPCInput.h"
#include "game/app/Layers.h"
#include "game/app/Platforms.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/FSaveData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/FSequenceController.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"

REGISTER_CLASS(AppMgr)

Config& AppMgr::Configuration() {
  return *Instance().configData;
}

void AppMgr::OnCreated() {
  KeepAcrossScenes();
  Preferences::Erase("INITUUID");
  PackageCache::Compress(false);
  Application::SetGoOnWhenHidden(true);
  SetQualityLevel();
  Application::SetNeverSleep(true);
  Input::SetMultiTouch(true);
  SetUpLayerTable();
  InitScreen();
  // The steps from here on read configData. If it is missing, GetConfig ends the run, and the
  // remaining lines work with the defaults.
  GetConfig();
  InitSocialNetwork();
  resPlatform_ = configData->ResLoadPlatformType;
  IsLive = false;
  Platforms::Factory::CreateStart(Platforms::Kind::_MAX_);
  InitCustomInput();
  ShaderOutlineBlend = Shader::Named("Character/Outline Rim Blend");
  ShaderRim = Shader::Named("Character/Outline Rim");
  InitContentFlag();
}

void AppMgr::FitViewToScreen() {
  const float aspect = Screen::Aspect();
  // A 4:3 screen gets 1.33 and a 16:9 one gets 1. Upright screens count as square, which limits
  // the ratio to 1.78.
  FieldOfViewRatio = aspect < 2 ? 1.7777778f / std::max(aspect, 1.0f) : 1;
  WideScreen = aspect >= 2.3f;
}

void AppMgr::InitScreen() {
  DeviceWidth = Screen::Width();
  DeviceHeight = Screen::Height();
  FitViewToScreen();
  const float width = static_cast<float>(DeviceWidth), height = static_cast<float>(DeviceHeight);

  // Screens are laid out for a width of 1280. A window keeps the size that the player gave it.
  const PlatformKind platform = Device::Current().platform;
  const bool phone = platform == PlatformKind::Android || platform == PlatformKind::IPhone;
  // The height follows the screen's own proportions: 2560 by 1440 becomes 1280 by 720.
  if (platform != PlatformKind::WindowsPlayer && !Engine::Current().settings().fitsWindow)
    Screen::SetResolution(1280, static_cast<int>(height / width * 1280), phone || Screen::FullScreen());
  // The view depends on the proportions, which a resize can change at any time after the start.
  Screen::WhenResized(this, [this] { FitViewToScreen(); });
  Utility::SEC_PER_FRAME = 1 / static_cast<float>(Application::FrameRate());
}

void AppMgr::InitSocialNetwork() {
  // OnBackground calls this again on each return to a scene past the title, so it must bear
  // repeating.
  if (configData->m_ServiceType != Config::eServiceType::Global) return;
  Services::Current().signIn->ActivateApp();
  FB_SetLogAppEvent(true);
  FB_SetAdvertiserID(true);
}

void AppMgr::InitCustomInput() {
  bool cursor = configData->m_ServiceType == Config::eServiceType::Steam;
  // Leaves CustomInput empty, so its users have to check for that.
  if (configData->m_ServiceType == Config::eServiceType::Nintendo) return;
  if (cursor)
    CustomInput = object().Attach<CustomPCInput>();
  else
    CustomInput = object().Attach<CustomMobileInput>();
  CustomInput->Init(cursor);
}

void AppMgr::SetQualityLevel() {
  bool saved = Preferences::Has("FSaveData_Graphic");
  int quality = saved ? Preferences::GetInt("FSaveData_Graphic") : +eQualityLevel::High;
  Application::SetQuality(quality);
  // Saved frame levels 0, 1 and 2 give 30, 45 and 60 frames per second; without saved options it
  // is 60.
  Application::SetFrameRate(saved ? 15 * Preferences::GetInt("FSaveData_Frame") + 30 : 60);
  // Post-processing belongs to the High level alone, and only the lobby's camera has to be told
  // here.
  if (SceneType != eSceneType::Lobby || !Lobby::HasInstance()) return;
  if (LobbyCamera* camera = Lobby::Instance().lobbyCamera.get()) camera->EnablePostProcess(quality > 1);
}

void AppMgr::OnFrame() {
  if (SceneType == eSceneType::None || SceneType == eSceneType::Title) return;
  // Real time, because a slowed or paused game would otherwise distort the rate.
  sampleTime_ += Clock::RealFrameTime();
  ++sampleFrames_;
  if (sampleTime_ < 1) return;
  // A sample covers at least one second: 45 frames in 1.02 seconds count as about 44. Outside the
  // tutorial it is thrown away, so the player's own choice of level stands.
  if (SceneType == eSceneType::Stage && GameSupport::IsInGameTutorial())
    FitQualityToFrameRate(static_cast<float>(sampleFrames_) / sampleTime_);
  sampleTime_ = 0;
  sampleFrames_ = 0;
}

// Takes the level that the machine can show, by the average of five samples.
void AppMgr::FitQualityToFrameRate(float framesPerSecond) {
  constexpr int kSamples = 5;
  sampledRates_ += framesPerSecond;
  if (++samples_ < kSamples) return;
  float average = sampledRates_ / kSamples;
  samples_ = 0;
  sampledRates_ = 0;
  FSaveData& options = FSaveData::Instance();
  // Five samples of 22, 25, 24, 23 and 26 average 24, which means level 1.
  int level = average <= 20 ? 0 : average <= 40 ? 1 : 2;
  // At the lowest level 30 frames are all there can be. That mustn't bring back what was too much before.
  if (level < options.Graphic) tooMuch_ = options.Graphic;
  // Going from level 2 to 1 sets tooMuch_ to 2, so level 2 isn't tried again in this run, while a
  // later rise from 0 to 1 is still allowed. Above 55 the current level is left as it is.
  if (average > 55 || level == options.Graphic || level >= tooMuch_) return;
  options.Graphic = options.Frame = level;
  // Both values have to be saved first, because SetQualityLevel reads them from the preferences
  // and not from the options.
  Preferences::SetInt("FSaveData_Graphic", level);
  Preferences::SetInt("FSaveData_Frame", level);
  SetQualityLevel();
}

constexpr float kShortestLoad = 3;  // seconds

void AppMgr::LoadScene(eSceneType scene, std::string_view name) {
  if (loading_) return;
  SoundManager::Instance().Release();
  EffectManager::Instance().Release();
  Clock::SetScale(1);  // a paused battle would hold the load up
  loading_ = true;
  // The timer lets the scene in however quickly its data was read; a slower load simply goes on
  // after that.
  Later("EndLoad", kShortestLoad, &AppMgr::EndLoad);
  // The routine gets its own copy of the name, as the caller's text may be gone before the routine
  // ends.
  Run(Load(std::string(name), scene));
}

Routine AppMgr::Load(std::string name, eSceneType scene) {
  async_ = Scenes::Open(name, true);
  loadingSince_ = Clock::GameTime();
  while (!async_->done()) co_yield NextFrame();
  Clock::SetScale(1);  // the old scene may have slowed it until its end

  // They still see the type of the scene that was left.
  std::vector<Ref<FSequenceController>> controllers;
  // The list is complete before the first Prepare runs, and each entry is checked again before its
  // turn, since an earlier one may have removed it.
  for (FSequenceController* controller : Scenes::FindAll<FSequenceController>()) controllers.emplace_back(controller);
  for (const Ref<FSequenceController>& controller : controllers)
    if (controller) controller->Prepare();
  async_.reset();
  SetSceneType(scene);
  // From here LoadScene accepts the next scene, even though the clean-up below takes two more
  // frames.
  loading_ = false;

  // What only the old scene used. What that had used in its turn is free a frame later.
  for (int pass = 0; pass < 2; ++pass) {
    co_yield NextFrame();
    DropUnusedAssets();
  }
}

float AppMgr::LoadingShare() const {
  if (!async_) return 1;
  // The smaller share counts: with 0.9 of the data read after 1.5 of the 3 seconds, the bar shows
  // 0.5.
  return std::min(async_->progress(), static_cast<float>(Clock::GameTime() - loadingSince_) / kShortestLoad);
}

void AppMgr::EndLoad() {
  if (async_) async_->Release();
}

void AppMgr::SetSceneType(eSceneType scene) {
  // Setting the same type twice makes both fields equal and loses the scene before it.
  BeForeSceneType = SceneType;
  SceneType = scene;
}

void AppMgr::SubScene(std::string_view name) {
  Scenes::Close(name);
}

void AppMgr::OnBackground(bool background) {
  if (background) {
    leftAt_ = DateTime::Now();  // in the title too: the lobby may open meanwhile
    return;
  }
  if (SceneType == eSceneType::None || SceneType == eSceneType::Title) return;
  InitSocialNetwork();
  if (!configData) GetConfig();
  DateTime now = DateTime::Now();
  // With a wait time of 60, an absence of 59 seconds has no effect and one of 60 brings up the
  // message. Without a network there is no connection to lose.
  if (!configData->m_Network || (now - leftAt_).TotalSeconds() < configData->DisconnectWaitTime) return;
  // A second return without a new departure counts from now and doesn't show the message again.
  leftAt_ = now;
  constexpr int kAwayTooLong = 3149;
  auto toTitle = [] {
    // A battle may have been paused or slowed when the player left, and the title must run at
    // normal speed.
    Clock::SetScale(1);
    GameInfo::Instance().OnMsg_ToTitle();
  };
  MessagePopup::OK(eTEXTID::TITLE_NOTICE, kAwayTooLong, toTitle, false, false);
}

void AppMgr::GetConfig() {
  configData = ResourceMgr::Instance().LoadResourceFromCache<Config>("System/Config");
  if (configData) return;
  LogError("the configuration System/Config is missing from the built-in assets, or damaged: the game can't run");
  Engine::Current().EndRun();
}

void AppMgr::GetConfigFontLoad() {
  if (!configData) GetConfig();
  auto font = [](const char* path) { return ResourceMgr::Instance().LoadFromAssetBundle<Font>("font", path); };
  Ref<Font> korean = font("font/KOR.ttf"), japanese = font("font/JPN.ttf"), chinese = font("font/CHT.ttf");
  std::vector<Ref<Font>>& fonts = configData->m_listLocalizeFont;
  // Japanese is the fallback for each language not set below. The language's value is the index,
  // so the values must lie between 0 and the count less one.
  fonts.assign(Members<eLANGUAGE>().size(), japanese);
  fonts[+eLANGUAGE::KOR] = korean;
  fonts[+eLANGUAGE::CHS] = chinese;
  fonts[+eLANGUAGE::CHT] = chinese;
}

eResLoadType AppMgr::GetResLoadType() const {
  return configData->m_resLoadType;
}

std::string AppMgr::GetAssetBundlePath(const std::string& name, eResLoadType from) const {
  switch (from) {
    case eResLoadType::AssetBundle_Server:
      // PatchFolder has to be set before this is asked for, or the address lacks that step.
      return configData->GetPatchServerAddr() + PatchFolder + "/aos/" + name;
    case eResLoadType::AssetBundle_Local:
      return "jar:file://" + PackageFolder() + "!/assets/AssetBundles/aos/" + name;
    case eResLoadType::Folder:
      return {};
    default:
      return name;
  }
}

std::string AppMgr::GetAssetBundleLocalPath(const std::string& name, eResLoadType from) const {
  return GetAssetBundlePath(name, from);
}

// Unlike packages, data files have a path in the folder case too, and an unknown source gives an
// empty path instead of the bare name.
std::string AppMgr::GetDataPath(const std::string& name, eResLoadType from) const {
  switch (from) {
    case eResLoadType::AssetBundle_Server:
      return GetAssetBundlePath(name, from);
    case eResLoadType::AssetBundle_Local:
      return "jar:file://" + PackageFolder() + "!/assets/" + name;
    case eResLoadType::Folder:
      return PackageFolder() + "/StreamingAssets/" + name;
    default:
      return {};
  }
}

int AppMgr::GetAssetBundleCount() const {
  return static_cast<int>(configData->m_listAssetBundleName.size());
}

std::string AppMgr::GetAssetBundleName(int index) const {
  return index < 0 || index >= GetAssetBundleCount() ? std::string() : configData->m_listAssetBundleName[index];
}

std::string AppMgr::GetServerAddr() const {
  // ServerAddr decides for the port as well: a ServerPort set without an address is ignored.
  return ServerAddr.empty() ? configData->GetSelSvrTypeAddr() : ServerAddr;
}

int AppMgr::GetServerPort() const {
  return ServerAddr.empty() ? configData->GetSelSvrTypePort() : ServerPort;
}

const std::string& AppMgr::GetLINE_KEY() const {
  // Static, because the caller receives a reference that must outlive the call.
  static const std::string japan = "line-japan", global = "line-global";
  return configData->m_ServiceType == Config::eServiceType::Global ? global : japan;
}

void AppMgr::InitContentFlag() {
  AddContentFlag(eContentType::SERVER_RELOCATE);
  AddContentFlag(eContentType::STORE_EVENT);
}
void AppMgr::AddContentFlag(eContentType flag) {
  // The plus turns the enum into its number, so bits can be joined: 1 and 2 make 3.
  ContentFlag = static_cast<eContentType>(+ContentFlag | +flag);
}
void AppMgr::RemoveContentFlag(eContentType flag) {
  ContentFlag = static_cast<eContentType>(+ContentFlag & ~+flag);
}
bool AppMgr::HasContentFlag(eContentType flag) const {
  // Each bit asked for must be set. With 3 stored, 2 is present and 4 is not; NONE always counts
  // as present.
  return (+ContentFlag & +flag) == +flag;
}

void AppMgr::FB_SetLogAppEvent(bool on) {
  Services::Current().signIn->logsAppEvents = on;
}
void AppMgr::FB_SetAdvertiserID(bool on) {
  Services::Current().signIn->collectsAdvertiserId = on;
}

void AppMgr::AddObject(Object* kept) {
  keptObjects_.emplace_back(kept);
}

// The engine itself removes all the rest when the run ends.
void AppMgr::Release() {
  // Taken out first, so that an object which calls AddObject or Release while it is being removed
  // can't disturb the loop.
  std::vector<Ref<Object>> kept = std::move(keptObjects_);
  keptObjects_.clear();
  for (const Ref<Object>& object : kept) RemoveNow(object.get());
}

void AppMgr::OnQuitting() {
  Release();
  Base::OnQuitting();
}
