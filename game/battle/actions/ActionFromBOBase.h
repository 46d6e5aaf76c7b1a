#pragma once
#include "game/battle/actions/ActionBase.h"
#include "game/battle/buffs/BattleOptionData.h"

class Player;
struct sEvent;

// A move that a battle option of a weapon or a card commands. All its numbers are the option's.
class ActionFromBOBase : public ActionBase {
  CLASS(ActionFromBOBase, ActionBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;

 protected:
  bool TakeOption(const ActionParam& param);  // false for another kind of parameter
  const sBattleOptionData& option() const { return *mParamFromBO->battleOptionData; }
  void SendChainedOption();  // if the option calls one when it is sent

  Ref<Player> mOwnerPlayer;
  std::shared_ptr<ActionParamFromBO> mParamFromBO;
};

// The skill that a weapon carries. Skill points are its only limit.
class ActionWeaponSkillBase : public ActionFromBOBase {
  CLASS(ActionWeaponSkillBase, ActionFromBOBase)
 public:
  void OnStart(ActionParam param) override;
  void OnEnd() override;
  void OnCancel() override;
  float GetAtkRange() const override { return VisionRange(mCurAni); }

 protected:
  void Answer(eActionCommand command, eAnimation ani);  // on the ground, invincible
  void ScaleBlows(int stackCount = 0);

  eAnimation mCurAni{};

 private:
  void RestoreBlows();

  std::vector<std::pair<std::shared_ptr<sEvent>, float>> mScaledBlows;  // as they were
};

// The skill of a supporter. It runs on the second action system: the heroine goes on fighting meanwhile.
class ActionSupporterSkillBase : public ActionFromBOBase {
  CLASS(ActionSupporterSkillBase, ActionFromBOBase)
 public:
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;

 protected:
  float Power() const;  // of a blow: the owner's own, as the option scales it
  void Strike(const std::vector<Ref<UnitCollider>>& targets, eBehaviour behaviour, float power);
  void PlayOn(Unit* unit, int effId);
};
