#pragma once
#include <gtest/gtest.h>

#include <map>

#include "engine/assets/Packer.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Engine.h"
#include "engine/services/Preferences.h"
#include "game/app/AssetBundleMgr.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FLocalizeString.h"
#include "tests/support/FreshTables.h"

// An empty store, tables to fill by hand, and an online account on a device one hour east of universal time whose
// server runs nine hours ahead of it. It has seen the tutorial.
class AccountFixture : public testing::Test {
 protected:
  AccountFixture() {
    Tables::SetGame(tables);
    Tables::SetClient(client);
    Tables::SetConfig(config);
    Tables::SetBattle(battle);
    info.DoInitGame(true);
    user.SetTutorial(+eTutorialState::TUTORIAL_STATE_EndTutorial, 0);
    server.ServerTimeGap = 9 * 3'600;
    SetClock(DateTime::Of(2024, 5, 1, 12), TimeSpan::Seconds(3'600));
  }
  ~AccountFixture() override {
    UseNoTables();
    Preferences::EraseAll();
  }

  template <class Row>
  static Row& Add(std::vector<Row>& sheet, int key) {
    Row& row = sheet.emplace_back();
    *reinterpret_cast<int*>(&row) = key;
    return row;
  }

  // Texts with so many arguments each, which tell their id and arguments: "<263,5>". Once in a test.
  static void UseTexts(const std::map<int, int>& argumentsOf) {
    std::string rows;
    for (auto [id, count] : argumentsOf) {
      std::string text = std::to_string(id);
      for (int i = 0; i < count; ++i) text += ",{" + std::to_string(i) + "}";
      rows += (rows.empty() ? "" : ",") + ("[" + std::to_string(id)) + ",\"<" + text + ">\"]";
    }
    PackageWriter package;
    package.Add("System/Table/String.asset", R"({"Strings":{"columns":["ID","Text_ENG"],"rows":[)" + rows + "]}}");
    std::string error;
    AssetBundleMgr::Instance().AddAssetBundle("system", AssetPackage::Open("system", package.Finish(error)));
    FLocalizeString::Instance().InitLocalize(eLANGUAGE::ENG);
  }

  Engine engine;
  GameTable tables;
  GameClientTable client;
  GameConfig config;
  BattleConfig battle;
  GameInfo& info = GameInfo::Instance();
  UserData& user = info.UserData();
  ServerData& server = info.ServerData();
};
