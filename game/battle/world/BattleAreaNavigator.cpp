/*
 * Hovers a slowly spinning arrow at the height of a player's collider and lays a marker at their
 * feet, both turned towards a destination. Creation gathers the model parts and materials; Init
 * binds the owner and hides the parts, and setting a destination shows and tints them. Each fixed
 * step then places both again.
 */
#include "game/battle/world/BattleAreaNavigator.h"

#include "engine/render/Material.h"
#include "engine/render/ModelPart.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/UnitCollider.h"

REGISTER_CLASS(BattleAreaNavigator)

constexpr float kDegreesPerSecond = 80;
constexpr float kAboveGround = 0.04f;

void BattleAreaNavigator::OnCreated() {
  object().SetLayer(+eLayer::BattleAreaPortal);
  m_ground = object().Child("Ground");
  for (ModelPart* part : object().BelowAll<ModelPart>(true)) {
    mListRenderer.emplace_back(part);
    mListMtrl.emplace_back(part->MaterialAt(0));
  }
}

void BattleAreaNavigator::Init(Player* owner) {
  mOwner = owner;
  mRelativePos = {0, owner->MainCollider ? owner->MainCollider->height() : 0, 0};
  Dest = {};
  Show(false);
}

void BattleAreaNavigator::Show(bool show) {
  for (const Ref<ModelPart>& part : mListRenderer)
    if (part) part->SwitchOn(show);
}

bool BattleAreaNavigator::IsShow() const {
  return !mListRenderer.empty() && mListRenderer[0] && mListRenderer[0]->switchedOn();
}

void BattleAreaNavigator::SetNextBattleArea(Vec3 position) {
  Dest = position;
  Show(true);
  for (const Ref<Material>& material : mListMtrl)
    if (material) material->Set("_Color", Colour{0.16f, 0.47f, 1, 1});
}

void BattleAreaNavigator::OnFixedStep() {
  // Hiding here lasts: a later step doesn't show the arrow again, a new destination does.
  if (!mOwner || !mOwner->IsActivate() || mOwner->curHp() <= 0) return Show(false);
  const Vec3 from = mOwner->object().World().position;
  const Vec3 ahead{Dest.x - from.x, 0, Dest.z - from.z};
  // Right on the destination there is no direction to look in, so the last pose stays.
  if (Length(ahead) == 0) return;
  const Quat look = LookRotation(ahead);
  object().SetPosition(from + look * mRelativePos);
  object().SetRotation(look * AxisAngle(Vec3::Forward(), mAngle));
  if (m_ground) {  // lies still
    m_ground->SetPosition(from + Vec3::Up() * kAboveGround);
    m_ground->SetRotation(look);
  }
  // At 80 degrees a second one turn takes 4.5 seconds.
  mAngle += kDegreesPerSecond * Clock::kStepTime;
  if (mAngle >= 360) mAngle = 0;
}
