/*
 * Keeps a marker beside its owner that points at a target which is off screen and reddens while
 * that target winds up an attack. SetTarget chooses whom to follow, and OnFixedStep then decides
 * anew at each step whether to show, colour and place it. Init must come before the first step,
 * since without an owner the marker stays hidden.
 */
#include "game/battle/enemy/EnemyNavigator.h"

#include <utility>

#include "engine/render/ModelPart.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"

REGISTER_CLASS(EnemyNavigator)

void EnemyNavigator::OnCreated() {
  object().SetLayer(+eLayer::BattleAreaPortal);  // which cut scenes leave out
  for (ModelPart* mesh : object().BelowAll<ModelPart>(true)) {
    mListRenderer.emplace_back(mesh);
    if (!mesh->materials.empty()) mListMtrl.emplace_back(mesh->MaterialAt(0));
  }
}

void EnemyNavigator::Init(Player* owner, Colour defaultColor, float y) {
  constexpr float kAhead = 0.5f;  // metres, toward the target
  mOwner = owner;
  mRelativePos = {0, y, kAhead};
  Target = nullptr;
  mChangingColor = false;
  mDefaultColor = defaultColor;
  // Claims to be shown so that the call below passes the check for no change in Show and really
  // switches the meshes off.
  mbShow = true;
  Show(false);
}

void EnemyNavigator::Show(bool show) {
  if (std::exchange(mbShow, show) == show) return;
  if (!show) {
    Halt("ChangingColor");
    // Cleared with the halted routine, so that the next attack step can start the colouring again.
    mChangingColor = false;
  }
  for (const Ref<ModelPart>& mesh : mListRenderer) mesh->SwitchOn(show);
}

void EnemyNavigator::SetTarget(Unit* target) {
  if (Target.isSet() && Target == target && target) return;
  Target = target;
  Show(target);
  SetColor(mDefaultColor);
  mChangingColor = false;
}

void EnemyNavigator::SetColor(Colour colour) {
  for (const Ref<Material>& material : mListMtrl) material->Set("_Color", colour);
}

void EnemyNavigator::OnFixedStep() {
  if (!mOwner || !mOwner->IsActivate() || mOwner->curHp() <= 0) return Show(false);
  if (!Target) return Show(false);
  if (Target->curHp() <= 0) return SetTarget(nullptr);
  if (Target->isVisible || !Target->IsActivate()) return Show(false);
  Show(true);

  AniEvent* ani = Target->aniEvent().get();
  if (ani && ani->IsCurAnyAttackAni()) {
    // The flag lets the routine start once per attack rather than at every step.
    if (!std::exchange(mChangingColor, true))
      Run(ChangingColor(ani->GetFirstAttackEventLength(ani->curAniType())), "ChangingColor");
  } else {
    mChangingColor = false;
    SetColor(mDefaultColor);
  }

  const Vec3 from = mOwner->object().World().position, to = Target->object().World().position;
  // The offset turns with the level direction, so the marker keeps its height, while the rotation
  // below also tilts toward a higher or lower target.
  object().SetPosition(from + LookRotation(Utility::GetDirWithoutY(to, from)) * mRelativePos);
  object().SetRotation(LookRotation(Normalised(to - from)));
}

// Red by the time that the blow falls.
Routine EnemyNavigator::ChangingColor(float atkStartLength) {
  Colour colour = mDefaultColor;
  SetColor(colour);
  co_yield NextStep();
  for (float time = 0; atkStartLength > 0 && time <= atkStartLength;) {
    time += Clock::kStepTime;
    // Green and blue fall together: with an attack start of 0.5 seconds, both are at 0.5 after
    // 0.25 seconds.
    colour.g = colour.b = 1 - time / atkStartLength;
    SetColor(colour);
    co_yield NextStep();
  }
}
