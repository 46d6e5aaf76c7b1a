/*
 * Floats a bar of hit points, or a boss's mark, over an enemy and turns it to the camera. Init
 * ties the object to its enemy; from then on OnAfterFrame follows that enemy and hides the sprites
 * while it can't be seen. The bar's lengths are read from the enemy itself in Redraw, which the
 * calls for hit points and shield trigger. Both classes share OverHead and FaceCamera, and the
 * position has to be set before the turn.
 */
#include "game/ui/battle/UIHpBar.h"

#include <algorithm>

#include "engine/render/SceneCamera.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/story/cutscene/Director.h"

REGISTER_CLASS(UIHpBar)
REGISTER_CLASS(UIBoss)

// Templates mirror their sprites; with the head down they stand upright again.
static constexpr Place kMirrored{{}, {}, {1, -1, 1}};

static float HeightOf(const Unit& unit) {
  // Without a collider the height is 0, and the place falls back to the unit's own position. In a
  // direction other than 1, twice the radius counts: 0.4 gives 0.8.
  const UnitCollider* body = unit.MainCollider.get();
  if (!body) return 0;
  return body->direction() == 1 ? body->height() : body->radius() * 2;
}

Vec3 OverHead(const Unit& unit, Vec3 offset, float heights, bool offsetWithoutBone) {
  // The bone wins: heights and offsetWithoutBone matter just for units that lack it.
  if (const SceneObject* bone = unit.aniEvent()->GetBoneByName("hpbar")) return bone->World().position + offset;
  return unit.object().World().position + Vec3::Up() * (HeightOf(unit) * heights) +
         (offsetWithoutBone ? offset : Vec3());
}

void FaceCamera(SceneObject& object) {
  const SceneCamera* camera = SceneCamera::Main();
  if (camera)
    object.SetRotation(LookRotation(camera->object().World().position - object.World().position, -Vec3::Up()));
}

static bool Lies(const Unit& unit) {
  return unit.aniEvent() && unit.aniEvent()->IsLyingAni();
}

// ---- The bar

void UIHpBar::Init(Unit* parent) {
  // A unit that is no Enemy leaves this null, and the later updates then return at once.
  m_parent = dynamic_cast<Enemy*>(parent);
  object().SetPosition({});
  object().SetLocalScale(kMirrored.scale);
  Redraw();
  Show(true);
}

void UIHpBar::Redraw() {
  if (!m_parent) return;
  auto shrink = [](const Part<WorldSprite>& bar, float value, float whole) {
    Vec3 scale = bar->object().local().scale;
    // The bar shortens by its x scale, so 30 of 120 gives 0.25; a maximum of 0 gives an empty bar.
    scale.x = whole > 0 ? Clamp01(value / whole) : 0;
    bar->object().SetLocalScale(scale);
  };
  shrink(sprHp, m_parent->curHp(), m_parent->maxHp());
  const bool shielded = m_parent->maxShield() > 0;
  sprShieldBg->SwitchOn(shielded);
  sprShield->SwitchOn(shielded);
  if (shielded) shrink(sprShield, m_parent->curShield(), m_parent->maxShield());
}

void UIHpBar::AddHp(float) {
  if (m_parent && m_parent->isVisible && m_parent->curHp() < m_parent->maxHp()) Redraw();
}
void UIHpBar::SubHp(float) {
  if (!m_parent) return;
  // The enemy's hit points must be lowered before this call, since the amount passed in is
  // ignored.
  if (m_parent->curHp() <= 0)
    Show(false);
  else if (m_parent->isVisible)
    Redraw();
}
void UIHpBar::UpdateShield() {
  if (m_parent && m_parent->curShield() > 0 && m_parent->isVisible) Redraw();
}

void UIHpBar::OnAfterFrame() {
  if (!m_parent) return;
  if (!m_parent->isVisible) {
    for (const auto* sprite : {&sprBg, &sprHp, &sprShieldBg, &sprShield}) (*sprite)->SwitchOn(false);
    return;
  }
  // Changes that came while the enemy was unseen were skipped, so the lengths are caught up when
  // the sprites return.
  if (!sprHp->switchedOn()) {
    sprBg->SwitchOn(true);
    sprHp->SwitchOn(true);
    Redraw();
  }
  const bool lies = Lies(*m_parent);
  object().SetPosition(OverHead(*m_parent, lies ? m_parent->addHpLyingPos : m_parent->addHpPos, lies ? 1 : 0.5f, true));
  FaceCamera(object());
  StayModest();
}

// A gate's may be right before the camera: from here on it grows no more.
void UIHpBar::StayModest() {
  constexpr float kNear = 5;  // metres
  const SceneCamera* camera = SceneCamera::Main();
  if (!camera) return;
  const float distance = Distance(camera->object().World().position, object().World().position);
  // At 2 metres the scale is 0.4 of the full one, and from 5 metres on it is 1. Multiplying
  // kMirrored keeps the flip.
  object().SetLocalScale(kMirrored.scale * std::min(1.0f, distance / kNear));
}

// ---- The mark of a boss

void UIBoss::Init(Unit* parent) {
  mOwner = dynamic_cast<Enemy*>(parent);
  object().SetPosition({});
  object().SetLocalScale(kMirrored.scale);
  object().SwitchOn(true);
}

void UIBoss::OnAfterFrame() {
  if (!mOwner) return;
  const bool seen = mOwner->isVisible && mOwner->IsShowMesh && !Director::IsPlaying;
  spr->SwitchOn(seen);
  if (!seen) return;
  const bool lies = Lies(*mOwner);
  object().SetPosition(OverHead(*mOwner, lies ? mOwner->addHpLyingPos : mOwner->addHpPos, lies ? 0.5f : 1, false));
  FaceCamera(object());
}
