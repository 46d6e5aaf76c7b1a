#include "engine/base/Log.h"
#include "game/offline/NetLocalSvr.h"

std::int64_t NetLocalSvr::AddWeapon(int) {
  NOT_BUILT;
  return {};
}

std::int64_t NetLocalSvr::AddGem(int) {
  NOT_BUILT;
  return {};
}

std::int64_t NetLocalSvr::AddCard(int) {
  NOT_BUILT;
  return {};
}

std::int64_t NetLocalSvr::AddItem(int, int) {
  NOT_BUILT;
  return {};
}

int NetLocalSvr::AddCostume(int) {
  NOT_BUILT;
  return {};
}

int NetLocalSvr::AddRoomTheme(int) {
  NOT_BUILT;
  return {};
}

int NetLocalSvr::AddRoomFigure(int) {
  NOT_BUILT;
  return {};
}

int NetLocalSvr::AddUserMark(int) {
  NOT_BUILT;
  return {};
}

std::uint64_t NetLocalSvr::AddMail(eMailType, const std::string&, int, int, int) {
  NOT_BUILT;
  return {};
}

std::int64_t NetLocalSvr::AddChar(int) {
  NOT_BUILT;
  return {};
}

bool NetLocalSvr::DelItem(std::int64_t, int) {
  NOT_BUILT;
  return {};
}

void NetLocalSvr::SetClearMission(eMISSIONTYPE) {
  NOT_BUILT;
}
