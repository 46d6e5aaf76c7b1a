/*
 * Holds the parts the mini-games share: making the heroine, loading optional scenes and sounds,
 * pausing, and reporting a victory. ReportVictory judges the missions, keeps the gold and starts
 * the Report routine, which waits for its turn and sends the request. The answer arrives in
 * OnNetRaceGameResult, which calls ShowVictory on success and notes it in _answered. Report reads
 * that flag last, to decide whether the player goes back to the lobby.
 */
#include "game/modes/minigames/WorldSpecialMode.h"

#include "engine/audio/SoundClip.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/MessagePopup.h"

::Player* WorldSpecialMode::CreateHeroine(int tableId, int lentCostume, std::int64_t lentWeapon) {
  GameInfo& info = GameInfo::Instance();
  if (const auto own = info.GetCharDataByTableID(tableId)) return GameSupport::CreatePlayer(own, false, false);
  auto lent = std::make_shared<CharData>();
  lent->TableID = tableId;
  lent->Level = 1;
  lent->TableData = Tables::Game().FindCharacter(tableId);
  lent->EquipCostumeID = lentCostume;
  lent->EquipWeaponUID = lentWeapon;
  // The lent record is in the account's list only while the player is being made. The erase below
  // compares pointers, so it removes this record and no other with the same table ID.
  info.CharList().push_back(lent);
  ::Player* made = GameSupport::CreatePlayer(lent, false, false);
  std::erase(info.CharList(), lent);
  return made;
}

void WorldSpecialMode::AddDirectorOf(const std::string& key, const std::string& path) {
  if (ResourceMgr::Instance().Has("director", "Director/" + path + ".prefab"))
    AddDirector(key, GameSupport::CreateDirector(path));
}

void WorldSpecialMode::LoadSounds() {
  // StageData must be there; both games return from Init before this call when it isn't.
  if (!StageData->BGM.empty()) mBgm = LoadAudioClip(StageData->BGM);
  if (!StageData->AmbienceSound.empty()) mAmbienceSnd = LoadAudioClip(StageData->AmbienceSound);
}

void WorldSpecialMode::Pause(bool pause, bool withTimeScale, Unit*, bool) {
  IsPause = pause;
  // Only a pause with withTimeScale stops the clock. Every other call sets the scale to 1,
  // whatever it was before.
  Clock::SetScale(pause && withTimeScale ? 0 : 1);
}

// She is carried, and touches nothing: what there is to touch, the game's own pieces do.
void WorldSpecialMode::KeepHeroineStill() {
  // Player must not be null here, so callers test it first.
  Player->SetKinematicRigidBody(true, false);
  Player->IgnoreCheckRaycastCol = true;
  if (Player->MainCollider) Player->MainCollider->SwitchOn(false);
  for (Shape* shape : Player->object().BelowAll<Shape>(true)) shape->SwitchOn(false);
  if (InputController* input = Player->Input().get()) input->Pause(true);
}

// ---- Won

void WorldSpecialMode::ReportVictory(int goldCount) {
  if (!StageData) return;
  auto mission = [this](int index, int id) { return static_cast<EMissionClearStatus>(CheckStageMission(index, id)); };
  Mission01 = mission(0, StageData->Mission_00);
  Mission02 = mission(1, StageData->Mission_01);
  Mission03 = mission(2, StageData->Mission_02);
  GameInfo& info = GameInfo::Instance();
  // The limit can only go down: 5 with a stage maximum of 3 becomes 3, while 2 stays 2.
  info.MaxNormalBoxCount = std::min(info.MaxNormalBoxCount, StageData->N_DropMaxCnt);
  _goldCount = goldCount;
  Run(Report(), "Report");
}

void WorldSpecialMode::OnNetRaceGameResult(int result, const PktMsgType*) {
  _answered = result == 0;
  if (_answered) ShowVictory(_goldCount);
}

// A request that finds another one on its way would be lost. Refused, it leaves nothing to do here.
Routine WorldSpecialMode::Report() {
  GameInfo& info = GameInfo::Instance();
  while (info.IsProtocolData()) co_yield NextFrame();

  constexpr auto FAIL = EMissionClearStatus::FAIL;
  // The time goes out in whole milliseconds, so 12.5 seconds are sent as 12500. A mission counts
  // as cleared with any status but FAIL.
  info.Send_ReqStageEnd(StageData->ID, info.SeleteCharUID, static_cast<int>(ProgressTime * 1000), _goldCount,
                        info.MaxNormalBoxCount, Mission01 != FAIL, Mission02 != FAIL, Mission03 != FAIL,
                        Bound(this, &WorldSpecialMode::OnNetRaceGameResult));

  while (info.IsProtocolData() || MessagePopup::IsActive) co_yield NextFrame();
  // Reached when the request is over and any message popup has been closed, so the player can read
  // it before the lobby comes. After a success the result popup is up, and the routine just ends.
  if (!_answered) EnterLobby();
}
