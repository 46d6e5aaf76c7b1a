/*
 * Gives the arena's panels their shared date text and the ways to ranking, rules and store. The
 * store opens only once the user marks are known, so OpenStore and the server's reply both end in
 * OnNetUserMarkList.
 */
#include "game/modes/arena/ArenaSeasonPanel.h"

#include "game/data/ArenaRankingListData.h"
#include "game/data/UserData.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(ArenaSeasonPanel)

void ArenaSeasonPanel::OnUIOpen() {
  Base::OnUIOpen();
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kBlackScene->SwitchOn(false);
}

// The weekday is an offset from kSunday, so the seven phrases must follow one another, starting
// with Sunday. Hours and minutes get two digits: 9:05 becomes 09:05.
std::string ArenaSeasonPanel::DateText(DateTime moment) {
  constexpr int kDate = 1452;
  return FLocalizeString::Filled("{0} ({1}) {2:D2}:{3:D2}",
                                 {Text(kDate, {moment.year(), moment.month(), moment.day()}),
                                  Text(Phrase::kSunday + moment.weekday()), moment.hour(), moment.minute()});
}

void ArenaSeasonPanel::OnClick_ArenaRankingBtn() {
  constexpr int kNoRanking = 3159;
  if (GameInfo::Instance().ArenaRankingList().RankingSimpleList.empty()) return Toast(kNoRanking);
  OpenScreen("ArenaRankingListPopup");
}

void ArenaSeasonPanel::OpenRules() {
  constexpr int kArenaRules = 2;
  UIValue::Instance().SetValue(UIValue::EParamType::RulePopupType, kArenaRules);
  OpenScreen("EventRulePopup");
}

void ArenaSeasonPanel::OpenStore() {
  GameInfo& info = GameInfo::Instance();
  // The mark in use serves as the test for a loaded list. If it is known, the handler is called at
  // once with 0 for success.
  if (info.IsUserMark(info.UserData().UserMarkID)) return OnNetUserMarkList(0, nullptr);
  info.Send_ReqUserMarkList(Bound(this, &ArenaSeasonPanel::OnNetUserMarkList));
}

void ArenaSeasonPanel::OnNetUserMarkList(int result, const PktMsgType*) {
  if (result == 0) OpenScreen("ArenaStorePopup");
}
