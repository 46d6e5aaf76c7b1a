/*
 * Opens the arena's ranking and reward lists in the lobby and compares their rows with the data
 * behind them, and feeds a single heroine's cell by hand to check its mark. The tests reach a row
 * through the items of the popup's list, tap what lies in it and let time pass before looking at
 * the outcome.
 */
#include <map>

#include "game/data/ArenaRankingListData.h"
#include "game/data/BadgeData.h"
#include "game/data/SharedEnums.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/equipment/UIBatchListSlotSlot.h"
#include "game/ui/inventory/UIUserCharListSlot.h"
#include "tests/support/LobbyVisit.h"

namespace {

// Gives null when the row has too few cells, so that a test can stop with an assertion instead of
// reading past the end.
template <class Cell>
Cell* Nth(const SceneObject& row, std::size_t index) {
  const auto cells = row.BelowAll<Cell>();
  return index < cells.size() ? cells[index] : nullptr;
}

TEST_F(LobbyVisit, ARankersHeroinesAndBadgesTellMoreAtATap) {
  run.info().Send_ReqArenaRankingList(0, run.Answer());
  ASSERT_TRUE(Screens().ShowUI("ArenaRankingListPopup", true));
  Seconds(0.5f);
  const TeamData& best = *run.info().ArenaRankingList().RankingSimpleList.front();
  // The first row belongs to the first ranker, so its cells can be compared with the team taken
  // from the front of the list.
  const SceneObject& row =
      *Screens().GetActiveUI("ArenaRankingListPopup")->object().Below<FList>()->ListItem()[0].mGameObject;

  const auto* heroine = Nth<UIUserCharListSlot>(row, 1);
  ASSERT_TRUE(heroine);
  EXPECT_EQ(Hand::Tap(heroine->Own<PushButton>()), "");
  Seconds(0.5f);
  ASSERT_TRUE(Screens().IsActiveUI("UserCharDetailPopup"));
  // The cell at index 1 must show the member at index 1; a heroine off by one would open the same
  // popup and go unnoticed otherwise.
  EXPECT_EQ(RenderTargetChar::Instance().RenderPlayerTableID(), best.charlist[1]->CharData->TableID);
  Tap("UserCharDetailPopup", "OnClick_BackBtn");
  Seconds(0.5f);
  EXPECT_FALSE(RenderTargetChar::Instance().object().ownSwitch());

  const auto badges = row.BelowAll<UIBatchListSlotSlot>();
  // A slot may stand empty, so the first one that holds a badge is looked for.
  const auto placed = std::ranges::find_if(badges, [](const auto* each) { return each->badgedata() != nullptr; });
  ASSERT_NE(placed, badges.end());
  const UIBatchListSlotSlot* badge = *placed;
  EXPECT_EQ(Hand::Tap(badge->Own<PushButton>()), "");
  Seconds(0.5f);
  EXPECT_TRUE(Screens().IsActiveUI("BadgeTooltipPopup"));
  Tap("BadgeTooltipPopup", "OnClick");
  Seconds(0.5f);
  EXPECT_FALSE(Screens().IsActiveUI("BadgeTooltipPopup"));
}

TEST_F(LobbyVisit, AnOpponentIsMarkedAsStrongOrWeakAgainstHer) {
  SceneObject* holder = NewObject("Cell", &Screens().object());
  auto* cell = holder->Attach<UIUserCharListSlot>();
  auto* mark = NewObject("Mark", holder)->Attach<AtlasSprite>();
  cell->kSynastrySpr = mark;
  cell->UpdateArenaTeamSlot(2, run.info().CharList().front(), true, false);  // strong against 2, weak against 13
  // The opponent without a mark comes last, so the sprite left by the one before it has to be
  // switched off. A switched-off mark counts as an empty name, whatever sprite it still holds.
  const std::pair<int, const char*> marks[] = {{2, "ico_Advantage"}, {13, "ico_Disadvantage"}, {3, ""}};
  for (const auto& [opponent, sprite] : marks) {
    cell->SetSynastry(opponent, nullptr);
    EXPECT_EQ(mark->object().ownSwitch() ? mark->sprite : "", sprite) << opponent;
  }
}

TEST_F(LobbyVisit, TheArenasRewardsBeginWithThePlayersOwn) {
  for (int grade : {2, 0}) {  // who is new there plays in the first
    run.info().UserBattleData().Now_GradeId = grade;
    auto* popup = Screens().ShowUI("ArenaRewardListPopup", true);
    ASSERT_TRUE(popup);
    Seconds(1.5f);
    int marked = 0;
    for (const auto& item : popup->object().Below<FList>()->ListItem())
      if (const SceneObject* mark = item.mGameObject->Child("kMe")) marked += mark->Live();
    // Exactly one row may be hers, also for grade 0, which has to count as the first.
    EXPECT_EQ(marked, 1) << grade;

    // An hour that passes moves nothing, wherever she looks.
    FList& list = *popup->object().Below<FList>();
    // The end of the list is where a jump back to her own row would show.
    list.SetFocus(list.TotalItemCount() - 1, true);
    Seconds(1);
    const auto lines = [&] {
      // Keeps the place of each row by its index, so both a scrolled list and a changed set of
      // rows make the comparison fail.
      std::map<int, Vec3> places;
      for (const auto& item : list.ListItem()) places[item.mIndex] = item.mGameObject->World().position;
      return places;
    };
    const auto before = lines();
    Screens().RenewAll();
    Seconds(1);
    EXPECT_EQ(lines(), before) << grade;
    Tap("ArenaRewardListPopup", "OnClick_CloseBtn");
    Seconds(1);
  }
}

}  // namespace
