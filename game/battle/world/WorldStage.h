#pragma once
#include "game/battle/world/World.h"
#include "game/data/RecordList.h"

struct BadgeData;

// The battle of a stage or of a floor of the tower, from its opening scenes to the way back to the lobby.
class WorldStage : public World {
  CLASS(WorldStage, World)
 public:
  const GameTable::ArenaTower::Param* TowerStageData = nullptr;

  void Init(int tableId, eSTAGETYPE stageType) override;
  bool InitStage();
  bool InitTowerStage(int tableId);
  void InitPlayer(bool tutorial);
  void ShowScenario(int groupId, std::function<void()> callbackOnEnd);  // nothing for a group below 1

  // The opening, one after the other
  void OnEndBeforeStartScenario();
  void StartPlayerIntro();
  void EndIntro() override;
  void OnEndAfterStartScenario();
  void ActiveEnemyMgr();
  void OnEndTutorialCharSelect();

  // Won
  void ShowResultUI() override;
  void OnNetGameResult(int result);
  void OnEndResult() override;
  void OnEndMissionDirector();
  void OnEndScenario();
  void OnAfterEndMissionDirector();

  // Lost
  void SendStageFailed() override;
  void OnNetGameFail();

  // The tower
  void EndGame(eEventType eventType) override;
  void ChangePlayer();
  void ReleaseInvinciblePlayer() { InvinciblePlayer = false; }
  void SetBadgeStats(const std::vector<Ref<::Player>>& players, const RecordList<BadgeData>& badges);

  void EndTutorial();

 private:
  int mCurrentPlayerIndex = 0;
};
