#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/app/Singletons.h"
#include "game/data/GameClientTable.h"
#include "game/modes/minigames/MiniGameEnums.h"

class FigureUnit;
class Player;
class ThrowBezier;
class ThrowObj;
class UIShootingModePanel;
class WorldThrowShooting;

// The throwing game: two throwers, what they throw and when, the clock and the combo. After a miss they begin anew.
class ThrowingManager : public MonoSingleton<ThrowingManager> {
  CLASS(ThrowingManager, MonoSingleton<ThrowingManager>)
 public:
  using Row = GameClientTable::MiniGameShoot::Param;

  Ref<SceneObject> kThrowBeziersRoot, kLeftThrowerPos, kRightThrowerPos;
  float kSpeed = 0.1f;                         // from a row's MoveSpeed to the share of its path each second
  float kEndTimeDelay = 2;                     // seconds from the last flight to the decision
  float kLeftYAngle = 45, kRightYangle = 135;  // the heroine's yaw at a shot
  float TimeChecker = 0;                       // seconds since they began

  static ThrowingManager* Current() { return HasInstance() ? &Instance() : nullptr; }  // none outside the game

  void Init();
  void ThrowMiniGameStart(Player* player);
  void GameStart();
  void ShotThrowObj(const Row& row);
  ThrowObj* GetThrowObj(Vec3 scope, eScopeDir side) const;  // the one nearest the middle of the screen
  ThrowObj* GetThrowObj(const std::string& name) const;
  void PlayShooting(eScopeDir side);
  void SetPlayerRotation(Quat rotation);
  void AddScore(Vec3 place, int score);
  void DamageHp();
  int GetScore() const;
  bool GetActiveThrowObj() const;
  void HideThrowObjs();
  void ShootingSuccessCheck();
  static void MiniGameAddSound(const std::string& name, const std::string& path, float volume, int count);

  void OnCreated() override { Instance(); }
  void OnFirstFrame() override { Init(); }
  void OnFrame() override;

 private:
  using Pool = std::vector<Ref<ThrowObj>>;

  FigureUnit* MakeThrower(const char* figure, const char* face, const Ref<SceneObject>& stand) const;
  void MakePool(const std::string& model);
  void SetSound();
  template <class F>
  void EachObject(F visit) const;
  void HideUnthrown();
  Routine GameEndTimeDelay();
  Routine ResetRotation();

  Ref<Player> _player;
  Ref<FigureUnit> _leftThrower, _rightThrower;
  float _throwShotAniTime = 0;
  std::vector<std::pair<std::string, Pool>> _dicThrowObjs;  // by model, as they were made
  std::map<std::string, Ref<ThrowBezier>> _dicThrowBeziers;
  Ref<UIShootingModePanel> _uiShootingModePanel;
  Ref<WorldThrowShooting> _worldThrowShooting;
  bool bisInit = false, bisGameStarted = false;
  float _worldTimer = 0;  // seconds left
  std::size_t _currentThrowIdx = 0;
  int _limitScore = 0, _comboCnt = 0;
};
DESCRIBE(ThrowingManager, kThrowBeziersRoot, kLeftThrowerPos, kRightThrowerPos, kSpeed, kEndTimeDelay, kLeftYAngle,
         kRightYangle)
