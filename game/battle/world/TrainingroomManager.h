#pragma once
#include <vector>

#include "game/battle/enemy/BaseEnemyMgr.h"

class ActionBase;
class ActionComboAttack;
class Player;

// Gives the heroine of the training room the skill under test, and a dummy that suits it.
class TrainingroomManager : public BaseEnemyMgr {
  CLASS(TrainingroomManager, BaseEnemyMgr)
 public:
  std::vector<int> EnemyTableId;  // set by the scene: the plain dummy, and the one that strikes
  int kSkillSlotIdx = 0;          // under test

  static TrainingroomManager* Instance() { return s_instance.get(); }  // none outside the training room

  using Base::Init;
  void Init(Player* player);  // once
  void SetSkillSlot(int slot);
  bool IsUsingSkill() const;

  void OnCreated() override;

 private:
  void InitEnemy();
  void DefaultAttackAction_Copy();
  static void CopyComboAttack(const ActionComboAttack& from, ActionComboAttack& to);
  void RemoveTestedSkill();
  void GiveSkill(int slot);
  void ChooseDummy();
  void AfterSetSkillSlot();

  static inline Ref<TrainingroomManager> s_instance;
  bool m_bIsInit = false;
  Ref<Player> m_Player;
  std::vector<Ref<ActionBase>> m_PrevAction;  // those of the skill under test
  Ref<ActionComboAttack> m_DefaultAttackActionCopy;
};
DESCRIBE(TrainingroomManager, EnemyTableId)
