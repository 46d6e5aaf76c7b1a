/*
 * Takes a heroine from set-up to the end of a stage. SetData joins her record, her table row and
 * her weapons into stats, sounds and battle options. SetAction then turns skill rows into actions
 * on m_actionSystem, the same system that activating, pausing and dying cancel and command. Clones
 * take their stats from their owner, and arena fights go their own way in several steps, such as
 * stats, game start and movement.
 */
#include "game/battle/player/Player.h"

#include "engine/base/Text.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Body.h"
#include "engine/render/SceneCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/Utility.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionHit.h"
#include "game/battle/actions/ActionPlayerDie.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAreaNavigator.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/WorldTestScene.h"
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"

using BattleAround::Enemies;
using BattleAround::InArena;
using BattleAround::PlayPanel;

constexpr int kUltimateSkill = 301;         // her skills' rows are numbered from 1000 x her table id
constexpr int kSkillUpgrade = 4;            // Type of a row that improves another skill
constexpr float kOutOfTheLevel = 150;       // metres above or below the ground
constexpr float kFloatingMassRatio = 1000;  // so that nobody pushes her in the air

Player::Player() : mInputEvent(std::make_shared<InputEvent>()) {}
Player::~Player() = default;

// ---- Set-up

void Player::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  // She stays inactive through the set-up until Activate below.
  Deactivate();
  m_actionSystem2 = object().Attach<ActionSystem>();
  m_actionSystem2->Init(this);
  Base::Init(tableId, type, faceAniControllerPath);
  if (m_rigidBody) {
    m_originalMass = m_rigidBody->mass;
    // A mass of 50 becomes 50000 in the air; the original is kept beside it for the return to the
    // ground.
    m_massOnFloating = m_originalMass * kFloatingMassRatio;
  }
  AddInputController();

  World* world = World::Current();
  // Must stay above the end of Init, where OpponentPlayer is cleared.
  if (!IsFriendChar && !OpponentPlayer) {
    bool developing = world && (dynamic_cast<WorldTestScene*>(world) || !world->TestSelectSkill.empty() ||
                                !world->Player2Skill.empty() || !world->Player3Skill.empty());
    // While developing, the skills come from her whole list of passives instead of the equipped
    // ones.
    SetAction(developing);
  }
  Activate();

  m_combo = maxCombo = hitCount = 0;
  if (world && world->StageType != eSTAGETYPE::STAGE_PVP && world->StageType != eSTAGETYPE::STAGE_TOWER)
    PlayPanel()->SetPlayer(this, m_boSupporter ? m_boSupporter->data() : nullptr);
  CurSupporterCoolTime = 0;
  m_onlyQTETarget = false;
  FindFaces();

  goldCount = 0;
  OpponentPlayer = mPVPAtkBuffed = mPVPDefBuffed = IsAutoMove = false;
  mInputEvent->sender = this;
}

void Player::FindFaces() {
  SceneObject* head = object().FindBelow("Socket_head");
  if (!head) return;
  auto named = [](const SceneObject& part, const char* text) { return part.name.find(text) != std::string::npos; };
  // Parts with "fbx" but not "ear" in their names are taken as faces. Of these "shy" is hidden,
  // "none" is the default face and any other the bone face; if several fit, the last one visited
  // is kept.
  head->VisitBranch([&](SceneObject& part) {
    if (!named(part, "fbx") || named(part, "ear")) return true;
    if (named(part, "shy"))
      part.SwitchOn(false);
    else
      (named(part, "none") ? m_defaultFace : m_boneFace) = &part;
    return true;
  });
  EnableDefaultFace();
}

// In training she fights with a copy, which holds only what she wears and carries.
static std::shared_ptr<CharData> CopyForTraining(int tableId) {
  std::shared_ptr<CharData> own = GameInfo::Instance().GetCharDataByTableID(tableId);
  if (!own) return nullptr;
  // A separate record, so that entries AddSkillActions adds to PassvieList don't end up in her
  // own.
  auto copy = std::make_shared<CharData>();
  copy->Init(own->CUID, own->TableID);
  copy->EquipCard = own->EquipCard;
  copy->EquipWeaponUID = own->EquipWeaponUID;
  copy->EquipCostumeID = own->EquipCostumeID;
  copy->CostumeColor = own->CostumeColor;
  copy->CostumeStateFlag = own->CostumeStateFlag;
  return copy;
}

void Player::SetData(int tableId) {
  World* world = World::Current();
  eSTAGETYPE stage = world ? world->StageType : eSTAGETYPE::STAGE_NONE;
  // The training copy is assigned directly, without the character options that SetCharData builds.
  // In PVP the record is left as it was set beforehand.
  if (stage == eSTAGETYPE::STAGE_TRAINING)
    m_charData = CopyForTraining(tableId);
  else if (stage != eSTAGETYPE::STAGE_PVP)
    SetCharData(m_charData ? m_charData : GameInfo::Instance().GetCharDataByTableID(tableId));

  // Without a row nothing after this runs, so stats, sounds and weapons stay as they were.
  if (!LoadRow(tableId)) return;
  SetStats();
  LoadSoundsAndMarker();

  m_boSupporter =
      m_charData && m_charData->GetEquipCardCount() > 0 ? std::make_shared<BOSupporter>(*m_charData, this) : nullptr;
  for (std::size_t i = 0; i < mWeaponIds.size(); ++i) {
    mBOWeapons[i] = nullptr;
    mWeaponDatas[i] = nullptr;
    // An empty slot holds null in both arrays, so an index means the same slot in all three.
    if (mWeaponIds[i] <= 0) continue;
    mBOWeapons[i] = std::make_shared<BOWeapon>(mWeaponIds[i], this);
    mWeaponDatas[i] = GameInfo::Instance().GetWeaponData(mWeaponIds[i]);
  }
}

bool Player::LoadRow(int tableId) {
  m_data = GameInfo::Instance().GetCharacterData(tableId);
  if (!m_data) return false;
  m_tableId = tableId;
  m_monType = static_cast<eMonType>(m_data->MonType);
  IconName = m_data->Icon;
  tableName = FLocalizeString::Instance().GetText(m_data->Name);
  // Cleared first, so that without a record no ids of an earlier one remain.
  mWeaponIds = {};
  if (m_charData) mWeaponIds = {m_charData->EquipWeaponUID, m_charData->EquipWeapon2UID};
  mCurWeaponIndex = 0;
  return true;
}

void Player::LoadSoundsAndMarker() {
  m_folder = Utility::GetFolderFromPath(m_data->Model);
  float volume = FSaveData::Instance().GetSEVolume();
  if (!m_data->FxSndArmorHit.empty())
    SoundManager::Instance().AddAudioClip("ArmorHit", "Sound/" + m_data->FxSndArmorHit, volume);
  if (!m_data->FxSndArmorBreak.empty())
    SoundManager::Instance().AddAudioClip("ArmorBreak", "Sound/" + m_data->FxSndArmorBreak, volume);
  if (!m_data->EffTarget.empty()) SetTargetMarker("Effect/" + m_data->EffTarget);
  m_listAniHit = {GetHitValue(m_data->Hit_01), GetHitValue(m_data->Hit_02), GetHitValue(m_data->Hit_03),
                  GetHitValue(m_data->Hit_04)};
}

void Player::SetTargetMarker(const std::string& path) {
  // The old marker goes before a new one is made, as this can be called more than once. The new
  // one starts hidden.
  if (m_effTarget) Remove(&m_effTarget->object());
  m_effTarget = GameSupport::CreateParticle(path, nullptr);
  if (m_effTarget) m_effTarget->object().SwitchOn(false);
}

void Player::SetCharData(const std::shared_ptr<CharData>& charData) {
  m_charData = charData;
  // On this early return mBOCharacter keeps its earlier value. Otherwise a list such as "11,12"
  // makes one BOCharacter with the sets 11 and 12.
  if (!m_charData || !m_charData->TableData || m_charData->TableData->CharBOSetList.empty()) return;
  std::vector<int> sets;
  for (const std::string& id : Split(m_charData->TableData->CharBOSetList, ','))
    sets.push_back(Utility::SafeIntParse(id));
  mBOCharacter = std::make_shared<BOCharacter>(sets, this);
}

void Player::SetStats() {
  // A clone starts with its owner's values of the moment, current health and shield included, and
  // takes speed() as its original speed too.
  if (m_clone && m_cloneOwner) {
    const Unit& owner = *m_cloneOwner;
    m_maxHp = owner.maxHp();
    m_curHp = owner.curHp();
    m_maxShield = owner.maxShield();
    m_curShield = owner.curShield();
    m_originalSpeed = m_curSpeed = owner.speed();
    m_attackPower = owner.attackPower();
    m_defenceRate = owner.defenceRate();
    m_criticalRate = owner.criticalRate();
    SetSuperArmor(eSuperArmor::Invincible);
    return;
  }
  // In the arena or without a record nothing is set here, not even SP, shield and speed.
  if (InArena() || !m_charData) return;
  m_maxHp = m_curHp = GetMaxHp();
  SetAttackStats(eWeaponSlot::MAIN);
  ResetSpAndShield();
}

// Needs m_charData; SetStats checks it before calling.
void Player::SetAttackStats(eWeaponSlot slot) {
  m_attackPower = GameSupport::GetAttackPower(*m_charData, slot);
  m_defenceRate = static_cast<float>(GameSupport::GetDefenceRate(*m_charData, slot));
  m_criticalRate = static_cast<float>(GameSupport::GetCriticalRate(*m_charData, slot));
}

void Player::ResetSpAndShield() {
  m_curSp = Tables::Battle().USInitSP;
  m_maxShield = m_curShield = 0;
  SetSuperArmor(eSuperArmor::None);
  if (m_data) m_originalSpeed = m_curSpeed = m_data->MoveSpeed;
}

void Player::AddBOCharBattleOptionSet(int boSetId, int level) {
  if (boSetId < 1) return;
  if (mBOCharacter)
    mBOCharacter->AddBattleOptionSet(boSetId, level);
  else
    mBOCharacter = std::make_shared<BOCharacter>(boSetId, this);
}

void Player::DeleteUsedBattleOptionSet(int boSetId) {
  // The id doesn't tell who holds the set, so each possible holder is asked, and both weapons
  // rather than just the one in hand.
  if (mBOCharacter) mBOCharacter->DeleteBattleOptionSet(boSetId);
  if (m_boSupporter) m_boSupporter->DeleteBattleOptionSet(boSetId);
  for (const auto& weapon : mBOWeapons)
    if (weapon) weapon->DeleteBattleOptionSet(boSetId);
}

// ---- Skill actions

void Player::SetAction(bool usePassiveSkillList) {
  // The record can be dereferenced here because AddSkillActions returns before its first use of
  // the condition if there is none.
  AddSkillActions(usePassiveSkillList,
                  [this](const SkillRow& row) { return GameSupport::IsCharSkillCond(*m_charData, row); });
}

void Player::SetAction(bool usePassiveSkillList, const RecordList<CardData>& listEquipCardData) {
  AddSkillActions(usePassiveSkillList, [&](const SkillRow& row) {
    return GameSupport::IsCharSkillCondWithTableData(*m_charData, listEquipCardData, row);
  });
}

void Player::AddSkillActions(bool usePassiveSkillList, const std::function<bool(const SkillRow&)>& holds) {
  // Die is attached once, however often the skills are set. Both Die and the hit callback come
  // before the test for a record, so a character without one has them too.
  if (!m_actionSystem->HasAction(eActionCommand::Die))
    m_actionSystem->AddAction(object().Attach<ActionPlayerDie>(), 0, {});
  if (ActionBase* hit = m_actionSystem->GetAction(eActionCommand::Hit))
    hit->OnEndCallback = Bound(this, &Player::OnEndHit);
  // Emptied first, so that a second call doesn't list skills twice.
  mListSelectSkill.clear();
  if (!m_charData) return;

  // Table id 12 gives 12 * 1000 + 301 = 12301.
  const int ultimate = m_tableId * 1000 + kUltimateSkill;
  if (!usePassiveSkillList) {
    for (int skill : m_charData->EquipSkill) AddSkill(skill, holds);
    // The ultimate isn't among the equipped skills read above, so it is added apart, and without
    // looking for upgrades.
    if (const SkillRow* row = Tables::Game().FindCharacterSkillPassive(ultimate)) AddSelectSkillAction(*row, {});
    return;
  }
  // A reference, so the ultimate added below stays in the record; the test keeps it from being
  // added again on the next call.
  std::vector<PassiveData>& known = m_charData->PassvieList;
  if (std::none_of(known.begin(), known.end(), [&](const PassiveData& skill) { return skill.SkillID == ultimate; }))
    known.emplace_back(ultimate, 1);
  for (const PassiveData& skill : known) AddSkill(skill.SkillID, holds);
}

// An upgrade whose condition holds takes the skill's place; the skill itself and the other upgrades only add to it.
void Player::AddSkill(int skillId, const std::function<bool(const SkillRow&)>& holds) {
  const SkillRow* row = Tables::Game().FindCharacterSkillPassive(skillId);
  // An id without a row, or a row without an action, is passed over.
  if (!row || row->SkillAction.empty()) return;
  std::vector<const SkillRow*> added;
  for (const SkillRow& upgrade : Tables::Game().CharacterSkillPassives)
    if (upgrade.ParentsID == row->ID && upgrade.Type == kSkillUpgrade && holds(upgrade)) added.push_back(&upgrade);
  const SkillRow* main = row;
  if (!added.empty()) {
    // The last upgrade that holds wins. For skill 10 with upgrades 11 and 12, main becomes 12 and
    // added goes from {11, 12} to {11, 10}.
    main = added.back();
    added.back() = row;
  }
  AddSelectSkillAction(*main, added);
}

bool Player::AddSelectSkillAction(const SkillRow& param, const std::vector<const SkillRow*>& listAddParam) {
  if (!param.ReplacedAction.empty()) {
    // The replaced action has to go before the new one is attached. An unknown class name ends the
    // call with nothing removed or attached.
    const ClassInfo* replaced = FindClass("Action" + param.ReplacedAction);
    if (!replaced) return false;
    // The exact class must match; one derived from it doesn't count.
    for (ActionBase* action : object().OwnAll<ActionBase>())
      if (FindClass(typeid(*action)) == replaced) {
        m_actionSystem->RemoveAction(action->actionCommand);
        break;
      }
  }
  if (param.SkillAction.empty()) return false;
  const std::vector<std::string> names = Split(param.SkillAction, ',');
  for (std::size_t i = 0; i < names.size(); ++i) {
    auto* action = dynamic_cast<ActionBase*>(object().Attach("Action" + names[i]));
    if (!action) continue;
    auto* skill = dynamic_cast<ActionSelectSkillBase*>(action);
    // A row naming "A,B" attaches ActionA and ActionB with Index 0 and 1. The one with Index 0
    // alone enters mListSelectSkill, so the row counts as one skill there.
    if (skill && names.size() > 1) {
      skill->Index = static_cast<int>(i);
      skill->Child = skill;
    }
    m_actionSystem->AddAction(action, param.ID, listAddParam);
    if (skill && skill->Index == 0) mListSelectSkill.emplace_back(skill);
  }
  return true;
}

// ---- Cut scenes and faces

void Player::AddDirector() {
  if (!m_data) return;
  // The keys are the names by which PlayDirector and HoldPlayDirector find a scene. An empty path
  // adds none for its key.
  const std::pair<const char*, const std::string&> scenes[] = {
      {"Start", m_data->StartDrt},      {"Win01", m_data->WinDrt_01}, {"Resurrection", m_data->ResurrectionDrt_02},
      {"Groggy", m_data->GroggyDrt_02}, {"Die", m_data->DieDrt_02},   {"USkill01", m_data->USkillDrt_01}};
  for (const auto& [key, path] : scenes) {
    if (path.empty()) continue;
    if (Director* director = GameSupport::CreateDirector(path)) AddDirector(key, director);
  }
}

bool Player::PlayDirector(const std::string& key, Callback callbackOnEnd2, Callback callbackOnEnd3,
                          Callback callbackOnEndLoopOnce) {
  // Tested before the face changes, as without a scene no callback would bring the default face
  // back.
  if (!HasDirector(key)) return false;
  EnableBoneFace();
  // A caller who passes its own callbackOnEnd3 takes the place of this one and has to restore the
  // face itself.
  if (!callbackOnEnd3) callbackOnEnd3 = Bound(this, &Player::EnableDefaultFace);
  return Base::PlayDirector(key, callbackOnEnd2, callbackOnEnd3, callbackOnEndLoopOnce);
}

bool Player::HoldPlayDirector(const std::string& key, Callback callbackOnEnd2, Callback callbackOnEnd3,
                              Callback holdCallbackEnd) {
  if (!HasDirector(key)) return false;
  EnableBoneFace();
  if (!callbackOnEnd3) callbackOnEnd3 = Bound(this, &Player::EnableDefaultFace);
  return Base::HoldPlayDirector(key, callbackOnEnd2, callbackOnEnd3, holdCallbackEnd);
}

void Player::EnableDefaultFace() {
  ShowFace(false);
}
void Player::EnableBoneFace() {
  ShowFace(true);
}
void Player::ShowFace(bool moving) {
  // While locked, the face stays as it is, even at the end of a scene; Activate lifts the lock.
  if (LockChangeFace) return;
  if (m_defaultFace) m_defaultFace->SwitchOn(!moving);
  if (m_boneFace) m_boneFace->SwitchOn(moving);
}

bool Player::ShowMesh(bool show) {
  if (!Base::ShowMesh(show)) return false;
  // The face is set after the base class has dealt with the mesh, so the default face has the last
  // word.
  EnableDefaultFace();
  return true;
}

// ---- Life in a stage

void Player::InitAfterEnemyMgrInit() {
  BaseEnemyMgr* enemies = Enemies();
  if (enemies && enemies->maxMonsterCountInSpawnGroup > 0) {
    SceneObject* arrow = ResourceMgr::Instance().Instantiate("unit", "Unit/Character/BattleAreaNavigator.prefab");
    mBattleAreaNavigator = arrow ? arrow->Own<BattleAreaNavigator>() : nullptr;
    if (mBattleAreaNavigator) mBattleAreaNavigator->Init(this);
    // One pointer for each monster of the largest spawn group: a maximum of 5 gives 5.
    for (int i = 0; i < enemies->maxMonsterCountInSpawnGroup; ++i) AddEnemyNavigatorTarget();
  }
  mEffBarricadeBlock = GameSupport::CreateParticle("Effect/Background/prf_fx_barricade_block.prefab", nullptr);
  // Takes the place of any marker loaded from the row's EffTarget.
  SetTargetMarker("Effect/UI/prf_fx_ui_monster_target.prefab");
}

void Player::ReInitPlayerUI(float curHp, float curSp) {
  // Health and SP are stored before the panel is given the player, so that it starts from the
  // restored values.
  m_curHp = curHp;
  m_curSp = curSp;
  PlayPanel()->SetPlayer(this, m_boSupporter ? m_boSupporter->data() : nullptr);
  PlayPanel()->InitPlayerSp(m_curSp, WeaponSkillSp());
  PlayPanel()->InitSupporterCoolTime(true);
}

void Player::Activate() {
  Base::Activate();
  LockChangeFace = false;
  if (m_costumeUnit && m_costumeUnit->Param) m_costumeUnit->ShowObject(m_costumeUnit->Param->LobbyOnly, false);
  // A clone is given no Idle command here.
  if (m_actionSystem && !m_clone) {
    m_actionSystem->CancelCurrentAction();
    CommandAction(eActionCommand::Idle, nullptr);
  }
  // Takes up again a cooldown of the supporter that was still running.
  if (InArena() && CurSupporterCoolTime > 0) RunSupporterCoolTime();
  mCheckKeepTargeting = false;
  mCheckKeepTargetingTime = 0;
}

void Player::Deactivate() {
  Base::Deactivate();
  // Counterpart of StartChargingSP in OnGameStart.
  StopChargingSP();
}

void Player::OnGameStart() {
  BaseCustomInput* input = AppMgr::HasInstance() ? AppMgr::Instance().CustomInput.get() : nullptr;
  if (input) input->InverseXAxis = input->InverseYAxis = false;
  if (InArena()) {  // the options below give it anew in each bout
    DecreaseSkillCoolTimeValue = mOwnCoolTimeDecrease;
    SPRegenIncRate = 0;
  }
  StartChargingSP();
  // Back to 0 before the GameStart options run, so that nothing left from an earlier start adds to
  // theirs.
  mAddMaxHpRate = 0;
  ExecuteBattleOption(eBOTimingType::GameStart, 0, false, true, nullptr);

  mCurWeaponIndex = 0;
  // In the arena the first weapon is shown and the options are run directly; elsewhere both are
  // left to ChangeWeapon.
  if (InArena()) {
    if (m_costumeUnit) m_costumeUnit->ShowWeaponByIndex(0);
    ExecuteGameStartOptions(false);
  } else {
    if (input) input->ShowCursor(false);
    ChangeWeapon(true);
  }
  // The skills' own GameStart options come last, after those run above.
  for (auto* skill : m_actionSystem->GetActionList<ActionSelectSkillBase>())
    skill->ExecuteBattleOption(eBOTimingType::GameStart, skill->TableId, false);
  // Stays false until OnMissionStart, which has to come after this.
  IsMissionStart = false;
}

void Player::ExecuteGameStartOptions(bool skipRepeated) {
  if (boWeapon()) boWeapon()->Execute(eBOTimingType::GameStart, 0, false, false);
  // skipRepeated reaches the supporter's options alone; the weapon's and the character's run with
  // false.
  if (m_boSupporter) m_boSupporter->Execute(eBOTimingType::GameStart, 0, false, skipRepeated);
  if (mBOCharacter) mBOCharacter->Execute(eBOTimingType::GameStart, 0, false, false);
}

void Player::OnMissionStart() {
  IsMissionStart = true;
  if (HasBattleArea()) SetAutoMove(true);
}

void Player::Pause() {
  if (!object().Live()) return;
  if (mInput) mInput->Pause(true);
  StopBT();
  // A death already under way isn't cancelled.
  if (!m_actionSystem->IsCurrentAction(eActionCommand::Die)) m_actionSystem->CancelCurrentAction();
  // Paused in the air, she is left to fall rather than hang there.
  if (!isGrounded) SetFallingRigidBody(true);
  PlayAniImmediate(eAnimation::Idle01);
  for (const Ref<Unit>& clone : m_listClone)
    if (clone) clone->Pause();
  Base::Pause();
}

void Player::Resume() {
  if (!object().Live()) return;
  if (mInput) mInput->Pause(false);
  if (mAI) ResetBT();
  for (const Ref<Unit>& clone : m_listClone)
    if (clone) clone->Resume();
  Base::Resume();
}

void Player::SetDie() {
  Base::SetDie();
  // She may die in the air, as when OnFixedStep finds her too high, so the fall is started before
  // the die action.
  if (!isGrounded) SetFallingRigidBody(true);
  m_actionSystem->CancelCurrentAction();
  CommandAction(eActionCommand::Die, nullptr);
}

void Player::EndGame(bool win) {
  if (mInput) mInput->Pause(true);
  // Set for a victory as well as a defeat, so that late hits don't count.
  ForceSetSuperArmor(eSuperArmor::Invincible);
  if (!win) MissionFail();
}

void Player::MissionFail() {
  if (mInput) mInput->Pause(true);
  Run(WaitingForPlayerOnGround(), "WaitingForPlayerOnGround");
}

// Holds the die action back until she has landed. If she already stands on the ground, it goes on
// without waiting a frame.
Routine Player::WaitingForPlayerOnGround() {
  while (!isGrounded) co_yield NextFrame();
  m_actionSystem->CancelCurrentAction();
  CommandAction(eActionCommand::Die, nullptr);
}

void Player::OnEndGame() {
  Base::OnEndGame();
  HideAllClone();
  // The routine is stopped before the combo is cleared, so that it can't work on it afterwards.
  Halt("UpdateClearCombo");
  ClearCombo();
}

void Player::OnFixedStep() {
  Base::OnFixedStep();
  PressAfterPause();
  UpdateEffTarget();
  // Height counts both ways: at 150 she is still in the level, at 151 or -151 she is out. Clones
  // aren't checked.
  if (m_clone || std::abs(object().World().position.y) <= kOutOfTheLevel) return;

  // The world hears of the death first. Deactivate comes last, since SetDie still commands an
  // action.
  EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_PLAYER_DEAD, this);
  SetDie();
  Deactivate();
}

// Arena fights stay on one plane.
void Player::OnAfterFrame() {
  if (!m_rigidBody || !MainCollider || !SceneCamera::Main()) return;
  if (BattleAround::Camera()->Mode != eCameraMode::PVP) return;
  Vec3 position = object().World().position;
  // The position is written only when she has left the plane; x and y stay as they are.
  if (position.z == 0) return;
  position.z = 0;
  object().SetPosition(position);
}
