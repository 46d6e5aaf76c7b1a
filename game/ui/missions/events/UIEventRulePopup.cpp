/*
 * Shows rule pictures one page at a time, with dots and arrows to change the page. InitComponent
 * reads from UIValue which rules are wanted, collects the pages and builds the dots; Renewal draws
 * the page at _index. Arrows and dots both end in OnClick_CircleBtn, which sets _index and calls
 * Renewal. RulePopupType, and for an event also EventID, must be set before the popup opens.
 */
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/PageDots.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/missions/events/EventScreens.h"

// The rules of an event or of the arena, as pictures to leaf through.
class UIEventRulePopup : public FComponent {
  CLASS(UIEventRulePopup, FComponent)
 public:
  Part<TextLabel> kTitleLabel;
  Part<TextureView> kEventRuleTex;
  Part<AtlasSprite> kArenaRuleSpr;
  std::vector<std::string> kArenaNameList;  // sprites
  Part<SceneObject> kSelectCircle;          // marks the dot of the page in view
  Part<SceneObject> kReleaseCircle;         // the template of a dot
  int kCircleInterval = 3;                  // between dots
  std::vector<Part<PushButton>> kArrowBtns;

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClick_Arrow_LBtn() { Turn(-1); }
  void OnClick_Arrow_RBtn() { Turn(1); }
  void OnClick_CloseBtn() { OnClickClose(); }

 private:
  void Turn(int step);
  void OnClick_CircleBtn(int page);

  // Holds sprite names for the arena but picture addresses for an event; _ruleType tells which, so
  // both have to change together.
  std::vector<std::string> kSprNameList;  // the pages
  PageDots _circlelist;
  int _index = 0;
  eRulePopupType _ruleType = eRulePopupType::NONE;
};
DESCRIBE(UIEventRulePopup, kTitleLabel, kEventRuleTex, kArenaRuleSpr, kArenaNameList, kSelectCircle, kReleaseCircle,
         kCircleInterval, kArrowBtns)
OPERATIONS(UIEventRulePopup, OnClick_Arrow_LBtn, OnClick_Arrow_RBtn, OnClick_CloseBtn)
REGISTER_CLASS(UIEventRulePopup)

void UIEventRulePopup::InitComponent() {
  constexpr int kOfArena = 1462, kOfEvent = 1098;
  UIValue& values = UIValue::Instance();
  _index = 0;
  _ruleType = static_cast<eRulePopupType>(values.GetValueOr(UIValue::EParamType::RulePopupType, 0));
  const bool arena = _ruleType == eRulePopupType::ARENA_RULE, event = _ruleType == eRulePopupType::EVENT_RULE;
  if (arena || event) FLocalizeString::SetLabel(kTitleLabel, arena ? kOfArena : kOfEvent);

  // The pages of an earlier opening are dropped, or an event's pictures would pile up behind them.
  kSprNameList.clear();
  if (arena) kSprNameList = kArenaNameList;
  const int id = values.GetValueOr(UIValue::EParamType::EventID, -1);
  // An event's pages come from the server's banners of its id, in the order of that list. There
  // may be none.
  for (const std::shared_ptr<BannerData>& banner : GameInfo::Instance().ServerData().BannerList)
    if (event && banner->BannerType == +eBannerType::EVENT_RULEBG && banner->BannerTypeValue == id)
      kSprNameList.push_back(banner->UrlImage);
  // Without pages neither picture nor the marking circle is shown, even if the type of rules is
  // known.
  const bool any = !kSprNameList.empty();
  kArenaRuleSpr.Show(arena && any);
  kEventRuleTex.Show(event && any);
  kSelectCircle->SwitchOn(any);
  // With a single page there is nothing to turn to, so the arrows go.
  for (const Part<PushButton>& arrow : kArrowBtns) arrow.Show(kSprNameList.size() > 1);
  _circlelist.Make(kSprNameList.size(), *kReleaseCircle, *kSelectCircle, static_cast<float>(kCircleInterval),
                   Bound(this, &UIEventRulePopup::OnClick_CircleBtn));
}

void UIEventRulePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Covers the popup without pages, where _index is 0 and the list is empty.
  if (_index >= static_cast<int>(kSprNameList.size())) return;
  if (_ruleType == eRulePopupType::ARENA_RULE) kArenaRuleSpr->sprite = kSprNameList[_index];
  if (_ruleType == eRulePopupType::EVENT_RULE) ShowServerPicture(*kEventRuleTex, kSprNameList[_index], true);
  _circlelist.Mark(_index, *kSelectCircle);
}

void UIEventRulePopup::Turn(int step) {
  const int pages = static_cast<int>(kSprNameList.size());
  // Turning wraps around at both ends. Adding the number of pages keeps the sum from going
  // negative: from page 0 of 3, a step of -1 gives (0 - 1 + 3) % 3 = 2, the last page. The check
  // for pages also prevents a division by zero.
  if (pages > 0) OnClick_CircleBtn((_index + step + pages) % pages);
}

void UIEventRulePopup::OnClick_CircleBtn(int page) {
  _index = page;
  Renewal(true);
}
