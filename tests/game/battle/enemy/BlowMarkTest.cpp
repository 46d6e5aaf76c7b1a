#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/enemy/BlowMark.h"
#include "game/battle/unit/AniEvent.h"
#include "tests/game/battle/enemy/EnemyStage.h"

namespace {
using Area = BlowMark::Area;

struct BlowMarkTest : EnemyStage {
  // Lets it strike once; just before the blow she stands at that place of its mark: 1 is the edge. True if it hits her.
  testing::AssertionResult HitsAt(Enemy& enemy, eActionCommand command, float across, float along) {
    Until([&] { return !enemy.actionSystem()->currentAction(); }, 3);
    Seconds(0.1f);
    enemy.SetInitialPosition({0, 0, 3}, Euler({0, 180, 0}));
    her->SetInitialPosition({0, 0, 0.5f}, {});
    her->TemporaryInvincible = true;  // struck, but not thrown
    her->cmptBuffDebuff()->Clear();   // what an earlier blow gave her may hurt her, too
    her->MainCollider->HitCount = 0;
    enemy.CommandAction(command, nullptr);
    const auto* mark = enemy.Own<BlowMark>();
    const auto& played = *enemy.aniEvent();
    const auto blow = [&] { return played.GetNextAttackEvent(played.curAniType(), true); };
    const_cast<sAniInfo*>(played.GetAniInfo(played.curAniType()))->rotateToTarget = false;
    const bool comes =
        Until([&] { return mark->isShown() && blow() && played.GetCurrentFrame() > blow()->frame - 1; }, 3);
    if (!comes) {
      ADD_FAILURE() << "it shows no mark";
      return testing::AssertionFailure();
    }
    const auto next = blow();
    const Area& area = mark->area();
    const Vec3 place{across * area.across / 2, 0, along * area.along / 2};
    her->SetInitialPosition(area.centre + area.rotation * place, {});
    Until([&] { return next->startEvent; }, 0.2f);
    return testing::AssertionResult(her->MainCollider->HitCount > 0)
           << "mark of " << area.across << " by " << area.along;
  }
};

// Whoever leaves the mark isn't hit, whatever the enemy's size; whoever stays is.
TEST_F(BlowMarkTest, AMarkShowsWhatABlowReaches) {
  using enum eActionCommand;
  const std::pair<eActionCommand, eAnimation> kBlows[] = {
      {Attack01, eAnimation::Attack01}, {Attack02, eAnimation::Attack02}, {Attack03, eAnimation::Attack03},
      {Attack05, eAnimation::Attack05}, {Attack06, eAnimation::Attack06}, {Attack07, eAnimation::Attack02}};
  for (const auto& row : Tables::Client().Monsters) Row(row.ID).AI = "";
  for (const auto& row : Tables::Client().Monsters) {
    if (row.AttackPower == 0 || row.ModelPb.ends_with("Turret")) continue;  // that one stands on another
    Enemy* enemy = Spawn(row.ID, {0, 0, 3});
    if (!enemy || enemy->object().layer != +eLayer::Enemy) continue;
    Seconds(1.5f);
    for (const auto& [command, ani] : kBlows) {
      if (!enemy->actionSystem()->HasAction(command) || enemy->aniEvent()->GetAllMeleeAttackEvent(ani).empty())
        continue;
      SCOPED_TRACE(row.ModelPb + " " + std::string(NameOf(command)));
      EXPECT_TRUE(HitsAt(*enemy, command, 0, 0.9f));
      EXPECT_FALSE(HitsAt(*enemy, command, 0, 1.25f));  // it still comes a hand's breadth after her
      EXPECT_FALSE(HitsAt(*enemy, command, 1.15f, 0.3f));
    }
    enemy->Deactivate();
  }
}
}  // namespace
