/*
 * Binds the calls that the global and login facades answer themselves, once DoAttach has put the
 * stub on a connection. A hand-over notice stores its credit key and opens the next connection;
 * the answer to that key comes later and clears it, whatever the result. Without a NETStatic
 * manager neither path connects.
 */
#include "game/net/connection/PacketFacades.h"

#include "game/app/Platforms.h"
#include "game/net/connection/NETStatic.h"
#include "game/net/connection/NetMgr.h"

void PacketGlobal::DoRegistRecv() {
  m_S2CStub.NotiMoveUserInSvrToSvr = [](HostId, auto&, auto&... arguments) {
    return NotiMoveUserInSvrToSvr(arguments...);
  };
  m_S2CStub.AckLogOnCreditKey = [](HostId, auto&, std::uint64_t error) { return AckLogOnCreditKey(error); };
  m_S2CStub.AckLogOut = [](HostId, auto&) {
    if (auto* platform = Platforms::IBase::Inst()) platform->DoTestAckLogOut();
    return true;
  };
}

// The pump that delivered this notice is that of the connection being left.
bool PacketGlobal::NotiMoveUserInSvrToSvr(std::uint64_t error, const Id16& creditKey, const PktInfoSimpleSvr& target) {
  if (auto* platform = Platforms::IBase::Inst()) platform->DoNotiMoveUserInSvrToSvr(error, creditKey, target);
  // A notice with an error connects nowhere, and the false result has the stub log it as
  // unhandled.
  if (error || !NETStatic::Mgr()) return false;
  // Stored before connecting, because the join sends the key.
  NETStatic::DoSetCreditKey(creditKey);
  NETStatic::Mgr()->DoAllInOneConnect(static_cast<eServerType>(target.svrTP_), {target.addr_, target.startPort_},
                                      false);
  return true;
}

// A refused key leads back to the log-in, which gives a new one.
bool PacketGlobal::AckLogOnCreditKey(std::uint64_t error) {
  constexpr int kMostRefusals = 3;
  static int refusals = 0;
  if (auto* platform = Platforms::IBase::Inst()) platform->DoLogAckLogOnCreditKey(error);
  // Counts refusals in a row: the first and second lead back to the log-in, the third and later
  // ones don't, until an accepted key sets the count to 0.
  refusals = error ? refusals + 1 : 0;
  if (error && refusals < kMostRefusals && NETStatic::Mgr())
    NETStatic::Mgr()->DoAllInOneConnect(eServerType::LOGIN, false);
  NETStatic::DoClearCreditKey();
  return true;
}

void PacketLogin::DoRegistRecv() {
  // Until the account model takes it.
  m_S2CStub.AckErrLoginUserBlock = [](HostId, auto&, const PktInfoTime& until) {
    if (auto* platform = Platforms::IBase::Inst()) platform->DoLogAckErrLoginUserBlock(until);
    return true;
  };
}
