#pragma once
#include "game/battle/world/World.h"
#include "game/data/RecordList.h"

struct BadgeData;
struct PktMsgType;

// The battle of a stage or of a floor of the tower, from its opening scenes to the way back to the lobby. Each step of
// the opening and of the closing calls the next one; a scene that is missing is passed over.
class WorldStage : public World {
  CLASS(WorldStage, World)
 public:
  const GameTable::ArenaTower::Param* TowerStageData = nullptr;

  void Init(int tableId, eSTAGETYPE stageType) override;
  bool InitStage();
  bool InitTowerStage(int tableId);
  void InitPlayer(bool tutorial);
  void ShowScenario(int groupId, std::function<void()> callbackOnEnd);  // nothing for a group below 1

  // ---- The opening
  void OnEndBeforeStartScenario();
  void StartPlayerIntro();
  void EndIntro() override;
  void OnEndAfterStartScenario();
  void ActiveEnemyMgr();
  void OnEndTutorialCharSelect();

  // ---- Won
  void ShowResultUI() override;
  void OnNetGameResult(int result, const PktMsgType* reply);
  void OnEndResult() override;
  void OnEndMissionDirector();
  void OnEndScenario();
  void OnAfterEndMissionDirector();

  // ---- Lost
  void SendStageFailed() override;
  void OnNetGameFail();

  // ---- The tower: WorldStage_Tower.cpp
  void EndGame(eEventType eventType) override;
  void ChangePlayer();
  void ReleaseInvinciblePlayer() { InvinciblePlayer = false; }
  void SetBadgeStats(const std::vector<Ref<::Player>>& players, const RecordList<BadgeData>& badges);

  void EndTutorial();

 private:
  void LoadLevel(const std::string& name);
  void AddStageDirector(const std::string& key, const std::string& path);
  void GiveFormationAndAwakenSkills();
  void BeginIntro();
  void PickFirstHeroine();
  void SetStartCamera();
  void StartTutorialBattle();
  void DropTutorialItem();
  int PlayedMilliseconds() const;

  int mCurrentPlayerIndex = 0;  // of ListPlayer
};
