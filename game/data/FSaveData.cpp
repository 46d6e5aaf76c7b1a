/*
 * Keeps the player's settings and the progress of an unfinished stage in the key store. Settings
 * are held in fields, which start from defaults and are then loaded if any were saved. Stage
 * progress goes straight to the store: SaveStageData opens a record, UpdateSaveStageData fills it
 * during play, GetSavedStage reads it and RemoveStageData erases it. Only the list of used BOSet
 * ids is also held in memory.
 */
#include "game/data/FSaveData.h"

#include <algorithm>
#include <string>

#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/SharedEnums.h"
#include "game/data/StoredKeys.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

FSaveData& FSaveData::Instance() {
  static FSaveData data;
  return data;
}

FSaveData::FSaveData() {
  Init();
  // This one key stands for all settings, since SaveLocalData writes them together. Without it the
  // defaults stay.
  if (Preferences::Has("FSaveData_SoundMaster")) LoadLocalData();
}

void FSaveData::Init() {
  Graphic = 2;
  Frame = 2;
  SoundMaster = 10;
  SoundBG = 4;
  SoundSE = 10;
  SoundVoice = 10;
  VLText = 1;
  VLAuto = 1;
  Sensitivity = 10;
  bPushAll = true;
  bPushEvent = true;
  bPushAP = true;
  bPushNigth = false;
  AutoTargeting = true;
  AutoTargetingSkill = true;
  RunInBackground = false;

  // This version switches night notifications off once, whatever was chosen before.
  if (AppMgr::Configuration().m_version != "2.1.16" || Preferences::Has("NightPush_Init")) return;
  // The store is changed and not the field, because loading comes after Init and would bring an
  // old choice back.
  Preferences::SetText("FSaveData_PushNigth", "false");
  // The mark keeps this from running again, so a later choice by the player stays.
  Preferences::SetInt("NightPush_Init", 1);
}

// Saving and loading share this list, so their keys cannot drift apart. RunInBackground is missing
// here because it is saved and loaded on its own.
void FSaveData::Stored(StoredKeys& key) {
  key("Graphic", Graphic);
  key("Frame", Frame);
  key("SoundMaster", SoundMaster);
  key("SoundBG", SoundBG);
  key("SoundSE", SoundSE);
  key("SoundVoice", SoundVoice);
  key("VLText", VLText);
  key("VLAuto", VLAuto);
  key("Sensitivity", Sensitivity);
  key("PushAll", bPushAll);
  key("PushEvent", bPushEvent);
  key("PushAP", bPushAP);
  key("PushNigth", bPushNigth);
  key("AutoTargeting", AutoTargeting);
}

void FSaveData::LoadLocalData() {
  StoredKeys key(true, "FSaveData_");
  Stored(key);
  // Has no key of its own and follows AutoTargeting after each load.
  AutoTargetingSkill = AutoTargeting;
  key("RunInBackground", RunInBackground);
  AppMgr::Instance().SetQualityLevel();
}

void FSaveData::SaveLocalData() {
  StoredKeys key(false, "FSaveData_");
  Stored(key);
}

void FSaveData::SaveRunInBackground(bool value) {
  RunInBackground = value;
  // Writes this single key, so other settings that were changed but not yet saved stay unsaved.
  StoredKeys(false, "FSaveData_")("RunInBackground", RunInBackground);
}

// Multiplies two settings in tenths: master 10 and channel 4 give 40 * 0.01 = 0.4, and 10 with 10
// gives full volume.
static float Volume(int master, int channel) {
  return static_cast<float>(master * channel) * 0.01f;
}
float FSaveData::GetBGVolume() const {
  return Volume(SoundMaster, SoundBG);
}
float FSaveData::GetSEVolume() const {
  return Volume(SoundMaster, SoundSE);
}
float FSaveData::GetVoiceVolume() const {
  return Volume(SoundMaster, SoundVoice);
}

float FSaveData::GetSensitivity() const {
  // Maps settings 0 to 10 onto 1 to 15, so 5 gives 1 + 14 * 0.5 = 8. Settings outside that range
  // count as its nearest end.
  return 1 + 14 * std::clamp(static_cast<float>(Sensitivity) * 0.1f, 0.0f, 1.0f);
}

static std::string UsedBOSetKey(int number) {
  return "SAVE_STAGE_USED_USED_BOSETID_" + std::to_string(number) + "_";
}

static std::vector<int> UsedBOSetIds() {
  std::vector<int> ids;
  // The number comes from the store, so it passes through SaneCount before it bounds a loop. The
  // keys are numbered from 1.
  const int count = StoredKeys::SaneCount(Preferences::GetInt("SAVE_STAGE_USED_BOSETID_COUNT_"));
  for (int i = 1; i <= count; ++i) ids.push_back(Preferences::GetInt(UsedBOSetKey(i)));
  return ids;
}

void FSaveData::SaveStageData(std::int64_t charUid, int stageId, int multipleIndex) {
  // Entering the stage that is being continued must not start a new record, or the progress to be
  // resumed would be wiped.
  const bool goesOn = IsContinueStage() && Preferences::GetInt("SAVE_STAGE_ID_") == stageId;
  if (GameSupport::IsInGameTutorial() || goesOn) return;
  // Comes before the checks below, so entering a stage that is not recorded still drops the old
  // record.
  RemoveStageData(false);
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(stageId);
  // Only stage types up to STAGE_EVENT in the enum's order are recorded, so the order of its
  // values matters here.
  if (!stage || stage->StageType > +eSTAGETYPE::STAGE_EVENT) return;
  Preferences::SetInt("SAVE_STAGE_ID_", stageId);
  Preferences::SetInt("SAVE_STAGE_MULTIPLE_INDEX_", multipleIndex);
  // The uid has 64 bits and is kept as text; GetSavedStage turns it back into a number.
  Preferences::SetText("SAVE_STAGE_CHAR_UID_", std::to_string(charUid));
}

void FSaveData::UpdateSaveStageData(int battleAreaId, int spawnGroupId, const StageProgress& progress) {
  // Without an open record nothing is written, which keeps out stages that SaveStageData passed
  // over.
  if (!Preferences::Has("SAVE_STAGE_ID_")) return;
  // With this key beside the stage id, IsContinueStage becomes true. A stage left before its first
  // update is therefore not continued.
  Preferences::SetInt("SAVE_STAGE_BATTLE_AREA_ID_", battleAreaId);
  Preferences::SetInt("SAVE_STAGE_SPAWN_GROUP_ID_", spawnGroupId);
  Preferences::SetFloat("SAVE_STAGE_PLAYER_HP_", progress.hp);
  Preferences::SetFloat("SAVE_STAGE_PLAYER_SP_", progress.sp);
  Preferences::SetInt("SAVE_STAGE_PLAYER_GOLD_", progress.gold);
  Preferences::SetFloat("SAVE_STAGE_SUPPORTER_COOLTIME_", progress.supporterCoolTime);
  Preferences::SetFloat("SAVE_STAGE_PROGRESS_TIME_", progress.progressTime);
  Preferences::SetFloat("SAVE_STAGE_TIME_", progress.gameTime);
}

void FSaveData::AddUsedBOSetId(int boSetId) {
  // A continued stage goes on with what it had used before.
  if (ListUsedBOSetId.empty()) ListUsedBOSetId = UsedBOSetIds();

  bool known = std::find(ListUsedBOSetId.begin(), ListUsedBOSetId.end(), boSetId) != ListUsedBOSetId.end();
  // Ids above 0 are listed once, while 0 and below are listed each time: adding 5, 5, 0, 0 gives
  // 5, 0, 0.
  if (known && boSetId > 0) return;
  ListUsedBOSetId.push_back(boSetId);
  int count = static_cast<int>(ListUsedBOSetId.size());
  // The new length is also the number of the new key, so only the added id has to be written.
  Preferences::SetInt("SAVE_STAGE_USED_BOSETID_COUNT_", count);
  Preferences::SetInt(UsedBOSetKey(count), boSetId);
}

bool FSaveData::IsContinueStage() const {
  return Preferences::Has("SAVE_STAGE_BATTLE_AREA_ID_") && Preferences::Has("SAVE_STAGE_ID_");
}

// Does not check that a record exists; IsContinueStage tells that.
SavedStage FSaveData::GetSavedStage() const {
  SavedStage saved;
  saved.stageId = Preferences::GetInt("SAVE_STAGE_ID_");
  saved.multipleIndex = Preferences::GetInt("SAVE_STAGE_MULTIPLE_INDEX_");
  long long charUid = 0;
  ToNumber(Preferences::GetText("SAVE_STAGE_CHAR_UID_"), charUid);
  saved.charUid = charUid;
  saved.battleAreaId = Preferences::GetInt("SAVE_STAGE_BATTLE_AREA_ID_");
  saved.spawnGroupId = Preferences::GetInt("SAVE_STAGE_SPAWN_GROUP_ID_");
  saved.dieMonsterCount = Preferences::GetInt("SAVE_STAGE_DIE_MONSTER_COUNT_");
  saved.usedBOSetIds = UsedBOSetIds();
  saved.progress = {.hp = Preferences::GetFloat("SAVE_STAGE_PLAYER_HP_"),
                    .sp = Preferences::GetFloat("SAVE_STAGE_PLAYER_SP_"),
                    .gold = Preferences::GetInt("SAVE_STAGE_PLAYER_GOLD_"),
                    .supporterCoolTime = Preferences::GetFloat("SAVE_STAGE_SUPPORTER_COOLTIME_"),
                    .progressTime = Preferences::GetFloat("SAVE_STAGE_PROGRESS_TIME_"),
                    .gameTime = Preferences::GetFloat("SAVE_STAGE_TIME_")};
  return saved;
}

static void EraseStageKeys(std::initializer_list<const char*> names) {
  // Puts the common prefix before each name, so "ID_" erases "SAVE_STAGE_ID_".
  for (const char* name : names) Preferences::Erase(std::string("SAVE_STAGE_") + name);
}

// With withoutStat only the keys that say which stage and where are erased, which is enough to end
// IsContinueStage. The used ids then stay in the store, and the next AddUsedBOSetId reads them
// back into the emptied list.
void FSaveData::RemoveStageData(bool withoutStat) {
  EraseStageKeys({"ID_", "MULTIPLE_INDEX_", "CHAR_UID_", "BATTLE_AREA_ID_", "SPAWN_GROUP_ID_"});
  ListUsedBOSetId.clear();
  if (withoutStat) return;
  EraseStageKeys({"PLAYER_HP_", "PLAYER_SP_", "SUPPORTER_COOLTIME_", "DIE_MONSTER_COUNT_"});
  // The count is needed to find the numbered keys, so it is read before they go and erased after
  // them.
  const int count = StoredKeys::SaneCount(Preferences::GetInt("SAVE_STAGE_USED_BOSETID_COUNT_"));
  for (int i = 1; i <= count; ++i) Preferences::Erase(UsedBOSetKey(i));
  Preferences::Erase("SAVE_STAGE_USED_BOSETID_COUNT_");
  RemoveCameraSettingData();
}

// Each camera value has its own key, so a new one has to be added to this list to be cleared along
// with the stage.
void FSaveData::RemoveCameraSettingData() {
  EraseStageKeys({"CAMERA_MODE_", "CAMERA_POSITION_X_", "CAMERA_POSITION_Y_", "CAMERA_POSITION_Z_",
                  "CAMERA_ROTATION_X_", "CAMERA_ROTATION_Y_", "CAMERA_ROTATION_Z_", "CAMERA_FOV_", "CAMERA_DISTANCE_X_",
                  "CAMERA_DISTANCE_Y_", "CAMERA_DISTANCE_Z_", "CAMERA_LOOKAT_X_", "CAMERA_LOOKAT_Y_",
                  "CAMERA_LOCK_AXIS_", "CAMERA_SMOOTH_TIME_"});
}
