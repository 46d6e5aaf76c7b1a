/*
 * Swaps the skill under test on a living player without reloading the scene. Init runs once: it
 * saves the player's own combo, creates the dummies, starts the player and selects the first slot.
 * Each SetSkillSlot then removes the actions of the previous skill, gives those of the new one,
 * and picks a dummy. m_PrevAction links the rounds: GiveSkill fills it, ChooseDummy reads it, and
 * the next RemoveTestedSkill empties it.
 */
#include "game/battle/world/TrainingroomManager.h"

#include "engine/base/Text.h"
#include "game/app/InputController.h"
#include "game/battle/actions/ActionComboAttack.h"
#include "game/battle/actions/ActionCounterAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/EffectManager.h"
#include "game/battle/world/EnvObject.h"
#include "game/battle/world/LoneEnemy.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/battle/UISkillTrainingPanel.h"

REGISTER_CLASS(TrainingroomManager)

constexpr int kDroneHeroine = 8;  // her drone strikes for her: she has no combo to give back
constexpr int kUltimateSkill = 301;
constexpr int kSkillLevel = 2;

void TrainingroomManager::OnCreated() {
  // The first one created becomes the instance, and another does not replace it while it is set.
  if (!s_instance) s_instance = this;
}

void TrainingroomManager::Init(Player* player) {
  // The exchange sets the flag and returns its old value, so a second call changes nothing, even
  // with another player.
  if (std::exchange(m_bIsInit, true)) return;
  kSkillSlotIdx = 1;
  m_Player = player;
  player->SetInitialPosition({0, 0, -5}, {});
  // Taken before SetSkillSlot gives the first skill, so that the copy holds the combo the heroine
  // arrived with.
  if (player->tableId() != kDroneHeroine) DefaultAttackAction_Copy();
  InitEnemy();
  player->OnGameStart();
  player->OnMissionStart();
  SetSkillSlot(kSkillSlotIdx);
  World::Current()->ShowGamePlayUI(0);
  Base::Init();
}

void TrainingroomManager::InitEnemy() {
  if (EnemyTableId.empty()) return;
  m_listEnemy.clear();
  for (int id : EnemyTableId) {
    Enemy* dummy = MakeLoneEnemy(id);
    if (!dummy) continue;
    dummy->SetInitialPosition({0, 0, 5}, {});
    // The test comes before the dummy is added, so the first one actually created stays switched
    // on, even if an earlier ID gave none. They all stand on the same spot, which is why the
    // others have to be off.
    if (!m_listEnemy.empty()) dummy->object().SwitchOn(false);
    m_listEnemy.emplace_back(dummy);
  }
  maxMonsterCountInSpawnGroup = static_cast<int>(m_listEnemy.size());
  if (m_listEnemy.empty()) return;
  m_listEnemy[0]->Activate();
  m_listEnemy[0]->LookAtTarget(m_Player->object().World().position);
}

// ---- The combo that she comes with, for skills that take its place

void TrainingroomManager::DefaultAttackAction_Copy() {
  const auto* combo = m_Player->actionSystem()->GetAction<ActionComboAttack>(eActionCommand::Attack01);
  if (!combo || m_DefaultAttackActionCopy) return;
  // Attached to the manager's object rather than the player's, so the search through the player's
  // actions in GiveSkill does not come across it.
  m_DefaultAttackActionCopy = object().Attach<ActionComboAttack>();
  CopyComboAttack(*combo, *m_DefaultAttackActionCopy);
}

void TrainingroomManager::CopyComboAttack(const ActionComboAttack& from, ActionComboAttack& to) {
  // Only the fields named here carry over; a setting that the restored combo should keep has to be
  // added to this list.
  to.conditionActionCommand = from.conditionActionCommand;
  to.extraCondition = from.extraCondition;
  to.cancelActionCommand = from.cancelActionCommand;
  to.extraCancelCondition = from.extraCancelCondition;
  to.cancelDuringSameActionCount = from.cancelDuringSameActionCount;
  to.cancelDuringSameActionByCutFrame = from.cancelDuringSameActionByCutFrame;
  to.superArmor = from.superArmor;
  to.attackAnimations = from.attackAnimations;
}

// ---- Another skill

bool TrainingroomManager::IsUsingSkill() const {
  const ActionSystem* actions = m_Player ? m_Player->actionSystem().get() : nullptr;
  return actions && (m_Player->ExtreamEvading || actions->IsCurrentSkillAction());
}

void TrainingroomManager::SetSkillSlot(int slot) {
  // A request made while a skill is in use is dropped, not queued, and kSkillSlotIdx keeps the old
  // slot.
  if (!m_Player || !m_Player->charData() || IsUsingSkill()) return;
  m_Player->HideAllClone();
  EffectManager::Instance().StopAll();
  // Has to come before GiveSkill, which appends to m_PrevAction; otherwise old and new actions
  // would be mixed.
  RemoveTestedSkill();

  kSkillSlotIdx = slot;
  GameUIManager* ui = GameUIManager::Instance();
  if (auto* panel = ui ? ui->GetUI<UISkillTrainingPanel>("SkillTrainingPanel") : nullptr) panel->SetSkill(slot);
  GiveSkill(slot);
  if (const Part<UIGamePlayPanel>& play = World::Current()->UIPlay) play->SetPlayer(m_Player.get(), nullptr);
  ChooseDummy();
  AfterSetSkillSlot();
}

void TrainingroomManager::RemoveTestedSkill() {
  if (m_PrevAction.empty()) return;
  ActionSystem& actions = *m_Player->actionSystem();
  actions.CancelCurrentAction();
  // The member is emptied at once while the loop goes on over the old list.
  for (const Ref<ActionBase>& tested : std::exchange(m_PrevAction, {})) {
    const eActionCommand command = tested ? tested->actionCommand : eActionCommand{};
    // Looked up before the combo is attached again, so that old is the action about to be removed
    // and not its replacement.
    ActionBase* old = tested ? actions.GetAction(command) : nullptr;
    if (!old) continue;
    if (command == eActionCommand::Attack01 && m_DefaultAttackActionCopy) {
      auto* combo = m_Player->object().Attach<ActionComboAttack>();
      CopyComboAttack(*m_DefaultAttackActionCopy, *combo);
      actions.AddAction(combo, 0, {});
    }
    old->RemoveEffect();
    actions.RemoveAction(command);  // the first of that command, which is the old one
  }
}

void TrainingroomManager::GiveSkill(int slot) {
  CharData& heroine = *m_Player->charData();
  const GameTable::CharacterSkillPassive::Param* row = UISkillTrainingPanel::SkillOfSlot(heroine, slot);
  // The heroine is left with the ultimate skill and the tested one only. For TableID 3 the
  // ultimate is 3301.
  heroine.PassvieList.clear();
  heroine.PassvieList.emplace_back(heroine.TableID * 1000 + kUltimateSkill, kSkillLevel);
  if (row) heroine.PassvieList.emplace_back(row->ID, kSkillLevel);

  if (!m_listEnemy.empty()) m_Player->SetMainTarget(m_listEnemy[0].get());
  m_Player->actionSystem()->RemoveAction(eActionCommand::USkill01);  // it comes anew with the others
  m_Player->SetAction(true);
  m_Player->ExtreamEvading = false;
  // Without a row m_PrevAction stays empty, and ChooseDummy falls back to the plain dummy.
  if (!row) return;
  // SkillAction lists names separated by commas, and each is matched against the exact class of
  // the player's actions: "CounterAttack" finds ActionCounterAttack. The first match per name is
  // kept, and a name without one is passed over.
  for (const std::string& name : Split(row->SkillAction, ','))
    for (ActionBase* action : m_Player->object().OwnAll<ActionBase>())
      if (const ClassInfo* info = FindClass(typeid(*action)); info && info->name == "Action" + name) {
        m_PrevAction.emplace_back(action);
        break;
      }
}

// Skills that answer a blow need one who strikes.
void TrainingroomManager::ChooseDummy() {
  if (m_listEnemy.empty()) return;
  using enum eActionCommand;
  const bool answers = std::any_of(m_PrevAction.begin(), m_PrevAction.end(), [](const Ref<ActionBase>& action) {
    const eActionCommand command = action->actionCommand;
    return dynamic_cast<ActionCounterAttack*>(action.get()) || command == ExtreamEvade || command == CounterAttack ||
           command == EmergencyAttack;
  });
  // With a single dummy, that one serves for every skill.
  const std::size_t chosen = answers && m_listEnemy.size() > 1 ? 1 : 0;
  // The others leave before the chosen one is activated, since the dummies share one spot.
  for (std::size_t i = 0; i < m_listEnemy.size(); ++i)
    if (i != chosen && m_listEnemy[i]->object().Live()) m_listEnemy[i]->Deactivate();
  Unit& dummy = *m_listEnemy[chosen];
  if (dummy.IsActivate()) return;
  dummy.Activate();
  m_Player->SetMainTarget(&dummy);
}

// Comes last in SetSkillSlot, when the actions, the panel and the dummy are already those of the
// new slot.
void TrainingroomManager::AfterSetSkillSlot() {
  if (m_Player->tableId() == kDroneHeroine) m_Player->Call("CheckDalvaAttack");
  m_Player->OnAfterChangeWeapon();
  World::Current()->UIPlay->SetTrainingroomUI();
}
