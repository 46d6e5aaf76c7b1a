/*
 * Lets the heroines of a tower floor fight one after the other: when one falls, the next in
 * ListPlayer takes her place, and only the death of the last reaches the base and ends the battle.
 * InitTowerStage takes the floor's level and goal from its table row, but creates no player.
 * EndGame moves mCurrentPlayerIndex on before it calls ChangePlayer, which finds both the fallen
 * heroine and the next by it.
 */
#include "engine/audio/SoundClip.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/BadgeStats.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIGamePlayPanel.h"

constexpr int kChangeEffect = 10006;

bool WorldStage::InitTowerStage(int tableId) {
  TowerStageData = Tables::Game().FindArenaTower(tableId);
  if (!TowerStageData) return false;
  mbLastStorySequence = true;
  if (!TowerStageData->BGM.empty()) mBgm = LoadAudioClip(TowerStageData->BGM);
  LoadLevel(TowerStageData->LevelPB);
  ClearMode = static_cast<eClearMode>(TowerStageData->ClearCondition);
  ClearConditionValue = TowerStageData->ConditionValue;
  mCheckConditionValue = 0;
  HideUI("BikeRaceModePanel");
  StartTimer();
  return true;
}

void WorldStage::EndGame(eEventType eventType) {
  const bool fell = TowerStageData && !IsEndGame && eventType == eEventType::EVENT_GAME_PLAYER_DEAD;
  // The index moves only when a heroine falls while the battle still runs. With three of them the
  // first death gives 1 and the second 2, both below 3; the third gives 3 and goes on to the base.
  if (fell && static_cast<std::size_t>(++mCurrentPlayerIndex) < ListPlayer.size()) {
    // OnEvent has raised this before the call and would ignore all further events if it stayed up.
    ProcessingEnd = false;
    ChangePlayer();
    EnemyMgr->AllEnemyRetarget();
    return;
  }
  Base::EndGame(eventType);
}

void WorldStage::ChangePlayer() {
  // Needs an index of 1 or more, which EndGame sees to. The member Player hides the class of that
  // name, hence the leading colons.
  const Ref<::Player> before = ListPlayer[mCurrentPlayerIndex - 1];
  const Ref<::Player> next = ListPlayer[mCurrentPlayerIndex];
  if (!before || !next) return;
  before->HideAllDamageFont();
  before->Deactivate();
  before->OnEndGame();

  Player = next;
  next->AddInputController();
  next->Activate();
  next->SetInitialPosition(before->posOnGround, before->object().World().rotation);
  // The hp is her own, but the sp is that of the fallen heroine.
  next->ReInitPlayerUI(next->curHp(), before->curSp());
  next->ShowMesh(true);
  next->OnGameStart();
  next->OnMissionStart();
  UIPlay->SetWidgetsAlpha(1, false);

  next->CopyEnemyNavigators(*before);
  next->CopyNextBattleAreaNavigator(*before);
  next->CopyOtherObjectNavigator(*before);
  next->ChangeInputController(before.get());
  UIPlay->m_screenEffect->ClearSkillNameQueue();
  ShowUI("GamePlayPanel");  // her death has hidden it
  UIPlay->OnEnabled();
  InGameCamera->SetPlayer(next.get());
  EffectManager::Instance().Play(next.get(), kChangeEffect, EffectManager::eType::Common);

  // All enemies are thrown back, and she can't be hurt for a moment.
  auto event = std::make_shared<ActionEvent>();
  event->Set(eEventSubject::ActiveEnemies, eEventType::EVENT_ACTION_HIT_KNOCKBACK_ATTACK, next.get(),
             eActionCommand::None, 0, 0);
  EventMgr::Instance().SendEvent(event);
  InvinciblePlayer = true;
  Later("ReleaseInvinciblePlayer", Tables::Battle().ChangePlayerInvincibleTime, &WorldStage::ReleaseInvinciblePlayer);
}

void WorldStage::SetBadgeStats(const std::vector<Ref<::Player>>& players, const RecordList<BadgeData>& badges) {
  if (!badges.empty() && badges[0]) BadgeStats::Give(players, badges);
}
