/*
 * Lets a behaviour tree play a heroine through the input events that her buttons stand for. Set
 * turns the tree's text into a direction, a button and waiting times. Each Invoke then points the
 * stick, lets Press send the event or start a skill, and waits for the seconds Press returns plus
 * the step's own wait, or for the height of a jump. With repeat on, it presses again while the
 * unit's action still plays. Every way out leaves btState at Success, so a sequence goes on to its
 * next child.
 */
#include "game/battle/enemy/ai/BTInput.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/Utility.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptJump.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/World.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/WeaponData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIButtonPressing.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"

namespace {
// A whole animation of 2 seconds makes the step wait 2.5; a cut frame 1 second in makes it wait
// 0.85, so the next press comes before the cut.
constexpr float kWholeAnimation = 1.25f, kUpToCut = 0.85f;  // of what it names, before the next press
constexpr float kTooLate = 1;                               // second of an arena fight

WorldPVP* Arena() {
  World* world = World::Current();
  return world && world->StageType == eSTAGETYPE::STAGE_PVP ? dynamic_cast<WorldPVP*>(world) : nullptr;
}

// WeaponSkill and SupporterSkill end in EVENT_NONE along with None: Press starts those two by
// their own methods and sends the pad nothing for them.
eEventType EventOf(eButtonType button) {
  switch (button) {
    case eButtonType::Attack:
      return eEventType::EVENT_PLAYER_INPUT_ATK;
    case eButtonType::AttackHold:
      return eEventType::EVENT_PLAYER_INPUT_SPECIAL_ATK;
    case eButtonType::StartCharge:
      return eEventType::EVENT_PLAYER_INPUT_CHARGE_ATK_START;
    case eButtonType::EndCharge:
      return eEventType::EVENT_PLAYER_INPUT_CHARGE_ATK_END;
    case eButtonType::Dash:
      return eEventType::EVENT_PLAYER_INPUT_DEFENCE;
    case eButtonType::DashHold:
      return eEventType::EVENT_PLAYER_INPUT_JUMP;
    case eButtonType::USkill:
      return eEventType::EVENT_PLAYER_INPUT_ULTIMATE_SKILL;
    default:
      return eEventType::EVENT_NONE;
  }
}
}  // namespace

// Reads animation lengths from the owner, which must have its aniEvent by now. False means that
// one of the numbers could not be read.
bool BTInput::Set(std::string_view direction, std::string_view button, std::string_view repeat,
                  std::string_view waitTime, std::string_view waitCutFrame, std::string_view waitAni,
                  std::string_view highest, std::string_view minChargeTime, std::string_view maxChargeTime) {
  // Empty text counts as read and leaves the member as it was.
  auto number = [](std::string_view text, float& value) { return text.empty() || ToNumber(text, value); };
  FromName(direction, mDirection);
  FromName(button, mButton);
  mbRepeat = repeat == "true";
  if (const eAnimation whole = GetWaitAni(waitAni); whole != eAnimation::None) {
    mWaitAni = whole;
    mWaitAniTime = m_owner->aniEvent()->GetAniLength(whole) * kWholeAnimation;
  }
  // Runs after the whole animation, so the cut frame wins if the tree names both.
  if (const eAnimation cut = GetWaitAni(waitCutFrame); cut != eAnimation::None) {
    mWaitAni = cut;
    mWaitAniTime = m_owner->aniEvent()->GetCutFrameLength(cut) * kUpToCut;
  }
  return number(waitTime, mWaitTime) && number(highest, mHeighest) && number(minChargeTime, mMinChargeTime) &&
         number(maxChargeTime, mMaxChargeTime);
}

// "Attack01" to "Attack05" are the steps of her own combo.
eAnimation BTInput::GetWaitAni(std::string_view name) const {
  eAnimation ani{};
  FromName(name, ani);
  if (ani < eAnimation::Attack01 || ani > eAnimation::Attack05) return ani;
  auto* combo = m_owner->actionSystem()
                    ? m_owner->actionSystem()->GetAction<ActionComboAttack>(eActionCommand::Attack01)
                    : nullptr;
  // Attack03 gives step 2. A step past the end of her combo gives None, and Set then leaves the
  // waiting time alone. The index relies on the five members being numbered in a row.
  const auto step = static_cast<std::size_t>(+ani - +eAnimation::Attack01);
  return combo && step < combo->attackAnimations.size() ? combo->attackAnimations[step] : eAnimation::None;
}

Routine BTInput::Invoke(BTRoot*) {
  btState = eBTState::Success;
  InputController* pad = m_owner->Input().get();
  if (!pad) co_return;
  // Commanded once per run; repeated presses do not point the stick again.
  pad->CommandDirection(Utility::GetDirectionVector(m_owner.get(), mDirection));

  for (bool again = true; again;) {
    // Looked up anew for each press, since a player can die during the waits.
    const WorldPVP* arena = Arena();
    if (arena && arena->IsAnyPlayerDead) co_return;
    const std::optional<float> held = Press(*pad);
    if (!held) co_return;
    // A height replaces the fixed wait but not the time from Press: 0.5 from Press and a wait of
    // 0.3 make 0.8 seconds, or 0.5 if a height is set.
    const float wait = *held + (mHeighest > 0 ? 0 : mWaitTime);
    for (float time = 0; time < wait; time += Clock::FrameTime()) co_yield NextFrame();
    // Landing ends this wait too, so a jump that stays below the height cannot hold up the tree.
    while (mHeighest > 0 && m_owner->cmptJump() && !m_owner->isGrounded && m_owner->cmptJump()->highest() < mHeighest)
      co_yield NextFrame();

    const ActionSystem* actions = m_owner->actionSystem().get();
    again = mbRepeat && actions && actions->currentAction() && actions->currentAction()->isPlaying;
    // The waits above may take no frame at all; without this yield the loop could spin inside one
    // frame for as long as the action plays.
    if (again) co_yield NextFrame();
  }
}

// For how many seconds it holds the button or waits for the blow; none: it ends here.
std::optional<float> BTInput::Press(InputController& pad) {
  World* world = World::Current();
  const WorldPVP* arena = Arena();
  // The empty result ends the whole step, even with repeat on.
  if (mButton == eButtonType::USkill && arena && arena->RemainTime < kTooLate) return {};
  if (mButton == eButtonType::WeaponSkill) StartWpnSkill();
  if (mButton == eButtonType::SupporterSkill) StartSupporterSkill();
  if (const eEventType event = EventOf(mButton); event != eEventType::EVENT_NONE) pad.SendEvent(event, false);
  if (mButton == eButtonType::Attack) return mWaitAniTime;
  // 0 means pressed with nothing to wait for, unlike the empty result, which stops Invoke.
  if (mButton != eButtonType::StartCharge) return 0;
  if (mMinChargeTime > 0 || mMaxChargeTime > 0) return Utility::GetRandom(mMinChargeTime, mMaxChargeTime, 10);
  // Without limits from the tree, the hold is a random whole multiple of the on-screen button's
  // charge time, or 0 if there is no play panel.
  const float charge = world && world->UIPlay ? world->UIPlay->btnAtk->m_chargeTime : 0;
  return charge * static_cast<float>(Random::Whole(1, 3));
}

void BTInput::StartWpnSkill() {
  World* world = World::Current();
  auto* player = dynamic_cast<Player*>(m_owner.get());
  if (!player || !world || world->IsEndGame || world->IsPause || player->isPause()) return;
  if (!player->HasWeaponActiveSkill() || !player->IsActiveWeaponSkill()) return;
  // A weapon skill or a selected skill under way keeps a second one from starting on top of it.
  if (player->actionSystem()->IsCurrentWeaponSkillAction() ||
      dynamic_cast<ActionSelectSkillBase*>(player->actionSystem()->currentAction()))
    return;
  if (player->boWeapon() && player->boWeapon()->data())
    world->UIPVP->ShowSkillName(player,
                                FLocalizeString::Instance().GetText(player->boWeapon()->data()->TableData->Name),
                                UIArenaPlayPanel::eSkillNameType::Weapon);
  EventMgr::Instance().SendEvent(eEventSubject::Self, eEventType::EVENT_PLAYER_INPUT_WEAPON_SKILL, player);
}

void BTInput::StartSupporterSkill() {
  World* world = World::Current();
  auto* player = dynamic_cast<Player*>(m_owner.get());
  if (!player || !world || !player->isGrounded || player->isPause()) return;
  if (!player->OpponentPlayer && !GameInfo::Instance().PVPAutoSupporter) return;
  const auto& supporter = player->boSupporter();
  // UseSupporterActiveSkill stands last because it is the call that uses the skill: the checks
  // before it must pass first, and if it refuses, no name is shown.
  if (!supporter || !supporter->HasActiveSkill() || !player->UseSupporterActiveSkill()) return;
  world->UIPVP->ShowSkillName(player, FLocalizeString::Instance().GetText(supporter->data()->TableData->Name),
                              UIArenaPlayPanel::eSkillNameType::Supporter);
}
