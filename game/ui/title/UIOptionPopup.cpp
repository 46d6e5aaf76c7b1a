/*
 * Fills tabs, toggles and gauges with the player's options and reads them back when the popup
 * closes. OnCreated binds the callbacks, InitComponent sets the controls from FSaveData and
 * Preferences, and Store writes the controls to FSaveData. Callbacks look at the SelectEvent to
 * tell the player's choice from a value set by code. Closing stores and then applies, while
 * quitting the game only stores. Camera directions and the window size take another way: they go
 * to Preferences as soon as they are chosen or confirmed.
 */
#include "game/ui/title/UIOptionPopup.h"

#include <algorithm>

#include "engine/render/Material.h"
#include "engine/render/Screen.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/CustomPCInput.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/FSaveData.h"
#include "game/ui/framework/MessageTimerPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyPlayer.h"
#include "game/ui/title/LocalPushNotificationManager.h"
#include "game/ui/title/UILanguageSeletePopup.h"

REGISTER_CLASS(UIOptionPopup)

enum Gauge { kMaster = 1, kMusic, kEffects, kVoices, kCamera };
constexpr char kWidth[] = "Screen.width", kHeight[] = "Screen.height", kFullScreen[] = "Screen.fullScreen";

static std::string SizeText(int width, int height) {
  return std::to_string(width) + "x" + std::to_string(height);
}

static bool IsPC() {
  return AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam;
}

void UIOptionPopup::OnCreated() {
  Base::OnCreated();
  FSaveData& saved = FSaveData::Instance();
  // The lambda refers to the field of FSaveData itself, not to the parameter, so it stays valid
  // after chooses returns. The PC tab and the mobile tab write to the same field.
  auto chooses = [this](int& option) {
    return Bound(this, [&option](int index, SelectEvent type) {
      if (type != SelectEvent::Enable) option = index;
      return true;
    });
  };
  for (const Part<FTab>& tab : {kPCGraphicTab, kMobileGraphicTab}) tab->EventCallBack = chooses(saved.Graphic);
  for (const Part<FTab>& tab : {kPCFrameTab, kMobileFrameTab}) tab->EventCallBack = chooses(saved.Frame);
  kVLTextTab->EventCallBack = Bound(this, &UIOptionPopup::OnVLTextTabSelect);
  kVLAutoTab->EventCallBack = Bound(this, [](int index, SelectEvent type) {
    if (type != SelectEvent::Code) FSaveData::Instance().VLAuto = index;
    return true;
  });
  // The pointer to member lets one callback serve both axes. Index 0 inverts the axis and index 1
  // is normal. Events other than a click change nothing.
  auto turns = [this](const char* key, bool BaseCustomInput::*inverse) {
    return Bound(this, [key, inverse](int index, SelectEvent type) {
      BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
      if (type != SelectEvent::Click || !input) return true;
      input->*inverse = index == 0;
      Preferences::SetInt(key, index);
      return true;
    });
  };
  kPCCameraUpDownToggle->EventCallBack = turns(CustomPCInput::kUpDown, &BaseCustomInput::InverseCameraYAxis);
  kPCCameraRightLeftToggle->EventCallBack = turns(CustomPCInput::kRightLeft, &BaseCustomInput::InverseCameraXAxis);
}

void UIOptionPopup::OnDisabled() {
  Base::OnDisabled();
  // InitPC sets the callback again.
  kPCResolutionPopupList->onChanged.Clear();
}

void UIOptionPopup::OnQuitting() {
  // A popup that is already closing has stored its options in OnClickClose.
  if (Live() && !bClose()) Store();
  Base::OnQuitting();
}

// ---- What the player finds

static void Show(const Part<FToggle>& toggle, bool on) {
  // Index 0 is on, and Store reads it back in the same way.
  toggle->SetToggle(on ? 0 : 1, SelectEvent::Code);
}

void UIOptionPopup::InitComponent() {
  const AppMgr& app = AppMgr::Instance();
  FSaveData& saved = FSaveData::Instance();
  for (const Part<SceneObject>& part : kPCList) part->SwitchOn(IsPC());
  for (const Part<SceneObject>& part : kMobileList) part->SwitchOn(!IsPC());

  constexpr int kBest = 2;
  // Without a stored choice the player gets kBest.
  saved.Graphic = Preferences::GetInt("FSaveData_Graphic", kBest);
  for (const Part<FTab>& tab : {kPCGraphicTab, kMobileGraphicTab}) tab->SetTab(saved.Graphic, SelectEvent::Code);
  for (const Part<FTab>& tab : {kPCFrameTab, kMobileFrameTab}) tab->SetTab(saved.Frame, SelectEvent::Code);
  kVLTextTab->SetTab(saved.VLText, SelectEvent::Code);
  kVLAutoTab->SetTab(saved.VLAuto, SelectEvent::Code);

  // The last argument comes back in OnClickGauge when a segment is clicked. Setting up is no
  // click, so no sample is played here.
  kSoundMasterUnit->InitUIGaugeBtnUnit(1187, saved.SoundMaster, kMaster);
  kSoundBGMUnit->InitUIGaugeBtnUnit(1188, saved.SoundBG, kMusic);
  kSoundSEUnit->InitUIGaugeBtnUnit(1189, saved.SoundSE, kEffects);
  kSoundVoiceUnit->InitUIGaugeBtnUnit(1190, saved.SoundVoice, kVoices);
  kPCCameraSenseUnit->InitUIGaugeBtnUnit(1172, saved.Sensitivity, kCamera);

  Show(kPushAllToggle, saved.bPushAll);
  Show(kPushEventToggle, saved.bPushEvent);
  Show(kPushAPToggle, saved.bPushAP);
  Show(kPushNightToggle, saved.bPushNigth);
  Show(kAutoTargetingToggle, saved.AutoTargeting);
  kTestObj->SwitchOn(!app.configData->m_Network && app.configData->m_debugBuild);
  if (IsPC()) InitPC();
}

void UIOptionPopup::InitPC() {
  static constexpr int kSizes[][2] = {{800, 450},   {1024, 576},  {1200, 675},  {1280, 720},  {1600, 900}, {1920, 1080},
                                      {2048, 1152}, {2560, 1440}, {3440, 1935}, {3840, 2160}, {4096, 2340}};
  const int fullScreen = Preferences::GetInt(kFullScreen);
  kPCFullScreenToggle->SetToggle(fullScreen, SelectEvent::Code);
  kPCResolutionPopupDimmed->SwitchOn(fullScreen != 0);

  constexpr int kNormal = 1;  // a new player's camera must not turn round because she looks at the options
  // Sent as a click because the callback ignores other events; this way the stored direction
  // reaches the input as well as the toggle.
  kPCCameraUpDownToggle->SetToggle(Preferences::GetInt(CustomPCInput::kUpDown, kNormal), SelectEvent::Click);
  kPCCameraRightLeftToggle->SetToggle(Preferences::GetInt(CustomPCInput::kRightLeft, kNormal), SelectEvent::Click);

  // The callback stays off while the list is filled and a size is chosen, so that opening the
  // options cannot resize the window.
  kPCResolutionPopupList->onChanged.Clear();
  kPCResolutionPopupList->Clear();
  // The width goes in the upper 16 bits and the height in the lower: 1920x1080 becomes 1920 *
  // 65536 + 1080 = 125830200. OnSetPCScreenResolution takes it apart again.
  for (const auto& [width, height] : kSizes) kPCResolutionPopupList->Add(SizeText(width, height), width << 16 | height);
  ShowResolution(Screen::WindowWidth(), Screen::WindowHeight());  // the player may have drawn it to any other size
  kPCResolutionPopupList->onChanged.Set(Bound(this, &UIOptionPopup::OnSetPCScreenResolution));
}

bool UIOptionPopup::OnVLTextTabSelect(int index, SelectEvent type) {
  static constexpr float kSecondsPerLetter[] = {0.15f, 0.05f, 0.01f};
  constexpr int kAtOnce = 3, kSample = 1367;
  // Opening the popup must not start the sample text.
  if (type == SelectEvent::Code) return true;
  FSaveData::Instance().VLText = index;
  kVLTestLabel->EndScroll();
  if (index < 0 || index > kAtOnce) return true;
  // Indices 0 to 2 write the sample letter by letter, so 20 letters take about 3 seconds at index
  // 0 and 0.2 at index 2. Index 3 shows it whole.
  if (index < kAtOnce) kVLTestLabel->kCharSpeed = kSecondsPerLetter[index];
  kVLTestLabel->SetText(Text(kSample), index < kAtOnce);
  return true;
}

// ---- Heard and felt at once

void UIOptionPopup::OnClickGauge(int gaugeType) {
  constexpr int kSampleEffect = 25, kSampleVoice = 26;
  SoundManager& sounds = SoundManager::Instance();
  auto volume = [this](const Part<UIGaugeBtnUnit>& channel) {
    // Master 8 and channel 5 give 8 * 5 * 0.01 = 0.4; both at 10 give 1.
    return static_cast<float>(kSoundMasterUnit->Value * channel->Value) * 0.01f;
  };
  switch (gaugeType) {
    // The master is heard through the music; effects and voices take it into account when their
    // own gauge is clicked.
    case kMaster:
    case kMusic:
      return sounds.SetBgmVolme(volume(kSoundBGMUnit));
    case kEffects:
      sounds.PlaySnd(SoundManager::eSoundType::FX, kSampleEffect, volume(kSoundSEUnit));
      break;
    case kVoices:
      sounds.PlayVoice(kSampleVoice, volume(kSoundVoiceUnit));
      break;
    case kCamera: {
      constexpr float kLeast = 1, kMost = 15;
      // A gauge at 5 gives 1 + 14 * 0.5 = 8. From 10 upwards the share stays 1 and the sensitivity
      // 15.
      const float share = std::min(static_cast<float>(kPCCameraSenseUnit->Value) * 0.1f, 1.0f);
      if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get())
        input->SetSensitivity(kLeast + (kMost - kLeast) * share);
      break;
    }
    default:
      break;
  }
}

// ---- Kept

void UIOptionPopup::OnClickClose() {
  if (bClose()) return;
  // Must come before Apply, which takes the sensitivity and the graphic level from FSaveData.
  Store();
  Apply();
  Base::OnClickClose();
}

void UIOptionPopup::Store() {
  FSaveData& saved = FSaveData::Instance();
  // Both twins were set on opening, but the player sees and changes only the one of this edition.
  saved.Graphic = (IsPC() ? kPCGraphicTab : kMobileGraphicTab)->kSelectTab;
  saved.Frame = (IsPC() ? kPCFrameTab : kMobileFrameTab)->kSelectTab;
  saved.SoundMaster = kSoundMasterUnit->Value;
  saved.SoundBG = kSoundBGMUnit->Value;
  saved.SoundSE = kSoundSEUnit->Value;
  saved.SoundVoice = kSoundVoiceUnit->Value;
  saved.VLText = kVLTextTab->kSelectTab;
  saved.VLAuto = kVLAutoTab->kSelectTab;
  saved.Sensitivity = kPCCameraSenseUnit->Value;
  saved.bPushAll = kPushAllToggle->kSelect == 0;
  saved.bPushEvent = kPushEventToggle->kSelect == 0;
  saved.bPushAP = kPushAPToggle->kSelect == 0;
  saved.bPushNigth = kPushNightToggle->kSelect == 0;
  // One toggle decides both kinds of targeting.
  saved.AutoTargeting = saved.AutoTargetingSkill = kAutoTargetingToggle->kSelect == 0;
  saved.SaveLocalData();
}

void UIOptionPopup::Apply() {
  const FSaveData& saved = FSaveData::Instance();
  LocalPushNotificationManager::Instance().ChooseTopics();
  AppMgr::Instance().SetQualityLevel();
  SoundManager::Instance().SetDefaultVolumes();
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->SetSensitivity(saved.GetSensitivity());
  ShowLobbyPlayer();
}

void UIOptionPopup::ShowLobbyPlayer() {
  LobbyPlayer* player = Lobby::HasInstance() ? Lobby::Instance().LobbyPlayer.get() : nullptr;
  if (!player) return;
  const AppMgr& app = AppMgr::Instance();
  // From level 2 upwards the player has a shadow, and the two shaders are passed in the opposite
  // order.
  const bool fine = FSaveData::Instance().Graphic >= 2;
  Shader *blended = app.ShaderOutlineBlend.get(), *plain = app.ShaderRim.get();
  player->aniEvent()->ChangeShader(fine ? plain : blended, fine ? blended : plain);
  player->ShowShadow(fine);
}

void UIOptionPopup::OnClick_InitSet() {
  FSaveData& saved = FSaveData::Instance();
  saved.Init();
  saved.SaveLocalData();
  // Written before InitComponent, because on PC it reads them back and passes them to the input,
  // which ends an inversion at once.
  for (const char* key : {CustomPCInput::kUpDown, CustomPCInput::kRightLeft}) Preferences::SetInt(key, 1);
  // Only the controls show the reset volumes and sensitivity for now; they take effect in Apply,
  // when the popup closes.
  InitComponent();
  Renewal(true);
}

// ---- The window

static void SetResolution(int width, int height) {
  Screen::SetResolution(width, height, false);
  Utility::RefreshUIAnchor();
}

void UIOptionPopup::ShowResolution(int width, int height) {
  PopupChoice& sizes = *kPCResolutionPopupList;
  // A size that is not in the list gives an index equal to the number of items, which is no entry.
  // The label is therefore written separately and can show a size such as 1000x700.
  const auto shown = std::ranges::find(sizes.items, width << 16 | height, &PopupChoice::Item::data);
  sizes.Choose(static_cast<int>(shown - sizes.items.begin()), false);
  FLocalizeString::SetLabel(sizes.label, SizeText(width, height));
}

void UIOptionPopup::OnSetPCScreenResolution() {
  constexpr int kKeepIt = 3196;
  // While a size waits to be confirmed no other is accepted; otherwise the unconfirmed one would
  // be taken for the old size to go back to.
  if (Preferences::GetInt(kFullScreen) == 1 || (_manager && _manager->IsActiveUI("MessageTimerPopup"))) return;
  const int size = kPCResolutionPopupList->CurrentData(), width = size >> 16, height = size & 0xFFFF;
  const int oldWidth = Screen::WindowWidth(), oldHeight = Screen::WindowHeight();
  SetResolution(width, height);
  // Holds only numbers and does not need the popup, unlike restore, which uses its list and is
  // therefore bound to it. The new size is already on screen, but reaches Preferences only here.
  auto keep = [width, height] {
    Preferences::SetInt(kWidth, width);
    Preferences::SetInt(kHeight, height);
  };
  auto restore = Bound(this, [this, oldWidth, oldHeight] {
    SetResolution(oldWidth, oldHeight);
    ShowResolution(oldWidth, oldHeight);
  });
  MessageTimerPopup::YN(eTEXTID::TITLE_NOTICE, kKeepIt, keep, restore, MesssageTimerPopupTime);
}

// ---- Other screens

void UIOptionPopup::OnClick_Kor() {
  // Changes and saves the language without opening the language popup, so the request that popup
  // sends on closing is not made.
  UILanguageSeletePopup::ChangeLanguage(eLANGUAGE::KOR);
}
void UIOptionPopup::OnClick_Jpn() {
  UILanguageSeletePopup::ChangeLanguage(eLANGUAGE::JPN);
}
void UIOptionPopup::OnClick_PCKeyMouseBtn() {
  if (_manager) _manager->ShowUI("KeySetupPopup", true);
}
void UIOptionPopup::OnClick_PCGamePadBtn() {
  if (_manager) _manager->ShowUI("GamePadPopup", true);
}
