#include "engine/audio/SoundClip.h"
#include "engine/base/Text.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Unit2ndStatsTable.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/BadgeData.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Equipment.h"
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
  if (fell && static_cast<std::size_t>(++mCurrentPlayerIndex) < ListPlayer.size()) {
    ProcessingEnd = false;
    ChangePlayer();
    EnemyMgr->AllEnemyRetarget();
    return;
  }
  Base::EndGame(eventType);
}

void WorldStage::ChangePlayer() {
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
  if (UIPlay) {
    UIPlay.Show(true);
    UIPlay->OnEnabled();
  }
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
  if (badges.empty() || !badges[0]) return;
  struct Values {
    float maxHp = 0, attackPower = 0, defenceRate = 0, criticalRate = 0;
  };
  std::vector<Values> before(players.size());
  for (std::size_t i = 0; i < players.size(); ++i)
    if (const Ref<::Player>& player = players[i])
      before[i] = {player->maxHp(), player->attackPower(), player->defenceRate(), player->criticalRate()};

  const int mainOption = badges[0]->OptID[0];
  const auto equipped = static_cast<std::size_t>(GameSupport::GetMainOptEquipCnt(badges, mainOption));
  const std::vector<float>& setRates = Tables::Config().BadgeSetAddRate;
  const float setRate = equipped < setRates.size() ? setRates[equipped] : 0;

  using Type = Unit2ndStatsTable::eBadgeOptType;
  for (const std::shared_ptr<BadgeData>& badge : badges) {
    for (std::size_t i = 0; badge && i < badge->OptID.size(); ++i) {
      const auto* option = badge->OptID[i] >= 1 ? Tables::Game().FindBadgeOpt(badge->OptID[i]) : nullptr;
      if (!option) continue;
      float rate = static_cast<float>(option->IncEffectValue * (badge->OptVal[i] + badge->Level)) / 1000;
      if (badge->OptID[i] == mainOption) rate += rate * setRate;
      const std::vector<std::string> words = Split(option->EffectType, '_');
      auto type = Type::None;
      if (words.size() > 1) FromName(words[1], type);

      for (std::size_t p = 0; p < players.size(); ++p) {
        const Ref<::Player>& player = players[p];
        if (!player) continue;
        const bool raised = (type == Type::StartCharUp && p == 0) || (type == Type::MidCharUp && p == 1) ||
                            (type == Type::LastCharUp && p == 2);
        if (raised || type == Type::CharHPUp) player->AddMaxHp(before[p].maxHp, rate);
        if (raised || type == Type::CharATKUp) player->AddAttackPower(before[p].attackPower, rate);
        if (type == Type::CharDEFUp) player->AddDefenceRate(before[p].defenceRate, rate);
        if (type == Type::CharCRIUp) player->AddCriticalRate(before[p].criticalRate, rate);
      }
    }
  }
}
