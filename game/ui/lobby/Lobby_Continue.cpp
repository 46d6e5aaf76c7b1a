#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/data/CharData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyUIManager.h"

using Key = UIValue::EParamType;

// Each check tells the player itself what is missing.
static bool CanStart(const GameTable::Stage::Param& stage, int multipleIndex) {
  constexpr int kEventIsOver = 3053;
  const auto type = static_cast<eSTAGETYPE>(stage.StageType);
  const bool online = GameInfo::Instance().netFlag();  // offline it was paid when it began
  const int ticket = online ? GameSupport::GetStageTicket(stage, multipleIndex) : 0;
  const bool paid = type == eSTAGETYPE::STAGE_TIMEATTACK ? GameSupport::IsCheckTicketBP(ticket)
                                                         : GameSupport::IsCheckTicketAP(ticket);
  if (!paid) return false;
  if (type == eSTAGETYPE::STAGE_EVENT &&
      GameSupport::GetJoinEventState(stage.TypeValue) != +eEventState::EventPlaying) {
    Toast(kEventIsOver);
    return false;
  }
  return GameSupport::IsCheckInven();
}

void Lobby::ContinueStage() {
  GameInfo& info = GameInfo::Instance();
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(Preferences::GetInt("SAVE_STAGE_ID_"));
  const int multipleIndex = Preferences::GetInt("SAVE_STAGE_MULTIPLE_INDEX_");
  if (!stage || !CanStart(*stage, multipleIndex)) return CreateLobbyPlayer();
  long long uid = 0;
  ToNumber(Preferences::GetText("SAVE_STAGE_CHAR_UID_"), uid);
  if (!info.GetCharData(uid)) return CreateLobbyPlayer();
  info.SeleteCharUID = uid;
  UIValue::Instance().SetValue(Key::StageID, stage->ID);
  info.Send_ReqStageStart(stage->ID, uid, multipleIndex, Bound(this, &Lobby::OnContinueStage));
}

void Lobby::OnContinueStage(int result, const PktMsgType*) {
  if (result != 0) return;
  GameInfo& info = GameInfo::Instance();
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(UIValue::Instance().GetValueOr<int>(Key::StageID, 0));
  if (!stage) return;
  if (!info.netFlag()) info.MaxNormalBoxCount = Random::Whole(stage->N_DropMinCnt, stage->N_DropMaxCnt + 1);
  info.SelecteStageTableId = stage->ID;
  info.ContinueStage = true;
  UIValue::Instance().SetValue(Key::LoadingType, 1);
  UIValue::Instance().SetValue(Key::LoadingStage, stage->ID);
  if (LobbyUIManager* screens = LobbyUIManager::Instance()) screens->ShowUI("LoadingPopup", false);
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Stage, stage->Scene);
}
