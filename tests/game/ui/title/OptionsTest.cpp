/*
 * Works the option and key popups as a player would and checks three places: the popup, the live
 * settings, and the stored preferences. Most changes act at once but are stored only when the
 * popup closes, while a new window size must also be confirmed. Preferences and options are shared
 * by the whole process, so the fixture clears both before and after each test. Reads of
 * preferences use -1 as the default, which tells a missing entry from a stored 0.
 */
#include "engine/audio/SoundSource.h"
#include "engine/input/Input.h"
#include "engine/services/Preferences.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/app/SoundManager.h"
#include "game/data/FSaveData.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/title/UIOptionPopup.h"
#include "tests/support/ScreenStage.h"

namespace {

class OptionsTest : public ScreenStage {
 protected:
  // The preferences go first, so that nothing stored by another test can find its way into the
  // defaults set after them.
  OptionsTest() {
    Preferences::EraseAll();
    options.Init();
    if (AppMgr::Instance().CustomInput) AppMgr::Instance().CustomInput->InitPCKeyMapping();
  }
  ~OptionsTest() override {
    Preferences::EraseAll();
    options.Init();
  }
  UIOptionPopup* OpenOptions() { return Open<UIOptionPopup>("OptionPopup"); }
  // The key is held for a tenth of a second so that frames see it down, and the time after the
  // release lets a popup react.
  void Press(int key) {
    Input::InjectKey(key, true);
    Seconds(0.1f);
    Input::InjectKey(key, false);
    Seconds(0.4f);
  }
  FSaveData& options = FSaveData::Instance();
  BaseCustomInput& input = *AppMgr::Instance().CustomInput;
};

TEST_F(OptionsTest, WhatWasChangedIsKeptWhenItCloses) {
  UIOptionPopup* popup = OpenOptions();
  EXPECT_EQ(popup->kSoundBGMUnit->Value, 4);
  // Buttons count from 0. Tapping an unlit one fills the gauge up to and including it, so 7 gives
  // 8; tapping a lit one switches it off with those above, so 3 gives 3.
  Tap(popup->kSoundBGMUnit.get(), "OnClick_GaugeBtnBtn", 7);  // not lit yet
  EXPECT_EQ(popup->kSoundBGMUnit->Value, 8);
  Tap(popup->kSoundBGMUnit.get(), "OnClick_GaugeBtnBtn", 3);  // lit
  EXPECT_EQ(popup->kSoundBGMUnit->Value, 3);
  const auto* music = SoundManager::Instance().GetAudioSource(SoundManager::eSoundType::Primary);
  // The gauge has steps of a tenth, so a value of 3 is a volume of 0.3.
  EXPECT_FLOAT_EQ(music->volume, 0.3f);  // heard at once
  Tap(popup->kPCGraphicTab.get(), "OnClickTab", 0);
  Tap(popup->kAutoTargetingToggle.get(), "OnClickToggle", 0);
  // Nothing is stored while the popup is open.
  EXPECT_EQ(Preferences::GetInt("FSaveData_SoundBG", -1), -1);

  Tap(popup, "OnClick_BackBtn");
  Seconds(1);
  // A second object loads from the preferences; the shared one would show the new values even if
  // nothing had been saved.
  FSaveData again;
  again.LoadLocalData();
  EXPECT_EQ(again.SoundBG, 3);
  EXPECT_EQ(again.Graphic, 0);
  // One toggle stands for both settings, so both have to be off.
  EXPECT_FALSE(again.AutoTargeting || again.AutoTargetingSkill);

  popup = OpenOptions();
  EXPECT_EQ(popup->kSoundBGMUnit->Value, 3);
  Tap(popup, "OnClick_InitSet");
  EXPECT_EQ(popup->kSoundBGMUnit->Value, 4);
  EXPECT_EQ(popup->kPCGraphicTab->kSelectTab, 2);
}

TEST_F(OptionsTest, WhatWasChangedIsKeptWhenTheWindowClosesUnderIt) {
  UIOptionPopup* popup = OpenOptions();
  Tap(popup->kPCGraphicTab.get(), "OnClickTab", 0);
  // Called directly while the popup is still open, in place of the normal way out through the back
  // button.
  popup->OnQuitting();
  EXPECT_EQ(Preferences::GetInt("FSaveData_Graphic", -1), 0);
}

// Filling the tabs while opening must not count as a choice by the player. The popup is opened
// twice, since a value changed the first time would show up the second time.
TEST_F(OptionsTest, LookingAtTheOptionsChangesNone) {
  options.VLText = 2;
  options.VLAuto = options.Frame = 0;
  UIOptionPopup* popup = OpenOptions();
  EXPECT_EQ(popup->kVLTextTab->kSelectTab, 2);
  EXPECT_EQ(popup->kVLAutoTab->kSelectTab, 0);
  manager->HideUI("OptionPopup", false);
  popup = OpenOptions();
  EXPECT_EQ(options.VLText, 2);
  EXPECT_EQ(options.VLAuto, 0);
  EXPECT_EQ(options.Frame, 0);

  EXPECT_FALSE(input.InverseCameraXAxis || input.InverseCameraYAxis);
  Tap(popup->kPCCameraUpDownToggle.get(), "OnClickToggle", 1);
  EXPECT_TRUE(input.InverseCameraYAxis);
  // The stored number runs opposite to the setting: with the axis inverted it is 0.
  EXPECT_EQ(Preferences::GetInt("Camera.UpDownToggle", -1), 0);
}

TEST_F(OptionsTest, DevelopersHaveTheirPanelInTestModeOnly) {
  Config& config = *AppMgr::Instance().configData;
  // Of the four combinations only a debug build without network shows the panel.
  for (const bool network : {false, true})
    for (const bool debug : {false, true}) {
      config.m_Network = network;
      config.m_debugBuild = debug;
      UIOptionPopup* popup = OpenOptions();
      EXPECT_EQ(popup->kTestObj->Live(), !network && debug);
      manager->HideUI("OptionPopup", false);
    }
  // The configuration isn't reset by the fixture, so it is put back here.
  config.m_Network = config.m_debugBuild = false;
}

TEST_F(OptionsTest, AnotherWindowSizeIsTakenBackUnlessItIsConfirmed) {
  UIOptionPopup* popup = OpenOptions();
  const int width = Screen::Width();
  popup->kPCResolutionPopupList->Choose(4);
  EXPECT_EQ(Screen::Width(), 1600);
  EXPECT_TRUE(manager->IsActiveUI("MessageTimerPopup"));
  // Longer than the countdown of the question. Unanswered, it restores the old width and stores
  // nothing.
  Seconds(12);
  EXPECT_EQ(Screen::Width(), width);
  EXPECT_FALSE(Preferences::Has("Screen.width"));
  popup->kPCResolutionPopupList->Choose(4);  // the same once more
  Seconds(1);
  Tap(manager->GetUI("MessageTimerPopup"), "OnClickYes");
  // Waits past the countdown again, to show that the confirmed size is not taken back later.
  Seconds(12);
  EXPECT_EQ(Screen::Width(), 1600);
  EXPECT_EQ(Preferences::GetInt("Screen.height"), 900);
}

TEST_F(OptionsTest, KeysCanBeChangedAndSwapped) {
  // Opens the key list and taps the key of one row, after which the confirm popup waits for a key
  // press.
  auto waitFor = [this](int row) {
    auto* list = Open<FComponent>("KeySetupPopup")->object().Below<FList>();
    EXPECT_EQ(Hand::Tap(*list->ListItem()[row].mGameObject, "OnClick_KeyBtn"), "");
    Seconds(0.5f);
  };
  const auto key = [this](eKeyKind kind) { return input.GetKeyMapping(kind)->GetPCKey(); };
  constexpr int kDashRow = 6;
  waitFor(kDashRow);
  Press(Key::kEscape);
  EXPECT_TRUE(manager->IsActiveUI("KeyConfirmPopup"));  // can't be bound
  Press('x');
  EXPECT_FALSE(manager->IsActiveUI("KeyConfirmPopup"));
  EXPECT_EQ(key(eKeyKind::Dash), 'x');
  EXPECT_EQ(Preferences::GetInt("KeySetting_Dash"), 'x');

  waitFor(kDashRow);
  // A key in use isn't bound at once: the popup asks first, and No leaves both bindings alone.
  Press('q');  // that of the weapon's skill
  Tap(manager->GetUI("KeyConfirmPopup"), "OnClick_NoBtn");
  Seconds(0.5f);
  EXPECT_EQ(key(eKeyKind::Dash), 'x');
  waitFor(kDashRow);
  Press('q');
  Tap(manager->GetUI("KeyConfirmPopup"), "OnClick_YesBtn");
  EXPECT_EQ(key(eKeyKind::Dash), 'q');
  // Yes swaps the two, so the skill gets 'x', the former key of the dash, and no action is left
  // without a key.
  EXPECT_EQ(key(eKeyKind::WeaponSkill), 'x');
  Seconds(0.5f);
  Tap(manager->GetUI("KeySetupPopup"), "OnClick_InitSetBtn");
  EXPECT_EQ(key(eKeyKind::WeaponSkill), 'q');
}

}  // namespace
