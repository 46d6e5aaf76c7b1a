/*
 * Plays the standing animation, or another one right after an attack, and counts how long the unit
 * stands still. UpdateAction does not finish by itself; it loops until m_endUpdate is set, as
 * OnEnd does. m_checkTime measures one period of changeTime, and the local count of periods
 * decides when a player's supporter speaks.
 */
#include "game/battle/actions/ActionIdle.h"

#include "engine/audio/SoundClip.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/data/CardData.h"
#include "game/rules/GameSupport.h"

REGISTER_CLASS(ActionIdle)

ActionIdle::ActionIdle() {
  actionCommand = eActionCommand::Idle;
  extraCondition = {eActionCondition::Grounded};
  extraCancelCondition = {eActionCondition::All};
}

void ActionIdle::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  mOriginalDefaultAni = defaultAni;
}

void ActionIdle::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  if (!m_owner->isGrounded) m_owner->SetFallingRigidBody(true);  // a jump that was left unfinished has no gravity
  const bool attacked = ActionSystem::IsAnyAttackAction(m_owner->actionSystem()->BeforeActionCommand);
  m_curAni = attacked && afterAttackAni != eAnimation::None ? afterAttackAni : defaultAni;
  m_owner->PlayAni(m_curAni);
}

// Goes on until something ends it. On every tenth period of standing still her supporter says something.
Routine ActionIdle::UpdateAction() {
  constexpr int kPeriodsToVoice = 10;
  const Ref<Player> player = dynamic_cast<Player*>(m_owner.get());
  int periods = 0;
  float voiceLength = 0;
  while (!m_endUpdate) {
    co_yield NextStep();
    if (boringAni == eAnimation::None) continue;
    const AniEvent& ani = *m_owner->aniEvent();
    // Time counts only while the default animation is playing. Once boringAni has run out, the
    // default one is started again.
    if (ani.IsAniPlaying(defaultAni) != eAniPlayingState::Playing) {
      if (ani.IsAniPlaying(boringAni, true) != eAniPlayingState::End) continue;
      m_curAni = defaultAni;
      m_owner->PlayAni(m_curAni);
      continue;
    }

    m_checkTime += m_owner->fixedDeltaTime();
    if (m_checkTime < changeTime) continue;
    const auto supporter = player && player->boSupporter() ? player->boSupporter()->data() : nullptr;
    // The count goes up only with a supporter present. If the story UI is open on the tenth
    // period, the count stays, and the voice comes at the end of the first period after it has
    // closed.
    if (supporter && ++periods >= kPeriodsToVoice && !GameSupport::IsShowGameStroyUI()) {
      const auto voice = VoiceMgr::Instance().PlaySupporter(eVOICESUPPORTER::Wait, supporter->TableID);
      voiceLength = voice && voice->clip ? voice->clip->length() : 0;
      periods = 0;
    }
    // A negative start keeps the voice out of the next period: with a changeTime of 5 and a clip
    // of 2 seconds, the clock runs from -2 to 5.
    m_checkTime = -voiceLength;
  }
}

void ActionIdle::OnEnd() {
  Base::OnEnd();
  m_endUpdate = true;
}
