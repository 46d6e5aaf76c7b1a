/*
 * Shows the front page of a story event: its pictures, texts, end date and the player's count of
 * the first event item, with ways to the stages, the prize box and the rules. InitComponent
 * fetches the visited event and settles whether its stages can be played; Renewal fills the texts
 * from the table row alone. The enter button relies on that stored answer and passes the stage on
 * through UIValue.
 */
#include "game/data/AccountEnums.h"
#include "game/data/EventSetData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/missions/events/EventScreens.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using Key = UIValue::EParamType;

// An event that tells a story: its stages bring what its box of prizes is opened with.
class UIEventmodeStoryMainPanel : public FComponent {
  CLASS(UIEventmodeStoryMainPanel, FComponent)
 public:
  Part<TextLabel> kNameLabel, kDescLabel, kDayLabel;
  Part<PushButton> kEventEnterBtn, kEventGachaBtn;
  Part<TextLabel> kEventGachaLabel;
  Part<AtlasSprite> kEventGachaSpr, kicon_bgSpr;
  Part<PushButton> kEventRuleBtn;
  Part<AtlasSprite> kEventEndSpr;  // its stages are closed
  Part<TextureView> kBGTex, kLogoTex;
  Part<TextureView> kGoodUnitTex;  // what opens the box
  Part<TextLabel> kGoodUnitLb;

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClick_EventEnterBtn();
  void OnClick_EventGachaBtn() { OpenPanel(ePANELTYPE::EVENT_STORY_GACHA); }
  void OnClick_EventRuleBtn() { ShowEventRules(); }

 private:
  // Settled in InitComponent only, so the mark over the stages and the answer of the enter button
  // agree until the panel is set up again.
  bool _bisplayingevent = false;
};
DESCRIBE(UIEventmodeStoryMainPanel, kNameLabel, kDescLabel, kDayLabel, kEventEnterBtn, kEventGachaBtn, kEventGachaLabel,
         kEventGachaSpr, kicon_bgSpr, kEventRuleBtn, kEventEndSpr, kBGTex, kLogoTex, kGoodUnitTex, kGoodUnitLb)
OPERATIONS(UIEventmodeStoryMainPanel, OnClick_EventEnterBtn, OnClick_EventGachaBtn, OnClick_EventRuleBtn)
REGISTER_CLASS(UIEventmodeStoryMainPanel)

void UIEventmodeStoryMainPanel::InitComponent() {
  const auto event = VisitedEvent(*this);
  // With no event the pictures and the flag stay as they were; on a new panel the flag is false,
  // so the enter button only tells that the stages are closed.
  if (!event) return;
  const GameTable::EventSet::Param& row = *event->TableData;
  const int id = event->TableID;

  kGoodUnitTex->texture = ItemPicture(row.EventItemID1);
  FLocalizeString::SetLabel(kGoodUnitLb, "{0}", {GameInfo::Instance().GetItemIDCount(row.EventItemID1)});
  ShowBanner(*kBGTex, eBannerType::EVENT_MAINBG, id);
  ShowBanner(*kLogoTex, eBannerType::EVENT_LOGO, id);
  GameSupport::ShowTutorialFlag(eTutorialFlag::EVENT);

  _bisplayingevent = GameSupport::GetJoinEventState(id) == +eEventState::EventPlaying;
  kEventEndSpr.Show(!_bisplayingevent);
}

void UIEventmodeStoryMainPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // Reads the row by ID instead of keeping it from InitComponent, so the texts follow the EventID
  // that UIValue holds now.
  const GameTable::EventSet::Param* row = Tables::Game().FindEventSet(UIValue::Instance().GetValueOr(Key::EventID, -1));
  if (!row) return;
  FLocalizeString::SetLabel(kNameLabel, row->Name);
  FLocalizeString::SetLabel(kDescLabel, row->Desc);
  ShowEventEnd(*kDayLabel, *row);
}

void UIEventmodeStoryMainPanel::OnClick_EventEnterBtn() {
  constexpr int kClosed = 1299;
  if (!_bisplayingevent) return Toast(kClosed);
  UIValue& values = UIValue::Instance();
  // Both values have to be set before the panel opens: the stage panel reads them in its
  // InitComponent, gives up without EventStagePopupType, and takes difficulty and chapter from the
  // stage.
  values.SetValue(Key::EventStageID, GameSupport::GetEventSuitableStageID(values.GetValueOr(Key::EventID, -1)));
  values.SetValue(Key::EventStagePopupType, +eEventStageType::EVENT);
  OpenPanel(ePANELTYPE::EVENT_STORY_STAGE);
}
