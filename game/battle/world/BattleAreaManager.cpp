/*
 * Leads a stage through its areas and their waves. Two indices, CurBattleAreaIndex and
 * CurSpawnGroupIndex, say where it stands: entering an area advances the first, and a wave that is
 * over advances the second, until no wave is left and FinishArea points the way onward. Progress
 * is saved at each of these steps, and ContinueStage sets the indices from it so that the normal
 * path takes over again. Init must run before play, and it expects no empty entry in the area
 * list.
 */
#include "game/battle/world/BattleAreaManager.h"

#include "engine/base/Text.h"
#include "engine/render/SceneCamera.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/EventTypes.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/Obstacle.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleSpawnGroup.h"
#include "game/battle/world/BattleSpawnPoint.h"
#include "game/battle/world/EnvObject.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/FSaveData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UIGamePlayPanel.h"

REGISTER_CLASS(BattleAreaManager)

static Player* Heroine() {
  const World* world = World::Current();
  return world ? world->Player.get() : nullptr;
}

// ---- Set-up

void BattleAreaManager::Init() {
  for (const Ref<BattleArea>& area : kBattleAreaList) {
    area->InitEnvObjects();
    // The whole list is switched off first, so that OnBattleArea below can switch the first area
    // back on.
    area->object().SwitchOn(false);
    if (area->kEnterBarricade) area->kEnterBarricade->object().SwitchOn(false);
    if (area->kExitBarricade) area->kExitBarricade->object().SwitchOn(false);
  }
  // Comes before the areas' Init, which switches the path effect on again. That lets the first
  // area still pass through OnBattleArea when its first wave starts.
  if (BattleArea* first = GetBattleArea(0)) first->OnBattleArea();

  maxMonsterCountInSpawnGroup = 0;
  DicMonsterInfo.clear();
  for (std::size_t i = 0; i < kBattleAreaList.size(); ++i) {
    BattleArea& area = *kBattleAreaList[i];
    area.Init(static_cast<int>(i));
    // Merged over areas by maximum, both here and in AddMonsterInfo.
    maxMonsterCountInSpawnGroup = std::max(maxMonsterCountInSpawnGroup, area.maxMonsterCountInSpawnGroup);
    for (const auto& [id, count] : area.dicMonsterInfo()) AddMonsterInfo(id, count);
  }
  if (DefenceObjTableId > 0) InitDefenceObject();

  // Emptied before the enemies for the coming stage are created.
  m_listEnemy.clear();
  // As many enemies are made up front as the most demanding area needs of each id.
  for (const auto& [id, count] : DicMonsterInfo)
    for (int i = 0; i < count; ++i) GameSupport::CreateEnemy(id);
  // Set after the areas' Init, on the final wave of the final area; null when that area has no
  // waves.
  if (BattleSpawnGroup* last = GetLastSpawnGroup())
    last->spawnTimingType = BattleSpawnGroup::eSpawnTimingType::Deactivate;
  NotifyOnce = false;
}

void BattleAreaManager::InitDefenceObject() {
  const auto* row = GameInfo::Instance().GetMonsterData(DefenceObjTableId);
  auto* defended =
      row ? ResourceMgr::Instance().CreateFromAssetBundle<OtherObject>("unit", "Unit/" + row->ModelPb + ".prefab")
          : nullptr;
  // No table row or no prefab means no defended object, and the stage goes on without it.
  if (!defended) return;
  otherObject = defended;
  defended->Init(DefenceObjTableId, eCharacterType::Other, {});
  // Without a start position of its own, the object stands where the manager is.
  const Place& place = DefenceObjStartPos ? DefenceObjStartPos->World() : object().World();
  defended->SetInitialPosition(place.position, place.rotation);
  defended->Show();
}

void BattleAreaManager::AddMonsterInfo(int tableId, int count) {
  int& stored = DicMonsterInfo[tableId];
  // The larger count wins: 5 of an id in one area and 3 in another give 5, not 8, since areas are
  // played one after another and the same enemies can serve again.
  stored = std::max(stored, count);
}

void BattleAreaManager::AddEnemy(Unit* enemy) {
  Base::AddEnemy(enemy);
  // A boss is put on the heroine's target display as soon as it joins the list.
  if (Player* player = Heroine(); player && enemy && enemy->grade() == eGrade::Boss) player->UpdateTargetHp(enemy);
}

void BattleAreaManager::Clear() {
  // Walks a copy, so the loop holds even if deactivating an enemy changes m_listEnemy.
  const UnitList enemies = m_listEnemy;
  for (const Ref<Unit>& enemy : enemies)
    if (enemy) enemy->Deactivate();
  object().SwitchOn(false);
}

void BattleAreaManager::AddStageBOSet(int stageBOSetGroupId) {
  GiveStageBOSet(m_listEnemy, stageBOSetGroupId);
}

void BattleAreaManager::GiveStageBOSet(const UnitList& enemies, int stageBOSetGroupId) {
  // Groups count from 1; anything lower means no set.
  if (stageBOSetGroupId < 1) return;
  for (const GameClientTable::StageBOSet::Param& row : Tables::Client().StageBOSets) {
    if (row.Group != stageBOSetGroupId) continue;
    // Spaces go first, so "11, 12" splits into "11" and "12". Several rows may share a group, and
    // each id goes to each enemy.
    for (const std::string& id : Split(Replaced(row.StageBOSetList, " ", ""), ','))
      for (const Ref<Unit>& unit : enemies)
        if (auto* enemy = dynamic_cast<Enemy*>(unit.get())) enemy->AddBOSet(Utility::SafeIntParse(id));
  }
}

void BattleAreaManager::GetStartPoint(Vec3& position, Quat& rotation) {
  const SavedStage saved = FSaveData::Instance().GetSavedStage();
  const BattleArea* area = GameInfo::Instance().ContinueStage ? GetBattleArea(saved.battleAreaId) : nullptr;
  // A new stage, or a saved area index outside the list, uses the base class's start.
  if (!area) return Base::GetStartPoint(position, rotation);
  position = area->object().World().position;
  rotation = area->object().World().rotation;

  // She looks to where the enemies will come from.
  const BattleSpawnGroup* group = GetCurrentSpawnGroupByIndex(saved.battleAreaId, saved.spawnGroupId);
  // Keeps the area's own rotation when there is no wave or first spawn point to look at, as with a
  // saved wave of -1.
  if (!group || group->kSpawnPointList.empty() || !group->kSpawnPointList[0]) return;
  Vec3 ahead = group->kSpawnPointList[0]->object().World().position - position;
  // Height is dropped so that she does not tilt; if nothing is left, there is no direction to
  // take.
  ahead.y = 0;
  if (Length(ahead) > 0) rotation = LookRotation(ahead);
}

// ---- Play

void BattleAreaManager::Active() {
  Base::Active();
  if (GameInfo::Instance().ContinueStage) ContinueStage();
  if (otherObject) otherObject->OnMissionStart();
  Player* player = Heroine();
  if (!player) return;
  player->OnMissionStart();
  // Only a new stage is led to area 0 and saved there; a resumed one has had both settled in
  // ContinueStage.
  const BattleArea* first = GameInfo::Instance().ContinueStage ? nullptr : GetBattleArea(0);
  if (!first) return;
  player->SetNextBattleAreaNavigator(first->object().World().position);
  SaveProgress(0, first->kSpawnGroupList.empty() ? -1 : 0);
}

void BattleAreaManager::ContinueStage() {
  World* world = World::Current();
  const SavedStage saved = FSaveData::Instance().GetSavedStage();
  CurBattleAreaIndex = saved.battleAreaId;
  // Areas before the saved one are put away as finished. With saved area 2, these are 0 and 1.
  for (int i = 0; i < CurBattleAreaIndex; ++i)
    if (BattleArea* area = GetBattleArea(i)) area->Deactivate();
  BattleArea* area = GetCurrentBattleArea();
  if (!area || !world) return;
  area->Activate();
  ContinueCamera();
  // Marks the area as visited; otherwise her touch would call NextBattleArea and move past it.
  area->ActiveArea();

  // Her state comes before NextBattleSpawnGroup below, which saves the stage again from her
  // current values and the panel's cool time.
  if (Player* player = world->Player.get()) {
    player->ReInitPlayerUI(saved.progress.hp, saved.progress.sp);
    world->UIPlay->ContinueSupporterCoolTime(saved.progress.supporterCoolTime);
    world->UIPlay->LbGold->SetText(std::to_string(player->goldCount));
    for (int used : saved.usedBOSetIds) player->DeleteUsedBattleOptionSet(used);
  }

  // Waves before the saved one count as done and must not start again.
  for (int i = 0; i < saved.spawnGroupId; ++i)
    if (BattleSpawnGroup* done = area->GetBattleSpawnGroup(i)) done->Deactivate();
  // One less than saved, because NextBattleSpawnGroup adds one first: a saved 2 becomes 1, then
  // wave 2 starts. A saved -1 becomes -2, then -1, which finds no wave and ends in FinishArea.
  CurSpawnGroupIndex = saved.spawnGroupId - 1;  // -1 stands for an area without waves, which is finished at once
  NextBattleSpawnGroup();

  if (saved.dieMonsterCount <= 0) return;
  world->SetDieMonsterCount(saved.dieMonsterCount);
  world->UIPlay->UpdateMonsterCount(saved.dieMonsterCount, world->ClearConditionValue);
}

void BattleAreaManager::ContinueCamera() {
  using EMode = InGameCamera::EMode;
  const Part<InGameCamera>& camera = World::Current()->InGameCamera;
  // With no saved mode the camera takes its default. Of the saved modes, fixed and side load their
  // settings; another value leaves the camera as it is. The caller has already checked that there
  // is a world.
  if (!Preferences::Has("SAVE_STAGE_CAMERA_MODE_")) return camera->SetDefaultMode();
  const auto mode = static_cast<EMode>(Preferences::GetInt("SAVE_STAGE_CAMERA_MODE_"));
  if (mode == EMode::FIXED) {
    sFixedSetting setting;
    setting.Load();
    camera->SetFixedMode(setting);
  }
  if (mode == EMode::SIDE) {
    sSideSetting setting;
    setting.Load();
    camera->SetSideMode(setting);
  }
}

void BattleAreaManager::OnFrame() {
  World* world = World::Current();
  if (!world || world->IsEndGame) return;
  const BattleSpawnGroup* group = GetCurrentSpawnGroup();
  if (!group) return;
  // Watches the wave from frame to frame, beside DiedMonster, which reacts to a single death.
  if (!group->IsMonsterActive()) {
    NextBattleSpawnGroup();
    world->UIPlay->ActiveTargetGauge(false, nullptr);
  }
  // The flag keeps the event to one for each Init and spares the walk over the waves afterwards.
  if (NotifyOnce || !AreAllWavesDead()) return;
  NotifyOnce = true;
  EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_ALL_ENEMY_DEAD, nullptr);
}

void BattleAreaManager::NextBattleArea() {
  // Counts entries rather than asking which area was entered, so areas have to be entered in list
  // order. The wave starts at -1 because NextBattleSpawnGroup adds one before it looks.
  ++CurBattleAreaIndex;
  CurSpawnGroupIndex = -1;
  if (GetCurrentBattleArea()) NextBattleSpawnGroup();
}

void BattleAreaManager::NextBattleSpawnGroup() {
  ++CurSpawnGroupIndex;
  if (BattleArea* area = GetCurrentBattleArea()) {
    // With two waves, indices 0 and 1 start them and 2 finds none, which finishes the area. An
    // area without waves finishes at index 0, without OnBattleArea.
    if (BattleSpawnGroup* group = GetCurrentSpawnGroup()) {
      if (CurSpawnGroupIndex == 0) area->OnBattleArea();
      // Saved before the wave starts, so resuming plays this wave from its beginning.
      SaveProgress(CurBattleAreaIndex, CurSpawnGroupIndex);
      group->Active();
    } else {
      FinishArea(*area, GetNextBattleAreaOrNull());
    }
  }
  // Drops are collected at each step, whether a wave starts or the area ends.
  CollectDropItem();
}

// What it takes to go on from here after an interruption.
void BattleAreaManager::SaveProgress(int areaIndex, int groupIndex) const {
  const World* world = World::Current();
  const Player* player = Heroine();
  // World needs no check of its own: a heroine is only found through one.
  if (!player || player->curHp() <= 0) return;  // she would go on without a hit point
  FSaveData::Instance().UpdateSaveStageData(
      areaIndex, groupIndex,
      {player->curHp(), player->curSp(), player->goldCount, world->UIPlay->CurSupporterCoolTime(), world->ProgressTime,
       world->GameTime});
}

void BattleAreaManager::FinishArea(BattleArea& area, BattleArea* next) {
  // Has to precede the choice of way below, since it is what switches this area's portal on.
  area.OffBattleArea();
  WaitForSpawn = true;
  if (next) {
    // The next area was switched off by Init and must be on before she can walk into it.
    next->object().SwitchOn(true);
    // Saved as the next area's beginning, so a finished area is not played again; -1 marks one
    // without waves.
    SaveProgress(next->Index, next->kSpawnGroupList.empty() ? -1 : 0);
  }

  auto active = [](const Ref<SceneObject>& object) { return object && object->ownSwitch(); };
  // The first that applies wins: the next area's portal, this area's portal, the next path effect,
  // then the next area itself. After the last area only its own portal can lead on.
  if (next && active(next->portalEntry)) return ShowWay(next->portalEntry->World().position);
  if (active(area.portalEntry)) return ShowWay(area.portalEntry->World().position);
  if (next && active(next->kPathEffect)) return ShowWay(next->kPathEffect->World().position);
  if (next) ShowWay(next->object().World().position);
}

void BattleAreaManager::ShowWay(Vec3 to) {
  Player* player = Heroine();
  if (!player) return;
  player->SetNextBattleAreaNavigator(to);
  player->SetAutoMove(true);

  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  const Part<InGameCamera>& camera = World::Current()->InGameCamera;
  if (!input || input->InputType != eInputType::Touch || !camera->MainCamera()) return;
  // The camera turns only for touch input, and only when the goal is outside the 0 to 1 viewport.
  if (Utility::IsInViewPort(camera->MainCamera()->ToViewport(to), 0, 1)) return;
  camera->TurnToTarget(to, Tables::Battle().CameraTurnSpeed, true, to);
}

void BattleAreaManager::DiedMonster(int) {
  if (GameUIManager* ui = GameUIManager::Instance()) ui->Renewal("GameMainPanel");
  const BattleSpawnGroup* group = GetCurrentSpawnGroup();
  // Moves on at the death itself instead of waiting for the next OnFrame.
  if (group && !group->IsMonsterActive()) NextBattleSpawnGroup();
}

void BattleAreaManager::ShowOtherObject(bool show) {
  if (otherObject) otherObject->object().SwitchOn(show);
}

// ---- Areas and waves

BattleArea* BattleAreaManager::GetBattleArea(int index) const {
  const auto i = static_cast<std::size_t>(index);
  return index >= 0 && i < kBattleAreaList.size() ? kBattleAreaList[i].get() : nullptr;
}

BattleArea* BattleAreaManager::GetNextBattleAreaOrNull() const {
  // A negative index means that no area is current, so there is no next one either, rather than
  // area 0.
  return CurBattleAreaIndex < 0 ? nullptr : GetBattleArea(CurBattleAreaIndex + 1);
}

int BattleAreaManager::GetBattleAreaIndex(const BattleArea* area) const {
  const auto found = std::find(kBattleAreaList.begin(), kBattleAreaList.end(), area);
  // Tests the pointer too, so null gives -1 even if an empty entry matches.
  return area && found != kBattleAreaList.end() ? static_cast<int>(found - kBattleAreaList.begin()) : -1;
}

BattleSpawnGroup* BattleAreaManager::GetCurrentSpawnGroup() const {
  return GetCurrentSpawnGroupByIndex(CurBattleAreaIndex, CurSpawnGroupIndex);
}

BattleSpawnGroup* BattleAreaManager::GetCurrentSpawnGroupByIndex(int areaIndex, int groupIndex) const {
  const BattleArea* area = GetBattleArea(areaIndex);
  return area ? area->GetBattleSpawnGroup(groupIndex) : nullptr;
}

BattleSpawnGroup* BattleAreaManager::GetLastSpawnGroup() const {
  const BattleArea* last = kBattleAreaList.empty() ? nullptr : kBattleAreaList.back().get();
  // An area without waves asks for index -1 and so gets null.
  return last ? last->GetBattleSpawnGroup(static_cast<int>(last->kSpawnGroupList.size()) - 1) : nullptr;
}

bool BattleAreaManager::IsLastSpawnGroup() const {
  const BattleSpawnGroup* group = GetCurrentSpawnGroup();
  // Without the first test, no current wave and no last wave would compare equal.
  return group && group == GetLastSpawnGroup();
}

bool BattleAreaManager::AreAllWavesDead() const {
  for (const Ref<BattleArea>& area : kBattleAreaList)
    for (const Ref<BattleSpawnGroup>& group : area->kSpawnGroupList)
      if (group && !group->IsAllMonsterDie()) return false;
  // Also true when there are no waves at all.
  return true;
}

int BattleAreaManager::GetMaxMonsterCounter() const {
  int most = 0;
  for (const Ref<BattleArea>& area : kBattleAreaList)
    for (const Ref<BattleSpawnGroup>& group : area->kSpawnGroupList)
      if (group) most = std::max(most, group->GetTotalMonsterCount());
  // The largest single wave, not the total of the stage.
  return most;
}

const sDefaultSetting* BattleAreaManager::GetCurAreaDefaultCameraSettingOrNull() {
  const BattleSpawnGroup* group = GetCurrentSpawnGroup();
  // A wave's own setting goes before its area's. The pointer leads into that wave or area, so it
  // should not outlive them.
  if (group && group->UseCameraSetting) return &group->CameraDefaultSetting;
  const BattleArea* area = GetCurrentBattleArea();
  return area && area->UseCameraSetting ? &area->CameraDefaultSetting : nullptr;
}

std::vector<Vec3> BattleAreaManager::GetEdgePoints() {
  std::vector<Vec3> points;
  if (const BattleArea* area = GetCurrentBattleArea())
    for (const Ref<SceneObject>& point : area->edgePoints)
      if (point) points.push_back(point->World().position);
  return points;
}

const BaseEnemyMgr::UnitList& BattleAreaManager::GetActiveEnvObjects() {
  BattleArea* area = GetCurrentBattleArea();
  // The area refills one list on each call; copy it to keep it.
  return area ? area->GetActiveEnvObjects() : Base::GetActiveEnvObjects();
}

// Belongs before Init, which dereferences each area and hands out its index; removing one later
// would leave those indices out of step.
void BattleAreaManager::Clean() {
  std::erase_if(kBattleAreaList, [](const Ref<BattleArea>& area) { return !area; });
}
