/*
 * Sets up a battle, plays its cut scenes and music, and leads back to the lobby. Init resets the
 * state and reads the stage and any saved progress; PostInit then starts the enemy manager and
 * finishes the players, so it has to follow Init. Cut scenes are stored under a key and played by
 * it, with views and skips counted on stages not yet cleared. The way out runs through ToLobby,
 * either directly or when a report to the server ends without an answer.
 */
#include "game/battle/world/World.h"

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/base/Log.h"
#include "engine/services/Analytics.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/ProjectileMgr.h"
#include "game/battle/world/TestScene.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/UserData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/UIValue.h"

REGISTER_CLASS(World)

constexpr int kFailureMusic = 2001;
constexpr int kTutorialMonster = 3;
constexpr float kTutorialMonsterAway = 3.5f;  // metres to the right, and ahead

World::World() = default;
World::~World() = default;

World* World::Current() {
  return HasInstance() ? &Instance() : nullptr;
}

void World::Init(int tableId, eSTAGETYPE stageType) {
  // Comes first because it looks up the camera used below and the TestScene that decides whether a
  // stage is read at all.
  GetComponents();
  ShowPlayUI(true);
  IsPause = IsEndGame = ProcessingEnd = IsBossDead = mbAnswered = false;
  ListPlayer.clear();
  InGameCamera->EnablePostEffects(FSaveData::Instance().Graphic > 1);
  DieMonsterCount = 0;
  // A developer's battle stops here: stage data, clear mode and clocks are not touched, and the
  // fighters come from the TestScene itself.
  if (TestScene) {
    EnemyMgr = TestScene.get();
    return;
  }

  GameInfo& info = GameInfo::Instance();
  HideUI("GameOffPopup");
  IsTimeLimit = false;
  // The tower, and IDs below 1, have no stage data; StageType then comes from the caller.
  StageData = tableId < 1 || stageType == eSTAGETYPE::STAGE_TOWER ? nullptr : info.GetStageData(tableId);
  if (StageData) {
    StageType = static_cast<eSTAGETYPE>(StageData->StageType);
    ClearMode = static_cast<eClearMode>(StageData->ClearCondition);
    const auto cleared =
        FirstRecord(info.StageClearList(), [this](auto& clear) { return clear.TableID == StageData->ID; });
    // Decides whether PlayDirector counts views and sets the skip callback, which it does for New
    // only.
    StageInfoType = cleared ? eStageInfoType::Clear : eStageInfoType::New;
    // ConditionValue is taken as seconds unless the stage is won by a number of kills, and a value
    // below 1 means no limit.
    IsTimeLimit = ClearMode != eClearMode::MonsterCount && StageData->ConditionValue >= 1;
  } else {
    StageType = stageType;
  }

  const SavedStage saved = FSaveData::Instance().GetSavedStage();
  // Cleared before the clocks are set, since both depend on it. A fresh stage limited to 180
  // seconds starts with GameTime 180 and ProgressTime 0; a continued one takes both from the save.
  if (!saved.hasFought()) info.ContinueStage = false;  // it begins anew, with its story
  const float limit = IsTimeLimit ? static_cast<float>(StageData->ConditionValue) : 0;
  GameTime = info.ContinueStage ? saved.progress.gameTime : limit;
  ProgressTime = info.ContinueStage ? saved.progress.progressTime : 0;
}

void World::GetComponents() {
  InvinciblePlayer = false;
  EnableDamage = true;
  // Members here share their names with classes, so the leading :: is needed to name the class and
  // not the member.
  InGameCamera = Scenes::Find<::InGameCamera>();
  if (!TestScene) TestScene = Scenes::Find<::TestScene>();
  GameUIManager* ui = GameUIManager::Instance();
  UIPlay = ui ? dynamic_cast<UIGamePlayPanel*>(ui->GetUI("GamePlayPanel")) : nullptr;
  ProjectileMgr = std::make_shared<::ProjectileMgr>();
  GetAnimationStrings();
}

void World::GetAnimationStrings() {
  // Emptied first, or a second Init would list the names twice.
  ListAniString.clear();
  for (const EnumMember& member : Members<eAnimation>()) ListAniString.emplace_back(member.name);
}

void World::PostInit() {
  // Comes before the players are finished. In a developer's battle this call also creates the
  // Player tested below.
  if (EnemyMgr) EnemyMgr->Init();
  EffectManager::Instance().LoadEffs();
  if (!GameInfo::Instance().CharSelete && Player) {
    // Player gets the call itself only if ListPlayer is empty, so one who is also in the list does
    // not get it twice.
    if (ListPlayer.empty()) Player->InitAfterEnemyMgrInit();
    for (const Ref<::Player>& player : ListPlayer)
      if (player) player->InitAfterEnemyMgrInit();
  }
  if (ClearMode == eClearMode::MonsterCount) UIPlay->ActiveMonsetCount(true, ClearConditionValue);

  for (const Ref<SceneObject>& barricade : TutorialBarricades)
    if (barricade) barricade->SwitchOn(false);
  if (!GameSupport::IsInGameTutorial()) return;
  const int state = GameInfo::Instance().UserData().GetTutorialState();
  // After Stage3Clear the second barricade is shown, after Stage2Clear the first, and in any other
  // state both stay off.
  const std::size_t shown = state == +eTutorialState::TUTORIAL_STATE_Stage3Clear ? 1 : 0;
  if (shown == 0 && state != +eTutorialState::TUTORIAL_STATE_Stage2Clear) return;
  if (shown < TutorialBarricades.size() && TutorialBarricades[shown]) TutorialBarricades[shown]->SwitchOn(true);
  // Only the second barricade comes with an enemy.
  if (shown == 0 || !EnemyMgr || !Player) return;

  Enemy* enemy = GameSupport::CreateEnemy(kTutorialMonster);
  if (!enemy) return;
  // The offset turns with the world's own object, not with the player. Unturned it is 3.5 in x and
  // in z, about 4.95 metres away.
  const Vec3 away = object().World().rotation * Vec3{kTutorialMonsterAway, 0, kTutorialMonsterAway};
  Vec3 start;
  Quat facing;
  EnemyMgr->GetStartPoint(start, facing);
  enemy->SetInitialPosition(Player->object().World().position + away, {});
  enemy->LookAtTarget(start);
  enemy->Activate();
}

bool World::IsAllPlayersDead() const {
  // A missing player counts as dead. In a stage with several, a single one with health left is
  // enough to go on.
  if (ListPlayer.empty()) return !Player || Player->curHp() <= 0;
  return std::none_of(ListPlayer.begin(), ListPlayer.end(), [](auto& player) { return player && player->curHp() > 0; });
}

// ---- Sound

SoundClip* World::LoadAudioClip(const std::string& path) {
  return ResourceMgr::Instance().LoadFromAssetBundle<SoundClip>("sound", "Sound/" + path);
}

void World::EndIntro() {
  SoundManager& sounds = SoundManager::Instance();
  if (mBgm) sounds.PlayBgm(mBgm.get(), 1);
  if (mAmbienceSnd) sounds.PlayAmbienceSnd(mAmbienceSnd.get(), 0.2f);
}

void World::ChangeToFinishBGM(bool win) {
  SoundManager& sounds = SoundManager::Instance();
  if (win)
    sounds.StopBgm();
  else
    sounds.PlayBgm(kFailureMusic, 1.0f);
  sounds.StopAmbienceSnd();
}

// ---- Cut scenes

void World::AddDirector(const std::string& key, Director* director) {
  if (!director) return;
  director->Init(nullptr);
  // emplace keeps a director already stored under the same key.
  mDicDirector.emplace(key, director);
}

Director* World::GetDirector(const std::string& key) const {
  const auto found = mDicDirector.find(key);
  return found == mDicDirector.end() ? nullptr : found->second.get();
}

float World::GetDirectorDuration(const std::string& key) const {
  const Director* director = GetDirector(key);
  return director ? director->GetDuration() : 0;
}

// Counts that a cut scene was watched or skipped: those of these three keys only.
static void Count(const char* what, const std::string& key, const GameTable::Stage::Param* stage) {
  // The event name is put together from both parts: "Watch" with the key "BossDie" gives
  // "WatchBossDieCutScene". Other keys, or no stage data, send nothing.
  const char* scene = key == "Start"        ? "StartScenarioCutScene"
                      : key == "BossAppear" ? "BossAppearCutScene"
                      : key == "BossDie"    ? "BossDieCutScene"
                                            : nullptr;
  if (scene && stage) Services::Current().analytics->Event(std::string(what) + scene, {{"StageId", stage->ID}});
}

bool World::PlayDirector(const std::string& key, std::function<void()> callbackOnEnd) {
  Director* director = GetDirector(key);
  // The callback is not run in this case, so the caller has to carry on by itself when it gets
  // false.
  if (!director) return false;
  // Remembered for OnBtnSkipInDirector, which gets no arguments and reads the key from here.
  mCurrentPlayDirectorKey = key;
  if (StageInfoType == eStageInfoType::New) {
    Count("Watch", key, StageData);
    director->SetSkipBtnCallback(Bound(this, &World::OnBtnSkipInDirector));
  }
  if (callbackOnEnd) director->SetCallbackOnEnd2(std::move(callbackOnEnd));
  director->Play();
  return true;
}

void World::OnBtnSkipInDirector() {
  Count("Skip", mCurrentPlayDirectorKey, StageData);
}

// ---- Screens, and the way out

FComponent* World::ShowUI(std::string_view name, bool animated) {
  GameUIManager* ui = GameUIManager::Instance();
  return ui ? ui->ShowUI(name, animated) : nullptr;
}

void World::HideUI(std::string_view name, bool animated) {
  GameUIManager* ui = GameUIManager::Instance();
  // Asking first lets callers hide screens that may not be open, as Init does with GameOffPopup.
  if (ui && ui->IsActiveUI(name)) ui->HideUI(name, animated);
}

void World::ShowCursor(bool show) {
  if (!AppMgr::HasInstance()) return;  // the run ends, and screens close with it
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->ShowCursor(show);
}

void World::EnableMainCamera() {
  InGameCamera->EnableCamera(true);
}

void World::ToLobby() {
  Director::IsPlaying = false;
  // The input belongs to AppMgr and not to this world, so inverted axes would otherwise carry over
  // into the lobby.
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->InverseXAxis = input->InverseYAxis = false;
  ShowUI("GameOffPopup");
  HideUI("GameFailPanel");
  HideUI("GamePlayPanel");
  Run(LoadLobby(), "LoadLobby");
}

Routine World::LoadLobby() {
  co_yield Seconds(0.1f);
  // Checked after the wait, since the player may be gone by then.
  if (Player) Player->DeactivateDirector("Die");
  EnterLobby();
}

// The :: calls the free function; without it this method would call itself without end.
void World::EnterLobby() {
  ::EnterLobby();
}

void World::LeaveUnlessAnswered() {
  Run(WaitForAnswer(), "WaitForAnswer");
}

// A refusal never calls back: it only takes the request out of the queue, and shows why.
Routine World::WaitForAnswer() {
  // Waits for the popup as well, so that the player can read why the report was refused before the
  // screen changes. The request has to be queued before this starts, or the wait ends at once.
  co_yield Until([] { return !GameInfo::Instance().IsProtocolData() && !MessagePopup::IsActive; });
  // Init clears the flag, so it is true only if this battle's report was accepted, and then the
  // normal end goes on undisturbed.
  if (!mbAnswered) ToLobby();
}
