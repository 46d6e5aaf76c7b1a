#pragma once
#include <functional>
#include <string>

#include "tests/support/OfflineAccount.h"

class BattleAreaManager;
class Player;
class World;
enum class eKeyKind : std::int32_t;

// Plays the game: its sample content, a fresh offline account with the first heroine and behind the tutorial, seen from
// the lobby. Time passes only in Seconds and in what waits by itself; the same seed gives the same run.
//   GameRun run;
//   run.StartStage(1);
//   run.KillAllEnemies();
//   EXPECT_TRUE(run.ScreenIsOpen("GameResultPanel"));
class GameRun {
 public:
  explicit GameRun(std::uint64_t seed = 1, bool seen = false);
  explicit GameRun(const std::string& dataFolder);  // goes on with the account that lies there
  ~GameRun();

  void StartStage(int stageId, int heroineId = 1);  // as the lobby does; the enemies are awake on return
  void Grow(int heroineId, int level);              // with a weapon and supporters such as one has by then
  void StartAsNewPlayer();                          // without a heroine, as the title does: the first fight
  void GoOnWithStage();                             // from the lobby, which asks whether she wants to
  void Seconds(float seconds);
  // Pictures named "race_2.2", by the seconds that have passed. AT="1 2.5" asks for other moments.
  void KeepMoments(const std::string& name, const std::string& usual);
  template <class F>
  bool WaitFor(F condition, float atMost = 30) {  // whether it came true; not asked again once it did
    for (; !condition(); atMost -= kFrame) {
      if (atMost <= 0) return false;
      Frame();
    }
    return true;
  }

  // Input, as the player gives it
  void Press(eKeyKind button, float seconds = 0.06f);
  void Stick(float x, float y);  // to the right, ahead; until it is moved again
  // Once the screen stands and it can be pressed. The answer is empty, or says what kept hindering that.
  std::string Tap(const std::string& screen, const std::string& operation, int argument = 0);

  // Where the fighting isn't the point
  static void StrikeAllEnemies();  // those that are there, dead by one blow
  static void StrikeHeroine();     // the same, by one of them; by one who is gone, like poison, if nobody is there
  static bool FightOn();  // one blow at all, and on to the next area when nobody is left; true once the stage has ended
  void KillAllEnemies();  // all of the stage
  static void SkipStory();  // if one is told

  bool ScreenIsOpen(const std::string& name) const;
  static World* world();  // none in the lobby
  static Player* heroine();
  static BattleAreaManager* areas();
  int EnemiesAlive() const;

  static constexpr float kFrame = 0.02f;
  OfflineAccount account;
  std::function<void()> watch;  // called behind each frame
  bool skipsStories = true;     // those before a fight; else the run stands in front of them

 private:
  GameRun(std::uint64_t seed, const EngineSettings& settings);
  void LoadStage(int stageId);
  void WaitForFight();
  void Frame();

  double time_ = 0;  // seconds since the run began
};
