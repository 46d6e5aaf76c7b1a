#pragma once
#include <string>
#include <vector>

#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/state/GameInfo.h"
#include "tests/support/FreshTables.h"
#include "tests/support/OpenPackages.h"

// A run of the game with its sample tables and the network off, logged in. The account lies in the data folder, or goes
// with the run. Only one at a time.
class OfflineAccount {
 public:
  explicit OfflineAccount(const std::string& dataFolder = "") : OfflineAccount(Settings(dataFolder)) {}
  explicit OfflineAccount(const EngineSettings& settings) : engine(settings) {
    OpenPackages({"system"});
    NetLocalSvr::Instance().Release();  // a new run counts anew
    info().LoadTable();
    RenewTables();
    info().DoInitGame(false);
    info().Send_ReqLogin(Answer());
    engine.Frame(0.02f);
  }

  static GameInfo& info() { return GameInfo::Instance(); }
  static NetLocalSvr& server() { return NetLocalSvr::Instance(); }
  static std::int64_t& Goods(eGOODSTYPE type) { return info().UserData().Goods[+type]; }

  // For the last argument of a request. The answer has come when the request returns: its code is in `result`.
  OnReceiveCallBack Answer() {
    result = -1;
    return [this](int code, const PktMsgType*) { result = code; };
  }

  int result = -1;
  Engine engine;

 private:
  static EngineSettings Settings(const std::string& dataFolder) {
    EngineSettings settings;
    settings.dataFolder = dataFolder;
    return settings;
  }
};
