#pragma once
#include "game/battle/actions/ActionBase.h"
#include "game/battle/unit/Animations.h"

class Director;
class Player;

// A heroine's death: a fall in slow motion, then her cut scenes or her animation. Tells the world once.
class ActionPlayerDie : public ActionBase {
  CLASS(ActionPlayerDie, ActionBase)
 public:
  ActionPlayerDie();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;
  void OnCancel() override;

 private:
  void Begin();
  Routine WaitForGroundedAndPlayDirector(bool groggy);
  void AfterGroggy();
  void AfterDie();
  void TellWorld();
  void RestoreAniSpeed();

  Ref<Player> mOwnerPlayer;
  Ref<Director> m_director;
  eAnimation m_curAni = eAnimation::Die;
  std::shared_ptr<ActionParamDie> mParamDie;
  bool m_slowed = false;
  bool mbEnd = false;  // nobody was left when she died
};
