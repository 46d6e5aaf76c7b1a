/*
 * Swaps the weapon in hand and answers questions about it: its skill, its objects, its clones and
 * the shield effects. ChangeWeapon is the centre: it picks the slot, takes the base stats, adds
 * gems and skills, shows the weapon on her and her clones, ends the old weapon's options and
 * starts the new ones. mCurWeaponIndex ties this together, as weapon data, options and costume
 * items are all looked up by it.
 */
#include "engine/effects/Particles.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/rules/GameSupport.h"
#include "game/ui/battle/UIGamePlayPanel.h"

using BattleAround::InArena;
using BattleAround::PlayPanel;

constexpr int kWeaponChangeEffect = 60001;

const std::shared_ptr<WeaponData>& Player::WeaponInHand() const {
  return mWeaponDatas[mCurWeaponIndex];
}

void Player::ChangeWeapon(bool init) {
  const int old = mCurWeaponIndex;
  // GetMaxHp adds this share, so it must be cleared before the base stats are taken.
  mAddMaxHpRate = 0;
  float hpShare = 1;
  if (!init) {
    // The slots form a ring, so the last is followed by the first. An empty next slot ends the
    // change.
    const int next = (old + 1) % WEAPON_SLOTS;
    if (!mWeaponDatas[next]) return;
    // Noted before the maximum changes, as AddMaxHp refills her. With 300 of 1000 the share is
    // 0.3, and a new maximum of 1200 leaves her with 360.
    hpShare = m_maxHp > 0 ? m_curHp / m_maxHp : 1;
    const std::shared_ptr<WeaponData> before = WeaponInHand();
    mCurWeaponIndex = next;
    TakeBaseStatsOfWeapon();
    PlayPanel()->ChangeWeapon(before);  // shows what the next change brings back
    EffectManager::Instance().Play(this, kWeaponChangeEffect, EffectManager::eType::Common);
  }

  // With init set, no base stats are taken above, so they must already be in place when gems and
  // skills are added.
  Reset2ndStats();
  AddGemStats(GemsOf(WeaponInHand().get()));
  SetSkillStats();
  if (m_costumeUnit) m_costumeUnit->ShowWeaponByIndex(mCurWeaponIndex);
  for (int i = 0; i < CloneCount; ++i) ChangeCloneWeaponByWeaponIndex(i, mCurWeaponIndex);
  // With init set the index has not moved, so nothing is ended.
  if (mCurWeaponIndex != old) EndOptionsOfWeapon(mBOWeapons[old].get());
  // Fixed before the start options run, so that what those add through AddMaxHp is counted on top.
  mOriginalMaxHp = m_maxHp;

  ExecuteGameStartOptions(!init && !InArena());
  // If SP is already full at the change, the MaxSP options are run from here.
  if (m_curSp >= Tables::Battle().USMaxSP) ExecuteBattleOption(eBOTimingType::MaxSP, 0, false, false, nullptr);
  if (!InArena()) {
    // Outside the arena the refill by AddMaxHp is undone with the noted share, which is 1 for
    // init.
    m_curHp = hpShare * m_maxHp;
    PlayPanel()->m_playerHp->InitUIGaugeUnit(static_cast<int>(m_curHp), static_cast<int>(m_maxHp));
    PlayPanel()->InitPlayerSp(m_curSp, WeaponSkillSp());
    ShowWeaponSkillButton();
  }
  OnAfterChangeWeapon();
}

void Player::TakeBaseStatsOfWeapon() {
  // A borrowed fighter is reckoned from the friend's weapons, cards and gems, with no team bonus.
  // m_curHp is left for the caller to settle.
  if (IsFriendChar && FriendCharData)
    m_maxHp = GetMaxHp(FriendCharData->MainWeaponData.get(), FriendCharData->SubWeaponData.get(),
                       FriendCharData->CardList, FriendCharData->MainGemList, FriendCharData->SubGemList, 0);
  else
    m_maxHp = GetMaxHp();
  mOriginalMaxHp = m_maxHp;
  if (m_charData) SetAttackStats(static_cast<eWeaponSlot>(mCurWeaponIndex));
}

void Player::EndOptionsOfWeapon(const BattleOption* options) {
  if (!options) return;
  // A copy of the list, so the loop is not disturbed if ending an option changes the original.
  const auto all = options->ListBattleOptionData;
  for (const std::shared_ptr<sBattleOptionData>& data : all) {
    EndBattleOption(data->battleOptionSetId);
    SetSpeedRateByCalcBuff(eToExecuteType::Weapon, true);
  }
}

// ---- The weapon's own skill

bool Player::HasWeaponActiveSkill() const {
  return boWeapon() && boWeapon()->HasActiveSkill();
}
bool Player::IsActiveWeaponSkill() const {
  // A cost of 0 or less does not count as ready.
  return WeaponSkillSp() > 0 && m_curSp >= WeaponSkillSp();
}
void Player::OnEventWeaponSkill() {
  if (boWeapon() && m_curSp >= WeaponSkillSp()) UseWeaponActiveSkill();
}
void Player::UseWeaponActiveSkill() {
  // SP is not checked here, only that she is alive; OnEventWeaponSkill compares the cost first.
  if (boWeapon() && m_curHp > 0) boWeapon()->Execute(eBOTimingType::UseAction, 0, false, false);
}

// ---- What she holds

bool Player::HasSubWeapon() const {
  return static_cast<bool>(mWeaponDatas[+eWeaponSlot::SUB]);
}
const std::shared_ptr<BOWeapon>& Player::GetBOWeaponBySlot(eWeaponSlot wpnSlot) const {
  return mBOWeapons[+wpnSlot];
}

void Player::ShowWeapon(bool show) {
  if (!m_costumeUnit) return;
  if (show)
    m_costumeUnit->ShowWeaponByIndex(mCurWeaponIndex);
  else
    m_costumeUnit->HideWeapon();
}

void Player::SetSpeedRateByBuff(float rate, bool withAniSpeed, bool changeEffectSpeed) {
  Base::SetSpeedRateByBuff(rate, withAniSpeed, changeEffectSpeed);
  // The weapon can be a unit with its own speed, so it has to be given the same rate to keep in
  // step with her.
  if (Unit* weapon = GetCurrentUnitWeaponOrNull()) weapon->SetSpeedRateByBuff(rate, withAniSpeed, changeEffectSpeed);
}

static CostumeUnit::sWeaponItem* ItemInHand(const Part<CostumeUnit>& costume, int slot) {
  return costume ? costume->GetWeaponItemOrNull(slot) : nullptr;
}

Unit* Player::GetCurrentUnitWeaponOrNull() const {
  if (mCurWeaponIndex >= static_cast<int>(ListUnitWeaponClone.size())) return nullptr;
  const CostumeUnit::sWeaponItem* item = ItemInHand(m_costumeUnit, mCurWeaponIndex);
  return item ? item->AddedUnitWeapon.get() : nullptr;
}

Unit* Player::GetCurrentUnitWeaponCloneOrNull(int index) const {
  if (mCurWeaponIndex >= static_cast<int>(ListUnitWeaponClone.size())) return nullptr;
  // Index 0 is the weapon itself and clones count from 1, so index 2 reads clones[1]. Anything
  // outside gives null.
  if (index == 0) return GetCurrentUnitWeaponOrNull();
  const auto& clones = ListUnitWeaponClone[mCurWeaponIndex];
  return index > 0 && index <= static_cast<int>(clones.size()) ? clones[index - 1].get() : nullptr;
}

void Player::HideCurrentUnitWeaponClone() {
  // Goes through the clones of every slot, not just the one in hand.
  for (const auto& clones : ListUnitWeaponClone)
    for (const Ref<Unit>& clone : clones)
      if (clone) clone->Deactivate();
}

AttachObject* Player::GetCurrentLWeaponOrNull() const {
  const CostumeUnit::sWeaponItem* item = ItemInHand(m_costumeUnit, mCurWeaponIndex);
  return item ? item->LeftObj.get() : nullptr;
}
AttachObject* Player::GetCurrentRWeaponOrNull() const {
  const CostumeUnit::sWeaponItem* item = ItemInHand(m_costumeUnit, mCurWeaponIndex);
  return item ? item->RightObj.get() : nullptr;
}

// ---- Shield

// The row's texts only switch the effects on.
void Player::LoadShieldEffects() {
  if (!m_data) return;
  auto load = [](Ref<Particles>& effect, const std::string& wanted, const char* path) {
    // An effect whose text is empty is not created, so its pointer has to be checked before use.
    if (wanted.empty()) return;
    effect = GameSupport::CreateParticle(path, nullptr);
    if (effect) effect->object().SwitchOn(false);
  };
  load(m_psShieldOnHit, m_data->EffShield, "Effect/prf_fx_shield.prefab");
  load(m_psShieldBreak, m_data->EffShieldBreak, "Effect/prf_fx_broken_shield.prefab");
}

void Player::UpdateShieldGauge() {
  ShowHp(false);
}
