/*
 * Sets up a popup for daily rewards in two versions, for new players and for returning ones, which
 * differ here only in their banner. SetData chooses the version, and Renewal then hides the parts
 * of each day, labels the tabs, selects the first one and loads the banner in the player's
 * language. The list of rewards stays empty, as its item count is fixed at 0.
 */
#include <array>

#include "engine/services/Preferences.h"
#include "game/app/ResourceMgr.h"
#include "game/rules/RuleEnums.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIRewardListSlot.h"

// A day of the event. Nothing fills it yet: the server has no such event.
class UIUserWelcomeEventDailyRewardUnit : public FUnit {
  CLASS(UIUserWelcomeEventDailyRewardUnit, FUnit)
 public:
  Part<UIRewardListSlot> kRewardListSlot;
  Part<AtlasSprite> kEnabledEffectSpr;
  Part<TextLabel> kDayLabel;
  Part<SceneObject> kReceiveComplete, kReceiveStamp, kAwardComplete;

  void Init() { DisableComponents(); }
  void DisableComponents();
};
DESCRIBE(UIUserWelcomeEventDailyRewardUnit, kRewardListSlot, kEnabledEffectSpr, kDayLabel, kReceiveComplete,
         kReceiveStamp, kAwardComplete)
REGISTER_CLASS(UIUserWelcomeEventDailyRewardUnit)

// Greets new players, or those who come back, with rewards day by day.
class UIUserWelcomeEventPopup : public FComponent {
  CLASS(UIUserWelcomeEventPopup, FComponent)
 public:
  bool IsWelcomeMode = true;  // false: for those who come back
  std::vector<Part<UIUserWelcomeEventDailyRewardUnit>> kDailyRewardUnits;
  Part<FTab> kDayTab;
  std::vector<Part<AtlasSprite>> kNoticeSprs;  // of the tabs
  Part<FList> _RewardListInstance;
  Part<TextureView> kBannerTex;

  // Only stores the choice. The banner is picked in Renewal, so this has to be called before it.
  void SetData(bool flag) { IsWelcomeMode = flag; }
  void OnClick_CloseBtn() { OnClickClose(); }

  void OnCreated() override;
  void Renewal(bool bChildren) override;

 private:
  bool OnDayTabSelect(int nSelect, SelectEvent type);
};
DESCRIBE(UIUserWelcomeEventPopup, IsWelcomeMode, kDailyRewardUnits, kDayTab, kNoticeSprs, _RewardListInstance,
         kBannerTex)
OPERATIONS(UIUserWelcomeEventPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIUserWelcomeEventPopup)

void UIUserWelcomeEventDailyRewardUnit::DisableComponents() {
  kRewardListSlot.Show(false);
  kEnabledEffectSpr.Show(false);
  kDayLabel.Show(false);
  for (const Part<SceneObject>& mark : {kReceiveComplete, kReceiveStamp, kAwardComplete}) mark.Show(false);
}

void UIUserWelcomeEventPopup::OnCreated() {
  Base::OnCreated();
  kDayTab->EventCallBack = Bound(this, &UIUserWelcomeEventPopup::OnDayTabSelect);
  _RewardListInstance->EventGetItemCount = [] { return 0; };
}

static std::string Banner(bool welcome) {
  constexpr int kKorean = 0, kEnglish = 2;
  // The stored language number is the index here, so the order must stay: 0 is Korean and 2
  // English.
  constexpr std::array kEndings{"-KOR", "-JPN", "-ENG", "-CHS", "-CHT", "-ESP"};
  // A negative number becomes a huge one in this cast, so the single check against the size
  // catches it too and falls back to English. Language 3 with welcome true gives
  // "UI/UITexture/Event/Event_Welcome-CHS.png", and 9 would end in "-ENG.png".
  const auto language = static_cast<std::size_t>(Preferences::GetInt(NameOf(SAVETYPE::LANGUAGE), kKorean));
  return std::string("UI/UITexture/Event/") + (welcome ? "Event_Welcome" : "Event_Comeback") +
         kEndings[language < kEndings.size() ? language : std::size_t{kEnglish}] + ".png";
}

void UIUserWelcomeEventPopup::Renewal(bool bChildren) {
  constexpr int kDay = 1603;
  Base::Renewal(bChildren);
  for (const auto& day : kDailyRewardUnits) day->Init();
  // Tabs count from 0 but days from 1, so tab 0 is labelled with 1.
  for (int i = 0; i < static_cast<int>(kDayTab->kBtnList.size()); ++i) kDayTab->SetTabLabel(i, Text(kDay, {i + 1}));
  kDayTab->SetTab(0, SelectEvent::Code);
  _RewardListInstance->UpdateList(true);
  kBannerTex.Show(true);
  kBannerTex->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("ui", Banner(IsWelcomeMode));
}

bool UIUserWelcomeEventPopup::OnDayTabSelect(int nSelect, SelectEvent) {
  // Shows the sprite at the selected tab's position and hides the others. An index without a
  // sprite hides them all.
  for (std::size_t i = 0; i < kNoticeSprs.size(); ++i) kNoticeSprs[i].Show(static_cast<int>(i) == nSelect);
  return true;
}
