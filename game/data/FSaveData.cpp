#include "game/data/FSaveData.h"

#include <algorithm>
#include <string>

#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"

FSaveData& FSaveData::Instance() {
  static FSaveData data;
  return data;
}

FSaveData::FSaveData() {
  Init();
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
  if (AppMgr::Instance().configData->m_version != "2.1.16" || Preferences::Has("NightPush_Init")) return;
  Preferences::SetText("FSaveData_PushNigth", "false");
  Preferences::SetInt("NightPush_Init", 1);
}

static bool GetBool(const char* key) {
  return LowerCase(Preferences::GetText(key)) == "true";
}
static void SetBool(const char* key, bool value) {
  Preferences::SetText(key, value ? "True" : "False");
}

void FSaveData::LoadLocalData() {
  Graphic = Preferences::GetInt("FSaveData_Graphic");
  Frame = Preferences::GetInt("FSaveData_Frame");
  SoundMaster = Preferences::GetInt("FSaveData_SoundMaster");
  SoundBG = Preferences::GetInt("FSaveData_SoundBG");
  SoundSE = Preferences::GetInt("FSaveData_SoundSE");
  SoundVoice = Preferences::GetInt("FSaveData_SoundVoice");
  VLText = Preferences::GetInt("FSaveData_VLText");
  VLAuto = Preferences::GetInt("FSaveData_VLAuto");
  Sensitivity = Preferences::GetInt("FSaveData_Sensitivity");
  bPushAll = GetBool("FSaveData_PushAll");
  bPushEvent = GetBool("FSaveData_PushEvent");
  bPushAP = GetBool("FSaveData_PushAP");
  bPushNigth = GetBool("FSaveData_PushNigth");
  AutoTargeting = GetBool("FSaveData_AutoTargeting");
  AutoTargetingSkill = AutoTargeting;
  RunInBackground = GetBool("FSaveData_RunInBackground");
  AppMgr::Instance().SetQualityLevel();
}

void FSaveData::SaveLocalData() {
  Preferences::SetInt("FSaveData_Graphic", Graphic);
  Preferences::SetInt("FSaveData_Frame", Frame);
  Preferences::SetInt("FSaveData_SoundMaster", SoundMaster);
  Preferences::SetInt("FSaveData_SoundBG", SoundBG);
  Preferences::SetInt("FSaveData_SoundSE", SoundSE);
  Preferences::SetInt("FSaveData_SoundVoice", SoundVoice);
  Preferences::SetInt("FSaveData_VLText", VLText);
  Preferences::SetInt("FSaveData_VLAuto", VLAuto);
  Preferences::SetInt("FSaveData_Sensitivity", Sensitivity);
  SetBool("FSaveData_PushAll", bPushAll);
  SetBool("FSaveData_PushEvent", bPushEvent);
  SetBool("FSaveData_PushAP", bPushAP);
  SetBool("FSaveData_PushNigth", bPushNigth);
  SetBool("FSaveData_AutoTargeting", AutoTargeting);
}

void FSaveData::SaveRunInBackground(bool value) {
  RunInBackground = value;
  SetBool("FSaveData_RunInBackground", value);
}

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
  return 1 + 14 * std::clamp(static_cast<float>(Sensitivity) * 0.1f, 0.0f, 1.0f);
}

static std::string UsedBOSetKey(int number) {
  return "SAVE_STAGE_USED_USED_BOSETID_" + std::to_string(number) + "_";
}

void FSaveData::SaveStageData(std::int64_t charUid, int stageId, int multipleIndex) {
  if (GameSupport::IsInGameTutorial() || IsContinueStage()) return;
  const GameTable::Stage::Param* stage = Tables::Game().FindStage(stageId);
  if (!stage || stage->StageType > +eSTAGETYPE::STAGE_EVENT) return;
  RemoveStageData(false);
  Preferences::SetInt("SAVE_STAGE_ID_", stageId);
  Preferences::SetInt("SAVE_STAGE_MULTIPLE_INDEX_", multipleIndex);
  Preferences::SetText("SAVE_STAGE_CHAR_UID_", std::to_string(charUid));
}

void FSaveData::UpdateSaveStageData(int battleAreaId, int spawnGroupId, const StageProgress& progress) {
  if (!Preferences::Has("SAVE_STAGE_ID_")) return;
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
  int stored = Preferences::GetInt("SAVE_STAGE_USED_BOSETID_COUNT_");
  if (ListUsedBOSetId.empty())
    for (int i = 1; i <= stored; ++i) ListUsedBOSetId.push_back(Preferences::GetInt(UsedBOSetKey(i)));

  bool known = std::find(ListUsedBOSetId.begin(), ListUsedBOSetId.end(), boSetId) != ListUsedBOSetId.end();
  if (known && boSetId > 0) return;
  ListUsedBOSetId.push_back(boSetId);
  int count = static_cast<int>(ListUsedBOSetId.size());
  Preferences::SetInt("SAVE_STAGE_USED_BOSETID_COUNT_", count);
  Preferences::SetInt(UsedBOSetKey(count), boSetId);
}

bool FSaveData::IsContinueStage() const {
  return Preferences::Has("SAVE_STAGE_BATTLE_AREA_ID_") && Preferences::Has("SAVE_STAGE_ID_");
}

static void EraseStageKeys(std::initializer_list<const char*> names) {
  for (const char* name : names) Preferences::Erase(std::string("SAVE_STAGE_") + name);
}

void FSaveData::RemoveStageData(bool withoutStat) {
  EraseStageKeys({"ID_", "MULTIPLE_INDEX_", "CHAR_UID_", "BATTLE_AREA_ID_", "SPAWN_GROUP_ID_"});
  ListUsedBOSetId.clear();
  if (withoutStat) return;
  EraseStageKeys({"PLAYER_HP_", "PLAYER_SP_", "SUPPORTER_COOLTIME_", "DIE_MONSTER_COUNT_"});
  int count = Preferences::GetInt("SAVE_STAGE_USED_BOSETID_COUNT_");
  for (int i = 1; i <= count; ++i) Preferences::Erase(UsedBOSetKey(i));
  Preferences::Erase("SAVE_STAGE_USED_BOSETID_COUNT_");
  RemoveCameraSettingData();
}

void FSaveData::RemoveCameraSettingData() {
  EraseStageKeys({"CAMERA_MODE_", "CAMERA_POSITION_X_", "CAMERA_POSITION_Y_", "CAMERA_POSITION_Z_",
                  "CAMERA_ROTATION_X_", "CAMERA_ROTATION_Y_", "CAMERA_ROTATION_Z_", "CAMERA_FOV_", "CAMERA_DISTANCE_X_",
                  "CAMERA_DISTANCE_Y_", "CAMERA_DISTANCE_Z_", "CAMERA_LOOKAT_X_", "CAMERA_LOOKAT_Y_",
                  "CAMERA_LOCK_AXIS_", "CAMERA_SMOOTH_TIME_"});
}
