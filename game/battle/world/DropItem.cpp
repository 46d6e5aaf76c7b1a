/*
 * Throws an item out at a place, lets it bounce to rest, and hands it to the heroine who comes
 * near. Init binds the table row and must precede Drop, which starts each appearance. Touches wear
 * the bounces down to a standstill, whereupon OnFixedStep sets mPrepare and begins to look for a
 * player within the box. MoveToPlayer cuts this short and sends the item flying to her, but the
 * pick-up still happens in OnFixedStep.
 */
#include "game/battle/world/DropItem.h"

#include "engine/audio/SoundClip.h"
#include "engine/base/Random.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/rules/GameSupport.h"

REGISTER_CLASS(DropItem)

constexpr float kDegreesPerSecond = 70;
constexpr float kBounceLoss = 0.3f;
constexpr float kFlySpeed = 32;  // metres per second, to the heroine

// Switches a whole pair of layers, not one item, so each call holds for all objects on the
// DropItem layer.
static void Collide(eLayer layer, bool on) {
  Physics::SetLayersCollide(+eLayer::DropItem, +layer, on);
}

void DropItem::OnCreated() {
  m_rigidBody = Own<Body>();
  m_boxCol = Own<BoxShape>();
}

void DropItem::Init(const GameClientTable::DropItem::Param& data) {
  // Only the address of the row is kept, so the table must outlive the item.
  m_data = &data;
  type = static_cast<eType>(data.Type);
  m_boItem = std::make_shared<BOItem>(data.ItemAddBOSetID1, nullptr);
  m_psGet = GameSupport::CreateParticle("Effect/Character/prf_fx_item_get.prefab", nullptr);
  object().SetLayer(+eLayer::DropItem);
}

void DropItem::Drop(Vec3 position) {
  object().SwitchOn(true);
  object().SetPosition(position);
  mPrepare = false;
  m_reduce = 1;
  // The upper bound is raised by one because Random::Whole leaves it out. This gives steps of 0.1:
  // sideways from -2.5 to 2.5, upwards from 3 to 5.
  auto tenths = [](int from, int to) { return static_cast<float>(Random::Whole(from, to + 1)) / 10; };
  m_force.x = tenths(-25, 25);
  m_force.y = tenths(30, 50);
  m_force.z = tenths(-25, 25);
  if (m_rigidBody) {
    m_rigidBody->gravityOn = true;
    m_rigidBody->AddImpulse(m_force);
  }
  if (World* world = World::Current()) world->EnemyMgr->AddDropItem(this);
  Collide(eLayer::Player, false);
  Collide(eLayer::Floor, true);
  Collide(eLayer::Wall, true);
}

void DropItem::OnTouchBegin(const Touch& touch) {
  if (!m_rigidBody) return;
  if (mPrepare) {
    m_reduce = 0;
  } else {
    if (touch.otherObject.tag != "Floor" && touch.otherObject.tag != "Wall") return;
    // Starting from 1, the touches leave 0.7, 0.4 and 0.1. The fourth reaches 0 and takes the
    // velocity away, which is what OnFixedStep waits for.
    m_reduce = std::max(0.f, m_reduce - kBounceLoss);
  }
  if (m_reduce > 0)
    m_rigidBody->AddImpulse(touch.normal * m_reduce);
  else
    m_rigidBody->velocity = {};
}

void DropItem::OnFixedStep() {
  if (!m_rigidBody || !m_boxCol) return;
  // The limit is on the squared speed, so it means 0.00001 metres per second. An item in flight to
  // the heroine has no gravity and is ready already.
  if (!mPrepare && m_rigidBody->gravityOn && SquaredLength(m_rigidBody->velocity) < 1e-10f) {
    mPrepare = true;
    Collide(eLayer::Player, true);
  }
  const Place& place = object().World();
  object().SetRotation(place.rotation * Euler({0, kDegreesPerSecond * Clock::kStepTime, 0}));
  if (!mPrepare) return;
  for (Shape* shape : Physics::InBox(place.position, m_boxCol->size, place.rotation, 1u << +eLayer::Player)) {
    auto* player = shape->object().tag == "Player" ? shape->Own<Player>() : nullptr;
    if (!player) continue;
    // The player takes the item before Get switches it off. Returning at once keeps a second shape
    // in the box from taking it again.
    player->GetItem(this);
    Get();
    m_rigidBody->velocity = {};
    return;
  }
}

void DropItem::Get() {
  if (m_boItem) m_boItem->Execute(eBOTimingType::GetItem, 0, false, false);
  if (fxSndGet) SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, fxSndGet.get(), 0.5f);
  if (m_psGet) {
    const float height = m_boxCol ? m_boxCol->size.y : 0;
    m_psGet->object().SetPosition(object().World().position + Vec3{0, height / 2, 0});
    m_psGet->object().SwitchOn(true);
    EffectManager::Instance().RegisterStopEff(m_psGet.get(), nullptr);
  }
  object().SwitchOn(false);
}

void DropItem::MoveToPlayer() {
  if (!object().Live()) return;
  Collide(eLayer::Player, true);
  Collide(eLayer::Floor, false);
  Collide(eLayer::Wall, false);
  if (m_rigidBody) m_rigidBody->gravityOn = false;
  // Being ready at once lets OnFixedStep hand the item over on its way, since UpdateMove has no
  // check for arrival.
  mPrepare = true;
  Run(UpdateMove(), "UpdateMove");
}

// Away from her and up at first, then it turns to her.
Routine DropItem::UpdateMove() {
  const World* world = World::Current();
  const Ref<Player> player = world ? world->Player.get() : nullptr;
  if (!player) co_return;
  const Vec3 away =
      object().World().position - player->object().World().position + object().World().rotation * Vec3::Up();
  const Vec3 start = Normalised(away) * 0.1f;
  for (float time = 0; player;) {
    // Time runs at double rate, so the turn is complete after half a second. The start vector is
    // only 0.1 long: at a share of 1/11 both directions weigh the same already. Normalising the
    // sum keeps the speed constant.
    time += 2 * Clock::kStepTime;
    const float share = SmoothStep(0, 1, time);
    const Vec3 position = object().World().position;
    const Vec3 there = Normalised(player->GetCenterPos() - position);
    object().SetPosition(position + Normalised(start * (1 - share) + there * share) * (kFlySpeed * Clock::kStepTime));
    co_yield NextStep();
  }
}
