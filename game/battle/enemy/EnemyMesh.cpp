/*
 * Switches a piece of a unit on or off as a whole: its colliders, the animation events tied to its
 * bones, and its own object. Init has to come before OnFirstFrame, which gathers those bones and
 * events. Until it has, Activate and Deactivate, both by way of Set, reach only the colliders and
 * the object.
 */
#include "game/battle/enemy/EnemyMesh.h"

#include <algorithm>

#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"

REGISTER_CLASS(EnemyMesh)

void EnemyMesh::Init(Unit* owner) {
  mOwner = owner;
}

void EnemyMesh::OnFirstFrame() {
  if (!mOwner || !mOwner->aniEvent() || ListCollider.empty()) return;
  mListRelatedBone.clear();
  mListRelatedAniEvt.clear();
  for (const Ref<UnitCollider>& collider : ListCollider) {
    if (!collider || !collider->object().parent()) continue;
    collider->object().parent()->VisitBranch([this](SceneObject& bone) {
      // Events are looked up by bone name, so a second bone of the same name would bring the same
      // events in twice.
      auto sameName = [&](const Ref<SceneObject>& known) { return known->name == bone.name; };
      if (!bone.Own<UnitCollider>() && std::ranges::none_of(mListRelatedBone, sameName))
        mListRelatedBone.emplace_back(&bone);
      return true;
    });
  }
  for (const Ref<SceneObject>& bone : mListRelatedBone) {
    const EventList events = mOwner->aniEvent()->GetAllEventByEffectsWithBoneName(bone->name);
    mListRelatedAniEvt.insert(mListRelatedAniEvt.end(), events.begin(), events.end());
  }
}

void EnemyMesh::Activate() {
  Set(true);
}
void EnemyMesh::Deactivate() {
  Set(false);
}

void EnemyMesh::Set(bool whole) {
  for (const Ref<UnitCollider>& collider : ListCollider)
    if (collider) collider->Enable(whole);
  // The flag is the reverse of the switch: events are skipped while the piece is off.
  for (const auto& event : mListRelatedAniEvt) event->SkipCheckEvent = !whole;
  object().SwitchOn(whole);
}

bool EnemyMesh::IsActivate() const {
  return object().ownSwitch();
}
