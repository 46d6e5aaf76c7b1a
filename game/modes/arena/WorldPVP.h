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
struct PktMsgType;
struct sUITeamInfo;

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
};
DESCRIBE(WorldPVP, CamRenderTex, PVPEnemyMgr, StartPlayerPos, StartOpponentPos, RandomCharacters, PlayerTeam,
         OpponentTeam, PlayerNpcCharRndTableID, OpponentNpcCharRndTableID)
