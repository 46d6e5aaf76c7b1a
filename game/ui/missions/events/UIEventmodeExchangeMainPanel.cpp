/*
 * The entry panel of an exchange event, from which the player goes to its stages, its exchanges,
 * its stories or its rules. InitComponent looks up the visited event and draws its items, pictures
 * and closing time. It also notes whether the stages are still open, which the enter button relies
 * on later. The other buttons open their screen without that check, so rewards can still be
 * exchanged once the stages have closed.
 */
#include "game/data/AccountEnums.h"
#include "game/data/EventSetData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/events/EventScreens.h"
#include "game/ui/missions/events/UIGoodsTex.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using Key = UIValue::EParamType;

// An event that exchanges what its stages bring: the ways to both, and to the stories that exchanges open.
class UIEventmodeExchangeMainPanel : public FComponent {
  CLASS(UIEventmodeExchangeMainPanel, FComponent)
 public:
  Part<PushButton> kEventEnterBtn;
  Part<SceneObject> kEndTex;  // its stages are closed
  Part<AtlasSprite> kEventEnterSpr;
  Part<PushButton> kEventExchangeBtn;
  Part<TextLabel> kEventExchangeLabel;
  Part<AtlasSprite> kEventExchangeSpr, kDaySpr;
  Part<TextLabel> kDayLabel;
  Part<PushButton> kEventRuleBtn;
  Part<TextLabel> kRuleLabel;
  Part<TextureView> kBGTex, kLogoTex;
  std::vector<Part<UIGoodsTex>> kGoodsUnits;

  void InitComponent() override;
  void OnClick_EventEnterBtn();
  void OnClick_EventExchangeBtn() { OpenPanel(ePANELTYPE::EVENT_CHANGE_REWARD); }
  void OnClick_EventRuleBtn() { ShowEventRules(); }
  void OnClick_StoryViewBtn() { OpenScreen("EventmodeExchangeStoryPopup"); }

 private:
  // Set when the panel is initialised and not updated by a click, so it tells the state as of
  // then.
  bool _bisplayingevent = false;
};
DESCRIBE(UIEventmodeExchangeMainPanel, kEventEnterBtn, kEndTex, kEventEnterSpr, kEventExchangeBtn, kEventExchangeLabel,
         kEventExchangeSpr, kDaySpr, kDayLabel, kEventRuleBtn, kRuleLabel, kBGTex, kLogoTex, kGoodsUnits)
OPERATIONS(UIEventmodeExchangeMainPanel, OnClick_EventEnterBtn, OnClick_EventExchangeBtn, OnClick_EventRuleBtn,
           OnClick_StoryViewBtn)
REGISTER_CLASS(UIEventmodeExchangeMainPanel)

void UIEventmodeExchangeMainPanel::InitComponent() {
  const auto event = VisitedEvent(*this);
  // VisitedEvent has already arranged for the player to leave, so the panel is simply left
  // unfilled. Past this line TableData is known to exist.
  if (!event) return;
  const GameTable::EventSet::Param& row = *event->TableData;
  ShowEventItems(kGoodsUnits, row);
  ShowBanner(*kBGTex, eBannerType::EVENT_MAINBG, row.EventID);
  ShowBanner(*kLogoTex, eBannerType::EVENT_LOGO, row.EventID);
  GameSupport::ShowTutorialFlag(eTutorialFlag::EVENT);
  _bisplayingevent = GameSupport::GetJoinEventState(row.EventID) == +eEventState::EventPlaying;
  // The end mark covers every state but EventPlaying, also the one in which only prizes can be
  // taken.
  kEndTex.Show(!_bisplayingevent);
  // The label follows the state: while the event plays it tells when the stages close, afterwards
  // when the prizes end.
  ShowEventEnd(*kDayLabel, row);
}

void UIEventmodeExchangeMainPanel::OnClick_EventEnterBtn() {
  constexpr int kClosed = 1299;
  if (!_bisplayingevent) return Toast(kClosed);
  UIValue& values = UIValue::Instance();
  // The stage must be stored before the panel opens, because the stage panel takes its starting
  // difficulty from EventStageID.
  values.SetValue(Key::EventStageID, GameSupport::GetEventSuitableStageID(values.GetValueOr(Key::EventID, -1)));
  OpenPanel(ePANELTYPE::EVENT_CHANGE_STAGE);
}
