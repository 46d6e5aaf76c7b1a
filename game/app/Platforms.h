#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Enum.h"
#include "game/net/records/EventRecords.h"
#include "game/net/records/MissionRecords.h"

struct PktInfoBookNewConfirm;
struct PktInfoMail;
struct PktInfoSimpleSvr;
struct Id16;

// What differs from platform to platform. The network tells it of a few events.
namespace Platforms {
ENUM(Kind, std::int32_t, AOS, IOS, WINOS, _MAX_)

class IBase {
 public:
  virtual ~IBase() = default;
  static IBase* Inst() { return s_Inst.get(); }
  static IBase& Init(std::unique_ptr<IBase> platform);

  static std::string GetMACAddr();  // of the first network interface: "0A1B2C3D4E5F"; empty without one

  virtual std::string GetDeviceUniqueID();
  virtual void DoLogNotiCommonErr(std::uint64_t /*error*/) {}
  virtual void DoLogAckErrLoginUserBlock(const PktInfoTime& /*until*/) {}
  virtual void DoNotiMoveUserInSvrToSvr(std::uint64_t /*error*/, const Id16& /*creditKey*/,
                                        const PktInfoSimpleSvr& /*server*/) {}
  virtual void DoTestNotiUpdateTicket(const PktInfoUpdateTicketUserNoti& /*notice*/) {}
  virtual void DoTestNotiAddMail(const PktInfoMail& /*mail*/) {}
  virtual void DoTestNotiResetWeekMission(const PktInfoMission::Weekly& /*mission*/) {}
  virtual void DoTestNotiUpdateWeekMission(const PktInfoMission::Weekly& /*mission*/) {}
  virtual void DoTestNotiUserEventChange(const PktInfoEventChangeList::Piece& /*change*/) {}
  virtual void DoTestAckLogOut() {}
  virtual void DoLogAckLogOnCreditKey(std::uint64_t /*error*/) {}
  virtual void DoLogAckBookNewConfirm(const PktInfoBookNewConfirm& /*confirmation*/) {}

 protected:
  virtual void _DoInit() {}

 private:
  static std::unique_ptr<IBase> s_Inst;
};

class PlatformsAos : public IBase {};
class PlatformsIos : public IBase {};
class PlatformsWinos : public IBase {};
class PlatformsDefault : public IBase {};  // where the game is developed

std::string DeviceUniqueID();  // as the platform tells it; empty while there is none

namespace Factory {
void CreateStart(Kind kind);  // that of the running platform, whatever the argument; nothing when there is one already
IBase& Create(Kind kind);
}  // namespace Factory
}  // namespace Platforms
