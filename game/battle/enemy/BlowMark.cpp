/*
 * Works out in each fixed step which blow comes next, where it will land and how soon, and lays a
 * mark on the floor there. A landing that was announced goes before the attacks of the running
 * animation. Reaches then fills the area and tells whether the blow can hit at her height, and
 * ShowArea places the fitting mark and lets its light grow. The remembered blow tells a new attack
 * from one that goes on, which decides when the glint appears and where the growth starts.
 */
#include "game/battle/enemy/BlowMark.h"

#include <algorithm>
#include <utility>

#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/HitBox.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"

REGISTER_CLASS(BlowMark)

namespace {
constexpr float kHighLeap = 5;         // metres
constexpr float kAboveGround = 0.09f;  // metres: what is painted on a floor lies on it, too

// Made when it is first shown: most enemies need one or two of the three.
SceneObject* Effect(Ref<SceneObject>& effect, const char* path, SceneObject& parent) {
  if (effect) return effect.get();
  effect = ResourceMgr::Instance().Instantiate("effect", path);
  if (!effect) return nullptr;
  // Off until the caller has placed it, so it doesn't flash up at the parent's origin.
  effect->SwitchOn(false);
  effect->HangUnder(&parent, false);
  effect->SetLayer(parent.layer);
  return effect.get();
}
}  // namespace

void BlowMark::OnCreated() {
  m_owner = Own<Unit>();
}

void BlowMark::OnDisabled() {
  Hide();
}

void BlowMark::Hide() {
  m_shown = false;
  // With the blow forgotten, the next attack counts as a new one and gets its glint again.
  m_blow = nullptr;
  for (const Ref<SceneObject>& effect : {m_round, m_box})
    if (effect) effect->SwitchOn(false);
}

void BlowMark::Announce(const std::shared_ptr<sEvent>& landing) {
  m_landing = landing;
}

static std::shared_ptr<sEvent> NextAttack(const AniEvent& played) {
  // The first that fits wins, so the order in which the animation lists its attacks matters.
  for (const std::shared_ptr<sEvent>& attack : played.GetAllAttackEvent(played.curAniType()))
    if (!attack->startEvent && !attack->behaviourOnEndAction) return attack;
  return nullptr;
}

void BlowMark::OnFixedStep() {
  const World* world = World::Current();
  const AniEvent* played = m_owner ? m_owner->aniEvent().get() : nullptr;
  // Taken out even if nothing gets shown: an announcement lasts for one step, and a leap that
  // stops announcing loses its mark in the next.
  const std::shared_ptr<sEvent> landing = std::exchange(m_landing, nullptr);
  // A leaping enemy may have its mesh hidden; the landing is marked all the same.
  const bool fights = played && object().layer == +eLayer::Enemy && m_owner->curHp() > 0 && !Director::IsPlaying &&
                      world && !world->IsEndGame && (m_owner->IsShowMesh || landing);
  const std::shared_ptr<sEvent> attack = !fights ? nullptr : landing ? landing : NextAttack(*played);
  if (!attack) {
    if (m_blow) Hide();
    return;
  }

  const float frame = played->GetCurrentFrame();
  // Before m_blow is set, as an empty one means that the attack begins now. Going from one blow to
  // the next without a gap gives no second glint.
  if (!m_blow && m_owner->IsShowMesh) ShowGlint();
  // A frame before the remembered one means that the animation has started over, so the same blow
  // grows from the start again.
  if (m_blow != attack.get() || frame < m_begin) m_begin = frame;
  m_blow = attack.get();
  const float height = m_owner->object().World().position.y;
  // Has to come before the share, which needs the height of the ground that Reaches puts into the
  // area.
  m_shown = Utility::IsAnyMeleeAttack(attack->behaviour) && Reaches(*attack, landing != nullptr);
  // In a leap the height counts: 5 m up gives 0, 2 m gives 0.6, the ground 1. Otherwise frames do:
  // begun at 10, due at 30, now 20, gives 0.5. The divisor is at least 1 in case the blow is due
  // at once.
  const float share = landing ? 1 - (height - m_area.centre.y) / kHighLeap
                              : (frame - m_begin) / std::max(attack->frame - m_begin, 1.0f);
  ShowArea(std::clamp(share, 0.05f, 1.0f));
}

// How far the enemy still steps forward until then: its steps end at its target, unless they go through it.
static float StepBefore(const Unit& owner, const sEvent& blow) {
  const AniEvent& played = *owner.aniEvent();
  const sAniInfo* info = played.GetAniInfo(played.curAniType());
  const EventList* events = info ? played.GetAniEvent(info->clipName) : nullptr;
  const float frame = played.GetCurrentFrame();
  float way = 0;
  for (std::size_t i = 0; events && i < events->size(); ++i) {
    const sEvent& step = *(*events)[i];
    const float from = std::max(frame, step.frame), to = std::min(blow.frame, step.endFrame);
    // Also keeps both divisors below above zero, since from lies before the end of the step.
    if (step.behaviour != eBehaviour::StepForward || to <= from) continue;
    // A step of 4 m over frames 10 to 20, now at 15 with the blow at 18: 2 m are left, and 3 of
    // the 5 remaining frames pass before the blow, so 1.2 m count.
    float rest = step.stepForwardDist * (step.endFrame - from) / (step.endFrame - step.frame);
    const Unit* target = step.ignoreTarget ? nullptr : owner.mainTarget();
    if (target) rest = std::min(rest, owner.StepUpTo(*target));
    way += rest * (to - from) / (step.endFrame - from);
  }
  return way;
}

// Where her middle may not be when it falls. False if it passes above her, or below.
bool BlowMark::Reaches(const sEvent& blow, bool lands) {
  constexpr float kDeepest = 30;  // metres below the enemy
  const Unit* her = World::Current()->Player.get();
  const UnitCollider* body = her ? her->MainCollider.get() : nullptr;
  const float radius = body ? body->radius() : 0, height = body ? body->height() : 0;
  const Vec3 feet = m_owner->object().World().position;
  // Starts half a metre up, so that a floor level with the feet is met from above. With no floor
  // in reach the feet give the height.
  const RayHit floor = Physics::Ray(feet + Vec3::Up() * 0.5f, -Vec3::Up(), kDeepest, 1u << +eLayer::Floor);
  const float ground = floor ? floor.point.y : feet.y;

  float middle = feet.y, half = 0;
  m_area.round = blow.hitBoxSize == Vec3();
  if (m_area.round) {
    half = blow.atkRange * Tables::Battle().AttackRangeAllowGap;
    // Widened by her radius, so her middle alone decides: a reach of 2 m and a radius of 0.5 give
    // 5 m across.
    m_area = {feet, {}, 2 * (half + radius), 2 * (half + radius), true};
  } else {
    const HitBox box = HitBoxOf(*m_owner, blow);
    middle = box.centre.y;
    half = box.half.y;
    // Of the box's rotation just the turn about the upright axis is kept, so the mark lies flat.
    m_area = {box.centre, Euler({0, EulerAngles(box.rotation).y, 0}), 2 * (box.half.x + radius),
              2 * (box.half.z + radius), false};
  }
  if (lands)
    middle += ground - feet.y;
  else
    m_area.centre = m_area.centre + m_owner->object().Forward() * StepBefore(*m_owner, blow);
  m_area.centre.y = ground;
  // Two spans of height have to overlap: with the ground at 0 and her height 1.6, a blow from 2 to
  // 4 passes above her.
  return middle - half < ground + height && middle + half > ground;
}

// As wide as the blow reaches, whatever the enemy's size; the light in it has grown to that share.
void BlowMark::ShowArea(float share) {
  // The mark of the other shape goes off first, since successive blows may differ in shape.
  if (m_round && !(m_shown && m_area.round)) m_round->SwitchOn(false);
  if (m_box && !(m_shown && !m_area.round)) m_box->SwitchOn(false);
  if (!m_shown) return;
  SceneObject* mark = m_area.round ? Effect(m_round, "Effect/Monster/Danger_Around.prefab", object())
                                   : Effect(m_box, "Effect/Monster/Danger_Ahead.prefab", object());
  if (!mark) return;
  mark->SwitchOn(true);
  mark->SetPosition(m_area.centre + Vec3::Up() * kAboveGround);
  mark->SetRotation(m_area.rotation);
  // The mark hangs under the enemy and would be scaled with it: 6 m across under an enemy of scale
  // 2 needs a local 3. The lower bound avoids a division by zero.
  mark->SetLocalScale(Vec3{m_area.across, 1, m_area.along} * (1 / std::max(object().World().scale.x, 1e-3f)));
  if (SceneObject* light = mark->Child("light")) light->SetLocalScale({share, 1, share});
}

void BlowMark::ShowGlint() {
  if (!Effect(m_glint, "Effect/Monster/Danger_Glint.prefab", object())) return;
  const SceneObject* head = m_owner->aniEvent()->GetBoneByName("Bip001 Head");
  m_glint->SetPosition(head ? head->World().position + Vec3::Up() * 0.1f : m_owner->GetHeadPos(0.8f));
  // Off and on again, so that the effect starts from its beginning even if it was still on.
  m_glint->SwitchOn(false);
  m_glint->SwitchOn(true);
}
