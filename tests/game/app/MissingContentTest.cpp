/*
 * Plays through a lost stage, a won one and a tour of the lobby's panels, and fails if a single
 * word reaches stderr meanwhile. Both runs start their own GameRun and share MeetEnemies, which
 * equips the heroine and walks her to the first enemies; the test wraps the two in one capture.
 */
#include <gtest/gtest.h>

#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "tests/support/GameRun.h"

namespace {

// She runs to the first enemies of the first stage, with all that she may carry.
void MeetEnemies(GameRun& run) {
  NetLocalSvr& server = run.account.server();
  const auto heroine = run.account.info().GetCharDataByTableID(1);
  // AddWeapon and AddCard give back the ids that the heroine wears; this comes before StartStage,
  // so she enters the stage with them.
  heroine->EquipWeapon2UID = server.AddWeapon(1002);
  heroine->EquipCard[0] = server.AddCard(3);
  run.StartStage(1);
  run.Stick(0, 1);
  run.WaitFor([&] { return run.EnemiesAlive() > 0; });
  run.Stick(0, 0);
  run.Seconds(1);
}

void Lose() {
  GameRun run;
  MeetEnemies(run);
  run.StrikeHeroine();
  EXPECT_TRUE(run.WaitFor([&] { return run.world()->IsEndGame; }));
  run.Seconds(5);
}

void WinAndLookAround() {
  GameRun run;
  MeetEnemies(run);
  run.heroine()->AddSp(1e4f);
  for (eKeyKind button : {eKeyKind::Attack, eKeyKind::Dash, eKeyKind::SupporterSkill, eKeyKind::WeaponSkill,
                          eKeyKind::ChangeWeapon, eKeyKind::USkill}) {
    run.Press(button);
    run.Seconds(2);
  }
  run.KillAllEnemies();
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("GameResultPanel"); }));

  // The tour begins after the lobby has opened the battle's result, so the change of scene is over
  // by then.
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Lobby, "Lobby");
  EXPECT_TRUE(run.WaitFor([&] { return run.ScreenIsOpen("BattleResultPopup"); }));
  using enum LobbyUIManager::ePANELTYPE;
  for (const auto panel : {MAIN, CHARMAIN, CHARINFO, GACHA, ITEM, STORYMAIN, STORY, DAILY, TIMEATTACK}) {
    LobbyUIManager::Instance()->SetPanelType(panel);
    run.Seconds(1);
  }
}

// What the game looks for and doesn't find, it tells.
TEST(MissingContent, APlayerMeetsNothingThatIsMissing) {
  testing::internal::CaptureStderr();
  Lose();
  WinAndLookAround();
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}

}  // namespace
