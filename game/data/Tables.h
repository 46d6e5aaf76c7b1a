#pragma once

class GameTable;
class GameClientTable;
struct GameConfig;
struct BattleConfig;

// The tables and settings in use. Until a set is loaded, its sheets are empty and its settings stand at their defaults.
namespace Tables {
const GameTable& Game();
const GameClientTable& Client();
const GameConfig& Config();
const BattleConfig& Battle();

// What is set stays for the whole run: rows are pointed at.
void SetGame(const GameTable& table);
void SetClient(const GameClientTable& table);
void SetConfig(const GameConfig& config);
void SetBattle(const BattleConfig& config);
}  // namespace Tables
