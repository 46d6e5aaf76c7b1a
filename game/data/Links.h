#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "game/data/RecordList.h"

struct CardData;
struct ServerData;
struct UserData;

// How far a running stage has come.
struct StageProgress {
  float hp{};
  float sp{};
  int gold{};
  float supporterCoolTime{};
  float progressTime{};
  float gameTime{};
};

// What the data and its rules need of the classes that stand above them. Each of those enters itself here when it is
// made; before that, the answers are those of an offline client without an account.
struct Links {
  // The account model's own fields.
  const bool* netFlag{};
  const UserData* userData{};
  const ServerData* serverData{};
  const RecordList<CardData>* cardList{};

  // The configuration.
  std::string clientVersion;
  int serviceType{};
  bool tutorial{true};

  // The application applies the quality level and frame rate that the options hold.
  std::function<void()> setQualityLevel;
  // The running battle world.
  std::function<StageProgress()> stageProgress;
  // Texts in the player's language, filled with arguments.
  std::function<std::string(int id, const std::vector<std::string>& arguments)> getText;
};

Links& GameLinks();
