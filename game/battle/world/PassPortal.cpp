#include <algorithm>
#include <cmath>

#include "engine/effects/Particles.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/world/IObserver.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"

// The way out that the enemies of some stages run for. Its gauge tells how far the first of them still has to go; the
// player is warned when that isn't far. It flares up when one of them has got through.
class PassPortal : public OtherObject, public IObserver {
  CLASS(PassPortal, OtherObject)
 public:
  Part<Particles> psPass;

  void OnFixedStep() override {
    Base::OnFixedStep();
    const World* world = World::Current();
    if (world && world->UIPlay && !world->IsEndGame) Watch(*world);
  }
  void OnNotify(eObserverMsg msg) override {
    if (msg == eObserverMsg::PASS_PORTAL) psPass->Play();
  }

 private:
  void Watch(const World& world);
  int MetresLeft(const World& world) const;  // none run: -1

  int mLeft = 0, mWhole = 0;  // metres: of the first runner, and the most there were
  bool mWarned = false;
};
DESCRIBE(PassPortal, psPass)
REGISTER_CLASS(PassPortal)

int PassPortal::MetresLeft(const World& world) const {
  int left = -1;
  for (const Ref<Unit>& unit : world.EnemyMgr->listEnemy()) {
    const auto* enemy = dynamic_cast<const Enemy*>(unit.get());
    if (!enemy || enemy->curHp() <= 0 || !enemy->IsActivate()) continue;
    if (enemy->GetTargetOnStart() != eTargetOnStart::OtherObject) continue;
    const Vec3 way = object().World().position - enemy->object().World().position;
    const int metres = static_cast<int>(std::lround(Length(Vec3{way.x, 0, way.z})));
    if (left < 0 || metres < left) left = metres;
  }
  return left;
}

void PassPortal::Watch(const World& world) {
  constexpr int kWarningText = 1519, kMetresText = 1520, kNear = 16;
  constexpr Colour kHurry{1, 0.3f, 0.25f, 1}, kUsual{0.44f, 0.72f, 1, 1};
  const int left = MetresLeft(world);
  if (left == mLeft) return;
  mLeft = left;
  UIGamePlayPanel& panel = *world.UIPlay;
  panel.ActiveNPCGauge(left >= 0, nullptr);
  mWhole = left < 0 ? 0 : std::max(mWhole, left);
  if (left >= 0) {
    panel.DefenceObjHp->Set(left, mWhole, false);
    FLocalizeString::SetLabel(panel.DefenceObjHp->kLabel, kMetresText, {left});
  }
  const bool near = left >= 0 && left <= kNear;
  panel.DefenceObjHp->kGaugeSpr->colour = near ? kHurry : kUsual;
  if (near && !mWarned)
    panel.m_screenEffect->ShowHUD(FLocalizeString::Instance().GetText(kWarningText), {}, false,
                                  Tables::Config().DefenceModeWarningNoticeDuration);
  mWarned = near;
}
