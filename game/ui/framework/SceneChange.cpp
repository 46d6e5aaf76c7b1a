/*
 * Checks whether a stage may begin and leads from one scene to the next. EnterStage and EnterLobby
 * both end in EnterScene, which leaves the kind of loading and the stage in UIValue, shows the
 * loading popup and then loads the scene. MayBeginStage changes nothing, so callers ask it before
 * they start.
 */
#include "game/ui/framework/SceneChange.h"

#include "engine/base/Random.h"
#include "game/app/AppMgr.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIValue.h"

using Scene = AppMgr::eSceneType;

bool MayBeginStage(const GameTable::Stage::Param& stage, int tickets) {
  const auto type = static_cast<eSTAGETYPE>(stage.StageType);
  // Time attack is paid in BP, every other type in AP.
  const bool paid = type == eSTAGETYPE::STAGE_TIMEATTACK ? GameSupport::IsCheckTicketBP(tickets)
                                                         : GameSupport::IsCheckTicketAP(tickets);
  // The checks stop at the first failure, so a player short of tickets isn't told about the event
  // as well.
  if (!paid) return false;
  const bool ofEvent = type == eSTAGETYPE::STAGE_EVENT || type == eSTAGETYPE::STAGE_EVENT_BONUS;
  if (ofEvent && GameSupport::GetJoinEventState(stage.TypeValue) != +eEventState::EventPlaying) {
    Toast(Refusal::kEventIsOver);
    return false;
  }
  return GameSupport::IsCheckInven();
}

void EnterStage(const GameTable::Stage::Param& stage) {
  GameInfo& info = GameInfo::Instance();
  // Rolled here only while netFlag is off; otherwise the count already in GameInfo is left alone.
  if (!info.netFlag()) info.MaxNormalBoxCount = Random::Whole(stage.N_DropMinCnt, stage.N_DropMaxCnt + 1);
  info.SelecteStageTableId = stage.ID;
  UIValue::Instance().SetValue(UIValue::EParamType::StageID, stage.ID);
  EnterScene(UILoadingPopup::eLoading::Stage, stage.Scene, stage.ID);
}

void EnterLobby() {
  EnterScene(UILoadingPopup::eLoading::Lobby, "Lobby");
}

void EnterScene(UILoadingPopup::eLoading way, std::string_view scene, int stage) {
  // Indexed by the value of way, so the order must follow eLoading. A new way needs an entry here,
  // or the lookup reads past the end.
  static constexpr Scene kKinds[] = {Scene::None,  Scene::Stage, Scene::Lobby,
                                     Scene::Title, Scene::Stage, Scene::Training};
  // Both values are set before the popup is shown, so they are in place when it opens.
  UIValue::Instance().SetValue(UIValue::EParamType::LoadingType, +way);
  UIValue::Instance().SetValue(UIValue::EParamType::LoadingStage, stage);
  if (FManager* screens = FManager::Current()) screens->ShowUI("LoadingPopup", false);
  AppMgr::Instance().LoadScene(kKinds[+way], scene);
}
