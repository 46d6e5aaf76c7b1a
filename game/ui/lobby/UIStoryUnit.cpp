/*
 * Draws one stage of a chapter map and opens its details on a tap. UpdateSlot takes the table row,
 * decides whether the stage is open, and passes on to SetStageOpened for the plates and labels and
 * to SetClearMissions for the stars. Both read _tabledata, so the row must be set before they run.
 */
#include "game/ui/lobby/UIStoryUnit.h"

#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UIStoryUnit)

using Param = UIValue::EParamType;

void UIStoryUnit::UpdateSlot(int, const GameTable::Stage::Param* row) {
  _tabledata = row;
  // A slot without a stage is switched off, and the return keeps the code below from reading a
  // null row.
  object().SwitchOn(row);
  if (!row) return;
  // A LimitStage of -1 means no other stage has to be cleared first.
  SetStageOpened(row->LimitStage == -1 || IsStageCleared(row->LimitStage));
  kStorySpr.Show(GameSupport::IsShowStoryStage(*row));
  SetClearMissions();
}

// ---- Open or closed

bool UIStoryUnit::IsLastPlayed() const {
  const auto type = static_cast<eSTAGETYPE>(_tabledata->StageType);
  // Event, arena prologue and other stages each remember their last stage under a key of their
  // own. The default of -1 stands for none.
  const Param key = type == eSTAGETYPE::STAGE_EVENT          ? Param::EventStageID
                    : type == eSTAGETYPE::STAGE_PVP_PROLOGUE ? Param::ArenaPrologueStageID
                                                             : Param::StoryStageID;
  return UIValue::Instance().GetValueOr(key, -1) == _tabledata->ID;
}

static bool IsOfExchangeEvent(const GameTable::Stage::Param& stage) {
  if (stage.StageType != +eSTAGETYPE::STAGE_EVENT) return false;
  const GameTable::EventSet::Param* event = Tables::Game().FindEventSet(stage.TypeValue);
  return event && event->EventType == +eEventRewardKind::EXCHANGE;
}

void UIStoryUnit::SetStageOpened(bool open) {
  _bactive = open;
  kOpen->SwitchOn(open);
  kClose->SwitchOn(!open);
  m_goLastPlayMarker->SwitchOn(open && IsLastPlayed());
  m_goChaptherRoad->SwitchOn(open);

  // Stages of an exchange event show their name; others show their section in two digits, so 7
  // becomes 07.
  const bool named = IsOfExchangeEvent(*_tabledata);
  for (const auto& label : {kOpenNumLabel, kCloseNumLabel}) {
    if (named)
      FLocalizeString::SetLabel(label, _tabledata->Name);
    else
      FLocalizeString::SetLabel(label, "{0:D2}", {_tabledata->Section});
  }
  if (named && _tabledata->Condi_Type != 0)
    kCardTypeSpr->sprite = GameSupport::GetCardTypeSpriteName(static_cast<eSTAGE_CONDI>(_tabledata->Condi_Type));

  constexpr char kPlate[] = "btn_MainStoryList", kClosedPlate[] = "btn_MainStoryList_off";
  // Just these two plates are swapped. A unit with any other background keeps it, open or closed.
  if (kBGSpr->sprite == kPlate || kBGSpr->sprite == kClosedPlate) kBGSpr->sprite = open ? kPlate : kClosedPlate;
  if (auto* button = Own<PushButton>()) button->SetButtonSpriteName(kBGSpr->sprite);
}

// ---- Stars

void UIStoryUnit::SetClearMissions() {
  mStageClearData = FirstRecord(GameInfo::Instance().StageClearList(),
                                [this](const StageClearData& each) { return each.TableID == _tabledata->ID; });
  const int missions[] = {_tabledata->Mission_00, _tabledata->Mission_01, _tabledata->Mission_02};
  // A mission of -1 does not exist and gets no empty star behind it.
  for (std::size_t i = 0; i < std::min(std::size(missions), kStarBGList.size()); ++i)
    kStarBGList[i].Show(missions[i] != -1);
  // Stars fill by count, not by mission: two cleared missions light the first two stars, whichever
  // they were. Without a record none is lit.
  const auto stars = static_cast<std::size_t>(mStageClearData ? mStageClearData->GetClearCount() : 0);
  for (std::size_t i = 0; i < kStarList.size(); ++i) kStarList[i].Show(i < stars);
}

bool UIStoryUnit::IsAllClearMission() const {
  return mStageClearData && mStageClearData->IsClearAll();
}

void UIStoryUnit::OnClick_Slot() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // A closed stage ignores the tap.
  if (!_bactive || !lobby) return;
  UIValue::Instance().SetValue(Param::StageID, _tabledata->ID);
  lobby->ShowUI("StageDetailPopup", true);
}
