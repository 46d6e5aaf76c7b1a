/*
 * Keeps the player's hit points, skill points and the supporter's cooldown, and shows them on the
 * arena panel or the normal play panel, depending on the mode. Hit point changes go through the
 * base class first, so the panel shows the outcome. AddSp fires the battle options for a full
 * gauge; UseSp ends them and sees to it that the ChargingSP routine refills what was spent. The
 * world runs that routine and the cooldown's, so both check whether the player has been removed.
 * The last methods bring her back from death.
 */
#include <algorithm>

#include "engine/audio/SoundClip.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UIGamePlayPanel.h"

using BattleAround::ArenaPanel;
using BattleAround::InArena;
using BattleAround::PlayPanel;

// ---- Hit points

float Player::GetMaxHp() {
  // Without character data the stored maximum is returned. Otherwise each call works it out afresh
  // and also updates mOriginalMaxHp, but not m_maxHp. With 1000 points and an arena rate of 2, the
  // arena gets 2000.
  if (!m_charData) return m_maxHp;
  mOriginalMaxHp = GameSupport::GetMaxHp(*m_charData, eWeaponSlot::MAIN);
  if (InArena()) mOriginalMaxHp *= Tables::Battle().ArenaHPRate;
  return mOriginalMaxHp;
}

void Player::ShowHp(bool healed) {
  if (InArena())
    healed ? ArenaPanel()->AddPlayerHp(this) : ArenaPanel()->SubPlayerHp(this);
  else if (healed)
    PlayPanel()->AddPlayerHp(m_curHp, m_maxHp, m_curShield, m_maxShield);
  else
    PlayPanel()->SubPlayerHp(m_curHp, m_maxHp, m_curShield, m_maxShield);
}

void Player::AddHp(eToExecuteType toExecuteType, float add) {
  Base::AddHp(toExecuteType, add);
  ShowHp(true);
}
void Player::AddHpPercentage(eToExecuteType toExecuteType, float addPercentage) {
  Base::AddHpPercentage(toExecuteType, addPercentage);
  ShowHp(true);
}
void Player::AddHpPerCost(eToExecuteType toExecuteType, float addPercentage) {
  Base::AddHpPerCost(toExecuteType, addPercentage);
  ShowHp(true);
}
void Player::SubHp(float damage, bool isCritical) {
  Base::SubHp(damage, isCritical);
  // Who is still learning can't fall. Shown is what she has.
  if (m_curHp < 1 && GameSupport::IsInGameTutorial() && object().layer == +eLayer::Player) m_curHp = 1;
  ShowHp(false);
}

// ---- Skill points

float Player::WeaponSkillSp() const {
  // Zero stands for a missing weapon, data or table row. As skill points don't go below zero in
  // AddSp, a cost of zero is never out of reach there.
  const std::shared_ptr<BOWeapon>& weapon = boWeapon();
  return weapon && weapon->data() && weapon->data()->TableData ? static_cast<float>(weapon->data()->TableData->UseSP)
                                                               : 0;
}

void Player::ShowWeaponSkillButton() {
  PlayPanel()->ShowWpnSkillBtn(HasWeaponActiveSkill(), IsActiveWeaponSkill());
}

void Player::AddSp(float add) {
  const float max = Tables::Battle().USMaxSP;
  // A full gauge leaves early, so the two options below fire on reaching the maximum and not again
  // on each further gain. The exact comparison works because the clamp stores the maximum itself:
  // with 100 as the limit, 95 plus 10 gives 100.
  if (m_curSp == max || BattleAround::IsTutorialAt(8, 1)) return;
  m_curSp = std::clamp(m_curSp + add, 0.0f, max);
  if (InArena()) {
    ArenaPanel()->AddPlayerSp(this);
  } else {
    if (boWeapon()) ShowWeaponSkillButton();
    PlayPanel()->AddPlayerSp(m_curSp, WeaponSkillSp());
  }
  if (m_curSp < max) return;
  ExecuteBattleOption(eBOTimingType::OnMaxSP, 0, false, false, nullptr);
  ExecuteBattleOption(eBOTimingType::MaxSP, 0, false, false, nullptr);
}

void Player::UseSp(float sp, bool decrease) {
  if (sp <= 0) return;
  // The base class changes m_curSp, and the panels need the old value as well.
  const float before = m_curSp;
  Base::UseSp(sp);
  if (InArena()) {
    ArenaPanel()->SubPlayerSp(this, before);
  } else {
    if (decrease)
      PlayPanel()->DecreasePlayerSp(m_curSp, WeaponSkillSp());
    else
      PlayPanel()->SubPlayerSp(m_curSp, before, WeaponSkillSp());
    // The button needs refreshing only when the rest no longer pays for the weapon skill.
    if (boWeapon() && m_curSp < WeaponSkillSp()) ShowWeaponSkillButton();
  }
  // Options that last while the gauge is full end as soon as it isn't, for supporter and weapon
  // alike.
  if (m_curSp < Tables::Battle().USMaxSP) {
    EndMaxSpOption(m_boSupporter.get(), eToExecuteType::Supporter);
    EndMaxSpOption(boWeapon().get(), eToExecuteType::Weapon);
  }
  // A running routine is left alone, since it reads m_curSp again every frame and so notices the
  // loss.
  if (!Running(m_crChargingSP)) StartChargingSP();
}

void Player::EndMaxSpOption(const BattleOption* options, eToExecuteType toExecuteType) {
  // A null owner is allowed, so UseSp can pass a missing supporter or weapon.
  std::shared_ptr<sBattleOptionData> data = options ? options->GetBattleOptionInfo(eBOTimingType::MaxSP) : nullptr;
  if (!data) return;
  EndBattleOption(data->battleOptionSetId);
  SetSpeedRateByCalcBuff(toExecuteType, true);
}

void Player::StartChargingSP() {
  // The old routine is halted first; two at once would fill the gauge twice as fast.
  StopChargingSP();
  if (World* world = World::Current()) world->Run(ChargingSP(), m_crChargingSP);
}
void Player::StopChargingSP() {
  Halt(m_crChargingSP);
  m_crChargingSP = {};
}

// With a maximum of 100, a regeneration time of 50 and an SPRegenIncRate of 0.5, this gives 100 /
// 50 * 1.5 = 3 points a second.
float Player::SpPerSecond() const {
  return Tables::Battle().USMaxSP / Tables::Battle().USSPRegenSpeedTime * (1 + SPRegenIncRate);
}

Routine Player::ChargingSP() {
  // The rate is read once, so a changed SPRegenIncRate counts only after StartChargingSP is called
  // again.
  const float most = Tables::Battle().USMaxSP, perSecond = SpPerSecond();
  m_chargingSPTime = 0;
  while (!removed() && m_curSp < most) {
    World* world = World::Current();
    bool held = (world && world->IsPause) || (Director::CurrentPlaying && Director::CurrentPlaying->isPause);
    if (!held) {
      m_chargingSPTime += deltaTime();
      // Going through AddSp keeps the panel up to date and fires the full gauge options, as with
      // any other gain.
      AddSp(m_chargingSPTime * perSecond);
      m_chargingSPTime = 0;
    }
    co_yield NextFrame();
  }
  m_curSp = most;
  m_crChargingSP = {};
}

float Player::GetUltimateSkillDefaultAtkPower() {
  if (!m_buffStats) return m_attackPower;
  using Stat = UnitBuffStats::eBuffStatType;
  using Way = UnitBuffStats::eIncreaseType;
  float power = m_attackPower;
  // The decrease works on the outcome of the increase, and the result is kept from falling below
  // zero.
  for (Way way : {Way::Increase, Way::Decrease})
    power = m_buffStats->CalcBuffStat(eToExecuteType::Unit, Stat::UltimateSkillAtkPower, way, power, true, false, true,
                                      false, nullptr);
  return std::max(0.0f, power);
}

// ---- The supporter's skill

// She speaks, and her bubble stays as long as that takes.
void Player::SupporterSpeaks(eVOICESUPPORTER line) {
  // The opponent's supporter stays silent. ArenaPanel() is used unchecked below, so callers ask
  // InArena() first.
  if (OpponentPlayer || !m_boSupporter || !m_boSupporter->data()) return;
  SoundManager::SoundInfo sound = VoiceMgr::Instance().PlaySupporter(line, m_boSupporter->data()->TableID);
  if (sound && sound->clip) ArenaPanel()->SupporterSpeak(sound->clip->length());
}

float Player::SupporterMaxCoolTime() const {
  // The conditional makes a temporary shared_ptr, and binding it to the const reference keeps it
  // alive to the end of the method.
  const std::shared_ptr<CardData>& card = m_boSupporter ? m_boSupporter->data() : nullptr;
  return card && card->TableData ? static_cast<float>(card->TableData->CoolTime) : 0;
}

void Player::ShowSupporterCoolTime() {
  if (InArena() && !OpponentPlayer && m_boSupporter && m_boSupporter->data())
    ArenaPanel()->UpdateSupporterCoolTime(CurSupporterCoolTime, SupporterMaxCoolTime());
}

bool Player::UseSupporterActiveSkill() {
  if (!m_boSupporter || m_curHp <= 0) return false;
  // Only the arena has a cooldown. Elsewhere she needs just a supporter and some hit points left.
  if (InArena()) {
    if (CurSupporterCoolTime > 0) return false;
    SupporterSpeaks(eVOICESUPPORTER::Skill);
    StartSupporterCoolTime();
  }
  m_boSupporter->Execute(eBOTimingType::Use, 0, false, false);
  m_boSupporter->Execute(eBOTimingType::UseAction, 0, false, false);
  return true;
}

void Player::StartSupporterCoolTime() {
  if (!m_boSupporter) return;
  const float whole = SupporterMaxCoolTime();
  // A cooldown of 20 with a reduction rate of 0.25 becomes 15. The clamp turns a rate above 1 into
  // no wait and keeps a negative one from lengthening it.
  CurSupporterCoolTime = std::clamp(whole - SupporterCoolTimeDecRate * whole, 0.0f, whole);
  RunSupporterCoolTime();
}

void Player::RunSupporterCoolTime() {
  // Without this, a second routine would count the same cooldown down at double speed.
  Halt(mCrUpdateSupporterCoolTime);
  if (World* world = World::Current()) world->Run(UpdateSupporterCoolTime(), mCrUpdateSupporterCoolTime);
}

Routine Player::UpdateSupporterCoolTime() {
  while (!removed() && CurSupporterCoolTime > 0) {
    auto* arena = dynamic_cast<WorldPVP*>(World::Current());
    // In the arena time counts only once the battle has started, though the display is refreshed
    // before that too. In other worlds it counts at once.
    if (!arena || arena->IsBattleStart) CurSupporterCoolTime -= Clock::kStepTime;
    if (arena) ShowSupporterCoolTime();
    co_yield NextStep();
  }
  if (removed()) co_return;
  if (InArena()) SupporterSpeaks(eVOICESUPPORTER::SkillGauge);
  // False, because the routine is ending by itself and mustn't halt its own handle.
  InitSupporterCoolTime(false);
}

void Player::InitSupporterCoolTime(bool stopCoroutine) {
  if (stopCoroutine) Halt(mCrUpdateSupporterCoolTime);
  CurSupporterCoolTime = 0;
  ShowSupporterCoolTime();
}

void Player::InitSupporterCoolTimeDecRate() {
  // A cooldown already running keeps its length, as the rate is read only when one starts.
  SupporterCoolTimeDecRate = 0;
  ShowSupporterCoolTime();
}

// ---- The ways back from death

void Player::Reborn() {
  Base::Reborn();
  // In the arena, hit and skill points stay as the base class leaves them.
  if (!InArena()) {
    m_curHp = m_maxHp;
    m_curSp = Tables::Battle().USInitSP;
  }
  if (m_buffStats) m_buffStats->Clear();
  m_cmptBuffDebuff->Clear();
}

void Player::Resurrection() {
  SetGroundedRigidBody();
  m_curHp = m_maxHp;
  // Adding the whole maximum fills the gauge from any level and fires the full gauge options if it
  // wasn't full before.
  AddSp(Tables::Battle().USMaxSP);
  BattleAround::Camera()->RestoreCullingMask();
  BattleAround::Camera()->SetDefaultMode();
  if (GameUIManager* screens = GameUIManager::Instance()) screens->ShowUI("GamePlayPanel", true);
  PlayPanel()->SubPlayerHp(m_curHp, m_maxHp, m_curShield, m_maxShield);
  // Shown again because AddSp returns before reaching the panel when the gauge was already full.
  PlayPanel()->AddPlayerSp(m_curSp, WeaponSkillSp());
  isDying = false;
  m_actionSystem->CancelCurrentAction();
  PlayAniImmediate(eAnimation::Idle01);
}
