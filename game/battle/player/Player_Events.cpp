/*
 * Turns events and blows into what the heroine does and suffers. OnEvent sends buttons to their
 * virtual handlers and changes of her values to OnStatEvent; buttons pressed while a blow freezes
 * her wait in mPressedInPause. OnHit lets TakeHit apply the damage, try the options that may save
 * her, and start a hit reaction or her death, before OnAfterHit has its turn. Her own hits come
 * back through OnSuccessAttack, which feeds the combo, the camera and the callbacks. Quick time
 * events, dragging, items and walls have small handlers at the end.
 */
#include <algorithm>
#include <utility>

#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Touch.h"
#include "game/app/InputController.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionCounterAttack.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/BuffEnums.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/DropItem.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/WorldTestScene.h"
#include "game/data/BattleConfig.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UIGamePlayPanel.h"

using BattleAround::ArenaPanel;
using BattleAround::InArena;
using BattleAround::PlayPanel;

constexpr int kAddedAttackEffect = 301;  // unless the option names one

// ---- Events

bool Player::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  // What the base class has dealt with goes no further here.
  if (Base::OnEvent(event)) return false;
  const eEventType type = event->eventType;
  // A debuff she is immune to counts as handled, though nothing happens.
  if (std::find(ListImmuneDebuffType.begin(), ListImmuneDebuffType.end(), type) != ListImmuneDebuffType.end())
    return true;

  // This is a range over the order of the enum: a button event placed outside it would not be held
  // back during a freeze.
  const bool isButton =
      type >= eEventType::EVENT_PLAYER_INPUT_JUMP && type <= eEventType::EVENT_PLAYER_INPUT_WEAPON_SKILL;
  if (isButton && isPauseFrame()) return mPressedInPause.push_back(type), true;
  if (isButton) PressAfterPause();  // in their order: a release counts behind its press

  switch (type) {
    case eEventType::EVENT_PLAYER_INPUT_DIR:
    case eEventType::EVENT_PLAYER_INPUT_DIR_AUTO:
      return OnEventInput(event), true;
    case eEventType::EVENT_PLAYER_INPUT_JUMP:
      return OnEventJump(), true;
    case eEventType::EVENT_PLAYER_INPUT_DEFENCE:
      return OnEventDefence(), true;
    case eEventType::EVENT_PLAYER_INPUT_ATK:
      return OnEventAtk(), true;
    case eEventType::EVENT_PLAYER_INPUT_CHARGE_ATK_START:
      return OnEventChargeAtkStart(), true;
    case eEventType::EVENT_PLAYER_INPUT_CHARGE_ATK_END:
      return OnEventChargeAtkEnd(), true;
    case eEventType::EVENT_PLAYER_INPUT_SPECIAL_ATK:
      return OnEventSpecialAtk(), true;
    case eEventType::EVENT_PLAYER_INPUT_ATK_PRESS_START:
      return OnEventAtkPressStart(), true;
    case eEventType::EVENT_PLAYER_INPUT_ATK_TOUCH_END:
      return OnEventAtkTouchEnd(), true;
    case eEventType::EVENT_PLAYER_INPUT_ULTIMATE_SKILL:
      return OnEventUltimateSkill(), true;
    case eEventType::EVENT_PLAYER_INPUT_WEAPON_SKILL:
      return OnEventWeaponSkill(), false;

    case eEventType::EVENT_ACTION_SET_SPRINT_START_TIME_RATE:
      return sprintStartTimeRate = event->value, true;
    case eEventType::EVENT_ACTION_SET_ONLY_LAST_MELEE_ATTACK:
      return onlyLastAttack = event->value != 0, true;
    case eEventType::EVENT_ACTION_SET_LAST_MELEE_ATTACK_KNOCKBACK:
      return lastAttackKnockBack = event->value != 0, true;
    case eEventType::EVENT_ATTACK_ADD: {
      // An effId1 of 0, or an event without option data, gives effect 301.
      const int effect = event->battleOptionData ? event->battleOptionData->effId1 : 0;
      AddAttack(event->value, static_cast<int>(event->value2), static_cast<int>(event->value3),
                effect > 0 ? effect : kAddedAttackEffect);
      return true;
    }
    case eEventType::EVENT_COMBO_RESET_BY_HIT:
      // From now on TakeHit clears the combo outside the arena, so the timed clearing is halted
      // and the count begins at nothing.
      m_comboResetCondition = eComboResetCondition::ByHit;
      Halt("UpdateClearCombo");
      ClearCombo();
      return true;
    case eEventType::EVENT_ENEMY_SNAKELADY_CHANGE_ACTION:
      // Both go, so that the former target isn't picked up again from the last one.
      m_mainTarget = m_lastMainTarget = nullptr;
      return true;
    case eEventType::EVENT_BUFF_ADD_SP:
      return AddSp(event->value), true;
    default:
      OnStatEvent(*event);
      return false;
  }
}

void Player::PressAfterPause() {
  // This comes before the pause test because it asks for the animation speed instead: the stick is
  // freed once the animation moves again.
  if (mSteeredAtStandstill && mInput && m_aniEvent->aniSpeed() > 0) {
    mSteeredAtStandstill = false;
    mInput->ResetBeforeDir();  // a stick held the same way counts anew
  }
  if (isPauseFrame()) return;
  // The list is emptied before the replay, since OnEvent calls this method again for each button
  // and would otherwise replay the same ones without end. If a replayed press freezes her anew,
  // OnEvent stores those that follow for the next time.
  for (eEventType button : std::exchange(mPressedInPause, {})) {
    auto event = std::make_shared<BaseEvent>();
    event->eventType = button;
    OnEvent(event);
  }
}

void Player::OnStatEvent(const BaseEvent& event) {
  switch (event.eventType) {
    case eEventType::EVENT_SUPPORTER_COOL_TIME_DECREASE:
      SupporterCoolTimeDecRate += event.value;
      break;
    case eEventType::EVENT_SUPPORTER_COOL_TIME_DECREASE_IN_REAL_TIME: {
      // The value is a share of the full cool time: 0.1 of 20 seconds takes off 2. In the arena
      // she keeps the remaining time herself and it stops at 0; elsewhere the panel keeps it.
      const float amount = event.value * SupporterMaxCoolTime();
      if (InArena())
        CurSupporterCoolTime = std::max(0.0f, CurSupporterCoolTime - amount);
      else
        PlayPanel()->DecreaseSupporterCoolTimeInRealTime(amount);
      break;
    }
    case eEventType::EVENT_SKILL_COOL_TIME_DECREASE:
      DecreaseSkillCoolTimeValue += event.value;
      break;
    case eEventType::EVENT_SKILL_ACTION_COOL_TIME_DECREASE: {
      const int id = event.battleOptionData ? event.battleOptionData->actionTableId : 0;
      // This value replaces the skill's former one, whereas the decrease for all skills above adds
      // up.
      if (auto* skill = m_actionSystem->GetActionOrNullByTableId<ActionSelectSkillBase>(id))
        skill->DecreaseSkillCoolTimeValue = event.value;
      break;
    }
    case eEventType::EVENT_SP_REGEN_INC_RATE:
      SPRegenIncRate += event.value;
      StartChargingSP();
      break;
    case eEventType::EVENT_BUFF_INCREASE_SUPER_ARMOR_BY_SKILL:
      m_actionSystem->IncreaseSuperArmorDurationBySkill(event.value);
      break;
    case eEventType::EVENT_BUFF_ADD_MAX_HP:
      RaiseMaxHp(event.value);
      break;
    default:
      break;
  }
}

// Her present health stays the same share of the highest.
void Player::RaiseMaxHp(float rate) {
  // With 500 of 1000 and a rate of 0.2 she has 600 of 1200. Rates add up on the original maximum,
  // so a second 0.2 gives 1400 and not 1440. A maximum of 0 counts as full health.
  const float share = m_maxHp > 0 ? m_curHp / m_maxHp : 1;
  mAddMaxHpRate += rate;
  m_maxHp = mOriginalMaxHp * (1 + mAddMaxHpRate);
  m_curHp = share * m_maxHp;
  if (InArena())
    ArenaPanel()->Renewal(true);
  else
    PlayPanel()->m_playerHp->InitUIGaugeUnit(static_cast<int>(m_curHp), static_cast<int>(m_maxHp));
}

std::vector<std::shared_ptr<BattleOption>> Player::OptionsOfEquipment() const {
  // Her own character options aren't among these. ExecuteBattleOption adds them, while the search
  // for a saving heal and the cancelling on hit go by equipment alone.
  std::vector<std::shared_ptr<BattleOption>> sources;
  if (m_boSupporter) sources.push_back(m_boSupporter);
  if (boWeapon()) sources.push_back(boWeapon());
  return sources;
}

void Player::ExecuteBattleOption(eBOTimingType timingType, int actionTableId, bool isProjectile, bool skipWeaponBO,
                                 Projectile*) {
  // A clone has its owner's options run in place of its own; without an owner nothing happens.
  if (m_clone) {
    if (m_cloneOwner) m_cloneOwner->ExecuteBattleOption(timingType, actionTableId, isProjectile, false, nullptr);
    return;
  }
  if (!skipWeaponBO) {
    std::vector<std::shared_ptr<BattleOption>> sources = OptionsOfEquipment();
    if (mBOCharacter) sources.push_back(mBOCharacter);
    for (const auto& options : sources) options->Execute(timingType, actionTableId, isProjectile, false);
  }
  // Ids below 1 stand for no skill, so only the equipment and character options run.
  if (actionTableId < 1) return;
  if (auto* skill = m_actionSystem->GetActionOrNullByTableId<ActionSelectSkillBase>(actionTableId))
    skill->ExecuteBattleOption(timingType, skill->TableId, isProjectile);
}

// ---- Hits

static bool Untouchable() {
  World* world = World::Current();
  // Without a world she can be hit.
  return world && (world->IsEndGame || world->InvinciblePlayer);
}

bool Player::OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                   eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  // TakeHit leaves early in several cases, but OnAfterHit follows in each of them. An override
  // therefore also sees blows that did nothing, and has to go by hitState.
  const bool brokeShield = TakeHit(by, toExecuteType, event, damage, isCritical, hitState, projectile, isUltimateSkill);
  OnAfterHit(event, hitState, projectile);
  return brokeShield;
}

// A counter stance answers whatever touched her.
void Player::OnAfterHit(const AniEventRef&, eHitState hitState, const Projectile*) {
  // A mere effect doesn't set off the counter.
  if (m_actionSystem && hitState != eHitState::OnlyEffect) PassOnTo<ActionCounterAttack>();
}

bool Player::TakeHit(Unit& by, eToExecuteType toExecuteType, const AniEventRef& event, float damage, bool& isCritical,
                     eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  // m_pause is also set while she is dragged, so blows pass her by until EndDragged.
  if (m_pause || Untouchable()) return false;
  const float hpBefore = m_curHp, shieldBefore = m_curShield;
  const bool brokeShield =
      Base::OnHit(by, toExecuteType, event, damage, isCritical, hitState, projectile, isUltimateSkill);
  if (hitState == eHitState::OnlyEffect) return false;
  if (!m_actionSystem) return brokeShield;  // one that can't act only loses hit points

  // isDying keeps a further blow from asking the saving options and starting her death again. If
  // she is saved, the rest is skipped: no reaction, no hit counted.
  if (m_curHp <= 0 && !isDying) {
    if (TryHealOnDie()) return false;
    StartDying();
  }
  // The dash learns from the latest blow whether it may serve as an escape; a hit without an event
  // leaves its setting alone.
  if (auto* dash = m_actionSystem->GetAction<ActionDash>(eActionCommand::Defence); dash && event)
    dash->BlockEmergencyEvade = event->blockEmergencyEvade;

  // Pure damage starts no reaction, so her death has to be commanded here. A full hit goes to the
  // hit action even when her health is gone.
  if (hitState == eHitState::OnlyDamage && m_curHp <= 0) {
    m_actionSystem->CancelCurrentAction();
    CommandAction(eActionCommand::Die, nullptr);
  } else if (hitState == eHitState::Success) {
    ReactToHit(by, event, isCritical, hitState);
  }

  if (InArena()) {
    if (!OpponentPlayer) ArenaPanel()->AddCheerUp();
    // The bar is redrawn only if health or shield really changed.
    if (m_curHp != hpBefore || m_curShield != shieldBefore) ArenaPanel()->SubPlayerHp(this);
  } else if (m_comboResetCondition == eComboResetCondition::ByHit) {
    ClearCombo();
  }
  EndOptionsThatHitsCancel();
  ++hitCount;
  return brokeShield;
}

// An option may save her: it gets one hit point to heal. She dies after all if it neither healed nor will.
bool Player::TryHealOnDie() {
  bool mayHeal = false, healsLater = false;
  for (const auto& options : OptionsOfEquipment()) {
    for (const std::shared_ptr<sBattleOptionData>& data : options->ListBattleOptionData) {
      if (data->timingType != eBOTimingType::OnDie) continue;
      if (data->funcType != eBOFuncType::Heal && data->funcType != eBOFuncType::DotHeal) continue;
      mayHeal = true;
      // A delayed heal hasn't raised her health by the time of the check below, so it has to be
      // noted beforehand.
      healsLater |= data->startDelay > 0;
    }
  }
  if (!mayHeal) return false;
  constexpr float kSpark = 1;
  m_curHp = kSpark;
  ExecuteBattleOption(eBOTimingType::OnDie, 0, false, false, nullptr);
  // A heal of 300 leaves 301 and saves her. With a delayed or gradual heal she lives on at 1 for
  // now. isDying stays false, so the next deadly blow asks the options again.
  if (m_curHp > kSpark || healsLater || m_cmptBuffDebuff->FindBuffDebuffByFuncTypeOrNull(eBOFuncType::DotHeal, 0))
    return true;
  m_curHp = 0;
  return false;
}

void Player::StartDying() {
  // This only prepares her death: action, input, panel and behaviour tree stop. The Die command or
  // the hit action follows in TakeHit.
  isDying = true;
  m_actionSystem->CancelCurrentAction();
  if (mInput) mInput->Pause(true);
  if (GameUIManager* screens = GameUIManager::Instance()) screens->HideUI("GamePlayPanel", false);
  StopBT();
}

void Player::ReactToHit(Unit& by, const AniEventRef& event, bool isCritical, eHitState hitState) {
  // An attacker without animation events gives a cut length of 0.
  auto hit = std::make_shared<ActionParamHit>(
      &by, event->behaviour, by.GetAirAttackJumpPower(), event->hitDir, event->hitEffectId, isCritical,
      by.aniEvent() ? by.aniEvent()->GetCurCutFrameLength() : 0, hitState, event->atkAttr);
  auto* reaction = m_actionSystem->GetCurrentAction<ActionHit>();
  // A running reaction takes in the new blow unless she is standing up. In the Normal state it
  // takes only a plain Attack; a stronger behaviour cancels it and starts a new one. In the
  // remaining states it takes whatever comes.
  if (reaction && reaction->State != ActionHit::eState::StandUp &&
      (reaction->State != ActionHit::eState::Normal || event->behaviour == eBehaviour::Attack)) {
    reaction->OnUpdating(hit);
    return;
  }
  m_actionSystem->CancelCurrentAction();
  CommandAction(eActionCommand::Hit, hit);
}

void Player::EndOptionsThatHitsCancel() {
  for (const auto& options : OptionsOfEquipment()) {
    std::shared_ptr<sBattleOptionData> data = options->GetBattleOptionInfo(eBOConditionType::CancelOnHit);
    if (!data) continue;
    // Both the changed values and the running execution are filed under the option set's id, so
    // both have to be removed.
    if (m_buffStats) m_buffStats->RemoveBuffStat(data->battleOptionSetId);
    m_cmptBuffDebuff->RemoveExecute(data->battleOptionSetId, false, false);
  }
}

void Player::OnEndHit() {
  if (mInput) mInput->Pause(false);
}

// ---- Her own hits

void Player::OnSuccessAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                             bool isCritical, Projectile*) {
  Base::OnSuccessAttack(event, notAniEventAtk, actionTableId, isProjectile, isCritical, nullptr);
  if (!m_actionSystem || m_actionSystem->HasNoAction()) return;
  // The critical that AddAttack forces ends with the first hit that lands.
  decideCritical = false;
  UpdateCombo(event);
  SetCameraShaking(event);
  // The single callback is taken out before it runs, so it may set a new one for the next hit. On
  // that hit the lasting callback is passed over.
  if (OnAttackOnce)
    std::exchange(OnAttackOnce, {})();
  else if (OnAttackAlways)
    OnAttackAlways();
  // Any step of tutorial 0 but the third moves on to the third, so later hits stop here.
  if (!BattleAround::IsTutorialAt(0) || BattleAround::IsTutorialAt(0, 3)) return;
  if (World* world = World::Current()) world->HideTutorialHUD();
  GameInfo::Instance().UserData().SetTutorial(0, 3);
}

void Player::OnOnlyDamageAttack(AniEventRef event, bool notAniEventAtk, int actionTableId, bool isProjectile,
                                bool isCritical, Projectile*) {
  Base::OnOnlyDamageAttack(event, notAniEventAtk, actionTableId, isProjectile, isCritical, nullptr);
  // Such a hit counts for the combo but shakes no camera and runs no callbacks.
  UpdateCombo(event);
}

void Player::SetCameraShaking(const AniEventRef& atkEvt) {
  if (!atkEvt || !atkEvt->shaking) return;
  BattleAround::Camera()->EnableMotionBlur(0.3f, 0);
  BattleAround::Camera()->PlayShake(0.2f, Tables::Battle().ShakePower, 2, 0.5f);
}

void Player::AddAttack(float atkRatio, int attackCount, int criComboCount, int effID) {
  // Extra strikes are modelled on her latest attack event, so without one there are none. The copy
  // keeps the changes below out of the original.
  if (!m_onAttackAniEvent) return;
  auto added = std::make_shared<sEvent>(*m_onAttackAniEvent);
  added->behaviour = eBehaviour::Attack;
  added->hitEffectId = effID;
  added->hitDir = eHitDirection::None;
  // With a criComboCount of 5, the extra attack is critical once five hits have been counted, and
  // the count begins again. At 0 each extra attack is critical.
  if (m_addAttackCount >= criComboCount) {
    decideCritical = true;
    m_addAttackCount = 0;
  }
  for (int i = 0; i < attackCount; ++i) OnAttack(added, atkRatio, true);
}

// ---- Moments in which she is not her own master

void Player::StartQTE() {
  // The lock and the kinematic body set here last until EndQTE, which has to follow or she stays
  // unable to move.
  UseSp(Tables::Battle().USMaxSP, false);
  if (mInput) mInput->LockDirection(true);
  SetKinematicRigidBody(true, false);
}
void Player::EndQTE() {
  m_qteTarget = nullptr;
  if (mInput) mInput->LockDirection(false);
  SetGroundedRigidBody();
}

void Player::Dragged(Unit* attacker) {
  // Set before the base class acts, so TakeHit already ignores blows when the dragging begins.
  m_pause = true;
  Base::Dragged(attacker);
}
void Player::EndDragged() {
  m_pause = false;
}

// ---- What she runs into

void Player::GetItem(::DropItem* item) {
  // Other items, or none at all, skip the gold but still count for the tutorial step below.
  if (item && item->type == ::DropItem::eType::Coin) {
    ++goldCount;
    PlayPanel()->LbGold->SetText(std::to_string(goldCount));
  }
  if (!BattleAround::IsTutorialAt(4, 2)) return;
  GameInfo::Instance().UserData().SetTutorial(4, 3);
  if (mInput) {
    // The tutorial had held her controls back; picking something up gives them back and lets the
    // enemies in.
    mInput->LockDirection(false);
    mInput->LockBtnFlag(InputController::ELockBtnFlag::NONE);
  }
  if (World* world = World::Current()) {
    world->ShowTutorialHUD(3, 5);
    world->ActiveEnemyMgrOnTutorial();
  }
}

void Player::OnTouchBegin(const Touch& touch) {
  Base::OnTouchBegin(touch);
  if (!mEffBarricadeBlock || touch.otherObject.tag != "Wall_Barricade") return;
  const Vec3 centre = GetCenterPos();
  // The effect sits where she touched the wall, but at the height of her centre, and so faces her
  // level. With her centre at (0, 1, 0) and a touch at (2, 0.3, 0) it stands at (2, 1, 0) and
  // looks along (-2, 0, 0).
  const Vec3 at{touch.point.x, centre.y, touch.point.z};
  SceneObject& effect = mEffBarricadeBlock->object();
  effect.SetPosition(at);
  effect.SetRotation(LookRotation(centre - at));
  GameSupport::PlayParticle(effect);
}
