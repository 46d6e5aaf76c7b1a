#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::Stage::Param {
  int ID{};          // stage table id (the id the battle world is started with)
  std::string Icon;  // background shown by the loading popup for stage modes other than main story
  int Name{};
  int Desc{};
  int StageType{};   // mode of the stage, eSTAGETYPE
  int TypeValue{};   // value of the mode: the event id of an event stage
  int Difficulty{};  // difficulty, 1 to 3 where a stage has difficulty levels
  int Chapter{};
  int Section{};         // section within the chapter
  int LimitStage{};      // stage that must be cleared first; -1 for none
  int NextStage{};       // stage that follows; -1 for none
  int Ticket{};          // cost in the mode's ticket goods to start the stage
  int TicketMultiple{};  // 1: with every mission cleared, it may be started with a multiplier
  std::string Scene;     // name of the battle scene loaded for the stage
  std::string LevelPB;   // level object template created in the scene
  int ClearCondition{};  // how it is won: 1 by killing the boss, 2 all enemies, 3 a number of monsters
  int MissionDesc{};     // text id of the stage goal shown when enemies activate; used when greater than 0
  int ConditionValue{};  // that number of monsters
  int RewardValue{};
  int RewardGold{};        // gold rewarded for a clear
  int RewardEXP{};         // account experience rewarded for a clear
  int RewardCardFavor{};   // favour experience given to each of the (up to three) equipped cards for a clear
  int RewardCharEXP{};     // character experience rewarded for a clear
  int RewardSkillPoint{};  // passive points given to the character for a clear
  int N_DropID{};          // Randoms group of the normal reward boxes, one draw per box
  int N_DropMinCnt{};      // fewest normal boxes
  int N_DropMaxCnt{};      // most normal boxes
  int Luck_DropID{};       // Randoms group of the luck box, one draw
  int Condi_Type{};        // card condition of the bonus drop, eSTAGE_CONDI
  int Condi_Value{};       // value the condition needs
  int Condi_DropID{};      // drop group given when the card condition holds
  int Mission_00{};        // first in-stage mission (StageMissions.ID); 0 or less for none
  int Mission_01{};        // second mission
  int Mission_02{};        // third mission
  std::string BGM;         // background music
  std::string AmbienceSound;
  int LoadingTip{};                    // loading-tip group
  int Monster1{};                      // first monster-book entry recorded when the stage is cleared; -1 for none
  int Monster2{};                      // second entry
  int Monster3{};                      // third entry
  int Monster4{};                      // fourth entry
  int Monster5{};                      // fifth entry
  int StageBOSet{};                    // group of stage battle options (StageBOSets.Group) given to the enemy manager
  int ScenarioID_BeforeStart{};        // scenario played before the start
  std::string ScenarioDrt_Start;       // start cut scene
  int ShowPlayerStartDrt{};            // non-zero: play the player's intro cut scene (not when continued)
  int ScenarioID_AfterStart{};         // scenario after the start (skipped in the tower and when continued)
  int ScenarioID_BeforeBossAppear{};   // scenario before the boss enters; less than 1 for none
  std::string ScenarioDrt_BossAppear;  // boss appearance cut scene
  std::string ScenarioDrt_BossDie;     // boss death cut scene
  std::string ScenarioDrt_EndMission;  // cut scene at the end of the mission
  int ScenarioID_EndMission{};         // scenario at the end of the mission
  std::string ScenarioDrt_AfterEndMission;  // cut scene after the end of the mission
};
DESCRIBE(GameTable::Stage::Param, ID, Icon, Name, Desc, StageType, TypeValue, Difficulty, Chapter, Section, LimitStage,
         NextStage, Ticket, TicketMultiple, Scene, LevelPB, ClearCondition, MissionDesc, ConditionValue, RewardValue,
         RewardGold, RewardEXP, RewardCardFavor, RewardCharEXP, RewardSkillPoint, N_DropID, N_DropMinCnt, N_DropMaxCnt,
         Luck_DropID, Condi_Type, Condi_Value, Condi_DropID, Mission_00, Mission_01, Mission_02, BGM, AmbienceSound,
         LoadingTip, Monster1, Monster2, Monster3, Monster4, Monster5, StageBOSet, ScenarioID_BeforeStart,
         ScenarioDrt_Start, ShowPlayerStartDrt, ScenarioID_AfterStart, ScenarioID_BeforeBossAppear,
         ScenarioDrt_BossAppear, ScenarioDrt_BossDie, ScenarioDrt_EndMission, ScenarioID_EndMission,
         ScenarioDrt_AfterEndMission)
