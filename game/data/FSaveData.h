#pragma once
#include <cstdint>
#include <vector>

class StoredKeys;

// How far a running stage has come.
struct StageProgress {
  float hp{};
  float sp{};
  int gold{};
  float supporterCoolTime{};
  float progressTime{};
  float gameTime{};
};

// An interrupted stage, as it is stored.
struct SavedStage {
  int stageId{};
  int multipleIndex{};
  std::int64_t charUid{};
  int battleAreaId{};
  int spawnGroupId{};
  int dieMonsterCount{};
  std::vector<int> usedBOSetIds;
  StageProgress progress;

  bool hasFought() const { return progress.hp > 0; }  // not if it was left in the story before the fight
};

// The player's options, and what it takes to continue an interrupted stage, in the preference store.
class FSaveData {
 public:
  static FSaveData& Instance();

  int Graphic;      // quality level
  int Frame;        // 30 frames per second, and 15 more for each step
  int SoundMaster;  // volumes have 10 steps
  int SoundBG;
  int SoundSE;
  int SoundVoice;
  int VLText;  // how fast story texts appear
  int VLAuto;  // how soon the story goes on by itself
  int Sensitivity;
  bool bPushAll;
  bool bPushEvent;
  bool bPushAP;
  bool bPushNigth;
  bool AutoTargeting;
  bool AutoTargetingSkill;
  bool RunInBackground;
  std::vector<int> ListUsedBOSetId;  // battle options already used in the stage that is being saved

  FSaveData();
  void Init();  // the defaults
  void LoadLocalData();
  void SaveLocalData();
  void SaveRunInBackground(bool value);

  // From 0 to 1.
  float GetBGVolume() const;
  float GetSEVolume() const;
  float GetVoiceVolume() const;
  float GetSensitivity() const;  // from 1 to 15

  // A stage is noted when it starts, and can be continued once it has made progress.
  void SaveStageData(std::int64_t charUid, int stageId, int multipleIndex);
  void UpdateSaveStageData(int battleAreaId, int spawnGroupId, const StageProgress& progress);
  void AddUsedBOSetId(int boSetId);
  bool IsContinueStage() const;
  SavedStage GetSavedStage() const;
  void RemoveStageData(bool withoutStat);
  void RemoveCameraSettingData();

 private:
  void Stored(StoredKeys& key);
};
