#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <iostream>

#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/WeaponData.h"
#include "tests/support/GameRun.h"

namespace {

// Plays as somebody who has just learned it: walks on, strikes whoever is nearest, uses a skill when there is one, and
// gets out of the way of every second blow.
class Beginner {
 public:
  explicit Beginner(GameRun& run) : run_(run) {}

  void Play() {
    constexpr float kReach = 2;
    const Unit* enemy = Nearest();
    const Vec3 way = (enemy ? enemy->object().World().position : NextPlace()) - Here();
    if (!enemy || Length(way) > kReach) {
      Walk(way);
      return run_.Seconds(0.1f);
    }
    run_.Stick(0, 0);
    const Ref<ActionSystem>& moves = enemy->actionSystem();
    const bool strikes = moves && moves->IsCurrentAnyAttackAction();
    if (strikes && !std::exchange(sawIt_, true) && ++blows_ % 2 == 0) return run_.Press(eKeyKind::Dash, 0.2f);
    sawIt_ = strikes;
    constexpr eKeyKind kRow[] = {eKeyKind::Attack, eKeyKind::Attack, eKeyKind::Attack,
                                 eKeyKind::Attack, eKeyKind::USkill, eKeyKind::WeaponSkill};
    run_.Press(kRow[presses_++ % std::size(kRow)], 0.2f);
  }

 private:
  Vec3 Here() const { return run_.heroine()->object().World().position; }
  const Unit* Nearest() const {
    const Unit* nearest = nullptr;
    float least = 1e9f;
    for (const Ref<Unit>& enemy : run_.world()->EnemyMgr->listEnemy()) {
      if (!enemy || !enemy->IsActivate() || enemy->curHp() <= 0) continue;
      const float away = Distance(enemy->object().World().position, Here());
      if (away < least) nearest = enemy.get();
      least = std::min(least, away);
    }
    return nearest;
  }
  Vec3 NextPlace() const {
    const BattleAreaManager& level = *run_.areas();
    const BattleArea* area = level.GetCurrentBattleArea();
    if (area && area->portalEntry && area->portalEntry->Live()) return area->portalEntry->World().position;
    if (const std::vector<Vec3>* way = area ? area->GetPathPointListOrNull(Here()) : nullptr) {
      const Vec3 nearest = way->front();
      const float away = Distance(nearest, Here());
      if (way->size() > 1) return away < Distance(nearest, way->at(1)) ? way->at(1) : nearest;
      if (away > 1) return nearest;
    }
    const BattleArea* next = level.GetBattleArea(level.CurBattleAreaIndex + 1);
    return next ? next->object().World().position : Here();
  }
  void Walk(Vec3 way) {
    const Quat view = run_.world()->InGameCamera->object().World().rotation;
    const Vec3 right = view * Vec3{1, 0, 0}, ahead = Normalised(Vec3{-right.z, 0, right.x});
    const Vec3 direction = Normalised(Vec3{way.x, 0, way.z});
    run_.Stick(Dot(direction, right), Dot(direction, ahead));
  }

  GameRun& run_;
  std::size_t presses_ = 0;
  int blows_ = 0;
  bool sawIt_ = false;  // the blow that is coming
};

struct Case {
  int stage, level;  // that she and her weapon have by then, if she played each stage before once
};
std::ostream& operator<<(std::ostream& out, const Case& one) {
  return out << "Stage" << one.stage;
}

// The share of her health that is left when the stage is won, or nothing.
float Play(const Case& one, std::uint64_t seed) {
  constexpr float kPatience = 300;
  GameRun run(seed);
  GameInfo& info = run.account.info();
  const std::shared_ptr<CharData> heroine = info.GetCharDataByTableID(1);
  heroine->Level = info.GetWeaponData(heroine->EquipWeaponUID)->Level = one.level;
  info.UserData().Goods[+eGOODSTYPE::AP] = 100;
  run.StartStage(one.stage);
  Beginner player(run);
  while (!run.world()->IsEndGame && run.world()->ProgressTime < kPatience) player.Play();
  const float left = run.world()->IsEndGame ? run.heroine()->curHp() / run.heroine()->maxHp() : 0;
  std::cout << one << ": " << std::lround(run.world()->ProgressTime) << " s, " << std::lround(100 * left) << "% left\n";
  return left;
}

// PACE=5 in the environment plays each stage five times and tells how it went.
class StagePace : public testing::TestWithParam<Case> {};

TEST_P(StagePace, ABeginnerWinsAtTheThirdTryAtTheLatest) {
  if (const char* times = std::getenv("PACE"))
    for (int seed = 1; seed <= std::atoi(times); ++seed) Play(GetParam(), seed);
  else
    EXPECT_TRUE(Play(GetParam(), 1) > 0 || Play(GetParam(), 2) > 0 || Play(GetParam(), 3) > 0);
}
INSTANTIATE_TEST_SUITE_P(Story, StagePace,
                         testing::Values(Case{1, 1}, Case{2, 2}, Case{3, 3}, Case{4, 4}, Case{5, 4}, Case{6, 5},
                                         Case{7, 5}, Case{8, 6}, Case{9, 6}, Case{10, 7}, Case{101, 5}, Case{102, 6},
                                         Case{103, 6}, Case{104, 7}, Case{105, 7}, Case{201, 8}, Case{202, 9},
                                         Case{203, 9}, Case{204, 10}, Case{205, 11}, Case{40001, 3}, Case{60021, 3},
                                         Case{60031, 3}, Case{60013, 9}, Case{70002, 4}),
                         testing::PrintToStringParamName());

}  // namespace
