#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/battle/world/World.h"
#include "game/data/RecordList.h"
#include "game/data/TeamData.h"

class BOItem;
class SceneCamera;
class TextLabel;
class sCharInfo;
class sUITeamInfo;
struct PktMsgType;

// One fighter of a team that developers type into the scene.
struct sTestPVPCharData {
  int TableId = 1;                // the heroine
  int WeaponId = 1;               // among her own weapons
  std::vector<int> SkillIds;      // passive skills
  std::vector<int> SupporterIds;  // cards
};
DESCRIBE(sTestPVPCharData, TableId, WeaponId, SkillIds, SupporterIds)

// A battle of the arena: two teams of up to three fighters, one against one. Nobody steers them. A battle is a chain of
// bouts; who loses one is replaced by the next of her team, and the side whose team runs out first has lost. Its end is
// told to the server, unless friends fight; the screens behind it read the result here.
class WorldPVP : public World {
  CLASS(WorldPVP, World)
 public:
  NESTED_ENUM(ePromoteState, std::int32_t, None, Testing, Promotion, Failure)  // Testing: the series goes on

  static constexpr int kFighters = 3;
  using Fighters = std::vector<Ref<::Player>>;  // by slot of the team; an empty slot holds none

  WorldPVP();
  ~WorldPVP() override;

  // ---- Set by the scene
  std::vector<Ref<SceneCamera>> CamRenderTex;                        // three, each films a fighter for the screens
  Ref<BaseEnemyMgr> PVPEnemyMgr;                                     // both that fight stand in its list
  Vec3 StartPlayerPos{0, 0, -3.5f}, StartOpponentPos{0, 0, 3.5f};    // where a bout begins
  bool RandomCharacters = true;                                      // without the lobby: teams are drawn, not typed
  std::vector<sTestPVPCharData> PlayerTeam, OpponentTeam;            // the typed ones
  int PlayerNpcCharRndTableID = 31, OpponentNpcCharRndTableID = 31;  // how strong they are

  // ---- Read by all
  bool AsTestScene = false;      // started without the lobby; set before Init
  bool IsBattleStart = false;    // a bout is being fought
  bool IsAnyPlayerDead = false;  // in this bout; a dying fighter says so
  Fighters PlayerChars, OpponentChars;
  int CurPlayerCharIndex = 0, CurOpponentCharIndex = 0;  // below 0: a team without fighters
  float RemainTime = 0;                                  // seconds of this bout
  float TotalGameTime = 0;                               // seconds of all bouts
  bool IsFriendPVP = false;                              // nothing is won or lost

  // The result, for the screens behind the battle. Before it, the first two are what the player had.
  std::int64_t AddGrade = 0;  // arena points won
  std::int64_t AddCoin = 0;   // battle coins won
  ePromoteState PromoteState{};
  int StreakCount = 0;       // battles won or lost in a row
  bool IsNewRecord = false;  // more in a row than ever
  int CurrentGrade = 1;      // before the battle
  const GameTable::ArenaGrade::Param *ParamBeforeGrade = nullptr, *ParamCurrentGrade = nullptr;
  int Result = 0;  // 0: lost; else the place, from 1, of the first fighter that still stands

  void Init(int tableId, eSTAGETYPE stageType) override;
  void EndGame(eEventType eventType) override;  // of a bout
  void ToLobby() override;
  void Surrender();
  void OnFrame() override;
  ::Player* GetCurrentPlayerTeamCharOrNull() const;
  ::Player* GetCurrentOpponentTeamCharOrNull() const;
  int GetPlayerIndexByTableId(int tableId) const;  // on the bench; -1 for none
  bool StartCheer(sUITeamInfo& uiTeamInfo, const Part<TextLabel>& lbCheerBuff);
  void OnDestroyed() override;

 private:
  // ---- Who fights: WorldPVP.cpp
  void TakeAiming();
  void GiveBackAiming();
  void RememberRecord();
  void MakeFighters();
  void MakeOpponents();
  void SetBadgeStats(const Fighters& players, bool isOpponent, const RecordList<BadgeData>& listBadge);

  // ---- A bout: WorldPVP_Bout.cpp. Each step calls the next one.
  void PrepareBattle();
  void Present(::Player& fighter, ::Player& opponent, const ::Player* fallen, float side);
  void PlayPlayerWeaponIdleAni();
  void PlayOpponentWeaponIdleAni();
  void CloseStartUI();
  void ShowPlayUI();
  void StartBattle();
  Routine CountDown();
  void EndAtTimeOut();
  static void Stop(::Player& fighter);
  void Fall(::Player& fighter);
  void CheckEndBattle();
  static bool SendNext(const Fighters& team, int& current, int& before);  // false: the team has run out
  static void Refresh(::Player& winner, float recoveredShare);
  void Film(std::size_t camera, ::Player& fighter, Vec3 position, float yaw);

  // ---- The end: WorldPVP_Result.cpp
  void EndBattle(bool won);
  void FilmResult(std::size_t slot, bool won);
  void Report();
  void ShowBattleResult(int result, const PktMsgType* pkt);
  void TakeGains();
  void OpenResult();

  // ---- Teams for developers: WorldPVP_Test.cpp
  void MakeTestTeams();
  RecordList<TeamCharData> MakeTestTeam(const std::vector<sTestPVPCharData>& typed, int rowId) const;

  // ---- What they say: WorldPVP_Voices.cpp
  void PlayEnterVoice(const ::Player& opponentPlayer);
  void PlayCheerVoice(sUITeamInfo& uiTeamInfo);
  Routine ShowSpeakUI(Ref<sCharInfo> uiCharInfo, float delay);
  void PlayResultVoice();
  void UpdatePlayerMouth();

  static constexpr std::array mPlayerCharsRenderTexLayer{8, 9, 26};  // on which each of them is filmed at the end

  RecordList<CharData> mListTeamChar;  // the player's, by slot
  std::vector<std::unique_ptr<BOItem>> mBOCheers;
  int mBeforePlayerCharIndex = -1, mBeforeOpponentCharIndex = -1;  // who fell last; her SP pass on
  int mBeforeStreak = 0;                                           // won in a row before the battle
  Ref<SceneObject> mPlayerTagObj;                                  // floats over the player's fighter
  bool mbPlayingVoice = false, mbSurrender = false;
  float mPlayerAddHpRate = 0, mOpponentAddHpRate = 0;  // of what she lost, who wins a bout gets back
  float mUIPrepareCloseTime = 0;                       // seconds
  bool mbAimingTaken = false;
  bool mSaveAutoTargeting = false, mSaveAutoTargetingSkill = false;  // the player's own options
};
DESCRIBE(WorldPVP, CamRenderTex, PVPEnemyMgr, StartPlayerPos, StartOpponentPos, RandomCharacters, PlayerTeam,
         OpponentTeam, PlayerNpcCharRndTableID, OpponentNpcCharRndTableID)
