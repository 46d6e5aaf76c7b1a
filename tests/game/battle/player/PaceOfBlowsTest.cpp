// A heroine strikes as often whatever the frame rate.
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/player/Player.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/Tables.h"
#include "tests/support/GameRun.h"

namespace {

// What her combo takes from enemies that stand before her and don't flinch, in twenty seconds.
float Damage(int heroineId, float framesPerSecond) {
  GameRun run;
  // The client table is shared, so its rows are copied here and put back before returning; other
  // tests would otherwise meet monsters with a million hit points. The change comes before
  // StartStage so that the wave is made with it.
  auto& monsters = const_cast<GameClientTable&>(Tables::Client()).Monsters;
  const auto usual = monsters;
  for (auto& monster : monsters) monster.MaxHP = 1'000'000;
  run.StartStage(1, heroineId);
  Player* her = run.heroine();
  run.Stick(0, 1);
  run.WaitFor([&] { return run.EnemiesAlive() > 0; });
  run.Stick(0, 0);
  run.Seconds(2);  // they appear

  const Vec3 place = her->object().World().position;
  const Unit::UnitList enemies = her->GetEnemyList(true);
  const int key = AppMgr::Instance().CustomInput->GetKeyMapping(eKeyKind::Attack)->GetPCKey();
  const float frame = 1 / framesPerSecond;
  // Once a second everyone is put back in place, so what the blows shift can't add up over the
  // run.
  for (int second = 0; second < 20; ++second) {
    her->SetInitialPosition(place, {});
    for (const Ref<Unit>& enemy : enemies) {
      enemy->skipAttack = true;
      enemy->StopBT();
      enemy->holdPositionRef = 1;
      enemy->CurrentSuperArmor = eSuperArmor::Lv2;
      enemy->SetInitialPosition(place + Vec3{0, 0, 1.4f}, Euler({0, 180, 0}));
    }
    // Half a frame of slack keeps rounding from adding a frame: at 10 a second, t after ten frames
    // is about 1, which isn't below 0.95.
    for (float t = 0; t < 1 - frame / 2; t += frame) {
      // The key is down in even tenths of a second and up in odd ones, which at 10 frames a second
      // is one frame each.
      Input::InjectKey(key, static_cast<int>(t * 10) % 2 == 0);  // five presses a second
      run.account.engine.Frame(frame);
    }
  }
  float damage = 0;
  for (const Ref<Unit>& enemy : enemies) damage += enemy->maxHp() - enemy->curHp();
  monsters = usual;
  return damage;
}

TEST(PaceOfBlows, IsTheSameAtEachFrameRate) {
  for (int heroine : {1, 9}) {
    const float usual = Damage(heroine, 60);
    // Dividing by the damage at 60 frames makes 0.08 mean eight per cent for both heroines,
    // however hard they hit.
    for (float rate : {10.f, 144.f}) EXPECT_NEAR(Damage(heroine, rate) / usual, 1, 0.08f) << heroine << " at " << rate;
  }
}

}  // namespace
