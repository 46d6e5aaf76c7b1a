/*
 * Runs one bike race from loading the stage to the result popup. Init builds the track, the scenes
 * and the heroine; EndIntro seats her on the bike, shows the HUD and starts the clock routine. The
 * race ends through OnRaceSuccess or OnRaceFailed, and whichever comes first wins, because both
 * look at IsEndGame, which also stops the clock. A victory goes through ShowResultUI to the server
 * and gets its popup from ShowVictory after a good answer, while a defeat shows its popup without
 * asking the server.
 */
#include "game/modes/minigames/WorldBike.h"

#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/player/AttachObject.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/WeaponData.h"
#include "game/modes/minigames/BikeModeResultPopup.h"
#include "game/modes/minigames/RaceGameManager.h"
#include "game/modes/minigames/RaceRider.h"
#include "game/modes/minigames/UIBikeRaceModePanel.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(WorldBike)

constexpr const char* kHud = "BikeRaceModePanel";
// The costume counts only for a lent heroine; an owned one is made from her own record.
constexpr int kRacer = 1, kHerCostume = 1001;
constexpr float kSecondsToVictory = 1, kSecondsToDefeat = 3;  // behind the end, for its scene

void WorldBike::Init(int tableId, eSTAGETYPE stageType) {
  Base::Init(tableId, stageType);
  ShowCursor(false);
  if (!StageData) return;
  mUIRacePlay = dynamic_cast<UIBikeRaceModePanel*>(ShowUI(kHud));
  HideUI("GamePlayPanel");

  if (!StageData->ScenarioDrt_Start.empty()) AddDirectorOf("Start", StageData->ScenarioDrt_Start);
  AddDirectorOf("Race_Start", "drt_race_start_veyra");
  AddDirectorOf("Race_Failed", "drt_race_fail_veyra");
  AddDirectorOf("Race_Success", "drt_race_clear_veyra");
  mbLastStorySequence = true;
  LoadSounds();

  mRaceMgr = ResourceMgr::Instance().CreateFromAssetBundle<RaceGameManager>(
      "background", "BackGround/StageLevel/" + StageData->LevelPB + ".prefab");
  // The length of the race, in the units of the rider's z: WhatWasMissing subtracts one from the
  // other.
  ClearConditionValue = StageData->ConditionValue;
  mCheckConditionValue = 0;
  if (mUIRacePlay) mUIRacePlay->ClearConditionValue = ClearConditionValue;
  GameTime = ProgressTime = 0;

  const auto& weapons = GameInfo::Instance().WeaponList();
  Player = CreateHeroine(kRacer, kHerCostume, weapons.empty() ? 0 : weapons.front()->WeaponUID);
  if (Player) {
    if (auto* weapon = Player->Below<AttachObject>(true)) weapon->object().SwitchOn(false);
    if (Player->Input()) Player->Input()->SwitchOn(false);
    if (mRaceMgr) mRaceMgr->SetPlayer(kRider.get());
  }
  if (kRider) kRider->object().SwitchOn(false);
  // AddDirectorOf leaves out a scene that has no prefab, so the race must also start without one.
  // EndIntro then runs right here, before PostInit, and not as the scene's callback.
  if (!PlayDirector("Race_Start", Bound(this, &WorldBike::EndIntro))) EndIntro();
  PostInit();
}

void WorldBike::EndIntro() {
  Base::EndIntro();
  ShowUI("GameStartPanel", true);
  if (Player && kRider && kRider->kPlayerPos) {
    SceneObject& heroine = Player->object();
    heroine.SwitchOn(true);
    KeepHeroineStill();
    Player->PlayAniImmediate(eAnimation::Race_Idle);
    // Hung under the seat with her own offset cleared, she moves with the bike and needs no
    // steering of her own.
    heroine.HangUnder(kRider->kPlayerPos.get(), false);
    heroine.SetLocal({});
  }
  if (kRider) kRider->object().SwitchOn(true);
  mUIRacePlay = dynamic_cast<UIBikeRaceModePanel*>(ShowUI(kHud, true));
  if (mUIRacePlay) mUIRacePlay->StartRaceMode(0);
  Run(RaceStartTimer(0), mCrTimer);
}

Routine WorldBike::RaceStartTimer(float delay) {
  auto show = [this] {
    if (mUIRacePlay) mUIRacePlay->UpdateTime(TimeSpan::Seconds(GameTime));
  };
  GameTime = ProgressTime = 0;
  show();
  co_yield Seconds(delay);
  while (!IsEndGame) {
    // The clock's scale isn't enough to stop the count: ShowGamePlayUI pauses with withTimeScale
    // false, which leaves the scale at 1. Only IsPause holds the race time then.
    if (!IsPause) {
      GameTime += Clock::kStepTime * Clock::Scale();
      ProgressTime = GameTime;
      show();
    }
    co_yield NextStep();
  }
}

// ---- Pause

void WorldBike::Pause(bool pause, bool withTimeScale, Unit* exceptUnit, bool withoutHUDAlpha) {
  Base::Pause(pause, withTimeScale, exceptUnit, withoutHUDAlpha);
  // A new pause cancels a resume still due from ShowGamePlayUI, which would otherwise end it too
  // early. ShowGamePlayUI itself pauses first and sets its resume afterwards, so it doesn't cancel
  // its own.
  if (pause) DropCalls("ResumeAll");
  // Resuming after the end or with a dead rider passes the same true as a pause does.
  if (kRider) kRider->PlayMoveAudio(pause || IsEndGame || !kRider->Live());
}

void WorldBike::ShowGamePlayUI(int aniIndex, Unit*) {
  Pause(true, false);
  mShowGamePlayUILength = mUIRacePlay ? mUIRacePlay->ShowUI(aniIndex) : 0;
  Later("ResumeAll", mShowGamePlayUILength, [this] {
    if (IsPause) Pause(false);
  });
}

// ---- The end

// The scene comes to where she is.
void WorldBike::EndRace(const std::string& director) {
  IsEndGame = true;
  // Without a rider there is no scene, but the result still comes, since the callers set its delay
  // themselves.
  if (!kRider) return;
  kRider->PlayMoveAudio(true);
  if (Director* scene = GetDirector(director)) scene->object().SetPosition(kRider->object().World().position);
  PlayDirector(director, [] { ShowCursor(true); });  // the result may be there already
}

void WorldBike::OnRaceSuccess() {
  if (IsEndGame) return;
  EndRace("Race_Success");
  Later("ToLobbyWithRaceSuccess", kSecondsToVictory, &WorldBike::ToLobbyWithRaceSuccess);
}
void WorldBike::ToLobbyWithRaceSuccess() {
  HideUI(kHud);
  ShowResultUI();
}

void WorldBike::OnRaceFailed() {
  if (IsEndGame) return;
  EndRace("Race_Failed");
  Later("ToLobbyWithRaceFailed", kSecondsToDefeat, &WorldBike::ToLobbyWithRaceFailed);
}
void WorldBike::ToLobbyWithRaceFailed() {
  HideUI(kHud);
  BikeModeResultPopup::Show(false, 0, 0);
}

void WorldBike::ShowResultUI() {
  Base::ShowResultUI();
  IsEndGame = true;
  // Each coin pays once for every heart left: 40 coins with 3 hearts give 120 gold.
  if (mUIRacePlay) ReportVictory(mUIRacePlay->CurCoins() * mUIRacePlay->CurHp());
}

void WorldBike::ShowVictory(int goldCount) {
  BikeModeResultPopup::Show(true, mUIRacePlay ? mUIRacePlay->CurHp() : 0, goldCount);
}

std::string WorldBike::WhatWasMissing() const {
  constexpr int kMetres = 7710;
  if (!kRider) return {};
  // The cast drops the fraction: with a goal of 1000 and the rider at 940.7, 940 are ridden and 60
  // are missing. The lower bound of 1 keeps a lost race from reporting nothing or less as missing.
  const int ridden = static_cast<int>(kRider->object().World().position.z);
  return Text(kMetres, {std::max(1, ClearConditionValue - ridden)});
}
