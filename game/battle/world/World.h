#pragma once
#include <memory>
#include <vector>

#include "game/app/Singletons.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/world/InGameCamera.h"
#include "game/data/SharedEnums.h"

class Player;
class TestScene;
class UIGamePlayPanel;
class Unit;
class UnitCollider;
struct AttackEvent;
struct BaseEvent;

// The battle of a scene.
class World : public MonoSingleton<World> {
  CLASS(World, MonoSingleton<World>)
 public:
  static World* Current();  // none outside a battle; never makes one

  eSTAGETYPE StageType = eSTAGETYPE::STAGE_NONE;
  eClearMode ClearMode{};
  bool EnableDamage = true;
  bool IsEndGame = false, ProcessingEnd = false, IsBossDead = false;
  Ref<::TestScene> TestScene;  // that of the developers, in the scene; or none
  Ref<UIGamePlayPanel> UIPlay;
  Ref<::InGameCamera> InGameCamera;
  Ref<::Player> Player;

  void OnCreated() override { Instance(); }
  void OnEvent(const std::shared_ptr<BaseEvent>& event);
  void CheckMeleeAttack(const AttackEvent& event);
  virtual void ShowResultUI();

 private:
  std::vector<UnitCollider*> InHitBox(const AttackEvent& event) const;
  std::vector<Ref<Unit>> mListHitTarget;
};
