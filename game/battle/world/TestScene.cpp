/*
 * Builds a battle from values set on the component instead of from a stage. World::Init makes it
 * the enemy manager when the scene has one, and World::PostInit then calls its Init, which creates
 * the player, creates the enemies, places and starts them, and ends in Active. The level, cards,
 * weapons, costume and skills are written into the character's data before the player is created
 * from it, and the local server adds what is to be equipped.
 */
#include "game/battle/world/TestScene.h"

#include "engine/base/Random.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/EnvObject.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/LoneEnemy.h"
#include "game/battle/world/World.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(TestScene)

constexpr int kUltimateSkill = 301;
constexpr int kSkillLevel = 20;

void TestScene::Init() {
  InitPlayer();
  InitEnemy();
  if (mPlayer) {
    mPlayer->OnGameStart();
    // Cleared before the loop, because the loop sets a navigator target for each enemy it starts,
    // and clearing later would drop them.
    mPlayer->ClearEnemyNavigators();
  }
  // The index also counts units that are skipped below, so name suffix and navigator index match
  // the place in m_listEnemy: if the second of three has IsSummonEnemy set, the others end in _0
  // and _2.
  for (std::size_t i = 0; i < m_listEnemy.size(); ++i) {
    Unit& unit = *m_listEnemy[i];
    auto aside = [] { return static_cast<float>(Random::Whole(-3, 3)); };
    const float x = aside(), z = aside();
    unit.SetInitialPosition(BaseSpawnPos + Vec3{x, 0, z}, Euler(BaseSpawnRot));
    auto* enemy = dynamic_cast<Enemy*>(&unit);
    if (!enemy || enemy->IsSummonEnemy) continue;
    enemy->Activate();
    enemy->object().name += "_" + std::to_string(i);
    enemy->ExecuteBattleOption(eBOTimingType::GameStart, 0, false, false, nullptr);
    if (mPlayer) mPlayer->SetEnemyNavigatorTarget(static_cast<int>(i), enemy);
  }
  Active();
}

void TestScene::Active() {
  Base::Active();
  if (mPlayer) mPlayer->OnMissionStart();
}

void TestScene::AddStageBOSet(int stageBOSetGroupId) {
  BattleAreaManager::GiveStageBOSet(m_listEnemy, stageBOSetGroupId);
}

std::vector<Vec3> TestScene::GetEdgePoints() {
  std::vector<Vec3> points;
  // Empty references are left out, so an index into the result need not match the one in
  // EdgePoints.
  for (const Ref<SceneObject>& point : EdgePoints)
    if (point) points.push_back(point->World().position);
  return points;
}

// ---- Who fights

void TestScene::InitPlayer() {
  const std::shared_ptr<CharData> character = PrepareCharacter();
  Player* player = character ? GameSupport::CreatePlayer(character, false, false) : nullptr;
  if (!player) return;
  mPlayer = player;
  World& world = *World::Current();
  // World::PostInit reads this field right after the manager's Init, so it has to be set by then
  // for the player to get its InitAfterEnemyMgrInit.
  world.Player = player;
  player->SetInitialPosition(BasePlayerPos, Euler(BasePlayerRot));
  player->AddDirector();
  world.InGameCamera->SetPlayer(player);
  world.InGameCamera->SetInitialDefaultMode();
}

std::shared_ptr<CharData> TestScene::PrepareCharacter() const {
  GameInfo& info = GameInfo::Instance();
  if (!info.GetCharacterData(PlayerTableId)) return nullptr;
  // The lookup is repeated after adding, since AddChar's own result is not used; null here means
  // that no character could be had, and InitPlayer then leaves mPlayer unset.
  if (!info.GetCharDataByTableID(PlayerTableId)) NetLocalSvr::Instance().AddChar(PlayerTableId);
  const std::shared_ptr<CharData> character = info.GetCharDataByTableID(PlayerTableId);
  if (!character) return nullptr;
  character->Grade = PlayerGrade;
  character->Level = PlayerLevel;
  info.UserData().MainCharUID = character->CUID;
  EquipCards(*character);
  EquipWeapons(*character);
  EquipCostume(*character);
  EquipSkills(*character);
  return character;
}

void TestScene::EquipCards(CharData& character) const {
  // The shorter list sets the bound. A card that can't be added leaves its slot as it was, and the
  // next one still goes into the slot of its own index.
  for (std::size_t i = 0; i < std::min(EquipCardTableIds.size(), character.EquipCard.size()); ++i) {
    const std::int64_t uid = NetLocalSvr::Instance().AddCard(EquipCardTableIds[i]);
    const std::shared_ptr<CardData> card = uid == -1 ? nullptr : GameInfo::Instance().GetCardData(uid);
    if (!card) continue;
    character.EquipCard[i] = uid;
    card->Level = EquipCardLevel;
    card->SkillLv = EquipCardSkillLv;
    card->Wake = EquipCardWake;
  }
}

void TestScene::EquipWeapons(CharData& character) const {
  // The pairs hold references, so writing to slots[i] changes the character's own fields.
  const std::pair<std::int64_t&, int&> slots[] = {{character.EquipWeaponUID, character.EquipWeaponSkinTID},
                                                  {character.EquipWeapon2UID, character.EquipWeapon2SkinTID}};
  for (std::size_t i = 0; i < std::min(WeaponDatas.size(), std::size(slots)); ++i) {
    const sWeaponData& wanted = WeaponDatas[i];
    // Weapon IDs are numbered per heroine: TableId 2 for PlayerTableId 3 asks for weapon 3002.
    const std::int64_t uid = NetLocalSvr::Instance().AddWeapon(wanted.TableId + PlayerTableId * 1000);
    const std::shared_ptr<WeaponData> weapon = uid == -1 ? nullptr : GameInfo::Instance().GetWeaponData(uid);
    if (!weapon) continue;
    slots[i].first = uid;
    slots[i].second = wanted.SkinTID;
    weapon->Level = wanted.Level;
    weapon->SkillLv = wanted.SkillLevel;
    weapon->Wake = wanted.Wake;
  }
}

void TestScene::EquipCostume(CharData& character) const {
  if (EquipCostumeTableId == 0) return;
  const bool owned = GameInfo::Instance().HasCostume(EquipCostumeTableId);
  // Zero means that no costume is wanted. One that is already owned is worn without changing
  // CostumeColor; the colour is written only when the costume has just been added.
  if (!owned && NetLocalSvr::Instance().AddCostume(EquipCostumeTableId) == -1) return;
  character.EquipCostumeID = EquipCostumeTableId;
  if (!owned) character.CostumeColor = EquipCostumeColor;
}

void TestScene::EquipSkills(CharData& character) const {
  if (SelectSkillIds.empty()) return;
  // The list is rebuilt with the ultimate skill first, which for TableID 3 is 3301 at level 1.
  // Zeros are left out of it but are copied into EquipSkill below, where they keep the later
  // skills in their slots.
  character.PassvieList.clear();
  character.PassvieList.emplace_back(character.TableID * 1000 + kUltimateSkill, 1);
  for (int skill : SelectSkillIds)
    if (skill != 0) character.PassvieList.emplace_back(skill, kSkillLevel);
  for (std::size_t i = 0; i < std::min(SelectSkillIds.size(), character.EquipSkill.size()); ++i)
    character.EquipSkill[i] = SelectSkillIds[i];
}

// ---- Against whom

void TestScene::InitEnemy() {
  // With no IDs the list stays as it is rather than being emptied, and Init still goes through
  // what it holds.
  if (EnemyTableId.empty()) return;
  m_listEnemy.clear();
  for (int id : EnemyTableId)
    if (Enemy* enemy = CreateEnemy(id)) m_listEnemy.emplace_back(enemy);
  // Given once the list is complete, and before Init runs the GameStart battle options of the
  // enemies.
  AddStageBOSet(EnemyStageBOSetGroupId);
  maxMonsterCountInSpawnGroup = static_cast<int>(m_listEnemy.size());
}

Enemy* TestScene::CreateEnemy(int tableId) {
  Enemy* enemy = MakeLoneEnemy(tableId);
  if (enemy) enemy->CreateMonsterClone(enemy->CloneCount);
  return enemy;
}
