/*
 * Prepares the screens of a battle, starts its world and pauses the fight when the player turns
 * away. OnCreated settles which play panel stays; OnPrepare then starts the world, either with the
 * chosen stage or, when the run began in this scene, through StartDirectly with the world's test
 * settings. Both ways end in StartWorld. The pause comes from OnFocus or, if the player had left
 * while the scene loaded, from OnFrame through _leftWhileLoading.
 */
#include "game/ui/battle/GameUIManager.h"

#include "engine/services/Application.h"
#include "engine/ui/ScreenScaler.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/battle/world/ScreenEffect.h"
#include "game/battle/world/WorldTraining.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/modes/minigames/UISpecialModePanel.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UICinematicPopup.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(GameUIManager)

void GameUIManager::OnCreated() {
  if (!s_instance) s_instance = this;
  SceneObject* root = object().parent();
  if (ScreenScaler* scaler = root ? root->Own<ScreenScaler>() : nullptr) {
    scaler->matchWidth = scaler->matchHeight = true;  // else phones lose what stands at the upper and lower edge
  }
  ChoosePlayPanel();
}

// A scene may bring a play panel for each service.
void GameUIManager::ChoosePlayPanel() {
  const bool steam = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam;
  bool chosen = false;
  for (UIGamePlayPanel* panel : object().BelowAll<UIGamePlayPanel>(true)) {
    SceneObject& screen = panel->object();
    // The first panel that fits is kept, under the name GamePlayPanel whatever the service. The
    // rest are renamed and taken out of the tree, so that a search below this object doesn't find
    // them.
    if (!chosen && (screen.name.find("_Steam") != std::string::npos) == steam) {
      chosen = true;
      screen.name = "GamePlayPanel";
      panel->m_screenEffect = object().Below<ScreenEffect>(true);
      panel->SetUIActive(true, false);
    } else {
      screen.name = "GamePlayPanel_NotUsed";
      screen.HangUnder(nullptr);
    }
  }
}

void GameUIManager::OnFirstFrame() {
  Base::OnFirstFrame();
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::None) OnPrepare();  // the run began with this scene
}

// ---- The battle begins

void GameUIManager::OnPrepare() {
  Base::OnPrepare();
  _leftWhileLoading = !Application::HasFocus();
  World* world = World::Current();
  if (!world) return;
  AppMgr& app = AppMgr::Instance();
  GameInfo& info = GameInfo::Instance();
  if (app.SceneType == AppMgr::eSceneType::None) return StartDirectly(*world);
  const bool firstBattle = !app.configData->_Tutorial && info.CharList().empty();
  // Goes on from the lobby, in the tutorial, or for an account with no heroine yet and the
  // tutorial flag unset.
  if (app.SceneType != AppMgr::eSceneType::Lobby && !GameSupport::IsInGameTutorial() && !firstBattle) return;

  app.SetSceneType(AppMgr::eSceneType::Stage);
  // Test settings left in the scene must not reach a real battle.
  world->TestSelectSkill.clear();
  world->Player2Skill.clear();
  world->Player3Skill.clear();
  StartWorld(*world, info.SelecteStageTableId);
}

void GameUIManager::StartWorld(World& world, int stageId) {
  AppMgr& app = AppMgr::Instance();
  // The class of the world decides, not the stage number, which only an ordinary battle uses. The
  // callers have set the Stage scene type already; training replaces it.
  if (dynamic_cast<WorldTraining*>(&world)) {
    app.SetSceneType(AppMgr::eSceneType::Training);
    world.Init(0, eSTAGETYPE::STAGE_TRAINING);
  } else if (auto* arena = dynamic_cast<WorldPVP*>(&world)) {
    arena->AsTestScene = app.BeForeSceneType == AppMgr::eSceneType::None;
    world.Init(0, eSTAGETYPE::STAGE_PVP);
  } else {
    world.Init(stageId, eSTAGETYPE::STAGE_NONE);
  }
}

// ---- Without the lobby, for developers: with an account that owns all heroines

void GameUIManager::StartDirectly(World& world) {
  FSaveData& options = FSaveData::Instance();
  options.AutoTargeting = options.AutoTargetingSkill = true;
  options.SaveLocalData();
  options.LoadLocalData();

  GameInfo& info = GameInfo::Instance();
  NetLocalSvr& server = NetLocalSvr::Instance();
  server.Regist();
  // Only an empty account is filled, and before SetTestPlayerOrNull looks for the test heroine in
  // it.
  if (info.CharList().empty())
    for (const GameTable::Character::Param& row : Tables::Game().Characters) server.AddChar(row.ID);
  info.SeleteCharUID = world.TestPlayerUID;
  SetTestPlayerOrNull(world);

  info.SelecteStageTableId = world.TestSelectStageTableId;
  info.IsTowerStage = false;
  AppMgr::Instance().SetSceneType(AppMgr::eSceneType::Stage);
  StartWorld(world, world.TestSelectStageTableId);
}

std::shared_ptr<CharData> GameUIManager::SetTestPlayerOrNull(const World& world) {
  GameInfo& info = GameInfo::Instance();
  NetLocalSvr& server = NetLocalSvr::Instance();
  const std::shared_ptr<CharData> heroine = world.TestPlayerUID < 1 ? nullptr : info.GetCharData(world.TestPlayerUID);
  if (!heroine) return nullptr;
  // Weapons and costumes are numbered by heroine: for table number 7, weapon 2 becomes 7002. Cards
  // are not.
  const int ofHers = heroine->TableID * 1000;

  // -1 stands for no card, whether none was asked for or none was given; the slot then keeps what
  // it had. Weapons and costumes follow the same rule.
  if (const std::int64_t card = world.TestEquipCardTableId > 0 ? server.AddCard(world.TestEquipCardTableId) : -1;
      card != -1) {
    heroine->EquipCard[0] = card;
    if (const auto record = info.GetCardData(card)) {
      record->Level = world.TestEquipCardLevel;
      record->Wake = world.TestEquipCardWake;
    }
  }
  auto equip = [&](int weaponId, int wake, std::int64_t& slot) {
    const std::int64_t weapon = weaponId > 0 ? server.AddWeapon(weaponId + ofHers) : -1;
    if (weapon == -1) return;
    slot = weapon;
    if (const auto record = info.GetWeaponData(weapon)) record->Wake = wake;
  };
  equip(world.TestEquipWeapon1TableId, world.TestEquipWeapon1Wake, heroine->EquipWeaponUID);
  equip(world.TestEquipWeapon2TableId, world.TestEquipWeapon2Wake, heroine->EquipWeapon2UID);

  // An empty test list leaves her own skills in place.
  if (!world.TestSelectSkill.empty()) heroine->PassvieList.clear();
  for (int skill : world.TestSelectSkill) heroine->PassvieList.push_back({skill, 1});

  if (world.TestEquipCostumeTableId > 0) {
    const int costume = world.TestEquipCostumeTableId + ofHers;
    // A costume the account already has isn't added twice.
    const int worn = info.HasCostume(costume) ? costume : server.AddCostume(costume);
    if (worn != -1) heroine->EquipCostumeID = worn;
  }
  return heroine;
}

// ---- The player turns to something else

void GameUIManager::OnFrame() {
  Base::OnFrame();
  // PauseFight fails until the world has a player, so this asks again each frame until it
  // succeeds.
  if (_leftWhileLoading && (FSaveData::Instance().RunInBackground || PauseFight())) _leftWhileLoading = false;
}

// The other screens of a fight see to it themselves.
void GameUIManager::OnEscape() {
  if (FComponent* notice = GetActiveUI("MessagePopup")) notice->OnClickClose();
}

void GameUIManager::OnFocus(bool focus) {
  // Fresh news of the focus replaces what was noted while loading.
  _leftWhileLoading = false;
  if (!focus && !FSaveData::Instance().RunInBackground) PauseFight();
}

// True only if this call has paused something; OnFrame tries again on false.
bool GameUIManager::PauseFight() {
  const World* world = World::Current();
  if (!world || !world->UIPlay || world->IsEndGame) return false;
  // A cut scene has its own pause and popup, and is handled before the world's IsPause is looked
  // at.
  if (Director* scene = Director::CurrentPlaying.get()) {
    if (scene->isPause) return false;
    scene->Pause();
    auto* popup = GetUI<UICinematicPopup>("CinematicPopup");
    // Paused all the same, only without its popup.
    if (!popup) return true;
    if (!popup->object().Live()) popup->SetUIActive(true, false);
    popup->ShowPausePopup();
    return true;
  }
  if (world->IsPause || !world->Player) return false;  // a new player is still choosing her
  if (world->StageType == eSTAGETYPE::STAGE_SPECIAL) {
    if (auto* panel = GetUI<UISpecialModePanel>()) panel->OnBtnPause();
  } else if (world->StageType != eSTAGETYPE::STAGE_PVP) {
    world->UIPlay->OnBtnPause();
  }
  // An arena bout gets no request to pause. The others are asked through their panel, which may be
  // absent, so the answer is read from the world.
  return world->IsPause;
}
