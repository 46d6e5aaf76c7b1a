/*
 * Changes a unit's HP and shield and shows the result as numbers, flashes, bars and effects. All
 * healing ends in AddHp, which applies the heal buffs, while SubHp takes damage that has already
 * been worked out. Breaking the shield removes the super armour and starts a wait of stunDuration,
 * after which ChargeShield restores both. The HP bar of a boss is left alone here.
 */
#include <algorithm>
#include <cmath>

#include "engine/effects/Particles.h"
#include "game/app/Layers.h"
#include "game/app/SoundManager.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/TestScene.h"
#include "game/battle/world/World.h"
#include "game/ui/battle/UIDamageText.h"
#include "game/ui/battle/UIHpBar.h"

// A text that isn't shown now, or the first when all are.
template <class T>
static T* FreeText(const std::vector<Ref<T>>& texts) {
  auto found = std::find_if(texts.begin(), texts.end(), [](const Ref<T>& text) { return text && text->IsHide; });
  return found != texts.end() ? found->get() : texts.empty() ? nullptr : texts[0].get();
}

void Unit::AddHp(eToExecuteType toExecuteType, float add) {
  float healed = add;
  // Increases go first and decreases then work on their result, so the order affects the sum.
  if (m_buffStats)
    for (auto type : {UnitBuffStats::eIncreaseType::Increase, UnitBuffStats::eIncreaseType::Decrease})
      healed = m_buffStats->CalcBuffStat(toExecuteType, UnitBuffStats::eBuffStatType::Heal, type, healed, false, false,
                                         false, false, this);
  // Healing never lowers HP. With 900 of 1000, a heal of 300 gives 1000, and one turned to -50 by
  // debuffs leaves 900.
  m_curHp = std::max(m_curHp, std::min(m_curHp + healed, m_maxHp));
  if (UIRecoveryText* text = FreeText(mListUIRecoveryText))
    text->ShowRecovery(this, object().layer == +eLayer::Player, static_cast<int>(healed));
  if (m_grade != eGrade::Boss) mUIHpBar->AddHp(std::trunc(healed));
}
void Unit::AddHpPercentage(eToExecuteType toExecuteType, float addPercentage) {
  Unit::AddHp(toExecuteType, m_maxHp * addPercentage);
}
// Heals a share of what is missing: at 400 of 1000, 0.5 asks for 300 before buffs.
void Unit::AddHpPerCost(eToExecuteType toExecuteType, float addPercentage) {
  Unit::AddHp(toExecuteType, (m_maxHp - m_curHp) * addPercentage);
}

void Unit::SubHp(float damage, bool isCritical) {
  World* world = World::Current();
  // A test scene's switch overrules the world's. With damage off HP stays, but the flash and the
  // number still appear.
  bool hurts = world && (world->TestScene ? world->TestScene->EnableDamage : world->EnableDamage);
  if (hurts) m_curHp = std::clamp(m_curHp - damage, 0.0f, m_maxHp);
  FlashOnHit();
  if (UIDamageText* text = FreeText(mListUIDamageText))
    text->ShowDamage(this, object().layer == +eLayer::Player, isCritical,
                     damage <= 0 ? 0 : std::max(1, static_cast<int>(damage)));
  if (m_grade != eGrade::Boss) mUIHpBar->SubHp(std::trunc(damage));
}

// Tells whether there was a shield to hit, not whether it broke.
bool Unit::SubShield(float sub) {
  if (m_curShield <= 0) return false;
  m_curShield = std::clamp(m_curShield - sub, 0.0f, m_maxShield);
  return true;
}

void Unit::BreakShield() {
  m_curShield = 0;
  CurrentSuperArmor = BeforeSuperArmor = eSuperArmor::None;
  mCreatedSuperArmorId = 0;
  // A restore already under way keeps its time; a second break doesn't lengthen it.
  if (!Running(m_crRestoreShield)) Run(RestoreShield(), m_crRestoreShield);
  PlayShieldEffect(m_psShieldBreak.get());
  if (m_charType == eCharacterType::Monster)
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::Monster, "ArmorBreak");
  if (m_charType == eCharacterType::Character)
    SoundManager::Instance().PlaySnd(SoundManager::eSoundType::Player, "ArmorBreak");
}
Routine Unit::RestoreShield() {
  co_yield Seconds(stunDuration);
  m_crRestoreShield = {};
  ChargeShield();
}
void Unit::ChargeShield() {
  m_curShield = m_maxShield;
  CurrentSuperArmor = eSuperArmor::Lv2;
  BeforeSuperArmor = eSuperArmor::None;
  mCreatedSuperArmorId = 0;
  UpdateShieldGauge();
  PlayShieldEffect(m_psShieldOnHit.get());
}
void Unit::ChargeShieldImmediate() {
  if (m_maxShield <= 0) return;
  // The pending restore has to go, or it would fill the shield a second time later.
  Halt(m_crRestoreShield);
  m_crRestoreShield = {};
  ChargeShield();
}

// At the side from which the last hit came.
void Unit::PlayShieldEffect(Particles* ps) {
  if (!ps || !MainCollider) return;
  SceneObject& shown = ps->object();
  shown.SwitchOn(true);
  if (!m_attacker) return;
  Vec3 position = object().World().position, way = m_attacker->object().World().position - position;
  // Height is dropped so that the effect stands upright at half the collider's height, one radius
  // away from the unit's axis.
  way.y = 0;
  way = Normalised(way);
  shown.SetPosition(position + way * MainCollider->radius() + Vec3{0, MainCollider->height() * 0.5f, 0});
  shown.SetRotation(LookRotation(way));
  ps->Play();
}

void Unit::HideAllDamageFont() {
  for (const Ref<UIDamageText>& text : mListUIDamageText)
    if (text) text->HideDamage();
}
