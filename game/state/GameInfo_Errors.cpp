#include "engine/base/Log.h"
#include "game/state/GameInfo.h"

bool GameInfo::RecvNotiCommonErr(std::uint64_t) {
  NOT_BUILT;
  return {};
}
void GameInfo::NotiCommonErr(std::uint64_t) {
  NOT_BUILT;
}
bool GameInfo::RecvNotiCheckVersionErr(const PktInfoVersion&) {
  NOT_BUILT;
  return {};
}
void GameInfo::NotiCheckVersionErr(const PktInfoVersion&) {
  NOT_BUILT;
}
bool GameInfo::RecvNotiEmbargoWordErr(const PktInfoStr&) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiCloseServTime(std::uint32_t) {
  NOT_BUILT;
  return {};
}
bool GameInfo::RecvNotiSvrReloadTableInfo(const PktInfoUserReflash&) {
  NOT_BUILT;
  return {};
}
void GameInfo::OnMsg_TitleReset() {
  NOT_BUILT;
}
void GameInfo::OnMsg_ToTitle() {
  NOT_BUILT;
}
void GameInfo::MoveLobbyToTitle() {
  NOT_BUILT;
}
void GameInfo::OnMsg_NewAccountYes() {
  NOT_BUILT;
}
void GameInfo::OnMsg_ShowResult() {
  NOT_BUILT;
}

void GameInfo::OnQuitting() {
  NOT_BUILT;
  Base::OnQuitting();
}
