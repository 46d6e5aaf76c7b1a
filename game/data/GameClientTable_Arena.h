#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameClientTable.h"

struct GameClientTable::NPCCharRnd::Param {
  int ID{};              // template id
  std::string MarkID;    // comma-separated profile mark ids
  std::string UserRank;  // range of the opponent's account level
  std::string NickName;  // range of the text id of the opponent's nickname
  std::string Score;     // range of the opponent's arena score
  int Grade{};           // opponent's arena grade
  int Tier{};            // opponent's tier
  std::string BadgeCnt;  // range of the number of badges
  int CharCnt{};         // number of characters in the opponent team
  int CharGrade{};       // grade of each character
  std::string CharLv;    // range of each character's level
  int WpnGrade{};        // grade of the weapons picked
  std::string WpnLv;     // range of each weapon's level
  int WpnSLv{};          // weapon skill level
  int WpnWake{};         // weapon wake count
  int SptGrade{};        // grade of the cards picked
  std::string SptLv;     // range of each card's level
  int SptSLv{};          // card skill level
  int SptWake{};         // card wake count
};
DESCRIBE(GameClientTable::NPCCharRnd::Param, ID, MarkID, UserRank, NickName, Score, Grade, Tier, BadgeCnt, CharCnt,
         CharGrade, CharLv, WpnGrade, WpnLv, WpnSLv, WpnWake, SptGrade, SptLv, SptSLv, SptWake)

struct GameClientTable::MiniGameShoot::Param {
  int ID{};                  // target id
  float Time{};              // game time in seconds at which the target is thrown
  float MoveSpeed{};         // flight speed
  std::string ModelPb;       // target model, an object template of the "background" package
  int Score{};               // score for hitting it
  std::string TagetPattern;  // name of the flight curve (a key of the manager's table of curves)
  int EffectType{};          // sound set of the target, 0 to 3
  int ThrowAniType{};        // thrower animation, eThrowType: Throw 0, Kick 1, ThrowIdle 2, KickIdle 3
  std::string Hitsnd;        // hit sound
};
DESCRIBE(GameClientTable::MiniGameShoot::Param, ID, Time, MoveSpeed, ModelPb, Score, TagetPattern, EffectType,
         ThrowAniType, Hitsnd)
