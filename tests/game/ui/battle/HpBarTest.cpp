/*
 * Puts an enemy's health bar into a running scene and measures where a fixed camera sees it, since
 * a bar hung under another object could end up turned or mirrored. The enemy class supplies the
 * numbers, the bar shows them after Init, and a last loss of health has to switch the bar's object
 * off.
 */
#include <cstdlib>

#include "engine/render/ModelPart.h"
#include "engine/render/Screen.h"
#include "game/battle/enemy/Enemy.h"
#include "game/ui/battle/UIHpBar.h"
#include "tests/support/BattleStage.h"

namespace {

class HurtEnemy : public Enemy {
  CLASS(HurtEnemy, Enemy)
 public:
  HurtEnemy() { isVisible = true; }
  void Set(float hp, float shield) {
    // Both maxima are 100, so a health of 40 makes the fraction 0.4 that the test expects as the
    // bar's scale.
    m_maxHp = m_maxShield = 100;
    m_curHp = hp;
    m_curShield = shield;
  }
  void OnCreated() override {}
  void OnFixedStep() override {}
  void OnFrame() override {}
  void OnAfterFrame() override {}
};
REGISTER_CLASS(HurtEnemy)

struct HpBarTest : BattleStage {
  HpBarTest() : BattleStage(std::getenv("GALLERY")) {}
};

TEST_F(HpBarTest, StandsUprightOverItsEnemyAndShrinksToTheLeft) {
  auto* enemy = NewObject("Enemy")->Attach<HurtEnemy>();
  enemy->Set(40, 80);
  enemy->addHpPos = {0, 2, 0};
  SceneObject* object = ResourceMgr::Instance().Instantiate("ui", "UI/EnemyHp.prefab");
  ASSERT_TRUE(object);
  object->HangUnder(&enemy->object(), false);
  auto* bar = object->Own<UIHpBar>();
  bar->Init(enemy);
  camera->SetFixedMode({0, 2, -4}, {0, 0, 0}, 40, true);
  Seconds(0.1f);
  EXPECT_FLOAT_EQ(bar->sprHp->object().local().scale.x, 0.4f);
  const SceneCamera& lens = *camera->MainCamera();
  const Vec3 left = lens.ToViewport(bar->sprHp->object().ToWorld({0, 0, 0}));
  // Local x runs along the bar; seen from behind, point 1 would lie left of point 0.
  const Vec3 right = lens.ToViewport(bar->sprHp->object().ToWorld({1, 0, 0}));
  const Vec3 shield = lens.ToViewport(bar->sprShield->object().World().position);
  EXPECT_LT(left.x, right.x);
  EXPECT_GT(shield.y, left.y);
  if (std::getenv("GALLERY")) {
    LayerCamera::Main()->SwitchOn(false);
    Seconds(0.1f);
    KeepPicture(Screen::Read(), "enemy_bar");
  }

  enemy->Set(0, 0);
  bar->SubHp(40);
  EXPECT_FALSE(object->ownSwitch());
}

}  // namespace
