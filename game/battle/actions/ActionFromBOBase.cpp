/*
 * Gives actions that a battle option starts their common ground. TakeOption reads the option from
 * the start parameter, and what uses option() relies on its having succeeded. Weapon skills then
 * pay their SP, show their name and may scale their blows until OnEnd or OnCancel puts the ratios
 * back. Supporter skills skip the start of the base class and strike by sending an event to a
 * given list of targets.
 */
#include "game/battle/actions/ActionFromBOBase.h"

#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/WeaponData.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"

void ActionFromBOBase::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  mOwnerPlayer = dynamic_cast<Player*>(m_owner.get());
}

bool ActionFromBOBase::TakeOption(const ActionParam& param) {
  mParamFromBO = ParamAs<ActionParamFromBO>(param);
  // A parameter without option data is dropped, so later code needs to test only mParamFromBO.
  if (mParamFromBO && !mParamFromBO->battleOptionData) mParamFromBO = nullptr;
  return mParamFromBO != nullptr;
}

void ActionFromBOBase::SendChainedOption() {
  const auto next = option().dataOnEndCall;
  if (option().addCallTiming != eBOAddCallTiming::OnSend || !next || !next->evt) return;
  const bool countsCombo = next->conditionType == eBOConditionType::ComboCountAsValue;
  // The combo count travels on: if the event of this option holds 12, the next one is sent with
  // 12. It has to be written before SendEvent.
  if (option().timingType == eBOTimingType::Use && countsCombo && option().evt) next->evt->value = option().evt->value;
  EffectManager::Instance().Play(m_owner.get(), next->startEffId, static_cast<EffectManager::eType>(next->effType));
  next->useTime = DateTime::Now();
  EventMgr::Instance().SendEvent(next->evt);
}

// ---- Weapons

void ActionWeaponSkillBase::Answer(eActionCommand command, eAnimation ani) {
  actionCommand = command;
  extraCondition = kFreeOnTheGround;
  superArmor = eSuperArmor::Invincible;
  mCurAni = ani;
}

void ActionWeaponSkillBase::OnStart(ActionParam param) {
  Base::OnStart(param);
  TakeOption(param);
  const auto weapon = mOwnerPlayer && mOwnerPlayer->boWeapon() ? mOwnerPlayer->boWeapon()->data() : nullptr;
  // Without weapon data nothing is paid or shown, but the skill still runs.
  if (!weapon || !weapon->TableData) return;
  mOwnerPlayer->UseSp(static_cast<float>(weapon->TableData->UseSP), false);
  BattleAround::PlayPanel()->m_screenEffect->ShowWpnSkillName(
      FLocalizeString::Instance().GetText(weapon->TableData->Name));
}

void ActionWeaponSkillBase::ScaleBlows(int stackCount) {
  if (!mParamFromBO) return;
  // A value of 1.5, a value2 of 0.1 and 3 stacks give 1.5 * 1.3 = 1.95, so a blow with an original
  // ratio of 2 strikes with 3.9.
  const float ratio = option().value * (1 + static_cast<float>(stackCount) * option().value2);
  // Must come before the loop, or a second call would save ratios that are already scaled.
  RestoreBlows();
  for (const auto& blow : m_owner->aniEvent()->GetAllAttackEvent(mCurAni)) {
    mScaledBlows.emplace_back(blow, blow->atkRatio);
    blow->atkRatio = blow->originalAtkRatio * ratio;
  }
}

// Other moves may strike with the same events.
void ActionWeaponSkillBase::RestoreBlows() {
  // The exchange empties the list, so a second call changes nothing.
  for (const auto& [blow, ratio] : std::exchange(mScaledBlows, {})) blow->atkRatio = ratio;
}
void ActionWeaponSkillBase::OnEnd() {
  RestoreBlows();
  Base::OnEnd();
}
void ActionWeaponSkillBase::OnCancel() {
  RestoreBlows();
  Base::OnCancel();
}

// ---- Supporters

// Battle options tell these skills from those of the table by their number.
void ActionSupporterSkillBase::Init(int tableId, const SkillRows& extraRows) {
  static int s_lastId = -1;
  Base::Init(tableId, extraRows);
  // One counter serves all supporter skills: the first gets -2, the next -3. It is set after
  // Base::Init, which still needs the real table number.
  TableId = --s_lastId;
}

// The heroine keeps the armour that her own move gives her. Without an option there is nothing to do.
void ActionSupporterSkillBase::OnStart(ActionParam param) {
  isPlaying = true;
  isCancel = false;
  m_endUpdate = !TakeOption(param);
  // Moved only now, because TakeOption had to read it first.
  m_param = std::move(param);
  m_checkTime = 0;
  if (OnStartCallback) OnStartCallback();
}

float ActionSupporterSkillBase::Power() const {
  // An attack power of 200 and a value of 1.5 give 300. Needs an option that has been taken.
  return m_owner->attackPower() * option().value;
}

void ActionSupporterSkillBase::Strike(const std::vector<Ref<UnitCollider>>& targets, eBehaviour behaviour,
                                      float power) {
  if (targets.empty()) return;  // the world would look for some
  const auto blow = AniEvent::CreateEvent(behaviour, 0, eHitDirection::None, eAttackDirection::Skip, 0, 0, 1);
  // mAtkEvt is reused and filled anew for each strike.
  mAtkEvt->Set(eEventType::EVENT_BATTLE_ON_DIRECT_HIT, m_owner.get(), eToExecuteType::Supporter, blow, power,
               eAttackDirection::Skip, false, 0, 0, &targets, 0, true, false, false, 0, false);
  EventMgr::Instance().SendEvent(mAtkEvt);
}

void ActionSupporterSkillBase::PlayOn(Unit* unit, int effId) {
  // An id of zero or less means no effect.
  if (effId > 0) EffectManager::Instance().Play(unit, effId, static_cast<EffectManager::eType>(option().effType));
}
