#pragma once
#include <memory>

#include "game/net/connection/PacketBase.h"

class NetMgr;

// Where the connection manager, the request facades and the key of a server hand-over are reached.
class NETStatic {
 public:
  static NetMgr* Mgr();  // none while the network is off
  static void SetNetMgr(NetMgr* manager);
  static void DoInitNetwork(bool activeFlag);  // once in a run; false: a manager that touches no network
  static void Reset();                         // as before the first manager

  // Those that do nothing until the manager sets the live ones.
  static PacketGlobalBase& PktGbl();
  static PacketLoginBase& PktLgn();
  static PacketLobbyBase& PktLby();
  static PacketBattleBase& PktBtl();
  static PacketProductBase& PktProd();
  static void DoSetPktGlobal(std::shared_ptr<PacketGlobalBase> facade);
  static void DoSetPktLogin(std::shared_ptr<PacketLoginBase> facade);
  static void DoSetPktLobby(std::shared_ptr<PacketLobbyBase> facade);
  static void DoSetPktBattle(std::shared_ptr<PacketBattleBase> facade);
  static void DoSetPktProduct(std::shared_ptr<PacketProductBase> facade);

  static const Id16& creditKey();
  static void DoSetCreditKey(const Id16& key);
  static void DoClearCreditKey() { DoSetCreditKey({}); }

  static std::uint32_t GetRand(int min, int max);  // both included
  static std::uint32_t GetNowTime_ms();            // since the year 1, as far as the number goes
};
