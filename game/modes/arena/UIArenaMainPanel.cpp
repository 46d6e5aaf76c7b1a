/*
 * Fills the arena's home panel from the player's battle record and starts the search for an
 * opponent. Renewal draws everything: the price of a search, the end of the season, the streak,
 * the team and the statistics. A tap on the search button sends a request; its answer opens the
 * confirmation if there is an opposing team, and then renews the lobby's panels and this one.
 */
#include <cstdlib>

#include "game/data/GameTable_Arena.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/modes/arena/ArenaSeasonPanel.h"
#include "game/modes/arena/UIArenaBattleListSlot.h"
#include "game/rules/ArenaTerms.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/lobby/LobbyScreens.h"

// The arena's home while its season is played: the player's team, her season, and the search for an opponent.
class UIArenaMainPanel : public ArenaSeasonPanel {
  CLASS(UIArenaMainPanel, ArenaSeasonPanel)
 public:
  Part<UIGoodsUnit> kArenaGoldUnit, kSerachGoods;
  Part<TextLabel> kDate, kBattleScoreCountLb, kWinningCountLb, kTotalBattleCountLb;
  Part<TextLabel> kFirstWinCountLb, kSecondWinCountLb, kThirdWinCountLb;
  Part<TextLabel> kseasonLabel, kWinLabel;
  Part<UIArenaBattleListSlot> kUserArenaSlot;

  // This is the list in GameInfo itself and not a copy, so a later change of the team shows
  // through it.
  const GameInfo::UidList& TeamCharList() const { return GameInfo::Instance().TeamcharList(); }
  int CharSlotSelectIdx() const { return _charSlotSelectIdx; }

  void OnClick_FindBtn();
  void OnClick_CharChangeBtn(int slotIdx);
  void OnClick_ArenaRewardBtn() { OpenScreen("ArenaRewardListPopup"); }
  void OnClick_explainBtn() { OpenRules(); }
  void OnClick_CharTypeChartBtn() { OpenScreen("CharTypeChartPopup"); }
  void OnClick_ArenaShopBtn() { OpenStore(); }
  void OnClick_ArenaBattleListSlot() {}

  void Plan(ScreenPlan& plan) const override {
    plan.NoButton("OnClick_CharChangeBtn").NoButton("OnClick_ArenaBattleListSlot");
  }
  void Renewal(bool bChildren) override;

 private:
  void ShowStatistics(const UserBattleData& record);
  void OnNet_AckArenaEnemySearch(int result, const PktMsgType* reply);

  int _charSlotSelectIdx = 0;  // whose change was asked for last
};
DESCRIBE(UIArenaMainPanel, kArenaGoldUnit, kSerachGoods, kDate, kBattleScoreCountLb, kWinningCountLb,
         kTotalBattleCountLb, kFirstWinCountLb, kSecondWinCountLb, kThirdWinCountLb, kseasonLabel, kWinLabel,
         kUserArenaSlot)
OPERATIONS(UIArenaMainPanel, OnClick_FindBtn, OnClick_CharChangeBtn, OnClick_ArenaRewardBtn, OnClick_explainBtn,
           OnClick_CharTypeChartBtn, OnClick_ArenaShopBtn, OnClick_ArenaBattleListSlot)
REGISTER_CLASS(UIArenaMainPanel)

// ---- What is shown

void UIArenaMainPanel::Renewal(bool bChildren) {
  constexpr int kSeasonEnds = 1399, kWinsInRow = 1445, kLossesInRow = 1446;
  Base::Renewal(bChildren);
  const UserBattleData& record = GameInfo::Instance().UserBattleData();
  GameSupport::SetArenaBG(kBGIndex, true);
  kArenaGoldUnit->ShowOwned(eGOODSTYPE::BATTLECOIN);
  // The price of a search depends on the player's grade. Without a grade the unit keeps what it
  // showed.
  if (const auto* grade = OwnArenaGrade())
    kSerachGoods->InitGoodsUnit(eGOODSTYPE::GOLD, grade->MatchPrice, true, false);
  FLocalizeString::SetLabel(kDate, kSeasonEnds, {DateText(GameSupport::GetCurrentWeekArenaEndTime())});
  const std::int64_t inRow = record.Now_WinLoseCnt;
  // The sign tells the kind of streak and the text gets the bare number: -3 reads as three losses
  // in a row, 3 as three wins. 0 counts as wins.
  FLocalizeString::SetLabel(kWinLabel, inRow < 0 ? kLossesInRow : kWinsInRow, {std::abs(inRow)});
  kUserArenaSlot->UpdateSlot(false, nullptr, false);
  ShowStatistics(record);
}

void UIArenaMainPanel::ShowStatistics(const UserBattleData& record) {
  constexpr int kTimes = 1443, kTotals = 1455;
  // These texts serve as colour frames. A number is put into one of them first, and the coloured
  // result then becomes an argument of the outer text.
  const int own = +eTEXTID::LEVEL_NOW_TEXT_COLOR, green = +eTEXTID::GREEN_TEXT_COLOR, red = +eTEXTID::RED_TEXT_COLOR;
  FLocalizeString::SetLabel(kBattleScoreCountLb, own, {record.SR_BestScore});
  // The pairs refer to the labels instead of copying them, so the table is good only while the
  // panel lives.
  const std::pair<const Part<TextLabel>&, int> counts[] = {{kWinningCountLb, record.SR_BestWinningStreak},
                                                           {kFirstWinCountLb, record.SR_FirstWinCnt},
                                                           {kSecondWinCountLb, record.SR_SecondWinCnt},
                                                           {kThirdWinCountLb, record.SR_ThirdWinCnt}};
  for (const auto& [label, count] : counts) FLocalizeString::SetLabel(label, kTimes, {Text(green, {count})});

  const std::int64_t fights = record.SR_TotalCnt;
  // The first operand is widened so that the whole sum is done in 64 bits.
  const std::int64_t won = std::int64_t{record.SR_FirstWinCnt} + record.SR_SecondWinCnt + record.SR_ThirdWinCnt;
  // Without a fight the rate is 0, which avoids dividing by zero. With 8 fights and win counts of
  // 2, 1 and 3, won is 6 and the rate 75, shown as 75.0.
  const float rate = fights < 1 ? 0 : static_cast<float>(won) / static_cast<float>(fights) * 100;
  FLocalizeString::SetLabel(kTotalBattleCountLb, kTotals,
                            {Text(own, {fights}), Text(green, {won}), Text(red, {fights - won}),
                             Text(own, {FLocalizeString::Filled("{0:F1}", {rate})})});
}

// ---- An opponent

void UIArenaMainPanel::OnClick_FindBtn() {
  // Checked here and again in the answer, because the panel can close while the request is under
  // way.
  if (!bClose()) SearchArenaOpponent(Bound(this, &UIArenaMainPanel::OnNet_AckArenaEnemySearch));
}

void UIArenaMainPanel::OnNet_AckArenaEnemySearch(int result, const PktMsgType*) {
  if (result != 0 || bClose()) return;
  UIValue::Instance().RemoveValue(UIValue::EParamType::IsFriendPVP);  // some ways out of a friends' match leave it
  // Comes after the mark of a friends' match is removed, so the confirmation doesn't find it. With
  // an empty match team nothing opens, but the panels are renewed all the same.
  if (!GameInfo::Instance().MatchTeam().charlist.empty()) OpenScreen("ArenaBattleConfirmPopup");
  RenewLobby({"TopPanel", "GoodsPopup"});
  Renewal(true);
}

// ---- Other taps

void UIArenaMainPanel::OnClick_CharChangeBtn(int slotIdx) {
  // Stored first, so that CharSlotSelectIdx gives the new slot already while the call below runs.
  _charSlotSelectIdx = slotIdx;
  kUserArenaSlot->OnClick_CharChangeBtn(slotIdx);
}
