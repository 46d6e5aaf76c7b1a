#include "game/battle/enemy/BlowMark.h"

#include <algorithm>
#include <cmath>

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
constexpr float kAboveGround = 0.09f;  // metres: what is painted on a floor lies on it, too

Vec3 Flat(Vec3 way) {
  return {way.x, 0, way.z};
}

SceneObject* Load(const char* path, SceneObject& parent) {
  SceneObject* effect = ResourceMgr::Instance().Instantiate("effect", path);
  if (!effect) return nullptr;
  effect->SwitchOn(false);
  effect->HangUnder(&parent, false);
  effect->SetLayer(parent.layer);
  return effect;
}
}  // namespace

void BlowMark::OnCreated() {
  m_owner = Own<Unit>();
  m_round = Load("Effect/Monster/Danger_Around.prefab", object());
  m_box = Load("Effect/Monster/Danger_Ahead.prefab", object());
  m_glint = Load("Effect/Monster/Danger_Glint.prefab", object());
}

void BlowMark::OnDisabled() {
  Hide();
}

void BlowMark::Hide() {
  m_shown = false;
  m_blow = nullptr;
  for (const Ref<SceneObject>& effect : {m_round, m_box})
    if (effect) effect->SwitchOn(false);
}

static const sEvent* NextBlow(const AniEvent& played) {
  for (const std::shared_ptr<sEvent>& blow : played.GetAllMeleeAttackEvent(played.curAniType()))
    if (!blow->startEvent && !blow->behaviourOnEndAction) return blow.get();
  return nullptr;
}

void BlowMark::OnFixedStep() {
  const World* world = World::Current();
  const AniEvent* played = m_owner ? m_owner->aniEvent().get() : nullptr;
  const bool fights =
      played && m_owner->curHp() > 0 && m_owner->IsShowMesh && !Director::IsPlaying && world && !world->IsEndGame;
  const sEvent* blow = fights ? NextBlow(*played) : nullptr;
  if (blow && Reaches(*blow))
    Show(*blow);
  else if (m_shown)
    Hide();
}

// Where her middle may not be when it falls. False if it passes above her, or below.
bool BlowMark::Reaches(const sEvent& blow) {
  constexpr float kDeepest = 30;  // metres below the enemy
  const Unit* her = World::Current()->Player.get();
  const UnitCollider* body = her ? her->MainCollider.get() : nullptr;
  const float radius = body ? body->radius() : 0, height = body ? body->height() : 0;
  const Vec3 step = m_owner->object().Forward() * m_owner->aniEvent()->GetStepBefore(blow);
  const Vec3 feet = m_owner->object().World().position;
  const RayHit floor = Physics::Ray(feet + Vec3::Up() * 0.5f, -Vec3::Up(), kDeepest, 1u << +eLayer::Floor);
  const float ground = floor ? floor.point.y : feet.y;

  m_area.round = blow.hitBoxSize == Vec3();
  float lowest = feet.y, highest = feet.y;
  if (m_area.round) {
    const float range = blow.atkRange * Tables::Battle().AttackRangeAllowGap;
    m_area.centre = feet;
    m_area.rotation = {};
    m_area.across = m_area.along = 2 * (range + radius);
    lowest -= range;
    highest += range;
  } else {
    const HitBox box = HitBoxOf(*m_owner, blow);
    m_area.centre = box.centre;
    m_area.rotation = Euler({0, EulerAngles(box.rotation).y, 0});
    m_area.across = 2 * (box.half.x + radius);
    m_area.along = 2 * (box.half.z + radius);
    lowest = box.centre.y - box.half.y;
    highest = box.centre.y + box.half.y;
  }
  m_area.centre = m_area.centre + Flat(step);
  m_area.centre.y = ground;
  return lowest < ground + height && highest > ground;
}

void BlowMark::Show(const sEvent& blow) {
  const AniEvent& played = *m_owner->aniEvent();
  const float frame = played.GetCurrentFrame(), scale = std::max(object().World().scale.x, 1e-3f);
  if (m_blow != &blow || frame < m_begin) m_begin = frame;
  if (!m_blow && m_glint) {
    m_glint->SwitchOn(false);
    m_glint->SwitchOn(true);
  }
  m_blow = &blow;
  m_shown = true;

  if (m_glint) {
    const SceneObject* head = played.GetBoneByName("Bip001 Head");
    m_glint->SetPosition(head ? head->World().position + Vec3::Up() * 0.1f : m_owner->GetHeadPos(0.8f));
  }
  SceneObject* shown = (m_area.round ? m_round : m_box).get();
  SceneObject* other = (m_area.round ? m_box : m_round).get();
  if (other) other->SwitchOn(false);
  if (!shown) return;
  shown->SwitchOn(true);
  shown->SetPosition(m_area.centre + Vec3::Up() * kAboveGround);
  shown->SetRotation(m_area.rotation);
  shown->SetLocalScale(Vec3{m_area.across, 1, m_area.along} * (1 / scale));
  const float grown = std::clamp((frame - m_begin) / std::max(blow.frame - m_begin, 1.0f), 0.05f, 1.0f);
  if (SceneObject* light = shown->Child("light")) light->SetLocalScale({grown, 1, grown});
}
