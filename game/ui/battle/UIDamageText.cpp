/*
 * Floats a number at a unit for durationTime_ seconds and then frees itself for the next one. The
 * derived classes choose the label and format the number, and Show starts the tween and the timer.
 * Until Hide lets go of the unit, the text follows it after each frame. IsHide tells whoever hands
 * these out that one is free.
 */
#include "game/ui/battle/UIDamageText.h"

#include "engine/render/SceneCamera.h"
#include "game/app/Utility.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/BattleHud.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(UIFloatingText)
REGISTER_CLASS(UIDamageText)
REGISTER_CLASS(UIRecoveryText)

void UIFloatingText::Show(Unit* parent, TextLabel* style, const std::string& text) {
  if (!BattleHudShown() || !style) return;
  // A text that is used again may still show another style, such as a critical hit before a normal
  // one.
  if (m_lbCurrent) m_lbCurrent->object().SwitchOn(false);
  m_parent = parent;
  m_lbCurrent = style;
  style->SetText(text);
  style->colour.a = 1;
  // Places the text now, so that it doesn't appear for a frame where the last unit stood.
  Follow();
  GameSupport::TweenerPlay(style->object());
  IsHide = false;
  Run(HideLater(), "Hide");
}
Routine UIFloatingText::HideLater() {
  co_yield Seconds(durationTime_);
  Hide();
}
void UIFloatingText::Hide() {
  // If the text is hidden early, a timer that still ran would end the next text too soon.
  Halt("Hide");
  m_parent = nullptr;
  IsHide = true;
  if (m_lbCurrent) m_lbCurrent->object().SwitchOn(false);
}

void UIFloatingText::OnAfterFrame() {
  Follow();
}
void UIFloatingText::Follow() {
  const World* world = World::Current();
  // After Hide there is no unit, so the text simply stays where it is.
  if (!m_parent || !world || !world->InGameCamera) return;
  const SceneObject* bone = m_parent->aniEvent()->GetBoneByName("hpbar");
  Vec3 anchor = bone ? bone->World().position : m_parent->object().World().position;
  if (!bone && m_parent->MainCollider) {
    const bool low = !m_parent->aniEvent() || m_parent->aniEvent()->IsLyingAni();
    // Without the bone the height is reckoned from the collider: one that is 2 high puts the text
    // 1.6 above the unit's position, or 1 above it while the unit lies.
    anchor += Vec3::Up() * (m_parent->MainCollider->height() * (low ? 0.5f : 0.8f));
  }
  object().SetPosition(Utility::GetUIPosFrom3DPos(world->InGameCamera->MainCamera().get(), object().layer, anchor));
}

static void HideAll(std::initializer_list<const Part<TextLabel>*> styles) {
  for (const Part<TextLabel>* style : styles) style->Show(false);
}

void UIDamageText::OnCreated() {
  HideAll({&normalDamage, &criticalDamage, &charDamage});
}
void UIDamageText::ShowDamage(Unit* parent, bool isPlayer, bool critical, int damage) {
  // A critical hit has precedence, so one on the heroine uses criticalDamage and not charDamage.
  const Part<TextLabel>& style = critical ? criticalDamage : isPlayer ? charDamage : normalDamage;
  // A hit of 0 shows nothing and leaves a running text alone.
  if (damage != 0) Show(parent, style.get(), FLocalizeString::Filled("{0:N0}", {damage}));
}

void UIRecoveryText::OnCreated() {
  HideAll({&lbChar});
}
void UIRecoveryText::ShowRecovery(Unit* parent, bool, int recovery) {
  if (recovery != 0) Show(parent, lbChar.get(), FLocalizeString::Filled("+{0:N0}", {recovery}));
}
