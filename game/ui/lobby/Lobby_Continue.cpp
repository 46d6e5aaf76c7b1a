/*
 * Takes up a stage that was saved before it was finished. ContinueStage checks the save and asks
 * the server to start the stage, and OnContinueStage enters it when the reply is good. Meanwhile
 * ShowLobbyUnlessItGoesOn waits for the request to end and shows the lobby if the stage didn't
 * start.
 */
#include "game/app/AppMgr.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyUIManager.h"

using Key = UIValue::EParamType;

void Lobby::ContinueStage() {
  GameInfo& info = GameInfo::Instance();
  const SavedStage saved = FSaveData::Instance().GetSavedStage();
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(saved.stageId);
  if (!stage) return CreateLobbyPlayer();
  const int tickets =
      info.netFlag() ? GameSupport::GetStageTicket(*stage, saved.multipleIndex) : 0;  // offline: paid at its start
  if (!MayBeginStage(*stage, tickets)) return CreateLobbyPlayer();
  if (!info.GetCharData(saved.charUid)) return CreateLobbyPlayer();
  info.SeleteCharUID = saved.charUid;
  // OnContinueStage finds the stage again through this value, as the reply handler isn't given its
  // ID.
  UIValue::Instance().SetValue(Key::StageID, stage->ID);
  info.Send_ReqStageStart(stage->ID, saved.charUid, saved.multipleIndex, Bound(this, &Lobby::OnContinueStage));
  Run(ShowLobbyUnlessItGoesOn(), "ShowLobbyUnlessItGoesOn");
}

// A server that refuses calls nobody back. The stage isn't lost: the next visit asks again.
Routine Lobby::ShowLobbyUnlessItGoesOn() {
  co_yield Until([] { return !GameInfo::Instance().IsProtocolData(); });
  if (!GameInfo::Instance().ContinueStage) ShowLobby();
}

void Lobby::OnContinueStage(int result, const PktMsgType*) {
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(UIValue::Instance().GetValueOr<int>(Key::StageID, 0));
  if (result != 0 || !stage) return;
  // ShowLobbyUnlessItGoesOn tests this flag after the request; unset, it would bring up the lobby
  // although the stage is being entered.
  GameInfo::Instance().ContinueStage = true;
  EnterStage(*stage);
}
