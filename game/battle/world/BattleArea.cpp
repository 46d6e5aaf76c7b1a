/*
 * Runs one part of a level from the heroine's arrival to its end. Her touch sets _activearea and
 * starts Enter, which a frame later asks the manager for the next area; the manager then calls
 * back into OnBattleArea, which closes the barricades through Activate. When the waves are over
 * the manager calls OffBattleArea, which opens the exit and shows the portals. Init has to come
 * first, since it drops empty spawn groups and counts the monsters.
 */
#include "game/battle/world/BattleArea.h"

#include "engine/effects/Particles.h"
#include "engine/physics/Shape.h"
#include "engine/physics/Touch.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Obstacle.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/BattleAreaScenario.h"
#include "game/battle/world/BattleSpawnGroup.h"
#include "game/battle/world/EnvObject.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/PathMgr.h"
#include "game/battle/world/Portals.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTableEnums.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(BattleArea)

// The in-stage tutorial has come to that step of its first battle.
static bool IsFirstLesson(int step) {
  const UserData& user = GameInfo::Instance().UserData();
  return GameSupport::IsInGameTutorial() && user.GetTutorialState() == +eTutorialState::TUTORIAL_STATE_Init &&
         user.GetTutorialStep() == step;
}

// ---- Set-up

void BattleArea::OnCreated() {
  SceneObject* level = object().parent();
  // The manager is looked for on the parent object. Without one, OnTriggerBegin ignores her.
  BattleAreaMgr = level ? level->Own<BattleAreaManager>() : nullptr;
  _activearea = false;
  mScenarioObject = Below<BattleAreaScenario>(true);
  if (mScenarioObject) mScenarioObject->object().SwitchOn(true);
  if (kExitBarricade) kExitBarricade->object().SwitchOn(false);
}

void BattleArea::Init(int index) {
  Index = index;
  maxMonsterCountInSpawnGroup = 0;
  m_dicMonsterInfo.clear();
  // Clean comes before the loop, which dereferences each group unchecked. Clearing the counts
  // above keeps a second Init from doubling them.
  Clean();
  for (const Ref<BattleSpawnGroup>& group : kSpawnGroupList) {
    group->Init(this);
    maxMonsterCountInSpawnGroup = std::max(maxMonsterCountInSpawnGroup, group->monsterCount);
    // Counts add up over the waves: 3 of an id in one group and 2 in another make 5. The manager,
    // by contrast, takes the largest count among areas.
    for (const auto& [id, count] : group->dicMonsterInfo()) AddMonsterInfo(id, count);
  }
  if (!kSpawnGroupList.empty())
    kSpawnGroupList.back()->spawnTimingType = BattleSpawnGroup::eSpawnTimingType::Deactivate;

  auto* entry = portalEntry ? portalEntry->Own<PortalEntry>() : nullptr;
  auto* exit = portalExit ? portalExit->Own<PortalExit>() : nullptr;
  // The portals are wired and hidden only as a pair, because the entry needs its exit.
  if (entry && exit) {
    entry->Init(this, exit);
    exit->Init(this);
    ShowPortal(false);
  }
  if (kPathEffect) kPathEffect->SwitchOn(true);
  if (m_psPathEnd) m_psPathEnd->object().SwitchOn(false);
}

void BattleArea::InitEnvObjects() {
  for (const Ref<EnvObject>& thing : EnvObjects) {
    if (!thing) continue;
    thing->Init(-1, eCharacterType::Other, {});
    thing->Activate();
  }
}

void BattleArea::AddMonsterInfo(int id, int count) {
  // A new id starts at 0, as map's operator[] creates it zeroed.
  m_dicMonsterInfo[id] += count;
}

// ---- The heroine comes

void BattleArea::OnTriggerBegin(const Touch& touch) {
  // The flag lets an area start only once. Each start moves the manager's area index on by one, so
  // walking in again would skip an area.
  if (touch.otherObject.tag != "Player" || !BattleAreaMgr || _activearea) return;
  _activearea = true;
  World* world = World::Current();
  if (UseCameraSetting && world) {
    SetCameraOfPlace(*world->InGameCamera, CameraMode == eCameraMode::SIDE ? 0.2f : 0);
    KeepCameraOfPlace();
  }
  Run(Enter());
}

Routine BattleArea::Enter() {
  co_yield NextFrame();
  World* world = World::Current();
  // Looked up again, since the world may have gone during the frame's wait.
  if (!world || !BattleAreaMgr) co_return;
  // Stored before NextBattleArea, which may start a wave within the same call.
  world->BossSpawnPosition = object().World().position;
  world->BossSpawnRotation = object().World().rotation;
  BattleAreaMgr->NextBattleArea();
}

void BattleArea::OnBattleArea() {
  World* world = World::Current();
  if (Player* player = world ? world->Player.get() : nullptr) {
    player->SetAutoMove(false);
    player->HideBattleAreaNavigator();
  }
  // Three cases: a path effect that is on, or none at all, activates the area; one that is already
  // off does not. As the effect is switched off at the end, a second call does nothing more until
  // Init switches it on again.
  if (kPathEffect && kPathEffect->ownSwitch()) {
    if (m_psPathEnd) {
      if (world && IsFirstLesson(2)) world->ShowTutorialHUD(2, 0);
      m_psPathEnd->object().SwitchOn(true);
    }
    Activate();
  } else if (!kPathEffect) {
    if (world && IsFirstLesson(2)) world->ShowTutorialHUD(2, 0);
    Activate();
  }
  if (kPathEffect) kPathEffect->SwitchOn(false);
}

void BattleArea::Activate() {
  if (kEnterBarricade) kEnterBarricade->object().SwitchOn(true);
  if (kExitBarricade) kExitBarricade->object().SwitchOn(true);
  object().SwitchOn(true);
  // The effect at the path's end goes away by itself once its own duration has passed.
  if (m_psPathEnd) Later("DeactivePathEnd", m_psPathEnd->duration, &BattleArea::DeactivePathEnd);
}

void BattleArea::DeactivePathEnd() {
  if (m_psPathEnd) m_psPathEnd->object().SwitchOn(false);
}

void BattleArea::ActiveArea() {
  // For a resumed stage, where the manager has already set its index: with the flag up, her touch
  // does not advance it again.
  _activearea = true;
  if (kPathEffect) kPathEffect->SwitchOn(false);
}

// ---- It is finished

void BattleArea::OffBattleArea() {
  // An area with a portal stays on, so that its entry can still be used; others are switched off
  // whole.
  if (!portalEntry) object().SwitchOn(false);
  if (kExitBarricade) kExitBarricade->object().SwitchOn(false);
  if (portalEntry) ShowPortal(true);
  const World* world = World::Current();
  if (world && world->Player) world->Player->HideAllClone();
}

void BattleArea::Deactivate() {
  // Used for areas already behind her when a stage is resumed. The waves are put away too, whereas
  // OffBattleArea leaves them alone.
  OffBattleArea();
  for (const Ref<BattleSpawnGroup>& group : kSpawnGroupList)
    if (group) group->Deactivate();
  if (kPathEffect) kPathEffect->SwitchOn(false);
}

void BattleArea::ShowPortal(bool show) {
  if (portalEntry) portalEntry->SwitchOn(show);
  if (portalExit) portalExit->SwitchOn(show);
}

// ---- What is in it

BattleSpawnGroup* BattleArea::GetBattleSpawnGroup(int index) const {
  const auto i = static_cast<std::size_t>(index);
  // A negative index fails the first test, so its huge unsigned form is never used.
  return index >= 0 && i < kSpawnGroupList.size() ? kSpawnGroupList[i].get() : nullptr;
}

int BattleArea::GetSpawnGroupIndex(const BattleSpawnGroup* group) const {
  const auto found = std::find(kSpawnGroupList.begin(), kSpawnGroupList.end(), group);
  // Null gives -1 even if the list holds an empty entry that std::find would match.
  return group && found != kSpawnGroupList.end() ? static_cast<int>(found - kSpawnGroupList.begin()) : -1;
}

const std::vector<Ref<Unit>>& BattleArea::GetActiveEnvObjects() {
  mListTemp.clear();
  for (const Ref<EnvObject>& thing : EnvObjects)
    if (thing && thing->IsActivate() && thing->curHp() > 0) mListTemp.emplace_back(thing.get());
  return mListTemp;
}

Vec3 BattleArea::GetCenterPos() const {
  return center ? center->World().position : object().World().position;
}

// ---- Ways. The same questions as to PathMgr, over the area's own.

void BattleArea::GetNearestPathGroupIndexAndStartPointIndex(Vec3 position, int& groupIndex,
                                                            int& startPointIndex) const {
  PathMgr::FindNearest(ListPathGroup, position, groupIndex, startPointIndex);
}

const std::vector<Vec3>* BattleArea::GetPathPointListOrNull(Vec3 position) const {
  return PathMgr::FindWay(ListPathGroup, position);
}

// ---- For the level's editor

void BattleArea::AddPortal(SceneObject* entry, SceneObject* exit) {
  portalEntry = entry;
  portalExit = exit;
  auto prepare = [](SceneObject& portal, Vec3 size) {
    // Existing boxes and portal components are reused, so a second call on the same objects adds
    // no duplicates. Both objects must be given.
    auto* box = portal.Own<BoxShape>();
    if (!box) box = portal.Attach<BoxShape>();
    box->trigger = true;
    box->size = size;
    portal.SetLayer(+eLayer::BattleAreaPortal);
  };
  prepare(*entry, {0.1f, 1, 0.1f});
  prepare(*exit, {1, 0.2f, 1});
  if (!entry->Own<PortalEntry>()) entry->Attach<PortalEntry>();
  if (!exit->Own<PortalExit>()) exit->Attach<PortalExit>();
}

void BattleArea::EDAddPath(PathGroup* group) {
  PathMgr::Add(ListPathGroup, group);
}

void BattleArea::EDDeletePath(int index) {
  PathMgr::Delete(ListPathGroup, index);
}

// Removing an entry shifts the indices after it, and saved progress counts waves by index, so this
// belongs before play.
void BattleArea::Clean() {
  std::erase_if(kSpawnGroupList, [](const Ref<BattleSpawnGroup>& group) { return !group; });
}
