/*
 * Carries a stage battle through its opening and closing as a chain of callbacks: each step hands
 * the next one to a scene, a scenario or a timer, or calls it at once when there is nothing to
 * play. Set-up loads the level before it creates the player, since her start point comes from
 * EnemyMgr, and the opening waits for PostInit. A win goes on when the server has answered, a loss
 * without waiting for it. A step that dropped its callback would leave the battle standing still.
 */
#include "game/battle/world/WorldStage.h"

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundSource.h"
#include "engine/physics/Physics.h"
#include "engine/render/SceneLight.h"
#include "engine/scene/Scenes.h"
#include "game/app/AppMgr.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/DropItem.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/TestScene.h"
#include "game/data/BattleConfig.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/battle/UIHpBar.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/UIValue.h"

REGISTER_CLASS(WorldStage)

constexpr int kTutorialDropItem = 11;
constexpr float kSecondsToLobby = 5;  // behind a failure

// ---- Set-up

void WorldStage::Init(int tableId, eSTAGETYPE stageType) {
  Base::Init(tableId, stageType);
  const bool tower = GameInfo::Instance().IsTowerStage;
  const bool ready = tower ? InitTowerStage(tableId) : InitStage();
  PostInit();
  if (StageData) EnemyMgr->AddStageBOSet(StageData->StageBOSet);
  if (ready && !tower) BeginIntro();  // its options need what PostInit has made
}

// Fails only without StageData. While the heroine has yet to be picked it returns true with
// neither player nor timer; OnEndTutorialCharSelect makes up for both.
bool WorldStage::InitStage() {
  if (!StageData) return false;
  const bool picksHeroine = GameInfo::Instance().CharSelete;
  const std::string& start = StageData->ScenarioDrt_Start;
  // An empty path must stay empty, or AddStageDirector would take the bare suffix for a scene.
  // When a heroine is to be picked, "Intro" becomes "Intro_char_select".
  AddStageDirector("Start", start.empty() || !picksHeroine ? start : start + "_char_select");
  AddStageDirector("BossAppear", StageData->ScenarioDrt_BossAppear);
  AddStageDirector("BossDie", StageData->ScenarioDrt_BossDie);
  AddStageDirector("EndMission", StageData->ScenarioDrt_EndMission);
  AddStageDirector("AfterEndMission", StageData->ScenarioDrt_AfterEndMission);
  // Without it CheckWinDirector shows no result for a heroine who has no Win01 scene.
  mbLastStorySequence = true;
  if (!StageData->BGM.empty()) mBgm = LoadAudioClip(StageData->BGM);
  if (!StageData->AmbienceSound.empty()) mAmbienceSnd = LoadAudioClip(StageData->AmbienceSound);

  LoadLevel(StageData->LevelPB);
  ClearConditionValue = StageData->ConditionValue;
  mCheckConditionValue = 0;
  HideUI("BikeRaceModePanel");
  if (picksHeroine) return true;
  InitPlayer(false);
  StartTimer();
  return true;
}

void WorldStage::AddStageDirector(const std::string& key, const std::string& path) {
  if (!path.empty()) AddDirector(key, GameSupport::CreateDirector(path));
}

void WorldStage::LoadLevel(const std::string& name) {
  // With a TestScene EnemyMgr is left as it is. Otherwise the loaded areas become EnemyMgr and are
  // switched off; ActiveEnemyMgr calls Active on them after the opening.
  if (TestScene) return;
  auto* areas = ResourceMgr::Instance().CreateFromAssetBundle<BattleAreaManager>(
      "background", "BackGround/StageLevel/" + name + ".prefab");
  EnemyMgr = areas;
  if (areas) areas->object().SwitchOn(false);
}

// Needs EnemyMgr for the start point, so LoadLevel must have run. Player stays null if no
// character is chosen or none can be created, and the opening stops there.
void WorldStage::InitPlayer(bool tutorial) {
  const std::shared_ptr<CharData> character = GameSupport::GetGameSeleteCharUID();
  Player = character ? GameSupport::CreatePlayer(character, false, false) : nullptr;
  if (!Player) return;
  Physics::SetLayersCollide(+eLayer::Player, +eLayer::Enemy, true);
  Physics::SetLayersCollide(+eLayer::Player, +eLayer::EnemyGate, true);

  InGameCamera->SetPlayer(Player.get());
  Vec3 position;
  Quat rotation;
  EnemyMgr->GetStartPoint(position, rotation);
  Player->SetInitialRigidBodyPos(position, rotation);
  Player->AddDirector();
  InGameCamera->SetInitialDefaultMode();
  GiveFormationAndAwakenSkills();
  if (tutorial) return;

  ShowUI("GameOffPopup");
  if (GameInfo::Instance().ContinueStage) Player->SetGoldCount(FSaveData::Instance().GetSavedStage().progress.gold);
}

// The two sets of a formation are given at level 1, those of an awakened skill at the skill's own
// level. A skill of level 0 isn't looked up, and an id without a table row is passed over.
void WorldStage::GiveFormationAndAwakenSkills() {
  GameInfo& info = GameInfo::Instance();
  if (info.SelectedCardFormationTID > 0)
    if (const auto* formation = Tables::Game().FindCardFormation(info.SelectedCardFormationTID)) {
      Player->AddBOCharBattleOptionSet(formation->FormationBOSetID1, 1);
      Player->AddBOCharBattleOptionSet(formation->FormationBOSetID2, 1);
    }
  for (const AwakenSkillInfo& awaken : info.UserData().ListAwakenSkillData) {
    const auto* skill = awaken.Level > 0 ? Tables::Game().FindAwakeSkill(awaken.TableId) : nullptr;
    if (!skill) continue;
    Player->AddBOCharBattleOptionSet(skill->SptAddBOSetID1, awaken.Level);
    Player->AddBOCharBattleOptionSet(skill->SptAddBOSetID2, awaken.Level);
  }
}

// ---- The opening

void WorldStage::BeginIntro() {
  const GameInfo& info = GameInfo::Instance();
  if (info.CharSelete) return PickFirstHeroine();
  if (!Player) return;
  // ShowScenario would drop the callback for an id below 1, so the next step is called directly. A
  // continued stage doesn't tell its story again.
  if (info.ContinueStage || StageData->ScenarioID_BeforeStart < 1) return OnEndBeforeStartScenario();
  Player->object().SwitchOn(false);
  ShowScenario(StageData->ScenarioID_BeforeStart, Bound(this, &WorldStage::OnEndBeforeStartScenario));
}

// The opening scene asks the player whom to start with. Without it she is asked at once.
void WorldStage::PickFirstHeroine() {
  if (PlayDirector("Start", Bound(this, &WorldStage::OnEndTutorialCharSelect))) return;
  ShowUI("FirstCharSelectPopup", true);
}

// Does what InitStage left out. PostInit ran before this player was made, so InitAfterEnemyMgrInit
// is called here by hand. The opening then goes on with her own scene, as the stage's "Start" has
// had its turn.
void WorldStage::OnEndTutorialCharSelect() {
  InitPlayer(true);
  if (!Player) return;
  Player->InitAfterEnemyMgrInit();
  StartTimer();
  StartPlayerIntro();
}

// The callback is dropped for a group below 1, called at once from Difficulty 2 upwards, and
// otherwise handed to ScenarioMgr. The skip comes before Pause, so a story that isn't shown leaves
// no pause behind.
void WorldStage::ShowScenario(int groupId, std::function<void()> callbackOnEnd) {
  if (groupId < 1) return;
  if (StageData && StageData->Difficulty >= 2) {
    if (callbackOnEnd) callbackOnEnd();
    return;
  }
  Pause(true, false);
  Halt(mCrResumeAll);
  HideUI("GamePlayPanel");
  ScenarioMgr::Instance().Open(groupId, std::move(callbackOnEnd));
  Later("EnableMainCamera", 0.5f, &World::EnableMainCamera);
}

void WorldStage::OnEndBeforeStartScenario() {
  HideUI("GameOffPopup");
  if (GameInfo::Instance().ContinueStage || !HasDirector("Start")) return StartPlayerIntro();
  Player->object().SwitchOn(false);
  if (!PlayDirector("Start", Bound(this, &WorldStage::StartPlayerIntro))) EndIntro();
}

// This "Start" scene belongs to the player, not to the stage. She is switched on first because
// earlier steps may have switched her off, and EndIntro is called directly when the scene doesn't
// play.
void WorldStage::StartPlayerIntro() {
  if (!GameInfo::Instance().ContinueStage && StageData && StageData->ShowPlayerStartDrt != 0) {
    Player->object().SwitchOn(true);
    if (Player->PlayDirector("Start", Bound(this, &WorldStage::EndIntro), {}, {})) return;
  }
  EndIntro();
}

void WorldStage::EndIntro() {
  Base::EndIntro();
  if (TowerStageData || GameInfo::Instance().ContinueStage || !StageData || StageData->ScenarioID_AfterStart < 1)
    return OnEndAfterStartScenario();
  ShowScenario(StageData->ScenarioID_AfterStart, Bound(this, &WorldStage::OnEndAfterStartScenario));
}

void WorldStage::OnEndAfterStartScenario() {
  HideUI("GameOffPopup");
  const SoundSource* music = SoundManager::Instance().GetAudioSource(SoundManager::eSoundType::Primary);
  // The base is named on purpose: a plain EndIntro would run the override above, which may open
  // the scenario again and come back here. This second run happens only if the primary source has
  // fallen silent.
  if (music && !music->Sounding()) Base::EndIntro();
  Player->object().SwitchOn(true);
  Player->ShowMesh(true);
  Player->OnGameStart();
  ShowUI("GamePlayPanel");  // a story has hidden it
  UIPlay->SetWidgetsAlpha(1, false);
  SetStartCamera();

  if (GameSupport::IsInGameTutorial())
    Player->OnMissionStart();
  else
    ShowUI("GameStartPanel", true);
  // The fight begins one second before the shown length is over: a length of 3 gives a delay of 2,
  // and a length of 0.5 gives 0 instead of a negative one.
  Later("ActiveEnemyMgr", std::max(0.f, mShowGamePlayUILength - 1), &WorldStage::ActiveEnemyMgr);
}

void WorldStage::SetStartCamera() {
  if (!EnemyMgr || !EnemyMgr->UseCameraSetting) return InGameCamera->SetDefaultMode();
  EnemyMgr->SetCameraOfPlace(*InGameCamera, 0);
}

void WorldStage::ActiveEnemyMgr() {
  if (GameSupport::IsInGameTutorial()) return StartTutorialBattle();
  const int goal = StageData ? StageData->MissionDesc : TowerStageData ? TowerStageData->MissionDesc : 0;
  if (goal > 0)
    UIPlay->m_screenEffect->ShowHUD(FLocalizeString::Instance().GetText(goal), {}, false,
                                    Tables::Config().MissionStartNoticeDuration);
  Pause(false, true, nullptr, true);
  EnemyMgr->Active();
}

void WorldStage::StartTutorialBattle() {
  // The state picks at most one of the three blocks, and of these only the one for Init activates
  // the enemies.
  const int state = GameInfo::Instance().UserData().GetTutorialState();
  if (state == +eTutorialState::TUTORIAL_STATE_Stage3Clear) {
    ShowUI("SkillTrainingPanel", true);
    ShowTutorialHUD(1, 0);
  }

  // She is hurt, and can do nothing but walk to what heals her.
  if (state == +eTutorialState::TUTORIAL_STATE_Stage2Clear) {
    Player->SetHp(Player->maxHp() * Tables::Battle().DangerHpRatio);
    UIPlay->SubPlayerHp(Player->curHp(), Player->maxHp(), Player->curShield(), Player->maxShield());
    if (InputController* input = Player->Input().get()) {
      using Button = InputController::ELockBtnFlag;
      input->LockDirection(true);
      input->LockBtnFlag(Button::ATTACK | Button::DASH | Button::WEAPON | Button::USKILL);
    }
    DropTutorialItem();
    ShowTutorialHUD(1, 0);
  }

  // The first fight begins when the player has read what to press.
  if (state == +eTutorialState::TUTORIAL_STATE_Init) {
    GameInfo::Instance().UserData().SetTutorial(state, 1);  // begun anew, it teaches anew
    UIValue::Instance().SetValue(UIValue::EParamType::ShowHelpPopupInPausePopup, false);
    const bool helps = ShowUI("GamePlayHelpPopup", true);
    Pause(true, true);
    ShowCursor(true);  // for the popup's button
    EnemyMgr->Active();
    // With no popup there is nothing to close, so the step that follows its closing is taken at
    // once.
    if (!helps) OnCloseHelpPopup();
  }
}

// Does nothing if the row or the prefab is missing. The item lands 3 units along the forward of
// the stage's object, not of the player, and 0.5 higher: from (0, 0, 0) with forward (0, 0, 1)
// that is (0, 0.5, 3).
void WorldStage::DropTutorialItem() {
  const auto* row = Tables::Client().FindDropItem(kTutorialDropItem);
  auto* item =
      row ? ResourceMgr::Instance().CreateFromAssetBundle<DropItem>("item", row->ModelPb + ".prefab") : nullptr;
  if (!item) return;
  item->Init(*row);
  item->Drop(Player->object().World().position + object().Forward() * 3 + Vec3{0, 0.5f, 0});
}

// ---- Won

int WorldStage::PlayedMilliseconds() const {
  // Rounds instead of cutting off: 12.3456 seconds become 12346, not 12345.
  return static_cast<int>(std::lround(ProgressTime * 1000));
}

// The result tells by it whether this time is a new record.
static void RememberTimeToBeat(int stage) {
  const auto record = GameInfo::Instance().GetTimeAttackClearData(stage);
  // A record counts only until the server's clock passes its HighestScoreRemainTime; an expired or
  // absent one gives 0.
  const bool holds = record && record->HighestScoreRemainTime >= GameSupport::GetCurrentServerTime();
  UIValue::Instance().SetValue(UIValue::EParamType::TimeAttackClearScore, holds ? record->HighestScore : 0);
}

void WorldStage::ShowResultUI() {
  Base::ShowResultUI();
  Player->uiBuffDebuffIcon()->End();  // her last buff may have come with the last blow
  // Who skips her celebration loses none of the coins that still fly to her.
  for (DropItem* item : Scenes::FindAll<DropItem>()) {
    if (item->type != DropItem::eType::Coin) continue;
    Player->GetItem(item);
    item->object().SwitchOn(false);
  }
  if (const Director* win = Player->GetDirector("Win01"); win && win->CharLight) {
    const Place& light = win->CharLight->object().World();
    InGameCamera->SetPlayerLightPositionAndRotation(light.position, EulerAngles(light.rotation), false);
  }
  Player->PlayAniImmediate(eAnimation::Win, Player->HasDirector("Win01") ? 1.f : 0.f);  // the scene ended with it
  Player->PlayFaceAni(eFaceAnimation::WinIdle);
  if (TowerStageData || !StageData) return;

  auto mission = [this](int index, int id) { return static_cast<EMissionClearStatus>(CheckStageMission(index, id)); };
  // Has to come before the request, while the old record is still the one held here.
  if (StageType == eSTAGETYPE::STAGE_TIMEATTACK) RememberTimeToBeat(StageData->ID);
  Mission01 = mission(0, StageData->Mission_00);
  Mission02 = mission(1, StageData->Mission_01);
  Mission03 = mission(2, StageData->Mission_02);
  GameInfo& info = GameInfo::Instance();
  // The limit is written back to GameInfo, not just sent: 7 boxes with a limit of 5 become 5.
  info.MaxNormalBoxCount = std::min(info.MaxNormalBoxCount, StageData->N_DropMaxCnt);
  constexpr auto FAIL = EMissionClearStatus::FAIL;
  // Only FAIL is sent as false, so a mission CLEARED in an earlier battle is reported as fulfilled
  // too.
  info.Send_ReqStageEnd(StageData->ID, info.SeleteCharUID, PlayedMilliseconds(), Player->goldCount,
                        info.MaxNormalBoxCount, Mission01 != FAIL, Mission02 != FAIL, Mission03 != FAIL,
                        Bound(this, &WorldStage::OnNetGameResult));
  LeaveUnlessAnswered();
}

// A result other than 0 leaves the saved stage, the CharSelete flag and mbAnswered alone and opens
// no result panel.
void WorldStage::OnNetGameResult(int result, const PktMsgType*) {
  if (result != 0) return;
  mbAnswered = true;
  EndTutorial();
  FSaveData::Instance().RemoveStageData(false);
  // With a Win01 scene WaitForGroundedAndPlayWinDirector has already changed the music; without
  // one the battle's music is stopped here.
  if (!Player->HasDirector("Win01")) SoundManager::Instance().StopBgm();
  HideUI("GamePlayPanel");
  ShowUI("GameResultPanel", true);
}

void WorldStage::EndTutorial() {
  // While this flag is set, InitStage creates no player and BeginIntro asks for a heroine, so the
  // next stage would ask again.
  GameInfo::Instance().CharSelete = false;
}

void WorldStage::OnEndResult() {
  HideUI("GameResultPanel");
  if (!PlayDirector("EndMission", Bound(this, &WorldStage::OnEndMissionDirector))) OnEndMissionDirector();
}

void WorldStage::OnEndMissionDirector() {
  // The camera stays off through the closing story; OnEndScenario turns it on again only if
  // another scene follows.
  InGameCamera->EnableCamera(false);
  if (TowerStageData || !StageData || StageData->ScenarioID_EndMission < 1) return OnEndScenario();
  ShowUI("GameOffPopup");
  ShowScenario(StageData->ScenarioID_EndMission, Bound(this, &WorldStage::OnEndScenario));
}

void WorldStage::OnEndScenario() {
  if (!HasDirector("AfterEndMission")) return EnterLobby();
  InGameCamera->EnableCamera(true);
  HideUI("GameOffPopup");
  PlayDirector("AfterEndMission", Bound(this, &WorldStage::OnAfterEndMissionDirector));
}

void WorldStage::OnAfterEndMissionDirector() {
  EnterLobby();
}

// ---- Lost

void WorldStage::SendStageFailed() {
  ChangeToFinishBGM(false);
  // A loss needn't come from her death: when the time runs out she may still have hp, and is made
  // to die here.
  if (Player && Player->curHp() > 0) Player->SetDie();
  for (const Ref<Unit>& enemy : EnemyMgr->listEnemy())
    if (enemy && enemy->hpBar()) enemy->hpBar()->object().SwitchOn(false);
  ShowUI("GameFailPanel", true);
  // A floor of the tower stops at the panel, with no request and no timed return to the lobby.
  if (TowerStageData) return;
  GameInfo::Instance().Send_ReqStageEndFail(PlayedMilliseconds(), {});
  OnNetGameFail();
}

void WorldStage::OnNetGameFail() {
  EndTutorial();
  // The saved stage is removed after a loss as after a win, since neither leaves anything to
  // continue.
  FSaveData::Instance().RemoveStageData(false);
  HideUI("GamePlayPanel");
  Later("ToLobby", kSecondsToLobby, &World::ToLobby);
}
