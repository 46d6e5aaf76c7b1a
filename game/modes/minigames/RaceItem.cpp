/*
 * Moves the race's items and answers when the rider touches them, and holds a follower that stays
 * in place relative to its target. While the rider's magnet works, OnFixedStep draws near items
 * towards her seat; OnTriggerBegin then plays the sound and effect of the kind and switches the
 * item off.
 */
#include "game/modes/minigames/RaceItem.h"

#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "engine/scene/Clock.h"
#include "game/battle/world/EffectManager.h"
#include "game/modes/minigames/RaceRider.h"
#include "game/modes/minigames/WorldBike.h"

REGISTER_CLASS(RaceItem)
REGISTER_CLASS(RaceFollowBike)

constexpr float kPull = 2.5f;  // times the rider's speed

void RaceItem::OnFirstFrame() {
  _collider = Own<Shape>();
  mWorldBike = dynamic_cast<WorldBike*>(World::Current());
}

// In fixed steps, and never past her: at full speed a frame's way is longer than she is.
void RaceItem::OnFixedStep() {
  const RaceRider* rider = mWorldBike ? mWorldBike->kRider.get() : nullptr;
  if (!rider || !rider->bIsMagnet()) return;
  const Vec3 seat = rider->SeatInStep(), place = object().World().position;
  const float distance = Distance(seat, place);
  // A distance of 0 must end here: there would be no direction to look in, and the division below
  // would fail.
  if (distance > rider->kMagnetDistance || distance <= 0) return;
  object().SetRotation(LookRotation(seat - place));
  // At a speed of 40 the pull is 100 per second, so an item outruns the rider and catches up with
  // her. The smaller value wins, so the last step ends exactly on the seat.
  const float way = std::min(distance, rider->kSpeed * kPull * Clock::kStepTime);
  object().SetPosition(place + (seat - place) * (way / distance));
}

void RaceItem::OnTriggerBegin(const Touch& touch) {
  // The collider that is touched may sit below the rider in the scene, so she is looked for
  // upwards from it.
  const RaceRider* rider = touch.otherObject.tag == "Player" ? touch.otherObject.Above<RaceRider>() : nullptr;
  if (!rider) return;
  const Vec3 place = object().World().position;
  constexpr auto kKind = EffectManager::eType::Each_Monster_Normal_Hit;
  switch (kRaceItemType) {
    case eRaceItemType::coin:
      rider->PlayRaceFXSound(eRaceSound::get_coin);
      EffectManager::Instance().Play(place, 0, kKind);
      break;
    case eRaceItemType::magnet:
      rider->PlayRaceFXSound(eRaceSound::get_magnet);
      break;
    case eRaceItemType::booster:
      rider->PlayRaceFXSound(eRaceSound::get_boost);
      break;
    case eRaceItemType::hprecovery:
      rider->PlayRaceFXSound(eRaceSound::get_hp);
      EffectManager::Instance().Play(place, 2, kKind);
      break;
  }
  object().SwitchOn(false);
}

void RaceFollowBike::OnFirstFrame() {
  // Remembers where the target lies as seen from this object; OnFrame restores that view.
  if (kTarget) m_localTargetPosition = object().ToLocal(kTarget->World().position);
}
void RaceFollowBike::OnFrame() {
  if (!kTarget) return;
  const Vec3 spot = object().ToWorld(m_localTargetPosition + kTargetSpeed);
  // Moves by the gap between the target and the spot where it should appear. kTargetSpeed acts as
  // an offset to that spot, in this object's own axes: at zero the first distance is kept.
  object().SetPosition(object().World().position + kTarget->World().position - spot);
}
