/*
 * Sets the stage for the throwing game and carries its outcome to the result. Init makes the
 * heroine, puts her and the scenes at kStartTransform and plays the opening; EndIntro leads on to
 * GameStart, which hands her to the ThrowingManager. The end comes in through
 * OnShootingGameSuccess or OnShootingGameFailed, which play a scene and show the result after a
 * delay. Only a victory is reported to the server, with gold worked out from the manager's score.
 */
#include "game/modes/minigames/WorldThrowShooting.h"

#include "game/app/InputController.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/modes/minigames/BikeModeResultPopup.h"
#include "game/modes/minigames/ThrowingManager.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(WorldThrowShooting)

constexpr const char* kHud = "ShootingModePanel";
// The weapon number is a table ID. CreateHeroine wants the UID of a record, which is why Init
// looks for one or makes one.
constexpr int kShooter = 3, kHerCostume = 3003, kHerWeapon = 3003;
constexpr float kSecondsToResult = 3;  // behind the end, for its scene
constexpr int kStartSound = 74, kVictorySound = 75, kDefeatSound = 76;

void WorldThrowShooting::Init(int tableId, eSTAGETYPE stageType) {
  Base::Init(tableId, stageType);
  ShowCursor(false);
  if (!StageData) return;
  StageType = eSTAGETYPE::STAGE_SPECIAL;
  GameTime = ProgressTime = 0;
  LoadSounds();
  HideUI("GamePlayPanel");

  // She shoots with weapons of her own kind, if need be with lent ones.
  auto& weapons = GameInfo::Instance().WeaponList();
  auto weapon = FirstRecord(weapons, [](const WeaponData& owned) { return owned.TableID == kHerWeapon; });
  // Stays empty when she has a weapon of her own, and so tells below whether there is a record to
  // take back.
  std::shared_ptr<WeaponData> lent;
  if (!weapon) {
    weapon = lent = std::make_shared<WeaponData>();
    // Counts up to the first UID that finds no weapon, so the lent one can't be mistaken for an
    // owned one: with 1 and 2 taken it gets 3.
    lent->WeaponUID = 1;
    while (GameInfo::Instance().GetWeaponData(lent->WeaponUID)) ++lent->WeaponUID;
    lent->TableID = kHerWeapon;
    lent->TableData = Tables::Game().FindWeapon(kHerWeapon);
    weapons.push_back(lent);
  }
  Player = CreateHeroine(kShooter, kHerCostume, weapon->WeaponUID);
  // The lent weapon had to be in the account's list while the heroine was made. It leaves by
  // pointer, so owned weapons stay.
  if (lent) std::erase(weapons, lent);
  PlacePlayer();

  AddDirectorOf("ShootingStart", "drt_minigame_shooting_start_pendra");
  AddDirectorOf("GameFailed", "drt_minigame_shooting_fail_pendra");
  AddDirectorOf("GameSuccess", "drt_minigame_shooting_clear_pendra");
  // Moves every scene added so far, so it has to come after the AddDirectorOf calls and before the
  // first scene plays.
  if (kStartTransform)
    for (const auto& [key, director] : mDicDirector)
      Utility::InitTransform(director->object(), kStartTransform->World().position, kStartTransform->World().rotation,
                             Vec3::One());
  if (!PlayDirector("ShootingStart", Bound(this, &WorldThrowShooting::EndIntro))) EndIntro();
  PostInit();
}

void WorldThrowShooting::PlacePlayer() {
  if (!Player) return;
  Player->SetHp(100);
  if (Player->Input()) Player->Input()->SwitchOn(false);
  KeepHeroineStill();
  if (kStartTransform) Player->SetInitialPosition(kStartTransform->World().position, kStartTransform->World().rotation);
}

void WorldThrowShooting::EndIntro() {
  Base::EndIntro();
  if (Player) {
    KeepHeroineStill();  // the scene has let her go
    Player->PlayAniImmediate(eAnimation::ThrowIdle);
  }
  GameStart();
}

void WorldThrowShooting::GameStart() {
  ShowUI("GameStartPanel", true);
  SoundManager::Instance().PlayUISnd(kStartSound);
  if (Player) Player->object().SwitchOn(true);
  HideUI("GamePlayPanel");
  ShowUI(kHud);  // the manager looks for it
  if (ThrowingManager* game = Scenes::Find<ThrowingManager>()) game->ThrowMiniGameStart(Player.get());
}

// ---- The end

void WorldThrowShooting::EndShooting(const std::string& director) {
  IsEndGame = true;
  ChangeToFinishBGM(true);
  HideUI(kHud);
  // Init hid the cursor; the player needs it again for the result popup.
  PlayDirector(director, [] { ShowCursor(true); });
}

void WorldThrowShooting::OnShootingGameFailed() {
  EndShooting("GameFailed");
  Later("GameFailedMoveToLobby", kSecondsToResult, &WorldThrowShooting::GameFailedMoveToLobby);
}
void WorldThrowShooting::GameFailedMoveToLobby() {
  SoundManager::Instance().PlayUISnd(kDefeatSound);
  // A defeat pays nothing, so the popup comes at once, with no report to wait for.
  BikeModeResultPopup::Show(false, 0, 0);
}

void WorldThrowShooting::OnShootingGameSuccess() {
  EndShooting("GameSuccess");
  Later("GameSuccessMoveToLobby", kSecondsToResult, &WorldThrowShooting::GameSuccessMoveToLobby);
}
void WorldThrowShooting::GameSuccessMoveToLobby() {
  SoundManager::Instance().PlayUISnd(kVictorySound);
  // No popup yet: it comes from ShowVictory, after the server has accepted the result.
  ShowResultUI();
}

static int Score() {
  // Read afresh for the gold, the popup and the missing points; without a manager the score is 0.
  const ThrowingManager* game = ThrowingManager::Current();
  return game ? game->GetScore() : 0;
}

void WorldThrowShooting::ShowResultUI() {
  Base::ShowResultUI();
  IsEndGame = true;
  // The cast rounds down: 1250 points at a rate of 0.03 make 37.5 and pay 37 gold, and 33 points
  // pay none.
  ReportVictory(static_cast<int>(static_cast<float>(Score()) * kScoreRate));
}
void WorldThrowShooting::ShowVictory(int goldCount) {
  BikeModeResultPopup::ScoreResultShot(true, Score(), goldCount);
}

std::string WorldThrowShooting::WhatWasMissing() const {
  constexpr int kPoints = 7711;
  // With 500 points asked for and 480 made, 20 are missing. It never says less than 1.
  return StageData ? Text(kPoints, {std::max(1, StageData->ConditionValue - Score())}) : "";
}
