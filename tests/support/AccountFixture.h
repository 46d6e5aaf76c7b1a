#pragma once
#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/services/Preferences.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Links.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"

// An empty store, tables to fill by hand, and an online account on a device one hour east of universal time whose
// server runs nine hours ahead of it.
class AccountFixture : public testing::Test {
 protected:
  AccountFixture() {
    Preferences::EraseAll();
    Tables::SetGame(tables);
    Tables::SetConfig(config);
    server.ServerTimeGap = 9 * 3'600;
    GameLinks() = {};
    GameLinks().netFlag = &online;
    GameLinks().userData = &user;
    GameLinks().serverData = &server;
    GameLinks().getText = [](int id, const std::vector<std::string>& arguments) {
      std::string text = std::to_string(id);
      for (const std::string& argument : arguments) text += "," + argument;
      return "<" + text + ">";
    };
    SetClock(DateTime::Of(2024, 5, 1, 12), TimeSpan::Seconds(3'600));
  }
  ~AccountFixture() override {
    static const GameTable noTables;
    static const GameConfig defaults;
    Tables::SetGame(noTables);
    Tables::SetConfig(defaults);
    GameLinks() = {};
    ReleaseClock();
    Preferences::EraseAll();
  }

  template <class Row>
  static Row& Add(std::vector<Row>& sheet, int key) {
    Row& row = sheet.emplace_back();
    *reinterpret_cast<int*>(&row) = key;
    return row;
  }

  GameTable tables;
  GameConfig config;
  UserData user;
  ServerData server;
  bool online = true;
};
