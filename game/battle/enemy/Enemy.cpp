/*
 * Takes an enemy through its whole life: built by Init, filled from a table row by SetData, woken
 * by Activate, and used again after Reborn. Init hooks the enemy into its own actions: the start
 * of Die stops its AI and drops items, and the end of Die leads through OnDie and Dissolve to
 * EndDie, which reports to the manager and deactivates it. Its targets are the player and the
 * things of the area, and the choice is made in GetMainTargetCollider. As one object serves many
 * lives, what a fight changes has to be undone in Deactivate or Reborn.
 */
#include "game/battle/enemy/Enemy.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/render/Material.h"
#include "engine/render/ModelPart.h"
#include "engine/render/Texture.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/CmptBuffDebuff.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/BlowMark.h"
#include "game/battle/enemy/EnemyMesh.h"
#include "game/battle/enemy/ai/BTBase.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIHpBar.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(Enemy)

namespace {
constexpr float kOutOfLevel = 150;      // metres above or below the floor
constexpr float kMassOnFloating = 100;  // times its own: nobody pushes it in the air
constexpr float kHalfBodyBox = 0.15f;   // metres, in which a wall or a heroine blocks it

BaseEnemyMgr* Manager() {
  World* world = World::Current();
  return world ? world->EnemyMgr.get() : nullptr;
}
Player* ThePlayer() {
  World* world = World::Current();
  return world ? world->Player.get() : nullptr;
}
UnitCollider* MainColliderOf(const Unit* unit) {
  return unit ? unit->MainCollider.get() : nullptr;
}
}  // namespace

Enemy::Enemy() : mActionParamHit(std::make_shared<ActionParamHit>()) {}
Enemy::~Enemy() = default;

// ---- Set-up

void Enemy::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  ListBO.clear();
  // Belongs to the clearing above: with the row forgotten, the next SetData runs its one-time part
  // again and puts the row's options back into the emptied list.
  m_filledFrom = nullptr;
  for (int id : BOSetIds) ListBO.push_back(std::make_shared<BOEnemy>(id, this));
  Base::Init(tableId, type, faceAniControllerPath);
  if (m_rigidBody) {
    m_originalMass = m_rigidBody->mass;
    m_massOnFloating = m_originalMass * kMassOnFloating;
  }

  if (!m_actionSystem->HasNoAction()) {
    // A model without a Die action gets one before the callbacks are set, as they are what starts
    // the drops and the end of its life.
    if (!m_actionSystem->HasAction(eActionCommand::Die))
      m_actionSystem->AddAction(static_cast<ActionBase*>(object().Attach("ActionDie")), 0, {});
    if (ActionBase* die = m_actionSystem->GetAction(eActionCommand::Die)) {
      die->OnStartCallback = Bound(this, &Enemy::StartDropItem);
      die->OnEndCallback = Bound(this, &Enemy::OnDie);
    }
    // Being hit may break off what the AI was doing, so it starts afresh once the hit is over.
    if (ActionBase* hit = m_actionSystem->GetAction(eActionCommand::Hit))
      hit->OnEndCallback = Bound(this, &Enemy::ResetBT);
    // Runs after all actions are in place, Die included, and over a copy, so an action may add
    // others while it sets itself up.
    for (const Ref<ActionBase>& action : std::vector(m_actionSystem->ListAction)) action->InitAfterOwnerInit();
    if (m_data) AddAIController(m_data->AI);
  }
  // Whoever summons it has to set this after Init. GetDeactivateEnemy passes over the summoned, so
  // they aren't handed to a spawn point.
  IsSummonEnemy = false;
  LoadDropItem();
  // Looked for first, because Init can run again on the same object and one mark is enough.
  if (!Own<BlowMark>()) object().Attach<BlowMark>();

  m_mtrlDie =
      ResourceMgr::Instance().LoadFromAssetBundle<Material>("etc", "Etc/Material/mat_fx_behimos_die_dissolve.mat");
  if (m_mtrlDie && m_mtrlDie->Has("_Main_Tex_Color")) m_mtrlDie->Set("_Main_Tex_Color", Colour{1, 1, 1, 1});
  ChangeMainTexture();
  // Emptied first, or a second Init would list the pieces twice.
  ListEnemyMesh.clear();
  for (EnemyMesh* piece : object().BelowAll<EnemyMesh>(true)) {
    piece->Init(this);
    ListEnemyMesh.emplace_back(piece);
  }
}

void Enemy::ChangeMainTexture() {
  if (!m_data || m_data->Texture.empty()) return;
  auto* texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("model_monster", m_data->Texture + ".png");
  if (!texture) return;
  // Where no meshes are named, all the materials of the model get the texture. Otherwise just the
  // first material of each named mesh does, and the rest keep theirs.
  if (ChangeMtrlMesh.empty())
    for (const Ref<Material>& material : m_aniEvent->ListMtrl) material->SetMainTexture(texture);
  for (const Ref<ModelPart>& mesh : ChangeMtrlMesh)
    if (mesh && !mesh->materials.empty()) mesh->MaterialAt(0)->SetMainTexture(texture);
}

void Enemy::SetData(int tableId) {
  const GameClientTable::Monster::Param* row = GameInfo::Instance().GetMonsterData(tableId);
  // Set even if the row wasn't found: an unknown id leaves m_data empty and the other fields as
  // they were, which is why the methods below ask for m_data before using it.
  m_data = row;
  if (!row) return;
  tableName = FLocalizeString::Instance().GetText(row->Name);
  m_tableId = tableId;
  m_monType = eMonType(row->MonType);
  m_grade = eGrade(row->Grade);
  m_groggy = row->ShieldBreakEffect == +eShieldBreakEffectType::Groggy;
  SetStats();
  m_folder = Utility::GetFolderFromPath(row->ModelPb);

  // Asked by name first, since this part runs at every filling and a second director would be made
  // each time.
  if (!row->BossAppear.empty() && !HasDirector("BossAppear"))
    AddDirector("BossAppear", GameSupport::CreateDirector(row->BossAppear));
  if (!row->DieDrt.empty() && !HasDirector("BossDie")) AddDirector("BossDie", GameSupport::CreateDirector(row->DieDrt));

  auto addSound = [](const char* name, const std::string& file) {
    SoundManager& sounds = SoundManager::Instance();
    if (!file.empty()) sounds.AddAudioClip(name, "Sound/" + file, sounds.GetVolume(SoundManager::eSoundType::FX, 1));
  };
  addSound("ArmorHit", row->FxSndArmorHit);
  addSound("ArmorBreak", row->FxSndArmorBreak);
  addSound("HitSnd", row->HitSnd);
  m_listAniHit = {GetHitValue(row->Hit_01), GetHitValue(row->Hit_02), GetHitValue(row->Hit_03),
                  GetHitValue(row->Hit_04)};

  // What follows is made once for a row, however often a spawn point fills the enemy again.
  if (row == m_filledFrom) return;
  m_filledFrom = row;
  if (!row->EffBossHit.empty()) {
    // Made ahead and left off under the enemy, so the first hit on a boss doesn't have to load it.
    m_psHit = ResourceMgr::Instance().CreateFromAssetBundle<Particles>("effect", row->EffBossHit + ".prefab");
    if (m_psHit) {
      m_psHit->object().HangUnder(&object());
      Utility::InitTransform(m_psHit->object());
      m_psHit->object().SetLayer(+eLayer::Default);
      m_psHit->object().SwitchOn(false);
    }
  }
  // The enemy it can change into is made ahead, too, and put to sleep. It is replaced if the new
  // row names another id.
  if (row->ChangeId > 0 && (!ChangeEnemy || ChangeEnemy->tableId() != row->ChangeId)) {
    ChangeEnemy = GameSupport::CreateEnemyWithoutAddEnemy(row->ChangeId);
    if (ChangeEnemy) ChangeEnemy->Deactivate();
  }
  // A list such as "12, 15" adds options 12 and 15. Blanks around a number don't matter, and a
  // piece that isn't a number is skipped.
  for (const std::string& piece : Split(row->MonBOSetList, ','))
    if (int id = 0; ToNumber(Trimmed(piece), id)) ListBO.push_back(std::make_shared<BOEnemy>(id, this));
}

void Enemy::SetStats() {
  if (m_data) TakeStats(*m_data);
}

void Enemy::LoadShieldEffects() {
  if (!m_data) return;
  // The text in the row decides merely whether there is an effect; which one it is comes from the
  // fixed path. Without it the pointer is null.
  auto load = [this](const std::string& wanted, const char* path) -> Particles* {
    auto* effect = wanted.empty() ? nullptr : GameSupport::CreateParticle(path, &object());
    if (effect) effect->object().SwitchOn(false);
    return effect;
  };
  m_psShieldOnHit = load(m_data->EffShield, "Effect/prf_fx_shield.prefab");
  m_psShieldBreak = load(m_data->EffShieldBreak, "Effect/prf_fx_broken_shield.prefab");
}

void Enemy::LoadHUDUI() {
  Base::LoadHUDUI();
  auto attach = [this]<class T>(Part<T>& widget, const char* path, const char* name) {
    widget = ResourceMgr::Instance().CreateFromAssetBundle<T>("ui", path);
    if (!widget) return false;
    widget->object().name = name + object().name;
    widget->object().HangUnder(&object());
    Utility::InitTransform(widget->object());
    return true;
  };
  // A boss gets the icon and no bar. The bar of the others starts hidden.
  if (m_grade == eGrade::Boss) {
    if (attach(mUIBoss, "UI/icoBoss.prefab", "IconBoss_")) mUIBoss->Init(this);
  } else if (attach(mUIHpBar, "UI/EnemyHp.prefab", "HpBar_")) {
    mUIHpBar->Show(false);
  }
}

void Enemy::SetParent(Enemy* parent) {
  m_parent = parent;
  // A null parent takes the object out from under the former one.
  object().HangUnder(parent ? &parent->object() : nullptr);
}

void Enemy::SetChild(Enemy* child) {
  m_child = child;
}

// ---- Life

void Enemy::Activate() {
  Base::Activate();
  // A clone gets the base part alone: its AI isn't started here, and neither icon nor axis is
  // touched.
  if (m_clone) return;
  if (m_grade == eGrade::Boss) mUIBoss.Show(true);
  World* world = World::Current();
  const bool fromTheSide = world && world->InGameCamera && world->InGameCamera->Mode == eCameraMode::SIDE;
  // Set to None outside the side view, too, so that an enemy last used there isn't still held to
  // its axis.
  SetLockAxis(fromTheSide ? world->InGameCamera->SideSetting.LockAxis : eAxisType::None);
  StartBT();
}

void Enemy::Reborn() {
  if (m_buffStats) m_buffStats->Clear();  // what was done to the one who fell
  m_speedRateByBuff = 0;
  Base::Reborn();
  if (m_clone) return;
  // Taken from the row again, so that what the last fight did to the stats doesn't pass into the
  // next life.
  SetStats();
  SetAttackImpossibleTime();
  // The handle is emptied as the routine is halted, so nothing refers to the old charging
  // afterwards.
  Halt(std::exchange(m_crChargeShield, {}));
  m_aniEvent->RestoreOriginalColor();
}

void Enemy::Deactivate() {
  m_cmptBuffDebuff->Clear();
  mUIBuffDebuffIcon->End();
  // Create calls Deactivate right after Init, so it has to work on an enemy that has no AI or
  // actions and was never active.
  if (mAI && m_actionSystem && !m_actionSystem->HasNoAction()) StopBT();
  // Needs to come before the base part, while the enemy still counts as active.
  if (IsActivate()) PlayAni(eAnimation::Idle01);
  // The next life adds up its raises of maximum health from zero.
  mAddMaxHpRate = 0;
  m_aniEvent->RestoreMtrl();  // it may have been dissolving
  Base::Deactivate();
}

void Enemy::Pause() {
  if (!IsActivate() || m_curHp <= 0) return;
  Base::Pause();
  StopBT();
  if (m_child) m_child->Pause();
}

void Enemy::Resume() {
  // The dead are left out, or the AI of an enemy that is just dissolving would start again.
  if (!IsActivate() || m_curHp <= 0) return;
  Base::Resume();
  StartBT();
  if (m_child) m_child->Resume();
}

void Enemy::Show() {
  Base::Show();
  ResetBT();
}

void Enemy::Hide() {
  Base::Hide();
  StopBT();
}

void Enemy::SetAttackImpossibleTime() {
  m_atkImpossibleTime = mAI ? mAI->attackImpossibleTime : 0;
}

bool Enemy::IsAttackImpossible() const {
  return mAI && m_atkImpossibleTime > 0;
}

void Enemy::OnFixedStep() {
  Base::OnFixedStep();
  World* world = World::Current();
  // Stands still while the world is paused. It may end a little below zero, which is why it is
  // compared with "> 0" and not with zero itself.
  if (m_atkImpossibleTime > 0 && !(world && world->IsPause)) m_atkImpossibleTime -= Clock::kStepTime;

  // Height alone counts: an enemy thrown far to the side stays, one that has fallen through the
  // floor is taken away.
  if (std::abs(object().World().position.y) <= kOutOfLevel || !IsActivate()) return;
  SetDie();
  // This way doesn't lead through EndDie, so the count is lowered here, or a lost enemy would hold
  // a place among those out. Units in other layers aren't reported.
  if (BaseEnemyMgr* manager = Manager(); manager && object().layer == +eLayer::Enemy) manager->DeactivateEnemy();
  Deactivate();
  if (m_grade != eGrade::Boss) return;
  // A boss that leaves the level this way still has to be announced as dead to those who wait for
  // it.
  auto event = std::make_shared<EndGameEvent>();
  event->Set(eEventType::EVENT_GAME_ENEMY_BOSS_DIE, 0);
  EventMgr::Instance().SendEvent(event);
}

bool Enemy::IsCollisionWall(Vec3 startPos, Vec3 endPos) {
  constexpr std::uint32_t kWall = 1u << +eLayer::Wall, kPlayer = 1u << +eLayer::Player;
  if (Physics::Line(startPos, endPos, kWall)) return true;
  const Vec3 centre = MainCollider ? MainCollider->GetCenterPos() : GetCenterPos();
  // Looks at where it stands, not at the way: a box with edges of 0.3 m around its centre finds
  // what it already touches, even if the line is clear.
  const std::vector<Shape*> near =
      Physics::InBox(centre, {kHalfBodyBox, kHalfBodyBox, kHalfBodyBox}, {}, kWall | kPlayer);
  return !near.empty() &&
         std::ranges::none_of(near, [this](Shape* shape) { return shape->object().IsBelow(object()); });
}

bool Enemy::OnChangeColor(float duration, Colour startColor, Colour endColor) {
  Run(ChangeColor(duration, startColor, endColor));
  return true;
}

Routine Enemy::ChangeColor(float duration, Colour startColor, Colour endColor) {
  for (float t = 0; t < 1 && m_curHp > 0;) {
    // With a duration of 0.5 s and steps of 0.02 s it grows by 0.04 a step. It is capped at 1, so
    // the last colour is exactly endColor; a duration of 0 gets there in the first step.
    t = duration > 0 ? std::min(1.0f, t + fixedDeltaTime() / duration) : 1;
    const Colour now{startColor.r + (endColor.r - startColor.r) * t, startColor.g + (endColor.g - startColor.g) * t,
                     startColor.b + (endColor.b - startColor.b) * t, 1};
    m_aniEvent->SetShaderColor("_Color", now);
    co_yield NextStep();
  }
}

EnemyMesh* Enemy::GetEnemyMeshByName(const std::string& name) const {
  for (const Ref<EnemyMesh>& piece : ListEnemyMesh)
    if (piece && piece->object().name == name) return piece.get();
  return nullptr;
}

bool Enemy::IsAllMinionDead() const {
  // True without minions, and those that no longer exist count as dead.
  return std::ranges::none_of(ListMinion, [](const Ref<Enemy>& minion) { return minion && minion->curHp() > 0; });
}

// ---- Battle options

void Enemy::AddBOSet(int id) {
  const auto* set = Tables::Client().FindBattleOptionSet(id);
  const auto* option = set ? Tables::Client().FindBattleOption(set->BattleOptionID) : nullptr;
  if (!option) return;
  // Options checked on an attack belong to the attacks themselves, as ExecuteBattleOption hands
  // that timing to the action and all others to ListBO.
  if (!m_actionSystem || m_actionSystem->HasNoAction() || option->CheckTimingType != "BO_CkTime_OnAttack") {
    ListBO.push_back(std::make_shared<BOEnemy>(id, this));
    return;
  }
  for (ActionEnemyBase* action : m_actionSystem->GetActionList<ActionEnemyBase>())
    if (dynamic_cast<ActionEnemyAttackBase*>(action) || dynamic_cast<ActionEnemyVeltharnBase*>(action))
      action->AddBOSet(id);
}

void Enemy::ExecuteBattleOption(eBOTimingType timingType, int, bool isProjectile, bool, Projectile* projectile) {
  if (timingType != eBOTimingType::OnAttack) {
    // Goes through a copy, so an option may add others to the list while it is carried out.
    for (const auto& option : std::vector(ListBO)) option->Execute(timingType, 0, false, false);
    return;
  }
  // A projectile answers for the action that fired it: when it hits, the enemy may be busy with
  // another one.
  ActionBase* by = projectile ? projectile->OwnerAction.get() : nullptr;
  if (!by && m_actionSystem) by = m_actionSystem->currentAction();
  if (auto* action = dynamic_cast<ActionEnemyBase*>(by)) action->ExecuteBattleOption(timingType, isProjectile);
}

bool Enemy::OnEvent(const std::shared_ptr<BaseEvent>& event) {
  Base::OnEvent(event);
  if (event->eventType == eEventType::EVENT_BUFF_ADD_MAX_HP && m_maxHp > 0) {
    // The share of health is kept. 500 of 1000 with a raise of 0.2 becomes 600 of 1200; another
    // 0.1 makes the rate 0.3, so 1200 grows to 1560 and the health to 780.
    const float share = m_curHp / m_maxHp;
    mAddMaxHpRate += event->value;
    m_maxHp += m_maxHp * mAddMaxHpRate;  // of what earlier ones raised it to
    m_curHp = share * m_maxHp;
  }
  return false;
}

// ---- Targets

eTargetOnStart Enemy::GetTargetOnStart() const {
  return mAI ? mAI->targetOnStart : eTargetOnStart::None;
}

UnitCollider* Enemy::GetMainTargetCollider(bool onlyEnemy, float, bool, bool) {
  BaseEnemyMgr* manager = Manager();
  Player* player = ThePlayer();
  // A locked target is kept even when it is dead. If there is none, the one the AI names for the
  // start is taken, and without that the usual choice follows.
  if (LockTarget) {
    if (UnitCollider* locked = MainColliderOf(mainTarget())) return locked;
    if (GetTargetOnStart() == eTargetOnStart::OtherObject)
      return MainColliderOf(manager ? manager->otherObject.get() : nullptr);
    if (GetTargetOnStart() == eTargetOnStart::Player) return MainColliderOf(player);
  }
  if (mainTarget() && (mainTarget()->curHp() <= 0 || !mainTarget()->IsActivate())) SetMainTarget(nullptr);

  Unit* target = player;
  if (onlyEnemy) {
    // Whoever owns the nearest collider becomes the target, which needn't be the player herself;
    // she stays the target if none is found.
    UnitCollider* nearest = player ? player->GetNearestColliderFromPos(object().World().position) : nullptr;
    if (nearest) target = nearest->Owner.get();
  } else if (manager) {
    // A copy, as the player is added and the manager's own list must stay one of things. In the
    // sort a thing counts 10 m extra: at 1 m ahead it scores 11 and loses to a player 8 m ahead.
    UnitList candidates = manager->GetActiveEnvObjects();
    if (player) candidates.emplace_back(player);
    manager->SortListTargetByNearDistance(this, candidates);
    if (!candidates.empty()) target = candidates.front().get();
  }
  if (!target) return nullptr;
  // Remembered for the other methods and for a later lock, so asking for the collider also changes
  // the enemy's state.
  SetMainTarget(target);
  return MainColliderOf(target);
}

Unit::ColliderList Enemy::GetTargetColliderList(bool) {
  UnitCollider* target = GetMainTargetCollider(true, 0, false, false);
  return target ? ColliderList{target} : ColliderList{};
}

UnitCollider* Enemy::GetRandomTargetCollider(bool) {
  // Nothing is left to chance: it is the same choice as for the main target.
  return GetMainTargetCollider(true, 0, false, false);
}

Unit::UnitList Enemy::GetEnemyList(bool) {
  Player* player = ThePlayer();
  return player ? UnitList{player} : UnitList{};
}

Unit::ColliderList Enemy::GetEnemyColliderList() {
  ColliderList found;
  // The player comes first, then the things; whoever has no main collider is left out.
  if (UnitCollider* player = MainColliderOf(ThePlayer())) found.emplace_back(player);
  if (BaseEnemyMgr* manager = Manager())
    for (const Ref<Unit>& thing : manager->GetActiveEnvObjects())
      if (UnitCollider* collider = MainColliderOf(thing.get())) found.emplace_back(collider);
  return found;
}

void Enemy::Retarget() {
  // Clearing is enough, since GetMainTargetCollider chooses anew when it is next asked.
  SetMainTarget(nullptr);
  if (auto* child = dynamic_cast<Enemy*>(m_child.get())) child->Retarget();
}

// ---- Death

void Enemy::StartDropItem() {
  // Before the drops, so that the AI gives no further orders to a dying enemy.
  StopBT();
  DropItem();
}

void Enemy::DropItem() {
  Base::DropItem();
  if (!m_data) return;
  DropGroup(m_data->AllDropItemID, m_data->AllDropItemValue, false);
  DropGroup(m_data->RandomDropItemID, m_data->RandomItemValue, true);
}

void Enemy::OnDie() {
  // The child dies first and runs through its own end, dissolve included.
  if (m_child) m_child->OnDie();
  Base::OnDie();
  // One that is inactive by now has been put away; going on to EndDie would lower the manager's
  // count for it again.
  if (!IsActivate()) return;
  // A duration of 0 must not get as far as Dissolve, which divides by it.
  if (!m_aniEvent || dissolveDuration <= 0 || !m_mtrlDie) {
    EndDie();
    return;
  }
  const AniEvent::Materials& materials = m_aniEvent->ListMtrl;
  // Read before the materials are exchanged, so that the enemy dissolves with its own picture on
  // it.
  Texture* texture = materials.empty() || !materials[0] ? nullptr : materials[0]->mainTexture();
  m_aniEvent->SetMtrl(m_mtrlDie.get(), texture, "_Main_Tex");
  Run(Dissolve(), "Dissolve");
}

Routine Enemy::Dissolve() {
  // Fetched after the exchange, so these are the dissolving ones.
  const AniEvent::Materials materials = m_aniEvent->GetAllMtrl();
  // For a duration of 2 s and steps of 0.02 s it sinks by 0.01 a step, which makes about 100
  // steps.
  for (float left = 1; left > 0; left -= Clock::kStepTime / dissolveDuration) {
    for (const Ref<Material>& material : materials)
      if (material && material->Has("_Dissolve_power")) material->Set("_Dissolve_power", left);  // 1: it is whole
    co_yield NextStep();
  }
  EndDie();
}

// It is gone and may be used again.
void Enemy::EndDie() {
  HaltAll();
  if (BaseEnemyMgr* manager = Manager(); manager && object().layer == +eLayer::Enemy) manager->DeactivateEnemy();
  // Also gives the model its usual materials back, so the next life doesn't begin dissolved.
  Deactivate();
}
