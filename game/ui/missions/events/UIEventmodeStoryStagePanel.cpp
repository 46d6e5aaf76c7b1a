/*
 * Shows the stages of a story event or of the arena prologue, one difficulty at a time.
 * InitComponent reads from UIValue which of the two it is, chooses a difficulty and chapter from
 * the stage given or last played, and sets up the tabs. Selecting a tab collects the stages of its
 * difficulty into _stagelist, and Renewal spreads them over the units. For events it also gathers
 * the bonus stages, whose button appears only under further conditions. Kind and IsPrologue follow
 * _popupType, so that has to be set before anything else is asked.
 */
#include <algorithm>

#include "game/data/EventSetData.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/RewardData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UICampaignMarkUnit.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/lobby/UIStageDetailPopup.h"
#include "game/ui/lobby/UIStoryUnit.h"
#include "game/ui/missions/events/EventScreens.h"

using Key = UIValue::EParamType;
using StageRow = GameTable::Stage::Param;

// The stages of an event that tells a story, and those that come before the arena.
class UIEventmodeStoryStagePanel : public FComponent {
  CLASS(UIEventmodeStoryStagePanel, FComponent)
 public:
  std::vector<Part<UIStoryUnit>> kStoryUnitList;
  Part<TextLabel> kStoryNameLabel, kChapterLabel;
  Part<FTab> kDifficultyTab;
  Part<TextLabel> kEventStageDescLb;
  Part<TextLabel> kArenaPerDescLb, kArenaPerGaugeLb;  // how far the way to the arena is
  Part<UICampaignMarkUnit> kCampaignMarkUnit;
  Part<PushButton> BtnBonusStage;
  Part<AtlasSprite> SprBonusStageClear;  // all of them
  Part<SceneObject> BonusStageLine;

  void Plan(ScreenPlan& plan) const override { plan.Length("kStoryUnitList", 5).Length("kDifficultyTab", 3); }
  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnUIOpen() override;
  void OnBtnBonusStage();

 private:
  bool IsPrologue() const { return _popupType == eEventStageType::ARENA_PROLOGUE; }
  eSTAGETYPE Kind() const { return IsPrologue() ? eSTAGETYPE::STAGE_PVP_PROLOGUE : eSTAGETYPE::STAGE_EVENT; }
  void ChooseEventStage();
  void ChoosePrologueStage();
  bool OnDifficultyTabSelect(int nSelect, SelectEvent type);
  void GetBonusStageInfo();

  // Stays null for the prologue, which belongs to no event; code that reads it has to tell the two
  // apart first.
  std::shared_ptr<EventSetData> _eventsetdata;
  int _difficulty = 1, _chapter = 1;
  // Points into the game's table and is filled in OnDifficultyTabSelect only.
  std::vector<const StageRow*> _stagelist;  // of the difficulty
  eEventStageType _popupType = eEventStageType::EVENT;
  // Belongs to the event last set up. The prologue doesn't clear it, but Renewal keeps the button
  // hidden there.
  std::vector<BonusStageInfo> mListBonusStageInfo;
  bool mbAllEventMissionClear = false;
};
DESCRIBE(UIEventmodeStoryStagePanel, kStoryUnitList, kStoryNameLabel, kChapterLabel, kDifficultyTab, kEventStageDescLb,
         kArenaPerDescLb, kArenaPerGaugeLb, kCampaignMarkUnit, BtnBonusStage, SprBonusStageClear, BonusStageLine)
OPERATIONS(UIEventmodeStoryStagePanel, OnBtnBonusStage)
REGISTER_CLASS(UIEventmodeStoryStagePanel)

void UIEventmodeStoryStagePanel::OnCreated() {
  Base::OnCreated();
  kDifficultyTab->EventCallBack = Bound(this, &UIEventmodeStoryStagePanel::OnDifficultyTabSelect);
}

void UIEventmodeStoryStagePanel::OnUIOpen() {
  Base::OnUIOpen();
  // The lobby may be missing, so it is asked for and checked here as in the panel's other methods.
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kBlackScene->SwitchOn(false);
}

// ---- Where the player arrives

void UIEventmodeStoryStagePanel::InitComponent() {
  UIValue& values = UIValue::Instance();
  // Reset first, as the methods below change them only if they find a fitting stage.
  _difficulty = _chapter = 1;
  if (!values.ContainsKey(Key::EventStagePopupType)) return;
  // Has to come before the first call of IsPrologue, which would otherwise answer for the previous
  // visit.
  _popupType = static_cast<eEventStageType>(values.GetValueOr(Key::EventStagePopupType, 0));
  const int event = values.GetValueOr(Key::EventID, -1);
  _eventsetdata = IsPrologue() ? nullptr : VisitedEvent(*this);
  if (IsPrologue())
    ChoosePrologueStage();
  else if (_eventsetdata)
    ChooseEventStage();
  else
    return;

  const eSTAGETYPE kind = Kind();
  // The tabs are needed only if this kind of stage has one above difficulty 1.
  kDifficultyTab.Show(Tables::Game().FindStage(
      [kind](const StageRow& stage) { return stage.StageType == +kind && stage.Difficulty > 1; }));
  std::vector<bool> open;
  // Fills one entry for each difficulty. The prologue passes -1 for the event, as its stages are
  // not bound to one.
  GameSupport::GetIsChapterDifficultylist(_chapter, open, Kind(), IsPrologue() ? -1 : event);
  // Bounded by both lists, so a difficulty without a button is skipped, and so is a button without
  // an entry.
  for (int tab = 0; tab < static_cast<int>(std::min(open.size(), kDifficultyTab->kBtnList.size())); ++tab)
    kDifficultyTab->SetEnabled(tab, open[tab], false);
  // Tabs count from 0 and difficulties from 1: difficulty 3 selects tab 2, and
  // OnDifficultyTabSelect turns it back into 3.
  kDifficultyTab->SetTab(_difficulty - 1, SelectEvent::Code);
  Renewal(true);
}

void UIEventmodeStoryStagePanel::ChooseEventStage() {
  constexpr int kOfBonusStages = 3;
  const StageRow* stage = Tables::Game().FindStage(UIValue::Instance().GetValueOr(Key::EventStageID, -1));
  // A stage left in UIValue from another event is ignored, and the panel then starts at difficulty
  // 1, chapter 1.
  if (stage && stage->TypeValue == _eventsetdata->TableID) {
    // Bonus stages aren't in the list themselves; the player lands on the difficulty from which
    // Renewal can offer their button, and the chapter stays 1.
    if (stage->StageType == +eSTAGETYPE::STAGE_EVENT_BONUS) _difficulty = kOfBonusStages;
    if (stage->StageType == +eSTAGETYPE::STAGE_EVENT) {
      _difficulty = stage->Difficulty;
      _chapter = stage->Chapter;
    }
  }
  // Runs whether or not a stage was found, because the bonus depends on the event alone.
  GetBonusStageInfo();
}

// The one behind that which was played last.
void UIEventmodeStoryStagePanel::ChoosePrologueStage() {
  UIValue& values = UIValue::Instance();
  const StageRow* last = Tables::Game().FindStage(values.GetValueOr(Key::LastPlayStageID, -1));
  // Used if the last stage was of another kind: it is looked up as a stage ID and dropped below
  // unless it is a prologue stage.
  int next = 1;
  if (!last)
    next = values.GetValueOr(Key::ArenaPrologueStageID, -1);
  else if (last->StageType == +eSTAGETYPE::STAGE_PVP_PROLOGUE)
    next = last->NextStage == -1 ? last->ID : last->NextStage;
  const StageRow* stage = Tables::Game().FindStage(next);
  if (!stage || stage->StageType != +eSTAGETYPE::STAGE_PVP_PROLOGUE) return;
  _difficulty = stage->Difficulty;
  _chapter = stage->Chapter;
}

bool UIEventmodeStoryStagePanel::OnDifficultyTabSelect(int nSelect, SelectEvent type) {
  // Merely enabling a tab is accepted without a change, so that setting up the tabs doesn't switch
  // the difficulty.
  if (type == SelectEvent::Enable) return true;
  _difficulty = nSelect + 1;
  // The prologue takes all its stages of the difficulty, whereas an event takes only those whose
  // TypeValue is its own ID.
  _stagelist = Tables::Game().FindAllStage([this](const StageRow& stage) {
    return stage.StageType == +Kind() && stage.Difficulty == _difficulty &&
           (IsPrologue() || (_eventsetdata && stage.TypeValue == _eventsetdata->TableID));
  });
  Renewal(true);
  return true;
}

// ---- What it shows

void UIEventmodeStoryStagePanel::Renewal(bool bChildren) {
  constexpr int kPercent = 273, kQualifiers = 7502, kBonusFrom = 3, kAllOfTheWay = 100;
  Base::Renewal(bChildren);
  const bool event = !IsPrologue() && _eventsetdata && _eventsetdata->TableData;
  // A percentage: the label and gauge of the way vanish once it reaches 100.
  const int way = GameInfo::Instance().UserData().ArenaPrologueValue;
  kEventStageDescLb.Show(event);
  kStoryNameLabel.Show(event || IsPrologue());
  kChapterLabel.Show(event);
  kArenaPerDescLb.Show(IsPrologue() && way < kAllOfTheWay);
  kArenaPerGaugeLb.Show(IsPrologue() && way < kAllOfTheWay);
  // Three conditions meet here: an event, difficulty 3 or above, and all its missions done. The
  // last is false too if the event has no bonus stages.
  const bool bonus = event && _difficulty >= kBonusFrom && mbAllEventMissionClear;
  BtnBonusStage.Show(bonus);
  BonusStageLine.Show(bonus);
  NotificationManager::CheckCampaignMark(*kCampaignMarkUnit, +Kind());

  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (IsPrologue()) {
    FLocalizeString::SetLabel(kStoryNameLabel, kQualifiers);
    FLocalizeString::SetLabel(kArenaPerGaugeLb, kPercent, {way});
    if (lobby) lobby->BG_Arena(kBGIndex, "Story/BG/VQ0_NC016b.png", 1);
  } else if (event) {
    FLocalizeString::SetLabel(kStoryNameLabel, _eventsetdata->TableData->Name);
    FLocalizeString::SetLabel(kChapterLabel, _eventsetdata->TableData->Desc);
    if (lobby) lobby->BG_Event(kBGIndex, _eventsetdata->TableID, 1, 1);
  } else {
    // With neither an event nor the prologue the units keep what they showed.
    return;
  }
  // Each unit is updated, also those without a stage: with 3 stages on 5 units the last two get
  // null, so no stage of another difficulty lingers. Stages beyond the last unit aren't shown.
  for (std::size_t i = 0; i < kStoryUnitList.size(); ++i)
    kStoryUnitList[i]->UpdateSlot(static_cast<int>(i), i < _stagelist.size() ? _stagelist[i] : nullptr);
}

// ---- The bonus, for who has won everything

void UIEventmodeStoryStagePanel::GetBonusStageInfo() {
  const int event = _eventsetdata->TableID;
  mListBonusStageInfo.clear();
  for (const StageRow& stage : Tables::Game().Stages)
    if (stage.StageType == +eSTAGETYPE::STAGE_EVENT_BONUS && stage.TypeValue == event)
      mListBonusStageInfo.push_back({&stage, IsStageCleared(stage.ID)});
  // Needed because all_of is true for an empty list, which would mark an event without bonus
  // stages as cleared.
  const bool any = !mListBonusStageInfo.empty();
  SprBonusStageClear.Show(any && std::ranges::all_of(mListBonusStageInfo, &BonusStageInfo::IsClear));
  mbAllEventMissionClear = any && GameSupport::IsAllEventMissionClear(event);
}

void UIEventmodeStoryStagePanel::OnBtnBonusStage() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // Once every bonus stage is cleared the tap does nothing. An empty list ends here as well, so
  // front() below has an element.
  if (!lobby || std::ranges::all_of(mListBonusStageInfo, &BonusStageInfo::IsClear)) return;
  auto* details = dynamic_cast<UIStageDetailPopup*>(lobby->GetUI("StageDetailPopup"));
  if (!details) return;
  // The popup gets its stages and the StageID before it is shown, so that it can find them when it
  // opens.
  details->SetEventBonusStageInfo(mListBonusStageInfo);
  // The first bonus stage in table order is passed, whether or not it is cleared already.
  UIValue::Instance().SetValue(Key::StageID, mListBonusStageInfo.front().StageData->ID);
  lobby->ShowUI("StageDetailPopup", true);
}
