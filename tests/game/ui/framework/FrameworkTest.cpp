/*
 * Checks the shared pieces from which screens are built: texts and their languages, labels,
 * scrolling text, drop-down lists, timers, screen values and banners. Several of them are
 * singletons whose state carries over from step to step, so a test first chooses a language,
 * releases the texts or clears the values it depends on. Time moves on through engine.Frame or
 * Seconds, and the results are then read from labels, counters and indices.
 */
#include <gtest/gtest.h>

#include "engine/scene/Clock.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Font.h"
#include "game/app/Config.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/BannerUIManager.h"
#include "game/ui/framework/FDropDown.h"
#include "game/ui/framework/FGlobalTimer.h"
#include "game/ui/framework/FLabelTextShow.h"
#include "game/ui/framework/FLocalizeText.h"
#include "tests/support/ScreenStage.h"

namespace {

using FrameworkTest = ScreenStage;

TEST_F(FrameworkTest, TheLanguageIsTheStoredOneOrTheDevices) {
  struct {
    SystemLanguage device;
    Config::eServiceType service;
    eLANGUAGE expected;
  } const cases[] = {
      {SystemLanguage::Korean, Config::eServiceType::Global, eLANGUAGE::KOR},
      {SystemLanguage::Chinese, Config::eServiceType::Global, eLANGUAGE::CHT},
      {SystemLanguage::SimplifiedChinese, Config::eServiceType::Global, eLANGUAGE::CHS},
      {SystemLanguage::Other, Config::eServiceType::Global, eLANGUAGE::ENG},
      {SystemLanguage::Other, Config::eServiceType::Japan, eLANGUAGE::JPN},
  };
  Ref<Config> config = AppMgr::Instance().configData.get();
  // The language is picked when the singleton is built, so each case sets device and service first
  // and then releases the old instance. The stored value is erased as well, because the one
  // written by the case before would win otherwise.
  for (const auto& one : cases) {
    Preferences::Erase("LANGUAGE");
    Device::Current().language = one.device;
    config->m_ServiceType = one.service;
    FLocalizeString::Instance().Release();
    FLocalizeString::Instance();
    EXPECT_EQ(FLocalizeString::Language, one.expected);
    EXPECT_EQ(Preferences::GetInt("LANGUAGE", -1), +one.expected);
  }
  // The last case left an unknown device language and the Japanese service, which gave JPN. The
  // stored 3 has to win over both.
  Preferences::SetInt("LANGUAGE", 3);
  FLocalizeString::Instance().Release();
  FLocalizeString::Instance();
  EXPECT_EQ(FLocalizeString::Language, eLANGUAGE::CHS);
}

TEST_F(FrameworkTest, TextsComeInSixLanguagesAndTakeValues) {
  FLocalizeString& texts = FLocalizeString::Instance();
  for (int language = 0; language < 6; ++language) {
    texts.InitLocalize(static_cast<eLANGUAGE>(language));
    EXPECT_FALSE(texts.GetText(eTEXTID::CANCEL).empty()) << language;
  }
  texts.InitLocalize(eLANGUAGE::ENG);
  EXPECT_EQ(texts.GetText(9'999'999), "");
  // 2.25 lies exactly between two results and goes to the even digit, 2.2. Doubled braces become
  // single ones, and {7} stays as it is because there are just four arguments.
  EXPECT_EQ(FLocalizeString::Filled("{1} {0:N0} {2:F1}% {3:D2} {{x}} {7}", {1234567, "a", 2.25f, 7}),
            "a 1,234,567 2.2% 07 {x} {7}");
  // Korean particles depend on how the word before them ends. A final consonant takes 을, 은 and 으로,
  // a vowel takes 가 and 와, and a final ㄹ as in 칼 takes 로. The number 10 is read 십, which ends in a
  // consonant. This works although the language is set to English.
  const TextArguments names = {"검", "나무", "칼", 10};
  EXPECT_EQ(FLocalizeString::Filled("{0}을(를) {1}이(가) {2}(으)로 {0}(으)로 {1}와(과) {3}은(는)", names),
            "검을 나무가 칼로 검으로 나무와 10은");
  // The closing colour tag stands between number and particle and must be skipped when looking for
  // the last letter. After a Latin word both forms are left standing.
  EXPECT_EQ(FLocalizeString::Filled("[FFE44C]{3}[-]이(가)", names), "[FFE44C]10[-]이");
  EXPECT_EQ(FLocalizeString::Filled("{0}을(를)", {"Veyra"}), "Veyra을(를)");
}

TEST_F(FrameworkTest, NumbersAreWrittenAsTheLanguageWritesThem) {
  FLocalizeString::Instance().InitLocalize(eLANGUAGE::ESP);
  // Spanish swaps the separators: dots for thousands and a comma for decimals, even in a float
  // without a format. The string "1,5." is an argument that looks like a number and must stay
  // untouched.
  const std::string written = FLocalizeString::Filled("{0:N0} {0:N1} {1:F1} {1} {2}", {-1234567, 2.75f, "1,5."});
  EXPECT_EQ(written, "-1.234.567 -1.234.567,0 2,8 2,75 1,5.");
  FLocalizeString::Instance().InitLocalize(eLANGUAGE::ENG);
  EXPECT_EQ(FLocalizeString::Filled("{0:N1} {1}", {1234567, 0.5f}), "1,234,567.0 0.5");
}

TEST_F(FrameworkTest, LabelsTakeTheLanguagesFontAndSizeOnce) {
  Ref<Config> config = AppMgr::Instance().configData.get();
  config->m_listLocalizeFontSize = {0, 0, -2, 0, 0, 0};
  auto* label = NewObject("Label", root)->Attach<TextLabel>();
  label->fontSize = 24;
  auto* localized = label->object().Attach<FLocalizeText>();
  FLocalizeString::SetLabel(label, "one");
  FLocalizeString::SetLabel(label, "한국");
  EXPECT_EQ(label->text, "한국");
  // The language's offset of -2 turns 24 into 22. Applied again at the second SetLabel it would
  // give 20. The length below counts letters, not the six bytes of their UTF-8 form.
  EXPECT_EQ(label->fontSize, 22);
  EXPECT_EQ(localized->GetTextLength(), 2);
}

TEST_F(FrameworkTest, TextAppearsLetterByLetterAndTagsAtOnce) {
  auto* label = NewObject("Label", root)->Attach<TextLabel>();
  auto* show = NewObject("Show", root)->Attach<FLabelTextShow>();
  show->kLabel = label;
  show->kCharSpeed = 0;
  show->SetText("ab[c]d", true, true);
  std::vector<std::string> shown;
  // At speed 0 each frame adds one step, and a whole tag such as [c] is one step. The limit of 9
  // ends the loop if the scrolling never does.
  while (show->TextScroll() && shown.size() < 9) {
    engine.Frame(0.02f);
    shown.push_back(label->text);
  }
  EXPECT_EQ(shown, (std::vector<std::string>{"a", "ab", "ab[c]", "ab[c]d"}));
  show->kCharSpeed = 0.01f;
  show->SetText("Slow machines write as fast.", true, true);
  // At 0.01 seconds a letter, 0.051 seconds are enough for five letters in a single frame, the
  // space included.
  engine.Frame(0.051f);
  EXPECT_EQ(label->text, "Slow ");
  // A text set without scrolling is shown at once but does not replace the one being scrolled, so
  // EndScroll still brings up the longer text.
  show->SetText("xyz", false);
  EXPECT_EQ(label->text, "xyz");
  show->EndScroll();
  EXPECT_EQ(label->text, "Slow machines write as fast.");
}

TEST_F(FrameworkTest, ADropDownListStaysOnTheScreen) {
  SceneObject* panel = NewObject("Panel", root);
  panel->Attach<Panel>();
  // The screen reaches from -640 to 640 and from -360 to 360. These places lie 40 from a side and,
  // for the second, 20 from the bottom, so a list opened there without correction would run over
  // the edge.
  for (const Vec3 place : {Vec3{600, 0, 0}, Vec3{-600, -340, 0}}) {
    SceneObject* holder = NewObject("Resolution", panel);
    holder->SetLocalPosition(place);
    holder->Attach<AtlasSprite>()->SetSize(200, 40);
    auto* choice = holder->Attach<FDropDown>();
    for (const char* text : {"1280 x 720", "1600 x 900", "1920 x 1080"}) choice->Add(text);
    choice->Show();
    ASSERT_EQ(PopupChoice::Open(), choice);
    const WidgetBox box = BoundsOf(*Scenes::ObjectNamed("Drop-down List"), *root);
    EXPECT_GT(box.Size().y, 60);
    EXPECT_TRUE(box.min.x > -641 && box.max.x < 641 && box.min.y > -361 && box.max.y < 361)
        << box.min.x << " " << box.max.x;
    // The list is looked up by its name, so the first must be closed before the second opens.
    choice->Close();
  }
}

TEST_F(FrameworkTest, TimersCountGameTimeOrRealTime) {
  FGlobalTimer& timers = FGlobalTimer::Instance();
  int game = 0, real = 0, limited = 0;
  timers.AddTimer(
      0.5f, [&] { ++game; }, false);
  timers.AddTimer(
      0.5f, [&] { ++real; }, true);
  const int three = timers.AddTimer(
      0.05f, 3, [&] { ++limited; }, true);
  // With game time standing still, the timer on real time fires at 0.5 and 1.0 seconds, twice
  // within 1.1. The limited one fires three times and then ends by itself.
  Clock::SetScale(0);
  Seconds(1.1f);
  EXPECT_EQ(game, 0);
  EXPECT_EQ(real, 2);
  EXPECT_EQ(limited, 3);
  EXPECT_FALSE(timers.GetIsLiveTimer(three));
  Clock::SetScale(1);
  // The game timer was added first and has id 1. Left alive, it would count to 2 in the 1.1
  // seconds that follow.
  timers.RemoveTimer(1);
  EXPECT_TRUE(timers.GetIsLiveTimer(1));  // until the next frame
  Seconds(1.1f);
  EXPECT_EQ(game, 0);
}

TEST_F(FrameworkTest, ScreenValuesKeepTheirTypeLoosely) {
  using Key = UIValue::EParamType;
  UIValue& values = UIValue::Instance();
  values.ClearParameter();
  values.SetValue(Key::CharSelUID, 7);
  values.SetValue(Key::ChoicePopupType, eLANGUAGE::CHS);
  values.SetValue(Key::GachaTab, "CASH");
  EXPECT_EQ(values.GetValueOr<std::int64_t>(Key::CharSelUID, 0), 7);
  EXPECT_EQ(values.GetValueOr<int>(Key::ChoicePopupType, 0), 3);
  // The last argument takes the value out as it is read, so the key is gone afterwards.
  EXPECT_EQ(values.GetValueOr<std::string>(Key::GachaTab, "", true), "CASH");
  EXPECT_FALSE(values.ContainsKey(Key::GachaTab));
  EXPECT_FALSE(values.GetValue(Key::GachaTab).has_value());
}

TEST_F(FrameworkTest, BannersOfTheirTimeComeOneAfterAnother) {
  auto& banners = GameInfo::Instance().ServerData().BannerList;
  banners.clear();
  const DateTime now = GameSupport::GetCurrentServerTime();
  auto add = [&](int type, int fromDay, int toDay) {
    auto banner = std::make_shared<BannerData>();
    banner->BannerType = type;
    banner->StartDate = now + TimeSpan::Seconds(fromDay * 86'400);
    banner->EndDate = now + TimeSpan::Seconds(toDay * 86'400);
    banners.push_back(banner);
  };
  // The fourth banner has not begun and the fifth is over. Four remain, of which the carousel
  // shows three, so being within its time is not enough for a banner to appear.
  add(0, -1, 1), add(1, -1, 1), add(2, -1, 1), add(0, 1, 2), add(0, -2, -1), add(0, -1, 1);
  SceneObject* made = MakeScreenTemplate("BannerUIManager");
  made->HangUnder(root, false);
  made->SwitchOn(true);
  auto* carousel = made->Own<BannerUIManager>();
  engine.Frame(0.02f);
  // Going left from the first banner wraps round to the last, index 2. After the scroll time the
  // carousel moves on by itself and wraps to 0.
  EXPECT_EQ(Hand::Tap(carousel->object(), "OnClick_BannerLeftBtn"), "");
  EXPECT_EQ(carousel->Index(), 2);  // of three
  Seconds(carousel->kBannerScrollTime + 0.1f);
  EXPECT_EQ(carousel->Index(), 0);
}

}  // namespace
